/*
 * Finds the row that describes a feature type, from the type name stored in a record or, when
 * there is none, from the class of its parameters. Two constant tables hold the rows. The first
 * call of find_feature_type turns each into a hash map that points back into its table, and later
 * calls only look up. Two further rows stand for what is not in the tables and for records that
 * have neither name nor class.
 */
#include "feature/feature_types.h"

#include "reader/text.h"

#include <span>
#include <unordered_map>

namespace voran {
namespace {

// A row may serve several stored names: TAPER and DRAFT both give 1008. A kind that is left out is
// -1, and an empty shown name means that the stored one is shown. One code may also stand in both
// tables, as 1033 does for booleans, so a change of a code has to be made in each.
constexpr feature_type types[] = {
    {"DELETE", no_feature},
    {"SKETCH", sketch_feature},

    {"BLOCK", 1000},
    {"CYLINDER", 1001},
    {"SPHERE", 1002},
    {"CONE", 1003},
    {"SWP104|EXTRUDE", sweep_feature},
    {"CHAMFER", 1005},
    {"BLEND", 1006},
    {"FACE_BLEND", 1007},
    {"TAPER|DRAFT", 1008},
    {"THICKEN_SHEET", 1009},
    {"HOLLOW|SHELL", 1011},
    {"RECT_PAD", 1012},
    {"RECT_POCKET", 1014},
    {"CYL_POCKET", 1015},
    {"SIMPLE HOLE", simple_hole, 0},
    {"CBORE_HOLE", cbore_hole, 0},
    {"CSUNK_HOLE", csunk_hole, 0},
    {"TAPER_HOLE", taper_hole, 0},
    {"HOLE PACKAGE|LINKED HOLE PACKAGE", hole_package, 1},
    {"BOSS", 1020},
    {"RECT_SLOT", 1023},
    {"U_SLOT", 1024},
    {"T_SLOT", 1025},
    {"BALL_END_SLOT", 1026},
    {"DOVE_TAIL_SLOT", 1027},
    {"RECT_GROOVE", 1028},
    {"BALL_END_GROOVE", 1029},
    {"U_GROOVE", 1030},
    {"THREADS", 1031},
    {"SYMBOLIC_THREAD", 1032},
    {"META|UNITE|SUBTRACT|INTERSECT", 1033, -1, "BOOLEAN"},
    {"OFFSET", 1034},
    {"INSTANCE", array_instance_feature, 4},
    {"LINEAR_ISET", 1037, 2},
    {"CIRCULAR_ISET", 1038, 3},
    {"TRANSFORM_ISET", transform_set},
    {"MIRROR_SET", 1039, 5},
    {"MIRROR", 1040},
    {"Pattern Feature|Mirror Feature", 1057, 6},
    {"Instance Feature", 1058, 7},
    {"Pattern Geometry", 1059},
    {"Geometry Instance", 1060, -1, "Mirror Geometry"},
    {"BREP|PICTORIAL_SXLINE", brep_feature},
    {"SEW", 1043},
    {"TRIM_SHT", 1044},
    {"UDF_DEF", 1045},
    {"UDF_INS", 1046},
    {"PROMOTION", promotion_feature},
    {"LINKED_BODY", linked_body_feature, -1, "LINKED BODY"},
    {"PointSet", 1052},
    {"FSET", group_feature, 8, "Feature Group"},

    {"DATUM_PLANE|ABSOLUTE_DATUM_PLANE|EDGE_EDGE_DATUM_PLANE|EXTRACT_DATUM_PLANE|FRENET_DATUM_PLANE", datum_plane_feature, -1,
     "DATUM_PLANE"},
    {"DATUM_CSYS|EXTRACT_DATUM_CSYS", datum_csys_feature, -1, "DATUM_COORDINATE_SYSTEM"},
    {"DATUM_AXIS|ABSOLUTE_DATUM_AXIS|EXTRACT_DATUM_AXIS", datum_axis_feature, -1, "DATUM_AXIS"},
    {"POINT", point_feature},

    {"LINE", 1061},
    {"ARC", 1062},
    {"SPLINE", 1063},
    {"HELIX", 1064},
    {"JOIN_CURVE", 1065},
    {"CPROJ", 1068, -1, "PROJECTED_CURVE"},
    {"ISOCLINE_CURVE", 1069},
    {"OFFSET_IN_FACE", 1070},
    {"TRIM_CURVE", 1071},
    {"CURVE_LENGTH", 1072},
    {"MIRROR_CURVE", 1073},
    {"WRAP", 1074},
    {"UNWRAP", 1075},
    {"CIRCULAR_BLEND_CURVE", 1076},
    {"BRIDGE_CURVE", 1077},
    {"OFFSET_CURVE", 1078},
};

// Records without a type name have one of these classes of parameters.
constexpr feature_type types_by_parameters[] = {
    {"DD_taper_edges_body_parms|DD_taper_faces_body_parms", 1008, -1, "TAPER"},
    {"GEN_PKT_PARMS", 1016, -1, "GENERAL_POCKET"},
    {"GEN_PAD_PARMS", 1013, -1, "GENERAL_PAD"},
    {"BOOLEAN_COPY_BODIES_parms", 1033, -1, "BOOLEAN"},
    {"DD_uniform_scale_body_parms|DD_non_uni_scale_body_parms|DD_axis_scale_body_parms", 1035, -1, "SCALE"},
    {"ICURVES_parms", 1066, -1, "INTERSECTION_CURVES"},
    {"ModlCurve::ExtractCurvesParms", 1067, -1, "COMPOSITE_CURVE"},
};

using type_map = std::unordered_map<std::string_view, const feature_type*>;

// Splits the names of each row, so "HOLLOW|SHELL" becomes two keys for one row. The map keeps
// addresses of the rows, which must therefore outlive it. emplace leaves a key that is already
// there alone, so of two rows with the same name the first one counts.
type_map by_name(std::span<const feature_type> rows) {
    type_map map;
    for (const feature_type& row : rows) visit_names(row.names, '|', [&](auto name) { map.emplace(name, &row); });
    return map;
}

}  // namespace

// A name goes before the class: a name without a row gives unknown_feature even if the class has
// one. An empty name with the class GEN_PKT_PARMS gives the row with 1016.
const feature_type& find_feature_type(std::string_view name, std::string_view parameter_class) {
    // Static, because the function hands out references to them.
    static const feature_type unknown = {"", unknown_feature}, none = {"", no_feature};
    if (name.empty() && parameter_class.empty()) return none;
    // They stay for threads that still run when the process ends.
    static const type_map &names = *new type_map(by_name(types)), &classes = *new type_map(by_name(types_by_parameters));
    // The map and the key below are chosen by the same test and have to change together.
    const type_map& map = name.empty() ? classes : names;
    auto found = map.find(name.empty() ? parameter_class : name);
    return found == map.end() ? unknown : *found->second;
}

}  // namespace voran
