/*
 * Sorts the stored links of points and curves into the constraint system, the view they stand in,
 * and the views and annotations linked to them, and answers hosts from these. Links are kept as
 * references and looked up again for each question, except for the list of views, which is made
 * once under the lock of the part. The sketch is reached in two steps, by way of the constraint
 * system.
 */
#include "geometry/wireframe.h"

#include "part/host_list.h"
#include "part/model_objects.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {

void ug_constraint_system::take_references(record&, std::uint32_t code, const std::vector<ref>& links) {
    if (code == linked_sketch) sketch = links[0];
}

bool ug_wireframe::is_displayable() const {
    // A view that is missing or can't be found counts as the space of the model.
    const auto* drawn_in = link<ug_entity_details>(view);
    return displayable && (!drawn_in || drawn_in->subtype == UG_TYPE_MODELING_VIEW);
}

void ug_wireframe::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_geometry::take_references(in, code, links);
    if (code == constraints_of_curve || code == constraints_of_axis) constraint_system = links[0];
    if (code == view_of_object) view = links[0];
    // These must not reach the loop below, which would count them as views linked to the object.
    // The codes above do go on to it, so the view in which the object stands is collected as well.
    if (code == excluded_views) return;
    for (ref to : links) {
        ug_entity* object = link<ug_entity>(to);
        if (object && (object->type == UG_TYPE_VIEW || object->type == UG_TYPE_ANNOTATION)) views_and_annotations.push_back(to);
    }
}

void ug_wireframe::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    // Only the second bit counts: 2, 3 and 6 set the mode, 1 and 4 don't.
    if (code == sketch_flags) has_curve_mode = values[0] & 2;
}

std::vector<ug_entity_details*> ug_wireframe::linked(int type) const {
    std::vector<ug_entity_details*> found;
    for (ref to : views_and_annotations)
        if (auto* object = link<ug_entity_details>(to); object && object->type == type) found.push_back(object);
    return found;
}

std::vector<ug_entity*> ug_wireframe::linked_annotations() const {
    auto found = linked(UG_TYPE_ANNOTATION);
    return {found.begin(), found.end()};
}

std::uint16_t ug_wireframe::GetViewDisplayFlag() {
    constexpr std::uint8_t only_in_its_views = 32;
    if (!when_active(display_flags & only_in_its_views)) return 0;
    return guarded_answer([&]() -> std::uint16_t {
        auto views = linked(UG_TYPE_VIEW);
        auto shows_model = [](ug_entity_details* view) { return view->subtype == UG_TYPE_MODELING_VIEW; };
        // One modeling view among several is enough for 0, and so is having no linked view at all.
        return !views.empty() && std::ranges::none_of(views, shows_model);
    });
}

VORAN_ERROR ug_wireframe::GetViews(UG_ITERATOR*& list) {
    list = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        std::scoped_lock hold(part->lock);
        if (!view_list_) {
            std::vector<ug_entity_details*> views = linked(UG_TYPE_VIEW);
            std::erase_if(views, [](const auto* view) { return view->subtype == 10 || view->subtype == 11; });
            // Thrown before anything is kept, so `list` stays null and the next call searches
            // again.
            if (views.empty()) throw VORAN_ENTITY_NOT_APPLICABLE;
            view_list_ = keep_list(*part, views);
        }
        list = view_list_;
    });
}

// Null when either the constraint system or its sketch can't be found.
const ug_sketch* ug_wireframe::sketch() const {
    const auto* system = link<ug_constraint_system>(constraint_system);
    return system ? system->link<ug_sketch>(system->sketch) : nullptr;
}

bool ug_wireframe::IsSketchCurve() { return when_active(sketch() != nullptr); }
std::uint8_t ug_wireframe::GetCurveModeFlag() { return when_active(has_curve_mode); }
// Without a sketch the answer is true, as it is for a sketch that keeps its members.
std::uint8_t ug_wireframe::GetSketchMemberFlag() { return when_active(!sketch() || sketch()->keeps_members, true); }

VORAN_ERROR ug_wireframe::GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) {
    mode = 0;
    // These values stay when an error is returned. Without the curve mode the flag also stays 1,
    // whatever the sketch says.
    flag = 1;
    if (VORAN_ERROR error = check_document_active(); error != VORAN_OK) return error;
    if (!sketch()) return VORAN_ENTITY_NOT_APPLICABLE;
    mode = has_curve_mode;
    if (has_curve_mode) flag = sketch()->curve_flag;
    return VORAN_OK;
}

}  // namespace voran
