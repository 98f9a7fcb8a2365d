#include "assembly/assembly_tree.h"

#include "assembly/component_order.h"
#include "object/guard.h"
#include "object/matrix_product.h"
#include "part/document.h"
#include "reader/text.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>
#include <utility>

namespace voran {
namespace {

// Moves what stands in the space of a sub-assembly's own file to where the assembly has the sub-assembly.
struct sub_assembly_place {
    ug_matrix4X4 place;
    double scale = 1;  // lengths may have another unit

    ug_matrix4X4 operator()(const ug_matrix4X4& own) const {
        ug_matrix4X4 scaled = own;
        for (std::size_t shift : {3, 7, 11}) scaled.values[shift] *= scale;
        return place * scaled;
    }
};

double unit_length(const ug_part& part) { return part.file().header().is_in_inches() ? 25.4 : 1; }

std::int32_t last_save(const ug_part& part) {
    std::int32_t time = 0;
    if (part.history())
        for (const save_record& save : part.history()->saves) time = std::max(time, save.time);
    return time;
}

std::string without_ending(const std::string& file) { return file.substr(0, file.rfind('.')); }

void sort_children(ug_component& upper) {
    upper.children_by_id = upper.children;
    std::ranges::stable_sort(upper.children_by_id, {}, &ug_component::id);
    for (ug_component* child : upper.children) sort_children(*child);
}

class tree_builder {
public:
    explicit tree_builder(ug_part& part) : part_(part), document_(part.document()), store_(*part.store(store_kind::assembly)) {}

    std::unique_ptr<assembly_tree> build();

private:
    void prepare(ug_instance& instance);
    void prepare(ug_component& component);
    std::string file_behind(const ug_entity& object, ref to) const;
    placed_part find_part(const std::string& file);

    bool put_below(ug_component& upper, ug_component& component);
    void take_stored_children(ug_component& upper);
    void take_lost_components(std::span<ug_component* const> components);

    const ug_component* own_root(const ug_component& component) const;
    void complete(ug_component& upper, const ug_component& source, const sub_assembly_place& place);
    ug_component* copy(const ug_component& source, ug_component& upper);
    void take_instance(const ug_component& upper, ug_component& component);

    ug_part& part_;
    ug_document& document_;
    object_store& store_;
    std::unique_ptr<assembly_tree> tree_ = std::make_unique<assembly_tree>();
    std::unordered_map<std::string, placed_part> parts_;  // by the names of their files
};

std::unique_ptr<assembly_tree> tree_builder::build() {
    for (ug_instance* instance : part_.read_objects<ug_instance>({"OCC_instance", "OCC::BasicInstance"}, store_kind::assembly))
        prepare(*instance);
    auto components = part_.read_objects<ug_component>({"OCC_part_occurrence"}, store_kind::assembly);
    for (ug_component* component : components) prepare(*component);

    auto root = std::ranges::find(components, ref(), [](const ug_component* c) { return c->links.parent; });
    if (root == components.end()) return nullptr;
    tree_->root = *root;
    tree_->root->placed = {&part_};
    take_stored_children(*tree_->root);
    take_lost_components(components);
    if (document_.options.filter == UG_LOAD_LAST_COMPONENT_SET) include_last_components(part_);
    complete(*tree_->root, *tree_->root, {});
    order_components(part_);
    sort_children(*tree_->root);
    return std::move(tree_);
}

// --- what the file of the assembly says

// The name of the file that an object refers to, in most cases through a part reference.
std::string tree_builder::file_behind(const ug_entity& object, ref to) const {
    if (const auto* reference = object.link<ug_part_reference>(to)) to = reference->file;
    const reference_entity* entity = store_.get_reference_entity(to);
    const file_record* record = entity ? part_.find_file(store_, *entity) : nullptr;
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
    bool may_be_another = document_.options.allow_substitution || instance.placed.is_substitute;
    if (!is_right && !may_be_another) instance.placed.refused = VORAN_INVALID_COMPONENT_VERSION;
    if (equal_ignoring_case(instance.name, " inherited")) instance.name = without_ending(file);
    shorten(instance.name);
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
    } else if (const reference_entity* other = store_.get_reference_entity(component.links.instance)) {
        component.id = other->tag;
    }
    if (!component.has_own_name) component.name = name;
    if (component.reference_set.empty() && !is_root) component.reference_set = empty_set;
}

// --- the tree

// False when the component would stand too deep. Then the one above does not count as loaded.
bool tree_builder::put_below(ug_component& upper, ug_component& component) {
    if (upper.level == deepest_level) {
        upper.is_excluded = true;
        return false;
    }
    component.level = upper.level + 1;
    component.parent = &upper;
    upper.children.push_back(&component);
    return true;
}

// A component that has a parent was met before.
void tree_builder::take_stored_children(ug_component& upper) {
    auto* child = upper.link<ug_component>(upper.links.first_child);
    while (child && !child->parent && child != tree_->root && put_below(upper, *child))
        child = child->link<ug_component>(child->links.next_sibling);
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

// The top of the tree in the file of a sub-assembly; null when it is not loaded. Only the tree of the document itself needs it.
const ug_component* tree_builder::own_root(const ug_component& component) const {
    bool is_loaded = part_.is_root() && component.placed.status() == VORAN_OK && component.placed.part->assembly();
    return is_loaded ? component.placed.part->assembly()->root : nullptr;
}

// An assembly stores what is inside of its sub-assemblies, with places in its own space. That holds until the file of a
// sub-assembly is saved again: then that file counts, and what it places moves to where the sub-assembly stands. `source` tells
// what is below `upper`: the component itself, or one in the file of a sub-assembly, whose space `place` moves.
void tree_builder::complete(ug_component& upper, const ug_component& source, const sub_assembly_place& place) {
    if (const ug_component* above = upper.parent) {
        take_instance(*above, upper);
        take_reference_set(*above, upper);
    }
    std::vector<ug_component*> stored = std::exchange(upper.children, {});
    if (upper.placed.status() == VORAN_OK && !upper.placed.part->is_assembly()) return;
    settle_reference_set(upper);

    const ug_component* own = own_root(upper);
    bool is_newer = own && last_save(*upper.placed.part) > source.saved;
    if (&source == &upper && !is_newer) {
        for (ug_component* component : std::exchange(stored, {}))
            if (put_below(upper, *component)) complete(*component, *component, {});
    }
    std::unordered_map<std::int32_t, ug_component*> by_id;
    for (ug_component* component : stored) by_id.emplace(component->id, component);

    auto add = [&](const ug_component& wanted, const sub_assembly_place& from) {
        auto match = by_id.find(wanted.id);
        bool is_stored = match != by_id.end() && equal_ignoring_case(match->second->file, wanted.file);
        if (!is_stored && upper.reference_set == empty_set) return true;
        ug_component* component = is_stored ? match->second : copy(wanted, upper);
        if (!component || !put_below(upper, *component)) return false;
        // The assembly itself may have moved a component inside of a sub-assembly.
        bool stays = is_stored && component->links.instance_override;
        if (!stays) component->transform = from(wanted.transform);
        complete(*component, stays ? *component : wanted, from);
        return true;
    };
    if (&source != &upper && !is_newer)
        for (const ug_component* wanted : source.children)
            if (!add(*wanted, place)) return;
    if (!own) return;

    std::unordered_set<std::int32_t> known;
    for (const ug_component* component : upper.children)
        if (component->placed.refused != VORAN_PART_NOT_FOUND) known.insert(component->id);
    upper.is_ordered = upper.is_ordered || own->is_ordered;
    sub_assembly_place own_place{upper.transform, unit_length(*upper.placed.part) / unit_length(part_)};
    for (const ug_component* wanted : own->children)
        if (!known.contains(wanted->id) && !add(*wanted, own_place)) return;
}

// The same record, read once more.
ug_component* tree_builder::copy(const ug_component& source, ug_component& upper) {
    if (!is_readable([&] { part_.file().budget().charge(sizeof(ug_component) + source.name.size() + source.file.size()); })) {
        upper.is_excluded = true;
        return nullptr;
    }
    ug_component& made = *tree_->copies.emplace_back(std::make_unique<ug_component>());
    made.part = source.part;
    made.store = source.store;
    made.index = source.index;
    made.tag = source.tag;
    made.type = source.type;
    made.is_read = true;
    is_readable([&] {
        record in(source.store->classes(), source.index, &made);
        made.read(in);
    });
    made.id = source.id;
    made.file = source.file;
    made.name = source.name;
    made.is_excluded = upper.is_excluded && document_.options.filter != UG_LOAD_ALL_COMPONENTS;
    return &made;
}

// The instance of a component inside of a sub-assembly stands in the file of the sub-assembly. An older file may lack it.
void tree_builder::take_instance(const ug_component& upper, ug_component& component) {
    if (&upper == tree_->root) return;
    ug_part* above = upper.placed.part;
    bool is_known = above && above->assembly();
    ug_entity* found = is_known ? above->store(store_kind::assembly)->get_object_by_tag(component.id) : nullptr;
    auto* instance = dynamic_cast<ug_instance*>(found);
    if (!instance || !equal_ignoring_case(narrow(instance->file), component.file)) {
        component.placed = find_part(component.file);
        if (is_known) component.placed.refused = VORAN_PART_NOT_FOUND;
        return;
    }
    component.placed = instance->placed;
    component.instance = instance;
    if (instance->component) component.order_position = instance->component->order_position;
    if (!component.has_own_name) component.name = instance->name;
}

}  // namespace

std::unique_ptr<assembly_tree> build_assembly(ug_part& part) {
    return part.store(store_kind::assembly) ? tree_builder(part).build() : nullptr;
}

}  // namespace voran
