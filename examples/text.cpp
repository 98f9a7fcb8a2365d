/*
 * Turns text, numbers, dates and paths into UTF-8 strings and back, and lines up tables of them on
 * the screen. Wide text is converted by the system on Windows and by the C library elsewhere,
 * where the current locale decides the encoding. Numbers end up in text_of, with rounded cutting
 * them to four decimals first. Both print functions hand their rows to print_aligned, which
 * measures every cell before it writes a line.
 */
#include "text.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cwchar>

#ifdef _WIN32
#include <windows.h>

std::wstring wide(const std::string& text) {
    // UTF-8 doesn't decode to more wide characters than it has bytes, so the byte count is room
    // enough. Invalid bytes make the count 0 and the result empty.
    std::wstring letters(text.size(), 0);
    int size = static_cast<int>(text.size());
    int count = MultiByteToWideChar(CP_UTF8, MB_ERR_INVALID_CHARS, text.c_str(), size, letters.data(), size);
    return letters.substr(0, static_cast<std::size_t>(count));
}

std::string text_of(const wchar_t* text) {
    // UTF-8 needs at most three bytes for a UTF-16 unit, plus one for the end. The length of -1
    // makes that end part of the count: "é" counts 3, of which 2 are kept.
    std::string bytes(3 * std::wcslen(text) + 1, 0);
    int count = WideCharToMultiByte(CP_UTF8, 0, text, -1, bytes.data(), static_cast<int>(bytes.size()), nullptr, nullptr);
    return bytes.substr(0, static_cast<std::size_t>(std::max(count - 1, 0)));
}
#else
std::wstring wide(const std::string& text) {
    std::wstring letters(text.size(), 0);
    std::size_t count = std::mbstowcs(letters.data(), text.c_str(), letters.size());
    // For bytes it can't read mbstowcs gives -1, which as a size_t equals npos; the result is then
    // empty.
    return letters.substr(0, count == std::string::npos ? 0 : count);
}

std::string text_of(const wchar_t* text) {
    std::string bytes(4 * std::wcslen(text), 0);
    std::size_t count = std::wcstombs(bytes.data(), text, bytes.size());
    return bytes.substr(0, count == std::string::npos ? 0 : count);
}
#endif

std::string text_of(const char* text) { return text ? text : ""; }

std::filesystem::path as_path(const std::string& text) { return std::u8string(text.begin(), text.end()); }
std::string text_of_path(const std::filesystem::path& path) {
    std::u8string text = path.u8string();
    return {text.begin(), text.end()};
}

// Takes over the text: it is copied before it is freed, and the caller must not use the pointer
// afterwards.
std::string take(char* text) {
    std::string copy = text_of(text);
    VORAN::DeleteMemory(text);
    return copy;
}

std::string text_of(double number) {
    char text[40];
    double size = std::abs(number);
    // "%.7g" would write 12345678 as 1.234568e+07, so large numbers get "%.0f". Tiny ones become
    // 0, and so does the -0 that rounded makes of -0.00001.
    std::snprintf(text, sizeof text, size >= 1e7 && size < 1e15 ? "%.0f" : "%.7g", size < 1e-12 ? 0 : number);
    return text;
}

std::string rounded(double number) { return text_of(std::round(number * 10000) / 10000); }
std::string rounded(const double (&vector)[3]) {
    return rounded(vector[0]) + ", " + rounded(vector[1]) + ", " + rounded(vector[2]);
}

std::string text_of(const UG_DATE& d) {
    char text[40];
    std::snprintf(text, sizeof text, "%04u-%02u-%02u %02u:%02u", d.year, d.month, d.day, d.hour, d.minute);
    return text;
}

length_unit unit_of(UG_PART& part) {
    auto* properties = part.GetDisplayProperties();  // null for a part that can't be loaded
    return properties && properties->GetPartUnits() == 1 ? length_unit{"in", "inches", 1 / 0.0254}
                                                         : length_unit{"mm", "millimetres", 1000};
}

namespace {

// On the screen, where the letters of eastern Asia are twice as wide as others
std::size_t width_of(const std::string& text) {
    std::size_t width = 0;
    // Surrogate halves count as one each, so a pair on Windows makes two.
    for (wchar_t letter : wide(text)) width += letter >= 0x2E80 && (letter < 0xD800 || letter >= 0xF900) ? 2 : 1;
    return width;
}

void print_aligned(table lines) {
    constexpr std::size_t widest = 45;  // longer cells move what follows them
    std::vector<std::size_t> widths;
    for (row& line : lines) {
        widths.resize(std::max(widths.size(), line.size()));
        for (std::size_t i = 0; i < line.size(); i++) {
            for (char& c : line[i])
                if ((c & 0xE0) == 0) c = ' ';  // a line end, for example
            widths[i] = std::max(widths[i], std::min(width_of(line[i]), widest));
        }
    }
    for (const row& line : lines) {
        std::string text;
        // In a column 10 wide, a cell of 4 gets 6 + 2 spaces. The inner min keeps the unsigned
        // difference from wrapping when a cell is wider than its column; such a cell gets just the
        // 2.
        for (std::size_t i = 0; i < line.size(); i++)
            text += line[i] + std::string(widths[i] - std::min(widths[i], width_of(line[i])) + 2, ' ');
        std::puts(text.substr(0, text.find_last_not_of(' ') + 1).c_str());
    }
}

}  // namespace

void print(table lines) {
    // The second cell is read unasked, so each row handed to this print needs at least two.
    lines.erase(std::remove_if(lines.begin(), lines.end(), [](const row& line) { return line[1].empty(); }), lines.end());
    print_aligned(lines);
}

void print(const row& heading, const table& lines) {
    if (lines.empty()) return;
    table all = {heading};
    for (const row& line : lines) all.emplace_back(line)[0].insert(0, "  ");
    std::puts("");
    print_aligned(all);
}
