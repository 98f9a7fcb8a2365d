/*
 * Builds the record of a weld symbol from the attributes of its annotation. The constructor goes
 * through them once: titles lead each text to a field of the record or of its top or bottom side,
 * and tables turn words into codes. Real values and the reference text are gathered on the way,
 * and the text is split into lines only after the loop. The record borrows its texts from the
 * attributes and its lines from this object, so both must outlive it.
 */
#include "annotation/weld_symbol.h"

#include <algorithm>

namespace voran {
namespace {

// Most values are told apart by their first letter.
struct letter_code {
    std::string_view title;
    std::int32_t UG_WELD_RECORD::*field;
    // Letters and codes go in pairs by position: with "BT" and {3, 2}, B gives 3 and T gives 2.
    std::string_view letters;
    std::array<std::int32_t, 2> codes;
};
constexpr letter_code letter_codes[] = {
    {"ALL AROUND", &UG_WELD_RECORD::all_around, "NY", {0, 1}},
    {"FIELD FLAG", &UG_WELD_RECORD::field_flag, "NY", {0, 1}},
    {"CENTER", &UG_WELD_RECORD::center, "NY", {0, 1}},
    {"STAGGERED", &UG_WELD_RECORD::staggered, "NY", {0, 1}},
    {"IDENTIFICATION LINE", &UG_WELD_RECORD::identification_line, "BT", {3, 2}},
    {"EXTENSION TYPE", &UG_WELD_RECORD::extension_type, "BD", {2, 1}},
};

struct side_text {
    std::string_view title;
    const char* UG_WELD_SIDE::*field;
};
constexpr side_text side_texts[] = {
    {"ANGLE", &UG_WELD_SIDE::angle},
    {"SIZE", &UG_WELD_SIDE::size},
    {"PITCH", &UG_WELD_SIDE::pitch},
    {"NUMBER OF WELDS", &UG_WELD_SIDE::weld_count},
};

// Of several rows that fit the first one counts. A value fits when it is the same, or when it begins like a row that ends with a star.
struct value_code {
    std::string_view value;
    std::int32_t code;
};
constexpr value_code finishes[] = {{"C*", 1}, {"G*", 2}, {"H*", 3}, {"M*", 4}, {"N*", 0}, {"P*", 6}, {"R*", 5}};
constexpr value_code size_codes[] = {{"a*", 0}, {"c*", 1}, {"d*", 2}, {"s*", 3}, {"z*", 4}, {"p*", 5}};
// Whole words have to stand before the star row of their letter: with "B*" first, "Blended Toes"
// would give 6 instead of 4.
constexpr value_code contours[] = {
    {"Blended Toes", 4}, {"Backing Strip Permanent", 5}, {"B*", 6}, {"Convex", 1}, {"C*", 3}, {"F*", 2}, {"N*", 0}};
constexpr value_code symbols[] = {
    {"Bevel Groove", 5},
    {"Bevel Groove with Broad Root Face", 6},
    {"B*", 1},
    {"E*", 13},
    {"Flared V-Groove", 9},
    {"Flared Bevel Groove", 10},
    {"Fillet", 11},
    {"F*", 23},
    {"I*", 22},
    {"J*", 8},
    {"P*", 12},
    {"Spot", 14},
    {"Seam", 15},
    {"Stud", 19},
    {"Surfacing", 20},
    {"Surface Joint", 21},
    {"Square Butt", 2},
    {"Steep Flanked V-Groove", 16},
    {"Steep Flanked Bevel Groove", 17},
    {"U*", 7},
    {"V-Groove", 3},
    {"V*", 4},
};

// When no row fits, the code keeps the value it had, so the caller's default stays.
void choose(std::span<const value_code> rows, std::string_view value, std::int32_t& code) {
    for (const value_code& row : rows) {
        bool fits = row.value.ends_with('*') ? value.starts_with(row.value.substr(0, row.value.size() - 1)) : value == row.value;
        if (!fits) continue;
        code = row.code;
        return;
    }
}

// Below the line any kind of fillet counts as one, above it only the plain word.
void choose_symbol(std::string_view value, bool is_bottom, std::int32_t& code) {
    // The codes 1 and 23 are what "B*" and "F*" give, and the text decides further. "Backing Weld"
    // goes from 1 to 18; "Fillet Weld" goes from 23 to 11 below the line and stays 23 above it.
    choose(symbols, value, code);
    if (code == 1 && value.starts_with('B') && value.find("Backing") != value.npos) code = 18;
    if (code == 23 && value.starts_with('F') && is_bottom && value.find("Fillet") != value.npos) code = 11;
}

}  // namespace

weld_symbol::weld_symbol(std::span<const ug_attr> attributes) {
    // Since 0 is a real size code, that of "a*", -1 says that none was given.
    record.top.size_code = record.bottom.size_code = -1;
    record.identification_line = 1;
    // Kept until the loop is over, because the count may come before or after the reference text.
    std::int32_t line_count = 0;
    for (const ug_attr& attribute : attributes) {
        std::string_view title = title_of(attribute);
        if (attribute.kind == UG_ATTRIBUTE_STRING) take_text(title, attribute.text ? attribute.text->c_str() : nullptr);
        // Titles play no part for real values; their order among the attributes decides what
        // take_real makes of them.
        if (attribute.kind == UG_ATTRIBUTE_REAL) take_real(attribute.real);
        if (attribute.kind == UG_ATTRIBUTE_INTEGER && title == "NUMBER OF LINES OF REFERENCE TEXT")
            line_count = attribute.integers[0];
    }
    split_reference_text(line_count);
}

void weld_symbol::take_text(std::string_view title, const char* value) {
    // Only the pointer is kept, and it is null when the attribute has no text.
    if (title == "WELD STANDARD") record.standard = value;
    if (title == "REFERENCE TEXT") reference_text_ = value;
    std::string_view text = value ? value : "";
    // An empty text or an unlisted letter leaves the field as it was.
    for (const letter_code& row : letter_codes)
        if (title == row.title && !text.empty() && row.letters.find(text[0]) != row.letters.npos)
            record.*row.field = row.codes[row.letters.find(text[0])];

    bool is_bottom = title.ends_with(" FOR BOTTOM");
    if (!is_bottom && !title.ends_with(" FOR TOP")) return;
    UG_WELD_SIDE& side = is_bottom ? record.bottom : record.top;
    // Cuts off the side, so "SIZE FOR TOP" is looked up as "SIZE".
    title = title.substr(0, title.rfind(" FOR "));
    for (const side_text& row : side_texts)
        if (title == row.title) side.*row.field = value;
    if (title == "FINISH TYPE") choose(finishes, text, side.finish_type);
    if (title == "SIZE CODE") choose(size_codes, text, side.size_code);
    if (title == "CONTOUR TYPE") choose(contours, text, side.contour_type);
    if (title == "WELD SYMBOL TYPE") choose_symbol(text, is_bottom, side.symbol_type);
}

// The first value that is not 0, and the last one after it.
void weld_symbol::take_real(double value) {
    // Zeros before the first value are skipped: 0, 8, 4 gives a ratio of 2. A further 2 would make
    // it 4, a further 0 would make it 0.
    if (first_value_ == 0) first_value_ = value;
    else record.value_ratio = value == 0 ? 0 : first_value_ / value;
}

// The last line takes what is left. A text has no more lines than letters.
void weld_symbol::split_reference_text(std::int32_t count) {
    if (!reference_text_) return;
    std::string_view rest = reference_text_;
    // With a count of 2, "a\nb\nc" gives "a" and "b\nc". A count beyond the line breaks ends
    // early, and a count of 0 gives no lines.
    for (std::int32_t i = 1; i < count; i++) {
        std::size_t end = rest.find('\n');
        if (end == rest.npos) break;
        lines_.emplace_back(rest.substr(0, end));
        rest.remove_prefix(end + 1);
    }
    if (count > 0) lines_.emplace_back(rest);
    // The pointers are taken only when all lines are in place, as adding a line may move the
    // earlier ones.
    for (const std::string& line : lines_) line_texts_.push_back(line.c_str());
    record.reference_line_count = static_cast<std::int32_t>(line_texts_.size());
    record.reference_lines = line_texts_.data();
}

}  // namespace voran
