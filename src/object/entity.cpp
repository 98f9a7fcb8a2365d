/*
 * Holds the default behaviour of objects: following references, charging memory, and answering
 * queries for which a plain object has nothing to give. References are resolved through the
 * object's store and, for other sections, through its part. The default queries set their outputs
 * to empty values and still report success, so a caller can read the outputs without a special
 * case.
 */
#include "object/entity.h"

#include "object/object_store.h"
#include "part/part.h"

namespace voran {

// A matrix that stands for a missing one belongs to no part.
VORAN_ERROR ug_entity::check_document_active() const { return part ? part->check_document_active() : VORAN_OK; }

// Needs a part, unlike check_document_active, which accepts an object without one.
void ug_entity::charge(std::size_t bytes) const { part->file().budget().charge(bytes); }
void ug_entity::check_size(std::size_t bytes) const { part->file().budget().check(bytes); }

ug_entity* ug_entity::linked_object(ref to) const { return store ? store->get_object(to) : nullptr; }

ug_entity* ug_entity::target_object(ref to) const {
    if (!store) return nullptr;
    const reference_entity* entity = store->get_reference_entity(to);
    // Without a reference entity, the reference means an object of this section. Otherwise the
    // part itself is searched first and its components only after that.
    if (!entity) return store->get_object(to);
    ug_entity* found = part->find_target(*store, *entity);
    return found ? found : part->find_target_in_components(*store, *entity);
}

VORAN_ERROR ug_entity::GetAttributes(std::int32_t, std::int32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) {
    count = 0;
    attributes = nullptr;
    return VORAN_OK;
}

// The return value is a number of attributes, not an error code, so 0 means none.
std::uint32_t ug_entity::GetAllAttributes(std::uint32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) {
    count = 0;
    attributes = nullptr;
    return 0;
}

VORAN_ERROR ug_entity::GetAnnotations(UG_ITERATOR*& list) {
    list = nullptr;
    return VORAN_OK;
}

VORAN_ERROR ug_entity::GetViews(UG_ITERATOR*& list) {
    list = nullptr;
    return VORAN_OK;
}

VORAN_ERROR ug_entity::GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) {
    mode = 0;
    flag = 1;
    return VORAN_OK;
}

VORAN_ERROR ug_entity::GetOwningFeatures(UG_FEATURES*& table) {
    table = nullptr;
    return VORAN_OK;
}

VORAN_ERROR ug_entity::GetFeatures(UG_FEATURE_ITERATOR*& list) {
    list = nullptr;
    return VORAN_OK;
}

}  // namespace voran
