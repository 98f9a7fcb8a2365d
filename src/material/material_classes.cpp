/*
 * Ties the names of classes in a file to the types that read them, for materials and for part
 * families. Each row gives one or more names, type numbers, the family and a make function for the
 * type. The rows leave this unit through one span, material_classes, so a new class needs a row
 * here besides its own read().
 */
#include "material/family_member.h"
#include "material/fields.h"
#include "material/material.h"
#include "material/part_family.h"
#include "material/property.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

using enum property_set_kind;

// Names parted by spaces share a row: the three XS_spreadsheet names all make a ug_spreadsheet.
// Where classes differ only in layout or kind, the template argument tells them apart, as in the
// seven SFMAT_material rows or the two family tables, of which TBL_table has nothing after the
// common part. The family matters to code that loads by family: density_of() loads
// family::materials before it follows the link to a material, so a material class filed elsewhere
// would not come with it. The instance intent stands under family::assembly, unlike its
// neighbours.
constexpr object_class rows[] = {
    {"Part::Field::Table", 192, family::materials, make<ug_material_part_field>},
    {"Part::Field::DepVariable", 192, family::materials, make<ug_material_other_field<"$field r">>},
    {"Part::Field::Expression Part::Field::Formula", 192, family::materials, make<ug_material_other_field<"H S D s r">>},
    {"Part::Field::Variable", 192, family::materials, make<ug_material_part_field_variable>},
    {"Part::Field::NameVariable", -1, family::materials, make<ug_material_part_field_name_variable>},
    {"Part::ColumnValue Part::PropTable::ColumnValue", -1, family::materials, make<ug_part_column_value>},
    {"Part::ScalarValue Part::Field::ScalarValue", -1, family::materials, make<ug_material_scalarvalue>},
    {"Part::Field::ScalarBridge", -1, family::materials, make<ug_material_scalarbridge>},
    {"Part::Field::GeneralBridge", -1, family::materials, make<ug_material_generalbridge>},
    {"Part::PropTable::Property Part::PhysMat::Property Part::PropTableEntity::Property", -1, family::materials,
     make<ug_material_proptable_property>},
    {"Part::PropTable::PropTable Part::PhysMat::PropTable Part::PropTableEntity::PropTable", -1, family::materials,
     make<ug_material_proptable>},
    {"SFMAT_material_iso", 1361, family::materials, make<ug_material_property_of<isotropic>>},
    {"SFMAT_material_aniso", 1361, family::materials, make<ug_material_property_of<anisotropic>>},
    {"SFMAT_material_ortho", 1361, family::materials, make<ug_material_property_of<orthotropic>>},
    {"SFMAT_material_fluid", 1361, family::materials, make<ug_material_property_of<fluid>>},
    {"SFMAT_material_formability", 1361, family::materials, make<ug_material_property_of<formability>>},
    {"SFMAT_material_strength", 1361, family::materials, make<ug_material_property_of<strength>>},
    {"SFMAT_material_fatigue", 1361, family::materials, make<ug_material_property_of<fatigue>>},
    {"Part::PhysMat::NXMaterial", -1, family::materials, make<ug_material_property1>},
    {"PHYS_material", UG_TYPE_MATERIAL, family::materials, make<ug_material>},

    {"PART_family", UG_TYPE_PART_FAMILY, family::part_families, make<ug_part_family>},
    {"FAM_attr_exp FAM_attr_name FAM_attr_feature FAM_attr_part FAM_attr_instance FAM_attr_numeric FAM_attr_double FAM_attr_string "
     "FAM_attr_text FAM_attr_integer FAM_attr_mirror FAM_attr_density",
     231, family::part_families, make<ug_family_attribute>},
    {"FAM_table", -1, family::part_families, make<ug_family_table_with<"2b 2r 5b">>},
    {"TBL_table", -1, family::part_families, make<ug_family_table_with<"">>},
    {"TBL_rec_list TBL_list", -1, family::part_families, make<ug_table_chain>},
    {"TBL_record", -1, family::part_families, make<ug_table_record>},
    {"TBL_string", -1, family::part_families, make<ug_table_string>},
    {"XS_spreadsheet XS_spreadsheet_excel XS_spreadsheet_xess", 213, family::part_families, make<ug_spreadsheet>},
    {"PART_family_inst_intent", {UG_TYPE_PART_FAMILY, 2301}, family::assembly, make<ug_part_family_instance_intent>},
};

}  // namespace

// A const at namespace scope is visible in its own unit only, unless it is declared extern. The
// span does not own the rows; they are static and last as long as the program.
extern const std::span<const object_class> material_classes = rows;

}  // namespace voran
