#pragma once

#include "material/material_blocks.h"
#include "object/entity_details.h"
#include "voran/part_family.h"

namespace voran {

// A column of the table of a part family. The subtype tells what its values are.
struct ug_family_attribute final : ug_entity_details {
    ref object;
    void read(record& in) override { in.read<"H S b 2i 32+:i r'object'">(object); }

    ug_entity* linked_object() const;
    // What the template itself has; nothing without an object.
    std::optional<std::string> value() const;
    UG_FAMILY_VALUE for_host() const;
};

// Rows, and the cells of a row, are chains.
struct ug_table_chain final : ug_entity {
    ref first;
    std::int32_t count = 0;
    void read(record& in) override { in.read<"r'first' r i'count'">(first, count); }
};
struct ug_table_record final : ug_entity {
    ref next, cells;
    void read(record& in) override { in.read<"2h r'next' r r'cells' i h 2b">(next, cells); }
};
struct ug_table_string final : ug_entity {
    ref next;
    std::string text;
    void read(record& in) override { in.read<"r'next' r s'text'">(next, text); }
};

struct ug_family_table : ug_entity_details {
    using row = std::vector<const ug_table_string*>;

    std::size_t column_count() const { return titles.size(); }
    // Made once. A row may have fewer cells than there are columns.
    const std::vector<row>& rows();

protected:
    ref records;
    std::vector<std::string> titles;

private:
    row cells_of(const ug_table_record& record, std::size_t& left) const;

    std::optional<std::vector<row>> rows_;
};
template <fixed_text rest> struct ug_family_table_with final : ug_family_table {
    void read(record& in) override {
        in.read<"H S r'records' s b [s]'titles' [s] [i] 3b [r]">(records, titles);
        in.read<rest>();
    }
};

// The name is that of a folder among the file's own streams.
struct ug_spreadsheet final : ug_entity_details {
    std::string sheet;
    void read(record& in) override { in.read<"H S s'name' r">(sheet); }
    // Throws VORAN_NO_SPREADSHEET when the file holds none, or not all of it.
    std::vector<std::byte> workbook() const;
};

struct ug_part_family final : ug_entity_details, UG_PART_FAMILY {
    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;

    void GetRowCount(std::uint32_t& count) override;
    void GetColumnCount(std::uint32_t& count) override;
    VORAN_ERROR GetAttribute(std::int32_t column, UG_FAMILY_VALUE& value) override;
    VORAN_ERROR GetColumn(std::uint32_t column, std::int32_t& count, char**& texts) override;
    VORAN_ERROR GetRow(std::uint32_t row, std::int32_t& count, char**& texts) override;
    VORAN_ERROR ExportSpreadsheet(const wchar_t* path) override;
    const wchar_t* GetFamilyString() override { return when_active(text_.empty() ? nullptr : text_.c_str()); }

private:
    template <class T> std::vector<T*> linked() const;  // of those that the header names
    ug_family_table& table() const;                     // throws when there is none

    std::vector<ref> links_;
    std::wstring text_;
};

}  // namespace voran
