#pragma once

#include <string_view>

namespace voran {

// How large a unit is in the base units of its quantity, and where its zero lies there.
struct unit_size {
    double factor = 0;  // 0 for a unit whose size is not known
    double zero = 0;

    // The value that a user sees, from the one that the file holds. It stays as it is when the size is not known.
    double shown(double stored) const { return factor == 0 ? stored : (stored - zero) / factor; }
};

// Quantities and their units have numbers: of lengths 1 is m, 2 mm, 3 in. Custom units have the number 100, and tell their size.
constexpr int custom_unit = 100;

// As NX writes it, "lbf/in^2(psi)"; empty for a unit that is not known.
std::string_view unit_name(int quantity, int unit);

// By a name in any spelling, in the base units of metric parts.
unit_size size_of_unit(std::string_view name);
// Base units are those of mm, kg, seconds and C in metric parts, and those of in, lbf, seconds and F in parts in inches.
unit_size size_of_unit(int quantity, int unit, bool inches);

}  // namespace voran
