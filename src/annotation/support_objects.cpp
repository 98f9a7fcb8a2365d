#include "annotation/support_objects.h"

#include "annotation/annotation_blocks.h"

namespace voran {

void ug_annot_text_data::read(record& in) {
    in.read<"33+:d f'character size' f f'angle' $lettering'lettering' h'font' h'colour' h'width'", annotation_blocks>(
        size, angle, lettering, font, colour, width);
}

void ug_note_app_text::read(record& in) {
    in.read<"$shown'shown' [h b i h r'text']'texts' h", annotation_blocks>(common.shown, appended);
}

}  // namespace voran
