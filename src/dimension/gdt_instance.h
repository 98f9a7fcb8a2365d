#pragma once

#include "annotation/drawn_object.h"

// Where tolerance features, their frames and datums are drawn. None of these was seen in a file.
namespace voran {

// What stands on a sheet repeats what the model shows.
struct ug_gdt_instance : ug_drawn_object {
    bool is_displayable() const override { return ug_drawn_object::is_displayable() && !is_on_sheet(); }
};

// Shows a tolerance by dimensions, or by a frame.
struct ug_tol_instance final : ug_gdt_instance {
    std::vector<ref> shown_by;
    void read(record& in) override;
};

// Shows the letter of a datum, as an annotation does.
struct ug_tol_ident_instance final : ug_gdt_instance {
    ref annotation, datum;
    std::int32_t label_value = 0;
    void read(record& in) override;
};

// Shows a datum target.
struct ug_tol_datum_target_inst final : ug_gdt_instance {
    void read(record& in) override;
};

}  // namespace voran
