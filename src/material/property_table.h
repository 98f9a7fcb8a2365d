#pragma once

#include "material/material_blocks.h"
#include "object/entity_details.h"

namespace voran {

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
    void read(record& in) override { in.read<"s'name' $value'value' $value 2b 33+:b", material_blocks>(name, stored); }
};

struct ug_material_proptable final : ug_entity {
    std::vector<ref> properties;
    void read(record& in) override { in.read<"s [r]'properties' i">(properties); }
};

}  // namespace voran
