/*
 * Builds lookup tables from the reference records of a part: which body has which number, which
 * feature made a face or an edge, and which faces meet at an edge. Both tables are filled in their
 * constructors, which run when bodies_of_features or topology_of asks the part for them. Faces are
 * collected before edges, because the sides of an edge are found among the faces already known.
 * The collected vectors end up sorted by feature or by face, so that all_with can cut out the
 * items of one key by binary search, and the lists for hosts are made from these ranges.
 */
#include "feature/feature_topology.h"

#include <algorithm>

namespace voran {
namespace {

// The items of a sorted list with that key.
template <class T, class Key, class Get> std::span<const T> all_with(const std::vector<T>& sorted, const Key& key, Get get) {
    // The list has to be sorted by the same field that get reads. For the keys 3, 5, 5, 8 and the
    // key 5 the bounds are 1 and 3, which gives subspan(1, 2); a key that does not occur gives an
    // empty span. The span looks into the vector and ends with it.
    auto from = std::ranges::lower_bound(sorted, key, {}, get), to = std::ranges::upper_bound(sorted, key, {}, get);
    return std::span(sorted).subspan(static_cast<std::size_t>(from - sorted.begin()), static_cast<std::size_t>(to - from));
}

template <class Record> std::vector<Record*> records(ug_part& part, std::string_view name) {
    part.load_family(family::features);
    return part.read_objects<Record>({name}, store_kind::features);
}

}  // namespace

feature_bodies::feature_bodies(ug_part& part) {
    for (const ug_bref* reference : records<ug_bref>(part, "BREF"))
        if (auto* body = reference->target<ug_solid>(reference->body)) {
            // When two references carry the same number, the later one replaces the earlier one.
            by_number[reference->entity.body] = body;
            references[body] = reference;
            const auto* set = reference->link<ug_object_set>(reference->features);
            // Bodies that share a set find it known already, so its members are added once. A body
            // without a set leaves an empty list under the null key.
            auto [known, is_new] = makers.try_emplace(set);
            if (!set || !is_new) continue;
            for (ref member : set->members)
                if (auto* maker = set->link<ug_feature_record>(member)) known->second.push_back(maker);
        }
    for (const ug_feature_record* feature : records<ug_feature_record>(part, "FEATURE_RECORD"))
        if (const auto* cutting = dynamic_cast<const cutting_parameters*>(feature->parameters.get()))
            for (ref body : cutting->bodies) cut.insert(feature->target<ug_solid>(body));
}

const feature_bodies& bodies_of_features(ug_part& part) {
    return part.known<feature_bodies>([&] { return std::make_unique<feature_bodies>(part); });
}

// The order matters: find_edges looks up faces in faces_, which find_faces fills and sorts.
feature_topology::feature_topology(ug_part& part) : part_(part) {
    find_faces();
    find_edges();
}

void feature_topology::find_faces() {
    for (const ug_face_reference* reference : records<ug_face_reference>(part_, "FACE_REFERENCE")) {
        auto* face = reference->target<ug_face>(reference->face);
        const auto* feature = reference->link<ug_feature_record>(reference->owner);
        if (!face || !feature) continue;
        faces_.push_back({feature->index, reference->id, face});
        // A face with several references stands in faces_ once for each, but here the last one
        // decides.
        feature_of_[face] = feature->index;
    }
    std::ranges::stable_sort(faces_, {}, &made_face::feature);
}

void feature_topology::find_edges() {
    std::vector<ug_edge*> edges;
    // Copies of a face on other bodies have its id too.
    std::map<std::tuple<std::uint32_t, std::int32_t, const ug_entity*>, ug_face*> faces;
    // The pieces of a cut face share feature, id and body. try_emplace keeps the first of them in
    // the order of faces_, and that piece becomes the side of the edge.
    for (const made_face& made : faces_) faces.try_emplace({made.feature, made.id, made.face->body}, made.face);
    for (const ug_edge_reference* reference : records<ug_edge_reference>(part_, "EDGE_REFERENCE")) {
        auto* edge = reference->target<ug_edge>(reference->edge);
        if (!edge) continue;
        auto [known, is_new] = sides_.try_emplace(edge);
        // The vector holds each edge once, in the order of its first record. Going through sides_
        // instead would lose that order, as it is a hash map.
        if (is_new) edges.push_back(edge);
        edge_sides& sides = known->second;
        for (std::size_t i = 0; i < 2; i++) {
            const auto* feature = reference->link<ug_feature_record>(reference->owners[i]);
            if (!feature) continue;
            // If an edge has several records, a later one overwrites a side only where its owner
            // is found.
            sides.features[i] = feature->index;
            edges_.push_back({feature->index, edge});
            auto face = faces.find({feature->index, reference->ids[i], edge->body});
            // Faces without a body are in the map under a null body, so without this check an edge
            // without a body could be matched with them.
            if (edge->body && face != faces.end()) sides.faces[i] = face->second;
        }
    }
    for (ug_edge* edge : edges)
        for (const ug_face* face : sides_[edge].faces)
            if (face) bounds_.push_back({face, edge});
    std::ranges::stable_sort(edges_, {}, &made_edge::feature);
    // Sorting by address only groups the edges of one face; the order of the faces among
    // themselves means nothing.
    std::ranges::stable_sort(bounds_, {}, &bounding_edge::face);
}

feature_topology::edge_sides feature_topology::sides_of(const ug_edge& edge) const {
    auto found = sides_.find(&edge);
    return found == sides_.end() ? edge_sides{} : found->second;
}

std::uint32_t feature_topology::feature_of(const ug_face& face) const {
    auto found = feature_of_.find(&face);
    return found == feature_of_.end() ? 0 : found->second;
}

UG_ITERATOR* feature_topology::edges_of(const ug_face& face) {
    return lists_[{&face, false}].get(part_, [&] {
        std::vector<ug_edge*> found;
        for (const bounding_edge& bound : all_with(bounds_, static_cast<const ug_face*>(&face), &bounding_edge::face))
            found.push_back(bound.edge);
        return found;
    });
}

// Those that are gone have the number 0. Features of unknown types have neither faces nor edges.
template <class Made, class Object>
UG_ITERATOR* feature_topology::list_made(const ug_feature_record& feature, const std::vector<Made>& all, Object* Made::*object) {
    // The flag keeps the two lists of one feature apart: true for its edges, false for its faces.
    return lists_[{&feature, std::is_same_v<Object, ug_edge>}].get(part_, [&] {
        std::vector<Object*> found;
        if (feature.type_code == unknown_feature) return found;
        for (const Made& made : all_with(all, feature.index, &Made::feature))
            if ((made.*object)->number != 0) found.push_back(made.*object);
        return found;
    });
}
UG_ITERATOR* feature_topology::faces_of(const ug_feature_record& feature) { return list_made(feature, faces_, &made_face::face); }
UG_ITERATOR* feature_topology::edges_of(const ug_feature_record& feature) { return list_made(feature, edges_, &made_edge::edge); }

feature_topology& topology_of(ug_part& part) {
    return part.known<feature_topology>([&] { return std::make_unique<feature_topology>(part); });
}

}  // namespace voran
