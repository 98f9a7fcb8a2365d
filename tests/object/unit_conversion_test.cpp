/*
 * Checks that a stored number, sent through the size that belongs to its quantity, its unit and
 * its system, comes out as the number shown to the user. A unit is addressed by two integers, the
 * quantity and a unit that counts from 1 within it. Names and sizes are looked up by the same
 * pairs, and the last test holds the two together.
 */
#include "object/unit_conversion.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The flag tells in which system the stored value is held, not the shown one: a length of 10 in
// unit 2 is shown as 254 with inches, while 254 with metric stays 254.
constexpr bool metric = false, inches = true;
constexpr int length = 0, volume = 2, mass = 3, density = 4, angle = 7, temperature = 18, conductivity = 21, specific_heat = 23;
constexpr int angular_velocity = 24, mass_by_length = 49, resistivity = 53, energy_by_mass = 58, last_quantity = 64;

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
        {2, metric, mass, 8, 2 / 0.00980665},
        {180, metric, angle, 1, 3.14159265358979},
        {180, inches, angle, 1, 3.14159265358979},
        {100, metric, temperature, 2, 212},
        {100, metric, temperature, 3, 373.15},
        {100, metric, temperature, 4, 671.67},
        {212, inches, temperature, 1, 100},
        {212, inches, temperature, 3, 373.15},
        {212, inches, temperature, 4, 671.67},
        // as a part of NX 8.5 in inches holds them: 0.0975 lbm/in^3, 0.13607 lbm, and an expression "1"
        {0.0002525323191359248, inches, density, 7, 0.0974998451754},
        {0.00035243531093819285, inches, mass, 6, 0.136071249686},
        {9338.031147192, inches, conductivity, 4, 1},
        {3605307.210614421, inches, specific_heat, 4, 1},
        {360, metric, angular_velocity, 1, 1},
        {8.850745791327183, inches, resistivity, 3, 1},
        {4186800000, metric, energy_by_mass, 5, 1},
        // no such units
        {5, metric, length, 0, 5},
        {5, metric, length, 11, 5},
        {5, metric, 1000, 1, 5},
        {5, inches, -1, -1, 5},
    };
    for (const auto& c : cases) {
        // The tolerance grows with the expected value, since these run from about 0.097 to 671.67.
        // An expected value of zero would leave no room at all, and a negative one could not pass.
        EXPECT_NEAR(size_of_unit(c.quantity, c.unit, c.system).shown(c.stored), c.shown, 1e-9 * c.shown)
            << c.stored << " quantity " << c.quantity << " unit " << c.unit;
    }
}

TEST(unit_conversion, names_units) {
    EXPECT_EQ(unit_name(length, 1), "m");
    EXPECT_EQ(unit_name(temperature, 4), "R");
    EXPECT_EQ(unit_name(temperature, 5), "");
    EXPECT_EQ(unit_name(temperature, 0), "");
    EXPECT_EQ(unit_name(999, 1), "");
    // Unit 8 has no name although unit 9 has one, so an empty name does not mark the end of a
    // quantity's units.
    EXPECT_EQ(unit_name(mass_by_length, 8), "");
    EXPECT_EQ(unit_name(mass_by_length, 9), "lbm/ft");
}

TEST(unit_conversion, knows_the_size_of_every_unit_with_a_name) {
    for (int quantity = 0; quantity <= last_quantity; quantity++) {
        EXPECT_NE(unit_name(quantity, 1), "") << quantity;
        // Goes on past the last unit of a quantity, for length 11 is already too far, so that a
        // size without a name fails as well as a name without a size.
        for (int unit = 1; unit <= 12; unit++) {
            std::string_view name = unit_name(quantity, unit);
            // An unknown unit must not have a positive factor in both systems, even though its
            // size still shows a value unchanged.
            bool is_known = size_of_unit(quantity, unit, metric).factor > 0 && size_of_unit(quantity, unit, inches).factor > 0;
            EXPECT_EQ(is_known, !name.empty()) << quantity << " " << name;
        }
    }
}

}  // namespace
}  // namespace voran
