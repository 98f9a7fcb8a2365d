// Which geometry an annotation concerns, and which annotations an object has.

#include "annotation/annotation_drawing.h"
#include "annotation/centerline.h"
#include "annotation/product_definition.h"
#include "assembly/occurrence.h"
#include "object/guard.h"
#include "voran/type.h"

#include <algorithm>
#include <map>

namespace voran {
namespace {

// Those on the model, whose geometry their product definition lists, or they themselves.
constexpr std::int32_t model_kinds[] = {UG_ANNOTATION_PMI_LABEL, UG_ANNOTATION_PMI_DATUM, UG_ANNOTATION_PMI_DATUM_TARGET,
                                        UG_ANNOTATION_PMI_FRAME, UG_ANNOTATION_PMI_USER_SYMBOL};

}  // namespace

std::vector<attached_object> ug_annotation::touched() const {
    std::vector<attached_object> found;
    const auto* association = link<ug_annot_association>(common.shown.association);
    for (const ug_leader* leader : leaders_of(*this))
        if (const auto* shape = &shape_of(*leader); shape->attached().object) found.push_back(shape->attached());
    for (const drawn_tie& tie : ties)
        if (attached_object object = visible_source(follow(*this, tie.object)); object.object) found.push_back(object);
    if (association)
        for (const attached_object& object : objects_of(*association)) found.push_back(object);
    return found;
}

std::vector<attached_object> ug_annotation::concerned(std::vector<const ug_drawn_object*>& asked) const {
    if (std::ranges::find(asked, this) != asked.end()) return {};
    asked.push_back(this);
    const bool is_of_model = std::ranges::count(model_kinds, subtype) != 0, is_own = common.shown.has_own_geometry == 1;
    const auto* geometry = product_definition_of(*this).geometry;
    if (geometry && !(is_of_model && is_own))
        if (std::vector<attached_object> listed = geometry->listed(); !listed.empty()) return listed;

    std::vector<attached_object> found;
    if (!is_of_model || is_own)
        for (const attached_object& object : touched()) {
            const auto* drawn = dynamic_cast<const ug_drawn_object*>(object.object);
            if (!drawn) found.push_back(object);
            else std::ranges::copy(drawn->concerned(asked), std::back_inserter(found));
        }
    const auto* parent = link<ug_annotation>(hold.parent);
    if (found.empty() && parent) found = parent->concerned(asked);
    return by_tag(found);
}

// Only some points, lines and arcs know their annotations; faces and edges are told here. An object of a component is told as the
// assembly shows it.
void connect_annotations(ug_part& part) {
    for (ug_entity* object : part.objects_of_type(UG_TYPE_ANNOTATION)) {
        auto* annotation = dynamic_cast<ug_annotation*>(object);
        if (!annotation || !annotation->is_displayable()) continue;
        for (const attached_object& touched : by_tag(annotation->touched())) {
            auto* original = dynamic_cast<ug_entity_details*>(touched.object);
            if (!original) continue;
            const ug_entity* shown = touched.component ? occurrence_in(*touched.component, *original) : original;
            if (shown && shown->part == &part) part.relate(relation::annotation, *shown, *annotation);
        }
    }
}

}  // namespace voran
