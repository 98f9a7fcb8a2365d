#pragma once

#include "voran/error.h"

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

namespace voran {

class open_file;

// Bytes that can be read at any place, and by several threads at once.
class byte_source {
public:
    virtual ~byte_source() = default;
    virtual std::uint64_t size() const = 0;
    // Throws VORAN_READ_FAILED when not all of the range is there.
    virtual void read(std::uint64_t at, std::span<std::byte> into) const = 0;
    // Many reads are faster while the result lives.
    virtual std::shared_ptr<const void> keep_open() const { return nullptr; }

    // Why the bytes were out of reach when somebody wanted them; VORAN_OK when they never were.
    virtual VORAN_ERROR error() const { return VORAN_OK; }
    // Were they, and are they there again? That forgets the error.
    virtual bool is_back() const { return false; }
};

// A file that is open only while it is read: an assembly may have thousands. Once changed, it can't be read any more.
class file_source final : public byte_source {
public:
    // Throws VORAN_FILE_NOT_FOUND, VORAN_FILE_IN_USE when another program has locked it, VORAN_NO_PERMISSION also for folders.
    explicit file_source(std::string path);
    std::uint64_t size() const override { return size_; }
    void read(std::uint64_t at, std::span<std::byte> into) const override;
    std::shared_ptr<const void> keep_open() const override;
    VORAN_ERROR error() const override { return error_; }
    bool is_back() const override;

private:
    std::shared_ptr<const open_file> open() const;
    template <class Work> auto reach(Work work) const;

    std::string path_;
    std::uint64_t size_ = 0;
    std::int64_t changed_ = 0;
    mutable std::mutex lock_;
    mutable std::weak_ptr<const open_file> file_;
    mutable std::atomic<VORAN_ERROR> error_ = VORAN_OK;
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
std::string read_text_file(const std::string& path);  // throws as file_source does

// A file that is complete before it appears, or takes the place of an older one.
class new_file {
public:
    // Throws VORAN_INVALID_OUTPUT_PATH for a path where no file can be, and `unfinished` when the bytes can't all be written.
    new_file(std::string path, std::span<const std::byte> bytes, VORAN_ERROR unfinished);
    ~new_file();
    new_file(const new_file&) = delete;
    new_file& operator=(const new_file&) = delete;
    void appear();

private:
    std::string path_, written_;  // what was written has another name until it appears
};
inline void write_file(const std::string& path, std::span<const std::byte> bytes,
                       VORAN_ERROR unfinished = VORAN_INVALID_OUTPUT_PATH) {
    new_file(path, bytes, unfinished).appear();
}

}  // namespace voran
