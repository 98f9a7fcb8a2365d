#include "feature/sweep.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

constexpr fixed_text revolved =
    "$sweep'sweep' 3d'origin' 3d'direction' 3d 3d'third vector' 30+:3d r'start angle' r'end angle' 2r'offsets' 21+:r'section' r'axis' "
    "30+:(i b)";

constexpr parameter_class rows[] = {
    {"MSWP_extrude_parms",
     read_as<extrude_fields,
             "4d h $limits'limits' $limits'offsets' <THICKEN: 2b i> 28+:i r'section' -27:i i'options' 2b "
             "<EXTRUDE: 4$label_tags'sources' 24+:[<LABEL_tags_label: [r] [i] h>] 2i 24+:b <SUBDIVIDE: b i> $taper'taper' "
             "25-27:(r $curve_tapers) 4$taper "
             "28+:($curve_tapers r $boolean'boolean' 30+:$smart_volume 33+:<CurvyToPSMOptionData: 5d 5b>)> "
             "i r'direction' 30+:2i 32+:i">},
    {"SWEEP_extruded_parms",
     read_as<
         extruded_fields,
         "$sweep'sweep' 3d'origin' 3d'direction' 3d 28+:r'taper angle' r'start' r'end' 2r'offsets' -27:r'taper angle' r'axis'">},
    {"SWEEP_revolved_parms", read_as<revolved_fields, revolved>},
    {"SWEEP_revolved_parms_mbf", read_as<revolved_fields, revolved, "28+:(6d $boolean 30+:(2$labels $smart_volume 2i) b)">},
    {"SWEEP_swept_parms", read_as<swept_fields, "$sweep'sweep' 3d'vector' 2r'offsets'">},
    {"SWEEP_cable_parms", read_as<cable_fields, "$sweep'sweep' r'outer diameter' r'inner diameter'">},
};

}  // namespace

const std::span<const parameter_class> sweep_parameters = rows;

}  // namespace voran
