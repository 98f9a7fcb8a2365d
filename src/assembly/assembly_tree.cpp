#include "assembly/assembly_tree.h"

#include "assembly/component_order.h"
#include "object/guard.h"
#include "object/matrix_product.h"
#include "part/document.h"
#include "reader/text.h"

#include <algorithm>
#include <map>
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

std::string_view without_ending(std::string_view file) { return file.substr(0, file.rfind('.')); }

// The same record, read once more. What hangs on it is not.
std::unique_ptr<ug_component> read_again(const ug_component& source) {
    auto made = std::make_unique<ug_component>();
    made->part = source.part;
    made->store = source.store;
    made->index = source.index;
    made->tag = source.tag;
    made->type = source.type;
    made->is_read = true;
    is_readable([&] {
        record in(source.store->classes(), source.index, made.get());
        made->read(in);
    });
    return made;
}

void sort_children(ug_component& upper) {
    component_place& place = *upper.draft;
    place.children_by_id = place.children;
    std::ranges::stable_sort(place.children_by_id, {}, &ug_component::id);
    for (ug_component* child : place.children) sort_children(*child);
}

class tree_builder {
public:
    tree_builder(ug_part& part, assembly_tree& tree)
        : part_(part), document_(part.document()), store_(*part.store(store_kind::assembly)), tree_(tree) {}

    void build();

private:
    void identify(ug_instance& instance);
    void place(ug_instance& instance);
    void identify(ug_component& component);
    std::string_view file_behind(const ug_entity& object, ref to) const;
    placed_part find_part(std::string_view file);
    void begin_again(std::span<ug_component* const> components);

    void begin(ug_component& component) const;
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
    assembly_tree& tree_;
    std::unordered_map<std::string_view, placed_part> parts_;  // by the names of their files
    std::unordered_map<std::string_view, const wchar_t*> names_for_host_;
    // The copies of before, by the component above and the record
    std::map<std::tuple<const ug_component*, const object_store*, std::uint32_t>, ug_component*> copies_;
};

void tree_builder::build() {
    const bool is_first = !tree_.root;
    auto instances = part_.read_objects<ug_instance>({"OCC_instance", "OCC::BasicInstance"}, store_kind::assembly);
    auto components = part_.read_objects<ug_component>({"OCC_part_occurrence"}, store_kind::assembly);
    for (ug_instance* instance : instances) {
        if (is_first) identify(*instance);
        place(*instance);
    }
    if (is_first)
        for (ug_component* component : components) identify(*component);
    else begin_again(components);
    for (ug_component* component : components) begin(*component);

    auto root = std::ranges::find(components, ref(), [](const ug_component* c) { return c->links.parent; });
    if (root == components.end()) return;
    if (is_first) tree_.root = *root;  // never written again: other threads read it
    ug_component& top = *tree_.root;
    take_stored_children(top);
    take_lost_components(components);
    if (document_.options.filter == UG_LOAD_LAST_COMPONENT_SET) include_last_components(part_);
    complete(top, top, {});
    top.draft->placed = {&part_};  // only now, as this file is no sub-assembly
    order_components(part_);
    sort_children(top);
    for (ug_component* component : components) component->settle();
    for (const auto& component : tree_.copies) component->settle();
}

void tree_builder::begin_again(std::span<ug_component* const> components) {
    part_.file().budget().charge(components.size() * sizeof(ug_component));
    for (ug_component* component : components) component->draft = &part_.keep(read_again(*component))->first_place;
    for (const auto& component : tree_.copies)
        copies_.emplace(std::tuple(component->place().parent, component->store, component->index), component.get());
}

// --- what the file of the assembly says

// The name of the file that an object refers to, in most cases through a part reference.
std::string_view tree_builder::file_behind(const ug_entity& object, ref to) const {
    if (const auto* reference = object.link<ug_part_reference>(to)) to = reference->file;
    const reference_entity* entity = store_.get_reference_entity(to);
    const file_record* record = entity ? part_.find_file(store_, *entity) : nullptr;
    return record ? file_name(record->file) : std::string_view();
}

placed_part tree_builder::find_part(std::string_view file) {
    auto [found, is_new] = parts_.try_emplace(file);
    if (is_new) found->second = document_.use_part(part_, file);
    return found->second;
}

// The host may hold an instance longer than there is a tree.
void tree_builder::identify(ug_instance& instance) {
    instance.file = file_behind(instance, instance.part_link);
    if (!instance.file.empty()) {
        const wchar_t*& name = names_for_host_[instance.file];
        if (!name) name = part_.keep(std::make_unique<std::wstring>(wide(instance.file)))->c_str();
        instance.file_for_host = name;
    }
    if (equal_ignoring_case(instance.name, " inherited")) instance.name = without_ending(instance.file);
    shorten(instance.name);
}

// A file with the right name may hold another part.
void tree_builder::place(ug_instance& instance) {
    placed_part placed = find_part(instance.file);
    std::string id = placed.part ? placed.part->part_id() : std::string();
    bool is_right = id.empty() || instance.part_id.empty() || id == instance.part_id;
    bool may_be_another = document_.options.allow_substitution || placed.is_substitute;
    if (!is_right && !may_be_another) placed.refused = VORAN_INVALID_COMPONENT_VERSION;
    instance.place(placed);
}

void tree_builder::identify(ug_component& component) {
    component.file = component.links.parent ? file_behind(component, component.links.part) : file_name(part_.path());
    if (auto* instance = component.link<ug_instance>(component.links.instance)) {
        component.id = instance->tag;
        instance->component = &component;
        instance->colour = component.colour;
        instance->layer = component.layer;
        instance->font = component.font;
        instance->has_own_colour = component.has_own_colour;
        return;
    }
    if (const reference_entity* other = store_.get_reference_entity(component.links.instance)) component.id = other->tag;
    if (component.has_own_name) return;
    component.name = without_ending(component.file);
    shorten(component.name);
}

// --- the tree

void tree_builder::begin(ug_component& component) const {
    component_place& place = *component.draft;
    place.is_excluded = document_.options.filter != UG_LOAD_ALL_COMPONENTS;
    if (auto* instance = component.link<ug_instance>(component.links.instance)) {
        place.instance = instance;
        place.placed = instance->placed();
        if (place.reference_set.empty()) place.reference_set = instance->reference_set;
    }
    if (place.reference_set.empty() && component.links.parent) place.reference_set = empty_set;
}

// False when the component would stand too deep. Then the one above does not count as loaded.
bool tree_builder::put_below(ug_component& upper, ug_component& component) {
    if (upper.draft->level == deepest_level) {
        upper.draft->is_excluded = true;
        return false;
    }
    component.draft->level = upper.draft->level + 1;
    component.draft->parent = &upper;
    upper.draft->children.push_back(&component);
    return true;
}

// A component that has a parent was met before.
void tree_builder::take_stored_children(ug_component& upper) {
    auto* child = upper.link<ug_component>(upper.links.first_child);
    while (child && !child->draft->parent && child != tree_.root && put_below(upper, *child))
        child = child->link<ug_component>(child->links.next_sibling);
    for (ug_component* component : upper.draft->children) take_stored_children(*component);
}

// A damaged component does not tell which one comes next, but those behind it name their parent.
void tree_builder::take_lost_components(std::span<ug_component* const> components) {
    for (ug_component* component : components) {
        auto* upper = component->link<ug_component>(component->links.parent);
        bool is_lost = !component->draft->parent && upper && (upper->draft->parent || upper == tree_.root);
        if (is_lost && put_below(*upper, *component)) take_stored_children(*component);
    }
}

// --- sub-assemblies

// The top of the tree in the file of a sub-assembly; null when it is not loaded. Only the tree of the document itself needs it.
const ug_component* tree_builder::own_root(const ug_component& component) const {
    const placed_part& placed = component.draft->placed;
    bool is_loaded = part_.is_root() && placed.status() == VORAN_OK && placed.part->assembly();
    return is_loaded ? placed.part->assembly()->root : nullptr;
}

// An assembly stores what is inside of its sub-assemblies, with places in its own space. That holds until the file of a
// sub-assembly is saved again: then that file counts, and what it places moves to where the sub-assembly stands. `source` tells
// what is below `upper`: the component itself, or one in the file of a sub-assembly, whose space `place` moves.
void tree_builder::complete(ug_component& upper, const ug_component& source, const sub_assembly_place& place) {
    component_place& draft = *upper.draft;
    if (const ug_component* above = draft.parent) {
        take_instance(*above, upper);
        take_reference_set(*above, upper);
    }
    std::vector<ug_component*> stored = std::exchange(draft.children, {});
    if (draft.placed.status() == VORAN_OK && !draft.placed.part->is_assembly()) return;
    settle_reference_set(upper);

    const ug_component* own = own_root(upper);
    bool is_newer = own && last_save(*draft.placed.part) > source.saved;
    if (&source == &upper && !is_newer) {
        for (ug_component* component : std::exchange(stored, {}))
            if (put_below(upper, *component)) complete(*component, *component, {});
    }
    std::unordered_map<std::int32_t, ug_component*> by_id;
    for (ug_component* component : stored) by_id.emplace(component->id, component);

    auto add = [&](const ug_component& wanted, const sub_assembly_place& from) {
        auto match = by_id.find(wanted.id);
        bool is_stored = match != by_id.end() && equal_ignoring_case(match->second->file, wanted.file);
        if (!is_stored && draft.reference_set == empty_set) return true;
        ug_component* component = is_stored ? match->second : copy(wanted, upper);
        if (!component || !put_below(upper, *component)) return false;
        // The assembly itself may have moved a component inside of a sub-assembly.
        bool stays = is_stored && component->links.instance_override;
        if (!stays) component->draft->transform = from(wanted.place().transform);
        complete(*component, stays ? *component : wanted, from);
        return true;
    };
    if (&source != &upper && !is_newer)
        for (const ug_component* wanted : source.place().children)
            if (!add(*wanted, place)) return;
    if (!own) return;

    std::unordered_set<std::int32_t> known;
    for (const ug_component* component : draft.children)
        if (component->draft->placed.refused != VORAN_PART_NOT_FOUND) known.insert(component->id);
    draft.is_ordered = draft.is_ordered || own->place().is_ordered;
    sub_assembly_place own_place{draft.transform, unit_length(*draft.placed.part) / unit_length(part_)};
    for (const ug_component* wanted : own->place().children)
        if (!known.contains(wanted->id) && !add(*wanted, own_place)) return;
}

// A component that only a sub-assembly's file has. It stays the same object when the tree is built again.
ug_component* tree_builder::copy(const ug_component& source, ug_component& upper) {
    const std::string& name = source.shown_name();
    if (!is_readable([&] { part_.file().budget().charge(sizeof(ug_component) + name.size()); })) {
        upper.draft->is_excluded = true;
        return nullptr;
    }
    std::unique_ptr<ug_component> made = read_again(source);
    made->first_place.is_excluded = upper.draft->is_excluded && document_.options.filter != UG_LOAD_ALL_COMPONENTS;
    if (auto known = copies_.extract({&upper, source.store, source.index})) {
        known.mapped()->draft = &part_.keep(std::move(made))->first_place;
        return known.mapped();
    }
    made->id = source.id;
    made->file = source.file;
    made->name = name;
    return tree_.copies.emplace_back(std::move(made)).get();
}

// The instance of a component inside of a sub-assembly stands in the file of the sub-assembly. An older file may lack it.
void tree_builder::take_instance(const ug_component& upper, ug_component& component) {
    if (&upper == tree_.root) return;
    component_place& draft = *component.draft;
    ug_part* above = upper.draft->placed.part;
    bool is_known = above && above->assembly();
    ug_entity* found = is_known ? above->store(store_kind::assembly)->get_object_by_tag(component.id) : nullptr;
    auto* instance = dynamic_cast<ug_instance*>(found);
    if (!instance || !equal_ignoring_case(instance->file, component.file)) {
        draft.placed = find_part(component.file);
        if (is_known) draft.placed.refused = VORAN_PART_NOT_FOUND;
        return;
    }
    draft.placed = instance->placed();
    draft.instance = instance;
    if (instance->component) draft.order_position = instance->component->place().order_position;
}

}  // namespace

std::unique_ptr<assembly_tree> build_assembly(ug_part& part) {
    auto tree = std::make_unique<assembly_tree>();
    if (part.store(store_kind::assembly)) tree_builder(part, *tree).build();
    return tree->root ? std::move(tree) : nullptr;
}

void build_again(ug_part& part, assembly_tree& tree) { tree_builder(part, tree).build(); }

}  // namespace voran
