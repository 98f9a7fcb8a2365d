#pragma once

#include "voran/components.h"

// A template part and its members: a table with a row for each member, and a column for each value that sets them apart. Most
// columns are expressions of the template; the column "OS_PART_NAME" names the part file of the member.
//
// VORAN_INVALID_PARAMETER for an index that is out of range, VORAN_UNKNOWN_OBJECT when the part holds no table.
struct VORAN_API UG_PART_FAMILY {
    static UG_PART_FAMILY* cast(UG_ENTITY* entity);

    virtual void GetRowCount(std::uint32_t& count) = 0;
    virtual void GetColumnCount(std::uint32_t& count) = 0;
    // The name of a column, and the value that the template itself has there. The host frees both texts.
    virtual VORAN_ERROR GetAttribute(std::int32_t column, UG_FAMILY_VALUE& value) = 0;
    // Texts as they stand in the table; "" where nothing does. The host frees each of them, then the array.
    virtual VORAN_ERROR GetColumn(std::uint32_t column, std::int32_t& count, char**& texts) = 0;
    virtual VORAN_ERROR GetRow(std::uint32_t row, std::int32_t& count, char**& texts) = 0;
    // Writes the spreadsheet that the table was made with. VORAN_NO_SPREADSHEET when the part holds none.
    virtual VORAN_ERROR ExportSpreadsheet(const wchar_t* path) = 0;
    // The folder in which the members are saved. Belongs to the library.
    virtual const wchar_t* GetFamilyString() = 0;

protected:
    ~UG_PART_FAMILY() = default;
};
