/*
 * Builds one kind of result, UG_FEAT_SCALE, from three different stored layouts. The table row for
 * a class selects the layout text and the function that fills the block, and `kind` tells the
 * caller which of the other fields count. Fields that a kind does not use keep their zero value.
 */
#include "feature/parameter_block.h"
#include "feature/shape_objects.h"
#include "geometry/datums.h"
#include "geometry/points.h"

// Scaled bodies: about a point, in a frame, or along an axis.
namespace voran {
namespace {

struct stored_uniform_scale {
    ref factor, point;
};
struct stored_frame_scale {
    std::array<ref, 3> factors{};
    ref csys;
};
struct stored_axis_scale {
    std::array<ref, 2> factors{};
    std::array<ref, 2> fixed{};  // a direction and a point, in any order
};

UG_FEAT_SCALE uniform_block(const ug_feature_record& feature, const stored_uniform_scale& stored) {
    UG_FEAT_SCALE block{};
    block.kind = UG_FEAT_SCALE_UNIFORM;
    // One stored factor fills all the entries, so a caller can read the factors in the same way
    // for each kind.
    std::ranges::fill(block.factors, name_of(feature, stored.factor));
    block.point = feature.target<ug_point>(stored.point);
    return block;
}

UG_FEAT_SCALE frame_block(const ug_feature_record& feature, const stored_frame_scale& stored) {
    UG_FEAT_SCALE block{};
    block.kind = UG_FEAT_SCALE_IN_FRAME;
    block.csys = feature.target<ug_csystem>(stored.csys);
    for (std::size_t i = 0; i < 3; i++) block.factors[i] = name_of(feature, stored.factors[i]);
    return block;
}

UG_FEAT_SCALE axis_block(const ug_feature_record& feature, const stored_axis_scale& stored) {
    UG_FEAT_SCALE block{};
    block.kind = UG_FEAT_SCALE_ALONG_AXIS;
    // Two factors are stored here, so the third entry of the block stays at zero.
    for (std::size_t i = 0; i < 2; i++) {
        block.factors[i] = name_of(feature, stored.factors[i]);
        // Each slot is tried as a point and as a direction, since the order is not fixed. With a
        // direction in slot 0 and a point in slot 1, the first pass fills the direction and its
        // origin and the second fills the point. Were both slots points, the later one would win.
        if (auto* point = feature.target<ug_point>(stored.fixed[i])) block.point = point;
        if (const auto* direction = feature.target<ug_direction>(stored.fixed[i])) {
            std::ranges::copy(direction->direction, block.direction);
            std::ranges::copy(direction->origin, block.direction_origin);
        }
    }
    return block;
}

constexpr parameter_class rows[] = {
    {"DD_uniform_scale_body_parms", make_parameters<"$scale $scale_origin r'factor' r'point'", uniform_block>},
    {"DD_non_uni_scale_body_parms", make_parameters<"$scale $scale_origin 3r'factors' r'csys'", frame_block>},
    {"DD_axis_scale_body_parms", make_parameters<"$scale 2r'factors' 2r'fixed'", axis_block>},
};

}  // namespace

const std::span<const parameter_class> scale_parameters = rows;

}  // namespace voran
