/*
 * Reads conics with the references they carry, and derives the rotation angle from the stored sine
 * and cosine.
 */
#include "geometry/conics.h"

#include <cmath>
#include <numbers>
#include "geometry/geometry_blocks.h"

namespace voran {

double conic_shape::rotation_angle() const {
    // atan2 gives -pi to pi: sine -1 and cosine 0 yield -pi/2, which is returned as 3 pi/2. NaN
    // input gives 0.
    double angle = std::atan2(sine, cosine);
    if (std::isnan(angle)) return 0;
    return angle < 0 ? angle + 2 * std::numbers::pi : angle;
}

void ug_conic::read(record& in) {
    in.read<"$curve", geometry_blocks>();
    read_definition<"$curve_definition'made from'">(in, made_from);
}

void ug_conic::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_wireframe::take_references(in, code, links);
    // Of several links the last one is kept.
    if (code == linked_matrix) matrix = links.back();
}

}  // namespace voran

UG_ELLIPSE* UG_ELLIPSE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_ELLIPSE>(entity); }
UG_HYPERBOLA* UG_HYPERBOLA::cast(UG_ENTITY* entity) { return voran::cast_active<UG_HYPERBOLA>(entity); }
UG_PARABOLA* UG_PARABOLA::cast(UG_ENTITY* entity) { return voran::cast_active<UG_PARABOLA>(entity); }
