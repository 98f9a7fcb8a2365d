/*
 * Reads units and answers what they are called and how large they are. A unit may bring its own
 * names and sizes, from its record or from optional members; where it has none, quantity and
 * number lead to the built-in ones. Both sources end up in the same fields, so shown_name and size
 * need not know the version of the file.
 */
#include "object/attribute_objects.h"

namespace voran {
namespace {

// Since NX 6 quantity and number stand for all names but those that users gave.
void name_by_number(ug_unit& unit, int version) {
    // Before version 26, or when the number has no known name, the name that was read stays.
    std::string_view known = version >= 26 ? unit_name(unit.quantity, unit.number) : std::string_view{};
    if (!known.empty()) unit.name = known;
}

}  // namespace

void ug_unit::read(record& in) {
    in.read<
        "30+:r 34+:r -25:4d'sizes' -20:(s'name' 2s) 21-25:(s'description' 4s s'name') 26+:O i'quantity' 26+:h'number' "
        "21+:b 34+:2b">(sizes_, name, description, quantity, number);
    name_by_number(*this, in.version);
    for (std::string* text : {&name, &display_name, &description}) shorten(*text);
}

void ug_unit::take_option(record&, const optional_member& member, stored_values&& value) {
    // The order must be that of sizes_, as the position here is the index there.
    constexpr std::string_view sizes[] = {"mt_mult_conv_factor", "mt_add_conv_factor", "en_mult_conv_factor",
                                          "en_add_conv_factor"};
    for (std::size_t i = 0; i < std::size(sizes); i++)
        if (member.member == sizes[i] && !value.reals.empty()) sizes_[i] = value.reals[0];
    if (value.texts.empty()) return;
    if (member.member == "text_name") name = std::move(value.texts[0]);
    else if (member.member == "text_display_name") display_name = std::move(value.texts[0]);
    else if (member.member == "text_description") description = std::move(value.texts[0]);
}

std::string_view ug_unit::shown_name() const {
    if (!display_name.empty()) return display_name;
    return name.empty() ? unit_name(quantity, number) : name;
}

unit_size ug_unit::size(bool inches) const {
    std::size_t own = inches ? 2 : 0;
    // A factor of 0 means that the unit brought no size for this system. For inches the pair is
    // sizes_[2] and sizes_[3].
    return sizes_[own] != 0 ? unit_size{sizes_[own], sizes_[own + 1]} : size_of_unit(quantity, number, inches);
}

void ug_system_unit::read(record& in) {
    ref measure;
    in.read<"r'measure' h'number'">(measure, number);
    // The quantity has to be set before the name is looked up by it. Without a measure it stays
    // -1.
    if (auto* found = link<ug_measure>(measure)) quantity = found->quantity;
    name_by_number(*this, in.version);
}

}  // namespace voran
