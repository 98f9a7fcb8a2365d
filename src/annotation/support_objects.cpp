/*
 * Reads the records of lettering, of texts appended to notes and of sets of faces, and turns
 * lettering into the text record that the host gets. lettering_of finds what an annotation is
 * written with, and written_as puts its sizes and factors over the defaults of new_text. The lines
 * are left to the caller.
 */
#include "annotation/support_objects.h"

#include "annotation/annotation_blocks.h"
#include "annotation/tolerance_value.h"

namespace voran {

void ug_annot_text_data::read(record& in) {
    in.read<"33+:d f'character size' f f'angle' $lettering'lettering' h'font' h'colour' h'width'", annotation_blocks>(
        size, angle, lettering, font, colour, width);
}

// Two links lead to the lettering; null if either is missing.
const ug_annot_text_data* lettering_of(const ug_drawn_object& object) {
    const auto* reference = object.link<ug_annot_text_data_ref>(object.common.shown.text_data);
    return reference ? reference->link<ug_annot_text_data>(reference->text_data) : nullptr;
}

UG_TEXT_RECORD written_as(const ug_annot_text_data& lettering) {
    constexpr std::int32_t main_text = 1, top_left = 1;
    const auto& [aspect_ratio, space_factor, line_space_factor] = lettering.lettering;
    UG_TEXT_RECORD text = new_text();
    text.kind = main_text, text.anchor = top_left, text.font = lettering.font;
    text.height = text.box_width = text.box_height = lettering.size, text.angle = lettering.angle;
    text.aspect_ratio = aspect_ratio, text.space_factor = space_factor, text.line_space_factor = line_space_factor;
    return text;
}

UG_TEXT_RECORD new_text() {
    UG_TEXT_RECORD text{};
    text.kind = text.anchor = text.font = text.color = text.integer = text.width_code = -1;
    text.aspect_ratio = 1, text.factor = 2;
    return text;
}

void ug_note_app_text::read(record& in) {
    read_shown(in, 22);
    in.read<"[h b i h r'text']'texts' h">(appended);
}

std::vector<std::string> ug_note_app_text::lines() const {
    std::vector<std::string> all;
    std::size_t size = 0;
    // The sum is checked after each text, not once at the end.
    for (const item& one : appended) check_size(size += all.emplace_back(word_of(*this, one.text)).size());
    return all;
}

// Those of the second group carry a number other than 0.
void ug_face_set::read(record& in) {
    struct member {
        ref face;
        std::int16_t group = 0;
    };
    std::vector<member> members;
    // From version 20 on the group follows the face, and in 19 it stands behind two integers.
    // Older records have none, so the initial 0 puts their faces in the first group.
    in.read<"H S [i] [h r'face' 20+:h'group' 2i 19:h'group']'faces'">(members);
    for (const member& one : members) faces[one.group != 0].push_back(one.face);
}

}  // namespace voran
