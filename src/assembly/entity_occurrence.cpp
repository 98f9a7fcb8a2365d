#include "assembly/entity_occurrence.h"

#include "assembly/component.h"
#include "geometry/geometry.h"
#include "part/part.h"

namespace voran {

void ug_entity_occurrence::read(record& in) {
    in.read<"H -20:@-20:h 28+:h h'subtype' 2h 20:@21+:h 21-27:h D r'component' r'context' r'original'">(subtype, component,
                                                                                                        context, original);
}

// A colour or a layer that is negative is that of the part. The occurrence tells itself whether the object is shown, in codes of its
// own; what has none of them is shown like its component.
void ug_entity_occurrence::take_display(int stored_colour, int stored_layer, int display_word) {
    constexpr int last_colour = 229, last_layer = 256, first_width = 4, first_code = 128;
    constexpr int hidden[] = {132, 134, 142};
    ug_entity_details::take_display(stored_colour, stored_layer, display_word);
    if (stored_colour >= 1 && stored_colour <= last_colour) changed.colour = colour;
    if (stored_layer >= 1 && stored_layer <= last_layer) changed.layer = layer;
    if (font < first_code) changed.font = font;
    if (std::ranges::find(hidden, font) != std::end(hidden)) changed.font = 4;
    if (width >= first_width && width < 128) changed.width = width;
}

void ug_entity_occurrence::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    if (code == linked_display_material) display_material = links[0];
    if (code == linked_display_texture) display_texture = links[0];
    if (code == linked_facets) faceted_model = links[0];
    ug_entity_details::take_references(in, code, links);
}

// Some faces say by a negative number that they have the translucency of their body.
void ug_entity_occurrence::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    auto percent = static_cast<std::int8_t>(values[0]);
    if (code == stored_translucency && percent >= 0) changed.translucency = percent;
}

ug_entity_details* ug_entity_occurrence::find_original() const {
    const auto* place = link<ug_component>(component);
    const reference_entity* object = store->get_reference_entity(original);
    ug_part* shown = place && object ? place->shown_part() : nullptr;
    return shown ? dynamic_cast<ug_entity_details*>(shown->store(store_kind::model)->get_object_by_tag(object->tag)) : nullptr;
}

}  // namespace voran
