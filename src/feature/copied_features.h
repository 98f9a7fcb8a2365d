#pragma once

#include "feature/feature_record.h"
#include "object/matrix.h"

#include <unordered_map>

namespace voran {

// Where features stand that were copied from others, or that an array repeats.
class copied_features {
public:
    explicit copied_features(ug_part& part);

    // As UG_FEATURES::GetTransform.
    ug_matrix4X4* place_of(const ug_feature_record& feature);

private:
    struct original {
        ref feature;
        const ug_matrix4X4* mirror;  // null for a copy without one
    };
    // Most copies have no transform of their own: they are moved like their original, and behind a mirror by the mirror, too.
    ug_matrix4X4* place_outside_arrays(const ug_feature_record& feature);
    std::optional<ug_matrix4X4> place_in_array(const ug_feature_record& feature);

    std::unordered_map<std::int32_t, original> originals_;  // by the index of the copy
    // By the master of an array its own instance, and by that instance the array
    std::unordered_map<const ug_feature_record*, const ug_feature_record*> instances_, arrays_;
    std::unordered_map<std::uint32_t, ug_matrix4X4> mirrored_, repeated_;
};
copied_features& copied_features_of(ug_part& part);

}  // namespace voran
