#pragma once

#include "voran/entity.h"

#include <unordered_set>
#include <vector>

namespace voran {

// Objects in their order, each once, without nulls. What gathers objects from many others that may all name the same ones takes this in
// place of a vector, which a small file could make endless.
class object_list {
public:
    using value_type = UG_ENTITY*;
    object_list() = default;
    template <class Objects> explicit object_list(const Objects& objects) {
        for (UG_ENTITY* object : objects) push_back(object);
    }
    void push_back(UG_ENTITY* object) {
        if (object && known_.insert(object).second) objects_.push_back(object);
    }
    std::vector<UG_ENTITY*> take() { return std::move(objects_); }

private:
    std::vector<UG_ENTITY*> objects_;
    std::unordered_set<UG_ENTITY*> known_;
};

}  // namespace voran
