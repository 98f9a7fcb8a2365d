/*
 * Decides whether the host gets the part that a component or an instance stands for, and loads it
 * on demand. get() loads only after status() agrees, and answers() builds on get().
 */
#include "part/placed_part.h"

#include "object/guard.h"
#include "part/document.h"

namespace voran {

VORAN_ERROR placed_part::status() const {
    // Opening comes first because the checks below read the part's error.
    if (part && part->was_interrupted()) part->open();
    if (!part || refused == VORAN_PART_NOT_FOUND || part->error() == VORAN_FILE_NOT_FOUND) return VORAN_PART_NOT_FOUND;
    if (part->error() != VORAN_OK) return part->error();
    if (refused != VORAN_OK) return refused;
    return part->is_loaded() || part->document().loads_components() ? VORAN_OK : VORAN_PART_NOT_LOADED;
}

ug_part* placed_part::get() const { return status() == VORAN_OK && part->ensure_loaded() == VORAN_OK ? part : nullptr; }

UG_PART* placed_part::answers() const {
    return guarded_answer([&] {
        const ug_part* placed = get();
        return placed ? placed->answers() : nullptr;
    });
}

}  // namespace voran
