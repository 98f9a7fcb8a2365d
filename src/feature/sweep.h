#pragma once

#include "feature/boolean.h"

namespace voran {

// --- extrudes

// A distance, or an object at which the extrude ends: a chosen one, the next face, or the far side of a body.
struct extrude_end {
    class_name kind;
    ref distance, object;
};
// Symmetric ones have only `both`.
struct extrude_limits {
    class_name kind;
    extrude_end start, end, both;
};
struct extrude_taper {
    class_name kind;  // from the edge or from the profile
    ref angle;
};
struct labelled_object {
    ref object;
};
struct extrude_fields {
    extrude_limits limits;   // along the direction
    extrude_limits offsets;  // across it, for walls
    ref section;             // the collector of the profile
    std::int32_t options = 0;
    std::array<std::vector<labelled_object>, 4> sources{};  // of the profile
    extrude_taper taper;
    boolean_component boolean;
    ref direction;
};

// --- sweeps along a guide, about an axis or along a direction

struct sweep_profile {
    std::vector<ref> objects, sources;
    std::int32_t options = 0;
};
struct sweep_base {
    sweep_profile guide, section;
    std::vector<ref> bounds;  // the faces between which it runs
    std::int32_t bound_code = 0, options = 0;
    std::int16_t kind = 0;  // 101 to 105 extruded, 201 revolved, 300 swept, 400 cable
};
// Points and directions are in metres. They count where no axis is named.
struct extruded_fields {
    sweep_base sweep;
    vec3 origin{}, direction{};
    ref taper_angle, start, end;
    std::array<ref, 2> offsets{};
    ref axis;
};
struct revolved_fields {
    sweep_base sweep;
    vec3 origin{}, direction{}, third_vector{};
    ref start_angle, end_angle;
    std::array<ref, 2> offsets{};
    ref section, axis;
};
struct swept_fields {
    sweep_base sweep;
    vec3 vector{};
    std::array<ref, 2> offsets{};
};
struct cable_fields {
    sweep_base sweep;
    ref outer_diameter, inner_diameter;
};

}  // namespace voran
