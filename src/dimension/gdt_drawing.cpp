/*
 * Turns the displayable instances of a tolerance feature into the dimension records and leader
 * blocks that hosts draw. The constructor visits each instance, adds its leaders and chooses a
 * draw by its class. The draws end in add, which copies the texts, places them in the model and
 * stores the record, except for frames of which just the place is known. Records point into
 * placed_texts_, symbols_ and geometries_, which are deques so that later additions leave earlier
 * elements where they are.
 */
#include "dimension/gdt_drawing.h"

#include "annotation/annotation_drawing.h"
#include "annotation/drawing_style.h"
#include "annotation/support_objects.h"
#include "dimension/dimension.h"
#include "dimension/frame.h"
#include "dimension/gdt_feature.h"
#include "dimension/gdt_instance.h"

#include <algorithm>

namespace voran {
namespace {

// Falls back to the zero point when the object has no anchor, so callers need no check of their
// own.
vec3 anchor_of(const ug_drawn_object& object) {
    const auto* anchor = object.link<ug_ann_point>(object.common.shown.anchor);
    return anchor ? anchor->position : vec3{};
}

UG_DIMENSION_RECORD empty_record(const ug_drawn_object& object, const vec3& origin) {
    UG_DIMENSION_RECORD record{};
    std::ranges::copy(origin, record.origin);
    record.layer = object.layer;
    record.font = object.font;
    return record;
}

// Up to NX 8 the display width of a frame tells which point of its texts is placed.
std::int32_t anchor_code(const ug_tol_fcf& frame) {
    // The remainder picks the code: widths 1 and 5 give 2, width 2 gives 3, and everything else,
    // negative widths included, gives 1. From part version 30 on the width is ignored and the code
    // is 1.
    int width = frame.part->version() < 30 ? static_cast<std::int8_t>(frame.width) % 4 : 0;
    return width == 1 || width == 2 ? width + 1 : 1;
}

UG_TEXT_RECORD text_at(const vec3& place, const ug_tol_fcf& frame, const ug_annot_text_data& lettering) {
    UG_TEXT_RECORD text = written_as(lettering);
    // The lettering is the base, and colour and anchor come from the frame, also for texts that
    // stand around it. The depth coordinate is left for the caller to set.
    text.color = frame.colour, text.integer = lettering.width, text.width_code = anchor_code(frame);
    text.x = place[0], text.y = place[1];
    return text;
}

}  // namespace

// The lines are kept by reference, so they have to outlive the constructor's work on the frames.
gdt_drawing::gdt_drawing(const ug_tol_feature& feature, const std::vector<std::string>& frame_lines) : frame_lines_(frame_lines) {
    for (const ug_gdt_instance* instance : linked<ug_gdt_instance>(feature, feature.instances)) {
        if (!instance->is_displayable()) continue;
        add_leaders(*instance);
        // The three classes are final and none derives from another, so at most one of these casts
        // succeeds.
        if (const auto* tolerance = dynamic_cast<const ug_tol_instance*>(instance)) draw(*tolerance);
        if (const auto* datum = dynamic_cast<const ug_tol_ident_instance*>(instance)) draw(*datum);
        if (const auto* target = dynamic_cast<const ug_tol_datum_target_inst*>(instance)) draw(*target);
    }
}

void gdt_drawing::add_leaders(const ug_gdt_instance& instance) {
    for (const ug_leader* leader : leaders_of(instance)) {
        const leader_shape& shape = shape_of(*leader);
        instance.charge(sizeof(UG_LEADER_BLOCK));
        leaders.push_back(shape.block);
        // The change goes to the copy in leaders, not to the shape. The symbol point is the
        // instance's anchor in the axes of the leader, and is left as it was when the leader has
        // no plane.
        if (shape.block.plane) std::ranges::copy(shape.axes().to_plane(anchor_of(instance)), leaders.back().symbol_point);
    }
}

// Texts are those of the record, but have their place in the model by the plane in which they are shown.
void gdt_drawing::add(UG_DIMENSION_RECORD record, const ug_drawn_object& plane) {
    const plane_axes axes = plane.axes();
    plane.charge(sizeof(record) + 2 * static_cast<std::size_t>(record.text_count) * sizeof(UG_TEXT_RECORD));
    record.matrix = plane.link<ug_matrix>(plane.matrix);
    // The texts are copied because the incoming record may still point at those of a dimension's
    // own drawing, and the model points written below belong to this plane.
    auto& texts = placed_texts_.emplace_back(record.texts, record.texts + record.text_count);
    for (UG_TEXT_RECORD& text : texts)
        if (axes.is_given) std::ranges::copy(axes.to_model({text.x, text.y, text.z}), text.model_point);
    // The record must point at the copy before it is stored. No texts means a null pointer, not
    // the address of an empty vector.
    record.texts = texts.empty() ? nullptr : texts.data();
    records.push_back(record);
}

void gdt_drawing::add(UG_DIMENSION_RECORD record, text_list& texts, const ug_drawn_object& plane) {
    // Count and pointer are taken from the list here, so it has to be complete before the call.
    record.text_count = static_cast<std::int32_t>(texts.records.size());
    record.texts = texts.records.data();
    add(record, plane);
}

void gdt_drawing::draw(const ug_tol_instance& instance) {
    for (const ug_dimension* dimension : linked<ug_dimension>(instance, instance.shown_by)) {
        UG_DIMENSION_RECORD record = dimension->drawing(true).record;
        // The record is a copy, so layer and font of the instance replace those of the dimension
        // here without changing the dimension.
        record.layer = instance.layer;
        record.font = instance.font;
        add(record, instance);
    }
    auto frames = linked<ug_tol_fcf>(instance, instance.shown_by);
    // Of several frames just the last one is drawn.
    if (!frames.empty()) draw(*frames.back());
}

// A frame that shows the texts of its feature has them and those around it. Of others only the place is known.
void gdt_drawing::draw(const ug_tol_fcf& frame) {
    if (!frame.is_shown_by_instance()) {
        records.push_back(empty_record(frame, anchor_of(frame)));
        records.back().placement = -1;
        return;
    }
    const plane_axes axes = frame.axes();
    // Everything placed below is in the coordinates of the frame's plane; add turns it back into
    // model points.
    const vec3 origin = axes.to_plane(anchor_of(frame));
    text_list& texts = texts_.emplace_back();
    if (const auto* lettering = lettering_of(frame)) {
        UG_TEXT_RECORD text = text_at(origin, frame, *lettering);
        text.box_width = frame.text_width();
        // The box is two letter heights for each row, and a second row counts when it has a zone.
        // With a height of 3 this gives 6 or 12, and a letter size of 4.5.
        text.box_height = (frame.rows[1].zone.empty() ? 2 : 4) * text.height;
        text.letter_size = 1.5 * text.height;
        texts.add(text, frame_lines_);
    }
    for (const auto* around : linked<ug_note_app_text>(frame, {frame.appended_texts.begin(), frame.appended_texts.end()})) {
        const auto* lettering = lettering_of(*around);
        if (!lettering) continue;
        constexpr std::int32_t other_text = 7;
        const std::vector<std::string> lines = around->lines();
        for (const std::string& line : lines) frame.charge(sizeof(UG_TEXT_LINE) + sizeof(std::string) + line.size());
        UG_TEXT_RECORD text = text_at(axes.to_plane(anchor_of(*around)), frame, *lettering);
        text.kind = other_text;
        text.box_width = 0;
        // Each line takes its height and the line space: a height of 3, a space factor of 1 and
        // two lines give 8.
        text.box_height = (text.line_space_factor + text.height) * static_cast<double>(lines.size());
        text.letter_size = text.height;
        texts.add(text, lines);
    }
    // Each text moves down by its own letter size, which is why that had to be set before. From y
    // = 10 and a height of 3, the frame's text comes to 5.5 and a text around it to 7. All of them
    // take the depth of the frame's origin.
    for (UG_TEXT_RECORD& text : texts.records) text.y -= text.letter_size, text.z = origin[2];
    UG_DIMENSION_RECORD record = empty_record(frame, origin);
    record.placement = -1;
    add(record, texts, frame);
}

// The letter of a datum is drawn by an annotation, with a triangle as its arrowhead. Without that it is not shown.
void gdt_drawing::draw(const ug_tol_ident_instance& instance) {
    const auto* symbol = instance.link<ug_annotation>(instance.annotation);
    if (!symbol) return;
    // Kept in symbols_ because the record below points at its arrows, and the geometry is made
    // from its lines.
    annotation_drawing& drawn = symbols_.emplace_back(*symbol);
    if (drawn.arrows.empty()) return;
    UG_DIMENSION_GEOMETRY& geometry = geometries_.emplace_back(geometry_of(drawn.lines, drawn.associations));
    text_list& texts = texts_.emplace_back();
    for (const drawn_text& text : symbol->texts) texts.add(*symbol, text);

    UG_DIMENSION_RECORD record = empty_record(instance, symbol->axes().to_plane(symbol->common.origin));
    record.geometry_count = 1, record.geometry = &geometry;
    record.arrow_count = static_cast<std::int32_t>(drawn.arrows.size()), record.arrows = drawn.arrows.data();
    for (std::size_t i = 0; i < 6; i++) {
        constexpr drawn_pen usual{2, 1, 3};
        // The annotation's pens go to the even places: 0, 2 and 4 take pens 0, 1 and 2. Odd
        // places, and even ones for which the annotation has no pen, take the usual one.
        const drawn_pen& pen = i % 2 == 0 && i / 2 < symbol->pens.size() ? symbol->pens[i / 2] : usual;
        record.colors[i] = pen.colour, record.fonts[i] = pen.font, record.widths[i] = pen_of_dimension(pen.width);
    }
    add(record, texts, instance);
}

void gdt_drawing::draw(const ug_tol_datum_target_inst& instance) {
    const auto* lettering = lettering_of(instance);
    if (!lettering) return;
    UG_TEXT_RECORD text = written_as(*lettering);
    const vec3 place = anchor_of(instance);
    text.x = place[0], text.y = place[1], text.z = place[2];
    text.width_code = instance.width - 3;
    text_list& texts = texts_.emplace_back();
    // The text is handed over without lines, for its lettering and place.
    texts.add(text, {});
    add(empty_record(instance, {}), texts, instance);
}

}  // namespace voran
