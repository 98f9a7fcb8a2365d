#pragma once

#include "annotation/associations.h"
#include "object/entity_details.h"
#include "part/remembered.h"
#include "voran/annotation_records.h"

namespace voran {

// The line from an annotation to what it speaks of, with its arrowhead. Up to NX 9 it stands in the record of the leader, later in a
// component of its own.
struct leader_path {
    struct corner {
        struct {
            class_name name;
        } end;  // the class of the arrowhead, at the last corner
        ref point, attached_to;
    };
    std::vector<corner> corners;  // from the annotation on
    std::int32_t special_head = 0;
    std::uint8_t is_filled = 0;
    double length = 0, angle = 0;  // of the arrowhead; the angle in degrees. A dot or a box has its size as length
    std::array<std::uint8_t, 3> head{};
    struct stub_fields {
        double length = 0, circle_diameter = 0, offset = 0;
        std::int16_t side = 0;
        std::uint8_t all_around = 0;
    };
    std::optional<stub_fields> stub;  // the short line next to the text
    std::uint8_t is_marked = 0;

    std::string_view end() const { return corners.empty() ? class_name() : corners.back().end.name; }
};

// How an arrowhead is drawn: colour, font and width as stored.
struct arrow_pen {
    std::int16_t colour = 0, font = 0, width = 0;
};

struct ug_leader_path_owner : ug_entity_details {
    leader_path path;
    arrow_pen pen;

    bool is_displayable() const override { return false; }
    bool include_in_type_index() const override { return false; }
    void take_option(record& in, const optional_member& member, stored_values&& value) override;

protected:
    bool read_path(record& in);  // false when there is none
};

struct ug_leader_plain_component final : ug_leader_path_owner {
    void read(record& in) override;
};

struct ug_leader_extension_data final : ug_association_record {
    double overshoot = 0, gap = 0;  // at the end, and at the object
    void read(record& in) override { in.read<"31+:d'overshoot' 32+:d'gap' b">(overshoot, gap); }
};

class leader_shape;

// The subtype is stored: 3 and 5 extend an object, all others have a path. `kind` comes from the class.
struct ug_leader final : ug_leader_path_owner {
    std::int32_t kind = UG_LEADER_PLAIN;
    ref plane, anchor;
    ref extended;  // what an extension follows: names a point or a line
    ref extension_data, component, datum_component;
    bool follows_object = false;
    std::int32_t line_font = 0, line_width = 0;    // as stored: fonts from 1 on, widths from 0 on
    mutable remembered<const leader_shape> shape;  // see shape_of

    void read(record& in) override;
    void take_display(int colour, int layer, int display_word) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
};

}  // namespace voran
