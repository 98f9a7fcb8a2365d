#pragma once

#include "voran/error.h"

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace voran {

// Bytes that can be read at any place, and by several threads at once.
class byte_source {
public:
    virtual ~byte_source() = default;
    virtual std::uint64_t size() const = 0;
    // Throws VORAN_READ_FAILED when not all of the range is there.
    virtual void read(std::uint64_t at, std::span<std::byte> into) const = 0;
};

// A file, open as long as the object lives. It may shrink meanwhile: what is gone then can't be read.
class file_source final : public byte_source {
public:
    // Throws VORAN_FILE_NOT_FOUND, VORAN_FILE_IN_USE when another program has locked it, VORAN_NO_PERMISSION also for folders.
    explicit file_source(const std::string& path);
    ~file_source() override;
    file_source(const file_source&) = delete;
    file_source& operator=(const file_source&) = delete;
    std::uint64_t size() const override { return size_; }
    void read(std::uint64_t at, std::span<std::byte> into) const override;

private:
    int file_;
    std::uint64_t size_ = 0;
};

class memory_source final : public byte_source {
public:
    explicit memory_source(std::vector<std::byte> bytes) : bytes_(std::move(bytes)) {}
    std::uint64_t size() const override { return bytes_.size(); }
    void read(std::uint64_t at, std::span<std::byte> into) const override;

private:
    std::vector<std::byte> bytes_;
};

bool exists(const std::string& path);
std::string read_text_file(const std::string& path);     // throws as file_source does
// The file appears, or takes the place of an older one, when it is complete. Throws VORAN_INVALID_OUTPUT_PATH.
void write_file(const std::string& path, std::span<const std::byte> bytes);

}  // namespace voran
