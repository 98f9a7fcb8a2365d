#include "dimension/dimension.h"
#include "dimension/dimension_callout.h"
#include "object/object_class.h"

namespace voran {
namespace {

constexpr family here = family::dimensions;

using measured = ug_annot_dimension_with<>;
using length = ug_annot_dimension_with<"20-25:h 29+:(s b)">;
using parallel = ug_annot_dimension_with<"20-25:h 29+:(s b) 28+:r">;
using diameter = ug_annot_dimension_with<"25+:d">;
using angle = ug_annot_dimension_with<"29+:d 2h 29+:b">;
using chamfer = ug_annot_dimension_with<"s f 4h 2b">;
using ordinate = ug_annot_dimension_with<"25+:(d 2f 2b)">;

using feature_length = ug_tol_feat_dimension<feature_size::length, "20-25:h 29+:(s b)">;
using feature_parallel = ug_tol_feat_dimension<feature_size::length, "20-25:h 29+:(s b) 28+:r">;
using feature_hole = ug_tol_feat_dimension<feature_size::length, "">;
using feature_diameter = ug_tol_feat_dimension<feature_size::length, "25+:d">;
using feature_radius = ug_tol_feat_dimension<feature_size::radius, "">;
using feature_minor_angle = ug_tol_feat_dimension<feature_size::minor_angle, "29+:d 2h 29+:b">;
using feature_major_angle = ug_tol_feat_dimension<feature_size::major_angle, "29+:d 2h 29+:b">;

constexpr object_class rows[] = {
    {"ES_base_dimension DIM_base Annot::AssortedDimension", UG_TYPE_DIMENSION, here, make<measured>},
    {"DIM_HORIZ PMILW_DIM_horizontal Annot::HorizontalDimension PMI::HorizontalDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"DIM_VERT PMILW_DIM_vertical Annot::VerticalDimension PMI::VerticalDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"DIM_PARA PMILW_DIM_parallel Annot::ParallelDimension Annot::GeneralParallelDimension PMI::ParallelDimension",
     UG_TYPE_DIMENSION, here, make<parallel>},
    {"DIM_PERP PMILW_DIM_perpendicular Annot::PerpendicularDimension PMI::PerpendicularDimension", UG_TYPE_DIMENSION, here,
     make<length>},
    {"DIM_CYL PMILW_DIM_cylindrical Annot::CylinderDimension PMI::CylinderDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"DIM_CHAM PMILW_DIM_chamfer Annot::ChamferDimension PMI::ChamferDimension", UG_TYPE_DIMENSION, here, make<chamfer>},
    {"DIM_ANG_minor PMILW_DIM_angular_minor Annot::MinorAngleDimension PMI::MinorAngleDimension", UG_TYPE_DIMENSION, here,
     make<angle>},
    {"DIM_ANG_major PMILW_DIM_angular_major Annot::MajorAngleDimension PMI::MajorAngleDimension", UG_TYPE_DIMENSION, here,
     make<angle>},
    {"DIM_HOLE PMILW_DIM_hole Annot::HoleDimension PMI::HoleDimension", UG_TYPE_DIMENSION, here, make<measured>},
    {"DIM_DIAM PMILW_DIM_diameter Annot::DiameterDimension PMI::DiameterDimension", UG_TYPE_DIMENSION, here, make<diameter>},
    {"DIM_RAD PMILW_DIM_radius Annot::RadiusDimension PMI::RadiusDimension", UG_TYPE_DIMENSION, here, make<measured>},
    {"DIM_FRAD PMILW_DIM_folded_radius Annot::FoldedRadiusDimension PMI::FoldedRadiusDimension", UG_TYPE_DIMENSION, here,
     make<measured>},
    {"DIM_CONCIR PMILW_DIM_concir Annot::ConcentricCircleDimension PMI::ConcentricCircleDimension", UG_TYPE_DIMENSION, here,
     make<measured>},
    {"DIM_ARCLEN PMILW_DIM_arclength Annot::ArclengthDimension PMI::ArclengthDimension", UG_TYPE_DIMENSION, here, make<measured>},
    {"DIM_ORDH PMILW_DIM_ordinate_horiz Annot::HorizontalOrdinateDimension Annot::OrdinateHorizontalDimension "
     "PMI::HorizontalOrdinateDimension",
     UG_TYPE_DIMENSION, here, make<ordinate>},
    {"DIM_ORDV PMILW_DIM_ordinate_vert Annot::VerticalOrdinateDimension Annot::OrdinateVerticalDimension "
     "PMI::VerticalOrdinateDimension",
     UG_TYPE_DIMENSION, here, make<ordinate>},
    {"DIM_OORIG PMILW_DIM_ordinate_origin Annot::OrdinateOriginDimension PMI::OrdinateOriginDimension", UG_TYPE_DIMENSION, here,
     make<ug_ordinate_origin>},
    {"DIM_CHAIN DIM_BASELINE PMILW_DIM_chain PMILW_DIM_baseline Annot::ChainDimension Annot::BaselineDimension "
     "PMI::ChainDimension PMI::BaselineDimension",
     UG_TYPE_DIMENSION_SET, here, make<ug_dimension_set>},

    // --- the text of callouts
    {"Annot::CalloutDimObjText", -1, here, make<ug_annot_callout_dimobjtext>},
    {"Annot::TextParagraph", -1, here, make<ug_annot_text_paragraph>},
    {"Annot::TextLine", -1, here, make<ug_annot_text_line>},
    {"Annot::CalloutDimObjElementText", -1, here, make<ug_annot_callout_dimobjelementtext>},
    {"Annot::DimensionObjectText", -1, here, make<ug_annot_dimobjtext>},
    {"Annot::SimpleText", -1, here, make<ug_annot_simpletext>},
    {"Annot::TextElement", -1, here, make<ug_annot_textelement>},

    // --- the sizes of tolerance features, which are no dimensions of the part
    {"TOL_FEAT_DIM_rad", -1, family::gdt, make<feature_radius>},
    {"TOL_FEAT_DIM_hole", -1, family::gdt, make<feature_hole>},
    {"TOL_FEAT_DIM_perp TOL_FEAT_DIM_horiz TOL_FEAT_DIM_vert", -1, family::gdt, make<feature_length>},
    {"TOL_FEAT_DIM_para", -1, family::gdt, make<feature_parallel>},
    {"TOL_FEAT_DIM_ang_minor", -1, family::gdt, make<feature_minor_angle>},
    {"TOL_FEAT_DIM_ang_major", -1, family::gdt, make<feature_major_angle>},
    {"TOL_FEAT_DIM_cyl", -1, family::gdt, make<feature_length>},
    {"TOL_FEAT_DIM_diam", -1, family::gdt, make<feature_diameter>},
};

}  // namespace

extern const std::span<const object_class> dimension_classes = rows;

}  // namespace voran
