// Drawing sheets with their views, tables and stored pictures.

#include "inspect.h"

#include <algorithm>
#include <cstdio>

namespace {

// A text attribute of an object; empty when it has none of that title.
std::string attribute_of(UG_ENTITY& object, const std::string& title) {
    std::string value;
    // If several attributes have the title, the last one wins. Titles are compared as take_line
    // builds them, so an attribute in a category is found only by "category / title".
    for (const row& line : attributes_of(object))
        if (line[0] == title) value = line[1];
    return value;
}

// Each view with its scale, and the component or the part that it shows. A sheet gives its views as UG_DRAFTING_VIEW; what all objects
// have, as attributes, is asked of the object.
table views_of(UG_DRAWING& sheet, const std::vector<UG_ENTITY*>& views) {
    table lines;
    for (std::int32_t i = 0; i < sheet.GetViewCount(); i++) {
        UG_DRAFTING_VIEW* view = sheet.GetView(i);
        // The sheet's view and the part's objects are matched by casting each object to a view and
        // comparing addresses. A view that is not among the objects is still listed, with an empty
        // scale.
        auto object = std::find_if(views.begin(), views.end(), [&](UG_ENTITY* v) { return UG_DRAFTING_VIEW::cast(v) == view; });
        UG_COMPONENT* component = view->GetComponent();
        UG_PART* part = view->GetPart();
        // The component goes before the part because it tells which use of the part is meant. With
        // neither, the cell stays empty.
        std::string shown = component ? text_of(component->GetEntity()->GetName()) : part ? name_of(*part) : "";
        lines.push_back({text_of(view->GetName()), object == views.end() ? "" : attribute_of(**object, "VWSCALE"), shown});
    }
    return lines;
}

std::string take_text(UG_TABLE_CELL* cell) {
    // The text is copied before the cell is freed. A cell that is null gives empty text, so the
    // columns behind it keep their places.
    std::string text = cell ? text_of(cell->text) : "";
    VORAN::DeleteMemory(cell);
    return text;
}

table rows_of(UG_TABNOT& notes) {
    table rows;
    // Header rows and other rows are both counted from 0, so the flag has to go to GetCell with
    // the index to tell them apart. The header pass runs first and puts its rows on top.
    for (bool is_header : {true, false})
        for (std::int32_t i = 0; i < (is_header ? notes.GetHeaderRowCount() : notes.GetRowCount()); i++) {
            // The reference stays good while the cells are filled, as the table grows again only
            // in the next round.
            row& cells = rows.emplace_back();
            for (std::int32_t column = 0; column < notes.GetColumnCount(); column++) {
                UG_TABLE_CELL* cell;
                notes.GetCell(i, column, is_header, cell);
                cells.push_back(take_text(cell));
            }
        }
    return rows;
}

}  // namespace

std::string name_of(UG_PART& part) {
    std::string file = text_of(part.GetFilePath());
    // A path without a slash is kept whole, since npos plus 1 is 0.
    return file.substr(file.rfind('/') + 1);
}

table shape_of(UG_MODELING_VIEW& view, const length_unit& unit) {
    double middle[3], axes[9];
    view.GetOrigin(middle);
    view.GetAxes(axes);
    UG_SECTION_PLANE* section = view.GetSectionPlane();
    // The nine numbers of the axes are three directions in turn; the last three, 6 to 8, are the
    // third axis, which the table gives as the direction of sight.
    std::uint32_t count;
    view.GetObjectCount(count);
    return {
        {"middle", rounded(middle) + " " + unit.name},
        {"seen from", rounded({axes[6], axes[7], axes[8]})},
        {"section", section ? text_of(section->GetName()) : ""},
        {"annotations and dimensions", std::to_string(count)},
    };
}

int print_drawings(UG_PART& root, const std::string&) {
    bool has_drawings = false;
    for (UG_PART* part : parts_of(root)) {
        // The views are collected once for the part, because views_of searches them for every view
        // on every sheet.
        std::vector<UG_ENTITY*> views = objects_of(*part, UG_TYPE_DRAFTING_VIEW);
        for (UG_ENTITY* object : objects_of(*part, UG_TYPE_DRAWING)) {
            UG_DRAWING& sheet = *UG_DRAWING::cast(object);
            has_drawings = true;
            table lines = views_of(sheet, views);
            // A sheet without views gets one line that says so, which keeps it apart from a part
            // that has no sheets.
            if (lines.empty()) lines = {{"no views"}};
            print({name_of(*part) + ", " + text_of(sheet.GetName()), "scale", "shows"}, lines);
        }
        for (UG_ENTITY* object : objects_of(*part, UG_TYPE_TABLE)) print({title_of(*object)}, rows_of(*UG_TABNOT::cast(object)));
        // A parts list is drawn through a table of its own, so the same function reads both.
        for (UG_ENTITY* object : objects_of(*part, UG_TYPE_PARTS_LIST))
            print({title_of(*object)}, rows_of(*UG_PLIST::cast(object)->GetTable()));
    }
    if (!has_drawings) std::puts("The part has no drawings.");
    return 0;
}

int save_pictures(UG_PART& root, const std::string& folder) {
    if (!make_folder(folder)) return print_error(folder, VORAN_INVALID_OUTPUT_PATH);
    int result = 0;
    table lines;
    // The last parameter is generic because sheets and views write their pictures with different
    // methods. The lambdas passed in choose the method, while the name, the report and the result
    // are handled here once.
    auto save = [&](UG_ENTITY& object, UG_PART& part, auto write) {
        std::wstring file = path_of(object, part, folder) + L".jpg";
        VORAN_ERROR error = write(file.c_str());
        // A missing picture is neither listed nor counted as a failure. Any other error gets a
        // line and makes the result 1, and the loop goes on with the next object.
        if (error != VORAN_NO_PREVIEW) result |= report(lines, object, file, error);  // most views have no picture
    };
    for (UG_PART* part : parts_of(root)) {
        for (UG_ENTITY* sheet : objects_of(*part, UG_TYPE_DRAWING))
            save(*sheet, *part, [&](const wchar_t* file) { return UG_DRAWING::cast(sheet)->WritePreviewFile(file); });
        for (UG_ENTITY* view : objects_of(*part, UG_TYPE_MODELING_VIEW))
            save(*view, *part, [&](const wchar_t* file) { return UG_MODELING_VIEW::cast(view)->WriteImageFile(file); });
    }
    if (lines.empty()) std::puts("The part has no pictures of drawings or views.");
    print(lines);
    return result;
}
