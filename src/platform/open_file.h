#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>

namespace voran {

// A file while the operating system holds it open.
class open_file {
public:
    // Throws as file_source does.
    explicit open_file(const std::string& path);
    ~open_file();
    open_file(const open_file&) = delete;
    open_file& operator=(const open_file&) = delete;

    std::uint64_t size() const { return size_; }
    std::int64_t changed() const { return changed_; }  // the time, in a unit of the system's own
    // Reads some bytes, and tells how many; none at the end of the file.
    std::size_t read(std::uint64_t at, std::span<std::byte> into) const;

private:
    std::intptr_t handle_;
    std::uint64_t size_ = 0;
    std::int64_t changed_ = 0;
};

}  // namespace voran
