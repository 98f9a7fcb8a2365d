#include "annotation/attached_objects.h"

#include "annotation/drawn_object.h"
#include "assembly/component.h"
#include "assembly/entity_occurrence.h"
#include "feature/feature_topology.h"
#include "geometry/wireframe.h"
#include "object/host_memory.h"

#include <algorithm>
#include <set>

namespace voran {

attached_object follow(const ug_entity& from, ref to) {
    attached_object found{from.target<ug_entity>(to)};
    const auto* occurrence = dynamic_cast<const ug_entity_occurrence*>(found.object);
    if (!occurrence) return found;
    if (ug_entity* original = occurrence->find_original()) found.object = original;
    found.component = occurrence->link<ug_component>(occurrence->component);
    return found;
}

attached_object visible_source(attached_object hidden) {
    for (int steps = 0; steps < 8; steps++) {
        const auto* shape = dynamic_cast<const ug_wireframe*>(hidden.object);
        if (!shape || shape->is_displayable()) break;
        attached_object source = follow(*shape, shape->made_from.source);
        if (!source.object) break;
        if (!source.component) source.component = hidden.component;
        hidden = source;
    }
    return hidden;
}

void add_geometry(const attached_object& meant, std::vector<attached_object>& to) {
    constexpr std::int32_t types[] = {UG_TYPE_POINT, UG_TYPE_LINE, UG_TYPE_ARC,  UG_TYPE_CONIC,      UG_TYPE_BCURVE,
                                      UG_TYPE_FACE,  UG_TYPE_EDGE, UG_TYPE_BODY, UG_TYPE_DATUM_AXIS, UG_TYPE_DATUM_PLANE};
    if (const auto* feature = dynamic_cast<const ug_feature_record*>(meant.object)) {
        feature->part->load_family(family::features);
        UG_ITERATOR* faces = topology_of(*feature->part).faces_of(*feature);
        auto is_first = [&](const attached_object& known) {
            return known.object == faces->GetItem(0) && known.component == meant.component;
        };
        if (std::ranges::any_of(to, is_first)) return;  // the feature is named again
        for (std::int32_t i = 0; i < faces->GetCount(); i++)
            to.push_back({dynamic_cast<ug_entity*>(faces->GetItem(i)), meant.component});
    } else if (meant.object && std::ranges::count(types, meant.object->type)) {
        to.push_back(meant);
    }
}

namespace {

// Drafting points and annotations have associations of their own, which may lead back.
void collect(const ug_annot_association& association, bool only_ends, std::vector<const ug_annot_association*>& asked,
             std::vector<attached_object>& found) {
    constexpr std::size_t most = 100;
    if (asked.size() == most || std::ranges::find(asked, &association) != asked.end()) return;
    asked.push_back(&association);
    for (ref item : association.items) {
        const auto* tie = association.link<ug_ann_point_assoc>(item);
        if (!tie) continue;
        const attached_object named = follow(*tie, tie->tied.object), meant = visible_source(named);
        const std::size_t first = found.size();
        if (const auto* drawn = dynamic_cast<const ug_drawn_object*>(meant.object)) {
            const auto* further = drawn->link<ug_annot_association>(drawn->common.shown.association);
            if (further) collect(*further, only_ends, asked, found);
        } else if (meant.object != named.object) {
            add_geometry(meant, found);
        }
        if (only_ends && found.size() > first) found.resize(first + 1);
    }
}

std::vector<attached_object> collect(const ug_annot_association& association, bool only_ends) {
    std::vector<const ug_annot_association*> asked;
    std::vector<attached_object> found;
    collect(association, only_ends, asked, found);
    return found;
}

}  // namespace

std::vector<attached_object> objects_of(const ug_annot_association& association) { return collect(association, false); }
std::vector<attached_object> ends_of(const ug_annot_association& association) { return collect(association, true); }

std::vector<attached_object> by_tag(std::vector<attached_object> objects) {
    std::set<std::pair<const ug_entity*, const ug_component*>> known;
    std::erase_if(objects, [&](const attached_object& one) { return !known.emplace(one.object, one.component).second; });
    std::ranges::stable_sort(objects, {}, [](const attached_object& one) { return one.object->tag; });
    return objects;
}

void association_list::add(attached_object to, std::array<std::int32_t, 3> codes) {
    UG_ASSOCIATION_RECORD record{to.object->tag, {codes[0], codes[1], codes[2]}, to.object, nullptr};
    std::vector<std::int32_t> path;
    if (to.component)
        for (std::uint32_t id : to.component->path()) path.push_back(static_cast<std::int32_t>(id));
    UG_ID_LIST ids{static_cast<std::int32_t>(path.size()), path.data()};
    if (ids.count != 0) record.sub_ids = &ids;
    add(record);
}

void association_list::add(const UG_ASSOCIATION_RECORD& record) {
    UG_ASSOCIATION_RECORD copy = record;
    if (record.sub_ids) {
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
        UG_ID_LIST list = *records[i].sub_ids;
        list.ids = host_copy(std::span(list.ids, static_cast<std::size_t>(list.count)));
        copies[i].sub_ids = host_copy(std::span(&list, 1));
    }
    return copies;
}

}  // namespace voran
