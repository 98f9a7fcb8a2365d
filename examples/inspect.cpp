// Prints what a part file holds. It uses only what any host has: the headers in include/voran.

#include <voran/voran.h>

#include <algorithm>
#include <clocale>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cwchar>
#include <map>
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
        std::string value = value_of(e), formula = text_of(e.formula);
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

// --- What else to print

struct option {
    std::string name, argument, help;
    int (*run)(UG_PART& part, const std::string& argument);
};
const option options[] = {
    {"--object", "TAG", "one object, with its attributes", print_object},
};

int print_usage() {
    std::puts("use: inspect PART [option]");
    for (const option& o : options) print("  " + o.name + " " + o.argument, o.help);
    return 2;
}

int inspect(const std::vector<std::string>& arguments) {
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
    std::fprintf(stderr, "%s: %s\n", arguments[0].c_str(), VORAN::GetErrorMessage(error));
    return 1;
}

}  // namespace

int main(int count, char** arguments) {
    std::setlocale(LC_CTYPE, "C.UTF-8");  // for wide texts
    int result = inspect({arguments + 1, arguments + count});
    VORAN::Terminate();
    return result;
}
