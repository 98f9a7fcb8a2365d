#pragma once

#include "object/matrix.h"
#include "part/expression.h"
#include "part/model_objects.h"
#include "part/part_history.h"
#include "part/part_tables.h"
#include "part/settings.h"

#include <algorithm>
#include <deque>
#include <map>

namespace voran {

template <class Interface> struct layer_answers : Interface {
    layer_answers(const ug_entity& owner, const layer_set& layers);

    std::uint32_t GetLayerCount() override { return owner->when_active(static_cast<std::uint32_t>(layers.size())); }
    const std::uint32_t* GetLayers() override { return owner->when_active(layers.empty() ? nullptr : layers.data()); }

    const ug_entity* owner;
    std::vector<std::uint32_t> layers;  // in ascending order
};

struct ug_layer_category final : layer_answers<UG_LAYER_CATEGORY> {
    explicit ug_layer_category(const ug_part_table& table) : layer_answers(table, *table.layers), table(table) {}

    const char* GetName() override { return table.when_active(table.name.c_str()); }
    const char* GetDescription() override { return table.when_active(table.description.c_str()); }

    const ug_part_table& table;
};

struct ug_visible_layers final : layer_answers<UG_VISIBLE_LAYERS_IN_VIEW> {
    using layer_answers::layer_answers;
};

struct ug_default_settings final : UG_DEFAULT_SETTINGS {
    ug_default_settings(const ug_entity& owner, const ug_rm_part::setting& setting) : owner(owner), setting(setting) {}

    std::uint32_t GetColor() override { return owner.when_active(static_cast<std::uint32_t>(setting.colour)); }
    std::uint32_t GetFont() override { return owner.when_active(setting.line()); }
    std::uint32_t GetWidth() override { return owner.when_active(static_cast<std::uint32_t>(setting.width)); }

    const ug_entity& owner;
    const ug_rm_part::setting setting;
};

struct ug_part_text final : UG_PART_ATTRIBUTES {
    explicit ug_part_text(const ug_attr& attribute)
        : owner(*attribute.owner), title(title_of(attribute).data()), value(attribute.text ? attribute.text->c_str() : "") {}

    const char* GetTitle() override { return owner.when_active(title); }
    const char* GetValue() override { return owner.when_active(value); }

    const ug_entity& owner;
    const char *title, *value;  // texts of the attribute
};

struct ug_expressions final : UG_EXPRESSIONS {
    explicit ug_expressions(ug_part& part);

    std::int32_t GetCount() override;
    const UG_EXPRESSION* GetExpression(std::int32_t index) override;

    const ug_part& part;
    std::vector<UG_EXPRESSION> list;
};

// Single values, which stand in lists of several records.
struct part_settings {
    explicit part_settings(ug_part& part);

    layer_set selectable, visible;
    std::uint32_t work_layer = 1;
    std::uint8_t flag = 0;
    double distance_tolerance = 0, angle_tolerance = 0, density = 0;
    std::uint32_t density_unit = 4;
    std::uint32_t grid_value = 1;
    std::uint8_t first_grid_flag = 0, second_grid_flag = 0;
};

// What a part answers about itself, beside its objects. Made when the part is loaded.
struct part_properties {
    explicit part_properties(ug_part& part);

    // Null when none are stored.
    const stored_mass_properties* mass() const {
        return attribute_record && attribute_record->mass ? &*attribute_record->mass : nullptr;
    }

    // What new objects of a type get; null when nothing is stored.
    ug_default_settings* settings_of(std::int32_t type);
    // Does an object have another colour than new ones of its type?
    bool has_other_colour(std::int32_t type, std::int32_t colour) {
        const ug_default_settings* usual = settings_of(type);
        return usual && usual->setting.colour != colour;
    }

    std::vector<UG_COLOR*> palette;
    std::vector<text_font> fonts;
    std::deque<ug_layer_category> layer_categories;
    std::map<std::string, ug_visible_layers, std::less<>> visible_layers;  // by the name of a view
    std::map<std::int32_t, ug_default_settings> type_settings;             // 0 for all other types
    part_settings settings;
    ug_save_history history;
    ug_file_properties file;

    const ug_part_attribute* attribute_record = nullptr;
    attribute_list attributes;       // that have a title
    std::deque<ug_part_text> texts;  // and those of them that are texts
    std::vector<UG_PART_ATTRIBUTES*> text_list;
    ug_matrix4X4 box;
};

}  // namespace voran
