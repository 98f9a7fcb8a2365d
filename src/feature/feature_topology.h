#pragma once

#include "feature/feature_record.h"
#include "geometry/topology.h"

#include <unordered_map>
#include <unordered_set>

namespace voran {

// Features know bodies by numbers that stay the same from save to save.
struct feature_bodies {
    explicit feature_bodies(ug_part& part);

    ug_solid* find(std::int32_t number) const {
        auto found = by_number.find(number);
        return found == by_number.end() ? nullptr : found->second;
    }

    std::unordered_map<std::int32_t, ug_solid*> by_number;
    std::unordered_map<const ug_solid*, const ug_bref*> references;
    // The features that made a body, by the set that holds them: many bodies may share it
    std::unordered_map<const ug_object_set*, std::vector<ug_feature_record*>> makers;
    std::unordered_set<const ug_solid*> cut;  // by features ACUT
};
const feature_bodies& bodies_of_features(ug_part& part);

// Which features made the faces and edges of a part, and which faces meet at an edge. There are as many records of it as faces and
// edges, so they are only put together when somebody asks.
class feature_topology {
public:
    explicit feature_topology(ug_part& part);

    struct edge_sides {
        std::array<std::uint32_t, 2> features{};  // their ids; 0 for none
        std::array<ug_face*, 2> faces{};
    };
    edge_sides sides_of(const ug_edge& edge) const;
    std::uint32_t feature_of(const ug_face& face) const;

    // Lists for the host, in the order of the file. They are made on the first request.
    UG_ITERATOR* edges_of(const ug_face& face);
    UG_ITERATOR* faces_of(const ug_feature_record& feature);
    UG_ITERATOR* edges_of(const ug_feature_record& feature);

private:
    struct made_face {
        std::uint32_t feature;
        std::int32_t id;  // among those of the feature; the pieces of a face that was cut have the same one
        ug_face* face;
    };
    struct made_edge {
        std::uint32_t feature;
        ug_edge* edge;
    };
    struct bounding_edge {
        const ug_face* face;
        ug_edge* edge;
    };

    void find_faces();
    void find_edges();
    template <class Made, class Object>
    UG_ITERATOR* list_made(const ug_feature_record& feature, const std::vector<Made>& all, Object* Made::*object);

    // Those of one feature or one face stand in the order of the file.
    std::vector<made_face> faces_;       // by feature
    std::vector<made_edge> edges_;       // by feature
    std::vector<bounding_edge> bounds_;  // by face
    std::unordered_map<const ug_face*, std::uint32_t> feature_of_;
    std::unordered_map<const ug_edge*, edge_sides> sides_;
    ug_part& part_;
    std::map<std::pair<const ug_entity*, bool>, host_list> lists_;
};
feature_topology& topology_of(ug_part& part);

}  // namespace voran
