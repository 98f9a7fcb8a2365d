/*
 * Small lookups that the block builders of several feature kinds share.
 */
#include "feature/shape_objects.h"

#include "feature/feature_support.h"

namespace voran {

UG_FEAT_OPERATION operation_of(const ug_feature_record& feature) {
    // The number comes from the record, so it is checked against the range of the enumeration
    // before the cast; outside it there is no operation.
    std::int32_t relation = feature.tail.relation;
    return relation >= UG_FEAT_UNITE && relation <= UG_FEAT_INTERSECT ? static_cast<UG_FEAT_OPERATION>(relation)
                                                                      : UG_FEAT_NO_OPERATION;
}

ug_entity* source_of_edge(const ug_feature_record& feature, ref edge) {
    // Of several sources the last one counts, and it is resolved against the edge reference, not
    // the feature.
    const auto* known = feature.link<ug_edge_reference>(edge);
    return known && !known->sources.empty() ? known->target<ug_entity>(known->sources.back().curve) : nullptr;
}

std::optional<axis> axis_of(const ug_feature_record& feature, ref stored) {
    if (const auto* direction = feature.target<ug_direction>(stored)) return axis{direction->direction, direction->origin};
    if (const auto* line = feature.target<ug_axis>(stored)) return axis{line->direction, line->origin};
    return {};
}

double in_part_unit(const ug_feature_record& feature, double metres) {
    // A stored 0.0254 becomes 1 in a part in inches, and a stored 0.002 becomes 2 in other parts.
    return metres * (feature.part->file().header().is_in_inches() ? 1 / 0.0254 : 1000);
}

}  // namespace voran
