/*
 * Reads sets of points and gives the host the points that can be displayed, with the objects named
 * as their sources. The layout behind the points is a template argument, so one class serves all
 * rows of the table. connect tells the feature of the points, and make_block later lists them by
 * the same test, so the two agree as long as the test is changed in both.
 */
#include "feature/parameter_block.h"
#include "geometry/points.h"
#include "voran/pattern_features.h"

// Sets of points on curves and faces. No part file with one has been seen.
namespace voran {
namespace {

struct stored_points {
    std::vector<ref> points;
    ref source;
};

// The thirteen ways to place them differ behind the points; some name the object that all points lie on there.
template <fixed_text rest> struct point_set final : exported_parameters<UG_FEAT_POINT_SET> {
    std::vector<stored_points> outputs;
    ref source;

    void read(record& in) override {
        in.read<"2h 29:h 2d [<PointSetOutput: 2[r] [r]'points' r'source' 30+:b>]'outputs'">(outputs);
        // A layout that names a source, such as the one for splines of patterns by percentage,
        // fills the field; the others are only read past and leave it empty.
        if constexpr (layout<rest>.variables == 1) in.read<rest>(source);
        else in.read<rest>();
    }
    void connect() override {
        for (const stored_points& output : outputs)
            for (ref point : output.points)
                if (auto* made = feature->target<ug_point>(point); made && made->displayable) feature->tell(made);
    }

protected:
    UG_FEAT_POINT_SET make_block() override {
        // A point that two outputs name is listed twice, because only the sources go through
        // chosen_objects.
        std::vector<ug_entity*> points;
        chosen_objects sources;
        for (const stored_points& output : outputs) {
            for (ref point : output.points)
                if (auto* made = feature->target<ug_point>(point); made && made->displayable) points.push_back(made);
            sources.add(object_of(*feature, output.source));
        }
        // The common source comes last and is dropped when it is null or when an output has named
        // it already.
        sources.add(object_of(*feature, source));
        // Both lists are local, so the block takes copies that the part keeps.
        return {.points = keep_list(*feature->part, points), .sources = keep_list(*feature->part, sources.list)};
    }
};
template <fixed_text rest> std::unique_ptr<feature_parameters> make() { return std::make_unique<point_set<rest>>(); }

// One row may name two classes, with a space between them, when they share a layout.
constexpr parameter_class rows[] = {
    {"ModlFeature::PointSetEqualArcLength ModlFeature::PointSetEqualParameters", make<"r'source' 2r -27:i 28:(r h) 29+:r 2r">},
    {"ModlFeature::PointSetGeometricProgression", make<"r'source' 2r -27:i 28:(r h) 29+:r 3r">},
    {"ModlFeature::PointSetChordalTolerance ModlFeature::PointSetIncrementalArcLength", make<"r'source' r">},
    {"ModlFeature::PointSetProjectionPoints ModlFeature::PointSetPercentage", make<"r [r]">},
    {"ModlFeature::PointSetSpline", make<"r i">},
    {"ModlFeature::PointSetPatternPercentages", make<"r'source' 6r">},
    {"ModlFeature::PointSetPatternDiagonalPoints", make<"r'source' 4r">},
    {"ModlFeature::PointSetFacePercentage", make<"r 2[r]">},
    {"ModlFeature::PointSetBSurfacePoles", make<"r">},
    {"ModlFeature::PointSetIntersectionPoints", make<"b 3r">},
};

}  // namespace

const std::span<const parameter_class> point_set_parameters = rows;

}  // namespace voran
