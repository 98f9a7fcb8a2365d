#include "assembly/component.h"
#include "object/object_class.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"OCC_part_occurrence", UG_TYPE_COMPONENT, make<ug_component>},
    {"OCC_instance OCC::BasicInstance", UG_TYPE_INSTANCE, make<ug_instance>},
    {"OCC_instance_override Assy::Core::BasicInstanceOverride", -1, make<ug_instance_override>},
    {"OCC_part_reference", -1, make<ug_part_reference>},
};

}  // namespace

const std::span<const object_class> assembly_classes = rows;

}  // namespace voran
