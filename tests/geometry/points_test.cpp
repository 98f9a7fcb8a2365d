/*
 * Reads points from made parts and asks for them through the host's interface. The first test
 * follows a point to the arc it was made from; the second builds a point set by hand and tries
 * indices inside and outside it, then again with the document inactive.
 */
#include "geometry/points.h"
#include "made_part.h"
#include "object/iterator.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

TEST(points, know_their_place_and_what_they_were_made_from) {
    part_writer writer{.version = 30};
    record_writer& arc = add_curve(writer, "ARC").d(1, 2, 3, 4, 0.5, 1.5).r(-1).c("");
    add_geometry(writer, "POINT").d(1, 2, 3).c("POINT_center_of_conic_parms").i(0).b(0).r(-1).i(0, 0).h(0, 0).r(arc);
    // A way of making points that the reader does not know must not lose the point: it keeps its
    // coordinates and has no source.
    add_geometry(writer, "POINT").d(4, 5, 6).c("POINT_made_by_a_later_release").i(5);
    made_part made(writer);

    const auto& points = made.part.objects_of_type(UG_TYPE_POINT);
    ASSERT_EQ(points.size(), 2u);
    auto* center = dynamic_cast<ug_point*>(points[0]);
    EXPECT_EQ(center->link<ug_entity>(center->made_from.source), made.first(UG_TYPE_ARC));
    EXPECT_FALSE(dynamic_cast<ug_point*>(points[1])->made_from.source);

    UG_POINT* point = UG_POINT::cast(points[1]);
    EXPECT_EQ(point_of([&](double* to) { point->GetCoordinates(to); }), vec3({4, 5, 6}));
    EXPECT_EQ(point->IsFeatureOwned(), 0);
    EXPECT_EQ(point->GetFeatureName(), nullptr);
    // The largest 32-bit number stands for no feature.
    EXPECT_EQ(point->GetFeatureId(), 4294967295u);
}

TEST(points, sets_refuse_what_lies_outside) {
    part_writer writer;
    add_geometry(writer, "POINT").d(1, 2, 3).c("");
    made_part made(writer);
    UG_ENTITY* point = made.first(UG_TYPE_POINT);
    ug_iterator points;
    // The list refers to the local pointer, which therefore has to outlive it.
    points.objects = {&point, 1};
    ug_point_set set(made.part, points, no_objects);

    UG_ENTITY* item = nullptr;
    EXPECT_EQ(set.GetCount1(), 1);
    EXPECT_EQ(set.GetItem1(0, item), VORAN_OK);
    EXPECT_EQ(item, made.first(UG_TYPE_POINT));
    EXPECT_EQ(set.GetItem1(1, item), VORAN_INVALID_PARAMETER);
    EXPECT_EQ(item, nullptr);
    // Index -1 gives null without an error, unlike index 1, which is just past the end.
    EXPECT_EQ(set.GetItem1(-1, item), VORAN_OK);
    EXPECT_EQ(item, nullptr);
    EXPECT_EQ(set.GetCount2(), 0);
    EXPECT_EQ(set.GetItem2(0, item), VORAN_INVALID_PARAMETER);

    made.document.set_active(false);
    EXPECT_EQ(set.GetCount1(), 0);
    EXPECT_EQ(set.GetItem1(0, item), VORAN_DOCUMENT_NOT_ACTIVE);
}

}  // namespace
}  // namespace voran
