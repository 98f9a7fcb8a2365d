#pragma once

#include "object/layout.h"

namespace voran {

// What the records of features have in common, and the parameters of curves and copies.
inline constexpr layout_block feature_blocks[] = {
    // In front of all parameters
    {"releases", "@!2.0.0:$release_list @2.0.0.21:$release_list"},  // builds of NX 2 before that one lack it
    {"release_list", "[h 2r 2i b]"},
    {"schema", "30+:O 29+:i 32+:b"},

    // Behind all parameters. Versions 15 to 17, 19, 22, 23 and 35 were never seen in a file.
    {"tail",
     "@-16:(-16:r r'first list' 17:r) @17+:2r r'master' @-16:(-16:r r'second list' 4r) @17-22:5r @23-27:7r 28+:6r @-22:(h 2r) "
     "17+:[r]'transforms' @-17:2$owned @18-20:(b @19.0.0.12 19.0.0.15:(h 2r)) @21-22:(3b i) "
     "@23+:(b [$slave] [$slave]'outputs' [$owned]'owned' $bodies [$owned]) @25-27:(r [r] r @25:i 26-27:(b r)) "
     "28+:([r] $dimensions [<SecondarySlaveFeature: r | _: >] h 31+:[2i h] 33+:($versioning b h)) $closing'closing'"},
    // This part depends on the release only, so it can be read from behind.
    {"closing",
     "@21-22:($owned'owned' h 5i h) @-22:(r'result' i'sequence') @-15:($owned'owned' h'relation' 2h h'status') "
     "@16:(-16:($owned'owned' i h h'status' h'relation') 17:(i $owned'owned' h'status' h h'relation')) "
     "@17:(i $owned'owned' @!17.0.1.1:(2h h'relation' h'status') @17.0.1.1:(h'status' h h'relation' h)) "
     "@18-20:(i $owned'owned') @18:(2(2i h) h'relation' h'status' 2h b) @19.0.0.5 19.0.0.7:(2(2i h) h'relation' h'status' 2h b) "
     "@19.0.0.12 19.0.0.15:(3i h'status' h h'relation' 2b) "
     "@19-20:@!19.0.0.5 19.0.0.7 19.0.0.12 19.0.0.15:(3i h 2i 2h h'relation' h'status' 2b) @21-22:(h'status' h h'relation' 2b) "
     "@23-24:(x i'sequence' 2i r'result') @24:2i @23:(h h'relation' h'status') @25:(r'result' 2x i'sequence' 3i) "
     "26-27:(r x x'sequence' 4i r'result' x) 28:(r'result' @!7.5.4.4:x'sequence' @7.5.4.4:i'sequence' 6i) 29+:(r'result' i'sequence' 6i) "
     "30+:i 31+:i @24+:(h'status' h h'relation' 2b) @25+:b 26+:b 28+:b"},
    // A body, face or edge by numbers: that of its body, its own, and 5002 for an edge, 5004 a face, 5006 a body, 6005 in features
    {"owned", "i'body' i'number' h'kind'"},
    {"slave", "<SLAVE_FEATURE: r'feature' @25+:2i 26+:i 28+:4i 29+:i 31+:i 4b 26+:b 34+:b | _: >"},
    {"bodies",
     "[<CM_BREF_DATA: -23:@!4.0.0.21 4.0.0.22 4.0.0.23:(x h i x) -23:@4.0.0.21 4.0.0.22 4.0.0.23:$body_data 24+:$body_data | _: >]"},
    {"body_data", "28+:x x $recipe -27:x 34+:h h 33+:h i 25+:i 33+:i"},
    {"recipe",
     "<CM_RECIPE_tags: 3d [x] | BooleanGeometryRecipe: 3d [h 2x] 3[x] i x | CopyBodyRecipe: 3d [x b] "
     "| TrimSheetRegionRecipe: 3d 2[x] | _: >"},
    {"dimensions", "[<FeatureDimension: [x] x 30+:2x | _: >]"},

    // What the parameters of curves begin with. The labels tell from what each curve was made.
    {"curve", "24+:$refit $curve_labels'labels'"},
    {"refit", "<MODL_refit_data: [i] [d] 3x 2i>"},
    {"curve_labels", "<TRACK_label_table: [<TRACK_curve_target_entity: 2$sources r'curve'>]'curves'>"},
    {"sources",
     "<TRACK_tag_int_pair_source_entity: r i | TRACK_int_source_entity: i | TRACK_tag_source_entity: r "
     "| TRACK_tag_source_entities: [r] | TRACK_origination: [$sources]>"},
    {"profile", "<CM_profile: [r] [b] 2b [r] b r 20+:([r] b) i>"},
    // How a size changes along a helix. Only kinds 1, 2, 3, 4 and 6 have the fields behind the kind (others were never seen).
    {"law",
     "<MODL_law: 11d $profile 26+:h 3[d] [r] 2x @-19:(h x 3i) @20+:(-25:h b -24:i 25+:[<_: r i 2r>] i -25:(2i x)) 25:i 26+:(x 3i b)>"},

    // Each face or edge that a feature made, with the objects that it comes from
    {"labels", "<TRACK_label_table: [<TRACK_topol_target_entity: 2$sources i>]>"},
    // A boolean, as a feature or as a part of one
    {"boolean",
     "<BooleanComponent: 2d 2$labels i 32+:b [r]'targets' b [r]'tools' b 28+:(r 2(r b) b 30+:b r 32+:(b O)) i'operation' 30+:i 28+:3b "
     "b'flag a' b'flag b' 30+:b 2b>"},
    {"smart_volume", "<SmartVolumeProfile: h 2b h 2i b>"},

    // Extrudes
    {"limits", "<LIMITS_NON_SYMMETRIC: $end'start' $end'end' | LIMITS_SYMMETRIC: $end'both' | LIMITS_SINGLE: $end'end'>"},
    {"end",
     "<SNAP_TO_distance: 2i 2b r'distance' | SNAP_TO_selected: 2i 2b h r r'object' | SNAP_TO_thru_all SNAP_TO_thru_next: 2i 2b r r'object'>"},
    {"taper", "<TAPER_SIMPLE_FROM_EDGE TAPER_SIMPLE_FROM_PROFILE: i> r'angle'"},
    {"curve_tapers", "[<EMBOSS_taper: 2r [r]>]"},
    {"label_tags", "[<LABEL_tag_labels: b 2i r'object'>]"},
    {"tag_lists", "[<LABEL_tags_label: [r] [i] h>]"},
    // Sweeps. Those before release 28 name the guide first.
    {"sweep",
     "4d -27:$sweep_profile'guide' $sweep_profile'section' 28+:$sweep_profile'guide' [r]'bounds' 5[i] 25+:[<SWEEP_tags_label: [r] [i]>] "
     "-24:i'bound code' -27:i 28+:i'options' i h -27:i'options' 28+:i 25+:(i'bound code' i) -27:2h 28+:2h b"},
    {"sweep_profile", "<CM_profile: [r]'objects' [b] 2b [r]'sources' b r 20+:([r] b) i'options'>"},

    {"revolved",
     "$sweep'sweep' 3d'origin' 3d'direction' 3d 3d'third vector' 30+:3d r'start angle' r'end angle' 2r'offsets' @21+:r'section' "
     "@-16:r'axis' @18+:r'axis' 30+:(i b)"},

    // Edge blends. In files the radii stand in the list beside the edge collectors, and the sets had none of their own. The byte without
    // a name between flags 1 and 4 is a version number.
    {"blend",
     "@-17:r'radius' @18+:@!2.0.0:d @2.0.0.21:d @2.0.0:@!2.0.0.21:r @23:(2d 2b) @24+:3d @24:b @25+:d @23-28:([r] [r]'radii') 29+:r "
     "[<BLEND_edge_def: $blend_set d 29+:r'edge' [<_: d'position' -28:r r'radius' 29+:r @25+:r @22+:r 29+:r b>]'points' "
     "-28:r'edge' 16+:2r'radii' @21+:@!3.0.0.11:2r @25+:[<BLEND_StopShortData: r i r b>] b "
     "| BLEND_cliff_edge_def: $blend_set r'edge' r'second edge'>]'sets' "
     "@18-19:r'radius' @20:(r'radius' r) @21:(r 3b i r [r]'radii' r i) @22-23:(2r 2b @!4.0.0.10:3i 2b) @24:(r 2b 3i r i) "
     "@25-28:(r 2b 2r 2b 4i r) "
     "29+:(2b [r] [r]'radii' b 2r [<BLEND_EndCapData: r h r 3b>] [<BLEND_ChainSetData: 2r 33+:b 3i>] h 33+:[$blend_limit] r 5i 32+:i) "
     "18+:(b'flag 1' @20:b @22-24:b b'flag 3' @-19:b @21:b b'flag 2' @25+:b b'flag 4' @20:b b'flag 5' b'flag 6' @21+:3b 30+:2b 32+:2b) "
     "-17:(b'flag 1' b'flag 2' b'flag 3' b b'flag 5' @17:b)"},
    {"blend_set", "r 29+:2r @21+:@!3.0.0.11:i 29+:2i b"},
    {"blend_limit", "<BLEND_PSPatchLimitData: r b 6d i | BLEND_PSLimitTopolData: r b [r] b>"},
    {"wall", "<BLEF_wall_data: [r]'faces' 33+:r 20+:r b'flag'>"},
    {"manager", "<ManagerOptions: 2d 8i 3b>"},

    // Tapers, scaled bodies and sheets
    {"face_taper",
     "2d'tolerances' 3r r'angle' @22+:[r] @22-28:i'option' 29+:$manager 31+:$labels r'direction' @-21:i'option' 29+:i'option' 31+:i "
     "b b'closing' 29+:2b"},
    {"edge_taper",
     "2d'tolerances' 3r r'angle' @22+:[r] @22-28:@!7.5.4.4:i'option' 29+:$manager 31+:$labels r'direction' @-21:@!16:i'option' "
     "@7.5.4.4:i'option' 29+:i'option' 31+:i b b'closing' @7.5.4.4:2b 29+:2b"},
    {"scale", "2d 33+:r i b"},
    {"scale_origin", "<HYBRID_origin_of_csys: <_: 4<_: 3d>> | HYBRID_csys: 4<_: 3d>>"},

    {"offset_sheet",
     "d [<OFFSET_group: b r'distance' r b>]'distances' [<LABEL_tag_labels: b 2i r'face'>]'faces' [<LABEL_tag_labels: b 2i r>] 5b"},
    {"sewn", "d'tolerance' [r]'targets' [r]'tools' 2b i'flag' i b"},

    // Datums
    {"datum", "[$plane_constraint] $datum_state"},
    {"datum_state", "24+:i h b 24+:b 26+:b 29+:b 30+:b"},
    {"linked_datum", "$datum r -24:i 25+:$wave r 25+:i 28+:b 30+:b"},
    // What holds a plane or an axis in its place
    {"plane_constraint",
     "<[r] 23+:h; CONSTR_DIST_PARMS CONSTR_ANG_PARMS: r 23+:b | CONSTR_PAR_PARMS CONSTR_PERP_PARMS CONSTR_CEN_PARMS: "
     "| CONSTR_COIN_PARMS CONSTRAINT_PARMS: h | CONSTR_TGT_PARMS: 29+:[r] h | CONSTR_FRENET_PARMS: r 26+:i 2h 23+:b>"},

    // Where a feature sits: each coordinate is an expression
    {"place", "3r'position' 3r'direction'"},
    // Copies of curves, faces and points, of this or another part
    {"extract", "r 25+:$wave i 30+:(i 2b)"},
    {"hint", "<HELPDIR: 2r 2i 29+:b>"},
    {"track", "<CM_track_map: r'source' r'copy'>"},
    {"copy",
     "22+:16d 28+:(10d [$track]'faces') [$track]'edges' 22-25:r 22+:r 25+:$wave'link' -27:[$track]'faces' -25:(-21:2r 17-24:(i r) 25:r r'source' 25:i 3b 22+:b) "
     "26+:([r]'sources' [r] [<COPYBODYFeatureProtoBodyToPromoBodiesMap: [r] r>] [<COPYBODYFeaturePromoBodyToPristineAndResultBodiesMap: 2r>] "
     "29+:[<ThreadFeatureToThreadFeatureMap: 4r b>] -29:h 31+:r 33+:h 28+:i r 29+:r 33+:i 26-27:i 6b 28+:b 29+:2b 30+:b 31+:b 34+:b)"},
    {"copied_faces", "$copy [r] 33+:s r b"},

    // A relief or a chamfer is in use when its first byte is 0. The text is the kind, as "Hole_GeneralHole_Simple_Through"; it says
    // "Through" also for holes that have a depth.
    {"hole",
     "28+:d 25+:(r <HoleRelief: b'is off' r'depth' r'angle' r'diameter'>'relief' "
     "3<HoleChamfer: b'is off' 30+:3d r'size' r'angle'>'chamfers') 25:(2i 2b) 26+:(s r 3i 33+:i 2b 28+:b'is packaged') $place'place'"},

    // A thread that only drawings show
    {"thread",
     "3d'values' 29+:(s'standard' r'length' s'size') -24:(r'length' s'size') r'pitch' r'angle' r'major diameter' r'minor diameter' "
     "r'drill diameter' r'face' r'start face' -28:s'standard' [h 7d [r] r] s'method' 25-28:(r'length' s'size') 25-29:O "
     "-24:(i'side' i'flag' i i'kind' i i'starts' i'full length' @17+:i) 25-28:(i i'kind' i i'starts' i'full length' i i'side' i'flag') "
     "29+:(i'side' i'flag' i i'kind' i'starts' i'full length' 2i) 25+:b 30+:b 31+:b"},
    // A pad or pocket of any outline
    {"general_law", "<_: 11d <_: [r] [b] 2b [r] b r i> 3[d] [2r] h -19:r 20-24:(b i) 25+:2b 3i 20+:r 25+:i>"},
    {"old_pocket_law", "<_: 11d <_: [r] [b] 2b [r] b r i> 3[d] [2r] h 3i>"},
    {"general_outline", "<_: [r]'objects' b [h]'kinds' [d]'values' 2b r 20+:([r] b) i>"},

    // Patterns of features and of other objects. One of the nine layouts is there.
    {"spacing", "<DistancePatternSpacing: 2r [r] i 2r | OnPathDistancePatternSpacing: 2r [r] i 3r>"},
    {"horizontal", "<HorizontalReference: 3r 2b>"},
    {"pattern",
     "<PatternDefinition: 3d'reference point' <RectangularPattern: 6d 2$spacing r $horizontal i 4r i 8b>'layout' "
     "<CircularPattern: <AngularPatternSpacing: 2r [r] i 3r i> $spacing r $horizontal 2r i 6b>'layout' "
     "<AlongPathPattern: 3$spacing r 3i 2r 2b>'layout' <ReferencePattern: 3r 2i b>'layout' <MirrorPattern: r b>'layout' "
     "<GeneralPattern: r 2[r] [i] 3r i b>'layout' <SpiralPattern: 3r 31+:r $spacing $horizontal 2i r 2b>'layout' "
     "<PolygonPattern: $spacing r <PolygonPatternSpacing: 2r [r] i 2r> $horizontal 2r i 4b>'layout' 31+:<HelixPattern: 8r 2i>'layout' "
     "[r] 3b <PatternFill: 2r i 2b 31+:b> <PatternOrientation: 31+:r i 4r i r b 31+:b> "
     "[<PatternInstance: 16d'matrix' [i]'indexes' i b b'is skipped' r <PatternClocking: 4r i r> O>]'copies' "
     "<PatternIncrementsData: 2[<PatternIncrementItem: 2r s i b>] 3i 5b>>"},
    {"point_service", "<PatternReferencePointService: r i b>"},

    // Distances of a feature from edges, and the dimension that shows them
    {"edge_distance", "r'expression' [r]'references' [r]'objects' [b] r"},
};
extern template struct block_steps<feature_blocks>;

}  // namespace voran
