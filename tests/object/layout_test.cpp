/*
 * Checks how layout texts are parsed. A text is turned into steps, the steps are written back in a
 * plain notation by text_of, and that is compared, so versions, repetitions, nesting and variable
 * numbers all show.
 */
#include "object/layout.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The steps of a text with their versions and repetitions, the steps inside of them in brackets.
std::string text_of(const layout_step* from, const layout_step* to) {
    std::string text;
    // next() passes over whatever is nested in a step, so the nested steps are exactly those from
    // inside() to next(), and the recursion below uses that range.
    for (const layout_step* step = from; step != to; step = step->next()) {
        if (!text.empty()) text += ' ';
        // A step that holds for every version has the range 0 to 255 and is printed without it. An
        // open end is filled in: "29+" becomes "29-255" and "-25" becomes "0-25".
        if (step->first != 0 || step->last != 255) text += std::to_string(step->first) + "-" + std::to_string(step->last) + ":";
        if (step->repeat != 1) text += std::to_string(step->repeat);
        text += step->kind;
        if (step->kind == '@') text += std::to_string(step->first_release) + "-" + std::to_string(step->last_release);
        if (step->kind == ':' || step->kind == '@') text += step->word();
        if (step->size > 1) text += "{" + text_of(step->inside(), step->next()) + "}";
        if (step->variable >= 0) text += "=" + std::to_string(step->variable);
    }
    return text;
}

std::string parsed(std::string_view text) {
    auto steps = layout_parser<100>::parse(text, list_of<common_blocks>);
    return text_of(steps.begin(), steps.end());
}

// Variables are numbered by first appearance, and a repeated name gets its old number: in
// "-24:i'a' 25+:(h d'b' i'a')" a is 0 both times and b is 1.
TEST(layout, is_read_as_steps) {
    const struct {
        std::string_view text, steps;
    } cases[] = {
        {"", ""},
        {"H S D", "H S D"},
        {"3d'centre' 29+:h -25:i 26-28:b 18:q", "3d=0 29-255:h 0-25:i 26-28:b 18-18:q"},
        {"25+:2(r [3d]) {s'texts'}", "25-255:2({r [{3d}} {{s}"},
        {"-24:i'a' 25+:(h d'b' i'a')", "0-24:i=0 25-255:({h d=1 i=0}"},  // one variable, whichever version
        {"[i'a' [d'b']'c']'list' i'last'", "[{i=0 [{d=0}=1}=0 i=1"},     // a list has names of its own
        {"<Line: i | A::B ARC: >", "<{:Line{i} 0:A::B :ARC}"},
        {"<i'a' 18:b; _: d'b'>'c'", "<{({i=0 18-18:b} :_{d=1}}=0"},
        {"*<A: x 18:b>", "*{:A{x 18-18:b}}"},
        {"17:@-16:r'a' @!7.5.4.4 8.0:2b", "17-17:@0-16{r=0} @0-255!7.5.4.4 8.0{2b}"},
    };
    for (const auto& c : cases) EXPECT_EQ(parsed(c.text), c.steps) << c.text;
}

// The parser throws a plain text, so the expected type is const char* and not an exception class.
TEST(layout, is_refused_with_a_fault) {
    for (std::string_view text : {"3", "z", "[i", "i)", "(i]", "$nothing", "<>", "<i>", "<i; >", "<A: i", "18:"})
        EXPECT_THROW(parsed(text), const char*) << text;
}

}  // namespace
}  // namespace voran
