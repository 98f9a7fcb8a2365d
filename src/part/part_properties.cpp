/*
 * Gathers what a host may ask about a part as a whole: its palette, layers, fonts, expressions,
 * settings and attributes. The constructors do the work, reading objects of given classes from the
 * part's stores and sorting out what differs between versions; the questions afterwards only look
 * things up. Much of the result points into the part's own objects rather than copying them, so it
 * can't outlive the part.
 */
#include "part/part_properties.h"

#include "part/part.h"

namespace voran {
namespace {

std::vector<ug_part_table*> tables_of(ug_part& part) {
    return part.read_objects<ug_part_table>({"RM_entity", "COLOR_table", "LAYER_category", "UGFONT_table"});
}

// A full palette is followed by the colour of objects that have none.
std::vector<UG_COLOR*> palette_of(ug_part& part) {
    constexpr std::size_t number_of_default = 217;
    // The default colour follows the last regular one, so it has index 16 before version 17 and
    // index 217 from then on. Its number is 217 in both cases.
    const std::size_t full = part.version() < 17 ? 16 : number_of_default;
    std::vector<UG_COLOR*> palette;
    for (ug_part_table* table : tables_of(part)) {
        // Appending makes the table one larger than full, so another run over it adds nothing. It
        // has to come before the pointers are taken, as growing the vector may move the colours.
        if (table->colours.size() == full) table->colours.emplace_back(*table, vec3{0, 1, 0}, "VORAN Default", number_of_default);
        for (ug_color& colour : table->colours) palette.push_back(&colour);
    }
    // Further tables may add more colours; what lies beyond the default colour is dropped.
    if (palette.size() > full) palette.resize(full + 1);
    return palette;
}

}  // namespace

template <class Interface> layer_answers<Interface>::layer_answers(const ug_entity& owner, const layer_set& set) : owner(&owner) {
    // Starts at 1, so bit 0 of the set is never reported as a layer.
    for (std::uint32_t layer = 1; layer < set.size(); layer++)
        if (set[layer]) layers.push_back(layer);
}

ug_expressions::ug_expressions(ug_part& part) : part(part) {
    for (ug_expression* expression : part.read_objects<ug_expression>(
             {"EXP_expression", "EXP_string", "ExpKf::ExpBoolean", "ExpKf::ExpInteger", "ExpKf::ExpPoint", "ExpKf::ExpVector"},
             store_kind::expressions))
        if (expression->is_named()) list.push_back(expression->to_host());
}

std::int32_t ug_expressions::GetCount() { return part.when_active(static_cast<std::int32_t>(list.size())); }

const UG_EXPRESSION* ug_expressions::GetExpression(std::int32_t index) {
    // The sign is tested before the cast, which would turn -1 into a huge index. The pointer leads
    // into the list, so the list must not change once hosts can ask.
    return part.when_active(index >= 0 && static_cast<std::size_t>(index) < list.size() ? &list[static_cast<std::size_t>(index)]
                                                                                        : nullptr);
}

// The subtype of a parameter record tells what its lists hold.
part_settings::part_settings(ug_part& part) {
    // Works in one direction only: a record can clear the value or set a flag, but no later record
    // undoes that.
    auto take_grid = [&](bool clears_value, bool sets_first, bool sets_second) {
        if (clears_value) grid_value = 0;
        if (sets_first) first_grid_flag = 1;
        if (sets_second) second_grid_flag = 1;
    };
    for (const ug_parameter* p : part.read_objects<ug_parameter>(
             {"LAYER_parameter", "ES_base_parameter", "ACOM_parameter", "SOLID_parameter", "Solid::Parameter"})) {
        const std::vector<std::int32_t>& values = p->integers;
        // The second span covers the values 17 to 25, so at least 26 are needed. When several
        // records of a subtype qualify, the last one wins.
        if (p->subtype == 22 && values.size() > 25) {
            selectable = layers_of(std::span(values).first(9));
            visible = layers_of(std::span(values).subspan(17, 9));
        } else if (p->subtype == 20 && values.size() > 50) {
            work_layer = static_cast<std::uint32_t>(values[50]);
            flag = values[47] != 0;
            // The exact size matters, as the last three values, 90 to 92, are the grid's.
            bool has_grid = part.version() < 19 && values.size() == 93;
            if (has_grid) take_grid(values[90] != 1, values[92] == 1, values[91] == 1);
        } else if (p->subtype == 13) {
            if (values.size() == 2) density_unit = static_cast<std::uint32_t>(values[1]);
            if (p->reals.size() == 3) density = p->reals[0], distance_tolerance = p->reals[1], angle_tolerance = p->reals[2];
        }
    }
    // Which flag means what changed with NX 7.5.
    for (const ug_grid* grid : part.read_objects<ug_grid>({"SKELETON_PlaneGrid", "SKELETON_grid_modeling"})) {
        const auto& f = grid->flags;
        bool is_new = part.version() >= 28;
        // For version 25 with the flags 0, 1, 0, 0 the value is cleared because the fourth is 0,
        // and the second sets the first grid flag. From version 28 on, the first grid flag comes
        // from a field of its own.
        bool clears_value = (is_new ? f[2] : f[0]) == 1 || (part.version() < 26 && f[3] == 0);
        take_grid(clears_value, (is_new ? grid->flag : f[1]) == 1, (is_new ? f[0] : f[2]) == 1);
    }
}

// The file properties read the history while they are built, so the class must declare history
// before file: members are initialised in the order of declaration.
part_properties::part_properties(ug_part& part) : palette(palette_of(part)), settings(part), history(part), file(part, history) {
    for (const ug_part_table* table : tables_of(part)) {
        if (table->layers) layer_categories.emplace_back(*table);
        fonts.insert(fonts.end(), table->fonts.begin(), table->fonts.end());
    }
    constexpr std::size_t most_fonts = 300;  // up to NX 7
    if (part.version() < 28 && fonts.size() > most_fonts) fonts.resize(most_fonts);
    for (const ug_view_cache* cache : part.read_objects<ug_view_cache>({"LAYOUT_view_cache"})) {
        const ug_entity_details* view = view_of(*cache, cache->view);
        // A view without layers of its own shows those of the part's settings. When two caches
        // name the same view, the later one replaces the earlier.
        layer_set layers = layers_of(cache->visible_layers);
        if (view && !view->name.empty())
            visible_layers.insert_or_assign(view->name, ug_visible_layers(*view, layers.any() ? layers : settings.visible));
    }
    if (const auto* record = part.last_object<ug_rm_part>({"RM_part"}))
        for (const auto& [type, setting] : record->settings_by_type()) type_settings.try_emplace(type, *record, setting);
    attribute_record = part.last_object<ug_part_attribute>({"ES_part_attribute"});
    if (!attribute_record) return;
    box.values = attribute_record->box;
    for (const ug_attr& attribute : attribute_record->attributes) {
        if (attribute.kind == UG_ATTRIBUTE_REFERENCE || title_of(attribute).empty()) continue;
        attributes.push_back(&attribute);
        // The list keeps addresses of elements in texts, so texts must not move them when it
        // grows.
        if (attribute.kind == UG_ATTRIBUTE_STRING) text_list.push_back(&texts.emplace_back(attribute));
    }
}

ug_default_settings* part_properties::settings_of(std::int32_t type) {
    auto found = type_settings.find(type);
    // Type 0 stands in for types without an entry; null when that is missing too.
    if (found == type_settings.end()) found = type_settings.find(0);
    return found == type_settings.end() ? nullptr : &found->second;
}

}  // namespace voran
