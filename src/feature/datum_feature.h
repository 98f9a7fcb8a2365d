#pragma once

#include "object/layout.h"

namespace voran {

// A frame, and the points, axes and planes that come with it. Single axes and planes are the result of their feature.
struct datum_csys_fields {
    ref csys, origin;
    std::array<ref, 3> axes{}, planes{};
};
struct datum_point_fields {
    ref point;
};

}  // namespace voran
