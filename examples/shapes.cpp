// Points, curves, planes and datums: where they lie, and how large they are.

#include "inspect.h"

#include <cmath>

namespace {

// The value is taken to be in the part's unit already; unlike in size_of, nothing is multiplied by
// per_metre.
std::string length(double value, const length_unit& unit) { return rounded(value) + " " + unit.name; }
// acos(-1) is pi, so an angle of pi / 2 gives 90 degrees.
std::string degrees(double radians) { return rounded(radians * 180 / std::acos(-1)) + " degrees"; }

// What a getter such as UG_PLANE::GetNormal gives
template <class Object> std::string direction(Object& object, void (Object::*get)(double[3])) {
    // Object is deduced from both the object and the getter, and the two must agree. A getter
    // inherited from a base class has the base's type and won't compile here without a cast.
    double d[3];
    (object.*get)(d);
    return rounded(d);
}

// What a getter such as UG_LINE::GetStartPoint gives. Arcs and conics give their points in the frame of a matrix.
template <class Object>
std::string point(Object& object, void (Object::*get)(double[3]), const length_unit& unit, UG_MATRIX* frame = nullptr) {
    // The axes start as those of the part, so that without a frame the sum below gives p back
    // unchanged.
    double p[3], x[3] = {1, 0, 0}, y[3] = {0, 1, 0}, z[3] = {0, 0, 1}, in_part[3];
    (object.*get)(p);
    if (frame) {
        frame->GetXAxis(x);
        frame->GetYAxis(y);
        frame->GetZAxis(z);
    }
    // Each coordinate is multiplied by its axis and the three are added. With X axis (0, 1, 0), Y
    // axis (-1, 0, 0) and Z axis (0, 0, 1), the point (2, 3, 5) becomes (-3, 2, 5). No origin is
    // added, so the frame only turns the point.
    for (int i = 0; i < 3; i++) in_part[i] = p[0] * x[i] + p[1] * y[i] + p[2] * z[i];
    return rounded(in_part) + " " + unit.name;
}

// --- Points and curves

table shape_of(UG_POINT& object, const length_unit& unit) {
    return {{"coordinates", point(object, &UG_POINT::GetCoordinates, unit)}};
}

table shape_of(UG_LINE& line, const length_unit& unit) {
    return {{"start", point(line, &UG_LINE::GetStartPoint, unit)}, {"end", point(line, &UG_LINE::GetEndPoint, unit)}};
}

table with_frame(table lines, UG_MATRIX& frame) {
    lines.push_back({"X axis", direction(frame, &UG_MATRIX::GetXAxis)});
    lines.push_back({"normal", direction(frame, &UG_MATRIX::GetZAxis)});
    return lines;
}

// Only the centre goes through the frame, as turning doesn't change a radius. The angles come in
// radians and are printed as they are in the frame, whose X axis and normal follow them.
table shape_of(UG_ARC& arc, const length_unit& unit) {
    UG_MATRIX* frame = arc.GetMatrix();
    table lines = {
        {"centre", point(arc, &UG_ARC::GetCenter, unit, frame)},
        {"radius", length(arc.GetValue1(), unit)},
        {"angles", degrees(arc.GetValue2()) + " to " + degrees(arc.GetValue3())},
    };
    return with_frame(lines, *frame);
}

// Adds the rows that ellipses, hyperbolas and parabolas share, behind those of their own. The
// frame is needed twice: to turn both ends into the part, and for its axes at the end.
template <class Conic> table with_ends(table lines, Conic& conic, const length_unit& unit) {
    UG_MATRIX* frame = conic.GetMatrix();
    lines.push_back({"rotation", degrees(conic.GetRotationAngle())});
    lines.push_back({"start", point(conic, &Conic::GetPoint1, unit, frame)});
    lines.push_back({"end", point(conic, &Conic::GetPoint2, unit, frame)});
    return with_frame(lines, *frame);
}

// Serves the conics with a centre and two half axes. A parabola is given by its vertex and focal
// length, so it builds its first rows itself and joins in at with_ends.
template <class Conic> table with_half_axes(const char* kind, Conic& conic, const length_unit& unit) {
    table lines = {
        {"kind", kind},
        {"centre", point(conic, &Conic::GetCenter, unit, conic.GetMatrix())},
        {"half axes", length(conic.GetValue10(), unit) + ", " + length(conic.GetValue11(), unit)},
    };
    return with_ends(lines, conic, unit);
}

table shape_of(UG_ELLIPSE& ellipse, const length_unit& unit) { return with_half_axes("ellipse", ellipse, unit); }
table shape_of(UG_HYPERBOLA& hyperbola, const length_unit& unit) { return with_half_axes("hyperbola", hyperbola, unit); }

table shape_of(UG_PARABOLA& parabola, const length_unit& unit) {
    table lines = {
        {"kind", "parabola"},
        {"vertex", point(parabola, &UG_PARABOLA::GetVertex, unit, parabola.GetMatrix())},
        {"focal length", length(parabola.GetFocalValue(), unit)},
    };
    return with_ends(lines, parabola, unit);
}

table shape_of(UG_BCURVE& curve, const length_unit& unit) {
    const double *poles, *knots;
    std::int32_t pole_count, knot_count;
    curve.GetPoles(poles, pole_count);
    curve.GetKnots(knots, knot_count);
    // The order is one more than the degree: a curve of order 4 has degree 3.
    table lines = {{"degree", std::to_string(curve.GetOrder() - 1)}};
    for (std::int32_t i = 0; i < pole_count; i++, poles += 4) {
        // Poles take four numbers each, and their coordinates are stored multiplied by the weight,
        // so they are divided by it: (2, 4, 0, 2) is the pole (1, 2, 0) with weight 2. A weight of
        // 1 is left unsaid.
        double weight = poles[3], pole[3] = {poles[0] / weight, poles[1] / weight, poles[2] / weight};
        std::string place = rounded(pole) + " " + unit.name;
        lines.push_back({"pole " + std::to_string(i + 1), weight == 1 ? place : place + ", weight " + text_of(weight)});
    }
    std::string list;
    // Knots go through text_of instead of rounded, because four decimals could make close knots
    // look equal: 0.33331 and 0.33334 would both print as 0.3333.
    for (std::int32_t i = 0; i < knot_count; i++) list += (i == 0 ? "" : ", ") + text_of(knots[i]);
    lines.push_back({"knots", list});
    return lines;
}

// --- Planes, frames and datums

table shape_of(UG_PLANE& plane, const length_unit& unit) {
    return {{"origin", point(plane, &UG_PLANE::GetOrigin, unit)}, {"normal", direction(plane, &UG_PLANE::GetNormal)}};
}

table shape_of(UG_DATUM_PLANE& plane, const length_unit& unit) {
    return {{"origin", point(plane, &UG_DATUM_PLANE::GetOrigin, unit)}, {"normal", direction(plane, &UG_DATUM_PLANE::GetNormal)}};
}

table shape_of(UG_DATUM_AXIS& axis, const length_unit& unit) {
    return {{"origin", point(axis, &UG_DATUM_AXIS::GetStartPoint, unit)},
            {"direction", direction(axis, &UG_DATUM_AXIS::GetDirection)}};
}

table shape_of(UG_CSYS& system, const length_unit& unit) {
    return {{"origin", point(system, &UG_CSYS::GetOrigin, unit)},
            {"X axis", direction(system, &UG_CSYS::GetXAxis)},
            {"Y axis", direction(system, &UG_CSYS::GetYAxis)}};
}

}  // namespace

// Only the cast to an object's own kind succeeds.
table shape_of(UG_ENTITY& object, const length_unit& unit) {
    // The class of the pointer picks the overload in each call below. A new kind needs an overload
    // of its own besides its line here, or the call could bind to this very function through the
    // base class and recurse without end.
    if (auto* point = UG_POINT::cast(&object)) return shape_of(*point, unit);
    if (auto* line = UG_LINE::cast(&object)) return shape_of(*line, unit);
    if (auto* arc = UG_ARC::cast(&object)) return shape_of(*arc, unit);
    if (auto* ellipse = UG_ELLIPSE::cast(&object)) return shape_of(*ellipse, unit);
    if (auto* hyperbola = UG_HYPERBOLA::cast(&object)) return shape_of(*hyperbola, unit);
    if (auto* parabola = UG_PARABOLA::cast(&object)) return shape_of(*parabola, unit);
    if (auto* curve = UG_BCURVE::cast(&object)) return shape_of(*curve, unit);
    if (auto* plane = UG_PLANE::cast(&object)) return shape_of(*plane, unit);
    if (auto* plane = UG_DATUM_PLANE::cast(&object)) return shape_of(*plane, unit);
    if (auto* axis = UG_DATUM_AXIS::cast(&object)) return shape_of(*axis, unit);
    if (auto* system = UG_CSYS::cast(&object)) return shape_of(*system, unit);
    if (auto* body = UG_BODY::cast(&object)) return shape_of(*body, unit);
    if (auto* face = UG_FACE::cast(&object)) return shape_of(*face);
    if (auto* edge = UG_EDGE::cast(&object)) return shape_of(*edge);
    if (auto* model = UG_FACETED_MODEL::cast(&object)) return shape_of(*model);
    if (auto* view = UG_MODELING_VIEW::cast(&object)) return shape_of(*view, unit);
    if (auto* annotation = UG_ANNOTATION::cast(&object)) return shape_of(*annotation, unit);
    if (auto* group = UG_GROUP::cast(&object)) return {{"members", titles_of(group->GetMembers())}};
    if (auto* material = UG_DISP_MATERIAL::cast(&object)) return {{"bodies", titles_of(material->GetUsers())}};
    if (auto* texture = UG_DISP_TEXTURE::cast(&object)) return {{"bodies", titles_of(texture->GetUsers())}};
    // A kind without a case adds no rows, and print_object still shows what all objects have in
    // common.
    return {};
}
