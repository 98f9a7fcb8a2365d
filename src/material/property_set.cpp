/*
 * Reads the property sets of older materials and shows their values to hosts as numbers or curves
 * with units. read() stores one value for each table row that the file's version has, and shown()
 * walks the same rows again to pair them with those values. What is then done with units depends
 * on the version, the releases in the part's history and the kind of set. The shown values point
 * into themselves and into the stored ones, so both stay with the set and must not move.
 */
#include "material/property_set.h"

#include "material/unit_inference.h"
#include "object/root_object.h"
#include "part/expression.h"
#include "part/part.h"

namespace voran {
namespace {

// The first releases stored numbers of all parts in English units.
bool is_english(const ug_part& part) {
    // A part without history counts as not English.
    if (!part.history() || part.history()->releases.empty()) return false;
    const std::string& created = part.history()->releases.back();
    // The texts are looked for anywhere in the last release of the list, so longer names that
    // contain them count too.
    return created.find("Unigraphics NX") != created.npos || created.find("V2.0") != created.npos;
}

UG_MATERIAL_PROPERTY_VALUE in_default_unit(const ug_part& part, double number, int quantity) {
    // The 1 marks a number; a curve has form 0.
    return {1, {number}, quantity, stored_unit(quantity, is_english(part))};
}

UG_MATERIAL_UNIT unit_of(const UG_MATERIAL_PROPERTY_VALUE& value) {
    return {value.quantity, value.unit, nullptr, nullptr, unit_number(value.quantity, value.unit)};
}

}  // namespace

void ug_material_property::read(record& in) {
    in.read<"s'type' s'category' b s'name' b">(texts.type, texts.category, texts.name);
    // A row that is too new for the file leaves no gap in stored_, so an index into stored_ is not
    // an index into the rows.
    for (const property_row& row : rows_of(kind))
        if (in.version >= row.since) in.read<"$old_value'value'", material_blocks>(stored_.emplace_back());
}

const std::vector<ug_material_property::shown_value>& ug_material_property::shown() {
    std::scoped_lock hold(part->lock);
    // Each kind has rows, so an empty vector means that nothing has been made yet.
    if (!shown_.empty()) return shown_;
    std::vector<shown_value> all;
    // show_curve() keeps addresses of members of the element, and a reallocation would leave them
    // dangling.
    all.reserve(rows_of(kind).size());  // values point to themselves
    auto stored = stored_.begin();
    for (const property_row& row : rows_of(kind)) {
        all.push_back({row});
        // The version test must match the one in read(), or values slip to other rows. A row that
        // is skipped keeps not_stored, with its quantity of -2.
        if (store->version() >= row.since && stored != stored_.end()) show(*stored++, all.back());
    }
    // Moving the vector hands over its memory, so the elements keep their addresses.
    return shown_ = std::move(all);
}

void ug_material_property::show(const stored_set_value& stored, shown_value& value) const {
    if (stored.kind.empty()) return;
    if (stored.kind.find("SFMAT_property_table") != stored.kind.npos) show_curve(stored, value);
    else show_number(target<ug_expression>(stored.expression), value);
    // Without a unit, strength values are taken as English, whatever is_english() says of the
    // part.
    if (kind == property_set_kind::strength && !value.value.unit) {
        value.value.quantity = value.row.quantity;
        value.value.unit = stored_unit(value.row.quantity, true);
    }
}

// The unit of a curve is stored since NX 2, and counts up to NX 5.
void ug_material_property::show_curve(const stored_set_value& stored, shown_value& value) const {
    constexpr UG_MATERIAL_UNIT celsius{18, "C", nullptr, nullptr, 1};
    int version = store->version(), quantity = value.row.quantity;
    const auto* unit = link<ug_unit>(stored.unit);
    // Version 22 with a named unit uses that unit, and without one has quantity -1. Version 19
    // without one, and version 26 in any case, take the default unit of the row's quantity.
    if (unit && !unit->name.empty() && version <= 25) value.value = {0, {}, unit->quantity, unit->name.c_str()};
    else if (version > 20 && version <= 25) value.value = {0, {}, -1, nullptr};
    else value.value = in_default_unit(*part, 0, quantity);

    // The shorter list decides: 5 temperatures and 4 values give 4 points.
    std::size_t count = std::min(stored.temperatures.size(), stored.values.size());
    for (std::size_t i = 0; i < count; i++) value.points.push_back({stored.temperatures[i], stored.values[i]});
    value.curve = {static_cast<std::int32_t>(count), reinterpret_cast<const double(*)[2]>(value.points.data())};
    // in_default_unit() leaves form 1, so the form has to be changed when the curve is put in.
    value.value.form = 0;
    value.value.curve = &value.curve;
    value.columns = {{{nullptr, value.curve.count, stored.temperatures.data(), celsius},
                      {nullptr, value.curve.count, stored.values.data(), unit_of(value.value)}}};
}

// NX 2 named the unit of each number; the other releases leave it to what fits.
void ug_material_property::show_number(const ug_expression* expression, shown_value& value) const {
    int version = store->version(), quantity = version >= value.row.unit_since ? value.row.quantity : -1;
    // An empty formula counts as no number. A number that is set therefore proves that there is an
    // expression, which the last branch relies on.
    double number = expression && !expression->definition.formula.empty() ? shown_number(expression) : no_number;
    const auto* unit = version == 20 && expression ? expression->target<ug_unit>(expression->unit) : nullptr;
    // Without a number the host gets -1 and keeps the row's quantity, unlike not_stored.
    if (!is_set(number)) value.value = in_default_unit(*part, -1, quantity);
    else if (unit) value.value = {1, {number}, unit->quantity, unit->name.empty() ? nullptr : unit->name.c_str()};
    else
        value.value = {1, {number}, quantity, unit_that_fits(quantity, is_english(*part), expression->definition.number, number)};
}

// What is never a curve has no value when one is stored for it.
material_property ug_material_property::shown_value::as_property() const {
    material_property property{row.name, row.is_number ? UG_PROPERTY_NUMBER : UG_PROPERTY_FIELD};
    if (value.form == 1) property.set(value.number, unit_of(value));
    else if (!row.is_number) property.value = UG_MATERIAL_FIELD_VALUE{.mode = 1, .table = {2, columns.data()}};
    // Comes after set(), which fills in_block by rules of its own. A curve stored for a pure
    // number is thus still in the block, though the property has no value.
    property.in_block = value;
    return property;
}

}  // namespace voran
