/*
 * Checks which file the library takes for a component, depending on the load option, the search
 * paths and the search order. The tests put small part files into a temporary folder, open
 * asm/top.prt and compare the path that its component reports. find_bolt does the opening and
 * gives that path relative to the folder. The document outlives the call, so tests go on with
 * document 0 afterwards, until the destructor of part_folder ends the library and removes the
 * folder.
 */
#include "made_assembly.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

using places = std::vector<VORAN_COMPONENT_SEARCH_PRIORITY>;
constexpr UG_LOAD_OPTION as_saved = UG_LOAD_AS_SAVED, from_folder = UG_LOAD_FROM_DIRECTORY,
                         from_paths = UG_LOAD_FROM_SEARCH_PATHS;

// Opens an assembly in the folder "asm" whose one component is bolt.prt, and tells which file that is.
std::string find_bolt(const part_folder& folder, UG_LOAD_OPTION option, const std::vector<std::string>& search_paths = {}) {
    // The strings are complete before the first pointer to them is taken: a vector that grows
    // moves its strings, and short ones may keep their text inside themselves, so earlier pointers
    // would dangle.
    std::vector<std::wstring> paths;
    for (const std::string& path : search_paths) paths.push_back(wide((folder.path / path).string()));
    std::vector<const wchar_t*> texts;
    for (const std::wstring& path : paths) texts.push_back(path.c_str());
    VORAN_INPUT_OPTIONS options{};
    options.has_options = 1;
    options.options.load_option = option;
    options.options.search_path_count = static_cast<std::int32_t>(texts.size());
    options.options.search_paths = texts.data();
    UG_COMPONENT* top = folder.open("asm/top.prt", VORAN_LOAD_COMPONENT_PARTS, &options);
    if (!top) return "nothing";
    return path_of(narrow(child(top, 0)->GetPartFileName())).lexically_relative(folder.path).generic_string();
}

TEST(component_files, are_found_where_the_options_say) {
    const std::string saved = "saved", windows = "D:\\machine\\parts";
    // The path in found may name a file that is not there: with the paths lib and std and a bolt
    // in asm alone, std/bolt.prt is reported, the last place tried. Three dots at the end of a
    // path take in the folders below it, so "std..." reaches std/x/y.
    const struct {
        UG_LOAD_OPTION option;
        std::vector<std::string> search_paths;
        places order;
        std::string saved_folder;
        std::vector<std::string> files;
        const char* found;
    } cases[] = {
        {from_folder, {}, {}, saved, {"saved/bolt.prt"}, "asm/bolt.prt"},
        {as_saved, {}, {}, saved, {"asm/bolt.prt"}, "saved/bolt.prt"},
        {as_saved, {}, {}, "", {}, "asm/bolt.prt"},
        {from_paths, {}, {}, "", {}, "asm/bolt.prt"},
        {from_paths, {"lib", "std"}, {}, "", {"lib/bolt.prt", "std/bolt.prt"}, "lib/bolt.prt"},
        {from_paths, {"lib", "std"}, {}, "", {"asm/bolt.prt"}, "std/bolt.prt"},
        {from_paths, {"lib", "std..."}, {}, "", {"std/x/y/bolt.prt"}, "std/x/y/bolt.prt"},
        {from_paths, {"std/..."}, {}, "", {"std/b/bolt.prt", "std/a/bolt.prt", "std/c/Bolt.prt"}, "std/b/bolt.prt"},
        {from_paths, {"std..."}, {}, "", {"std/x/BOLT.PRT"}, "std/x/BOLT.PRT"},
        {from_folder,
         {"std"},
         {VORAN_SEARCH_SEARCH_PATHS, VORAN_SEARCH_DOCUMENT_DIRECTORY},
         "",
         {"asm/bolt.prt"},
         "asm/bolt.prt"},
        {from_folder,
         {"std"},
         {VORAN_SEARCH_SEARCH_PATHS, VORAN_SEARCH_SAVED_DIRECTORY},
         saved,
         {"asm/bolt.prt"},
         "saved/bolt.prt"},
        {from_folder, {}, {VORAN_SEARCH_RELATIVE_AS_SAVED}, windows, {}, "parts/bolt.prt"},
        {from_folder, {}, {VORAN_SEARCH_RELATIVE_AS_SAVED}, "E:\\parts", {}, "asm/bolt.prt"},
        {from_folder, {}, {static_cast<VORAN_COMPONENT_SEARCH_PRIORITY>(9)}, "", {}, "asm/bolt.prt"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        part_folder folder;
        for (const std::string& file : c.files) folder.write(file, part_writer{});
        part_writer part;
        // The assembly names itself with the folder of its last save, where relative searches
        // start: from D:\machine\asm to D:\machine\parts is ../parts, so asm/top.prt leads to
        // parts/bolt.prt. No relative way leads to E:\parts, and asm/bolt.prt is expected.
        part.store(6).files = {{"top.prt", "D:\\machine\\asm", 'R', {}}};
        stored_component bolt{"bolt.prt"};
        bolt.folder = c.saved_folder == saved ? (folder.path / saved).string() : c.saved_folder;
        folder.write("asm/top.prt", {bolt}, part);
        places order = c.order, other = {VORAN_SEARCH_DOCUMENT_DIRECTORY};
        // The first order has to hold against the second call: where it names the saved directory
        // the bolt is expected in saved, though the second order would lead to asm/bolt.prt.
        if (!order.empty()) {
            VORAN::SetComponentSearchPriorities(static_cast<std::int32_t>(order.size()), order.data());
            VORAN::SetComponentSearchPriorities(1, other.data());
        }
        EXPECT_EQ(find_bolt(folder, c.option, c.search_paths), c.found);
    }
    EXPECT_EQ(VORAN::SetComponentSearchPriorities(0, nullptr), VORAN_INVALID_PARAMETER);
}

// With all that hangs on them, as when a network drive is there again.
TEST(component_files, are_found_anywhere_when_they_come_later) {
    part_folder folder;
    folder.write("asm/top.prt", {{"bolt.prt"}, {"nut.prt"}, {"box.prt"}});
    EXPECT_EQ(find_bolt(folder, from_paths, {"lib", "std"}), "std/bolt.prt");
    UG_COMPONENT* top = VORAN::GetRootComponent(0);
    EXPECT_EQ(text_of(top), "top(bolt 0 error 19, nut 0 error 19, box 0 error 19)");
    folder.write("lib/bolt.prt", part_writer{});
    // The instance in top.prt stores "id of the part", so a file with another id is refused with
    // error 20 though its name fits.
    folder.write("lib/nut.prt", part_writer{.id = "another part"});
    folder.write("std/box.prt", {{"bolt.prt", 5}}, part_writer{.saves = {{100, "NX 12.0.0.27", "user"}}});
    // Loads again within the open document, so top stays usable. The missing parts are looked for
    // anew, and box brings its own bolt at x = 5.
    VORAN::GetRootPart(0)->Load(VORAN_LOAD_COMPONENT_PARTS);
    EXPECT_EQ(text_of(top), "top(bolt 0, nut 0 error 20, box 0(bolt 5))");
    const std::filesystem::path lib = folder.path / "lib" / "bolt.prt", other = folder.path / "std" / "bolt.prt";
    EXPECT_EQ(narrow(child(top, 0)->GetPartFileName()), lib.string());
    // With the file gone from lib GetPart gives nothing at once, and the next load goes on to std,
    // the second search path.
    std::filesystem::rename(lib, other);
    EXPECT_FALSE(child(top, 0)->GetPart()) << "until it is loaded again";
    VORAN::GetRootPart(0)->Load(VORAN_LOAD_COMPONENT_PARTS);
    EXPECT_TRUE(child(top, 0)->GetPart());
    EXPECT_EQ(narrow(child(top, 0)->GetPartFileName()), other.string());
}

TEST(component_files, are_searched_without_following_links) {
    part_folder folder;
    folder.write("asm/top.prt", {{"bolt.prt"}});
    folder.write("other/bolt.prt", part_writer{});
    std::filesystem::create_directories(folder.path / "std/x");
    // One link leads back to std, so a search that follows links would walk in circles; the other
    // leads to the folder with the only bolt. The expected path is the one reported when nothing
    // is found.
    std::filesystem::create_directory_symlink(folder.path / "std", folder.path / "std/x/again");
    std::filesystem::create_directory_symlink(folder.path / "other", folder.path / "std/other");
    EXPECT_EQ(find_bolt(folder, from_paths, {"std..."}), "std/bolt.prt");
}

TEST(component_files, may_be_written_with_other_letters) {
    part_folder folder;
    // The ä has to match Ä as well, beyond the letters of ASCII, and the reported path has the
    // letters of the file on disk.
    folder.write("asm/top.prt", {{"Wälzlager.prt"}});
    folder.write("asm/WÄLZLAGER.PRT", part_writer{});
    EXPECT_EQ(find_bolt(folder, from_folder), "asm/WÄLZLAGER.PRT");
}

// A substitute may hold another part, and have the name of another component.
TEST(component_files, may_have_substitutes) {
    part_folder folder;
    folder.write("asm/top.prt", {{"bolt.prt"}, {"screw.prt"}});
    folder.write("asm/screw.prt", part_writer{});
    folder.write("new/screw.prt", part_writer{.id = "another id"});
    std::wstring bolt = wide((folder.path / "asm/bolt.prt").string()), screw = wide((folder.path / "new/screw.prt").string());
    // The key is the full path where the bolt would be, though no file is there. A substitute that
    // does not exist is refused.
    EXPECT_EQ(VORAN::AssemSubstituteComponent(bolt.c_str(), wide((folder.path / "missing.prt").string()).c_str()),
              VORAN_FILE_NOT_FOUND);
    EXPECT_EQ(VORAN::AssemSubstituteComponent(bolt.c_str(), screw.c_str()), VORAN_OK);
    EXPECT_EQ(find_bolt(folder, from_folder), "new/screw.prt");
    UG_COMPONENT* top = VORAN::GetRootComponent(0);
    EXPECT_EQ(text_of(top), "top(bolt 0, screw 0)");
    EXPECT_EQ(narrow(child(top, 1)->GetPartFileName()), (folder.path / "asm" / "screw.prt").string());
}

TEST(component_files, are_the_same_by_other_names) {
    part_folder folder;
    folder.write("asm/top.prt", {{"bolt.prt"}, {"BOLT.PRT"}});
    folder.write("asm/bolt.prt", part_writer{});
    EXPECT_EQ(text_of(folder.open("asm/top.prt")), "top(bolt 0, BOLT 0)");
    // The assembly and one bolt: both spellings lead to the same part, which counts once.
    EXPECT_EQ(VORAN::GetNumOfAllParts(0), 2);
    EXPECT_EQ(narrow(child(VORAN::GetRootComponent(0), 1)->GetPartFileName()), (folder.path / "asm" / "bolt.prt").string());
}

}  // namespace
}  // namespace voran
