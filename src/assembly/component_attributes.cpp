/*
 * Finds the attributes that a component or an instance shows, either from one source that the
 * caller names or merged from several. Both attributes_from methods end in the same helpers, and
 * an instance passes the choices that need a part on to its component. The part's attributes come
 * from what the assembly stored when the file is missing, else from the part that is shown.
 */
#include "assembly/component.h"
#include "assembly/reference_sets.h"
#include "part/part.h"
#include "part/part_properties.h"

namespace voran {
namespace {

// What the assembly keeps of a part whose file is missing.
const ug_part_reference* kept_part(const ug_component& component) {
    return component.load_status() == VORAN_PART_NOT_FOUND ? component.link<ug_part_reference>(component.links.part) : nullptr;
}

// The list is empty both when no part is shown and when its properties are not ready yet.
attribute_list attributes_of_part(const ug_component& component) {
    if (const ug_part_reference* kept = kept_part(component)) return kept->stored_attributes();
    ug_part* part = component.shown_part();
    const part_properties* properties = part ? part->ready_properties() : nullptr;
    return properties ? properties->attributes : attribute_list();
}

const ug_entity_details* shown_reference_set(const ug_component& component) {
    const ug_part* part = component.shown_part();
    return part ? &choose_reference_set(*part, component.place().reference_set) : nullptr;
}

// Those of the first owner count most, those of the part least.
attribute_list all_attributes(const ug_component& component, std::initializer_list<const ug_entity_details*> owners) {
    // Without a stored or a shown part the result is empty, even if the owners have attributes of
    // their own.
    if (!kept_part(component) && !component.shown_part()) return {};
    attributes_by_title all;
    // The first owner is read without a test, so it must not be null. Later ones may be, as with a
    // component that has no instance.
    all.replace((*owners.begin())->attributes);
    for (const ug_entity_details* owner : owners)
        if (owner) all.add(owner->attributes);
    if (const ug_entity_details* set = shown_reference_set(component)) all.add(set->attributes);
    for (const ug_attr* attribute : attributes_of_part(component)) all.add({attribute, 1});
    return all.list();
}

}  // namespace

attribute_list ug_component::attributes_from(int source) const {
    const ug_instance* instance = place().instance;
    const ug_entity_details* set;
    switch (source) {
    case UG_ATTRIBUTES_OF_PART: return attributes_of_part(*this);
    case UG_ATTRIBUTES_OF_INSTANCE: return instance ? instance->own_attributes() : attribute_list();
    case UG_ATTRIBUTES_OF_REFERENCE_SET: set = shown_reference_set(*this); return set ? set->own_attributes() : attribute_list();
    case UG_ATTRIBUTES_OWN: return own_attributes();
    default: return all_attributes(*this, {this, instance});
    }
}

attribute_list ug_instance::attributes_from(int source) const {
    // Thrown and not returned, so a caller has to be ready to catch it.
    if (source == UG_ATTRIBUTES_OF_INSTANCE) throw VORAN_NO_ATTRIBUTES;
    if (source == UG_ATTRIBUTES_OWN) return own_attributes();
    if (!component) return {};
    bool is_choice = source == UG_ATTRIBUTES_OF_PART || source == UG_ATTRIBUTES_OF_REFERENCE_SET;
    // Merges with the instance as sole owner, so the component's own attributes stay out; asked
    // through the component, both count, the component first.
    return is_choice ? component->attributes_from(source) : all_attributes(*component, {this});
}

}  // namespace voran
