/*
 * Turns the stored parameters of edge and face blends into the blocks that the host sees. A row of
 * the table at the end joins a class name to its layout and to the function that makes the block.
 * The layout fills one of the stored structs; the function then resolves the references in it and
 * puts flags and codes into the host's terms.
 */
#include "feature/parameter_block.h"
#include "feature/shape_objects.h"
#include "geometry/curves.h"

namespace voran {
namespace {

// Where a variable radius has another value: a fraction of the edge's length.
struct blend_point {
    double position = 0;
    ref radius;
};
struct blend_set {
    class_name kind;  // of one edge, or of a cliff between two
    ref edge;
    std::vector<blend_point> points;
    std::array<ref, 2> radii{};
    ref second_edge;  // at which a cliff ends
};
struct edge_blend {
    ref radius;              // the default in old releases
    std::vector<ref> radii;  // the first one is the default
    std::vector<blend_set> sets;
    std::uint8_t flag_1 = 0, flag_3 = 0, flag_2 = 0, flag_4 = 0, flag_5 = 0, flag_6 = 0;
};
struct stored_edge_blend {
    edge_blend blend;
};

struct blend_wall {
    class_name kind;
    std::vector<ref> faces;
    std::uint8_t flag = 0;
};
// How a size changes along the blend. That there is a law tells the kind of blend.
struct blend_law {
    class_name kind;
};
// The members stand in the order in which the layout first names them, flag_q before flag_p; keep
// the two in step.
struct stored_face_blend {
    blend_wall first_faces, second_faces;
    ref tolerance;
    std::vector<ref> edges;
    blend_law first_law;
    ref radius;
    blend_law second_law, third_law;
    std::vector<ref> curves;
    std::int32_t code_a = 0, shape = 0, code_b = 0;
    std::uint8_t flag_q = 0, flag_p = 0;
};

// --- edge blends

UG_FEAT_EDGE_BLEND_SET set_of(const ug_feature_record& feature, const blend_set& stored) {
    UG_FEAT_EDGE_BLEND_SET set{};
    set.is_cliff = bool(stored.second_edge);
    // The host's main edge is the one where a cliff ends. With edge 12 and second edge 15 stored,
    // it gets 15 as the edge and 12 as the cliff edge; without a second edge it gets 12 alone.
    ref edge = set.is_cliff ? stored.second_edge : stored.edge;
    set.edge = object_as<ug_edge>(feature, edge);
    set.edge_source = source_of_edge(feature, edge);
    if (set.is_cliff) {
        set.cliff_edge = object_as<ug_edge>(feature, stored.edge);
        set.cliff_edge_source = source_of_edge(feature, stored.edge);
    }
    for (std::size_t i = 0; i < 2; i++) set.radii[i] = name_of(feature, stored.radii[i]);
    std::vector<UG_FEAT_EDGE_BLEND_POINT> points;
    for (const blend_point& point : stored.points) points.push_back({name_of(feature, point.radius), point.position});
    set.is_variable = !points.empty();
    set.point_count = static_cast<std::int32_t>(points.size());
    set.points = table_of(feature, std::move(points));
    return set;
}

// Flags 1, 2 and 3 are stored with the opposite sense, so 0 becomes true. If the list of radii is
// empty, the single radius is used.
UG_FEAT_EDGE_BLEND edge_blend_block(const ug_feature_record& feature, const stored_edge_blend& stored) {
    const edge_blend& blend = stored.blend;
    std::vector<UG_FEAT_EDGE_BLEND_SET> sets;
    for (const blend_set& set : blend.sets) sets.push_back(set_of(feature, set));
    // Braced initialisers run in order, so the size is read before the next one moves the sets.
    return {.set_count = static_cast<std::int32_t>(sets.size()),
            .sets = table_of(feature, std::move(sets)),
            .flag_6 = blend.flag_6 != 0,
            .flag_5 = blend.flag_5 != 0,
            .radius = name_of(feature, blend.radii.empty() ? blend.radius : blend.radii.front()),
            .flag_1 = blend.flag_1 == 0,
            .flag_3 = blend.flag_3 == 0,
            .flag_2 = blend.flag_2 == 0,
            .flag_4 = blend.flag_4 != 0};
}

// --- face blends

constexpr std::uint32_t shape_kinds[] = {0, 0, 3, 4, 7, 6, 5, 0, 1, 0, 2};  // by the stored number

// Laws are judged by their class name alone. With the second and third law, code_b 3 or 4 is the
// kind itself; the first law alone with code_b 2 gives 5 for code_a 1 and 1 for code_a 0. No law,
// code_b 1 and curves give 2. Whatever fits none of these is 0.
std::uint32_t blend_kind(const stored_face_blend& stored) {
    bool first = !stored.first_law.kind.empty(), second = !stored.second_law.kind.empty(), third = !stored.third_law.kind.empty();
    if (second && third) return stored.code_b == 3 || stored.code_b == 4 ? static_cast<std::uint32_t>(stored.code_b) : 0;
    if (second || third) return 0;
    if (!first) return stored.code_b == 1 && !stored.curves.empty() ? 2 : 0;
    if (stored.code_b != 2) return 0;
    return stored.code_a == 1 ? 5 : stored.code_a == 0;
}

UG_FEAT_FACE_BLEND face_blend_block(const ug_feature_record& feature, const stored_face_blend& stored) {
    // A negative number turns into a huge one and so fails the same check as one past the table:
    // -1 and 11 both give 0, while 4 gives 7.
    auto shape = static_cast<std::size_t>(stored.shape);
    return {.first_faces = list_objects<ug_face>(feature, stored.first_faces.faces),
            .second_faces = list_objects<ug_face>(feature, stored.second_faces.faces),
            .first_flag = stored.first_faces.flag == 1,
            .second_flag = stored.second_faces.flag == 1,
            .edges = list_objects<ug_edge>(feature, stored.edges),
            .curves = list_objects<ug_wireframe>(feature, stored.curves),
            .flag_p = stored.flag_p == 1,
            .flag_q = stored.flag_q == 1,
            .tolerance = name_of(feature, stored.tolerance),
            .radius = name_of(feature, stored.radius),
            .blend_kind = blend_kind(stored),
            .shape_kind = shape < std::size(shape_kinds) ? shape_kinds[shape] : 0};
}

// The second faces stand in one of three places by version. Flag q is the first of two bytes up to
// version 20 and the second from 21 on.
constexpr parameter_class rows[] = {
    {"BLEND_feature_parms", make_parameters<"$blend'blend'", edge_blend_block>},
    {"ModlFeature::BlendFeatureParms", make_parameters<"$blend'blend' 2$labels 2i", edge_blend_block>},
    {"BLEF_attach_parms",
     make_parameters<
         "25+:d 30+:d 33+:d $wall'first faces' -24:$wall'second faces' 28+:$wall'second faces' r'tolerance' [r]'edges' "
         "$law'first law' r'radius' [r] [<_: [r] i>] $law'second law' $law'third law' [r]'curves' 3b [r] 2[r] 28+:(2$labels i) 29+:b "
         "25-27:$wall'second faces' -24:i 28+:(30+:2b 32+:(2h 2r) 33+:r i) i'code a' 4i i'shape' i'code b' 20+:2r "
         "-21:h 21:i 22+:(i 4r) 24+:2i 22-24:(h b) 25-27:i 25+:4r 25-27:(h b) 28+:(i r i h 29+:i 32+:3i 2b) 30+:b 25+:5b "
         "-20:(b'flag q' b) 21+:(b b'flag q') b'flag p' b 29+:b 32+:b",
         face_blend_block>},
};

}  // namespace

// The rows are static, so the span stays valid.
const std::span<const parameter_class> blend_parameters = rows;

}  // namespace voran
