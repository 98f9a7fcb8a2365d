/*
 * Turns a named set into the list of its components and answers the host's questions about it. The
 * count and the single members both come from members(), which has find_members build the list at
 * the first call and the part keep it. Two names are special, and for them the tree's root alone
 * can stand for the whole.
 */
#include "assembly/component_sets.h"

#include "assembly/assembly_tree.h"
#include "object/guard.h"
#include "part/part.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {

// The components that were loaded stand for the whole document when they include its root.
std::vector<ug_component*> ug_component_set::find_members() const {
    const assembly_tree* tree = part->assembly();
    // Without a tree this name is treated like others, and the stored tables decide.
    if (tree && equal_ignoring_case(name, "AllComponents")) return {tree->root};

    std::vector<ug_component*> found;
    bool is_current = equal_ignoring_case(name, "CurrentComponents"), is_complete = true;
    for (const std::vector<ref>* table : {&alone, &with_children}) {
        for (ref place : *table) {
            auto* component = target<ug_component>(place);
            if (!component) continue;
            // Only the current components leave out what is not loaded, and one such component is
            // enough to keep the root from standing for all.
            if (is_current && component->load_status() == VORAN_PART_NOT_LOADED) is_complete = false;
            else found.push_back(component);
        }
    }
    bool has_root = tree && part->is_root() && std::ranges::find(found, tree->root) != found.end();
    if (is_current && is_complete && has_root) return {tree->root};
    return found;
}

const std::vector<ug_component*>& ug_component_set::members() const {
    return members_.get(*part, [&] { return part->keep(std::make_unique<std::vector<ug_component*>>(find_members())); });
}

// A set without a name gives null, not an empty text.
const char* component_set_answers::GetName() { return set_.name.empty() ? nullptr : set_.name.c_str(); }

std::uint32_t component_set_answers::GetCount() {
    std::uint32_t count = 0;
    guarded([&] { count = static_cast<std::uint32_t>(set_.members().size()); });
    return count;
}

VORAN_ERROR component_set_answers::GetMember(std::int32_t index, UG_ENTITY** component) {
    if (!component) return VORAN_INVALID_PARAMETER;
    *component = nullptr;
    return guarded([&] {
        const std::vector<ug_component*>& members = set_.members();
        // The range is 0 to the count less one; outside of it the error is returned and the result
        // stays null.
        if (index < 0 || static_cast<std::size_t>(index) >= members.size()) throw VORAN_INVALID_PARAMETER;
        *component = members[static_cast<std::size_t>(index)];
    });
}

}  // namespace voran

UG_COMPONENT_GROUP* UG_COMPONENT_GROUP::cast(UG_ENTITY* entity) { return voran::cast_active<UG_COMPONENT_GROUP>(entity); }
