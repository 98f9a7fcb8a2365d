/*
 * Builds tolerance records in memory, reads them back as a part and checks the datums that come
 * out: their letters, their targets and the features they are taken from. The family of tolerances
 * is loaded explicitly before its objects are looked up. The second test is about labels that
 * would be endless or far too long if each member were followed.
 */
#include "dimension/datum.h"

#include "dimension/gdt_feature.h"
#include "tolerance_records.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

std::string label_of(UG_ENTITY* datum) {
    UG_GDT_DATUM_LABEL label{};
    EXPECT_EQ(UG_GDT_DATUM::cast(datum)->GetLabel(&label), VORAN_OK);
    return label.text;
}

// A feature with a compound datum and two targets of datum A, which is taken from that feature.
TEST(datums, have_the_letters_that_a_drawing_shows) {
    tolerance_writer writer;
    // The feature and its datum refer to each other. So the feature is only begun here, which lets
    // datum A name it, and end adds its datums once they exist.
    record_writer& feature = writer.begin(writer.model.add("TOL_FEAT_feature"), {}).c("");
    record_writer &a = writer.datum("A", {feature}), &b = writer.datum("B"), &both = writer.compound_datum(a, b);
    record_writer& line = writer.datum_of(
        "TOL_FEAT_target_line", {{"number", 1}, {"point", writer.point(1, 2, 3)}, {"second point", writer.point(4, 5, 6)}});
    record_writer& circle = writer.datum_of(
        "TOL_FEAT_circular_area", {{"number", 2}, {"point", writer.point(7, 8, 9)}, {"first size", writer.number(0.125, 1)}});
    writer.end(feature, {{"datums", {both, line, circle}}});
    made_part made(writer.part);
    made.part.load_family(family::gdt);

    UG_GDT_FEATURE* found = UG_GDT_FEATURE::cast(made.first(UG_TYPE_GDT_FEATURE));
    ASSERT_TRUE(found);
    UG_ITERATOR* datums = found->GetDatums();
    ASSERT_TRUE(datums);
    EXPECT_EQ(label_of(datums->GetItem(0)), "A-B");
    // A target has no letter of its own and gets the A through the feature. With its number behind
    // the letter it becomes "A1" or "A2" in the texts below.
    EXPECT_EQ(label_of(datums->GetItem(2)), "A");
    UG_ITERATOR* members = UG_GDT_DATUM::cast(datums->GetItem(0))->GetComponentDatums();
    ASSERT_EQ(members->GetCount(), 2);
    EXPECT_EQ(UG_GDT_DATUM::cast(members->GetItem(0))->GetFeatures()->GetCount(), 1);
    // Datum B was made without a feature, and then there is no iterator at all instead of an empty
    // one.
    EXPECT_FALSE(UG_GDT_DATUM::cast(members->GetItem(1))->GetFeatures());

    std::int32_t count;
    UG_GDT_KIND_TEXT* texts;
    EXPECT_EQ(found->GetKindTexts(&count, &texts), VORAN_OK);
    ASSERT_EQ(count, 3);
    EXPECT_STREQ(texts[0].text, "A-B");
    EXPECT_STREQ(texts[1].text, "A1");
    EXPECT_STREQ(texts[2].text, "A2");
    VORAN::DeleteMemory(texts);

    UG_GDT_TARGET_LINE line_target;
    UG_GDT_TARGET_AREA circle_target;
    EXPECT_EQ(found->GetTargetLine(&line_target), VORAN_OK);
    EXPECT_EQ(line_target.points[1][2], 6);
    EXPECT_EQ(found->GetTargetCircle(&circle_target), VORAN_OK);
    EXPECT_EQ(circle_target.number, 2);
    EXPECT_EQ(circle_target.point[0], 7);
    EXPECT_EQ(circle_target.sizes[0], 0.125);
    // There is no target point here, and this has to be noticed before anything is written, as the
    // pointer is null.
    EXPECT_EQ(found->GetTargetPoint(nullptr), VORAN_INVALID_ANNOTATION);
}

TEST(datums, may_not_consist_of_themselves) {
    tolerance_writer writer;
    record_writer& a = writer.datum("A");
    record_writer& circle = writer.model.add("TOL_FEAT_multiple_reference");
    // Closes the circle: the reference contains a datum whose member is the reference itself.
    circle.r(writer.datum_of("TOL_FEAT_co_datum", {{"members", circle}}), -1);
    const record_writer* last = &writer.compound_datum(a, circle);
    // Forty doublings would make over 2^40 members, about a million million, so a label that
    // spelled them all out would never be finished. The limit of two characters below shows that
    // such nesting is given up early.
    for (int i = 0; i < 40; i++) last = &writer.compound_datum(*last, *last);  // twice as long each time
    made_part made(writer.part);
    made.part.load_family(family::gdt);
    for (ug_tol_datum* datum : made.part.read_objects<ug_tol_datum>({"TOL_FEAT_datum"})) EXPECT_LE(datum->label().size(), 2u);
}

}  // namespace
}  // namespace voran
