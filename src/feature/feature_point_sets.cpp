/*
 * Collects the point sets of a part from the features whose parameters offer such a block, and
 * hands the list to the part to keep.
 */
#include "feature/feature_point_sets.h"

#include "feature/feature_table.h"
#include "voran/pattern_features.h"

namespace voran {

const std::vector<std::unique_ptr<ug_point_set>>& point_sets_of(ug_part& part) {
    using point_sets = std::vector<std::unique_ptr<ug_point_set>>;
    return part.known<point_sets>([&] {
        auto sets = std::make_unique<point_sets>();
        for (ug_feature_record* feature : features_of(part).listed.features) {
            UG_FEAT_POINT_SET block;
            // The pointers in block are followed only after give has returned true, as it is give
            // that sets them.
            auto* parameters = dynamic_cast<gives<UG_FEAT_POINT_SET>*>(feature->parameters.get());
            if (parameters && parameters->give(block))
                sets->push_back(std::make_unique<ug_point_set>(part, *block.points, *block.sources));
        }
        return sets;
    });
}

}  // namespace voran
