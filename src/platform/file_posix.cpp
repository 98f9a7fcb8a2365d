/*
 * Opens, reads and writes files with POSIX calls and turns their failures into VORAN errors. An
 * open file notes its size and change time once and reads by position, so threads don't disturb
 * each other through a common file offset. A new file is written in full under another name in the
 * same folder; appear then renames it to its path, and the destructor deletes what never appeared.
 */
#include "platform/file.h"
#include "platform/open_file.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <atomic>
#include <cerrno>
#include <cstdio>

namespace voran {
namespace {

VORAN_ERROR open_error(int code) {
    switch (code) {
    case ENOENT:
    case ENOTDIR:
    case ENAMETOOLONG: return VORAN_FILE_NOT_FOUND;
    case EBUSY:  // how network drives tell that another machine holds the file
    case ETXTBSY:
    case EAGAIN: return VORAN_FILE_IN_USE;
    default: return VORAN_NO_PERMISSION;
    }
}

// Asks whether a read lock would be possible, without taking it: the system sets l_type to F_UNLCK
// when nothing is in the way. The zero l_len means up to the end of the file. When the question
// itself fails, the file counts as not locked.
bool is_locked(int file) {
    struct flock lock {};
    lock.l_type = F_RDLCK;
    lock.l_whence = SEEK_SET;
    return fcntl(file, F_OFD_GETLK, &lock) == 0 && lock.l_type != F_UNLCK;
}

bool write_all(int file, std::span<const std::byte> bytes) {
    while (!bytes.empty()) {
        ssize_t done = write(file, bytes.data(), bytes.size());
        if (done < 0 && errno == EINTR) continue;
        if (done <= 0) return false;
        bytes = bytes.subspan(static_cast<std::size_t>(done));
    }
    return true;
}

}  // namespace

// Opening a pipe or a device must not wait for its other end, hence O_NONBLOCK. It changes nothing for files.
open_file::open_file(const std::string& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
    if (file < 0) throw open_error(errno);
    handle_ = file;
    struct stat status {};
    bool is_file = fstat(file, &status) == 0 && S_ISREG(status.st_mode);
    if (!is_file || is_locked(file)) {
        // The destructor doesn't run when the constructor throws, so the file has to be closed
        // here.
        close(file);
        throw is_file ? VORAN_FILE_IN_USE : VORAN_NO_PERMISSION;
    }
    size_ = static_cast<std::uint64_t>(status.st_size);
    // In nanoseconds: 2 seconds and 5 nanoseconds give 2000000005.
    changed_ = status.st_mtim.tv_sec * std::int64_t{1000000000} + status.st_mtim.tv_nsec;
}

open_file::~open_file() { close(static_cast<int>(handle_)); }

std::size_t open_file::read(std::uint64_t at, std::span<std::byte> into) const {
    ssize_t done;
    do done = pread(static_cast<int>(handle_), into.data(), into.size(), static_cast<off_t>(at));
    while (done < 0 && errno == EINTR);
    if (done < 0) throw VORAN_READ_FAILED;
    return static_cast<std::size_t>(done);
}

bool exists(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

new_file::new_file(std::string path, std::span<const std::byte> bytes, VORAN_ERROR unfinished) : path_(std::move(path)) {
    // Folders and devices are not replaced by a file.
    struct stat older {};
    if (stat(path_.c_str(), &older) == 0 && !S_ISREG(older.st_mode)) throw VORAN_INVALID_OUTPUT_PATH;

    static std::atomic<unsigned> number{0};
    // Process 41 writes "a.txt" first as "a.txt.41-0". The number keeps threads apart, and O_EXCL
    // refuses a name that is taken.
    written_ = path_ + "." + std::to_string(getpid()) + "-" + std::to_string(number++);
    int file = open(written_.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    if (file < 0) throw VORAN_INVALID_OUTPUT_PATH;
    bool is_complete = write_all(file, bytes);
    // close stands first, so that it also runs after a failed write; it may itself report a late
    // write error.
    is_complete = close(file) == 0 && is_complete;
    if (is_complete) return;
    unlink(written_.c_str());
    throw unfinished;
}

new_file::~new_file() {
    if (!written_.empty()) unlink(written_.c_str());
}

void new_file::appear() {
    if (std::rename(written_.c_str(), path_.c_str()) != 0) throw VORAN_INVALID_OUTPUT_PATH;
    // An empty name tells the destructor that nothing is left to delete.
    written_.clear();
}

}  // namespace voran
