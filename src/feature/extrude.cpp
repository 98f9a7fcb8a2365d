/*
 * Turns the stored parameters of an extrude into a UG_FEAT_SWEEP_EXTRUDED block. The layout text
 * in the table fills a stored_extrude, and extrude_block builds the block from it. Distances and
 * the taper angle go in as names of expressions, not as numbers.
 */
#include "feature/boolean.h"
#include "feature/parameter_block.h"
#include "feature/sweep.h"

#include <cstddef>

namespace voran {
namespace {

// A field that moves ahead of operation can vanish in padding and leave the size as it was, so the
// offset is checked when compiling.
static_assert(offsetof(UG_FEAT_SWEEP_EXTRUDED, operation) == 148);  // which its size does not tell

// A distance, or an object at which the extrude ends: a chosen one, the next face, or the far side of a body.
struct extrude_end {
    // Holds the class name found in the file. Only SNAP_TO_distance fills the distance; the other
    // kinds fill the object instead.
    class_name kind;
    ref distance, object;
};
struct extrude_limits {
    class_name kind;  // symmetric ones have only `both`
    extrude_end start, end, both;
};
struct extrude_taper {
    class_name kind;  // from the edge or from the section
    ref angle;
};
struct labelled_object {
    ref object;
};
// The fields follow the order of the quoted names in the layout. Limits and offsets have the same
// type, so swapping them would still compile but exchange their values.
struct stored_extrude {
    extrude_limits limits;   // along the direction
    extrude_limits offsets;  // across it, for walls
    ref section;
    std::int32_t options = 0;
    // Four lists, to match 4$label_tags in the layout.
    std::array<std::vector<labelled_object>, 4> sources{};  // of the section
    extrude_taper taper;
    boolean_component boolean;
    ref direction;
};

struct two_names {
    const char *first, *second;
};
// Symmetric limits give one name twice: if both is p5, start and end are each p5. Kinds other than
// the two tested here give two null names.
two_names names_of(const ug_feature_record& feature, const extrude_limits& limits) {
    if (limits.kind == "LIMITS_SYMMETRIC") {
        const char* both = name_of(feature, limits.both.distance);
        return {both, both};
    }
    if (limits.kind != "LIMITS_NON_SYMMETRIC") return {};
    return {name_of(feature, limits.start.distance), name_of(feature, limits.end.distance)};
}

UG_FEAT_SECTION_SOURCE source_of(const ug_feature_record& feature, const stored_extrude& stored) {
    // The first reference that is not null decides, in the order of the lists. If there is none,
    // the source is OTHER.
    for (const auto& labels : stored.sources)
        for (labelled_object label : labels)
            if (label.object) return source_of(feature, label.object);
    return UG_FEAT_SECTION_OTHER;
}

UG_FEAT_SWEEP_EXTRUDED extrude_block(const ug_feature_record& feature, const stored_extrude& stored) {
    two_names limits = names_of(feature, stored.limits), offsets = names_of(feature, stored.offsets);
    UG_FEAT_SWEEP_EXTRUDED block{};
    block.source = source_of(feature, stored);
    block.section = section_of(feature, {stored.section});
    // An extrude has no guide and no bounds, so both are made from an empty list.
    block.guide = section_of(feature, {});
    block.start = limits.first;
    block.end = limits.second;
    block.taper_angle = name_of(feature, stored.taper.angle);
    block.first_offset = offsets.first;
    block.second_offset = offsets.second;
    block.tapers_from_edge = stored.taper.kind == "TAPER_SIMPLE_FROM_EDGE";
    // Any option at all makes the extrude not plain; only exactly 0 counts.
    block.is_plain = stored.options == 0;
    block.bounds = section_of(feature, {});
    block.operation = operation_of(feature);
    // Without an axis, origin and direction keep the zeros from the initialisation of the block.
    if (std::optional<axis> along = axis_of(feature, stored.direction)) {
        std::ranges::copy(along->origin, block.origin);
        std::ranges::copy(along->direction, block.direction);
    }
    return block;
}

constexpr parameter_class rows[] = {
    {"MSWP_extrude_parms",
     make_parameters<"4d h $limits'limits' $limits'offsets' <THICKEN: 2b i> 28+:i r'section' -27:i i'options' 2b "
                     "<EXTRUDE: 4$label_tags'sources' 22:$tag_lists 24+:$tag_lists 2i 22:b 24+:b <SUBDIVIDE: b i> $taper'taper' "
                     "25-27:(r $curve_tapers) 4$taper "
                     "28+:($curve_tapers r $boolean'boolean' 30+:$smart_volume 33+:<CurvyToPSMOptionData: 5d 5b>)> "
                     "i r'direction' 30+:2i 32+:i",
                     extrude_block>},
};

}  // namespace

const std::span<const parameter_class> extrude_parameters = rows;

}  // namespace voran
