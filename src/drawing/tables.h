#pragma once

#include "annotation/drawn_object.h"
#include "annotation/product_definition.h"
#include "drawing/table_cell.h"

namespace voran {

// A row or a column, with a cell for each column or row; -1 where there is none.
struct ug_table_line : ug_entity_details {
    std::vector<ref> cells;
    double size = 0;  // the height of a row, the width of a column

protected:
    ug_table_line() { displayable = false; }
};

// Rows and columns of parts lists have more behind what all have.
template <fixed_text rest> struct ug_table_row_with final : ug_table_line {
    void read(record& in) override {
        in.read<"H S D [r]'cells' i f'height' f i 3i b 29+:5b">(cells, size);
        in.read<rest>();
    }
};
template <fixed_text rest> struct ug_table_column_with final : ug_table_line {
    void read(record& in) override {
        in.read<"H S D [r]'cells' i f'width' f 2i b">(cells, size);
        in.read<rest>();
    }
};

// A piece of a table on a drawing.
struct ug_table_section final : ug_drawn_object {
    ug_table_section() { displayable = false; }
    void read(record& in) override;

    std::vector<ref> rows;  // those of the header, too
    UG_TABLE_SECTION values{};
};

struct ug_table : ug_entity_details, UG_TABNOT {
    std::vector<ref> sections, rows, columns, header_rows;

    VORAN_ERROR GetViews(UG_ITERATOR*& list) override;

    std::int32_t GetSectionCount() override { return count(sections); }
    std::int32_t GetHeaderRowCount() override { return count(header_rows); }
    std::int32_t GetRowCount() override { return count(rows); }
    VORAN_ERROR GetSectionRowCount(std::int32_t section, std::int32_t& count) override;
    std::int32_t GetColumnCount() override { return count(columns); }
    VORAN_ERROR GetSection(std::int32_t section, UG_TABLE_SECTION*& record) override;
    VORAN_ERROR GetCell(std::int32_t row, std::int32_t column, bool is_header, UG_TABLE_CELL*& cell) override;
    VORAN_ERROR GetSectionCell(std::int32_t section, std::int32_t row, std::int32_t column, UG_TABLE_CELL*& cell) override;
    VORAN_ERROR GetHeaderCell(std::int32_t row, std::int32_t column, UG_TABLE_CELL*& cell) override;
    double GetRowHeight(std::int32_t row, bool is_header) override;
    VORAN_ERROR GetSectionRowHeight(std::int32_t section, std::int32_t row, double& height) override;
    VORAN_ERROR GetHeaderRowHeight(std::int32_t row, double& height) override;
    double GetColumnWidth(std::int32_t column) override;
    void GetOrigin(double origin[3]) override;
    VORAN_ERROR GetSectionLeaders(std::int32_t section, std::int32_t& count, UG_LEADER_BLOCK*& leaders) override;
    VORAN_ERROR GetSectionOrigin(std::int32_t section, double origin[3]) override;
    UG_MATRIX* GetMatrix() override;
    VORAN_ERROR GetFlag(std::uint8_t& is_suppressed) override;
    const char* GetProductDefinitionName() override;
    std::int32_t GetProductDefinitionIndex() override;

private:
    std::int32_t count(const std::vector<ref>& list) const { return when_active(static_cast<std::int32_t>(list.size())); }
    ug_table_section* section(std::int32_t number) const;  // throws when there is no such number; null when the file lacks it
    ug_table_section* first_section() const { return sections.empty() ? nullptr : section(0); }
    product_definition_mark definition() const;
    std::int64_t rows_in(const ug_table_section& section) const;
    ref row_in_section(std::int32_t section, std::int32_t row) const;
};

// Tables stand for themselves, or hold what a product definition says: the latter have the subtype 1.
struct ug_tabular_note : ug_table {
    void read(record& in) override;
};
struct ug_pmi_table final : ug_tabular_note {
    void read(record& in) override;
};

// A table whose rows are the components of an assembly.
struct ug_parts_list final : ug_table, UG_PLIST {
    void read(record& in) override;

    void GetSettings(UG_PLIST_SETTINGS*& settings) override;
    UG_TABNOT* GetTable() override { return when_active<UG_TABNOT*>(this); }
    void GetFlags(UG_PLIST_FLAGS*& flags) override;

private:
    void read_flags(record& in);

    UG_PLIST_SETTINGS settings_{};
    UG_PLIST_FLAGS flags_{};
    std::string first_callout_, key_column_, text_, skipped_letters_;
};

}  // namespace voran
