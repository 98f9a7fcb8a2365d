/*
 * Reads points from the part, and gives hosts their coordinates and the two lists of a point set.
 */
#include "geometry/points.h"

#include "geometry/geometry_blocks.h"
#include "part/part.h"

namespace voran {

void ug_point::read(record& in) {
    in.read<"$model_object 3d'position'">(position);
    read_definition<"$point_definition'made from' 35+:(h b)">(in, made_from);
}

void point_answers::GetCoordinates(double point[3]) { give(object_, object_.position, point); }

std::int32_t ug_point_set::count(UG_ITERATOR& list) const { return part_.when_active(list.GetCount()); }

// Hosts rely on a negative index being no error.
VORAN_ERROR ug_point_set::item(UG_ITERATOR& list, std::int32_t index, UG_ENTITY*& item) const {
    item = part_.when_active(list.GetItem(index));
    // Only the upper end is tested: in a list of 3, index 2 and -1 give VORAN_OK, 3 doesn't. In an
    // empty list 0 is already too high.
    return part_.when_active(index < list.GetCount() ? VORAN_OK : VORAN_INVALID_PARAMETER, VORAN_DOCUMENT_NOT_ACTIVE);
}

}  // namespace voran

UG_POINT* UG_POINT::cast(UG_ENTITY* entity) { return voran::cast_active<UG_POINT>(entity); }
