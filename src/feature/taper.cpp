/*
 * Turns stored taper records into UG_FEAT_TAPER blocks for the host. The table at the end ties a
 * record name to a layout and a function: the layout fills a stored struct, and the function
 * builds the block from it. A taper from a plane has a function of its own, while tapers of edges
 * and of faces start from a shared block and add their kind and items. References stay unresolved
 * in the stored structs and are looked up through the feature when the block is built.
 */
#include "feature/parameter_block.h"
#include "feature/shape_objects.h"
#include "geometry/points.h"

namespace voran {
namespace {

// Where an edge has another angle: a fraction of its length.
struct taper_point {
    double position = 0;
    ref angle;
};
struct tapered_edge {
    ref edge;
    std::vector<taper_point> points;
};
// The members stand in the order in which their quoted names first appear in the TAPER_PARMS
// layout, so the two have to be changed together.
struct stored_taper {
    std::array<double, 2> tolerances{};
    ref angle;  // from release 30 on the first of `angles`
    std::vector<ref> faces, angles;
    ref direction, point;
    std::uint8_t closing = 0;
};
struct body_taper {
    std::array<double, 2> tolerances{};
    ref angle;
    std::int32_t option = 0;
    ref direction;
    std::uint8_t closing = 0;
};
struct stored_edge_taper {
    body_taper taper;
    std::vector<tapered_edge> edges;
    ref last_reference;  // in old releases
    std::vector<ref> last_references;
};
struct stored_face_taper {
    body_taper taper;
    std::vector<ref> faces;
};

// The count has to be taken before the move, which hands the contents of `items` over.
void give_items(UG_FEAT_TAPER& block, const ug_feature_record& feature, std::vector<UG_FEAT_TAPER_ITEM>&& items) {
    block.item_count = static_cast<std::int32_t>(items.size());
    block.items = table_of(feature, std::move(items));
}
// A reference that gives no ug_direction leaves both arrays as they are. That means zero, because
// the callers pass a value-initialised block.
void give_direction(UG_FEAT_TAPER& block, const ug_feature_record& feature, ref stored) {
    const auto* direction = feature.target<ug_direction>(stored);
    if (!direction) return;
    std::ranges::copy(direction->direction, block.direction);
    std::ranges::copy(direction->origin, block.direction_origin);
}

// One item for each stored reference, in stored order. Faces have no points along them, so what
// follows the object is null or zero.
std::vector<UG_FEAT_TAPER_ITEM> items_of(const ug_feature_record& feature, const std::vector<ref>& faces) {
    std::vector<UG_FEAT_TAPER_ITEM> items;
    for (ref face : faces) items.push_back({object_as<ug_face>(feature, face), nullptr, 0, 0, nullptr});
    return items;
}
UG_FEAT_TAPER_ITEM item_of(const ug_feature_record& feature, const tapered_edge& edge) {
    std::vector<UG_FEAT_TAPER_POINT> points;
    for (const taper_point& point : edge.points) points.push_back({name_of(feature, point.angle), point.position});
    UG_FEAT_TAPER_ITEM block{};
    block.object = object_as<ug_edge>(feature, edge.edge);
    block.edge_source = source_of_edge(feature, edge.edge);
    // This and the count must be read before `points` is moved away. An edge without points keeps
    // one angle along its length and so isn't variable.
    block.is_variable = !points.empty();
    block.point_count = static_cast<std::int32_t>(points.size());
    block.points = table_of(feature, std::move(points));
    return block;
}

UG_FEAT_TAPER taper_block(const ug_feature_record& feature, const stored_taper& stored) {
    // A single angle wins; the list is used just when that is null and the list has an entry. With
    // a null `angle` and `angles` of {a, b} the result is a. With both missing it stays null, and
    // front() isn't called on an empty list.
    ref angle = stored.angle || stored.angles.empty() ? stored.angle : stored.angles.front();
    UG_FEAT_TAPER block{};
    block.kind = UG_FEAT_TAPER_FROM_PLANE;
    block.angle = name_of(feature, angle);
    block.angle_value = value_of(feature, angle).number;
    block.closing_flag = stored.closing != 0;
    block.distance_tolerance = stored.tolerances[0];
    give_direction(block, feature, stored.direction);
    if (const auto* point = feature.target<ug_point>(stored.point)) std::ranges::copy(point->position, block.point);
    give_items(block, feature, items_of(feature, stored.faces));
    return block;
}

// Fills what edge and face tapers share. The caller has to set `kind` and the items; `angle_value`
// stays zero for both, as they give the angle by name.
UG_FEAT_TAPER body_taper_block(const ug_feature_record& feature, const body_taper& stored) {
    UG_FEAT_TAPER block{};
    block.angle = name_of(feature, stored.angle);
    block.closing_flag = stored.closing != 0;
    block.distance_tolerance = stored.tolerances[0];
    give_direction(block, feature, stored.direction);
    return block;
}

UG_FEAT_TAPER edge_taper_block(const ug_feature_record& feature, const stored_edge_taper& stored) {
    UG_FEAT_TAPER block = body_taper_block(feature, stored.taper);
    // The place of the reference depends on the release. In release 21 a null reference gives
    // UG_FEAT_TAPER_EDGES. In release 25 a list {x, null} gives the same, but {x} or an empty list
    // gives UG_FEAT_TAPER_EDGES_AND_MORE.
    bool has_last = feature.part->version() < 22 ? bool(stored.last_reference)
                                                 : stored.last_references.empty() || stored.last_references.back();
    block.kind = has_last ? UG_FEAT_TAPER_EDGES_AND_MORE : UG_FEAT_TAPER_EDGES;
    block.angle_tolerance = stored.taper.tolerances[1];
    // Set for every stored option but 1, so also for the default 0.
    block.option_flag = stored.taper.option != 1;
    std::vector<UG_FEAT_TAPER_ITEM> items;
    for (const tapered_edge& edge : stored.edges) items.push_back(item_of(feature, edge));
    give_items(block, feature, std::move(items));
    return block;
}

UG_FEAT_TAPER face_taper_block(const ug_feature_record& feature, const stored_face_taper& stored) {
    UG_FEAT_TAPER block = body_taper_block(feature, stored.taper);
    block.kind = UG_FEAT_TAPER_FACES;
    give_items(block, feature, items_of(feature, stored.faces));
    return block;
}

// The release ranges in the layouts must agree with the code above: 'last reference' ends at 21
// and 'last references' begins at 22, just where edge_taper_block changes from one to the other.
constexpr parameter_class rows[] = {
    {"TAPER_PARMS",
     make_parameters<
         "2d'tolerances' 15:d r'angle' 15-16:i 16:6r @17+:(7r [r]'faces') @22+:([r]'angles' [r]) @22-28:2r "
         "-28:(r'direction' r'point') @20-21:r 29:($manager r'point' r'direction' 2r) 30+:($manager 2r $labels 2i 3d b r'direction' r 5i) 31:r "
         "@7.5.4.4:2b 29+:2b b b'closing' 30+:2b",
         taper_block>},
    {"DD_taper_edges_body_parms",
     make_parameters<
         "$edge_taper'taper' b [<TAPER_edge_def: r'edge' [<TAPER_point_def: d'position' r'angle'>]'points' @7.5.4.4:r 29+:r @22+:i b>]"
         "'edges' @-21:r'last reference' @22+:[r]'last references' @7.5.4.4:[b] 29+:[b] @20+:r @22+:2r",
         edge_taper_block>},
    {"DD_taper_faces_body_parms", make_parameters<"$face_taper'taper' [r]'faces' @22+:[r] @20+:r", face_taper_block>},
};

}  // namespace

const std::span<const parameter_class> taper_parameters = rows;

}  // namespace voran
