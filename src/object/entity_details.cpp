#include "object/entity_details.h"

namespace voran {

void ug_entity_details::take_status(int new_subtype, int new_status) {
    subtype = new_subtype;
    status = static_cast<std::uint16_t>(new_status);
}

// The low byte of the display word is the line font, the next one the width. A font whose last four bits are 0 or 1 is a solid line.
void ug_entity_details::take_display(int new_colour, int new_layer, int display_word) {
    colour = static_cast<std::uint16_t>(new_colour);
    layer = static_cast<std::uint16_t>(new_layer);
    auto stored_font = static_cast<std::uint8_t>(display_word);
    int kind = static_cast<std::int8_t>(stored_font) % 16;
    font = stored_font == 2 || kind == 0 || kind == 1 ? 0 : stored_font;
    has_odd_font = stored_font & 1;
    width = static_cast<std::uint8_t>(display_word >> 8);
}

void ug_entity_details::take_attribute(record&, ug_attr&& attribute) { attributes.push_back(std::move(attribute)); }

void ug_entity_details::take_linked(record&, std::string_view kind, stored_values&& values) {
    if (kind == "NAMREC") {
        name = std::move(values.texts[0]);
    } else if (kind == "ATTDIS") {
        name_position = vec3{values.reals[0], values.reals[1], values.reals[2]};
    } else if (kind == "ATTRR") {
        ug_attr& reference = attributes.emplace_back();
        reference.kind = UG_ATTRIBUTE_REFERENCE;
        reference.description = values.links[0];
    }
}

}  // namespace voran
