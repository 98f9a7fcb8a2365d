/*
 * Builds two lists for the host: what an assembly changes about its components and the objects in
 * them, and which changes of its direct sub-assemblies it leaves alone. find_changed turns the
 * stored changes into plain values in which a marker or null means "no change". find_overrides
 * takes these lists from the parts one level below and compares each entry with what this assembly
 * says about the same object. The table of kinds decides in both what counts as a change.
 * Attributes stay out of the values until host_occurrence fills in a single entry.
 */
#include "assembly/occurrence_lists.h"

#include "assembly/assembly_tree.h"
#include "assembly/component_order.h"
#include "assembly/occurrence.h"
#include "geometry/topology.h"
#include "part/part.h"
#include "part/part_properties.h"

#include <algorithm>

namespace voran {
namespace {

// Marks an unchanged colour, layer, width or translucency. The font has 0 for this, and names,
// materials and textures have null.
constexpr std::uint16_t same = 65535;

struct changed_kind {
    UG_OVERRIDE_KIND kind;
    bool (*is_in)(const changed_object& object);
    bool lists_faces = false;  // all else they share with their body
    // Counts only where the assembly above says nothing about the object, not even something else.
    bool needs_silence = false;
};
// The rows are walked in this order, so it is also the order of the kinds in an
// occurrence_override. The row for attributes looks at the stored change, because the values don't
// contain them.
constexpr changed_kind kinds[] = {
    {UG_OVERRIDE_FONT, [](const changed_object& o) { return o.values.font != 0; }, false, true},
    {UG_OVERRIDE_COLOR, [](const changed_object& o) { return o.values.color != same; }, true},
    {UG_OVERRIDE_LAYER, [](const changed_object& o) { return o.values.layer != same; }},
    {UG_OVERRIDE_WIDTH, [](const changed_object& o) { return o.values.width != same; }},
    {UG_OVERRIDE_TRANSLUCENCY, [](const changed_object& o) { return o.values.translucency != same; }, true},
    {UG_OVERRIDE_NAME, [](const changed_object& o) { return o.values.name != nullptr; }, true},
    {UG_OVERRIDE_DISPLAY_MATERIAL, [](const changed_object& o) { return o.values.display_material != nullptr; }},
    {UG_OVERRIDE_DISPLAY_TEXTURE, [](const changed_object& o) { return o.values.display_texture != nullptr; }},
    {UG_OVERRIDE_ATTRIBUTES, [](const changed_object& o) { return !o.change->attributes.empty(); }, true},
    {UG_OVERRIDE_COMPONENT_FLAG, [](const changed_object& o) { return o.values.component_flag != 0; }, false, true},
};

// A face that has just another layer is not listed, since that row has lists_faces off and the
// face has a body; with another colour it is. A moved component counts even though no row tests
// for it.
bool is_changed(const changed_object& object) {
    return object.values.instance_override || std::ranges::any_of(kinds, [&](const changed_kind& kind) {
               return kind.is_in(object) && (kind.lists_faces || !object.values.body);
           });
}

UG_OCCURRENCE to_host(const changed_values& changed) {
    // The braces matter: fields that aren't set here start as null or 0, which the table reads as
    // unchanged. The width is left to the callers, who know whether the stored one means anything.
    UG_OCCURRENCE values{};
    values.color = changed.colour.value_or(same);
    values.layer = changed.layer.value_or(same);
    values.width = same;
    values.translucency = changed.translucency.value_or(same);
    values.font = changed.font.value_or(0);
    return values;
}

// Since NX 8.5 the stored width is no change.
bool has_widths(const ug_component& component) { return component.part->version() < 30; }

// Of the objects in components
constexpr std::int32_t listed_types[] = {UG_TYPE_POINT,         UG_TYPE_LINE,       UG_TYPE_ARC,        UG_TYPE_CONIC,
                                         UG_TYPE_BCURVE,        UG_TYPE_CSYS,       UG_TYPE_FACE,       UG_TYPE_BODY,
                                         UG_TYPE_FACETED_MODEL, UG_TYPE_DATUM_AXIS, UG_TYPE_DATUM_PLANE};

// Null rather than an empty string, as the table takes a name that isn't null for a change. The
// pointer goes into the given string, which has to outlive the values.
const char* to_host(const std::string& name) { return name.empty() ? nullptr : name.c_str(); }

changed_object change_of(ug_component& component) {
    changed_values changed = changes_for_all(component);
    UG_OCCURRENCE values = to_host(changed);
    part_properties* properties = component.part->properties();
    const ug_default_settings* usual = properties ? properties->settings_of(UG_TYPE_COMPONENT) : nullptr;
    // A component's width is a change if it differs from the part's usual one for components.
    // Without such settings there is nothing to compare with, and the width stays unchanged.
    bool has_width = has_widths(component) && usual && usual->setting.line() != component.width;
    if (has_width) values.width = component.width;
    values.object = &component;
    values.name = component.has_own_name ? to_host(component.name) : nullptr;
    values.component_flag = component.flag;
    // The component is its own change, since it carries the attributes itself. values.component
    // stays null here, and this is how change_above, compare and find_overrides tell a component
    // from an object in one.
    return {values, &component, &component};
}

changed_object change_of(ug_component& component, const ug_entity_occurrence& change, ug_entity_details& object) {
    constexpr std::uint8_t same_width = 3;
    UG_OCCURRENCE values = to_host(change.changed);
    values.object = &object;
    values.component = &component;
    // Faces alone get a body, and is_changed and host_occurrence recognise them by it. Because the
    // width is in the other branch, a face never reports one.
    if (const auto* face = dynamic_cast<const ug_face*>(&object)) values.body = face->body;
    else if (has_widths(component) && change.width != same_width) values.width = change.width;
    values.name = to_host(change.name);
    values.display_material = change.target<ug_entity>(change.display_material);
    values.display_texture = change.target<ug_entity>(change.display_texture);
    return {values, &component, &change};
}

// The assembly may also place a component in another way than the sub-assembly that it belongs to.
void add_move(ug_component& component, UG_OCCURRENCE& values) {
    auto* moved = component.link<ug_instance_override>(component.links.instance_override);
    if (!moved) return;
    UG_INSTANCE_OVERRIDE move{static_cast<std::int32_t>(moved->instances.size()), moved->instances.data(), &moved->transform};
    // The struct merely points to the tags and the matrix of the stored override. The part keeps
    // it, as the values have just a bare pointer to it.
    values.instance_override = component.part->keep(std::make_unique<UG_INSTANCE_OVERRIDE>(move));
    values.transform = &component.place().transform;
}

std::vector<changed_object> find_changed(ug_part& part) {
    std::vector<changed_object> found;
    auto add = [&](const changed_object& object) {
        if (is_changed(object)) found.push_back(object);
    };
    auto arranged = arranged_components(part);
    for (auto* component : part.read_objects<ug_component>({"OCC_part_occurrence"}, store_kind::assembly)) {
        bool is_gone = component->place().placed.refused == VORAN_PART_NOT_FOUND;  // from its sub-assembly
        // The root has no parent and is left out, as is a component whose part was not found.
        if (!component->place().parent || is_gone) continue;
        changed_object changed = change_of(*component);
        // Has to come before add, because is_changed also looks at the instance override.
        if (!arranged.contains(component)) add_move(*component, changed.values);
        add(changed);
    }
    for (auto* change : part.read_objects<ug_entity_occurrence>({"OCC_entity_occurrence"}, store_kind::assembly)) {
        ug_entity_details* object = change->context ? nullptr : change->find_original();
        if (object && std::ranges::find(listed_types, object->type) != std::end(listed_types))
            add(change_of(*change->link<ug_component>(change->component), *change, *object));
    }
    return found;
}

// --- what sub-assemblies change

// The same object in the same place, as the upper assembly shows it.
std::optional<changed_object> change_above(ug_component* component, const changed_object& object) {
    // No result means that the upper assembly is silent about the object. For a component that
    // exists there is always a result, even if nothing in it is changed, so compare has to test
    // that with is_changed.
    if (!component) return {};
    if (!object.values.component) return change_of(*component);
    auto& original = static_cast<ug_entity_details&>(*object.values.object);
    const ug_entity_occurrence* change = find_change(*component, original);
    return change ? std::optional(change_of(*component, *change, original)) : std::nullopt;
}

// A face that the upper assembly leaves alone has the translucency that this gives to the body.
bool is_as_translucent_above(const ug_component* component, const changed_object& face) {
    const auto* body = static_cast<const ug_entity_details*>(face.values.body);
    const ug_entity_occurrence* change = component && body ? find_change(*component, *body) : nullptr;
    // An optional without a value equals no number, so a change of the body that leaves its
    // translucency alone gives false here.
    return change && change->changed.translucency == face.values.translucency;
}

// The attributes that a change gives its object, beside those that the assembly above gives it. Uses of a sub-assembly share them.
using overridden_attributes = std::shared_ptr<const std::vector<UG_OVERRIDDEN_ATTRIBUTE>>;
using attribute_lists = std::map<std::pair<const ug_entity_details*, const ug_entity_details*>, overridden_attributes>;

overridden_attributes compare_attributes(const changed_object& object, const ug_entity_details* original,
                                         const ug_entity_details* above, attribute_lists& known) {
    // An object above without attributes is the same as none. Using null for both lets all uses of
    // a sub-assembly that get no attributes from above share one entry of the map.
    if (above && above->attributes.empty()) above = nullptr;
    overridden_attributes& list = known[{object.change, above}];
    if (list) return list;
    std::vector<UG_OVERRIDDEN_ATTRIBUTE> found;
    std::unordered_set<std::string_view> titles_above, replaced;
    if (above) titles_above = titles_of_attributes(*above);
    if (original) replaced = titles_of_attributes(*original);
    // If the change has titles A, B and C, the assembly above has B and the original has A, the
    // list becomes A with false and C with true: the flag tells that the title is new to the
    // object. A component has no original here, so all of its titles count as new. The title
    // pointers go into the stored attributes.
    for (const ug_attr& attribute : object.change->attributes)
        if (std::string_view title = title_of(attribute); !titles_above.contains(title))
            found.push_back({title.data(), !replaced.contains(title)});
    // Reached once for each pair of change and upper object, so a shared list is charged a single
    // time.
    object.change->charge(found.size() * sizeof(UG_OVERRIDDEN_ATTRIBUTE));
    return list = std::make_shared<const std::vector<UG_OVERRIDDEN_ATTRIBUTE>>(std::move(found));
}

// What the object changes beside the assembly above it.
occurrence_override compare(const changed_object& object, const std::optional<changed_object>& above, attribute_lists& known) {
    occurrence_override found;
    found.object = object.values.object;
    const auto* original = object.values.component ? static_cast<const ug_entity_details*>(found.object) : nullptr;
    found.attributes = compare_attributes(object, original, above ? above->change : nullptr, known);
    // Take an object with another colour and font below, while the assembly above changes its
    // layer. That assembly is not silent, so the font, which needs silence, is dropped. The colour
    // is kept, because the values above don't have one.
    const bool is_silent = !above || (!original && !is_changed(*above));  // components are always there
    for (const changed_kind& kind : kinds) {
        bool is_new = is_silent || (!kind.needs_silence && !kind.is_in(*above));
        // Attributes are compared title by title, so some may remain even where the assembly above
        // gives the object others.
        if (kind.kind == UG_OVERRIDE_ATTRIBUTES) is_new = !found.attributes->empty();
        if (is_new && kind.is_in(object)) found.kinds.push_back(kind.kind);
    }
    return found;
}

std::vector<occurrence_override> find_overrides(ug_part& part) {
    constexpr std::size_t size = sizeof(occurrence_override) + 100;  // with its path
    std::vector<occurrence_override> found;
    memory_budget& budget = part.file().budget();
    std::size_t compared = 0;  // small files may have many changes of many components
    attribute_lists attributes;
    ug_component& root = *part.assembly()->root;
    for (const ug_component* sub_assembly : root.place().children) {
        ug_part* below = sub_assembly->place().placed.get();
        if (!below) continue;
        for (const changed_object& object : changed_objects(*below)) {
            // Checked before the work on each entry, since entries that end up without a kind are
            // never charged below but still cost time.
            budget.check(size * ++compared);
            // Paths run from the innermost component outwards. For component 7 in sub-assembly 4
            // the file below gives {7, 4}; if that file is placed here by component 2, the path
            // becomes {7, 4, 2}, which the root of this assembly can find.
            std::vector<std::uint32_t> path = object.component->path();
            path.push_back(static_cast<std::uint32_t>(sub_assembly->id));
            ug_component* component = root.find(path);
            std::optional<changed_object> above = change_above(component, object);
            occurrence_override change = compare(object, above, attributes);
            // Such a face looks the same with or without its own value, so it doesn't count as an
            // override.
            if (!above && is_as_translucent_above(component, object)) std::erase(change.kinds, UG_OVERRIDE_TRANSLUCENCY);
            if (change.kinds.empty()) continue;
            // The host gets the component in the tree of this assembly, not the one in the tree of
            // the sub-assembly's file. Objects inside of components stay as they are.
            if (component && !object.values.component) change.object = component;
            change.path = std::move(path);
            found.push_back(std::move(change));
        }
    }
    budget.charge(size * found.size());
    return found;
}

// The part looks a list up by its type, so no two finders may return the same T. The finders run
// just for assemblies: find_overrides relies on this when it uses part.assembly() without a test.
template <class T> const std::vector<T>& list(ug_part& part, std::vector<T> (*find)(ug_part&)) {
    return part.known<std::vector<T>>(
        [&] { return std::make_unique<std::vector<T>>(part.assembly() ? find(part) : std::vector<T>()); });
}

}  // namespace

// A face without a translucency has that of its body.
UG_OCCURRENCE host_occurrence(const changed_object& object) {
    UG_OCCURRENCE values = object.values;
    ug_part& part = *object.component->part;
    // Materials and textures are loaded when an entry is handed over, so that making the list
    // doesn't need them.
    if (values.display_material) part.load_family(family::display_materials);
    if (values.display_texture) part.load_family(family::display_textures);
    const auto* body = static_cast<const ug_entity_details*>(values.body);
    const ug_entity_occurrence* change = body ? find_change(*object.component, *body) : nullptr;
    // If the change of the body has no translucency either, the face keeps the marker for
    // unchanged.
    if (change && values.translucency == same) values.translucency = change->changed.translucency.value_or(same);
    attribute_list attributes = object.change->stored_attributes();
    values.attributes = host_attributes(attributes);
    values.attribute_count = static_cast<std::uint32_t>(attributes.size());
    return values;
}

UG_OCCURRENCE_OVERRIDE occurrence_override::to_host() const {
    // Nothing is copied: the result points into this object and is valid as long as it lives
    // unchanged.
    auto count = [](const auto& list) { return static_cast<std::uint32_t>(list.size()); };
    return {count(path), path.data(), object, count(kinds), kinds.data(), count(*attributes), attributes->data()};
}

const std::vector<changed_object>& changed_objects(ug_part& part) { return list(part, find_changed); }
const std::vector<occurrence_override>& occurrence_overrides(ug_part& part) { return list(part, find_overrides); }

}  // namespace voran
