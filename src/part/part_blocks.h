#pragma once

#include "object/layout.h"

namespace voran {

// What the records of the part itself, of its expressions and of small model objects have in common.
inline constexpr layout_block part_blocks[] = {
    // What the display root holds for each way of showing the part. All of them may be missing.
    {"face_analysis",
     "<DISPLAY_face_analysis: -18:(18d @19+:(s i) @!19.0.0.15:12i @19.0.0.15:11i) 19-30:63d 31+:59d 19+:s 31+:h 19+:43i>"},
    {"background", "<DISPLAY_background: 12d'colours' 2i'kinds'>"},
    {"studio",
     "<SimpleHighEndDisplay: 20d s r s 36+:2s 4i 5b> "
     "-30:(<FacetingTolerancesShadedViews: 30d b> <FacetingTolerancesAdvVisViews: 30d b>) <AdvancedStudio: r -33:(3i 2b) 34+:(O 2i b)> "
     "<LWRTShadows: d <SoftShadows: d 2i b> <AmbientShadows: 2d 3i>> 30+:<PartEmphasis: 15d -30:i 31+:O 9i>"},
    {"faceting", "2h <DisplayBodyContainer: r> r <FacetingOptionsShadedViews: d O i b>"},
    {"ray_tracing", "[i] h <DISPLAY_IrayPlusRayTracedStudioRenderSetting: [i] [d] [s] 3f 10i 2b>"},
    // Everything of an expression before its value
    {"formula", "2h -22:d'value' s'name' s'formula' -25:@6.0.0.20:r 26+:r 23+:[r] 25+:$wave 23+:(i 31+:i -34:2b 35+:2i 31+:b)"},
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
};
extern template struct block_steps<part_blocks>;

}  // namespace voran
