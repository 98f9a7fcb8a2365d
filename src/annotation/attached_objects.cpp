/*
 * Finds the model geometry behind annotations and dimensions, and builds the association records
 * that hosts get for it. An object is carried along with the component it is seen through, since
 * the same face may occur in several components. The search goes from a drawn object over what it
 * touches, through further drawn objects, to geometry, where features are replaced by their faces.
 * Results are ordered by how they were found or by tag, not by address, so they are the same in
 * each run.
 */
#include "annotation/attached_objects.h"

#include "annotation/drawn_object.h"
#include "annotation/leader_shape.h"
#include "assembly/component.h"
#include "assembly/entity_occurrence.h"
#include "feature/feature_topology.h"
#include "geometry/wireframe.h"
#include "object/host_memory.h"

#include <algorithm>

namespace voran {

// An occurrence is replaced by its original and the component it belongs to. If the original can't
// be found, both are null, so callers have to check the object.
attached_object follow(const ug_entity& from, ref to) {
    auto* found = from.target<ug_entity>(to);
    const auto* occurrence = dynamic_cast<const ug_entity_occurrence*>(found);
    if (!occurrence) return {found};
    ug_entity* original = occurrence->find_original();
    return {original, original ? occurrence->link<ug_component>(occurrence->component) : nullptr};
}

attached_object visible_source(attached_object hidden) {
    // Goes from a hidden curve or point to what it was made from, until something visible or
    // something other than wireframe is reached. The limit of eight steps ends the walk even if
    // sources name each other in a circle.
    for (int steps = 0; steps < 8; steps++) {
        const auto* shape = dynamic_cast<const ug_wireframe*>(hidden.object);
        if (!shape || shape->is_displayable()) break;
        attached_object source = follow(*shape, shape->made_from.source);
        // Without a source the last object reached is returned, hidden as it may be.
        if (!source.object) break;
        // A source that names no component is seen through the one of the curve made from it.
        if (!source.component) source.component = hidden.component;
        hidden = source;
    }
    return hidden;
}

void geometry_list::add(const attached_object& meant) {
    constexpr std::int32_t types[] = {UG_TYPE_POINT, UG_TYPE_LINE, UG_TYPE_ARC,  UG_TYPE_CONIC,      UG_TYPE_BCURVE,
                                      UG_TYPE_FACE,  UG_TYPE_EDGE, UG_TYPE_BODY, UG_TYPE_DATUM_AXIS, UG_TYPE_DATUM_PLANE};
    // The same object counts again under another component, but not twice under one. Features are
    // entered here too, so their faces are gathered once.
    if (!meant.object || !known_.emplace(meant.object, meant.component).second) return;
    const auto* feature = dynamic_cast<const ug_feature_record*>(meant.object);
    if (!feature && std::ranges::count(types, meant.object->type)) objects.push_back(meant);
    if (!feature) return;
    // Faces can be traced to a feature only with the features loaded, so this must come before
    // topology_of.
    feature->part->load_family(family::features);
    UG_ITERATOR* made = topology_of(*feature->part).faces_of(*feature);
    std::vector<attached_object> faces;
    for (std::int32_t i = 0; i < made->GetCount(); i++)
        faces.push_back({dynamic_cast<ug_entity*>(made->GetItem(i)), meant.component});
    for (const attached_object& face : by_tag(faces)) add(face);
}

void add_ends(const std::vector<ug_leader*>& leaders, std::vector<attached_object>& to) {
    for (const ug_leader* leader : leaders)
        if (const attached_object& end = shape_of(*leader).attached(); end.object) to.push_back(end);
}

// A hidden point or curve that was made from nothing says nothing.
static std::vector<attached_object> find_tied(const ug_annot_association& association) {
    std::vector<attached_object> found;
    for (ref item : association.items) {
        const auto* tie = association.link<ug_ann_point_assoc>(item);
        if (!tie) continue;
        const attached_object named = follow(*tie, tie->tied.object), meant = visible_source(named);
        // Only an object with a source, or a drawn object such as a drafting point, is kept. If
        // the walk ends where it began, or the reference leads nowhere, both sides are equal and
        // the tie is dropped.
        if (meant.object != named.object || dynamic_cast<const ug_drawn_object*>(meant.object)) found.push_back(meant);
    }
    // Ends of leaders come after the ties, and callers that take the first object see that order.
    add_ends(association.leaders(), found);
    return found;
}

// Thousands of annotations may share one.
const std::vector<attached_object>& tied_by(const ug_annot_association& association) {
    return association.part->known_about<std::vector<attached_object>>(association, [&] { return find_tied(association); });
}

static void add_behind(const ug_drawn_object& drawn, ug_component* component, asked_objects& asked, geometry_list& to) {
    // `asked` is handed down through all levels, so that drawn objects that lead back to each
    // other don't recurse without end.
    if (!may_ask(drawn, asked)) return;
    for (attached_object held : drawn.touched(asked)) {
        // The component is inherited only where the object found has none of its own.
        if (!held.component) held.component = component;
        const auto* further = dynamic_cast<const ug_drawn_object*>(held.object);
        if (further) add_behind(*further, held.component, asked, to);
        else to.add(held);
    }
}

std::vector<attached_object> geometry_of(const ug_drawn_object& drawn, ug_component* component) {
    asked_objects asked;
    geometry_list found;
    add_behind(drawn, component, asked, found);
    return found.objects;
}

attached_object first_geometry(const attached_object& tied) {
    const auto* drawn = dynamic_cast<const ug_drawn_object*>(tied.object);
    geometry_list found;
    if (drawn) found.objects = geometry_of(*drawn, tied.component);
    else found.add(tied);
    // Empty if nothing was found, or if the object is of a type that geometry_list doesn't take.
    return found.objects.empty() ? attached_object() : found.objects[0];
}

std::vector<attached_object> by_tag(std::vector<attached_object> objects) {
    std::set<std::pair<const ug_entity*, const ug_component*>> known;
    // Tags 9, 4, 9 under one component become 4, 9; under two components both nines stay, in the
    // order they came. The set only tells what was seen, so its order by address doesn't show.
    std::erase_if(objects, [&](const attached_object& one) { return !known.emplace(one.object, one.component).second; });
    std::ranges::stable_sort(objects, {}, [](const attached_object& one) { return one.object->tag; });
    return objects;
}

void association_list::add(attached_object to, std::array<std::int32_t, 3> codes) {
    UG_ASSOCIATION_RECORD record{to.object->tag, {codes[0], codes[1], codes[2]}, to.object, nullptr};
    std::vector<std::int32_t> path;
    if (to.component)
        for (std::uint32_t id : to.component->path()) path.push_back(static_cast<std::int32_t>(id));
    // The list and its ids are local, which works because the other `add` copies them before this
    // one returns. A path of 7 and 12 gives a count of 2; without a component, sub_ids stays null.
    UG_ID_LIST ids{static_cast<std::int32_t>(path.size()), path.data()};
    if (ids.count != 0) record.sub_ids = &ids;
    add(record);
}

void association_list::add(const UG_ASSOCIATION_RECORD& record) {
    UG_ASSOCIATION_RECORD copy = record;
    if (record.sub_ids) {
        // Held by pointer, so that the address of the list stays the same when paths_ grows.
        auto path = std::make_unique<path_ids>();
        path->ids.assign(record.sub_ids->ids, record.sub_ids->ids + record.sub_ids->count);
        path->list = {record.sub_ids->count, path->ids.data()};
        copy.sub_ids = &path->list;
        paths_.push_back(std::move(path));
    }
    records_.push_back(copy);
}

UG_ASSOCIATION_RECORD* host_associations(std::span<UG_ASSOCIATION_RECORD> records) {
    UG_ASSOCIATION_RECORD* copies = host_copy(records);
    for (std::size_t i = 0; i < records.size(); i++) {
        if (!records[i].sub_ids) continue;
        // Copies all three levels: records, lists and ids. The ids must be replaced in the local
        // list before that list is copied, or the host's copy would still point into ours.
        UG_ID_LIST list = *records[i].sub_ids;
        list.ids = host_copy(std::span(list.ids, static_cast<std::size_t>(list.count)));
        copies[i].sub_ids = host_copy(std::span(&list, 1));
    }
    return copies;
}

}  // namespace voran
