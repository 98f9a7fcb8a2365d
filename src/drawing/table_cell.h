#pragma once

#include "object/entity_details.h"
#include "voran/tables.h"

namespace voran {

// A cell holds what was typed, which may be a code for the name of the part, and what the drawing shows in its place.
struct ug_table_cell : ug_entity_details {
    UG_TABLE_CELL for_host() const { return cell_; }

protected:
    void read_cell(record& in);

private:
    void read_text(record& in);
    void read_look(record& in);

    UG_TABLE_CELL cell_{};
    std::optional<std::string> text_;
    std::array<std::string, 4> fields_;
};

// Cells of some classes have more behind what all have.
template <fixed_text rest> struct ug_table_cell_with final : ug_table_cell {
    void read(record& in) override {
        read_cell(in);
        in.read<rest>();
    }
};

}  // namespace voran
