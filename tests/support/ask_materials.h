/*
 * Questions materials about their general properties and their property table, and part families
 * about their rows, columns and attributes. ask_materials picks the path by casting the entity.
 * For a material, the names found in the table drive ask_property, which puts the whole set of
 * value getters to each name.
 */
#pragma once

#include "support/look.h"

#include <algorithm>

// What hosts ask materials and part families.
namespace voran {

inline void look(const UG_MATERIAL_UNIT& unit) { look(unit.name), look(unit.display_name), look(unit.description); }
inline void look(const UG_MATERIAL_PROPERTY_VALUE& value) {
    look(value.unit);
    // Only form 0 has a curve to follow. Its points are pairs in one flat run, so 3 points make 6
    // numbers.
    if (value.form == 0) look_at(&value.curve->points[0][0], 2 * value.curve->count);
}

// Asks for the same name as nine kinds of value, whatever kind the property has, so most answers
// may be refusals. Results are not tested: the getters must set their outputs on errors too.
inline void ask_property(UG_PROPERTY_TABLE& table, const char* name) {
    char* text;
    std::uint8_t flag;
    std::int32_t count;
    double* numbers;
    UG_ENTITY* material;
    UG_MATERIAL_SCALAR_VALUE scalar;
    UG_MATERIAL_FIELD_VALUE field;
    UG_MATERIAL_MATRIX_VALUE matrix;
    UG_MATERIAL_TABLE_VALUE rows;
    table.GetValueKind1(name, text), look(text), VORAN::DeleteMemory(text);
    table.GetValueKind2(name, flag);
    table.GetValueKind3(name, count);
    table.GetValueKind4(name, scalar), look(scalar.unit);
    table.GetValueKind5(name, count, numbers), look_at(numbers, count), VORAN::DeleteMemory(numbers);
    table.GetValueKind6(name, field);
    // The mode tells which member of the field holds the answer: 0 the scalar, 1 the table. The
    // loop tests it before it reads the table's count.
    if (field.mode == 0) look(field.scalar.unit);
    for (std::int32_t i = 0; field.mode == 1 && i < field.table.count; i++) {
        const UG_MATERIAL_FIELD_COLUMN& column = field.table.columns[i];
        look(column.name), look(column.unit), look_at(column.values, column.count);
    }
    table.GetValueKind7(name, material), look(material);
    table.GetValueKind8(name, matrix), look(matrix.unit);
    // Each row has its own pointer: 2 rows of 3 columns give two reads of 3 numbers.
    for (std::int32_t i = 0; i < matrix.rows; i++) look_at(matrix.values[i], matrix.columns);
    table.GetValueKind9(name, rows);
    for (std::int32_t i = 0; i < rows.rows; i++) look_at(rows.values[i], rows.columns), look(rows.units[i].name);
}

inline void ask_material(UG_MATERIAL& material) {
    look(material.GetMaterialType()), look(material.GetCategory()), look(material.GetName()), look(material.GetBodies());
    UG_MATERIAL_PROPERTY_VALUE values[55];
    // Sets all 55 values before the call, because the loop below reads every one, even if the
    // getter leaves some as they were.
    for (UG_MATERIAL_PROPERTY_VALUE& value : values) value = {1, {0}, -1, nullptr};
    std::uint32_t kind;
    material.GetGeneralProperties(kind, reinterpret_cast<UG_GENERAL_PROPERTIES&>(values));
    for (const UG_MATERIAL_PROPERTY_VALUE& value : values) look(value);
    UG_PROPERTY_TABLE* table;
    material.GetPropertyTable(table);
    // Runs from -1 to the count, both outside the table, and not at all without a table. The name
    // is freed only after ask_property has used it.
    for (std::int32_t i = -1; table && i <= table->GetCount(); i++) {
        char* name;
        table->GetPropertyName(i, name);
        ask_property(*table, name);
        VORAN::DeleteMemory(name);
    }
}

inline void ask_part_family(UG_PART_FAMILY& family) {
    std::uint32_t rows, columns;
    std::int32_t count;
    char** texts;
    UG_FAMILY_VALUE value;
    family.GetRowCount(rows), family.GetColumnCount(columns), look(family.GetFamilyString());
    // With 3 rows this asks for 0 to 3, the last one past the end; with 100 rows it stops after
    // row 20.
    for (std::uint32_t i = 0; i <= std::min(rows, 20u); i++) family.GetRow(i, count, texts), take_texts(count, texts);
    for (std::uint32_t i = 0; i <= std::min(columns, 20u); i++) {
        family.GetColumn(i, count, texts), take_texts(count, texts);
        family.GetAttribute(static_cast<std::int32_t>(i), value), look(value.object);
        // The two texts are the host's to free, while the object is only looked at.
        for (char* text : {value.column, value.value}) look(text), VORAN::DeleteMemory(text);
    }
}

inline void ask_materials(UG_ENTITY& entity) {
    if (auto* family = dynamic_cast<UG_PART_FAMILY*>(&entity)) ask_part_family(*family);
    if (auto* material = dynamic_cast<UG_MATERIAL*>(&entity)) ask_material(*material);
}

}  // namespace voran
