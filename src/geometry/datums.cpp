/*
 * Reads planes, frames, coordinate systems and datums, and answers the host's questions about
 * them. Most of the read methods only step through the record, as the numbers of a shape come in
 * separately through take_reals. Coordinate systems hold links in place of axes and look them up
 * each time they are asked, and directions and placements are likewise worked out on demand.
 */
#include "geometry/datums.h"

#include <cmath>
#include "geometry/geometry_blocks.h"

namespace voran {

// --- planes

void ug_plane::read(record& in) {
    in.read<"$model_object">();
    read_definition<"<PLANE_CONSTR_parms: $smart 28+:(r b) [$plane_constraint] 2i b>">(in);
}

void plane_answers::GetOrigin(double origin[3]) { give(plane_, plane_.shape.origin, origin); }
void plane_answers::GetNormal(double normal[3]) { give(plane_, plane_.shape.normal, normal); }

// --- frames

void ug_xform::read(record& in) {
    in.read<"$model_object 3d'origin' 3d'x axis' 3d'y axis' d'scale'">(origin, x_axis, y_axis, scale);
    read_definition<"$frame_definition 24+:b">(in);
}

// Each axis fills the first three places of a row, and the origin goes down the fourth column. An
// origin of (5, 6, 7) lands in values 3, 7 and 11. The scale goes into value 15, and values 12 to
// 14 keep what the matrix was constructed with.
ug_matrix4X4 ug_xform::placement() const {
    // The z axis is not read from the record. For x = (1, 0, 0) and y = (0, 1, 0) it comes out as
    // (0, 0, 1), and it has unit length only if the other two are perpendicular unit vectors.
    vec3 z_axis = cross(x_axis, y_axis);
    ug_matrix4X4 placement;
    for (std::size_t i = 0; i < 3; i++) {
        placement.values[i] = x_axis[i];
        placement.values[4 + i] = y_axis[i];
        placement.values[8 + i] = z_axis[i];
        placement.values[4 * i + 3] = origin[i];
    }
    placement.values[15] = scale;
    return placement;
}

void ug_csystem::read(record& in) {
    in.read<"$model_object">();
    read_definition<"23+:d <CSYSTEM_xform_parms: $smart r'frame'> 26+:b">(in, frame);
}

void ug_csystem::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_geometry::take_references(in, code, links);
    // The first linked matrix wins, and later lists with this code leave it alone.
    if (code == linked_matrix && !matrix) matrix = links[0];
}

void ug_csystem::take_reals(record&, std::uint32_t code, const std::vector<double>& values) {
    // A list longer than three numbers is ignored as a whole, since copying it would write past
    // the end of origin. A shorter one leaves the remaining coordinates as they were.
    if (code == shape_numbers && values.size() <= origin.size()) std::ranges::copy(values, origin.begin());
}

// Both axes come from the same source, so x and y are never mixed from two objects. If neither
// link leads to an object of the expected class, both are zeros.
std::array<vec3, 2> ug_csystem::axes() const {
    if (const ug_matrix* linked = link<ug_matrix>(matrix)) return {linked->x_axis, linked->y_axis};
    if (const ug_xform* other = link<ug_xform>(frame)) return {other->x_axis, other->y_axis};
    return {};
}

void csystem_answers::GetXAxis(double axis[3]) { give(object_, object_.axes()[0], axis); }
void csystem_answers::GetYAxis(double axis[3]) { give(object_, object_.axes()[1], axis); }
void csystem_answers::GetOrigin(double origin[3]) { give(object_, object_.origin, origin); }

// --- datums

void ug_daxis::read(record& in) {
    in.read<"$model_object">();
    // This compares the shape as take_reals has left it by now, so the numbers must arrive before
    // read is called. An axis whose ends coincide has nothing to show.
    displayable = displayable && shape.start != shape.end;
    read_definition<"24+:d 25+:2d <DAXIS_extract_parms: $smart 2r> i 21+:b 24+:2b">(in);
}

vec3 ug_daxis::direction() const {
    const auto& [from, to] = shape;
    vec3 way = {to[0] - from[0], to[1] - from[1], to[2] - from[2]};
    double length = std::hypot(way[0], way[1], way[2]);
    // From (0, 0, 0) to (3, 4, 0) the length is 5 and the direction (0.6, 0.8, 0). The test keeps
    // an axis without length from dividing zero by zero and handing out NaN.
    return length > 0 ? vec3{way[0] / length, way[1] / length, way[2] / length} : vec3{};
}

void daxis_answers::GetStartPoint(double point[3]) { give(object_, object_.shape.start, point); }
void daxis_answers::GetEndPoint(double point[3]) { give(object_, object_.shape.end, point); }
void daxis_answers::GetDirection(double direction[3]) { give(object_, object_.direction(), direction); }

void ug_dplane::read(record& in) {
    in.read<"$model_object">();
    read_definition<"24+:d <$smart; DPLANE_extract_parms: 2r | DPLANE_CONSTRAINT_parms: [$fit] b> 30+:i 21+:b 24+:b">(in);
}

void dplane_answers::GetOrigin(double origin[3]) { give(object_, object_.shape.origin, origin); }
void dplane_answers::GetNormal(double normal[3]) { give(object_, object_.shape.normal, normal); }
// The corners are matched by name, so the different order in which they are stored does not reach
// the host.
void dplane_answers::GetCorners(double corner1[3], double corner2[3], double corner3[3], double corner4[3]) {
    give(object_, object_.shape.corner1, corner1);
    give(object_, object_.shape.corner2, corner2);
    give(object_, object_.shape.corner3, corner3);
    give(object_, object_.shape.corner4, corner4);
}

}  // namespace voran

UG_PLANE* UG_PLANE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_PLANE>(entity); }
UG_CSYS* UG_CSYS::cast(UG_ENTITY* entity) { return voran::cast_active<UG_CSYS>(entity); }
UG_DATUM_AXIS* UG_DATUM_AXIS::cast(UG_ENTITY* entity) { return voran::cast_active<UG_DATUM_AXIS>(entity); }
UG_DATUM_PLANE* UG_DATUM_PLANE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_DATUM_PLANE>(entity); }
