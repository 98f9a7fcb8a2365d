/*
 * Tests the behaviour of files that depends on POSIX: replacing an open file, pipes, locks, a
 * limit on file size, links and permissions. All work in the folder of the fixture. Two of them
 * change the state of the whole process, such as the size limit or the effective user, and put it
 * back before they compare results.
 */
#include "file_test.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>

namespace voran {
namespace {

TEST_F(file_test, is_open_only_while_it_is_read) {
    write_file(path("a"), as_bytes("old"));
    file_source file(path("a"));
    auto open = file.keep_open();
    write_file(path("a"), as_bytes("newer"));
    std::vector<std::byte> bytes(3);
    file.read(0, bytes);
    EXPECT_EQ(bytes, as_bytes("old"));
    open.reset();
    // Without the kept handle the read has to go to the path, where another file now lies. That
    // file has five bytes, enough for the three wanted, so the error does not come from its
    // length.
    EXPECT_THROW(file.read(0, bytes), VORAN_ERROR);
}

TEST_F(file_test, heeds_locks_and_does_not_wait_for_pipes) {
    // A plain open for reading would wait here until somebody opens the pipe for writing, and the
    // test would hang.
    mkfifo(path("pipe").c_str(), 0600);
    EXPECT_EQ(error("pipe"), VORAN_NO_PERMISSION);
    EXPECT_THROW(write_file("/dev/null", {}), VORAN_ERROR);

    write_file(path("a"), {});
    int other = open(path("a").c_str(), O_RDWR);
    struct flock lock {};
    lock.l_type = F_WRLCK;
    // The lock belongs to this open file and not to the process, so it also stands against a
    // second open in the same process, which an ordinary fcntl lock would not. Its length of zero
    // covers the whole file.
    ASSERT_EQ(fcntl(other, F_OFD_SETLK, &lock), 0);
    EXPECT_EQ(error("a"), VORAN_FILE_IN_USE);
    close(other);
}

TEST_F(file_test, keeps_the_older_file_when_the_disk_is_full) {
    write_file(path("a"), as_bytes("short"));
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    // Four bytes are too few for the six of "longer". Only the soft limit is lowered, so it can be
    // raised again afterwards.
    rlimit small = {4, limit.rlim_max};
    // By default this signal ends the process; once it is ignored, the write fails with an error
    // instead.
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
    // A single entry shows that the failed write left no partial file beside the old one.
    EXPECT_EQ(list_directory(folder.string()).size(), 1u);
}

TEST_F(file_test, lists_links) {
    fs::create_directory(path("folder"));
    fs::create_directory_symlink(path("folder"), path("link"));
    fs::create_symlink("missing", path("broken"));
    std::string found;
    // A link to a folder counts as both and gives "link/@ ", while a link that leads nowhere is
    // still listed, but not as a folder.
    for (const directory_entry& e : list_directory(folder.string()))
        found += e.name + (e.is_folder ? "/" : "") + (e.is_link ? "@ " : " ");
    EXPECT_EQ(found, "broken@ folder/ link/@ ");
}

TEST_F(file_test, needs_the_right_to_read) {
    write_file(path("open"), {});
    write_file(path("secret"), {});
    // The other user has to pass through the folder to reach the files in it.
    fs::permissions(folder, fs::perms{0755});
    fs::permissions(path("secret"), fs::perms::none);
    constexpr uid_t nobody = 65534;  // the administrator may read everything
    uid_t user = geteuid();
    ASSERT_EQ(seteuid(user == 0 ? nobody : user), 0);
    // Both results are taken before the first user returns, who may be allowed to read everything.
    VORAN_ERROR errors[] = {error("open"), error("secret")};
    ASSERT_EQ(seteuid(user), 0);
    EXPECT_EQ(errors[0], VORAN_OK);
    EXPECT_EQ(errors[1], VORAN_NO_PERMISSION);
}

}  // namespace
}  // namespace voran
