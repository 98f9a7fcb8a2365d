/*
 * Instantiates the steps for material_blocks that the header declares extern.
 */
#include "material/material_blocks.h"

#include "object/compiled_blocks.h"

template struct voran::block_steps<voran::material_blocks>;
