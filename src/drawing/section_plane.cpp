/*
 * Turns the stored section of a view into what a host asks for: a frame, extents along its axes, a
 * kind and a colour. The read methods fill entities from records. A ug_section_plane is then built
 * either from the stored_section of an older view or from a ug_section_owner, whose links lead to
 * sections and on to their planes. Both constructors work everything out at once; the getters only
 * pass the results through when_active() of the part.
 */
#include "drawing/section_plane.h"

#include "drawing/drawing_blocks.h"
#include "part/part.h"

#include <algorithm>
#include <cmath>

namespace voran {

// --- reading

void ug_clip_plane::read(record& in) {
    in.read<"d'offset' 2<Display::LocalPlane: 12d> <Display::LocalPlane: 9d'axes' 3d'origin'> 2i">(offset, axes, origin);
}

void ug_plane_section::read(record& in) { in.read<"$section'look' r'plane'", drawing_blocks>(look, planes.emplace_back()); }
void ug_parallel_section::read(record& in) { in.read<"$section'look' r'plane'", drawing_blocks>(look, planes.emplace_back()); }
void ug_box_section::read(record& in) {
    std::array<ref, 3> three;
    in.read<"$section'look' 3r'planes' 3i", drawing_blocks>(look, three);
    planes.assign(three.begin(), three.end());
}

void ug_section_owner::read(record& in) { in.read<"r [r]'sections' i">(sections); }

void ug_dynamic_section::read(record& in) { in.read<"s'title' r'owner' 2[r] r'grid' 31+:(r 2i)">(title, owner, grid); }

// --- what the host gets

// Two values tell more since NX 3: how many planes cut, and whether the cut has a colour.
ug_section_plane::ug_section_plane(const ug_part& part, const stored_section& stored) : part_(part) {
    constexpr double two_planes = 2, box = 6;
    // A list that is too short reads as zeros: one plane and no colour, unless the part is old.
    auto value = [&](std::size_t i) { return i < stored.values.size() ? stored.values[i] : 0; };
    bool is_old = std::max(part.version(), part.saved_by().number) < 21;
    kind_ = is_old || value(0) == two_planes ? UG_SECTION_TWO_PLANES : value(0) == box ? UG_SECTION_BOX : UG_SECTION_ONE_PLANE;
    if (value(2) != 0) colour_ = stored.colour;
    const auto& [left, right, bottom, top] = stored.sides;
    // With sides {-2, 3, -1, 4} and depths {1, 7} a box gets the extents 5, 5 and 6. Two planes
    // get only the 6; X and Y stay unlimited.
    if (kind_ == UG_SECTION_BOX) extents_ = {right - left, top - bottom, 0};
    if (kind_ != UG_SECTION_ONE_PLANE) extents_[2] = stored.depths[1] - stored.depths[0];
    place(stored.frame, stored.origin);
}

ug_section_plane::ug_section_plane(const ug_part& part, const ug_section_owner& owner) : part_(part), extents_{} {
    std::vector<const ug_disp_section*> sections;
    for (ref stored : owner.sections)
        if (const auto* section = owner.link<ug_disp_section>(stored)) sections.push_back(section);
    // The kind must be settled before a plane is taken, since take_plane() chooses the depth by
    // it.
    for (const ug_disp_section* section : sections) kind_ = std::max(kind_, section->kind);
    // Order counts: take_side() compares with the frame that take_plane() sets, and take_plane()
    // resets all extents, so a plane has to come before its box. The last section handled here
    // decides the colour, even when it has none.
    for (const ug_disp_section* section : sections) {
        if (section->kind == UG_SECTION_TWO_PLANES) continue;
        colour_ = section->look.has_colour ? std::optional(section->look.colour) : std::nullopt;
        for (ref stored : section->planes) {
            const auto* plane = section->link<ug_clip_plane>(stored);
            if (plane && section->kind == UG_SECTION_BOX) take_side(*plane);
            else if (plane) take_plane(*plane);
        }
    }
}

void ug_section_plane::take_plane(const ug_clip_plane& plane) {
    place(plane.axes, plane.origin);
    extents_ = {unlimited, unlimited, kind_ == UG_SECTION_ONE_PLANE ? 0 : plane.offset};
}

// The sides of a box are told from each other by their normals, which are axes of the plane in front of the box.
void ug_section_plane::take_side(const ug_clip_plane& side) {
    // Signs do not matter: the normal {0, -1, 0} fits the axis {0, 1, 0}, so its offset becomes
    // the Y extent. The numbers must match exactly, and a side that fits no axis changes nothing.
    for (std::size_t i = 0; i < 3; i++) {
        const double *axis = &matrix_.values[4 * i], *normal = &side.axes[6];
        auto is_along = [](double a, double b) { return std::abs(a) == std::abs(b); };
        if (!std::equal(axis, axis + 3, normal, is_along)) continue;
        extents_[i] = side.offset;
        return;
    }
}

void ug_section_plane::place(const std::array<double, 9>& axes, const vec3& origin) {
    // Row 1 takes axes 3 to 5 into values 4 to 6, and the origin's Y into value 7.
    for (std::size_t row = 0; row < 3; row++) {
        std::copy_n(&axes[3 * row], 3, &matrix_.values[4 * row]);
        matrix_.values[4 * row + 3] = origin[row];
    }
}

const char* ug_section_plane::GetName() { return part_.when_active(name.empty() ? nullptr : name.c_str()); }
std::int32_t ug_section_plane::GetKind() { return part_.when_active<std::int32_t>(kind_, -1); }
std::uint8_t ug_section_plane::HasColor() { return part_.when_active(colour_.has_value()); }
std::uint8_t ug_section_plane::HasSkeletonGrid() { return part_.when_active(has_grid); }
UG_COLOR* ug_section_plane::GetColor() {
    // Negative numbers are kept out before the cast, which would turn them into huge indexes.
    return part_.when_active(colour_ && *colour_ >= 0 ? part_.colour(static_cast<std::size_t>(*colour_)) : nullptr);
}
UG_MATRIX4X4* ug_section_plane::GetMatrix() { return part_.when_active<UG_MATRIX4X4*>(&matrix_); }
double ug_section_plane::GetExtentZ() { return part_.when_active(extents_[2]); }
double ug_section_plane::GetExtentX() { return part_.when_active(extents_[0]); }
double ug_section_plane::GetExtentY() { return part_.when_active(extents_[1]); }

}  // namespace voran
