#include "feature/blend.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

// In files the radii stand in the list beside the edge collectors, and the sets had none of their own. The byte without a name between
// flags 1 and 4 is a version number.
constexpr fixed_text edge_blend =
    "d 23:(2d 2b) 24+:3d 24:b 25+:d 23-28:([r] [r]'radii') 29+:r "
    "[<BLEND_edge_def: $blend_set d 29+:r'edge' [<_: d'position' -28:r r'radius' 29+:r 25+:r 22+:r 29+:r b>]'points' "
    "-28:r'edge' 2r'radii' 21+:2r 25+:[<BLEND_StopShortData: r i r b>] b | BLEND_cliff_edge_def: $blend_set r'edge' r'second edge'>]'sets' "
    "18-19:r'radius' 20:(r'radius' r) 21:(r 3b i r [r]'radii' r i) 22-23:(2r 2b 3i 2b) 24:(r 2b 3i r i) 25-28:(r 2b 2r 2b 4i r) "
    "29+:(2b [r] [r]'radii' b 2r [<BLEND_EndCapData: r h r 3b>] [<BLEND_ChainSetData: 2r 33+:b 3i>] h 33+:[$blend_limit] r 5i 32+:i) "
    "b'flag 1' 20:b 22-24:b b'flag 3' -19:b 21:b b'flag 2' 25+:b b'flag 4' 20:b b'flag 5' b'flag 6' 21+:3b 30+:2b 32+:2b";

constexpr parameter_class rows[] = {
    {"BLEND_feature_parms", read_as<edge_blend_fields, edge_blend>},
    {"ModlFeature::BlendFeatureParms", read_as<edge_blend_fields, edge_blend, "2$labels 2i">},
    {"BLEF_attach_parms",
     read_as<
         face_blend_fields,
         "25+:d 30+:d 33+:d $wall'first faces' -24:$wall'second faces' 28+:$wall'second faces' r'tolerance' [r]'edges' "
         "$law'first law' r'radius' [r] [<_: [r] i>] $law'second law' $law'third law' [r]'curves' 3b [r] 2[r] 28+:(2$labels i) 29+:b "
         "25-27:$wall'second faces' -24:i 28+:(30+:2b 32+:(2h 2r) 33+:r i) i'code a' 4i i'shape' i'code b' 20+:2r "
         "-21:h 21:i 22+:(i 4r) 24+:2i 22-24:(h b) 25-27:i 25+:4r 25-27:(h b) 28+:(i r i h 29+:i 32+:3i 2b) 30+:b 25+:5b "
         "-20:(b'flag q' b) 21+:(b b'flag q') b'flag p' b 29+:b 32+:b">},
    {"CHAMFER_PARMS",
     read_as<
         chamfer_fields,
         "28+:d 30+:15d r'first offset' r'second offset' r'angle' r [r]'edges' 33+:$manager 2i 22+:r 32+:i b b'swapped' b 30+:b">},
};

}  // namespace

const std::span<const parameter_class> blend_parameters = rows;

}  // namespace voran
