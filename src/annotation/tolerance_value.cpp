/*
 * Turns stored numbers into rounded values and short texts, and finds the word that an object
 * stands for.
 */
#include "annotation/tolerance_value.h"

#include "annotation/support_objects.h"
#include "object/attribute_objects.h"
#include "part/model_objects.h"

#include <charconv>
#include <cmath>

namespace voran {

double round_to_decimals(double value, int decimals) {
    // Outside 0 to 9 decimals the value is not rounded. With 1 decimal, 1.26 goes through 12.6 and
    // 13 to 1.3.
    if (decimals < 0 || decimals > 9) return value;
    double scale = std::pow(10, decimals);
    return std::round(value * scale) / scale;
}

std::string format_tolerance_value(double value) {
    char text[50];
    auto [end, error] = std::to_chars(text, std::end(text), value, std::chars_format::fixed, 6);
    // Empty for infinity, for NaN and for numbers too long for the buffer, such as 1e50.
    if (error != std::errc() || !std::isfinite(value)) return {};
    while (end[-1] == '0' && end[-2] != '.') end--;
    return {text, end};
}

UG_TOL_VALUE stored_cache::value_of(const ug_entity& owner) const {
    // Kind 1 takes the second number with its own decimals, any other kind the first.
    bool is_second = kind == 1;
    std::int16_t shown = is_second ? decimals_of_second : decimals;
    const auto* number = owner.link<ug_scalar>(is_second ? second_value : value);
    return {round_to_decimals(number ? number->value : 0, shown), static_cast<std::uint16_t>(shown)};
}

std::string word_of(const ug_entity& owner, ref object) {
    if (const auto* word = owner.link<ug_symbol_master>(object)) return word->name;
    if (const auto* label = owner.link<ug_annot_label>(object)) return label->text;
    const auto* text = owner.link<ug_parametric_text>(object);
    return text ? text->content.text : std::string();
}

}  // namespace voran
