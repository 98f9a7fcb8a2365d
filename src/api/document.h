#pragma once

#include "api/load_options.h"
#include "api/part.h"

namespace voran {

// A part file that the host opened, and the parts that it uses. Nothing is read before it is asked for.
class ug_document {
public:
    ug_document(std::int32_t id) : id(id) {}

    // Refuses a path that does not end in ".prt".
    VORAN_ERROR open(std::string path, VORAN_OPTIONS load);
    // Null when the document is not active or its part can't be read.
    ug_part* root_part();

    bool is_active() const { return active_; }
    void set_active(bool active) { active_ = active; }

    const std::int32_t id;
    load_options options;
    std::atomic<VORAN_OPTIONS> load{VORAN_LOAD_COMPONENT_PARTS};

private:
    std::atomic<bool> active_ = false;
    std::string path_;
    std::mutex lock_;                                        // held while the root part is made, never while one is read
    std::vector<std::unique_ptr<ug_part>> parts_;            // names only find parts; the document owns each of them once
};

}  // namespace voran
