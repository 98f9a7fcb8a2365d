#include "platform/file.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>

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

bool is_locked(int file) {
    struct flock lock {};
    lock.l_type = F_RDLCK;
    lock.l_whence = SEEK_SET;
    return fcntl(file, F_OFD_GETLK, &lock) == 0 && lock.l_type != F_UNLCK;
}

void check_range(const byte_source& source, std::uint64_t at, std::size_t size) {
    if (at > source.size() || size > source.size() - at) throw VORAN_READ_FAILED;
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

struct file_source::open_file {
    int number;
    struct stat status {};

    // Opening a pipe or a device must not wait for its other end, hence O_NONBLOCK. It changes nothing for files.
    explicit open_file(const std::string& path) : number(::open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK)) {
        if (number < 0) throw open_error(errno);
        bool is_file = fstat(number, &status) == 0 && S_ISREG(status.st_mode);
        if (is_file && !is_locked(number)) return;
        close(number);
        throw is_file ? VORAN_FILE_IN_USE : VORAN_NO_PERMISSION;
    }
    ~open_file() { close(number); }
    open_file(const open_file&) = delete;
    open_file& operator=(const open_file&) = delete;

    std::uint64_t size() const { return static_cast<std::uint64_t>(status.st_size); }
    std::int64_t changed() const { return status.st_mtim.tv_sec * std::int64_t{1000000000} + status.st_mtim.tv_nsec; }
};

file_source::file_source(std::string path) : path_(std::move(path)) {
    open_file file(path_);
    size_ = file.size();
    changed_ = file.changed();
}

std::shared_ptr<const file_source::open_file> file_source::open() const {
    std::scoped_lock hold(lock_);
    auto file = file_.lock();
    if (file) return file;
    file = std::make_shared<const open_file>(path_);
    if (file->size() != size_ || file->changed() != changed_) throw VORAN_READ_FAILED;
    file_ = file;
    return file;
}

void file_source::read(std::uint64_t at, std::span<std::byte> into) const {
    check_range(*this, at, into.size());
    auto file = open();
    while (!into.empty()) {
        ssize_t done = pread(file->number, into.data(), into.size(), static_cast<off_t>(at));
        if (done < 0 && errno == EINTR) continue;
        if (done <= 0) throw VORAN_READ_FAILED;
        at += static_cast<std::uint64_t>(done);
        into = into.subspan(static_cast<std::size_t>(done));
    }
}

void memory_source::read(std::uint64_t at, std::span<std::byte> into) const {
    check_range(*this, at, into.size());
    if (!into.empty()) std::memcpy(into.data(), bytes_.data() + at, into.size());
}

bool exists(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

std::string read_text_file(const std::string& path) {
    file_source file(path);
    std::string text(file.size(), '\0');
    file.read(0, std::as_writable_bytes(std::span(text)));
    return text;
}

void write_file(const std::string& path, std::span<const std::byte> bytes, VORAN_ERROR unfinished) {
    // Folders and devices are not replaced by a file.
    struct stat older {};
    if (stat(path.c_str(), &older) == 0 && !S_ISREG(older.st_mode)) throw VORAN_INVALID_OUTPUT_PATH;

    static std::atomic<unsigned> number{0};
    std::string new_path = path + "." + std::to_string(getpid()) + "-" + std::to_string(number++);
    int file = open(new_path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    if (file < 0) throw VORAN_INVALID_OUTPUT_PATH;
    bool is_complete = write_all(file, bytes);
    is_complete = close(file) == 0 && is_complete;
    if (is_complete && std::rename(new_path.c_str(), path.c_str()) == 0) return;
    unlink(new_path.c_str());
    throw is_complete ? VORAN_INVALID_OUTPUT_PATH : unfinished;
}

}  // namespace voran
