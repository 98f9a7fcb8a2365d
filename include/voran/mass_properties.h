#pragma once

#include <cstdint>

// The mass properties that NX stored with a part, a component or a body, in kilograms and metres; all 0 when it stored none.
// The errors are estimates. Each unit is a code stored for the values behind it.
struct UG_MASS_PROPERTIES {
    std::uint32_t density_unit;
    double accuracy;  // 0.99, for example, was asked for
    double density;
    std::uint32_t area_unit;
    double area, area_error;
    std::uint32_t volume_unit;
    double volume, volume_error;
    std::uint32_t mass_unit;
    double mass, mass_error;
    std::uint32_t center_unit;
    double center[3], center_error;  // in the space of the part, also for a component
    std::uint32_t inertia_unit;
    double moments[3];   // about axes through the centre of mass: xx, yy, zz
    double products[3];  // xy, xz, yz, with the sign that they have in the inertia tensor
    double inertia_error;
    std::uint32_t last_unit;
};
static_assert(sizeof(UG_MASS_PROPERTIES) == 208);
