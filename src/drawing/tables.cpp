/*
 * Reads tables and their sections, and answers what hosts ask about rows, columns, cells and
 * leaders. The table holds references in lists: item() checks an index, link() finds the line, and
 * the line leads to its cells. A section has its own numbering of rows, which row_in_section()
 * turns into that of the whole table. Bad indexes throw inside guarded(), which keeps exceptions
 * from the host. Origin, matrix, views and suppression come from the first section.
 */
#include "drawing/tables.h"

#include "annotation/annotation.h"
#include "annotation/leader_shape.h"
#include "object/host_memory.h"
#include "part/part.h"

#include <algorithm>

namespace voran {
namespace {

// Takes 64 bits so that a sum of rows can be passed without a cast that cuts it. The sign is
// tested first, as a negative number would become a huge one.
ref item(const std::vector<ref>& list, std::int64_t index) {
    if (index < 0 || static_cast<std::size_t>(index) >= list.size()) throw VORAN_INVALID_PARAMETER;
    return list[static_cast<std::size_t>(index)];
}

// The height of a row or the width of a column; 0 when the file lacks it.
double size_of(const ug_entity& table, ref line) {
    const auto* found = table.link<ug_table_line>(line);
    return found ? found->size : 0;
}

// A row or cell that the file lacks, or a row with too few cells, gives null and no error. Callers
// check the column against the table beforehand, so that a wrong column is told from a missing
// cell.
UG_TABLE_CELL* cell_of(const ug_entity& table, ref row, std::int32_t column) {
    const auto* line = table.link<ug_table_line>(row);
    auto place = static_cast<std::size_t>(column);
    const auto* cell = line && place < line->cells.size() ? table.link<ug_table_cell>(line->cells[place]) : nullptr;
    if (!cell) return nullptr;
    // Copies the struct but not its strings, which still belong to the stored cell.
    UG_TABLE_CELL copy = cell->for_host();
    return host_copy(std::span(&copy, 1));
}

}  // namespace

// --- tables

void ug_tabular_note::read(record& in) {
    in.read<"H S D [r]'sections' [r]'rows' [r]'columns' [r]'header rows' 21:b 29+:s 6f 2i 21+:2i 3b 29+:9b">(
        sections, rows, columns, header_rows);
    // The stored subtype tells only whether the table is displayable. It must be used before it is
    // cleared, because for hosts the subtype 1 marks a table of a product definition.
    displayable = subtype == 1;
    subtype = 0;
}

void ug_pmi_table::read(record& in) {
    // Has to run first, since it sets the subtype to 0.
    ug_tabular_note::read(in);
    subtype = 1;
}

// --- sections

void ug_table_section::read(record& in) {
    read_shown(in, 23);
    // The rows stand before the other lists up to version 20 and from 29 on, but behind them in
    // between.
    in.read<
        "21+:2d 34+:d -20:([r]'rows' [r] [i]) 21-28:([r] [i] [r]'rows') 29+:([r]'rows' [r] [i] s) "
        "-20:f'real 1' 29+:f'real 1' f'real 2' f'real 3' 21-28:f'real 1' i'value' 30+:i b'code 1' b'code 2' b'style' 29+:b">(
        rows, values.real_1, values.real_2, values.real_3, values.value, values.code_1, values.code_2, values.style);
    // Hosts get one of two styles: 3 for any stored value but 0, and 2 for 0.
    values.style = values.style != 0 ? 3 : 2;
}

// --- what hosts ask a table

ug_table_section* ug_table::section(std::int32_t number) const { return link<ug_table_section>(item(sections, number)); }

// An empty parts list lacks even the rows of its header.
std::int64_t ug_table::rows_in(const ug_table_section& section) const {
    // A section lists the header's rows as well, so 12 rows under a header of 2 count as 10.
    // Taking the smaller number keeps the unsigned difference from wrapping when a section has
    // fewer rows than the header.
    return static_cast<std::int64_t>(section.rows.size() - std::min(section.rows.size(), header_rows.size()));
}

// Adds up the rows of the sections before this one. With a header of 2 and a first section of 12
// rows, row 3 of section 1 is 10 + 3, so number 13 in `rows`. An earlier section that the file
// lacks counts as no rows.
ref ug_table::row_in_section(std::int32_t number, std::int32_t row) const {
    const ug_table_section* wanted = section(number);
    std::int64_t first = 0;
    for (std::int32_t i = 0; i < number; i++)
        if (const ug_table_section* before = section(i)) first += rows_in(*before);
    // Without this check a row past the end of its section would quietly give one of the next
    // section. If the section itself is lacking, only item() sets a limit.
    if (row < 0 || (wanted && row >= rows_in(*wanted))) throw VORAN_INVALID_PARAMETER;
    return item(rows, first + row);
}

VORAN_ERROR ug_table::GetSectionRowCount(std::int32_t number, std::int32_t& count) {
    count = 0;
    return guarded([&] {
        throw_error(check_document_active());
        // A section that exists by number but is lacking in the file leaves 0 and is no error.
        if (const ug_table_section* found = section(number)) count = static_cast<std::int32_t>(rows_in(*found));
    });
}

VORAN_ERROR ug_table::GetSection(std::int32_t number, UG_TABLE_SECTION*& copy) {
    copy = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        if (ug_table_section* found = section(number)) copy = host_copy(std::span(&found->values, 1));
    });
}

VORAN_ERROR ug_table::GetCell(std::int32_t row, std::int32_t column, bool is_header, UG_TABLE_CELL*& cell) {
    cell = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        // Called only for its check: it throws when the table has no such column.
        item(columns, column);
        cell = cell_of(*this, item(is_header ? header_rows : rows, row), column);
    });
}

VORAN_ERROR ug_table::GetSectionCell(std::int32_t number, std::int32_t row, std::int32_t column, UG_TABLE_CELL*& cell) {
    cell = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        item(columns, column);
        cell = cell_of(*this, row_in_section(number, row), column);
    });
}

VORAN_ERROR ug_table::GetHeaderCell(std::int32_t row, std::int32_t column, UG_TABLE_CELL*& cell) {
    return GetCell(row, column, true, cell);
}

double ug_table::GetRowHeight(std::int32_t row, bool is_header) {
    double height = 0;
    // The error is dropped here, as the method has no way to return it; a wrong row gives the
    // height 0.
    guarded([&] { height = size_of(*this, item(is_header ? header_rows : rows, row)); });
    return when_active(height);
}

VORAN_ERROR ug_table::GetSectionRowHeight(std::int32_t number, std::int32_t row, double& height) {
    height = 0;
    return guarded([&] {
        throw_error(check_document_active());
        height = size_of(*this, row_in_section(number, row));
    });
}

VORAN_ERROR ug_table::GetHeaderRowHeight(std::int32_t row, double& height) {
    height = 0;
    return guarded([&] {
        throw_error(check_document_active());
        height = size_of(*this, item(header_rows, row));
    });
}

double ug_table::GetColumnWidth(std::int32_t column) {
    double width = 0;
    guarded([&] { width = size_of(*this, item(columns, column)); });
    return when_active(width);
}

// --- what a table has from its sections

VORAN_ERROR ug_table::GetViews(UG_ITERATOR*& list) {
    ug_table_section* first = first_section();
    return first ? first->GetViews(list) : ug_entity_details::GetViews(list);
}

void ug_table::GetOrigin(double origin[3]) {
    // Stays zero when there is no section or its origin cannot be had. The host's array is written
    // only while the document is active.
    vec3 found{};
    if (check_document_active() != VORAN_OK || !origin) return;
    if (!sections.empty()) GetSectionOrigin(0, found.data());
    std::ranges::copy(found, origin);
}

VORAN_ERROR ug_table::GetSectionOrigin(std::int32_t number, double origin[3]) {
    if (!origin) return VORAN_INVALID_PARAMETER;
    // Comes after the test for null and before anything can fail, so that an error leaves zeros
    // and not old numbers.
    std::fill_n(origin, 3, 0);
    return guarded([&] {
        throw_error(check_document_active());
        const ug_table_section* found = section(number);
        if (const auto* point = found ? found->link<ug_ann_point>(found->common.shown.anchor) : nullptr)
            std::ranges::copy(point->position, origin);
    });
}

UG_MATRIX* ug_table::GetMatrix() {
    const ug_table_section* first = first_section();
    return when_active<UG_MATRIX*>(first ? first->link<ug_matrix>(first->matrix) : nullptr);
}

VORAN_ERROR ug_table::GetFlag(std::uint8_t& is_suppressed) {
    is_suppressed = 0;
    return guarded([&] {
        throw_error(check_document_active());
        // The version is checked before the section, so an older part gives this error even for a
        // table without sections.
        if (part->version() < 34) throw VORAN_VERSION_NOT_APPLICABLE;
        if (const ug_table_section* first = first_section()) first->give_suppression(is_suppressed);
    });
}

VORAN_ERROR ug_table::GetSectionLeaders(std::int32_t number, std::int32_t& count, UG_LEADER_BLOCK*& leaders) {
    count = 0;
    leaders = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        const ug_table_section* found = section(number);
        if (!found) return;
        std::vector<UG_LEADER_BLOCK> blocks;
        for (const ug_leader* leader : leaders_of(*found)) blocks.push_back(shape_of(*leader).block);
        leaders = host_copy(std::span(blocks));
        // Set last: if building the blocks or copying them throws, the host still has a count of 0
        // beside its null pointer.
        count = static_cast<std::int32_t>(blocks.size());
    });
}

// It names the table, or its first section.
product_definition_mark ug_table::definition() const {
    // The table's own mark wins when it is shown. If neither the table nor a first section has one
    // to show, the answer is still a mark, just not a shown one.
    product_definition_mark own = product_definition_of(*this);
    const ug_table_section* first = own.is_shown ? nullptr : first_section();
    return first ? product_definition_of(*first) : own;
}

const char* ug_table::GetProductDefinitionName() {
    const char* found = nullptr;
    guarded([&] { found = when_active(definition().name); });
    return found;
}

std::int32_t ug_table::GetProductDefinitionIndex() {
    // Stays -1 when looking up the definition throws.
    std::int32_t number = -1;
    guarded([&] { number = when_active(definition().number, -1); });
    return number;
}

}  // namespace voran

UG_TABNOT* UG_TABNOT::cast(UG_ENTITY* entity) {
    // The type is asked first because a parts list is a UG_TABNOT in code, too, and hands out that
    // side through GetTable(). Null gives null.
    return entity && entity->GetType() == UG_TYPE_TABLE ? voran::cast_active<UG_TABNOT>(entity) : nullptr;
}
