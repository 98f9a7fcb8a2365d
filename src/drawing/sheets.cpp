/*
 * Collects the views placed on a sheet while its records are read, then answers hosts with those
 * that the part can link to. The preview comes from the place that picture() names.
 */
#include "drawing/sheets.h"

#include "drawing/pictures.h"

namespace voran {

void ug_drawing::read(record& in) { in.read<"H S D 28+:2r 29+:(s r) 30+:r 34+:r">(); }

// Each DRAWNG record adds one placed view; records of other kinds belong to the base class.
void ug_drawing::take_record(record& in, std::string_view kind) {
    if (kind != "DRAWNG") return ug_entity_details::take_record(in, kind);
    placed_view& placed = views.emplace_back();
    in.linked<"DRAWNG">(placed.place, placed.view);
}

// Views that cannot be linked are left out, so a host's index is not an index into `views`. If the
// second of three is lacking, the count is 2 and GetView(1) gives the third.
std::vector<ug_view*> ug_drawing::found_views() const {
    std::vector<ug_view*> found;
    for (const placed_view& placed : views)
        if (auto* view = link<ug_view>(placed.view)) found.push_back(view);
    return found;
}

std::int32_t ug_drawing::GetViewCount() {
    return guarded_answer([&] { return when_active(static_cast<std::int32_t>(found_views().size())); });
}

UG_DRAFTING_VIEW* ug_drawing::GetView(std::int32_t index) {
    UG_DRAFTING_VIEW* view = nullptr;
    guarded([&] {
        auto all = found_views();
        // The sign is tested before the cast; an index out of range gives null.
        if (index >= 0 && static_cast<std::size_t>(index) < all.size()) view = all[static_cast<std::size_t>(index)];
    });
    return when_active(view);
}

VORAN_ERROR ug_drawing::WritePreviewFile(const wchar_t* path) { return write_picture(*part, picture(), path); }
VORAN_ERROR ug_drawing::GetPreviewBuffer(std::uint32_t& size, std::uint8_t*& buffer) {
    return give_picture(*part, picture(), size, buffer);
}

}  // namespace voran

UG_DRAWING* UG_DRAWING::cast(UG_ENTITY* entity) { return voran::cast_active<UG_DRAWING>(entity); }
