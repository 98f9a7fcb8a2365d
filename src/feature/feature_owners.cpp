#include "feature/feature_table.h"
#include "object/guard.h"

// What objects tell about the features that made them.
namespace voran {
namespace {

using feature_views = std::unordered_map<const ug_entity*, std::unique_ptr<ug_features>>;

std::unique_ptr<ug_features> find_owners(const ug_entity_details& object) {
    const ug_features& all = features_of(*object.part);
    std::vector<ug_feature_record*> owners;
    std::vector<ug_expression*> expressions;
    for (ug_entity* by : object.part->related(relation::feature, object)) {
        ug_feature_record* feature = all.find(by->index);
        if (!feature || std::ranges::find(owners, feature) != owners.end()) continue;
        owners.push_back(feature);
        if (!feature->parameters) continue;
        for (ug_expression* expression : feature->parameters->expressions()) expressions.push_back(expression);
    }
    return owners.empty() ? nullptr : std::make_unique<ug_features>(*object.part, owners, expressions);
}

}  // namespace

ug_features* features_of(const ug_entity_details& object) {
    throw_error(object.check_document_active());
    std::scoped_lock hold(object.part->lock);
    auto& views = object.part->known<feature_views>([] { return std::make_unique<feature_views>(); });
    auto [view, is_new] = views.try_emplace(&object);
    if (is_new) view->second = find_owners(object);
    return view->second.get();
}

VORAN_ERROR ug_entity_details::GetOwningFeatures(UG_FEATURES*& table) {
    table = nullptr;
    return guarded([&] { table = features_of(*this); });
}

VORAN_ERROR ug_entity_details::GetFeatures(UG_FEATURE_ITERATOR*& list) {
    list = nullptr;
    return guarded([&] {
        if (ug_features* found = features_of(*this)) list = &found->listed;
    });
}

}  // namespace voran
