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
    {"ES_base_dimension DIM_base DIM_HORIZ DIM_VERT DIM_PARA DIM_PERP DIM_CHAM DIM_ANG_minor DIM_ANG_major DIM_CYL DIM_HOLE "
     "DIM_DIAM DIM_RAD DIM_FRAD DIM_CONCIR DIM_ARCLEN DIM_ORDH DIM_ORDV DIM_OORIG Annot::HorizontalDimension "
     "Annot::VerticalDimension Annot::ParallelDimension Annot::GeneralParallelDimension Annot::PerpendicularDimension Annot::ChamferDimension "
     "Annot::MinorAngleDimension Annot::MajorAngleDimension Annot::CylinderDimension Annot::HoleDimension "
     "Annot::DiameterDimension Annot::RadiusDimension Annot::FoldedRadiusDimension Annot::ConcentricCircleDimension "
     "Annot::ArclengthDimension Annot::HorizontalOrdinateDimension Annot::VerticalOrdinateDimension "
     "Annot::OrdinateOriginDimension Annot::AssortedDimension Annot::OrdinateHorizontalDimension "
     "Annot::OrdinateVerticalDimension PMILW_DIM_horizontal PMILW_DIM_vertical PMILW_DIM_parallel PMILW_DIM_perpendicular "
     "PMILW_DIM_chamfer PMILW_DIM_angular_minor PMILW_DIM_angular_major PMILW_DIM_cylindrical PMILW_DIM_hole "
     "PMILW_DIM_diameter PMILW_DIM_radius PMILW_DIM_folded_radius PMILW_DIM_concir PMILW_DIM_arclength "
     "PMILW_DIM_ordinate_horiz PMILW_DIM_ordinate_vert PMILW_DIM_ordinate_origin PMI::HorizontalDimension "
     "PMI::VerticalDimension PMI::ParallelDimension PMI::PerpendicularDimension PMI::ChamferDimension "
     "PMI::MinorAngleDimension PMI::MajorAngleDimension PMI::CylinderDimension PMI::HoleDimension PMI::DiameterDimension "
     "PMI::RadiusDimension PMI::FoldedRadiusDimension PMI::ConcentricCircleDimension PMI::ArclengthDimension "
     "PMI::HorizontalOrdinateDimension PMI::VerticalOrdinateDimension PMI::OrdinateOriginDimension",
     26, family::dimensions, make<ug_displayed_placeholder>, later},
    {"DIM_CHAIN DIM_BASELINE Annot::ChainDimension Annot::BaselineDimension PMILW_DIM_chain PMILW_DIM_baseline "
     "PMI::ChainDimension PMI::BaselineDimension",
     148, family::dimensions, make<ug_displayed_placeholder>, later},
    {"SMSP_INST_generic_note_sym SMSP_INST_specific_note_sym SMSP_INST_balloon_sym SMSP_INST_design_sym "
     "SMSP_INST_enterprise_sym SMSP_INST_process_spec_sym SMSP_INST_material_spec_sym SMSP_INST_part_spec_sym "
     "SMSP_INST_surfin_sym SMSP_INST_coord_note_sym SMSP_INST_combined SMSP_INST_user_defined "
     "SMSP::DraftingSurfaceFinishInstance SMSP::DraftingCombinedInstance",
     158, family::product_definitions, make<ug_displayed_placeholder>, later},
    {"SMSP_PD", 155, family::product_definitions, make<ug_placeholder>, later},
};

}  // namespace

const std::span<const object_class> placeholder_classes = rows;

}  // namespace voran
