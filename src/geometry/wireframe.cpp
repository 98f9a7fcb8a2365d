#include "geometry/wireframe.h"

#include "api/part.h"
#include "object/iterator.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {

void ug_constraint_system::take_links(record&, std::uint32_t code, const std::vector<ref>& links) {
    if (code == linked_sketch) sketch = links[0];
}

void ug_wireframe::take_display(int new_colour, int new_layer, int display_word) {
    ug_geometry::take_display(new_colour, new_layer, display_word);
    constexpr std::uint8_t solid[] = {0, 1, 2, 16};
    has_solid_font = std::ranges::find(solid, static_cast<std::uint8_t>(display_word)) != std::end(solid);
}

void ug_wireframe::take_links(record&, std::uint32_t code, const std::vector<ref>& links) {
    if (code == constraints_of_curve || code == constraints_of_axis) constraint_system = links[0];
    if (code == hidden_in_views) return;
    for (ref to : links) {
        ug_entity* object = link<ug_entity>(to);
        if (object && object->type == UG_TYPE_VIEW) views.push_back(to);
    }
}

void ug_wireframe::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    if (code == sketch_flags) has_curve_mode = values[0] & 2;
}

std::uint16_t ug_wireframe::GetViewDisplayFlag() {
    auto shows_model = [&](ref to) {
        auto* view = link<ug_entity_details>(to);
        return view && (view->subtype == 7 || view->subtype == UG_TYPE_MODELING_VIEW);
    };
    return when_active(!has_solid_font && !views.empty() && std::ranges::none_of(views, shows_model));
}

VORAN_ERROR ug_wireframe::GetViews(UG_ITERATOR*& list) {
    list = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        auto found = std::make_unique<ug_iterator>();
        for (ref to : views) {
            auto* view = link<ug_entity_details>(to);
            if (view && view->subtype != 10 && view->subtype != 11) found->append(view);
        }
        if (found->GetCount() == 0) throw VORAN_ENTITY_NOT_APPLICABLE;
        list = part->keep(std::move(found));
    });
}

bool ug_wireframe::IsSketchCurve() { return when_active(link<ug_constraint_system>(constraint_system) != nullptr); }
std::uint8_t ug_wireframe::GetCurveModeFlag() { return when_active(has_curve_mode); }

}  // namespace voran
