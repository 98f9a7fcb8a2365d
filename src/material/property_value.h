#pragma once

#include "object/attribute_objects.h"
#include "voran/materials.h"

#include <variant>

namespace voran {

struct ug_expression;

// What a property gives the host, in the order of UG_PROPERTY_KIND; nothing when it has no value.
using property_value =
    std::variant<std::monostate, std::string_view, std::uint8_t, std::int32_t, UG_MATERIAL_SCALAR_VALUE, std::span<double>,
                 UG_MATERIAL_FIELD_VALUE, UG_ENTITY*, UG_MATERIAL_MATRIX_VALUE, UG_MATERIAL_TABLE_VALUE>;

// Stands for a value that was never set.
constexpr double no_number = -777777;
bool is_set(double number);

constexpr UG_MATERIAL_UNIT no_unit{-1, nullptr, nullptr, nullptr, 1};
constexpr UG_MATERIAL_PROPERTY_VALUE no_value{1, {-1}, -1, nullptr};
constexpr UG_MATERIAL_PROPERTY_VALUE missing_value{1, {no_number}, -2, nullptr};

struct material_property {
    std::string_view name;
    UG_PROPERTY_KIND kind = UG_PROPERTY_NONE;
    property_value value = {};
    UG_MATERIAL_PROPERTY_VALUE in_block = no_value;  // of those that hosts get for a kind of material

    void set(double number, const UG_MATERIAL_UNIT& unit);
};

UG_MATERIAL_UNIT for_host(const ug_unit* unit);

// A number as its user typed it, or what his formula gives in the unit of the expression. `no_number` when there is none.
double shown_number(const ug_expression* expression);

}  // namespace voran
