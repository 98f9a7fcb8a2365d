/*
 * Groups the references that describe a block, a cylinder, a sphere and a cone. The structs hold
 * no numbers, so a value is had only by resolving a reference against its feature.
 */
#pragma once

#include "object/layout.h"

namespace voran {

// Positions and directions are three expressions each.
using ref3 = std::array<ref, 3>;

struct block_fields {
    ref3 origin{};
    ref length, width, height;
    ref3 base_corner{}, top_corner{}, x_direction{}, y_direction{};
    ref point;
};
struct cylinder_fields {
    ref3 position{}, direction{};
    ref diameter, height;
    ref axis;
};
struct sphere_fields {
    ref3 centre{};
    ref diameter;
};
struct cone_fields {
    ref3 position{};
    ref first_size;
    ref3 sizes{};
    ref last_size;
    ref3 direction{};
    std::array<ref, 2> more{};
};

}  // namespace voran
