/*
 * Reads the instances that show tolerances: first the part common to drawn objects, then their own
 * fields, of which a datum target keeps none.
 */
#include "dimension/gdt_instance.h"

namespace voran {

void ug_tol_instance::read(record& in) {
    read_shown(in);
    in.read<"h [r]'dimensions and frames'">(shown_by);
}

void ug_tol_ident_instance::read(record& in) {
    read_shown(in);
    in.read<"2h 33+:d r'annotation' r'datum' i'label value'">(annotation, datum, label_value);
}

void ug_tol_datum_target_inst::read(record& in) {
    read_shown(in);
    in.read<"2h r 2d 2r 2h">();
}

}  // namespace voran
