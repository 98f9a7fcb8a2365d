/*
 * Ties the class names of dimensions, their callout texts and the sizes of tolerance features to
 * the types that read them. The aliases fix what is read after the value, so kinds with the same
 * layout share one type. Each row then joins one or more names, parted by blanks, with a host
 * type, a family and the function that makes the object. The rest of the program gets the table as
 * one span, so a class is added by a row here and, if its layout is new, by an alias.
 */
#include "dimension/dimension.h"
#include "dimension/dimension_callout.h"
#include "object/object_class.h"

namespace voran {
namespace {

// The family of the dimensions, their sets and the callout texts; sizes of tolerance features name
// family::gdt instead. In the aliases below, the text is the layout that follows the value, and an
// empty one reads nothing more. The layout has to fit the record, since it starts right behind the
// value. For features the first argument also picks the conversion for versions below 25: a stored
// 5 becomes 10 with feature_radius and stays 5 with feature_length, though neither layout has to
// change for that.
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

// Names that are read alike can share a row, and rows of drawings and of the model use the same
// aliases. Minor and major angles share one type among the dimensions, but need two among the
// features, where their old values are converted differently. An ordinate's origin has a type of
// its own because it keeps a link from the part behind the value. Chains and baselines make a set,
// whose members are dimensions with rows of their own. Where -1 stands, the row names no host
// type.
constexpr object_class rows[] = {
    // --- of drawings
    {"ES_base_dimension DIM_base", UG_TYPE_DIMENSION, here, make<measured>},
    {"DIM_HORIZ Annot::HorizontalDimension DIM_VERT Annot::VerticalDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"DIM_PARA Annot::ParallelDimension Annot::GeneralParallelDimension", UG_TYPE_DIMENSION, here, make<parallel>},
    {"DIM_PERP Annot::PerpendicularDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"DIM_CHAM Annot::ChamferDimension", UG_TYPE_DIMENSION, here, make<chamfer>},
    {"DIM_ANG_minor Annot::MinorAngleDimension DIM_ANG_major Annot::MajorAngleDimension", UG_TYPE_DIMENSION, here, make<angle>},
    {"DIM_CYL Annot::CylinderDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"DIM_HOLE Annot::HoleDimension", UG_TYPE_DIMENSION, here, make<measured>},
    {"DIM_DIAM Annot::DiameterDimension", UG_TYPE_DIMENSION, here, make<diameter>},
    {"DIM_RAD Annot::RadiusDimension DIM_FRAD Annot::FoldedRadiusDimension DIM_CONCIR Annot::ConcentricCircleDimension "
     "DIM_ARCLEN Annot::ArclengthDimension",
     UG_TYPE_DIMENSION, here, make<measured>},
    {"DIM_ORDH Annot::HorizontalOrdinateDimension DIM_ORDV Annot::VerticalOrdinateDimension", UG_TYPE_DIMENSION, here,
     make<ordinate>},
    {"DIM_OORIG Annot::OrdinateOriginDimension", UG_TYPE_DIMENSION, here, make<ug_ordinate_origin>},
    {"Annot::AssortedDimension", UG_TYPE_DIMENSION, here, make<measured>},
    {"Annot::OrdinateHorizontalDimension Annot::OrdinateVerticalDimension", UG_TYPE_DIMENSION, here, make<ordinate>},

    // --- of the model
    {"PMILW_DIM_horizontal PMI::HorizontalDimension PMILW_DIM_vertical PMI::VerticalDimension", UG_TYPE_DIMENSION, here,
     make<length>},
    {"PMILW_DIM_parallel PMI::ParallelDimension", UG_TYPE_DIMENSION, here, make<parallel>},
    {"PMILW_DIM_perpendicular PMI::PerpendicularDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"PMILW_DIM_chamfer PMI::ChamferDimension", UG_TYPE_DIMENSION, here, make<chamfer>},
    {"PMILW_DIM_angular_minor PMI::MinorAngleDimension PMILW_DIM_angular_major PMI::MajorAngleDimension", UG_TYPE_DIMENSION, here,
     make<angle>},
    {"PMILW_DIM_cylindrical PMI::CylinderDimension", UG_TYPE_DIMENSION, here, make<length>},
    {"PMILW_DIM_hole PMI::HoleDimension", UG_TYPE_DIMENSION, here, make<measured>},
    {"PMILW_DIM_diameter PMI::DiameterDimension", UG_TYPE_DIMENSION, here, make<diameter>},
    {"PMILW_DIM_radius PMI::RadiusDimension PMILW_DIM_folded_radius PMI::FoldedRadiusDimension PMILW_DIM_concir "
     "PMI::ConcentricCircleDimension PMILW_DIM_arclength PMI::ArclengthDimension",
     UG_TYPE_DIMENSION, here, make<measured>},
    {"PMILW_DIM_ordinate_horiz PMI::HorizontalOrdinateDimension PMILW_DIM_ordinate_vert PMI::VerticalOrdinateDimension",
     UG_TYPE_DIMENSION, here, make<ordinate>},
    {"PMILW_DIM_ordinate_origin PMI::OrdinateOriginDimension", UG_TYPE_DIMENSION, here, make<ug_ordinate_origin>},
    {"DIM_CHAIN DIM_BASELINE Annot::ChainDimension Annot::BaselineDimension PMILW_DIM_chain PMILW_DIM_baseline "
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

// A const at namespace scope is local to its file unless declared extern, hence the word here. The
// span copies nothing: it points at rows, which lives as long as the program, and takes its length
// from the array, so a new row needs no count.
extern const std::span<const object_class> dimension_classes = rows;

}  // namespace voran
