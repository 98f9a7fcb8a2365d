/*
 * Writes small parts record by record, reads them back through made_part and checks what the
 * dimension interface says about them. Tests that need a part go the same way: fill the writer,
 * make made_part from its part, then question the objects it gives. Records refer to one another,
 * so a named record is written before the one that names it. Most dimensions come from
 * dimension_writer, which ties them to one shared matrix; texts, arrows, lines and codes are then
 * linked to the dimension as separate areas.
 */
#include "dimension/dimension.h"

#include "annotation/annotation_blocks.h"
#include "annotation/components.h"
#include "assembly/component.h"
#include "geometry/geometry_blocks.h"
#include "geometry/made_part.h"

#include <gtest/gtest.h>

#include <numbers>

namespace voran {
namespace {

// A part with dimensions in a plane whose X axis points along Y.
struct dimension_writer {
    // The matrix holds the X axis (0, 1, 0) and the Y axis (-1, 0, 0), so the normal is (0, 0, 1).
    // A point (x, y) in the plane lies at (-y, x) in the model, which lets a test notice when the
    // two systems are mixed up.
    explicit dimension_writer(int version = 34, int unit = 1)
        : part{.version = version, .unit = unit}, matrix(model().add("MATRIX").H().S().d(0, 1, 0, -1, 0, 0)) {}
    store_writer& model() { return part.store(1); }

    // The fixed front of the layout is shared by the dimension classes, and rest adds what the
    // class stores behind it. Fields are matched to the quoted names in the layout. The same
    // string serves parts from version 24 to 34, as items with a range such as 28+ depend on the
    // version.
    record_writer& add(std::string_view class_name, stored_fields fields, int subtype = 1,
                       std::string_view rest = "20-25:h 29+:(s b)") {
        fields.emplace("subtype", subtype);
        record_writer& made = model().add(class_name);
        std::string layout =
            "$annotation'common' 28+:d 33+:3d 2h 2b -18:b -19:d 24+:b 25+:3b'preferences' 30+:3b d'value' r 28:b 28-30:r -27:b 26+:h "
            "30+:2s 31+:(2r 2h 2r) 20-23:3f 24+:4f 20:b 21-24:3b 25-28:4b 29:5b 30:6b 31:7b 32:8b 33:9b 34+:10b ";
        made.layout(layout + std::string(rest), fields, list_of<annotation_blocks>);
        return link_object(made, 0x40010061, matrix);
    }
    // The callback gets a writer that already holds a zero and the kind, appends its own content
    // and must return the writer, because the returned one is what goes into the area.
    template <class Content> static void link(record_writer& object, std::string kind, Content content) {
        object.area("RM_one_complex_record_area", content(record_writer().i(0).c(std::move(kind))));
    }
    // The letters get a record of their own, and the TXTBL1 area refers to it and holds the
    // position (x, 2, 0). The closing byte 3 does not belong to the text: "12.7" is read back
    // without it.
    void add_text(record_writer& object, std::string_view class_name, const std::string& letters, double x) {
        record_writer& text = model().add(class_name).layout("H S $pen 4f 3f $lettering 2b", {}, list_of<annotation_blocks>);
        link(text, "EDTEXT", [&](record_writer out) { return out.s(letters + "\x03").i(0); });
        link(object, "TXTBL1",
             [&](record_writer out) { return out.d(x, 2, 0, 3, 0, 0, 3, 1, 0, 1).r(text).i(62, 0, 10, 11, 12); });
    }
    static void add_arrow(record_writer& object, double x) {
        link(object, "ARWBLK", [&](record_writer out) { return out.d(x, 2, 0, 0, std::numbers::pi / 2, 7).i(0, 1, 1); });
    }
    // Writes 14 numbers and then 34 codes, whatever the caller names. The maps are taken by value
    // because operator[] inserts a zero for a missing key, so unnamed places are stored as 0 and
    // the later ones keep their position.
    static void set(record_writer& object, std::map<int, double> values, std::map<int, int> codes) {
        link(object, "PBDIMR", [&](record_writer out) {
            for (int i = 0; i < 14; i++) out.d(values[i]);
            for (int i = 0; i < 34; i++) out.i(codes[i]);
            return out;
        });
    }

    // Must stay declared before matrix: members are initialised in this order, and the initialiser
    // of matrix already adds a record to part.
    part_writer part;
    // Refers to a record of this writer's own part. A copied writer would still refer to the
    // matrix of the first one.
    record_writer& matrix;
};

// Takes item 0 of the list without looking at the count or at the result of the cast, so the part
// has to show at least one dimension.
UG_DIMENSION& first_dimension(made_part& made) {
    UG_ITERATOR* list = nullptr;
    made.answers.GetObjects(UG_TYPE_DIMENSION, &list);
    return *UG_DIMENSION::cast(list->GetItem(0));
}

TEST(dimensions, are_drawn_in_their_plane) {
    dimension_writer writer;
    // The origin is given in model coordinates. Its 5 along the normal is the height of the plane,
    // which the checks below look for.
    record_writer& made_of =
        writer.add("PMI::HorizontalDimension", {{"value", 12.7}, {"common", stored_value::of({{"origin", {1, 2, 5}}})}});
    // The main text is written first but expected second, behind "<O>".
    writer.add_text(made_of, "ANN_TEXT_dim_or_main_text", "12.7", 8);
    writer.add_text(made_of, "ANN_TEXT_dia_rad_text", "<O>", 4);
    writer.add_arrow(made_of, 9);  // the last one is read first
    writer.add_arrow(made_of, 1);
    writer.set(made_of, {{0, 3.0}}, {{22, 257}, {26, 3}});
    record_writer& line = writer.model().add("ANN_LINE_extension_line1").layout("H S $pen", {}, list_of<annotation_blocks>);
    // The 8 counts the numbers that follow. They are four points of two coordinates, two to a
    // segment: (1, 2) to (1, 9) and (3, 4) to (3, 9).
    line.area("RM_double_record_area", record_writer().i(0).b(1).i(8).d(1, 2, 1, 9, 3, 4, 3, 9));
    writer.link(made_of, "LINEBK", [&](record_writer out) { return out.r(line).i(0x103, 0); });
    made_part made(writer.part);
    UG_DIMENSION& dimension = first_dimension(made);

    // Both calls describe the same dimension but differ in their coordinates. GetDimension gives
    // the origin in the model and a height of 0 for texts and lines, while GetDimensionCached
    // gives the origin in the plane and the height 5.
    for (bool has_height : {false, true}) {
        SCOPED_TRACE(has_height);
        std::uint32_t kind;
        UG_DIMENSION_RECORD record;
        ASSERT_EQ(has_height ? dimension.GetDimensionCached(kind, record) : dimension.GetDimension(kind, record), VORAN_OK);
        EXPECT_EQ(kind, 1u);
        // In the plane, the origin (1, 2, 5) is its product with each axis: 2 along X, -1 along Y
        // because that axis is (-1, 0, 0), and 5 along the normal.
        EXPECT_EQ(vec3({record.origin[0], record.origin[1], record.origin[2]}), has_height ? vec3({2, -1, 5}) : vec3({1, 2, 5}));
        // Stops the test on a wrong count, as the lines below index into the texts.
        ASSERT_EQ(record.text_count, 2);
        EXPECT_STREQ(record.texts[0].lines[0].text, "<O>");
        EXPECT_STREQ(record.texts[1].lines[0].text, "12.7");
        EXPECT_EQ(record.texts[1].kind, 6);
        EXPECT_EQ(record.texts[1].z, has_height ? 5 : 0);
        // The text stands at x = 8 in the plane, and that axis is the model's Y, so the 8 turns up
        // at index 1. The origin's 2 is not added to it; only the height comes from the origin, in
        // both passes.
        EXPECT_EQ(record.texts[1].model_point[1], 8);
        EXPECT_EQ(record.texts[1].model_point[2], 5);
        ASSERT_EQ(record.arrow_count, 1);  // only the second one is shown
        EXPECT_EQ(record.arrows[0].x, 9);
        // The 3 is number 0 of the PBDIMR area. The arrow's own record holds a 7 instead.
        EXPECT_EQ(record.arrows[0].length, 3);
        // The width fits an arrow 3 long that opens by pi / 2: 2 * 3 * tan(pi / 4) = 6. It is
        // compared with a tolerance because the tangent is not exact.
        EXPECT_DOUBLE_EQ(record.arrows[0].width, 6);
        EXPECT_EQ(record.placement, 1);
        ASSERT_TRUE(record.geometry);
        ASSERT_EQ(record.geometry->line_count, 1);
        const UG_LINE_RECORD& drawn = record.geometry->lines[0];
        EXPECT_EQ(drawn.kind, extension_line);
        ASSERT_EQ(drawn.segment_count, 2);
        // Points are stored with three coordinates each, so index 9 begins the fourth point, the
        // end of the second segment.
        EXPECT_EQ(vec3({drawn.points[9], drawn.points[10], drawn.points[11]}), vec3({3, 9, has_height ? 5.0 : 0.0}));
    }
    double value;
    EXPECT_EQ(dimension.GetValue(value), VORAN_OK);
    EXPECT_EQ(value, 12.7);
    // Once the document is no longer active, the call fails and also sets the value to 0, so the
    // 12.7 from the call before does not linger.
    made.document.set_active(false);
    EXPECT_EQ(dimension.GetValue(value), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_EQ(value, 0);
}

TEST(dimensions, of_assorted_lines_and_texts_have_no_value) {
    dimension_writer writer;
    // A value of 5 is stored, yet 0 is expected together with VORAN_OK. The variable starts at 1
    // to prove that the call writes it. The empty rest means that this class stores nothing behind
    // the shared front.
    writer.add("Annot::AssortedDimension", {{"value", 5.0}}, 15, "");
    made_part made(writer.part);
    double value = 1;
    EXPECT_EQ(first_dimension(made).GetValue(value), VORAN_OK);
    EXPECT_EQ(value, 0);
}

TEST(dimensions, tell_how_they_are_written) {
    // Each row gives the unit, the subtype and the codes to store, then what must be read. Numbers
    // 1 and 8 are 0.02 and 0.5 in each row, so upper shows which was taken: number 8 in the first
    // and third rows, number 1 in the second. In the third row, code 12 on a minor angle is read
    // as form 13.
    const struct {
        int unit, subtype;
        std::map<int, int> codes;
        int form;
        double upper;
        int code_3, code_4, flag;
    } cases[] = {
        {1, 1, {{1, 14}, {7, 16}, {11, 2}, {31, 256}}, UG_TOLERANCE_FIT, 0.5, 2, 5, 1},
        {2, 1, {{1, 4}, {7, 3}, {31, 1}}, UG_TOLERANCE_EQUAL, 0.02, 0, 0, 0},
        {1, UG_DIMENSION_MINOR_ANGLE, {{1, 12}, {7, 16}, {11, 2}}, 13, 0.5, 0, 0, 1},
    };
    for (const auto& c : cases) {
        // The distance from the start of the table is the row number, which a failure message then
        // shows.
        SCOPED_TRACE(&c - cases);
        // A new writer for each row keeps the dimension of one row out of the part of the next,
        // where first_dimension might find it.
        dimension_writer writer(34, c.unit);
        record_writer& made_of = writer.add("PMI::HorizontalDimension", {{"preferences", {255, 1, 1}}}, c.subtype);
        writer.set(made_of, {{1, 0.02}, {8, 0.5}}, c.codes);
        made_part made(writer.part);
        UG_DIMENSION_PREFERENCES* preferences;
        ASSERT_EQ(first_dimension(made).GetPreferences(preferences), VORAN_OK);
        const UG_DIMENSION_TOLERANCE* tolerance;
        const UG_DIMENSION_FORMAT* const* format;
        const UG_DIMENSION_ZERO_TEXT* zero_text;
        EXPECT_EQ(preferences->GetRecord1(tolerance), VORAN_OK);
        EXPECT_EQ(preferences->GetRecord2(format), VORAN_OK);
        EXPECT_EQ(tolerance->form, c.form);
        EXPECT_EQ(tolerance->upper, c.upper);
        EXPECT_EQ(tolerance->integer, -1);
        EXPECT_EQ((*format)->code_3, c.code_3);
        EXPECT_EQ((*format)->code_4, c.code_4);
        EXPECT_EQ((*format)->flag_2, c.flag);
        // This record does not exist for such a dimension, and the call says so by its result, so
        // zero_text is not looked at.
        EXPECT_EQ(preferences->GetRecord3(zero_text), VORAN_NOT_THIS_KIND);
    }
}

// A callout names the dimension first, then what stands before and behind it.
TEST(dimensions, read_callouts_from_left_to_right) {
    dimension_writer writer;
    // Makes two records: an element with the letters and a text that refers to it. The return type
    // must be spelled out, since a lambda would otherwise return a copy and the callout would not
    // refer to the record in the part.
    auto add_simple = [&](const char* letters) -> record_writer& {
        record_writer& element = writer.model().add("Annot::TextElement");
        element.layout("2h 14d 3d 3d 33+:d <SimpleTextContent: [s]'lines' [i] i 4h>'content'",
                       {{"content", stored_value::of("SimpleTextContent", {{"lines", {letters}}})}});
        return writer.model().add("Annot::SimpleText").layout("2h 5d r'element'", {{"element", element}});
    };
    // The layout passed in has to name a field 'of', because that is where the owned record goes.
    auto add_owner = [&](const char* class_name, const char* layout, stored_value of) -> record_writer& {
        return writer.model().add(class_name).layout(layout, {{"of", std::move(of)}});
    };
    // The callout is built from the inside out: size and simple texts, then element, line,
    // paragraph and callout, and last the vertical dimension that carries it.
    record_writer& size = writer.add("Annot::HorizontalDimension", {{"layer", 257}});
    writer.add_text(size, "ANN_TEXT_dim_or_main_text", "10", 0);
    // The three references are the size, the text before it and the text behind it, in this stored
    // order. The reader has to move the size to the middle.
    record_writer& texts =
        add_owner("Annot::DimensionObjectText", "2h 5d 3r'of'", {size, add_simple("CBORE <O>"), add_simple("DEEP")});
    record_writer& element = add_owner("Annot::CalloutDimObjElementText", "2h 5d r'of' b b", texts);
    record_writer& line = add_owner("Annot::TextLine", "2h 7d [r]'of'", stored_value::list({element}));
    record_writer& paragraph = add_owner("Annot::TextParagraph", "2h 7d [r]'of' b", stored_value::list({line}));
    record_writer& callout = add_owner("Annot::CalloutDimObjText", "2h 5d r'of'", paragraph);
    writer.add("Annot::VerticalDimension", {{"common", stored_value::of({{"shown", stored_value::of({{"callout", callout}})}})}});
    made_part made(writer.part);

    EXPECT_EQ(made.shown(UG_TYPE_DIMENSION), 1);  // the size in the callout is none by itself
    UG_DIMENSION& dimension = first_dimension(made);
    std::uint32_t count;
    UG_CALLOUT_LINE_RECORD* found;
    ASSERT_EQ(dimension.GetCalloutLineCount(count), VORAN_OK);
    ASSERT_EQ(count, 1u);
    ASSERT_EQ(dimension.GetCalloutLine(0, found), VORAN_OK);
    std::string all;
    // Joins the texts as kind and letters, so one comparison covers their order, kinds and
    // content. The text before has kind 100, the one behind 101, and the size keeps 6, the kind of
    // a main text in the first test.
    for (std::int32_t i = 0; i < found->text_count; i++)
        all += std::to_string(found->texts[i].kind) + ":" + found->texts[i].lines[0].text + " ";
    EXPECT_EQ(all, "100:CBORE <O> 6:10 101:DEEP ");
    EXPECT_EQ(dimension.GetCalloutLine(1, found), VORAN_INVALID_PARAMETER);
    EXPECT_FALSE(found);
}

// One end of the dimension is a drafting point where two lines meet.
TEST(dimensions, know_what_they_measure) {
    dimension_writer writer;
    auto add = [&](const char* class_name, const char* layout, stored_fields fields, block_list blocks) -> record_writer& {
        return writer.model().add(class_name).layout(layout, fields, blocks);
    };
    // A tie is a record that names what the dimension or drafting point holds on to.
    auto tie = [&](const record_writer& to) -> record_writer& {
        return add("Annot::PointAssociativity", "$associativity r r'to'", {{"to", to}}, list_of<annotation_blocks>);
    };
    // A tie does not name the line itself but a point whose definition has the line as its source,
    // so the reader has to go one step further to find the line.
    auto point_on = [&](const record_writer& line) -> record_writer& {
        return add("POINT", "$model_object 3d $point_definition'made from'",
                   {{"status", 2}, {"made from", stored_value::of("PointOnObject", {{"source", line}})}},
                   list_of<geometry_blocks>);
    };
    // Gives the value for the field 'common', with the association nested under 'shown'. Drafting
    // points and dimensions take it alike.
    auto associate = [&](std::vector<stored_value> ties) {
        record_writer& all = writer.model().add("Annot::Association").layout("[r]'ties'", {{"ties", stored_value::list(ties)}});
        return stored_value::of({{"shown", stored_value::of({{"association", all}})}});
    };
    record_writer* lines[3];
    // The loop variable is a reference to the pointer, so the assignment fills the array. The
    // three lines have equal geometry and are told apart by their tags.
    for (record_writer*& line : lines) line = &add_curve(writer.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c("");
    record_writer& corner =
        add("Annot::DraftPoint", "$annotation'common' $hold r r b",
            {{"common", associate({tie(point_on(*lines[0])), tie(point_on(*lines[1]))})}}, list_of<annotation_blocks>);
    record_writer& dimension =
        writer.add("PMI::HorizontalDimension", {{"common", associate({tie(corner), tie(point_on(*lines[2]))})}});
    record_writer& drawn = writer.model().add("ANN_LINE_dimension_line1").layout("H S $pen", {}, list_of<annotation_blocks>);
    dimension_writer::link(dimension, "LINEBK", [&](record_writer out) { return out.r(drawn).i(0, 0); });
    made_part made(writer.part);

    std::uint32_t kind;
    UG_DIMENSION_RECORD record;
    ASSERT_EQ(first_dimension(made).GetDimension(kind, record), VORAN_OK);
    ASSERT_TRUE(record.geometry);
    ASSERT_EQ(record.geometry->association_count, 2);  // one for each end
    // The corner has two lines, but its end is reported with the first of them.
    EXPECT_EQ(record.geometry->associations[0].object_tag, lines[0]->tag);
    EXPECT_EQ(record.geometry->associations[1].object_tag, lines[2]->tag);
    asked_objects asked;
    // Here both lines of the corner count: two for the corner and one for the other end make 3.
    // The method belongs to the inner class, and a cast to a reference throws if the object is of
    // another class.
    EXPECT_EQ(dynamic_cast<ug_annot_dimension&>(first_dimension(made)).concerned(asked).size(), 3u);
}

// Up to NX 5 the dimension itself is tied to the drafting points. The second one holds nothing.
TEST(dimensions, of_old_parts_lead_on_over_drafting_points) {
    dimension_writer writer(25);
    record_writer& line = add_curve(writer.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c("");
    record_writer& dimension = writer.add("PMILW_DIM_horizontal", {});
    // In these parts a tie is an ANASOC area on the object, not a record of its own.
    auto tie = [](record_writer& object, const record_writer& to) {
        dimension_writer::link(object, "ANASOC", [&](record_writer out) { return out.r(to).i(1, 100, 1, 0); });
    };
    for (bool holds_line : {false, true}) {  // the last tie is read first
        record_writer& point = writer.model().add("ANN_DRFPT").layout("$annotation $hold", {}, list_of<annotation_blocks>);
        // The first point gets no tie and so leads nowhere. As the last tie is read first, it ends
        // up at index 1.
        if (holds_line) tie(point, line);
        tie(dimension, point);
    }
    made_part made(writer.part);
    std::uint32_t kind;
    UG_DIMENSION_RECORD record;
    ASSERT_EQ(first_dimension(made).GetDimension(kind, record), VORAN_OK);
    ASSERT_TRUE(record.geometry);
    ASSERT_EQ(record.geometry->association_count, 2);
    EXPECT_EQ(record.geometry->associations[0].object_tag, line.tag);
    // The end that holds nothing keeps its place, with tag -1 and no object, so the count stays 2.
    // It adds nothing to the concerned objects below.
    EXPECT_EQ(record.geometry->associations[1].object_tag, -1);
    EXPECT_FALSE(record.geometry->associations[1].object);
    asked_objects asked;
    EXPECT_EQ(dynamic_cast<ug_annot_dimension&>(first_dimension(made)).concerned(asked).size(), 1u);
}

// In an assembly, two components of one part have faces with the same tag.
TEST(dimensions, tell_components_apart) {
    ug_component one, other;
    ug_matrix face;
    // One face stands for the equal tags. The third pair repeats the first and is dropped, while
    // the second stays because its component differs.
    EXPECT_EQ(by_tag({{&face, &one}, {&face, &other}, {&face, &one}}).size(), 2u);
}

TEST(dimensions, stand_in_sets) {
    dimension_writer writer;
    record_writer& first = writer.add("PMI::VerticalDimension", {});
    record_writer& point = add_geometry(writer.part, "POINT");
    // The list names a point, a dimension and -1, which names no record. Just the dimension may be
    // left in the set.
    writer.model()
        .add("PMI::ChainDimension")
        .layout("$shown d [r]'dimensions' [d]", {{"dimensions", {point, first, -1}}}, list_of<annotation_blocks>);
    made_part made(writer.part);
    UG_ITERATOR* list = nullptr;
    made.answers.GetObjects(UG_TYPE_DIMENSION_SET, &list);
    ASSERT_EQ(list->GetCount(), 1);
    UG_DIMENSION_SET* set = UG_DIMENSION_SET::cast(list->GetItem(0));
    EXPECT_EQ(set->GetSetType(), 0u);
    ASSERT_EQ(set->GetDimensions()->GetCount(), 1);
    EXPECT_TRUE(UG_DIMENSION::cast(set->GetDimensions()->GetItem(0)));
    made.document.set_active(false);
    // The type cannot be 0 here, since 0 is what this set answers while the document is active.
    // The list of dimensions is still an object that can be asked, but it is empty.
    EXPECT_EQ(set->GetSetType(), UINT32_MAX);
    EXPECT_EQ(set->GetDimensions()->GetCount(), 0);
}

// Up to NX 4 the drawn number was stored, not the size.
TEST(dimensions, of_tolerance_features_have_sizes) {
    // This is 3.141592 / 180. A more exact pi differs from the seventh digit on, and the
    // comparison below would fail with it.
    constexpr double per_degree = 0.01745328888888889;
    // A radius of 5 becomes 10 in version 24 but stays 5 in version 30. The angles fit 360 - 270 =
    // 90 and 180 - 150 = 30, turned from degrees into radians. The horizontal 7 is a size already
    // and stays.
    const struct {
        const char *class_name, *rest;
        int version;
        double stored, value;
    } cases[] = {
        {"TOL_FEAT_DIM_rad", "", 24, 5, 10},
        {"TOL_FEAT_DIM_rad", "", 30, 5, 5},
        {"TOL_FEAT_DIM_ang_major", "29+:d 2h 29+:b", 24, 270, 90 * per_degree},
        {"TOL_FEAT_DIM_ang_minor", "29+:d 2h 29+:b", 24, 150, 30 * per_degree},
        {"TOL_FEAT_DIM_horiz", "20-25:h 29+:(s b)", 24, 7, 7},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.class_name);
        dimension_writer writer(c.version);
        writer.add(c.class_name, {{"value", c.stored}}, 1, c.rest);
        made_part made(writer.part);
        made.part.load_family(family::gdt);
        // Reads the objects by class name, because the list of shown dimensions does not contain
        // them, as the last check confirms.
        auto found = made.part.read_objects<ug_dimension>({c.class_name});
        ASSERT_EQ(found.size(), 1u);
        EXPECT_DOUBLE_EQ(found[0]->value, c.value);
        EXPECT_FALSE(UG_DIMENSION::cast(found[0]));
        EXPECT_EQ(made.shown(UG_TYPE_DIMENSION), 0);  // hosts reach it through the feature only
    }
}

}  // namespace
}  // namespace voran
