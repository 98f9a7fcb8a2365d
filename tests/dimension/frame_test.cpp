/*
 * Writes the frames of tolerance features and checks how they are told as lines of text and as
 * records. frame_writer adds the frame itself to the words, numbers and datums of
 * tolerance_writer. A test writes these first, then the reference frame, then the frame that names
 * them. After made_part has read the part, the gdt family is loaded before the frame is fetched
 * and questioned.
 */
#include "dimension/frame.h"

#include "tolerance_records.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Frames of tolerance features
struct frame_writer : tolerance_writer {
    // One line of a frame: the class of its zone, the fields of that zone and the datums it refers
    // to.
    struct row {
        std::string zone;
        stored_fields content;
        // When null, -1 is stored in place of a reference.
        const record_writer* datums = nullptr;
    };
    // The characteristic is stored as the subtype and also decides the layout. The disposition is
    // written for a profile of a surface alone and is ignored otherwise.
    record_writer& frame(int characteristic, const std::vector<row>& rows, int disposition = 0) {
        record_writer& frame =
            model.add("FCF").layout("$shown 2h 4r b", {{"subtype", characteristic}}, list_of<annotation_blocks>);
        // The record has room for exactly two rows. A missing one is written as an empty class
        // name, so that what follows keeps its place, and rows beyond the second are not written.
        for (std::size_t i = 0; i < 2; i++) {
            if (i >= rows.size()) {
                frame.c("");
                continue;
            }
            stored_value content = stored_value::of(rows[i].content);
            frame.c("TOL_FEAT_FCF_frame_refs")
                .c(rows[i].zone)
                .layout("$zone'content'", {{"content", content}}, list_of<tolerance_blocks>);
            // The additional number stands in the first row only and before the three zeros. In
            // another place, the numbers behind it would be read shifted.
            if (characteristic == UG_GDT_PROFILE_OF_SURFACE && i == 0) frame.h(disposition);
            frame.h(0, 0, 0);
            if (rows[i].datums) frame.r(*rows[i].datums);
            else frame.r(-1);
        }
        // The record of a surface profile ends with one reference more than the others.
        return frame.layout(characteristic == UG_GDT_PROFILE_OF_SURFACE ? "r h 2r" : "r h r", {});
    }
    static stored_value reference(stored_fields fields) { return stored_value::of("TOL_FEAT_datum_ref", std::move(fields)); }
    // The layout has three places, and the list may fill fewer. With two references, the third
    // place is read back as null.
    record_writer& reference_frame(std::vector<stored_value> references) {
        return model.add("TOL_FEAT_drf_single")
            .layout("$feature s 3<TOL_FEAT_datum_ref: r'datum' [r]'modifiers' [r]'members' r>'references'",
                    {{"references", stored_value::list(std::move(references))}}, list_of<tolerance_blocks>);
    }
};

TEST(frames, say_what_a_drawing_says) {
    frame_writer writer;
    // One record serves both as the modifier of datum A and as the material condition of the
    // tolerance, so (M) appears twice in the first line.
    record_writer& maximum = writer.word("MMC");
    record_writer& datums = writer.reference_frame({writer.reference({{"datum", writer.datum("A")}, {"modifiers", maximum}}),
                                                    writer.reference({{"datum", writer.datum("B")}})});
    // 0.125 with two decimals must be read as 0.13. The number is exact in binary, so this is a
    // true tie, and rounding to even would give 0.12.
    stored_fields position = {{"value", writer.number(0.125, 2)},
                              {"diameter symbol", writer.word("Diametral")},
                              {"material condition", maximum},
                              {"statistical", writer.word("Statistical")},
                              {"free state", writer.word("Free State")}};
    stored_fields second = {{"value", writer.number(0.05, 2)},
                            {"projection", stored_value::of("TOL_projected_zone", {{"height", writer.number(20, 0)}})}};
    writer.frame(UG_GDT_POSITION, {{"TOL_cylindrical_zone", position, &datums}, {"TOL_cylindrical_zone", second}});
    made_part made(writer.part);
    made.part.load_family(family::gdt);

    auto* object = dynamic_cast<ug_tol_fcf*>(made.first(254));
    ASSERT_TRUE(object);
    // The words have a fixed order: (F) comes before <ST>, although the statistical field is
    // listed first above. The second row has no diameter symbol and no datums, so it shows
    // neither, and it is indented instead of repeating the characteristic. The height 20 has no
    // decimals but is still written as 20.0.
    EXPECT_EQ(object->lines(), std::vector<std::string>({"CPOS|DIA0.13(M)(F)<ST>|A(M)|B|", "    0.05<P>20.0"}));

    UG_GDT_FCF* frame = UG_GDT_FCF::cast(object);
    EXPECT_TRUE(frame->IsComposite());
    UG_FCF_DEFINITION definition;
    EXPECT_EQ(frame->GetDefinition(&definition), VORAN_OK);
    EXPECT_EQ(definition.characteristic, UG_GDT_POSITION);
    ASSERT_EQ(definition.count, 2);
    const UG_FCF_FRAME_RECORD& first = definition.frames[0];
    EXPECT_EQ(first.tolerance->value, 0.13);
    EXPECT_EQ(first.tolerance->material_condition, UG_GDT_MAXIMUM_MATERIAL);
    // Two datums were referred to, so the third place stays null.
    ASSERT_TRUE(first.datums[0] && first.datums[1]);
    EXPECT_FALSE(first.datums[2]);
    EXPECT_EQ(first.datums[0]->modifiers[0], UG_GDT_MAXIMUM_MATERIAL);
    const UG_FCF_MODIFIER_RECORD& modifiers = *definition.frames[1].modifiers;
    EXPECT_EQ(std::vector(modifiers.codes, modifiers.codes + modifiers.count), std::vector({4, 0, 3}));
    EXPECT_EQ(modifiers.projected_zone->height.value, 20);
    // A position has no profile offset. The call is refused with an error, so passing null for
    // both results does no harm here.
    EXPECT_EQ(frame->GetProfileOffset(nullptr, nullptr), VORAN_INVALID_ANNOTATION);
}

// Several datums that count as one stand in one place.
TEST(frames, name_all_datums_of_a_place) {
    // The first reference fills 'members' instead of 'datum'. Its labels are joined with a hyphen,
    // while C gets a place of its own: A-B|C. The cylindrical zone alone does not bring the
    // diameter sign, as no symbol is stored.
    frame_writer writer;
    record_writer& datums = writer.reference_frame({writer.reference({{"members", {writer.datum("A"), writer.datum("B")}}}),
                                                    writer.reference({{"datum", writer.datum("C")}})});
    writer.frame(UG_GDT_PARALLELISM, {{"TOL_cylindrical_zone", {{"value", writer.number(0.1, 1)}}, &datums}});
    made_part made(writer.part);
    made.part.load_family(family::gdt);
    EXPECT_EQ(dynamic_cast<ug_tol_fcf*>(made.first(254))->lines(), std::vector<std::string>({"PRL|0.1|A-B|C|"}));
}

TEST(frames, shift_the_zone_of_a_profile) {
    // Disposition 0 shifts by half the tolerance, and the half may need another decimal: 0.25 with
    // two gives 0.125 with three, but 0.2 with one gives 0.1 with one. Disposition 1 shifts by the
    // whole 0.2. For 2 and 3 the shift is 0, and they differ in the decimals, 0 and 2.
    const struct {
        int disposition;
        double tolerance;
        int decimals;
        double shift;
        int shift_decimals;
    } cases[] = {{0, 0.25, 2, 0.125, 3}, {0, 0.2, 1, 0.1, 1}, {1, 0.2, 1, 0.2, 1}, {2, 0.2, 1, 0, 0}, {3, 0.2, 1, 0, 2}};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        frame_writer writer;
        writer.frame(UG_GDT_PROFILE_OF_SURFACE, {{"TOL_profile_zone", {{"value", writer.number(c.tolerance, c.decimals)}}}},
                     c.disposition);
        made_part made(writer.part);
        made.part.load_family(family::gdt);
        UG_GDT_FCF* frame = UG_GDT_FCF::cast(made.first(254));
        // No row uses 9, so a call that leaves the variable alone is noticed.
        std::uint32_t disposition = 9;
        UG_TOL_VALUE shift{};
        EXPECT_EQ(frame->GetProfileOffset(&disposition, &shift), VORAN_OK);
        EXPECT_EQ(disposition, c.disposition);
        EXPECT_EQ(shift.value, c.shift);
        EXPECT_EQ(shift.decimals, c.shift_decimals);
    }
}

// Such a frame shows the texts of its feature, by way of a tolerance instance.
TEST(frames, may_only_show_texts) {
    frame_writer writer;
    record_writer& instance =
        writer.model.add("TOL_FEAT_tolerance_instance").layout("$shown h b", {}, list_of<annotation_blocks>);
    // Written by hand, since frame() sets neither the reference to the instance nor the mark for
    // shown texts. Both rows are empty names.
    writer.model.add("FCF")
        .layout("H S D h b r", {})
        .c("TOL_FEAT_tolerance_instance")
        .layout("4t r'shown by' 3r 2f i 2r b h h'shows texts' 4r b", {{"shown by", instance}, {"shows texts", 1}})
        .c("")
        .c("");
    made_part made(writer.part);
    made.part.load_family(family::gdt);
    UG_GDT_FCF* frame = UG_GDT_FCF::cast(made.first(254));
    ASSERT_TRUE(frame);
    UG_FCF_DEFINITION definition;
    EXPECT_EQ(frame->GetDefinition(&definition), VORAN_OK);
    // Having no rows of its own is not an error: the call succeeds with a count of 0 and a null
    // pointer.
    EXPECT_EQ(definition.count, 0);
    EXPECT_FALSE(definition.frames);
}

TEST(frames, may_be_empty) {
    frame_writer writer;
    // Without rows, both places in the record are empty names.
    writer.frame(UG_GDT_FLATNESS, {});
    made_part made(writer.part);
    made.part.load_family(family::gdt);
    UG_GDT_FCF* frame = UG_GDT_FCF::cast(made.first(254));
    std::int32_t count = 0;
    UG_GDT_FCF_TOLERANCE* tolerances;
    UG_FCF_MODIFIER_RECORD* modifiers;
    EXPECT_EQ(frame->GetFrameTolerances(&count, &tolerances, &modifiers), VORAN_OK);
    // An empty frame still yields one tolerance with the value 0, whereas the lines of text below
    // are none.
    ASSERT_EQ(count, 1);
    EXPECT_EQ(tolerances[0].value, 0);
    // The caller owns both arrays and has to give them back through DeleteMemory.
    VORAN::DeleteMemory(tolerances);
    VORAN::DeleteMemory(modifiers);
    char** lines;
    EXPECT_EQ(frame->GetTextLines(4, count, lines), VORAN_OK);
    // The variable still held 1 from the call before, so the 0 shows that it was written. The
    // pointer is null, so there is nothing to free.
    EXPECT_EQ(count, 0);
    EXPECT_FALSE(lines);
}

}  // namespace
}  // namespace voran
