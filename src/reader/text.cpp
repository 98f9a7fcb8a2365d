#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

constexpr char32_t no_character = 0xFFFD;

constexpr bool is_surrogate(char32_t c) { return c >= 0xD800 && c < 0xE000; }

// Takes the first character off the text; false when it is not UTF-8.
bool take_character(std::string_view& text, char32_t& c) {
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};  // by the number of bytes that follow the first
    auto first = static_cast<unsigned char>(text[0]);
    std::size_t more = first < 0x80 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
    if ((first >= 0x80 && first < 0xC0) || first >= 0xF8 || more >= text.size()) return false;
    c = first & (0x7Fu >> more);
    for (char next : text.substr(1, more)) {
        if ((next & 0xC0) != 0x80) return false;
        c = c << 6 | (next & 0x3F);
    }
    text.remove_prefix(more + 1);
    return c >= least[more] && c <= 0x10FFFF && !is_surrogate(c);
}

// Calls `use` with each character of UTF-8 text; false when it is none.
template <class Use> bool for_each_character(std::string_view text, Use use) {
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
    text += static_cast<char>(first[more] | c >> 6 * more);
    while (more-- > 0) text += static_cast<char>(0x80 | (c >> 6 * more & 0x3F));
}

void append(std::wstring& text, char32_t c) {
    if (sizeof(wchar_t) == 2 && c > 0xFFFF) {
        text += static_cast<wchar_t>(0xD800 + ((c - 0x10000) >> 10));
        c = 0xDC00 | (c & 0x3FF);
    }
    text += static_cast<wchar_t>(c);
}

}  // namespace

std::string utf8(std::string_view stored) {
    if (is_ascii(stored) || for_each_character(stored, [](char32_t) {})) return std::string(stored);
    std::string text;
    for (unsigned char c : stored) append(text, c);
    return text;
}

std::wstring wide(std::string_view text) {
    std::wstring out;
    if (for_each_character(text, [&](char32_t c) { append(out, c); })) return out;
    return wide(utf8(text));
}

std::string narrow(std::wstring_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); i++) {
        auto c = static_cast<char32_t>(text[i]);
        char32_t next = i + 1 < text.size() ? static_cast<char32_t>(text[i + 1]) : 0;
        if (c >> 10 == 0xD800 >> 10 && next >> 10 == 0xDC00 >> 10) {
            c = 0x10000 + ((c & 0x3FF) << 10 | (next & 0x3FF));
            i++;
        }
        append(out, is_surrogate(c) || c > 0x10FFFF ? no_character : c);
    }
    return out;
}

bool equal_ignoring_case(std::string_view a, std::string_view b) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

}  // namespace voran
