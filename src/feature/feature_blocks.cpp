/*
 * Instantiates the block steps once, matching the header's extern declaration.
 */
#include "feature/feature_blocks.h"

#include "object/compiled_blocks.h"

template struct voran::block_steps<voran::feature_blocks>;
