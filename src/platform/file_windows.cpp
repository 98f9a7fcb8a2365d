/*
 * Opens, reads and writes files through Win32 handles and turns system errors into VORAN errors.
 * The size and the time of the last write are taken once, when a file is opened, and reads carry
 * their own position. A new file gets its bytes under a name made from the path, the process and a
 * counter; appear moves it to the path, otherwise the destructor deletes it.
 */
#include "platform/file.h"
#include "platform/open_file.h"
#include "platform/path_windows.h"

#include <windows.h>

#include <algorithm>
#include <atomic>

namespace voran {
namespace {

VORAN_ERROR open_error(DWORD code) {
    switch (code) {
    case ERROR_FILE_NOT_FOUND:
    case ERROR_PATH_NOT_FOUND:
    case ERROR_INVALID_DRIVE:
    case ERROR_INVALID_NAME:
    case ERROR_BAD_PATHNAME:
    case ERROR_BAD_NETPATH:
    case ERROR_BAD_NET_NAME:
    case ERROR_FILENAME_EXCED_RANGE:
    case ERROR_DIRECTORY: return VORAN_FILE_NOT_FOUND;
    case ERROR_SHARING_VIOLATION:
    case ERROR_LOCK_VIOLATION: return VORAN_FILE_IN_USE;
    // ERROR_ACCESS_DENIED ends here. It is also the answer for a folder, which CreateFileW opens
    // only with backup semantics.
    default: return VORAN_NO_PERMISSION;
    }
}

// As much as one call reads or writes
DWORD step(std::size_t size) { return static_cast<DWORD>(std::min<std::size_t>(size, 1 << 30)); }

bool write_all(HANDLE file, std::span<const std::byte> bytes) {
    while (!bytes.empty()) {
        DWORD done;
        // Success with no bytes written would repeat the same step forever, so it counts as a
        // failure.
        if (!WriteFile(file, bytes.data(), step(bytes.size()), &done, nullptr) || done == 0) return false;
        bytes = bytes.subspan(done);
    }
    return true;
}

}  // namespace

// Others may go on writing, renaming and deleting the file. A path may also name a pipe, whose other end must not act for the host.
open_file::open_file(const std::string& path) {
    HANDLE file = CreateFileW(system_path(path).c_str(), GENERIC_READ, FILE_SHARE_READ | FILE_SHARE_WRITE | FILE_SHARE_DELETE,
                              nullptr, OPEN_EXISTING, SECURITY_SQOS_PRESENT | SECURITY_ANONYMOUS, nullptr);
    if (file == INVALID_HANDLE_VALUE) throw open_error(GetLastError());
    handle_ = reinterpret_cast<std::intptr_t>(file);
    BY_HANDLE_FILE_INFORMATION status;
    // Pipes and consoles also open by path, but have no size and no positions to read at.
    if (GetFileType(file) != FILE_TYPE_DISK || !GetFileInformationByHandle(file, &status)) {
        // A constructor that throws leaves no object whose destructor could close the handle.
        CloseHandle(file);
        throw VORAN_NO_PERMISSION;
    }
    // Shifting binds tighter than "|": high 1 and low 5 give 4294967301. The time is joined the
    // same way and counts steps of 100 nanoseconds.
    auto joined = [](std::uint64_t high, DWORD low) { return high << 32 | low; };
    size_ = joined(status.nFileSizeHigh, status.nFileSizeLow);
    changed_ = static_cast<std::int64_t>(joined(status.ftLastWriteTime.dwHighDateTime, status.ftLastWriteTime.dwLowDateTime));
}

open_file::~open_file() { CloseHandle(reinterpret_cast<HANDLE>(handle_)); }

std::size_t open_file::read(std::uint64_t at, std::span<std::byte> into) const {
    // The position goes along with the call, so several threads can read through one handle
    // without setting a file pointer first. A place of 4294967301 is split into OffsetHigh 1 and
    // Offset 5.
    OVERLAPPED place{};
    place.Offset = static_cast<DWORD>(at);
    place.OffsetHigh = static_cast<DWORD>(at >> 32);
    DWORD done = 0;
    if (ReadFile(reinterpret_cast<HANDLE>(handle_), into.data(), step(into.size()), &done, &place)) return done;
    throw GetLastError() == ERROR_LOCK_VIOLATION ? VORAN_FILE_IN_USE : VORAN_READ_FAILED;
}

bool exists(const std::string& path) { return GetFileAttributesW(system_path(path).c_str()) != INVALID_FILE_ATTRIBUTES; }

new_file::new_file(std::string path, std::span<const std::byte> bytes, VORAN_ERROR unfinished) : path_(std::move(path)) {
    static std::atomic<unsigned> number{0};
    written_ = path_ + "." + std::to_string(GetCurrentProcessId()) + "-" + std::to_string(number++);
    std::wstring written = system_path(written_);
    // Share mode 0 keeps others from opening the file while it is incomplete, and CREATE_NEW fails
    // when the name is taken.
    HANDLE file = CreateFileW(written.c_str(), GENERIC_WRITE, 0, nullptr, CREATE_NEW, 0, nullptr);
    if (file == INVALID_HANDLE_VALUE) throw VORAN_INVALID_OUTPUT_PATH;
    bool is_complete = write_all(file, bytes);
    // CloseHandle comes first, because && would skip it after a failed write, and the open file
    // could not be deleted below.
    is_complete = CloseHandle(file) && is_complete;
    if (is_complete) return;
    DeleteFileW(written.c_str());
    throw unfinished;
}

new_file::~new_file() {
    if (!written_.empty()) DeleteFileW(system_path(written_).c_str());
}

// Neither a folder nor a file that others hold open is replaced.
void new_file::appear() {
    if (!MoveFileExW(system_path(written_).c_str(), system_path(path_).c_str(), MOVEFILE_REPLACE_EXISTING))
        throw VORAN_INVALID_OUTPUT_PATH;
    // From now on the destructor has nothing to delete.
    written_.clear();
}

}  // namespace voran
