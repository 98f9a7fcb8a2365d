#include "geometry/geometry.h"

#include "part/model_objects.h"
#include "part/part.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {
namespace {

// Parts keep objects that they don't show, such as the curves that a feature has used up.
struct hidden_statuses {
    int type;
    std::array<std::uint16_t, 9> statuses;
};
constexpr hidden_statuses hidden[] = {
    {UG_TYPE_POINT, {0, 2, 6, 66, 130, 258, 262, 16386, 16390}},
    {UG_TYPE_LINE, {0, 2, 6, 130, 134, 258, 262}},
    {UG_TYPE_ARC, {0, 2, 6, 130, 134, 258, 262, 8194, 8195}},
    {UG_TYPE_CONIC, {0, 2, 6, 130, 258}},
    {UG_TYPE_BCURVE, {0, 2, 6, 130, 134, 258, 262}},
    {UG_TYPE_CSYS, {0, 2, 6, 130, 134, 258, 262}},
    {UG_TYPE_PLANE, {0, 2, 6, 130, 258}},
    {UG_TYPE_DATUM_AXIS, {0, 2, 6, 130, 258}},
    {UG_TYPE_DATUM_PLANE, {0, 2, 6, 130, 258}},
};

bool is_hidden(int type, std::uint16_t status) {
    auto row = std::ranges::find(hidden, type, &hidden_statuses::type);
    return row != std::end(hidden) && std::ranges::find(row->statuses, status) != row->statuses.end();
}

}  // namespace

void ug_geometry::take_display(int new_colour, int new_layer, int display_word) {
    ug_entity_details::take_display(new_colour, new_layer, display_word);
    displayable = layer >= 1 && layer <= 256 && !is_hidden(type, status);
}

// Datum axes have the default colour of datum planes.
bool ug_geometry::IsColorOverridden() {
    int default_type = type == UG_TYPE_DATUM_AXIS ? UG_TYPE_DATUM_PLANE : type;
    const auto* defaults = part->last_object<ug_rm_part>({"RM_part"});
    return when_active(defaults && defaults->setting_for(default_type).colour != colour);
}

void give(const ug_entity& owner, const vec3& values, double* to) {
    if (to && owner.check_document_active() == VORAN_OK) std::ranges::copy(values, to);
}

UG_MATRIX* orientation(const ug_entity& owner, ref matrix) {
    static ug_matrix without_axes;
    ug_matrix* linked = owner.link<ug_matrix>(matrix);
    return owner.when_active<UG_MATRIX*>(linked ? linked : &without_axes);
}

}  // namespace voran
