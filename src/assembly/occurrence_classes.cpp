#include "assembly/entity_occurrence.h"
#include "assembly/occurrence_views.h"
#include "assembly/promotion.h"
#include "object/object_class.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"OCC_entity_occurrence", -1, family::assembly, make<ug_entity_occurrence>},
    {"OCC_promotion OCC_flex_promotion", UG_TYPE_PROMOTION, family::assembly, make<ug_promotion>},
    {"VIEW_base", UG_TYPE_VIEW, family::model, make<ug_view>, "of drawings' views only the common record is read"},
};

}  // namespace

const std::span<const object_class> occurrence_classes = rows;

}  // namespace voran
