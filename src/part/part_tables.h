#pragma once

#include "object/entity_details.h"
#include "voran/part_properties.h"
#include "voran/views.h"

#include <bitset>

namespace voran {

// A colour of the palette, made from three fractions.
struct ug_color final : UG_COLOR {
    ug_color(const ug_entity& owner, const vec3& fractions, std::string name, std::size_t index);

    double GetRed() override { return owner->when_active(rgb[0]); }
    double GetGreen() override { return owner->when_active(rgb[1]); }
    double GetBlue() override { return owner->when_active(rgb[2]); }
    std::uint8_t GetIndex() override { return owner->when_active(index); }
    const char* GetName() override { return owner->when_active(name.c_str()); }

    const ug_entity* owner;
    std::array<std::uint8_t, 3> rgb;
    std::uint8_t index;
    std::string name;
};

struct text_font {
    std::string name;
    std::int32_t kind = 0;
};

// Layers are numbered from 1 to 256.
using layer_set = std::bitset<257>;
// Files store layers as a mask: bit n stands for layer n.
layer_set layers_of(std::span<const std::int32_t> mask);

// The palette, a layer category, the text fonts or a light of a part. Unigraphics V18 has one class for all of them, and for the texts and
// lines that annotations are drawn of, so what hangs on the record tells what it is.
struct ug_part_table : ug_entity_details {
    void read(record& in) override { in.read<"H S">(); }
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_record(record& in, std::string_view kind) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    void take_reals(record&, std::uint32_t, const std::vector<double>& all) override { values = all; }
    void take_texts(record& in, std::uint32_t code, const std::vector<std::string>& values) override;

    std::vector<ug_color> colours;  // the background first
    std::vector<text_font> fonts;
    std::optional<layer_set> layers;  // of a category
    std::string description;
    std::vector<std::string> texts;
    std::vector<double> values;     // of a line: points of two numbers
    std::optional<UG_LIGHT> light;  // without its name
    std::vector<ref> linked;        // the views on which a light shines
};

// A light may lack its values, too.
struct ug_light_source final : ug_part_table {
    ug_light_source() { light.emplace(); }
};

// Up to NX 7 fonts hang on the record, too.
struct ug_font_table final : ug_part_table {
    void read(record& in) override { in.read<"H S 28+:[<UGFONT_entry: s'name' i'kind'>]'fonts'">(fonts); }
};

}  // namespace voran
