/*
 * Writes materials in the older form, in which values are known by their place in a set, and
 * checks that the property calls answer for them as they do for a stored table. old_material makes
 * the sets with add_set, and open ties them to a material and reads the part, so sets and
 * expressions have to be written before the part is read. The last test needs no part and calls
 * unit_that_fits directly.
 */
#include "made_material.h"
#include "material/material_blocks.h"
#include "material/unit_inference.h"

#include <cmath>

namespace voran {
namespace {

// Materials before NX 7.5: each value is a curve, an expression, or not stored.
struct old_material {
    explicit old_material(int version) : writer{.version = version} {}

    // Values are given by their place in the record.
    record_writer& add_set(const std::string& kind, std::size_t count, std::map<std::size_t, stored_value> values) {
        record_writer& set = writer.store(1).add("SFMAT_material_" + kind).layout("s'type' s b s'name' b", {{"name", kind}});
        // A place without a value is laid out too, with empty fields, since values count by
        // position. With a count of 8 and a value at 3, the fourth of eight places is filled and
        // the others read as not stored.
        for (std::size_t i = 0; i < count; i++) {
            auto found = values.find(i);
            stored_fields fields;
            if (found != values.end()) fields.emplace("value", found->second);
            set.layout("$old_value'value'", fields, list_of<material_blocks>);
        }
        return set;
    }
    stored_value number(const char* formula, double value) {
        return stored_value::of("_", {{"expression", add_expression(writer, formula, value)}});
    }
    UG_MATERIAL& open(stored_fields sets) {
        writer.store(1)
            .add("PHYS_material")
            .layout("H S r'main' r'formability' r'strength' s 20+:r'fatigue' 26+:r'record'", sets);
        made.emplace(writer);
        return material_of(*made);
    }
    part_writer writer;
    std::optional<made_part> made;
};

std::int32_t count_of(UG_MATERIAL& material) {
    UG_PROPERTY_TABLE* table;
    // -1 tells a material without a table from one whose table is empty, which gives 0.
    return material.GetPropertyTable(table) == VORAN_OK && table ? table->GetCount() : -1;
}

TEST(old_materials, have_the_properties_of_their_release) {
    // The table has one property more than the stored values, as 53 give 54. Ten fluid values make
    // a table for version 25 but none for 27, yet the kind is still told.
    const struct {
        int version;
        const char* kind;
        std::size_t stored;
        std::int32_t count;
        std::uint32_t material_kind;
    } cases[] = {
        {19, "aniso", 53, 54, 2}, {26, "aniso", 55, 56, 2}, {20, "ortho", 18, 19, 1}, {27, "ortho", 43, 44, 1},
        {24, "fluid", 6, 7, 4},   {25, "fluid", 10, 11, 4}, {27, "fluid", 10, -1, 4},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        old_material old(c.version);
        UG_MATERIAL& material = old.open({{"main", old.add_set(c.kind, c.stored, {})}});
        EXPECT_STREQ(material.GetName(), c.kind);  // it stands behind the first texts, before the values
        EXPECT_EQ(count_of(material), c.count);
        std::uint32_t kind;
        material.GetMaterialKind(kind);
        EXPECT_EQ(kind, c.material_kind);
    }
}

TEST(old_materials, are_made_up_from_several_sets) {
    // The count is the sum of the sets plus one: 8 + 3 + 2 + 1 = 14, and with the four fatigue
    // values 9 + 3 + 2 + 4 + 1 = 19. Version 22 without its fatigue set gives an empty table,
    // while the density and yield checks below still hold.
    const struct {
        int version;
        std::size_t stored;
        bool has_fatigue;
        std::int32_t count;
    } cases[] = {{19, 8, false, 14}, {22, 9, true, 19}, {22, 9, false, 0}, {25, 25, true, 35}, {26, 26, true, 36}};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        old_material old(c.version);
        stored_fields sets = {{"main", old.add_set("iso", c.stored, {{3, old.number("7850", 7.85e-6)}})},
                              {"formability", old.add_set("formability", 3, {})},
                              {"strength", old.add_set("strength", 2, {{0, old.number("400", 400000)}})}};
        if (c.has_fatigue) sets.emplace("fatigue", old.add_set("fatigue", 4, {}));
        UG_MATERIAL& material = old.open(sets);
        EXPECT_EQ(count_of(material), c.count);
        UG_GENERAL_PROPERTIES all;
        std::uint32_t kind;
        material.GetGeneralProperties(kind, all);
        // The test hands in no unit; it follows from the typed number and the stored one. 7.85e-6
        // kg/mm^3 is 7850 kg/m^3, and 400000 against 400 is a factor of 1000, which fits N/mm^2.
        EXPECT_EQ(all.isotropic.mass_density.number, 7850);
        EXPECT_STREQ(all.isotropic.mass_density.unit, "Kg/m^3");
        EXPECT_EQ(all.isotropic.strength.yield.number, 400);
        EXPECT_STREQ(all.isotropic.strength.yield.unit, "N/mm^2(MPa)");
        EXPECT_EQ(all.isotropic.poissons_ratio.quantity, -2);  // not stored
        UG_FATIGUE_PROPERTIES fatigue;
        material.GetFatigueProperties(fatigue);
        // A fatigue set with nothing stored in it gives 0, a missing set -777777.
        EXPECT_EQ(fatigue.strength_exponent.number, c.has_fatigue ? 0 : -777777);
    }
}

// NX 7 stores a table beside the sets, but it does not count for materials with axes.
TEST(old_materials, may_have_a_table_beside_the_sets) {
    old_material old(27);
    store_writer& model = old.writer.store(1);
    // Its 1000 differs from the 7850 in the set, so the density shows which of the two has
    // answered.
    stored_value other = stored_value::of("SFEM_scalar_value", {{"number", 1000.0}});
    record_writer& property = model.add("Part::PropTable::Property");
    property.layout("s'name' $value'value' $value 2b", {{"name", "MassDensity"}, {"value", other}}, list_of<material_blocks>);
    record_writer& table = model.add("Part::PropTable::PropTable").layout("s [r]'properties' i", {{"properties", property}});
    record_writer& record = model.add("Part::PhysMat::NXMaterial").layout("2s r'table' i'kind'", {{"table", table}, {"kind", 2}});
    UG_GENERAL_PROPERTIES all;
    std::uint32_t kind;
    old.open({{"main", old.add_set("ortho", 43, {{6, old.number("7850", 7.85e-6)}})}, {"record", record}})
        .GetGeneralProperties(kind, all);
    EXPECT_EQ(kind, UG_MATERIAL_ORTHOTROPIC);
    EXPECT_EQ(all.orthotropic.mass_density.number, 7850);
}

TEST(old_materials, have_curves_over_the_temperature) {
    old_material old(23);
    // Three temperatures but only two values: the curve ends with the shorter list, so 200 has no
    // point. Place 0 of a fluid set is the density.
    stored_fields curve = {{"temperatures", {20.0, 100.0, 200.0}}, {"values", {1.0, 2.0}}, {"unit", add_unit(old.writer, 4, 2)}};
    old.open({{"main", old.add_set("fluid", 6, {{0, stored_value::of("SFMAT_property_table", curve)}})}});
    UG_PROPERTY_TABLE* table;
    UG_MATERIAL_FIELD_VALUE density;
    ASSERT_EQ(material_of(*old.made).GetPropertyTable(table), VORAN_OK);
    ASSERT_EQ(table->GetValueKind6("MassDensity", density), VORAN_OK);
    ASSERT_EQ(density.mode, 1);
    ASSERT_EQ(density.table.columns[1].count, 2);
    EXPECT_EQ(density.table.columns[0].values[1], 100);
    EXPECT_STREQ(density.table.columns[0].unit.name, "C");
}

TEST(old_materials, have_the_unit_that_was_typed) {
    // Where one fits, the unit is the one that turns the stored number into the typed one;
    // is_english tells the system of the stored one. Temperatures need an offset too: 20 C is 20 *
    // 1.8 + 32 = 68 F or 20 + 273.15 = 293.15 K. For 1/in, 1 per mm makes 25.4 per inch.
    // Quantities 58 and 99 give no unit.
    const struct {
        int quantity;
        bool is_english;
        double stored, typed;
        const char* unit;
    } cases[] = {
        {14, false, 2, 2000, "Pa(N/m^2)"},
        {14, false, 2, 7, "lbf/in^2(psi)"},    // none fits
        {4, false, 0.9e-6, 0.9e-9, "t/mm^3"},  // not the kg/mm^3 that is as near
        {4, true, 7.345e-4, 7.85e-9, "t/mm^3"},
        {18, false, 20, 68, "F"},
        {18, false, 20, 293.15, "K"},
        {18, true, 68, 20, "C"},
        {22, true, 1, 3, "1/C"},
        {39, false, 1, 25.4, "1/in"},
        {53, false, 25.4, 1, "ohm-in"},
        {58, false, 1, 3, nullptr},
        {99, false, 1, 1, nullptr},
    };
    for (const auto& c : cases) {
        const char* unit = unit_that_fits(c.quantity, c.is_english, c.stored, c.typed);
        EXPECT_STREQ(unit, c.unit) << c.quantity << " " << c.typed;
    }
}

}  // namespace
}  // namespace voran
