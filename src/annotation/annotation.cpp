#include "annotation/annotation.h"

#include "object/object_class.h"

namespace voran {

void ug_annotation::read_common(record& in) {
    in.read<"$annotation'common' $hold'hold'", annotation_blocks>(common, hold);
    subtype = known_subtype(in);
}

void ug_annotation::take_linked(record& in, std::string_view kind) {
    if (kind == "PBNOT3") {
        std::int32_t anchor = 0;
        in.linked<"PBNOT3">(anchor);
        for (drawn_text& text : texts) text.anchor = anchor;
        return;
    }
    if (kind != "PBLBL" && kind != "PBIDS" && kind != "PBFPS") return ug_drawn_object::take_linked(in, kind);
    leader_settings& stored = settings.emplace();
    if (kind == "PBLBL") in.linked<"PBLBL">(stored.values, stored.codes);
    if (kind == "PBFPS") in.linked<"PBFPS">(stored.values, stored.codes);
    if (kind == "PBIDS") {
        std::array<double, 5> values;
        in.linked<"PBIDS">(values, stored.codes);
        std::copy(values.begin(), values.end(), stored.values.begin());
    }
    for (drawn_text& text : texts) text.anchor = stored.codes[0];
    if (kind == "PBFPS" && stored.codes[4] >= 3) leader_mode = stored.codes[4];
}

void ug_annotation::take_reals(record&, std::uint32_t code, const std::vector<double>& values) {
    constexpr std::uint32_t size_of_symbol = 0x0C0406A0;
    if (code == size_of_symbol) symbol_size = values[0];
}

void ug_centerline::read(record& in) {
    read_common(in);
    if (in.left() == 0) return;  // those of the releases before NX 7.5 have no values
    in.read<"[d]'values'">(values);
    if (subtype == pmi_bolt_circle) return in.read<"2b 3d'centre'">(centre);
    in.read<"28+:(b'option' b)">(option);
    if (subtype == line) in.read<"33+:r">();
    if (subtype == cylinder || subtype == pmi_cylinder) in.read<"r'curve' b">(curve);
}

void ug_centerline::take_linked(record& in, std::string_view kind) {
    if (kind == "PBCLN4") in.linked<"PBCLN4">(sizes, codes);
    else ug_annotation::take_linked(in, kind);
}

void ug_centerline::take_option(record& in, const optional_member& member, stored_values&& value) {
    if (member.member == "m_smartCenter" && !value.links.empty()) smart_centre = value.links[0];
    else ug_annotation::take_option(in, member, std::move(value));
}

void ug_user_symbol::read(record& in) {
    read_common(in);
    in.read<"d'first value' d'second value' 6d r'symbol' r 4b 31+:b h b">(first_value, second_value, symbol);
}

void ug_datum_target::read(record& in) {
    read_common(in);
    if (subtype == 2525 && in.version < 24) return;
    in.read<"$target'target'", annotation_blocks>(target);
    if (subtype == 2525) in.read<"26+:x">();
}

void ug_frame::read(record& in) {
    read_common(in);
    if (in.version < 26) return;
    in.read<"$textual $hold'hold' [r]'rows' 4$lines'texts' 32+:i b'characteristic'", annotation_blocks>(hold, rows, texts_around,
                                                                                                        characteristic);
}

}  // namespace voran
