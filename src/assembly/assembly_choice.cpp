#include "api/document.h"
#include "assembly/assembly_tree.h"
#include "assembly/component_sets.h"
#include "assembly/reference_sets.h"

#include <algorithm>

namespace voran {
namespace {

constexpr std::string_view everything = "Entire Part";
bool shows_everything(std::string_view set) { return set == everything || set == "None"; }

void include_all(ug_component& component) {
    component.is_excluded = false;
    for (ug_component* child : component.children) include_all(*child);
}

const ug_part* loaded_assembly(const ug_component& component) {
    const ug_part* part = component.placed.part;
    return part && part->assembly() ? part : nullptr;
}

// Null for an instance that the reference set leaves out.
const ug_reference_set::shown_instance* find_instance(const ug_part& part, const std::string& set, std::int32_t tag) {
    const auto* found = dynamic_cast<const ug_reference_set*>(find_reference_set(part, set));
    if (!found) return nullptr;
    auto instance = std::ranges::find(found->instances, tag, &ug_reference_set::shown_instance::tag);
    return instance == found->instances.end() ? nullptr : &*instance;
}

}  // namespace

// A part without any of those that it should show shows everything.
void choose_reference_set(ug_component& component) {
    const ug_part* own = loaded_assembly(component);
    std::string& set = component.reference_set;
    if (!own || set == empty_set) return;
    std::vector<std::string> wanted = own->document().options.reference_sets;
    wanted.insert(wanted.end(), {"As Saved", std::string(everything)});
    for (std::string& name : wanted) {
        if (name == "As Saved") name = set;
        if (!shows_everything(name) && !find_reference_set(*own, name)) continue;
        if (!shows_everything(name) || !shows_everything(set)) set = std::move(name);
        return;
    }
}

// A component that the reference set leaves out stays in the tree, but does not count as loaded.
void take_reference_set(const ug_component& sub_assembly, ug_component& component) {
    const ug_part* own = loaded_assembly(sub_assembly);
    if (!own || !component.instance) return;
    std::string& set = component.reference_set;
    set = component.instance->reference_set;
    if (!shows_everything(sub_assembly.reference_set)) {
        const auto* shown = find_instance(*own, sub_assembly.reference_set, component.id);
        if (!shown) set = empty_set;
        else if (!shown->reference_set.empty()) set = shown->reference_set;
        if (!shown && sub_assembly.reference_set != empty_set) component.is_excluded = true;
    }
    if (set.empty()) set = empty_set;
}

void include_last_components(ug_part& part) {
    auto for_each = [&](const ug_component_set& set, const std::vector<ref>& links, auto include) {
        for (ref link : links)
            if (auto* component = set.target<ug_component>(link)) include(*component);
    };
    for (const ug_component_set* set : part.read_objects<ug_component_set>({"CSET"})) {
        if (set->name != "CurrentComponents") continue;
        for_each(*set, set->alone, [](ug_component& component) { component.is_excluded = false; });
        for_each(*set, set->with_children, include_all);
    }
}

}  // namespace voran
