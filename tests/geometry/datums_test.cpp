/*
 * Planes, datum axes, datum planes and coordinate systems are written as stored records and read
 * back, to check how their lists of real numbers turn into points and directions. The tests also
 * cover axes without a direction, the default colour an axis is compared with, and the source of a
 * coordinate system's axes. Links are added to a record after its own fields, and made_part is
 * created last, from the finished writer.
 */
#include "geometry/datums.h"
#include "made_part.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

constexpr std::uint32_t matrix_code = 0x40010061, shape_code = 0x0C040020;

TEST(datums, give_their_shape) {
    part_writer writer;
    link_reals(add_geometry(writer, "PLANE").c(""), shape_code, 1, 2, 3, 0, 1, 0);
    // The six numbers are the two end points. Their difference is (0, 0, 5), so the direction
    // expected below is its unit vector (0, 0, 1).
    link_reals(add_geometry(writer, "DAXIS").d(0, 0, 0).c("").i(0).b(0, 0, 0), shape_code, 1, 2, 3, 1, 2, 8);
    record_writer& dplane = add_geometry(writer, "DPLANE").d(0).c("").i(0).b(0, 0);
    // After the origin and the normal come four corners, not in the order GetCorners gives them:
    // the corner stored last comes out first, and those stored first and second come out third and
    // fourth.
    link_reals(dplane, shape_code, 1, 2, 3, 0, 0, 1, 3, 3, 3, 4, 4, 4, 2, 2, 2, 1, 1, 1);
    made_part made(writer);

    UG_PLANE* plane = UG_PLANE::cast(made.first(UG_TYPE_PLANE));
    ASSERT_TRUE(plane);
    EXPECT_EQ(point_of([&](double* to) { plane->GetOrigin(to); }), vec3({1, 2, 3}));
    EXPECT_EQ(point_of([&](double* to) { plane->GetNormal(to); }), vec3({0, 1, 0}));

    UG_DATUM_AXIS* axis = UG_DATUM_AXIS::cast(made.first(UG_TYPE_DATUM_AXIS));
    ASSERT_TRUE(axis);
    EXPECT_EQ(point_of([&](double* to) { axis->GetStartPoint(to); }), vec3({1, 2, 3}));
    EXPECT_EQ(point_of([&](double* to) { axis->GetEndPoint(to); }), vec3({1, 2, 8}));
    EXPECT_EQ(point_of([&](double* to) { axis->GetDirection(to); }), vec3({0, 0, 1}));

    UG_DATUM_PLANE* datum = UG_DATUM_PLANE::cast(made.first(UG_TYPE_DATUM_PLANE));
    ASSERT_TRUE(datum);
    EXPECT_EQ(point_of([&](double* to) { datum->GetOrigin(to); }), vec3({1, 2, 3}));
    EXPECT_EQ(point_of([&](double* to) { datum->GetNormal(to); }), vec3({0, 0, 1}));
    double corners[3][3];
    // A null target skips that corner and must not shift the ones behind it.
    datum->GetCorners(corners[0], nullptr, corners[1], corners[2]);
    EXPECT_EQ(corners[0][0], 1);
    EXPECT_EQ(corners[1][0], 3);
    EXPECT_EQ(corners[2][0], 4);
}

TEST(datums, axes_without_length_are_not_shown) {
    part_writer writer;
    // The first axis starts and ends at the same point, and the second has too few numbers for an
    // end point. Both are still found by type but not shown, and the direction is the zero vector
    // instead of a division by zero length.
    link_reals(add_geometry(writer, "DAXIS").d(0, 0, 0).c("").i(0).b(0, 0, 0), shape_code, 1, 2, 3, 1, 2, 3);
    link_reals(add_geometry(writer, "DAXIS").d(0, 0, 0).c("").i(0).b(0, 0, 0), shape_code, 1, 2, 3, 1);
    made_part made(writer);
    EXPECT_EQ(made.shown(UG_TYPE_DATUM_AXIS), 0);
    UG_DATUM_AXIS* axis = UG_DATUM_AXIS::cast(made.first(UG_TYPE_DATUM_AXIS));
    EXPECT_EQ(point_of([&](double* to) { axis->GetDirection(to); }), vec3({0, 0, 0}));
}

TEST(datums, axes_share_the_default_colour_of_planes) {
    part_writer writer;
    record_writer& defaults = writer.store(1).add("RM_part").h(0, 0).b(0).b(1).i(2);
    // The defaults give axes colour 1 and planes colour 2. An axis is compared with the colour of
    // planes, so the axis of colour 1 counts as overridden although it matches its own entry, and
    // the axis of colour 2 does not.
    for (auto [type, colour] : {std::pair(UG_TYPE_DATUM_AXIS, 1), std::pair(UG_TYPE_DATUM_PLANE, 2)})
        defaults.c("RM_creation_display_data").i(colour, 1, 0).h(type, -1).b(0);
    defaults.r(-1, -1, -1).b(0).s("").c("").b(0, 0, 0, 0, 0, 0, 0, 0);
    for (int colour : {1, 2}) {
        record_writer& axis = writer.store(1).add("DAXIS").H().S(0, 3).D(colour).i(0).d(0, 0, 0).c("").i(0).b(0, 0, 0);
        link_reals(axis, shape_code, 1, 2, 3, 1, 2, 8);
    }
    made_part made(writer);
    const auto& axes = made.part.objects_of_type(UG_TYPE_DATUM_AXIS);
    ASSERT_EQ(axes.size(), 2u);
    EXPECT_TRUE(axes[0]->IsColorOverridden());
    EXPECT_FALSE(axes[1]->IsColorOverridden());
}

TEST(datums, frames_take_their_axes_from_a_matrix_or_another_frame) {
    for (bool has_matrix : {true, false}) {
        part_writer writer;
        record_writer& matrix = writer.store(1).add("MATRIX").H().S().d(0, 1, 0, 0, 0, 1);
        // The frame holds an origin, an X axis, a Y axis and a divisor of 2.
        record_writer& frame = add_geometry(writer, "XFORM").d(1, 2, 3, 1, 0, 0, 0, 1, 0, 2).c("").b(0);
        record_writer& system = add_geometry(writer, "CSYSTEM").d(0).c("CSYSTEM_xform_parms");
        system.b(0).r(-1).since(33).h(-1).i(0, 0).h(0, 0).r(frame).b(0);
        if (has_matrix) link_object(system, matrix_code, matrix);
        // The origin comes from these numbers in both cases, never from the frame's (1, 2, 3);
        // just the axes fall back to the frame when no matrix is linked.
        link_reals(system, shape_code, 4, 5, 6);
        made_part made(writer);

        UG_CSYS* csys = UG_CSYS::cast(made.first(UG_TYPE_CSYS));
        ASSERT_TRUE(csys);
        EXPECT_EQ(point_of([&](double* to) { csys->GetOrigin(to); }), vec3({4, 5, 6}));
        EXPECT_EQ(point_of([&](double* to) { csys->GetXAxis(to); }), has_matrix ? vec3({0, 1, 0}) : vec3({1, 0, 0}));
        EXPECT_EQ(point_of([&](double* to) { csys->GetYAxis(to); }), has_matrix ? vec3({0, 0, 1}) : vec3({0, 1, 0}));

        // This record has no public type, so it is looked up by -1 and reached through its
        // internal class.
        auto* stored = dynamic_cast<ug_xform*>(made.first(-1));
        ASSERT_TRUE(stored);
        // The values run row by row: the axes stand in columns, the origin in the last column and
        // the divisor at the very end.
        EXPECT_EQ(stored->placement().values, (std::array<double, 16>{1, 0, 0, 1, 0, 1, 0, 2, 0, 0, 1, 3, 0, 0, 0, 2}));
    }
}

}  // namespace
}  // namespace voran
