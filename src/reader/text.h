#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <string_view>

namespace voran {

// Inside the library all text is UTF-8. Stored text that is not comes from older releases and is taken as Latin-1.
std::string utf8(std::string_view stored);

// Wide text is the host's. What is no character in it becomes U+FFFD.
std::wstring wide(std::string_view text);
std::string narrow(std::wstring_view text);
inline std::string narrow(const wchar_t* text) { return text ? narrow(std::wstring_view(text)) : std::string(); }

// Part files hold paths of the machine that saved them, so both separators count. A folder ends with its separator.
constexpr std::string_view file_name(std::string_view path) { return path.substr(path.find_last_of("/\\") + 1); }
constexpr std::string_view folder(std::string_view path) { return path.substr(0, path.find_last_of("/\\") + 1); }

// In the alphabets of Europe, whatever the host's locale.
std::string lower_case(std::string_view text);
bool equal_ignoring_case(std::string_view a, std::string_view b);

// Gives `take` the names of a table's row, which may hold several.
template <class Take> void visit_names(std::string_view names, char separator, Take take) {
    while (!names.empty()) {
        std::string_view name = names.substr(0, names.find(separator));
        take(name);
        names.remove_prefix(std::min(name.size() + 1, names.size()));
    }
}

// The row of a table whose `kind` is the name, else the first one whose `kind` occurs in it; null for none.
template <class Row, std::size_t size> constexpr const Row* first_match(const Row (&table)[size], std::string_view name) {
    for (const Row& row : table) {
        if (name == row.kind) return &row;
    }
    for (const Row& row : table) {
        if (name.find(row.kind) != name.npos) return &row;
    }
    return nullptr;
}

}  // namespace voran
