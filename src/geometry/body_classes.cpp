#include "geometry/body.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"SOLID_body Solid::Body", UG_TYPE_BODY, make<ug_solid>},
    {"SOLID_face Solid::Face", UG_TYPE_FACE, make<ug_face>},
    {"SOLID_edge Solid::Edge", UG_TYPE_EDGE, make<ug_edge>},
};

}  // namespace

const std::span<const object_class> body_classes = rows;

}  // namespace voran
