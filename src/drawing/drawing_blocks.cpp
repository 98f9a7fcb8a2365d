#include "drawing/drawing_blocks.h"

#include "object/compiled_blocks.h"

template struct voran::block_steps<voran::drawing_blocks>;
