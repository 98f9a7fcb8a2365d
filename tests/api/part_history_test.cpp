/*
 * Checks the save history of a part and the file properties drawn from it. The fixture writes
 * three saves, reads them back as a part and keeps pointers to both answers. Its last entry, a
 * rename, is listed as a record but passed over when the last save is asked for. Further tests
 * cover releases that disagree with the format and a part with no saves at all.
 */
#include "geometry/made_part.h"
#include "support/system.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// This is 23:00 UTC on 1 March, so it is midnight only at UTC+1; in another zone the expected days
// and times would shift.
constexpr std::int32_t second_of_march_2020 = 1583103600;  // in central Europe

struct part_history : testing::Test {
    // The comma expression just runs the call. Members are initialised in order of declaration, so
    // this one and writer must stay above made.
    int zone = (use_time_of_central_europe(), 0);  // before the part is read
    // The last save only renamed the file.
    part_writer writer{.version = 30,
                       .saves = {{second_of_march_2020 - 86400, "NX 8.0.0.25", "Ada", 15},
                                 {second_of_march_2020 + 3723, "NX 8.5.1.3NX 8.5.1.3", "Carl", 19},
                                 {0, "Part renamed from \"C:\\NX 9.0\\a.prt\"", "Eve", 99}}};
    made_part made{writer};
    UG_SAVE_HISTORY* history = made.answers.GetSaveHistory();
    UG_FILE_PROPERTIES* file = made.answers.GetFileProperties();
};

// The added 3723 seconds are 1 h, 2 min and 3 s, hence 01:02:03. The entry with time 0 gets a
// fixed text and the day of the save before it.
TEST_F(part_history, lists_saves) {
    const struct {
        const char *time, *user, *platform;
        int day;
    } saves[] = {{"00:00:00 - 03/01/20", "Ada", "NT Intel", 1},
                 {"01:02:03 - 03/02/20", "Carl", "Linux x64", 2},
                 {"<Same as prevoius>", "Eve", "Unknown", 2}};
    ASSERT_EQ(history->GetRecordCount(), 3);
    for (std::int32_t i = 0; i < 3; i++) {
        UG_SAVE_RECORD record;
        history->GetRecord(i, &record);
        EXPECT_STREQ(record.time, saves[i].time);
        EXPECT_STREQ(record.user, saves[i].user);
        EXPECT_STREQ(record.platform, saves[i].platform);
        EXPECT_EQ(record.date.day, saves[i].day);
        // The texts of a record belong to the caller, who has to free them.
        for (char* text : {record.time, record.platform, record.user, record.release}) VORAN::DeleteMemory(text);
    }
    for (std::int32_t outside : {-1, 3}) {
        // The version starts at 1 to show that an index out of range resets the record.
        UG_SAVE_RECORD record{1, nullptr, nullptr, nullptr, nullptr, {}};
        history->GetRecord(outside, &record);
        EXPECT_EQ(record.version, 0);
        EXPECT_EQ(record.time, nullptr);
    }
}

TEST_F(part_history, compares_dates_with_the_last_save) {
    // Whole days are compared: a save at 01:02:03 on 2 March is not after 20200302.
    EXPECT_TRUE(history->IsSavedAfterDate(20200301));
    EXPECT_FALSE(history->IsSavedAfterDate(20200302));
    UG_DATE last;
    file->GetLastSaveDate(&last);
    // An equal time does not count as after; one second less does.
    EXPECT_FALSE(history->IsSavedAfter(&last));
    last.second--;
    EXPECT_TRUE(history->IsSavedAfter(&last));
}

// The release stands twice in the stored text and must come out once. Creation is taken from the
// first save, modification from the second.
TEST_F(part_history, tells_who_saved_the_file) {
    EXPECT_STREQ(file->GetSavedRelease(), L"NX 8.5.1.3");
    EXPECT_STREQ(file->GetLastEntryText(), L"Carl");
    EXPECT_STREQ(file->GetCreationDateText(), L"03/01/20");
    EXPECT_STREQ(file->GetModificationTimeText(), L"01:02:03");
}

// Programs that convert parts leave releases that are none of the format.
TEST(part_releases, fit_the_format) {
    // Version 30 belongs to NX 8.5, so the text NX 8.0 gives way to it. Where the number fits the
    // format it is kept, and another product name in front of it becomes NX.
    const struct {
        int version;
        const char* text;
        const wchar_t* release;
    } cases[] = {{30, "NX 8.0.0.25", L"NX 8.5"},
                 {34, "NX 12.0.2.9", L"NX 12.0.2.9"},
                 {34, "Mechatronics Concept Designer 12.0.0.27", L"NX 12.0.0.27"},
                 {36, "NX 1884.2302", L"NX 1884.2302"}};
    for (const auto& c : cases) {
        part_writer writer{.version = c.version, .saves = {{second_of_march_2020, c.text, "Ada"}}};
        made_part made(writer);
        EXPECT_STREQ(made.answers.GetFileProperties()->GetSavedRelease(), c.release);
    }
}

TEST(part_without_history, has_no_dates) {
    part_writer writer{.version = 30};
    made_part made(writer);
    EXPECT_EQ(made.answers.GetSaveHistory()->GetRecordCount(), 0);
    // With no save to compare, even date 0 gives false, and the release comes from the version of
    // the format.
    EXPECT_FALSE(made.answers.GetSaveHistory()->IsSavedAfterDate(0));
    EXPECT_STREQ(made.answers.GetFileProperties()->GetModificationDateText(), L"");
    EXPECT_STREQ(made.answers.GetFileProperties()->GetSavedRelease(), L"NX 8.5");
}

}  // namespace
}  // namespace voran
