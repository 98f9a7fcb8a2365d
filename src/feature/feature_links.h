#pragma once

#include "feature/feature_lists.h"
#include "feature/parameter_block.h"

namespace voran {

// Features that another one names: as a list for its interface, and by their ids for its block.
struct feature_links {
    feature_links() = default;
    feature_links(const ug_feature_record& by, const std::vector<ref>& links) {
        std::vector<ug_feature_record*> found;
        for (ref link : links)
            if (auto* feature = by.link<ug_feature_record>(link)) found.push_back(feature), ids_.push_back(feature->index);
        list = by.part->keep(std::make_unique<ug_feature_iterator>(std::move(found)));
    }

    ug_feature_iterator* list = nullptr;
    std::int32_t count() const { return static_cast<std::int32_t>(ids_.size()); }
    const std::uint32_t* ids() const { return ids_.empty() ? nullptr : ids_.data(); }

private:
    std::vector<std::uint32_t> ids_;
};

inline std::uint32_t id_of(const ug_feature_record* feature) { return feature ? feature->index : UINT32_MAX; }

// What the getters of an interface answer when nothing can go wrong.
template <class T> VORAN_ERROR answer(const std::type_identity_t<T>& found, T& to) {
    to = found;
    return VORAN_OK;
}

}  // namespace voran
