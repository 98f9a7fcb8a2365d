/*
 * Answers what hosts ask about a material, out of sets of properties or out of a table. The
 * version of the store, and whether there is a main set, decide which of the two counts. kind()
 * picks a row of kinds, whose sets and size shape the block that give() fills, with each value at
 * the place that its row names. table() hands out the stored table or makes one from the sets,
 * once, under the lock of the part. Queries from hosts depend on the document being active.
 */
#include "material/material.h"

#include "geometry/topology.h"
#include "object/guard.h"
#include "part/part.h"

#include <algorithm>

namespace voran {
namespace {

using enum property_set_kind;
using set_kinds = std::initializer_list<property_set_kind>;
using block = std::span<UG_MATERIAL_PROPERTY_VALUE>;

// The sets that make the block of a kind of material.
struct kind_row {
    std::uint32_t kind;
    set_kinds sets;  // the main one first
    std::size_t size;
};
constexpr kind_row kinds[] = {
    {UG_MATERIAL_ISOTROPIC, {isotropic, formability, strength, fatigue}, 35},
    {UG_MATERIAL_ORTHOTROPIC, {orthotropic}, 43},
    {UG_MATERIAL_ANISOTROPIC, {anisotropic}, 55},
    {UG_MATERIAL_FLUID, {fluid}, 10},
};

// The version since which the stored table counts, and not the sets.
int first_with_table(property_set_kind main) { return main == orthotropic || main == anisotropic ? 28 : 27; }

bool is_known(std::int32_t kind) { return kind >= 0 && kind <= 30 && kind != UG_MATERIAL_UNKNOWN; }

const char* text_or_null(const std::string& text) { return text.empty() ? nullptr : text.c_str(); }

// The sets are searched in the order given, so the earlier one wins if two share a name.
const property_row* find_row(set_kinds sets, std::string_view name) {
    for (property_set_kind set : sets)
        for (const property_row& row : rows_of(set))
            if (row.name == name) return &row;
    return nullptr;
}

// In the matrices of anisotropic materials a name that is not known goes on with the row of the one before it.
const property_row* next_in_matrix(const property_row* last, const material_property& property) {
    bool is_number = property.kind == UG_PROPERTY_NUMBER || property.kind == UG_PROPERTY_FIELD;
    // The row must not be the last one, because the next line looks at last[1].
    if (!last || !is_number || last == &rows_of(anisotropic).back()) return nullptr;
    return last[1].quantity == last->quantity ? last + 1 : nullptr;
}

void fill_from_table(const property_answers& table, set_kinds sets, block properties) {
    // Places are counted from the first row of the first set. If that row had place 35, a property
    // with place 37 would go to index 2 of the block.
    const int first = rows_of(*sets.begin()).front().place;
    const property_row* last = nullptr;
    std::ranges::fill(properties, missing_value);
    for (const material_property* property : table.properties()) {
        if (!property || property->name.empty()) continue;
        const property_row* row = find_row(sets, property->name);
        if (!row && *sets.begin() == anisotropic) row = next_in_matrix(last, *property);
        if (row) properties[static_cast<std::size_t>(row->place - first)] = property->in_block;
        // A row reached by going on counts as the last one too, so three unknown names in a run
        // take three rows in turn. A property without a row leaves it unchanged.
        if (row) last = row;
    }
}

}  // namespace

// The text in front of the table names the library of materials; the name of the material is that of the object.
void ug_material::read(record& in) {
    in.read<
        "H S -27:(r'main set' r'formability' r'strength' s 20+:r'fatigue' 26+:r'record') "
        "28-33:2s 28+:(s r'table' 30+:x i i'kind' b)">(sets_[0], sets_[1], sets_[2], sets_[3], record_, table_, stored_kind_);
}

void ug_material::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    constexpr std::uint32_t linked_bodies = 0x280178A1;
    ug_entity_details::take_references(in, code, links);
    // Appended and not assigned, so links that come in several calls add up. Other codes go to the
    // base class alone.
    if (code == linked_bodies) bodies_.insert(bodies_.end(), links.begin(), links.end());
}

bool ug_material::is_displayable() const {
    const auto* record = link<ug_material_property1>(record_);
    return displayable && is_known(record ? record->kind : stored_kind_);
}

// --- what it is made up from

std::uint32_t ug_material::kind() const {
    // From version 28 on the stored kind alone decides, and neither the record nor the main set is
    // asked.
    if (store->version() >= 28) return is_known(stored_kind_) ? static_cast<std::uint32_t>(stored_kind_) : UG_MATERIAL_UNKNOWN;
    const auto* record = link<ug_material_property1>(record_);
    if (record && is_known(record->kind)) {
        // The record numbers these two kinds the other way round: 3 - 1 = 2 and 3 - 2 = 1. Other
        // known kinds stay as they are.
        bool is_swapped = record->kind == 1 || record->kind == 2;
        return static_cast<std::uint32_t>(is_swapped ? 3 - record->kind : record->kind);
    }
    // Without a usable record, the kind is that of the row whose first set matches the main one.
    if (const ug_material_property* main = main_set())
        for (const kind_row& row : kinds)
            if (*row.sets.begin() == main->kind) return row.kind;
    return UG_MATERIAL_UNKNOWN;
}

// Goes by the kind of the set itself and not by its slot in sets_; the first match wins.
ug_material_property* ug_material::set(property_set_kind kind) const {
    for (ref set : sets_)
        if (auto* found = link<ug_material_property>(set); found && found->kind == kind) return found;
    return nullptr;
}

property_answers* ug_material::stored_table() const {
    const auto* record = link<ug_material_property1>(record_);
    // When there is a record, its table is the one that counts: table_ is not tried, even if the
    // record leads to no table.
    auto* table = record ? record->link<ug_material_proptable>(record->table) : link<ug_material_proptable>(table_);
    return table ? &table->answers() : nullptr;
}

property_answers* ug_material::table() {
    if (property_answers* stored = stored_table()) return stored;
    // The lock keeps two threads from both making the table. Once made it is not replaced, so the
    // pointer given out stays good as long as the material does. If nothing could be made, the
    // next call tries again.
    std::scoped_lock hold(part->lock);
    if (!made_table_) made_table_ = make_table();
    return made_table_ ? &*made_table_->answers : nullptr;
}

// Since NX 2 isotropic materials need all four sets, before the three that there were.
bool ug_material::has_sets_for_table() const {
    // Needs a main set; make_table() checks that before it calls.
    if (main_set()->kind != isotropic) return true;
    return set(formability) && set(strength) && (set(fatigue) || store->version() < 20);
}

std::unique_ptr<ug_material::made_table> ug_material::make_table() const {
    const ug_material_property* main = main_set();
    int version = store->version();
    const auto* row = std::ranges::find(kinds, kind(), &kind_row::kind);
    if (!main || row == std::end(kinds) || version >= first_with_table(main->kind)) return nullptr;

    auto made = std::make_unique<made_table>();
    // When sets are lacking the table is still made, but without properties, so the host gets an
    // empty table and not null.
    if (has_sets_for_table()) {
        std::vector<const ug_material_property::shown_value*> values;
        for (property_set_kind kind : row->sets)
            if (ug_material_property* found = set(kind))
                for (const auto& value : found->shown())
                    if (version >= value.row.since) values.push_back(&value);
        // The order is that of the places in the block, whichever set a value came from.
        // MaterialType is put in front of them afterwards.
        std::ranges::sort(values, {}, [](const auto* value) { return value->row.place; });
        made->properties.push_back({"MaterialType", UG_PROPERTY_INTEGER, static_cast<std::int32_t>(row->kind)});
        for (const auto* value : values) made->properties.push_back(value->as_property());
    }
    // The answers keep pointers to the properties, so these must be complete first. They live in
    // the made_table on the heap, and handing over the unique_ptr does not move them.
    std::vector<const material_property*> properties;
    for (const material_property& property : made->properties) properties.push_back(&property);
    made->answers.emplace(*part, std::move(properties));
    return made;
}

// --- the blocks

void ug_material::give(set_kinds sets, block properties) const {
    const ug_material_property* main = main_set();
    // With a main set, the stored table counts only from the version that first_with_table()
    // gives; without one, it counts in any version. A table that is empty falls through to the
    // sets.
    const property_answers* stored = !main || store->version() >= first_with_table(*sets.begin()) ? stored_table() : nullptr;
    if (stored && !stored->properties().empty()) return fill_from_table(*stored, sets, properties);
    const int first = rows_of(*sets.begin()).front().place;
    // A block that begins at place 0 and has a main set is prefilled with not_stored, other blocks
    // with missing_value. The values of the sets then overwrite their own places.
    std::ranges::fill(properties, main && first == 0 ? ug_material_property::not_stored : missing_value);
    for (property_set_kind kind : sets)
        if (ug_material_property* found = set(kind))
            for (const auto& value : found->shown()) properties[static_cast<std::size_t>(value.row.place - first)] = value.value;
}

// For a kind without a block nothing is written.
void ug_material::give_general(block properties) const {
    const auto* row = std::ranges::find(kinds, kind(), &kind_row::kind);
    // The block must have room for the size of the kind. Just that many values are written: for a
    // fluid the first 10, and the rest keep what the caller put there.
    if (row != std::end(kinds)) give(row->sets, properties.first(row->size));
}

// Treats the host's structure as a plain run of values, one for each row of the set, so its layout
// must match rows_of(set). For kinds other than isotropic it is left untouched.
template <class Block> void ug_material::give_part(property_set_kind set, Block& properties) const {
    guarded([&] {
        if (check_document_active() == VORAN_OK && kind() == UG_MATERIAL_ISOTROPIC)
            give({set}, {reinterpret_cast<UG_MATERIAL_PROPERTY_VALUE*>(&properties), rows_of(set).size()});
    });
}

std::optional<double> ug_material::density() const {
    // 55 is the largest size in kinds, that of the anisotropic block; a larger kind there needs
    // more room here.
    std::array<UG_MATERIAL_PROPERTY_VALUE, 55> properties;
    properties.fill(missing_value);
    give_general(properties);
    const auto* row = std::ranges::find(kinds, kind(), &kind_row::kind);
    const property_row* density = row == std::end(kinds) ? nullptr : find_row(row->sets, "MassDensity");
    if (!density) return {};
    const UG_MATERIAL_PROPERTY_VALUE& value = properties[static_cast<std::size_t>(density->place)];
    // Without a number in this form and a unit the result is empty, and density_of() of the part
    // families turns to the settings of the part.
    return value.form == 1 && value.unit ? std::optional(value.number) : std::nullopt;
}

// --- what hosts ask

const char* ug_material::GetMaterialType() {
    const ug_material_property* main = main_set();
    // A main set with an empty type gives null; the name of the object is used only when there is
    // no main set.
    return when_active(main ? text_or_null(main->texts.type) : text_or_null(name));
}

const char* ug_material::GetCategory() {
    if (check_document_active() != VORAN_OK) return nullptr;
    if (const ug_material_property* main = main_set()) return text_or_null(main->texts.category);
    const char* category = nullptr;
    guarded([&] {
        const property_answers* all = table();
        const material_property* found = all ? all->find("Category") : nullptr;
        const auto* text = found ? std::get_if<std::string_view>(&found->value) : nullptr;
        // The pointer is handed out without a copy, so the text must end in a zero and live as
        // long as the table.
        if (text && !text->empty()) category = text->data();
    });
    return category;
}

const char* ug_material::GetName() {
    const ug_material_property* main = main_set();
    const auto* record = link<ug_material_property1>(record_);
    // The name comes from the main set, else from the record, else from the object. If the one
    // chosen is empty, the next line falls back to the object's. All three are strings that last,
    // so the reference does not bind to a temporary.
    const std::string& own = main ? main->texts.name : record ? record->name : name;
    return when_active(text_or_null(own.empty() ? name : own));
}

UG_ITERATOR* ug_material::GetBodies() {
    return body_list_.get_when_active(*part, [&] {
        std::vector<ug_solid*> found;
        for (ref body : bodies_)
            if (auto* solid = link<ug_solid>(body); solid && solid->include_in_type_index()) found.push_back(solid);
        return found;
    });
}

void ug_material::GetMaterialKind(std::uint32_t& value) {
    if (check_document_active() == VORAN_OK) value = kind();
}

void ug_material::GetGeneralProperties(std::uint32_t& value, UG_GENERAL_PROPERTIES& properties) {
    if (check_document_active() != VORAN_OK) return;
    value = kind();
    // Counts the values that fit in the host's structure, so that give_general() can cut the block
    // of the kind from it.
    constexpr std::size_t most = sizeof properties / sizeof(UG_MATERIAL_PROPERTY_VALUE);
    guarded([&] { give_general({reinterpret_cast<UG_MATERIAL_PROPERTY_VALUE*>(&properties), most}); });
}

void ug_material::GetFatigueProperties(UG_FATIGUE_PROPERTIES& properties) { give_part(fatigue, properties); }
void ug_material::GetFormabilityProperties(UG_FORMABILITY_PROPERTIES& properties) { give_part(formability, properties); }
void ug_material::GetStrengthProperties(UG_STRENGTH_PROPERTIES& properties) { give_part(strength, properties); }

VORAN_ERROR ug_material::GetPropertyTable(UG_PROPERTY_TABLE*& given) {
    // Cleared first, so a failure leaves null. A material for which no table can be made also
    // gives null, but without an error.
    given = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        given = table();
    });
}

}  // namespace voran

UG_MATERIAL* UG_MATERIAL::cast(UG_ENTITY* entity) { return voran::cast_active<UG_MATERIAL>(entity); }
