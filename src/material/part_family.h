#pragma once

#include "material/material_blocks.h"
#include "object/entity_details.h"

namespace voran {

struct ug_part_family final : ug_entity_details {
    std::string text;
    void read(record& in) override { in.read<"H S 3i 29+:i s'text'">(text); }
};

struct ug_family_attribute final : ug_entity_details {
    ref object;
    void read(record& in) override { in.read<"H S b 2i 32+:i r'object'">(object); }
};

template <fixed_text rest> struct ug_family_table_with final : ug_entity_details {
    void read(record& in) override {
        in.read<"$family_table", material_blocks>();
        in.read<rest>();
    }
};

template <fixed_text layout> struct ug_table_chain final : ug_entity {
    void read(record& in) override { in.read<layout>(); }
};

struct ug_spreadsheet final : ug_entity_details {
    std::string sheet;
    void read(record& in) override { in.read<"H S s'name' r">(sheet); }
};

}  // namespace voran
