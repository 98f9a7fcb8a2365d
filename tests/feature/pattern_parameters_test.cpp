/*
 * Writes features of several kinds into made parts and checks how they are read back: patterns,
 * point sets, general and round pockets, arrays, symbolic threads and user defined features. A
 * test stores records that refer to each other, builds a part from the writer, and then compares
 * parameter blocks or the links between features. Records must be written before those that name
 * them, and tests that look at features by position rely on that same order.
 */
#include "feature/pattern.h"
#include "geometry/body_writer.h"
#include "geometry/geometry_blocks.h"
#include "made_parameters.h"
#include "voran/form_features.h"
#include "voran/hole_features.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// A copy that the designer left out has no feature: the next one takes the next place.
TEST(patterns, tell_each_copy_where_it_stands) {
    // Two instance features are written in both rounds, and the second copy is skipped in both.
    // Three stored copies leave two places, one for each feature. Two stored copies leave one
    // place, so the second feature has none.
    for (int stored_copies : {3, 2}) {
        feature_writer writer;
        const std::string text =
            "d [r] [r] <PatternDefinition: 3d 6<None: > <SpiralPattern: 4r 2<None: > 2i r 2b>'layout' 2<None: > [r] 3b 2<None: > "
            "[<PatternInstance: 16d'matrix' [i]'indexes' i b b'is skipped' r <None: > O>]'copies' <None: >>'pattern' "
            "b <None: > [h] <None: > r i 3i 2i 3b";
        std::vector<stored_value> copies, made_features;
        // The first index is i + 1, so the copies carry 1, 2 and 3. The one with 2 is skipped,
        // which is why the second feature is expected to answer 3.
        for (int i = 0; i < stored_copies; i++)
            copies.push_back(
                stored_value::of("PatternInstance", {{"indexes", {i + 1, 5}}, {"is skipped", i == 1}, {"matrix", {i}}}));
        for (int i = 0; i < 2; i++) {
            record_writer& copy =
                add_feature(writer.part, "Instance Feature", {"ModlFeature::InstanceParms", "5r <None: > [h] 2i b"});
            made_features.push_back(stored_value::of("SLAVE_FEATURE", {{"feature", copy}}));
        }
        // The layout is written without values of its own, since the test looks at the copies and
        // outputs alone.
        stored_fields definition = {{"layout", stored_value::of("SpiralPattern", {})}, {"copies", stored_value::list(copies)}};
        add_feature(writer.part, "Pattern Feature",
                    {"ModlFeature::PatternParms", text, {{"pattern", stored_value::of("PatternDefinition", definition)}}},
                    {{"outputs", stored_value::list(made_features)}});
        made_part made(writer.part);
        made.part.load_family(family::features);
        auto all = made.part.objects_of_type(205);
        ASSERT_EQ(all.size(), 3);
        // The instances were written before the pattern, so all[1] is the second instance and
        // all[2] the pattern.
        auto* copy = UG_FEATURE_PATTERN_INSTANCE::cast(dynamic_cast<UG_FEATURE*>(all[1]));
        ASSERT_TRUE(copy);
        const bool is_placed = stored_copies == 3;
        // Starting from 0 shows that a failed call writes UINT32_MAX and does not leave the index
        // as it was.
        std::uint32_t index = 0;
        EXPECT_EQ(copy->GetFirstIndex(index), is_placed ? VORAN_OK : VORAN_READ_FAILED);
        EXPECT_EQ(index, is_placed ? 3 : UINT32_MAX);
        UG_FEAT_PATTERN_INSTANCE block;
        EXPECT_EQ(dynamic_cast<gives<UG_FEAT_PATTERN_INSTANCE>*>(copy)->give(block), is_placed);
        // The pointer has no value before the call, so an instance without a place must have it
        // set to null.
        UG_FEATURE* pattern;
        copy->GetPatternFeature(pattern);
        EXPECT_EQ(pattern, is_placed ? dynamic_cast<UG_FEATURE*>(all[2]) : nullptr);
    }
}

// A collector stands for what the designer had chosen with it.
TEST(patterns_of_objects, list_what_they_repeat) {
    feature_writer writer;
    std::vector<record_writer*> points;
    // The two points are plain matrix objects in the first section, and they are what the
    // collector's single rule lists as members.
    for (int i = 0; i < 2; i++) points.push_back(&writer.part.store(1).add("MATRIX").H().S().d(1, 0, 0, 0, 1, 0));
    record_writer& collector = writer.part.store(1).add("SC_collector");
    collector.layout(
        "H S D [<_: [r] r 3b [r]'members' <None: >>]'rules' 2[r] 2[h] [h] i 9b",
        {{"rules",
          stored_value::list({stored_value::of("SC_BODY", {{"members", stored_value::list({*points[0], *points[1]})}})})}});
    const std::string text =
        "<GeometryCollector: [r]'objects'>'geometry' <None: > <PatternDefinition: 3d'reference point' 9<None: > [r] 3b 2<None: > [h] <None: >>"
        "'pattern' b <None: >";
    add_feature(
        writer.part, "Pattern Geometry",
        {"ModlFeature::PatternGeometryParms",
         text,
         {{"geometry", stored_value::of("GeometryCollector", {{"objects", stored_value::list({writer.object(collector)})}})},
          {"pattern", stored_value::of("PatternDefinition", {{"reference point", {1, 2, 3}}})}}});
    made_part made(writer.part);
    auto block = block_of<UG_FEAT_PATTERN_GEOMETRY>(made);
    ASSERT_TRUE(block.objects);
    // The feature names one object, the collector, but the block lists two, because the collector
    // is replaced by its members.
    EXPECT_EQ(block.objects->GetCount(), 2);
    EXPECT_EQ(block.reference_point[2], 3);
    // No copies were written in the pattern definition, and the block shows that as null.
    EXPECT_FALSE(block.copies);
}

TEST(point_sets, tell_their_points_whose_they_are) {
    feature_writer writer;
    record_writer& point = add_geometry(writer.part, "POINT").d(1, 2, 3).c("");
    // Both points have the same coordinates and both are listed as outputs of the set. The block
    // must count just the first, so they cannot be told apart by where they lie.
    record_writer& hidden = add_geometry(writer.part, "POINT", 3, 300).d(1, 2, 3).c("");
    stored_value points = stored_value::list({writer.object(point), writer.object(hidden)});
    add_feature(writer.part, "PointSet",
                {"ModlFeature::PointSetChordalTolerance",
                 "2h 2d [<PointSetOutput: 2[r] [r]'points' r b>]'outputs' 2r",
                 {{"outputs", stored_value::list({stored_value::of("PointSetOutput", {{"points", points}})})}}});
    made_part made(writer.part);
    auto block = block_of<UG_FEAT_POINT_SET>(made);
    EXPECT_EQ(block.points->GetCount(), 1);
    // No sources still gives a list, an empty one, so it can be asked for its count without a
    // check for null.
    EXPECT_EQ(block.sources->GetCount(), 0);
    // The way back must work too: the point that the block lists is related to exactly one
    // feature.
    EXPECT_EQ(made.part.related(relation::feature, dynamic_cast<ug_entity&>(*block.points->GetItem(0))).size(), 1);
    EXPECT_EQ(made.answers.GetNumPointSets(), 1u);
    // The same part answers 0 point sets once its document is not active, although the feature is
    // still there.
    made.document.set_active(false);
    EXPECT_EQ(made.answers.GetNumPointSets(), 0u);
}

TEST(general_pockets, end_at_datum_planes_too) {
    // The text below changes its order between releases 28 and 29, where parts marked -28: give
    // way to those marked 29+:. One version from each side covers both branches.
    for (int version : {28, 32}) {
        feature_writer writer(version);
        record_writer& plane = writer.part.store(1).add("MATRIX").H().S().d(1, 0, 0, 0, 1, 0);
        // The datum is a feature whose result is the plane. The pocket refers to the feature and
        // not to the plane itself.
        record_writer& datum =
            add_feature(writer.part, "SPLINE", {"BCURVE_feature_parms", "$curve r"}, {{"result", writer.object(plane)}});
        add_feature(
            writer.part, "",
            {"GEN_PKT_PARMS",
             "12d -28:(2[r] r $general_law $general_outline r) $general_outline 29+:($general_outline 2[r] r $general_law r) "
             "r'value 3' $general_law r $general_law r 8i 2r [h [r] i] 2h r [r] b [r] 2b -28:3r 2i r'first datum' i r r 29+:3r i 4r 3i b",
             {{"first datum", datum}}});
        made_part made(writer.part);
        made.part.load_family(family::features);
        auto all = made.part.objects_of_type(205);
        ASSERT_EQ(all.size(), 2);
        auto* parameters = feature_cast<gives<UG_FEAT_GENERAL_POCKET>>(dynamic_cast<UG_FEATURE*>(all[1]));
        ASSERT_TRUE(parameters) << version;
        UG_FEAT_GENERAL_POCKET block;
        EXPECT_TRUE(parameters->give(block));
        // The one datum must turn up as a face of the first list. The second list is empty but not
        // null.
        EXPECT_EQ(block.first_faces->GetCount(), 1);
        EXPECT_EQ(block.second_faces->GetCount(), 0);
    }
}

TEST(general_pockets, of_old_releases_may_lack_an_index_that_pads_have) {
    const std::string outline = "<_: [r] b [h] [d] 2b r i> ";
    // Both forms are written as version 18, so a reader cannot tell from the version whether the
    // index is there.
    for (std::string index : {"", "r "}) {
        feature_writer writer(18);
        // The law occurs three times in the record, so taking the index for present or absent
        // wrongly would shift what follows the first one.
        const std::string law = "<CM_profile: 11d <_: > 3[d] [2r] h " + index + "3i>'law' ";
        add_feature(writer.part, "",
                    {"GEN_PKT_PARMS",
                     "12d 2[r] r'value' " + law + outline + "r " + outline + "r " + law + "r " + law +
                         "r 8i [h] 2h r 5b 3r 2i r i r r i 4r",
                     {{"value", writer.named(5, "depth")}, {"law", stored_value::of("CM_profile", {})}}});
        made_part made(writer.part);
        // The block holds the name of the expression, "depth", and not its number 5.
        EXPECT_STREQ(block_of<UG_FEAT_GENERAL_POCKET>(made).value1, "depth");
    }
}

// The diameter comes back as the length of the general pocket block, so callers have to look at
// the type code before they read the length as a side.
TEST(round_pockets, have_a_diameter_in_place_of_a_length) {
    feature_writer writer;
    add_feature(writer.part, "CYL_POCKET",
                {"CYL_POCKET_PARMS",
                 "$place r'diameter' r'depth' r'floor radius' r'taper angle'",
                 {{"diameter", writer.named(8, "d")}, {"depth", writer.value(3)}, {"taper angle", writer.named(2, "t")}}});
    made_part made(writer.part);
    auto block = block_of<UG_FEAT_POCKET>(made);
    EXPECT_EQ(block.type_code, 1015);
    EXPECT_STREQ(block.length, "d");
    EXPECT_STREQ(block.taper_angle, "t");
    // A round pocket has no width, the floor radius was not written, and the depth of 3 is an
    // expression without a name. All three are null in the block, which gives expressions by name.
    EXPECT_FALSE(block.width || block.depth || block.floor_radius);
}

// An array names its first instance, which names a set, which names what is repeated. Only the instance knows the body.
TEST(arrays, repeat_the_pocket_behind_their_first_instance) {
    feature_writer writer;
    add_section(writer.part, {.id = 8, .data = "data"});
    record_writer& body = add_body(writer.part, 8, 1);
    // The same entity value goes into the body reference and into what the first instance owns.
    // That match is what ties the body to the instance, so the two must stay equal.
    const stored_value made_body = stored_value::of({{"body", 40}});
    writer.part.store(3).add("BREF").layout("2h 2r d r r b r O r'body' $owned'entity' b",
                                            {{"body", writer.object(body)}, {"entity", made_body}}, list_of<feature_blocks>);
    record_writer& pocket = add_feature(writer.part, "CYL_POCKET", {"CYL_POCKET_PARMS", "$place 4r"}, {{"sequence", 1}});
    // The chain is written from its end: the set names the pocket, the first instance names the
    // set, and the array names that instance. The pocket itself is given no body.
    record_writer& set = add_feature(writer.part, "TRANSFORM_ISET", {"TRANSFORM_ISET_PARMS", ""}, {{"master", pocket}});
    record_writer& first =
        add_feature(writer.part, "INSTANCE", {"INSTANCE_PARMS", "6r <None: > r'parent' 2r 2i", {{"parent", set}}},
                    {{"sequence", 1}, {"owned", stored_value::list({made_body})}});
    add_feature(writer.part, "LINEAR_ISET", {"LINEAR_ISET_PARMS", "12r <None: > 2i b"}, {{"sequence", 2}, {"master", first}});
    made_part made(writer.part);
    const auto id = static_cast<std::uint32_t>(pocket.number());
    // Array and instance both answer with the pocket, so the steps between are followed and not
    // reported: the array goes through instance and set, the instance through the set.
    EXPECT_EQ(block_of<UG_FEAT_RECTANGULAR_ARRAY>(made).master, id);
    EXPECT_EQ(block_of<UG_FEAT_INSTANCE>(made).parent, id);
    ASSERT_EQ(made.shown(UG_TYPE_BODY), 1);
    UG_FEATURES* features = nullptr;
    // The body is owned by the instance alone, yet its features must be able to give the pocket by
    // its id.
    ASSERT_EQ(UG_BODY::cast(made.first(UG_TYPE_BODY))->GetFeatures(features), VORAN_OK);
    ASSERT_TRUE(features);
    UG_FEAT_POCKET block;
    EXPECT_EQ(features->GetPocket(id, block), 1);
}

TEST(symbolic_threads, have_no_length_when_they_are_full) {
    // The length of 12 is written in both rounds. With the full length flag set, the block must
    // give 0 in its place.
    for (int is_full : {0, 1}) {
        feature_writer writer;
        add_feature(writer.part, "SYMBOLIC_THREAD",
                    {"SYMB_THD_PARMS",
                     "$thread'thread'",
                     {{"thread", stored_value::of({{"length", writer.value(12)},
                                                   {"size", "M8"},
                                                   {"method", "CUT"},
                                                   {"pitch", writer.named(1.25, "pitch")},
                                                   {"side", 5},
                                                   {"kind", 1},
                                                   {"starts", 2},
                                                   {"full length", is_full}})}}});
        made_part made(writer.part);
        auto block = block_of<UG_FEAT_THREAD>(made);
        EXPECT_EQ(block.length, is_full ? 0 : 12);
        EXPECT_STREQ(block.size, "M8");
        EXPECT_STREQ(block.method, "CUT");
        // The pitch is given by the name of its expression, while the length above is a plain
        // number.
        EXPECT_STREQ(block.pitch, "pitch");
        // No standard was written, so the text is null.
        EXPECT_FALSE(block.standard);
        EXPECT_TRUE(block.is_outside && block.is_usual_kind && block.starts == 2);
    }
}

TEST(user_defined_features, give_their_name_to_their_members) {
    feature_writer writer;
    // The member is an ordinary feature that says nothing of its owner. The link is written in the
    // user defined feature alone.
    record_writer& member = add_feature(writer.part, "SPLINE", {"BCURVE_feature_parms", "$curve r"});
    const std::string text =
        "16d [r]'members' [<FSET_exp_option: r'expression' s'text' [s]'options' | FSET_exp: r'expression' s'text'>]'values' i b "
        "[r] [s] b [b] s i'flag' <None: > [r] r b";
    // The value uses the first of the two classes that the text allows, the one with a list of
    // options. The name "clip" is set on the record, not among the parameters.
    add_feature(
        writer.part, "UDF_INS",
        {"UDFS_ins_parms",
         text,
         {{"members", stored_value::list({member})},
          {"values",
           stored_value::list({stored_value::of(
               "FSET_exp_option", {{"expression", writer.named(4, "size")}, {"text", "Size?"}, {"options", {"3", "4", "5"}}})})},
          {"flag", -1}}})
        .name("clip");
    made_part made(writer.part);
    made.part.load_family(family::features);
    auto all = made.part.objects_of_type(205);
    ASSERT_EQ(all.size(), 2);
    // Loading also sets the link back from the member to the feature that lists it.
    EXPECT_EQ(dynamic_cast<ug_feature_record&>(*all[0]).user_defined, all[1]);
    UG_FEAT_UDF block;
    ASSERT_TRUE(dynamic_cast<gives<UG_FEAT_UDF>&>(*dynamic_cast<ug_feature_record&>(*all[1]).parameters).give(block));
    EXPECT_STREQ(block.name, "clip");
    // The stored flag is -1, and the block gives it as 0.
    EXPECT_EQ(block.flag, 0);
    ASSERT_EQ(block.member_count, 1);
    // Members are given by index and not by pointer, so the index of the first feature is
    // expected.
    EXPECT_EQ(block.members[0], all[0]->index);
    ASSERT_EQ(block.expression_count, 1);
    EXPECT_EQ(block.expressions[0].value, 4);
    EXPECT_STREQ(block.expressions[0].text, "Size?");
    ASSERT_EQ(block.expressions[0].option_count, 3);
    // The options keep their stored order, so the last of "3", "4" and "5" is at index 2.
    EXPECT_STREQ(block.expressions[0].options[2], "5");
}

}  // namespace
}  // namespace voran
