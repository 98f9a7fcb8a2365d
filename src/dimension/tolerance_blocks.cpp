#include "dimension/tolerance_blocks.h"

#include "object/compiled_blocks.h"

template struct voran::block_steps<voran::tolerance_blocks>;
