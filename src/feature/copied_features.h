#pragma once

#include "feature/feature_record.h"
#include "object/matrix.h"

#include <unordered_map>

namespace voran {

// Where features stand that were copied from others. A copy has no transform of its own: it is moved like its original, and behind a
// mirror by the mirror, too.
class copied_features {
public:
    explicit copied_features(ug_part& part);

    // Moves any feature to its place in the part; null for one that stands there already.
    ug_matrix4X4* place_of(const ug_feature_record& feature);

private:
    struct original {
        ref feature;
        const ug_matrix4X4* mirror;  // null for a copy without one
    };
    std::unordered_map<std::int32_t, original> originals_;  // by the index of the copy
    std::unordered_map<std::uint32_t, ug_matrix4X4> mirrored_;
};
copied_features& copied_features_of(ug_part& part);

}  // namespace voran
