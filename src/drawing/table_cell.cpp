/*
 * Reads a table cell into the UG_TABLE_CELL that hosts get, evening out differences between
 * versions of the format. read_cell() sets defaults, then reads the text and the look in the order
 * they are stored, and last derives the category from the kind. The strings stay in the
 * ug_table_cell, and the host's struct only points to them.
 */
#include "drawing/table_cell.h"

#include "annotation/readable_text.h"

#include <algorithm>

namespace voran {
namespace {

// The category of a cell, by its kind: up to 11 they are the same.
struct kind_category {
    std::int32_t kind, category;
};
constexpr kind_category categories[] = {{12, 13}, {13, 14}, {23, 15}, {24, 16}};
constexpr kind_category categories_since_nx10[] = {{25, 12}, {26, 17}, {27, 18}, {28, 19}};

// Kinds without a rule keep the category 1 from read_cell(). Before version 32 kind 16 becomes
// category 17 with the first detail 2, and kind 22 becomes category 18 with the second detail 2.
void categorize(UG_TABLE_CELL& cell, int version) {
    auto look_up = [&](std::span<const kind_category> rows) {
        auto row = std::ranges::find(rows, cell.kind, &kind_category::kind);
        if (row != rows.end()) cell.category = row->category;
    };
    if (cell.kind >= 1 && cell.kind <= 11) cell.category = cell.kind;
    look_up(categories);
    if (version >= 32) return look_up(categories_since_nx10);
    // Before NX 10 the kind also told the details.
    if (cell.kind >= 14 && cell.kind <= 20) cell.category = 17, cell.details[0] = cell.kind - 14;
    if (cell.kind == 21 || cell.kind == 22) cell.category = 18, cell.details[1] = cell.kind == 21 ? 0 : 2;
}

// Widths are stored one lower than elsewhere, and 3 stands for 0.
std::int32_t line_width(std::int32_t stored) { return stored < 3 ? stored + 1 : stored == 3 ? 0 : stored; }

}  // namespace

void ug_table_cell::read_cell(record& in) {
    // These go first because some versions store no details, and an unknown kind sets no category.
    cell_.kind = cell_.category = cell_.details[0] = cell_.details[1] = 1;
    cell_.text_aspect = cell_.horizontal_alignment = cell_.vertical_alignment = 1;
    in.read<"H S 20+:D 25+:h">();
    read_text(in);
    read_look(in);
    // Needs the kind that read_look() has just read, and may replace the default details.
    categorize(cell_, in.version);
}

// NX 3 did not store what the drawing shows.
void ug_table_cell::read_text(record& in) {
    parametric_text typed;
    std::vector<std::uint8_t> bytes;
    in.read<"$text'typed' -20:(2i 2s) 30+:d 33+:d 21+:[r]">(typed);
    if (in.version >= 21) text_ = in.read_optional_text();
    // Typed text steps in only when no shown text was stored. A shown text that is empty stays
    // empty.
    if (!text_ && !typed.text.empty()) text_ = typed.text;
    if (text_) text_ = readable_text(*text_, typed, *this), in.classes.charge(text_->size());
    // From version 29 on the last two strings are stored the other way round; the names in the
    // format bring them to the same fields.
    in.read<"[b]'bytes' s'field 1' s'field 2' -28:(s'field 3' s'field 4') 29+:(s'field 4' s'field 3')">(
        bytes, fields_[0], fields_[1], fields_[2], fields_[3]);
    // From here on the cell points into text_ and fields_, so neither may change afterwards. Empty
    // fields become null, but an empty text does not.
    cell_.text = text_ ? text_->c_str() : nullptr;
    // Bytes beyond the size of the host's array are dropped, and the count tells only what was
    // kept.
    cell_.byte_count = static_cast<std::int32_t>(std::min(bytes.size(), std::size(cell_.bytes)));
    std::copy_n(bytes.begin(), cell_.byte_count, cell_.bytes);
    for (std::size_t i = 0; i < fields_.size(); i++) cell_.fields[i] = fields_[i].empty() ? nullptr : fields_[i].c_str();
}

void ug_table_cell::read_look(record& in) {
    UG_TABLE_CELL& c = cell_;
    std::array<std::int32_t, 3> first, second;
    in.read<
        "-28:f'real 6' f'text height' f'text aspect' f'real 3' f'real 4' f'real 5' 29+:f'real 6' 3f "
        "i'text font' i'text colour' i'integer' 3i'border 1' 3i'border 2' 32+:(i'detail 1' i'detail 2') h'kind' "
        "29+:b'horizontal alignment' b'vertical alignment' b'text width' -28:b'horizontal alignment' b'code' "
        "2b 29+:b b'flag 1' -28:b'flag 2' b'flag 3' 29+:b'flag 2' 26+:b'flag 4' b'flag 5' 30+:b 35+:2b">(
        c.more_reals[1], c.text_height, c.text_aspect, c.reals[0], c.reals[1], c.more_reals[0], c.text_font, c.text_color,
        c.integer, first, second, c.details[0], c.details[1], c.kind, c.horizontal_alignment, c.vertical_alignment, c.text_width,
        c.code, c.flag_1, c.flag_2, c.flag_3, c.flag_4, c.flag_5);
    // Stored 0, 1 and 2 become 1, 2 and 3, while 4 and above stay as they are. The third number of
    // each border is a width, too, and goes the same way.
    c.text_width = line_width(c.text_width);
    c.borders[0] = {first[0], first[1], line_width(first[2])};
    c.borders[1] = {second[0], second[1], line_width(second[2])};
}

}  // namespace voran
