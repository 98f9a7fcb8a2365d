#pragma once

#include "voran/entity.h"

#include <unordered_set>
#include <vector>

namespace voran {

// A list for the host: objects in the order in which they were appended, each once. It owns none of them.
struct ug_iterator final : UG_ITERATOR {
    void append(UG_ENTITY* object) {
        if (known_.insert(object).second) objects_.push_back(object);
    }
    void clear() {
        objects_.clear();
        known_.clear();
    }

    std::int32_t GetCount() override { return static_cast<std::int32_t>(objects_.size()); }
    UG_ENTITY* GetItem(std::int32_t index) override {
        return index >= 0 && static_cast<std::size_t>(index) < objects_.size() ? objects_[static_cast<std::size_t>(index)]
                                                                               : nullptr;
    }

private:
    std::vector<UG_ENTITY*> objects_;
    std::unordered_set<UG_ENTITY*> known_;
};

}  // namespace voran
