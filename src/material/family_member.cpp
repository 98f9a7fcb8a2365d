/*
 * Tells a host which part family a placed member comes from and which values it has there. The way
 * leads from the instance to the part it places, from that part to its template, and then from the
 * stored references to the objects in the template's model. When a step finds nothing, the host
 * gets empty data.
 */
#include "material/family_member.h"

#include "assembly/instance.h"
#include "material/part_family.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/document.h"
#include "part/part.h"

namespace voran {

void ug_part_family_instance_intent::read(record& in) {
    in.read<"2i r'family' r [h s'text' r'column']'values' b">(family_, values_);
    // The pointers lead into the strings of `values_`, which must therefore not change or move
    // afterwards. This is why they are taken only when the whole list has been read.
    for (const value& v : values_) texts_.push_back(v.text.c_str());
}

// References to the template count by tags of its model.
UG_FAMILY_MEMBER_DATA ug_part_family_instance_intent::for_host(ug_part& template_part) const {
    const object_store* model = template_part.store(store_kind::model);
    auto find = [&](ref object) {
        const reference_entity* entity = store->get_reference_entity(object);
        // The reference leads to an entity in this object's own store, and the tag of that entity
        // finds the object in the template.
        return model && entity ? model->get_object_by_tag(entity->tag) : nullptr;
    };
    std::vector<UG_FAMILY_VALUE> given;
    for (const value& v : values_) {
        const auto* column = dynamic_cast<const ug_family_attribute*>(find(v.column));
        // A column that isn't found still takes its place, so that values and texts keep the same
        // index: with the second of 3 unknown, 3 entries go out and the second is empty.
        given.push_back(column ? column->for_host() : UG_FAMILY_VALUE{});
    }
    return {dynamic_cast<ug_part_family*>(find(family_)), static_cast<std::int32_t>(given.size()), host_copy(std::span(given)),
            texts_.empty() ? nullptr : texts_.data()};
}

// The member refers to the file of its template, and has the same id.
ug_part* family_template_of(ug_part& member) {
    const object_store* objects = member.ensure_ready() == VORAN_OK ? member.store(store_kind::assembly) : nullptr;
    if (!objects || !objects->classes().find_class("PART_family_instance")) return nullptr;
    ug_part* found = nullptr;
    for (const file_record& record : member.file_records_of(*objects)) {
        ug_part* used = member.document().use_part(member, record.file).get();
        const object_store* model = used && used->part_id() == member.part_id() ? used->store(store_kind::model) : nullptr;
        // The search goes on after a match, so the last one counts.
        if (model && model->classes().find_class("PART_family")) found = used;
    }
    return found;
}

void ug_instance::GetFamilyMemberData(UG_FAMILY_MEMBER_DATA& data) {
    data = {};
    guarded([&] {
        throw_error(check_document_active());
        const auto* member = link<ug_part_family_instance_intent>(family_member);
        ug_part* shown = member ? placed().get() : nullptr;
        ug_part* from = shown ? family_template_of(*shown) : nullptr;
        if (!from || from->ensure_loaded() != VORAN_OK) return;
        // The families must be loaded before `for_host` looks for the family and its columns in
        // the model.
        from->load_family(family::part_families);
        data = member->for_host(*from);
    });
}

}  // namespace voran
