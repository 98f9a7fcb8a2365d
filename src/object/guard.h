#pragma once

#include "voran/error.h"

namespace voran {

// Runs what may throw, and gives the error instead: no exception leaves the library.
template <class Work> VORAN_ERROR guarded(Work work) noexcept try {
    work();
    return VORAN_OK;
} catch (VORAN_ERROR error) {
    return error;
} catch (...) {
    return VORAN_READ_FAILED;
}

inline void throw_error(VORAN_ERROR error) {
    if (error != VORAN_OK) throw error;
}

}  // namespace voran
