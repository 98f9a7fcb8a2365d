#pragma once

#include "voran/entity.h"

#include <span>

namespace voran {

// A list for the host. It owns neither the objects nor their places; `keep_list` makes one that lasts.
struct ug_iterator final : UG_ITERATOR {
    std::span<UG_ENTITY* const> objects;

    std::int32_t GetCount() override { return static_cast<std::int32_t>(objects.size()); }
    UG_ENTITY* GetItem(std::int32_t index) override {
        return index >= 0 && static_cast<std::size_t>(index) < objects.size() ? objects[static_cast<std::size_t>(index)]
                                                                              : nullptr;
    }
};

// For a host that asks at the wrong time, and where there is nothing. Threads may still ask while a process ends.
inline ug_iterator& no_objects = *new ug_iterator;

}  // namespace voran
