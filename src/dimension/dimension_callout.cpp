/*
 * Turns the callout of a dimension into lines for hosts, and writes a dimension with its callout
 * as one string. The constructor goes from the callout through paragraph and lines to the
 * elements, and add makes one host line of each, joining the texts of the shown dimension with
 * those beside it.
 */
#include "dimension/dimension_callout.h"

#include "annotation/readable_text.h"
#include "annotation/support_objects.h"
#include "dimension/dimension.h"

#include <algorithm>

namespace voran {

dimension_callout::dimension_callout(const ug_annot_dimension& dimension) : dimension_(dimension) {
    const auto* callout = dimension.link<ug_annot_callout_dimobjtext>(dimension.common.shown.callout);
    const auto* paragraph = callout ? callout->link<ug_annot_text_paragraph>(callout->paragraph) : nullptr;
    // With no callout or no paragraph, lines stays empty and hosts get a count of 0.
    if (!paragraph) return;
    for (const auto* line : linked<ug_annot_text_line>(*paragraph, paragraph->lines))
        for (const auto* shown : linked<ug_annot_callout_dimobjelementtext>(*line, line->elements)) add(*shown);
}

void dimension_callout::add(const ug_annot_callout_dimobjelementtext& element) {
    constexpr std::int32_t kind = 21;
    dimension_.charge(sizeof(UG_CALLOUT_LINE_RECORD) + sizeof(text_list));
    // A deque leaves its elements in place as it grows, so pointers already given to lines stay
    // valid.
    text_list& line = texts_.emplace_back();
    if (const auto* shown = element.link<ug_annot_dimobjtext>(element.object_text)) {
        // Slot 1 stands before the dimension in slot 0, and slot 2 behind it, so this order puts
        // the texts from left to right.
        for (std::size_t part : {1, 0, 2}) {
            const ref to = shown->texts[part];
            if (const auto* dimension = shown->link<ug_dimension>(to)) {
                const std::vector<UG_TEXT_RECORD>& texts = dimension->drawing(true).texts.records;
                // The operand of sizeof is not evaluated, so an empty list does no harm here.
                dimension_.charge(texts.size() * sizeof texts[0]);
                std::ranges::copy(texts, std::back_inserter(line.records));
            } else if (const auto* text = shown->link<ug_annot_simpletext>(to)) add_text(line, *text, part == 2);
        }
    }
    // This comes last, as adding records may move them and change both pointer and count.
    lines.push_back({kind, static_cast<std::int32_t>(line.records.size()), line.records.data(), element.flag == 1});
}

// Written like the texts of the dimension itself.
void dimension_callout::add_text(text_list& line, const ug_annot_simpletext& text, bool is_behind) {
    constexpr std::int32_t before = 100, behind = 101;
    UG_TEXT_RECORD record = new_text();
    // The first text of the dimension lends its looks; what belongs to that text alone is cleared.
    // Without one, the defaults of new_text stay.
    if (const auto& own = dimension_.drawing(false).texts.records; !own.empty()) {
        record = own[0];
        record.angle = record.box_width = 0;
        record.class_name = nullptr;
    }
    record.kind = is_behind ? behind : before;
    const auto* element = text.link<ug_annot_textelement>(text.element);
    if (element) {
        const auto& [x, y, z] = element->position;
        record.x = x, record.y = y, record.z = z;
        std::ranges::copy(dimension_.axes().to_model(element->position), record.model_point);
        record.box_height = element->sizes[0], record.letter_size = element->sizes[1];
    }
    // A missing element still gives a record, with no lines.
    line.add(dimension_, record, element ? element->lines : std::vector<std::string>());
}

dimension_callout& callout_of(const ug_annot_dimension& dimension) {
    return *dimension.part->known_about<std::unique_ptr<dimension_callout>>(
        dimension, [&] { return std::make_unique<dimension_callout>(dimension); });
}

std::string ug_annot_dimension::readable() const {
    std::string all;
    auto add = [&](const UG_TEXT_RECORD& text) {
        for (std::int32_t i = 0; i < text.line_count; i++) {
            // "2x" and "10" become "2x 10", but no blank goes to the start, after a line break or
            // after another blank.
            bool needs_blank = !all.empty() && all.back() != '\n' && all.back() != ' ';
            all += (needs_blank ? " " : "") + readable_text(text.lines[i].text, {}, *this);
            check_size(all.size());
        }
    };
    for (const UG_TEXT_RECORD& text : drawing(false).texts.records) add(text);
    for (const UG_CALLOUT_LINE_RECORD& line : callout_of(*this).lines) {
        if (!all.empty()) all += '\n';
        std::for_each(line.texts, line.texts + line.text_count, add);
    }
    return all;
}

}  // namespace voran
