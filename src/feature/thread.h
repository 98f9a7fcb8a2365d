#pragma once

#include "feature/parameter_block.h"
#include "voran/hole_features.h"

namespace voran {

// A thread that only drawings show, of its own or of the holes of a package.
struct stored_thread {
    vec3 values{};
    std::string standard;
    ref length;
    std::string size;
    ref pitch, angle, major_diameter, minor_diameter, drill_diameter;
    ref face, start_face;
    std::string method;
    std::int32_t side = 0;  // 5 outside, 6 in a hole
    std::int32_t flag = 0;
    std::int32_t kind = 0;
    std::int32_t starts = 0;
    std::int32_t has_full_length = 0;
};

}  // namespace voran
