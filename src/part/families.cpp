/*
 * Reads the objects of a part in groups, each when it is first asked for. A constant table says
 * for each family which store holds it, which classes belong to it, from which file version on it
 * is read and what has to be there before. ug_part::load_family finds the row, loads the needed
 * families by calling itself, then reads the classes in the order of the row and lets an optional
 * last step connect them. The part's lock is held all the while, and a failure is left in the
 * part's error_, as nothing is returned.
 */
#include "part/families.h"

#include "assembly/constraints.h"
#include "geometry/facets.h"
#include "object/guard.h"
#include "object/load_order.h"
#include "part/part.h"

#include <algorithm>

namespace voran {
namespace {

// One row of the table below. The defaults of the last two fields stand for a family that needs no
// other and has nothing to connect.
struct family_classes {
    family name;
    // Several families share a store, and a family may need others from another store: features
    // are in the features store, their expression parameters in the expressions store.
    store_kind store;
    // The lowest version of the part for which the classes are read: a row with 19 is passed over
    // at version 18 and read at 19. The needed families are loaded in either case, each subject to
    // its own bound.
    int first_version;
    // The names are separated by exactly one blank, as a second one would give an empty name.
    // Neighbouring literals are joined without anything between them, so each one that is followed
    // by another must end with a blank, or two names become one.
    std::string_view classes;                  // in the order in which their objects are listed
    // They are loaded from left to right, along with what they need themselves, so a row lists
    // only its direct needs: dimensions name product_definitions, which bring leaders and
    // annotations.
    std::initializer_list<family> needs = {};  // families that are read before
    // Runs after the classes of this row and those of the needed families, so it may rely on both.
    // It is not called when the row is passed over or when reading a class throws.
    void (*finish)(ug_part&) = nullptr;        // connects the objects that were read
};

// Each family that load_family can be asked for must have a row, because the result of the search
// is used without a test for the end. The order of the rows has no effect on loading, only needs
// has. A class may stand in several rows: BREF belongs to feature_support, but body_references
// asks for it alone and so spares a caller the other support classes.
constexpr family_classes families[] = {
    {family::annotations, store_kind::model, 0,
     "ANN_NOTE ANN_LABEL ANN_XHATCH ANN_WELD ANN_IDSYM_circle ANN_IDSYM_divided_circle ANN_IDSYM_quadrant_circle "
     "ANN_IDSYM_square ANN_IDSYM_divided_square ANN_IDSYM_hexagon ANN_IDSYM_divided_hexagon ANN_IDSYM_triangle_up "
     "ANN_IDSYM_triangle_down ANN_IDSYM_datum ANN_IDSYM_rounded_box ANN_IDSYM_maximum ANN_ASSORT ANN_USRSYM ANN_GDT "
     "Annot::RectangularShape Annot::AnnularShape Annot::CircularShape Annot::SphericalShape Annot::ArbitraryShape "
     "Annot::BasicNote Annot::LabelObject Annot::Weld Annot::CircleIdSymbol Annot::DividedCircleIdSymbol "
     "Annot::QuadrantCircleIdSymbol Annot::SquareIdSymbol Annot::DividedSquareIdSymbol Annot::HexagonIdSymbol "
     "Annot::DividedHexagonIdSymbol Annot::TriangleUpIdSymbol Annot::TriangleDownIdSymbol Annot::DatumIdSymbol "
     "Annot::RoundedBoxIdSymbol Annot::MaximumIdSymbol Annot::AssortedPart Annot::UserSymbol Annot::GdtSymbol Annot::FCF "
     "Annot::DraftDatum Annot::DraftDatumTarget Annot::FullBoltCenterline Annot::PartialBoltCenterline "
     "Annot::FullCircleCenterline Annot::PartialCircleCenterline Annot::LineCenterline Annot::CylinderCenterline "
     "TOL_FEAT_subfeature_tol PMILW_NOTE PMILW_LABEL PMILW_FCF PMILW_DATUM PMILW_TARGET PMILW_SYMBOL PMILW_WELD PMI::Note "
     "PMI::Label PMI::FCF PMI::Datum PMI::Target PMI::UserSymbol PMI::Weld PMI::FullBoltCenterline "
     "PMI::PartialBoltCenterline PMI::LineCenterline PMI::CylinderCenterline"},
    {family::leaders, store_kind::model, 0,
     "Annot::Value ASSOC_view_mapped_point ASSOC_annotation_point Annot::AnnotationPoint Annot::PointAssociativity "
     "Annot::LineAssociativity Annot::ScreenPositionAssociativity Annot::DraftPointAssociativity "
     "Annot::LineWithParmAssociativity Annot::CurveWithParmAssociativity Annot::ArcAssociativity Annot::CurveAssociativity "
     "ANN_LINE_stub_line ANN_LINE_dimension_line1 ANN_LINE_dimension_line2 ANN_LINE_extension_line1 ANN_LINE_extension_line2 "
     "ANN_LINE_added_line ANN_LINE_crosshatch_line ANN_LINE_centerline ANN_LINE_tolerance_line ANN_LINE_dual_bracket "
     "ANN_LINE_inspection_line ANN_LINE_narrow_leader_line ANN_LINE_jog_line ANN_TEXT_tolerance_text "
     "ANN_TEXT_app_text_before ANN_TEXT_app_text_after ANN_TEXT_dia_rad_text ANN_TEXT_app_text_below ANN_TEXT_app_text_above "
     "ANN_TEXT_app_other_text ANN_TEXT_app_text1 ANN_TEXT_reference_text1 ANN_TEXT_reference_text2 ANN_ARC_dimension_arc1 "
     "ANN_ARC_dimension_arc2 ANN_ARC_extension_arc1 ANN_ARC_extension_arc2 ANN_ARC_centerline ANN_ARC_inspection_arc "
     "ANN_ARC_all_around ANN_TEXT_dim_or_main_text ANN_TEXT_dim_dual_text ANN_TEXT_other_text ANN_TEXT_chamfer_sym "
     "ANN_TEXT_chamfer_scnd_size ANN_TEXT_chamfer_x_sym ANN_SYMBOL_anchor ANN_SYMBOL_arbitrary_text ANN_SYMBOL_main_text "
     "ANN_SYMBOL ANNOT_leader_ref Annot::LeaderAssociativity Annot::Association Leader::PlainComponent "
     "Leader::DatumComponent Leader::ExtensionData LEADER Leader::Plain Leader::Extension Leader::DatumOnExtension "
     "Leader::DatumOnPlain ANNOT_text_data_reference ANNOT_text_data Annot::DraftPoint Annot::SuppressionStatus "
     "Annot::UnitBasis Annot::SingleDatumReference Annot::DatumReference Annot::DatumRefFrame "
     "Annot::DirectionFeatureIndicator Annot::OrientationPlaneIndicator Annot::CollectionPlaneIndicator "
     "Annot::IntersectionPlaneIndicator Annot::FcfFrame Annot::OrdinateZeroTextObject"},
    {family::dimensions,
     store_kind::model,
     0,
     "ES_base_dimension DIM_base DIM_HORIZ DIM_VERT DIM_PARA DIM_PERP DIM_CHAM DIM_ANG_minor DIM_ANG_major DIM_CYL DIM_HOLE "
     "DIM_DIAM DIM_RAD DIM_FRAD DIM_CONCIR DIM_ARCLEN DIM_ORDH DIM_ORDV DIM_OORIG Annot::TextElement Annot::SimpleText "
     "Annot::DimensionObjectText Annot::CalloutDimObjElementText Annot::TextLine Annot::TextParagraph "
     "Annot::CalloutDimObjText Annot::HorizontalDimension Annot::VerticalDimension Annot::ParallelDimension "
     "Annot::PerpendicularDimension Annot::ChamferDimension Annot::MinorAngleDimension Annot::MajorAngleDimension "
     "Annot::CylinderDimension Annot::HoleDimension Annot::DiameterDimension Annot::RadiusDimension "
     "Annot::FoldedRadiusDimension Annot::ConcentricCircleDimension Annot::ArclengthDimension "
     "Annot::HorizontalOrdinateDimension Annot::VerticalOrdinateDimension Annot::OrdinateOriginDimension "
     "Annot::AssortedDimension Annot::OrdinateHorizontalDimension Annot::OrdinateVerticalDimension PMILW_DIM_horizontal "
     "PMILW_DIM_vertical PMILW_DIM_parallel PMILW_DIM_perpendicular PMILW_DIM_chamfer PMILW_DIM_angular_minor "
     "PMILW_DIM_angular_major PMILW_DIM_cylindrical PMILW_DIM_hole PMILW_DIM_diameter PMILW_DIM_radius "
     "PMILW_DIM_folded_radius PMILW_DIM_concir PMILW_DIM_arclength PMILW_DIM_ordinate_horiz PMILW_DIM_ordinate_vert "
     "PMILW_DIM_ordinate_origin PMI::HorizontalDimension PMI::VerticalDimension PMI::ParallelDimension "
     "PMI::PerpendicularDimension PMI::ChamferDimension PMI::MinorAngleDimension PMI::MajorAngleDimension "
     "PMI::CylinderDimension PMI::HoleDimension PMI::DiameterDimension PMI::RadiusDimension PMI::FoldedRadiusDimension "
     "PMI::ConcentricCircleDimension PMI::ArclengthDimension PMI::HorizontalOrdinateDimension PMI::VerticalOrdinateDimension "
     "PMI::OrdinateOriginDimension DIM_CHAIN DIM_BASELINE Annot::ChainDimension Annot::BaselineDimension PMILW_DIM_chain "
     "PMILW_DIM_baseline PMI::ChainDimension PMI::BaselineDimension",
     {family::product_definitions}},
    {family::gdt,
     store_kind::model,
     19,
     "TOL_FEAT_gdt_view TOL_FEAT_DIM_rad TOL_FEAT_DIM_hole TOL_FEAT_DIM_perp TOL_FEAT_DIM_horiz TOL_FEAT_DIM_vert "
     "TOL_FEAT_DIM_para TOL_FEAT_DIM_ang_minor TOL_FEAT_DIM_ang_major TOL_FEAT_DIM_cyl TOL_FEAT_DIM_diam NOTE_appended_text "
     "Annot::AppendedText FACE_SET ANNOT_label SYMBOL_master TOL_FEAT_dir_ident_instance TOL_FEAT_ident_instance "
     "TOL_FEAT_point_instance TOL_FEAT_line_instance TOL_FEAT_rect_area_instance TOL_FEAT_circ_area_instance "
     "TOL_FEAT_cyl_area_instance TOL_FEAT_udef_area_instance TOL_FEAT_feature_keywords TOL_FEAT_tolerance_instance "
     "TOL_FEAT_feature_instance TOL_FEAT_tolerance TOL_FEAT_datum TOL_FEAT_multiple_reference TOL_FEAT_drf_single FCF "
     "TOL_FEAT_feature TOL_FEAT_complex_feature TOL_FEAT_complex_subfeature",
     {family::leaders, family::annotations}},
    {family::product_definitions,
     store_kind::model,
     19,
     "BUS_MODFR_url BUS_MODFR_revision BUS_MODFR_safety_class BUS_MODFR_customer_value SMSP_VAL_integer SMSP_VAL_number "
     "SMSP_VAL_string SMSP_VAL_list SMSP_VAL_url SMSP_ATT_user_defined SMSP_ATT_generic_note SMSP_ATT_specific_note "
     "SMSP_ATT_balloon_note SMSP_ATT_loc_designator SMSP_ATT_export_control SMSP_ATT_proprietary_info "
     "SMSP_ATT_gov_security_info SMSP_ATT_enterprise SMSP_ATT_process_spec SMSP_ATT_material_spec SMSP_ATT_part_spec "
     "SMSP_ATT_surface_finish SMSP_ATT_coord_note SMSP_ATT_lw SMSP_ATT_str_spline SMSP_ATT_involute_spline "
     "SMSP_ATT_helical_gear SMSP_ATT_spur_gear SMSP_INST_generic_note_sym SMSP_INST_specific_note_sym SMSP_INST_balloon_sym "
     "SMSP_INST_design_sym SMSP_INST_enterprise_sym SMSP_INST_process_spec_sym SMSP_INST_material_spec_sym "
     "SMSP_INST_part_spec_sym SMSP_INST_surfin_sym SMSP_INST_coord_note_sym SMSP_INST_combined SMSP_INST_user_defined "
     "SMSP::DraftingSurfaceFinishInstance SMSP::DraftingCombinedInstance SMSP_GEOM SMSP_PD",
     {family::leaders, family::annotations}},
    {family::tables,
     store_kind::model,
     20,
     "TABNOT_cell TABNOT_ss_cell TABNOT_row TABNOT_col TABNOT_section TABNOT PLIST_cell PLIST_row PLIST_callout_col "
     "PLIST_general_col PLIST_qty_col PLIST PMI::TableSection PMI::Table",
     {family::product_definitions}},
    {family::part_families, store_kind::model, 0,
     "TBL_string TBL_list TBL_record TBL_rec_list FAM_table TBL_table FAM_attr_text FAM_attr_numeric FAM_attr_integer "
     "FAM_attr_double FAM_attr_string FAM_attr_part FAM_attr_name FAM_attr_instance FAM_attr_exp FAM_attr_mirror "
     "FAM_attr_density FAM_attr_feature XS_spreadsheet XS_spreadsheet_excel XS_spreadsheet_xess PART_family"},
    {family::units, store_kind::model, 19,
     "UNIT_measure Part::Unit::Measure UNIT_type Part::Unit::Type Part::Unit::ProxySystemMeasure Part::Unit::OldType "
     "Part::Unit::SystemType"},
    {family::materials,
     store_kind::model,
     19,
     "SFMAT_material_formability SFMAT_material_strength SFMAT_material_fatigue SFMAT_material_iso SFMAT_material_aniso "
     "SFMAT_material_ortho SFMAT_material_fluid Part::Field::DepVariable Part::Field::NameVariable Part::Field::Variable "
     "Part::Field::Expression Part::Field::Formula Part::Field::Table Part::ColumnValue Part::PropTable::ColumnValue "
     "Part::ScalarValue Part::Field::ScalarValue Part::Field::ScalarBridge Part::Field::GeneralBridge Part::PropTable::Property "
     "Part::PropTableEntity::Property Part::PropTable::PropTable Part::PropTableEntity::PropTable Part::PhysMat::NXMaterial "
     "Part::PhysMat::Property Part::PhysMat::PropTable PHYS_material",
     {family::units}},
    {family::display_materials, store_kind::model, 19, "ES_material_type"},
    {family::display_textures, store_kind::model, 19, "ES_texture_type"},
    {family::cameras, store_kind::model, 25, "Display::Camera", {family::lights}},
    {family::lights, store_kind::model, 0, "LIGHT_source"},
    {family::assembly_constraints, store_kind::assembly, 25,
     "Assy::Compos::BasicMovableComponent COMPOS_movable_component COMPOS_standard_constraint_data COMPOS_ih_constraint_data "
     "COMPOS_standard_constraint COMPOS_inherited_constraint Assy::Compos::BasicRefDataPath COMPOS_constraint_ref_data "
     "COMPOS_constraint_port_ref_data GENPOS_referenced_geometry"},
    {family::displayed_constraints,
     store_kind::model,
     26,
     "COMPOS_displayed_constraint",
     {family::assembly_constraints},
     connect_constraints},
    {family::facets,
     store_kind::model,
     0,
     "FACET_model FACET_topology FACET_promoted_topology Facet::JT::Body Facet::JT::InteropBody Facet::JT::PromotedBody "
     "Facet::JT::BodyPartition",
     {},
     connect_facets},
    {family::feature_support, store_kind::features, 0,
     "OM_hash_set OM_2hash_set OM::HashSet OM::OldHashSet BREF CM_NODE CM_LIST PARM_CONSTRAINT FACE_REFERENCE EDGE_REFERENCE "
     "TRANSFORM OM_object_map"},
    {family::feature_records, store_kind::features, 0, "FEATURE_RECORD", {family::feature_support}},
    {family::features, store_kind::features, 0, "FEATURE_RECORD", {family::expression_parameters, family::feature_records}},
    {family::expression_parameters, store_kind::expressions, 0, "EXP_expression"},
    {family::body_references, store_kind::features, 0, "BREF"},
    {family::face_references, store_kind::features, 0, "FACE_REFERENCE"},
    {family::edge_references, store_kind::features, 0, "EDGE_REFERENCE"},
    {family::feature_references, store_kind::features, 0, "FEATURE_RECORD"},
};

// Hands the names to the reader one by one, from left to right. An exception from one class ends
// the loop, so the classes behind it are not read. An empty text does nothing.
void load_classes(ug_om_reader& objects, std::string_view names) {
    while (!names.empty()) {
        // Behind the last name there is no blank and find gives npos, which is cut to the length
        // of the rest.
        std::size_t end = std::min(names.find(' '), names.size());
        objects.load_class(names.substr(0, end));
        // Skips the name and its blank: for "OM_hash_set OM_2hash_set" the first round removes 12
        // characters, 11 of the name and one blank. In the second round end is 12, the whole rest,
        // and 13 would be more than remove_prefix allows, so the count is cut to 12 and the loop
        // ends.
        names.remove_prefix(std::min(end + 1, names.size()));
    }
}

}  // namespace

// A family that failed is not tried again: the part keeps the error.
void ug_part::load_family(family name) {
    // Held until the family is read, so another thread that asks for it meanwhile waits and
    // doesn't find it half done. The calls for needed families take the same lock again on this
    // thread, so it must be of a kind that allows this.
    std::scoped_lock hold(lock);
    // The family is entered before anything is read. So a last step that asks for its own family
    // comes back at once, and families that needed each other would not call each other without
    // end. It also means that inside such a nested call, an early return doesn't prove that the
    // family is complete.
    if (!loaded_families_.insert(name).second) return;
    const family_classes& row = *std::ranges::find(families, name, &family_classes::name);
    // This comes before the tests of store and version, so needed families are loaded even if this
    // one is passed over. At version 18, dimensions lead to product_definitions, which first load
    // leaders and annotations and are then passed over themselves, as they start at 19; the
    // dimensions are still read, as their bound is 0. A needed family that fails doesn't stop this
    // one either, it only leaves its error in the part.
    for (family needed : row.needs) load_family(needed);
    ug_om_reader* objects = store(row.store);
    // A part without this store, or of an earlier version, is no error: the family just gets no
    // objects from here, and it counts as loaded from now on.
    if (!objects || version_ < row.first_version) return;
    // Exceptions from the classes and from the last step end here, so callers of load_family don't
    // see them and have to look at the part's error.
    VORAN_ERROR error = guarded([&] {
        load_classes(*objects, row.classes);
        // Must follow load_classes, since it works on the objects that were read there.
        if (row.finish) row.finish(*this);
    });
    // Whatever the cause was, the part reports a failed read. Success leaves error_ alone, so a
    // later family that loads well doesn't wipe out the error of an earlier one.
    if (error != VORAN_OK) error_ = VORAN_READ_FAILED;
}

}  // namespace voran
