#pragma once

#include "voran/entity.h"

// The curves of a part. Lengths are in the part's unit, angles in radians. While the document is not active, getters answer 0 or
// null and leave the host's buffers alone. Matrices and arrays belong to the curve.
//
// Lines and B-curves are given in the space of the part. The points of arcs and conics are given in the frame of their matrix:
// in the part, a point lies at x * X axis + y * Y axis + z * Z axis.

struct VORAN_API UG_LINE {
    static UG_LINE* cast(UG_ENTITY* entity);

    virtual void GetStartPoint(double point[3]) = 0;
    virtual void GetEndPoint(double point[3]) = 0;

protected:
    ~UG_LINE() = default;
};

struct VORAN_API UG_ARC {
    static UG_ARC* cast(UG_ENTITY* entity);

    virtual void GetCenter(double center[3]) = 0;
    // The radius.
    virtual double GetValue1() = 0;
    // The start and the end angle, from the X axis on.
    virtual double GetValue2() = 0;
    virtual double GetValue3() = 0;
    virtual UG_MATRIX* GetMatrix() = 0;

protected:
    ~UG_ARC() = default;
};

struct VORAN_API UG_ELLIPSE {
    static UG_ELLIPSE* cast(UG_ENTITY* entity);

    virtual void GetCenter(double center[3]) = 0;
    // The start and the end point. That of a full ellipse may lie elsewhere: the angles hold.
    virtual void GetPoint1(double point[3]) = 0;
    virtual void GetPoint2(double point[3]) = 0;
    // The start and the end angle, from the first half axis on.
    virtual double GetValue1() = 0;
    virtual double GetValue2() = 0;
    // The lengths of the half axes.
    virtual double GetValue10() = 0;
    virtual double GetValue11() = 0;
    // From the X axis of the matrix to the first half axis.
    virtual double GetRotationAngle() = 0;
    virtual UG_MATRIX* GetMatrix() = 0;

protected:
    ~UG_ELLIPSE() = default;
};

struct VORAN_API UG_HYPERBOLA {
    static UG_HYPERBOLA* cast(UG_ENTITY* entity);

    virtual void GetCenter(double center[3]) = 0;
    // The start and the end point.
    virtual void GetPoint1(double point[3]) = 0;
    virtual void GetPoint2(double point[3]) = 0;
    // The lengths of the half axes.
    virtual double GetValue10() = 0;
    virtual double GetValue11() = 0;
    // From the X axis of the matrix to the first half axis.
    virtual double GetRotationAngle() = 0;
    // The parameters of the start and the end point.
    virtual double GetValue1() = 0;
    virtual double GetValue2() = 0;
    virtual UG_MATRIX* GetMatrix() = 0;

protected:
    ~UG_HYPERBOLA() = default;
};

struct VORAN_API UG_PARABOLA {
    static UG_PARABOLA* cast(UG_ENTITY* entity);

    virtual void GetVertex(double vertex[3]) = 0;
    // The start and the end point.
    virtual void GetPoint1(double point[3]) = 0;
    virtual void GetPoint2(double point[3]) = 0;
    // The distances of the start and the end point from the axis.
    virtual double GetValue1() = 0;
    virtual double GetValue2() = 0;
    // The distance from the vertex to the focus.
    virtual double GetFocalValue() = 0;
    // From the X axis of the matrix to the axis of the parabola.
    virtual double GetRotationAngle() = 0;
    virtual UG_MATRIX* GetMatrix() = 0;

protected:
    ~UG_PARABOLA() = default;
};

struct VORAN_API UG_BCURVE {
    static UG_BCURVE* cast(UG_ENTITY* entity);

    // The degree plus one.
    virtual std::int32_t GetOrder() = 0;
    // Four numbers for each pole: x, y and z multiplied by the weight, and the weight.
    virtual void GetPoles(const double*& poles, std::int32_t& count) = 0;
    // As many as the order and the poles together.
    virtual void GetKnots(const double*& knots, std::int32_t& count) = 0;
    // 1 for some closed curves: those that NX stores as form 7.
    virtual std::uint8_t GetFormFlag() = 0;
    // Does any pole have a weight other than 1?
    virtual bool IsRational() = 0;

protected:
    ~UG_BCURVE() = default;
};
