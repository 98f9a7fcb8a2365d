#include "annotation/drawn_object.h"
#include "drawing/views.h"

#include <algorithm>

// What annotations and dimensions know about the views in which they stand.
namespace voran {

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
