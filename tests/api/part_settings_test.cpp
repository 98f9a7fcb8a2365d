/*
 * Checks the settings of a part: layers and their categories, grid, colours, fonts, tolerances and
 * density. The helpers build the areas in which such tables are stored, each with a code, a flag,
 * a count and then the values. A test puts them into a record of the right class, lets made_part
 * read the writer and compares the answers. Many tests loop over versions, because the same
 * setting moved to another class, field or type between releases.
 */
#include "geometry/made_part.h"

#include <gtest/gtest.h>

#include <cmath>

namespace voran {
namespace {

using layers = std::vector<std::uint32_t>;

// Bit n stands for layer n.
std::vector<std::int32_t> mask(const layers& numbers, std::size_t size = 9) {
    // Nine words are the least that hold layer 256, which is bit 0 of word 8. Layer 40 is bit 8 of
    // word 1. A number from 32 * size on would write past the end, so a test with higher numbers
    // must pass a larger size.
    std::vector<std::int32_t> words(size);
    // The shift is done on an unsigned 1, since layer 31 needs the top bit of the word.
    for (std::uint32_t layer : numbers) words[layer / 32] |= static_cast<std::int32_t>(1u << layer % 32);
    return words;
}

record_writer integers(int code, const std::vector<std::int32_t>& values) {
    record_writer area;
    // The count must equal the number of values that follow, so it is taken from the vector.
    area.i(code).b(1).i(values.size());
    for (std::int32_t value : values) area.i(value);
    return area;
}

record_writer& add_category(store_writer& model, std::string class_name, std::string name, const std::vector<int>& words) {
    return model.add(class_name).H().S().name(name).area("RM_int_record_area", integers(0x110620, words));
}

template <class Answer> layers layers_of(Answer* answer) {
    // A category without layers answers null, which becomes an empty list here so that it can be
    // compared like the others.
    return answer->GetLayers() ? layers(answer->GetLayers(), answer->GetLayers() + answer->GetLayerCount()) : layers();
}

// The palette of a part, from red, green and blue.
record_writer palette(const std::vector<vec3>& colours) {
    record_writer area;
    // Each colour is a tagged entry of three fractions, a name and a number; the fractions are
    // written as given, even if out of range.
    area.i(0x130AC6).b(1).i(colours.size());
    for (const vec3& c : colours) area.c("CLRDEF").d(c[0], c[1], c[2]).s("Colour").i(0);
    return area;
}

TEST(part_settings, tells_the_status_of_layers) {
    part_writer writer;
    // The first list holds the selectable layers, the second the visible ones. Layer 1 is only in
    // the first and so invisible, 41 only in the second and so visible but not selectable, and 5
    // is in both.
    std::vector<std::int32_t> lists = mask({1, 5, 40}), visible = mask({5, 40, 41, 256});
    // Each list takes 17 words though mask fills 9, so the padding puts the visible layers at word
    // 17; the second resize adds an empty third list.
    lists.resize(17);
    lists.insert(lists.end(), visible.begin(), visible.end());
    lists.resize(51);
    std::vector<std::int32_t> application(90);
    // Word 50 holds the work layer. Layer 40 is selectable and visible as well, but being the work
    // layer comes first.
    application[50] = 40;
    writer.store(1).add("LAYER_parameter").H().S(22).area("RM_int_record_area", integers(0x10040, lists));
    writer.store(1).add("ACOM_parameter").H().S(20).area("RM_int_record_area", integers(0x10040, application)).s("");
    made_part made(writer);
    const std::pair<std::uint32_t, UG_LAYER_STATUS> cases[] = {
        {0, UG_LAYER_UNKNOWN},  {1, UG_LAYER_INVISIBLE}, {5, UG_LAYER_SELECTABLE}, {40, UG_LAYER_WORK},
        {41, UG_LAYER_VISIBLE}, {256, UG_LAYER_VISIBLE}, {257, UG_LAYER_UNKNOWN},  {UINT32_MAX, UG_LAYER_UNKNOWN}};
    for (auto [layer, status] : cases) {
        EXPECT_EQ(made.answers.GetLayerStatus(layer), status) << layer;
        // This relies on the order of the enum: a status behind UG_LAYER_VISIBLE means that the
        // layer is not used.
        EXPECT_EQ(made.answers.IsLayerUsed(layer), status <= UG_LAYER_VISIBLE) << layer;
    }
    EXPECT_EQ(made.answers.GetDisplayProperties()->GetBaseParameterValue(), 40u);
}

// Since Unigraphics NX it has records of its own.
TEST(part_settings, finds_the_grid_of_unigraphics_v18) {
    for (int version : {18, 19}) {
        part_writer writer{.version = version};
        std::vector<std::int32_t> application(93);
        // Version 18 reads this word as the first flag and answers 0 as grid value. Version 19
        // must ignore it: its flag stays 0 and its value is 1, though no grid record is there.
        application[92] = 1;
        writer.store(1).add("ES_base_parameter").H().S(20).area("RM_int_record_area", integers(0x10040, application));
        made_part made(writer);
        UG_PART_DISPLAYPROPERTIES* display = made.answers.GetDisplayProperties();
        EXPECT_EQ(display->GetGridValue(), version == 18 ? 0u : 1u);
        EXPECT_EQ(display->GetFirstGridFlag(), version == 18);
        EXPECT_EQ(display->GetSecondGridFlag(), 0);
    }
}

// The spacing has another type in some releases.
TEST(part_settings, finds_the_flags_of_a_grid) {
    // Four doubles take 16 bytes more than four floats, so the wrong type would shift the flags
    // behind them. The version does not settle it, as 18 and 20 occur with both; the release text
    // has to.
    const struct {
        int version;
        const char *release, *layout;
    } cases[] = {{18, "Unigraphics V18.0.4.1", "H S D 4d 10i b b'first' 3b"},
                 {18, "Unigraphics V19.0.0.7", "H S D 4f 10i b b'first' 3b"},
                 {19, "Unigraphics NX 1.0.3.2", "H S D 4f 10i b b'first' 3b"},
                 {20, "Unigraphics NX 2.0.0.18", "H S D 4f 10i b b'first' 3b"},
                 {20, "Unigraphics NX 2.0.3.1", "H S D 4d 10i b b'first' 3b"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.release);
        part_writer writer{.version = c.version, .saves = {{1000000000, c.release, "anna"}}};
        // Only the field named first is set to 1, so a flag read from the wrong place shows up.
        writer.store(1).add("SKELETON_grid_modeling").layout(c.layout, {{"first", 1}});
        made_part made(writer);
        UG_PART_DISPLAYPROPERTIES* display = made.answers.GetDisplayProperties();
        EXPECT_EQ(display->GetFirstGridFlag(), 1);
        EXPECT_EQ(display->GetSecondGridFlag(), 0);
    }
}

// Unigraphics V18 has one class for all tables.
TEST(part_settings, lists_layer_categories) {
    for (int version : {18, 24, 34}) {
        const char* class_name = version == 18 ? "RM_entity" : "LAYER_category";
        part_writer writer{.version = version};
        // Bits 0, 257 and 300 stand for no layer and must be dropped, while 1 and 256 are the
        // limits that stay; 31 and 32 lie on both sides of a word boundary. Layer 300 is in word
        // 9, hence the 17 words.
        std::vector<std::int32_t> rubbish = mask({0, 1, 31, 32, 256, 257, 300}, 17);
        add_category(writer.store(1), class_name, "ALL", rubbish);
        // The description stands in a string area of its own behind the layers, and must be found
        // even if no layer is set.
        add_category(writer.store(1), class_name, "EMPTY", mask({}, 17))
            .area("RM_string_record_area", record_writer().i(394660).b(1).i(1).s("Nothing"));
        made_part made(writer);
        ASSERT_EQ(made.answers.GetNumLayerCategories(), 2u) << "version " << version;
        EXPECT_STREQ(made.answers.GetLayerCategory(0)->GetName(), "ALL");
        EXPECT_EQ(layers_of(made.answers.GetLayerCategory(0)), (layers{1, 31, 32, 256}));
        EXPECT_STREQ(made.answers.GetLayerCategory(1)->GetDescription(), "Nothing");
        EXPECT_EQ(made.answers.GetLayerCategory(1)->GetLayers(), nullptr);
        EXPECT_EQ(made.answers.GetLayerCategory(2), nullptr);
    }
}

// Fractions are scaled by 255 and rounded: 0.5 gives 127.5 and so 128, 0.7 / 255 gives 1 and 0.4 /
// 255 gives 0. Values beyond the range are cut to 255 or 0, and NaN becomes 0.
TEST(part_settings, makes_colours_of_fractions) {
    part_writer writer;
    writer.store(1)
        .add("COLOR_table")
        .H()
        .S()
        .area("RM_complex_record_area", palette({{0.5, 0.7 / 255, 0.4 / 255}, {1.5, -1, std::nan("")}}));
    made_part made(writer);
    auto rgb = [&](std::uint32_t index) {
        UG_COLOR* colour = made.answers.GetColor(index);
        return vec3{colour->GetRed(), colour->GetGreen(), colour->GetBlue()};
    };
    EXPECT_EQ(rgb(0), (vec3{128, 1, 0}));
    EXPECT_EQ(rgb(1), (vec3{255, 0, 0}));
    EXPECT_EQ(made.answers.GetColor(2), nullptr);
    // Starts at 7 to show that the count is reset when there is no table to give.
    std::uint32_t count = 7;
    EXPECT_EQ(made.answers.GetColorTable(count), nullptr) << "the palette is not full";
    EXPECT_EQ(count, 0u);
}

TEST(part_settings, adds_a_colour_to_a_full_palette) {
    // A full palette has 16 colours in version 16 and 217 from version 17 on.
    for (auto [version, size] : {std::pair(16, 16u), {17, 217u}, {36, 217u}}) {
        part_writer writer{.version = version};
        writer.store(1).add("RM_entity").H().S().area("RM_complex_record_area", palette(std::vector<vec3>(size)));
        made_part made(writer);
        std::uint32_t count = 0;
        ASSERT_NE(made.answers.GetColorTable(count), nullptr);
        // The added colour is reached at index size, right behind the stored ones, but the count
        // leaves it out. All stored colours are black, so the green of 255 can only come from the
        // added one.
        EXPECT_EQ(count, size);
        EXPECT_STREQ(made.answers.GetColor(size)->GetName(), "VORAN Default");
        EXPECT_EQ(made.answers.GetColor(size)->GetGreen(), 255);
        EXPECT_EQ(made.answers.GetColor(size + 1), nullptr);
    }
}

TEST(part_settings, counts_fonts_to_300_up_to_nx_7) {
    part_writer writer{.version = 27};
    record_writer fonts;
    fonts.i(0).b(1).i(301);
    // One font more than the limit is stored, each with kind 1, so that both the cut at 300 and
    // the ignored kind can be seen.
    for (int i = 0; i < 301; i++) fonts.c("FTE").s("leroy").i(1);
    writer.store(1).add("UGFONT_table").H().S().area("RM_complex_record_area", fonts);
    made_part made(writer);
    EXPECT_EQ(made.answers.GetNumFonts(), 300u);
    char* name = nullptr;
    std::uint32_t kind = 7;
    EXPECT_EQ(made.answers.GetFont(301, name, kind), VORAN_INVALID_PARAMETER);
    // Font numbers go up to the count itself, unlike the indexes of colours and categories, which
    // end one below it.
    ASSERT_EQ(made.answers.GetFont(300, name, kind), VORAN_OK);
    EXPECT_STREQ(name, "leroy");
    EXPECT_EQ(kind, 0u) << "kinds came with NX 7.5";
    // The name is handed over to the caller, who has to free it.
    VORAN::DeleteMemory(name);
}

// Up to NX 9 the values stand in linked lists.
TEST(part_settings, gives_tolerances_and_density) {
    // The versions lie on both sides of two changes: the class has another name from 25 on, and
    // the values are fields of the record from 32 on.
    for (int version : {24, 31, 32, 36}) {
        part_writer writer{.version = version};
        record_writer& solid = writer.store(1).add(version < 25 ? "SOLID_parameter" : "Solid::Parameter").H().S(13);
        if (version < 32) {
            // The second integer is the unit of the density; from version 32 on it is the 1
            // written after the doubles.
            solid.area("RM_int_record_area", integers(0x10040, {0, 1}));
            // The order differs between the two forms: the list starts with the density, while the
            // fields of version 32 have it behind both tolerances. Three different values reveal a
            // mix-up.
            solid.area("RM_double_record_area", record_writer().i(0xC040020).b(1).i(3).d(0.2829, 0.001, 0.5));
        }
        // Each since covers one call, so version 24 gets none of these fields, 31 gets only the
        // two zeros and one flag, and 36 gets them all.
        solid.since(29).d(0, 0).since(32).d(0.001, 0.5, 0.2829).since(34).d(0, 0, 0, 0).since(32).i(1);
        solid.since(29).b(0).since(32).b(0).since(34).b(0, 0).since(35).b(0);
        made_part made(writer);
        double density = 0;
        std::uint32_t unit = 0;
        made.answers.GetBaseParameter3(density, unit);
        EXPECT_EQ(made.answers.GetBaseParameter1(), 0.001) << "version " << version;
        EXPECT_EQ(made.answers.GetBaseParameter2(), 0.5) << "version " << version;
        EXPECT_EQ(density, 0.2829) << "version " << version;
        EXPECT_EQ(unit, 1u) << "version " << version;
    }
}

}  // namespace
}  // namespace voran
