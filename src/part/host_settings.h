#pragma once

#include "voran/error.h"
#include "voran/kernel.h"
#include "voran/load_options.h"

#include <map>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace voran {

// What a host sets for all documents, also for those that are open.
class host_settings {
public:
    // The host's Parasolid kernel, once it is registered. One that lacks a needed function is refused.
    VORAN_ERROR set_kernel(const PS_COMPONENT& kernel);
    std::optional<PS_COMPONENT> kernel();

    // The places to look for component files, instead of the one that load options name. Only the first list counts.
    VORAN_ERROR set_search_order(std::span<const VORAN_COMPONENT_SEARCH_PRIORITY> places);
    std::vector<VORAN_COMPONENT_SEARCH_PRIORITY> search_order();

    // The file to load instead of the one at a path.
    VORAN_ERROR set_substitute(std::string path, std::string substitute);
    std::optional<std::string> substitute_for(const std::string& path);

private:
    std::mutex lock_;
    std::optional<PS_COMPONENT> kernel_;
    std::vector<VORAN_COMPONENT_SEARCH_PRIORITY> search_order_;
    std::map<std::string, std::string> substitutes_;
};

}  // namespace voran
