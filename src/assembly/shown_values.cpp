#include "assembly/shown_values.h"

#include "assembly/component.h"
#include "assembly/occurrence.h"
#include "geometry/facets.h"
#include "geometry/topology.h"

#include <algorithm>

namespace voran {
namespace {

// Only bodies, faces and faceted models have one.
std::optional<std::uint16_t> translucency_of(const ug_entity_details& object) {
    if (const auto* body = dynamic_cast<const ug_solid*>(&object)) return body->translucency;
    if (const auto* face = dynamic_cast<const ug_face*>(&object)) return std::max<std::int16_t>(face->translucency, 0);
    if (const auto* model = dynamic_cast<const ug_faceted_model*>(&object)) return model->translucency;
    return {};
}

}  // namespace

changed_values changes_for_all(const ug_component& component) {
    changed_values all;
    if (component.has_own_colour) all.colour = component.colour;
    if (component.has_own_layer) all.layer = component.layer;
    if (component.has_own_translucency) all.translucency = component.translucency;
    if (component.font != 0) all.font = component.font;
    return all;
}

// The object's own change counts most, then what the component changes about all. Only with the translucency it is the other way.
shown_values values_in(const ug_component& component, const ug_entity_details& object, const ug_entity_details* like) {
    if (!like) like = &object;
    const ug_entity_occurrence* change = find_change(component, object);
    changed_values own, all = changes_for_all(component);
    if (change) own = change->changed;
    std::optional<std::uint16_t> translucency = translucency_of(object);
    bool has_own_colour = own.colour || (all.colour && !translucency);
    shown_values shown{like->colour, like->layer, translucency.value_or(0), object.font, object.width, has_own_colour};

    // Faces and edges lie on the layer of their body. A face without a colour or a translucency has that of the body, and all faces
    // take a translucency that the assembly gives the body.
    if (const auto* topology = dynamic_cast<const ug_topology*>(&object); topology && topology->body) {
        shown_values body = values_in(component, *topology->body);
        const auto* face = dynamic_cast<const ug_face*>(topology);
        own.layer = body.layer;
        if (face && !face->has_own_colour && !own.colour) own.colour = body.colour;
        const ug_entity_occurrence* changed_body = face ? find_change(component, *face->body) : nullptr;
        bool is_like_body = face && (face->translucency < 0 || (changed_body && changed_body->changed.translucency));
        if (is_like_body) shown.translucency = body.translucency;
    }
    shown.colour = own.colour.value_or(all.colour.value_or(shown.colour));
    bool is_on_a_layer = shown.layer >= 1 && shown.layer <= 256;
    if (is_on_a_layer) shown.layer = own.layer.value_or(all.layer.value_or(shown.layer));
    bool is_promoted = object.part == component.part;
    shown.font = own.font.value_or(all.font.value_or(is_promoted ? object.font : 0));
    shown.width = own.width.value_or(shown.width);
    if (translucency) shown.translucency = all.translucency.value_or(own.translucency.value_or(shown.translucency));
    return shown;
}

}  // namespace voran
