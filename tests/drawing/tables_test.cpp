/*
 * Checks tables on drawings: their cells by row and column, their sections, and what a single cell
 * shows. The struct made_table writes one table with all the records around it and keeps the
 * resulting part, so the tests that use it only ask questions. Header rows are counted apart from
 * the other rows, both in the table and in its sections. Cells, sections and leaders that a call
 * hands out belong to the caller and go back through VORAN::DeleteMemory.
 */
#include "drawing/tables.h"

#include "geometry/made_part.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Names in quotes are the fields that the tests fill; a field that is not given keeps what the
// layout writes for it. The order of the fields is the order in the record and must not change.
constexpr std::string_view row = "H S D [r]'cells' i f'height' f i 3i b 29+:5b", column = "H S D [r]'cells' i f'width' f 2i b";
constexpr std::string_view table =
    "H S D [r]'sections' [r]'rows' [r]'columns' [r]'header rows' 21:b 29+:s 6f 2i 21+:2i 3b 29+:9b";
// A cell has both what was typed and what is shown, and the last test of this file tells the two
// apart.
constexpr std::string_view cell =
    "H S 20+:D 25+:h $text'typed' -20:(2i 2s) 30+:d 33+:d 21+:([r] s'shown') [b]'bytes' 4s 9f i i i 3i'border' 3i 32+:2i h'kind' "
    "-28:4b 29+:4b 2b 29+:b 3b 29+:b 26+:b b 30+:b 35+:2b";
constexpr std::string_view section =
    "H S D 21+:h -25:[r] r'anchor' <_: 4t r> 2r 22+:r 26+:r'association' 31+:r 32+:2<_:> 34+:r'suppression' 2f 25+:4f 29+:f "
    "20-21:r -24:i 28+:i 26+:r 26-27:i -19:r 22+:r 22-25:r 25:i 33+:i 34+:i 25+:2b 26+:b 22+:b 34+:b 21+:2d 34+:d [r]'rows' [r] [i] s 3f'reals' i'value' "
    "30+:i 2b b'style' b";

// Takes over the cell and releases it. "none" stands for a null cell, so that it differs from a
// cell with an empty text.
std::string text_of(UG_TABLE_CELL* given) {
    std::string text = given ? given->text : "none";
    VORAN::DeleteMemory(given);
    return text;
}

// A header and three rows in two sections, and a section without any; the last row has only one cell.
struct made_table {
    made_table() {
        store_writer& model = writer.store(1);
        // Adds the cells before their row, as the row refers to them. The number of texts sets the
        // number of cells, so a row can be shorter than the table is wide.
        auto add_row = [&](double height, std::initializer_list<const char*> texts) -> record_writer& {
            std::vector<stored_value> cells;
            for (const char* text : texts) cells.push_back(model.add("TABNOT_cell").layout(cell, {{"shown", text}}));
            return model.add("TABNOT_row").layout(row, {{"cells", stored_value::list(cells)}, {"height", height}});
        };
        record_writer &header = add_row(9, {"No", "Name"}), &first = add_row(1, {"1", "bolt"}),
                      &second = add_row(2, {"2", "nut"}), &third = add_row(3, {"3"});
        record_writer& point = model.add("ASSOC_annotation_point").layout("2h 2r 3d'position' r", {{"position", {4, 5, 6}}});
        // The suppression status, and the chain from association over tie and reference to the
        // leader, hang on the first section only.
        record_writer& status = model.add("Annot::SuppressionStatus").layout("x b'suppressed'", {{"suppressed", 1}});
        record_writer& leader = model.add("Leader::Plain").layout("H S D r 4h 2b 3d 3r b", {});
        record_writer& reference = model.add("ANNOT_leader_ref").layout("r'leader' r", {{"leader", leader}});
        record_writer& tie = model.add("Annot::LeaderAssociativity").layout("O b r'reference'", {{"reference", reference}});
        record_writer& upper =
            model.add("TABNOT_section")
                .layout(section, {{"rows", {header, first, second}},
                                  {"anchor", point},
                                  {"association", model.add("Annot::Association").layout("[r]'items'", {{"items", tie}})},
                                  {"suppression", status},
                                  {"value", 2},
                                  {"style", 1}});
        // The header is named again in the second section, but must not count among its rows.
        record_writer& lower = model.add("TABNOT_section").layout(section, {{"rows", {header, third}}});
        record_writer& empty = model.add("TABNOT_section").layout(section, {});
        // Anchor and matrix belong to the first section, and the table takes its origin and
        // orientation from there.
        link_object(upper, 0x40010061, model.add("MATRIX").H().S().d(0, 1, 0, 0, 0, 1));
        stored_value columns = {model.add("TABNOT_col").layout(column, {{"width", 20.0}}),
                                model.add("TABNOT_col").layout(column, {})};
        // The rows of the table are listed without the header, which has a field of its own.
        model.add("TABNOT").layout(table, {{"subtype", 1},
                                           {"sections", {upper, lower, empty}},
                                           {"rows", {first, second, third}},
                                           {"columns", columns},
                                           {"header rows", header}});
        record_writer& bolts = model.add("SMSP_ATT_user_defined").name("Bolts").layout("H S [r] 2s [r] b s i", {});
        // The name of the product definition comes from the attribute "Bolts", and "shown by" ties
        // it to the table through its first section.
        model.add("SMSP_PD").layout("H S [r]'attributes' h r [r]'shown by' b i", {{"attributes", bolts}, {"shown by", upper}});
        // The part is made only when the records are complete, which is why it is an optional and
        // not a plain member.
        made.emplace(writer);
        UG_ITERATOR* list = nullptr;
        made->answers.GetObjects(UG_TYPE_TABLE, &list);
        EXPECT_EQ(list->GetCount(), 1);
        notes = UG_TABNOT::cast(list->GetItem(0));
    }
    part_writer writer;
    std::optional<made_part> made;
    // Points into the part held by made, so it is valid only as long as this struct.
    UG_TABNOT* notes;
};

TEST(tables, give_their_cells_by_row_and_column) {
    made_table made;
    UG_TABNOT& notes = *made.notes;
    EXPECT_EQ(notes.GetHeaderRowCount(), 1);
    EXPECT_EQ(notes.GetRowCount(), 3);
    EXPECT_EQ(notes.GetColumnCount(), 2);
    // Rows are numbered from 0 without the header, so row 1 is the one with height 2. Row 3 is
    // past the end and gives 0.
    EXPECT_EQ(notes.GetRowHeight(1, false), 2);
    EXPECT_EQ(notes.GetRowHeight(3, false), 0);
    EXPECT_EQ(notes.GetColumnWidth(0), 20);
    // The last row has one cell while the table has two columns: asking for {2, 1} succeeds with a
    // null cell. Column 2 lies outside the table and is an error.
    const struct {
        int row, column;
        VORAN_ERROR error;
        const char* text;
    } cases[] = {
        {0, 1, VORAN_OK, "bolt"},
        {2, 0, VORAN_OK, "3"},
        {2, 1, VORAN_OK, "none"},
        {3, 0, VORAN_INVALID_PARAMETER, "none"},
        {-1, 0, VORAN_INVALID_PARAMETER, "none"},
        {0, 2, VORAN_INVALID_PARAMETER, "none"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        // Left without a value on purpose: GetCell has to set it to null also when it fails, or
        // text_of would use a stray pointer.
        UG_TABLE_CELL* found;
        EXPECT_EQ(notes.GetCell(c.row, c.column, false, found), c.error);
        EXPECT_EQ(text_of(found), c.text);
    }
    UG_TABLE_CELL* found;
    EXPECT_EQ(notes.GetHeaderCell(0, 1, found), VORAN_OK);
    EXPECT_EQ(text_of(found), "Name");
    made.made->document.set_active(false);
    EXPECT_EQ(notes.GetHeaderCell(0, 1, found), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_EQ(found, nullptr);
}

TEST(tables, are_drawn_in_sections) {
    made_table made;
    UG_TABNOT& notes = *made.notes;
    ASSERT_EQ(notes.GetSectionCount(), 3);
    std::int32_t count;
    for (int number : {0, 1, 2}) {
        EXPECT_EQ(notes.GetSectionRowCount(number, count), VORAN_OK);
        // The sections have 2, 1 and 0 rows, as the header in the first two is left out.
        EXPECT_EQ(count, 2 - number);
    }
    // Rows start again at 0 in each section, so {1, 0} is the third row of the table, with height
    // 3. The first section refuses row 2, although it holds three records with its header.
    const struct {
        int section, row;
        VORAN_ERROR error;
        double height;
    } cases[] = {
        {0, 1, VORAN_OK, 2},
        {1, 0, VORAN_OK, 3},
        {0, 2, VORAN_INVALID_PARAMETER, 0},
        {1, -1, VORAN_INVALID_PARAMETER, 0},
        {2, 0, VORAN_INVALID_PARAMETER, 0},
        {3, 0, VORAN_INVALID_PARAMETER, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        double height;
        EXPECT_EQ(notes.GetSectionRowHeight(c.section, c.row, height), c.error);
        EXPECT_EQ(height, c.height);
    }
    UG_TABLE_SECTION* stored;
    ASSERT_EQ(notes.GetSection(0, stored), VORAN_OK);
    EXPECT_EQ(stored->value, 2);
    // The stored style is 1 and is given as 3, while the value 2 passes unchanged.
    EXPECT_EQ(stored->style, 3);
    VORAN::DeleteMemory(stored);
    vec3 origin{};
    notes.GetOrigin(origin.data());
    EXPECT_EQ(origin, vec3({4, 5, 6}));
    ASSERT_TRUE(notes.GetMatrix());
    // Starts as 5, which no flag would give, so that a call that leaves it alone is noticed.
    std::uint8_t is_suppressed = 5;
    EXPECT_EQ(notes.GetFlag(is_suppressed), VORAN_OK);
    EXPECT_EQ(is_suppressed, 1);
    EXPECT_STREQ(notes.GetProductDefinitionName(), "Bolts");
    for (int number : {0, 1}) {
        UG_LEADER_BLOCK* leaders;
        EXPECT_EQ(notes.GetSectionLeaders(number, count, leaders), VORAN_OK);
        // One leader in the first section, none in the second; the result is released in both
        // cases.
        EXPECT_EQ(count, 1 - number);
        VORAN::DeleteMemory(leaders);
    }
}

// NX 3 stored only what was typed.
TEST(table_cells, show_what_the_drawing_shows) {
    const struct {
        int version;
        const char* text;
    } cases[] = {{34, ""}, {20, "<W@$SH_PART_NAME>"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.version);
        part_writer writer{.version = c.version};
        // The typed text is a reference and the shown text is empty, so each version reveals which
        // of the two it uses.
        stored_value typed = stored_value::of({{"text", "<W@$SH_PART_NAME>"}});
        writer.store(1)
            .add("TABNOT_cell")
            .layout(
                cell,
                {{"typed", typed}, {"shown", ""}, {"bytes", {1, 2, 3, 4, 5, 6, 7, 8, 9}}, {"border", {7, 1, 3}}, {"kind", 13}});
        made_part made(writer);
        made.part.load_family(family::tables);
        auto cells = made.part.read_objects<ug_table_cell>({"TABNOT_cell"});
        ASSERT_EQ(cells.size(), 1u);
        UG_TABLE_CELL found = cells[0]->for_host();
        EXPECT_STREQ(found.text, c.text);
        // The stored kind 13 is given as category 14.
        EXPECT_EQ(found.category, 14);
        // Nine bytes are stored, but the count is 8. The border width 0 is also none of the three
        // stored numbers 7, 1 and 3; only the colour 7 is taken over as it is.
        EXPECT_EQ(found.byte_count, 8);
        EXPECT_EQ(found.borders[0].color, 7);
        EXPECT_EQ(found.borders[0].width, 0);
    }
}

}  // namespace
}  // namespace voran
