#pragma once

#include "assembly/component.h"

namespace voran {

// The reference set that shows nothing; a component without any has it.
constexpr std::string_view empty_set = "Empty";

// The components of an assembly as a designer sees them.
struct assembly_tree {
    ug_component* root = nullptr;
    std::vector<std::unique_ptr<ug_component>> copies;  // of components that only a sub-assembly's file has
};

// Finds the parts of all components, and loads those that are assemblies. Null without components.
std::unique_ptr<assembly_tree> build_assembly(ug_part& part);
// The same when more parts can be had than before. Components stay the objects that they are.
void build_again(ug_part& part, assembly_tree& tree);

// --- what is shown of the tree, in assembly_choice.cpp

// Settles which of its reference sets a sub-assembly shows, as far as it is loaded.
void settle_reference_set(ug_component& sub_assembly);
// The name of the set that a component shows. The sets of a part that is no assembly are known when it is loaded; only for a choice of
// the host it is loaded here.
const std::string& shown_reference_set(const ug_component& component);
// The reference set of a sub-assembly tells those of its components.
void take_reference_set(const ug_component& sub_assembly, ug_component& component);
// Includes the components that were loaded when the assembly was saved.
void include_last_components(ug_part& part);

}  // namespace voran
