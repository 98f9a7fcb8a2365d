/*
 * Puts questions to views, tables, groups, materials, textures, sheets and parts lists.
 * ask_drawings casts the entity to one type after another and passes model views and tables on to
 * functions of their own. Loops over indices also ask just outside the valid range, so that
 * refusals are exercised as well as answers.
 */
#pragma once

#include "support/look.h"

#include <algorithm>

// What hosts ask views, tables and how things look.
namespace voran {

inline void ask_model_view(UG_MODELING_VIEW& view) {
    ask(&view, &UG_MODELING_VIEW::GetName, &UG_MODELING_VIEW::GetMatrix, &UG_MODELING_VIEW::IsWorkView);
    // One buffer of nine numbers serves all five getters; each overwrites it, and the numbers are
    // not read here.
    double values[9];
    view.GetReversedAxes(values), view.GetEyePoint(values), view.GetAxes(values), view.GetOrigin(values), view.GetBounds(values);
    using s = UG_SECTION_PLANE;
    ask(view.GetSectionPlane(), &s::GetName, &s::GetKind, &s::HasColor, &s::HasSkeletonGrid, &s::GetColor, &s::GetMatrix,
        &s::GetExtentX);
    UG_LIGHTS lights;
    view.GetLights(lights);
    for (std::int32_t i = 0; i < lights.count; i++) look(lights.lights[i].name);
    // Both the camera and its perspective may be null, so the flag is read only behind both tests.
    if (const UG_CAMERA* camera = view.GetCamera()) look(camera->name), look(camera->perspective && camera->perspective->flag);
    std::uint32_t count;
    view.GetObjectCount(count);
    // The last turn asks for index count, one past the last object.
    for (std::uint32_t i = 0; i <= count; i++) look(view.GetObject(static_cast<std::int32_t>(i)));
    std::uint32_t size;
    std::uint8_t* buffer;
    // The image is freed without reading its bytes.
    if (view.GetImageBuffer(size, buffer) == VORAN_OK) VORAN::DeleteMemory(buffer);
}

inline void ask_table(UG_TABNOT& notes) {
    ask(&notes, &UG_TABNOT::GetMatrix, &UG_TABNOT::GetOrigin, &UG_TABNOT::GetProductDefinitionName);
    constexpr std::int32_t enough = 20;  // damaged tables may name one cell without end
    UG_TABLE_CELL* cell;
    double size;
    // Reads and frees the current cell, which it captures by reference. It must run after each
    // call that sets the cell, or the next call would overwrite the only pointer to it. In this
    // function its name hides the free function look_at.
    auto look_at = [&] {
        if (cell) look(cell->text), look(cell->fields[3]);
        VORAN::DeleteMemory(cell);
    };
    // Rows and columns run from -1 to their count, or to 20 if the count is larger. A table of 2
    // rows and 3 columns gives 4 times 5 places, with three calls at each.
    for (std::int32_t row = -1; row <= std::min(notes.GetRowCount(), enough); row++)
        for (std::int32_t column = -1; column <= std::min(notes.GetColumnCount(), enough); column++) {
            for (bool is_header : {true, false}) notes.GetCell(row, column, is_header, cell), look_at();
            notes.GetSectionCell(1, row, column, cell), look_at();
        }
    for (std::int32_t section = -1; section <= std::min(notes.GetSectionCount(), enough); section++) {
        UG_TABLE_SECTION* stored;
        notes.GetSection(section, stored), VORAN::DeleteMemory(stored);
        notes.GetSectionRowHeight(section, 0, size);
    }
}

inline void ask_drawings(UG_ENTITY& entity) {
    ask_as<UG_GROUP>(entity, &UG_GROUP::GetName, &UG_GROUP::GetMembers, &UG_GROUP::GetDisplayableSubgroups,
                     &UG_GROUP::IsTopLevel);
    ask_as<UG_VIEW_SET>(entity, &UG_VIEW_SET::GetViews);
    ask_as<UG_DISP_MATERIAL>(entity, &UG_DISP_MATERIAL::GetName, &UG_DISP_MATERIAL::GetUsers);
    ask_as<UG_DISP_TEXTURE>(entity, &UG_DISP_TEXTURE::GetName, &UG_DISP_TEXTURE::GetUsers);
    if (auto* material = dynamic_cast<UG_DISP_MATERIAL*>(&entity)) {
        UG_DISP_MATERIAL_DATA data{};
        material->GetData(data);
    }
    if (auto* texture = dynamic_cast<UG_DISP_TEXTURE*>(&entity)) {
        UG_DISP_TEXTURE_DATA data{};
        texture->GetData(data);
        for (const char* file : {data.transparency.file, data.displacement.file, data.pattern.file}) look(file);
    }
    if (auto* view = dynamic_cast<UG_MODELING_VIEW*>(&entity)) ask_model_view(*view);
    // Only whether a component and a part are there is looked at; neither is followed.
    if (auto* view = dynamic_cast<UG_DRAFTING_VIEW*>(&entity))
        look(view->GetComponent() != nullptr), look(view->GetPart() != nullptr);
    if (auto* sheet = dynamic_cast<UG_DRAWING*>(&entity))
        for (std::int32_t i = -1; i <= sheet->GetViewCount(); i++) ask(sheet->GetView(i), &UG_DRAFTING_VIEW::GetName);
    if (auto* notes = dynamic_cast<UG_TABNOT*>(&entity)) ask_table(*notes);
    if (auto* list = dynamic_cast<UG_PLIST*>(&entity)) {
        UG_PLIST_SETTINGS* settings;
        // The letters are read from the settings, so the settings are freed last.
        list->GetSettings(settings), look(settings ? settings->skipped_letters : nullptr), VORAN::DeleteMemory(settings);
    }
}

}  // namespace voran
