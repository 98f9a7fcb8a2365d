/*
 * Leads from an object back to the features behind it. For owners, table_of gathers the features,
 * makes a ug_features table of them and keeps it with the part, so that asking again is a mere
 * lookup. Faces and edges ask the topology of the part for their neighbours instead. The getters
 * work inside guarded and check that the document is active before they read anything.
 */
#include "feature/feature_table.h"
#include "feature/feature_topology.h"
#include "geometry/body.h"

// What objects tell about the features that made them, and bodies, faces and edges about each other as far as only features know it.
namespace voran {
namespace {

// The tables are owned by by_features, while by_object only points at them; behind a unique_ptr
// they stay in place as the map grows. A null in by_object records that the object was asked
// before and has no owners.
struct feature_tables {
    std::map<std::vector<ug_feature_record*>, std::unique_ptr<ug_features>> by_features;  // many objects may share them
    std::map<std::pair<const ug_entity*, bool>, ug_features*> by_object;                  // and whether it is asked as a body
};

const ug_bref* reference_to(const ug_entity& body) {
    const auto& references = bodies_of_features(*body.part).references;
    auto found = references.find(dynamic_cast<const ug_solid*>(&body));
    return found == references.end() ? nullptr : found->second;
}

// A body also lists the groups of its features, and its list may be empty.
std::vector<ug_feature_record*> find_owners(const ug_entity_details& object, bool as_body) {
    const ug_features& all = features_of(*object.part);
    std::vector<ug_feature_record*> owners;
    for (ug_entity* by : object.part->related(relation::feature, object)) owners.push_back(all.find(by->index));
    if (const ug_bref* reference = reference_to(object))
        std::ranges::copy(bodies_of_features(*object.part).makers.at(reference->link<ug_object_set>(reference->features)),
                          std::back_inserter(owners));
    // Nulls come from an index that find does not know. They have to go before the sort, which
    // reads the index through the pointer.
    std::erase_if(owners, [&](ug_feature_record* feature) {
        return !feature || !feature->is_shown() || (!as_body && feature->type_code == group_feature);
    });
    // A feature can come both from the relations and from the BREF. Since unique drops only equal
    // neighbours, sorting comes first: 7, 3, 7 becomes 3, 7, 7 and then 3, 7. The fixed order also
    // lets objects with the same owners meet at the same key in by_features.
    std::ranges::sort(owners, {}, &ug_entity::index);
    owners.erase(std::unique(owners.begin(), owners.end()), owners.end());
    return owners;
}

std::unique_ptr<ug_features> make_table(ug_part& part, const std::vector<ug_feature_record*>& owners) {
    std::vector<ug_expression*> expressions;
    for (const ug_feature_record* feature : owners)
        if (feature->parameters) std::ranges::copy(feature->parameters->expressions(), std::back_inserter(expressions));
    // Charged before the table is allocated. Three owners with five expressions count as 4 * 3 + 5
    // = 17 pointers, or 136 bytes where a pointer takes 8.
    part.file().budget().charge((4 * owners.size() + expressions.size()) * sizeof(ug_entity*));
    return std::make_unique<ug_features>(part, owners, expressions);
}

ug_features* table_of(const ug_entity_details& object, bool as_body) {
    throw_error(object.check_document_active());
    // Held from the lookup to the final store, so that two threads cannot both build a table for
    // the same object.
    std::scoped_lock hold(object.part->lock);
    auto& tables = object.part->known<feature_tables>([] { return std::make_unique<feature_tables>(); });
    if (auto known = tables.by_object.find({&object, as_body}); known != tables.by_object.end()) return known->second;
    const std::vector<ug_feature_record*> owners = find_owners(object, as_body);
    ug_features* found = nullptr;
    // Only a body gets a table without owners; for other objects the answer is null. An empty list
    // is a key like any other, so the bodies of a part that have no features share one empty
    // table.
    if (!owners.empty() || as_body) {
        auto known = tables.by_features.find(owners);
        if (known == tables.by_features.end()) known = tables.by_features.emplace(owners, make_table(*object.part, owners)).first;
        found = known->second.get();
    }
    // Stored last, null included. If gathering the owners throws, the object stays unknown and the
    // next call tries again.
    return tables.by_object[{&object, as_body}] = found;
}

// Asks with the part locked; `refused` when the document is not active.
template <class T, class Ask> T ask_topology(const ug_entity& object, T refused, Ask ask) {
    // Replaced only once ask has returned, so an error on the way leaves the refused value as the
    // answer.
    T found = refused;
    guarded([&] {
        throw_error(object.check_document_active());
        std::scoped_lock hold(object.part->lock);
        found = ask(topology_of(*object.part));
    });
    return found;
}

}  // namespace

ug_features* features_of(const ug_entity_details& object) { return table_of(object, false); }

VORAN_ERROR ug_entity_details::GetOwningFeatures(UG_FEATURES*& table) {
    table = nullptr;
    return guarded([&] { table = features_of(*this); });
}

VORAN_ERROR ug_entity_details::GetFeatures(UG_FEATURE_ITERATOR*& list) {
    list = nullptr;
    return guarded([&] {
        // An object without owners has no table, and list then stays null.
        if (ug_features* found = features_of(*this)) list = &found->listed;
    });
}

std::uint32_t face_answers::GetFeatureId() {
    return ask_topology(face_, UINT32_MAX, [&](feature_topology& topology) { return topology.feature_of(face_); });
}

UG_ITERATOR* face_answers::GetEdges() {
    // When refused, the host gets the list no_objects and not null.
    return ask_topology<UG_ITERATOR*>(face_, &no_objects, [&](feature_topology& topology) { return topology.edges_of(face_); });
}

VORAN_ERROR edge_answers::GetFeatureIds(std::uint32_t& first, std::uint32_t& second) {
    return guarded([&] {
        throw_error(edge_.check_document_active());
        const auto sides = topology_of(*edge_.part).sides_of(edge_);
        first = sides.features[0], second = sides.features[1];
    });
}

VORAN_ERROR edge_answers::GetFaces(UG_ENTITY*& first, UG_ENTITY*& second) {
    first = second = nullptr;
    return guarded([&] {
        throw_error(edge_.check_document_active());
        const auto sides = topology_of(*edge_.part).sides_of(edge_);
        first = sides.faces[0], second = sides.faces[1];
    });
}

VORAN_ERROR body_answers::GetFeatures(UG_FEATURES*& features) {
    features = nullptr;
    return guarded([&] { features = table_of(body_, true); });
}

std::int32_t body_answers::GetAcutFlag() {
    // Stays -1 when the check fails; otherwise contains makes it 0 or 1.
    std::int32_t is_cut = -1;
    guarded([&] {
        throw_error(body_.check_document_active());
        is_cut = bodies_of_features(*body_.part).cut.contains(&body_);
    });
    return is_cut;
}

double body_answers::GetBrefValue() {
    // A body without a BREF also answers 0.
    double density = 0;
    guarded([&] {
        throw_error(body_.check_document_active());
        if (const ug_bref* reference = reference_to(body_)) density = reference->density;
    });
    return density;
}

}  // namespace voran
