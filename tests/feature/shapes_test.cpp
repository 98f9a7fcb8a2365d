/*
 * Writes small parts in memory, opens them as a made_part and checks the parameter blocks that
 * come back. A test adds feature records to a feature_writer, each with a class name, a text for
 * its layout and values for the fields named in that text. The blocks must then give the names of
 * expressions where values have them, and objects where the record refers to some. In the fixture,
 * everything must be written before block() is called, because that call makes the part from the
 * writer.
 */
#include "feature/parameter_block.h"
#include "geometry/body_writer.h"
#include "made_parameters.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The made part is a member and not a local of block(), so that it is still there when a test
// follows the pointers in its block.
struct shapes : testing::Test {
    feature_writer writer;

    // Each call makes a new part and destroys the one before, with the objects that older blocks
    // point to. To read a second block from the same part, call block_of with *made.
    template <class Block> Block block() {
        made = std::make_unique<made_part>(writer.part);
        return block_of<Block>(*made);
    }
    std::unique_ptr<made_part> made;
};

// The first three go into the record with the numbers 1, 2.5 and 45, and the last three are the
// texts expected back.
struct chamfer_case {
    const char *first, *second, *angle;  // names; the others are plain numbers
    std::uint8_t is_swapped;
    UG_FEAT_CHAMFER_MODE mode;
    const char *shown_first, *shown_second, *shown_angle;
};
// The mode follows from which values have names: first and second mean two offsets, first and
// angle mean offset and angle, and the rest is symmetric. A value that the mode does not use shows
// its number even if it has a name: c becomes 45.000000 in the second row, b becomes 2.500000 in
// the last. A first offset without a name is null. Swapping changes a and b in the third row, but
// leaves the fourth alone, where the second offset has no name.
constexpr chamfer_case chamfers[] = {
    {"a", nullptr, nullptr, 0, UG_FEAT_CHAMFER_SYMMETRIC, "a", "2.500000", "45.000000"},
    {"a", "b", "c", 0, UG_FEAT_CHAMFER_TWO_OFFSETS, "a", "b", "45.000000"},
    {"a", "b", nullptr, 1, UG_FEAT_CHAMFER_TWO_OFFSETS, "b", "a", "45.000000"},
    {"a", nullptr, "c", 1, UG_FEAT_CHAMFER_OFFSET_AND_ANGLE, "a", "2.500000", "c"},
    {nullptr, "b", nullptr, 0, UG_FEAT_CHAMFER_SYMMETRIC, nullptr, "2.500000", "45.000000"},
};

TEST(chamfers, give_the_values_that_the_designer_chose_by_name) {
    for (const chamfer_case& c : chamfers) {
        feature_writer writer;
        auto value = [&](double number, const char* name) { return name ? writer.named(number, name) : writer.value(number); };
        // A name in quotes belongs to the field before it in the layout, and ties that field to
        // the entry of the same name in the list below. Fields without a quoted name get no value
        // from the list.
        add_feature(writer.part, "CHAMFER",
                    {"CHAMFER_PARMS",
                     "16d r'first' r'second' r'angle' r [r] $manager 2i r i b b'swapped' 2b",
                     {{"first", value(1, c.first)},
                      {"second", value(2.5, c.second)},
                      {"angle", value(45, c.angle)},
                      {"swapped", c.is_swapped}}});
        made_part made(writer.part);
        UG_FEATURES* features = nullptr;
        ASSERT_EQ(made.answers.GetFeatures(&features), VORAN_OK);
        UG_FEAT_CHAMFER block;
        // The part has one feature, so its id is the one at place 0. An answer of 1 means that the
        // block was filled.
        ASSERT_EQ(features->GetChamfer(features->GetFeatures()->GetFeatureId(0), block), 1);
        EXPECT_EQ(block.mode, c.mode);
        EXPECT_STREQ(block.first_offset, c.shown_first);
        EXPECT_STREQ(block.second_offset, c.shown_second);
        EXPECT_STREQ(block.angle, c.shown_angle);
        // The record is given no edges, and the block then has a null pointer here instead of an
        // empty list.
        EXPECT_FALSE(block.edges);
    }
}

// Its points are in metres, and the axis of the record counts as no object is named.
TEST_F(shapes, of_old_extrudes_stand_in_the_unit_of_the_part) {
    const stored_value sweep = stored_value::of({{"options", 0x800000}, {"bounds", {-1, -1}}});
    add_feature(writer.part, "SWP104",
                {"SWEEP_extruded_parms",
                 "$sweep'sweep' 3d'origin' 3d'direction' 3d r'taper' r'start' r'end' 2r'offsets' r'axis'",
                 {{"sweep", sweep},
                  {"origin", {0.001, 0, 0.02}},
                  {"direction", {0, 0, 1.0}},
                  {"taper", writer.named(3, "t")},
                  {"start", writer.value(0)},
                  {"end", writer.named(25, "depth")},
                  {"axis", -1}}});
    // The variable hides the member function of the same name in its own initialiser, so this-> is
    // needed.
    auto block = this->block<UG_FEAT_SWEEP_EXTRUDED>();
    // 0.001 and 0.02 metres come out as 1 and 20, so the unit here is the millimetre. The
    // direction has no unit and keeps its 1.
    EXPECT_DOUBLE_EQ(block.origin[0], 1);
    EXPECT_DOUBLE_EQ(block.origin[2], 20);
    EXPECT_EQ(block.direction[2], 1);
    // The start is a plain 0 without a name, which gives null. The end and the taper have
    // expressions and give their names.
    EXPECT_FALSE(block.start);
    EXPECT_STREQ(block.end, "depth");
    EXPECT_STREQ(block.taper_angle, "t");
    EXPECT_EQ(block.tapers_from_edge, 1u);
    EXPECT_EQ(block.is_plain, 1u);
    EXPECT_EQ(block.bound_mode, 4u);
}

// A name belongs to its value, also behind values without one.
TEST_F(shapes, of_edge_blends_have_the_radii_of_their_own_edges) {
    // The edge stays at -1, so no object is named. This test is about the radii.
    auto set = [&](extra_object first, extra_object second) {
        return stored_value::of("BLEND_edge_def", {{"edge", -1}, {"radii", {first, second}}});
    };
    const stored_value cliff = stored_value::of("BLEND_cliff_edge_def", {{"second edge", 0}});
    // Both kinds of definition stand in one list, and is_cliff tells them apart in the block.
    const stored_value sets = stored_value::list({set(writer.value(1), writer.named(2, "b")), cliff});
    add_feature(
        writer.part, "BLEND",
        {"ModlFeature::BlendFeatureParms",
         "$blend'blend' 2$labels 2i",
         {{"blend", stored_value::of({{"sets", sets}, {"radii", stored_value::list({writer.named(5, "r")})}, {"flag 6", 1}})}}});
    auto block = this->block<UG_FEAT_EDGE_BLEND>();
    ASSERT_EQ(block.set_count, 2);
    // The first set holds a plain 1 and then a 2 named b. The plain value keeps its place as null,
    // and b must not move up into it.
    EXPECT_FALSE(block.sets[0].radii[0]);
    EXPECT_STREQ(block.sets[0].radii[1], "b");
    EXPECT_FALSE(block.sets[0].is_cliff);
    EXPECT_TRUE(block.sets[1].is_cliff);
    // This one comes from the separate list of radii of the blend, not from the sets of edges.
    EXPECT_STREQ(block.radius, "r");
    EXPECT_EQ(block.flag_6, 1u);
    EXPECT_EQ(block.flag_1, 1u);
}

TEST_F(shapes, of_tapers_can_have_an_angle_for_each_point_of_an_edge) {
    // The values are built from the inside out: the point goes into the list of its edge, and the
    // edge into the list of the feature. The angle of the point, "there", must stay apart from the
    // angle of the whole taper.
    const stored_value point = stored_value::of("TAPER_point_def", {{"position", 0.25}, {"angle", writer.named(7, "there")}});
    const stored_value edge = stored_value::of("TAPER_edge_def", {{"edge", -1}, {"points", stored_value::list({point})}});
    add_feature(
        writer.part, "",
        {"DD_taper_edges_body_parms",
         "$edge_taper'taper' b [<TAPER_edge_def: r'edge' [<TAPER_point_def: d'position' r'angle'>]'points' r i b>]'edges' [r] [b] 3r",
         {{"taper", stored_value::of({{"angle", writer.named(3, "angle")}, {"tolerances", {0.01, 0.5}}, {"option", 2}})},
          {"edges", stored_value::list({edge})}}});
    auto block = this->block<UG_FEAT_TAPER>();
    EXPECT_EQ(block.kind, UG_FEAT_TAPER_EDGES_AND_MORE);
    EXPECT_STREQ(block.angle, "angle");
    // The second of the two tolerances, 0.01 and 0.5, is the one for the angle.
    EXPECT_EQ(block.angle_tolerance, 0.5);
    // The option is 2 in the record, but the block has a flag of 1.
    EXPECT_EQ(block.option_flag, 1u);
    ASSERT_EQ(block.item_count, 1);
    ASSERT_EQ(block.items[0].point_count, 1);
    EXPECT_STREQ(block.items[0].points[0].angle, "there");
    EXPECT_EQ(block.items[0].points[0].position, 0.25);
}

TEST_F(shapes, of_scaled_bodies_name_what_keeps_its_place) {
    record_writer& direction =
        writer.part.store(1)
            .add("DIRR")
            .layout("$model_object 3d'direction' 3d'origin'", {{"direction", {0, 0, 1.0}}, {"origin", {4.0, 5, 6}}})
            .c("");
    record_writer& point = add_curve(writer.part, "POINT").d(1, 2, 3).c("");
    // The two fixed objects go in as point and then direction. The block gives the point as an
    // object, but takes the vector and the origin out of the direction record: 5 is the middle one
    // of 4, 5, 6.
    add_feature(writer.part, "",
                {"DD_axis_scale_body_parms",
                 "$scale 2r'factors' 2r'fixed'",
                 {{"factors", {writer.named(2, "along"), writer.named(3, "across")}},
                  {"fixed", {writer.object(point), writer.object(direction)}}}});
    auto block = this->block<UG_FEAT_SCALE>();
    EXPECT_EQ(block.kind, UG_FEAT_SCALE_ALONG_AXIS);
    EXPECT_STREQ(block.factors[1], "across");
    EXPECT_EQ(block.direction[2], 1);
    EXPECT_EQ(block.direction_origin[1], 5);
    EXPECT_TRUE(UG_POINT::cast(block.point));
}

// What mirrors, booleans and glued sheets say of their bodies
TEST_F(shapes, of_joined_bodies_tell_them_apart) {
    part_writer& part = writer.part;
    record_writer& face = add_face(part, 7);
    record_writer &first = add_body(part, 8, 1, face), &second = add_body(part, 9, 1);
    // The ids 8 and 9 are the ones passed to add_body above, so each body finds its own section.
    for (int section : {8, 9}) add_section(part, {.id = section, .data = "data"});
    record_writer& plane = add_geometry(part, "DPLANE").d(0).c("").i(0).b(0, 0);
    // The second body stands first in the list, so that a mix-up of the order shows. It is also
    // the result of the mirror below, and the mirror must still give the first one as its body.
    const stored_value bodies = stored_value::list({writer.object(second), writer.object(first)});
    add_feature(part, "MIRROR",
                {"MODL_mirror_body_parms",
                 "$copy'copy' r'plane' r 3b",
                 {{"copy", stored_value::of({{"sources", bodies}})}, {"plane", writer.object(plane)}}},
                {{"result", writer.object(second)}});
    add_feature(part, "",
                {"BOOLEAN_COPY_BODIES_parms",
                 "r'target' [r]'tools' b [r] i h b'flag b' b'flag a' b",
                 {{"target", writer.object(first)}, {"tools", stored_value::list({writer.object(second)})}, {"flag b", 1}}},
                {{"relation", 2}});
    add_feature(part, "SEW",
                {"GLUE_PARMS",
                 "$sewn'sewn' [r]'faces' [r] b",
                 {{"sewn", stored_value::of({{"tolerance", 0.1}, {"targets", bodies}, {"tools", bodies}, {"flag", 1}})},
                  {"faces", stored_value::list({writer.object(face)})}}});
    auto mirror = block<UG_FEAT_MIRROR_BODY>();
    // Finds the object of the opened part that has the tag of a written record. It reads made, so
    // it works only after block() has run.
    auto body = [&](const record_writer& record) { return made->part.store(store_kind::model)->get_object_by_tag(record.tag); };
    EXPECT_EQ(mirror.body, body(first));
    EXPECT_EQ(mirror.result, body(second));
    EXPECT_TRUE(UG_DATUM_PLANE::cast(mirror.plane));

    // Uses the part that is already there. Another call of block() would replace it, and with it
    // the objects that mirror points to.
    auto boolean = block_of<UG_FEAT_BOOLEAN>(*made);
    // The operation comes from the relation of 2 given beside the parameters, not from a field
    // among them.
    EXPECT_EQ(boolean.operation, UG_FEAT_SUBTRACT);
    EXPECT_EQ(boolean.target, body(first));
    EXPECT_EQ(boolean.tool, body(second));
    // The layout has flag b in front of flag a. Setting just one of them shows that they are not
    // exchanged.
    EXPECT_TRUE(boolean.flag_b && !boolean.flag_a);

    auto glued = block_of<UG_FEAT_SEW>(*made);
    // The block has room for one target and takes the first of the list, which is the second body.
    // Both tools are kept.
    EXPECT_EQ(glued.target, body(second));
    EXPECT_EQ(glued.tools->GetCount(), 2);
    EXPECT_EQ(glued.faces->GetCount(), 1);
    // No other faces were written, but the list is there and empty, unlike the edges of a chamfer.
    EXPECT_EQ(glued.other_faces->GetCount(), 0);
    EXPECT_TRUE(glued.is_glued && glued.flag);
}

}  // namespace
}  // namespace voran
