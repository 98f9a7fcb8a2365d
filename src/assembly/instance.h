#pragma once

#include "object/entity_details.h"
#include "object/matrix.h"
#include "part/placed_part.h"
#include "voran/components.h"

#include <atomic>

namespace voran {

struct ug_component;
struct ug_reference_set;

// How a part places another one. Components inside of a sub-assembly have their instance in the file of that sub-assembly.
struct ug_instance final : ug_entity_details, UG_INSTANCE {
    void read(record& in) override;
    attribute_list attributes_from(int source) const override;  // in component_attributes.cpp

    ug_matrix4X4 transform;
    ref part_link, family_member;
    std::string part_id;  // of the part that was placed: the one in the header of its file
    std::string reference_set;
    bool flag = false;

    // Known when the components are
    std::string_view file;  // without its folder
    const wchar_t* file_for_host = nullptr;
    ug_component* component = nullptr;  // in the tree of this part
    // The reference set of the placed part in the one that listed the instance last; null when the instance decides.
    std::atomic<const std::string*> reference_set_in_list = nullptr;
    bool has_own_colour = false;
    // Another one when components arrive. Others may go on reading the one of before.
    const placed_part& placed() const { return *placed_; }
    void place(const placed_part& found);

    bool IsColorOverridden() override { return when_active(has_own_colour); }

    const wchar_t* GetPartPath() override { return when_active(file_for_host); }
    UG_PART* GetPart() override;
    UG_PART* GetOwningPart() override;
    UG_MATRIX4X4* GetTransform() override { return when_active<UG_MATRIX4X4*>(&transform); }
    UG_REFERENCE_SET* GetReferenceSet() override;
    UG_COMPONENT* GetComponent() override;
    VORAN_ERROR GetLoadStatus() override;
    std::uint8_t GetFlag() override { return when_active(flag); }
    void GetFamilyMemberData(UG_FAMILY_MEMBER_DATA& data) override;
    UG_ENTITY* GetEntity() override { return this; }

private:
    static constexpr placed_part no_part{};
    std::atomic<const placed_part*> placed_ = &no_part;
};

// Gives components inside of a sub-assembly another place than the file of that sub-assembly.
struct ug_instance_override final : ug_entity_details {
    void read(record& in) override;
    bool include_in_type_index() const override { return false; }

    ug_matrix4X4 transform;
    std::vector<std::uint32_t> instances;  // their tags
};

// The reference set that a part shows when an assembly has stored `saved`. Those that the host wants come first.
ug_reference_set& choose_reference_set(const ug_part& part, const std::string& saved);

// In files the last number of a placement divides the position: it is 1/25.4 for a part in inches in an assembly in millimetres.
void divide_position(ug_matrix4X4& placement);

// Test builds of NX 5 order some fields in ways of their own: 23 and 24 do so for "NX 5.0.0.23" and "NX 5.0.0.24", 22 for all
// before them that differ, 0 for releases.
int test_build(const ug_part& part);

}  // namespace voran
