/*
 * Reads small model objects from their records by layout strings, where quoted names mark values
 * for the structs and version ranges choose between layouts. The settings for new objects can then
 * be merged by type, with type 0 filling the gaps of the others.
 */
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
    // Up to 27 the subtype stands before the type, from 28 on behind it, so the two ranges must
    // keep their different orders.
    in.read<
        "2h -30:256r 26-27:2r 31+:[r] "
        "[<RM_creation_display_data: i'colour' i'font' i'width' -27:(h'subtype' h'type') 28+:(h'type' h'subtype') "
        "b'body kind'>]'settings' "
        "-25:2r 28+:2r 30+:r 31+:[i] 34+:s 26+:O 2b 20+:b 21+:b 32+:4b">(settings);
}

// A colour or a font that doesn't exist counts as none. Newer releases have more widths than can be known, so all of them count.
std::map<std::int32_t, ug_rm_part::setting> ug_rm_part::settings_by_type() const {
    constexpr std::int32_t sheet_body = 1002, sheet = 2, last_colour = 216, last_font = 7;
    std::map<std::int32_t, setting> found;
    for (const setting& s : settings) {
        const bool is_sheet = s.body_kind == sheet;
        // Makes an entry even when the setting is skipped below, so that its type still gets the
        // values that hold for all.
        setting& known = found[is_sheet ? sheet_body : s.type];
        // Only settings without a subtype count, and for sheets only those of bodies. Another
        // setting with type 1002 is skipped, as that key belongs to sheet bodies.
        if (s.subtype != -1 || (is_sheet ? s.type != UG_TYPE_BODY : s.type == sheet_body)) continue;
        auto take = [&](std::int32_t& to, std::int32_t value, std::int32_t last) {
            // The first valid value stays. Colour 217 is refused for a single type but taken for
            // type 0, where only -1 means none.
            if (to == unset && (s.type == 0 ? value != -1 : value >= 1 && value <= last)) to = value;
        };
        take(known.colour, s.colour, last_colour);
        take(known.font, s.font, last_font);
        if (known.width == unset && s.width != -1) known.width = s.width;
    }
    if (auto for_all = found.find(0); for_all != found.end()) {
        // What neither a type nor type 0 sets remains unset.
        for (auto& [type, known] : found)
            for (auto value : {&setting::colour, &setting::font, &setting::width})
                if (known.*value == unset) known.*value = for_all->second.*value;
    }
    return found;
}

}  // namespace voran
