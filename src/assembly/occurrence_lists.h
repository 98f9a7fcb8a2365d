#pragma once

#include "voran/occurrence.h"

#include <memory>
#include <vector>

namespace voran {

class ug_part;
struct ug_component;
struct ug_entity_details;

// A component that its assembly changes, or an object in a component.
struct changed_object {
    UG_OCCURRENCE values;  // without attributes
    const ug_component* component;
    const ug_entity_details* change;  // has the attributes
};

// What a sub-assembly changes about an object, while the assembly above it leaves that alone.
struct occurrence_override {
    std::vector<std::uint32_t> path;
    UG_ENTITY* object;
    std::vector<UG_OVERRIDE_KIND> kinds;
    std::shared_ptr<const std::vector<UG_OVERRIDDEN_ATTRIBUTE>> attributes;

    UG_OCCURRENCE_OVERRIDE to_host() const;
};

UG_OCCURRENCE host_occurrence(const changed_object& object);

// Made when a host asks for them; empty for a part that is no assembly.
const std::vector<changed_object>& changed_objects(ug_part& part);
const std::vector<occurrence_override>& occurrence_overrides(ug_part& part);

}  // namespace voran
