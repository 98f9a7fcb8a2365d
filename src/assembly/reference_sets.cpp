/*
 * Answers what a part shows under a reference set: objects by type, instances or components, and
 * attributes. A stored set gathers its members from links and contents lists, and its instances
 * from extra records; a set without a store stands for the entire part and takes what the part
 * lists. Member queries hold the part's lock while a family is loaded and the part's list is
 * walked. Instance queries get their order from find_instances, and list_instances adds the
 * reference set that goes with an instance.
 */
#include "assembly/reference_sets.h"

#include "assembly/component.h"
#include "assembly/component_order.h"
#include "geometry/facets.h"
#include "geometry/topology.h"
#include "part/host_list.h"
#include "part/part_properties.h"
#include "reader/text.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace voran {
namespace {

constexpr std::uint32_t linked_members = 0x08011CE1;

// The objects that a set may hold, and what is read before they are listed.
struct member_type {
    // Annotations and dimensions are left out for the entire part, though a stored set may list
    // them. `needs` is the family that objects_of_type loads before it asks for the part's list.
    std::int32_t type;
    bool is_in_entire_part = true;
    std::optional<family> needs = {};
};
constexpr member_type member_types[] = {
    {UG_TYPE_POINT},
    {UG_TYPE_LINE},
    {UG_TYPE_ARC},
    {UG_TYPE_CONIC},
    {UG_TYPE_BCURVE},
    {UG_TYPE_CSYS},
    {UG_TYPE_PLANE},
    {UG_TYPE_DATUM_AXIS},
    {UG_TYPE_DATUM_PLANE},
    {UG_TYPE_BODY},
    {UG_TYPE_FACETED_MODEL, true, family::facets},
    {UG_TYPE_ANNOTATION, false, family::product_definitions},
    {UG_TYPE_DIMENSION, false, family::dimensions},
};

// Since NX 7.5 the faceted model of a body is reached through the body.
bool is_shown_by_body(const ug_entity_details& object) {
    const auto* model = dynamic_cast<const ug_faceted_model*>(&object);
    return model && model->part->version() >= 28 && dynamic_cast<ug_solid*>(model->owner());
}

}  // namespace

ug_reference_set::ug_reference_set(ug_part& owner) {
    // The store stays null, and is_entire_part() goes by that. As no record is read for this set,
    // its part, type and name are set by hand.
    part = &owner;
    type = UG_TYPE_REFERENCE_SET;
    name = "Entire Part";
}

// --- reading

// Sets of the kinds 1 to 4 are hidden; of these only 2 has contents.
void ug_reference_set::read(record& in) {
    in.read<"$model_object">();
    // Subtypes 0 and 5 are displayable and have their contents read; 2 is hidden but has them read
    // too; 3 is hidden and leaves contents_ empty.
    displayable = subtype < 1 || subtype > 4;
    in.read<"18-28:h 29+:$extract 21+:b">();
    if (displayable || subtype == 2) in.read<"26+:3r'contents'">(contents_);
}

void ug_reference_set::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    if (code == linked_members) members_ = links;
    ug_entity_details::take_references(in, code, links);
}

void ug_reference_set::take_record(record& in, std::string_view kind) {
    ref placed;
    std::vector<std::uint8_t> name_bytes;
    if (kind == "RSINST") in.linked<"RSINST">(placed, name_bytes);
    else if (kind == "RSINSM") in.linked<"RSINSM">(placed, name_bytes);
    else return ug_entity_details::take_record(in, kind);
    const reference_entity* instance = store->get_reference_entity(placed);
    if (!instance) return;
    // c_str() ends the name at the first zero byte, so "MODEL" followed by two zero bytes becomes
    // plain "MODEL".
    std::string set(name_bytes.begin(), name_bytes.end());
    instances.push_back({instance->tag, utf8(set.c_str())});
}

// --- members

std::vector<ug_entity_details*> ug_reference_set::objects_of_type(std::int32_t wanted) const {
    std::vector<ug_entity_details*> found;
    const auto* known = std::ranges::find(member_types, wanted, &member_type::type);
    if (known == std::end(member_types) || (is_entire_part() && !known->is_in_entire_part)) return found;
    std::scoped_lock hold(part->lock);
    // The family has to be loaded before the list is asked for, or its objects could be missing.
    // An error of the part is thrown rather than answered with a short list.
    if (known->needs) part->load_family(*known->needs);
    throw_error(part->error());

    const std::vector<ug_entity*>& all = part->objects_of_type(wanted);
    auto add = [&](ug_entity* object) {
        auto* details = dynamic_cast<ug_entity_details*>(object);
        if (details && details->is_displayable() && !is_shown_by_body(*details)) found.push_back(details);
    };
    if (is_entire_part()) {
        std::ranges::for_each(all, add);
        return found;
    }
    std::vector<ref> members = members_;
    for (ref list : contents_)
        if (const auto* contents = link<ug_reference_set_contents>(list))
            members.insert(members.end(), contents->members.begin(), contents->members.end());
    // A damaged object is a member, but not listed in the part.
    std::unordered_set<const ug_entity*> listed(all.begin(), all.end());
    for (ref member : members)
        if (auto* object = link<ug_entity>(member); listed.contains(object)) add(object);
    return found;
}

// The tag of an instance is also the id of its component.
std::vector<ug_instance*> ug_reference_set::find_instances(bool by_tag) const {
    std::vector<ug_instance*> found;
    object_store* assembly = part->is_assembly() ? part->store(store_kind::assembly) : nullptr;
    if (!assembly) return found;
    if (is_entire_part()) found = part->read_objects<ug_instance>({"OCC_instance", "OCC::BasicInstance"}, store_kind::assembly);
    for (const shown_instance& shown : instances)
        if (auto* instance = dynamic_cast<ug_instance*>(assembly->get_object_by_tag(shown.tag))) found.push_back(instance);
    if (has_user_order(*part)) {
        // The sort reads the position through the component, so instances without one have to be
        // removed before it. A user order also wins over by_tag.
        std::erase_if(found, [](const ug_instance* instance) { return !instance->component; });
        std::ranges::stable_sort(found, {},
                                 [](const ug_instance* instance) { return instance->component->place().order_position; });
    } else if (by_tag) {
        std::ranges::stable_sort(found, {}, &ug_instance::tag);
    }
    return found;
}

UG_ITERATOR* ug_reference_set::list_instances(std::uint32_t wanted, bool by_tag) const {
    // The map points into `instances`, and these pointers are passed on to the listed objects, so
    // the strings must stay in place while they are in use. If a tag occurs twice, the first set
    // named for it counts.
    std::unordered_map<std::int32_t, const std::string*> sets;
    for (const shown_instance& shown : instances)
        if (!shown.reference_set.empty()) sets.emplace(shown.tag, &shown.reference_set);
    std::vector<ug_entity*> found;
    for (ug_instance* instance : find_instances(by_tag)) {
        if (wanted == UG_TYPE_INSTANCE) {
            auto set = sets.find(instance->tag);
            // The set is noted on the instance itself, which several lists may share. Null has to
            // be written too, or the set from an earlier list would remain.
            instance->reference_set_in_list = set == sets.end() ? nullptr : set->second;
            found.push_back(instance);
        } else {
            found.push_back(instance->component);
        }
    }
    return keep_list(*part, found);
}

// --- attributes

attribute_list ug_reference_set::attributes_from(int source) const {
    if (source == UG_ATTRIBUTES_OF_INSTANCE || source == UG_ATTRIBUTES_OF_REFERENCE_SET) throw VORAN_NO_ATTRIBUTES;
    if (source == UG_ATTRIBUTES_OWN) return own_attributes();
    // A nameless or "Empty" set gives nothing from here on, not even its own attributes; those
    // come through UG_ATTRIBUTES_OWN above.
    const part_properties* properties = name.empty() || name == "Empty" ? nullptr : part->ready_properties();
    if (!properties) return {};
    if (source == UG_ATTRIBUTES_OF_PART) return properties->attributes;
    attributes_by_title all;
    all.replace(attributes);
    for (const ug_attr* attribute : properties->attributes) all.add({attribute, 1});
    return all.list();
}

// --- what the host asks

VORAN_ERROR ug_reference_set::GetMembers(std::uint32_t wanted, UG_ITERATOR** list) {
    if (!list) return VORAN_INVALID_PARAMETER;
    *list = &no_objects;
    return guarded([&] {
        throw_error(check_document_active());
        if (wanted == UG_TYPE_INSTANCE || wanted == UG_TYPE_COMPONENT) {
            *list = list_instances(wanted, false);
            return;
        }
        // Kinds of body are not in member_types but are subtypes of UG_TYPE_BODY. For
        // UG_TYPE_SOLID_BODY the bodies are fetched first, then those of another subtype are
        // dropped.
        bool is_kind_of_body = wanted >= UG_TYPE_SOLID_BODY && wanted <= UG_TYPE_SHEET_BODY_XMM;
        auto type = static_cast<std::int32_t>(wanted);
        std::vector<ug_entity_details*> found = objects_of_type(is_kind_of_body ? UG_TYPE_BODY : type);
        if (is_kind_of_body) std::erase_if(found, [&](const auto* object) { return object->subtype != type; });
        *list = keep_list(*part, found);
    });
}

UG_ITERATOR* ug_reference_set::list_by_tag(std::uint32_t wanted) const {
    UG_ITERATOR* list = &no_objects;
    guarded([&] {
        // Unlike GetMembers this sorts by tag where there is no user order, and it has no error to
        // return: in an inactive document the host gets the empty list.
        if (check_document_active() == VORAN_OK) list = list_instances(wanted, true);
    });
    return list;
}

UG_ITERATOR* ug_reference_set::GetInstances() { return list_by_tag(UG_TYPE_INSTANCE); }
UG_ITERATOR* ug_reference_set::GetComponents() { return list_by_tag(UG_TYPE_COMPONENT); }

}  // namespace voran

UG_REFERENCE_SET* UG_REFERENCE_SET::cast(UG_ENTITY* entity) { return voran::cast_active<UG_REFERENCE_SET>(entity); }
