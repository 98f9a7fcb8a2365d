#include "platform/file.h"

#include "platform/directory.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

namespace voran {
namespace {

namespace fs = std::filesystem;

std::vector<std::byte> as_bytes(std::string_view text) {
    auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

class file_test : public testing::Test {
protected:
    file_test() {
        std::string name = (fs::temp_directory_path() / "voran-XXXXXX").string();
        folder = mkdtemp(name.data());
    }
    ~file_test() override { fs::remove_all(folder); }
    std::string path(const char* name) const { return (folder / name).string(); }

    fs::path folder;
};

TEST_F(file_test, reads_any_range_of_a_source) {
    write_file(path("a"), as_bytes("0123456789"));
    file_source file(path("a"));
    memory_source memory(as_bytes("0123456789"));
    for (const byte_source* source : {static_cast<const byte_source*>(&file), static_cast<const byte_source*>(&memory)}) {
        EXPECT_EQ(source->size(), 10u);
        std::vector<std::byte> bytes(4);
        source->read(6, bytes);
        EXPECT_EQ(bytes, as_bytes("6789"));
        source->read(10, {});
        EXPECT_THROW(source->read(7, bytes), VORAN_ERROR);
        EXPECT_THROW(source->read(UINT64_MAX, bytes), VORAN_ERROR);
    }
}

TEST_F(file_test, does_not_read_what_a_shrunken_file_has_lost) {
    write_file(path("a"), std::vector<std::byte>(100000));
    file_source file(path("a"));
    fs::resize_file(path("a"), 10);
    std::vector<std::byte> bytes(20);
    EXPECT_THROW(file.read(0, bytes), VORAN_ERROR);
}

TEST_F(file_test, is_open_only_while_it_is_read) {
    write_file(path("a"), as_bytes("old"));
    file_source file(path("a"));
    auto open = file.keep_open();
    write_file(path("a"), as_bytes("newer"));
    std::vector<std::byte> bytes(3);
    file.read(0, bytes);
    EXPECT_EQ(bytes, as_bytes("old"));
    open.reset();
    EXPECT_THROW(file.read(0, bytes), VORAN_ERROR);
}

TEST_F(file_test, tells_why_a_file_does_not_open) {
    auto error = [&](const char* name) {
        try {
            file_source file(path(name));
        } catch (VORAN_ERROR e) {
            return e;
        }
        return VORAN_OK;
    };
    write_file(path("a"), {});
    mkfifo(path("pipe").c_str(), 0600);
    EXPECT_EQ(error("a"), VORAN_OK);
    EXPECT_EQ(error("missing"), VORAN_FILE_NOT_FOUND);
    EXPECT_EQ(error("a/b"), VORAN_FILE_NOT_FOUND);
    EXPECT_EQ(error("."), VORAN_NO_PERMISSION);
    EXPECT_EQ(error("pipe"), VORAN_NO_PERMISSION);

    int other = open(path("a").c_str(), O_RDWR);
    struct flock lock {};
    lock.l_type = F_WRLCK;
    ASSERT_EQ(fcntl(other, F_OFD_SETLK, &lock), 0);
    EXPECT_EQ(error("a"), VORAN_FILE_IN_USE);
    close(other);
}

TEST_F(file_test, writes_files_whole_or_not_at_all) {
    write_file(path("a"), as_bytes("long text"));
    write_file(path("a"), as_bytes("short"));
    EXPECT_EQ(read_text_file(path("a")), "short");

    fs::create_directory(path("folder"));
    for (const char* bad : {"", "missing/a", "folder", "a/b"}) EXPECT_THROW(write_file(path(bad), {}), VORAN_ERROR) << bad;
    EXPECT_THROW(write_file("/dev/null", {}), VORAN_ERROR);

    // As on a full disk
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    rlimit small = {4, limit.rlim_max};
    auto old = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &small);
    VORAN_ERROR error = VORAN_OK;
    try {
        write_file(path("a"), as_bytes("longer"), VORAN_PARASOLID_FAILED);
    } catch (VORAN_ERROR thrown) {
        error = thrown;
    }
    setrlimit(RLIMIT_FSIZE, &limit);
    std::signal(SIGXFSZ, old);
    EXPECT_EQ(error, VORAN_PARASOLID_FAILED);
    EXPECT_EQ(read_text_file(path("a")), "short");

    std::vector<std::string> left;
    for (const directory_entry& entry : list_directory(folder)) left.push_back(entry.name);
    EXPECT_EQ(left, (std::vector<std::string>{"a", "folder"}));
}

TEST_F(file_test, lists_folders_by_name) {
    write_file(path("b.prt"), {});
    write_file(path("A.prt"), {});
    fs::create_directory(path("folder"));
    fs::create_directory_symlink(path("folder"), path("link"));
    fs::create_symlink("missing", path("broken"));
    std::string found;
    for (const directory_entry& e : list_directory(folder)) found += e.name + (e.is_folder ? "/" : "") + (e.is_link ? "@ " : " ");
    EXPECT_EQ(found, "A.prt b.prt broken@ folder/ link/@ ");
    EXPECT_TRUE(list_directory(path("missing")).empty());
}

}  // namespace
}  // namespace voran
