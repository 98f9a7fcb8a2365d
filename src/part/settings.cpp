#include "part/settings.h"

#include "part/part.h"
#include "part/part_blocks.h"

#include <algorithm>

namespace voran {

void ug_solid_parameter::read(record& in) {
    in.read<"H S">();
    reals.resize(3);
    integers.resize(2);
    in.read<
        "29+:2d 32+:(d'distance tolerance' d'angle tolerance' d'density') 34+:4d 32+:i'density unit' 29+:b 32+:b 34+:2b 35+:b">(
        reals[1], reals[2], reals[0], integers[1]);
}

void ug_part_attribute::take_record(record& in, std::string_view kind) {
    if (kind == "MASSPR" && !mass) mass = read_mass_properties(in);
    if (kind == "BBOXVL") in.linked<"BBOXVL">(box);
    ug_entity_details::take_record(in, kind);
}

void ug_display_root::read(record& in) {
    in.read<"H S">();
    if (std::max(in.version, part->saved_by().number) < 18) return;
    in.read<
        "-18:(@!19.0.0.15:10d @19.0.0.15:4d) 19-30:4d 29-30:d 31+:2d $face_analysis 34+:b <DISPLAY_view_expstat: b> "
        "$background'background'",
        part_blocks>(background);
    // What follows is not known of all releases.
    in.attempt([&] {
        in.read<
            "20+:<DISPLAY_random_color: 3i> 29+:$studio 31+:$faceting 32+:$ray_tracing 19-23:4i 24-25:i 26-28:h r'layout' "
            "-18:(3i 5h 2b) 19-23:(10h 7b) 24-25:(3i 8h 5b) 25:b 26+:4i 28+:5i 32+:h 36+:h 26+:9h -29:(26+:h 27+:h) 26+:6b "
            "30:2b 31:b 32+:4b 33+:2b 36+:b",
            part_blocks>(layout);
    });
}

// When the user put another view in the place of the work view, only the cache knows it.
ug_entity_details* ug_layout_base::view_in_use() const {
    ug_entity_details* found = view_of(*this, work_view);
    for (ref cache : caches)
        if (const auto* shown = link<ug_layout_cache>(cache)) found = view_of(*shown, shown->view);
    return found;
}

// In some old releases the display root does not tell, but the layout that was shown has caches.
const ug_layout_base* shown_layout(ug_part& part) {
    const auto* root = part.last_object<ug_display_root>({"DISPLAY_root"});
    const auto* shown = root ? root->link<ug_layout_base>(root->layout) : nullptr;
    if (shown) return shown;
    auto layouts = part.read_objects<ug_layout_base>({"LAYOUT_base", "LAYOUT_canned"});
    auto found = std::ranges::find_if(layouts, [](const ug_layout_base* layout) { return !layout->caches.empty(); });
    return found == layouts.end() ? nullptr : *found;
}

ug_entity_details* view_of(const ug_entity& owner, ref view) {
    auto* found = owner.link<ug_entity_details>(view);
    return found && found->type == UG_TYPE_VIEW ? found : nullptr;
}

}  // namespace voran
