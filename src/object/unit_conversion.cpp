/*
 * Turns the numbers and names of units into the factor and zero with which a stored value is
 * shown. A quantity and a unit number pick a name from one table; the name is split into words,
 * whose sizes come from a second table and are multiplied or divided. Sizes are kept in mm, kg,
 * seconds and C, and each word is rescaled as it is looked up for a part in inches. An unknown
 * word makes the whole size 0, which leaves the shown value as stored.
 */
#include "object/unit_conversion.h"

#include "reader/text.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace voran {
namespace {

// The units of a quantity from number 1 on, as NX writes them. "?" is a number that no part file has shown.
struct quantity {
    int number;
    std::string_view units;
};
// The place of a name in its text is the unit's number, so names can't be reordered or dropped,
// and a gap needs its "?": in quantity 49 it is unit 8 and keeps lbm/ft at 9. A blank ends a name,
// so none may contain one. Quantities are found by their number, not by their place in the array.
constexpr quantity quantities[] = {
    {0, "m mm in ft cm km mi micron nm angstrom"},
    {1, "m^2 mm^2 in^2 ft^2 cm^2"},
    {2, "m^3 mm^3 in^3 ft^3 cm^3"},
    {3, "kg g t slug(lbf-sec^2/ft) lbf-sec^2/in lbm kgf-sec^2/m kgf-sec^2/mm Mg"},
    {4, "kg/m^3 kg/mm^3 t/m^3 t/mm^3 lbf-sec^2/in^4 Slugs/ft^3 lbm/in^3"},
    {5, "mN/mm^2(KPa) N/mm^2(MPa) Pa(N/m^2) lbf/in^2(psi) N/cm^2 lbf/ft^2"},
    {6, "sec min hour"},
    {7, "radians degrees"},
    {8, "m/sec mm/sec in/sec ft/sec km/hr cm/sec mi/hr ft/min"},
    {9, "m/sec^2 mm/sec^2 in/sec^2 ft/sec^2 gs"},
    {10, "mN N lbf"},
    {11, "mN/mm N/mm N/m lbf/in lbf/ft"},
    {12, "mN/mm^2(KPa) N/mm^2(MPa) Pa(N/m^2) lbf/in^2(psi) lbf/ft^2 bars atmospheres"},
    {13, "mN-mm N-mm N-m lbf-in lbf-ft"},  // moment
    {14, "mN/mm^2(KPa) N/mm^2(MPa) Pa(N/m^2) lbf/in^2(psi) N/cm^2 lbf/ft^2"},
    {15, "mm/mm in/in"},
    {16, "mN-mm N-mm N-m lbf-in lbf-ft"},                          // strain energy
    {17, "mN-mm/mm^3 N-mm/mm^3 N-m/m^3 lbf-in/in^3 lbf-ft/ft^3"},  // strain energy in a volume
    {18, "C F K R"},
    {19, "microW/mm^2 W/mm^2 Btu/sec-in^2"},
    {20, "microW/mm^2-C W/mm^2-C Btu/sec-in^2-F"},
    {21,
     "microW/mm-C W/mm-C W/m-K Btu/sec-in-F Btu/hr-ft-F W/m-C Btu/hr-in-F mW/mm-C W/cm-C Btu/sec-ft-F lbf-in/sec-in-F "
     "mW/mm-K"},
    {22, "1/C 1/F 1/K"},
    {23, "microJ/kg-K J/kg-K kJ/kg-K Btu/lbm-F Btu-in/lbf-sec^2-F lbf-in/lbm-F lbf-in-in/lbf-sec^2-F mJ/Mg-K"},
    {24, "rev/sec rev/min degrees/sec radians/sec"},
    {25, "rev/sec^2 rev/min^2 degrees/sec^2 radians/sec^2"},
    {26, "DutyCycles"},
    {27, "microW W Btu/sec"},
    {28, "microJ J Btu"},
    {29, "kg-mm^2 lbm-in^2 lbf-in-sec^2"},
    {30,
     "kg/m-sec(Pa-sec) kg/mm-sec g/cm-sec(Poise) lbf-sec/in^2 lbf-sec/ft^2 lbm/in-sec lbm/ft-sec mN-sec/mm^2 N-sec/mm^2 "
     "N-sec/cm^2 N-sec/m^2"},
    {31, "microW/mm^3 W/mm^3 W/m^3 Btu/sec-in^3 Btu/hr-in^3 Btu/hr-ft^3"},
    {32, "microW/C W/C Btu/sec-F Btu/hr-F"},
    {33, "microW/mm-C W/mm-C W/m-K Btu/sec-in-F Btu/hr-in-F Btu/hr-ft-F"},
    {34, "C/microW C/W F-sec/Btu F-hr/Btu"},
    {35, "kg/sec g/sec lbf-sec/ft lbf-sec/in lbm/sec"},
    {36, "m^3/sec mm^3/sec m^3/hr in^3/sec ft^3/min(CFM) l/sec l/min"},
    {37, "deltaC deltaF deltaK deltaR"},
    {38, "Hz kHz MHz GHz"},
    {39, "1/m 1/mm 1/in 1/ft"},
    {40, "in^4 ft^4 mm^4 m^4"},
    {41, "lbm/sec lbfsec/in kg/sec"},  // damping
    {42, "lbm-ft^2/sec^2 lbf-in microJ J"},
    {43, "lbm-ft^2/sec^3 lbf-in/sec microW W"},
    {44, "lbf-sec lbm-in/sec lbm-ft/sec kg-mm/sec kg-m/sec"},
    {45, "C/m C/mm F/in F/ft"},
    {46, "m^2/sec^2 mm^2/sec^2 in^2/sec^2 ft^2/sec^2"},
    {47, "m^2/sec^3 mm^2/sec^3 in^2/sec^3 ft^2/sec^3"},
    {48, "kg/sec-m^2 kg/sec-mm^2 lbf-sec/in^3 lbf-sec/ft^3 lbm/sec-in^2 lbm/sec-ft^2"},
    {49, "kg/m kg/mm t/m t/mm lbf-sec^2/in^2 lbf-sec^2/ft^2 lbm/in ? lbm/ft"},
    {50, "kg/m^2 kg/mm^2 t/m^2 t/mm^2 lbf-sec^2/in^3 lbf-sec^2/ft^3 lbm/in^2 lbm/ft^2"},
    {51, "A mA"},
    {52, "ohm"},
    {53, "ohm-m ohm-mm ohm-in ohm-ft Mohm-m kohm-m ohm-cm kohm-ft Mohm-ft"},
    {54, "mho"},
    {55, "V mV"},
    {56, "V/C V/F V/K V/R"},
    {57, "ft^2/hr ft^2/sec in^2/sec m^2/hr mm^2/sec cm^2/sec m^2/sec"},
    {58, "microJ/kg J/kg kJ/kg Btu/lbm cal/g lbf-in-in/lbf-sec^2 Btu-in/lbf-sec^2 lbf-in/lbm"},
    {59, "microJ/mm^2 J/cm^2 J/m^2 Btu/in^2 Btu/ft^2"},
    {60, "1/C 1/F"},
    {61, "1/C-sec 1/F-sec"},
    {62, "sec/C sec/F"},
    {63, "mN-sec/mm^3 N-sec/m^3 lbf-sec/in^3 lbf-sec/ft^3"},
    {64, "mm^4/mN^2 mm^4/N^2 m^4/N^2 in^4/lbf^2"},
};
// The one quantity whose units differ in where zero lies. Differences of temperature are quantity
// 37 and get a factor alone.
constexpr int temperature = 18;

constexpr double inch = 25.4, foot = 12 * inch;
// In mm, kg and seconds a pound-force is 0.45359237 kg times 9806.65 mm/sec^2, about 4448.2.
constexpr double pound = 0.45359237, pound_force = 9806.65 * pound;
// The mass that one lbf accelerates by one inch per second squared, about 175.13 kg. With it as
// the base unit of mass, lbf comes out as exactly the unit of force.
constexpr double inch_mass = pound_force / inch, fahrenheit = 5.0 / 9;  // the base units of parts in inches
// In the same base a joule is 1e6, since a newton is 1000 and a metre is 1000.
constexpr double btu = 1055.05585262e6;

// What the names of units consist of: its size in mm, kg, s and C, and the powers of length, mass and temperature in it.
struct unit_word {
    std::string_view name;
    double size;
    // Used for parts in inches only, so a wrong power spoils those while metric parts still look
    // right. Seconds, degrees and amperes are the same in both systems and need no power. Force
    // counts as length 1 and mass 1, energy as length 2 and mass 1.
    int length = 0, mass = 0, degree = 0;
};
// clang-format off
constexpr unit_word words[] = {
    {"m", 1000, 1}, {"mm", 1, 1}, {"cm", 10, 1}, {"km", 1e6, 1},
    {"micron", 1e-3, 1}, {"nm", 1e-6, 1}, {"angstrom", 1e-7, 1},
    {"in", inch, 1}, {"ft", foot, 1}, {"mi", 5280 * foot, 1}, {"l", 1e6, 3},
    {"kg", 1, 0, 1}, {"g", 1e-3, 0, 1}, {"t", 1000, 0, 1}, {"Mg", 1000, 0, 1}, {"lbm", pound, 0, 1},
    {"slug", pound_force / foot, 0, 1}, {"Slugs", pound_force / foot, 0, 1},
    {"kgf-sec^2/mm", 0.00980665, 0, 1},                                          // NX's own size, which does not fit the name
    {"sec", 1}, {"min", 60}, {"hr", 3600}, {"hour", 3600},
    {"Hz", 1}, {"kHz", 1e3}, {"MHz", 1e6}, {"GHz", 1e9},
    {"degrees", 1}, {"radians", 57.29577951308232}, {"rev", 360},
    {"C", 1, 0, 0, 1}, {"K", 1, 0, 0, 1}, {"F", fahrenheit, 0, 0, 1}, {"R", fahrenheit, 0, 0, 1},
    {"deltaC", 1, 0, 0, 1}, {"deltaK", 1, 0, 0, 1}, {"deltaF", fahrenheit, 0, 0, 1}, {"deltaR", fahrenheit, 0, 0, 1},
    {"gs", 9806.65, 1}, {"mN", 1, 1, 1}, {"N", 1e3, 1, 1}, {"kgf", 9806.65, 1, 1}, {"lbf", pound_force, 1, 1}, {"lbfsec", pound_force, 1, 1},
    {"Pa", 1e-3, -1, 1}, {"bars", 100, -1, 1}, {"atmospheres", 101.325, -1, 1},
    {"H20", 9.80665e-3, -2, 1}, {"Hg", 0.133322, -2, 1},           // pressure by the height of a column
    {"lbt", pound_force, 1, 1}, {"atomospheres", 101.325, -1, 1},  // as older parts spell them
    {"microJ", 1, 2, 1}, {"mJ", 1e3, 2, 1}, {"J", 1e6, 2, 1}, {"kJ", 1e9, 2, 1}, {"Btu", btu, 2, 1}, {"cal", 4.1868e6, 2, 1},
    {"microW", 1, 2, 1}, {"mW", 1e3, 2, 1}, {"W", 1e6, 2, 1},
    {"ohm", 1e6, 2, 1}, {"kohm", 1e9, 2, 1}, {"Mohm", 1e12, 2, 1}, {"mho", 1e-6, -2, -1},
    {"A", 1}, {"mA", 1e-3}, {"V", 1e6, 2, 1}, {"mV", 1e3, 2, 1},
    {"1", 1}, {"DutyCycles", 1},
};
// clang-format on

// Where the scales of C, F, K and R begin, in K.
constexpr double zeros[] = {273.15, 459.67 * fahrenheit, 0, 0};

// 0 for a word that is not known.
double size_of_word(std::string_view name, bool inches) {
    // The exact spelling is tried first; the second search accepts others, such as MM for mm.
    const unit_word* word = std::ranges::find(words, name, &unit_word::name);
    if (word == std::end(words))
        word = std::ranges::find_if(words, [&](const unit_word& known) { return equal_ignoring_case(known.name, name); });
    if (word == std::end(words)) return 0;
    if (!inches) return word->size;
    // Divides by the size of the inch system's own base unit. For ft that is 304.8 / 25.4 = 12,
    // for lbf 4448.2 / (25.4 * 175.13) = 1, and for C 1 / (5 / 9) = 1.8.
    return word->size / (std::pow(inch, word->length) * std::pow(inch_mass, word->mass) * std::pow(fahrenheit, word->degree));
}

// Names multiply with "-", divide by all that follows "/", and explain themselves in brackets.
double size_of_name(std::string_view name, bool inches) {
    // What stands in brackets would otherwise be read as further words: "slug(lbf-sec^2/ft)" is
    // looked up as "slug".
    name = name.substr(0, name.find('('));
    // The whole name goes first because the table has an entry, kgf-sec^2/mm, that contains
    // separators itself and whose size differs from the product of its parts.
    if (double whole = size_of_word(name, inches); whole != 0) return whole;
    double size = 1;
    // The sign outlives the word after "/", so in "Btu/sec-in^2-F" the sec, in^2 and F all divide.
    // For "lbf/in^2" the steps are 4448.2, then times 25.4 to the power -2, which gives about
    // 6.895.
    for (int sign = 1; !name.empty();) {
        std::size_t end = std::min(name.find_first_of("-/"), name.size());
        std::string_view word = name.substr(0, end);
        std::size_t hat = word.find('^');
        // A power is a single digit.
        int power = hat == word.npos ? 1 : word[hat + 1] - '0';
        size *= std::pow(size_of_word(word.substr(0, hat), inches), sign * power);
        // Set only after the word before the "/" has been counted, which still belongs above the
        // line.
        if (end < name.size() && name[end] == '/') sign = -1;
        name.remove_prefix(std::min(end + 1, name.size()));
    }
    // An unknown word has size 0: above the line it makes the product 0, below it infinite, and
    // both together give a NaN. All of them end as 0, the mark of an unknown size.
    return std::isfinite(size) ? size : 0;
}

}  // namespace

std::string_view unit_name(int quantity_number, int unit) {
    const quantity* found = std::ranges::find(quantities, quantity_number, &quantity::number);
    if (found == std::end(quantities) || unit < 1) return {};
    std::string_view names = found->units;
    // Drops one name for each unit before the wanted one. Running out of blanks means that the
    // number is past the end of the list.
    for (; unit > 1; unit--) {
        std::size_t blank = names.find(' ');
        if (blank == names.npos) return {};
        names.remove_prefix(blank + 1);
    }
    names = names.substr(0, names.find(' '));
    return names == "?" ? std::string_view{} : names;
}

unit_size size_of_unit(std::string_view name) {
    const std::size_t scale = std::string_view("CFKR").find(name);
    // The letter's position in "CFKR" is also its index in zeros. F gets 255.37 - 273.15 = -17.78,
    // so a stored 100 C is shown as (100 + 17.78) / (5 / 9) = 212.
    return {size_of_name(name, false), scale == name.npos ? 0 : zeros[scale] - zeros[0]};
}

unit_size size_of_unit(int quantity_number, int unit, bool inches) {
    std::string_view name = unit_name(quantity_number, unit);
    if (name.empty()) return {};
    double size = size_of_name(name, inches);
    if (quantity_number != temperature) return {size};
    // The unit is within zeros here, as unit_name found a name for it among the four. The flag
    // serves as an index: 0 is C, the base of metric parts, and 1 is F, that of parts in inches.
    // The difference is in kelvins, so for inches it is turned into degrees F. C in such a part
    // gets 17.78 / (5 / 9) = 32 and factor 1.8, which shows 212 as 100.
    return {size, (zeros[unit - 1] - zeros[inches]) / (inches ? fahrenheit : 1)};
}

}  // namespace voran
