/*
 * Checks what display materials and display textures tell a host, for current records and for
 * those of old parts. Most stored numbers equal their own position, so an expected value shows
 * which stored place was copied to which place of the host's structure. Tests write records into a
 * part_writer, wrap it in a made_part and ask its answers for the list of objects, which follows
 * the order of writing.
 */
#include "drawing/appearance.h"

#include "geometry/body_writer.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Gives 0, 1, 2 up to count - 1. The first 0 comes from the initial value, which is why the loop
// starts at 1; a count of 0 would still leave that one number.
stored_value numbered(int count) {
    stored_value all = 0;
    for (std::int64_t i = 1; i < count; i++) all.values.emplace_back(std::in_place_type<std::int64_t>, i);
    return all;
}

// The kind goes to the eighth of the nine integers. The others that are not 0 differ from each
// other, so that a mixed-up order would show.
record_writer& add_material(part_writer& part, int kind) {
    return part.store(1)
        .add("ES_material_type")
        .layout("H S 20+:(h 42d'values' s 9i'integers')",
                {{"values", numbered(42)}, {"integers", {0, 11, 12, 5, 0, 15, 0, kind, 0}}});
}

// What a shader does not use is -1.
TEST(display_materials, give_the_values_that_their_shader_uses) {
    part_writer writer;
    // Kind 0 uses few values, 14 fills the last place and 15 uses none, so the three materials
    // cover the range.
    for (int kind : {0, 14, 15}) add_material(writer, kind).name("steel");
    made_part made(writer);
    UG_ITERATOR* list = nullptr;
    ASSERT_EQ(made.answers.GetObjects(UG_TYPE_DISPLAY_MATERIAL, &list), VORAN_OK);
    ASSERT_EQ(list->GetCount(), 3);
    UG_DISP_MATERIAL_DATA plain{}, full{}, none{};
    UG_DISP_MATERIAL::cast(list->GetItem(0))->GetData(plain);
    UG_DISP_MATERIAL::cast(list->GetItem(1))->GetData(full);
    UG_DISP_MATERIAL::cast(list->GetItem(2))->GetData(none);
    EXPECT_STREQ(UG_DISP_MATERIAL::cast(list->GetItem(0))->GetName(), "steel");

    // The host's order is not the stored one: its first three values are the stored places 3, 4
    // and 5.
    EXPECT_EQ(std::vector(plain.values, plain.values + 4), std::vector<double>({3, 4, 5, -1}));
    EXPECT_EQ(plain.integers[1], -1);
    EXPECT_EQ(full.values[33], 30);
    // The 15 is stored at place 5 and goes to place 0, while the 12 stays at place 2.
    EXPECT_EQ(full.integers[0], 15);
    EXPECT_EQ(full.integers[2], 12);
    EXPECT_EQ(none.kind, 15);
    EXPECT_EQ(none.flag, 1);
    EXPECT_EQ(std::ranges::count(none.values, -1), 34);
}

// Names in quotes are the fields that the test fills. The count before a letter is the length of
// the field, so 'values' with 39d takes numbered(39).
constexpr std::string_view texture =
    "H S h 2s <MATTEX_transparency_shader: i i'kind' i 14d'values' s'file' i'integer' i>'transparency' "
    "<MATTEX_displacement_shader: i i'kind' i 14d'values' s'file' 5i'integers'>'displacement' "
    "<MATTEX_texturespace_shader: i i'kind' i 15d'values'>'space' "
    "<MATTEX_pattern_shader: i i'kind' i 39d'values' s'file' 4i'integers'>'pattern' 33+:r 2i";

TEST(display_textures, give_the_values_of_four_shaders) {
    part_writer writer;
    writer.store(1)
        .add("ES_texture_type")
        .layout(texture,
                {
                    {"transparency", stored_value::of("MATTEX_transparency_shader", {{"kind", 3}, {"file", "holes.tif"}})},
                    {"displacement",
                     stored_value::of("MATTEX_displacement_shader", {{"kind", 8}, {"values", numbered(14)}, {"file", "no.tif"}})},
                    {"space", stored_value::of("MATTEX_texturespace_shader", {{"kind", 9}})},
                    {"pattern", stored_value::of(
                                    "MATTEX_pattern_shader",
                                    {{"kind", 19}, {"values", numbered(39)}, {"file", "wood.tif"}, {"integers", {0, 1, 2, 3}}})},
                });
    made_part made(writer);
    UG_ITERATOR* list = nullptr;
    made.answers.GetObjects(UG_TYPE_DISPLAY_TEXTURE, &list);
    ASSERT_EQ(list->GetCount(), 1);
    UG_DISP_TEXTURE_DATA data{};
    UG_DISP_TEXTURE::cast(list->GetItem(0))->GetData(data);
    EXPECT_STREQ(data.transparency.file, "holes.tif");
    // Stored place 6 goes to place 18. The -2 in values[1] is none of the stored numbers, which
    // run from 0 to 13. A file name is stored too, but kind 8 gives none.
    EXPECT_EQ(data.displacement.values[18], 6);
    EXPECT_EQ(data.displacement.values[0], 0);
    EXPECT_EQ(data.displacement.values[1], -2);
    EXPECT_EQ(data.displacement.file, nullptr);
    // The stored kind 9 is given as 3.
    EXPECT_EQ(data.space.kind, 3);
    // Stored place 5 goes to place 26, and place 5 itself is not used by this kind. The last of
    // the four stored integers goes to place 7.
    EXPECT_EQ(data.pattern.values[26], 5);
    EXPECT_EQ(data.pattern.values[5], -1);
    EXPECT_STREQ(data.pattern.file, "wood.tif");
    EXPECT_EQ(data.pattern.integers[7], 3);
}

// The first release of NX has its values in linked records. A second pattern goes on with those of the first.
TEST(display_textures, of_old_parts_are_put_together) {
    part_writer writer{.version = 19};
    record_writer& stored = writer.store(1).add("ES_texture_type").H().S();
    link_integers(stored, 1, 6, 0, 5, 2, 16, 0);  // the kinds of the shaders, from the second on
    // The 2 agrees with the two PATSHD blocks that follow. Each has twelve numbers, a file and an
    // integer, and the numbers run on from 11 to 12 over the border between them.
    record_writer patterns;
    patterns.i(0).b(1).i(2).c("PATSHD");
    for (int i = 0; i < 12; i++) patterns.d(i);
    patterns.s("stone.tif").i(7).c("PATSHD");
    for (int i = 12; i < 24; i++) patterns.d(i);
    stored.area("RM_complex_record_area", patterns.s("bumps.tif").i(8));
    made_part made(writer);
    UG_ITERATOR* list = nullptr;
    made.answers.GetObjects(UG_TYPE_DISPLAY_TEXTURE, &list);
    ASSERT_EQ(list->GetCount(), 1);
    UG_DISP_TEXTURE_DATA data{};
    UG_DISP_TEXTURE::cast(list->GetItem(0))->GetData(data);
    EXPECT_EQ(data.space.kind, 2);
    EXPECT_EQ(data.pattern.kind, 16);
    // Places 8 to 10 hold the first numbers of the second block, so both blocks have been joined.
    EXPECT_EQ(std::vector(data.pattern.values + 8, data.pattern.values + 11), std::vector<double>({12, 13, 14}));
    EXPECT_EQ(data.pattern.integers[7], 8);
    EXPECT_EQ(data.pattern.file, nullptr);  // kind 16 has none
    // The displacement takes its file from the second block.
    EXPECT_STREQ(data.displacement.file, "bumps.tif");
}

// A body in the file is linked from both ends. Faces may have a material, too, but a host asks for bodies.
TEST(display_materials, name_the_bodies_that_use_them) {
    part_writer writer;
    record_writer& body = add_body(writer, 1001, 1);
    record_writer& line = add_curve(writer, "WireFrame::Line").d(0, 0, 0, 1, 1, 1).c("");
    record_writer& material = add_material(writer, 2);
    // Body and line are linked with the same key, so only the type of the user can keep the line
    // out of the answer.
    link_object(material, 0x28015F21, body);
    link_object(material, 0x28015F21, line);
    made_part made(writer);
    UG_ITERATOR* list = nullptr;
    made.answers.GetObjects(UG_TYPE_DISPLAY_MATERIAL, &list);
    UG_DISP_MATERIAL* found = UG_DISP_MATERIAL::cast(list->GetItem(0));
    UG_ITERATOR* users = found->GetUsers();
    ASSERT_EQ(users->GetCount(), 1);
    EXPECT_EQ(users->GetItem(0)->GetTag(), static_cast<std::uint32_t>(body.tag));
    made.document.set_active(false);
    // An inactive document gives an empty list and not null, so the count can be asked without a
    // check.
    EXPECT_EQ(found->GetUsers()->GetCount(), 0);
}

}  // namespace
}  // namespace voran
