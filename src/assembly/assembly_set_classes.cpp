/*
 * Maps stored class names to the types made for reference sets, component sets, component orders,
 * arrangements and assembly constraints. Each row gives the class names, separated by spaces, an
 * object type or -1, the family it is read with, and the function that makes the object. Classes
 * that share a row are made as the same type.
 */
#include "assembly/component_order.h"
#include "assembly/component_sets.h"
#include "assembly/constraints.h"
#include "assembly/reference_sets.h"
#include "object/object_class.h"

namespace voran {
namespace {

// The family decides when a record is read. ug_part::load reads the model family before it builds
// the assembly, so reference sets and component sets are there when the tree looks them up; moving
// them to a later family would break that.
constexpr object_class rows[] = {
    {"ES_base_reference_set", UG_TYPE_REFERENCE_SET, family::model, make<ug_reference_set>},
    {"Assy::ReferenceSetContents", -1, family::model, make<ug_reference_set_contents>},
    {"Assy::ReferenceSet ASSY_reference_design ASSY_reference_design_model ASSY_reference_design_lw", UG_TYPE_REFERENCE_SET,
     family::model, make<ug_reference_set>},
    {"CSET", UG_TYPE_COMPONENT_GROUP, family::model, make<ug_component_set>},

    {"Assy::Core::OrderHolder", -1, family::assembly, make<ug_order_holder>},
    {"Assy::Core::OrderObjectMap", -1, family::assembly, make<ug_order_map>},
    {"Assy::Core::UserDefinedComponentOrder", -1, family::assembly, make<ug_order_of_kind<UG_ORDER_USER_DEFINED>>},
    {"Assy::Core::ChronologicalComponentOrder", -1, family::assembly, make<ug_order_of_kind<UG_ORDER_CHRONOLOGICAL>>},
    {"Assy::Core::AlphanumericComponentOrder", -1, family::assembly, make<ug_order_of_kind<UG_ORDER_ALPHANUMERIC>>},
    {"Assy::Core::AlphabeticComponentOrder", -1, family::assembly, make<ug_order_of_kind<UG_ORDER_ALPHABETIC>>},
    {"Assy::Core::OrderManager", -1, family::assembly, make<ug_order_manager>},

    {"CONFG_manager", -1, family::assembly, make<ug_arrangement_manager>},
    {"CONFG_configuration", -1, family::none, make<ug_arrangement>},
    {"OM_tag_object_map", -1, family::none, make<ug_arranged_instances>},
    {"CONFG_component_data", -1, family::none, make<ug_arranged_component>},

    {"Assy::Compos::BasicMovableComponent COMPOS_movable_component", -1, family::assembly_constraints,
     make<ug_movable_component>},
    {"COMPOS_standard_constraint_data COMPOS_ih_constraint_data", -1, family::assembly_constraints, make<ug_constraint_data>},
    {"COMPOS_standard_constraint", UG_TYPE_CONSTRAINT, family::assembly_constraints, make<ug_constraint>},
    {"COMPOS_inherited_constraint", UG_TYPE_CONSTRAINT, family::assembly_constraints, make<ug_inherited_constraint>},
    {"Assy::Compos::BasicRefDataPath", -1, family::assembly_constraints, make<ug_constraint_path>},
    {"COMPOS_constraint_ref_data COMPOS_constraint_port_ref_data", -1, family::assembly_constraints,
     make<ug_constraint_reference>},
    {"GENPOS_referenced_geometry", -1, family::assembly_constraints, make<ug_measured_geometry>},
    {"COMPOS_displayed_constraint", -1, family::displayed_constraints, make<ug_displayed_constraint>},
};

}  // namespace

// The extern gives the span external linkage, which a const at namespace scope lacks by default.
// It only points to `rows`, whose static storage keeps it valid.
extern const std::span<const object_class> assembly_set_classes = rows;

}  // namespace voran
