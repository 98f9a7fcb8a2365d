/*
 * Builds the parts of a block that tell where a feature stands. A head takes a position and a
 * direction from stored coordinates. A placement is gathered from the transforms of the feature:
 * one kind brings the face and the axes, and six others bring a constraint each. References of a
 * transform are resolved from that transform and not from the feature.
 */
#include "feature/placement.h"

namespace voran {
namespace {

// In the order of UG_FEAT_CONSTRAINT_KIND.
constexpr std::string_view constraint_classes[] = {"HORZ_DIST_PARMS", "VERT_DIST_PARMS", "PERP_DIST_PARMS",
                                                   "PARA_DIST_PARMS", "PARA_EDGE_PARMS", "ANGL_EDGE_PARMS"};

// Takes an item that a list may lack.
ref item(const std::vector<ref>& list, std::size_t i) { return i < list.size() ? list[i] : ref{}; }

// kind is the position in constraint_classes, so PERP_DIST_PARMS gives 2. Edges or faces and
// objects come from two separate lists, in which position 0 is the first side and position 1 the
// second.
UG_FEAT_PLACEMENT_CONSTRAINT constraint_of(const ug_transform& transform, std::ptrdiff_t kind) {
    const ug_transform::distance& to = transform.placed.to;
    return {.kind = static_cast<std::uint32_t>(kind),
            .value = name_of(transform, to.expression),
            .first_edge_or_face = object_of(transform, item(to.references, 0)),
            .first_object = object_of(transform, item(to.objects, 0)),
            .second_edge_or_face = object_of(transform, item(to.references, 1)),
            .second_object = object_of(transform, item(to.objects, 1))};
}

void take_frame(UG_FEAT_PLACEMENT& placement, const ug_transform& transform) {
    const ug_transform::placement& placed = transform.placed;
    placement.face = object_of(transform, placed.face);
    // Takes links[1] and links[2]; links[0] is not passed on.
    for (std::size_t i = 0; i < 2; i++) placement.references[i] = object_of(transform, placed.links[i + 1]);
    std::ranges::copy(placed.at.x_axis, placement.x_axis);
    std::ranges::copy(placed.at.y_axis, placement.y_axis);
    std::ranges::copy(placed.at.z_axis, placement.normal);
    std::ranges::copy(placed.at.origin, placement.origin);
}

}  // namespace

UG_FEAT_HEAD head_of(const ug_entity& feature, const stored_place& place) {
    UG_FEAT_HEAD head{};
    head.form = UG_FEAT_POSITION_AND_DIRECTION;
    std::ranges::copy(vector_of(feature, place.position), head.position);
    std::ranges::copy(vector_of(feature, place.direction), head.direction);
    return head;
}

UG_FEAT_PLACEMENT placement_of(const ug_feature_record& feature) {
    UG_FEAT_PLACEMENT placement{};
    auto constraints = std::make_unique<std::vector<UG_FEAT_PLACEMENT_CONSTRAINT>>();
    for (ref link : feature.tail.transforms) {
        const auto* transform = feature.link<ug_transform>(link);
        if (!transform) continue;
        // When several transforms have this kind, the last one sets the frame.
        if (transform->placed.kind == "LINK_FACE_PARMS") take_frame(placement, *transform);
        auto known = std::ranges::find(constraint_classes, transform->placed.kind);
        // Any other kind adds no constraint, the one with the frame included.
        if (known != std::end(constraint_classes)) constraints->push_back(constraint_of(*transform, known - constraint_classes));
    }
    if (constraints->empty()) return placement;
    // Counted before the move below, after which constraints is null.
    placement.constraint_count = static_cast<std::int32_t>(constraints->size());
    placement.constraints = feature.part->keep(std::move(constraints))->data();
    return placement;
}

}  // namespace voran
