#include "assembly/assembly_tree.h"
#include "assembly/component_sets.h"
#include "assembly/reference_sets.h"
#include "part/document.h"
#include "reader/text.h"

namespace voran {
namespace {

bool shows_everything(std::string_view set) { return set == "Entire Part" || set == "None"; }

ug_reference_set* find_reference_set(const ug_part& part, std::string_view name) {
    std::scoped_lock hold(part.lock);
    for (ug_entity* object : part.objects_of_type(UG_TYPE_REFERENCE_SET))
        if (auto* set = dynamic_cast<ug_reference_set*>(object); set && set->name == name) return set;
    return nullptr;
}

// Null for an instance that the reference set leaves out.
const ug_reference_set::shown_instance* find_instance(const ug_part& part, std::string_view set, std::int32_t tag) {
    if (const ug_reference_set* found = find_reference_set(part, set))
        for (const ug_reference_set::shown_instance& instance : found->instances)
            if (instance.tag == tag) return &instance;
    return nullptr;
}

const ug_part* loaded_assembly(const ug_component& component) {
    const ug_part* part = component.placed.part;
    return part && part->assembly() ? part : nullptr;
}

// "None" stays, as it shows the same as the entire part.
const std::string& name_shown(const ug_part& part, const std::string& saved) {
    const ug_reference_set& chosen = choose_reference_set(part, saved);
    return chosen.is_entire_part() && shows_everything(saved) ? saved : chosen.name;
}

void include_all(ug_component& component) {
    component.is_excluded = false;
    for (ug_component* child : component.children) include_all(*child);
}

}  // namespace

ug_reference_set& choose_reference_set(const ug_part& part, const std::string& saved) {
    std::vector<std::string> wanted = part.document().options.reference_sets;
    wanted.push_back(saved);
    for (const std::string& name : wanted) {
        const std::string& set = name == "As Saved" ? saved : name;
        if (shows_everything(set)) break;
        if (ug_reference_set* found = find_reference_set(part, set)) return *found;
    }
    return part.entire_part();
}

void settle_reference_set(ug_component& sub_assembly) {
    const ug_part* own = loaded_assembly(sub_assembly);
    if (own && sub_assembly.reference_set != empty_set) sub_assembly.reference_set = name_shown(*own, sub_assembly.reference_set);
}

const std::string& shown_reference_set(const ug_component& component) {
    const std::string& saved = component.reference_set;
    const ug_part* part = component.placed.part;
    bool is_known = part && (part->is_loaded() || !part->document().options.reference_sets.empty());
    if (!is_known || !component.parent || saved == empty_set || component.load_status() != VORAN_OK) return saved;
    part = component.placed.get();
    return part ? name_shown(*part, saved) : saved;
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
        if (!equal_ignoring_case(set->name, "CurrentComponents")) continue;
        for_each(*set, set->alone, [](ug_component& component) { component.is_excluded = false; });
        for_each(*set, set->with_children, include_all);
    }
}

}  // namespace voran
