/*
 * Writes a part with a steel material, reads it back and checks what the property calls answer for
 * texts, numbers, arrays, fields, matrices and tables. A test fills made_material with add, then
 * calls open, which writes the property table and the material, reads the part and returns the
 * table. The order matters: open hands over the list of properties that add has gathered by then.
 * Calls on the material itself, such as GetGeneralProperties, go to the same part through made.
 */
#include "made_material.h"

namespace voran {
namespace {

// The quoted words are the keys under which add and the tests hand in their fields. The class name
// of a value picks one of the alternatives between the bars, so a new kind of value needs its own
// alternative here. The expression under behind stands before them and can go with whichever kind
// is chosen.
constexpr std::string_view property =
    "s'name' <<ExpressionDef: r'expression'>'behind'; Part::PropTable::IntValue: i'value' b | Part::PropTable::TextValue: s'value' b "
    "| Part::PropTable::ScalarValue: d'value' r'unit' b | Part::PropTable::ScalarFieldValue: r'value' b "
    "| Part::PropTable::MatrixValue: [d]'value' r i'columns' i'rows' b | Part::PropTable::RowColTableValue: [r]'value' i'columns' b "
    "| Part::PropTable::ScalarArrayValue: [d]'value' r | Part::PropTable::IntArrayValue: [i]>'value' <_: r> 2b 33+:b";

// A material with properties of all kinds, as NX 12 stores it
struct made_material {
    // The short class name is completed here, so IntValue becomes Part::PropTable::IntValue and
    // has to match an alternative in property. The list keeps a pointer to the record, not a copy.
    record_writer& add(const char* name, const std::string& value_class, stored_fields fields) {
        record_writer& made = writer.store(1).add("Part::PropTableEntity::Property");
        properties.values.emplace_back(&made);
        return made.layout(property,
                           {{"name", name}, {"value", stored_value::of("Part::PropTable::" + value_class, std::move(fields))}});
    }
    record_writer& add_bridge(const record_writer* field, extra_object* expression, const record_writer* value) {
        record_writer& bridge = writer.store(1).add("Part::Field::ScalarBridge").h(0, 0).since(35).c("");
        field ? bridge.r(*field) : bridge.r(-1);
        bridge.d(0);
        expression ? bridge.r(*expression) : bridge.r(-1);
        value ? bridge.r(*value) : bridge.r(-1);
        return bridge.i(0);
    }
    UG_PROPERTY_TABLE& open(int kind = 0) {
        record_writer& table =
            writer.store(1).add("Part::PropTableEntity::PropTable").layout("s [r]'properties' i", {{"properties", properties}});
        writer.store(1)
            .add("PHYS_material")
            .layout("H S s r'table' x i i'kind' b", {{"table", table}, {"kind", kind}})
            .name("STEEL");
        made.emplace(writer);
        UG_PROPERTY_TABLE* found = nullptr;
        // ASSERT_EQ cannot stand here, since it returns without a value and this method has to
        // return a reference.
        EXPECT_EQ(material_of(*made).GetPropertyTable(found), VORAN_OK);
        return *found;
    }
    part_writer writer;
    stored_value properties = std::initializer_list<stored_value>{};
    std::optional<made_part> made;
};

TEST(properties, are_found_by_name_and_kind) {
    made_material steel;
    steel.add("Category", "TextValue", {{"value", "METAL"}});
    steel.add("Kind", "IntValue", {{"value", 1}});
    // The second Kind counts as a property of its own, which makes six in the table, but a search
    // by name finds the later one and so its 2.
    steel.add("Kind", "IntValue", {{"value", 2}});
    steel.add("Codes", "IntArrayValue", {});
    steel.add("Numbers", "ScalarArrayValue", {{"value", {1.5, 2.5}}});
    steel.add("AltName", "TextValue", {{"value", ""}});
    UG_PROPERTY_TABLE& table = steel.open();
    ASSERT_EQ(table.GetCount(), 6);
    const struct {
        const char* name;
        VORAN_ERROR error;
        std::uint32_t kind;
        VORAN_ERROR as_integer;
        std::int32_t integer;
    } cases[] = {
        {"Category", VORAN_OK, 1, VORAN_INVALID_PARAMETER, 0},
        {"Kind", VORAN_OK, 3, VORAN_OK, 2},
        {"Codes", VORAN_OK, 0, VORAN_INVALID_PARAMETER, 0},
        {"kind", VORAN_INVALID_PARAMETER, 0, VORAN_INVALID_PARAMETER, 0},
        {nullptr, VORAN_INVALID_PARAMETER, 0, VORAN_INVALID_PARAMETER, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        std::uint32_t kind = 9;
        std::int32_t integer = 9;
        EXPECT_EQ(table.GetValueKind(c.name, kind), c.error);
        EXPECT_EQ(kind, c.kind);
        EXPECT_EQ(table.GetValueKind3(c.name, integer), c.as_integer);
        EXPECT_EQ(integer, c.integer);
    }
    std::int32_t count;
    double* numbers;
    ASSERT_EQ(table.GetValueKind5("Numbers", count, numbers), VORAN_OK);
    ASSERT_EQ(count, 2);
    EXPECT_EQ(numbers[1], 2.5);
    VORAN::DeleteMemory(numbers);
    char *name, *text;
    // Indices run from 0 to 5, so 6 is the first one past the end, and name must come back null.
    EXPECT_EQ(table.GetPropertyName(6, name), VORAN_INVALID_PARAMETER);
    EXPECT_EQ(name, nullptr);
    EXPECT_EQ(table.GetValueKind1("AltName", text), VORAN_OK);
    EXPECT_EQ(text, nullptr);
    EXPECT_STREQ(material_of(*steel.made).GetCategory(), "METAL");
    EXPECT_STREQ(material_of(*steel.made).GetName(), "STEEL");
    steel.made->document.set_active(false);
    EXPECT_EQ(table.GetValueKind3("Kind", count), VORAN_DOCUMENT_NOT_ACTIVE);
}

// A number as its user typed it, else what the formula gives; a value that was never set stays so.
TEST(properties, give_numbers_in_their_units) {
    // -777777 stands for a number that was never set. A formula that is a plain number is given as
    // typed, so 0.0975 wins over the expression's 0.000252533, while 2*p5 is no number and gives
    // the value 12.5. A typed -777777 counts as not set, whatever the expression's value is.
    const struct {
        const char* formula;  // null without an expression
        double value, stored, number;
    } cases[] = {
        {nullptr, 0, 7.85e-6, 7.85e-6}, {nullptr, 0, -777777, -777777},         {"0.0975", 0.000252533, -777777, 0.0975},
        {"2*p5", 12.5, -777777, 12.5},  {"-777777", -2.8e12, -777777, -777777},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        made_material steel;
        stored_fields fields = {{"value", c.stored}, {"unit", add_unit(steel.writer, 4, 2)}};
        if (c.formula)
            fields.emplace("behind",
                           stored_value::of("ExpressionDef", {{"expression", add_expression(steel.writer, c.formula, c.value)}}));
        steel.add("MassDensity", "ScalarValue", fields);
        UG_MATERIAL_SCALAR_VALUE density;
        ASSERT_EQ(steel.open().GetValueKind4("MassDensity", density), VORAN_OK);
        EXPECT_DOUBLE_EQ(density.number, c.number);
        EXPECT_STREQ(density.unit.name, "kg/mm^3");
        EXPECT_EQ(density.unit.number, 2);
        UG_GENERAL_PROPERTIES all;
        std::uint32_t kind;
        material_of(*steel.made).GetGeneralProperties(kind, all);
        // The general properties turn a missing density into -1 without a unit, although the table
        // itself still names the unit. Young's modulus, which was not added at all, keeps -777777.
        EXPECT_DOUBLE_EQ(all.isotropic.mass_density.number, c.number == -777777 ? -1 : c.number);
        EXPECT_EQ(all.isotropic.mass_density.unit == nullptr, c.number == -777777);
        EXPECT_EQ(all.isotropic.youngs_modulus.number, -777777);
    }
}

// A strength over the temperature, stored row by row
TEST(properties, give_fields_by_column) {
    made_material steel;
    store_writer& model = steel.writer.store(1);
    auto add_variable = [&](const char* name, int quantity) -> record_writer& {
        record_writer& named =
            model.add("Part::Field::NameVariable").layout("2h s'name' [r] r 32+:([r] r s) i 34+:r b", {{"name", name}});
        return model.add("Part::Field::Variable")
            .layout("2h r'unit' r 2[r] r r'name' 2r 2b 33+:3b", {{"unit", add_unit(steel.writer, quantity, 1)}, {"name", named}});
    };
    // The numbers alternate between temperature and strength: 20 and 400, 100 and 380, then a lone
    // 200. Five numbers over two columns fill two rows, and the lone one is dropped. The
    // temperature becomes column 0 although the layout has the dependent variable first.
    record_writer& field =
        model.add("Part::Field::Table")
            .layout(
                "H S D s r s [r] 33+:[r] 31+:i 3b 30-35:2d 31-35:2d [r]'dependent' [r]'independent' [d]'values' 2r 33+:([b] [b] b) 4i "
                "34+:(i b) 5b",
                {{"subtype", 5},
                 {"dependent", add_variable("strength", 14)},
                 {"independent", add_variable("temperature", 18)},
                 {"values", {20.0, 400.0, 100.0, 380.0, 200.0}}});
    steel.add("Yield", "ScalarFieldValue", {{"value", steel.add_bridge(&field, nullptr, nullptr)}});
    UG_MATERIAL_FIELD_VALUE yield;
    ASSERT_EQ(steel.open().GetValueKind6("Yield", yield), VORAN_OK);
    ASSERT_EQ(yield.mode, 1);
    ASSERT_EQ(yield.table.count, 2);
    EXPECT_STREQ(yield.table.columns[0].name, "temperature");
    EXPECT_STREQ(yield.table.columns[0].unit.name, "C");
    ASSERT_EQ(yield.table.columns[1].count, 2);
    EXPECT_EQ(yield.table.columns[1].values[1], 380);
    UG_STRENGTH_PROPERTIES strength;
    material_of(*steel.made).GetStrengthProperties(strength);
    ASSERT_EQ(strength.yield.form, 0);
    ASSERT_EQ(strength.yield.curve->count, 2);
    EXPECT_EQ(strength.yield.curve->points[1][0], 100);
}

// The file tells columns and rows, and may lie.
TEST(properties, give_no_more_rows_than_there_are_numbers_for) {
    // Six numbers are stored for the matrix. Three columns make 6 / 3 = 2 rows, also where 200 are
    // claimed; seven columns leave no full row, and a count of zero or less gives none.
    const struct { int columns, rows, given; } cases[] = {{3, 2, 2}, {3, 200, 2}, {0, 2, 0}, {-1, 2, 0}, {7, 1, 0}, {3, -1, 0}};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        made_material steel;
        record_writer& line =
            steel.writer.store(1).add("Part::ColumnValue").layout("r'unit' [d]'values'", {{"values", {1.0, 2.0, 3.0}}});
        steel.add("Matrix", "MatrixValue", {{"value", {1.0, 2.0, 3.0, 4.0, 5.0, 6.0}}, {"columns", c.columns}, {"rows", c.rows}});
        // The same line of three numbers stands for two rows. No row count is stored here, so the
        // case with -1 rows still gives 2, while a column count other than 3 gives 0.
        steel.add("Table", "RowColTableValue", {{"value", {line, line}}, {"columns", c.columns}});
        UG_PROPERTY_TABLE& table = steel.open();
        UG_MATERIAL_MATRIX_VALUE matrix;
        UG_MATERIAL_TABLE_VALUE rows;
        ASSERT_EQ(table.GetValueKind8("Matrix", matrix), VORAN_OK);
        EXPECT_EQ(matrix.rows, c.given);
        if (c.given == 2) {
            EXPECT_EQ(matrix.values[1][2], 6);
        }
        ASSERT_EQ(table.GetValueKind9("Table", rows), VORAN_OK);
        EXPECT_EQ(rows.rows, c.columns == 3 ? 2 : 0);
    }
}

TEST(materials, of_an_unknown_kind_are_not_listed) {
    // Kinds 3 and 31 hide the material from the list only: open has already read its table in
    // these cases too.
    const struct { int kind, shown; } cases[] = {{0, 1}, {2, 1}, {3, 0}, {30, 1}, {31, 0}};
    for (const auto& c : cases) {
        made_material steel;
        steel.open(c.kind);
        EXPECT_EQ(steel.made->shown(UG_TYPE_MATERIAL), c.shown) << c.kind;
    }
}

}  // namespace
}  // namespace voran
