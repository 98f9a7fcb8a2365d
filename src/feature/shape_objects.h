#pragma once

#include "feature/parameter_value.h"
#include "geometry/topology.h"
#include "voran/shape_features.h"

// What the blocks of extrudes, blends, booleans and sheets have in common.
namespace voran {

UG_FEAT_OPERATION operation_of(const ug_feature_record& feature);

// What a reference of a feature stands for, when it is of that class.
template <class T> T* object_as(const ug_entity& by, ref stored) { return dynamic_cast<T*>(object_of(by, stored)); }

// The same for a list, without those that are gone. The part keeps it.
template <class T> UG_ITERATOR* list_objects(const ug_feature_record& feature, const std::vector<ref>& stored) {
    std::vector<T*> found;
    for (ref one : stored) found.push_back(object_as<T>(feature, one));
    return keep_list(*feature.part, found);
}

// Rows of a block, which the part keeps; null for none.
template <class Row> const Row* table_of(const ug_feature_record& feature, std::vector<Row>&& rows) {
    if (rows.empty()) return nullptr;
    return feature.part->keep(std::make_unique<std::vector<Row>>(std::move(rows)))->data();
}

// The curve from which an edge was made; null for an edge that has none.
ug_entity* source_of_edge(const ug_feature_record& feature, ref edge);

// A direction, and the point from which it counts.
struct axis {
    vec3 direction{}, origin{};
};
std::optional<axis> axis_of(const ug_feature_record& feature, ref stored);

// Some features keep lengths in metres.
double in_part_unit(const ug_feature_record& feature, double metres);

}  // namespace voran
