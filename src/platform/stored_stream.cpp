/*
 * Maps positions in a stream to places in a file through a list of pieces. append adds to the end,
 * so the pieces are sorted by where they begin in the stream, and reads find theirs by binary
 * search.
 */
#include "platform/stored_stream.h"

#include <algorithm>

namespace voran {

void stored_stream::append(std::uint64_t at, std::uint64_t count) {
    // Bytes that directly follow the last piece in the file only lengthen it: with one piece at
    // 100 and 50 bytes held, a next place of 150 adds no piece.
    if (pieces_.empty() || pieces_.back().at + (held - pieces_.back().begin) != at) pieces_.push_back({held, at});
    held += count;
}

std::size_t stored_stream::piece_with(std::uint64_t position) const {
    auto behind = std::upper_bound(pieces_.begin(), pieces_.end(), position,
                                   [](std::uint64_t position, const piece& p) { return position < p.begin; });
    // Needs at least one piece. The first begins at 0, so the subtraction can't go below zero.
    return static_cast<std::size_t>(behind - pieces_.begin()) - 1;
}

std::uint64_t stored_stream::place(std::uint64_t position) const {
    const piece& p = pieces_[piece_with(position)];
    return p.at + (position - p.begin);
}

std::vector<std::byte> stored_stream::read(const byte_source& file, std::uint64_t at, std::uint64_t count) const {
    if (at > held || count > held - at) throw VORAN_READ_FAILED;
    std::vector<std::byte> bytes;
    // Also keeps a stream without pieces away from piece_with.
    if (count == 0) return bytes;
    bytes.reserve(count);
    // Short steps: the vector clears what it grows by, which costs next to nothing while it is in the processor's cache.
    constexpr std::uint64_t longest_step = 1 << 18;
    for (std::size_t i = piece_with(at); bytes.size() < count;) {
        std::uint64_t end = i + 1 < pieces_.size() ? pieces_[i + 1].begin : held;
        std::uint64_t step = std::min({count - bytes.size(), end - at, longest_step});
        bytes.resize(bytes.size() + step);
        file.read(pieces_[i].at + (at - pieces_[i].begin), std::span(bytes).last(step));
        at += step;
        if (at == end) i++;
    }
    return bytes;
}

}  // namespace voran
