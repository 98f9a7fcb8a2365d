#include "geometry/conics.h"
#include "geometry/curves.h"
#include "geometry/datums.h"
#include "geometry/points.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"LINE WireFrame::Line", UG_TYPE_LINE, make<ug_line>},
    {"ARC", UG_TYPE_ARC, make<ug_arc>},
    {"ELLIPSE", UG_TYPE_CONIC, make<ug_ellipse>},
    {"PARABOLA", UG_TYPE_CONIC, make<ug_parabola>},
    {"HYPERBOLA", UG_TYPE_CONIC, make<ug_hyperbola>},
    {"BCURVE", UG_TYPE_BCURVE, make<ug_bcurve>},
    {"POINT", UG_TYPE_POINT, make<ug_point>},
    {"PLANE", UG_TYPE_PLANE, make<ug_plane>},
    {"XFORM", -1, make<ug_xform>},
    {"CSYSTEM", UG_TYPE_CSYS, make<ug_csystem>},
    {"DAXIS", UG_TYPE_DATUM_AXIS, make<ug_daxis>},
    {"DPLANE", UG_TYPE_DATUM_PLANE, make<ug_dplane>},
    {"CS2_permanent_cs", 244, make<ug_constraint_system>},
};

}  // namespace

const std::span<const object_class> curve_classes = rows;

}  // namespace voran
