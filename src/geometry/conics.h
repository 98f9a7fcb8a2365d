#pragma once

#include "geometry/wireframe.h"
#include "voran/curves.h"

namespace voran {

// The shape of a conic, in the order in which it is stored, in the frame of its matrix. `z` belongs to all three points.
struct conic_shape {
    double start_parameter, end_parameter;
    double z;
    std::array<double, 2> start, end;
    std::array<double, 2> center;     // the vertex of a parabola
    double half_axis_1, half_axis_2;  // of a parabola: four times the focal length, and 0
    double sine, cosine;              // of the angle between the X axis of the matrix and the conic's own

    double rotation_angle() const;  // 0 to two pi
};

struct ug_conic : ug_wireframe {
    conic_shape shape{};
    ref matrix;

    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_reals(record&, std::uint32_t code, const std::vector<double>& values) override { take_shape(code, values, shape); }

    void give_point(const std::array<double, 2>& point, double* to) const { give(*this, {point[0], point[1], shape.z}, to); }
};

// What all conics answer alike.
template <class Interface> struct conic_answers : Interface {
    explicit conic_answers(const ug_conic& conic) : conic_(conic) {}
    void GetPoint1(double point[3]) override { conic_.give_point(conic_.shape.start, point); }
    void GetPoint2(double point[3]) override { conic_.give_point(conic_.shape.end, point); }
    double GetValue1() override { return conic_.when_active(conic_.shape.start_parameter); }
    double GetValue2() override { return conic_.when_active(conic_.shape.end_parameter); }
    double GetRotationAngle() override { return conic_.when_active(conic_.shape.rotation_angle()); }
    UG_MATRIX* GetMatrix() override { return orientation(conic_, conic_.matrix); }

protected:
    const ug_conic& conic_;
};

// An ellipse or a hyperbola.
template <class Interface> struct centered_conic_answers : conic_answers<Interface> {
    using conic_answers<Interface>::conic_answers;
    void GetCenter(double center[3]) override { this->conic_.give_point(this->conic_.shape.center, center); }
    double GetValue10() override { return this->conic_.when_active(this->conic_.shape.half_axis_1); }
    double GetValue11() override { return this->conic_.when_active(this->conic_.shape.half_axis_2); }
};
using ellipse_answers = centered_conic_answers<UG_ELLIPSE>;
using hyperbola_answers = centered_conic_answers<UG_HYPERBOLA>;

struct parabola_answers : conic_answers<UG_PARABOLA> {
    using conic_answers::conic_answers;
    void GetVertex(double vertex[3]) override { conic_.give_point(conic_.shape.center, vertex); }
    double GetFocalValue() override { return conic_.when_active(conic_.shape.half_axis_1 / 4); }
};

template <class Answers> struct conic final : ug_conic, Answers {
    conic() : Answers(static_cast<const ug_conic&>(*this)) {}
};
using ug_ellipse = conic<ellipse_answers>;
using ug_hyperbola = conic<hyperbola_answers>;
using ug_parabola = conic<parabola_answers>;

}  // namespace voran
