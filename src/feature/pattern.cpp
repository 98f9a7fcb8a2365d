/*
 * Reads patterns of features and of geometry and turns them into blocks for the host. Reading a
 * feature pattern collects the copies that are not skipped, and connecting it hands each instance
 * a pointer to the pattern and to the copy at the same position. The instances answer from these
 * pointers, so connect has to run after read and before their blocks are made. A geometry pattern
 * has no such step and is described by one block function.
 */
#include "feature/pattern.h"

#include "feature/feature_blocks.h"

namespace voran {
namespace {

// In the order of UG_PATTERN_KIND.
constexpr std::string_view layouts[] = {"RectangularPattern", "CircularPattern",  "PolygonPattern",
                                        "SpiralPattern",      "AlongPathPattern", "GeneralPattern",
                                        "ReferencePattern",   "MirrorPattern",    "HelixPattern"};

struct stored_geometry_pattern {
    struct collected {
        std::vector<ref> objects;
    };
    std::optional<collected> geometry;
    stored_pattern pattern;
};

// The object list is null when nothing was found. It may differ in length from the stored one, as
// repeats are dropped and collectors are opened.
UG_FEAT_PATTERN_GEOMETRY geometry_block(const ug_feature_record& feature, const stored_geometry_pattern& stored) {
    chosen_objects objects;
    if (stored.geometry)
        for (ref object : stored.geometry->objects) objects.add(object_of(feature, object));
    // The part takes the links over, because the block still points into them after this function
    // returns.
    auto* copies = feature.part->keep(std::make_unique<feature_links>(feature, feature.tail.outputs));
    const auto [x, y, z] = stored.pattern.reference_point;
    return {.objects = objects.list.empty() ? nullptr : keep_list(*feature.part, objects.list),
            .reference_point = {x, y, z},
            .kind = stored.pattern.kind(),
            .copy_count = copies->count(),
            .copies = copies->ids()};
}

template <class Parameters> std::unique_ptr<feature_parameters> make() { return std::make_unique<Parameters>(); }

constexpr parameter_class rows[] = {
    {"ModlFeature::PatternParms", make<ug_pattern>},
    {"ModlFeature::InstanceParms", make<ug_pattern_instance>},
    {"ModlFeature::PatternGeometryParms",
     make_parameters<
         "<GeometryCollector: [r]'objects'>'geometry' $point_service $pattern'pattern' b <PatternGeometryMapManager: r i b>",
         geometry_block>},
};

}  // namespace

const std::span<const parameter_class> pattern_parameters = rows;

// Compares only the end of the class name, and the position in layouts is the answer: a name that
// ends in SpiralPattern gives 3. Without a layout, or with an unknown name, the kind is
// rectangular.
std::uint32_t stored_pattern::kind() const {
    auto known = std::ranges::find_if(layouts, [&](std::string_view name) { return layout && layout->kind.ends_with(name); });
    return known == std::end(layouts) ? UG_PATTERN_RECTANGULAR : static_cast<std::uint32_t>(known - layouts);
}

void ug_pattern::read(record& in) {
    in.read<
        "d [r]'masters' [r] $pattern'pattern' "
        "b <PatternExtractService: [<FeatureExtractData: 3r>] <PatternExtractServiceMediator: b>> [<PatternMasterIndexedOutput: 6r>] "
        "31+:($point_service r) i 3i -30:(r 2i 2b) 31+:(2i 3b)",
        feature_blocks>(masters, pattern);
    // Positions in the new list count placed copies only: when the second of three is skipped, the
    // third becomes copies[1].
    for (const stored_pattern::copy& copy : pattern.copies) {
        if (copy.is_skipped) continue;
        // A copy may hold fewer than two indexes, and a missing one is taken as 0.
        auto index = [&](std::size_t i) { return i < copy.indexes.size() ? static_cast<std::uint32_t>(copy.indexes[i]) : 0; };
        copies.push_back({.first_index = index(0), .second_index = index(1), .matrix = {}});
        copies.back().matrix.values = copy.matrix;
    }
}

// The features that the pattern made have the order of its copies. When there are fewer copies, none can be told from the other.
void ug_pattern::connect() {
    const std::vector<ref>& made = feature->tail.outputs;
    // With two made features and three copies, the first two copies are handed out and the third
    // stays without an instance. A made feature that is no instance still uses up its position, so
    // the later ones keep their match.
    for (std::size_t i = 0; i < made.size() && made.size() <= copies.size(); i++)
        if (auto* instance = feature_cast<ug_pattern_instance>(feature->link<ug_feature_record>(made[i]))) {
            instance->pattern = feature;
            // Also the mark that the instance is connected, on which its getters and give depend.
            instance->place = &copies[i];
        }
}

VORAN_ERROR ug_pattern::GetDefinitionVector(double to[3]) {
    if (!to) return VORAN_INVALID_PARAMETER;
    std::ranges::copy(pattern.reference_point, to);
    return VORAN_OK;
}

UG_FEAT_PATTERN ug_pattern::make_block() {
    // Both lists go into the object before their pointers go into the block, which only borrows
    // them.
    lists.masters = feature_links(*feature, masters);
    lists.made = feature_links(*feature, feature->tail.outputs);
    const auto [x, y, z] = pattern.reference_point;
    return {.master_count = lists.masters.count(),
            .masters = lists.masters.ids(),
            .reference_point = {x, y, z},
            .kind = pattern.kind(),
            .copy_count = lists.made.count(),
            .copies = lists.made.ids()};
}

void ug_pattern_instance::read(record& in) {
    // Nothing is kept from this record; indexes, matrix and pattern come from the connect of the
    // pattern.
    in.read<"5r <PatternSketchProcessor: r 32+:r> [<PatternInstanceIndexedOutput: r 5[r]>] 29:h 2i b">();
}

UG_FEAT_PATTERN_INSTANCE ug_pattern_instance::make_block() {
    lists = feature_links(*feature, feature->tail.outputs);
    return {.pattern = id_of(pattern),
            .feature_count = lists.count(),
            .features = lists.ids(),
            .first_index = place ? place->first_index : UINT32_MAX,
            .second_index = place ? place->second_index : UINT32_MAX,
            .matrix = place ? &place->matrix : nullptr};
}

}  // namespace voran

UG_FEATURE_PATTERN* UG_FEATURE_PATTERN::cast(UG_FEATURE* feature) { return voran::feature_cast<UG_FEATURE_PATTERN>(feature); }
UG_FEATURE_PATTERN_INSTANCE* UG_FEATURE_PATTERN_INSTANCE::cast(UG_FEATURE* feature) {
    return voran::feature_cast<UG_FEATURE_PATTERN_INSTANCE>(feature);
}
