/*
 * Copies the axes of an orientation to the caller, skipping a null target; z is not stored but
 * computed from x and y on each call.
 */
#include "object/matrix.h"

#include <algorithm>

namespace voran {
namespace {

void copy(const vec3& axis, double* to) {
    if (to) std::copy(axis.begin(), axis.end(), to);
}

}  // namespace

void ug_matrix::GetXAxis(double axis[3]) { copy(x_axis, axis); }
void ug_matrix::GetYAxis(double axis[3]) { copy(y_axis, axis); }
void ug_matrix::GetZAxis(double axis[3]) { copy(cross(x_axis, y_axis), axis); }

}  // namespace voran

UG_MATRIX* UG_MATRIX::cast(UG_ENTITY* entity) { return voran::cast_active<UG_MATRIX>(entity); }
