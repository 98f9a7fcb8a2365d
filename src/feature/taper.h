#pragma once

#include "object/layout.h"

namespace voran {

// Where an edge has another angle: a fraction of its length.
struct taper_point {
    double position = 0;
    ref angle;
};
struct tapered_edge {
    ref edge;
    std::vector<taper_point> points;
};

struct taper_fields {
    std::array<double, 2> tolerances{};
    ref angle;  // from release 30 on the first of `angles`
    std::vector<ref> faces, angles;
    ref direction, point;
    std::uint8_t closing = 0;
};
struct body_taper {
    std::array<double, 2> tolerances{};
    ref angle;
    std::int32_t option = 0;
    ref direction;
    std::uint8_t closing = 0;
};
struct edge_taper_fields {
    body_taper taper;
    std::vector<tapered_edge> edges;
    ref last_reference;  // of releases
    std::vector<ref> last_references;
};
struct face_taper_fields {
    body_taper taper;
    std::vector<ref> faces;
};

}  // namespace voran
