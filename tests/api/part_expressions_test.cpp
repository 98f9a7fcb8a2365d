/*
 * Checks how the text of an expression is cut into formula and comment, and how expressions
 * written into a made-up part come back as answers. add_expression writes the fields the kinds
 * have in common and returns the record, so that a test can append the value its class needs. The
 * records must be complete before made_part takes the writer.
 */
#include "geometry/made_part.h"
#include "part/expression.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// A comment starts at the first // outside quotes, and one space in front of it goes too: "1  //"
// leaves "1 ". An empty comment is not the same as none, hence the optional.
TEST(part_expressions, cuts_comments) {
    const struct {
        const char *text, *formula;
        std::optional<std::string> comment;
    } cases[] = {
        {"2*height", "2*height", {}},         {"2*height // of the frame", "2*height", " of the frame"},
        {"10//note", "10", "note"},           {"1  //", "1 ", ""},
        {"// unused", "", " unused"},         {"1/2 // a // b", "1/2", " a // b"},
        {"\"http://a\"", "\"http://a\"", {}}, {"\"http://a\" //b", "\"http://a\"", "b"},
    };
    for (const auto& c : cases) {
        formula_parts parts = split_formula(c.text);
        EXPECT_EQ(parts.formula, c.formula) << c.text;
        EXPECT_EQ(parts.comment, c.comment) << c.text;
    }
}

// What stands in front of the value; the value itself followed the first two words up to NX 3.
record_writer& add_expression(part_writer& part, std::string class_name, std::string name, std::string formula, double old = 0) {
    // until and since limit just the next call: old is written up to version 22, but name and
    // formula in every version.
    record_writer& e = part.store(4).add(class_name).h(0, 0).until(22).d(old).s(name).s(formula);
    e.since(26).r(-1).since(23).b(0).since(25).c("").since(23).i(0).since(31).i(0);
    if (part.version >= 23 && part.version < 35) e.b(0, 0);
    return e.since(35).i(0, 0).since(31).b(0);
}

// Two records are stored, but the one with an empty name must stay out, hence a count of 1.
TEST(part_expressions, lists_what_has_a_name_and_a_formula) {
    for (int version : {21, 24, 30, 36}) {
        part_writer writer{.version = version};
        for (const char* name : {"width", ""}) {
            record_writer& number = add_expression(writer, "EXP_expression", name, "2*height //note", 12.5);
            // Version 21 already has its 12.5 from the argument old; later versions get it here,
            // behind the common fields.
            if (version < 23) number.r(-1, -1).b(0).i(0).b(0, 0);
            else number.d(12.5).until(25).r(-1).r(-1);
        }
        made_part made(writer);
        UG_EXPRESSIONS* expressions = made.answers.GetExpressions();
        ASSERT_EQ(expressions->GetCount(), 1) << "version " << version;
        const UG_EXPRESSION* width = expressions->GetExpression(0);
        EXPECT_STREQ(width->name, "width");
        EXPECT_STREQ(width->formula, "2*height");
        EXPECT_STREQ(width->comment, "note");
        EXPECT_EQ(width->value.number, 12.5);
        EXPECT_EQ(expressions->GetExpression(1), nullptr);
        EXPECT_EQ(expressions->GetExpression(-1), nullptr);
        // The list fetched earlier can still be asked, but answers as if empty once the document
        // is inactive.
        made.document.set_active(false);
        EXPECT_EQ(expressions->GetCount(), 0);
        EXPECT_EQ(expressions->GetExpression(0), nullptr);
    }
}

TEST(part_expressions, answer_values_of_their_kind) {
    part_writer writer{.version = 34};
    add_expression(writer, "ExpKf::ExpPoint", "a", "Point(1,2,3)").d(1, 2, 3);
    add_expression(writer, "EXP_string", "b", "\"M8\"").s("M8");
    add_expression(writer, "ExpKf::ExpInteger", "c", "7").i(7);
    add_expression(writer, "ExpKf::ExpBoolean", "d", "true").b(1);
    add_expression(writer, "ExpKf::ExpVector", "e", "Vector(1,2,3)").d(1, 2, 3);
    made_part made(writer);
    UG_EXPRESSIONS* list = made.answers.GetExpressions();
    std::vector<std::string> names;
    for (std::int32_t i = 0; i < list->GetCount(); i++) names.emplace_back(list->GetExpression(i)->name);
    // The order goes by kind, not by storage: a was written first, but comes after the string, the
    // boolean and the integer.
    ASSERT_EQ(names, (std::vector<std::string>{"b", "d", "c", "a", "e"}));
    EXPECT_STREQ(list->GetExpression(0)->value.string, "M8");
    EXPECT_TRUE(list->GetExpression(1)->value.boolean);
    EXPECT_EQ(list->GetExpression(2)->value.integer, 7);
    EXPECT_EQ(list->GetExpression(3)->value.vector[2], 3);

    auto* point = made.part.read_objects<ug_expression>({"ExpKf::ExpPoint"}, store_kind::expressions)[0];
    vec3 values{9, 9, 9};
    // Asking for the wrong kind must fail and also clear the output, so the nines turn into zeros.
    EXPECT_EQ(point->GetVector(values.data()), VORAN_NOT_THIS_KIND);
    EXPECT_EQ(values, vec3{});
    EXPECT_EQ(point->GetPoint(values.data()), VORAN_OK);
    EXPECT_EQ(values, (vec3{1, 2, 3}));
    double number = 5;
    EXPECT_EQ(point->GetNumber(number), VORAN_NOT_THIS_KIND);
    EXPECT_EQ(number, 0);
}

}  // namespace
}  // namespace voran
