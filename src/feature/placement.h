#pragma once

#include "feature/parameter_value.h"
#include "voran/form_features.h"

namespace voran {

// The coordinates by which most features begin, as they stand in a record.
struct stored_place {
    std::array<ref, 3> position, direction;
};

UG_FEAT_HEAD head_of(const ug_entity& feature, const stored_place& place);
// The constraints in it are kept by the part.
UG_FEAT_PLACEMENT placement_of(const ug_feature_record& feature);

}  // namespace voran
