#pragma once

#include "object/attribute_objects.h"
#include "object/matrix.h"
#include "voran/annotation_records.h"

// What annotations and dimensions are drawn of. They are small records that hosts see only through their owners; places are x and y in
// the plane of the owner.
namespace voran {

// A line of a text, with the codes that NX stores in it. What a value shows stands in the record that refers to it.
struct text_line {
    std::string text;
    const ug_parametric_text* references = nullptr;  // null when the line refers to nothing
};

// A copy that the host frees, text by text.
UG_TEXT_LINE* host_lines(const std::vector<text_line>& lines);

struct drawn_text;
struct ug_drawn_object;

// The kinds of lines that leaders consist of; annotation_classes.cpp has them all.
enum line_kind { stub_line = 0, leader_line = 1, extension_line = 3 };

// Segments that are drawn alike, two points for each.
struct stroke {
    std::int32_t kind;
    std::uint8_t style;
    std::vector<vec3> points;
};

// The lines and the texts of an object, from its components. Unigraphics V18 keeps them in tables, which don't tell pens and classes.
std::vector<stroke> strokes_of(const ug_drawn_object& object, double height);
std::vector<text_line> lines_of(const ug_drawn_object& object, const drawn_text& text);

struct ug_ann_component : ug_entity_details {
    struct {
        std::int16_t colour = 0, font = 0;
        std::uint8_t width = 0;
    } pen;  // as stored

    bool is_displayable() const override { return false; }
    bool include_in_type_index() const override { return false; }

protected:
    void read_pen(record& in);
};

// Lines that belong together: each has two points of two numbers. The subtype is the kind, see annotation_classes.cpp.
struct ug_ann_line final : ug_ann_component {
    std::vector<double> values;
    void read(record& in) override { read_pen(in); }
    void take_reals(record&, std::uint32_t, const std::vector<double>& all) override { values = all; }
};

// The circle stands with the owner. The subtype is the kind.
struct ug_ann_arc final : ug_ann_component {
    enum kinds { extension_arc1 = 2, extension_arc2 = 3 };
    std::vector<double> values;  // angles in radians, or points of two numbers
    double start_angle() const;
    double end_angle() const;  // 2 pi when 0 is stored
    void read(record& in) override;
    void take_reals(record&, std::uint32_t, const std::vector<double>& all) override { values = all; }
};

// The letters of a text; the owner says where they stand.
struct ug_ann_text final : ug_ann_component {
    std::string class_name;  // tells which part of an annotation or a dimension it is
    struct lettering {
        vec3 position{};
        double angle = 0, box_width = 0, box_height = 0, size = 0;
    } letters;

    void read(record& in) override;
    void take_record(record& in, std::string_view kind) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    // Without the character that ends each. A line may stand in another note, which belongs to it: that one's first line counts.
    std::vector<text_line> lines() const;

private:
    text_line line_of(const ug_parametric_text& text) const;

    std::vector<std::string> stored_;
    std::vector<ref> parametric_;
};

}  // namespace voran
