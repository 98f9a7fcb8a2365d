#pragma once

#include "object/entity.h"

namespace voran {

// The orientation that arcs, conics, views and others refer to.
struct ug_matrix final : ug_entity, UG_MATRIX {
    vec3 x_axis{}, y_axis{};

    void read(record& in) override { in.read<"H S 3d'x axis' 3d'y axis'">(x_axis, y_axis); }

    void GetXAxis(double axis[3]) override;
    void GetYAxis(double axis[3]) override;
    void GetZAxis(double axis[3]) override;  // perpendicular to the other two
};

// A placement, row by row; the last column is the translation.
struct ug_matrix4X4 final : UG_MATRIX4X4 {
    std::array<double, 16> values{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    const double* GetMatrix() override { return values.data(); }
};

inline double dot(const vec3& a, const vec3& b) { return a[0] * b[0] + a[1] * b[1] + a[2] * b[2]; }
inline vec3 cross(const vec3& a, const vec3& b) {
    return {a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]};
}

}  // namespace voran
