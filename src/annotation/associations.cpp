/*
 * Reads the associations whose layouts use shared blocks, which their header doesn't include.
 */
#include "annotation/associations.h"

#include "annotation/annotation_blocks.h"

namespace voran {

// Fills view and object in the order of the struct; the byte between them, up to version 27, is
// dropped.
void ug_ann_point_assoc::read(record& in) { in.read<"$tied'tied'", annotation_blocks>(tied); }
void ug_ann_point_pos::read(record& in) { in.read<"$associativity r'point'", annotation_blocks>(object); }
void ug_ann_pos_assoc::read(record& in) { in.read<"$associativity r'view' 3d'position'", annotation_blocks>(view, position); }
void ug_leader_associativity::read(record& in) { in.read<"$associativity r'leader reference'", annotation_blocks>(reference); }

}  // namespace voran
