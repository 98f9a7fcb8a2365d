#include "part/model_objects.h"

#include "part/part_blocks.h"
#include "voran/type.h"

namespace voran {

void ug_scalar::read(record& in) {
    in.read<"$model_object -29:d'value' $measured 20-29:r 21+:s 30+:(d'value' r) i", part_blocks>(value);
}
void ug_sketch::read(record& in) {
    in.read<
        "$model_object d <SKETCH_new_extract_parms: $smart 31:b 2r> 31+:([r] b r i) i -25:i 24+:(2b b'keeps members' b) "
        "28+:2b 31+:b 33+:(b'curve flag' b)">(keeps_members, curve_flag);
}
void ug_collector::read(record& in) {
    in.read<
        "H S D [<25+:([r] r) 24+:2b 25+:b [r]'members' $choice; SC_FACE SC_EDGE: | SC_CURVE: b | SC_BODY: 31+:b>]'rules' "
        "-25:(i 24+:2b 25+:b) 26+:(2[r] 30+:2[<InterpartEntity: 2r>] "
        "33+:[<SCLaminarEdgeFilter SCSleepyEntityFilter: 35+:$versioning>] i 6b 29+:b 30+:b 34+:b 35+:b)",
        part_blocks>(rules);
}
void ug_sc_section::read(record& in) {
    in.read<
        "H S D 3d 29+:2d 25+:[r] [<SC_loop: [<SC_loop_member: r'object' b 23+:b>]'members' 2b>]'loops' -24:[r] "
        "25+:2[r] 30+:([r] [<SI::InterpartEntity: 2r>]) 35+:$versioning i 31+:3i 32+:i "
        "24:2b 25-27:6b 28:7b 29:10b 30:11b 31+:9b">(loops);
}

void ug_rm_part::read(record& in) {
    in.read<
        "2h -30:256r 26-27:2r 31+:[r] "
        "[<RM_creation_display_data: i'colour' i'font' i'width' -27:(h'subtype' h'type') 28+:(h'type' h'subtype') "
        "b'body kind'>]'settings' "
        "-25:2r 28+:2r 30+:r 31+:[i] 34+:s 26+:O 2b 20+:b 21+:b 32+:4b">(settings);
}

// A colour or a font that doesn't exist counts as none. Newer releases have more widths than can be known, so all of them count.
ug_rm_part::setting ug_rm_part::setting_for(std::int32_t type) const {
    constexpr std::int32_t sheet_body = 1002, sheet = 2, last_colour = 216, last_font = 7;
    setting found;
    auto take = [&](std::int32_t wanted, std::int32_t body_kind) {
        auto counts = [&](std::int32_t value, std::int32_t last) {
            return wanted == 0 ? value != -1 : value >= 1 && value <= last;
        };
        for (const setting& s : settings) {
            if (s.type != wanted || s.subtype != -1 || (s.body_kind == sheet) != (body_kind == sheet)) continue;
            if (found.colour == unset && counts(s.colour, last_colour)) found.colour = s.colour;
            if (found.font == unset && counts(s.font, last_font)) found.font = s.font;
            if (found.width == unset && s.width != -1) found.width = s.width;
        }
    };
    take(type == sheet_body ? UG_TYPE_BODY : type, type == sheet_body ? sheet : 0);
    take(0, 0);
    return found;
}

}  // namespace voran
