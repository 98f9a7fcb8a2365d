/*
 * Declares a sheet as both a stored entity and the drawing that hosts see, with its views in the
 * order of their records.
 */
#pragma once

#include "drawing/pictures.h"
#include "drawing/views.h"
#include "voran/drawings.h"

namespace voran {

struct ug_drawing final : ug_entity_details, UG_DRAWING {
    struct placed_view {
        std::array<double, 2> place{};  // of the view's anchor, on paper
        ref view;
    };
    std::vector<placed_view> views;

    void read(record& in) override;
    void take_record(record& in, std::string_view kind) override;

    const char* GetName() override { return ug_entity_details::GetName(); }
    std::int32_t GetViewCount() override;
    UG_DRAFTING_VIEW* GetView(std::int32_t index) override;
    VORAN_ERROR WritePreviewFile(const wchar_t* path) override;
    VORAN_ERROR GetPreviewBuffer(std::uint32_t& size, std::uint8_t*& buffer) override;

private:
    std::vector<ug_view*> found_views() const;
    // The result only refers to `name`, so it must be used before the name changes or goes away. A
    // sheet "A" gives the parts "drawings/", "A" and "/preview".
    picture_place picture() const { return {"drawings/", name, "/preview"}; }
};

}  // namespace voran
