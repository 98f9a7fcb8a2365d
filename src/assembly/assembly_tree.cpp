#include "assembly/assembly_tree.h"

#include "api/document.h"
#include "api/guard.h"
#include "reader/text.h"

#include <algorithm>
#include <unordered_map>

namespace voran {
namespace {

// More than any machine has.
constexpr int deepest_level = 100;

// Moves what stands in the space of a sub-assembly's own file to where the assembly has the sub-assembly.
struct sub_assembly_place {
    ug_matrix4X4 place;
    double scale;                                            // lengths may have another unit

    ug_matrix4X4 operator()(const ug_matrix4X4& own) const {
        ug_matrix4X4 moved = place;
        for (std::size_t row = 0; row < 12; row += 4) {
            auto product = [&](std::size_t column) {
                double sum = 0;
                for (std::size_t i = 0; i < 3; i++) sum += place.values[row + i] * own.values[4 * i + column];
                return sum;
            };
            for (std::size_t column = 0; column < 3; column++) moved.values[row + column] = product(column);
            moved.values[row + 3] += scale * product(3);
        }
        return moved;
    }
};

double unit_length(const ug_part& part) { return part.file().header().is_in_inches() ? 25.4 : 1; }

std::int32_t last_save(const ug_part& part) {
    std::int32_t time = 0;
    if (part.history())
        for (const save_record& save : part.history()->saves) time = std::max(time, save.time);
    return time;
}

// Reads from the record of a reference set which instances it shows.
struct shown_instances final : ug_entity_details {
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

constexpr std::string_view everything = "Entire Part", nothing = "Empty";
bool shows_everything(std::string_view set) { return set == everything || set == "None"; }

std::string without_ending(const std::string& file) { return file.substr(0, file.rfind('.')); }

class tree_builder {
public:
    explicit tree_builder(ug_part& part) : part_(part), document_(part.document()), section_(*part.store(store_kind::assembly)) {}

    std::unique_ptr<assembly_tree> build();

private:
    void prepare(ug_instance& instance);
    void prepare(ug_component& component);
    std::string file_behind(const ug_entity& object, ref to) const;
    placed_part find_part(const std::string& file);

    bool put_below(ug_component& upper, ug_component& component);
    void take_stored_children(ug_component& upper);
    void take_lost_components(std::span<ug_component* const> components);

    void complete(ug_component& component);
    void follow(ug_component& upper, const ug_component& own, const sub_assembly_place& move, bool is_newer);
    void take_details(ug_component& component, const ug_component& own);
    ug_component* copy(const ug_component& own);

    void read_reference_sets();
    void choose_reference_set(ug_component& component);
    void take_reference_set(const ug_component& upper, ug_component& component);

    ug_part& part_;
    ug_document& document_;
    ug_om_reader& section_;
    std::unique_ptr<assembly_tree> tree_ = std::make_unique<assembly_tree>();
    std::unordered_map<std::string, placed_part> parts_;     // by the names of their files
};

std::unique_ptr<assembly_tree> tree_builder::build() {
    for (ug_instance* instance : part_.read_objects<ug_instance>({"OCC_instance", "OCC::BasicInstance"}, store_kind::assembly)) prepare(*instance);
    auto components = part_.read_objects<ug_component>({"OCC_part_occurrence"}, store_kind::assembly);
    for (ug_component* component : components) prepare(*component);

    auto root = std::ranges::find(components, ref(), [](const ug_component* c) { return c->links.parent; });
    if (root == components.end()) return nullptr;
    tree_->root = *root;
    tree_->root->placed = {&part_};
    read_reference_sets();
    take_stored_children(*tree_->root);
    take_lost_components(components);
    for (ug_component* component : tree_->root->children) complete(*component);
    return std::move(tree_);
}

// --- what the file of the assembly says

// The name of the file that an object refers to, in most cases through a part reference.
std::string tree_builder::file_behind(const ug_entity& object, ref to) const {
    if (const auto* reference = object.link<ug_part_reference>(to)) to = reference->file;
    const reference_entity* entity = section_.get_reference_entity(to);
    const file_record* record = entity ? part_.find_file(section_, *entity) : nullptr;
    return record ? std::string(file_name(record->file)) : std::string();
}

placed_part tree_builder::find_part(const std::string& file) {
    auto [found, is_new] = parts_.try_emplace(file);
    if (is_new) found->second = document_.use_part(part_, file);
    return found->second;
}

// A file with the right name may hold another part.
void tree_builder::prepare(ug_instance& instance) {
    std::string file = file_behind(instance, instance.part_link);
    instance.file = wide(file);
    instance.placed = find_part(file);
    std::string id = instance.placed.part ? instance.placed.part->part_id() : std::string();
    bool is_right = id.empty() || instance.part_id.empty() || id == instance.part_id;
    if (!is_right && !document_.options.allow_substitution) instance.placed.refused = VORAN_INVALID_COMPONENT_VERSION;
    if (equal_ignoring_case(instance.name, " inherited")) instance.name = without_ending(file);
}

void tree_builder::prepare(ug_component& component) {
    bool is_root = !component.links.parent;
    component.is_excluded = document_.options.filter != UG_LOAD_ALL_COMPONENTS;
    component.file = is_root ? std::string(file_name(part_.path())) : file_behind(component, component.links.part);
    std::string name = without_ending(component.file);
    if (auto* instance = component.link<ug_instance>(component.links.instance)) {
        component.instance = instance;
        component.id = instance->tag;
        component.placed = instance->placed;
        name = instance->name;
        if (component.reference_set.empty()) component.reference_set = instance->reference_set;
        instance->component = &component;
        instance->colour = component.colour;
        instance->layer = component.layer;
        instance->font = component.font;
        instance->has_own_colour = component.has_own_colour;
    } else if (const reference_entity* other = section_.get_reference_entity(component.links.instance)) {
        component.id = other->tag;
    }
    if (!component.has_own_name) component.name = name;
    if (component.reference_set.empty() && !is_root) component.reference_set = nothing;
}

// --- the tree

// False when the component would stand too deep.
bool tree_builder::put_below(ug_component& upper, ug_component& component) {
    if (upper.level == deepest_level) return false;
    component.level = upper.level + 1;
    component.parent = &upper;
    upper.children.push_back(&component);
    return true;
}

// A component that has a parent was met before.
void tree_builder::take_stored_children(ug_component& upper) {
    auto* child = upper.link<ug_component>(upper.links.first_child);
    while (child && !child->parent && child != tree_->root && put_below(upper, *child)) child = child->link<ug_component>(child->links.next_sibling);
    for (ug_component* component : upper.children) take_stored_children(*component);
}

// A damaged component does not tell which one comes next, but those behind it name their parent.
void tree_builder::take_lost_components(std::span<ug_component* const> components) {
    for (ug_component* component : components) {
        auto* upper = component->link<ug_component>(component->links.parent);
        bool is_lost = !component->parent && upper && (upper->parent || upper == tree_->root);
        if (is_lost && put_below(*upper, *component)) take_stored_children(*component);
    }
}

// --- sub-assemblies

// The assembly has stored what is below a component, with places in its own space. That holds as long as the file of the
// sub-assembly was not saved again.
void tree_builder::complete(ug_component& component) {
    const ug_part* part = component.placed.part;
    bool is_known = component.placed.status() == VORAN_OK && document_.loads_components();
    if (is_known && part->assembly()) {
        sub_assembly_place move{component.transform, unit_length(*part) / unit_length(part_)};
        follow(component, *part->assembly()->root, move, last_save(*part) > component.saved);
    } else if (is_known) {
        component.children.clear();
    } else {
        for (ug_component* child : component.children) {
            child->placed = find_part(child->file);
            complete(*child);
        }
    }
}

// Makes the components below `upper` those that the sub-assembly's own tree has below `own`.
void tree_builder::follow(ug_component& upper, const ug_component& own, const sub_assembly_place& move, bool is_newer) {
    std::unordered_map<std::int32_t, ug_component*> stored;
    for (ug_component* component : upper.children) stored.emplace(component->id, component);
    if (is_newer) upper.children.clear();
    choose_reference_set(upper);
    upper.is_ordered = upper.is_ordered || own.is_ordered;

    for (const ug_component* wanted : own.children) {
        auto known = stored.find(wanted->id);
        bool is_known = known != stored.end() && equal_ignoring_case(known->second->file, wanted->file);
        ug_component* component = is_known ? known->second : copy(*wanted);
        if (is_known) stored.erase(known);
        if ((is_newer || !is_known) && (!component || !put_below(upper, *component))) {
            upper.is_excluded = true;                        // too many, or too deep: it does not count as loaded
            return;
        }
        take_details(*component, *wanted);
        take_reference_set(upper, *component);
        // A place that the assembly itself gave to a component inside of the sub-assembly stays.
        if (is_known && (!is_newer || component->links.instance_override)) {
            complete(*component);
        } else {
            component->transform = move(wanted->transform);
            follow(*component, *wanted, move, true);
        }
    }
    // An older file of the sub-assembly lacks what was added later.
    for (auto& [id, component] : stored) component->placed = {find_part(component->file).part, VORAN_PART_NOT_FOUND};
}

void tree_builder::take_details(ug_component& component, const ug_component& own) {
    component.placed = own.placed;
    component.instance = own.instance;
    component.order_position = own.order_position;
    if (!component.has_own_name) component.name = own.name;
}

// The same record, read once more.
ug_component* tree_builder::copy(const ug_component& own) {
    if (!document_.count_component()) return nullptr;
    ug_component& made = *tree_->copies.emplace_back(std::make_unique<ug_component>());
    made.part = own.part;
    made.section = own.section;
    made.index = own.index;
    made.tag = own.tag;
    made.type = own.type;
    made.is_read = true;
    guarded([&] {
        record in(own.section->classes(), own.index, &made);
        made.read(in);
    });
    made.id = own.id;
    made.file = own.file;
    return &made;
}

// --- reference sets

void tree_builder::read_reference_sets() {
    ug_om_reader& model = *part_.store(store_kind::model);
    for (std::string_view name : {"Assy::ReferenceSet", "ES_base_reference_set", "ASSY_reference_design_model", "ASSY_reference_design",
                                  "ASSY_reference_design_lw"}) {
        const ug_om_class* stored = model.classes().find_class(name);
        for (std::uint32_t i = 0; stored && i < stored->count; i++) {
            shown_instances set;
            set.part = &part_;
            set.section = &model;
            guarded([&] {
                record in(model.classes(), stored->first + i, &set);
                set.read(in);
            });
            if (!set.name.empty()) tree_->reference_sets.emplace(std::move(set.name), std::move(set.sets));
        }
    }
}

// Those that the host wants come first. A part without any of them shows everything.
void tree_builder::choose_reference_set(ug_component& component) {
    const assembly_tree* own = component.placed.part ? component.placed.part->assembly() : nullptr;
    std::string& set = component.reference_set;
    if (!own || set == nothing) return;
    std::vector<std::string> wanted = document_.options.reference_sets;
    wanted.insert(wanted.end(), {"As Saved", std::string(everything)});
    for (std::string& name : wanted) {
        if (name == "As Saved") name = set;
        if (!shows_everything(name) && !own->reference_sets.contains(name)) continue;
        if (!shows_everything(name) || !shows_everything(set)) set = std::move(name);
        return;
    }
}

// The reference set of a sub-assembly tells those of its components. One that it leaves out does not count as loaded.
void tree_builder::take_reference_set(const ug_component& upper, ug_component& component) {
    const assembly_tree* own = upper.placed.part ? upper.placed.part->assembly() : nullptr;
    if (!own || !component.instance) return;
    std::string& set = component.reference_set;
    if (shows_everything(upper.reference_set)) {
        set = component.instance->reference_set;
    } else {
        auto shown = own->reference_sets.find(upper.reference_set);
        bool is_shown = shown != own->reference_sets.end() && shown->second.contains(component.id);
        set = is_shown ? shown->second.at(component.id) : "";
        if (!is_shown && upper.reference_set != nothing) component.is_excluded = true;
    }
    if (set.empty()) set = nothing;
}

}  // namespace

std::unique_ptr<assembly_tree> build_assembly(ug_part& part) { return part.store(store_kind::assembly) ? tree_builder(part).build() : nullptr; }

}  // namespace voran
