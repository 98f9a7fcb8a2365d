#pragma once

#include "voran/load_options.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace voran {

// How a document finds the parts of its components, and which of them it loads. Lists grow with everything that is applied.
struct load_options {
    UG_LOAD_OPTION option = UG_LOAD_FROM_DIRECTORY;
    UG_LOAD_FILTER filter = UG_LOAD_ALL_COMPONENTS;
    bool allow_substitution = false;
    bool apply_to_all_levels = false;
    std::vector<std::string> search_paths, reference_sets;
    std::map<std::string, std::string> substitutions;  // from a component to the file that takes its place

    // Throws VORAN_INVALID_PARAMETER for texts that are missing, and changes nothing then.
    void apply(const UG_LOAD_OPTIONS& options);
    void apply(const VORAN_INPUT_OPTIONS& options);
    void read(const std::string& file);  // a file that can't be read changes nothing
    void parse(std::string_view text);   // of a load-options file
};

}  // namespace voran
