/*
 * Checks which transform the reader gives for features that were copied, mirrored or repeated in
 * an array. The tests write the records first and build made_copies from the finished writer;
 * transform_of then asks the feature table for a matrix, and place_of applies it to a point. The
 * expected places are sums and reflections that can be redone by hand.
 */
#include "made_parameters.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The lists run in parallel: {copy, copy_of_copy} with {original, copy} says that copy came from
// original and copy_of_copy from copy.
record_writer& map_copies(part_writer& part, const stored_value& copies, const stored_value& originals) {
    return part.store(3)
        .add("OM_object_map")
        .layout("3i [r]'copies' b i [r]'originals'", {{"copies", copies}, {"originals", originals}});
}

// The values go row by row, with the shift at indices 3, 7 and 11, where place_of reads it back.
stored_value matrix(double x, double y, double z) {
    return stored_value::of("CM_matrix", {{"values", {1, 0, 0, x, 0, 1, 0, y, 0, 0, 1, z, 0, 0, 0, 1}}});
}
record_writer& move_by(part_writer& part, double x, double y, double z) {
    return part.store(3).add("TRANSFORM").layout("2h 2r <CM_matrix: 16d'values'>'matrix' h i", {{"matrix", matrix(x, y, z)}});
}

struct made_copies : made_part {
    using made_part::made_part;
    // Null means either that there is no feature table or that the table has no transform for this
    // record number.
    UG_MATRIX4X4* transform_of(const record_writer& feature) {
        UG_FEATURES* features = nullptr;
        EXPECT_EQ(answers.GetFeatures(&features), VORAN_OK);
        return features ? features->GetTransform(static_cast<std::uint32_t>(feature.number())) : nullptr;
    }
    // Multiplies the first three rows with the point and adds the last number of each. Without a
    // transform the point comes back unchanged, so a place equal to the input proves no transform.
    vec3 place_of(const record_writer& feature, const vec3& position) {
        UG_MATRIX4X4* transform = transform_of(feature);
        if (!transform) return position;
        const double* m = transform->GetMatrix();
        return {dot({m[0], m[1], m[2]}, position) + m[3], dot({m[4], m[5], m[6]}, position) + m[7],
                dot({m[8], m[9], m[10]}, position) + m[11]};
    }
};

TEST(copied_features, are_moved_like_their_originals) {
    part_writer writer{.version = 33};
    const written_parameters plain = {"made_by_a_later_release", "d"};
    const record_writer& original = add_feature(writer, "BLOCK", plain, {{"transform", move_by(writer, 0, 0, 7)}});
    const record_writer& copy = add_feature(writer, "BLOCK", plain);
    const record_writer& copy_of_copy = add_feature(writer, "BLOCK", plain);
    const record_writer& other = add_feature(writer, "BLOCK", plain);
    // The original of copy_of_copy is itself a copy without a transform, so the map has to be
    // followed twice.
    map_copies(writer, {copy, copy_of_copy}, {original, copy});
    made_copies made(writer);
    EXPECT_TRUE(made.transform_of(original));
    // Pointers are compared: a copy must get the very matrix object of its original.
    EXPECT_EQ(made.transform_of(copy), made.transform_of(original));
    EXPECT_EQ(made.transform_of(copy_of_copy), made.transform_of(original));
    EXPECT_FALSE(made.transform_of(other));
}

// A mirrored hole has the numbers of its original, a mirrored extrude a section that stands in its place.
TEST(copied_features, stand_behind_their_mirrors) {
    feature_writer writer;
    auto add_hole = [&](stored_fields tail = {}) -> record_writer& {
        const stored_value place =
            stored_value::of({{"position", writer.point(195, 125, 130)}, {"direction", writer.point(0, 0, -1)}});
        return add_feature(writer.part, "SIMPLE HOLE",
                           {"SIMPLE_HOLE_PARMS", "$hole'hole' 3r", {{"hole", stored_value::of({{"place", place}})}}},
                           std::move(tail));
    };
    auto add_extrude = [&](stored_fields tail = {}) -> record_writer& {
        return add_feature(writer.part, "SPLINE", {"BCURVE_feature_parms", "$curve r"}, std::move(tail));
    };
    auto mirror = [&](const stored_value& matrix, const stored_value& copies, const stored_value& originals) {
        add_feature(writer.part, "MIRROR_SET",
                    {"DM_mirror_pattern",
                     "16d'matrix' [r] b i b [h] r'object map' [h] [r] [h] r i r b",
                     {{"matrix", matrix}, {"object map", map_copies(writer.part, copies, originals)}}});
    };
    const record_writer& up = move_by(writer.part, 0, 0, 10);
    const record_writer &hole = add_hole({{"transform", up}}), &copy = add_hole(), &copy_of_copy = add_hole();
    const record_writer &extrude = add_extrude({{"transform", up}}), &mirrored_extrude = add_extrude();
    // Turns z into 140 - z. The hole is lifted from 130 to 140 first and then reflected to 0; the
    // other way round it would end at 20.
    mirror({1, 0, 0, 0, 0, 1, 0, 0, 0, 0, -1, 140, 0, 0, 0, 1}, {copy, mirrored_extrude}, {hole, extrude});
    // Mirrors a copy, so both reflections apply: x goes from 195 to -195 and z stays at 0.
    mirror({-1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1}, {copy_of_copy}, {copy});
    made_copies made(writer.part);
    const vec3 position = {195, 125, 130};
    EXPECT_EQ(made.place_of(hole, position), (vec3{195, 125, 140}));
    EXPECT_EQ(made.place_of(copy, position), (vec3{195, 125, 0}));
    EXPECT_EQ(made.place_of(copy_of_copy, position), (vec3{-195, 125, 0}));
    EXPECT_EQ(made.transform_of(mirrored_extrude), made.transform_of(extrude));
}

// A set may hold what is repeated and its first instance, which the array names. Each may be moved.
TEST(copied_features, stand_where_their_array_took_them) {
    // Each shift can be told from the sum: 1 is the pad's, 20 the set's, 300 the first instance's,
    // 50 and 4000 the array's. The set's 20 counts only if the first instance is moved; otherwise
    // the array's shift takes over.
    const struct {
        bool is_instance_moved, is_in_set;
        vec3 master;
    } cases[] = {
        {true, true, {1, 20, 300}}, {false, true, {1, 50, 4000}}, {true, false, {1, 0, 300}}, {false, false, {1, 50, 4000}}};
    for (const auto& c : cases) {
        part_writer writer{.version = 33};
        auto moved = [&](double x, double y, double z) { return stored_fields{{"transform", move_by(writer, x, y, z)}}; };
        auto add_instance = [&](const record_writer& of, const stored_value& by, stored_fields tail) -> record_writer& {
            return add_feature(
                writer, "INSTANCE",
                {"INSTANCE_PARMS", "6r <CM_matrix: 16d'values'>'matrix' r'parent' 2r 2i", {{"matrix", by}, {"parent", of}}},
                std::move(tail));
        };
        const record_writer& pad = add_feature(writer, "RECT_PAD", {"RECT_PAD_PARMS", "$place 3r 5r"}, moved(1, 0, 0));
        stored_fields in_set = moved(0, 20, 0);
        in_set.insert({"master", pad});
        const record_writer& set = add_feature(writer, "TRANSFORM_ISET", {"TRANSFORM_ISET_PARMS", ""}, in_set);
        const record_writer& first =
            add_instance(c.is_in_set ? set : pad, matrix(0, 0, 0), c.is_instance_moved ? moved(0, 0, 300) : stored_fields{});
        // The master leads from the array to the first instance, whose parent is the set or the
        // pad. Over this chain the array's shift can reach the pad.
        stored_fields in_array = moved(0, 0, 4000);
        in_array.insert({"master", first});
        const record_writer& array = add_feature(
            writer, "LINEAR_ISET",
            {"LINEAR_ISET_PARMS", "12r <CM_matrix: 16d'values'>'matrix' 2i b", {{"matrix", matrix(0, 50, 0)}}}, in_array);
        const record_writer& copy = add_instance(array, matrix(7, 0, 0), {});
        made_copies made(writer);
        EXPECT_EQ(made.place_of(pad, {}), c.master);
        EXPECT_EQ(made.place_of(first, {}), c.master);
        // The copy's own 7 and the pad's 1 give 8, and the array adds 4000 but not the 50 of its
        // matrix. All four cases agree, so a transform of the first instance has no effect here.
        EXPECT_EQ(made.place_of(copy, {}), (vec3{8, 0, 4000}));
    }
}

}  // namespace
}  // namespace voran
