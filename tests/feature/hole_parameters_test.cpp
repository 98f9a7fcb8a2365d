/*
 * Writes five counterbored holes that differ only in how their depth is stored, then reads each
 * through its parameter block and through the hole interface. The table of expected results goes
 * by position, so its rows must keep the order in which the depths are written.
 */
#include "feature/parameter_block.h"
#include "made_parameters.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace voran {
namespace {

TEST(hole_parameters, tell_how_deep_a_hole_is) {
    feature_writer writer;
    // This matrix is the object at which the third hole ends. It is found again below as the first
    // of its type, to compare pointers.
    record_writer& face = writer.part.store(1).add("MATRIX").H().S().d(1, 0, 0, 0, 1, 0);
    // The reference is written without a face, so the limit that uses it has nothing to end at.
    record_writer& gone_face = writer.part.store(3).add("FACE_REFERENCE").layout("2h 2r O i r i r 2i h", {});
    // In order: a named expression, an unnamed one, a limit at an object, a limit with the default
    // face of -1, which means through the body, and a limit whose reference has lost its face.
    const stored_value depths[] = {writer.named(20, "depth"), writer.value(20), writer.limit(writer.face_reference(face)),
                                   writer.limit(), writer.limit(gone_face)};
    for (const stored_value& depth : depths)
        add_feature(writer.part, "CBORE_HOLE",
                    {"CBORE_HOLE_PARMS",
                     "$hole'hole' r'diameter' r'counterbore diameter' r'depth' r'counterbore depth' r'tip angle'",
                     {{"hole", stored_value::of({{"place", stored_value::of({{"position", writer.point(1, 2, 3)},
                                                                             {"direction", writer.point(0, 0, -1)}})}})},
                      {"diameter", writer.named(6.6, "p1")},
                      {"counterbore diameter", writer.named(11, "p2")},
                      {"depth", depth},
                      {"counterbore depth", writer.value(6.5)},
                      {"tip angle", writer.value(118)}}});
    made_part made(writer.part);
    made.part.load_family(family::features);
    UG_ENTITY* limit = made.first(UG_TYPE_MATRIX);
    const struct {
        const char* depth;
        bool has_expression;
        UG_ENTITY* limit;
        bool is_through;
    } expected[] = {{"depth", true, nullptr, false},
                    {nullptr, true, nullptr, false},
                    {nullptr, false, limit, false},
                    {nullptr, false, nullptr, true},
                    {nullptr, false, nullptr, false}};
    auto holes = made.part.objects_of_type(205);
    ASSERT_EQ(holes.size(), std::size(expected));
    for (std::size_t i = 0; i < holes.size(); i++) {
        auto& record = dynamic_cast<ug_feature_record&>(*holes[i]);
        UG_FEAT_HOLE block;
        ASSERT_TRUE(dynamic_cast<gives<UG_FEAT_HOLE>&>(*record.parameters).give(block));
        EXPECT_STREQ(block.depth, expected[i].depth);
        // Only named expressions are listed: p1 and p2 for every hole, and the depth as a third in
        // the first one.
        EXPECT_EQ(record.parameters->expressions().size(), expected[i].depth ? 3u : 2u);
        EXPECT_EQ(block.limit, expected[i].limit);
        // The fifth hole has a limit although its pointer is null, which keeps it apart from a
        // hole that goes through.
        EXPECT_EQ(block.has_limit, !expected[i].has_expression && !expected[i].is_through);
        EXPECT_EQ(block.is_through, expected[i].is_through);
        EXPECT_STREQ(block.top_diameter, "p2");
        EXPECT_EQ(block.top_size, 6.5);
        EXPECT_EQ(block.tip_angle, 118);
        EXPECT_EQ(block.head.position[1], 2);

        UG_FEATURE_HOLE* hole = UG_FEATURE_HOLE::cast(&record);
        ASSERT_TRUE(hole);
        UG_PART_EXPRESSION* value = nullptr;
        EXPECT_EQ(hole->GetDepth(value), VORAN_OK);
        // A hole without a depth expression still answers VORAN_OK, with a null value.
        EXPECT_EQ(value != nullptr, expected[i].has_expression);
        EXPECT_EQ(hole->GetCounterboreDepth(value), VORAN_OK);
        EXPECT_TRUE(value);
        // The value still holds the counterbore depth here, so the next check shows that a refusal
        // clears it.
        EXPECT_EQ(hole->GetCountersinkAngle(value), VORAN_NOT_THIS_KIND);
        EXPECT_FALSE(value);
        const double* placement = nullptr;
        EXPECT_EQ(hole->GetPlacement(placement), VORAN_OK);
        // The direction comes first and the position after it: index 2 is the z of (0, 0, -1),
        // index 5 the z of (1, 2, 3).
        EXPECT_EQ(placement[2], -1);
        EXPECT_EQ(placement[5], 3);
    }
}

}  // namespace
}  // namespace voran
