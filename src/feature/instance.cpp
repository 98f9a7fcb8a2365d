/*
 * Reads arrays of features and their instances, and works out which feature an array really
 * repeats. An array names a feature in its tail, often an instance, which leads through a
 * transform set to the feature behind it. ug_array_instance::parent takes the step through the
 * set, and ug_array::master_of uses it to choose the master for the host's block. When an array is
 * connected, complete_master also copies data from the named instance to that master.
 */
#include "feature/instance.h"

#include "geometry/topology.h"
#include "voran/form_features.h"

namespace voran {
namespace {

// ug_array is a second base beside feature_parameters, so this is a cast across the object. It
// finds rectangular and circular arrays alike.
bool is_array_of_features(const ug_feature_record& feature) { return dynamic_cast<const ug_array*>(feature.parameters.get()); }

// Pockets are known by the block they export, so a general pocket, which exports another block
// type, doesn't count. Taper holes are left out by their type code.
bool takes_results(ug_feature_record& master) {
    return feature_cast<exported_parameters<UG_FEAT_POCKET>>(&master) || (master.is_hole() && master.type_code != taper_hole);
}

// It only names its master, as arrays do.
struct stored_transform_set final : feature_parameters {
    void read(record&) override {}
};

template <class Parameters> std::unique_ptr<feature_parameters> make() { return std::make_unique<Parameters>(); }

constexpr parameter_class rows[] = {
    {"TRANSFORM_ISET_PARMS", make<stored_transform_set>},
    {"INSTANCE_PARMS", make<ug_array_instance>},
    {"LINEAR_ISET_PARMS", make<ug_rectangular_array>},
    {"CIRCULAR_ISET_PARMS", make<ug_circular_array>},
};

}  // namespace

const std::span<const parameter_class> array_parameters = rows;

// Goes through one transform set at most. A set without a master is returned itself, so callers
// must be ready for a set as well as for null.
ug_feature_record* ug_array_instance::parent() const {
    auto* named = feature->link<ug_feature_record>(named_parent);
    if (!named || named->type_code != transform_set) return named;
    auto* master = named->link<ug_feature_record>(named->tail.master);
    return master ? master : named;
}

UG_FEAT_INSTANCE ug_array_instance::make_block() {
    return {.parent = id_of(parent()),
            .first_index = static_cast<std::uint32_t>(first_index),
            .second_index = static_cast<std::uint32_t>(second_index),
            .matrix = &matrix};
}

ug_feature_record* ug_array::master_of(const ug_feature_record& array) {
    auto* named = array.link<ug_feature_record>(array.tail.master);
    const auto* instance = feature_cast<ug_array_instance>(named);
    ug_feature_record* parent = instance ? instance->parent() : nullptr;
    return parent && parent->type_code != transform_set && !is_array_of_features(*parent) ? parent : named;
}

void ug_array::complete_master(const ug_feature_record& array) {
    auto* instance = array.link<ug_feature_record>(array.tail.master);
    ug_feature_record* master = master_of(array);
    // A master that differs from the named feature can only have come from an instance's parent,
    // so instance isn't null after this line.
    if (!master || master == instance || !takes_results(*master)) return;
    master->tail.relation = instance->tail.relation;
    // Results that the master already has are kept, while relation above is overwritten. With two
    // arrays of one master, the later call decides relation and the first non-empty list stays in
    // owned.
    if (master->tail.owned.empty()) master->tail.owned = instance->tail.owned;
    if (!master->is_hole()) master->tell(master->body());
    else if (!instance->tail.transforms.empty()) master->tail.transforms = instance->tail.transforms;
}

void ug_rectangular_array::read(record& in) {
    // The eight quoted names stand in the order of the eight arguments. Fields without a name are
    // read past but not kept, and must stay in the text to keep the later ones in place.
    in.read<
        "r'x count' r'y count' 3r'x direction' 3r'y direction' r'x offset' r'y offset' 2r <CM_matrix: 16d'matrix'> 2i b'method'">(
        x_count, y_count, x_direction, y_direction, x_offset, y_offset, matrix.values, stored_method);
}

UG_FEAT_RECTANGULAR_ARRAY ug_rectangular_array::make_block() {
    UG_FEAT_RECTANGULAR_ARRAY block{.master = id_of(master_of(*feature)),
                                    .method = method(),
                                    .x_count = name_of(*feature, x_count),
                                    .y_count = name_of(*feature, y_count),
                                    .x_offset = name_of(*feature, x_offset),
                                    .y_offset = name_of(*feature, y_offset),
                                    .x_direction = {},
                                    .y_direction = {},
                                    .matrix = &matrix};
    std::ranges::copy(vector_of(*feature, x_direction), block.x_direction);
    std::ranges::copy(vector_of(*feature, y_direction), block.y_direction);
    return block;
}

VORAN_ERROR ug_rectangular_array::GetXDirection(double to[3]) {
    if (!to) return VORAN_INVALID_PARAMETER;
    // The block may have to be made here. If that throws, nothing has been written to the host's
    // array.
    return guarded([&] { std::ranges::copy(block().x_direction, to); });
}
VORAN_ERROR ug_rectangular_array::GetYDirection(double to[3]) {
    if (!to) return VORAN_INVALID_PARAMETER;
    return guarded([&] { std::ranges::copy(block().y_direction, to); });
}

void ug_circular_array::read(record& in) {
    in.read<
        "3r'axis point' 3r'reference point' r'radius' r'count' 3r 3r'axis direction' r'angle' r <CM_matrix: 16d'matrix'> i r b'method'">(
        axis_point, reference_point, radius, count, axis_direction, angle, matrix.values, stored_method);
}

UG_FEAT_CIRCULAR_ARRAY ug_circular_array::make_block() {
    UG_FEAT_CIRCULAR_ARRAY block{.master = id_of(master_of(*feature)),
                                 .method = method(),
                                 .radius = name_of(*feature, radius),
                                 .count = name_of(*feature, count),
                                 .angle = name_of(*feature, angle),
                                 .axis = {},
                                 .reference_point = {},
                                 .matrix = &matrix};
    // The axis is six numbers in one array: the direction at 0 to 2, then the point at 3 to 5.
    std::ranges::copy(vector_of(*feature, axis_direction), block.axis);
    std::ranges::copy(vector_of(*feature, axis_point), block.axis + 3);
    std::ranges::copy(vector_of(*feature, reference_point), block.reference_point);
    return block;
}

}  // namespace voran

UG_FEATURE_RECTANGULAR_ARRAY* UG_FEATURE_RECTANGULAR_ARRAY::cast(UG_FEATURE* feature) {
    return voran::feature_cast<UG_FEATURE_RECTANGULAR_ARRAY>(feature);
}
UG_FEATURE_CIRCULAR_ARRAY* UG_FEATURE_CIRCULAR_ARRAY::cast(UG_FEATURE* feature) {
    return voran::feature_cast<UG_FEATURE_CIRCULAR_ARRAY>(feature);
}
UG_FEATURE_INSTANCE* UG_FEATURE_INSTANCE::cast(UG_FEATURE* feature) { return voran::feature_cast<UG_FEATURE_INSTANCE>(feature); }
