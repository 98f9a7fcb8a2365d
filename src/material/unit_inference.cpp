/*
 * Works out in which unit a user typed a value by comparing it with the number that was stored.
 * The table lists unit names by quantity and unit system, and the order of names is the order of
 * the trials. The stored number is taken to a common base and from there to one candidate after
 * another, until the result agrees with the typed number. A name found that way can then be turned
 * into the number of its unit.
 */
#include "material/unit_inference.h"

#include "object/unit_conversion.h"
#include "reader/text.h"

#include <array>
#include <cmath>

namespace voran {
namespace {

enum class base { metric, english, any };
using enum base;
struct unit_list {
    int quantity;
    base stored_in;
    // As NX spelled them before it numbered its units. Numbers are stored in the first one. The others are tried in order, and the last
    // one is what is left when none fits.
    std::array<const char*, 12> names;
    bool has_last = true;
};
constexpr unit_list lists[] = {
    {14, english, {"lbf/in^2(psi)", "mN/mm^2(KPa)", "N/mm^2(MPa)", "Pa(N/m^2)"}},
    {14,
     metric,
     {"mN/mm^2(KPa)", "N/mm^2(MPa)", "Pa(N/m^2)", "N/cm^2", "atomospheres", "bars", "mm-H20", "mm-Hg", "in-H20", "in-Hg",
      "lbt/ft^2", "lbf/in^2(psi)"}},
    {4, english, {"lbf-sec^2/in^4", "Kg/m^3", "Kg/mm^3", "Slugs/ft^3", "lbm/in^3", "t/mm^3", "t/m^3"}},
    {4, metric, {"Kg/mm^3", "Kg/m^3", "t/m^3", "t/mm^3", "lbf-sec^2/in^4", "Slugs/ft^3", "lbm/in^3"}},
    {22, english, {"1/F", "1/C"}},
    {22, metric, {"1/C", "1/F"}},
    {18, english, {"F", "C", "K", "R"}},
    {18, metric, {"C", "F", "K", "R"}},
    {21, english, {"Btu/sec-in-F", "microW/mm-c", "W/mm-c", "W/m-k", "Btu/hr-ft-F"}},
    {21, metric, {"microW/mm-c", "W/mm-c", "W/m-k", "Btu/hr-ft-F", "Btu/sec-in-F"}},
    {23, english, {"Btu/lbm-F", "microJ/Kg-k", "J/Kg-k", "KJ/Kg-k", "Btu-in/lbf-sec^2-F"}},
    {23, metric, {"microJ/Kg-k", "J/Kg-k", "KJ/Kg-k", "Btu/lbm-F", "Btu-in/lbf-sec^2-F"}},
    {53, any, {"ohm-mm", "ohm-m", "ohm-in", "Mohm-m", "kohm-m", "ohm-cm", "kohm-ft", "Mohm-ft", "ohm-ft"}},
    {64, any, {"mm^4/mN^2", "mm^4/N^2", "m^4/N^2", "in^4/lbf^2"}},
    {30,
     any,
     {"kg/mm-sec", "kg/m-sec(pa-sec)", "g/cm-sec(Poise)", "lbf-sec/in^2", "lbf-sec/ft^2", "lbm/in-sec", "N-sec/mm^2",
      "N-sec/cm^2", "lbm/ft-sec"}},
    {8, any, {"mm/sec", "m/sec", "ft/sec", "km/hr", "cm/sec", "mi/hr", "in/sec"}},
    {3, any, {"kg", "g", "t", "Slug(lbf-sec^2/ft)", "lbf-sec^2/in", "lbm"}},
    {58, any, {"microJ/kg", "J/kg", "KJ/Kg", "Btu/lbm", "cal/g"}, false},
    {39, any, {"1/mm", "1/m", "1/in", "1/ft"}},
};

const unit_list* find_list(int quantity, bool is_english) {
    // The first list that matches is taken. A list marked any serves both systems; for the others
    // stored_in has to agree with is_english.
    for (const unit_list& list : lists)
        if (list.quantity == quantity && (list.stored_in == any || (list.stored_in == english) == is_english)) return &list;
    return nullptr;
}

}  // namespace

const char* stored_unit(int quantity, bool is_english) {
    const unit_list* list = find_list(quantity, is_english);
    return list ? list->names[0] : nullptr;
}

const char* unit_that_fits(int quantity, bool is_english, double stored, double typed) {
    const unit_list* list = find_list(quantity, is_english);
    if (!list) return nullptr;
    const unit_size stored_in = size_of_unit(list->names[0]);
    const char* last = nullptr;
    for (const char* name : list->names) {
        // Unused places in the array are null and end the loop. The metric stress list fills all
        // 12 places, so there the loop ends by itself.
        if (!name) break;
        last = name;
        double expected = size_of_unit(name).shown(stored * stored_in.factor + stored_in.zero);
        // The two may differ by a thousandth of the typed number. For 7.85e-6 typed as 7850 in a
        // metric part, Kg/mm^3 gives 7.85e-6 and fails, then Kg/m^3 gives 7850 and is returned. A
        // typed 0 leaves no tolerance at all.
        if (std::abs(expected - typed) <= std::abs(typed) / 1000) return name;
    }
    return list->has_last ? last : nullptr;
}

int unit_number(int quantity, const char* name) {
    for (int number = 1; name && number <= 12; number++)
        if (equal_ignoring_case(unit_name(quantity, number), name)) return number;
    // A null name skips the loop and is tested again here, because a string_view must not be made
    // from null.
    return name && std::string_view(name) == "lbt/ft^2" ? 6 : 1;
}

}  // namespace voran
