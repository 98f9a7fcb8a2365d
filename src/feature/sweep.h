#pragma once

#include "feature/shape_objects.h"

namespace voran {

// What the designer picked as the outline or the guide of a sweep: curves, edges and faces.
UG_ITERATOR* section_of(const ug_feature_record& feature, const std::vector<ref>& picked);

UG_FEAT_SECTION_SOURCE source_of(const ug_feature_record& feature, ref picked);

}  // namespace voran
