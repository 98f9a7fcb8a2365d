#include "geometry/body.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"SOLID_face Solid::Face", UG_TYPE_FACE, family::model, make<ug_face>},
    {"SOLID_edge Solid::Edge", UG_TYPE_EDGE, family::model, make<ug_edge>},
    {"SOLID_body Solid::Body", UG_TYPE_BODY, family::model, make<ug_solid>},
};

}  // namespace

const std::span<const object_class> body_classes = rows;

}  // namespace voran
