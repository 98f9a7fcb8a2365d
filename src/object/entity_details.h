#pragma once

#include "object/entity.h"

namespace voran {

struct ug_iterator;

// An object with a colour, a layer, a name and attributes: nearly everything that a designer sees.
struct ug_entity_details : ug_entity {
    bool is_displayable() const override { return displayable; }

    void take_status(int subtype, int status) override;
    void take_display(int colour, int layer, int display_word) override;
    void take_attribute(record& in, ug_attr&& attribute) override;
    void take_linked(record& in, std::string_view kind, stored_values&& values) override;

    std::int32_t subtype = -1;
    std::uint16_t status = 0;
    std::uint16_t colour = 0;            // number in the part's palette
    std::uint16_t layer = 0;
    std::uint8_t font = 0;
    std::uint8_t width = 0;
    bool has_odd_font = false;           // the lowest bit of the stored font
    bool displayable = true;
    std::string name;
    std::optional<vec3> name_position;
    std::vector<ug_attr> attributes;
};

}  // namespace voran
