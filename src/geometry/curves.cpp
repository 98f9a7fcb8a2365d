/*
 * Reads lines, arcs and B-curves from their records and answers the host's questions about them.
 * Lines and arcs get their numbers straight from the text given to in.read, while a B-curve
 * collects its shape from the lists passed to take_integers and take_reals. The answers go out
 * through give, when_active or orientation, and a B-curve gives its poles and knots only if
 * is_whole finds that their counts agree.
 */
#include "geometry/curves.h"

#include "geometry/geometry_blocks.h"

#include <utility>

namespace voran {

// --- lines

void ug_line::read(record& in) {
    in.read<"$curve 3d'start' 3d'end'", geometry_blocks>(start, end);
    read_definition<"$curve_definition'made from'">(in, made_from);
}

void line_answers::GetStartPoint(double point[3]) { give(line_, line_.start, point); }
void line_answers::GetEndPoint(double point[3]) { give(line_, line_.end, point); }

// --- arcs

void ug_arc::read(record& in) {
    in.read<"$curve 3d'center' d'radius' d'start angle' d'end angle' r'matrix'", geometry_blocks>(center, radius, start_angle,
                                                                                                  end_angle, matrix);
    read_definition<"$curve_definition'made from'">(in, made_from);
}

void arc_answers::GetCenter(double center[3]) { give(arc_, arc_.center, center); }
double arc_answers::GetValue1() { return arc_.when_active(arc_.radius); }
double arc_answers::GetValue2() { return arc_.when_active(arc_.start_angle); }
double arc_answers::GetValue3() { return arc_.when_active(arc_.end_angle); }
UG_MATRIX* arc_answers::GetMatrix() { return orientation(arc_, arc_.matrix); }

// --- B-curves

void ug_bcurve::read(record& in) {
    in.read<"$curve", geometry_blocks>();
    read_definition<"$curve_definition'made from' 24+:b 25+:b 24-29:h 30+:i 24+:b">(in, made_from);
}

// The second integer is the order, and a 7 in third place sets the form flag. has_integers is set
// even when the list is too short to hold an order, and from then on take_reals sorts its lists by
// code and no longer by position.
void ug_bcurve::take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) {
    ug_wireframe::take_integers(in, code, values);
    if (code != bcurve_integers) return;
    has_integers = true;
    if (values.size() < 2) return;
    order = values[1];
    is_form_7 = values.size() > 2 && values[2] == 7;
}

// Without a list of integers, which comes first, the last list holds the knots and the one before it the poles.
void ug_bcurve::take_reals(record&, std::uint32_t code, const std::vector<double>& values) {
    // Each new list becomes the knots and pushes the previous one into the poles. With 16 numbers
    // and then 8, the poles end up with the 16, which are 4 poles of 4 numbers, the knots with the
    // 8, and the order is 8 - 4 = 4.
    if (!has_integers) {
        poles = std::exchange(knots, values);
        order = static_cast<std::int32_t>(knots.size()) - static_cast<std::int32_t>(poles.size() / 4);
    } else if (code == bcurve_poles) {
        poles = values;
    } else if (code == bcurve_knots) {
        knots = values;
    }
}

// Hosts count on it that a curve has as many knots as its order and its poles together.
bool ug_bcurve::is_whole() const {
    // A cubic of order 4 with 4 poles holds 16 numbers and needs 8 knots. The order is tested
    // first because a negative one would wrap to a huge value in the cast. An order derived in
    // take_reals makes the counts agree by itself, so for such a curve only the first two tests
    // can fail.
    return order > 0 && poles.size() % 4 == 0 && knots.size() == poles.size() / 4 + static_cast<std::size_t>(order);
}

std::int32_t bcurve_answers::GetOrder() { return curve_.when_active(curve_.order); }

// The host gets a pointer into the curve's own vector, which stays good only while that vector is
// left unchanged. The count is in poles, so 16 numbers count as 4.
void bcurve_answers::GetPoles(const double*& poles, std::int32_t& count) {
    bool given = curve_.when_active(curve_.is_whole());
    poles = given ? curve_.poles.data() : nullptr;
    count = given ? static_cast<std::int32_t>(curve_.poles.size() / 4) : 0;
}

void bcurve_answers::GetKnots(const double*& knots, std::int32_t& count) {
    bool given = curve_.when_active(curve_.is_whole());
    knots = given ? curve_.knots.data() : nullptr;
    count = given ? static_cast<std::int32_t>(curve_.knots.size()) : 0;
}

std::uint8_t bcurve_answers::GetFormFlag() { return curve_.when_active(curve_.is_form_7); }

bool bcurve_answers::IsRational() {
    if (!curve_.when_active(curve_.is_whole())) return false;
    // The weight is the last of each four numbers, at 3, 7, 11 and so on. It is compared exactly,
    // so a single weight of 0.5 makes the curve rational.
    for (std::size_t weight = 3; weight < curve_.poles.size(); weight += 4)
        if (curve_.poles[weight] != 1) return true;
    return false;
}

}  // namespace voran

UG_LINE* UG_LINE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_LINE>(entity); }
UG_ARC* UG_ARC::cast(UG_ENTITY* entity) { return voran::cast_active<UG_ARC>(entity); }
UG_BCURVE* UG_BCURVE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_BCURVE>(entity); }
