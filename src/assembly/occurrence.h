#pragma once

#include "assembly/component.h"
#include "assembly/shown_values.h"

namespace voran {

struct occurrence_kind;

// An object of a component's part, as the assembly shows it there. Its geometry stays in the space of that part.
struct ug_occurrence : ug_entity_details {
    ug_occurrence(ug_component& component, ug_entity_details& original);
    void read(record&) override {}

    ug_component& component;
    ug_entity_details& original;
    const ug_entity_occurrence* const change;  // null when the assembly changes nothing about it
    std::uint16_t translucency;
    bool has_own_colour;
    const occurrence_kind* kind = nullptr;

    // Its own attributes hide those of the original with the same title.
    attribute_list stored_attributes() const override;
    attribute_list attributes_from(int source) const override;

    const char* GetName() override;
    std::uint16_t GetBodyDisplayValue() override { return when_active(translucency); }
    bool IsColorOverridden() override { return when_active(has_own_colour); }
    std::uint16_t GetViewDisplayFlag() override { return original.GetViewDisplayFlag(); }
    bool IsSketchCurve() override { return original.IsSketchCurve(); }
    VORAN_ERROR GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) override {
        return original.GetSketchCurveFlags(mode, flag);
    }
    std::uint8_t GetCurveModeFlag() override { return original.GetCurveModeFlag(); }
    std::uint8_t GetSketchMemberFlag() override { return original.GetSketchMemberFlag(); }
    // The table of kinds (api/occurrence_kinds.cpp) tells which occurrences have features.
    VORAN_ERROR GetOwningFeatures(UG_FEATURES*& table) override;
    VORAN_ERROR GetFeatures(UG_FEATURE_ITERATOR*& list) override;
};

// Tells the components of an assembly what it changes about their objects.
void link_occurrences(ug_part& part);
// Null when it changes nothing about an object.
const ug_entity_occurrence* find_change(const ug_component& component, const ug_entity_details& object);
std::unordered_set<std::string_view> titles_of_attributes(const ug_entity_details& object);

// The objects of a UG_TYPE in the reference set that a component shows, and those of them that are still shown by the component.
// Both load its part.
std::vector<ug_entity_details*> members_shown(const ug_component& component, std::int32_t type);
std::vector<ug_entity_details*> shown_objects(const ug_component& component, std::int32_t type);
// Made once. Null for an object of a kind that components don't show: api/occurrence_kinds.cpp has them all.
ug_occurrence* occurrence_in(ug_component& component, ug_entity_details& original);

}  // namespace voran
