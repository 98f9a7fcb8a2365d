/*
 * Puts together the lines, arrows, associations and leaders of one annotation. The constructor
 * collects the shapes of the leaders first, then decides on one source for them, and only then
 * fills the lists. Records hold bare pointers into these lists and into the points, so the object
 * must outlive what it hands out.
 */
#include "annotation/annotation_drawing.h"

#include "annotation/product_definition.h"
#include "annotation/product_definition_instance.h"

#include <algorithm>

namespace voran {
namespace {

constexpr std::int32_t draw_their_leaders[] = {UG_ANNOTATION_USER_SYMBOL, UG_ANNOTATION_PMI_USER_SYMBOL, UG_ANNOTATION_PMI_DATUM,
                                               UG_ANNOTATION_PMI_FRAME};

}  // namespace

std::vector<ug_leader*> leaders_of(const ug_drawn_object& object) {
    const shown_fields& shown = object.common.shown;
    const auto* association = object.link<ug_annot_association>(shown.association);
    // Either list may be empty, also that of an association that is there; only then is the
    // product definition asked, by the same rules.
    std::vector<ug_leader*> found = association ? association->leaders() : leaders_behind(object, shown.leaders);
    // A symbol may leave them to the product definition that it shows.
    if (const auto* instance = found.empty() ? instance_of(object) : nullptr) return leaders_of(*instance);
    return found;
}

void line_list::add(std::uint8_t style, std::int32_t kind, std::vector<vec3> points) {
    points_.push_back(std::move(points));
    // Records point into the stored points. A deque doesn't move its elements when it grows at the
    // end, so earlier records stay good. Six points make three segments; no points give a null
    // pointer.
    std::vector<vec3>& kept = points_.back();
    records.push_back({style, kind, static_cast<std::int32_t>(kept.size() / 2), kept.empty() ? nullptr : kept[0].data()});
}

annotation_drawing::annotation_drawing(const ug_annotation& annotation)
    : annotation_(annotation), axes_(annotation.axes()), height_(axes_.to_plane(annotation.common.origin)[2]) {
    for (const ug_leader* leader : leaders_of(annotation)) {
        annotation.charge(sizeof(UG_LEADER_BLOCK) + 2 * sizeof(UG_LEADER_GEOMETRY_RECORD));
        shapes.push_back(&shape_of(*leader));
        blocks.push_back(shapes.back()->block);
    }
    std::vector<stroke> own = strokes_of(annotation, height_);
    bool draws_leaders = std::ranges::count(draw_their_leaders, annotation.subtype) != 0;
    // Lines or arrows of its own win over named leaders, which would otherwise be drawn twice.
    if (!shapes.empty() && own.empty() && annotation.arrows.empty()) source = draws_leaders ? drawn_leaders : linked_leaders;

    add_own_lines(own);
    add_own_arrows();
    add_own_associations();
    if (source == own_lines) add_own_leaders(own);
    if (source == drawn_leaders) draw_leaders();
    if (source == linked_leaders) link_leaders();

    // With an association but neither leaders nor lines, leader_lines stays empty; without an
    // association, a block with a count of zero is still given.
    if (annotation.common.shown.association && shapes.empty() && lines.records.empty()) return;
    // Taken last, since the vectors may move their records while they grow.
    leader_lines = {static_cast<std::int32_t>(lines.records.size()), lines.records.data(), associations.count(),
                    associations.data()};
}

// A user symbol of a drawing is written in notes of its own.
double annotation_drawing::text_angle() const {
    const ug_annotation* written = &annotation_;
    const auto* symbol = dynamic_cast<const ug_user_symbol*>(&annotation_);
    if (symbol && symbol->subtype == UG_ANNOTATION_USER_SYMBOL) {
        // Without notes, or with a first note that has no text, the angle is 0.
        UG_ITERATOR* notes = symbol->placement().notes;
        written = notes ? dynamic_cast<const ug_annotation*>(notes->GetItem(0)) : nullptr;
    }
    return written && !written->texts.empty() ? written->texts[0].values[2] : 0;
}

}  // namespace voran
