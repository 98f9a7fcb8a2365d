#pragma once

#include <string_view>

namespace voran {

// Texts that layouts name with a $: what records of several classes hold in common. A family has a list of its own, which only its
// readers know; here is what several families use.
struct layout_block {
    std::string_view name, text;
};

inline constexpr layout_block common_blocks[] = {
    // --- what records of all kinds hold

    // Points, curves, planes, frames, directions, numbers and sketches begin with $model_object, and many of them remember what they
    // were made from, and follow it. All such definitions begin with $smart: the features that use the object, in pairs, one of the
    // two mostly -1. The objects that it was made from come next.
    {"model_object", "H S D 35+:h 31+:i"},
    {"smart", "[r]'users' r 35+:$versioning 33+:O i 27+:i 2h -26:b"},
    // What holds a plane in its place.
    {"plane_constraint",
     "<[r]'objects' 23+:h; "
     "CONSTR_DIST_PARMS: r'distance' 23+:b | CONSTR_ANG_PARMS: r'angle' 23+:b | CONSTR_PAR_PARMS CONSTR_PERP_PARMS CONSTR_CEN_PARMS: "
     "| CONSTR_COIN_PARMS CONSTRAINT_PARMS: h | CONSTR_TGT_PARMS: 29+:[r] h | CONSTR_FRENET_PARMS: r'position' 26+:i 2h 23+:b>"},
    // Where a linked object comes from: part files, features and bodies by name, and the assembly in whose context it was linked.
    {"wave",
     "<CachedWaveLinkData: [s]'parts' [s]'features' [s]'objects' s'context' s'arrangement' s'time stamp' "
     "[$attributes]'attributes' $attributes'link attributes' 31+:s 33+:s>'link'"},
    {"attributes", "<CachedAttributes: [s]'titles' [s]'values'>"},
    // The texts of a note or a table cell. A text refers to the objects whose values stand in it.
    {"text",
     "s'text' 21+:[<PMTEXT_tag_ref ExpressionRef SymbolRef ImageRef: r'object' "
     "| ObjectAttributeRef PartAttributeRef: s r'object'>]'references' 29+:s 21+:2i"},
    {"perspective", "<VIEW_perspective_relative: d'eye distance' 2d b>"},
    // Which release of the geometry kernel made an object.
    {"versioning", "<NXParasolidVersioningService: [q] [$native] [$renew] O 3h 35+:h [i] 2i>"},
    {"native", "<NativeVersion: [q] 2h 35+:h>"},
    {"renew", "<RenewRecord: [q] 2h 35+:h $native [$native]>"},
    // --- the part as a whole, and small model objects

    // What the display root holds for each way of showing the part. All of them may be missing.
    {"face_analysis", "<DISPLAY_face_analysis: -18:(18d 12i) 19-30:63d 31+:59d 19+:s 31+:h 19+:43i>"},
    {"background", "<DISPLAY_background: 12d'colours' 2i'kinds'>"},
    {"studio",
     "<SimpleHighEndDisplay: 20d s r s 36+:2s 4i 5b> "
     "-30:(<FacetingTolerancesShadedViews: 30d b> <FacetingTolerancesAdvVisViews: 30d b>) <AdvancedStudio: r -33:(3i 2b) 34+:(O 2i b)> "
     "<LWRTShadows: d <SoftShadows: d 2i b> <AmbientShadows: 2d 3i>> 30+:<PartEmphasis: 15d -30:i 31+:O 9i>"},
    {"faceting", "2h <DisplayBodyContainer: r> r <FacetingOptionsShadedViews: d O i b>"},
    {"ray_tracing", "[i] h <DISPLAY_IrayPlusRayTracedStudioRenderSetting: [i] [d] [s] 3f 10i 2b>"},
    // Everything of an expression before its value
    {"formula", "2h -22:d'value' s'name' s'formula' 26+:r 23+:[r] 25+:$wave 23+:(i 31+:i -34:2b 35+:2i 31+:b)"},
    // Where a number comes from.
    {"measured",
     "<$smart 30+:[r]'collectors' 34+:([r]'unit' [<ProtoXformPairs: [r]'objects' [r]'transforms'>]'pairs' 3i b); "
     "SCALAR_exp_parms: r'expression' 35+:i | SCALAR_dist_2_points_parms: r'from' r'to' "
     "| SCALAR_distance_parms ScalarGenericDistanceParms: $distance | SCALAR_projected_dist_parms: $distance 33+:3d r'direction' i "
     "| SCALAR_length_parms: b [<MEASURE_object: r'object' r'context'>]'objects' i "
     "| SCALAR_angle_2_obj_parms: i 12d 2(r'direction' i)'directions' 2r>"},
    {"distance", "6d'points' -29:4r'objects' 25+:b 30+:4r'objects'"},
    // One rule of a collector: the objects that were picked, and how others follow from them. Rules may hold rules.
    {"rule", "<$picked; SC_FACE SC_EDGE: | SC_CURVE: b | SC_BODY: 31+:b>"},
    {"picked", "25+:([r] r) 24+:2b 25+:b [r]'members' $choice'choice'"},
    {"choice",
     "<35+:$versioning i; "
     "SC_EDGE_tangent_parms: [d]'point' d r'edge' r 2b | SC_EDGE_chain_parms: [d]'point' r'edge' r 2b | SC_EDGE_body_parms: b r'body' "
     "| SC_EDGE_mseedtan_parms: b [$rule]'rules' 30+:h | SC_FACE_body_parms: r'body' | SC_FACE_tangent_parms: d -27:b r'face' b 28+:b "
     "| SC_FACE_feature_parms SCBodyFeatureParms: [r]'features' | SCFaceBossPocketFacesParms: r'face' b "
     "| SCFaceConnectedBlendParms: r'face' 2b | SC_CURVE_feature_parms: b [r]'features' "
     "| SC_CURVE_feat_tangent_parms: b [r]'features' d 2r 2b "
     "| SCFaceRegionBoundaryFacesParms: 6d 2r 2b [<SCFaceSplitFaceParms: r>] [<SC_region_track_parms: 4r i b 2d b 2i>] 3b>"},
    // What the descriptions of attributes share
    {"description",
     "r s'category' 33+:2s s'title' s 2b 2s 30+:(h s b) 31+:2s 32+:(6b 2r) 34+:(2b 2s 3b) 2i 29:b 30+:2i 31:i 34+:(i b)"},
    // --- bodies, curves, points, planes, frames, facets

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
     "| ARC_xform_two_points_parms: 3r | SXE_parms: 4r | SL_parms: r 4i r | SmartCompositeCurveParms: d r "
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
    {"facet_data", "2h 3d 2r 20+:(b r h) r 26-27:x 28+:x 33+:h 3i 25+:x"},
    // --- components, reference sets, constraints

    {"extract", "<ES_refset_new_extract_parms: $smart r x | ES_rm_part_extract_parms: $smart r>"},

    // --- modelling views, which may show bodies of their own in place of others

    {"view", "H S -29:h 30+:i 2h 3d 4d d d d [i] h"},
    {"settings",
     "h -21:7d 22-27:3d 28+:4d 21+:d -21:x 22-27:d 30+:d 22+:$perspective 22-24:(h 4x h) 25+:(x O 4x) 15-21:3h 22-27:(h 2h) "
     "-20:h 21:(h h h h) 22+:(h h h) 25-27:h 28+:(h 3h) 2b"},
    {"modelling",
     "-14:d 15+:6d 15-20:d 21-35:d 18-35:d 18-20:d 19-24:$sectioning 19-20:h 25:h [$shading] 18:$sectioning -14:(h h) "
     "15-17:(h h 2h) 18:(h 2h h) 19:(h h h h) 20:(2h h h h) 21:5h 22-24:(4h x 2b 2h) 25:$sketch 28+:$sketch "
     "25+:($environment x [r]'originals' [r]'bodies' <VIEW_reflection_data: 4d s i> r 26-27:h r) 31+:<View::AdvancedStudio: "
     "b i 34+:3i> 25+:h 29+:h 31+:[$shading] 33+:($environment h) 25+:(r h) b"},
    {"shading", "<VIEW_lw_shading_data: 8d s 30+:<VIEW_background_3D_dome: 5d s 2b 34+:b> 5i 17+:b>"},
    {"sectioning", "<VIEW_dynamic_sectioning: 3d 20+:4d 2d 9d 20+:[d] i 5b>"},
    {"sketch",
     "<VIEW_lw_sketch_render: <VIEW_lw_render_cartoon: d x> <VIEW_lw_render_colorwash: 3d x> <VIEW_lw_render_pencilshade: "
     "2d x> b <VIEW_lw_render_handdrawn: 4d x> <VIEW_lw_render_inkprint: d x> <VIEW_lw_render_lands: d 2x> "
     "<VIEW_lw_render_roughpencil: 4d x> <VIEW_lw_render_stipple: d x> b i>"},
    {"environment",
     "<VIEW_environment_showroom: 13d s [<VIEW_env_cube_wall_info: 20d 3i>] 32+:2x i x i b 26+:b> <VIEW_shadow_data: d 2i> "
     "<VIEW_lw_ibl_data: 7d 29+:3d s 5i 29+:(i 3b) b>"},
};

}  // namespace voran
