/*
 * Converts text between stored bytes, UTF-8 and the host's wide characters, and compares it
 * without regard to case. One strict decoder, take_character, serves as both reader and validity
 * test: where it fails, utf8 and wide fall back to Latin-1. The two append functions are its
 * counterparts for output. Case is handled by a sorted table of ranges, independent of locale.
 */
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

constexpr char32_t no_character = 0xFFFD;

constexpr bool is_surrogate(char32_t c) { return c >= 0xD800 && c < 0xE000; }

// Takes the first character off the text; false when it is not UTF-8.
bool take_character(std::string_view& text, char32_t& c) {
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};  // by the number of bytes that follow the first
    // The text must not be empty. On failure it may or may not have been shortened, so callers
    // stop there.
    auto first = static_cast<unsigned char>(text[0]);
    std::size_t more = first < 0x80 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
    if ((first >= 0x80 && first < 0xC0) || first >= 0xF8 || more >= text.size()) return false;
    // The mask drops the length bits of the first byte. C3 A9 gives 3, then 3 << 6 | 0x29 = 0xE9,
    // which is é.
    c = first & (0x7Fu >> more);
    for (char next : text.substr(1, more)) {
        if ((next & 0xC0) != 0x80) return false;
        c = c << 6 | (next & 0x3F);
    }
    text.remove_prefix(more + 1);
    // Refuses characters written with more bytes than they need, such as C0 80 for 0, besides
    // surrogates and values beyond Unicode.
    return c >= least[more] && c <= 0x10FFFF && !is_surrogate(c);
}

// Calls `use` with each character of UTF-8 text; false when it is none.
template <class Use> bool for_each_character(std::string_view text, Use use) {
    // Characters before a bad one have already been passed to `use` when this returns false.
    for (char32_t c; !text.empty(); use(c)) {
        if (!take_character(text, c)) return false;
    }
    return true;
}

// Nearly all stored text is
bool is_ascii(std::string_view text) {
    unsigned char bits = 0;
    for (char c : text) bits |= static_cast<unsigned char>(c);
    return bits < 0x80;
}

void append(std::string& text, char32_t c) {
    constexpr char32_t first[] = {0, 0xC0, 0xE0, 0xF0};
    int more = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    // The first byte takes the top bits, and the loop adds six at a time. U+20AC has two more
    // bytes and becomes E2 82 AC.
    text += static_cast<char>(first[more] | c >> 6 * more);
    while (more-- > 0) text += static_cast<char>(0x80 | (c >> 6 * more & 0x3F));
}

void append(std::wstring& text, char32_t c) {
    if (sizeof(wchar_t) == 2 && c > 0xFFFF) {
        // U+1F600 becomes D83D DE00. The lower half needs no subtraction, since the low ten bits
        // of 0x10000 are zero.
        text += static_cast<wchar_t>(0xD800 + ((c - 0x10000) >> 10));
        c = 0xDC00 | (c & 0x3FF);
    }
    text += static_cast<wchar_t>(c);
}

// Capital letters from one to another, and the small letter of the first. Where both alternate, every second one is a capital.
struct capital_letters {
    char32_t first, last, small;
    unsigned step = 1;
};
// Rows have to stay in ascending order, because small_letter stops at the first row that begins
// after its character.
constexpr capital_letters capitals[] = {
    {U'A', U'Z', U'a'},    {U'À', U'Ö', U'à'},     {U'Ø', U'Þ', U'ø'}, {U'Ā', U'Į', U'ā', 2}, {U'Ĳ', U'Ķ', U'ĳ', 2},
    {U'Ĺ', U'Ň', U'ĺ', 2}, {U'Ŋ', U'Ŷ', U'ŋ', 2},  {U'Ÿ', U'Ÿ', U'ÿ'}, {U'Ź', U'Ž', U'ź', 2}, {U'Ǹ', U'Ȟ', U'ǹ', 2},
    {U'Ά', U'Ά', U'ά'},    {U'Έ', U'Ί', U'έ'},     {U'Ό', U'Ό', U'ό'}, {U'Ύ', U'Ώ', U'ύ'},    {U'Α', U'Ρ', U'α'},
    {U'Σ', U'Ϋ', U'σ'},    {U'Ѐ', U'Џ', U'ѐ'},     {U'А', U'Я', U'а'}, {U'Ѡ', U'Ҁ', U'ѡ', 2}, {U'Ҋ', U'Ҿ', U'ҋ', 2},
    {U'Ӂ', U'Ӎ', U'ӂ', 2}, {U'Ӑ', U'Ԯ', U'ӑ', 2}, {U'Ա', U'Ֆ', U'ա'}, {U'Ḁ', U'Ẕ', U'ḁ', 2}, {U'Ạ', U'Ỿ', U'ạ', 2}};

char32_t small_letter(char32_t c) {
    for (const capital_letters& row : capitals) {
        if (c < row.first) break;
        // In a row of step 2, Ă lies 2 after Ā and becomes ă, while ā lies 1 after it and is left
        // as it is.
        if (c <= row.last && (c - row.first) % row.step == 0) return c - row.first + row.small;
    }
    return c;
}

}  // namespace

std::string utf8(std::string_view stored) {
    if (is_ascii(stored) || for_each_character(stored, [](char32_t) {})) return std::string(stored);
    std::string text;
    // One invalid byte makes the whole text Latin-1: a lone E9 becomes C3 A9. The bytes must be
    // unsigned here, or those above 7F would turn negative and then into huge characters.
    for (unsigned char c : stored) append(text, c);
    return text;
}

std::wstring wide(std::string_view text) {
    std::wstring out;
    if (for_each_character(text, [&](char32_t c) { append(out, c); })) return out;
    // What was gathered so far is dropped. The second call gets valid UTF-8 and so does not come
    // here again.
    return wide(utf8(text));
}

std::string narrow(std::wstring_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); i++) {
        auto c = static_cast<char32_t>(text[i]);
        char32_t next = i + 1 < text.size() ? static_cast<char32_t>(text[i + 1]) : 0;
        // A high half followed by a low one is joined, and the second is skipped. A half that
        // stands alone becomes U+FFFD below.
        if (c >> 10 == 0xD800 >> 10 && next >> 10 == 0xDC00 >> 10) {
            c = 0x10000 + ((c & 0x3FF) << 10 | (next & 0x3FF));
            i++;
        }
        append(out, is_surrogate(c) || c > 0x10FFFF ? no_character : c);
    }
    return out;
}

std::string lower_case(std::string_view text) {
    std::string lower;
    for_each_character(text, [&](char32_t c) { append(lower, small_letter(c)); });
    return lower;
}

bool equal_ignoring_case(std::string_view a, std::string_view b) {
    if (a == b) return true;
    // ASCII text is compared in place, without building two lowered copies.
    if (!is_ascii(a) || !is_ascii(b)) return lower_case(a) == lower_case(b);
    auto is_equal = [](char x, char y) {
        return small_letter(static_cast<char32_t>(x)) == small_letter(static_cast<char32_t>(y));
    };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), is_equal);
}

}  // namespace voran
