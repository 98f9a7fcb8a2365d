/*
 * Reads, writes and lists files with nothing from a particular platform, so file and memory
 * sources are put through the same checks by way of their common base. Failures are compared by
 * their error code where the reason matters. The folder of the fixture starts empty, so a listing
 * of it shows exactly what a test has left there.
 */
#include "file_test.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

TEST_F(file_test, reads_any_range_of_a_source) {
    write_file(path("a"), as_bytes("0123456789"));
    file_source file(path("a"));
    memory_source memory(as_bytes("0123456789"));
    for (const byte_source* source : {static_cast<const byte_source*>(&file), static_cast<const byte_source*>(&memory)}) {
        EXPECT_EQ(source->size(), 10u);
        std::vector<std::byte> bytes(4);
        source->read(6, bytes);
        EXPECT_EQ(bytes, as_bytes("6789"));
        // Reading nothing right at the end is allowed. Four bytes from 7 would end at 11, one past
        // the end, and from UINT64_MAX the sum would wrap to 3 and seem to fit.
        source->read(10, {});
        EXPECT_THROW(source->read(7, bytes), VORAN_ERROR);
        EXPECT_THROW(source->read(UINT64_MAX, bytes), VORAN_ERROR);
    }
}

TEST_F(file_test, does_not_read_what_a_shrunken_file_has_lost) {
    write_file(path("a"), std::vector<std::byte>(100000));
    file_source file(path("a"));
    fs::resize_file(path("a"), 10);
    // Twenty bytes fit the 100000 that the file had when the source was made, but not the ten that
    // are left.
    std::vector<std::byte> bytes(20);
    EXPECT_THROW(file.read(0, bytes), VORAN_ERROR);
}

TEST_F(file_test, tells_why_a_file_does_not_open) {
    write_file(path("a"), {});
    EXPECT_EQ(error("a"), VORAN_OK);
    EXPECT_EQ(error("missing"), VORAN_FILE_NOT_FOUND);
    // A path that goes through a file as if it were a folder counts as not found, while a folder
    // itself is refused for lack of permission.
    EXPECT_EQ(error("a/b"), VORAN_FILE_NOT_FOUND);
    EXPECT_EQ(error("."), VORAN_NO_PERMISSION);
}

TEST_F(file_test, writes_files_whole_or_not_at_all) {
    write_file(path("a"), as_bytes("long text"));
    // Writing the shorter text over the longer one without cutting it off would leave "shorttext".
    write_file(path("a"), as_bytes("short"));
    EXPECT_EQ(read_text_file(path("a")), "short");

    fs::create_directory(path("folder"));
    for (const char* bad : {"", "missing/a", "folder", "a/b"}) EXPECT_THROW(write_file(path(bad), {}), VORAN_ERROR) << bad;

    std::vector<std::string> left;
    for (const directory_entry& entry : list_directory(folder.string())) left.push_back(entry.name);
    // None of the four failed writes may leave a file behind, not even a temporary one.
    EXPECT_EQ(left, (std::vector<std::string>{"a", "folder"}));
}

TEST_F(file_test, lists_folders_by_name) {
    write_file(path("b.prt"), {});
    write_file(path("A.prt"), {});
    fs::create_directory(path("folder"));
    std::string found;
    for (const directory_entry& e : list_directory(folder.string()))
        found += e.name + (e.is_folder ? "/" : "") + (e.is_link ? "@ " : " ");
    EXPECT_EQ(found, "A.prt b.prt folder/ ");
    // A missing folder gives an empty list and no error.
    EXPECT_TRUE(list_directory(path("missing")).empty());
}

}  // namespace
}  // namespace voran
