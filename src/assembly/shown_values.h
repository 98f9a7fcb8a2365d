#pragma once

#include "assembly/entity_occurrence.h"

namespace voran {

struct ug_component;

// How an object looks in the assembly.
struct shown_values {
    std::uint16_t colour, layer, translucency;
    std::uint8_t font, width;
    bool has_own_colour;
};

// What a component changes about all that it shows.
changed_values changes_for_all(const ug_component& component);
// An object of the component's part, or a body that the assembly took over from there. What is hidden in its part may be shown here,
// and the other way round. Where the assembly changes nothing, the colour and the layer are those of `like`, or its own.
shown_values values_in(const ug_component& component, const ug_entity_details& object, const ug_entity_details* like = nullptr);

}  // namespace voran
