#pragma once

#include "feature/boolean.h"

namespace voran {

// Walls, offset faces, and sheets that are sewn, trimmed or thickened.

struct hollow_fields {
    double tolerance = 0;  // in metres
    ref thickness;
    std::vector<ref> removed_faces, region_faces, second_faces;
    std::vector<ref> alternate_faces, alternate_thicknesses;
};

struct offset_fields {
    ref distance;
    std::vector<ref> faces;
};
struct sheet_distance {
    ref distance;
};
struct labelled_face {
    ref face;
};
struct offset_sheet_fields {
    std::vector<sheet_distance> distances;
    std::vector<labelled_face> faces;
};

struct thicken_fields {
    ref body;  // up to release 24
    std::array<ref, 2> offsets{};
    double tolerance = 0;
};
struct thicken_region_fields {
    std::array<ref, 2> offsets{};
    double tolerance = 0;
};

struct sew_fields {
    double tolerance = 0;
    std::vector<ref> targets, tools;
    std::int32_t flag = 0;
};
struct glue_fields {
    sew_fields sewn;
    std::vector<ref> faces, other_faces;
};

struct trim_fields {
    vec3 direction{};
    std::vector<ref> trimmed;
    ref boundary;
    std::int32_t flag = 0;
};

// Scaled bodies, about a point, in a frame, or along an axis

struct uniform_scale_fields {
    ref factor, point;
};
struct frame_scale_fields {
    std::array<ref, 3> factors{};
    ref csys;
};
struct axis_scale_fields {
    std::array<ref, 2> factors{};  // along the axis, and across it
    ref direction, point;
};

}  // namespace voran
