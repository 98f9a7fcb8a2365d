/*
 * Links topologies, points and partitions of shared JT data to the faceted models of a part.
 * Models take their own fields through the take_ methods, while connect_facets() fills in what
 * comes from the facet sections and must run before a model's topology, points or partition is
 * used. Lengths change from metres to the unit of the part on the way.
 */
#include "geometry/facets.h"

#include "geometry/geometry.h"
#include "part/part.h"

namespace voran {
namespace {

constexpr std::uint32_t linked_body = 0x04016AA1;  // or a face

template <class T> std::vector<T*> load(object_store& store, std::initializer_list<std::string_view> classes) {
    std::vector<T*> found;
    for (std::string_view name : classes) {
        store.load_class(name);
        for (const auto& object : store.objects_of(name))
            if (T* wanted = dynamic_cast<T*>(object.get())) found.push_back(wanted);
    }
    return found;
}

// In another section objects are known by their tags.
ug_faceted_model* model_of(const ug_facet_topology& topology) {
    // The reference leads to an entity with a tag, and the tag to the model. If either is not
    // found, the topology stays unconnected.
    const reference_entity* stored = topology.store->get_reference_entity(topology.model);
    return stored ? dynamic_cast<ug_faceted_model*>(topology.part->store(store_kind::model)->get_object_by_tag(stored->tag))
                  : nullptr;
}

void connect(ug_facet_topology& topology, ug_faceted_model& model) {
    model.topology = &topology;
    model.points = topology.points();
    model.facet_count = topology.facet_count;
    model.flag = topology.flag;
    double metre = metre_in(*model.part);
    const std::array<double, 6>& t = topology.tolerances;
    // Distances and lengths are scaled, angles are not: 0.001 m becomes 1 in a millimetre part and
    // about 0.039 in an inch part.
    model.parameters = {topology.number, {t[0] * metre, t[2] * metre}, {t[1], t[3]}, {t[4] * metre, t[5] * metre}};
}

}  // namespace

double metre_in(const ug_part& part) { return part.file().header().is_in_inches() ? 1000 / 25.4 : 1000; }

void ug_facet_partition::read(record& in) {
    in.read<"H S">();
    // Up to NX 11 other kinds of partitions have the same class.
    if (in.version >= 34 || subtype == 77) in.read<"26+:[r]'models'">(stored_models);
}

void ug_faceted_model::take_status(int new_subtype, int new_status) {
    ug_entity_details::take_status(new_subtype, new_status);
    // Stored and final numbers overlap: a stored 3 becomes 2, while a stored 2 becomes 1. So this
    // must be done just once for each stored value.
    if (subtype == 0 || subtype == 2) subtype = polygons;
    else if (subtype == 3) subtype = jt;
    displayable = status != 6;
}

void ug_faceted_model::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    if (code == linked_body) shown = links[0];
    ug_entity_details::take_references(in, code, links);
}

void ug_faceted_model::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    if (code == stored_translucency) translucency = static_cast<std::uint16_t>(values[0]);
}

void ug_faceted_model::take_option(record&, const optional_member& member, stored_values&& value) {
    if (member.member == "m_units" && !value.integers.empty()) unit = value.integers[0];
}

void connect_facets(ug_part& part) {
    for (object_store* store : part.facet_stores()) {
        // Points come before topologies, which check their vertices and normals against them when
        // read.
        load<ug_facet_points>(*store, {"FACET_float_model_data", "FACET_double_model_data"});
        auto all =
            load<ug_facet_topology>(*store, {"FACET_short_topology_data", "FACET_int_topology_data", "FACET_topology_data"});
        for (ug_facet_topology* topology : all)
            if (ug_faceted_model* model = model_of(*topology)) connect(*topology, *model);
    }
    for (auto* partition : part.read_objects<ug_facet_partition>({"Facet::JT::BodyPartition"})) {
        // Cleared so that another call doesn't list the models twice.
        partition->models.clear();
        for (ref stored : partition->stored_models) {
            auto* model = partition->link<ug_faceted_model>(stored);
            // Links that lead to no faceted model are skipped, so `models` can be shorter than
            // `stored_models`.
            if (!model) continue;
            model->partition = partition;
            model->subtype = ug_faceted_model::shared_jt;
            partition->models.push_back(model);
        }
    }
    // Thrown last, so that the facets that were found are connected all the same.
    if (part.has_damaged_facets()) throw part.damage();
}

}  // namespace voran
