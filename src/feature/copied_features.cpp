/*
 * Works out the matrix that places a feature which was copied, mirrored or repeated by an array.
 * The constructor reads all records and object maps once into lookup tables. After that, place_of
 * tries its stored results, then the array path, then the chain of originals, and the array path
 * itself takes its factors from that chain. Computed products stay in maps of this object, whose
 * elements keep their address when more are added, so the pointers hold as long as the object.
 * Other pointers lead straight to a transform of the part.
 */
#include "feature/copied_features.h"

#include "feature/instance.h"
#include "object/matrix_product.h"
#include "voran/form_features.h"

namespace voran {
namespace {

ug_matrix4X4* own_place_of(const ug_feature_record& feature) {
    auto* transform = feature.link<ug_transform>(feature.transform);
    return transform ? &transform->matrix : nullptr;
}

// Holes, bosses and their like have the numbers of their original, while a mirrored extrude has a section of its own.
bool has_numbers_of(const ug_feature_record& copy, const ug_feature_record& original) {
    // Parameters or a head missing on either side count as different numbers, so the mirror of
    // that step is then left out.
    const UG_FEAT_HEAD* own = copy.parameters ? copy.parameters->head() : nullptr;
    const UG_FEAT_HEAD* other = original.parameters ? original.parameters->head() : nullptr;
    return own && other && std::ranges::equal(own->position, other->position) &&
           std::ranges::equal(own->direction, other->direction);
}

template <class Parameters> const Parameters* parameters_as(const ug_feature_record* feature) {
    return feature ? dynamic_cast<const Parameters*>(feature->parameters.get()) : nullptr;
}

// Moves as all steps do, the last one first. A step that is null does not move.
std::optional<ug_matrix4X4> combined(std::initializer_list<const ug_matrix4X4*> steps) {
    // Steps a, b, c give a * b * c, so c acts first. If all are null the result is empty, which
    // callers take as "no place" and not as identity.
    std::optional<ug_matrix4X4> all;
    for (const ug_matrix4X4* step : steps)
        if (step) all = all ? *all * *step : *step;
    return all;
}

}  // namespace

copied_features::copied_features(ug_part& part) {
    part.load_family(family::features);
    for (const auto* feature : part.read_objects<ug_feature_record>({"FEATURE_RECORD"}, store_kind::features)) {
        // Keyed by the master in the tail. A later array with the same master replaces an earlier
        // one.
        if (parameters_as<ug_array>(feature)) arrays_[feature->link<ug_feature_record>(feature->tail.master)] = feature;
        const auto* instance = parameters_as<ug_array_instance>(feature);
        const ug_feature_record* parent = instance ? instance->parent() : nullptr;
        // Instances that hang directly on an array are left out, because place_in_array handles
        // them without this table.
        if (parent && !parameters_as<ug_array>(parent)) instances_[parent] = feature;
    }
    // The first entry for a copy wins; later maps do not replace it.
    for (const auto* map : part.read_objects<ug_object_map>({"OM_object_map"}, store_kind::features))
        for (auto [copy, from] : map->originals) originals_.try_emplace(copy, original{from, map->mirror});
}

ug_matrix4X4* copied_features::place_of(const ug_feature_record& feature) {
    if (auto known = repeated_.find(feature.index); known != repeated_.end()) return &known->second;
    // An empty result covers both a feature outside arrays and an array whose steps are all null.
    // Both fall through to the chain of originals and are not stored here.
    std::optional<ug_matrix4X4> place = place_in_array(feature);
    return place ? &(repeated_[feature.index] = *place) : place_outside_arrays(feature);
}

// A copy knows how it is moved. The master is moved by its own instance, and by the set that holds the two together, if there is one; when
// the instance does not tell, the array does.
std::optional<ug_matrix4X4> copied_features::place_in_array(const ug_feature_record& feature) {
    auto moved = [&](const ug_feature_record* by) { return by ? place_outside_arrays(*by) : nullptr; };
    const auto* copy = parameters_as<ug_array_instance>(&feature);
    const ug_feature_record* master = copy ? copy->parent() : &feature;
    // The master's place acts first, then the copy's own matrix, then the place of the array.
    if (copy && parameters_as<ug_array>(master))
        return combined({moved(master), &copy->matrix, moved(ug_array::master_of(*master))});
    // Reached by the master itself and by copies whose parent is no array; both look up the same
    // parent. A null parent finds nothing, as the table has no null key.
    auto found = instances_.find(master);
    if (found == instances_.end()) return {};
    const ug_feature_record* instance = found->second;
    if (auto array = arrays_.find(instance); array != arrays_.end() && !moved(instance))
        return combined({moved(array->second), &parameters_as<ug_array>(array->second)->matrix, moved(master)});
    // The set may be the master itself. It is dropped then, or the master's place would be
    // multiplied in twice.
    const auto* set = instance->link<ug_feature_record>(parameters_as<ug_array_instance>(instance)->named_parent);
    return combined({set == master ? nullptr : moved(set), moved(instance), moved(master)});
}

// Walks from copy to original and gathers mirrors on the way. If C mirrors B by M1, and B mirrors
// A by M2, the result is M1 * M2 * place of A.
ug_matrix4X4* copied_features::place_outside_arrays(const ug_feature_record& feature) {
    constexpr int most = 100;  // a damaged row of copies may go round
    if (auto known = mirrored_.find(feature.index); known != mirrored_.end()) return &known->second;
    const ug_feature_record* first = &feature;
    std::optional<ug_matrix4X4> mirrored;
    for (int i = 0; i < most; i++) {
        auto found = originals_.find(static_cast<std::int32_t>(first->index));
        const auto* from = found == originals_.end() ? nullptr : feature.link<ug_feature_record>(found->second.feature);
        if (!from) break;
        const ug_matrix4X4* mirror = found->second.mirror;
        // A step with other numbers adds no matrix, but the walk still goes on through it.
        if (mirror && has_numbers_of(*first, *from)) mirrored = mirrored ? *mirrored * *mirror : *mirror;
        first = from;
    }
    ug_matrix4X4* place = own_place_of(*first);
    // Only products with a mirror are stored, under the feature where the walk began. Without a
    // mirror the original's matrix is returned, and the feature's own serves only if the original
    // has none.
    if (mirrored) return &(mirrored_[feature.index] = place ? *mirrored * *place : *mirrored);
    return place ? place : own_place_of(feature);
}

copied_features& copied_features_of(ug_part& part) {
    return part.known<copied_features>([&] { return std::make_unique<copied_features>(part); });
}

}  // namespace voran
