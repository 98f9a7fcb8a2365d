#pragma once

#include "object/matrix.h"

namespace voran {

// The plane in which an annotation, a dimension or a leader lies. Without a matrix, or with one whose axes are parallel, it is that of
// the part.
struct plane_axes {
    vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1};
    bool is_given = false;

    explicit plane_axes(const ug_matrix* matrix) {
        if (!matrix || cross(matrix->x_axis, matrix->y_axis) == vec3{}) return;
        x = matrix->x_axis, y = matrix->y_axis, z = cross(x, y), is_given = true;
    }
    vec3 to_model(const vec3& point) const {
        vec3 out;
        for (std::size_t i = 0; i < 3; i++) out[i] = point[0] * x[i] + point[1] * y[i] + point[2] * z[i];
        return out;
    }
    vec3 to_plane(const vec3& point) const { return {dot(x, point), dot(y, point), dot(z, point)}; }
};

}  // namespace voran
