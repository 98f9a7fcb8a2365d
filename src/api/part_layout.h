/*
 * Declares the objects that answer for a part's saved layout and for the way it is displayed.
 * ug_display_properties forwards the layout's name and the work view's name to the ug_layout it
 * refers to, and asks it whether a drawing is shown.
 */
#pragma once

#include "part/settings.h"
#include "voran/part_properties.h"

namespace voran {

class ug_part;
struct part_properties;
struct part_settings;

// The views that were shown together when the part was saved.
struct ug_layout final : UG_LAYOUT {
    explicit ug_layout(ug_part& part);

    // A drawing is shown by a view of its own.
    bool shows_drawing() const { return work_view && work_view->subtype == 10; }

    VORAN_ERROR GetWorkView(UG_ENTITY** view) override;
    const char* GetWorkViewName() override;
    const char* GetName() override;
    std::uint32_t GetViewCount() override;
    VORAN_ERROR GetView(std::int32_t index, UG_ENTITY** view) override;
    const char* GetViewName(std::int32_t index) override;

    const ug_part& part;
    std::string name;
    // Stays null when the part has no stored layout, so its users test it first.
    ug_entity_details* work_view = nullptr;
    // Not owned here. Views that could not be resolved are left out, so positions may differ from
    // those in the stored layout.
    std::vector<ug_entity_details*> views;
};

struct ug_display_properties final : UG_PART_DISPLAYPROPERTIES {
    ug_display_properties(ug_part& part, const part_properties& properties, ug_layout& layout);

    std::uint32_t GetPartUnits() override;
    const char* GetWorkViewMode() override;
    const char* GetDependentViewName() override;
    const char* GetLayoutName() override { return layout.GetName(); }
    VORAN_ERROR GetWorkView(UG_ENTITY** view) override;
    const char* GetWorkViewName() override { return layout.GetWorkViewName(); }
    std::uint32_t GetBaseParameterValue() override;
    double GetDisplayScale() override;
    std::uint32_t GetGridValue() override;
    std::uint8_t GetFirstGridFlag() override;
    std::uint8_t GetSecondGridFlag() override;
    std::uint32_t GetLayoutValue() override;
    VORAN_ERROR GetBackground(UG_DISPLAY_BACKGROUND* background) override;

    const ug_part& part;
    const part_settings& settings;
    // Like `settings`, a reference: both must outlive this object and stay at the same address.
    ug_layout& layout;
    UG_DISPLAY_BACKGROUND background;
};

}  // namespace voran
