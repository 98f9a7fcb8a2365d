/*
 * Builds small parts record by record in the layout of a chosen version, reads them back and
 * compares the answers of the public annotation calls with literal values. In most tests an
 * annotation_writer fills its part, a made_part is then made from that part, and shown and first
 * lead to the UG_ANNOTATION to be asked, so all records must be added before the made_part. The
 * assembly tests write two parts to a folder and open the upper one instead, while the readable
 * text and weld symbol tests call the code below that interface directly. Arrays and texts handed
 * out by the getters belong to the test, which gives them back with DeleteMemory.
 */
#include "annotation/annotation.h"

#include "annotation/made_annotation.h"
#include "annotation/readable_text.h"
#include "annotation/weld_symbol.h"
#include "assembly/made_assembly.h"
#include "geometry/body_writer.h"

#include <gtest/gtest.h>

#include <numbers>

namespace voran {
namespace {

// Copies the text before giving its memory back, so the pointer must not be used again after the
// call. A null pointer becomes "none", which lets a test compare a missing text with the same
// EXPECT_EQ as a present one.
std::string take(char* text) {
    std::string copy = text ? text : "none";
    VORAN::DeleteMemory(text);
    return copy;
}

// Takes a reference to an array of three, so a plain pointer does not compile here. That is why
// vertices, which are reached through a pointer, are put together by index in the tests below.
vec3 get(const double (&point)[3]) { return {point[0], point[1], point[2]}; }

// The same note is written in three versions, with a class name that changes at 28, and must give
// the same answers each time. SCOPED_TRACE adds the version to a failure message.
TEST(notes, stand_in_the_model_with_their_texts) {
    for (int version : {24, 30, 33}) {
        SCOPED_TRACE(version);
        annotation_writer writer(version);
        record_writer& note = writer.add(version < 28 ? "ANN_NOTE" : "Annot::BasicNote", "$note", {{"origin", {-3, 2, 5}}});
        writer.add_text_to(note, "60<$s> <C2.5>OUTSIDE<C>", 2, 3);
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        UG_ENTITY* entity = made.first(UG_TYPE_ANNOTATION);
        UG_ANNOTATION& found = *UG_ANNOTATION::cast(entity);
        EXPECT_EQ(entity->GetSubtype(), 1);
        // GetOrigin answers in the plane of the annotation and GetModelOrigin in the model. The
        // two differ by a quarter turn: a point (x, y) of the plane lies at (-y, x) in the model,
        // so (2, 3) is stored as (-3, 2), and the height 5 stays. Other expected points in these
        // tests follow the same rule.
        EXPECT_EQ(point_of([&](double* to) { found.GetOrigin(to); }), vec3({2, 3, 5}));
        EXPECT_EQ(point_of([&](double* to) { found.GetModelOrigin(to); }), vec3({-3, 2, 5}));

        UG_TEXT_RECORD* texts;
        found.GetTexts(texts);
        ASSERT_EQ(found.GetTextCount(), 1);
        EXPECT_EQ(vec3({texts->x, texts->y, texts->z}), vec3({2, 3, 5}));
        EXPECT_EQ(get(texts->model_point), vec3({-3, 2, 5}));
        EXPECT_EQ(texts->kind, 1);
        EXPECT_EQ(texts->color, 12);
        EXPECT_STREQ(texts->class_name, "ANN_TEXT_dim_or_main_text");
        ASSERT_EQ(texts->line_count, 1);
        EXPECT_EQ(take(texts->lines->text), "60<$s> <C2.5>OUTSIDE<C>");
        // The memory is given back from the inside out: the text of the line by take above, then
        // the array of lines, then the text records that point to it.
        VORAN::DeleteMemory(texts->lines);
        VORAN::DeleteMemory(texts);
        EXPECT_EQ(take(UG_ANNOTATION::GetReadableText(entity)), "60° OUTSIDE");
    }
}

TEST(notes, show_values_of_expressions) {
    annotation_writer writer(33);
    // The expression has both a formula, "25/2", and a computed value, 12.5. The note must show
    // the value. No expression is called p9, so its code stays in the text as it was stored.
    record_writer& length = writer.part.store(4).add("EXP_expression").h(0, 0).s("p8").s("25/2");
    length.r(-1).b(0).c("").i(0, 0).b(0, 0, 0).d(12.5).r(-1);
    writer.add_text_to(writer.add("Annot::BasicNote", "$note"), "L <XA@p8> <XA@p9>", 0, 0);
    made_part made(writer.part);
    ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
    EXPECT_EQ(take(UG_ANNOTATION::GetReadableText(made.first(UG_TYPE_ANNOTATION))), "L 12.5 <XA@p9>");
}

// One code stands for a value of 1 << 20 characters, which is still given in full. A hundred of
// them would make 100 times 1048576 characters from a note of only 700, and this text is refused
// as a whole with a null pointer instead of being cut short.
TEST(notes, are_refused_when_they_repeat_an_endless_value) {
    annotation_writer writer(33);
    record_writer& value = writer.part.store(4).add("EXP_string").h(0, 0).s("p8").s("");
    value.r(-1).b(0).c("").i(0, 0).b(0, 0, 0).s(std::string(1 << 20, 'x'));
    std::string codes;
    for (int i = 0; i < 100; i++) codes += "<XA@p8>";
    for (const char* text : {"<XA@p8>", codes.c_str()}) writer.add_text_to(writer.add("Annot::BasicNote", "$note"), text, 0, 0);
    made_part made(writer.part);
    ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 2);
    const auto& found = made.part.objects_of_type(UG_TYPE_ANNOTATION);
    EXPECT_EQ(take(UG_ANNOTATION::GetReadableText(found[0])).size(), 1u << 20);
    EXPECT_EQ(take(UG_ANNOTATION::GetReadableText(found[1])), "none");
}

TEST(notes, are_hidden_by_the_lowest_bit_of_their_status) {
    annotation_writer writer(33);
    // 2 and 130 are even and stay visible, 3 and 131 have the lowest bit set and are hidden; the
    // higher bits don't matter. With the user symbol of status 2 that makes three, as the
    // ANN_XHATCH record does not count as a shown annotation.
    for (int status : {2, 3, 130, 131}) writer.add("Annot::BasicNote", "$note", {}, status);
    writer.add("Annot::UserSymbol", "8d 2r 4b b h b", {}, 2);
    writer.add("ANN_XHATCH", "2b r b");
    EXPECT_EQ(made_part(writer.part).shown(UG_TYPE_ANNOTATION), 3);
}

TEST(tolerance_symbols, are_told_apart_since_nx_5) {
    // The record is the same in both versions, so the kind can only follow from the version of the
    // part: 1 in 24 and 2 from 25 on.
    for (auto [version, expected] : {std::pair(24, 1), {25, 2}}) {
        annotation_writer writer(version);
        writer.add("ANN_GDT", "");
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        std::int32_t kind = 0;
        EXPECT_EQ(UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION))->GetGdtSymbolKind(kind), VORAN_OK);
        EXPECT_EQ(kind, expected) << version;
    }
}

TEST(tolerance_frames, give_the_texts_around_them_by_their_place) {
    annotation_writer writer(28);
    // The four blocks are stored in the order a, b, c, d but asked for by place: 0 gives a, 1
    // gives d, 2 gives b and 3 gives c. Place 4 has no text and still answers VORAN_OK, with a
    // count of zero.
    writer.add("Annot::FCF", "")
        .layout("$hold [r] [s]'a' [s]'b' [s]'c' [s]'d' b", {{"a", {"2X"}}, {"b", {"ALL"}}, {"c", {"OVER", "R1"}}, {"d", {"MAX"}}},
                list_of<annotation_blocks>);
    made_part made(writer.part);
    ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
    frame_answers answers(dynamic_cast<ug_frame&>(*made.first(UG_TYPE_ANNOTATION)));
    std::string found;
    for (std::uint32_t place = 0; place < 5; place++) {
        std::int32_t count;
        char** lines;
        ASSERT_EQ(answers.GetTextLines(place, count, lines), VORAN_OK);
        // Each line ends in a space and each place in a slash, so one string shows both how the
        // lines are grouped and which places are empty. Each line is freed by take, and the array
        // that held them after the loop.
        for (std::int32_t i = 0; i < count; i++) found += take(lines[i]) + ' ';
        found += '/';
        VORAN::DeleteMemory(lines);
    }
    EXPECT_EQ(found, "2X /MAX /ALL /OVER R1 //");
}

TEST(identification_symbols, stand_around_their_text) {
    annotation_writer writer(33);
    record_writer& symbol = writer.add("Annot::DividedHexagonIdSymbol", "i r 2b", {{"origin", {0, 0, 5}}});
    writer.link(symbol, "PBIDS", [](record_writer out) {  // what comes last is read first
        // Five doubles are followed by 23 integers: the two here, twenty zeros from the loop and
        // the closing 3. The number of zeros matters because it keeps the outer values at their
        // places.
        out.d(0, 0, 0, 0, 0).i(1, 9);
        for (int i = 2; i < 22; i++) out.i(0);
        return out.i(3);
    });
    writer.add_text_to(symbol, "7", 0, 0);
    symbol.area("RM_double_record_area", record_writer().i(0x0C0406A0).b(1).i(1).d(8));
    made_part made(writer.part);
    ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
    UG_SYMBOL_RECORD record;
    ASSERT_EQ(UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION))->GetSymbol(record), VORAN_OK);
    EXPECT_EQ(record.shape, 6);
    EXPECT_EQ(record.size, 8);
    // The middle of the box is 5 to the right of the origin and 2 below it, so (5, -2) in the
    // plane. Turned into the model by (-y, x) this is (2, 5), at the height 5 of the origin.
    EXPECT_EQ(get(record.center), vec3({2, 5, 5}));  // the origin is the top left of a box of 10 by 4
    EXPECT_EQ(record.font, 2);
    EXPECT_EQ(record.width, 3);
}

TEST(centerlines, give_their_circles_in_the_model) {
    annotation_writer writer(33);
    record_writer& centerline = writer.add("Annot::FullBoltCenterline", "[d] 2b", {{"origin", {0, 0, 5}}});
    record_writer& arc = writer.add_component("ANN_ARC_centerline", "", 4);
    // The arc itself holds no centre here, only four further numbers, of which the last two, 1 and
    // 7, come back as value_1 and value_2 of the second circle. Its centre and radius are in the
    // ARCBK link: (1, 3) becomes (-3, 1) in the model, and 4 is the radius.
    arc.area("RM_double_record_area", record_writer().i(0).b(1).i(4).d(5, 3, 1, 7));
    writer.link(centerline, "ARCBK", [&](record_writer out) { return out.d(1, 3, 4).r(arc).i(0, 0); });
    writer.link(centerline, "PBCLN4", [](record_writer out) { return out.d(0, 2.5, 3, 6, 0, 0, 0, 0, 0).i(0, 12, 0, 1, 0, 0); });
    made_part made(writer.part);
    ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
    UG_ANNOTATION& found = *UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION));
    std::int32_t count;
    UG_CIRCLE_RECORD* circles;
    ASSERT_EQ(found.GetCircleCenterlines(count, circles), VORAN_OK);
    ASSERT_EQ(count, 2);
    EXPECT_EQ(get(circles[1].center), vec3({-3, 1, 5}));
    EXPECT_EQ(vec3({circles[1].radius, circles[1].value_1, circles[1].value_2}), vec3({4, 1, 7}));
    VORAN::DeleteMemory(circles);

    UG_ANNOTATION_CENTERLINE* data;
    ASSERT_EQ(found.GetCenterline(data), VORAN_OK);
    std::uint32_t width, value_count;
    const double* values;
    std::uint8_t is_full;
    double size;
    // The getters fill variables that have no starting value, so these must be called before the
    // checks. The array of values is not freed here, unlike the circles above.
    data->GetLineWidth(width), data->GetValues(value_count, values), data->IsFull(is_full), data->GetSize2(size);
    EXPECT_EQ(width, 6u);
    ASSERT_EQ(value_count, 4u);
    EXPECT_EQ(values[3], 2.5);
    EXPECT_EQ(is_full, 1);
    EXPECT_EQ(size, 6);
}

// Its texts stand in another order in each of these versions.
TEST(datum_targets, tell_their_label_and_the_size_of_their_area) {
    for (int version : {25, 30, 33}) {
        SCOPED_TRACE(version);
        annotation_writer writer(version);
        store_writer& model = writer.part.store(1);
        // The references to other objects made by add_reference name a file by its index in this
        // list, so the entry at index 0 has to be there for the expression to be found.
        model.files = {{"bracket.prt", "", 'E', {}}};
        record_writer& size = writer.part.store(4).add("EXP_expression").h(0, 0).s("p8").s("12.5//mm");
        // The fields differ between versions, and since puts a condition on the field that follows
        // it. Writing one too many or too few for a version would shift what is read after it.
        size.since(26).r(-1).b(0).c("").i(0).since(31).i(0).b(0, 0).since(31).b(0).d(12.5).r(-1);
        record_writer& value =
            model.add("Annot::Value").layout("2h r'expression' 26+:<None: >", {{"expression", model.add_reference(0, size.tag)}});
        record_writer& area = model.add("Annot::CircularShape").layout("2h r'value'", {{"value", value}});
        writer.add("Annot::DraftDatumTarget", "")
            .layout("$target",
                    {{"angle", 90.0},
                     {"text", "A1"},
                     {"area text", "zone"},
                     {"area", area},
                     {"kind", 1},
                     {"first code", 2},
                     {"has angle", 1}},
                    list_of<annotation_blocks>);
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        UG_DATUM_TARGET_RECORD target;
        ASSERT_EQ(UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION))->GetDatumTarget(target), VORAN_OK);
        EXPECT_EQ(take(target.text_1), "A1");
        EXPECT_EQ(target.code_1, 2);
        EXPECT_EQ(target.kind, 3);
        // The angle is stored as 90 degrees in each version but is only told from 32 on, and then
        // in radians, as half of pi. For 25 and 30 both the flag and the angle are zero.
        EXPECT_EQ(target.has_angle, version >= 32);
        EXPECT_NEAR(target.angle, version >= 32 ? std::numbers::pi / 2 : 0, 1e-9);
        // The size of the area comes in one of two forms. Version 25 gives the free text "zone"
        // and no value, while 30 and 33 give the value behind the area and no text.
        EXPECT_EQ(take(target.text_2), version == 25 ? "zone" : "none");
        ASSERT_EQ(target.value_1 != nullptr, version >= 26);
        // There is nothing more to compare or to free in version 25. In the others the stored
        // formula "12.5//mm" is split at the two slashes into the formula "12.5" and the comment
        // "mm", and the value record is freed after its three texts.
        if (!target.value_1) continue;
        EXPECT_EQ(take(target.value_1->name), "p8");
        EXPECT_EQ(take(target.value_1->formula), "12.5");
        EXPECT_EQ(take(target.value_1->comment), "mm");
        EXPECT_EQ(target.value_1->value.number, 12.5);
        VORAN::DeleteMemory(target.value_1);
    }
}

TEST(texts, are_readable_without_their_codes) {
    parametric_text text;
    // The codes pick these by an index that counts from zero: the 0 in ID48*0 gives "A" and the 1
    // in ID48*1 gives "2:1".
    text.references = {{"Annot::ParametricText::ObjectAttributeRef", {}, "A"},
                       {"Annot::ParametricText::ObjectAttributeRef", {}, "2:1"},
                       {"PMTEXT_tag_ref", {}, ""}};
    // What can't be resolved stays as it was written: the reference at index 2, an index of 3 past
    // the end of the list, a missing index, an unknown attribute and brackets that are no code. A
    // question mark before the name of an attribute changes this: <W@?REV> gives "C" like <W@REV>,
    // but <W@?DRAWN BY> vanishes since the part has no such attribute.
    const struct {
        const char *stored, *readable;
    } cases[] = {
        {"", ""},
        {"<O>5<$t>0.1", "⌀5±0.1"},
        {"<(>10,0<)>", "(10,0)"},
        {"5<T+0.01! 0>", "5+0.01/ 0"},
        {"<&70><+><&10><+><O>.005<M><+>A<+><&90>", "|⌖|⌀.005Ⓜ|A|"},
        {"SECTION <C1.4000><W&ID48*0@VWLETTER_DISP>-<WID48*0@VWLETTER_DISP><C>", "SECTION A-A"},
        {"<F3>SCALE <W&ID48*1@VWSCALE><F>", "SCALE 2:1"},
        {"<W&ID48*2@X> <W&ID48*3@X> <W&ID48*@X> <W@$SH_SHEET_SIZE> <W!x@Y>",
         "<W&ID48*2@X> <W&ID48*3@X> <W&ID48*@X> <W@$SH_SHEET_SIZE> <W!x@Y>"},
        {"<#a4><O>.2 <#B><O>.3 <#b!2> <#D>.25 <#d!2>", "4X⌀.2 ⌴⌀.3 ⌴ ↧.25 ↧"},
        {"MM<H>2 REV <W@REV><W@?REV><W@?DRAWN BY>", "MM2 REV CC"},
        {"a < b, <new> <", "a < b, <new> <"},
    };
    part_writer part;
    part.store(1).add("ES_part_attribute").H().S().D().since(32).s("").since(32).s("").attribute("REV", "C");
    made_part made(part);
    ug_matrix owner;
    // Attributes such as REV are looked up in the part of the owner, so this has to point to the
    // part that was read. The owner only borrows it, and made must outlive the calls below.
    owner.part = &made.part;
    for (const auto& c : cases) EXPECT_EQ(readable_text(c.stored, text, owner), c.readable);
}

TEST(leaders, touch_what_their_hidden_point_was_made_from) {
    for (int version : {29, 31, 33}) {
        SCOPED_TRACE(version);
        annotation_writer writer(version);
        writer.add_label_on(add_curve(writer.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c(""));
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        UG_ANNOTATION& label = *UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION));
        std::int32_t count;
        UG_LEADER_GEOMETRY_RECORD* leaders;
        ASSERT_EQ(label.GetLeaders(count, leaders), VORAN_OK);
        ASSERT_EQ(count, 1);
        EXPECT_EQ(leaders->type, UG_LEADER_MARKED_STUB);
        // The leader is given in the model, while the arrow further down is given in the plane.
        // Both describe the same tip: (0, -4) in the plane is (4, 0) in the model.
        EXPECT_EQ(get(leaders->point_1), vec3({4, 0, 0}));
        EXPECT_EQ(get(leaders->point_2), vec3({1, 8.5, 0}));
        ASSERT_EQ(leaders->vertex_count, 1u);
        EXPECT_EQ(leaders->vertices[1], 8);
        EXPECT_EQ(leaders->terminator, UG_ARROWHEAD_FILLED);
        EXPECT_EQ(leaders->line_font, 1);
        EXPECT_EQ(leaders->line_width, version < 30 ? 2 : 3);
        ASSERT_EQ(leaders->attachment_count, 1u);
        // The attachment has to be the line itself, compared by address, and not the hidden point
        // between the label and the line.
        EXPECT_EQ(leaders->attachment->object, made.first(UG_TYPE_LINE));
        VORAN::DeleteMemory(leaders);

        UG_ARROW_RECORD* arrows;
        label.GetArrows(arrows);
        ASSERT_EQ(label.GetArrowCount(), 1);
        EXPECT_EQ(vec3({arrows->x, arrows->y, arrows->length}), vec3({0, -4, 2.5}));
        VORAN::DeleteMemory(arrows);
    }
}

// Views of a drawing make curves from faces: where these are cut, and where they turn away.
TEST(leaders, touch_the_face_behind_a_curve_of_a_view) {
    for (const char* kind : {"SL_parms", "SXE_parms"}) {
        SCOPED_TRACE(kind);
        annotation_writer writer(33);
        record_writer& face = add_face(writer.part, 7);
        // The label is tied to a line whose definition names the face as its source. The leader
        // must pass over the line and report the tag of the face, for both kinds of definition.
        writer.add_label_on(writer.part.store(1)
                                .add("WireFrame::Line")
                                .layout("$curve 6d $curve_definition'made from'",
                                        {{"status", 2}, {"made from", stored_value::of(kind, {{"source", face}})}},
                                        list_of<geometry_blocks>));
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        std::int32_t count;
        UG_LEADER_GEOMETRY_RECORD* leaders;
        ASSERT_EQ(UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION))->GetLeaders(count, leaders), VORAN_OK);
        ASSERT_EQ(count, 1);
        ASSERT_EQ(leaders->attachment_count, 1u);
        EXPECT_EQ(leaders->attachment->object_tag, face.tag);
        VORAN::DeleteMemory(leaders);
    }
}

// They may hold on to a drafting point, or to a centerline that hosts don't get.
TEST(centerlines, belong_to_what_is_behind_hidden_objects) {
    const struct {
        int version;
        const char *hidden, *rest;
    } cases[] = {{33, "Annot::DraftPoint", "r r b"}, {25, "ANN_CLINE_linear", ""}, {33, "Annot::BlockCenterline", "[d] 2b r"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.hidden);
        annotation_writer writer(c.version);
        record_writer& line = add_curve(writer.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c("");
        // Writes an association from one object to another. It is used twice to make a chain, from
        // the shown centerline to the hidden object and from there to the line.
        auto tie = [&](record_writer& object, const record_writer& to) {
            writer.link(object, "ANASOC", [&](record_writer out) { return out.r(to).i(1, 1, 1, 0); });
        };
        record_writer& hidden = writer.add(c.hidden, c.rest);
        tie(hidden, line);
        tie(writer.add("Annot::LineCenterline", ""), hidden);
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        UG_ANNOTATION& centerline = *UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION));
        // Both ways to ask, by the leader lines and by the data of the centerline, must go through
        // the hidden object and give the line at the end of the chain, once each.
        ASSERT_EQ(centerline.GetLeaderLines()->association_record_count, 1);
        EXPECT_EQ(centerline.GetLeaderLines()->association_records->object_tag, line.tag);
        UG_ANNOTATION_CENTERLINE* data;
        std::int32_t count;
        UG_ASSOCIATION_RECORD* held;
        ASSERT_EQ(centerline.GetCenterline(data), VORAN_OK);
        ASSERT_EQ(data->GetAssociations(count, held), VORAN_OK);
        ASSERT_EQ(count, 1);
        EXPECT_EQ(held->object_tag, line.tag);
        VORAN::DeleteMemory(held);
    }
}

TEST(leaders, of_user_symbols_turn_with_their_notes) {
    constexpr double quarter_turn = std::numbers::pi / 2;
    annotation_writer writer(33);
    store_writer& model = writer.part.store(1);
    record_writer& note = writer.add("Annot::BasicNote", "$note", {}, 2);
    writer.add_text_to(note, "UP", 0, 0, quarter_turn);
    // The symbol does not hold its text directly. It refers to an ANN_SYMBOL, which lists its
    // texts, and each of these refers to a note, so the records are made from the innermost
    // outwards.
    record_writer& text = model.add("ANN_SYMBOL_main_text").layout("2h s r'note'", {{"note", note}});
    record_writer& symbol = model.add("ANN_SYMBOL").layout("2h s 2[r] [r]'texts' b O 4i b", {{"texts", text}});
    record_writer& leader = writer.add_leader_on(add_curve(writer.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c(""));
    writer.add("Annot::UserSymbol", "", {{"shown", stored_value::of({{"association", leader}})}})
        .layout("8d r'symbol' r 5b h b", {{"symbol", symbol}});
    made_part made(writer.part);
    ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);  // the note belongs to the symbol
    // The list of the part still holds the note at index 0, since being part of a symbol only
    // keeps it from being shown. The symbol was added later and is at index 1.
    UG_ANNOTATION& found = *UG_ANNOTATION::cast(made.part.objects_of_type(UG_TYPE_ANNOTATION)[1]);
    const UG_LEADER_LINES* lines = found.GetLeaderLines();
    ASSERT_TRUE(lines);
    ASSERT_EQ(lines->line_record_count, 2);
    const double* stub = lines->line_records[0].points;
    // The six numbers are the start and the end of the stub. The text is turned by a quarter, so
    // the stub must run along y: x stays the same and y grows by 1.
    EXPECT_NEAR(stub[3], stub[0], 1e-9);
    EXPECT_NEAR(stub[4], stub[1] + 1, 1e-9);
    EXPECT_EQ(take(UG_ANNOTATION::GetReadableText(made.part.objects_of_type(UG_TYPE_ANNOTATION)[1])), "UP");

    UG_ARROW_RECORD* arrows;
    found.GetArrows(arrows);
    ASSERT_EQ(found.GetArrowCount(), 1);
    EXPECT_EQ(arrows->type, UG_ARROWHEAD_CLOSED);
    EXPECT_EQ(arrows->dot_size, 0);
    VORAN::DeleteMemory(arrows);
}

// The annotations of a face, an edge and a line, by their tags
std::vector<std::uint32_t> annotations_on(UG_ENTITY* body, UG_ENTITY* line) {
    UG_BODY& solid = *UG_BODY::cast(body);
    std::vector<std::uint32_t> tags;
    // The order of face, edge and line is the order in which the labels are added below, so the
    // lists can be compared directly. Only the first face and the first edge of the body are
    // asked, which suits a body with one of each.
    for (UG_ENTITY* object : {solid.GetFaces()->GetItem(0), solid.GetEdges()->GetItem(0), line}) {
        UG_ITERATOR* list;
        // An ASSERT can't be used here, because it returns without a value and this function has
        // to return one.
        EXPECT_EQ(object->GetAnnotations(list), VORAN_OK);
        for (std::int32_t i = 0; i < list->GetCount(); i++) tags.push_back(list->GetItem(i)->GetTag());
    }
    return tags;
}

// The objects at the ends of all leaders
std::uint32_t count_attached(UG_PART& part) {
    UG_ITERATOR* annotations;
    EXPECT_EQ(part.GetAnnotations(&annotations), VORAN_OK);
    std::uint32_t attached = 0;
    for (std::int32_t i = 0; i < annotations->GetCount(); i++) {
        std::int32_t count;
        UG_LEADER_GEOMETRY_RECORD* leaders;
        EXPECT_EQ(UG_ANNOTATION::cast(annotations->GetItem(i))->GetLeaders(count, leaders), VORAN_OK);
        for (std::int32_t n = 0; n < count; n++) attached += leaders[n].attachment_count;
        VORAN::DeleteMemory(leaders);
    }
    return attached;
}

// None of the objects stores them. In an assembly, what stands there points at one component and not at another.
TEST(annotations, are_known_by_what_they_touch) {
    annotation_writer bolt(33), top(33);
    add_section(bolt.part, {.id = 1001, .data = "solid"});
    record_writer &face = add_face(bolt.part, 7), &edge = add_edge(bolt.part, 8);
    record_writer& line = add_curve(bolt.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c("");
    add_body(bolt.part, 1001, 1, face, edge);
    top.part.file_name = "top.prt";
    assembly_writer assembly(top.part, {{"bolt.prt"}, {"bolt.prt"}});
    store_writer& model = top.part.store(1);
    model.files = {{"top.prt", "", 'O', {}}};

    std::vector<std::uint32_t> in_bolt, in_top;
    for (const record_writer* object : {&face, &edge, &line}) {
        in_bolt.push_back(static_cast<std::uint32_t>(bolt.add_label_on(*object).tag));
        // The labels of the upper part point at the objects as they stand in the first component.
        // The occurrence made here ties that component to the tag within bolt.prt, and the label
        // refers to the occurrence, not to the object in the bolt.
        int occurrence = add_change(top.part, assembly.component(0), "bolt.prt", object->tag).tag;
        in_top.push_back(static_cast<std::uint32_t>(top.add_label_on(model.add_reference(0, occurrence)).tag));
    }
    part_folder folder;
    folder.write("bolt.prt", bolt.part);
    folder.write("top.prt", top.part);
    UG_COMPONENT* root = folder.open("top.prt");
    UG_COMPONENT *one = child(root, 0), *two = child(root, 1);
    // Both components show the same bolt, yet the labels of the upper part are known only to the
    // first. The labels stored in the bolt are found when the objects of its own part are asked,
    // and not through either component.
    EXPECT_EQ(annotations_on(first(one, UG_TYPE_BODY), first(one, UG_TYPE_LINE)), in_top);
    EXPECT_EQ(annotations_on(first(two, UG_TYPE_BODY), first(two, UG_TYPE_LINE)), std::vector<std::uint32_t>());
    UG_ITERATOR *bodies, *lines;
    one->GetPart()->GetObjects(UG_TYPE_BODY, &bodies), one->GetPart()->GetObjects(UG_TYPE_LINE, &lines);
    EXPECT_EQ(annotations_on(bodies->GetItem(0), lines->GetItem(0)), in_bolt);

    // Without the part of the component, nothing is attached.
    one = child(folder.open("top.prt", VORAN_LOAD_STRUCTURE_ONLY), 0);
    EXPECT_EQ(count_attached(*VORAN::GetRootPart(0)), 0u);
    // Loading the components afterwards has to complete the leaders that were already asked for
    // without them: the count goes from 0 to 3, one for each label.
    VORAN::GetRootPart(0)->Load(VORAN_LOAD_COMPONENT_PARTS);
    EXPECT_EQ(count_attached(*VORAN::GetRootPart(0)), 3u);
    EXPECT_EQ(annotations_on(first(one, UG_TYPE_BODY), first(one, UG_TYPE_LINE)), in_top);
}

TEST(centerlines, have_a_value_for_each_end_also_when_components_come_later) {
    annotation_writer bolt(33), top(33);
    top.part.file_name = "top.prt";
    assembly_writer assembly(top.part, {{"bolt.prt"}});
    store_writer& model = top.part.store(1);
    model.files = {{"top.prt", "", 'O', {}}};
    record_writer& centerline = top.add("Annot::LineCenterline", "");
    for (int end = 0; end < 2; end++) {
        record_writer& line = add_curve(bolt.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c("");
        int occurrence = add_change(top.part, assembly.component(0), "bolt.prt", line.tag).tag;
        top.link(centerline, "ANASOC",
                 [&](record_writer out) { return out.r(model.add_reference(0, occurrence)).i(1, 1, 1, 0); });
    }
    part_folder folder;
    folder.write("bolt.prt", bolt.part);
    folder.write("top.prt", top.part);
    folder.open("top.prt", VORAN_LOAD_STRUCTURE_ONLY);
    UG_PART& part = *VORAN::GetRootPart(0);
    UG_ITERATOR* annotations;
    ASSERT_EQ(part.GetAnnotations(&annotations), VORAN_OK);
    UG_ANNOTATION_CENTERLINE* data;
    ASSERT_EQ(UG_ANNOTATION::cast(annotations->GetItem(0))->GetCenterline(data), VORAN_OK);
    // The first round sees only the structure, with 4 values. The load at its end brings in the
    // bolt, and the second round finds two more, one for each line the centerline ends on. The
    // same data object is asked again, but the pointer to the values is fetched anew.
    for (std::uint32_t expected : {4u, 6u}) {
        std::uint32_t count;
        const double* values;
        EXPECT_EQ(data->GetValues(count, values), VORAN_OK);
        EXPECT_EQ(count, expected);
        part.Load(VORAN_LOAD_COMPONENT_PARTS);
    }
}

TEST(annotations, of_an_object_are_refused_without_memory_for_them) {
    annotation_writer writer(33);
    writer.add_label_on(add_curve(writer.part, "WireFrame::Line").d(0, 0, 0, 9, 0, 0).c(""));
    made_part made(writer.part);
    ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION) + made.shown(UG_TYPE_DIMENSION), 1);
    memory_budget& budget = made.part.file().budget();
    // Uses up all but 20 of the budget after the annotations have been counted, so that what fails
    // is the list for the line. The call must then report the failure and still hand out a list
    // that can be asked, with nothing in it.
    budget.charge(static_cast<std::size_t>(budget.left()) - 20);
    UG_ITERATOR* list;
    EXPECT_EQ(made.first(UG_TYPE_LINE)->GetAnnotations(list), VORAN_READ_FAILED);
    EXPECT_EQ(list->GetCount(), 0);
    EXPECT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);  // the part has all else
}

TEST(leaders, of_old_labels_are_lines_of_their_own) {
    for (int version : {18, 24}) {
        SCOPED_TRACE(version);
        annotation_writer writer(version);
        record_writer& label = writer.add("ANN_LABEL", "$note 21+:d", {{"origin", {0, 0, 5}}});
        writer.add_text_to(label, "DEBURR", 2, 1);
        // Four numbers make one piece of a line, from the first point to the second. The empty
        // line gives no leader, and the last one has two pieces that meet at (4, 4), which is its
        // only vertex. The pieces add up to the 4 line records: 1 + 1 + 0 + 2.
        writer.add_line_to(label, "ANN_LINE_stub_line", 0x105, {1, 1, 2, 1});
        writer.add_line_to(label, "ANN_LINE_dimension_line1", 0x104, {8, 0, 2, 1});
        writer.add_line_to(label, "ANN_LINE_dimension_line1", 0x104, {});
        writer.add_line_to(label, "ANN_LINE_dimension_line1", 0x104, {9, 9, 4, 4, 4, 4, 2, 1});
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        EXPECT_EQ(take(UG_ANNOTATION::GetReadableText(made.first(UG_TYPE_ANNOTATION))), "DEBURR");
        UG_ANNOTATION& found = *UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION));
        // Asks twice and frees the answer in between, so the second answer can't depend on the
        // memory of the first.
        for (int time = 0; time < 2; time++) {
            std::int32_t count;
            UG_LEADER_GEOMETRY_RECORD* leaders;
            ASSERT_EQ(found.GetLeaders(count, leaders), VORAN_OK);
            ASSERT_EQ(count, 2);
            // The line that was added last comes first. Its start (9, 9) is (-9, 9) in the model,
            // and the leaders end where the stub does, at (1, 1), which is (-1, 1).
            EXPECT_EQ(get(leaders[0].point_1), vec3({-9, 9, 5}));
            EXPECT_EQ(get(leaders[1].point_2), vec3({-1, 1, 5}));
            ASSERT_EQ(leaders[0].vertex_count, 1u);
            EXPECT_EQ(vec3({leaders[0].vertices[0], leaders[0].vertices[1], leaders[0].vertices[2]}), vec3({-4, 4, 5}));
            EXPECT_EQ(leaders[1].vertex_count, 0u);
            VORAN::DeleteMemory(leaders);
        }
        EXPECT_EQ(found.GetLeaderLines()->line_record_count, 4);
    }
}

// The codes of an arrow are stored in another order since NX 8.
TEST(leaders, of_old_labels_have_a_pen_for_each_part) {
    for (int version : {24, 29}) {
        SCOPED_TRACE(version);
        annotation_writer writer(version);
        record_writer& label = writer.add("ANN_LABEL", "$note d");
        writer.add_line_to(label, "ANN_LINE_stub_line", 0x105, {1, 1, 2, 1});
        writer.add_line_to(label, "ANN_LINE_dimension_line1", 0x104, {8, 0, 2, 1});
        writer.link(label, "ARWBLK", [&](record_writer out) {
            out.d(8, 0, 1.25, 0.5, 0.75, 1.5);
            // The same three codes in two orders: 1, 2, 9 before version 29 and 2, 9, 1 from then
            // on. The checks of the arrow below are the same for both, so reading them in the
            // wrong order would show.
            return version < 29 ? out.i(1, 2, 9) : out.i(2, 9, 1);
        });
        writer.link(label, "PBLBL", [](record_writer out) {
            out.d(3, 5, 1.5, 0.5, std::numbers::pi / 2, 1);
            for (int i = 0; i < 23; i++) out.i(0);
            return out;
        });
        // After the count of 9 come three groups of three, for the parts of the leader in turn.
        // The first number of the last group is the color of the arrow, 13.
        label.area("RM_int_record_area", record_writer().i(0x000949C0).b(1).i(9).i(11, 2, 1).i(12, 3, 2).i(13, 4, 3));
        made_part made(writer.part);
        ASSERT_EQ(made.shown(UG_TYPE_ANNOTATION), 1);
        UG_ANNOTATION& found = *UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION));
        std::int32_t count;
        UG_LEADER_GEOMETRY_RECORD* leader;
        ASSERT_EQ(found.GetLeaders(count, leader), VORAN_OK);
        ASSERT_EQ(count, 1);
        EXPECT_EQ(std::vector({leader->font, leader->line_font, leader->arrow_font}), std::vector({1, 2, 3}));
        EXPECT_EQ(std::vector({leader->width, leader->line_width, leader->arrow_width}), std::vector({1, 2, 0}));
        VORAN::DeleteMemory(leader);

        UG_ARROW_RECORD* arrow;
        found.GetArrows(arrow);
        ASSERT_EQ(found.GetArrowCount(), 1);
        EXPECT_EQ(arrow->type, UG_ARROWHEAD_CLOSED);
        EXPECT_EQ(arrow->filled, 1);
        EXPECT_EQ(arrow->color, 13);
        EXPECT_EQ(vec3({arrow->direction, arrow->angle, arrow->length}), vec3({1.25, 0.75, 3}));
        EXPECT_DOUBLE_EQ(arrow->width, 6);
        VORAN::DeleteMemory(arrow);
    }
}

// A null text leaves the text of the attribute as it was made, so a test can have an attribute
// without one. The integer goes into the first of the integers.
ug_attr attribute(UG_ATTRIBUTE_KIND kind, const char* title, const char* text, double real = 0, int integer = 0) {
    ug_attr made;
    made.kind = kind, made.title = title, made.real = real, made.integers[0] = integer;
    if (text) made.text = text;
    return made;
}

TEST(weld_symbols, say_what_their_attributes_say) {
    const struct {
        const char *title, *value;
        // A pointer to a member lets each row name the field to check, and is_top chooses the side
        // of the weld it is read from.
        std::int32_t UG_WELD_SIDE::*field;
        bool is_top;
        std::int32_t code;
    } cases[] = {
        {"WELD SYMBOL TYPE FOR TOP", "Fillet", &UG_WELD_SIDE::symbol_type, true, 11},
        {"WELD SYMBOL TYPE FOR TOP", "Fillet Weld", &UG_WELD_SIDE::symbol_type, true, 23},
        {"WELD SYMBOL TYPE FOR BOTTOM", "Fillet Weld", &UG_WELD_SIDE::symbol_type, false, 11},
        {"WELD SYMBOL TYPE FOR TOP", "Backing Run", &UG_WELD_SIDE::symbol_type, true, 18},
        {"WELD SYMBOL TYPE FOR TOP", "Groove", &UG_WELD_SIDE::symbol_type, true, 0},
        {"CONTOUR TYPE FOR BOTTOM", "Backing Strip Permanent", &UG_WELD_SIDE::contour_type, false, 5},
        {"SIZE CODE FOR TOP", "z", &UG_WELD_SIDE::size_code, true, 4},
        {"SIZE CODE FOR TOP", "Z", &UG_WELD_SIDE::size_code, true, -1},
    };
    for (const auto& c : cases) {
        std::vector attributes = {attribute(UG_ATTRIBUTE_STRING, c.title, c.value)};
        weld_symbol weld(attributes);
        EXPECT_EQ((c.is_top ? weld.record.top : weld.record.bottom).*c.field, c.code) << c.title << ": " << c.value;
    }
    std::vector attributes = {
        attribute(UG_ATTRIBUTE_STRING, "REFERENCE TEXT", "one\ntwo\nthree"),
        attribute(UG_ATTRIBUTE_INTEGER, "NUMBER OF LINES OF REFERENCE TEXT", nullptr, 0, 2000000000),
        attribute(UG_ATTRIBUTE_STRING, "ANGLE FOR TOP", nullptr),
        attribute(UG_ATTRIBUTE_REAL, "LENGTH", nullptr, 2),
        attribute(UG_ATTRIBUTE_REAL, "PITCH", nullptr, 4),
    };
    weld_symbol weld(attributes);
    ASSERT_EQ(weld.record.reference_line_count, 3);
    EXPECT_STREQ(weld.record.reference_lines[2], "three");
    EXPECT_EQ(weld.record.top.angle, nullptr);
    // The ratio is the length divided by the pitch, 2 / 4.
    EXPECT_EQ(weld.record.value_ratio, 0.5);
}

}  // namespace
}  // namespace voran
