#pragma once

#include "annotation/plane_axes.h"
#include "object/entity_details.h"
#include "voran/annotation_records.h"

namespace voran {

struct attached_object;
struct ug_drawn_object;

// Drawn objects and their associations may lead back to where a question came from, or on without end. So each is asked once, and not
// too many are.
using asked_objects = std::vector<const ug_entity*>;
bool may_ask(const ug_entity& object, asked_objects& asked);

// What the header of an annotation or a dimension links: what it is drawn of, and what it holds on to. Places are x and y in the
// plane of its matrix. All numbers keep the order that they had before NX 8.
struct drawn_text {
    std::array<double, 10> values{};  // x, y, direction in radians, height, width and height of the box, then letter sizes
    ref component;                    // a ug_ann_text, which holds the lines
    std::array<std::int32_t, 5> codes{-1, -1, -1, -1, -1};
    std::int32_t anchor = 5;  // the point of the box that the origin marks: 1 top left to 9 bottom right
};
struct drawn_arrow {
    std::array<double, 6> values{};  // x, y, direction in radians, gap, included angle in radians, size of a dot
    std::array<std::int32_t, 3> codes{};
    bool is_filled() const { return codes[0] == 1; }
    int kind() const { return static_cast<std::int8_t>(codes[1]); }
};
struct drawn_line {
    ref component;          // a ug_ann_line, which holds the points
    std::int32_t code = 0;  // the low byte tells what it is, the next one whether it is the first or the second
};
struct drawn_arc {
    vec3 circle{};  // x, y and radius
    ref component;  // a ug_ann_arc, which holds the angles
};
struct drawn_tie {
    ref object;  // a point or a curve, or a reference entity
    std::array<std::int32_t, 4> codes{};
};

// How lines, arrows or texts are drawn, by codes as stored.
struct drawn_pen {
    std::int32_t colour = 0, font = 0, width = 0;
};

// What everything on a drawing begins with
struct shown_fields {
    std::vector<ref> leaders;  // up to NX 5; later the association names them
    ref anchor;                // a ug_ann_point
    ref instance;              // the old tolerance that it shows
    ref text_data;
    ref association;  // a ug_annot_association, since NX 6
    ref callout, suppression;
    std::array<double, 2> text_widths{};  // one of them is that of the frame of an older part
    ref plane;
    // The faces and edges concerned are those that leaders and associations name; else the product definition lists them.
    std::uint8_t has_own_geometry = 0;
};

// What annotations and dimensions begin with
struct annotation_fields {
    shown_fields shown;
    vec3 origin{};  // in the space of the model, or on the sheet
    ref parameter;
    std::array<double, 4> box{};  // lowest and highest corner, in the plane of the object
};

// An annotation, a dimension, a tolerance frame, or what else is drawn on a plane. A class derives from it, reads all of `common` or
// only `common.shown`, and then its own fields; what its header links is collected here. Components, points, leaders and associations
// are found with `link<..>(ref)`, once family::leaders was read: ask for them when the host asks, not while reading.
struct ug_drawn_object : ug_entity_details {
    annotation_fields common;
    ref matrix;              // of the plane
    std::vector<ref> views;  // in which it stands
    std::vector<drawn_text> texts;
    std::vector<drawn_arrow> arrows;
    std::vector<drawn_line> lines;
    std::vector<drawn_arc> arcs;
    std::vector<drawn_tie> ties;
    std::vector<drawn_pen> pens;  // three for an annotation (text, lines, arrows), six for a dimension
    double text_factor = 2;
    std::int32_t leader_mode = 0;
    struct {
        std::int32_t colour = -1;
        bool is_filled = false;
    } background;

    // NX 4 has three format versions. In the first two, 22 and 23, each class had come a step of its own from the beginning that NX 3
    // writes (21) to that of the third one (24).
    void read_shown(record& in, int early_nx4 = 24);
    void read_common(record& in, int early_nx4 = 24);
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    void take_record(record& in, std::string_view kind) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;

    // The lowest bit of the status tells what is shown, and only layers 1 to 256 are.
    bool is_displayable() const override { return displayable && status & 1 && layer >= 1 && layer <= 256; }
    std::uint16_t GetViewDisplayFlag() override;
    bool IsColorOverridden() override;

    // The third coordinate in the plane is its height.
    plane_axes axes() const { return plane_axes(link<ug_matrix>(matrix)); }
    // What it holds on to: geometry, or other drawn objects. An association that was asked before adds nothing new.
    virtual std::vector<attached_object> touched(asked_objects& asked) const;
    // The geometry that it concerns, also by way of others.
    std::vector<attached_object> concerned(asked_objects& asked) const;

    // How a text is written and where it stands, with the height of the plane; without its lines.
    virtual UG_TEXT_RECORD describe(const drawn_text& text) const;

    // All that stands on it as a person reads it, line by line.
    virtual std::string readable() const;

    // What hosts ask all of them. Older parts have neither.
    VORAN_ERROR give_suppression(std::uint8_t& is_suppressed) const;
    VORAN_ERROR give_background(std::uint8_t& is_filled, UG_COLOR*& color) const;

    bool is_on_sheet() const;  // what does not stand in the model

protected:
    virtual std::vector<attached_object> find_concerned(asked_objects& asked) const;

private:
    void take_view(ref object);
};

}  // namespace voran
