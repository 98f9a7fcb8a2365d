#include "object/entity_details.h"
#include "object/object_class.h"

namespace voran {
namespace {

// Objects of which the library reads only what all have in common: they are listed with name, colour and layer.
struct ug_placeholder final : ug_entity_details {
    void read(record& in) override { in.read<"H S">(); }
};
struct ug_displayed_placeholder final : ug_entity_details {
    void read(record& in) override { in.read<"H S D">(); }
};

constexpr std::string_view later = "only the common record is read";

constexpr object_class rows[] = {
    {"ANN_NOTE ANN_LABEL ANN_IDSYM* ANN_GDT ANN_WELD PMILW_NOTE PMILW_LABEL PMILW_WELD PMILW_SYMBOL ANN_USRSYM "
     "ANN_XHATCH ANN_LABEL_ON_PARENT ANN_ASSORT PMILW_DATUM PMILW_TARGET PMILW_FCF Annot::Weld PMI::Weld "
     "PMI::UserSymbol Annot::UserSymbol Annot::BasicNote Annot::LabelObject Annot::GdtSymbol PMI::Note PMI::Label "
     "Annot::AssortedPart Annot::CircleIdSymbol Annot::DividedCircleIdSymbol Annot::QuadrantCircleIdSymbol "
     "Annot::SquareIdSymbol Annot::DividedSquareIdSymbol Annot::HexagonIdSymbol Annot::DividedHexagonIdSymbol "
     "Annot::TriangleUpIdSymbol Annot::TriangleDownIdSymbol Annot::DatumIdSymbol Annot::RoundedBoxIdSymbol "
     "Annot::MaximumIdSymbol PMI::Datum PMI::Target PMI::FCF Annot::FCF Annot::DraftDatum Annot::DraftDatumTarget "
     "Annot::DraftPoint PMI::FullBoltCenterline PMI::PartialBoltCenterline Annot::FullBoltCenterline "
     "Annot::PartialBoltCenterline Annot::FullCircleCenterline Annot::PartialCircleCenterline Annot::LineCenterline "
     "PMI::LineCenterline Annot::CylinderCenterline PMI::CylinderCenterline",
     25, make<ug_displayed_placeholder>, later},
    {"ES_base_dimension DIM_base DIM_HORIZ DIM_VERT DIM_PARA DIM_CYL DIM_PERP DIM_ANG_minor DIM_ANG_major DIM_ARCLEN "
     "DIM_RAD DIM_DIAM DIM_HOLE DIM_CONCIR DIM_ORDH DIM_ORDV DIM_FRAD DIM_OORIG DIM_CHAM PMILW_DIM_horizontal "
     "PMILW_DIM_vertical PMILW_DIM_parallel PMILW_DIM_cylindrical PMILW_DIM_perpendicular PMILW_DIM_angular_minor "
     "PMILW_DIM_angular_major PMILW_DIM_arclength PMILW_DIM_radius PMILW_DIM_diameter PMILW_DIM_hole PMILW_DIM_concir "
     "PMILW_DIM_ordinate_horiz PMILW_DIM_ordinate_vert PMILW_DIM_folded_radius PMILW_DIM_ordinate_origin "
     "PMILW_DIM_chamfer Annot::HorizontalDimension Annot::VerticalDimension Annot::ParallelDimension Annot::GeneralParallelDimension "
     "Annot::CylinderDimension Annot::PerpendicularDimension Annot::MinorAngleDimension Annot::MajorAngleDimension "
     "Annot::ArclengthDimension Annot::RadiusDimension Annot::DiameterDimension Annot::HoleDimension "
     "Annot::ConcentricCircleDimension Annot::OrdinateHorizontalDimension Annot::OrdinateVerticalDimension "
     "Annot::FoldedRadiusDimension Annot::OrdinateOriginDimension Annot::ChamferDimension Annot::AssortedDimension "
     "PMI::HorizontalDimension PMI::VerticalDimension PMI::ParallelDimension PMI::CylinderDimension "
     "PMI::PerpendicularDimension PMI::MinorAngleDimension PMI::MajorAngleDimension PMI::ArclengthDimension "
     "PMI::RadiusDimension PMI::DiameterDimension PMI::HoleDimension PMI::ConcentricCircleDimension "
     "PMI::OrdinateHorizontalDimension PMI::OrdinateVerticalDimension PMI::FoldedRadiusDimension "
     "PMI::HorizontalOrdinateDimension PMI::VerticalOrdinateDimension PMI::OrdinateOriginDimension "
     "PMI::ChamferDimension Annot::VerticalOrdinateDimension Annot::HorizontalOrdinateDimension",
     26, make<ug_displayed_placeholder>, later},
    {"DIM_CHAIN DIM_BASELINE PMILW_DIM_chain PMILW_DIM_baseline Annot::ChainDimension Annot::BaselineDimension "
     "PMI::ChainDimension PMI::BaselineDimension",
     148, make<ug_displayed_placeholder>, later},
    {"SMSP_PD", 155, make<ug_placeholder>, later},
    {"SMSP_INST_combined SMSP_INST_user_defined SMSP_INST_generic_note_sym SMSP_INST_specific_note_sym "
     "SMSP_INST_balloon_sym SMSP_INST_design_sym SMSP_INST_enterprise_sym SMSP_INST_process_spec_sym "
     "SMSP_INST_material_spec_sym SMSP_INST_part_spec_sym SMSP_INST_surfin_sym SMSP_INST_coord_note_sym "
     "SMSP::DraftingCombinedInstance SMSP::DraftingSurfaceFinishInstance",
     158, make<ug_displayed_placeholder>, later},
    {"FCF", 254, make<ug_displayed_placeholder>, later},
    {"TOL_FEAT_feature", 251, make<ug_placeholder>, later},
    {"Display::Camera", 59, make<ug_placeholder>, later},
    {"ES_material_type", 180, make<ug_placeholder>, later},
    {"ES_texture_type", 181, make<ug_placeholder>, later},
    {"DWG Drawing::DraftingDrawingSheet", 62, make<ug_displayed_placeholder>, later},
    {"GROUP", 15, make<ug_displayed_placeholder>, later},
    {"LIGHT_source", 182, make<ug_placeholder>, later},
    {"PLIST", 16511, make<ug_placeholder>, later},
    {"TABNOT_section TABNOT TABNOT_row TABNOT_col PLIST_row PLIST_col PLIST_callout_col PLIST_general_col "
     "PLIST_qty_col PMI::TableSection PMI::Table",
     165, make<ug_displayed_placeholder>, later},
    {"VIEW_base", 60, make<ug_placeholder>, later},
    {"VIEW_set", 40, make<ug_placeholder>, later},
    {"PHYS_material", 136, make<ug_placeholder>, later},
    {"Part::PhysMat::NXMaterial", 136, make<ug_placeholder>, later},
};

}  // namespace

const std::span<const object_class> placeholder_classes = rows;

}  // namespace voran
