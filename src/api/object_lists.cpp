/*
 * Answers a host that asks a part for its objects of a numeric type. GetObjects vets the type, has
 * the objects loaded and calls list_objects, which looks the type up in mapped_types and keeps
 * what is displayable and passes is_listed. GetInstances and GetComponentOccurrences share
 * list_by_id, which has no such filter. Both ways gather under part.lock, take instances and
 * components from placed_objects and pass the result to keep_list.
 */
#include "api/part_answers.h"
#include "assembly/component.h"
#include "assembly/component_order.h"
#include "assembly/promotion.h"
#include "geometry/facets.h"
#include "geometry/topology.h"
#include "object/entity_details.h"
#include "object/object_class.h"
#include "part/host_list.h"

#include <algorithm>

namespace voran {
namespace {

// Faces and edges are listed by their body, what a component shows by the component.
constexpr std::uint32_t refused_types[] = {UG_TYPE_FACE, 11, UG_TYPE_EDGE, 71, 72, UINT32_MAX};

// Types that are answered from the objects of others.
struct mapped_type {
    std::uint32_t type;
    std::initializer_list<std::int32_t> listed;
    bool by_subtype;  // only those whose subtype is the type that was asked for
};
constexpr mapped_type mapped_types[] = {
    {UG_TYPE_CURVE, {UG_TYPE_LINE, UG_TYPE_ARC, UG_TYPE_CONIC, UG_TYPE_BCURVE}, false},
    {UG_TYPE_SOLID_BODY, {UG_TYPE_BODY}, true},
    {UG_TYPE_SHEET_BODY, {UG_TYPE_BODY}, true},
    {UG_TYPE_SOLID_BODY_XMM, {UG_TYPE_BODY}, true},
    {UG_TYPE_SHEET_BODY_XMM, {UG_TYPE_BODY}, true},
    {UG_TYPE_MODELING_VIEW, {UG_TYPE_VIEW}, true},
    {UG_TYPE_DRAFTING_VIEW, {UG_TYPE_VIEW}, true},
};

// A body and its faceted model are shown together.
bool is_listed(const ug_entity_details& object) {
    const auto* model = dynamic_cast<const ug_faceted_model*>(&object);
    // A faceted model is judged by the body that owns it. Whatever leads to no body is listed:
    // other kinds of object, and a model whose owner is null or no body.
    const auto* body = dynamic_cast<const ug_solid*>(model ? model->owner() : &object);
    return !body || (!body->is_for_one_view && (model ? is_shown(*model, *body) : is_shown(*body)));
}

// Sort key in a user's order. An object without a component gets 0, the lowest key, and so goes to
// the front.
std::uint32_t place_of(const ug_entity* object) {
    const auto* instance = dynamic_cast<const ug_instance*>(object);
    const auto* component = instance ? instance->component : dynamic_cast<const ug_component*>(object);
    return component ? component->place().order_position : 0;
}
std::int32_t id_of(const ug_entity* object) {
    const auto* component = dynamic_cast<const ug_component*>(object);
    return component ? component->id : object->tag;
}

// Instances, or the components that they place: in the order of a user, if there is one.
std::vector<ug_entity*> placed_objects(ug_part& part, std::int32_t type, bool by_id) {
    std::vector<ug_entity*> found = part.objects_of_type(type);
    std::erase_if(found, [](const ug_entity* object) {
        const auto* component = dynamic_cast<const ug_component*>(object);
        // Drops components whose link leads to no instance; instances give a null cast here and
        // stay.
        return component && !component->link<ug_instance>(component->links.instance);
    });
    // A user's order wins even where by_id is set. With neither, the order of objects_of_type
    // stays.
    if (has_user_order(part)) std::ranges::stable_sort(found, {}, place_of);
    else if (by_id) std::ranges::stable_sort(found, {}, id_of);
    return found;
}

UG_ITERATOR* list_by_id(ug_part& part, std::int32_t type) {
    UG_ITERATOR* list = nullptr;
    guarded([&] {
        throw_error(part.ensure_ready());
        std::scoped_lock hold(part.lock);
        list = keep_list(part, placed_objects(part, type, true));
    });
    // Null if anything above threw; the error itself is dropped.
    return list;
}

UG_ITERATOR* list_objects(ug_part& part, std::uint32_t type) {
    std::vector<ug_entity*> found;
    auto append = [&](std::int32_t listed, bool by_subtype) {
        bool is_placed = listed == UG_TYPE_COMPONENT || listed == UG_TYPE_INSTANCE;
        for (ug_entity* object : is_placed ? placed_objects(part, listed, false) : part.objects_of_type(listed)) {
            auto* details = dynamic_cast<ug_entity_details*>(object);
            if (!details || !details->is_displayable() || !is_listed(*details)) continue;
            if (!by_subtype || details->subtype == static_cast<std::int32_t>(type)) found.push_back(object);
        }
    };
    std::scoped_lock hold(part.lock);
    // UG_TYPE_CURVE, say, is found and calls append four times, so its lines come before its arcs,
    // conics and B-curves. A type without an entry is listed as itself.
    const auto* mapped = std::ranges::find(mapped_types, type, &mapped_type::type);
    if (mapped == std::end(mapped_types)) append(static_cast<std::int32_t>(type), false);
    else
        for (std::int32_t listed : mapped->listed) append(listed, mapped->by_subtype);
    return keep_list(part, found);
}

}  // namespace

UG_ITERATOR* part_answers::GetInstances() { return list_by_id(part, UG_TYPE_INSTANCE); }
UG_ITERATOR* part_answers::GetComponentOccurrences() { return list_by_id(part, UG_TYPE_COMPONENT); }

VORAN_ERROR part_answers::GetObjects(std::uint32_t type, UG_ITERATOR** list) {
    if (!list) return VORAN_INVALID_PARAMETER;
    *list = &no_objects;
    return guarded([&] {
        throw_error(part.ensure_ready());
        if (std::ranges::find(refused_types, type) != std::end(refused_types)) throw VORAN_INVALID_PARAMETER;
        if (type == UG_TYPE_CONSTRAINT && part.version() < 25) throw VORAN_VERSION_NOT_SUPPORTED;
        // The loading error waits until the list is set, while an error of the part itself ends
        // the call first and leaves no_objects in place.
        VORAN_ERROR error = part.load_objects(static_cast<std::int32_t>(type));
        throw_error(part.error());
        *list = list_objects(part, type);
        throw_error(error);  // the list has what isn't damaged
    });
}

}  // namespace voran
