// The steps by which a part was modelled.

#include "inspect.h"

#include <algorithm>
#include <cstdio>

namespace {

struct listed_feature {
    std::uint32_t id;
    std::int32_t number;
};

// As the part navigator shows them. Features with the same number stay in the order of the file.
std::vector<listed_feature> in_navigator_order(UG_FEATURES& features) {
    std::vector<listed_feature> list;
    UG_FEAT_ITERATOR* all = features.GetFeatures();
    for (std::int32_t i = 0; i < all->GetCount(); i++) {
        listed_feature feature{all->GetFeatureId(i), 0};
        features.GetSequenceNumber(feature.id, feature.number);
        list.push_back(feature);
    }
    std::stable_sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return a.number < b.number; });
    return list;
}

std::string type_of(UG_FEATURES& features, std::uint32_t id) {
    char* name;
    features.GetTypeName(id, name);
    return take(name);
}

std::string state_of(UG_FEATURES& features, std::uint32_t id) {
    std::uint32_t is_gone = 0;
    features.GetStatusFlag(id, is_gone);
    return is_gone ? "not in the model" : "";
}

}  // namespace

int print_features(UG_PART& part, const std::string&) {
    UG_FEATURES* features;
    if (part.GetFeatures(&features) != VORAN_OK) return std::fputs("The part has no features.\n", stderr), 1;
    table lines;
    for (auto [id, number] : in_navigator_order(*features))
        lines.push_back({std::to_string(number), std::to_string(id), type_of(*features, id),
                         text_of(features->GetRecord(id)->GetName()), state_of(*features, id),
                         hole_feature(*features, id, unit_of(part))});
    print({"number", "id", "type", "name", "", ""}, lines);
    return 0;
}
