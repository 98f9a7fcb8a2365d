/*
 * Tests the rules for files that are special to Windows: how the sharing that other handles allow
 * decides about opening and replacing, and which forms of path are accepted. Handles from
 * CreateFileW play the part of other programs. Long folders are made and removed with direct
 * calls, so that only the reading, writing and listing between them is under test.
 */
#include "file_test.h"
#include "platform/path.h"
#include "reader/text.h"

#include <windows.h>

namespace voran {
namespace {

HANDLE open_for_others(const std::string& path, DWORD access, DWORD shared) {
    return CreateFileW(wide(path).c_str(), access, shared, nullptr, OPEN_EXISTING, 0, nullptr);
}

TEST_F(file_test, shares_files_as_far_as_others_do) {
    constexpr DWORD all = FILE_SHARE_READ | FILE_SHARE_WRITE | FILE_SHARE_DELETE;
    write_file(path("a"), as_bytes("old"));
    HANDLE editor = open_for_others(path("a"), GENERIC_READ | GENERIC_WRITE, all);
    EXPECT_EQ(error("a"), VORAN_OK);
    CloseHandle(editor);
    // A share mode of 0 shuts out every other open, so both reading and replacing must fail until
    // this handle is closed.
    editor = open_for_others(path("a"), GENERIC_WRITE, 0);
    EXPECT_EQ(error("a"), VORAN_FILE_IN_USE);
    EXPECT_THROW(write_file(path("a"), as_bytes("new")), VORAN_ERROR);
    CloseHandle(editor);

    file_source file(path("a"));
    auto open = file.keep_open();
    // Windows renames an open file only if its handles share deletion, so this also tests how the
    // source opens the file.
    EXPECT_TRUE(MoveFileW(wide(path("a")).c_str(), wide(path("b")).c_str()));
    write_file(path("a"), as_bytes("newer"));
    std::vector<std::byte> bytes(3);
    file.read(0, bytes);
    EXPECT_EQ(bytes, as_bytes("old"));
    open.reset();
    EXPECT_THROW(file.read(0, bytes), VORAN_ERROR);
    EXPECT_EQ(list_directory(folder.string()).size(), 2u);
}

TEST_F(file_test, takes_paths_of_all_forms) {
    // Eight levels of 51 characters add 408, well beyond the 260 that plain Windows paths may
    // have.
    std::string level = "\\" + std::string(50, 'x'), deep = folder.string();
    // This prefix lifts the limit on length but also turns off the clean-up of paths, so it works
    // only with backslashes and without dots.
    auto literal = [](const std::string& path) { return L"\\\\?\\" + wide(path); };
    for (int i = 0; i < 8; i++) CreateDirectoryW(literal(deep += level).c_str(), nullptr);
    // The third name has a doubled separator and a dot, then goes up one level and down again by
    // the same name, so it ends in the same folder as the first two.
    for (const std::string& name : {deep + "\\a.prt", deep + "/b.prt", deep + "\\\\.\\.." + level + "/c.prt", path("Болт.prt"),
                                    path("😀.prt"), path("plain.prt")}) {
        write_file(name, as_bytes("text"));
        EXPECT_TRUE(exists(name)) << name;
        EXPECT_EQ(read_text_file(name), "text") << name;
    }
    std::string names;
    for (const std::string& listed : {deep, folder.string()})
        for (const directory_entry& e : list_directory(listed)) names += e.is_folder ? "x/ " : e.name + " ";
    EXPECT_EQ(names, "a.prt b.prt c.prt plain.prt x/ Болт.prt 😀.prt ");
    // NUL is a device that swallows what is written, so a write to it must not pass for a saved
    // file.
    EXPECT_THROW(write_file("NUL", {}), VORAN_ERROR);
    EXPECT_THROW(file_source("\\\\.\\NUL"), VORAN_ERROR);

    // RemoveDirectoryW takes only empty folders, so the files go first and then the levels from
    // the innermost outwards, each step cutting one level off the path.
    for (const char* name : {"\\a.prt", "\\b.prt", "\\c.prt"}) DeleteFileW(literal(deep + name).c_str());
    for (; deep != folder.string(); deep.resize(deep.size() - level.size())) RemoveDirectoryW(literal(deep).c_str());
}

TEST(path_key, is_the_same_for_all_names_of_a_file) {
    EXPECT_EQ(path_key("C:\\Asm/Болт.prt"), path_key("c:/ASM\\БОЛТ.PRT"));
    EXPECT_NE(path_key("a.prt"), path_key("b.prt"));
}

}  // namespace
}  // namespace voran
