#pragma once

#include "voran/error.h"

struct UG_PART;

namespace voran {

class ug_part;

// The part that a component or an instance stands for.
struct placed_part {
    ug_part* part = nullptr;
    VORAN_ERROR refused = VORAN_OK;  // why the host does not get it, although its file is there
    bool is_substitute = false;      // the host named the file, so it may hold another part than the assembly has seen

    bool operator==(const placed_part&) const = default;
    VORAN_ERROR status() const;
    ug_part* get() const;      // loaded; null when the host does not get it
    UG_PART* answers() const;  // of that part
};

}  // namespace voran
