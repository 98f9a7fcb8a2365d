#pragma once

#include <span>
#include <string_view>

namespace voran {

// The values of a material before NX 7.5 stand in sets: one for its kind, and up to three more.
enum class property_set_kind { isotropic, anisotropic, orthotropic, fluid, formability, strength, fatigue };

struct property_row {
    std::string_view name;
    int quantity;  // of its unit; -1 when it has none
    int place;     // in the block that hosts get for the kind of material
    int since = 0;
    bool is_number = false;  // never a curve
    int unit_since = 0;
};

// In the order in which they are stored.
std::span<const property_row> rows_of(property_set_kind kind);

}  // namespace voran
