/*
 * Joins each stored geometry type with the class that answers for it, and lists faces, edges and
 * bodies as object classes.
 */
#include "geometry/body.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

template <class Stored, class Answers> struct answering final : Stored, Answers {
    // Stored is the first base, so it is complete when Answers binds to it.
    answering() : Answers(static_cast<Stored&>(*this)) {}
};

constexpr object_class rows[] = {
    {"SOLID_face Solid::Face", UG_TYPE_FACE, family::model, make<answering<ug_face, face_answers>>},
    {"SOLID_edge Solid::Edge", UG_TYPE_EDGE, family::model, make<answering<ug_edge, edge_answers>>},
    {"SOLID_body Solid::Body", UG_TYPE_BODY, family::model, make<answering<ug_solid, body_answers>>},
};

}  // namespace

extern const std::span<const object_class> body_classes = rows;

}  // namespace voran
