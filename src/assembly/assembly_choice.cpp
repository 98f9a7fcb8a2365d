#include "api/document.h"
#include "api/guard.h"
#include "assembly/assembly_tree.h"

namespace voran {
namespace {

constexpr std::string_view everything = "Entire Part", nothing = "Empty";
bool shows_everything(std::string_view set) { return set == everything || set == "None"; }

// The instances in a reference set.
struct set_of_instances final : ug_entity_details {
    void read(record& in) override { in.read<"H">(); }
    void take_linked(record& in, std::string_view kind, stored_values&& values) override {
        if (!kind.starts_with("RSINS")) return ug_entity_details::take_linked(in, kind, std::move(values));
        const reference_entity* instance = section->get_reference_entity(values.links[0]);
        if (!instance) return;
        std::string& set = sets[instance->tag];
        for (std::int32_t letter : values.integers)
            if (letter != 0) set += static_cast<char>(letter);
    }

    std::map<std::int32_t, std::string> sets;
};

struct set_of_components final : ug_entity_details {
    void read(record& in) override { in.read<"H S [r]'components' [r]'components with all below'">(alone, with_all_below); }

    std::vector<ref> alone, with_all_below;
};

// Reads objects of the model for what only the tree needs to know of them.
template <class T, class Use> void read_records(ug_part& part, std::initializer_list<std::string_view> classes, Use use) {
    ug_om_reader& model = *part.store(store_kind::model);
    for (std::string_view name : classes) {
        const ug_om_class* stored = model.classes().find_class(name);
        for (std::uint32_t i = 0; stored && i < stored->count; i++) {
            T object;
            object.part = &part;
            object.section = &model;
            guarded([&] {
                record in(model.classes(), stored->first + i, &object);
                object.read(in);
            });
            use(object);
        }
    }
}

void include_all(ug_component& component) {
    component.is_excluded = false;
    for (ug_component* child : component.children) include_all(*child);
}

const assembly_tree* tree_behind(const ug_component& component) {
    return component.placed.part ? component.placed.part->assembly() : nullptr;
}

}  // namespace

shown_instances read_reference_sets(ug_part& part) {
    shown_instances found;
    read_records<set_of_instances>(part,
                                   {"Assy::ReferenceSet", "ES_base_reference_set", "ASSY_reference_design_model",
                                    "ASSY_reference_design", "ASSY_reference_design_lw"},
                                   [&](set_of_instances& set) { found.emplace(set.name, std::move(set.sets)); });
    return found;
}

// A part without any of those that it should show shows everything.
void choose_reference_set(ug_component& component) {
    const assembly_tree* own = tree_behind(component);
    std::string& set = component.reference_set;
    if (!own || set == nothing) return;
    std::vector<std::string> wanted = component.part->document().options.reference_sets;
    wanted.insert(wanted.end(), {"As Saved", std::string(everything)});
    for (std::string& name : wanted) {
        if (name == "As Saved") name = set;
        if (!shows_everything(name) && !own->reference_sets.contains(name)) continue;
        if (!shows_everything(name) || !shows_everything(set)) set = std::move(name);
        return;
    }
}

// A component that the reference set leaves out stays in the tree, but does not count as loaded.
void take_reference_set(const ug_component& sub_assembly, ug_component& component) {
    const assembly_tree* own = tree_behind(sub_assembly);
    if (!own || !component.instance) return;
    std::string& set = component.reference_set;
    if (shows_everything(sub_assembly.reference_set)) {
        set = component.instance->reference_set;
    } else {
        auto shown = own->reference_sets.find(sub_assembly.reference_set);
        bool is_shown = shown != own->reference_sets.end() && shown->second.contains(component.id);
        set = is_shown ? shown->second.at(component.id) : "";
        if (!is_shown && sub_assembly.reference_set != nothing) component.is_excluded = true;
    }
    if (set.empty()) set = nothing;
}

void include_last_components(ug_part& part) {
    read_records<set_of_components>(part, {"CSET"}, [&](const set_of_components& set) {
        if (set.name != "CurrentComponents") return;
        auto component_of = [&](ref to) {
            const reference_entity* entity = set.section->get_reference_entity(to);
            ug_entity* found = entity ? part.store(store_kind::assembly)->get_object_by_tag(entity->tag) : nullptr;
            return dynamic_cast<ug_component*>(found);
        };
        for (ref to : set.alone)
            if (ug_component* component = component_of(to)) component->is_excluded = false;
        for (ref to : set.with_all_below)
            if (ug_component* component = component_of(to)) include_all(*component);
    });
}

}  // namespace voran
