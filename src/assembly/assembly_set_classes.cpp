#include "assembly/component_order.h"
#include "assembly/component_sets.h"
#include "assembly/constraints.h"
#include "assembly/reference_sets.h"
#include "object/object_class.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"ES_base_reference_set ASSY_reference_design ASSY_reference_design_model ASSY_reference_design_lw Assy::ReferenceSet",
     UG_TYPE_REFERENCE_SET, make<ug_reference_set>},
    {"Assy::ReferenceSetContents", -1, make<ug_reference_set_contents>},
    {"CSET", UG_TYPE_COMPONENT_GROUP, make<ug_component_set>},

    {"COMPOS_standard_constraint", UG_TYPE_CONSTRAINT, make<ug_constraint>},
    {"COMPOS_inherited_constraint", UG_TYPE_CONSTRAINT, make<ug_inherited_constraint>},
    {"COMPOS_standard_constraint_data COMPOS_ih_constraint_data", -1, make<ug_constraint_data>},
    {"COMPOS_constraint_ref_data COMPOS_constraint_port_ref_data", -1, make<ug_constraint_reference>},
    {"COMPOS_movable_component Assy::Compos::BasicMovableComponent", -1, make<ug_movable_component>},
    {"Assy::Compos::BasicRefDataPath", -1, make<ug_constraint_path>},
    {"GENPOS_referenced_geometry", -1, make<ug_measured_geometry>},
    {"COMPOS_displayed_constraint", -1, make<ug_displayed_constraint>},

    {"Assy::Core::ChronologicalComponentOrder", -1, make<ug_order_of_kind<UG_ORDER_CHRONOLOGICAL>>},
    {"Assy::Core::AlphanumericComponentOrder", -1, make<ug_order_of_kind<UG_ORDER_ALPHANUMERIC>>},
    {"Assy::Core::AlphabeticComponentOrder", -1, make<ug_order_of_kind<UG_ORDER_ALPHABETIC>>},
    {"Assy::Core::UserDefinedComponentOrder", -1, make<ug_order_of_kind<UG_ORDER_USER_DEFINED>>},
    {"Assy::Core::OrderObjectMap", -1, make<ug_order_map>},
    {"Assy::Core::OrderHolder", -1, make<ug_order_holder>},
    {"Assy::Core::OrderManager", -1, make<ug_order_manager>},

    {"CONFG_manager", -1, make<ug_arrangement_manager>},
    {"CONFG_configuration", -1, make<ug_arrangement>},
    {"OM_tag_object_map", -1, make<ug_arranged_instances>},
    {"CONFG_component_data", -1, make<ug_arranged_component>},
};

}  // namespace

const std::span<const object_class> assembly_set_classes = rows;

}  // namespace voran
