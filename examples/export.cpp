// Writes the bodies of a part to files that other programs read.

#include "inspect.h"

#include <algorithm>
#include <cstdio>
#include <cwctype>
#include <filesystem>
#include <map>

namespace {

bool is_unsafe(wchar_t letter) {
    return std::iswcntrl(letter) || std::wstring_view(L" /\\:*?\"<>|").find(letter) != std::wstring_view::npos;
}

// Where the data of an object go, as "FOLDER/bracket_solid_1238_ARM". A part file may call its objects anything, so what could lead
// out of the folder is replaced; the tag makes each name unique.
std::wstring path_of(UG_ENTITY& object, UG_PART& part, const std::string& folder) {
    std::string part_name = std::filesystem::path(text_of(part.GetFilePath())).stem();
    std::wstring name = wide(part_name + " " + title_of(object)), own_name = wide(text_of(object.GetName()));
    if (!own_name.empty()) name += L" " + own_name.substr(0, 40);
    std::replace_if(name.begin(), name.end(), is_unsafe, L'_');
    return wide(folder) + L"/" + name;
}

// 1 for a failure
int report(table& lines, UG_ENTITY& object, const std::wstring& file, VORAN_ERROR error) {
    lines.push_back({title_of(object), error == VORAN_OK ? text_of(file.c_str()) : VORAN::GetErrorMessage(error)});
    return error != VORAN_OK;
}

int export_parasolid(UG_PART& part, const std::string& folder, table& lines) {
    int result = 0;
    std::map<std::uint32_t, std::wstring> files;  // by partition: its bodies are stored together
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_BODY)) {
        UG_BODY& body = *UG_BODY::cast(object);
        std::wstring& file = files[body.GetPartitionId()];
        VORAN_ERROR error = VORAN_OK;
        if (file.empty()) {
            std::uint32_t is_partition;
            std::wstring path = path_of(*object, part, folder);
            error = body.ExportParasolidBody(path.c_str(), 0, is_partition);
            if (error == VORAN_OK) file = path + (is_partition ? L".p_b" : L".x_b");
        }
        result |= report(lines, *object, file, error);
    }
    return result;
}

int export_jt(UG_PART& part, const std::string& folder, table& lines) {
    int result = 0;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_FACETED_MODEL)) {
        UG_FACETED_MODEL& model = *UG_FACETED_MODEL::cast(object);
        UG_ENTITY* shown;
        std::int32_t type;
        model.GetOwner(shown, type);
        std::wstring file = path_of(shown ? *shown : *object, part, folder) + L"_" + std::to_wstring(object->GetTag()) + L".jt";
        result |= report(lines, *object, file, model.WriteJT(file.c_str()));
    }
    return result;
}

}  // namespace

int export_bodies(UG_PART& part, const std::string& folder) {
    std::error_code failure;
    std::filesystem::create_directories(folder, failure);
    if (failure || wide(folder).empty()) return print_error(folder, VORAN_INVALID_OUTPUT_PATH);
    table lines;
    int result = export_parasolid(part, folder, lines);
    result |= export_jt(part, folder, lines);
    if (lines.empty()) std::puts("The part has no bodies.");
    print(lines);
    return result;
}
