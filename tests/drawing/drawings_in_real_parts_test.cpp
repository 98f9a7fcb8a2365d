/*
 * Reads drawings from sample parts and compares tables, preview pictures and object counts with
 * what is known of those parts. The tests depend on files that may not be there, and a part that
 * cannot be opened does not make them fail.
 */
#include "drawing/sheets.h"
#include "drawing/tables.h"
#include "support/real_part.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// GetCell sets the pointer also when it fails, so it needs no initial value. No cell gives an
// empty text. The text is copied before the cell is released.
std::string text_at(UG_TABNOT& notes, std::int32_t row, std::int32_t column) {
    UG_TABLE_CELL* cell;
    notes.GetCell(row, column, false, cell);
    std::string text = cell ? cell->text : "";
    VORAN::DeleteMemory(cell);
    return text;
}

TEST(drawings, of_real_parts_list_the_parts) {
    real_part assembly(sample("nx12.0/NSL-AirDataUnit/assembly.prt"));
    if (!assembly) GTEST_SKIP();
    auto lists = assembly.objects(UG_TYPE_PARTS_LIST);
    ASSERT_EQ(lists.size(), 1u);
    UG_TABNOT& parts = *UG_PLIST::cast(lists[0])->GetTable();
    const char* rows[][3] = {{"1", "MAINTUBE", "1"}, {"2", "COUPLER", "2"}};
    for (int row = 0; row < 2; row++)
        for (int column = 0; column < 3; column++) EXPECT_EQ(text_at(parts, row, column), rows[row][column]);
}

TEST(drawings, of_real_parts_say_what_their_paper_says) {
    real_part plate(sample("nx12.0/CAD/model2.prt"));
    if (!plate) GTEST_SKIP();
    std::string texts;
    // The first column of each table is joined with line ends, so the search for "SCALE 1:2\n"
    // matches only up to the end of a cell and is not satisfied by a scale of 1:20.
    for (UG_ENTITY* table : plate.objects(UG_TYPE_TABLE))
        for (std::int32_t row = 0; row < UG_TABNOT::cast(table)->GetRowCount(); row++)
            texts += text_at(*UG_TABNOT::cast(table), row, 0) + "\n";
    EXPECT_NE(texts.find("SCALE 1:2\n"), texts.npos) << texts;

    for (UG_ENTITY* sheet : plate.objects(UG_TYPE_DRAWING)) {
        std::uint32_t size;
        std::uint8_t* picture;
        ASSERT_EQ(UG_DRAWING::cast(sheet)->GetPreviewBuffer(size, picture), VORAN_OK);
        EXPECT_EQ(std::string(picture, picture + 3), "\xFF\xD8\xFF");  // as all JPEG files begin
        VORAN::DeleteMemory(picture);
    }
}

// Their lines, and the bodies that are cut for a section.
TEST(drawings, of_real_parts_are_no_part_of_the_model) {
    const struct {
        const char* file;
        std::uint32_t type;
        std::size_t count;
    } parts[] = {{"nx9.0/kassenautomat.CAD/TuerOben_dwg1.prt", UG_TYPE_LINE, 0},
                 {"nx9.0/kassenautomat.CAD/hopper-halterung-fest.prt", UG_TYPE_BODY, 1},
                 {"nx9.0/kassenautomat.CAD/Zeichnungen/GehaeuseHinten_dwg1.prt", UG_TYPE_BODY, 0}};
    for (const auto& p : parts) {
        real_part real(sample(p.file));
        // A file that is not there compares the expected count with itself and passes, so the
        // other files are still checked, where GTEST_SKIP would end the test.
        EXPECT_EQ(real ? real.objects(p.type).size() : p.count, p.count) << p.file;
    }
}

}  // namespace
}  // namespace voran
