#include "feature/copied_features.h"

#include "object/matrix_product.h"
#include "voran/form_features.h"

namespace voran {
namespace {

ug_matrix4X4* own_place_of(const ug_feature_record& feature) {
    auto* transform = feature.link<ug_transform>(feature.transform);
    return transform ? &transform->matrix : nullptr;
}

// Holes, bosses and their like have the numbers of their original, while a mirrored extrude has a section of its own.
bool has_numbers_of(const ug_feature_record& copy, const ug_feature_record& original) {
    const UG_FEAT_HEAD* own = copy.parameters ? copy.parameters->head() : nullptr;
    const UG_FEAT_HEAD* other = original.parameters ? original.parameters->head() : nullptr;
    return own && other && std::ranges::equal(own->position, other->position) &&
           std::ranges::equal(own->direction, other->direction);
}

}  // namespace

copied_features::copied_features(ug_part& part) {
    part.load_family(family::features);
    for (const auto* map : part.read_objects<ug_object_map>({"OM_object_map"}, store_kind::features))
        for (auto [copy, from] : map->pairs()) originals_.try_emplace(copy.index, original{from, map->mirror});
}

ug_matrix4X4* copied_features::place_of(const ug_feature_record& feature) {
    constexpr int most = 100;  // a damaged row of copies may go round
    if (auto known = mirrored_.find(feature.index); known != mirrored_.end()) return &known->second;
    const ug_feature_record* first = &feature;
    std::optional<ug_matrix4X4> mirrored;
    for (int i = 0; i < most; i++) {
        auto found = originals_.find(static_cast<std::int32_t>(first->index));
        const auto* from = found == originals_.end() ? nullptr : feature.link<ug_feature_record>(found->second.feature);
        if (!from) break;
        const ug_matrix4X4* mirror = found->second.mirror;
        if (mirror && has_numbers_of(*first, *from)) mirrored = mirrored ? *mirrored * *mirror : *mirror;
        first = from;
    }
    ug_matrix4X4* place = own_place_of(*first);
    if (mirrored) return &(mirrored_[feature.index] = place ? *mirrored * *place : *mirrored);
    return place ? place : own_place_of(feature);
}

copied_features& copied_features_of(ug_part& part) {
    return part.known<copied_features>([&] { return std::make_unique<copied_features>(part); });
}

}  // namespace voran
