/*
 * Makes an object for each record of a known class when a store is opened, and reads the records
 * later, by family or by class. Objects sit in a vector by their number in the store, with null
 * where the class is unknown, so a stored reference is an index into it. Numbers behind the last
 * object stand for reference entities. What is read successfully and belongs in the type index is
 * passed to the part.
 */
#include "object/object_store.h"

#include "object/guard.h"
#include "object/object_class.h"
#include "part/part.h"

#include <algorithm>

namespace voran {

// The class table works on bytes_, so bytes_ must stay declared before classes_: members are
// initialized in the order of their declaration.
object_store::object_store(ug_part& part, const part_section& where, int version)
    : part_(part),
      number_(where.type),
      bytes_(part.file().read_store(where)),
      classes_(bytes_, version, part.file().header().is_big_endian, &part.file().budget()) {
    // Steps with @ in a layout ask for this release, so it has to be set before a record is read.
    classes_.release = &part.saved_by();
    classes_.read_objects();
    classes_.read_tags();
    references_ = read_reference_entities(classes_);
    // Needs the counts and tags from the calls above, because place() copies the tag into each
    // object.
    make_objects();
    if (classes_.is_damaged) part.note_damage();
}

void object_store::make_objects() {
    classes_.charge(classes_.object_count() * sizeof objects_[0]);
    objects_.resize(classes_.object_count());
    for (const ug_om_class& stored : classes_.classes) {
        // A stored class without objects is treated like an unknown one and gets no entry.
        known_class known = stored.count == 0 ? known_class{} : find_object_class(stored.name, version());
        if (!known.row) continue;
        known_classes_.push_back({known.row, known.order, &stored});
        make_objects(stored, *known.row);
    }
    // The class table has the order of the file; from here on families load in the order of the
    // rows.
    std::ranges::stable_sort(known_classes_, {}, &stored_objects::order);
}

void object_store::make_objects(const ug_om_class& stored, const object_class& known) {
    classes_.charge(stored.count * known.make.size);
    for (std::uint32_t i = stored.first; i < stored.first + stored.count; i++) {
        objects_[i] = known.make();
        place(*objects_[i], i, known);
    }
}

void object_store::place(ug_entity& object, std::uint32_t index, const object_class& known) {
    object.part = &part_;
    object.store = this;
    object.index = index;
    object.tag = classes_.tag(index);
    object.type = known.type.type;
}

void object_store::load(family name) {
    for (const auto& [known, order, stored] : known_classes_)
        if (known->loaded_with == name && version() >= known->first_version && version() <= known->last_version) load(*stored);
}

void object_store::load_class(std::string_view name) {
    if (const ug_om_class* stored = classes_.find_class(name)) load(*stored);
}

// Some classes are in no real part that is known. Where all records of a class go on behind what was read, its layout may be wrong.
void object_store::load(const ug_om_class& stored) {
    bool has_end = false, has_rest = false;
    // Objects that were read before are passed over, so loading a family or class again does no
    // harm.
    for (const auto& object : objects_of(stored))
        if (object && !object->is_read) (load_object(*object) == 0 ? has_end : has_rest) = true;
    if (has_end && has_rest) part_.note_doubt();
}

// Gives how many bytes are left behind it. An object for which memory runs out is as if it had never been read.
std::size_t object_store::load_object(ug_entity& object) try {
    // Set before reading, so that a load started meanwhile does not read the same object again.
    object.is_read = true;
    std::size_t rest = 0;
    if (read_object(object, rest) && object.include_in_type_index()) part_.index_object(object);
    return rest;
} catch (...) {
    const std::uint32_t index = object.index;
    // The row was found when the object was made, and the same name and version find it again, so
    // it is not null here.
    const object_class& known =
        *find_object_class(classes_.classes[static_cast<std::size_t>(classes_.class_of(index))].name, version()).row;
    // Rebuilds the object at its address, as others may hold pointers to it; place() must follow
    // because this clears part, store, index, tag and type.
    known.make.renew(object);
    place(object, index, known);
    throw;
}

// A record that ends too early leaves an object with what was read; one that can't be understood is not listed.
bool object_store::read_object(ug_entity& object, std::size_t& rest) {
    try {
        record in(classes_, object.index, &object);
        object.read(in);
        rest = in.left();
        return true;
    } catch (VORAN_ERROR error) {
        part_.note_damage();
        // True only for a record that ended too early. Other errors leave the object in the store
        // but out of the type index.
        return error == VORAN_READ_FAILED;
    }
}

std::span<const std::unique_ptr<ug_entity>> object_store::objects_of(std::string_view class_name) const {
    const ug_om_class* stored = classes_.find_class(class_name);
    return stored ? objects_of(*stored) : std::span<const std::unique_ptr<ug_entity>>();
}

std::span<const std::unique_ptr<ug_entity>> object_store::objects_of(const ug_om_class& stored) const {
    return std::span(objects_).subspan(stored.first, stored.count);
}

ug_entity* object_store::get_object(ref number) const {
    return number.index >= 0 && static_cast<std::size_t>(number.index) < objects_.size()
               ? objects_[static_cast<std::size_t>(number.index)].get()
               : nullptr;
}

ug_entity* object_store::get_object_by_tag(std::int32_t tag) const {
    auto object = classes_.object_with_tag(tag);
    return object ? objects_[*object].get() : nullptr;
}

const reference_entity* object_store::get_reference_entity(ref number) const {
    // Entities are numbered on from the objects: with 500 objects, 502 is entry 2. The 64-bit
    // difference can't overflow for a negative number.
    std::int64_t i = static_cast<std::int64_t>(number.index) - static_cast<std::int64_t>(objects_.size());
    return i >= 0 && static_cast<std::size_t>(i) < references_.size() ? &references_[static_cast<std::size_t>(i)] : nullptr;
}

}  // namespace voran
