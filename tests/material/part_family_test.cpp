/*
 * Writes part families with their table, spreadsheet and columns, and checks the members, the
 * values from the template and the exported sheet. The records refer to each other, so made_family
 * builds them from the end: the last cell and the last row first, then open, which ties the first
 * row and the columns to the family and reads the part. The texts of rows, columns and attributes
 * belong to the test, which frees them with DeleteMemory.
 */
#include "assembly/made_assembly.h"
#include "made_material.h"
#include "platform/compound_document.h"

namespace voran {
namespace {

constexpr std::string_view family_table = "H S r'records' s b [s]'titles' [s] [i] 3b [r] 2b 2r 5b";

// Rows and the cells of a row are chains; a row may end early.
struct made_family {
    explicit made_family(int version = 34) : writer{.version = version} {}

    // Goes through the texts backwards, because a cell refers to the next one, which must exist
    // already. For M8x40 and 40, the cell 40 is written first with -1 as its end, then M8x40
    // pointing to it, and last ends up as the head of the chain. At least one text is needed, as
    // the head is dereferenced.
    record_writer& add_row(std::initializer_list<const char*> texts, const record_writer* next) {
        record_writer* last = nullptr;
        for (const char* text : reversed(std::vector(texts))) {
            record_writer& cell = model.add("TBL_string");
            last ? cell.r(*last) : cell.r(-1);
            last = &cell.r(-1).s(text);
        }
        record_writer& cells = model.add("TBL_list").r(*last, -1).i(texts.size());
        record_writer& row = model.add("TBL_record").h(0, 0);
        next ? row.r(*next) : row.r(-1);
        return row.r(-1, cells).i(0).h(0).b(0, 0);
    }
    record_writer& add_column(const char* title, int kind, stored_value object) {
        return model.add("FAM_attr_exp").layout("H S b 2i 32+:i r'object'", {{"subtype", kind}, {"object", object}}).name(title);
    }
    // The row count is stored as given and not taken from the chain, so a test can claim more rows
    // than it wrote. Columns are linked in the order of the vector, which is the order
    // GetAttribute counts in.
    UG_PART_FAMILY& open(const record_writer& first_row, int rows, std::vector<record_writer*> columns = {}) {
        record_writer& records = model.add("TBL_rec_list").r(first_row, -1).i(rows);
        record_writer& table =
            model.add("FAM_table")
                .layout(family_table, {{"subtype", 1}, {"records", records}, {"titles", {"OS_PART_NAME", "length"}}});
        record_writer& sheet = model.add("XS_spreadsheet_excel").layout("H S s'name' r", {{"name", "SHEET"}});
        record_writer& family = model.add("PART_family").layout("H S 3i 29+:i s'text'", {{"text", "C:\\members"}});
        record_writer links;
        links.i(0x18010001).b(1).i(columns.size());
        for (record_writer* column : columns) links.r(*column);
        family.area("RM_link_record_area", links);
        link_object(link_object(family, 0x18010002, table), 0x18010003, sheet);
        made.emplace(writer);
        made->shown(UG_TYPE_PART_FAMILY);
        return *UG_PART_FAMILY::cast(made->first(UG_TYPE_PART_FAMILY));
    }
    part_writer writer;
    store_writer& model = writer.store(1);
    std::optional<made_part> made;
};

// Frees the texts and the array while joining them. A failed call must set its count to 0, or the
// result would be more than the error number.
std::string take_texts(VORAN_ERROR error, std::int32_t count, char** texts) {
    std::string all = error == VORAN_OK ? "" : "error " + std::to_string(error);
    for (std::int32_t i = 0; i < count; i++) {
        all += std::string(texts[i]) + "|";
        VORAN::DeleteMemory(texts[i]);
    }
    VORAN::DeleteMemory(texts);
    return all;
}

TEST(part_families, give_their_members_by_row_and_column) {
    made_family screws;
    record_writer& second = screws.add_row({"M8x50"}, nullptr);
    // The table claims three rows and two titles, but the chain has two rows and the second has
    // one cell. What is missing reads as an empty text: row 1 is M8x50 and nothing, column 1 is 40
    // and twice nothing.
    UG_PART_FAMILY& family = screws.open(screws.add_row({"M8x40", "40"}, &second), 3);
    std::uint32_t count;
    family.GetRowCount(count);
    EXPECT_EQ(count, 3);
    family.GetColumnCount(count);
    EXPECT_EQ(count, 2);
    EXPECT_STREQ(family.GetFamilyString(), L"C:\\members");
    const struct {
        std::uint32_t index;
        const char *row, *column;
    } cases[] = {{0, "M8x40|40|", "M8x40|M8x50||"}, {1, "M8x50||", "40|||"}, {2, "||", "error 15"}, {3, "error 15", "error 15"}};
    for (const auto& c : cases) {
        std::int32_t found;
        char** texts;
        VORAN_ERROR error = family.GetRow(c.index, found, texts);
        EXPECT_EQ(take_texts(error, found, texts), c.row) << c.index;
        error = family.GetColumn(c.index, found, texts);
        EXPECT_EQ(take_texts(error, found, texts), c.column) << c.index;
    }
}

TEST(part_families, tell_what_the_template_has) {
    // For kind 9 the text is made from the expression's value, not from its formula: 3.0 becomes
    // 3, 7.85e-6 becomes 7.85e-06 and 2*p1 becomes 12. Kinds 10 and 12 give NO and YES although
    // both have the value 1, so here the kind decides. Kind 7 has a column but no value.
    const struct {
        int kind;
        const char* formula;
        double value;
        const char* text;  // null for none
    } cases[] = {
        {9, "2.5", 2.5, "2.5"}, {9, "3.0", 3, "3"}, {9, "7.85e-6", 7.85e-6, "7.85e-06"},
        {9, "2*p1", 12, "12"},  {10, "1", 1, "NO"}, {12, "1", 1, "YES"},
        {7, "1", 1, nullptr},
    };
    made_family screws;
    std::vector<record_writer*> columns;
    for (const auto& c : cases)
        columns.push_back(&screws.add_column("length", c.kind, add_expression(screws.writer, c.formula, c.value)));
    UG_PART_FAMILY& family = screws.open(screws.add_row({"M8"}, nullptr), 1, columns);
    for (const auto& c : cases) {
        UG_FAMILY_VALUE value;
        ASSERT_EQ(family.GetAttribute(static_cast<std::int32_t>(&c - cases), value), VORAN_OK);
        EXPECT_STREQ(value.value, c.text);
        EXPECT_STREQ(value.column, "length");
        EXPECT_EQ(value.object != nullptr, c.kind == 9);
        VORAN::DeleteMemory(value.value), VORAN::DeleteMemory(value.column);
    }
    UG_FAMILY_VALUE value;
    EXPECT_EQ(family.GetAttribute(-1, value), VORAN_INVALID_PARAMETER);
}

std::vector<std::byte> bytes_of(std::string_view text) {
    auto* first = reinterpret_cast<const std::byte*>(text.data());
    return {first, first + text.size()};
}

TEST(part_families, give_the_spreadsheet_that_is_stored) {
    // The content is written out as it is stored, except for a Workbook of version 30, which gets
    // a compound document around it.
    const struct {
        int version;
        const char* stream;  // null for none
        const char* content;
        VORAN_ERROR error;
        bool is_document;  // is there a file around the stream?
    } cases[] = {
        {34, "Package", "sheet", VORAN_OK, false},      {34, "Workbook", "sheet", VORAN_OK, false},
        {30, "Package", "sheet", VORAN_OK, false},      {30, "Workbook", "sheet", VORAN_OK, true},
        {30, nullptr, "", VORAN_NO_SPREADSHEET, false}, {34, "Package", "", VORAN_NO_SPREADSHEET, false},
    };
    std::string path = (std::filesystem::temp_directory_path() / ("voran_sheet_" + std::to_string(getpid()))).string();
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        made_family screws(c.version);
        // SHEET is the name that open gives the spreadsheet record, and the path of the stream has
        // to contain it.
        if (c.stream) screws.writer.streams["Spreadsheets/SHEET/" + std::string(c.stream)] = bytes_of(c.content);
        UG_PART_FAMILY& family = screws.open(screws.add_row({"M8"}, nullptr), 1);
        EXPECT_EQ(family.ExportSpreadsheet(wide(path).c_str()), c.error);
        EXPECT_EQ(std::filesystem::exists(path), c.error == VORAN_OK);
        if (c.error != VORAN_OK) continue;
        EXPECT_EQ(is_compound_document(file_source(path)), c.is_document);
        if (!c.is_document) {
            EXPECT_EQ(read_text_file(path), c.content);
        }
        // The next case may expect that no file exists, so this one has to go.
        std::filesystem::remove(path);
    }
}

}  // namespace
}  // namespace voran
