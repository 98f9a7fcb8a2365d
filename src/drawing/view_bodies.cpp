/*
 * Deals with bodies that a view shows in place of others. Such bodies are hidden from the part by
 * hide_bodies_of_views, while host_views pairs them with their originals in one table for each
 * view. Both start from the same choice of views, made by views_with_bodies.
 */
#include "drawing/view_bodies.h"

#include "assembly/component.h"
#include "assembly/entity_occurrence.h"
#include "drawing/views.h"
#include "geometry/topology.h"
#include "object/host_memory.h"

namespace voran {
namespace {

// Entry i of one list belongs to entry i of the other, so views whose lists differ in length are
// left out.
std::vector<ug_view*> views_with_bodies(ug_part& part) {
    std::vector<ug_view*> found = part.read_objects<ug_view>({"VIEW_base"});
    std::erase_if(found,
                  [](const ug_view* view) { return view->bodies.empty() || view->bodies.size() != view->originals.size(); });
    return found;
}

// An original in a component is named by what the assembly says about it there.
std::optional<UG_VIEW_BODY> host_body(const ug_view& view, ref shown, ref original) {
    constexpr std::uint16_t shown_status = 3;
    auto* body = view.link<ug_entity_details>(shown);
    if (!body || body->status != shown_status) return {};
    const auto* occurrence = view.target<ug_entity_occurrence>(original);
    // Without an occurrence the original lies in this part, and its path is empty.
    if (!occurrence) {
        ug_entity* own = view.link<ug_entity>(original);
        return own ? std::optional(UG_VIEW_BODY{body, own, 0, nullptr}) : std::nullopt;
    }
    auto* placed = dynamic_cast<ug_solid*>(occurrence->find_original());
    if (!placed) return {};
    std::vector<std::uint32_t> path = occurrence->link<ug_component>(occurrence->component)->path();
    return UG_VIEW_BODY{body, placed, static_cast<std::uint32_t>(path.size()), host_copy(std::span(path))};
}

}  // namespace

void hide_bodies_of_views(ug_part& part) {
    auto hide = [](ug_solid* body) {
        if (body) body->displayable = false, body->is_for_one_view = true;
    };
    for (const ug_view* view : views_with_bodies(part))
        for (ref shown : view->bodies) hide(view->link<ug_solid>(shown));
    // Bodies may also name their view themselves; those of views that do not show the model are
    // hidden here.
    for (ug_entity* object : part.objects_of_type(UG_TYPE_BODY)) {
        auto* body = dynamic_cast<ug_solid*>(object);
        const auto* view = body->link<ug_view>(body->view);
        if (view && !view->shows_model()) hide(body);
    }
}

std::vector<UG_VIEW_BODIES> host_views(ug_part& part) {
    std::vector<UG_VIEW_BODIES> found;
    for (ug_view* view : views_with_bodies(part)) {
        std::vector<UG_VIEW_BODY> bodies;
        for (std::size_t i = 0; i < view->bodies.size(); i++)
            if (auto body = host_body(*view, view->bodies[i], view->originals[i])) bodies.push_back(*body);
        // A view stays in the table even when none of its pairs could be given, with a count of 0.
        found.push_back({view->IsWorkView() != 0, static_cast<std::uint32_t>(bodies.size()), host_copy(std::span(bodies))});
    }
    return found;
}

}  // namespace voran
