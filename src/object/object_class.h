#pragma once

#include "object/entity.h"
#include "object/families.h"

namespace voran {

// The NX type of a class, and its subtype where several classes share a type and only that tells them apart.
struct nx_type {
    std::int32_t type, subtype;
    constexpr nx_type(std::int32_t type, std::int32_t subtype = -1) : type(type), subtype(subtype) {}
};

struct object_maker {
    std::size_t size;
    std::unique_ptr<ug_entity> (*create)();
    void (*renew)(ug_entity& object);  // makes it again where it is, as others may know it; needs no memory
    std::unique_ptr<ug_entity> operator()() const { return create(); }
};
template <class T>
constexpr object_maker make{sizeof(T), []() -> std::unique_ptr<ug_entity> { return std::make_unique<T>(); },
                            [](ug_entity& object) {
                                T* place = static_cast<T*>(&object);
                                std::destroy_at(place);
                                std::construct_at(place);
                            }};

// Everything about the objects of a stored class: which object reads them, and when. The order of the rows, and of the names in a row,
// is the order in which objects are read and listed.
struct object_class {
    std::string_view names;  // without their namespace; releases spell some differently, so a row holds all, with blanks between
    nx_type type;            // -1 for records that hosts never see
    family loaded_with;
    object_maker make;
    std::string_view stops_early = {};  // why the record is not read to its end, where that is so
    int first_version = 0;              // older parts have such objects, but don't list them
    int last_version = 255;             // in newer parts nothing names them, or they have another row
};

// The lists of all subjects. Of the rows with one name the first that fits the version counts, or else the first.
std::span<const std::span<const object_class>> object_classes();

struct known_class {
    const object_class* row = nullptr;  // null for a class that the library does not know
    std::size_t order = 0;              // in which its objects are read
};
known_class find_object_class(std::string_view name, int version);
// The subtype in the row of the class that the record belongs to.
std::int32_t known_subtype(const record& of);

}  // namespace voran
