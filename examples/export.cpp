// Writes the bodies of a part to files that other programs read.

#include "inspect.h"

#include <algorithm>
#include <cstdio>
#include <cwctype>
#include <filesystem>
#include <map>

namespace {

// Where the data of a body are, by its part and its tag
using body_files = std::map<std::pair<UG_PART*, std::uint32_t>, std::wstring>;

// Besides control characters, this covers the separators and wildcards that file systems reserve.
// The space is in the list too, so names come out in one piece.
bool is_unsafe(wchar_t letter) {
    return std::iswcntrl(letter) || std::wstring_view(L" /\\:*?\"<>|").find(letter) != std::wstring_view::npos;
}

int export_parasolid(UG_PART& part, const std::string& folder, table& lines, body_files& exported) {
    int result = 0;
    std::map<std::uint32_t, std::wstring> files;  // by partition: its bodies are stored together
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_BODY)) {
        UG_BODY& body = *UG_BODY::cast(object);
        // The reference points into the map, so a name stored below is seen by the later bodies of
        // the partition. If bodies 1 and 2 share partition 7, the first writes the file and the
        // second only reports it.
        std::wstring& file = files[body.GetPartitionId()];
        VORAN_ERROR error = VORAN_OK;
        if (file.empty()) {
            std::uint32_t is_partition;
            std::wstring path = path_of(*object, part, folder);
            error = body.ExportParasolidBody(path.c_str(), 0, is_partition);
            // Whether a whole partition or a single body was written is known only after the call,
            // so the ending is added then. On failure the name stays empty, and the next body of
            // the partition tries again.
            if (error == VORAN_OK) file = path + (is_partition ? L".p_b" : L".x_b");
        }
        result |= report(lines, *object, file, error);
        // The part belongs to the key because tags are counted within a part and can repeat in
        // another. A failed body is entered with an empty name.
        exported[{&part, object->GetTag()}] = file;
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
        // The file is named after the object that the model shows, or after the model if it shows
        // none. The model's own tag is added so that two models of one body do not overwrite each
        // other.
        std::wstring file = path_of(shown ? *shown : *object, part, folder) + L"_" + std::to_wstring(object->GetTag()) + L".jt";
        result |= report(lines, *object, file, model.WriteJT(file.c_str()));
    }
    return result;
}

// Which bodies a component shows, and how it turns and moves them
void add_bodies(table& lines, UG_COMPONENT& component, body_files& exported) {
    const double* m = component.GetTransform()->GetMatrix();
    UG_ITERATOR* bodies;
    component.GetEntities(UG_TYPE_BODY, &bodies);
    for (std::int32_t i = 0; i < bodies->GetCount(); i++) {
        // A body that was not exported gets an empty name here, and its line an empty last cell.
        std::wstring file = exported[{component.GetPart(), bodies->GetItem(i)->GetTag()}];
        // The axes are columns of the matrix and not rows: entries 0, 4 and 8 are the X axis, 1, 5
        // and 9 the Y axis, and 3, 7 and 11 the shift.
        lines.push_back({text_of(component.GetEntity()->GetName()), rounded({m[0], m[4], m[8]}), rounded({m[1], m[5], m[9]}),
                         rounded({m[3], m[7], m[11]}), text_of_path(as_path(text_of(file.c_str())).filename())});
    }
    UG_ITERATOR& children = *component.GetChildren();
    for (std::int32_t i = 0; i < children.GetCount(); i++) add_bodies(lines, *UG_COMPONENT::cast(children.GetItem(i)), exported);
}

}  // namespace

bool make_folder(const std::string& folder) {
    std::error_code failure;
    std::filesystem::create_directories(as_path(folder), failure);
    // The return value of create_directories is also false for a folder that exists, so the error
    // code is asked instead. An empty name is refused.
    return !failure && !wide(folder).empty();
}

// A part file may call its objects anything, so what could lead out of the folder is replaced; the tag makes each name unique.
std::wstring path_of(UG_ENTITY& object, UG_PART& part, const std::string& folder) {
    std::string part_name = text_of_path(as_path(text_of(part.GetFilePath())).stem());
    std::wstring name = wide(part_name + " " + title_of(object)), own_name = wide(text_of(object.GetName()));
    // The name given by the user is cut to 40 characters to keep paths short; the tag in the title
    // stands before it and is not cut.
    if (!own_name.empty()) name += L" " + own_name.substr(0, 40);
    // Letters are replaced before the folder is put in front, as the slashes of the folder must
    // survive.
    std::replace_if(name.begin(), name.end(), is_unsafe, L'_');
    return wide(folder) + L"/" + name;
}

int report(table& lines, UG_ENTITY& object, const std::wstring& file, VORAN_ERROR error) {
    lines.push_back({title_of(object), error == VORAN_OK ? text_of(file.c_str()) : VORAN::GetErrorMessage(error)});
    // The result is 1 for a failure and 0 otherwise, so callers can gather it with |= over many
    // objects.
    return error != VORAN_OK;
}

std::vector<UG_PART*> parts_of(UG_PART& part) {
    std::vector<UG_PART*> parts{&part};
    // The given part is already first in the list and is skipped when its index comes up, so it is
    // not handled twice. Indexes without a part are passed over.
    for (std::int32_t i = 0; i < VORAN::GetNumOfAllParts(0); i++)
        if (UG_PART* other = VORAN::GetPartByIndex(i, 0); other && other != &part) parts.push_back(other);
    return parts;
}

int export_bodies(UG_PART& part, const std::string& folder) {
    if (!make_folder(folder)) return print_error(folder, VORAN_INVALID_OUTPUT_PATH);
    table lines, shown;
    body_files exported;
    int result = 0;
    for (UG_PART* used : parts_of(part)) {
        result |= export_parasolid(*used, folder, lines, exported);
        result |= export_jt(*used, folder, lines);
    }
    if (lines.empty()) std::puts("The part has no bodies.");
    print(lines);
    // This has to come after the loop over the parts, since add_bodies looks up the files that
    // export_parasolid entered in the map. A part without a root component leaves the second table
    // with no lines.
    if (UG_COMPONENT* root = VORAN::GetRootComponent(0)) add_bodies(shown, *root, exported);
    print({"component", "X axis", "Y axis", std::string("place in ") + unit_of(part).full_name, "body"}, shown);
    return result;
}
