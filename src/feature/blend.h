#pragma once

#include "object/layout.h"

namespace voran {

// --- edge blends

// Where a variable radius has another value: a fraction of the edge's length.
struct blend_point {
    double position = 0;
    ref radius;
};
struct blend_set {
    class_name kind;  // of one edge, or of a cliff between two
    ref edge;         // of a cliff the first one
    std::vector<blend_point> points;
    std::array<ref, 2> radii{};
    ref second_edge;
};
struct edge_blend_fields {
    std::vector<ref> radii;  // the first one is the default
    std::vector<blend_set> sets;
    ref radius;  // in old releases
    std::uint8_t flag_1 = 0, flag_3 = 0, flag_2 = 0, flag_4 = 0, flag_5 = 0, flag_6 = 0;
};

// --- blends between two sets of faces

struct blend_wall {
    class_name kind;
    std::vector<ref> faces;
    std::uint8_t flag = 0;
};
// How the size changes along the blend; that there is a law tells the kind of blend.
struct blend_law {
    class_name kind;
};
struct face_blend_fields {
    blend_wall first_faces, second_faces;
    ref tolerance;
    std::vector<ref> edges;
    blend_law first_law;
    ref radius;
    blend_law second_law, third_law;
    std::vector<ref> curves;  // that the blend is tangent to
    std::int32_t code_a = 0, shape = 0, code_b = 0;
    std::uint8_t flag_q = 0, flag_p = 0;
};

// --- chamfers

struct chamfer_fields {
    ref first_offset, second_offset, angle;
    std::vector<ref> edges;
    std::uint8_t is_swapped = 0;  // the first offset belongs to the other side
};

}  // namespace voran
