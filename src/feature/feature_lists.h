/*
 * Gives hosts access by index to features and their expressions. One set of methods in
 * ug_feature_iterator serves two interfaces, and an index outside its list yields null or 0. The
 * expressions are chosen and sorted once, when ug_feat_parm_iterator is built, and its lookups
 * first check that the document is active.
 */
#pragma once

#include "feature/feature_record.h"
#include "part/expression.h"

#include <map>

// Lists of features and of what drives them, as hosts ask for them.
namespace voran {

struct ug_feature_iterator final : UG_FEATURE_ITERATOR, UG_FEAT_ITERATOR {
    ug_feature_iterator() = default;
    explicit ug_feature_iterator(std::vector<ug_feature_record*> features) : features(std::move(features)) {}

    std::int32_t GetCount() override { return static_cast<std::int32_t>(features.size()); }
    UG_FEATURE* GetFeature(std::int32_t index) override { return at(index); }
    std::uint32_t GetFeatureId(std::int32_t index) override { return at(index) ? at(index)->index : 0; }

    // Public because the library also walks the list directly, as point_sets_of does. Being const,
    // it keeps each index on the same feature.
    const std::vector<ug_feature_record*> features = {};

private:
    ug_feature_record* at(std::int32_t index) const {
        return index >= 0 && static_cast<std::size_t>(index) < features.size() ? features[static_cast<std::size_t>(index)]
                                                                               : nullptr;
    }
};

struct ug_feat_parm_iterator final : UG_FEAT_PARM_ITERATOR {
    ug_feat_parm_iterator(ug_part& part, const std::vector<ug_expression*>& expressions);

    std::int32_t GetCount() override;
    void GetParameter(std::int32_t index, const char*& name, const char*& formula, double& value) override;
    const char* GetExpressionText(const char* name) override;
    double GetValue(const char* name) override;

private:
    const ug_expression* find(const char* name) const;

    // Only a reference, so the part has to outlive the list.
    const ug_part& part_;
    std::vector<const ug_expression*> expressions_;  // in the order of their names
};

}  // namespace voran
