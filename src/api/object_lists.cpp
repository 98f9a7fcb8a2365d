#include "api/guard.h"
#include "api/part.h"
#include "object/entity_details.h"
#include "object/iterator.h"

#include <algorithm>

namespace voran {
namespace {

// Faces and edges are listed by their body, what a component shows by the component.
constexpr std::uint32_t refused_types[] = {UG_TYPE_FACE, 11, UG_TYPE_EDGE, 71, 72, UINT32_MAX};

// Types that are answered from the objects of others.
struct mapped_type {
    std::uint32_t type;
    std::vector<int> listed;
    bool by_subtype;                     // only those whose subtype is the type that was asked for
};
const mapped_type mapped_types[] = {
    {UG_TYPE_CURVE, {UG_TYPE_LINE, UG_TYPE_ARC, UG_TYPE_CONIC, UG_TYPE_BCURVE}, false},
    {UG_TYPE_SOLID_BODY, {UG_TYPE_BODY}, true},
    {UG_TYPE_SHEET_BODY, {UG_TYPE_BODY}, true},
    {703, {UG_TYPE_BODY}, true},
    {704, {UG_TYPE_BODY}, true},
    {UG_TYPE_MODELING_VIEW, {UG_TYPE_VIEW}, true},
    {UG_TYPE_DRAFTING_VIEW, {UG_TYPE_VIEW}, true},
};

}  // namespace

VORAN_ERROR ug_part::GetObjects(std::uint32_t type, UG_ITERATOR** list) {
    return guarded([&] {
        ug_iterator* found = keep(std::make_unique<ug_iterator>());
        *list = found;
        throw_error(ensure_ready());
        if (std::ranges::find(refused_types, type) != std::end(refused_types)) throw VORAN_INVALID_PARAMETER;
        list_objects(type, *found);
    });
}

void ug_part::list_objects(std::uint32_t type, ug_iterator& list) {
    const auto* mapped = std::ranges::find(mapped_types, type, &mapped_type::type);
    const mapped_type rule = mapped == std::end(mapped_types) ? mapped_type{type, {static_cast<int>(type)}, false} : *mapped;
    std::scoped_lock hold(lock);
    for (int listed : rule.listed) {
        for (ug_entity* object : objects_of_type(listed)) {
            auto* details = dynamic_cast<ug_entity_details*>(object);
            if (!details || !details->displayable) continue;
            if (!rule.by_subtype || details->subtype == static_cast<int>(type)) list.append(object);
        }
    }
}

}  // namespace voran
