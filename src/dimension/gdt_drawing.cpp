#include "dimension/gdt_drawing.h"

#include "annotation/support_objects.h"
#include "dimension/dimension.h"
#include "dimension/frame.h"
#include "dimension/gdt_feature.h"
#include "dimension/gdt_instance.h"

#include <algorithm>

namespace voran {
namespace {

vec3 anchor_of(const ug_drawn_object& object) {
    const auto* anchor = object.link<ug_ann_point>(object.common.shown.anchor);
    return anchor ? anchor->position : vec3{};
}

// The lettering of an object, without lines; nothing when none is stored.
std::optional<UG_TEXT_RECORD> lettering_of(const ug_drawn_object& object, const vec3& place) {
    const auto* reference = object.link<ug_annot_text_data_ref>(object.common.shown.text_data);
    const auto* data = reference ? reference->link<ug_annot_text_data>(reference->text_data) : nullptr;
    if (!data) return std::nullopt;
    constexpr std::int32_t main_text = 1, top_left = 1;
    UG_TEXT_RECORD text{};
    text.kind = main_text, text.anchor = top_left;
    text.font = data->font, text.color = text.integer = text.width_code = -1;
    text.x = place[0], text.y = place[1], text.z = place[2];
    text.height = data->size, text.angle = data->angle, text.factor = 2;
    text.aspect_ratio = data->lettering.aspect_ratio;
    text.space_factor = data->lettering.space_factor, text.line_space_factor = data->lettering.line_space_factor;
    return text;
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
    int width = frame.part->version() < 30 ? static_cast<std::int8_t>(frame.width) % 4 : 0;
    return width == 1 || width == 2 ? width + 1 : 1;
}

}  // namespace

gdt_drawing::gdt_drawing(const ug_tol_feature& feature, const std::vector<std::string>& frame_lines) : frame_lines_(frame_lines) {
    for (const ug_gdt_instance* instance : linked<ug_gdt_instance>(feature, feature.instances)) {
        if (!instance->is_displayable()) continue;
        if (const auto* tolerance = dynamic_cast<const ug_tol_instance*>(instance)) draw(*tolerance);
        if (const auto* target = dynamic_cast<const ug_tol_datum_target_inst*>(instance)) draw(*target);
    }
}

// Texts are those of the record, but have their place in the model by the plane in which they are shown.
void gdt_drawing::add(UG_DIMENSION_RECORD record, const ug_drawn_object& plane) {
    const plane_axes axes = plane.axes();
    record.matrix = plane.link<ug_matrix>(plane.matrix);
    auto& texts = placed_texts_.emplace_back(record.texts, record.texts + record.text_count);
    for (UG_TEXT_RECORD& text : texts)
        if (axes.is_given) std::ranges::copy(axes.to_model({text.x, text.y, text.z}), text.model_point);
    record.texts = texts.empty() ? nullptr : texts.data();
    records.push_back(record);
}

void gdt_drawing::add(UG_DIMENSION_RECORD record, text_list& texts, const ug_drawn_object& plane) {
    record.text_count = static_cast<std::int32_t>(texts.records.size());
    record.texts = texts.records.data();
    add(record, plane);
}

void gdt_drawing::draw(const ug_tol_instance& instance) {
    for (const ug_dimension* dimension : linked<ug_dimension>(instance, instance.shown_by)) {
        UG_DIMENSION_RECORD record = dimension->drawing(true).record;
        record.layer = instance.layer;
        record.font = instance.font;
        add(record, instance);
    }
    auto frames = linked<ug_tol_fcf>(instance, instance.shown_by);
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
    const vec3 origin = axes.to_plane(anchor_of(frame));
    text_list& texts = texts_.emplace_back();
    if (auto text = lettering_of(frame, origin)) {
        text->integer = text->width_code = anchor_code(frame);
        text->letter_size = 1.5 * text->height;
        text->box_height = (frame.rows[1].zone.empty() ? 2 : 4) * text->height;
        texts.add(*text, frame_lines_);
    }
    for (const auto* around : linked<ug_note_app_text>(frame, {frame.appended_texts.begin(), frame.appended_texts.end()})) {
        auto text = lettering_of(*around, axes.to_plane(anchor_of(*around)));
        if (!text) continue;
        constexpr std::int32_t other_text = 7;
        std::vector<std::string> lines;
        for (const auto& item : around->appended) lines.push_back(word_of(*around, item.text));
        text->kind = other_text, text->width_code = anchor_code(frame);
        text->letter_size = text->height;
        text->box_height = (text->line_space_factor + text->height) * static_cast<double>(lines.size());
        texts.add(*text, lines);
    }
    for (UG_TEXT_RECORD& text : texts.records) text.color = frame.colour, text.y -= text.letter_size, text.z = origin[2];
    UG_DIMENSION_RECORD record = empty_record(frame, origin);
    record.placement = -1;
    add(record, texts, frame);
}

void gdt_drawing::draw(const ug_tol_datum_target_inst& instance) {
    auto text = lettering_of(instance, anchor_of(instance));
    if (!text) return;
    text->width_code = instance.width - 3;
    text_list& texts = texts_.emplace_back();
    texts.add(*text, {});
    add(empty_record(instance, {}), texts, instance);
}

}  // namespace voran
