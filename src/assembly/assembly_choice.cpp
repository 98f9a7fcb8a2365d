/*
 * Decides which reference set a sub-assembly or component shows, and which components count as
 * loaded. While the tree is built, a component first gets its set from the sub-assembly above
 * through take_reference_set; settle_reference_set then fixes the name that its own children will
 * look up. This has to run from the top down. The choice itself is made in choose_reference_set,
 * which shown_reference_set also uses to answer for a finished tree.
 */
#include "assembly/assembly_tree.h"
#include "assembly/component_sets.h"
#include "assembly/reference_sets.h"
#include "part/document.h"
#include "reader/text.h"

namespace voran {
namespace {

bool shows_everything(std::string_view set) { return set == "Entire Part" || set == "None"; }

ug_reference_set* find_reference_set(const ug_part& part, std::string_view name) {
    // The lock covers only the search, not the later use of the set that is returned.
    std::scoped_lock hold(part.lock);
    for (ug_entity* object : part.objects_of_type(UG_TYPE_REFERENCE_SET))
        if (auto* set = dynamic_cast<ug_reference_set*>(object); set && set->name == name) return set;
    return nullptr;
}

// Null for an instance that the reference set leaves out.
const ug_reference_set::shown_instance* find_instance(const ug_part& part, std::string_view set, std::int32_t tag) {
    // Null also when the part has no such set, so callers can't tell the two cases apart.
    if (const ug_reference_set* found = find_reference_set(part, set))
        for (const ug_reference_set::shown_instance& instance : found->instances)
            if (instance.tag == tag) return &instance;
    return nullptr;
}

const ug_part* loaded_assembly(const ug_component& component) {
    const ug_part* part = component.draft->placed.part;
    return part && part->assembly() ? part : nullptr;
}

// "None" stays, as it shows the same as the entire part.
const std::string& name_shown(const ug_part& part, const std::string& saved) {
    // The result refers either to `saved` or to the name of the chosen set, so both must outlive
    // its use.
    const ug_reference_set& chosen = choose_reference_set(part, saved);
    return chosen.is_entire_part() && shows_everything(saved) ? saved : chosen.name;
}

void include_all(ug_component& component) {
    component.draft->is_excluded = false;
    for (ug_component* child : component.draft->children) include_all(*child);
}

}  // namespace

ug_reference_set& choose_reference_set(const ug_part& part, const std::string& saved) {
    std::vector<std::string> wanted = part.document().options.reference_sets;
    wanted.push_back(saved);
    // The names from the options come first and the saved one last. With options {"MODEL", "As
    // Saved"} and "BODY" saved, MODEL is tried before BODY. A name that shows everything ends the
    // search, and so does running out of names: both give the entire part.
    for (const std::string& name : wanted) {
        const std::string& set = name == "As Saved" ? saved : name;
        if (shows_everything(set)) break;
        if (ug_reference_set* found = find_reference_set(part, set)) return *found;
    }
    return part.entire_part();
}

void settle_reference_set(ug_component& sub_assembly) {
    const ug_part* own = loaded_assembly(sub_assembly);
    std::string& set = sub_assembly.draft->reference_set;
    // An empty set is kept, as resolving it would bring back components that were left out.
    if (own && set != empty_set) set = name_shown(*own, set);
}

const std::string& shown_reference_set(const ug_component& component) {
    const component_place& place = component.place();
    const std::string& saved = place.reference_set;
    const ug_part* part = place.placed.part;
    bool is_known = part && (part->is_loaded() || !part->document().options.reference_sets.empty());
    // The top of the tree, an empty set and a component that is not loaded keep the saved name.
    if (!is_known || !place.parent || saved == empty_set || component.load_status() != VORAN_OK) return saved;
    part = place.placed.get();
    return part ? name_shown(*part, saved) : saved;
}

// A component that the reference set leaves out stays in the tree, but does not count as loaded.
void take_reference_set(const ug_component& sub_assembly, ug_component& component) {
    const ug_part* own = loaded_assembly(sub_assembly);
    component_place& place = *component.draft;
    if (!own || !place.instance) return;
    const std::string& chosen = sub_assembly.draft->reference_set;
    std::string& set = place.reference_set;
    set = place.instance->reference_set;
    if (!shows_everything(chosen)) {
        // If the chosen set lists the instance with a set of its own, that one wins; if it lists
        // it without one, the instance's set from above stays. An instance not listed gets the
        // empty set and is excluded, unless the sub-assembly itself shows the empty set.
        const auto* shown = find_instance(*own, chosen, component.id);
        if (!shown) set = empty_set;
        else if (!shown->reference_set.empty()) set = shown->reference_set;
        if (!shown && chosen != empty_set) place.is_excluded = true;
    }
    if (set.empty()) set = empty_set;
}

void include_last_components(ug_part& part) {
    auto for_each = [&](const ug_component_set& set, const std::vector<ref>& links, auto include) {
        for (ref link : links)
            if (auto* component = set.target<ug_component>(link)) include(*component);
    };
    for (const ug_component_set* set : part.read_objects<ug_component_set>({"CSET"})) {
        // Components start out excluded under this filter; these loops take the mark away again.
        // The children must already be linked, because include_all walks down through them.
        if (!equal_ignoring_case(set->name, "CurrentComponents")) continue;
        for_each(*set, set->alone, [](ug_component& component) { component.draft->is_excluded = false; });
        for_each(*set, set->with_children, include_all);
    }
}

}  // namespace voran
