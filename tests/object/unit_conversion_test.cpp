#include "object/unit_conversion.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

constexpr bool metric = false, inches = true;
constexpr int length = 0, volume = 2, mass = 3, angle = 7, strain = 15, temperature = 18, custom = 100;

TEST(unit_conversion, gives_the_value_that_the_user_typed) {
    const struct {
        double stored;
        bool system;
        int quantity, unit;
        double shown;
    } cases[] = {
        {254, metric, length, 2, 254},
        {254, metric, length, 3, 10},
        {10, inches, length, 2, 254},
        {10, inches, length, 3, 10},
        {1.395604777020621, inches, volume, 3, 1.395604777020621},
        {0.00035243531093819285, inches, mass, 6, 0.13607124968},      // as a part of NX 8.5 holds it, which weighs 0.13607 lbf
        {180, metric, angle, 1, 3.14159265359},
        {180, inches, angle, 1, 3.14159265359},
        {100, metric, temperature, 2, 212},
        {100, metric, temperature, 3, 373.15},
        {100, metric, temperature, 4, 671.67},
        {212, inches, temperature, 1, 100},
        {212, inches, temperature, 3, 373.15},
        {212, inches, temperature, 4, 671.67},
        {5, metric, length, 0, 5},                                     // no such units
        {5, metric, length, 11, 5},
        {5, metric, 1000, 1, 5},
        {5, inches, -1, -1, 5},
    };
    for (const auto& c : cases) {
        EXPECT_NEAR(from_base_unit(c.stored, c.system, c.quantity, c.unit, 0, 0), c.shown, 1e-9 * c.shown)
            << c.stored << " quantity " << c.quantity << " unit " << c.unit;
    }
}

TEST(unit_conversion, converts_custom_units_by_their_own_factors) {
    EXPECT_EQ(from_base_unit(10, metric, length, custom, 0, 2), 5);
    EXPECT_EQ(from_base_unit(10, inches, strain, custom, 4, 2), 3);
    EXPECT_EQ(from_base_unit(10, metric, strain, custom, 0, 2), 10);
    EXPECT_EQ(from_base_unit(10, metric, 88, custom, 0, 2), 10);
    EXPECT_EQ(from_base_unit(10, metric, length, custom, 0, 0), 10);   // none stored
}

}  // namespace
}  // namespace voran
