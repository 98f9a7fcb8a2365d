#pragma once

#include "geometry/points.h"

namespace voran {

// The sets of points that features made, in the order of the file.
const std::vector<std::unique_ptr<ug_point_set>>& point_sets_of(ug_part& part);

}  // namespace voran
