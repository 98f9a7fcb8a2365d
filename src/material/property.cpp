/*
 * Turns the stored value of a material property into what hosts get, at the first call of shown(),
 * and keeps the result. The stored class name chooses a kind, and show_value() fills in the value
 * for that kind, following links to bridges, fields, units or expressions where needed. The result
 * points into stored, into the row vectors of this object and into the fields, so none of these
 * may change or go while a host uses it. A link that leads nowhere leaves the property with its
 * kind but without a value.
 */
#include "material/property.h"

#include "material/fields.h"
#include "material/material.h"
#include "part/expression.h"
#include "part/part.h"
#include "reader/text.h"

namespace voran {
namespace {

struct value_class {
    std::string_view kind;
    UG_PROPERTY_KIND value;
};
// "::FieldValue" is not part of "::ScalarFieldValue", because the colons stand before "Scalar", so
// both need a row.
constexpr value_class value_classes[] = {
    {"::IntValue", UG_PROPERTY_INTEGER},
    {"SFEM_int_value", UG_PROPERTY_INTEGER},
    {"::ScalarFieldValue", UG_PROPERTY_FIELD},
    {"::FieldValue", UG_PROPERTY_FIELD},
    {"::ScalarValue", UG_PROPERTY_NUMBER},  // and ScalarValueWithExp
    {"SFEM_scalar_value", UG_PROPERTY_NUMBER},
    {"::MatrixValue", UG_PROPERTY_MATRIX},
    {"::BoolValue", UG_PROPERTY_BOOLEAN},
    {"SFEM_bool_value", UG_PROPERTY_BOOLEAN},
    {"::TextValue", UG_PROPERTY_TEXT},
    {"SFEM_text_value", UG_PROPERTY_TEXT},
    {"::RowColTableValue", UG_PROPERTY_TABLE_OF_ROWS},
    {"::ScalarArrayValue", UG_PROPERTY_NUMBERS},
    {"::MaterialValue", UG_PROPERTY_MATERIAL},
    {"SFEM_material_value", UG_PROPERTY_MATERIAL},
};

}  // namespace

const material_property& ug_material_proptable_property::shown() {
    // Held over the test and the filling, so that two threads cannot fill the row vectors at once.
    std::scoped_lock hold(part->lock);
    if (!is_shown_) {
        // A class that matches no row gives UG_PROPERTY_NONE, and the property keeps its name but
        // has no value.
        const value_class* known = first_match(value_classes, stored.kind);
        shown_ = {name, known ? known->value : UG_PROPERTY_NONE};
        rows_.clear(), quantities_.clear(), units_.clear();
        show_value();
        // Set last: if show_value() throws, the next call starts again with cleared vectors.
        is_shown_ = true;
    }
    return shown_;
}

void ug_material_proptable_property::show_value() {
    switch (shown_.kind) {
    case UG_PROPERTY_TEXT:
        // Empty text leaves no value, so GetValueKind1 answers with success and a null text.
        if (!stored.text.empty()) shown_.value = std::string_view(stored.text);
        break;
    case UG_PROPERTY_BOOLEAN: shown_.value = static_cast<std::uint8_t>(stored.flag != 0); break;
    case UG_PROPERTY_INTEGER: shown_.value = stored.integer; break;
    case UG_PROPERTY_NUMBER: {
        // The expression goes before the stored number, which counts when shown_number() gives
        // no_number. The unit comes from the stored value in both cases.
        double number = shown_number(target<ug_expression>(stored.expression));
        shown_.set(is_set(number) ? number : stored.number, for_host(link<ug_unit>(stored.unit)));
        break;
    }
    case UG_PROPERTY_NUMBERS: shown_.value = std::span<double>(stored.numbers); break;
    case UG_PROPERTY_FIELD: show_bridge(); break;
    case UG_PROPERTY_MATERIAL:
        // The cast picks the UG_ENTITY* alternative of the variant.
        if (auto* material = link<ug_material>(stored.object)) shown_.value = static_cast<UG_ENTITY*>(material);
        break;
    case UG_PROPERTY_MATRIX: show_matrix(); break;
    case UG_PROPERTY_TABLE_OF_ROWS: show_table(); break;
    default: break;
    }
}

void ug_material_proptable_property::show_bridge() {
    if (const auto* general = link<ug_material_generalbridge>(stored.object))
        return show_field(general->link<ug_material_part_field>(general->field));
    // A scalar bridge is tried for a number, then an expression, then a field. The first two end
    // in set(), which wraps the number as a field value of mode 0 because the kind is
    // UG_PROPERTY_FIELD.
    const auto* bridge = link<ug_material_scalarbridge>(stored.object);
    if (!bridge) return;
    if (const auto* number = bridge->link<ug_material_scalarvalue>(bridge->value))
        shown_.set(number->value, for_host(number->link<ug_unit>(number->unit)));
    else if (const auto* expression = bridge->target<ug_expression>(bridge->expression))
        shown_.set(shown_number(expression), for_host(expression->target<ug_unit>(expression->unit)));
    else show_field(bridge->link<ug_material_part_field>(bridge->field));
}

void ug_material_proptable_property::show_field(ug_material_part_field* field) {
    if (!field) return;
    std::span columns = field->columns();
    UG_MATERIAL_FIELD_VALUE value{.mode = 1, .table = {static_cast<std::int32_t>(columns.size()), columns.data()}};
    shown_.value = value;
    // The block gets the unit of the last column. Without columns, or without a unit name, its
    // quantity is -1.
    const UG_MATERIAL_UNIT& unit = columns.empty() ? no_unit : columns.back().unit;
    shown_.in_block = {.form = 0, .curve = &field->curve(), .quantity = unit.name ? unit.quantity : -1, .unit = unit.name};
}

// No rows without columns, and not more than there are numbers for.
void ug_material_proptable_property::show_matrix() {
    if (stored.numbers.empty()) return;
    for (std::size_t i = 0; stored.columns > 0 && rows_.size() < static_cast<std::size_t>(std::max(stored.rows, 0)); i++) {
        // Ends at the first row that the numbers do not fill: 3 rows of 4 columns with 10 numbers
        // give 2 rows, since the third would need 12.
        if ((i + 1) * static_cast<std::size_t>(stored.columns) > stored.numbers.size()) break;
        rows_.push_back(&stored.numbers[i * static_cast<std::size_t>(stored.columns)]);
    }
    // The address of the rows is taken after the loop, because push_back can move them.
    shown_.value = UG_MATERIAL_MATRIX_VALUE{static_cast<std::int32_t>(rows_.size()), stored.columns, rows_.data(),
                                            for_host(link<ug_unit>(stored.unit))};
}

void ug_material_proptable_property::show_table() {
    for (ref line : stored.lines) {
        const auto* row = link<ug_part_column_value>(line);
        // A row that is too short for the columns is left out whole, so hosts can read
        // stored.columns numbers from any row they get. Longer rows are kept and their surplus is
        // not counted.
        if (!row || stored.columns < 1 || row->values.size() < static_cast<std::size_t>(stored.columns)) continue;
        UG_MATERIAL_UNIT unit = for_host(row->link<ug_unit>(row->unit));
        // The three vectors grow together, so one index finds the numbers, the quantity and the
        // unit texts of the same row.
        rows_.push_back(row->values.data());
        quantities_.push_back(unit.quantity);
        units_.push_back({unit.name, unit.display_name, unit.description, unit.number});
    }
    if (rows_.empty()) return;
    shown_.value = UG_MATERIAL_TABLE_VALUE{stored.columns, static_cast<std::int32_t>(rows_.size()), rows_.data(),
                                           quantities_.data(), units_.data()};
}

}  // namespace voran
