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

// The leaders of its association are among what that names.
std::vector<attached_object> ug_annotation::touched(asked_objects& asked) const {
    std::vector<attached_object> found = ug_drawn_object::touched(asked);
    const auto* association = link<ug_annot_association>(common.shown.association);
    if (!association || association->leaders().empty()) add_ends(leaders_of(*this), found);
    return found;
}

std::vector<attached_object> ug_annotation::find_concerned(asked_objects& asked) const {
    const bool is_of_model = std::ranges::count(model_kinds, subtype) != 0, is_own = common.shown.has_own_geometry == 1;
    const auto* geometry = product_definition_of(*this).geometry;
    if (geometry && !(is_of_model && is_own))
        if (std::vector<attached_object> listed = geometry->listed(); !listed.empty()) return listed;

    std::vector<attached_object> found;
    if (!is_of_model || is_own) found = ug_drawn_object::find_concerned(asked);
    const auto* parent = link<ug_annotation>(hold.parent);
    if (found.empty() && parent) found = parent->concerned(asked);
    return by_tag(found);
}

// Only some points, lines and arcs know their annotations; the others are told here: what an annotation touches, and what it says that
// it concerns. An object of a component is told as the assembly shows it. Thousands of annotations may touch the same thousands of objects:
// the links take at most half of the memory that is left.
void connect_annotations(ug_part& part) {
    std::size_t size = 0;
    for (ug_entity* object : part.objects_of_type(UG_TYPE_ANNOTATION)) {
        const auto* annotation = dynamic_cast<ug_annotation*>(object);
        if (!annotation || !annotation->is_displayable()) continue;
        asked_objects asked;
        std::vector<attached_object> named = annotation->touched(asked);
        std::ranges::copy(concerned_by(*annotation), std::back_inserter(named));
        annotation->check_size(size += 2 * named.size() * sizeof(attached_object));
        for (const attached_object& one : by_tag(named)) {
            auto* original = dynamic_cast<ug_entity_details*>(one.object);
            if (!original) continue;
            const ug_entity* shown = one.component ? occurrence_in(*one.component, *original) : original;
            if (shown && shown->part == &part) part.relate(relation::annotation, *shown, *object);
        }
    }
}

}  // namespace voran
