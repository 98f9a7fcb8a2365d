#include "material/unit_inference.h"

#include "object/unit_conversion.h"
#include "reader/text.h"

#include <cmath>

namespace voran {
namespace {

// How much a stored 1 is in each unit. They are tried in order; a factor of 0 is for the unit that is left when no other one fits.
enum class base { metric, english, any };
using enum base;
struct known_unit {
    int quantity;
    base stored_in;
    double factor;
    const char* name;  // as NX spelled it before it numbered its units
    double zero = 0;
};
// clang-format off
constexpr known_unit units[] = {
    {14, english, 1, "lbf/in^2(psi)"},
    {14, english, 6.89476, "mN/mm^2(KPa)"},
    {14, english, 0.00689476, "N/mm^2(MPa)"},
    {14, english, 0, "Pa(N/m^2)"},
    {14, metric, 1, "mN/mm^2(KPa)"},
    {14, metric, 0.001, "N/mm^2(MPa)"},
    {14, metric, 1000, "Pa(N/m^2)"},
    {14, metric, 0.1, "N/cm^2"},
    {14, metric, 0.00986923266716013, "atomospheres"},
    {14, metric, 0.01, "bars"},
    {14, metric, 101.971621297793, "mm-H20"},
    {14, metric, 7.50061561302644, "mm-Hg"},
    {14, metric, 4.0146307866231, "in-H20"},
    {14, metric, 0.295299830714421, "in-Hg"},
    {14, metric, 20.88541, "lbt/ft^2"},
    {14, metric, 0, "lbf/in^2(psi)"},
    {4, english, 1, "lbf-sec^2/in^4"},
    {4, english, 10686878.208, "Kg/m^3"},
    {4, english, 0.010686878208, "Kg/mm^3"},
    {4, english, 20736, "Slugs/ft^3"},
    {4, english, 386.087766, "lbm/in^3"},
    {4, english, 1.0686878208e-5, "t/mm^3"},
    {4, english, 0, "t/m^3"},
    {4, metric, 1, "Kg/mm^3"},
    {4, metric, 1e9, "Kg/m^3"},
    {4, metric, 1e6, "t/m^3"},
    {4, metric, 0.001, "t/mm^3"},
    {4, metric, 93.57269546231176, "lbf-sec^2/in^4"},
    {4, metric, 1940323.4131064967, "Slugs/ft^3"},
    {4, metric, 0, "lbm/in^3"},
    {22, english, 1, "1/F"},
    {22, english, 0, "1/C"},
    {22, metric, 1, "1/C"},
    {22, metric, 0, "1/F"},
    {18, english, 1, "F"},
    {18, english, 1/1.8, "C", -32/1.8},
    {18, english, 1/1.8, "K", 273.15-32/1.8},
    {18, english, 0, "R"},
    {18, metric, 1, "C"},
    {18, metric, 1.8, "F", 32},
    {18, metric, 1, "K", 273.15},
    {18, metric, 0, "R"},
    {21, english, 1, "Btu/sec-in-F"},
    {21, english, 74768031.5, "microW/mm-c"},
    {21, english, 74.7680315, "W/mm-c"},
    {21, english, 74768.0315, "W/m-k"},
    {21, english, 0, "Btu/hr-ft-F"},
    {21, metric, 1, "microW/mm-c"},
    {21, metric, 1e-6, "W/mm-c"},
    {21, metric, 0.001, "W/m-k"},
    {21, metric, 0.00057787536, "Btu/hr-ft-F"},
    {21, metric, 0, "Btu/sec-in-F"},
    {23, english, 1, "Btu/lbm-F"},
    {23, english, 4.184e9, "microJ/Kg-k"},
    {23, english, 4184, "J/Kg-k"},
    {23, english, 4.184, "KJ/Kg-k"},
    {23, english, 0, "Btu-in/lbf-sec^2-F"},
    {23, metric, 1, "microJ/Kg-k"},
    {23, metric, 1e-6, "J/Kg-k"},
    {23, metric, 1e-9, "KJ/Kg-k"},
    {23, metric, 2.39005736137667e-10, "Btu/lbm-F"},
    {23, metric, 0, "Btu-in/lbf-sec^2-F"},
    {53, any, 1, "ohm-mm"},
    {53, any, 0.001, "ohm-m"},
    {53, any, 0.0393700787, "ohm-in"},
    {53, any, 1e-9, "Mohm-m"},
    {53, any, 1e-6, "kohm-m"},
    {53, any, 0.1, "ohm-cm"},
    {53, any, 3.28083989501312e-6, "kohm-ft"},
    {53, any, 3.28083989501312e-9, "Mohm-ft"},
    {53, any, 0, "ohm-ft"},
    {64, any, 1, "mm^4/mN^2"},
    {64, any, 1e6, "mm^4/N^2"},
    {64, any, 1e-6, "m^4/N^2"},
    {64, any, 0, "in^4/lbf^2"},
    {30, any, 1, "kg/mm-sec"},
    {30, any, 1000, "kg/m-sec(pa-sec)"},
    {30, any, 10000, "g/cm-sec(Poise)"},
    {30, any, 0.145038, "lbf-sec/in^2"},
    {30, any, 20.8855, "lbf-sec/ft^2"},
    {30, any, 55.9976, "lbm/in-sec"},
    {30, any, 0.001, "N-sec/mm^2"},
    {30, any, 0.1, "N-sec/cm^2"},
    {30, any, 0, "lbm/ft-sec"},
    {8, any, 1, "mm/sec"},
    {8, any, 0.001, "m/sec"},
    {8, any, 0.00328084, "ft/sec"},
    {8, any, 0.0036, "km/hr"},
    {8, any, 0.1, "cm/sec"},
    {8, any, 0.00223694, "mi/hr"},
    {8, any, 0, "in/sec"},
    {3, any, 1, "kg"},
    {3, any, 1000, "g"},
    {3, any, 0.001, "t"},
    {3, any, 0.0685218, "Slug(lbf-sec^2/ft)"},
    {3, any, 0.00571015, "lbf-sec^2/in"},
    {3, any, 0, "lbm"},
    {58, any, 1, "microJ/kg"},
    {58, any, 1e-6, "J/kg"},
    {58, any, 1e-9, "KJ/Kg"},
    {58, any, 4.299226139493e-10, "Btu/lbm"},
    {58, any, 2.38845896627496e-10, "cal/g"},
    {39, any, 1, "1/mm"},
    {39, any, 1000, "1/m"},
    {39, any, 25.4, "1/in"},
    {39, any, 0, "1/ft"},
};
// clang-format on

template <class Fits> const char* first_unit(int quantity, bool is_english, Fits fits) {
    for (const known_unit& unit : units) {
        bool is_candidate = unit.quantity == quantity && (unit.stored_in == any || (unit.stored_in == english) == is_english);
        if (is_candidate && fits(unit)) return unit.name;
    }
    return nullptr;
}

}  // namespace

const char* stored_unit(int quantity, bool is_english) {
    return first_unit(quantity, is_english, [](const known_unit&) { return true; });
}

const char* unit_that_fits(int quantity, bool is_english, double stored, double typed) {
    return first_unit(quantity, is_english, [&](const known_unit& unit) {
        double expected = stored * unit.factor + unit.zero;
        return unit.factor == 0 || std::abs(expected - typed) <= std::abs(typed) / 1000;
    });
}

int unit_number(int quantity, const char* name) {
    for (int number = 1; name && number <= 12; number++)
        if (equal_ignoring_case(unit_name(quantity, number), name)) return number;
    return name && std::string_view(name) == "lbt/ft^2" ? 6 : 1;
}

}  // namespace voran
