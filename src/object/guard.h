#pragma once

#include "voran/error.h"

#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <vector>

namespace voran {

// The copies for the host that some work makes. They are freed again when the work fails, as it does when they exceed what the document
// may still use: many objects of a small file may share one long text or list.
class host_copies {
public:
    // For all that this thread copies from now on. The part that is asked says so.
    static void set_limit(std::int64_t bytes);

    host_copies();
    ~host_copies();
    host_copies(const host_copies&) = delete;
    host_copies& operator=(const host_copies&) = delete;

    // From now on they belong to the host, or to the work that this was a part of.
    void release();

private:
    friend void* host_allocate(std::size_t size);
    std::vector<void*> copies_;  // of the outermost work; that within it only knows where its own begin
    std::size_t first_;
    std::size_t size_ = 0;
};

// Runs what may throw, and gives the error instead: no exception leaves the library. An output for the host is written last, when
// nothing can fail any more.
template <class Work> VORAN_ERROR guarded(Work work) noexcept try {
    host_copies copies;
    work();
    copies.release();
    return VORAN_OK;
} catch (VORAN_ERROR error) {
    return error;
} catch (...) {
    return VORAN_READ_FAILED;
}

// What some work gives; `refused` when it fails.
template <class Work> auto guarded_answer(Work work, std::invoke_result_t<Work> refused = {}) noexcept {
    guarded([&] { refused = work(); });
    return refused;
}

// False when something in a file can't be read. When memory runs out, the exception goes on.
template <class Read> bool is_readable(Read read) try {
    read();
    return true;
} catch (VORAN_ERROR) {
    return false;
}

inline void throw_error(VORAN_ERROR error) {
    if (error != VORAN_OK) throw error;
}

}  // namespace voran
