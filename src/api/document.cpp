/*
 * Keeps the path and load choice of one part file, and makes its root part the first time that it
 * is asked for. Opening looks only at the ending of the path and reads nothing.
 */
#include "api/document.h"

#include "reader/text.h"

namespace voran {

VORAN_ERROR ug_document::open(std::string path, VORAN_OPTIONS how) {
    std::size_t dot = path.rfind('.');
    // The last dot counts, so "gear.v2.PRT" passes and "gear.prt.bak" does not.
    if (dot == path.npos || !equal_ignoring_case(path.substr(dot), ".prt")) return VORAN_NOT_A_PART_FILE;
    path_ = std::move(path);
    load = how;
    return VORAN_OK;
}

ug_part* ug_document::root_part() {
    if (!active_ || path_.empty()) return nullptr;
    {
        std::scoped_lock hold(lock_);
        if (parts_.empty()) parts_.push_back(std::make_unique<ug_part>(*this, path_, true));
    }
    return parts_.front()->ensure_loaded() == VORAN_OK ? parts_.front().get() : nullptr;
}

}  // namespace voran
