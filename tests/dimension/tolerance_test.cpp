/*
 * Checks how tolerance values are rounded and written, and what a feature with tolerances tells a
 * host. A test fills a tolerance_writer with records, turns them into a made_part and fetches a
 * UG_GDT_FEATURE through feature_at, which loads the family that the features belong to. Records
 * are joined by giving one record_writer as a field of another, so the target has to exist before
 * the link is written. Arrays of records or texts that a feature hands out are read first and then
 * released with VORAN::DeleteMemory.
 */
#include "dimension/tolerance.h"

#include "annotation/made_annotation.h"
#include "dimension/gdt_feature.h"
#include "tolerance_records.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Halves go away from zero, so 0.125 gives 0.13 and -2.5 gives -3. The 0.29 guards against cutting
// off instead of rounding: 0.29 * 100 is slightly below 29 in binary. At least one decimal is
// written, twelve decimals come out as six, a negative count leaves the value as it is, and a
// number as large as 1e60 gives an empty text.
TEST(tolerance_values, are_rounded_and_written_as_in_a_drawing) {
    const struct {
        double value;
        int decimals;
        const char* text;
    } cases[] = {
        {0.125, 2, "0.13"},
        {2.3, 1, "2.3"},
        {0.29, 2, "0.29"},
        {0.5, 0, "1.0"},
        {-2.5, 0, "-3.0"},
        {100, 3, "100.0"},
        {1.23456789, 12, "1.234568"},
        {0.25, -1, "0.25"},
        {1e60, 2, ""},
    };
    for (const auto& c : cases) EXPECT_EQ(format_tolerance_value(round_to_decimals(c.value, c.decimals)), c.text) << c.value;
}

// Gives each text as its kind, a space and the text, copied before the array is released. The
// check is an EXPECT because gtest's ASSERT macros return without a value and cannot stand in a
// function that returns one. A count left at -1 skips the loop.
std::vector<std::string> kind_texts(UG_GDT_FEATURE& feature) {
    std::int32_t count = -1;
    UG_GDT_KIND_TEXT* texts = nullptr;
    EXPECT_EQ(feature.GetKindTexts(&count, &texts), VORAN_OK);
    std::vector<std::string> found;
    for (std::int32_t i = 0; i < count; i++) found.push_back(std::to_string(texts[i].kind) + " " + texts[i].text);
    VORAN::DeleteMemory(texts);
    return found;
}
// A null list gives an empty vector. Tags become signed here so that they compare with the tag of
// a record_writer.
std::vector<std::int32_t> tags_of(UG_ITERATOR* list) {
    std::vector<std::int32_t> tags;
    for (std::int32_t i = 0; list && i < list->GetCount(); i++)
        tags.push_back(static_cast<std::int32_t>(list->GetItem(i)->GetTag()));
    return tags;
}
// The family has to be loaded before the objects are listed. A number past the end gives null, so
// callers assert the result before they use it.
UG_GDT_FEATURE* feature_at(made_part& made, std::size_t number) {
    made.part.load_family(family::gdt);
    const auto& all = made.part.objects_of_type(UG_TYPE_GDT_FEATURE);
    return number < all.size() ? UG_GDT_FEATURE::cast(all[number]) : nullptr;
}

TEST(tolerances, say_which_limit_is_stored) {
    const struct {
        const char* kind;
        int limit_code;
        std::vector<std::string> texts;
        bool has_size, has_depth;
    } cases[] = {
        {"TOL_FEAT_tol_of_size", 2, {"6 0.05  0.00"}, true, false},
        {"TOL_FEAT_wall_thickness", 7, {"12 0.00  -0.05"}, true, false},
        {"TOL_FEAT_tol_of_size", -1, {"6 0.05  -0.05"}, true, false},
        {"TOL_FEAT_depth_tol", 2, {"13 0.05  0.00"}, false, true},
    };
    // Each case runs twice, with the tolerance in the feature itself and in the further record
    // linked under "tolerances". The place that is not used gets an empty class name. Both ways
    // must give the same answers.
    for (bool is_own : {true, false})
        for (const auto& c : cases) {
            SCOPED_TRACE(c.texts[0]);
            tolerance_writer writer;
            record_writer& feature = writer.begin(writer.model.add("TOL_FEAT_feature"), {});
            record_writer& further = writer.further_tolerance();
            // The same number 0.05 is stored each time and the limit code alone decides where it
            // goes: 2 gives 0.05 and 0.00, 7 gives 0.00 and -0.05, and -1 gives 0.05 and -0.05.
            writer.tolerance(is_own ? feature : further, c.kind, writer.number(0.05, 2), c.limit_code);
            (is_own ? further : feature).c("");
            writer.end(feature, {{"tolerances", further}});
            made_part made(writer.part);
            UG_GDT_FEATURE* found = feature_at(made, 0);
            ASSERT_TRUE(found);
            EXPECT_EQ(kind_texts(*found), c.texts);
            UG_TOL_LIMIT_RECORD limits{};
            EXPECT_EQ(found->GetSizeTolerance(&limits), c.has_size ? VORAN_OK : VORAN_INVALID_ANNOTATION);
            // The second limit holds 0.05 without a sign for each size case, also where the text
            // shows -0.05. The depth case is refused, and the record must then hold zeros.
            EXPECT_EQ(limits.second.value, c.has_size ? 0.05 : 0);
            // Wall thickness answers with 6 as well, although its text is listed under kind 12.
            EXPECT_EQ(limits.value, c.has_size ? 6 : 0);
            UG_TOL_DEPTH_RECORD depth{};
            EXPECT_EQ(found->GetDepthTolerance(&depth), c.has_depth ? VORAN_OK : VORAN_INVALID_ANNOTATION);
            EXPECT_EQ(depth.limit_code, c.has_depth ? 2 : 0);
            EXPECT_EQ(found->GetLimitsAndFits(nullptr), VORAN_INVALID_ANNOTATION);
        }
}

TEST(tolerance_features, survive_a_tolerance_of_an_unknown_kind) {
    tolerance_writer writer;
    // Nothing follows the unknown class name, so the reader has no content to go on with. The text
    // "slot" was written before that name and must still be found.
    writer.begin(writer.model.add("TOL_FEAT_feature"), {{"text", "slot"}}).c("TOL_FEAT_of_tomorrow");
    made_part made(writer.part);
    UG_GDT_FEATURE* found = feature_at(made, 0);
    ASSERT_TRUE(found);
    UG_GDT_FEATURE_DEFINITION definition;
    EXPECT_EQ(found->GetDefinition(&definition), VORAN_OK);
    EXPECT_STREQ(definition.text, "slot");
}

TEST(tolerance_features, take_their_size_from_the_dimension_that_shows_it) {
    tolerance_writer writer;
    // The value runs over three records: the feature names the instance, the instance names this
    // dimension under "shown by", and its 12.5 becomes the nominal value of the size tolerance.
    record_writer& size = writer.model.add("TOL_FEAT_DIM_diam")
                              .layout("$annotation 2h 3b d'value' r b 4f 3b", {{"value", 12.5}}, list_of<annotation_blocks>);
    record_writer& shown = writer.model.add("TOL_FEAT_tolerance_instance")
                               .layout("$shown h [r]'shown by'", {{"layer", 7}, {"shown by", size}}, list_of<annotation_blocks>);
    record_writer& feature = writer.begin(writer.model.add("TOL_FEAT_feature"), {});
    writer.tolerance(feature, "TOL_FEAT_tol_of_size", writer.number(0.1, 1), 2);
    writer.end(feature, {{"instances", shown}});
    made_part made(writer.part);
    UG_GDT_FEATURE* found = feature_at(made, 0);
    ASSERT_TRUE(found);
    UG_TOL_LIMIT_RECORD limits{};
    EXPECT_EQ(found->GetSizeTolerance(&limits), VORAN_OK);
    EXPECT_EQ(limits.nominal_value, 12.5);
    std::int32_t count = 0;
    UG_DIMENSION_RECORD* records = nullptr;
    EXPECT_EQ(found->GetDimensionRecords(&count, &records), VORAN_OK);
    ASSERT_EQ(count, 1);
    // The 7 is the layer given to the instance; the test sets no layer on the dimension.
    EXPECT_EQ(records->layer, 7);
    VORAN::DeleteMemory(records);
}

// An annotation draws the letter of a datum. All stands in a plane whose X axis points along Y.
TEST(tolerance_features, show_datums_with_their_leaders) {
    tolerance_writer writer;
    // The six numbers are the X axis (0, 1, 0) and the Y axis (-1, 0, 0), so Z is their cross
    // product (0, 0, 1).
    record_writer& matrix = writer.model.add("MATRIX").H().S().d(0, 1, 0, -1, 0, 0);
    // Links each drawn object to the one matrix, so that the leader, the symbol and the instance
    // lie in the same plane.
    auto add = [&](const char* name, const char* layout, stored_fields fields) -> record_writer& {
        return link_object(writer.model.add(name).layout(layout, fields, list_of<annotation_blocks>), 0x40010061, matrix);
    };
    record_writer& anchor = writer.model.add("ASSOC_annotation_point").layout("2h 2r 3d'at' r", {{"at", {1.0, 2.0, 3.0}}});
    record_writer& leader = writer.model.add("ANNOT_leader_ref").layout("r'to' r", {{"to", add("LEADER", "H S D b", {})}});
    record_writer& symbol = add("PMILW_DATUM", "$annotation $hold $textual $hold", {});
    annotation_writer::link(symbol, "ARWBLK",
                            [](record_writer out) { return out.d(5, 6, 0, 0, 1, 0).i(0, int{UG_ARROWHEAD_DATUM}, 1); });
    record_writer& shown =
        add("TOL_FEAT_ident_instance", "$shown'shown' 2h r'annotation' r i",
            {{"layer", 9}, {"shown", stored_value::of({{"leaders", leader}, {"anchor", anchor}})}, {"annotation", symbol}});
    record_writer& feature = writer.begin(writer.model.add("TOL_FEAT_feature"), {});
    // The empty class name says that the feature has no tolerance of its own; it is there only to
    // own the instance.
    writer.end(feature.c(""), {{"instances", shown}});
    made_part made(writer.part);

    UG_GDT_FEATURE* found = feature_at(made, 0);
    ASSERT_TRUE(found);
    std::int32_t count = 0;
    UG_DIMENSION_RECORD* records;
    ASSERT_EQ(found->GetDimensionRecords(&count, &records), VORAN_OK);
    ASSERT_EQ(count, 1);
    EXPECT_EQ(records->layer, 9);
    // Matrix and arrow are set on records that the instance leads to, while the layer 9 is its
    // own.
    EXPECT_TRUE(records->matrix);
    ASSERT_EQ(records->arrow_count, 1);
    EXPECT_EQ(records->arrows[0].type, UG_ARROWHEAD_DATUM);
    VORAN::DeleteMemory(records);
    UG_LEADER_BLOCK* leaders;
    ASSERT_EQ(found->GetLeaderRecords(&count, &leaders), VORAN_OK);
    ASSERT_EQ(count, 1);
    // The anchor (1, 2, 3) is given along the axes of the matrix: 2 along X, which is the model's
    // Y, -1 along Y, which is the model's negative X, and 3 along Z.
    EXPECT_EQ(vec3({leaders->symbol_point[0], leaders->symbol_point[1], leaders->symbol_point[2]}), vec3({2, -1, 3}));
    VORAN::DeleteMemory(leaders);
}

// A complex feature on one face; its member takes that face and adds a second group, from which a dimension runs.
TEST(tolerance_features, know_their_faces_and_each_other) {
    // Without the second group the child still has a group record, but an empty one. That must
    // count as no group at all.
    for (bool has_second_group : {true, false}) {
        tolerance_writer writer;
        record_writer &top = writer.model.add("SOLID_face").layout("H S D i i'number' 2h r", {{"number", 1}}),
                      &side = writer.model.add("SOLID_face").layout("H S D i i'number' 2h r", {{"number", 2}});
        record_writer& whole = writer.begin(writer.model.add("TOL_FEAT_complex_feature"), {{"faces", writer.faces({top}, {})}});
        writer.end(whole.c(""), {});
        record_writer& second = has_second_group ? writer.faces({}, {side}) : writer.faces({}, {});
        record_writer& member =
            writer.begin(writer.model.add("TOL_FEAT_complex_subfeature"), {{"faces", second}, {"text", "slot"}});
        // The tolerance is followed by fields of its own kind, which the added layout writes. They
        // have to come before writer.end closes the feature.
        writer.tolerance(member, "TOL_FEAT_linear_dir_dim", writer.number(0.2, 1), 2).layout("h r h", {});
        writer.end(member, {{"parent", whole}, {"values", {8, 9}}});
        made_part made(writer.part);

        UG_GDT_FEATURE *parent = feature_at(made, 0), *child = feature_at(made, 1);
        ASSERT_TRUE(parent && child);
        EXPECT_EQ(child->GetParentFeature(), parent);
        EXPECT_EQ(child->GetComplexParent(), parent);
        EXPECT_EQ(tags_of(parent->GetComplexSubfeatures()), std::vector({member.tag}));
        // A feature without members answers null here, not an empty list.
        EXPECT_FALSE(child->GetComplexSubfeatures());

        UG_GDT_FEATURE_DEFINITION definition;
        EXPECT_EQ(child->GetDefinition(&definition), VORAN_OK);
        EXPECT_STREQ(definition.text, "slot");
        EXPECT_EQ(definition.value_1, 8);
        std::vector<std::int32_t> tags(definition.face_tags, definition.face_tags + definition.face_count);
        // The parent's face comes first, then the child's own, and each group that has faces
        // counts as one list.
        EXPECT_EQ(tags, has_second_group ? std::vector({top.tag, side.tag}) : std::vector({top.tag}));
        EXPECT_EQ(definition.face_list_count, has_second_group ? 2 : 1);

        UG_TOL_DIRECTED_RECORD dimension;
        EXPECT_EQ(child->GetDirectedDimension(&dimension), VORAN_OK);
        EXPECT_EQ(dimension.second_faces != nullptr, has_second_group);
        // Without a second group there is nothing to measure to, so the value is 0 although 0.2 is
        // stored. The limit code is given in both cases.
        EXPECT_EQ(dimension.limits->first.value, has_second_group ? 0.2 : 0);
        EXPECT_EQ(dimension.limits->limit_code, 2);

        UG_ITERATOR* features = nullptr;
        for (UG_ENTITY* face : made.part.objects_of_type(UG_TYPE_FACE)) {
            EXPECT_EQ(UG_FACE::cast(face)->GetGdtObjects(features), VORAN_OK);
            // The top face belongs to the parent and, through it, to the child, which makes 2. The
            // side face stands only in a second group and counts 0, with a list that is empty but
            // not null.
            EXPECT_EQ(features->GetCount(), static_cast<std::int32_t>(face->GetTag()) == top.tag ? 2 : 0);
        }
        // Pointers obtained earlier can still be called once the document is inactive, but they
        // answer with the error or null.
        made.document.set_active(false);
        EXPECT_EQ(child->GetDefinition(&definition), VORAN_DOCUMENT_NOT_ACTIVE);
        EXPECT_FALSE(child->GetParentFeature());
    }
}

}  // namespace
}  // namespace voran
