/*
 * Turns the stored parameters of hollows, offsets, thickened, sewn, glued and trimmed sheets into
 * the blocks that callers get. The table at the end ties a class name to a layout text and a block
 * function; the text fills a stored struct, and the function resolves its references against the
 * feature. Related classes share code: sewing goes through the glue function, and the thickened
 * region through the thicken function. Lists and tables in the results are handed to the part,
 * which keeps them after the function returns.
 */
#include "feature/boolean.h"
#include "feature/parameter_block.h"
#include "feature/shape_objects.h"
#include "geometry/topology.h"

// Walls, offset faces, and sheets that are sewn, trimmed or thickened.
namespace voran {
namespace {

// The two alternate lists belong together by index: the thickness at place i is meant for the face
// at place i.
struct stored_hollow {
    double tolerance = 0;  // in metres
    ref thickness;
    std::vector<ref> removed_faces, region_faces, second_faces;
    std::vector<ref> alternate_faces, alternate_thicknesses;
};
struct stored_offset {
    ref distance;
    std::vector<ref> faces;
};
struct sheet_distance {
    ref distance;
};
struct labelled_face {
    ref face;
};
struct offset_sheet {
    std::vector<sheet_distance> distances;
    std::vector<labelled_face> faces;
};
struct stored_offset_sheet {
    offset_sheet sheet;
};
// thicken_region_block fills this struct by position, so a change in the order of its fields must
// be made there too.
struct stored_thicken {
    ref body;  // up to release 24
    std::array<ref, 2> offsets{};
    double tolerance = 0;
};
struct stored_thicken_region {
    std::array<ref, 2> offsets{};
    double tolerance = 0;
};
// Shared by sewing and gluing, whose records both begin with it.
struct sewn_bodies {
    double tolerance = 0;
    std::vector<ref> targets, tools;
    std::int32_t flag = 0;
};
struct stored_sew {
    sewn_bodies sewn;
};
struct stored_glue {
    sewn_bodies sewn;
    std::vector<ref> faces, other_faces;
};
struct stored_trim {
    vec3 direction{};
    std::vector<ref> trimmed;
    ref boundary;
    std::int32_t flag = 0;
};

// --- hollow

UG_ITERATOR* faces_or_null(const ug_feature_record& feature, const std::vector<ref>& faces) {
    // The test is on the stored references, before they are resolved. A caller sees null for a
    // list that the record leaves empty.
    return faces.empty() ? nullptr : list_objects<ug_face>(feature, faces);
}

std::vector<UG_FEAT_HOLLOW_FACE> alternates_of(const ug_feature_record& feature, const stored_hollow& stored) {
    std::vector<UG_FEAT_HOLLOW_FACE> alternates;
    for (std::size_t i = 0; i < stored.alternate_faces.size(); i++) {
        // The lists may differ in length. With three faces and two thicknesses, the third face
        // gets an empty reference for its thickness; thicknesses beyond the last face are ignored.
        // There is one row per face, which is why hollow_block can take the count from the face
        // list.
        ref thickness = i < stored.alternate_thicknesses.size() ? stored.alternate_thicknesses[i] : ref{};
        alternates.push_back({name_of(feature, thickness), object_as<ug_face>(feature, stored.alternate_faces[i])});
    }
    return alternates;
}

UG_FEAT_HOLLOW_KIND kind_of(const stored_hollow& stored) {
    // Region faces decide first, so a record with both region and removed faces is a region.
    // Second faces alone are enough for the faces kind, while alternate faces have no say.
    if (!stored.region_faces.empty()) return UG_FEAT_HOLLOW_REGION;
    return stored.removed_faces.empty() && stored.second_faces.empty() ? UG_FEAT_HOLLOW_BODY : UG_FEAT_HOLLOW_FACES;
}

UG_FEAT_HOLLOW hollow_block(const ug_feature_record& feature, const stored_hollow& stored) {
    // Removed and region faces share one list in the result, removed ones first. One removed and
    // two region faces give three entries, and the kind is then the region one.
    std::vector<ref> faces = stored.removed_faces;
    faces.insert(faces.end(), stored.region_faces.begin(), stored.region_faces.end());
    return {.kind = kind_of(stored),
            .thickness = name_of(feature, stored.thickness),
            .faces = faces_or_null(feature, faces),
            .second_faces = faces_or_null(feature, stored.second_faces),
            .alternate_count = static_cast<std::int32_t>(stored.alternate_faces.size()),
            .alternates = table_of(feature, alternates_of(feature, stored)),
            .tolerance = in_part_unit(feature, stored.tolerance)};
}

// --- offsets

UG_FEAT_OFFSET offset_block(const ug_feature_record& feature, const stored_offset& stored) {
    return {name_of(feature, stored.distance), list_objects<ug_face>(feature, stored.faces)};
}

UG_FEAT_OFFSET offset_sheet_block(const ug_feature_record& feature, const stored_offset_sheet& stored) {
    // The faces are unwrapped from their labelled entries so that list_objects can take them as
    // plain references.
    std::vector<ref> faces;
    for (labelled_face labelled : stored.sheet.faces) faces.push_back(labelled.face);
    // Only the first distance is handed out, however many the sheet has; with none, an empty
    // reference is named instead.
    ref distance = stored.sheet.distances.empty() ? ref{} : stored.sheet.distances.front().distance;
    return {name_of(feature, distance), list_objects<ug_face>(feature, faces)};
}

UG_FEAT_THICKEN_SHEET thicken_block(const ug_feature_record& feature, const stored_thicken& stored) {
    return {object_as<ug_solid>(feature, stored.body), name_of(feature, stored.offsets[0]), name_of(feature, stored.offsets[1]),
            stored.tolerance};
}
UG_FEAT_THICKEN_SHEET thicken_region_block(const ug_feature_record& feature, const stored_thicken_region& stored) {
    // The region record has no body, so an empty reference takes its place.
    return thicken_block(feature, {{}, stored.offsets, stored.tolerance});
}

// --- sewn and trimmed sheets

UG_FEAT_SEW glue_block(const ug_feature_record& feature, const stored_glue& stored) {
    const sewn_bodies& sewn = stored.sewn;
    // Only the first target is handed out, and null when there is none. The tolerance is passed on
    // as stored, unlike that of a hollow, and the flag is set by a stored 1 alone, not by other
    // non-zero values.
    return {.is_glued = 1,
            .target = sewn.targets.empty() ? nullptr : object_as<ug_solid>(feature, sewn.targets.front()),
            .tools = list_objects<ug_solid>(feature, sewn.tools),
            .faces = list_objects<ug_face>(feature, stored.faces),
            .other_faces = list_objects<ug_face>(feature, stored.other_faces),
            .tolerance = sewn.tolerance,
            .flag = sewn.flag == 1};
}
UG_FEAT_SEW sew_block(const ug_feature_record& feature, const stored_sew& stored) {
    // Gluing with two empty face lists gives all that sewing needs. The mark that glue_block sets
    // has to be cleared afterwards.
    UG_FEAT_SEW block = glue_block(feature, {stored.sewn, {}, {}});
    block.is_glued = 0;
    return block;
}

UG_FEAT_TRIM_SHEET trim_block(const ug_feature_record& feature, const stored_trim& stored) {
    UG_FEAT_TRIM_SHEET block{};
    // The kind is 1 when the record lists nothing trimmed and 0 otherwise, so it agrees with the
    // null in `trimmed` below.
    block.kind = stored.trimmed.empty();
    // The boundary is taken whatever its class, without the cast that the face and body lists
    // make.
    block.boundary = object_of(feature, stored.boundary);
    block.trimmed = stored.trimmed.empty() ? nullptr : list_objects<ug_entity>(feature, stored.trimmed);
    block.flag = stored.flag == 1;
    std::ranges::copy(stored.direction, block.direction);
    return block;
}

// The quoted names in a text follow the fields of the stored struct in order, with spaces for
// underscores. Both offset sheet classes begin with the same part, so one function serves them.
constexpr parameter_class rows[] = {
    {"HOLLOW_PARMS",
     make_parameters<"d'tolerance' 30+:6d -28:2r r'thickness' 29+:2r [r]'removed faces' [r]'region faces' [r]'second faces' "
                     "[r]'alternate faces' [r]'alternate thicknesses' -21:(i b) 22+:(2b r 30+:2b b i 4b 30+:b)",
                     hollow_block>},
    {"OFFSET_PARMS", make_parameters<"d -27:r r'distance' 28+:r 17+:[r]'faces' 20+:r b 25+:b", offset_block>},
    {"OFFSET_SHEET_parms", make_parameters<"$offset_sheet'sheet'", offset_sheet_block>},
    {"PARTIAL_OFFSET_SHEET_parms", make_parameters<"$offset_sheet'sheet' 2b 2r 3b", offset_sheet_block>},
    {"THICKEN_SHEET_new_parms",
     make_parameters<"29+:d -24:r'body' 2r'offsets' 25-29:h 25+:(r b) 29+:b d'tolerance' i", thicken_block>},
    {"ModlFeature::ThickenSheetRegionParms",
     make_parameters<"d 2r'offsets' r 2b d'tolerance' i r h $labels $boolean i", thicken_region_block>},
    {"SEW_PARMS", make_parameters<"$sewn'sewn' 34+:b", sew_block>},
    {"GLUE_PARMS", make_parameters<"$sewn'sewn' [r]'faces' [r]'other faces' 34+:b", glue_block>},
    {"TRIM_SHT_PARMS", make_parameters<"3d'direction' [r]'trimmed' [r] 17+:r'boundary' i'flag' 22+:r 17+:b", trim_block>},
};

}  // namespace

const std::span<const parameter_class> sheet_parameters = rows;

}  // namespace voran
