/*
 * Matches the changes that an assembly stores about objects in its components with those objects,
 * and shows the two as one. link_occurrences has to run first: it files each change that it can
 * resolve in the map of its component, where find_change looks it up. A ug_occurrence asks for its
 * change once, when it is constructed, and then puts the name and attributes of the change before
 * those of the original.
 */
#include "assembly/occurrence.h"

#include "assembly/promotion.h"
#include "geometry/facets.h"
#include "object/guard.h"
#include "part/part.h"

#include <algorithm>

namespace voran {
namespace {

// A component that an assembly has from the file of a sub-assembly is changed by that file.
const ug_component* as_stored(const ug_component& component) {
    return component.link<ug_component>({static_cast<std::int32_t>(component.index)});
}

}  // namespace

// The assembly may have a faceted model of its own, in place of that of the component's part.
void link_occurrences(ug_part& part) {
    for (auto* change : part.read_objects<ug_entity_occurrence>({"OCC_entity_occurrence"}, store_kind::assembly)) {
        auto* component = change->link<ug_component>(change->component);
        const reference_entity* original = change->store->get_reference_entity(change->original);
        if (!component || !original) continue;
        bool is_own = part.find_target(*change->store, *original);
        // The tag alone is no key, as the assembly and the component's part may both use the same
        // one. find_change builds the same pair, with object.part == component.part as its first
        // half, so the two must stay alike. A later change with an equal key replaces the earlier
        // one.
        component->changes[{is_own, original->tag}] = change;
        if (auto* model = change->target<ug_faceted_model>(change->faceted_model); model && model->part == &part)
            model->component = component;
    }
    link_promotions(part);
}

const ug_entity_occurrence* find_change(const ug_component& component, const ug_entity_details& object) {
    const ug_component* stored = as_stored(component);
    if (!stored) return nullptr;
    auto found = stored->changes.find({object.part == component.part, object.tag});
    return found == stored->changes.end() ? nullptr : found->second;
}

std::unordered_set<std::string_view> titles_of_attributes(const ug_entity_details& object) {
    // Holds views and no copies of the titles, so the object's attributes must outlive the set.
    std::unordered_set<std::string_view> titles;
    for (const ug_attr& attribute : object.attributes) titles.insert(title_of(attribute));
    return titles;
}

ug_occurrence::ug_occurrence(ug_component& component, ug_entity_details& original)
    : component(component), original(original), change(find_change(component, original)) {
    part = component.part;
    tag = original.tag;
    type = original.type;
    shown_values shown = values_in(component, original);
    colour = shown.colour;
    layer = shown.layer;
    font = shown.font;
    width = shown.width;
    translucency = shown.translucency;
    has_own_colour = shown.has_own_colour;
    if (change) name_position = change->name_position;
}

// Not a copy: thousands of components may show an object with an endless name.
const char* ug_occurrence::GetName() {
    // An empty name in the change counts as no change and lets the name of the original through.
    const std::string& shown = change && !change->name.empty() ? change->name : original.name;
    return when_active(shown.empty() ? nullptr : shown.c_str());
}

attribute_list ug_occurrence::stored_attributes() const {
    attribute_list all = original.stored_attributes();
    if (!change || change->attributes.empty()) return all;
    // With titles A and B on the original, and B and C on the change, the result is B and C of the
    // change, followed by A of the original.
    const auto hidden = titles_of_attributes(*change);
    std::erase_if(all, [&](const ug_attr* attribute) { return hidden.contains(title_of(*attribute)); });
    const attribute_list own = change->stored_attributes();
    all.insert(all.begin(), own.begin(), own.end());
    return all;
}

attribute_list ug_occurrence::attributes_from(int source) const {
    switch (source) {
    case UG_ATTRIBUTES_OF_INSTANCE:
    case UG_ATTRIBUTES_OF_REFERENCE_SET: throw VORAN_NO_ATTRIBUTES;
    case UG_ATTRIBUTES_OF_PART: return original.stored_attributes();
    case UG_ATTRIBUTES_OWN: return change ? change->own_attributes() : attribute_list();
    default: return stored_attributes();
    }
}

}  // namespace voran
