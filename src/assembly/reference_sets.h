#pragma once

#include "object/entity_details.h"
#include "voran/components.h"

namespace voran {

struct ug_instance;

// What an assembly shows of this part: some of its objects, and some of its instances.
struct ug_reference_set final : ug_entity_details, UG_REFERENCE_SET {
    ug_reference_set() = default;
    // "Entire Part", which every part has without storing it
    explicit ug_reference_set(ug_part& owner);

    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_record(record& in, std::string_view kind) override;
    attribute_list attributes_from(int source) const override;

    bool is_entire_part() const { return !store; }
    std::vector<ug_entity_details*> objects_of_type(std::int32_t type) const;

    struct shown_instance {
        std::int32_t tag;
        std::string reference_set;  // of the part that the instance places; empty when it decides itself
    };
    std::vector<shown_instance> instances;

    VORAN_ERROR GetMembers(std::uint32_t type, UG_ITERATOR** list) override;
    const char* GetName() override { return ug_entity_details::GetName(); }
    UG_ITERATOR* GetInstances() override;
    UG_ITERATOR* GetComponents() override;

private:
    std::vector<ug_instance*> find_instances(bool by_tag) const;
    UG_ITERATOR* list_instances(std::uint32_t type, bool by_tag) const;
    UG_ITERATOR* list_by_tag(std::uint32_t type) const;

    std::vector<ref> members_;  // up to NX 5
    std::array<ref, 3> contents_;
};

// Since NX 6 the objects of a set stand in lists of their own.
struct ug_reference_set_contents final : ug_entity {
    std::vector<ref> members;

    void read(record& in) override { in.read<"[r]'members'">(members); }
};

}  // namespace voran
