#include "annotation/associations.h"
#include "annotation/drawn_object.h"
#include "drawing/sheets.h"

#include <algorithm>
#include <unordered_map>

// What annotations and dimensions know about the views in which they stand.
namespace voran {
namespace {

using view_places = std::unordered_map<const ug_view*, std::array<double, 2>>;

std::unique_ptr<view_places> find_places(ug_part& part) {
    auto places = std::make_unique<view_places>();
    for (const ug_drawing* sheet : part.read_objects<ug_drawing>({"DWG", "Drawing::DraftingDrawingSheet"}))
        for (const auto& [place, to] : sheet->views)
            if (const auto* view = sheet->link<ug_view>(to)) places->emplace(view, place);
    return places;
}

}  // namespace

vec3 ug_view::shown(const vec3& point) const {
    if (shows_sheet()) return {point[0], point[1], 0};
    const auto& places = part->known<view_places>([&] { return find_places(*part); });
    auto placed = places.find(this);
    if (scale == 0 || placed == places.end()) return point;
    const auto [x, y, z] = axes();
    const vec3 way = {point[0] - anchor[0], point[1] - anchor[1], point[2] - anchor[2]};
    return {placed->second[0] + scale * dot(x, way), placed->second[1] + scale * dot(y, way), 0};
}

vec3 ug_ann_point_assoc::shown(const vec3& point) const {
    const auto* view = link<ug_view>(tied.view);
    return view ? view->shown(point) : point;
}

void ug_drawn_object::take_view(ref object) {
    if (link<ug_view>(object)) views.push_back(object);
}

bool ug_drawn_object::is_on_sheet() const {
    return std::ranges::any_of(views, [&](ref view) { return link<ug_view>(view)->shows_sheet(); });
}

std::uint16_t ug_drawn_object::GetViewDisplayFlag() {
    constexpr std::uint8_t plain[] = {0, 1, 2, 16};
    if (!when_active(std::ranges::find(plain, display_flags) == std::end(plain))) return 0;
    return !views.empty() && std::ranges::none_of(views, [&](ref view) { return link<ug_view>(view)->shows_model(); });
}

}  // namespace voran
