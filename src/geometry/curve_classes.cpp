/*
 * Lists the classes for frames, datums, points and curves with the type code, family and maker of
 * each. The rows stay private to this namespace and are reached through the span curve_classes.
 */
#include "geometry/conics.h"
#include "geometry/curves.h"
#include "geometry/datums.h"
#include "geometry/points.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

// ELLIPSE, PARABOLA and HYPERBOLA share UG_TYPE_CONIC, so only the name tells which maker applies.
constexpr object_class rows[] = {
    {"XFORM", -1, family::model, make<ug_xform>},
    {"CSYSTEM", UG_TYPE_CSYS, family::model, make<ug_csystem>},
    {"DAXIS", UG_TYPE_DATUM_AXIS, family::model, make<ug_daxis>},
    {"DPLANE", UG_TYPE_DATUM_PLANE, family::model, make<ug_dplane>},
    {"PLANE", UG_TYPE_PLANE, family::model, make<ug_plane>},
    {"POINT", UG_TYPE_POINT, family::model, make<ug_point>},
    {"LINE WireFrame::Line", UG_TYPE_LINE, family::model, make<ug_line>},
    {"BCURVE", UG_TYPE_BCURVE, family::model, make<ug_bcurve>},
    {"ARC", UG_TYPE_ARC, family::model, make<ug_arc>},
    {"ELLIPSE", UG_TYPE_CONIC, family::model, make<ug_ellipse>},
    {"PARABOLA", UG_TYPE_CONIC, family::model, make<ug_parabola>},
    {"HYPERBOLA", UG_TYPE_CONIC, family::model, make<ug_hyperbola>},
    {"CS2_permanent_cs", 244, family::model, make<ug_constraint_system>},
};

}  // namespace

// A const at namespace scope has internal linkage by default, hence the extern. The span copies
// nothing and points at the static rows.
extern const std::span<const object_class> curve_classes = rows;

}  // namespace voran
