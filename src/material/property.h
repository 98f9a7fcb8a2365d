#pragma once

#include "material/material_blocks.h"
#include "material/property_value.h"

namespace voran {

struct ug_material_part_field;

// A value as it is stored. Its class tells which of the fields count.
struct stored_property_value {
    class_name kind;
    ref expression;
    std::int32_t integer = 0;
    double number = 0;
    ref unit;
    ref object;  // a bridge to a field, or a material
    std::string text;
    std::uint8_t flag = 0;
    std::vector<double> numbers;
    std::int32_t columns = 0, rows = 0;
    std::vector<ref> lines;
};

struct ug_material_proptable_property final : ug_entity {
    std::string name;
    stored_property_value stored;

    // Since NX 12 the value mostly stands there twice.
    void read(record& in) override { in.read<"s'name' $value'value' $value 2b 33+:b", material_blocks>(name, stored); }
    // Made once, when all materials are read. What it points to belongs to this object and to the fields.
    const material_property& shown();

private:
    void show_value();
    void show_bridge();
    void show_field(ug_material_part_field* field);
    void show_matrix();
    void show_table();

    bool is_shown_ = false;
    material_property shown_;
    std::vector<const double*> rows_;
    std::vector<std::int32_t> quantities_;
    std::vector<UG_MATERIAL_UNIT_TEXTS> units_;
};

}  // namespace voran
