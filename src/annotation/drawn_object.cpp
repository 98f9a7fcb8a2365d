#include "annotation/drawn_object.h"

#include "annotation/attached_objects.h"
#include "drawing/views.h"
#include "geometry/geometry.h"
#include "part/model_objects.h"
#include "part/part.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {
namespace {

// Since NX 8 the first two numbers stand at the end, or the last one in front.
template <std::size_t n> void restore_order(const record& in, std::array<std::int32_t, n>& codes) {
    if (in.version >= 29) std::rotate(codes.begin(), codes.begin() + 2, codes.end());
}

}  // namespace

void ug_drawn_object::take_links(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_entity_details::take_links(in, code, links);
    if (code == linked_matrix) matrix = links[0];
    if (code == excluded_views) return;
    for (ref to : links)
        if (link<ug_view>(to)) views.push_back(to);
}

void ug_drawn_object::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    constexpr std::uint32_t pens_of_annotation = 0x000949C0, pens_of_dimension = 0x00124A00;
    if (code != pens_of_annotation && code != pens_of_dimension) return;
    for (std::size_t i = 0; i + 3 <= values.size(); i += 3) pens.push_back({values[i], values[i + 1], values[i + 2]});
}

void ug_drawn_object::take_linked(record& in, std::string_view kind) {
    if (kind == "TXTBL") {
        drawn_text& text = texts.emplace_back();
        in.linked<"TXTBL">(text.values, text.component, text.codes);
        restore_order(in, text.codes);
    } else if (kind == "ARWBLK") {
        drawn_arrow& arrow = arrows.emplace_back();
        in.linked<"ARWBLK">(arrow.values, arrow.codes);
        restore_order(in, arrow.codes);
    } else if (kind == "LINEBK") {
        in.linked<"LINEBK">(lines.emplace_back());
    } else if (kind == "ARCBK") {
        drawn_arc& arc = arcs.emplace_back();
        in.linked<"ARCBK">(arc.circle, arc.component);
    } else if (kind == "ANASOC") {
        drawn_tie& tie = ties.emplace_back();
        in.linked<"ANASOC">(tie.object, tie.codes);
    } else if (kind == "PBFMDP") {
        std::int32_t mode = 0;
        in.linked<"PBFMDP">(text_factor, mode);
        if (leader_mode == 0) leader_mode = mode;
    } else {
        ug_entity_details::take_linked(in, kind);
    }
}

std::uint16_t ug_drawn_object::GetViewDisplayFlag() {
    constexpr std::uint8_t plain[] = {0, 1, 2, 16};
    if (!when_active(std::ranges::find(plain, display_flags) == std::end(plain))) return 0;
    return !views.empty() && std::ranges::none_of(views, [&](ref view) { return link<ug_view>(view)->shows_model(); });
}

bool ug_drawn_object::IsColorOverridden() {
    const auto* defaults = part->last_object<ug_rm_part>({"RM_part"});
    return when_active(defaults && defaults->setting_for(type).colour != colour);
}

std::vector<attached_object> ug_drawn_object::concerned(std::vector<const ug_drawn_object*>&) const { return {}; }

bool ug_drawn_object::is_on_sheet() const {
    return std::ranges::any_of(views, [&](ref view) { return link<ug_view>(view)->shows_sheet(); });
}

}  // namespace voran
