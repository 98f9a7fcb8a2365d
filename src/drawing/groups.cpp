#include "drawing/groups.h"

#include <algorithm>

namespace voran {

// Groups that NX made for itself lie hidden on a layer of their own.
void ug_group::read(record& in) {
    constexpr std::uint16_t layer_of_nx = 253;
    constexpr std::uint8_t hidden = 4;
    std::uint8_t byte = 1;
    in.read<"H S D 24+:h 31+:(i b) 21+:b'cleared' 24+:b 30+:b 31+:b">(byte);
    is_cleared = byte == 0;
    displayable = layer != layer_of_nx || display_flags != hidden;
}

void ug_group::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    constexpr std::uint32_t linked_members = 0x88010601;
    ug_entity_details::take_references(in, code, links);
    if (code == linked_members) members.insert(members.end(), links.begin(), links.end());
}

UG_ITERATOR* ug_group::GetMembers() {
    return all_.get_if_possible(*part, [&] {
        std::vector<ug_entity*> found;
        for (ref member : members) {
            auto* object = link<ug_entity>(member);
            if (object && !object->is_read && object->type != -1) part->load_objects(object->type);
            found.push_back(object);
        }
        return found;
    });
}

UG_ITERATOR* ug_group::GetDisplayableSubgroups() {
    return subgroups_.get_if_possible(*part, [&] {
        std::vector<ug_group*> found;
        for (ref member : members)
            if (auto* group = link<ug_group>(member); group && group->displayable) found.push_back(group);
        return found;
    });
}

std::uint8_t ug_group::IsTopLevel() {
    return guarded_answer([&]() -> std::uint8_t { return when_active(part->related(relation::group, *this).empty()); });
}

void connect_groups(ug_part& part) {
    for (ug_group* group : part.read_objects<ug_group>({"GROUP"}))
        for (ref member : group->members)
            if (const auto* object = group->link<ug_entity>(member)) part.relate(relation::group, *object, *group);
}

}  // namespace voran

UG_GROUP* UG_GROUP::cast(UG_ENTITY* entity) { return voran::cast_active<UG_GROUP>(entity); }
