#pragma once

#include "platform/file.h"

namespace voran {

// A stream inside of a file, in one piece or in many.
struct stored_stream {
    stored_stream() = default;
    stored_stream(std::string path, std::uint64_t size) : path(std::move(path)), size(size) {}

    std::string path;  // "UG_PART/UG_PART"
    std::uint64_t size = 0;
    std::uint64_t held = 0;  // how much of it has a place; less than `size` when the file is damaged

    // Places the next bytes of the stream.
    void append(std::uint64_t at, std::uint64_t count);
    // The place in the file of a byte that is held.
    std::uint64_t place(std::uint64_t position) const;
    // Throws VORAN_READ_FAILED when not all of the range is held.
    std::vector<std::byte> read(const byte_source& file, std::uint64_t at, std::uint64_t count) const;

private:
    struct piece {
        std::uint64_t begin;  // in the stream
        std::uint64_t at;     // in the file
    };
    std::size_t piece_with(std::uint64_t position) const;
    std::vector<piece> pieces_;
};

}  // namespace voran
