#pragma once

namespace voran {

// Files hold a real value in the base unit of its quantity, which differs between parts in millimetres and in inches. This
// gives the value in the unit that the user chose; one in an unknown unit stays as it is. `add` and `factor` are those of a
// custom unit: stored = factor * shown + add. A factor of 0 stands for none.
double from_base_unit(double stored, bool inches, int quantity, int unit, double add, double factor);

}  // namespace voran
