/*
 * Writes small parts record by record, opens each through made_part and checks what the classes of
 * the model store read from them. read_first is the common way in: it loads one class and hands
 * back its first object. Several tests run over file versions on both sides of a change in the
 * layout, where until and since choose the fields that a version has. The remaining tests use one
 * version and look at lists inside a record.
 */
#include "part/model_objects.h"
#include "made_part.h"
#include "object/attribute_objects.h"
#include "part/part_properties.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The first object of a class, read from a part that was written for it.
template <class T> const T& read_first(made_part& made, std::string_view class_name) {
    object_store* model = made.part.store(store_kind::model);
    // Loading comes first, so that the list has the object to take. The part must hold one, as
    // index 0 is not checked; an object of another type makes the cast throw std::bad_cast.
    model->load_class(class_name);
    return dynamic_cast<const T&>(*model->objects_of(class_name)[0]);
}

TEST(model_objects, scalars_have_a_value) {
    for (int version : {24, 29, 30, 36}) {
        part_writer writer{.version = version};
        // The value stands before the text up to version 29 and behind it from 30, so 29 and 30
        // test both sides of that border.
        add_geometry(writer, "SCALAR").until(29).d(2.5).c("").until(29).r(-1).s("").since(30).d(2.5).since(30).r(-1).i(0);
        made_part made(writer);
        EXPECT_EQ(read_first<ug_scalar>(made, "SCALAR").value, 2.5) << "version " << version;
    }
}

TEST(model_objects, sketches_tell_about_their_curves) {
    // A field the version lacks has to read as true. Version 21 has no keeps byte, so
    // keeps_members is true although keeps is 0; in version 24 the same 0 is written and read as
    // false. The curve flag is written from 33 on, so 24 gives true and 36 gives what stands
    // there.
    const struct {
        int version, keeps, flag;
        bool keeps_members, curve_flag;
    } cases[] = {{21, 0, 0, true, true},
                 {24, 0, 0, false, true},
                 {24, 1, 0, true, true},
                 {36, 1, 0, true, false},
                 {36, 0, 1, false, true}};
    for (const auto& c : cases) {
        part_writer writer{.version = c.version};
        record_writer& sketch = add_geometry(writer, "SKETCH_new_sketch").d(0).c("");
        sketch.since(31).b(0).since(31).b(0).since(31).r(-1).since(31).i(0).i(0).until(25).i(0);
        sketch.since(24)
            .b(0, 0)
            .since(24)
            .b(c.keeps)
            .since(24)
            .b(0)
            .since(28)
            .b(0, 0)
            .since(31)
            .b(0)
            .since(33)
            .b(c.flag)
            .since(33)
            .b(0);
        made_part made(writer);
        const auto& read = read_first<ug_sketch>(made, "SKETCH_new_sketch");
        EXPECT_EQ(read.keeps_members, c.keeps_members) << "version " << c.version;
        EXPECT_EQ(read.curve_flag, c.curve_flag) << "version " << c.version;
    }
}

TEST(model_objects, collectors_list_what_was_picked) {
    part_writer writer{.version = 30};
    // Gives back the record, so that each rule can add its own ending to the common beginning.
    auto begin_rule = [](record_writer& r, const char* kind) -> record_writer& { return r.c(kind).b(0).r(-1).b(0, 0).b(0); };
    record_writer& collector = writer.store(1).add("SC_collector").H().S().D().b(1).i(3);
    begin_rule(collector, "SC_FACE").b(1).i(2).r(1, 2).c("");
    // The 7 belongs to the parameters of the rule, not to its picked objects: the expected members
    // are 3 alone.
    begin_rule(collector, "SC_EDGE").b(1).i(1).r(3).c("SC_EDGE_body_parms").i(0).b(0).r(7);
    // A rule without a list still counts and gives an empty member list.
    begin_rule(collector, "SC_CURVE").b(0).c("").b(0);
    collector.b(0, 0, 0, 0).i(0).b(0, 0, 0, 0, 0, 0).b(0).b(0);
    made_part made(writer);
    std::vector<std::vector<ref>> members;
    for (const auto& rule : read_first<ug_collector>(made, "SC_collector").rules) members.push_back(rule.members);
    EXPECT_EQ(members, std::vector<std::vector<ref>>({{{1}, {2}}, {{3}}, {}}));
}

TEST(model_objects, texts_refer_to_other_objects) {
    part_writer writer{.version = 30};
    record_writer& text = writer.store(1).add("PMTEXT").H().S().D().h(0).s("<W!p1> mm").b(1).i(2);
    // The two kinds differ in layout: an attribute reference has a title before its object, an
    // expression reference has not.
    text.c("ExpressionRef").r(5).c("ObjectAttributeRef").s("size").r(6).s("").i(0, 0);
    made_part made(writer);
    const parametric_text& content = read_first<ug_parametric_text>(made, "PMTEXT").content;
    EXPECT_EQ(content.text, "<W!p1> mm");
    ASSERT_EQ(content.references.size(), 2u);
    EXPECT_EQ(content.references[0].kind, "ExpressionRef");
    EXPECT_EQ(content.references[0].object, ref{5});
    EXPECT_EQ(content.references[1].object, ref{6});
}

TEST(model_objects, the_part_tells_how_new_objects_are_shown) {
    constexpr int none = -1, unset = ug_rm_part::unset, any = -1;
    const struct {
        int colour, font, width, subtype, type, body_kind;
    } settings[] = {
        {212, 1, 0, any, 0, 0},     {unset, none, 2, any, 5, 0},    {191, 3, 2, 2, 3, 0}, {unset, 4, unset, any, 3, 0},
        {87, unset, 1, any, 70, 1}, {92, unset, unset, any, 70, 2}, {0, 8, 1, any, 2, 0},
    };
    for (int version : {27, 28}) {
        part_writer writer{.version = version};
        record_writer& part = writer.store(1).add("RM_part").h(0, 0);
        for (int i = 0; i < 256; i++) part.r(-1);
        // The two empty references stand before the table up to version 27 and behind it from 28.
        part.until(27).r(-1, -1).b(1).i(std::size(settings));
        for (const auto& s : settings) {
            part.c("RM_creation_display_data").i(s.colour, s.font, s.width);
            // The subtype changes its place too: before the type up to 27, behind it from 28.
            part.until(27).h(s.subtype).h(s.type).since(28).h(s.subtype).b(s.body_kind);
        }
        part.since(28).r(-1, -1).c("").b(0, 0).b(0).b(0);
        made_part made(writer);
        auto of = [&](int type) {
            const ug_rm_part::setting& s = made.part.properties()->settings_of(type)->setting;
            return std::array{s.colour, s.font, s.width};
        };
        EXPECT_EQ(of(0), (std::array{212, 1, 0})) << "version " << version;
        EXPECT_EQ(of(2), (std::array{212, 1, 1})) << "no such colour, no such font";
        // The entry with colour 191 is for subtype 2 and is passed over. The next one sets font 4
        // alone, so colour 212 and width 0 come from the entry for type 0.
        EXPECT_EQ(of(3), (std::array{212, 4, 0}));
        EXPECT_EQ(of(5), (std::array{212, 1, 2}));
        EXPECT_EQ(of(70), (std::array{87, 1, 1}));
        // Body kind 2 of type 70 is asked for as 1002: colour 92 is its own, font and width are
        // the general ones.
        EXPECT_EQ(of(1002), (std::array{92, 1, 0}));
        EXPECT_EQ(of(999), (std::array{212, 1, 0}));
    }
}

}  // namespace
}  // namespace voran
