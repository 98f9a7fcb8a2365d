#pragma once

#include "material/material_blocks.h"
#include "material/property_value.h"

// Fields hold numbers that depend on others, as a strength on the temperature. Properties name them through a bridge.
namespace voran {

// A column of the table of a field.
struct ug_material_part_field_variable final : ug_entity {
    ref unit, name;
    void read(record& in) override { in.read<"2h r'unit' r 2[r] r r'name' 2r 2b 33+:3b">(unit, name); }
};

struct ug_material_part_field_name_variable final : ug_entity {
    std::string name;
    void read(record& in) override { in.read<"2h s'name' [r] r 32+:([r] r s) i 34+:r b">(name); }
};

// The values stand row by row. A row holds the independent variables, then the dependent ones.
struct ug_material_part_field final : ug_entity_details {
    std::vector<ref> dependent, independent;
    std::vector<double> values;

    void read(record& in) override {
        in.read<"$field 30-35:2d 31-35:2d [r]'dependent' [r]'independent' [d]'values' 2r 33+:([b] [b] b) 4i 34+:(i b) 5b",
                material_blocks>(dependent, independent, values);
    }
    // They belong to the field, which makes them once.
    std::span<const UG_MATERIAL_FIELD_COLUMN> columns();
    const UG_MATERIAL_PROPERTY_CURVE& curve();  // empty when there are not just two columns

private:
    void make_columns();

    bool is_made_ = false;
    std::vector<double> by_column_;
    std::vector<UG_MATERIAL_FIELD_COLUMN> columns_;
    UG_MATERIAL_PROPERTY_CURVE curve_{};
};

// Fields that have no table
template <fixed_text layout> struct ug_material_other_field final : ug_entity_details {
    void read(record& in) override { in.read<layout, material_blocks>(); }
};

struct ug_material_generalbridge final : ug_entity {
    ref field;
    void read(record& in) override { in.read<"2h r'field'">(field); }
};

// Names a field, an expression or a number; the last one that is there counts.
struct ug_material_scalarbridge final : ug_entity {
    ref field, expression, value;
    void read(record& in) override { in.read<"2h 35+:O r'field' d r'expression' r'value' i">(field, expression, value); }
};

struct ug_material_scalarvalue final : ug_entity {
    double value = 0;
    ref unit;
    void read(record& in) override { in.read<"d'value' r'unit'">(value, unit); }
};

// A row of a table whose rows have units of their own.
struct ug_part_column_value final : ug_entity {
    ref unit;
    std::vector<double> values;
    void read(record& in) override { in.read<"r'unit' [d]'values'">(unit, values); }
};

}  // namespace voran
