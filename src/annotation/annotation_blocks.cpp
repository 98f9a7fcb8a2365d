/*
 * Holds the one instantiation of the block steps that the header declares extern.
 */
#include "annotation/annotation_blocks.h"

#include "object/compiled_blocks.h"

template struct voran::block_steps<voran::annotation_blocks>;
