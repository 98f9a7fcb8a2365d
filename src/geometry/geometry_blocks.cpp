/*
 * Instantiates the steps for geometry_blocks, which the header declares as extern.
 */
#include "geometry/geometry_blocks.h"

#include "object/compiled_blocks.h"

template struct voran::block_steps<voran::geometry_blocks>;
