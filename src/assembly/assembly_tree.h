#pragma once

#include "assembly/component.h"

#include <map>

namespace voran {

// The components of an assembly as a designer sees them.
struct assembly_tree {
    ug_component* root = nullptr;
    std::vector<std::unique_ptr<ug_component>> copies;       // of components that only a sub-assembly's file has
    // What each reference set of the part shows: the tags of its instances, and the reference sets of the parts behind them.
    std::map<std::string, std::map<std::int32_t, std::string>> reference_sets;
};

// Finds the parts of all components, and loads those that are assemblies. Null without components.
std::unique_ptr<assembly_tree> build_assembly(ug_part& part);

}  // namespace voran
