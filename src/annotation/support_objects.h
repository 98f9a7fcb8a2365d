#pragma once

#include "annotation/associations.h"
#include "annotation/drawn_object.h"

// Small records that dimensions and tolerances refer to.
namespace voran {

// How a text is written; its lines stand elsewhere.
struct ug_annot_text_data final : ug_association_record {
    double size = 0, angle = 0;
    std::int16_t font = 0, colour = 0, width = 0;
    void read(record& in) override;
    struct {
        double aspect_ratio = 0, space_factor = 0, line_space_factor = 0;
    } lettering;
};
struct ug_annot_text_data_ref final : ug_association_record {
    ref text_data;
    void read(record& in) override { in.read<"r'text data'">(text_data); }
};
// How the texts of an object are written, where that stands in a record of its own; null for none.
const ug_annot_text_data* lettering_of(const ug_drawn_object& object);
UG_TEXT_RECORD written_as(const ug_annot_text_data& lettering);
UG_TEXT_RECORD new_text();  // of which nothing is known yet

struct ug_annot_ord_zero_text_obj final : ug_association_record {
    std::uint8_t flag = 0;
    void read(record& in) override { in.read<"2h d 4r b'flag'">(flag); }
};

// Texts that stand beside a dimension.
struct ug_note_app_text final : ug_drawn_object {
    struct item {
        ref text;  // a ug_parametric_text
    };
    std::vector<item> appended;
    std::vector<std::string> lines() const;
    bool is_displayable() const override { return false; }
    void read(record& in) override;
};

struct ug_annot_label final : ug_association_record {
    std::string text;
    void read(record& in) override { in.read<"s'text' r 30+:b">(text); }
};
struct ug_symbol_master final : ug_association_record {
    std::string name;
    std::int16_t number = 0;
    void read(record& in) override { in.read<"2h s'name' h'number' h">(name, number); }
};

// The faces of a tolerance, in one group or two.
struct ug_face_set final : ug_entity_details {
    std::array<std::vector<ref>, 2> faces;
    bool is_displayable() const override { return false; }
    void read(record& in) override;
};

}  // namespace voran
