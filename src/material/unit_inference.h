#pragma once

namespace voran {

// Older materials don't tell the units of their values. What a user typed tells them, beside the number that was stored: 7850 for
// 7.85e-6 kg/mm^3 was typed in kg/m^3. Stresses are quantity 14, densities 4. Null when nothing fits.
const char* unit_that_fits(int quantity, bool is_english, double stored, double typed);
// The one in which numbers are stored.
const char* stored_unit(int quantity, bool is_english);

// The number of a unit in its quantity, by a name in any spelling; 1 for one that is not known.
int unit_number(int quantity, const char* name);

}  // namespace voran
