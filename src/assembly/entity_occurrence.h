#pragma once

#include "object/entity_details.h"

#include <optional>

namespace voran {

// What an assembly changes about a component or about an object of its part. What has no value stays as the part has it.
struct changed_values {
    std::optional<std::uint16_t> colour, layer, translucency;
    std::optional<std::uint8_t> font;  // 4 hides the object, 0 shows it
    std::optional<std::uint8_t> width;
};

// How one object looks in one component.
struct ug_entity_occurrence final : ug_entity_details {
    void read(record& in) override;
    void take_display(int colour, int layer, int display_word) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    bool include_in_type_index() const override { return false; }

    changed_values changed;
    ref display_material, display_texture;
    ref faceted_model;  // in the assembly itself, in place of that of the part

    ref component, original;
    ref context;  // never seen in a file
    // The object itself. Loads the component's part; null when the host does not get that.
    ug_entity_details* find_original() const;
};

}  // namespace voran
