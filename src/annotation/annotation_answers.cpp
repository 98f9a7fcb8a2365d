/*
 * Answers a host's questions about one annotation. Questions about leaders, arrows and centre
 * lines go to its annotation_drawing, which drawing() provides, while texts and origins come from
 * the annotation's own fields. Lists are built in a function passed to give_list, and single
 * values are mostly set inside guarded, so errors can be thrown from within. Methods that return
 * no error code fall back on 0 or null.
 */
#include "annotation/annotation_answers.h"

#include "annotation/annotation_drawing.h"
#include "annotation/centerline.h"
#include "annotation/components.h"
#include "annotation/drawing_style.h"
#include "annotation/product_definition.h"
#include "annotation/product_definition_instance.h"
#include "annotation/tolerance_frame.h"
#include "object/guard.h"
#include "object/host_memory.h"

#include <algorithm>
#include <cmath>

namespace voran {
namespace {

std::int32_t size_of(const auto& list) { return static_cast<std::int32_t>(list.size()); }

// Starts from the virtual describe, so the kind and anchor are already those meant for hosts. The
// count and the lines come from the same list and so agree.
UG_TEXT_RECORD host_text(const ug_annotation& annotation, const drawn_text& text) {
    UG_TEXT_RECORD record = annotation.describe(text);
    std::vector<text_line> lines = lines_of(annotation, text);
    record.line_count = size_of(lines);
    record.lines = host_lines(lines);
    return record;
}

// A null target is skipped, so a host may pass null for an origin.
void give(const vec3& point, double* to) {
    if (to) std::ranges::copy(point, to);
}

}  // namespace

// The part owns the drawing through keep, and the annotation remembers where it is. Building it
// may throw, so callers ask for it inside guarded or give_list.
const annotation_drawing& annotation_answers::drawing() const {
    ug_part& part = *annotation_.part;
    return annotation_.drawing.get(part, [&] { return part.keep(std::make_unique<annotation_drawing>(annotation_)); });
}

// Throws the error code itself, so it has to be called inside the function given to give_list, as
// both callers do.
void annotation_answers::require(std::initializer_list<int> kinds) const {
    if (std::ranges::count(kinds, annotation_.subtype) == 0) throw VORAN_ENTITY_NOT_APPLICABLE;
}

// --- its place and its texts

UG_MATRIX* annotation_answers::GetMatrix() { return annotation_.link<ug_matrix>(annotation_.matrix); }

// Gives the origin in the coordinates of the annotation's plane, whereas GetModelOrigin gives it
// as stored.
void annotation_answers::GetOrigin(double origin[3]) { give(annotation_.axes().to_plane(annotation_.common.origin), origin); }

// Without given axes the result is the zero point, not the stored origin.
void annotation_answers::GetModelOrigin(double origin[3]) {
    give(annotation_.axes().is_given ? annotation_.common.origin : vec3{}, origin);
}

std::int32_t annotation_answers::GetTextCount() { return size_of(annotation_.texts); }

void annotation_answers::GetTexts(UG_TEXT_RECORD*& texts) {
    // The interface has no room for the count here; hosts take it from GetTextCount, which counts
    // the same texts.
    std::int32_t count;
    give_list(count, texts, [&] {
        std::vector<UG_TEXT_RECORD> records;
        // Grows by the size of a text_line and the length for each line: two lines of 10 and 20
        // characters add 30 bytes and two text_line. It is checked after each text, so a huge list
        // is noticed before all of it is built.
        std::size_t size = 0;
        for (const drawn_text& text : annotation_.texts) {
            const UG_TEXT_RECORD& record = records.emplace_back(host_text(annotation_, text));
            for (std::int32_t i = 0; i < record.line_count; i++)
                size += sizeof(text_line) + static_cast<std::size_t>(record.lines[i].length);
            annotation_.check_size(size);
        }
        return records;
    });
}

// --- its lines, leaders and arrows

std::int32_t annotation_answers::GetLeaderCount() {
    // These have no leaders, and the answer is 0 without asking for the drawing. Hosts get their
    // lines from GetCenterlinePoints.
    constexpr std::int32_t straight_centerlines[] = {UG_ANNOTATION_LINE_CENTERLINE, UG_ANNOTATION_BOLT_CENTERLINE,
                                                     UG_ANNOTATION_PMI_LINE_CENTERLINE, UG_ANNOTATION_PMI_BOLT_CENTERLINE};
    std::int32_t count = 0;
    if (std::ranges::count(straight_centerlines, annotation_.subtype) != 0) return count;
    guarded([&] {
        const annotation_drawing& drawn = drawing();
        // Linked leaders count by their shapes. Otherwise each arrow is a leader, and lines
        // without arrows are a single one: two arrows give 2, three lines with no arrow give 1,
        // and neither gives 0.
        if (drawn.source == annotation_drawing::linked_leaders) count = size_of(drawn.shapes);
        else count = drawn.arrows.empty() ? !drawn.lines.records.empty() : size_of(drawn.arrows);
    });
    return count;
}

VORAN_ERROR annotation_answers::GetLeaders(std::int32_t& count, UG_LEADER_GEOMETRY_RECORD*& leaders) {
    return give_list(count, leaders, [&] {
        throw_error(annotation_.check_document_active());
        return drawing().leaders;
    });
}

// Points into the drawing that the part keeps, so this is no copy for the host to free. Null when
// there are no leader lines or the drawing fails.
const UG_LEADER_LINES* annotation_answers::GetLeaderLines() {
    const UG_LEADER_LINES* lines = nullptr;
    guarded([&] { lines = drawing().leader_lines ? &*drawing().leader_lines : nullptr; });
    return lines;
}

VORAN_ERROR annotation_answers::GetCenterlinePoints(std::int32_t& count, UG_LINE_RECORD*& lines) {
    return give_list(count, lines, [&] {
        // The document is checked before the kind, so an inactive one is reported first, whatever
        // the annotation is.
        throw_error(annotation_.check_document_active());
        require({UG_ANNOTATION_ASSORTED_PART, UG_ANNOTATION_LINE_CENTERLINE, UG_ANNOTATION_BOLT_CENTERLINE,
                 UG_ANNOTATION_PMI_LINE_CENTERLINE, UG_ANNOTATION_PMI_BOLT_CENTERLINE});
        return drawing().model_lines.records;
    });
}

VORAN_ERROR annotation_answers::GetCircleCenterlines(std::int32_t& count, UG_CIRCLE_RECORD*& circles) {
    return give_list(count, circles, [&] {
        throw_error(annotation_.check_document_active());
        // Bolt centerlines are accepted here and in GetCenterlinePoints, since they have both
        // circles and straight lines; line centerlines are refused here.
        require({UG_ANNOTATION_CIRCLE_CENTERLINE, UG_ANNOTATION_BOLT_CENTERLINE, UG_ANNOTATION_PMI_BOLT_CENTERLINE});
        return circles_of(annotation_);
    });
}

std::int32_t annotation_answers::GetArrowCount() {
    std::int32_t count = 0;
    guarded([&] { count = size_of(drawing().arrows); });
    return count;
}

void annotation_answers::GetArrows(UG_ARROW_RECORD*& arrows) {
    // Dropped as in GetTexts; GetArrowCount counts the same arrows.
    std::int32_t count;
    give_list(count, arrows, [&] { return drawing().arrows; });
}

// --- what it says about the part

const char* annotation_answers::GetProductDefinitionName() { return name_of_definition(annotation_); }
std::int32_t annotation_answers::GetProductDefinitionIndex() { return number_of_definition(annotation_); }

VORAN_ERROR annotation_answers::GetAssociatedObjects(std::int32_t& count, UG_ASSOCIATION_RECORD*& objects) {
    return give_concerned(annotation_, count, objects);
}

// A symbol that shows a product definition is suppressed together with it.
VORAN_ERROR annotation_answers::IsSuppressed(std::uint8_t& is_suppressed) {
    is_suppressed = 0;
    return guarded([&] {
        const ug_drawn_object* shown = instance_of(annotation_);
        // Without a product definition instance the annotation's own status counts.
        throw_error((shown ? shown : &annotation_)->give_suppression(is_suppressed));
    });
}

VORAN_ERROR annotation_answers::GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) {
    return give_background_of_definition(annotation_, is_filled, color);
}

}  // namespace voran

UG_ANNOTATION* UG_ANNOTATION::cast(UG_ENTITY* entity) { return voran::cast_active<UG_ANNOTATION>(entity); }

// Takes any drawn object, not just annotations. The text is a copy made for the host, and null for
// other entities or on failure.
char* UG_ANNOTATION::GetReadableText(UG_ENTITY* entity) {
    char* text = nullptr;
    voran::guarded([&] {
        const auto* object = voran::cast_active<voran::ug_drawn_object>(entity);
        if (object) text = voran::host_copy(object->readable());
    });
    return text;
}
