/*
 * Checks the helpers for texts and paths: stored bytes become UTF-8, UTF-8 becomes wide text and
 * back, paths are split, and names are compared or searched. Input that is not valid must still
 * give a text, through Latin-1 for bytes and through U+FFFD for wide units.
 */
#include "reader/text.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

TEST(text, takes_what_is_not_utf8_as_latin1) {
    const struct {
        std::string_view stored, text;
    } cases[] = {
        {"", ""},
        {"Entire Part", "Entire Part"},
        {"\xC3\x81rea \xE6\x94\xAF \xF0\x9F\x98\x80", "Área 支 😀"},
        {"\xC1rea", "Área"},
        {"\xE9 1", "é 1"},
        {"Fl\xE4"
         "che \xC3\xA4",
         "Fläche Ã¤"},                                // all of it or nothing
        {"\xC3", "Ã"},                                // ends inside a character
        {"\xC0\xAF", "À¯"},                           // "/", written too long
        {"\xED\xA0\x80", "í\u00A0\u0080"},            // half a surrogate pair
        {"\xF4\x90\x80\x80", "ô\u0090\u0080\u0080"},  // beyond the last character
        {"\xFF", "ÿ"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(utf8(c.stored), c.text);
        // wide() takes stored bytes by the same rule, so it needs no call of utf8() before it.
        EXPECT_EQ(wide(c.stored), wide(c.text));
    }
}

TEST(text, has_one_wide_unit_for_each_character) {
    EXPECT_EQ(wide("支架 é 😀.prt"), L"支架 é 😀.prt");
    EXPECT_EQ(narrow(L"支架 é 😀.prt"), "支架 é 😀.prt");
    EXPECT_EQ(narrow(static_cast<const wchar_t*>(nullptr)), "");
}

// A pair is joined to one character. Half a pair, and each value beyond 0x10FFFF, becomes one
// U+FFFD, and the letters around it stay.
TEST(text, replaces_what_is_no_wide_character) {
    const struct {
        std::wstring text;
        std::string_view narrow;
    } cases[] = {
        {{wchar_t(0xD83D), wchar_t(0xDE00)}, "😀"},  // a host may pass surrogate pairs
        {{L'a', wchar_t(0xDE00), L'b'}, "a\uFFFDb"},
        {{L'a', wchar_t(0xD83D)}, "a\uFFFD"},
        {{wchar_t(0x110000), wchar_t(-1)}, "\uFFFD\uFFFD"},
    };
    for (const auto& c : cases) EXPECT_EQ(narrow(c.text), c.narrow);
}

// Both kinds of slash count on every system, and the last one of either kind splits. It stays with
// the folder, so folder and name together are the path again.
TEST(text, splits_paths_of_all_systems) {
    const struct {
        std::string_view folder, name;
    } cases[] = {
        {"", "a.prt"}, {"/", "a.prt"}, {"/home/x/", "a.prt"}, {"D:\\parts\\", "a.prt"}, {"D:\\parts/new/", "a.prt"}, {"x/", ""},
    };
    for (const auto& c : cases) {
        std::string path = std::string(c.folder) + std::string(c.name);
        EXPECT_EQ(folder(path), c.folder);
        EXPECT_EQ(file_name(path), c.name);
    }
}

TEST(text, ignores_the_case_of_letters) {
    EXPECT_TRUE(equal_ignoring_case("Part[1].PRT", "pART[1].prt"));
    EXPECT_FALSE(equal_ignoring_case("part", "part1"));
    // These differ by 0x20 like "A" and "a" but are no letters, and the same holds for the signs
    // of multiplication and division below.
    EXPECT_FALSE(equal_ignoring_case("[", "{"));
    EXPECT_TRUE(equal_ignoring_case("WÄLZLAGER Ž Ω Ж", "wälzlager ž ω ж"));
    EXPECT_FALSE(equal_ignoring_case("×", "÷"));
}

TEST(text, finds_the_first_row_that_occurs_in_a_name) {
    static constexpr struct {
        std::string_view kind;
        int number;
    } table[] = {{"WDouble", 1}, {"Double", 2}, {"W", 3}};
    // All three rows occur in this name. The order of the table decides, so longer kinds must
    // stand before those they contain.
    EXPECT_EQ(first_match(table, "Attr::LWDoubleCAttribute")->number, 1);
    EXPECT_EQ(first_match(table, "DoubleAttribute")->number, 2);
    EXPECT_EQ(first_match(table, "Attr::Null"), nullptr);
}

}  // namespace
}  // namespace voran
