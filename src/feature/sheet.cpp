#include "feature/sheet.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

constexpr fixed_text offset_sheet =
    "d [<OFFSET_group: b r'distance' r b>]'distances' [<LABEL_tag_labels: b 2i r'face'>]'faces' [<LABEL_tag_labels: b 2i r>] 5b";

constexpr parameter_class rows[] = {
    {"HOLLOW_PARMS",
     read_as<hollow_fields,
             "d'tolerance' 30+:6d -28:2r r'thickness' 29+:2r [r]'removed faces' [r]'region faces' [r]'second faces' "
             "[r]'alternate faces' [r]'alternate thicknesses' -21:(i b) 22+:(2b r 30+:2b b i 4b 30+:b)">},
    {"OFFSET_PARMS", read_as<offset_fields, "d -27:r r'distance' 28+:r [r]'faces' 20+:r b 25+:b">},
    {"OFFSET_SHEET_parms", read_as<offset_sheet_fields, offset_sheet>},
    {"PARTIAL_OFFSET_SHEET_parms", read_as<offset_sheet_fields, offset_sheet, "2b 2r 3b">},
    {"THICKEN_SHEET_new_parms", read_as<thicken_fields, "29+:d -24:r'body' 2r'offsets' 25-29:h 25+:(r b) 29+:b d'tolerance' i">},
    {"ModlFeature::ThickenSheetRegionParms",
     read_as<thicken_region_fields, "d 2r'offsets' r 2b d'tolerance' i r h $labels $boolean i">},

    {"SEW_PARMS", read_as<sew_fields, "d'tolerance' [r]'targets' [r]'tools' 2b i'flag' i b 34+:b">},
    {"GLUE_PARMS",
     read_as<glue_fields, "(d'tolerance' [r]'targets' [r]'tools' 2b i'flag' i b)'sewn' [r]'faces' [r]'other faces' 34+:b">},
    {"TRIM_SHT_PARMS", read_as<trim_fields, "3d'direction' [r]'trimmed' [r] r'boundary' i'flag' 22+:r b">},

    {"DD_uniform_scale_body_parms", read_as<uniform_scale_fields, "$scale r'factor' r'point'">},
    {"DD_non_uni_scale_body_parms", read_as<frame_scale_fields, "$scale 3r'factors' r'csys'">},
    {"DD_axis_scale_body_parms", read_as<axis_scale_fields, "$scale 2r'factors' r'direction' r'point'">},
};

}  // namespace

const std::span<const parameter_class> sheet_parameters = rows;

}  // namespace voran
