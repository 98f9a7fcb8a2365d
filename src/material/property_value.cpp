/*
 * Makes numbers and units ready for hosts, for both the newer properties and the older sets.
 * shown_number() prefers the number as typed and otherwise converts the stored one to the
 * expression's unit; material_property::set() then puts it in the value and in the block.
 */
#include "material/property_value.h"

#include "part/expression.h"
#include "part/part.h"

#include <charconv>
#include <cmath>

namespace voran {
namespace {

const char* text_or_null(const std::string& text) { return text.empty() ? nullptr : text.c_str(); }

// Nothing for what is more than a number, as "2*width".
std::optional<double> typed_number(std::string_view formula) {
    while (formula.starts_with(' ') || formula.starts_with('+')) formula.remove_prefix(1);
    while (formula.ends_with(' ')) formula.remove_suffix(1);
    double number;
    auto [end, error] = std::from_chars(formula.data(), formula.data() + formula.size(), number);
    // " +2.5 " gives 2.5, since from_chars accepts no leading plus and it is stripped before.
    // "2*width" stops at the star and is refused, and isfinite refuses "inf" and "nan", which
    // from_chars does read.
    bool is_number = error == std::errc() && end == formula.data() + formula.size() && std::isfinite(number);
    return is_number ? std::optional(number) : std::nullopt;
}

}  // namespace

// Conversions to the unit and back leave their traces.
bool is_set(double number) { return std::abs(number - no_number) > 1e-3; }

void material_property::set(double number, const UG_MATERIAL_UNIT& unit) {
    UG_MATERIAL_SCALAR_VALUE scalar{number, unit};
    // The kind must be set before this call, as any kind but a number gets a field value.
    if (kind == UG_PROPERTY_NUMBER) value = scalar;
    else value = UG_MATERIAL_FIELD_VALUE{0, {scalar}};
    in_block = no_value;
    // A number that is not set stays in the value but leaves no_value in the block.
    if (is_set(number)) in_block = {1, {number}, unit.name ? unit.quantity : -1, unit.name};
}

UG_MATERIAL_UNIT for_host(const ug_unit* unit) {
    if (!unit) return no_unit;
    // The texts point into the unit, which must outlive the result.
    return {unit->quantity, text_or_null(unit->name), text_or_null(unit->display_name), text_or_null(unit->description),
            unit->number};
}

double shown_number(const ug_expression* expression) {
    if (!expression || expression->kind != UG_EXPRESSION_NUMBER) return no_number;
    if (auto typed = typed_number(expression->definition.formula)) return *typed;
    double number = expression->definition.number;
    const auto* unit = expression->target<ug_unit>(expression->unit);
    // The size depends on whether the file is in inches. Without a unit the stored number is shown
    // unchanged.
    return unit ? unit->size(expression->part->file().header().is_in_inches()).shown(number) : number;
}

}  // namespace voran
