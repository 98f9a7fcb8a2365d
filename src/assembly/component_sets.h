/*
 * Declares a named set of components that is an entity and, through its second base, also the
 * object that the host asks.
 */
#pragma once

#include "object/entity_details.h"
#include "part/remembered.h"
#include "voran/components.h"

namespace voran {

struct ug_component;

struct ug_component_set;
struct component_set_answers : UG_COMPONENT_GROUP {
    explicit component_set_answers(ug_component_set& set) : set_(set) {}
    const char* GetName() override;
    std::uint32_t GetCount() override;
    VORAN_ERROR GetMember(std::int32_t index, UG_ENTITY** component) override;

private:
    // The set that this object is a base of, so both live equally long.
    ug_component_set& set_;
};

// A named choice of components.
struct ug_component_set final : ug_entity_details, component_set_answers {
    // Hash tables: -1 is a free place, -2 one that became free
    std::vector<ref> alone, with_children;

    // The base may only store the reference here, since the set's own fields do not exist yet.
    ug_component_set() : component_set_answers(*this) {}
    void read(record& in) override { in.read<"H S [r]'components' [r]'components with children' h">(alone, with_children); }
    const std::vector<ug_component*>& members() const;

private:
    std::vector<ug_component*> find_members() const;

    // Mutable, so that the const members() can fill it.
    mutable remembered<const std::vector<ug_component*>> members_;
};

}  // namespace voran
