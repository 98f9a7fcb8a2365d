/*
 * Handles bodies that exist for one view alone. Reading a modelling view fills its lists of such
 * bodies and their originals; hide_bodies_of_views takes the bodies out of the normal display, and
 * host_views gives the host each body together with its original.
 */
#include "assembly/occurrence_views.h"

#include "api/part_properties.h"
#include "assembly/component.h"
#include "assembly/entity_occurrence.h"
#include "geometry/body.h"
#include "object/host_memory.h"
#include "part/part.h"

namespace voran {
namespace {

std::vector<const ug_view*> views_with_bodies(ug_part& part) {
    std::vector<const ug_view*> found;
    // Bodies and originals belong together by their index. A view with lists of different lengths
    // is skipped, which lets host_views use one index for both.
    for (const ug_view* view : part.read_objects<ug_view>({"VIEW_base"}))
        if (!view->shown.bodies.empty() && view->shown.bodies.size() == view->shown.originals.size()) found.push_back(view);
    return found;
}

// An original in a component is named by what the assembly says about it there.
std::optional<UG_VIEW_BODY> host_body(const ug_view& view, ref shown, ref original) {
    constexpr std::uint16_t shown_status = 3;
    auto* body = view.link<ug_entity_details>(shown);
    if (!body || body->status != shown_status) return {};
    const auto* occurrence = view.target<ug_entity_occurrence>(original);
    if (!occurrence) {
        ug_entity* own = view.link<ug_entity>(original);
        // An original in the part itself has no path, hence the length 0 and null.
        return own ? std::optional(UG_VIEW_BODY{body, own, 0, nullptr}) : std::nullopt;
    }
    auto* placed = dynamic_cast<ug_solid*>(occurrence->find_original());
    if (!placed) return {};
    std::vector<std::uint32_t> path = occurrence->link<ug_component>(occurrence->component)->path();
    // The path is a local vector, so the host needs a copy that outlives this call.
    return UG_VIEW_BODY{body, placed, static_cast<std::uint32_t>(path.size()), host_copy(std::span(path))};
}

}  // namespace

void ug_view::read(record& in) {
    in.read<"$view">();
    // Both flags must be taken before the next line replaces the subtype that they test. Sheets
    // keep theirs.
    bool is_modelling_view = subtype == 7 || subtype == 17, is_sheet = subtype == 10 || subtype == 11;
    if (!is_sheet) subtype = is_modelling_view ? UG_TYPE_MODELING_VIEW : UG_TYPE_DRAFTING_VIEW;
    // Views from older versions keep empty lists, and views_with_bodies passes over them.
    if (is_modelling_view && in.version >= 25) in.read<"$settings $modelling'bodies'">(shown);
}

void hide_bodies_of_views(ug_part& part) {
    for (const ug_view* view : views_with_bodies(part))
        for (ref shown : view->shown.bodies)
            if (auto* body = view->link<ug_solid>(shown)) body->displayable = false, body->is_for_one_view = true;
}

std::vector<UG_VIEW_BODIES> host_views(ug_part& part) {
    std::vector<UG_VIEW_BODIES> found;
    const part_properties* properties = part.ready_properties();
    for (const ug_view* view : views_with_bodies(part)) {
        std::vector<UG_VIEW_BODY> bodies;
        for (std::size_t i = 0; i < view->shown.bodies.size(); i++)
            if (auto body = host_body(*view, view->shown.bodies[i], view->shown.originals[i])) bodies.push_back(*body);
        bool is_work_view = properties && properties->layout.work_view == view;
        found.push_back({is_work_view, static_cast<std::uint32_t>(bodies.size()), host_copy(std::span(bodies))});
    }
    return found;
}

}  // namespace voran
