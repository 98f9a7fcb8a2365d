/*
 * Reads components and part references from the stored assembly and answers what a host asks about
 * a component. Reading fills the stored links, the overrides and first_place, while optional
 * values arrive through the take functions. Questions about the tree go through place(), the
 * settled place, so a tree being rebuilt in drafts does not disturb them. Answers to the host
 * depend on the document being active, and work that may throw runs inside guarded.
 */
#include "assembly/component.h"

#include "assembly/assembly_tree.h"
#include "geometry/geometry.h"
#include "object/host_memory.h"
#include "part/host_list.h"

#include <algorithm>
#include "voran/part.h"

namespace voran {

// --- reading

void ug_part_reference::take_record(record& in, std::string_view kind) {
    ug_entity_details::take_record(in, kind);
    // The first such record wins; later ones are left unread here.
    if (kind == "MASSPR" && !mass) mass = read_mass_properties(in).values;
}

void ug_part_reference::take_option(record&, const optional_member&, stored_values&& value) {
    if (!value.texts.empty()) order = std::move(value.texts[0]);
}

void ug_component::read(record& in) {
    ug_matrix4X4& transform = first_place.transform;
    std::string& reference_set = first_place.reference_set;
    // A copy of the stream, so the first 16 bits are taken for the modification while the read
    // below still starts at the same point.
    ug_om_stream start = in;
    modification.value = static_cast<std::uint16_t>(start.read_int16());
    in.read<"H S D 16d'placement'">(transform.values);
    divide_position(transform);
    has_own_name = !name.empty();

    constexpr int first_with_text = 109;  // version of the class: test builds of NX 12 have an older one
    // These names bind to the fields of links by position: upper is parent and placed_by is
    // instance. Reordering the fields there would silently send references to the wrong links.
    auto& [first_child, next_sibling, upper, placed_by, part_link, moved_by] = links;
    // The arguments follow the order in which the quoted names first appear in a format, and a
    // name that appears twice takes one argument. Each layout therefore needs its own order.
    switch (test_build(*part)) {
    case 22:
        in.read<
            "r'next sibling' b r r'parent' s'reference set' 2r r'first child' 2r r'instance' r r'part reference' 24:r'part reference'">(
            next_sibling, upper, reference_set, first_child, placed_by, part_link);
        break;
    case 23:
        in.read<
            "r'next sibling' b r r'parent' s'reference set' 2r r'first child' r'next sibling' b 2r "
            "r'instance' r r'part reference'">(next_sibling, upper, reference_set, first_child, placed_by, part_link);
        break;
    case 24:
        in.read<
            "b r r'parent' s'reference set' 2r r'first child' r'next sibling' 24:(2r r'instance' r r'part reference') "
            "25:(r'instance' r r'part reference' 2r)">(upper, reference_set, first_child, next_sibling, placed_by, part_link);
        break;
    default:
        // The part reference stands in one of three spots: up to version 19 right after the
        // reference set, from 20 to 24 after the instance, and from 25 on in the last read, behind
        // the text that newer classes put in between.
        in.read<
            "r'first child' r'next sibling' b r r'parent' s'reference set' r -19:r'part reference' 20+:r "
            "-24:(r i'saved' r'instance' 17+:r 20+:r'part reference')">(first_child, next_sibling, upper, reference_set,
                                                                        part_link, saved, placed_by);
        if (in.version >= 34 && in.stored_class().version >= first_with_text) in.read<"s">();
        in.read<"25+:(r'instance' r r'part reference' i'saved' r'override')">(placed_by, part_link, saved, moved_by);
    }

    // What the component shows in another way than its part: bits for colour and layer, and the translucency in the high byte.
    std::int16_t overrides = 0;
    in.read<"h'overrides' 15+:(b b'flag')">(overrides, flag);
    has_own_colour = overrides & 1;
    has_own_layer = overrides & 2;
    // 0x0103 sets all three flags and 0x0002 only the layer; a high byte other than 1 means no
    // translucency of its own.
    has_own_translucency = overrides >> 8 == 1;
}

void ug_component::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    if (code == stored_translucency) translucency = static_cast<std::uint8_t>(values[0]);
}

void ug_component::take_record(record& in, std::string_view kind) {
    ug_entity_details::take_record(in, kind);
    if (kind == "MASSPR" && !mass) mass = read_mass_properties(in).values;
}

void ug_component::take_option(record&, const optional_member& member, stored_values&& value) {
    if (member.member == "m_optionalComponentFlags") {
        is_optional = !value.integers.empty() && value.integers[0] != 0;
    } else if (member.member == "m_quantity") {
        constexpr std::string_view kinds[] = {"", "OCC_component_count", "OCC_component_measure", "OCC_as_required_quantity"};
        // The kind is the position in the list, so "OCC_component_count" gives 1. A text that is
        // not listed gives 4, one past the last.
        quantity_kind = static_cast<std::uint32_t>(std::ranges::find(kinds, value.chosen) - kinds);
        if (quantity_kind == 1) count = static_cast<std::uint32_t>(value.integers[0]);
    }
}

// --- the tree

const ug_component& ug_component::root() const {
    const ug_component* top = this;
    while (top->place().parent) top = top->place().parent;
    return *top;
}

std::vector<std::uint32_t> ug_component::path() const {
    std::vector<std::uint32_t> ids;
    for (const ug_component* c = this; c->place().parent; c = c->place().parent) ids.push_back(static_cast<std::uint32_t>(c->id));
    return ids;
}

// Undoes path(), which lists the deepest id first, so the ids are taken from the back. For a
// component 7 below a component 4 of the root, the path is 7, 4: the search looks for 4 among the
// children, then for 7 below it. An id that is missing ends it with null.
ug_component* ug_component::find(std::span<const std::uint32_t> path) {
    ug_component* found = this;
    for (std::size_t i = path.size(); found && i > 0; i--) {
        auto id = static_cast<std::int32_t>(path[i - 1]);
        const std::vector<ug_component*>& children = found->place().children_by_id;
        // The binary search relies on children_by_id being sorted by id.
        auto child = std::ranges::lower_bound(children, id, {}, &ug_component::id);
        found = child == children.end() || (*child)->id != id ? nullptr : *child;
    }
    return found;
}

VORAN_ERROR ug_component::load_status() const {
    const component_place& now = place();
    VORAN_ERROR status = now.placed.status();
    // An error of the part itself goes before the exclusion, which is reported only for a part
    // that is otherwise fine.
    return status == VORAN_OK && now.is_excluded ? VORAN_PART_NOT_LOADED : status;
}

ug_part* ug_component::shown_part() const { return load_status() == VORAN_OK ? place().placed.get() : nullptr; }

const std::string& ug_component::shown_name() const {
    const ug_instance* instance = place().instance;
    return has_own_name || !instance ? name : instance->name;
}

// --- what the host asks

// The order of a user comes first, and components without a place in it last.
UG_ITERATOR* ug_component::list_children(bool by_id) {
    // Stays the answer when the document is not active or the work below fails, so the host gets
    // an empty list and not null.
    UG_ITERATOR* list = &no_objects;
    guarded([&] {
        if (check_document_active() != VORAN_OK) return;
        const component_place& now = place();
        std::vector<ug_component*> sorted = now.children;
        // Positions count from 1 and 0 means none; less 1, the unsigned 0 wraps to the largest
        // value and sorts last. Positions 2, 0, 1 come out as 1, 2, 0. This order holds even when
        // sorting by id was asked for.
        if (now.is_ordered)
            std::ranges::stable_sort(sorted, {}, [](const ug_component* c) { return c->place().order_position - 1; });
        else if (by_id) std::ranges::stable_sort(sorted, {}, &ug_component::id);
        list = keep_list(*part, sorted);
    });
    return list;
}

const wchar_t* ug_component::GetPartFileName() {
    const ug_part* file = place().placed.part;
    return when_active<const wchar_t*>(file ? file->answers()->GetFilePath() : nullptr);
}
UG_PART* ug_component::GetPart() { return check_document_active() == VORAN_OK ? place().placed.answers() : nullptr; }
VORAN_ERROR ug_component::GetLoadStatus() {
    return guarded([&] { throw_error(when_active(load_status(), VORAN_DOCUMENT_NOT_ACTIVE)); });
}

const char* ug_component::GetReferenceSetName() {
    const std::string* name = nullptr;
    if (check_document_active() == VORAN_OK) guarded([&] { name = &shown_reference_set(*this); });
    return name && !name->empty() ? name->c_str() : nullptr;
}

// The measure is not given, and one component has no number.
void ug_component::GetQuantity(UG_QUANTITY& quantity) {
    if (check_document_active() != VORAN_OK) return;
    quantity.has_color = has_own_colour;
    quantity.has_layer = has_own_layer;
    quantity.has_translucency = has_own_translucency;
    quantity.is_optional = is_optional;
    quantity.kind = quantity_kind;
    // For other kinds the count stays as the caller left it, and so does the text unless the kind
    // is 3.
    if (quantity_kind == 1) quantity.count = count;
    if (quantity_kind == 3) quantity.text = "A/R";
}

// What stands in the tree of the document itself stands for itself.
UG_COMPONENT* ug_component::FindSubComponent(UG_COMPONENT* assembly) {
    if (check_document_active() != VORAN_OK) return nullptr;
    // A component from the tree of another file is looked up by its path of ids below the given
    // assembly, which takes the place of that file's root. Without an assembly there is nothing to
    // search, and the answer is null.
    if (root().part->is_root()) return this;
    UG_COMPONENT* found = nullptr;
    guarded([&] {
        if (assembly) found = static_cast<ug_component*>(assembly)->find(path());
    });
    return found;
}

VORAN_ERROR ug_component::GetMassProperties(UG_MASS_PROPERTIES& properties) {
    if (check_document_active() != VORAN_OK) return VORAN_DOCUMENT_NOT_ACTIVE;
    const auto* reference = link<ug_part_reference>(links.part);
    // The component's own values go before those of its part reference; with neither, the host
    // gets default values and still VORAN_OK.
    properties = mass ? *mass : reference ? reference->mass.value_or(UG_MASS_PROPERTIES{}) : UG_MASS_PROPERTIES{};
    return VORAN_OK;
}

VORAN_ERROR ug_component::GetPathIds(UG_PATH_IDS& ids) {
    ids = {};
    return guarded([&] {
        throw_error(check_document_active());
        std::vector<std::uint32_t> way = path();
        // The path is a local vector, so the host gets a copy that outlives this call. The root
        // gives a count of 0.
        ids.ids = host_copy(std::span(way));
        ids.count = static_cast<std::int32_t>(way.size());
    });
}

}  // namespace voran

UG_COMPONENT* UG_COMPONENT::cast(UG_ENTITY* entity) { return voran::cast_active<UG_COMPONENT>(entity); }
