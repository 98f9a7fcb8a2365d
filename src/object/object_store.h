#pragma once

#include "object/entity.h"
#include "object/families.h"
#include "reader/part_file.h"
#include "reader/references.h"

namespace voran {

struct object_class;

// One store of a part with its objects. The bytes stay as long as the part, and every record is a view into them.
class object_store {
public:
    // Reads the class table and makes the objects; reads none of them.
    object_store(ug_part& part, const part_section& where, int version);

    ug_part& part() const { return part_; }
    std::int32_t number() const { return number_; }                // 1 model, 3 features, 4 expressions, 6 assembly
    int version() const { return classes_.version; }               // of its records
    void set_version(int version) { classes_.version = version; }  // for what was not read yet
    const class_table& classes() const { return classes_; }

    // Reads the objects of a family or of a class that were not read yet, and lists them in the part.
    void load(family name);
    void load_class(std::string_view name);  // one that the store lacks is no error

    // Null for a number that no object has, and for objects of classes that the library does not know.
    ug_entity* get_object(ref number) const;
    ug_entity* get_object_by_tag(std::int32_t tag) const;
    std::span<const std::unique_ptr<ug_entity>> objects_of(std::string_view class_name) const;

    // Which object of which file a reference entity stands for.
    const reference_entity* get_reference_entity(ref number) const;

private:
    void make_objects();
    void make_objects(const ug_om_class& stored, const object_class& known);
    void place(ug_entity& object, std::uint32_t index, const object_class& known);
    std::span<const std::unique_ptr<ug_entity>> objects_of(const ug_om_class& stored) const;
    void load(const ug_om_class& stored);
    std::size_t load_object(ug_entity& object);
    bool read_object(ug_entity& object, std::size_t& rest);

    ug_part& part_;
    std::int32_t number_;
    std::vector<std::byte> bytes_;
    class_table classes_;
    struct stored_objects {
        const object_class* known;
        std::size_t order;
        const ug_om_class* stored;
    };
    std::vector<stored_objects> known_classes_;  // in the order in which they are read
    std::vector<std::unique_ptr<ug_entity>> objects_;
    std::vector<reference_entity> references_;
};

}  // namespace voran
