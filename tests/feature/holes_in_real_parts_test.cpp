/*
 * Runs over the sample parts and checks that holes, bosses, pads and pockets have unit directions
 * and lie in the plane of their placement face, that hole diameters make sense and that patterns
 * have one copy for each output. A second test compares the places of one array of pads with known
 * coordinates. Features are asked for by their index, and parts that cannot be opened are passed
 * over.
 */
#include "feature/feature_table.h"
#include "feature/pattern.h"
#include "support/real_part.h"
#include "voran/hole_features.h"

#include <gtest/gtest.h>

#include <cmath>
#include <set>

namespace voran {
namespace {

double length_of(const double (&v)[3]) { return std::hypot(v[0], v[1], v[2]); }

// The two pieces that the four kinds of blocks share, copied out so that one check serves them
// all.
struct placed {
    UG_FEAT_HEAD head;
    UG_FEAT_PLACEMENT placement;
};

// The getter decides the type of the block. Any answer but 1 adds nothing, so a feature may be
// tried with getters of other kinds.
template <class Block>
void take(UG_FEATURES& features, std::uint32_t id, std::int32_t (UG_FEATURES::*get)(std::uint32_t, Block&),
          std::vector<placed>& found) {
    Block block;
    if ((features.*get)(id, block) == 1) found.push_back({block.head, block.placement});
}

// Where a feature, or a copy of it in an array, stands in the part
vec3 place_of(UG_FEATURES& features, std::uint32_t id, const UG_FEAT_HEAD& head) {
    const vec3 position = {head.position[0], head.position[1], head.position[2]};
    UG_MATRIX4X4* transform = features.GetTransform(id);
    if (!transform) return position;
    // The matrix lies row by row, with the shift in elements 3, 7 and 11. With no rotation and
    // 0.336 in element 7, a y of 1.369 becomes 1.705.
    const double* m = transform->GetMatrix();
    return {dot({m[0], m[1], m[2]}, position) + m[3], dot({m[4], m[5], m[6]}, position) + m[7],
            dot({m[8], m[9], m[10]}, position) + m[11]};
}

// How far it is from the face on which it sits
double distance_from_face(UG_FEATURES& features, std::uint32_t id, const placed& feature) {
    // The offset is projected on the normal, so moves within the face do not count: an offset of
    // (3, 4, 0.5) with normal (0, 0, 1) gives 0.5. The result is a length only if the normal has
    // length 1.
    const vec3 place = place_of(features, id, feature.head);
    double distance = 0;
    for (int i = 0; i < 3; i++) distance += (place[i] - feature.placement.origin[i]) * feature.placement.normal[i];
    return std::abs(distance);
}

// No part has shown where the face of a copy behind a mirror lies.
std::set<std::uint32_t> mirrored_copies(UG_FEATURES& features) {
    std::set<std::uint32_t> copies;
    UG_FEAT_ITERATOR* all = features.GetFeatures();
    for (std::int32_t i = 0; i < all->GetCount(); i++)
        if (UG_FEAT_MIRROR_SET set; features.GetMirrorSet(all->GetFeatureId(i), set) == 1)
            copies.insert(set.copies, set.copies + set.count);
    return copies;
}

// A feature of none of these kinds passes with nothing checked. Mirrored copies and features
// without a face still have their direction checked.
void check_holes(UG_FEATURES& features, std::uint32_t id, bool is_mirrored) {
    std::vector<placed> found;
    take(features, id, &UG_FEATURES::GetHole, found);
    take(features, id, &UG_FEATURES::GetBoss, found);
    take(features, id, &UG_FEATURES::GetRectangularPad, found);
    take(features, id, &UG_FEATURES::GetPocket, found);
    for (const placed& feature : found) {
        EXPECT_NEAR(length_of(feature.head.direction), 1, 1e-9);
        if (feature.placement.face && !is_mirrored) {
            EXPECT_LT(distance_from_face(features, id, feature), 1e-4);
        }
    }
}

// A refused call and a missing expression both give 0, which check_feature takes as having no such
// dimension.
double number_of(UG_FEATURE_HOLE& hole, VORAN_ERROR (UG_FEATURE_HOLE::*get)(UG_PART_EXPRESSION*&)) {
    UG_PART_EXPRESSION* expression = nullptr;
    double number = 0;
    if ((hole.*get)(expression) == VORAN_OK && expression) expression->GetNumber(number);
    return number;
}

void check_feature(ug_feature_record& feature) {
    if (UG_FEATURE_HOLE* hole = UG_FEATURE_HOLE::cast(&feature)) {
        const double diameter = number_of(*hole, &UG_FEATURE_HOLE::GetDiameter);
        const double bore = number_of(*hole, &UG_FEATURE_HOLE::GetCounterboreDiameter);
        const double sink = number_of(*hole, &UG_FEATURE_HOLE::GetCountersinkDiameter);
        EXPECT_GT(diameter, 0);
        // A hole with just one of the two has 0 for the other, so the larger one is compared.
        if (bore != 0 || sink != 0) {
            EXPECT_GT(std::max(bore, sink), diameter);
        }
    }
    if (const auto* pattern = feature_cast<ug_pattern>(&feature)) {
        EXPECT_EQ(pattern->copies.size(), feature.tail.outputs.size());
    }
}

TEST(holes_in_real_parts, are_where_their_faces_are) {
    for (const std::string& file : sample_files()) {
        SCOPED_TRACE(file);
        real_part real(file);
        if (!real) continue;
        ug_features& features = features_of(real.part);
        const std::set<std::uint32_t> mirrored = mirrored_copies(features);
        for (ug_feature_record* feature : real.part.read_objects<ug_feature_record>({"FEATURE_RECORD"}, store_kind::features)) {
            SCOPED_TRACE(feature->index);
            check_feature(*feature);
            check_holes(features, feature->index, mirrored.contains(feature->index));
        }
    }
}

// The faces of the five ribs lie at y 0.672 and 0.722 and so on, each 0.336 further, from z 0.1 to 0.35.
TEST(holes_in_real_parts, and_pads_stand_where_arrays_took_them) {
    real_part real(sample("nx8.5/smstestbed/827-9999-904.prt"));
    if (!real) return;
    constexpr std::uint32_t master = 751;
    ug_features& features = features_of(real.part);
    // Only the master's block is read. Its position serves for each copy too, as place_of applies
    // the transform that belongs to the id.
    UG_FEAT_RECT_PAD pad;
    ASSERT_EQ(features.GetRectangularPad(master, pad), 1);
    // The first y is the middle of its rib, (0.672 + 0.722) / 2 = 0.697, and each next one is
    // 0.336 further. The master is the third, so copies stand on both sides of it.
    for (auto [id, y] : {std::pair(719u, 0.697), {747u, 1.033}, {master, 1.369}, {744u, 1.705}, {728u, 2.041}}) {
        const vec3 place = place_of(features, id, pad.head);
        EXPECT_NEAR(place[0], 2.662, 1e-6) << id;
        EXPECT_NEAR(place[1], y, 1e-6) << id;
        EXPECT_NEAR(place[2], 0.1, 1e-6) << id;
    }
}

}  // namespace
}  // namespace voran
