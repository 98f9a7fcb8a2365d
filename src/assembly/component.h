#pragma once

#include "assembly/instance.h"
#include "part/mass_properties.h"
#include "voran/part_properties.h"

#include <map>
#include <unordered_map>
#include <unordered_set>

namespace voran {

struct ug_entity_occurrence;
struct ug_promotion;

// The file behind components of an assembly, and what the assembly keeps of its part.
struct ug_part_reference final : ug_entity_details {
    void read(record& in) override { in.read<"H S D 32+:2s r'part file'">(file); }
    void take_record(record& in, std::string_view kind) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    bool include_in_type_index() const override { return false; }

    ref file;
    std::string order;  // ids of the components below, behind two words: "a/b/30/10/20"
    std::optional<UG_MASS_PROPERTIES> mass;
};

struct ug_mod_info final : UG_MOD_INFO {
    explicit ug_mod_info(const ug_entity& owner) : owner(owner) {}
    std::uint32_t GetValue() override { return owner.when_active(value); }

    const ug_entity& owner;
    std::uint32_t value = 0;
};

// Where a component stands in the tree, and what it shows there.
struct component_place {
    placed_part placed;
    bool is_excluded = false;         // by a reference set or the load options
    ug_instance* instance = nullptr;  // in the part of the component above
    std::string reference_set;
    ug_matrix4X4 transform;  // from its part to the root of the tree, in the unit of the root's part
    ug_component* parent = nullptr;
    std::vector<ug_component*> children, children_by_id;
    int level = 0;                     // below the root
    bool is_ordered = false;           // a user ordered its children
    std::uint32_t order_position = 0;  // among those that a user ordered, from 1 on
};

// One use of a part, at any depth. An assembly stores all of them; the one without a parent stands for the file itself.
struct ug_component final : ug_entity_details, UG_COMPONENT {
    ug_component() = default;
    ug_component(const ug_component&) = delete;

    void read(record& in) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    void take_record(record& in, std::string_view kind) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    attribute_list attributes_from(int source) const override;  // in component_attributes.cpp

    // --- as stored
    struct {
        ref first_child, next_sibling, parent, instance, part, instance_override;
    } links;
    std::int32_t saved = 0;     // the newest save of its part that the assembly has seen, in seconds since 1970
    bool has_own_name = false;  // else it is called like its instance
    bool has_own_colour = false, has_own_layer = false, has_own_translucency = false;
    std::uint16_t translucency = 0;  // in percent
    bool is_optional = false, flag = false;
    std::uint32_t quantity_kind = 0, count = 0;  // as in UG_QUANTITY
    ug_mod_info modification{*this};
    std::optional<UG_MASS_PROPERTIES> mass;

    // --- its place in the tree
    std::string_view file;  // of its part, without the folder
    std::int32_t id = -1;   // tag of its instance
    // When components arrive later, the tree is built again, of drafts. Until they take their place, and also behind, others may read
    // the places of before.
    component_place first_place, *draft = &first_place;
    component_place& place() const { return *place_; }
    void settle() { place_ = draft; }

    const std::string& shown_name() const;
    const ug_component& root() const;
    std::vector<std::uint32_t> path() const;                  // its id, that of its parent, and so on; the root has none
    ug_component* find(std::span<const std::uint32_t> path);  // below this component; itself for an empty path
    VORAN_ERROR load_status() const;
    ug_part* shown_part() const;  // loaded; null when the host does not get it

    // --- what it shows of its part, see occurrence.h
    // How the assembly changes single objects, by their tags; true stands for objects of the assembly itself.
    std::map<std::pair<bool, std::int32_t>, const ug_entity_occurrence*> changes;
    std::vector<const ug_promotion*> promotions;  // of its bodies
    // What a host has asked for, by the objects of the part
    std::unordered_map<const ug_entity_details*, std::unique_ptr<ug_entity_details>> occurrences;

    const char* GetName() override { return when_active(shown_name().empty() ? nullptr : shown_name().c_str()); }
    std::uint16_t GetBodyDisplayValue() override { return when_active(translucency); }
    bool IsColorOverridden() override { return when_active(has_own_colour); }

    VORAN_ERROR GetEntities(std::uint32_t type, UG_ITERATOR** list) override;
    UG_MATRIX4X4* GetTransform() override { return when_active<UG_MATRIX4X4*>(&place().transform); }
    UG_ITERATOR* GetChildren() override { return list_children(false); }
    UG_ITERATOR* GetSortedChildren() override { return list_children(true); }
    const wchar_t* GetPartFileName() override;
    UG_PART* GetPart() override;
    UG_COMPONENT* GetParent() override { return when_active<UG_COMPONENT*>(place().parent); }
    const char* GetReferenceSetName() override;
    UG_MOD_INFO* GetModInfo() override { return when_active<UG_MOD_INFO*>(&modification); }
    VORAN_ERROR GetLoadStatus() override;
    std::uint8_t GetFlag() override { return when_active(flag); }
    void GetQuantity(UG_QUANTITY& quantity) override;
    UG_INSTANCE* GetInstance() override { return when_active<UG_INSTANCE*>(place().instance); }
    UG_COMPONENT* FindSubComponent(UG_COMPONENT* assembly) override;
    UG_ENTITY* GetEntity() override { return this; }
    VORAN_ERROR GetMassProperties(UG_MASS_PROPERTIES& properties) override;
    VORAN_ERROR GetPathIds(UG_PATH_IDS& path) override;

private:
    UG_ITERATOR* list_children(bool by_id);

    std::atomic<component_place*> place_ = &first_place;
};

}  // namespace voran
