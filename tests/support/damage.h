#pragma once

#include "voran/error.h"

#include <algorithm>
#include <cstddef>
#include <span>
#include <string_view>
#include <vector>

namespace voran {

// Reads the bytes again and again, each time cut at another place, or with a lie in the place of other bytes: every count, length,
// offset and reference is zero, huge or negative once. Reading may fail, but only with a VORAN_ERROR.
template <class Read> void read_damaged(const std::vector<std::byte>& sound, Read read) {
    using namespace std::string_view_literals;
    auto try_to_read = [&](const std::vector<std::byte>& bytes) {
        try {
            read(bytes);
        } catch (VORAN_ERROR) {}
    };
    for (std::size_t at = 0; at < sound.size(); at++) {
        try_to_read({sound.begin(), sound.begin() + static_cast<std::ptrdiff_t>(at)});
        for (std::string_view lie :
             {"\0"sv, "\x7F"sv, "\xFF"sv, "\xFF\xFF\xFF\x7F"sv, "\x7F\xFF\xFF\xFF"sv, "\xFF\xFF\xFF\xFF"sv}) {
            std::vector<std::byte> damaged = sound;
            std::ranges::copy(std::as_bytes(std::span(lie.substr(0, sound.size() - at))),
                              damaged.begin() + static_cast<std::ptrdiff_t>(at));
            try_to_read(damaged);
        }
    }
}

}  // namespace voran
