/*
 * Writes small parts, loads them and checks what a line answers when asked for its attributes. The
 * tests except the last go from part_writer through made_part to the public attribute calls, and
 * all but the refused one turn the returned array into "category/title: value" lines for
 * comparison. The helpers free the array and its texts while they read them, so a result can be
 * turned into lines once. The last test needs no part and merges attribute lists in memory.
 */
#include "geometry/made_part.h"
#include "object/attribute_objects.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The text is copied before its memory goes, since the caller keeps the result. Null becomes "-",
// which lets the expected lines tell a missing text from an empty one: in "-/empty: " the category
// is null, while in "surface/finish: " the value is merely empty.
std::string take(char* text) {
    std::string copy = text ? text : "-";
    VORAN::DeleteMemory(text);
    return copy;
}

// The kind decides which member of the value is read, and for reals and texts the strings are
// freed on the way. Call it once for an attribute, because its pointers dangle afterwards.
std::string value_of(UG_OBJECT_ATTRIBUTE& a) {
    const UG_DATE& d = a.value.date;
    // Each number is followed by a blank, which is why expected lines such as "-/count: -5 " end
    // in one. Reals get the six decimals of std::to_string, so 2.5 reads "2.500000".
    auto join = [](auto... values) { return ((std::to_string(values) + ' ') + ...); };
    switch (a.kind) {
    case UG_ATTRIBUTE_INTEGER: return join(a.value.integer);
    case UG_ATTRIBUTE_REAL:
        // A real without a unit ends as "-1 0 - - -": measure -1, unit code 0 and three null
        // texts.
        return join(a.value.real, a.measure, a.unit_code) + take(a.unit) + ' ' + take(a.custom_unit) + ' ' +
               take(a.unit_description);
    case UG_ATTRIBUTE_TICKS: return join(a.value.ticks.day, a.value.ticks.time);
    case UG_ATTRIBUTE_NULL: return "";
    case UG_ATTRIBUTE_BOOLEAN: return join(a.value.boolean);
    case UG_ATTRIBUTE_DATE: return join(d.year, d.month, d.day, d.hour, d.minute, d.second);
    // A kind not listed above is taken to own a text, which is freed here. A new kind that keeps
    // something else in its value needs a case of its own.
    default: return take(a.value.text);
    }
}

using lines = std::vector<std::string>;

// The attributes as "category/title: value", freed as a host does it.
template <class Count> lines take_attributes(Count count, UG_OBJECT_ATTRIBUTE* attributes) {
    // Count is a template parameter because GetAttributes counts in a signed integer and
    // GetAllAttributes in an unsigned one.
    lines found;
    for (Count i = 0; i < count; i++) {
        std::string category = take(attributes[i].category), title = take(attributes[i].title);
        found.push_back(category + '/' + title + ": " + value_of(attributes[i]));
    }
    // The array goes last, as the loop still fetches the texts' pointers from it.
    VORAN::DeleteMemory(attributes);
    return found;
}

// Both variables are left unset, so this relies on the call to fill them in whatever it finds.
lines attributes_of(UG_ENTITY* object) {
    std::uint32_t count;
    UG_OBJECT_ATTRIBUTE* attributes;
    object->GetAllAttributes(count, attributes);
    return take_attributes(count, attributes);
}

record_writer& add_line(part_writer& part) { return add_curve(part, "LINE").d(1, 2, 3, 4, 5, 6).c(""); }
// Attributes have an area of their own each.
record_writer content() { return record_writer().until(31).h(0).since(32).i(0); }
// Other small records share areas with links.
record_writer linked(std::string kind) { return record_writer().i(0).c(std::move(kind)); }

// Versions 24, 31 and 36 lie on both sides of the change in content(), where a 16-bit field
// becomes a 32-bit one from 32 on. Newer attribute classes and the older ATTR records hang on the
// same line, so one answer has to gather both.
TEST(attributes, have_a_title_a_category_and_a_value) {
    for (int version : {24, 31, 36}) {
        SCOPED_TRACE(version);
        part_writer writer{.version = version};
        add_line(writer)
            .name("edge")
            .attribute("material", "steel")
            .attribute("finish", "", "surface")
            .area("Attr::LWIntTAttribute", content().s("count").i(-5))
            .area("Attr::HWIntCAttribute", content().s("size").i(7).x(1, 2).s("sizes"))
            .area("Attr::LWDoubleTAttribute", content().s("length").d(2.5).r(-1))
            .area("Attr::LWDateTAttribute", content().s("checked").b(0xE4, 7, 0, 31, 13, 14, 15))
            .area("Attr::LWNullTAttribute", content().s("empty"))
            .area("Attr::LWBoolTAttribute", content().s("done").b(3))
            .area("RM_one_complex_record_area", linked("ATTRBT").s("old text").s("x").i(0))
            .area("RM_one_complex_record_area", linked("ATTRBD").s("old date").i(3, 10).i(0))
            .area("RM_one_complex_record_area", linked("ATTRBF").d(1.5).s("old number").i(0))
            .area("RM_one_complex_record_area", linked("ATTRBI").s("old count").i(9).i(0))
            .area("RM_one_complex_record_area", linked("ATTRBN").s("old mark").i(0));
        made_part made(writer);

        // Some values change on the way. The date bytes 0xE4 and 7 give 0x07E4, the year 2020, and
        // the stored month 0 becomes 1. The stored boolean 3 becomes 1. The name "edge" is not
        // among the attributes.
        lines expected = {"-/material: steel",
                          "surface/finish: ",
                          "-/count: -5 ",
                          "sizes/size: 7 ",
                          "-/length: 2.500000 -1 0 - - -",
                          "-/checked: 2020 1 31 13 14 15 ",
                          "-/empty: ",
                          "-/done: 1 ",
                          "-/old text: x",
                          "-/old date: 3 10 ",
                          "-/old number: 1.500000 -1 0 - - -",
                          "-/old count: 9 ",
                          "-/old mark: "};
        lines found = attributes_of(made.first(UG_TYPE_LINE));
        // Both sides are sorted, so this test does not depend on the order in which the attributes
        // come.
        std::ranges::sort(expected);
        std::ranges::sort(found);
        EXPECT_EQ(found, expected);
    }
}

// Here an attribute holds just its value and points to a description for category and title, or
// points to a text elsewhere. One description is reached directly, the other through a reference
// that carries its tag.
TEST(attributes, take_titles_from_descriptions_and_texts_from_other_objects) {
    part_writer writer{.version = 30};
    store_writer& model = writer.store(1);
    model.files = {{"bracket.prt", "", 'R', {}}};
    // The category is stored before the title. The remaining fields are zero or empty and are
    // there to keep the record's length right.
    auto add_description = [&](std::string category, std::string title) -> record_writer& {
        return model.add("Attr::BoolDescription")
            .r(-1)
            .s(category)
            .s(title)
            .s("")
            .b(0, 0)
            .s("")
            .s("")
            .h(0)
            .s("")
            .b(0)
            .i(0, 0, 0, 0)
            .b(0);
    };
    // These references are used after further records have been added, so the store must not move
    // its records when it grows.
    record_writer& near = add_description("near", "by number");
    record_writer& far = add_description("far", "by tag");
    // The reference entity names its target by tag, so the attribute with the value "2" has to be
    // traced from there to the description "far".
    extra_object reference = model.add_reference(0, far.tag);
    record_writer& definition = model.add("ATTR_reference_definition").H().S().b(0).n("defined").b(0).i(0).b(0).i(0).b(0);
    record_writer& text = model.add("PMTEXT").H().S().D().h(0).s("12 mm").b(0).s("").i(0, 0);
    add_line(writer)
        .area("RM_one_link_record_area", record_writer().i(0x18016EE1).r(text))
        .area("RM_one_complex_record_area", linked("ATTRR").r(definition).i(0))
        .area("Attr::LWStringDAttribute", content().r(-1).s("nameless"))
        .area("Attr::LWStringDAttribute", content().r(reference).s("2"))
        .area("Attr::LWStringDAttribute", content().r(near).s("1"));
    made_part made(writer);
    // The order counts here: what was attached last is told first. The attribute whose description
    // is -1 has neither category nor title, hence "-/-", and the ATTRR record takes its title from
    // the definition and "12 mm" from the linked text.
    EXPECT_EQ(attributes_of(made.first(UG_TYPE_LINE)),
              lines({"near/by number: 1", "far/by tag: 2", "-/-: nameless", "-/defined: 12 mm"}));
}

// The text of 1 MiB is stored once but used by 100 attributes, so a small store would ask for
// about 100 MiB of copies. The whole call must fail then, without handing out a part of the list.
TEST(attributes, are_refused_when_they_repeat_an_endless_text) {
    part_writer writer{.version = 30};
    store_writer& model = writer.store(1);
    record_writer& definition = model.add("ATTR_reference_definition").H().S().b(0).n("defined").b(0).i(0).b(0).i(0).b(0);
    record_writer& text = model.add("PMTEXT").H().S().D().h(0).s(std::string(1 << 20, 'x')).b(0).s("").i(0, 0);
    record_writer& line = add_line(writer);
    for (int i = 0; i < 100; i++)
        line.area("RM_one_link_record_area", record_writer().i(0x18016EE1).r(text))
            .area("RM_one_complex_record_area", linked("ATTRR").r(definition).i(0));
    made_part made(writer);
    // Neither variable has a starting value, so the checks below hold only if the failing call
    // sets both.
    std::int32_t count;
    UG_OBJECT_ATTRIBUTE* attributes;
    EXPECT_EQ(made.first(UG_TYPE_LINE)->GetAttributes(UG_ATTRIBUTES_ALL, count, attributes), VORAN_READ_FAILED);
    EXPECT_EQ(count, 0);
    EXPECT_EQ(attributes, nullptr);
}

// The stored value is 250 each time. With part unit 1 it is converted: 250 / 25 = 10 by the factor
// in the version 24 record, and 250 / 25.4 = 9.842520 for unit code 3 in version 30. With part
// unit 2 it stays 250.
TEST(attributes, have_the_unit_that_the_user_chose) {
    const struct {
        int version, part_unit;
        const char* expected;
    } cases[] = {
        {24, 1, "-/length: 10.000000 0 0 in - inches"},
        {24, 2, "-/length: 250.000000 0 0 in - inches"},
        {30, 1, "-/length: 9.842520 0 3 in - -"},
        {30, 2, "-/length: 250.000000 0 3 in - -"},
    };
    for (const auto& c : cases) {
        part_writer writer{.version = c.version, .unit = c.part_unit};
        record_writer& unit = writer.store(1).add(c.version < 25 ? "UNIT_type" : "Part::Unit::Type");
        // The older record carries its own factor and texts, so "inches" can be told as
        // description. The newer one holds the code 3, from which the reader has to find "in" and
        // the factor itself.
        if (c.version < 25) unit.d(25, 0, 1, 0).s("inches").s("").s("").s("").s("").s("in").i(0).b(0);
        else unit.r(-1).c("").i(0).h(3).b(0);
        add_line(writer).area("Attr::LWDoubleTAttribute", content().s("length").d(250).r(unit));
        made_part made(writer);
        EXPECT_EQ(attributes_of(made.first(UG_TYPE_LINE)), lines{c.expected})
            << "version " << c.version << " unit " << c.part_unit;
    }
}

// The added term is taken off before the division: (1050 - 50) / 500 = 2. Dividing first would
// give a different number, so the order is fixed by this test.
TEST(attributes, convert_by_the_factors_of_a_custom_unit) {
    part_writer writer{.version = 36};
    store_writer& model = writer.store(1);
    // The numbers of the members are asked from the store, as the values below are found by them
    // and not by name.
    auto member = [&](std::string_view name) { return model.member_number("Part::Unit::Type", name); };
    record_writer& unit = model.add("Part::Unit::OldType").r(-1, -1);
    // The classes of the optional values come first, closed by an empty name. Their values follow
    // in the opposite order: the text, then the two doubles.
    unit.c("OM::OptDoubleValue").c("OM::OptDoubleValue").c("OM::OptUtf8StringValue").c("");
    unit.x(member("text_name")).s("cubit").x(member("mt_add_conv_factor")).d(50).x(member("mt_mult_conv_factor")).d(500);
    unit.i(0).h(100).b(0, 0, 0);
    add_line(writer).area("Attr::LWDoubleTAttribute", content().s("length").d(1050).r(unit));
    made_part made(writer);
    EXPECT_EQ(attributes_of(made.first(UG_TYPE_LINE)), lines({"-/length: 2.000000 0 100 cubit cubit -"}));
}

// One title, "material", is held by the line itself twice and once by an attribute marked as
// inherited. Asking by source must keep them apart.
TEST(attributes, come_from_a_source) {
    part_writer writer;
    // The mark is the bit 0x8000 in both widths. In the signed 16-bit field that bit pattern is
    // the number -0x8000.
    auto inherited = record_writer().until(31).h(-0x8000).since(32).i(0x8000).s("material").s("iron");
    add_line(writer)
        .name("edge")
        .attribute("material", "steel")
        .attribute("material", "brass")
        .area("Attr::LWStringTAttribute", inherited);
    made_part made(writer);
    UG_ENTITY* line = made.first(UG_TYPE_LINE);
    // The count 7 and the pointer to a local are traps: a failing call that left them alone would
    // make take_attributes read seven entries and free memory that is not on the heap.
    auto ask = [&](std::int32_t source, VORAN_ERROR expected) {
        std::int32_t count = 7;
        UG_OBJECT_ATTRIBUTE marker, *attributes = &marker;
        EXPECT_EQ(line->GetAttributes(source, count, attributes), expected) << "source " << source;
        return take_attributes(count, attributes);
    };
    // The later of two equal titles comes first, and neither is dropped.
    const lines own = {"-/material: brass", "-/material: steel"};
    EXPECT_EQ(ask(UG_ATTRIBUTES_OF_PART, VORAN_OK), lines{"-/material: iron"});
    // A source without attributes is an error of its own and not an empty success.
    EXPECT_EQ(ask(UG_ATTRIBUTES_OF_INSTANCE, VORAN_NO_ATTRIBUTES), lines());
    EXPECT_EQ(ask(UG_ATTRIBUTES_OF_REFERENCE_SET, VORAN_NO_ATTRIBUTES), lines());
    EXPECT_EQ(ask(UG_ATTRIBUTES_OWN, VORAN_OK), own);
    // "All" gives the line's own two and leaves out the inherited "iron", unlike GetAllAttributes
    // below.
    EXPECT_EQ(ask(UG_ATTRIBUTES_ALL, VORAN_OK), own);

    std::uint32_t count = 7;
    UG_OBJECT_ATTRIBUTE marker, *attributes = &marker;
    // The return value and the count differ: 4 takes in the name "edge", while the array holds the
    // 3 attributes brass, steel and iron.
    EXPECT_EQ(line->GetAllAttributes(count, attributes), 4u);  // with the name
    EXPECT_EQ(take_attributes(count, attributes).size(), 3u);

    // The line was fetched while the document was active. From here on the same pointer must give
    // errors, zero counts and null arrays.
    made.document.set_active(false);
    EXPECT_EQ(ask(UG_ATTRIBUTES_OWN, VORAN_DOCUMENT_NOT_ACTIVE), lines());
    attributes = &marker;
    EXPECT_EQ(line->GetAllAttributes(count, attributes), 0u);
    EXPECT_EQ(count, 0u);
    EXPECT_FALSE(attributes);
}

// Within replace the last of equal titles wins, so "b" becomes 2. Within add the first one wins
// and present titles stay, so b/4 and a/7 are dropped. Titles differ by case, a nameless attribute
// is left out, and the list is sorted by title: A, a, ab, b.
TEST(attributes, of_several_objects_are_merged_by_title) {
    auto attribute = [](const char* title, const char* text) {
        ug_attr a;
        a.title = title, a.text = text;
        return a;
    };
    const std::vector<ug_attr> own = {attribute("b", "1"), attribute("b", "2"), attribute("", "nameless")};
    const std::vector<ug_attr> others = {attribute("ab", "3"), attribute("b", "4"), attribute("A", "5"), attribute("a", "6"),
                                         attribute("a", "7")};
    attributes_by_title merged;
    merged.replace(own);
    merged.add(others);
    lines found;
    for (const ug_attr* a : merged.list()) found.push_back(a->title + *a->text);
    EXPECT_EQ(found, lines({"A5", "a6", "ab3", "b2"}));
}

}  // namespace
}  // namespace voran
