/*
 * Fills one table of a part from whatever hangs on its record. The kind of an attached record
 * decides whether it becomes a colour, a font, a text or a light; kinds not known here go on to
 * the base class. Integers matter only under the code of a layer category, where their bits become
 * layers.
 */
#include "part/part_tables.h"

#include <cmath>

namespace voran {
namespace {

constexpr std::uint32_t layers_of_category = 0x00110620;

// A damaged fraction may lie outside of 0 to 1, or be no number.
std::uint8_t to_byte(double fraction) {
    // A value that is no number fails the comparison and gives 0, as negative ones do. Without the
    // cap, 1.5 would round to 383 and wrap to 127; 0.5 gives 128.
    return fraction > 0 ? static_cast<std::uint8_t>(std::lround(std::min(fraction, 1.0) * 255)) : 0;
}

// Its numbers are the intensity, a colour, the position, the target, and what only spots have.
UG_LIGHT read_light(record& in) {
    // Elements 1 to 3 and 10 to 13 are read to keep the layout, but not passed on.
    std::array<double, 14> values;
    std::array<std::int32_t, 2> flags;
    in.linked<"LIGHT">(values, flags);
    UG_LIGHT light{.name = nullptr, .kind = flags[0], .value = flags[1], .intensity = values[0], .position = {}, .target = {}};
    std::copy_n(&values[4], 3, light.position);
    std::copy_n(&values[7], 3, light.target);
    return light;
}

}  // namespace

ug_color::ug_color(const ug_entity& owner, const vec3& fractions, std::string name, std::size_t index)
    : owner(&owner),
      rgb{to_byte(fractions[0]), to_byte(fractions[1]), to_byte(fractions[2])},
      index(static_cast<std::uint8_t>(index)),
      name(std::move(name)) {}

layer_set layers_of(std::span<const std::int32_t> mask) {
    layer_set layers;
    // Layer 33 is bit 1 of the second number, as 33 / 32 and 33 % 32 are both 1. A short mask
    // leaves the layers behind its end off.
    for (std::size_t layer = 1; layer < layers.size() && layer / 32 < mask.size(); layer++)
        layers[layer] = static_cast<std::uint32_t>(mask[layer / 32]) >> layer % 32 & 1;
    return layers;
}

void ug_part_table::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_entity_details::take_references(in, code, links);
    linked.insert(linked.end(), links.begin(), links.end());
}

void ug_part_table::take_record(record& in, std::string_view kind) {
    if (kind == "CLRDEF") {
        vec3 colour;
        std::string colour_name;
        in.linked<"CLRDEF">(colour, colour_name);
        // The count before the insertion is the index, so the first colour gets 0.
        colours.emplace_back(*this, colour, std::move(colour_name), colours.size());
    } else if (kind == "FTE") {
        text_font& font = fonts.emplace_back();
        in.linked<"FTE">(font.name, font.kind);
    } else if (kind == "EDTEXT") {
        in.linked<"EDTEXT">(texts.emplace_back());
    } else if (kind == "LIGHT") {
        light = read_light(in);
    } else {
        ug_entity_details::take_record(in, kind);
    }
}

void ug_part_table::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    if (code == layers_of_category) layers = layers_of(values);
}

void ug_part_table::take_texts(record&, std::uint32_t, const std::vector<std::string>& values) { description = values[0]; }

}  // namespace voran
