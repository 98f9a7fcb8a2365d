/*
 * Declares the line, arc and B-curve objects, each made of two halves. The ug_wireframe half is
 * filled from the record, and the answers half implements the host's interface. The answers half
 * keeps a reference to the whole object and reads the fields through it whenever the host asks.
 */
#pragma once

#include "geometry/wireframe.h"
#include "voran/curves.h"

namespace voran {

struct ug_line;
struct line_answers : UG_LINE {
    explicit line_answers(const ug_line& line) : line_(line) {}
    void GetStartPoint(double point[3]) override;
    void GetEndPoint(double point[3]) override;

private:
    const ug_line& line_;
};

struct ug_line final : ug_wireframe, line_answers {
    vec3 start{}, end{};

    // The answers half is built before start and end exist, so its constructor may store the
    // reference but must not read through it. The reference names this very object and would not
    // follow a copy.
    ug_line() : line_answers(*this) {}
    void read(record& in) override;
};

struct ug_arc;
struct arc_answers : UG_ARC {
    explicit arc_answers(const ug_arc& arc) : arc_(arc) {}
    void GetCenter(double center[3]) override;
    double GetValue1() override;
    double GetValue2() override;
    double GetValue3() override;
    UG_MATRIX* GetMatrix() override;

private:
    const ug_arc& arc_;
};

// The centre is given in the frame of the matrix.
struct ug_arc final : ug_wireframe, arc_answers {
    vec3 center{};
    double radius = 0, start_angle = 0, end_angle = 0;
    ref matrix;

    ug_arc() : arc_answers(*this) {}
    void read(record& in) override;
};

struct ug_bcurve;
struct bcurve_answers : UG_BCURVE {
    explicit bcurve_answers(const ug_bcurve& curve) : curve_(curve) {}
    std::int32_t GetOrder() override;
    void GetPoles(const double*& poles, std::int32_t& count) override;
    void GetKnots(const double*& knots, std::int32_t& count) override;
    std::uint8_t GetFormFlag() override;
    bool IsRational() override;

private:
    const ug_bcurve& curve_;
};

// A B-spline curve. All of its shape stands in the header of its record.
struct ug_bcurve final : ug_wireframe, bcurve_answers {
    // Taken from the integers, or else worked out as knots minus poles.
    std::int32_t order = 0;
    // has_integers tells take_reals whether to go by code or by position.
    bool is_form_7 = false, has_integers = false;
    std::vector<double> poles;  // x, y and z multiplied by the weight, and the weight
    std::vector<double> knots;

    ug_bcurve() : bcurve_answers(*this) {}
    void read(record& in) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    void take_reals(record& in, std::uint32_t code, const std::vector<double>& values) override;
    // While this is false, GetPoles and GetKnots give null and a count of 0.
    bool is_whole() const;
};

}  // namespace voran
