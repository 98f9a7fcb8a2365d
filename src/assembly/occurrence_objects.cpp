/*
 * Finds the objects that a component shows and gives them to the host as occurrences.
 * members_shown collects the members of the reference set, along with bodies promoted from the
 * instances in it. shown_objects then drops bodies that are not shown or that an assembly further
 * up has taken over. GetEntities makes an occurrence of each object that is left and keeps the
 * list in the part that the component belongs to.
 */
#include "assembly/assembly_tree.h"
#include "assembly/occurrence.h"
#include "assembly/promotion.h"
#include "assembly/reference_sets.h"
#include "geometry/topology.h"
#include "part/host_list.h"
#include "voran/part.h"

#include <algorithm>

namespace voran {
namespace {

// Hosts find them in the part itself.
constexpr std::int32_t never_shown[] = {UG_TYPE_DIMENSION_SET, UG_TYPE_PRODUCT_DEFINITION, UG_TYPE_GDT_FEATURE};
// The root refuses these with an error, while the types above give an empty list and no error.
constexpr std::int32_t only_in_parts[] = {UG_TYPE_COMPONENT, UG_TYPE_REFERENCE_SET, UG_TYPE_INSTANCE};

// The components that stand for this one in the files of the assemblies above it.
std::vector<const ug_component*> in_files_above(const ug_component& component) {
    std::vector<const ug_component*> found;
    std::vector<std::uint32_t> path = component.path();
    std::size_t levels = 1;
    for (const ug_component* upper = component.place().parent; upper; upper = upper->place().parent, levels++) {
        const ug_part* part = upper->place().placed.part;
        const assembly_tree* tree = part ? part->assembly() : nullptr;
        // The first ids of the path name the component as seen from a lower ancestor. With {7, 4,
        // 2} the file of the parent finds it by {7}, the next one by {7, 4} and the top one by the
        // whole path.
        if (const ug_component* own = tree ? tree->root->find(std::span(path).first(levels)) : nullptr) found.push_back(own);
    }
    return found;
}

// Bodies that an assembly took over are shown there, and no more in their component.
void leave_out_promoted(const ug_component& component, std::vector<ug_entity_details*>& bodies) {
    std::unordered_set<std::int32_t> promoted;
    for (const ug_component* own : in_files_above(component))
        for (const ug_promotion* promotion : own->promotions) promoted.insert(promotion->source_tag);
    std::erase_if(bodies, [&](const auto* body) { return promoted.contains(body->tag); });
}

// A body that was promoted from a shown instance is shown, too.
void add_promoted(ug_part& part, const ug_reference_set& set, std::vector<ug_entity_details*>& bodies) {
    std::unordered_set<const ug_instance*> met;
    for (const ug_reference_set::shown_instance& shown : set.instances) {
        const auto* instance = dynamic_cast<ug_instance*>(part.store(store_kind::assembly)->get_object_by_tag(shown.tag));
        // A set may list an instance more than once; `met` keeps its bodies from being added
        // again.
        if (!instance || !instance->component || !met.insert(instance).second) continue;
        for (const ug_promotion* promotion : instance->component->promotions)
            if (ug_solid* body = promotion->body()) bodies.push_back(body);
    }
}

}  // namespace

std::vector<ug_entity_details*> members_shown(const ug_component& component, std::int32_t type) {
    ug_part* part = component.shown_part();
    const std::string& shown = component.place().reference_set;
    if (!part || shown == empty_set) return {};
    std::scoped_lock hold(part->lock);
    // Promotions are returned whatever the reference set contains, except for the empty set, which
    // was handled above.
    if (type == UG_TYPE_PROMOTION)
        return part->read_objects<ug_entity_details>({"OCC_promotion", "OCC_flex_promotion"}, store_kind::assembly);
    const ug_reference_set& set = choose_reference_set(*part, shown);
    auto members = set.objects_of_type(type);
    if (type == UG_TYPE_BODY && part->assembly()) add_promoted(*part, set, members);
    return members;
}

std::vector<ug_entity_details*> shown_objects(const ug_component& component, std::int32_t type) {
    std::vector<ug_entity_details*> found = members_shown(component, type);
    if (type != UG_TYPE_BODY) return found;
    // Members that are no ug_solid go, too, as the cast gives null for them.
    std::erase_if(found, [](const auto* object) {
        const auto* body = dynamic_cast<const ug_solid*>(object);
        return !body || !is_shown(*body);
    });
    leave_out_promoted(component, found);
    return found;
}

// --- what the host asks

// The root shows its part as it is.
VORAN_ERROR ug_component::GetEntities(std::uint32_t type, UG_ITERATOR** list) {
    // The empty list is put in place before anything can fail, so the host has a valid list even
    // when it gets an error. A null argument is the exception.
    if (!list) return VORAN_INVALID_PARAMETER;
    *list = &no_objects;
    return guarded([&] {
        throw_error(check_document_active());
        auto wanted = static_cast<std::int32_t>(type);
        if (std::ranges::find(never_shown, wanted) != std::end(never_shown)) return;
        // Must come before the next line, which uses the placed part without a test for null.
        throw_error(load_status());
        throw_error(place().placed.part->ensure_loaded());
        if (!place().parent) {
            if (std::ranges::find(only_in_parts, wanted) != std::end(only_in_parts)) throw VORAN_INVALID_PARAMETER;
            return throw_error(part->answers()->GetObjects(type, list));
        }
        // These types are kinds of body: all bodies are fetched as UG_TYPE_BODY and then picked by
        // their subtype.
        bool is_kind_of_body = wanted >= UG_TYPE_SOLID_BODY && wanted <= UG_TYPE_SHEET_BODY_XMM;
        // This lock is held while members_shown takes that of the shown part. Code that needs both
        // has to take them in the same order, the assembly's first, or two threads could block
        // each other.
        std::scoped_lock hold(part->lock);
        std::vector<ug_occurrence*> found;
        for (ug_entity_details* object : shown_objects(*this, is_kind_of_body ? UG_TYPE_BODY : wanted))
            if (!is_kind_of_body || object->subtype == wanted) found.push_back(occurrence_in(*this, *object));
        *list = keep_list(*part, found);
    });
}

}  // namespace voran
