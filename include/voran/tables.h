#pragma once

#include "voran/entity.h"

struct UG_LEADER_BLOCK;

// Tables and parts lists of drawings. What has no better name than a number is handed out as stored.

// How a table is broken into sections.
struct UG_TABLE_SECTION {
    std::int32_t value;
    double real_1;
    std::int32_t code_1;
    double real_2;
    std::int32_t code_2;  // the corner at which its origin lies: 1 top left, 4 bottom right
    std::int32_t style;   // 2 or 3
    double real_3;
};
static_assert(sizeof(UG_TABLE_SECTION) == 48);

struct UG_TABLE_LINE {
    std::int32_t color;  // number in the part's palette
    std::int32_t font;
    std::int32_t width;
};

// Lengths are in the unit of the part. Texts belong to the cell; null when none is stored.
struct UG_TABLE_CELL {
    const char* text;  // as the drawing shows it, with line breaks; images, symbols and names of sheet properties stay as codes
    std::int32_t kind;
    std::int32_t category;  // of the kind
    std::int32_t details[2];
    std::int32_t code;
    std::uint8_t flag_2;
    std::int32_t integer;
    std::int32_t text_font;
    double text_height;
    double text_aspect;                 // of its width to its height
    std::int32_t horizontal_alignment;  // 1 left, 2 middle, 3 right
    std::int32_t vertical_alignment;    // 1 top, 2 middle, 3 bottom
    double reals[2];
    std::uint8_t flag_1;
    std::uint8_t flag_5;
    double more_reals[2];
    std::uint8_t flag_3;
    std::int32_t text_color;
    std::int32_t text_width;
    UG_TABLE_LINE borders[2];
    std::int32_t byte_count;  // 0 to 8
    std::int32_t bytes[8];
    const char* fields[4];
    std::uint8_t flag_4;
};
static_assert(sizeof(UG_TABLE_CELL) == 216);

// A table, drawn in one or several sections. Its header rows are repeated in each section and counted by themselves; all other rows are
// counted through the whole table, or within a section where an operation takes one.
//
// Records and arrays are copies that the host frees. An index that is out of range gives VORAN_INVALID_PARAMETER or 0. A cell that a merged
// one covers has an empty text.
struct VORAN_API UG_TABNOT {
    // Null for a parts list, which gives its table by UG_PLIST::GetTable.
    static UG_TABNOT* cast(UG_ENTITY* entity);

    virtual std::int32_t GetSectionCount() = 0;
    virtual std::int32_t GetHeaderRowCount() = 0;
    virtual std::int32_t GetRowCount() = 0;
    virtual VORAN_ERROR GetSectionRowCount(std::int32_t section, std::int32_t& count) = 0;
    virtual std::int32_t GetColumnCount() = 0;
    virtual VORAN_ERROR GetSection(std::int32_t section, UG_TABLE_SECTION*& record) = 0;
    virtual VORAN_ERROR GetCell(std::int32_t row, std::int32_t column, bool is_header, UG_TABLE_CELL*& cell) = 0;
    virtual VORAN_ERROR GetSectionCell(std::int32_t section, std::int32_t row, std::int32_t column, UG_TABLE_CELL*& cell) = 0;
    virtual VORAN_ERROR GetHeaderCell(std::int32_t row, std::int32_t column, UG_TABLE_CELL*& cell) = 0;
    virtual double GetRowHeight(std::int32_t row, bool is_header) = 0;
    virtual VORAN_ERROR GetSectionRowHeight(std::int32_t section, std::int32_t row, double& height) = 0;
    virtual VORAN_ERROR GetHeaderRowHeight(std::int32_t row, double& height) = 0;
    virtual double GetColumnWidth(std::int32_t column) = 0;
    // Where the first section stands: the corner that its `code_2` tells. Left alone while the document is not active.
    virtual void GetOrigin(double origin[3]) = 0;
    virtual VORAN_ERROR GetSectionLeaders(std::int32_t section, std::int32_t& count, UG_LEADER_BLOCK*& leaders) = 0;
    virtual VORAN_ERROR GetSectionOrigin(std::int32_t section, double origin[3]) = 0;
    // The orientation of the table; null when none is stored.
    virtual UG_MATRIX* GetMatrix() = 0;
    // Is the table suppressed? VORAN_VERSION_NOT_APPLICABLE before NX 12.
    virtual VORAN_ERROR GetFlag(std::uint8_t& is_suppressed) = 0;
    // As UG_ANNOTATION has them.
    virtual const char* GetProductDefinitionName() = 0;
    virtual std::int32_t GetProductDefinitionIndex() = 0;

protected:
    ~UG_TABNOT() = default;
};

// How a parts list is made from the components of an assembly. Texts belong to the parts list.
struct UG_PLIST_SETTINGS {
    UG_TABLE_SECTION sections;
    std::int32_t code_3;
    std::int32_t code_4;
    std::uint8_t flag_0;
    const char* first_callout;  // as "1"
    std::int32_t integer;
    std::int32_t code_5;
    const char* key_column;  // the template of the column that orders the rows, "$~C" for the callout
    const char* text;
    const char* skipped_letters;  // in callouts, as "I,O,Q,S,X,Z"
    std::uint8_t flags[5];
};
static_assert(sizeof(UG_PLIST_SETTINGS) == 112);

struct UG_PLIST_FLAGS {
    std::uint8_t flags[3];
};

struct VORAN_API UG_PLIST {
    static UG_PLIST* cast(UG_ENTITY* entity);

    // Both records are copies that the host frees; null while the document is not active.
    virtual void GetSettings(UG_PLIST_SETTINGS*& settings) = 0;
    virtual UG_TABNOT* GetTable() = 0;
    virtual void GetFlags(UG_PLIST_FLAGS*& flags) = 0;

protected:
    ~UG_PLIST() = default;
};
