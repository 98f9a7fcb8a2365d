/*
 * Chains two placements into one by multiplying their row-major matrices.
 */
#pragma once

#include "object/matrix.h"

namespace voran {

// Moves as `first` does, and then as `last`.
inline ug_matrix4X4 operator*(const ug_matrix4X4& last, const ug_matrix4X4& first) {
    ug_matrix4X4 both = last;
    // Offsets 0 to 11 are computed; the bottom row stays as copied from `last`, so both operands
    // need 0 0 0 1 there.
    for (std::size_t row = 0; row < 12; row += 4)
        for (std::size_t column = 0; column < 4; column++) {
            double sum = 0;
            for (std::size_t i = 0; i < 3; i++) sum += last.values[row + i] * first.values[4 * i + column];
            both.values[row + column] = column == 3 ? last.values[row + 3] + sum : sum;
        }
    return both;
}

}  // namespace voran
