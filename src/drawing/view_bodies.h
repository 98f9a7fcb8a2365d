#pragma once

#include "voran/part.h"

#include <vector>

namespace voran {

class ug_part;

// Since NX 5 a view may show bodies of its own in place of others. They are not listed among those of the part.
void hide_bodies_of_views(ug_part& part);
std::vector<UG_VIEW_BODIES> host_views(ug_part& part);

}  // namespace voran
