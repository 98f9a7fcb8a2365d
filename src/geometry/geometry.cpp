#include "geometry/geometry.h"

#include "object/guard.h"
#include "part/part.h"
#include "part/part_properties.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {

// Stands for a missing one. Made when no host waits for it, as there may be no memory left later.
static ug_matrix& without_axes = *new ug_matrix;

// Parts keep objects that are no longer there, such as the curves that a feature has used up.
void ug_geometry::take_display(int new_colour, int new_layer, int display_word) {
    constexpr std::uint16_t alive = 3;
    ug_entity_details::take_display(new_colour, new_layer, display_word);
    displayable = layer >= 1 && layer <= 256 && (status & alive) == alive;
}

// Datum axes have the default colour of datum planes.
bool ug_geometry::IsColorOverridden() {
    int default_type = type == UG_TYPE_DATUM_AXIS ? UG_TYPE_DATUM_PLANE : type;
    return when_active(part->properties() && part->properties()->has_other_colour(default_type, colour));
}

void give(const ug_entity& owner, const vec3& values, double* to) {
    if (to && owner.check_document_active() == VORAN_OK) std::ranges::copy(values, to);
}

UG_MATRIX* orientation(const ug_entity& owner, ref matrix) {
    ug_matrix* linked = owner.link<ug_matrix>(matrix);
    return owner.when_active<UG_MATRIX*>(linked ? linked : &without_axes);
}

making_feature feature_of(const ug_geometry& object) {
    return guarded_answer(
        [&] {
            throw_error(object.check_document_active());
            std::scoped_lock hold(object.part->lock);  // they may be read again meanwhile
            object.part->load_family(family::features);
            return object.feature;
        },
        {.id = 0});
}

}  // namespace voran
