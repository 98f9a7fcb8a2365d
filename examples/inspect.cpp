// Prints what a part file holds. It uses only what any host has: the headers in include/voran.

#include <voran/voran.h>

#include <algorithm>
#include <clocale>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cwchar>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace {

// --- Texts are UTF-8, but wide where they concern files.

std::wstring wide(const std::string& text) {
    std::wstring letters(text.size(), 0);
    std::size_t count = std::mbstowcs(letters.data(), text.c_str(), letters.size());
    return letters.substr(0, count == std::string::npos ? 0 : count);
}

std::string text_of(const char* text) { return text ? text : ""; }
std::string text_of(const wchar_t* text) {
    std::string bytes(4 * std::wcslen(text), 0);
    std::size_t count = std::wcstombs(bytes.data(), text, bytes.size());
    return bytes.substr(0, count == std::string::npos ? 0 : count);
}

// What a host is said to free
std::string take(char* text) {
    std::string copy = text_of(text);
    VORAN::DeleteMemory(text);
    return copy;
}

// 12.5, not 12.500000000000002, and 0 for what is left of a rounded sum
std::string text_of(double number) {
    char text[40];
    double size = std::abs(number);
    std::snprintf(text, sizeof text, size >= 1e7 && size < 1e15 ? "%.0f" : "%.7g", size < 1e-12 ? 0 : number);
    return text;
}

std::string text_of(const UG_DATE& d) {
    char text[40];
    std::snprintf(text, sizeof text, "%04u-%02u-%02u %02u:%02u", d.year, d.month, d.day, d.hour, d.minute);
    return text;
}

// A line in two columns
void print(const std::string& label, const std::string& value) {
    auto letters = std::count_if(label.begin(), label.end(), [](char c) { return (c & 0xC0) != 0x80; });
    std::printf("%s%*s %s\n", label.c_str(), static_cast<int>(std::max<std::ptrdiff_t>(30 - letters, 1)), "", value.c_str());
}

// --- Attributes

std::string take_value(UG_OBJECT_ATTRIBUTE& a) {
    UG_DATE date;
    std::string unit = take(a.unit);
    VORAN::DeleteMemory(a.custom_unit);
    VORAN::DeleteMemory(a.unit_description);
    switch (a.kind) {
    case UG_ATTRIBUTE_INTEGER: return std::to_string(a.value.integer);
    case UG_ATTRIBUTE_REAL: return text_of(a.value.real) + (unit.empty() ? "" : " " + unit);
    case UG_ATTRIBUTE_BOOLEAN: return a.value.boolean ? "yes" : "no";
    case UG_ATTRIBUTE_STRING:
    case UG_ATTRIBUTE_REFERENCE: return take(a.value.text);
    case UG_ATTRIBUTE_TICKS:
    case UG_ATTRIBUTE_DATE: return VORAN::GetLocalTime(a, date) == VORAN_OK ? text_of(date) : "";
    case UG_ATTRIBUTE_NULL: break;
    }
    return "";
}

void print_attribute(UG_OBJECT_ATTRIBUTE& attribute) {
    std::string title = take(attribute.title), category = take(attribute.category);
    print("  " + (category.empty() ? title : category + " / " + title), take_value(attribute));
}

void print_attributes(UG_ENTITY& object, const std::string& heading) {
    std::uint32_t count;
    UG_OBJECT_ATTRIBUTE* attributes;
    object.GetAllAttributes(count, attributes);
    if (count != 0) std::printf("\n%s\n", heading.c_str());
    for (std::uint32_t i = 0; i < count; i++) print_attribute(attributes[i]);
    VORAN::DeleteMemory(attributes);
}

// --- Objects

struct object_type {
    UG_TYPE type;
    const char* name;
};
constexpr object_type types[] = {
    {UG_TYPE_BODY, "body"},
    {UG_TYPE_FACETED_MODEL, "faceted model"},
    {UG_TYPE_POINT, "point"},
    {UG_TYPE_LINE, "line"},
    {UG_TYPE_ARC, "arc"},
    {UG_TYPE_CONIC, "conic"},
    {UG_TYPE_BCURVE, "spline"},
    {UG_TYPE_CSYS, "coordinate system"},
    {UG_TYPE_PLANE, "plane"},
    {UG_TYPE_DATUM_AXIS, "datum axis"},
    {UG_TYPE_DATUM_PLANE, "datum plane"},
    {UG_TYPE_GROUP, "group"},
    {UG_TYPE_REFERENCE_SET, "reference set"},
    {UG_TYPE_COMPONENT, "component"},
    {UG_TYPE_CONSTRAINT, "constraint"},
    {UG_TYPE_DRAWING, "drawing"},
    {UG_TYPE_VIEW, "view"},
    {UG_TYPE_DIMENSION, "dimension"},
    {UG_TYPE_ANNOTATION, "annotation"},
    {UG_TYPE_TABLE, "table"},
    {UG_TYPE_PARTS_LIST, "parts list"},
    {UG_TYPE_PRODUCT_DEFINITION, "product definition"},
    {UG_TYPE_GDT_FEATURE, "GD&T feature"},
    {UG_TYPE_MATERIAL, "material"},
};

std::vector<UG_ENTITY*> objects_of(UG_PART& part, UG_TYPE type) {
    std::vector<UG_ENTITY*> objects;
    UG_ITERATOR* list;
    if (part.GetObjects(type, &list) != VORAN_OK) return objects;
    for (std::int32_t i = 0; i < list->GetCount(); i++) objects.push_back(list->GetItem(i));
    return objects;
}

int print_object(UG_PART& part, const std::string& tag) {
    for (const object_type& t : types)
        for (UG_ENTITY* object : objects_of(part, t.type)) {
            if (std::to_string(object->GetTag()) != tag) continue;
            print("object " + tag, t.name);
            print("name", text_of(object->GetName()));
            print("type, subtype", std::to_string(object->GetType()) + ", " + std::to_string(object->GetSubtype()));
            print("layer", std::to_string(object->GetLayer()));
            UG_COLOR* colour = object->GetColorEntry();
            print("colour", std::to_string(object->GetColor()) + (colour ? " " + text_of(colour->GetName()) : ""));
            print("line font, width", std::to_string(object->GetFont()) + ", " + std::to_string(object->GetWidth()));
            print_attributes(*object, "Attributes");
            return 0;
        }
    std::fprintf(stderr, "The part has no object %s.\n", tag.c_str());
    return 1;
}

// --- The part as a whole

struct length_unit {
    const char *name, *full_name;
    double per_metre;
};
length_unit unit_of(UG_PART& part) {
    return part.GetDisplayProperties()->GetPartUnits() == 1 ? length_unit{"in", "inches", 1 / 0.0254}
                                                            : length_unit{"mm", "millimetres", 1000};
}

void print_save(const char* label, UG_SAVE_HISTORY& history, std::int32_t index) {
    UG_SAVE_RECORD save;
    history.GetRecord(index, &save);
    VORAN::DeleteMemory(save.time);
    std::string user = take(save.user), platform = take(save.platform), release = take(save.release);
    std::string line = text_of(save.date);
    if (!user.empty()) line += " by " + user;
    if (!platform.empty()) line += " on " + platform;
    print(label, release.empty() ? line : line + ", " + release);
}

void print_history(UG_PART& part) {
    UG_SAVE_HISTORY& history = *part.GetSaveHistory();
    std::int32_t saves = history.GetRecordCount();
    print("release", text_of(part.GetFileProperties()->GetSavedRelease()));
    print("version", std::to_string(history.GetVersion()));
    if (saves == 0) return;
    print_save("created", history, 0);
    print_save("last saved", history, saves - 1);
    print("saves", std::to_string(saves));
}

// The box holds its centre, half its size along three axes, and these axes; the identity stands for none.
void print_size(UG_PART& part) {
    length_unit unit = unit_of(part);
    print("unit", unit.full_name);
    const double* box = part.GetMatrix()->GetMatrix();
    if (box[0] == 1 && box[15] == 1) return;
    std::string size;
    for (int i = 3; i < 6; i++) size += text_of(2 * box[i] * unit.per_metre) + (i < 5 ? " x " : " ");
    print("size", size + unit.name);
}

// Layers that hold objects, with the categories that they belong to
void print_layers(UG_PART& part) {
    std::map<std::uint32_t, std::string> used;
    for (const object_type& t : types)
        for (UG_ENTITY* object : objects_of(part, t.type)) used[object->GetLayer()];
    for (std::uint32_t i = 0; i < part.GetNumLayerCategories(); i++) {
        UG_LAYER_CATEGORY& category = *part.GetLayerCategory(i);
        for (std::uint32_t j = 0; j < category.GetLayerCount(); j++)
            if (auto layer = used.find(category.GetLayers()[j]); layer != used.end())
                layer->second += (layer->second.empty() ? "" : ", ") + text_of(category.GetName());
    }
    for (const auto& [layer, categories] : used)
        if (layer >= 1 && layer <= 256) print("layer " + std::to_string(layer), categories);
}

std::string value_of(const UG_EXPRESSION& e) {
    switch (e.kind) {
    case UG_EXPRESSION_NUMBER: return text_of(e.value.number);
    case UG_EXPRESSION_STRING: return text_of(e.value.string);
    case UG_EXPRESSION_INTEGER: return std::to_string(e.value.integer);
    case UG_EXPRESSION_BOOLEAN: return e.value.boolean ? "true" : "false";
    default: return text_of(e.value.vector[0]) + ", " + text_of(e.value.vector[1]) + ", " + text_of(e.value.vector[2]);
    }
}

void print_expressions(UG_PART& part) {
    UG_EXPRESSIONS& expressions = *part.GetExpressions();
    if (expressions.GetCount() != 0) std::puts("\nExpressions");
    for (std::int32_t i = 0; i < expressions.GetCount(); i++) {
        const UG_EXPRESSION& e = *expressions.GetExpression(i);
        std::string value = value_of(e) + (e.unit ? " " + text_of(e.unit) : ""), formula = text_of(e.formula);
        if (e.kind != UG_EXPRESSION_NUMBER || std::strtod(e.formula, nullptr) != e.value.number) value += " = " + formula;
        print("  " + text_of(e.name), e.comment ? value + "  //" + e.comment : value);
    }
}

void print_part_attributes(UG_PART& part) {
    std::uint32_t count = part.GetNumAttributes();
    if (count != 0) std::puts("\nAttributes");
    UG_OBJECT_ATTRIBUTE attribute;
    for (std::uint32_t i = 0; i < count; i++)
        if (part.GetAttribute(static_cast<std::int32_t>(i), attribute) == VORAN_OK) print_attribute(attribute);
    for (UG_ENTITY* body : objects_of(part, UG_TYPE_BODY))
        print_attributes(*body, "Attributes of body " + std::to_string(body->GetTag()));
}

void print_mass_properties(UG_PART& part) {
    UG_MASS_PROPERTIES mass;
    if (part.GetPartAttributeBlock(mass) != VORAN_OK || mass.mass == 0) return;
    length_unit unit = unit_of(part);
    auto in_unit = [&](double metres, int power) { return text_of(metres * std::pow(unit.per_metre, power)); };
    std::string name = unit.name;
    std::puts("\nMass properties");
    print("  mass", text_of(mass.mass) + " kg");
    print("  density", text_of(mass.density) + " kg/m^3");
    print("  volume", in_unit(mass.volume, 3) + " " + name + "^3");
    print("  area", in_unit(mass.area, 2) + " " + name + "^2");
    const double* c = mass.center;
    print("  centre", in_unit(c[0], 1) + ", " + in_unit(c[1], 1) + ", " + in_unit(c[2], 1) + " " + name);
}

void print_counts(UG_PART& part) {
    std::puts("\nObjects");
    for (const object_type& t : types)
        if (std::size_t count = objects_of(part, t.type).size()) print(std::string("  ") + t.name, std::to_string(count));
}

int print_part(UG_PART& part) {
    std::string file = text_of(part.GetFilePath());
    print("name", file.substr(file.rfind('/') + 1));
    print("file", file);
    print_history(part);
    print_size(part);
    print_layers(part);
    print_expressions(part);
    print_part_attributes(part);
    print_mass_properties(part);
    print_counts(part);
    return 0;
}

int print_error(const std::string& file, VORAN_ERROR error) {
    std::fprintf(stderr, "%s: %s\n", file.c_str(), VORAN::GetErrorMessage(error));
    return 1;
}

// --- Assemblies

std::string quantity_of(UG_COMPONENT& component) {
    UG_QUANTITY quantity;
    component.GetQuantity(quantity);
    switch (quantity.kind) {
    case 1: return std::to_string(quantity.count) + " pieces, ";
    case 2: return "by measure, ";
    case 3: return "as required, ";
    default: return "";
    }
}

void print_component(UG_COMPONENT& component, const std::string& unit, const std::string& indent) {
    std::string path = text_of(component.GetPartFileName() ? component.GetPartFileName() : L"no file");
    std::string line = path.substr(path.rfind('/') + 1) + ", " + quantity_of(component);
    const double* place = component.GetTransform()->GetMatrix();
    if (const char* set = component.GetReferenceSetName()) line += "reference set " + text_of(set) + ", ";
    line += "at " + text_of(place[3]) + " " + text_of(place[7]) + " " + text_of(place[11]) + " " + unit;
    VORAN_ERROR error = component.GetLoadStatus();
    print(indent + text_of(component.GetEntity()->GetName()),
          error == VORAN_OK ? line : line + ": " + VORAN::GetErrorMessage(error));
    UG_ITERATOR& children = *component.GetChildren();
    for (std::int32_t i = 0; i < children.GetCount(); i++)
        print_component(*UG_COMPONENT::cast(children.GetItem(i)), unit, indent + "  ");
}

int print_tree(UG_PART& part, const std::string&) {
    if (UG_COMPONENT* root = VORAN::GetRootComponent(0)) print_component(*root, unit_of(part).name, "");
    else std::puts("The part has no components.");
    return 0;
}

int print_bom(UG_PART&, const std::string&) {
    UG_BOM* bom = VORAN::GetBom(0);
    if (!bom) std::puts("The part has no components.");
    for (UG_BOM_Item* item = bom ? bom->GetFirstItem() : nullptr; item; item = item->GetNext()) {
        const UG_BOM_DATA& data = *item->GetData();
        std::printf("%6u  %s%s\n", data.quantity, data.file_name, data.is_assembly ? ", an assembly" : "");
    }
    return 0;
}

// --- Many files at once. These questions need no document

// By the version of the file format, from 33 on
constexpr const char* releases[] = {"V13",  "V14",    "V15",  "V16",   "V17",   "V18",   "NX",      "NX 2",
                                    "NX 3", "NX 4",   "NX 4", "NX 4",  "NX 5",  "NX 6",  "NX 7",    "NX 7.5",
                                    "NX 8", "NX 8.5", "NX 9", "NX 10", "NX 11", "NX 12", "NX 1847", "NX 1872"};

// Names of files go without their folders.
std::string take_names(std::int32_t count, char** names, const char* separators = "") {
    std::string list;
    for (std::int32_t i = 0; i < count; i++) {
        std::string name = take(names[i]);
        list += (i == 0 ? "" : ", ") + name.substr(name.find_last_of(separators) + 1);
    }
    VORAN::DeleteMemory(names);
    return list;
}

int print_line(const std::string& file) {
    std::wstring path = wide(file);
    std::int32_t version, part_count, set_count;
    UG_DATE saved;
    bool is_assembly;
    char **part_names, **set_names;
    const VORAN_ERROR errors[] = {
        VORAN::ValidateUgFile(path.c_str()),
        VORAN::GetFileVersion(path.c_str(), version),
        VORAN::GetLastModifiedTime(path.c_str(), saved),
        VORAN::IsAssemblyFile(path.c_str(), is_assembly),
        VORAN::GetChildDocuments(path.c_str(), part_count, part_names),
        VORAN::GetRefSetNames(path.c_str(), set_count, set_names),
    };
    std::string parts = take_names(part_count, part_names, "/\\"), sets = take_names(set_count, set_names);
    for (VORAN_ERROR error : errors)
        if (error != VORAN_OK) return print_error(file, error);
    std::string content = is_assembly ? "assembly" : "part";
    if (!parts.empty()) content += " of " + parts;
    if (!sets.empty()) content += "; reference sets " + sets;
    const char* release = releases[version - 33];
    std::printf("%s: %s, format %d, saved %s, %s\n", file.c_str(), release, version, text_of(saved).c_str(), content.c_str());
    return 0;
}

bool is_part_file(const std::filesystem::path& path) {
    std::string ending = path.extension().string();
    std::transform(ending.begin(), ending.end(), ending.begin(), [](unsigned char c) { return std::tolower(c); });
    return ending == ".prt";
}

int print_lines(const std::vector<std::string>& arguments) {
    int result = 0;
    for (const std::string& argument : arguments) {
        std::set<std::string> files;
        std::error_code no_folder;
        constexpr auto readable = std::filesystem::directory_options::skip_permission_denied;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(argument, readable, no_folder))
            if (is_part_file(entry.path())) files.insert(entry.path().string());
        if (no_folder) files.insert(argument);
        for (const std::string& file : files) result |= print_line(file);
    }
    return result;
}

int save_preview(const std::string& file, const std::string& image) {
    VORAN_ERROR error = VORAN::GetPreviewFile(wide(file).c_str(), wide(image).c_str());
    return error == VORAN_OK ? 0 : print_error(file, error);
}

// --- What else to print

struct option {
    std::string name, argument, help;
    int (*run)(UG_PART& part, const std::string& argument);
};
const option options[] = {
    {"--object", "TAG", "one object, with its attributes", print_object},
    {"--tree", "", "the components of an assembly, with their places", print_tree},
    {"--bom", "", "the part files that an assembly uses, and how often", print_bom},
};

int print_usage() {
    std::puts("use: inspect PART [option]");
    for (const option& o : options) print("  " + o.name + " " + o.argument, o.help);
    print("inspect --brief PART...", "one line for each part, and for each one in a folder");
    print("inspect --preview PART IMAGE", "writes the preview image to a file");
    return 2;
}

int inspect(const std::vector<std::string>& arguments) {
    if (arguments.size() > 1 && arguments[0] == "--brief") return print_lines({arguments.begin() + 1, arguments.end()});
    if (arguments.size() == 3 && arguments[0] == "--preview") return save_preview(arguments[1], arguments[2]);
    const option* chosen = nullptr;
    for (const option& o : options)
        if (arguments.size() == (o.argument.empty() ? 2 : 3) && arguments[1] == o.name) chosen = &o;
    if (arguments.size() != 1 && !chosen) return print_usage();

    std::wstring file = wide(arguments[0]);
    std::int32_t document = 0;
    VORAN_ERROR error = VORAN::ValidateUgFile(file.c_str());
    if (error == VORAN_OK) error = VORAN::OpenFile(file.c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, &document);
    UG_PART* part = error == VORAN_OK ? VORAN::GetRootPart(document) : nullptr;
    if (part) return chosen ? chosen->run(*part, arguments.back()) : print_part(*part);
    return print_error(arguments[0], error);
}

}  // namespace

int main(int count, char** arguments) {
    std::setlocale(LC_CTYPE, "C.UTF-8");  // for wide texts
    int result = inspect({arguments + 1, arguments + count});
    VORAN::Terminate();
    return result;
}
