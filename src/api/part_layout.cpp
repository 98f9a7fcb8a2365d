/*
 * Answers questions about the layout and display state that a part was saved with. The ug_layout
 * constructor resolves the stored layout to a name, a work view and a list of views.
 * ug_display_properties holds a reference to that layout, converts the stored background once, and
 * answers later calls from what both constructors kept. Single values go through part.when_active,
 * while error codes come from part.check_document_active.
 */
#include "api/part_layout.h"

#include "drawing/sheets.h"
#include "part/part.h"
#include "part/part_properties.h"

#include <algorithm>
#include <cstring>

namespace voran {

ug_layout::ug_layout(ug_part& part) : part(part) {
    const ug_layout_base* stored = shown_layout(part);
    if (!stored) return;
    name = stored->name;
    work_view = stored->view_in_use();
    ug_entity_details* remembered = view_of(*stored, stored->work_view);
    for (const auto& shown : stored->views)
        if (auto* view = view_of(*stored, shown.view)) views.push_back(view);
    // The list may still hold the remembered view instead of the one in use. With views {A, B}, B
    // remembered and C in use, it becomes {A, C}. The list has no null entries, so a null
    // remembered view replaces nothing.
    if (work_view && std::ranges::find(views, work_view) == views.end()) std::ranges::replace(views, remembered, work_view);
}

// For a drawing the result is null together with the document's status; the display properties
// turn that null into the drawing.
VORAN_ERROR ug_layout::GetWorkView(UG_ENTITY** view) {
    if (!view) return VORAN_INVALID_PARAMETER;
    *view = part.when_active(shows_drawing() ? nullptr : work_view);
    return part.check_document_active();
}

const char* ug_layout::GetWorkViewName() { return part.when_active(work_view ? work_view->name.c_str() : nullptr); }
const char* ug_layout::GetName() { return part.when_active(name.empty() ? nullptr : name.c_str()); }

std::uint32_t ug_layout::GetViewCount() {
    // The condition groups as (no name or a drawing) ? 0 : size, so a drawing counts no views even
    // when the list is filled.
    return part.when_active(name.empty() || shows_drawing() ? 0 : static_cast<std::uint32_t>(views.size()));
}

VORAN_ERROR ug_layout::GetView(std::int32_t index, UG_ENTITY** view) {
    if (!view) return VORAN_INVALID_PARAMETER;
    *view = nullptr;
    if (VORAN_ERROR error = part.check_document_active(); error != VORAN_OK) return error;
    if (index < 0 || static_cast<std::size_t>(index) >= views.size()) return VORAN_INVALID_PARAMETER;
    *view = views[static_cast<std::size_t>(index)];
    return VORAN_OK;
}

const char* ug_layout::GetViewName(std::int32_t index) {
    UG_ENTITY* view;
    // GetView does the checks, so a bad index or a failed document check gives null before the
    // list is indexed.
    return GetView(index, &view) == VORAN_OK ? views[static_cast<std::size_t>(index)]->name.c_str() : nullptr;
}

ug_display_properties::ug_display_properties(ug_part& part, const part_properties& properties, ug_layout& layout)
    : part(part), settings(properties.settings), layout(layout) {
    // Each early return below leaves this 0xFF pattern as the answer for an unknown background.
    std::memset(&background, 0xFF, sizeof background);
    const auto* root = part.last_object<ug_display_root>({"DISPLAY_root"});
    if (!root || properties.palette.empty()) return;
    auto kinds = root->background.kinds;
    if (kinds[0] == -1 && part.version() < 18) kinds = {};  // up to Unigraphics V17 it has the first colour of the palette
    // Older parts had their kinds set to 0 just above, so only parts from version 18 on stop here.
    if (kinds[0] == -1) return;
    const auto& first_colour = static_cast<const ug_color&>(*properties.palette.front());
    for (std::size_t i = 0; i < 2; i++) {
        auto& shown = background.backgrounds[i];
        // Each background takes six numbers, three for each of its two colours. For i = 1 and j =
        // 2 the entries used are 8 and 11 of the whole array.
        const double* stored = &root->background.colours[6 * i];
        shown.kind = static_cast<std::uint32_t>(kinds[i]);
        for (std::size_t j = 0; j < 3; j++) {
            shown.color[j] = shown.kind == 0 ? first_colour.rgb[j] : stored[j] * 255;
            // Kind 0 has a single colour, so the second is marked with -1.
            shown.second[j] = shown.kind == 0 ? -1 : stored[3 + j] * 255;
        }
    }
}

std::uint32_t ug_display_properties::GetPartUnits() {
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
    const auto* shown = dynamic_cast<const ug_view*>(layout.work_view);
    // The layout has answered null for a drawing, so the sheet that its view links to is put in.
    // The error is tested first, because a null `view` was refused by the layout and must not be
    // written through.
    if (error == VORAN_OK && shown && layout.shows_drawing()) *view = shown->link<ug_drawing>(shown->sheet);
    return error == VORAN_OK && !*view ? VORAN_VERSION_NOT_SUPPORTED : error;
}

std::uint32_t ug_display_properties::GetBaseParameterValue() { return part.when_active(settings.work_layer); }
double ug_display_properties::GetDisplayScale() { return part.when_active(1.0); }
std::uint32_t ug_display_properties::GetGridValue() { return part.when_active(settings.grid_value, UINT32_MAX); }
std::uint8_t ug_display_properties::GetFirstGridFlag() { return part.when_active(settings.first_grid_flag); }
std::uint8_t ug_display_properties::GetSecondGridFlag() { return part.when_active(settings.second_grid_flag); }
std::uint32_t ug_display_properties::GetLayoutValue() {
    const auto* view = dynamic_cast<const ug_view*>(layout.work_view);
    return part.when_active(static_cast<std::uint32_t>(view ? view->layout_value : 0), UINT32_MAX);
}

VORAN_ERROR ug_display_properties::GetBackground(UG_DISPLAY_BACKGROUND* to) {
    if (!to) return VORAN_INVALID_PARAMETER;
    *to = part.when_active(background);
    return part.check_document_active();
}

}  // namespace voran
