#pragma once

#include "object/guard.h"
#include "object/record.h"

namespace voran {

// What the records of curves, points, planes, frames and facets have in common.
inline constexpr layout_block geometry_blocks[] = {
    // What holds a plane in its place.
    {"plane_constraint",
     "<[r]'objects' 23+:h; "
     "CONSTR_DIST_PARMS: r'distance' 23+:b | CONSTR_ANG_PARMS: r'angle' 23+:b | CONSTR_PAR_PARMS CONSTR_PERP_PARMS CONSTR_CEN_PARMS: "
     "| CONSTR_COIN_PARMS CONSTRAINT_PARMS: h | CONSTR_TGT_PARMS: 29+:[r] h | CONSTR_FRENET_PARMS: r'position' 26+:i 2h 23+:b>"},
    {"curve", "$model_object 25+:i"},
    // What curves, points and frames were made from, and follow. `source`: the object that stands for the curve or point when an
    // annotation is attached to it.
    {"curve_definition",
     "<$smart 20+:i i; "
     "CURVE_extract_parms: d r r'source' b | CurveExtractParms: d r'source' r b | LineTwoPointsParms: r'source' r "
     "| LineOnObject: r'source' r 31+:(r b) | ArcOnObject CurveOnObject: r'source' r 31+:r | LineOnAnnotationText: r'source' b i "
     "| LineOnLeaderExtension LineOnLeaderStub LineOnLeaderTerminated: r'source' "
     "| LINE_daxis_parms LineDatumAxisParms: r "
     "| LINE_face_axis_parms LineFaceAxisParms LINE_two_plane_parms LineTwoPlaneParms: 2r "
     "| ARC_xform_two_points_parms: 3r | SXE_parms: r'source' 3r | SL_parms: r'source' 4i r | SmartCompositeCurveParms: d r "
     "| LineFromPolylineParms: 2r 3b | ArcFromPolylineParms BcurveFromPolylineParms: 2r 2b "
     "| BCURVE_thru_points_parms: [r] [d] 2r 4h | BCURVE_general_parms: $fitted_bcurve | CURVE_ABC_parms: $fitted_line "
     "| BendTangentLine ProjectedEdgeLine InnerMoldLine OuterMoldLine: 4r 3i 2r "
     "| LINE_constedge_parms: 9r 3i | LINE_hotedge_parms: 9r 3i b "
     "| LineOnCenterline: r b 29-32:O | CurveOnDraftingObject: r b | SectionPreciseCurveParms: 4d r 29-32:O>"},
    // Few of these two were seen. In packed files a skipped zero looks the same in most widths, so some letters are a guess.
    {"fitted_line",
     "-30:(2d 2$extension'extensions') 31+:(2b d) [$fit]'ends' <PLANE_DATA: b r'plane' b> 31+:2$extension'extensions' 3b"},
    {"extension", "<EXTN_DATA: 2d -30:r r'length' 31+:2r>"},
    {"fitted_bcurve", "31+:(2d 12b) [h] [r]'points' -30:([r] [r]'directions' 7h) 31+:(7b r'direction' 4r b i r 5h) 25+:b b"},
    {"fit", "<CONSTRAINT: b 31+:i r r'object' -30:i r 2i 31+:r 2b>"},
    {"point_definition",
     "<$smart 20+:i; "
     "POINT_extract_parms PointOnObject: r'source' r | POINT_center_of_conic_parms POINT_on_leader_parms: r'source' "
     "| POINT_on_curve_parms: -20:(d r r'source') 21+:(4d 29-32:O r'source' r 28:r 28+:i 33+:(h r) 2b) "
     "| POINT_on_surface_parms: 21+:6d 33+:s 21-27:r r'source' -20:r 28+:r r 21+:3b "
     "| POINT_on_annotation_parms: r'source' r 2i | PointTangentToObjectParms: d r'source' 3r 31+:r 31-32:O "
     "| POINT_offset_parms PointOnSurfaceAxisParms PointOnDraftingSplarcCurveParms LeaderOriginParms: 2r "
     "| POINT_three_scalars_parms POINT_on_surf_parms POINT_on_dplane_parms POINT_between_points_parms: 3r "
     "| PointOnDatumAxisParms ConicAnchorParms POINT_sphere_center_parms POINT_drf_conversion_parms: r "
     "| POINT_csys_3_scalars_parms: 4r | POINT_draft_parms: 3r b | PointFromPolylineParms: 2r 2b "
     "| POINT_quadrant_point_parms: r 2b | PointOnIntersectionSymbol: r b "
     "| POINT_along_curve_parms: 3r i b | SplinePoleParms: r i | POINT_two_curves_parms: d b $crossings 29-32:O 4r 2b "
     "| IntersectionPointParms: 4d $crossings 31+:i 3r 3b | POINT_on_sxseg_parms: 2d 2r "
     "| SketchSectionSegmentDefinitionParms: 4d 2r i h r 2b "
     "| ANN_ORIGIN_relative_to_geom: 3d 2r 34+:b | ANN_ORIGIN_relative_to_view: 11f r "
     "| ANN_ORIGIN_text_aligned AnnOriginStacked: r h b | ANN_ORIGIN_dim_line_aligned: d r h | ANN_ORIGIN_arrow_offset: d r | ANN_ORIGIN_offset_cheight: 2d r h "
     "| VIEW_dmv_view_label_origin: 3f r | ViewLabelOrigin: 3d r>"},
    // All points where two curves meet, each with its place on both of them
    {"crossings",
     "<MultiIntPointData: 3d'point' d'tolerance' [<IntPointData: 3d'point' 2d'places' d h r'curve' 3i>]'all' h r 4i b>"},
    {"frame_definition",
     "<$smart 28+:3b; "
     "XFORM_point_xy_dirs_parms: r'point' r'x direction' r'y direction' r'scale' "
     "| XFORM_point_xz_dirs_parms: r'point' r'x direction' r'z direction' r'scale' "
     "| XFORM_point_zx_dirs_parms: r'point' r'z direction' r'x direction' r'scale' "
     "| XFORM_two_dirs_parms: 2r'directions' r'scale' | XFORM_three_points_parms: 3r'points' r'scale' | XformTwoPointsParms: 2r'points' "
     "| XformPlaneXaxisPointParms: r'plane' r'x direction' r'point' r'scale' "
     "| XformPlaneYaxisPointParms: r'plane' r'y direction' r'point' r'scale' "
     "| XformAngleAxisParms: r'axis' r'angle' | XformDistanceDirectionParms: r'direction' r'distance' "
     "| XformDistanceAngleParms: r'distance' r'angle' r'axis' r'direction' | XformAxisToVectorParms: r'axis' r'direction' "
     "| XFORM_offset_xform_parms: r'csys' r r'offset' r'scale' 24+:(3r'angles' i r) 26+:i "
     "| XFORM_dynamic_offset_parms: r'csys' 9r'matrix' r'offset' r'scale' | XformDynamicParms: 3r'origin' 9r'matrix' "
     "| XFORM_dim_inf_plane_parms: r'frame' i r'object' i r'second object' i "
     "| XFORM_extract_parms: r'source' r | XFORM_flipped_parms: r'source' h | XFORM_from_object_parms: r'object' "
     "| XFORM_assy_context_parms: r'context' | XFORM_view_parms: r'view' | SX_xform_parms: r'line' | XFORM_pilo_parms:>"},
    // A level of detail: the tags of faces, where in this list each colour begins, the colours, and their translucencies
    {"level_of_detail", "<BodyLOD: 2[i] [i]'colours' [i] 35+:2[i] 34+:h 6f i 2b>"},
    {"facet_data", "2h 3d 2r 19:@20+:(b r h) 20+:(b r h) r 26-27:x 28+:x 33+:h 3i 25+:x"},
};
extern template struct block_steps<geometry_blocks>;

// Reads what an object was made from, to the end of its record. That is not needed to show the object, so a definition of an
// unknown kind does no harm.
template <fixed_text text, class... T> void read_definition(record& in, T&... into) {
    is_readable([&] { in.read<text, geometry_blocks>(into...); });
}

}  // namespace voran
