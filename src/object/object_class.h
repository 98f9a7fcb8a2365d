#pragma once

#include "object/entity.h"

namespace voran {

// Which object reads the records of a stored class. A name stands without its namespace; releases spell some names differently, so a
// row holds all of them, with blanks between. A name with a * at its end stands for all that begin so.
struct object_class {
    std::string_view names;
    std::int32_t type;  // NX object type; -1 for records that hosts never see
    std::unique_ptr<ug_entity> (*make)();
    std::string_view stops_early = {};  // why the record is not read to its end, where that is so
};

template <class T> std::unique_ptr<ug_entity> make() { return std::make_unique<T>(); }

// The rows, family by family. Of two rows with the same name the first one counts.
extern const std::span<const object_class> common_classes;
extern const std::span<const object_class> settings_classes;
extern const std::span<const object_class> model_classes;
extern const std::span<const object_class> curve_classes;
extern const std::span<const object_class> body_classes;
extern const std::span<const object_class> facet_classes;
extern const std::span<const object_class> assembly_classes;
extern const std::span<const object_class> assembly_set_classes;
extern const std::span<const object_class> occurrence_classes;
extern const std::span<const object_class> placeholder_classes;

// Null for a class that the library does not know.
const object_class* find_object_class(std::string_view name);

}  // namespace voran
