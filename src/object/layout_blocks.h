#pragma once

#include <string_view>

namespace voran {

// Texts that layouts name with a $: what records of several classes hold in common. A family has a list of its own, which only its
// readers know; here is what several families use.
struct layout_block {
    std::string_view name, text;
};

inline constexpr layout_block common_blocks[] = {
    // Points, curves, planes, frames, directions, numbers and sketches begin with $model_object, and many of them remember what they
    // were made from, and follow it. All such definitions begin with $smart: the features that use the object, in pairs, one of the
    // two mostly -1. The objects that it was made from come next.
    {"model_object", "H S D 35+:h 31+:i"},
    {"smart", "[r]'users' r 35+:$versioning 33+:O i 27+:i 2h -26:b"},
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
    // What the descriptions of attributes share
    {"description",
     "r s'category' 33+:2s s'title' s 2b 2s 30+:(h s b) 31+:2s 32+:(6b 2r) 34+:(2b 2s 3b) 2i 29:b 30+:2i 31:i 34+:(i b)"},
    {"extract", "<ES_refset_new_extract_parms: $smart r x | ES_rm_part_extract_parms: $smart r>"},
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
