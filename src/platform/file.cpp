/*
 * Reads ranges of bytes from a file or from memory, once the range is known to lie inside. A file
 * source notes size and change time at first, then opens the file on demand; readers share one
 * open file through a weak pointer while any of them, or a result of keep_open, holds it. A
 * failure leaves its error behind until is_back can open the file again.
 */
#include "platform/file.h"

#include "platform/open_file.h"

#include <cstring>

namespace voran {
namespace {

void check_range(const byte_source& source, std::uint64_t at, std::size_t size) {
    // The subtraction can't wrap after the first test, while at + size could. With 10 bytes, at 8
    // and size 3, 3 > 2 throws.
    if (at > source.size() || size > source.size() - at) throw VORAN_READ_FAILED;
}

}  // namespace

file_source::file_source(std::string path) : path_(std::move(path)) {
    open_file file(path_);
    size_ = file.size();
    changed_ = file.changed();
}

std::shared_ptr<const open_file> file_source::open() const {
    std::scoped_lock hold(lock_);
    auto file = file_.lock();
    if (file) return file;
    file = std::make_shared<const open_file>(path_);
    // Without this, ranges read before and after a change would mix two states of the file.
    if (file->size() != size_ || file->changed() != changed_) throw VORAN_READ_FAILED;
    file_ = file;
    return file;
}

// Remembers why the file is out of reach.
template <class Work> auto file_source::reach(Work work) const {
    try {
        return work();
    } catch (VORAN_ERROR error) {
        error_ = error;
        throw;
    }
}

std::shared_ptr<const void> file_source::keep_open() const {
    return reach([&] { return open(); });
}

void file_source::read(std::uint64_t at, std::span<std::byte> into) const {
    check_range(*this, at, into.size());
    reach([&] {
        auto file = open();
        while (!into.empty()) {
            std::size_t done = file->read(at, into);
            // The file got shorter while open; going on would loop forever.
            if (done == 0) throw VORAN_READ_FAILED;
            at += done;
            into = into.subspan(done);
        }
    });
}

bool file_source::is_back() const try {
    if (error_ == VORAN_OK) return false;
    open();
    error_ = VORAN_OK;
    return true;
} catch (VORAN_ERROR) {
    return false;
}

void memory_source::read(std::uint64_t at, std::span<std::byte> into) const {
    check_range(*this, at, into.size());
    if (!into.empty()) std::memcpy(into.data(), bytes_.data() + at, into.size());
}

std::string read_text_file(const std::string& path) {
    file_source file(path);
    std::string text(file.size(), '\0');
    file.read(0, std::as_writable_bytes(std::span(text)));
    return text;
}

}  // namespace voran
