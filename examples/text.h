#pragma once

#include <voran/voran.h>

#include <filesystem>
#include <string>
#include <vector>

// Texts are UTF-8, but wide where they concern files.
std::wstring wide(const std::string& text);
std::string text_of(const char* text);
std::string text_of(const wchar_t* text);
// Paths for the standard library, which takes neither form everywhere
std::filesystem::path as_path(const std::string& text);
std::string text_of_path(const std::filesystem::path& path);
// Copies and frees a text that the host is said to free.
std::string take(char* text);

// 12.5, not 12.500000000000002, and 0 for what is left of a rounded sum
std::string text_of(double number);
// With no more than four decimals, as in a drawing
std::string rounded(double number);
std::string rounded(const double (&vector)[3]);
std::string text_of(const UG_DATE& date);

// Lengths are given in the unit of the part, except where an operation says metres.
struct length_unit {
    const char *name, *full_name;
    double per_metre;
};
length_unit unit_of(UG_PART& part);

// Lines whose cells stand below each other. The first form leaves out lines that have no second cell; the second has a heading
// above, and prints nothing when there are no lines.
using row = std::vector<std::string>;
using table = std::vector<row>;
void print(table lines);
void print(const row& heading, const table& lines);
