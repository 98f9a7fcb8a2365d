/*
 * Checks curves, planes, frames and datums read from sample files, where the right values aren't
 * known, by facts that hold for sound geometry. The first test runs the table of facts over the
 * objects of each type in the samples; the second rebuilds the ends of sketch arcs in four files
 * and looks for lines that end there. Samples that don't load are skipped, so both tests pass
 * where none do.
 */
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
    // The length is taken as the distance from a zero vector and may differ from 1 by less than
    // 1e-9.
    return std::abs(distance(point_of([&](double* to) { (object->*get)(to); }), {}) - 1) < 1e-9;
}

bool has_rising_knots(UG_ENTITY* entity) {
    UG_BCURVE* curve = UG_BCURVE::cast(entity);
    const double *poles, *knots;
    std::int32_t pole_count, knot_count;
    curve->GetPoles(poles, pole_count);
    curve->GetKnots(knots, knot_count);
    // A curve of order 4 with 6 poles needs 10 knots. Equal neighbours pass, as knots may be
    // repeated.
    return pole_count > 1 && knot_count == pole_count + curve->GetOrder() && std::is_sorted(knots, knots + knot_count);
}

bool is_sound_if_ellipse(UG_ENTITY* conic) {
    UG_ELLIPSE* ellipse = UG_ELLIPSE::cast(conic);
    // Other conics give a null cast and pass, since the fact is asked of all of them.
    return !ellipse ||
           (is_direction(ellipse->GetMatrix(), &UG_MATRIX::GetZAxis) && ellipse->GetValue10() > 0 && ellipse->GetValue11() > 0);
}

const struct {
    const char* fact;
    int type;
    bool (*holds)(UG_ENTITY*);
} facts[] = {
    {"arcs have a radius", UG_TYPE_ARC, [](UG_ENTITY* e) { return UG_ARC::cast(e)->GetValue1() > 0; }},
    {"arcs have a plane", UG_TYPE_ARC,
     [](UG_ENTITY* e) { return is_direction(UG_ARC::cast(e)->GetMatrix(), &UG_MATRIX::GetZAxis); }},
    {"ellipses have a plane and half axes", UG_TYPE_CONIC, is_sound_if_ellipse},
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
        // The centre is given in the frame of the matrix, not of the part. With centre (1, 2, 3),
        // radius 2, angle 0 and axes (0, 1, 0) and (-1, 0, 0), x is 3 and y is 2, so the point is
        // (-2, 3, 3).
        double x = arc.center[0] + arc.radius * std::cos(angle), y = arc.center[1] + arc.radius * std::sin(angle);
        vec3 point;
        for (std::size_t i = 0; i < 3; i++) point[i] = x * matrix.x_axis[i] + y * matrix.y_axis[i] + arc.center[2] * z_axis[i];
        return point;
    };
    return {point_at(arc.start_angle), point_at(arc.end_angle)};
}

TEST(curves, of_real_sketches_meet) {
    for (const char* file : {"nx4.0/kicad-packages3D-source/LED_Kingbright_KPBD-3224.prt", "nx7.5/Adapt-To-Write/bot cap 2.prt",
                             "nx11.0/ProyectoDinamica/Barra_3.prt", "nx12.0/ErgonomicVerticalKeyboard/KeyCapConcave.prt"}) {
        SCOPED_TRACE(file);
        real_part real(sample(file));
        if (!real) continue;
        // Lines come first, as each arc is compared with the ends of all of them.
        std::vector<vec3> line_ends;
        for (ug_entity* object : real.part.objects_of_type(UG_TYPE_LINE)) {
            auto& line = dynamic_cast<ug_line&>(*object);
            if (object->IsSketchCurve()) line_ends.insert(line_ends.end(), {line.start, line.end});
        }
        for (ug_entity* object : real.part.objects_of_type(UG_TYPE_ARC)) {
            auto& arc = dynamic_cast<ug_arc&>(*object);
            // 6.28 is just below a full turn, so whole circles, which have no ends, are left out.
            if (!object->IsSketchCurve() || arc.end_angle - arc.start_angle > 6.28) continue;
            // Only lines are looked at: an arc that meets just another arc would fail, so the
            // files have to be without such corners.
            for (const vec3& end : ends_of(arc))
                EXPECT_TRUE(std::ranges::any_of(line_ends, [&](const vec3& other) { return distance(end, other) < 1e-6; }))
                    << arc.tag;
        }
    }
}

}  // namespace
}  // namespace voran
