#pragma once

#include "object/layout.h"

namespace voran {

// What records of views, sections and tables have in common.
inline constexpr layout_block drawing_blocks[] = {
    // --- how a view of the model is shaded
    {"shading", "<VIEW_lw_shading_data: 8d s 30+:<VIEW_background_3D_dome: 5d s 2b 34+:b> 5i 17+:b>"},
    {"sketch",
     "<VIEW_lw_sketch_render: <VIEW_lw_render_cartoon: d x> <VIEW_lw_render_colorwash: 3d x> <VIEW_lw_render_pencilshade: "
     "2d x> b <VIEW_lw_render_handdrawn: 4d x> <VIEW_lw_render_inkprint: d x> <VIEW_lw_render_lands: d 2x> "
     "<VIEW_lw_render_roughpencil: 4d x> <VIEW_lw_render_stipple: d x> b i>"},
    {"environment",
     "<VIEW_environment_showroom: 13d s [<VIEW_env_cube_wall_info: 20d 3i>] 32+:2x i x i b 26+:b> <VIEW_shadow_data: d 2i> "
     "<VIEW_lw_ibl_data: 7d 29+:3d s 5i 29+:(i 3b) b>"},

    // The section of views before NX 5. The frame is three rows, the third is the normal.
    {"sectioning", "<VIEW_dynamic_sectioning: 3d'origin' 20+:4d'sides' 2d'depths' 9d'frame' 20+:[d]'values' i'colour' 5b>"},
    // What the sections of newer views have in common
    {"section", "h i'colour' i x b'has colour' 26+:b 6b i"},

    // The border of a view on a sheet
    {"bounds", "d [h 3r -28:b 28:b 29+:h b]"},
    {"section_line",
     "H S D h 27d 28+:3d 29+:h 28:[r]'label' [r]'lines' -27:[r]'label' 29+:[r]'label' 28+:2r r'view' r'direction' 3r -27:(2r 4b) "
     "28+:h 34+:4r 28+:(h 6b) 34+:2b"},
};

extern template struct block_steps<drawing_blocks>;

}  // namespace voran
