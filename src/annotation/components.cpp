/*
 * Reads the pens, kinds, values and texts of components, and turns them into the strokes and lines
 * of the objects that link them. `strokes_of` and `lines_of` try a component first and then a
 * table of the part, so callers need not know which one a part has. A text may refer to another
 * note, and `ug_ann_text::lines` follows such references to the text that is shown.
 */
#include "annotation/components.h"

#include "annotation/annotation_blocks.h"
#include "annotation/drawing_style.h"
#include "annotation/drawn_object.h"
#include "object/host_memory.h"
#include "object/object_class.h"
#include "part/part_tables.h"

#include <algorithm>
#include <numbers>

namespace voran {
namespace {

// Character 3 ends a text and 13 a line; some texts lack both.
std::string without_end(std::string text) {
    // Only one character goes, so a text that ends in 13 and then 3 keeps the 13. An empty text
    // must be caught first, as it has no last character.
    if (!text.empty() && (text.back() == 3 || text.back() == '\r')) text.pop_back();
    return text;
}

// The same as the subtype of a line, but of the object that links it.
std::int32_t kind_of(const drawn_line& line) {
    constexpr std::int32_t kinds[][2] = {{0x105, 0}, {0x205, 0}, {0x104, 1}, {0x204, 2}, {0x103, 3}, {0x203, 4}, {7, 8}};
    // First and second are told apart for some kinds only: 0x103 gives 3 and 0x203 gives 4, but
    // 0x105 and 0x205 both give 0.
    for (auto [code, kind] : kinds)
        if (code == line.code) return kind;
    return -1;
}

// The text of another note that a line shows in its place; null for none.
const ug_ann_text* shown_by(const ug_parametric_text& line) {
    // The first reference that leads to a note with a text component decides; only the first text
    // of that note is looked at. The return type is spelled out because the lambda returns both a
    // typed pointer and `nullptr`.
    return line.part->known_about<const ug_ann_text*>(line, [&]() -> const ug_ann_text* {
        for (const auto& reference : line.content.references) {
            const auto* note = reference.kind == "PMTEXT_tag_ref" ? line.link<ug_drawn_object>(reference.object) : nullptr;
            const auto* text = note && !note->texts.empty() ? note->link<ug_ann_text>(note->texts[0].component) : nullptr;
            if (text) return text;
        }
        return nullptr;
    });
}

}  // namespace

std::vector<stroke> strokes_of(const ug_drawn_object& object, double height) {
    std::vector<stroke> found;
    auto add = [&](std::int32_t kind, std::uint8_t style, const std::vector<double>& values) {
        stroke& line = found.emplace_back(stroke{kind, style, {}});
        // Charged before the points are made: eight values are four points, counted as five for
        // the stroke itself, times three.
        object.charge(3 * sizeof(vec3) * (1 + values.size() / 2));  // drawings keep up to three copies
        for (std::size_t i = 0; i + 1 < values.size(); i += 2) line.points.push_back({values[i], values[i + 1], height});
    };
    for (const drawn_line& line : object.lines) {
        // A table tells no pen, so its strokes get style 0, and their kind comes from the code of
        // the line. A line that links neither adds no stroke.
        if (const auto* component = object.link<ug_ann_line>(line.component))
            add(component->subtype, host_style(component->pen.font, component->pen.width), component->values);
        else if (const auto* table = object.link<ug_part_table>(line.component)) add(kind_of(line), 0, table->values);
    }
    return found;
}

std::vector<text_line> lines_of(const ug_drawn_object& object, const drawn_text& text) {
    if (const auto* component = object.link<ug_ann_text>(text.component)) return component->lines();
    std::vector<text_line> lines;
    if (const auto* table = object.link<ug_part_table>(text.component))
        for (const std::string& line : table->texts) lines.push_back({without_end(line)});
    return lines;
}

UG_TEXT_LINE* host_lines(const std::vector<text_line>& lines) {
    std::vector<UG_TEXT_LINE> copies;
    // Each text is copied by itself, and then the array that points to the copies, because
    // `copies` ends with this function.
    for (const text_line& line : lines) copies.push_back({static_cast<std::int32_t>(line.text.size()), host_copy(line.text)});
    return host_copy(std::span(copies));
}

void ug_ann_component::read_pen(record& in) {
    in.read<"H S $pen'pen'", annotation_blocks>(pen);
    subtype = known_subtype(in);
}

// --- arcs

void ug_ann_arc::read(record& in) {
    read_pen(in);
    // The subtype comes from `read_pen`, so that has to run first. The number read here is not
    // kept.
    if (subtype == extension_arc1 || subtype == extension_arc2) in.read<"31+:h">();
}

// Of an arc in two pieces, which meet where the values begin and end, the gap lies between the inner ones.
double ug_ann_arc::start_angle() const {
    if (values.empty()) return 0;
    // For {0, 1, 5, 0} the pieces are 0 to 1 and 5 to 0, which meet at 0: the arc starts at 5 and
    // ends at 1. Two values, or four that don't meet, give the first and the last one. The
    // comparison is exact.
    return values.size() == 4 && values[0] == values[3] ? values[2] : values.front();
}

double ug_ann_arc::end_angle() const {
    double end = values.empty() ? 0 : values.size() == 4 && values[0] == values[3] ? values[1] : values.back();
    // An end at 0 is a full turn, so {1, 0} runs from 1 to 2 pi. Without values the arc is a whole
    // circle, from 0 to 2 pi.
    return end == 0 ? 2 * std::numbers::pi : end;
}

// --- texts

void ug_ann_text::read(record& in) {
    read_pen(in);
    class_name = in.classes.classes[static_cast<std::size_t>(in.classes.class_of(in.object))].name;
    in.read<"3f'position' f'angle' f'box width' f'box height' f'character size' $lettering 2b", annotation_blocks>(
        letters.position, letters.angle, letters.box_width, letters.box_height, letters.size);
}

void ug_ann_text::take_record(record& in, std::string_view kind) {
    if (kind == "EDTEXT") in.linked<"EDTEXT">(stored_.emplace_back());
    else ug_ann_component::take_record(in, kind);
}

void ug_ann_text::take_references(record&, std::uint32_t, const std::vector<ref>& links) {
    // Links of other types are dropped here. `lines` and `line_of` rely on that when they use
    // these links without a check for null.
    for (ref to : links)
        if (link<ug_parametric_text>(to)) parametric_.push_back(to);
}

std::vector<text_line> ug_ann_text::lines() const {
    constexpr std::size_t share_of_text = 16;  // thousands of notes may be as long as one may be
    std::vector<text_line> all;
    std::size_t size = 0;
    auto add = [&](text_line line) {
        // The running total is checked before the line is kept, so a text that is too long stops
        // here and not after it has grown.
        check_size(share_of_text * (size += sizeof(text_line) + line.text.size()));
        all.push_back(std::move(line));
    };
    for (const std::string& text : stored_) add({without_end(text)});
    for (ref to : parametric_) add(line_of(*link<ug_parametric_text>(to)));
    return all;
}

// The other note may show a further one, and so on; damaged ones show each other.
text_line ug_ann_text::line_of(const ug_parametric_text& text) const {
    constexpr int farthest = 100;
    const ug_parametric_text* line = &text;
    // Each step goes to the first line of the note shown. A stored text there ends the search and
    // is returned without a reference. The search also ends when no other note is shown or when it
    // comes back to this text; a ring of other notes ends after 100 steps. What then counts is the
    // line reached last, not the one asked for.
    for (int i = 0; i < farthest; i++) {
        const ug_ann_text* other = shown_by(*line);
        if (!other || other == this) break;
        if (!other->stored_.empty()) return {without_end(other->stored_[0])};
        if (other->parametric_.empty()) break;
        line = other->link<ug_parametric_text>(other->parametric_[0]);
    }
    return {without_end(line->content.text), line};
}

}  // namespace voran
