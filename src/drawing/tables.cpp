#include "drawing/tables.h"

#include "annotation/associations.h"
#include "drawing/drawing_blocks.h"
#include "geometry/geometry.h"
#include "object/host_memory.h"
#include "part/part.h"

#include <algorithm>

namespace voran {
namespace {

ref item(const std::vector<ref>& list, std::int64_t index) {
    if (index < 0 || static_cast<std::size_t>(index) >= list.size()) throw VORAN_INVALID_PARAMETER;
    return list[static_cast<std::size_t>(index)];
}

// The height of a row or the width of a column; 0 when the file lacks it.
double size_of(const ug_entity& table, ref line) {
    const auto* found = table.link<ug_table_line>(line);
    return found ? found->size : 0;
}

UG_TABLE_CELL* cell_of(const ug_entity& table, ref row, std::int32_t column) {
    const auto* line = table.link<ug_table_line>(row);
    auto place = static_cast<std::size_t>(column);
    const auto* cell = line && place < line->cells.size() ? table.link<ug_table_cell>(line->cells[place]) : nullptr;
    if (!cell) return nullptr;
    UG_TABLE_CELL copy = cell->for_host();
    return host_copy(std::span(&copy, 1));
}

}  // namespace

// --- tables

void ug_tabular_note::read(record& in) {
    in.read<"H S D [r]'sections' [r]'rows' [r]'columns' [r]'header rows' 21:b 29+:s 6f 2i 21+:2i 3b 29+:9b">(
        sections, rows, columns, header_rows);
    displayable = subtype == 1;
    subtype = 0;
}

void ug_pmi_table::read(record& in) {
    ug_tabular_note::read(in);
    subtype = 1;
}

// --- sections

// What stands in front of the rows is what all objects of a drawing begin with.
void ug_table_section::read(record& in) {
    in.read<
        "H S D 21+:h -25:[r] r'anchor' <_: 4t r> 2r 22+:r 26+:r 31+:r $breaks 34+:r'suppression' 2f 25+:4f 29+:f 20-21:r -24:i "
        "28+:i 26+:r 26-27:i -19:r 22+:r 22-25:r 25:i 33+:i 34+:i 25+:2b 26+:b 22+:b 34+:b 21+:2d 34+:d -20:([r]'rows' [r] [i]) 21-28:([r] [i] [r]'rows') 29+:([r]'rows' [r] [i] s) "
        "-20:f'real 1' 29+:f'real 1' f'real 2' f'real 3' 21-28:f'real 1' i'value' 30+:i b'code 1' b'code 2' b'style' 29+:b",
        drawing_blocks>(anchor, suppression, rows, values.real_1, values.real_2, values.real_3, values.value, values.code_1,
                        values.code_2, values.style);
    values.style = values.style != 0 ? 3 : 2;
}

void ug_table_section::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_entity_details::take_references(in, code, links);
    if (code == linked_matrix) matrix = links[0];
}

// --- what hosts ask a table

ug_table_section* ug_table::section(std::int32_t number) const { return link<ug_table_section>(item(sections, number)); }

std::int64_t ug_table::rows_in(const ug_table_section& section) const {
    return static_cast<std::int64_t>(section.rows.size()) - static_cast<std::int64_t>(header_rows.size());
}

ref ug_table::row_in_section(std::int32_t number, std::int32_t row) const {
    const ug_table_section* wanted = section(number);
    std::int64_t first = 0;
    for (std::int32_t i = 0; i < number; i++)
        if (const ug_table_section* before = section(i)) first += rows_in(*before);
    if (row < 0 || (wanted && row >= rows_in(*wanted))) throw VORAN_INVALID_PARAMETER;
    return item(rows, first + row);
}

VORAN_ERROR ug_table::GetSectionRowCount(std::int32_t number, std::int32_t& count) {
    count = 0;
    return guarded([&] {
        throw_error(check_document_active());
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
    ug_table_section* first = sections.empty() ? nullptr : section(0);
    return first ? first->GetViews(list) : ug_entity_details::GetViews(list);
}

void ug_table::GetOrigin(double origin[3]) {
    vec3 found{};
    if (check_document_active() != VORAN_OK || !origin) return;
    if (!sections.empty()) GetSectionOrigin(0, found.data());
    std::ranges::copy(found, origin);
}

VORAN_ERROR ug_table::GetSectionOrigin(std::int32_t number, double origin[3]) {
    if (!origin) return VORAN_INVALID_PARAMETER;
    std::fill_n(origin, 3, 0);
    return guarded([&] {
        throw_error(check_document_active());
        const ug_table_section* found = section(number);
        if (const auto* point = found ? found->link<ug_ann_point>(found->anchor) : nullptr)
            std::ranges::copy(point->position, origin);
    });
}

UG_MATRIX* ug_table::GetMatrix() {
    const ug_table_section* first = sections.empty() ? nullptr : section(0);
    return when_active<UG_MATRIX*>(first ? first->link<ug_matrix>(first->matrix) : nullptr);
}

VORAN_ERROR ug_table::GetFlag(std::uint8_t& is_suppressed) {
    is_suppressed = 0;
    return guarded([&] {
        throw_error(check_document_active());
        if (part->version() < 34) throw VORAN_VERSION_NOT_APPLICABLE;
        const ug_table_section* first = sections.empty() ? nullptr : section(0);
        const auto* status = first ? first->link<ug_suppression_status>(first->suppression) : nullptr;
        is_suppressed = status && status->is_suppressed;
    });
}

VORAN_ERROR ug_table::GetSectionLeaders(std::int32_t number, std::int32_t& count, UG_LEADER_BLOCK*& leaders) {
    count = 0;
    leaders = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        section(number);
    });
}

const char* ug_table::GetProductDefinitionName() { return nullptr; }
std::int32_t ug_table::GetProductDefinitionIndex() { return -1; }

}  // namespace voran

UG_TABNOT* UG_TABNOT::cast(UG_ENTITY* entity) {
    return entity && entity->GetType() == UG_TYPE_TABLE ? voran::cast_active<UG_TABNOT>(entity) : nullptr;
}
