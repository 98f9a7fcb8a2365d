/*
 * Reads general pads and pockets and makes their blocks for the host. Both fill a stored_general
 * from a layout text, and general_block turns its references into lists, tables and expressions.
 * Pads use the common stored_parameters as they are. Pockets go through general_pocket, which has
 * a second layout to try for old records.
 */
#include "feature/parameter_block.h"
#include "feature/shape_objects.h"
#include "voran/form_features.h"

// Pads and pockets of any outline. No part file with one has been seen.
namespace voran {
namespace {

struct stored_outline {
    std::vector<ref> objects;
    std::vector<std::int16_t> kinds;
    std::vector<double> values;
};
struct stored_general {
    vec3 first{}, second{}, third{}, fourth{};
    std::vector<ref> first_faces, second_faces;
    ref value1;
    stored_outline outline;
    ref value2;
    stored_outline second_outline;
    ref value3, value4, value5, value6;
    ref first_datum, second_datum;  // features that made datum planes
};

// The names tie a value to its field, not its position: up to version 28 the faces come before the
// outline, from 29 on after it, and both fill the same fields.
constexpr fixed_text text =
    "3d'first' 3d'second' 3d'third' 3d'fourth' "
    "-28:([r]'first faces' [r]'second faces' r'value 1' $general_law $general_outline'outline' r'value 2') "
    "$general_outline'second outline' "
    "29+:($general_outline'outline' [r]'first faces' [r]'second faces' r'value 1' $general_law r'value 2') "
    "r'value 3' $general_law r'value 4' $general_law r'value 5' 8i 20+:2r [h [r] i] 2h r'value 6' [r] b [r] 2b -28:3r "
    "2i r'first datum' i r'second datum' r 29+:3r i 4r 19+:2i 20+:i 19+:b";

// Used below version 20 only, so it has no branches for later versions. The field names are those
// of the text above, so general_block needs no second form.
constexpr fixed_text old_pocket_text =
    "3d'first' 3d'second' 3d'third' 3d'fourth' [r]'first faces' [r]'second faces' r'value 1' $old_pocket_law "
    "$general_outline'outline' r'value 2' $general_outline'second outline' r'value 3' $old_pocket_law r'value 4' $old_pocket_law "
    "r'value 5' 8i [h [r] i] 2h r'value 6' [r] b [r] 2b 3r 2i r'first datum' i r'second datum' r i 4r 19:(2i b)";

UG_ITERATOR* list_faces(const ug_feature_record& feature, const std::vector<ref>& faces, ref datum) {
    std::vector<ug_entity*> found;
    for (ref face : faces) found.push_back(object_as<ug_face>(feature, face));
    const auto* made_by = feature.link<ug_feature_record>(datum);
    // The object made by the datum's feature goes last: two faces and a datum make a list of
    // three.
    if (made_by) found.push_back(made_by->made_object());
    return keep_list(*feature.part, found);
}

void append_objects(std::vector<ug_entity*>& list, const ug_feature_record& feature, const stored_outline& outline) {
    for (ref object : outline.objects) list.push_back(object_of(feature, object));
}

// The kinds set the length. With three kinds and two values the third entry gets 0; values beyond
// the kinds are ignored.
const UG_FEAT_OUTLINE_ENTRY* list_entries(const ug_feature_record& feature, const stored_outline& outline) {
    std::vector<UG_FEAT_OUTLINE_ENTRY> entries;
    for (std::size_t i = 0; i < outline.kinds.size(); i++)
        entries.push_back({.kind = outline.kinds[i], .value = i < outline.values.size() ? outline.values[i] : 0});
    return table_of(feature, std::move(entries));
}

// A pocket keeps its two outlines apart.
template <class Block> Block general_block(const ug_feature_record& feature, const stored_general& stored) {
    Block block{};
    block.first_faces = list_faces(feature, stored.first_faces, stored.first_datum);
    block.second_faces = list_faces(feature, stored.second_faces, stored.second_datum);
    std::vector<ug_entity*> outline, second_outline;
    append_objects(outline, feature, stored.outline);
    // With four objects in the first outline and three in the second, a pad gets one list of seven
    // and an empty second list, a pocket lists of four and three.
    append_objects(std::is_same_v<Block, UG_FEAT_GENERAL_POCKET> ? second_outline : outline, feature, stored.second_outline);
    block.outline = keep_list(*feature.part, outline);
    block.second_outline = keep_list(*feature.part, second_outline);
    std::ranges::copy(stored.first, block.first_vector);
    std::ranges::copy(stored.second, block.second_vector);
    std::ranges::copy(stored.third, block.third_vector);
    std::ranges::copy(stored.fourth, block.fourth_vector);
    block.value1 = name_of(feature, stored.value1);
    block.value2 = name_of(feature, stored.value2);
    block.value3 = name_of(feature, stored.value3);
    block.value4 = name_of(feature, stored.value4);
    block.value5 = name_of(feature, stored.value5);
    block.value6 = name_of(feature, stored.value6);
    block.entry_count = static_cast<std::int32_t>(stored.outline.kinds.size());
    block.entries = list_entries(feature, stored.outline);
    block.second_entries = list_entries(feature, stored.second_outline);
    return block;
}

// Before NX 2 the laws of a pocket may lack the index that those of a pad have: what leads to the end of the record is right.
struct general_pocket final
    : stored_parameters<text, stored_general, UG_FEAT_GENERAL_POCKET, general_block<UG_FEAT_GENERAL_POCKET>> {
    void read(record& in) override {
        // A wrong layout can still read without an error, so the try also reads the tail and
        // demands that nothing is left. The throw makes the attempt fail. On success the position
        // goes back to the start of the tail, which is yet to be read for real.
        auto read_as_pad = [&] {
            stored_parameters::read(in);
            const std::size_t end = in.position();
            in.read<"$tail", feature_blocks>();
            if (in.left() != 0) throw VORAN_READ_FAILED;
            in.seek(end);
        };
        if (in.version >= 20) return stored_parameters::read(in);
        if (in.attempt(read_as_pad)) return;
        // The failed try may have filled some fields, so they are emptied before the old layout is
        // read.
        stored = {};
        in.fill<old_pocket_text, feature_blocks>(stored);
    }
};

// The pocket needs its own maker because make_parameters would create a plain stored_parameters,
// without the fallback to the old layout. Its result is converted explicitly so that the lambda
// has the return type of the other makers.
constexpr parameter_class rows[] = {
    {"GEN_PAD_PARMS", make_parameters<text, general_block<UG_FEAT_GENERAL_PAD>>},
    {"GEN_PKT_PARMS", [] { return std::unique_ptr<feature_parameters>(std::make_unique<general_pocket>()); }},
};

}  // namespace

const std::span<const parameter_class> general_pad_parameters = rows;

}  // namespace voran
