#pragma once

#include "voran/error.h"

#include <atomic>
#include <cstddef>
#include <cstdint>

namespace voran {

// What the files of a document may make the library keep. All that grows with a number or a text in a file is charged here, so small files
// that are made for it can't fill the memory. Real parts keep at most three times their size, and hosts get copies of some of it.
class memory_budget {
public:
    explicit memory_budget(std::uint64_t file_size = 0) { add_file(file_size); }
    void add_file(std::uint64_t size) { left_ += static_cast<std::int64_t>(size) * 32; }

    // Throws when it is used up. What was kept before stays.
    void charge(std::size_t bytes) {
        auto size = static_cast<std::int64_t>(bytes);
        if (left_.fetch_sub(size, std::memory_order_relaxed) >= size) return;
        left_ += size;
        throw VORAN_READ_FAILED;
    }
    // For what is given back soon.
    void check(std::size_t bytes) const {
        if (left() < static_cast<std::int64_t>(bytes)) throw VORAN_READ_FAILED;
    }
    std::int64_t left() const { return left_; }

private:
    std::atomic<std::int64_t> left_ = 32 << 20;
};

}  // namespace voran
