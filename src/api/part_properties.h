/*
 * Holds the answers of a part that do not belong to one of its objects. part_properties owns the
 * lists and the answering objects, and several of these refer to one another: the display uses the
 * settings and the layout, and the file properties use the history. That makes the order of its
 * members, and their fixed addresses, part of the design. layer_answers gives two interfaces the
 * same way to list layers.
 */
#pragma once

#include "api/part_history.h"
#include "material/part_tables.h"
#include "material/settings.h"
#include "object/matrix.h"

#include <deque>
#include <map>

namespace voran {

template <class Interface> struct layer_answers : Interface {
    layer_answers(const ug_entity& owner, const layer_set& layers);

    std::uint32_t GetLayerCount() override { return owner->when_active(static_cast<std::uint32_t>(layers.size())); }
    // An empty list gives null. Otherwise the pointer leads into `layers` and holds until this
    // object is assigned or destroyed.
    const std::uint32_t* GetLayers() override { return owner->when_active(layers.empty() ? nullptr : layers.data()); }

    // A pointer and not a reference, because visible_layers uses insert_or_assign and a reference
    // member would make the type unassignable.
    const ug_entity* owner;
    std::vector<std::uint32_t> layers;  // in ascending order
};

struct ug_layer_category final : layer_answers<UG_LAYER_CATEGORY> {
    // `table.layers` must not be null. In the initialisers `table` means the parameter, so the
    // base never sees the member before it is set.
    explicit ug_layer_category(const ug_part_table& table) : layer_answers(table, *table.layers), table(table) {}

    const char* GetName() override { return table.when_active(table.name.c_str()); }
    const char* GetDescription() override { return table.when_active(table.description.c_str()); }

    const ug_part_table& table;
};

struct ug_visible_layers final : layer_answers<UG_VISIBLE_LAYERS_IN_VIEW> {
    using layer_answers::layer_answers;
};

// Single values, which stand in lists of several records.
struct part_settings {
    explicit part_settings(ug_part& part);

    // The position of a bit is the number of its layer.
    layer_set selectable, visible;
    // The initial values here and below are the answers for a part whose records do not give them.
    std::uint32_t work_layer = 1;
    std::uint8_t flag = 0;
    double distance_tolerance = 0, angle_tolerance = 0, density = 0;
    std::uint32_t density_unit = 4;
    std::uint32_t grid_value = 1;
    std::uint8_t first_grid_flag = 0, second_grid_flag = 0;
};

// The views that were shown together when the part was saved.
struct ug_layout final : UG_LAYOUT {
    explicit ug_layout(ug_part& part);

    // A drawing is shown by a view of its own.
    bool shows_drawing() const { return work_view && work_view->subtype == 10; }
    // Null also when there is no work view at all, so null alone does not prove that a drawing is
    // shown.
    ug_entity_details* model_view() const { return shows_drawing() ? nullptr : work_view; }

    VORAN_ERROR GetWorkView(UG_ENTITY** view) override;
    const char* GetWorkViewName() override;
    const char* GetName() override;
    std::uint32_t GetViewCount() override;
    VORAN_ERROR GetView(std::int32_t index, UG_ENTITY** view) override;
    const char* GetViewName(std::int32_t index) override;

    const ug_part& part;
    std::string name;
    ug_entity_details* work_view = nullptr;
    std::vector<ug_entity_details*> views;
};

struct ug_display_properties final : UG_PART_DISPLAYPROPERTIES {
    ug_display_properties(ug_part& part, const part_settings& settings, ug_layout& layout, const ug_color* first_colour);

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
    // Refers to the settings next to it in part_properties, as `layout` does. A copied or moved
    // part_properties would still refer to the members of the old one.
    const part_settings& settings;
    ug_layout& layout;
    UG_DISPLAY_BACKGROUND background;
};

// What a part answers about itself, beside its objects. Made when the part is loaded.
struct part_properties {
    explicit part_properties(ug_part& part);

    // Members are initialised in the order they are declared: the display needs palette, settings
    // and layout before it, and the file properties need the history.
    std::vector<UG_COLOR*> palette;
    std::vector<text_font> fonts;
    // A deque, as growing at the end leaves the addresses of the categories unchanged.
    std::deque<ug_layer_category> layer_categories;
    // The transparent comparison lets a view be looked up by a string_view without making a
    // string.
    std::map<std::string, ug_visible_layers, std::less<>> visible_layers;  // by the name of a view
    part_settings settings;
    ug_layout layout;
    ug_display_properties display;
    ug_save_history history;
    ug_file_properties file;
    const ug_part_attribute* attributes = nullptr;
    ug_matrix4X4 box;
};

}  // namespace voran
