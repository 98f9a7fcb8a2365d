/*
 * Maps the stored classes of instances, part references and component occurrences to the types
 * made for them; a row may name several classes, separated by spaces.
 */
#include "assembly/component.h"
#include "object/object_class.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"OCC_instance_override Assy::Core::BasicInstanceOverride", -1, family::assembly, make<ug_instance_override>},
    {"OCC_instance OCC::BasicInstance", UG_TYPE_INSTANCE, family::assembly, make<ug_instance>},
    {"OCC_part_reference", -1, family::assembly, make<ug_part_reference>},
    {"OCC_part_occurrence", UG_TYPE_COMPONENT, family::assembly, make<ug_component>},
};

}  // namespace

extern const std::span<const object_class> assembly_classes = rows;

}  // namespace voran
