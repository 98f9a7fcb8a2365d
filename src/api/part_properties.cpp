/*
 * Collects what a loaded part tells about itself and answers the API from it. read_objects finds
 * the stored records, and the part_properties constructor turns them into palette, fonts,
 * settings, layout, layer categories and visible layers. The layout and display objects are built
 * from the same records and keep pointers into the part. Settings have to be ready before the
 * visible layers, which fall back on them.
 */
#include "api/part_properties.h"

#include "api/part.h"

#include <algorithm>
#include <cstring>

namespace voran {
namespace {

// The result follows the order of `classes`, then the order in the store; callers depend on this
// when they take the front or back. Objects of another type and objects that were not read are
// skipped. The pointers do not own anything.
template <class T> std::vector<T*> read_objects(ug_part& part, std::initializer_list<std::string_view> classes) {
    std::vector<T*> found;
    for (std::string_view name : classes)
        for (const auto& object : part.store(store_kind::model)->objects_of(name))
            if (T* wanted = dynamic_cast<T*>(object.get()); wanted && wanted->is_read) found.push_back(wanted);
    return found;
}

std::vector<ug_part_table*> tables_of(ug_part& part) {
    return read_objects<ug_part_table>(part, {"RM_entity", "COLOR_table", "LAYER_category", "UGFONT_table"});
}

// A full palette is followed by the colour of objects that have none.
std::vector<UG_COLOR*> palette_of(ug_part& part) {
    constexpr std::size_t full = 217;
    std::vector<UG_COLOR*> palette;
    for (ug_part_table* table : tables_of(part)) {
        // The extra colour makes 218, so a second call finds no full palette and appends nothing.
        // It is added before the loop below takes addresses, since growing the list could move its
        // elements.
        if (table->colours.size() == full) table->colours.emplace_back(*table, vec3{0, 1, 0}, "VORAN Default", full);
        for (ug_color& colour : table->colours) palette.push_back(&colour);
    }
    return palette;
}

std::vector<text_font> fonts_of(ug_part& part) {
    std::vector<text_font> fonts;
    for (const ug_part_table* table : tables_of(part)) fonts.insert(fonts.end(), table->fonts.begin(), table->fonts.end());
    return fonts;
}

}  // namespace

// Layer numbers are the positions in the set, and position 0 is no layer. With positions 1 and 5
// set the list is {1, 5}, ascending because the loop runs upwards.
template <class Interface> layer_answers<Interface>::layer_answers(const ug_entity& owner, const layer_set& set) : owner(&owner) {
    for (std::uint32_t layer = 1; layer < set.size(); layer++)
        if (set[layer]) layers.push_back(layer);
}

// --- single values

// The subtype of a parameter record and the length of its list tell what it holds.
part_settings::part_settings(ug_part& part) {
    // A later record overwrites what an earlier one gave, so the order of these class names
    // matters. A value that no record gives keeps its default from the header.
    for (const ug_parameter* p : read_objects<ug_parameter>(
             part, {"LAYER_parameter", "ES_base_parameter", "ACOM_parameter", "SOLID_parameter", "Solid::Parameter"})) {
        const std::vector<std::int32_t>& values = p->integers;
        std::size_t count = values.size();
        // The exact length guards the fixed positions: integers 0 to 8 give the selectable layers
        // and 17 to 25 the visible ones.
        if (p->subtype == 22 && count == 51) {
            selectable = layers_of(std::span(values).first(9));
            visible = layers_of(std::span(values).subspan(17, 9));
        } else if (p->subtype == 20 && (count == 90 || count == 93)) {
            work_layer = static_cast<std::uint32_t>(values[50]);
            flag = values[47] != 0;
        } else if (p->subtype == 13) {
            // The two lists are tested apart, so a record may give the density unit, the three
            // real values, or both.
            if (count == 2) density_unit = static_cast<std::uint32_t>(values[1]);
            if (p->reals.size() == 3) density = p->reals[0], distance_tolerance = p->reals[1], angle_tolerance = p->reals[2];
        }
    }
    // Which flag means what changed with NX 7.5.
    for (const ug_grid* grid : read_objects<ug_grid>(part, {"SKELETON_PlaneGrid", "SKELETON_grid_modeling"})) {
        const auto& f = grid->flags;
        bool is_new = part.version() >= 28;
        // Values only move away from their defaults, so one grid is enough to change them for the
        // part. Flags {1, 0, 0, 0} give grid_value 0 in version 27; in version 28 they leave it at
        // 1 and set second_grid_flag instead.
        if ((is_new ? f[2] : f[0]) == 1 || (part.version() < 26 && f[3] == 0)) grid_value = 0;
        if ((is_new ? grid->flag : f[1]) == 1) first_grid_flag = 1;
        if ((is_new ? f[0] : f[2]) == 1) second_grid_flag = 1;
    }
}

// --- the layout

namespace {

// Null when the link leads nowhere or to something that is no view; callers filter these out.
ug_entity_details* view_of(const ug_entity& owner, ref view) {
    auto* found = owner.link<ug_entity_details>(view);
    return found && found->type == UG_TYPE_VIEW ? found : nullptr;
}

}  // namespace

// When the user put another view in the place of the work view, only the cache knows it.
ug_layout::ug_layout(ug_part& part) : part(part) {
    auto roots = read_objects<ug_display_root>(part, {"DISPLAY_root"});
    // The last display root counts when there are several, as in the display properties below.
    const auto* stored = roots.empty() ? nullptr : roots.back()->link<ug_layout_base>(roots.back()->layout);
    if (!stored) return;
    name = stored->name;
    work_view = view_of(*stored, stored->work_view);
    ug_entity_details* replaced = work_view;
    // Each cache that can be resolved overrides the one before, so the last one decides.
    for (ref cache : stored->caches)
        if (const auto* shown = stored->link<ug_layout_cache>(cache)) work_view = view_of(*shown, shown->view);
    for (const auto& shown : stored->views)
        if (auto* view = view_of(*stored, shown.view)) views.push_back(view);
    // Puts the work view in the place of the one it replaced: {A, B} with B replaced by C becomes
    // {A, C}. A work view already in the list changes nothing, which avoids a duplicate.
    if (work_view && std::ranges::find(views, work_view) == views.end()) std::ranges::replace(views, replaced, work_view);
}

VORAN_ERROR ug_layout::GetWorkView(UG_ENTITY** view) {
    *view = part.when_active(model_view());
    // VORAN_OK can come with a null view, when there is no work view or a drawing is shown.
    return part.check_document_active();
}

VORAN_ERROR ug_layout::GetView(std::int32_t index, UG_ENTITY** view) {
    *view = nullptr;
    // The document is checked before the index, so its error wins when both are wrong. The result
    // is already null by then.
    if (VORAN_ERROR error = part.check_document_active(); error != VORAN_OK) return error;
    if (index < 0 || static_cast<std::size_t>(index) >= views.size()) return VORAN_INVALID_PARAMETER;
    *view = views[static_cast<std::size_t>(index)];
    return VORAN_OK;
}

const char* ug_layout::GetViewName(std::int32_t index) {
    UG_ENTITY* view;
    // `view` only serves the call; the name is read from the list once GetView has accepted the
    // index.
    return GetView(index, &view) == VORAN_OK ? views[static_cast<std::size_t>(index)]->name.c_str() : nullptr;
}

const char* ug_layout::GetWorkViewName() { return part.when_active(work_view ? work_view->name.c_str() : nullptr); }
const char* ug_layout::GetName() { return part.when_active(name.empty() ? nullptr : name.c_str()); }
std::uint32_t ug_layout::GetViewCount() {
    return part.when_active(name.empty() || shows_drawing() ? 0 : static_cast<std::uint32_t>(views.size()));
}

// --- how the part is shown

ug_display_properties::ug_display_properties(ug_part& part, const part_settings& settings, ug_layout& layout,
                                             const ug_color* first_colour)
    : part(part), settings(settings), layout(layout) {
    std::memset(&background, 0xFF, sizeof background);
    auto roots = read_objects<ug_display_root>(part, {"DISPLAY_root"});
    // The order of the tests matters: `roots.back()` may only be used once the list is known not
    // to be empty. A return here leaves the bytes at 0xFF.
    if (roots.empty() || roots.back()->background.kinds[0] == -1 || !first_colour) return;
    const auto& stored = roots.back()->background;
    for (std::size_t i = 0; i < 2; i++) {
        auto& shown = background.backgrounds[i];
        shown.kind = static_cast<std::uint32_t>(stored.kinds[i]);
        for (std::size_t j = 0; j < 3; j++) {
            // The stored numbers are scaled by 255, so 1.0 becomes 255, while the palette colour
            // is taken as it stands. For i = 1 and j = 2 the entries are 8 here and 11 in the next
            // line.
            shown.color[j] = shown.kind == 0 ? first_colour->rgb[j] : stored.colours[6 * i + j] * 255;
            shown.second[j] = shown.kind == 0 ? -1 : stored.colours[6 * i + 3 + j] * 255;
        }
    }
}

std::uint32_t ug_display_properties::GetPartUnits() {
    // Gives 1 for inches and 0 otherwise; UINT32_MAX is handed over as a value that neither can be
    // mistaken for.
    return part.when_active<std::uint32_t>(part.file().header().is_in_inches(), UINT32_MAX);
}
const char* ug_display_properties::GetWorkViewMode() {
    return part.when_active<const char*>(layout.shows_drawing() ? "View Dependent" : "Model");
}
const char* ug_display_properties::GetDependentViewName() {
    return part.when_active(layout.shows_drawing() ? layout.work_view->name.c_str() : "Not Available");
}
VORAN_ERROR ug_display_properties::GetWorkView(UG_ENTITY** view) {
    VORAN_ERROR error = layout.GetWorkView(view);
    // A missing view becomes an error here, so VORAN_OK from this method means that `view` was
    // filled.
    return error == VORAN_OK && !*view ? VORAN_VERSION_NOT_SUPPORTED : error;
}
std::uint32_t ug_display_properties::GetBaseParameterValue() { return part.when_active(settings.work_layer); }
double ug_display_properties::GetDisplayScale() { return part.when_active(1.0); }
std::uint32_t ug_display_properties::GetGridValue() { return part.when_active(settings.grid_value, UINT32_MAX); }
std::uint8_t ug_display_properties::GetFirstGridFlag() { return part.when_active(settings.first_grid_flag); }
std::uint8_t ug_display_properties::GetSecondGridFlag() { return part.when_active(settings.second_grid_flag); }
std::uint32_t ug_display_properties::GetLayoutValue() { return part.when_active(0u, UINT32_MAX); }
VORAN_ERROR ug_display_properties::GetBackground(UG_DISPLAY_BACKGROUND* to) {
    // On an error `to` is left untouched.
    if (VORAN_ERROR error = part.check_document_active(); error != VORAN_OK) return error;
    *to = background;
    return VORAN_OK;
}

// --- all of them

part_properties::part_properties(ug_part& part)
    : palette(palette_of(part)),
      fonts(fonts_of(part)),
      settings(part),
      layout(part),
      display(part, settings, layout, palette.empty() ? nullptr : static_cast<const ug_color*>(palette.front())),
      history(part),
      file(part, history) {
    // Only tables with layers may become categories, because the constructor of ug_layer_category
    // dereferences them.
    for (const ug_part_table* table : tables_of(part))
        if (table->layers) layer_categories.emplace_back(*table);
    for (const ug_view_cache* cache : read_objects<ug_view_cache>(part, {"LAYOUT_view_cache"})) {
        const ug_entity_details* view = view_of(*cache, cache->view);
        layer_set layers = layers_of(cache->visible_layers);
        // The name is the key, so a view without one is skipped and a later record for the same
        // name replaces the earlier. A record without any layer set falls back on the part's
        // visible layers.
        if (view && !view->name.empty())
            visible_layers.insert_or_assign(view->name, ug_visible_layers(*view, layers.any() ? layers : settings.visible));
    }
    // Without such a record `attributes` stays null and the box keeps its initial value, so
    // anything added to this constructor that does not need the record belongs above the return.
    auto records = read_objects<ug_part_attribute>(part, {"ES_part_attribute"});
    if (records.empty()) return;
    attributes = records.front();
    box.values = attributes->box;
}

}  // namespace voran
