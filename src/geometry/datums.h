/*
 * Declares planes, frames, coordinate systems and datums. Apart from the frame, each joins a
 * ug_geometry half, which takes in the stored data, with an answers half, which serves the host
 * from the same object. Shapes that are plain runs of numbers go through take_shape, while a
 * coordinate system picks out its links and origin itself.
 */
#pragma once

#include "geometry/geometry.h"
#include "voran/datums.h"

namespace voran {

struct ug_plane;
struct plane_answers : UG_PLANE {
    explicit plane_answers(const ug_plane& plane) : plane_(plane) {}
    void GetOrigin(double origin[3]) override;
    void GetNormal(double normal[3]) override;

private:
    const ug_plane& plane_;
};

struct ug_plane final : ug_geometry, plane_answers {
    struct {
        vec3 origin, normal;
    } shape{};

    ug_plane() : plane_answers(*this) {}
    void read(record& in) override;
    // The answer is fixed and does not depend on any stored colour.
    bool IsColorOverridden() override { return false; }
    void take_reals(record&, std::uint32_t code, const std::vector<double>& values) override { take_shape(code, values, shape); }
};

// A frame that other objects refer to. The host never sees it.
struct ug_xform final : ug_entity_details {
    vec3 origin{}, x_axis{}, y_axis{};
    // It ends up in the last element of placement(), and the axes and origin there are not
    // multiplied by it.
    double scale = 1;

    void read(record& in) override;
    ug_matrix4X4 placement() const;
};

struct ug_csystem;
// The object_ used by these answers comes from the base template, where plane_answers keeps a
// reference of its own.
struct csystem_answers : feature_answers<ug_csystem, UG_CSYS> {
    using feature_answers::feature_answers;
    void GetXAxis(double axis[3]) override;
    void GetYAxis(double axis[3]) override;
    void GetOrigin(double origin[3]) override;
};

// Its axes are those of a linked matrix, or else those of a frame.
struct ug_csystem final : ug_geometry, csystem_answers {
    vec3 origin{};
    // matrix is set from the linked references and frame by read. Both may be set, and axes() then
    // prefers the matrix.
    ref matrix, frame;

    ug_csystem() : csystem_answers(*this) {}
    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_reals(record& in, std::uint32_t code, const std::vector<double>& values) override;
    // Gives x first and then y, or zeros when neither link can be followed.
    std::array<vec3, 2> axes() const;
};

struct ug_daxis;
struct daxis_answers : feature_owned_answers<ug_daxis, UG_DATUM_AXIS> {
    using feature_owned_answers::feature_owned_answers;
    void GetStartPoint(double point[3]) override;
    void GetEndPoint(double point[3]) override;
    void GetDirection(double direction[3]) override;
};

struct ug_daxis final : ug_geometry, daxis_answers {
    struct {
        // If both ends are equal, read clears displayable.
        vec3 start, end;
    } shape{};

    ug_daxis() : daxis_answers(*this) {}
    void read(record& in) override;
    void take_reals(record&, std::uint32_t code, const std::vector<double>& values) override { take_shape(code, values, shape); }
    vec3 direction() const;  // zeros for an axis without length
};

struct ug_dplane;
struct dplane_answers : feature_owned_answers<ug_dplane, UG_DATUM_PLANE> {
    using feature_owned_answers::feature_owned_answers;
    void GetOrigin(double origin[3]) override;
    void GetNormal(double normal[3]) override;
    void GetCorners(double corner1[3], double corner2[3], double corner3[3], double corner4[3]) override;
};

struct ug_dplane final : ug_geometry, dplane_answers {
    // In the order in which they are stored.
    struct {
        // The struct is handed to take_shape as a whole, so the order of the fields is part of the
        // stored format. Sorting the corners by number would swap their coordinates without any
        // error.
        vec3 origin, normal, corner3, corner4, corner2, corner1;
    } shape{};

    ug_dplane() : dplane_answers(*this) {}
    void read(record& in) override;
    void take_reals(record&, std::uint32_t code, const std::vector<double>& values) override { take_shape(code, values, shape); }
};

}  // namespace voran
