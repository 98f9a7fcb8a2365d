// What a part is made of.

#include "inspect.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>

namespace {

// How engineers write a unit, and how much of theirs one of NX is. Of two the first one is for numbers from 10 on.
struct written_unit {
    // nx has to match the name from the library letter by letter, brackets included. A number is
    // multiplied by the factor to fit the text.
    std::string nx, text;
    double factor = 1;
};
const written_unit written_units[] = {
    {"kg/mm^3", "kg/m³", 1e9},
    {"t/mm^3", "kg/m³", 1e12},
    {"mN/mm^2(KPa)", "GPa", 1e-6},
    {"mN/mm^2(KPa)", "MPa", 1e-3},
    {"N/mm^2(MPa)", "GPa", 1e-3},
    {"N/mm^2(MPa)", "MPa"},
    {"Pa(N/m^2)", "GPa", 1e-9},
    {"Pa(N/m^2)", "MPa", 1e-6},
    {"lbf/in^2(psi)", "psi"},
    {"microW/mm-C", "W/m·K", 1e-3},
    {"microJ/kg-K", "J/kg·K", 1e-6},
    {"microJ/kg", "J/kg", 1e-6},
    {"C", "°C"},
    {"F", "°F"},
};
// Names that are not in this list are split into words by written_name.
const std::string usual_names[][2] = {
    {"MassDensity", "Density"},
    {"YoungsModulus", "Young's modulus"},
    {"PoissonsRatio", "Poisson's ratio"},
    {"Yield", "Yield strength"},
    {"UltTensile", "Tensile strength"},
    {"RefTemp", "Reference temperature"},
    {"ElecResist", "Electrical resistivity"},
};

std::string replaced(std::string text, const std::string& from, const std::string& to) {
    // The search goes on behind the inserted text, so a replacement that contains the searched
    // text is not replaced again. The searched text must not be empty.
    for (std::size_t at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
        text.replace(at, from.size(), to);
    return text;
}

written_unit written(const char* unit, double largest) {
    std::string name = text_of(unit);
    const written_unit* found = nullptr;
    // The first match stays unless it makes the number smaller than 10; then a later one takes
    // over. 210000 N/mm^2(MPa) is 210 in GPa and stays there, while 250 would be 0.25 and is
    // written as 250 MPa. The order within a pair therefore matters.
    for (const written_unit& known : written_units)
        if (known.nx == name && (!found || std::abs(largest * found->factor) < 10)) found = &known;
    if (found) return *found;
    // An unknown unit keeps its size, with the factor 1, and only its signs change: "N-mm^2"
    // becomes "N·mm²".
    return {name, replaced(replaced(replaced(name, "^2", "²"), "^3", "³"), "-", "·")};
}

// "ThermalExpansion" as "Thermal expansion"
std::string written_name(const std::string& name) {
    for (const auto& [nx, usual] : usual_names)
        if (name == nx) return usual;
    std::string text;
    for (std::size_t i = 0; i < name.size(); i++) {
        bool begins_word = i > 0 && std::isupper(name[i]) && std::islower(name[i - 1]);
        if (begins_word) text += ' ';
        bool is_short = i + 1 == name.size() || !std::islower(name[i + 1]);  // as "IR"
        text += begins_word && !is_short ? static_cast<char>(std::tolower(name[i])) : name[i] == '_' ? ' ' : name[i];
    }
    return text;
}

std::string written(const UG_MATERIAL_SCALAR_VALUE& value) {
    constexpr double not_set = -777777;
    // The marker is compared exactly, as it is stored and not calculated. The empty text makes
    // print_material drop the line.
    if (value.number == not_set) return "";
    written_unit unit = written(value.unit.name, value.number);
    // A density of 7.83e-6 kg/mm^3 is multiplied by 1e9 and comes out as 7830 kg/m³.
    return text_of(value.number * unit.factor) + " " + unit.text;
}

// Integers and flags are left out: they are choices of the dialog that made the material.
std::string value_of(UG_PROPERTY_TABLE& properties, const char* name) {
    char* text;
    UG_MATERIAL_SCALAR_VALUE number;
    UG_MATERIAL_FIELD_VALUE field;
    // The kind of a property is found by trying: each getter succeeds only for its own kind, and
    // the first success decides.
    if (properties.GetValueKind1(name, text) == VORAN_OK) return take(text);
    if (properties.GetValueKind4(name, number) == VORAN_OK) return written(number);
    // A field with another mode gives no single value. Those with mode 1 are printed as tables by
    // print_material.
    if (properties.GetValueKind6(name, field) != VORAN_OK || field.mode != 0) return "";
    // Both have to be -1, so that a real value of -1 with a unit is still shown.
    bool is_empty = field.scalar.number == -1 && field.scalar.unit.quantity == -1;
    return is_empty ? "" : written(field.scalar);
}

// A property over the temperature
void print_table(const std::string& name, const UG_MATERIAL_FIELD_VALUE& field) {
    row heading;
    table lines;
    for (std::int32_t i = 0; i < field.table.count; i++) {
        const UG_MATERIAL_FIELD_COLUMN& column = field.table.columns[i];
        // The largest size in the column chooses one unit for all its lines; chosen by line, the
        // numbers below one heading could not be compared.
        double largest = 0;
        for (std::int32_t line = 0; line < column.count; line++) largest = std::max(largest, std::abs(column.values[line]));
        written_unit unit = written(column.unit.name, largest);
        // The last column holds the property itself and gets its name. The ones before it, as the
        // temperature, keep their own.
        heading.push_back(i + 1 == field.table.count ? name : text_of(column.name));
        if (!unit.text.empty()) heading.back() += " in " + unit.text;
        // The first column creates the lines and each later one adds a cell to them, which relies
        // on all columns having the same count.
        lines.resize(static_cast<std::size_t>(column.count));
        for (std::int32_t line = 0; line < column.count; line++)
            lines[static_cast<std::size_t>(line)].push_back(text_of(column.values[line] * unit.factor));
    }
    print(heading, lines);
}

void print_material(UG_MATERIAL& material) {
    // The names are kept for a second pass, because the tables are printed after the list of
    // single values.
    std::vector<std::string> names;
    table lines = {{"Bodies", titles_of(material.GetBodies())}};
    UG_PROPERTY_TABLE* properties;
    if (material.GetPropertyTable(properties) != VORAN_OK) return;
    // The table may be null even without an error. Then no names are collected, and the last loop
    // does not touch it either.
    for (std::int32_t i = 0; properties && i < properties->GetCount(); i++) {
        char* name;
        if (properties->GetPropertyName(i, name) != VORAN_OK || !name) continue;
        names.push_back(take(name));
        lines.push_back({written_name(names.back()), value_of(*properties, names.back().c_str())});
    }
    // Drops what has no single value, which includes the properties that follow as tables, and the
    // bodies if there are none. Each line has two cells, so the second can be read without a
    // check.
    lines.erase(std::remove_if(lines.begin(), lines.end(), [](const row& line) { return line[1].empty(); }), lines.end());
    // A material with nothing to show is at least printed with its category.
    if (lines.empty()) lines = {{"Category", text_of(material.GetCategory())}};
    print({text_of(material.GetName())}, lines);
    for (const std::string& name : names) {
        UG_MATERIAL_FIELD_VALUE field;
        if (properties->GetValueKind6(name.c_str(), field) == VORAN_OK && field.mode == 1) print_table(written_name(name), field);
    }
}

}  // namespace

int print_materials(UG_PART& root, const std::string&) {
    bool has_materials = false;
    // The materials of an assembly may be in its components, so their parts are searched as well,
    // each one once.
    for (UG_PART* part : parts_of(root))
        for (UG_ENTITY* object : objects_of(*part, UG_TYPE_MATERIAL)) {
            has_materials = true;
            print_material(*UG_MATERIAL::cast(object));
        }
    if (!has_materials) std::puts("The part has no materials.");
    return 0;
}
