/*
 * Holds the one instantiation of the steps for part_blocks that the header declares extern.
 */
#include "part/part_blocks.h"

#include "object/compiled_blocks.h"

template struct voran::block_steps<voran::part_blocks>;
