#pragma once

#include "assembly/component.h"

#include <map>

namespace voran {

// What each reference set of a part shows: the tags of its instances, and the reference set of the part behind each.
using shown_instances = std::map<std::string, std::map<std::int32_t, std::string>>;

// The components of an assembly as a designer sees them.
struct assembly_tree {
    ug_component* root = nullptr;
    std::vector<std::unique_ptr<ug_component>> copies;  // of components that only a sub-assembly's file has
    shown_instances reference_sets;
};

// Finds the parts of all components, and loads those that are assemblies. Null without components.
std::unique_ptr<assembly_tree> build_assembly(ug_part& part);

// --- what is shown of the tree, in assembly_choice.cpp

shown_instances read_reference_sets(ug_part& part);
// Settles which of its reference sets the part of a component shows. Those that the host wants come first.
void choose_reference_set(ug_component& component);
// The reference set of a sub-assembly tells those of its components.
void take_reference_set(const ug_component& sub_assembly, ug_component& component);
// Includes the components that were loaded when the assembly was saved.
void include_last_components(ug_part& part);

}  // namespace voran
