#include "annotation/tolerance_frame.h"

#include "object/object_class.h"

namespace voran {

// A number is stored with its decimals, and shown as such.
void ug_annot_value::read(record& in) {
    struct {
        class_name kind;
        double value = 0;
        std::int32_t decimals = 0;
        std::string text;
    } shown;
    in.read<"2h r'expression' 26+:<Annot::Double: d'value' i'decimals' | Annot::String: s'text'>'shown'">(expression, shown);
    text = shown.text;
}

void ug_annot_fcf_indicator::read(record& in) {
    kind = known_subtype(in);
    in.read<"2h r'datum' b'code' b">(datum, code);
}

}  // namespace voran
