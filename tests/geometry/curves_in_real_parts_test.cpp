#include "geometry/curves.h"
#include "made_part.h"
#include "support/real_part.h"
#include "voran/datums.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <map>

namespace voran {
namespace {

template <class Visit> void visit_real_parts(Visit visit) {
    for (const std::string& file : sample_files()) {
        SCOPED_TRACE(file);
        if (real_part real(file); real) visit(real.part);
    }
}

double distance(const vec3& a, const vec3& b) { return std::hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]); }

template <class T, class Get> bool is_direction(T* object, Get get) {
    return std::abs(distance(point_of([&](double* to) { (object->*get)(to); }), {}) - 1) < 1e-9;
}

bool has_rising_knots(UG_ENTITY* entity) {
    UG_BCURVE* curve = UG_BCURVE::cast(entity);
    const double *poles, *knots;
    std::int32_t pole_count, knot_count;
    curve->GetPoles(poles, pole_count);
    curve->GetKnots(knots, knot_count);
    return pole_count > 1 && knot_count == pole_count + curve->GetOrder() && std::is_sorted(knots, knots + knot_count);
}

const struct {
    const char* fact;
    int type;
    bool (*holds)(UG_ENTITY*);
} facts[] = {
    {"arcs have a radius", UG_TYPE_ARC, [](UG_ENTITY* e) { return UG_ARC::cast(e)->GetValue1() > 0; }},
    {"arcs have a plane", UG_TYPE_ARC,
     [](UG_ENTITY* e) { return is_direction(UG_ARC::cast(e)->GetMatrix(), &UG_MATRIX::GetZAxis); }},
    {"conics have a plane", UG_TYPE_CONIC,
     [](UG_ENTITY* e) { return is_direction(UG_ELLIPSE::cast(e)->GetMatrix(), &UG_MATRIX::GetZAxis); }},
    {"ellipses have half axes", UG_TYPE_CONIC,
     [](UG_ENTITY* e) { return UG_ELLIPSE::cast(e)->GetValue10() > 0 && UG_ELLIPSE::cast(e)->GetValue11() > 0; }},
    {"knots rise", UG_TYPE_BCURVE, has_rising_knots},
    {"planes have a normal", UG_TYPE_PLANE, [](UG_ENTITY* e) { return is_direction(UG_PLANE::cast(e), &UG_PLANE::GetNormal); }},
    {"frames have an x axis", UG_TYPE_CSYS, [](UG_ENTITY* e) { return is_direction(UG_CSYS::cast(e), &UG_CSYS::GetXAxis); }},
    {"frames have a y axis", UG_TYPE_CSYS, [](UG_ENTITY* e) { return is_direction(UG_CSYS::cast(e), &UG_CSYS::GetYAxis); }},
    {"datum axes have a direction", UG_TYPE_DATUM_AXIS,
     [](UG_ENTITY* e) { return is_direction(UG_DATUM_AXIS::cast(e), &UG_DATUM_AXIS::GetDirection); }},
    {"datum planes have a normal", UG_TYPE_DATUM_PLANE,
     [](UG_ENTITY* e) { return is_direction(UG_DATUM_PLANE::cast(e), &UG_DATUM_PLANE::GetNormal); }},
};

TEST(curves, of_real_parts_are_sound) {
    visit_real_parts([&](ug_part& part) {
        for (const auto& fact : facts) {
            for (ug_entity* object : part.objects_of_type(fact.type)) {
                EXPECT_TRUE(fact.holds(object)) << fact.fact << ": " << object->GetTag();
            }
        }
    });
}

// The ends of an arc, from the frame of its matrix.
std::array<vec3, 2> ends_of(const ug_arc& arc) {
    const ug_matrix& matrix = *arc.link<ug_matrix>(arc.matrix);
    vec3 z_axis = cross(matrix.x_axis, matrix.y_axis);
    auto point_at = [&](double angle) {
        double x = arc.center[0] + arc.radius * std::cos(angle), y = arc.center[1] + arc.radius * std::sin(angle);
        vec3 point;
        for (std::size_t i = 0; i < 3; i++) point[i] = x * matrix.x_axis[i] + y * matrix.y_axis[i] + arc.center[2] * z_axis[i];
        return point;
    };
    return {point_at(arc.start_angle), point_at(arc.end_angle)};
}

TEST(curves, of_real_sketches_meet) {
    int ends = 0, meeting = 0;
    visit_real_parts([&](ug_part& part) {
        std::vector<vec3> line_ends;
        for (ug_entity* object : part.objects_of_type(UG_TYPE_LINE)) {
            auto& line = dynamic_cast<ug_line&>(*object);
            if (object->IsSketchCurve()) line_ends.insert(line_ends.end(), {line.start, line.end});
        }
        for (ug_entity* object : part.objects_of_type(UG_TYPE_ARC)) {
            auto& arc = dynamic_cast<ug_arc&>(*object);
            if (!object->IsSketchCurve() || arc.end_angle - arc.start_angle > 6.28) continue;
            for (const vec3& end : ends_of(arc)) {
                ends++;
                meeting += std::ranges::any_of(line_ends, [&](const vec3& other) { return distance(end, other) < 1e-6; });
            }
        }
    });
    EXPECT_GE(meeting, ends / 2) << "of " << ends;  // the others meet other arcs, or nothing
}

}  // namespace
}  // namespace voran
