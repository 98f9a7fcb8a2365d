#include "dimension/gdt_instance.h"

#include "annotation/annotation_blocks.h"

namespace voran {

void ug_tol_instance::read(record& in) {
    in.read<"$shown'shown' h [r]'dimensions and frames'", annotation_blocks>(common.shown, shown_by);
}

void ug_tol_ident_instance::read(record& in) {
    in.read<"$shown'shown' 2h 33+:d r'annotation' r'datum' i'label value'", annotation_blocks>(common.shown, annotation, datum,
                                                                                               label_value);
}

void ug_tol_datum_target_inst::read(record& in) { in.read<"$shown'shown' 2h r 2d 2r 2h", annotation_blocks>(common.shown); }

}  // namespace voran
