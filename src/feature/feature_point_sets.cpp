#include "feature/feature_point_sets.h"

#include "feature/feature_table.h"
#include "voran/pattern_features.h"

namespace voran {
namespace {

void copy(UG_ITERATOR* from, ug_iterator& to) {
    for (std::int32_t i = 0; from && i < from->GetCount(); i++) to.append(from->GetItem(i));
}

}  // namespace

const std::vector<std::unique_ptr<ug_point_set>>& point_sets_of(ug_part& part) {
    using point_sets = std::vector<std::unique_ptr<ug_point_set>>;
    return part.known<point_sets>([&] {
        auto sets = std::make_unique<point_sets>();
        for (ug_feature_record* feature : features_of(part).listed.features) {
            UG_FEAT_POINT_SET block;
            auto* parameters = dynamic_cast<gives<UG_FEAT_POINT_SET>*>(feature->parameters.get());
            if (!parameters || !parameters->give(block)) continue;
            ug_point_set& set = *sets->emplace_back(std::make_unique<ug_point_set>(part));
            copy(block.points, set.points);
            copy(block.sources, set.objects);
        }
        return sets;
    });
}

}  // namespace voran
