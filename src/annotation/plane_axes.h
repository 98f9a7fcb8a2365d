#pragma once

#include "object/matrix.h"

#include <algorithm>

namespace voran {

// Points in the records that hosts get
inline vec3 get_point(const double* from) { return {from[0], from[1], from[2]}; }
inline void set_point(double* to, const vec3& point) { std::ranges::copy(point, to); }

// The plane in which an annotation, a dimension or a leader lies. Without a matrix, or with one whose axes are parallel, it is that of
// the part.
struct plane_axes {
    vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1};
    bool is_given = false;

    explicit plane_axes(const ug_matrix* matrix) {
        if (!matrix || cross(matrix->x_axis, matrix->y_axis) == vec3{}) return;
        x = matrix->x_axis, y = matrix->y_axis, z = cross(x, y), is_given = true;
    }
    vec3 to_model(const vec3& point) const {
        vec3 out;
        for (std::size_t i = 0; i < 3; i++) out[i] = point[0] * x[i] + point[1] * y[i] + point[2] * z[i];
        return out;
    }
    vec3 to_plane(const vec3& point) const { return {dot(x, point), dot(y, point), dot(z, point)}; }
};

}  // namespace voran
