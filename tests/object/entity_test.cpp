/*
 * Checks what a plain displayed object answers about its look, colour, name and relations. Each
 * test writes one or more texts, loads them through made_part and questions them through the
 * public entity calls. The display word, colour and layer that add_text stores are what the
 * answers are derived from. The last test puts the document to sleep first and expects fixed
 * answers that say nothing of the object.
 */
#include "geometry/made_part.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Texts are written by their class name but looked up by this type number.
constexpr int text_type = 218;

// A text is a displayed object with nothing of its own that matters here.
record_writer& add_text(part_writer& part, int colour, int display_word) {
    // The record is returned open, so that a test can still hang a name or areas on it.
    record_writer& text = part.store(1).add("PMTEXT").H().S(5, 3);
    // The display word moves and grows: up to version 29 it is a 16-bit field after colour and
    // layer, from 30 on a 32-bit one before them. Exactly one of the two is written for a version.
    text.since(30).i(display_word).h(colour, 12).until(29).h(display_word);
    return text.since(25).h(0).s("").since(21).b(0).since(29).s("").since(21).i(0, 0);
}

// The word packs several answers. In 0x408434 the low byte 0x34 is the font 52 and the next byte
// 0x84 the width 132. Some low bytes give font 0 instead, such as 0x11 and 0x90, while 0x81 gives
// 129. In these cases the flag follows the lowest bit from version 29 on, and 0x0601 in version 28
// still gives 0.
TEST(entities, tell_how_they_are_shown) {
    const struct {
        int version, word, font, width, flag;
    } cases[] = {
        {20, 0x0404, 4, 4, 0},      {28, 0x0601, 0, 6, 0},  {29, 0x1024, 36, 16, 0}, {29, 0x0D11, 0, 13, 1},
        {30, 0x408434, 52, 132, 0}, {30, 0x20402, 0, 4, 0}, {36, 0x0490, 0, 4, 0},   {36, 0x0481, 129, 4, 1},
    };
    for (const auto& c : cases) {
        part_writer writer{.version = c.version};
        add_text(writer, 7, c.word);
        made_part made(writer);
        UG_ENTITY* text = made.first(text_type);
        ASSERT_TRUE(text);
        SCOPED_TRACE(testing::Message() << "version " << c.version << " word " << std::hex << c.word);
        EXPECT_EQ(text->GetFont(), c.font);
        EXPECT_EQ(text->GetWidth(), c.width);
        EXPECT_EQ(text->GetDisplayWordFlag(), c.flag);
        // Layer and subtype are the constants 12 and 5 of add_text, and they must come out alike
        // wherever the version keeps the word.
        EXPECT_EQ(text->GetColor(), 7);
        EXPECT_EQ(text->GetLayer(), 12);
        EXPECT_EQ(text->GetSubtype(), 5);
    }
}

// The palette is counted from 0 with "background" first, so colour 1 is "red" and 3 is "blue".
// Colour 4 is one past the end and has no entry, while 0 and 230 are both answered with "green".
TEST(entities, take_their_colour_from_the_palette) {
    const struct {
        int colour;
        const char* name;
    } cases[] = {{1, "red"}, {3, "blue"}, {0, "green"}, {230, "green"}, {4, nullptr}};
    for (const auto& c : cases) {
        part_writer writer;
        record_writer palette;
        // The 4 is the number of entries and must agree with the list of names below.
        palette.i(0).b(1).i(4);
        // All entries have the same colour values, so the name alone shows which one was found.
        for (const char* name : {"background", "red", "green", "blue"}) palette.c("CLRDEF").d(1, 0, 0).s(name).i(0);
        writer.store(1).add("COLOR_table").H().S().area("RM_complex_record_area", palette);
        add_text(writer, c.colour, 0);
        made_part made(writer);
        UG_COLOR* entry = made.first(text_type)->GetColorEntry();
        // EXPECT_STREQ takes two null pointers as equal, which covers the colour without an entry.
        EXPECT_STREQ(entry ? entry->GetName() : nullptr, c.name) << c.colour;
    }
}

// Both texts store the same place, but it counts only together with a name: the nameless one
// answers the origin.
TEST(entities, tell_where_their_name_is_shown) {
    part_writer writer;
    record_writer place;
    place.i(0).c("ATTDIS").d(1, 2, 3).x(-1, -1);
    add_text(writer, 1, 0).name("note").area("RM_one_complex_record_area", place);
    add_text(writer, 1, 0).area("RM_one_complex_record_area", place);
    made_part made(writer);
    UG_ENTITY* named = made.part.objects_of_type(text_type)[0];
    UG_ENTITY* nameless = made.part.objects_of_type(text_type)[1];
    EXPECT_STREQ(named->GetName(), "note");
    EXPECT_EQ(point_of([&](double* to) { named->GetNamePosition(to); }), vec3({1, 2, 3}));
    EXPECT_FALSE(nameless->GetName());
    EXPECT_EQ(point_of([&](double* to) { nameless->GetNamePosition(to); }), vec3());
}

// Having no relations is told in different ways: an empty iterator for annotations and groups, an
// error for views and sketch flags, and success with a null pointer for features. Callers depend
// on which one it is.
TEST(entities, have_no_relations_of_their_own) {
    part_writer writer;
    add_text(writer, 1, 0);
    made_part made(writer);
    UG_ENTITY* text = made.first(text_type);
    UG_ITERATOR *annotations = nullptr, *views = annotations;
    EXPECT_EQ(text->GetAnnotations(annotations), VORAN_OK);
    ASSERT_TRUE(annotations);
    EXPECT_EQ(annotations->GetCount(), 0);
    EXPECT_EQ(text->GetGroups()->GetCount(), 0);
    EXPECT_EQ(text->GetViews(views), VORAN_ENTITY_NOT_APPLICABLE);
    // The 5s show that the call writes both values even though it returns an error.
    std::uint8_t mode = 5, flag = 5;
    EXPECT_EQ(text->GetSketchCurveFlags(mode, flag), VORAN_ENTITY_NOT_APPLICABLE);
    EXPECT_EQ(mode, 0);
    EXPECT_EQ(flag, 1);
    EXPECT_EQ(text->GetSketchMemberFlag(), 1);
    UG_FEATURES* features = nullptr;
    EXPECT_EQ(text->GetOwningFeatures(features), VORAN_OK);
    EXPECT_FALSE(features);
}

TEST(entities, know_what_names_them) {
    part_writer writer;
    for (int i = 0; i < 3; i++) add_text(writer, 1, 0);
    made_part made(writer);
    const auto& texts = made.part.objects_of_type(text_type);
    made.part.load_family(family::annotation_links);  // it tells anew who names whom
    // The second object is listed by the first and not the other way round: texts[0] finds
    // texts[1] in its groups, while texts[1] finds none.
    made.part.relate(relation::group, *texts[0], *texts[1]);
    made.part.relate(relation::annotation, *texts[0], *texts[2]);
    UG_ITERATOR* annotations = nullptr;
    EXPECT_EQ(texts[0]->GetAnnotations(annotations), VORAN_OK);
    ASSERT_EQ(annotations->GetCount(), 1);
    EXPECT_EQ(annotations->GetItem(0), texts[2]);
    EXPECT_EQ(texts[0]->GetGroups()->GetItem(0), texts[1]);
    EXPECT_EQ(texts[1]->GetGroups()->GetCount(), 0);
}

// The text has a colour, a width and a name, so the zeros and nulls below come from the inactive
// document and not from missing data.
TEST(entities, answer_nothing_while_their_document_is_not_active) {
    part_writer writer;
    add_text(writer, 7, 0x450401).name("note");
    made_part made(writer);
    UG_ENTITY* text = made.first(text_type);
    made.document.set_active(false);

    EXPECT_EQ(text->GetType(), -1);
    EXPECT_EQ(text->GetTag(), 0u);
    EXPECT_EQ(text->GetColor(), 0);
    EXPECT_EQ(text->GetWidth(), 0);
    EXPECT_EQ(text->GetSketchMemberFlag(), 1);
    EXPECT_FALSE(text->GetName());
    EXPECT_FALSE(text->GetColorEntry());
    // The position is -1 in each coordinate here, unlike the zeros of an active text without a
    // name.
    EXPECT_EQ(point_of([&](double* to) { text->GetNamePosition(to); }), vec3({-1, -1, -1}));
    UG_ITERATOR* list = nullptr;
    EXPECT_EQ(text->GetAnnotations(list), VORAN_DOCUMENT_NOT_ACTIVE);
    // The two calls treat their result differently: annotations still give an iterator, while
    // views overwrite that same variable with null.
    EXPECT_TRUE(list);
    EXPECT_EQ(text->GetViews(list), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_FALSE(list);
    UG_FEATURE_ITERATOR* features = nullptr;
    EXPECT_EQ(text->GetFeatures(features), VORAN_DOCUMENT_NOT_ACTIVE);
}

}  // namespace
}  // namespace voran
