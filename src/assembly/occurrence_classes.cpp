/*
 * Maps the stored class names of entity occurrences and promotions to the functions that make
 * their objects.
 */
#include "assembly/entity_occurrence.h"
#include "assembly/promotion.h"
#include "object/object_class.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"OCC_entity_occurrence", -1, family::assembly, make<ug_entity_occurrence>},
    {"OCC_promotion OCC_flex_promotion", UG_TYPE_PROMOTION, family::assembly, make<ug_promotion>},
};

}  // namespace

// Without extern a const at namespace scope would be invisible to other source files.
extern const std::span<const object_class> occurrence_classes = rows;

}  // namespace voran
