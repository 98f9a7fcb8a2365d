/*
 * Reads the parameters of pads, pockets, bosses, slots and grooves and turns them into the blocks
 * that hosts get. Each row at the end pairs class names with a layout text and a block function;
 * the text says what is read into the stored struct, and the function makes the block from it.
 * Round pockets pass through the function for rectangular ones, while grooves and slots share
 * templates that differ by the number of their sizes.
 */
#include "feature/parameter_block.h"
#include "feature/placement.h"

// Pads, pockets, bosses, slots and grooves
namespace voran {
namespace {

// The members stand in the order of the quoted names in the layout of RECT_PAD_PARMS; keep the two
// in step. The last two references of that layout have no name and no member here.
struct stored_pad {
    stored_place place;
    std::array<ref, 3> x_direction;
    ref length, width, height, corner_radius, taper_angle;
};

UG_FEAT_RECT_PAD pad_block(const ug_feature_record& feature, const stored_pad& pad) {
    // The direction is stored as three references and goes out as numbers, while the sizes go out
    // through name_of.
    const auto [x, y, z] = vector_of(feature, pad.x_direction);
    return {.head = head_of(feature, pad.place),
            .length = name_of(feature, pad.length),
            .width = name_of(feature, pad.width),
            .height = name_of(feature, pad.height),
            .corner_radius = name_of(feature, pad.corner_radius),
            .taper_angle = name_of(feature, pad.taper_angle),
            .x_direction = {x, y, z},
            .placement = placement_of(feature)};
}

struct stored_pocket {
    stored_place place;
    std::array<ref, 3> x_direction;
    ref length, width, depth, corner_radius, floor_radius, taper_angle;
};

// Rectangular and round pockets give the same kind of block, so type_code is what tells a host
// which one it has: 1014 for RECT_POCKET and 1015 for CYL_POCKET.
UG_FEAT_POCKET pocket_block(const ug_feature_record& feature, const stored_pocket& pocket) {
    const auto [x, y, z] = vector_of(feature, pocket.x_direction);
    return {.head = head_of(feature, pocket.place),
            .type_code = feature.type_code,
            .length = name_of(feature, pocket.length),
            .width = name_of(feature, pocket.width),
            .depth = name_of(feature, pocket.depth),
            .corner_radius = name_of(feature, pocket.corner_radius),
            .floor_radius = name_of(feature, pocket.floor_radius),
            .taper_angle = name_of(feature, pocket.taper_angle),
            .x_direction = {x, y, z},
            .placement = placement_of(feature)};
}

struct stored_round_pocket {
    stored_place place;
    ref diameter, depth, floor_radius, taper_angle;
};

// Recasts a round pocket as a rectangular one to share pocket_block. The diameter goes out as the
// length; width, corner radius and direction have nothing stored and are passed on empty. The type
// code still comes from the feature, so a host can tell that the length is a diameter.
UG_FEAT_POCKET round_pocket_block(const ug_feature_record& feature, const stored_round_pocket& pocket) {
    return pocket_block(feature, {.place = pocket.place,
                                  .x_direction = {},
                                  .length = pocket.diameter,
                                  .width = {},
                                  .depth = pocket.depth,
                                  .corner_radius = {},
                                  .floor_radius = pocket.floor_radius,
                                  .taper_angle = pocket.taper_angle});
}

struct stored_boss {
    stored_place place;
    ref diameter, height, taper_angle;
};

UG_FEAT_BOSS boss_block(const ug_feature_record& feature, const stored_boss& boss) {
    return {.head = head_of(feature, boss.place),
            .diameter = name_of(feature, boss.diameter),
            .height = name_of(feature, boss.height),
            .taper_angle = name_of(feature, boss.taper_angle),
            .placement = placement_of(feature)};
}

// count has to equal the number before r'sizes' in the layout: 2 for rectangular and ball end
// grooves, 3 for U grooves.
template <std::size_t count> struct stored_groove {
    stored_place place;
    std::array<ref, count> sizes;
};

template <std::size_t count> UG_FEAT_GROOVE groove_block(const ug_feature_record& feature, const stored_groove<count>& groove) {
    // All sizes start out empty, so a groove with two of them leaves the rest of the array that
    // way. The array of the block must have room for the largest count in use, which is 3.
    UG_FEAT_GROOVE block{
        .head = head_of(feature, groove.place), .type_code = feature.type_code, .sizes = {}, .placement = placement_of(feature)};
    for (std::size_t i = 0; i < count; i++) block.sizes[i] = name_of(feature, groove.sizes[i]);
    return block;
}

// The sizes are width and depth, then one more for U and dovetail slots or two more for T slots.
template <std::size_t count> struct stored_slot {
    stored_place place;
    std::array<ref, 3> along;
    std::array<ref, count> sizes;
    ref length;
};

// A slot from face to face has constraints in place of its position and its length, which end at these faces.
template <std::size_t count> UG_FEAT_SLOT slot_block(const ug_feature_record& feature, const stored_slot<count>& slot) {
    // Gives null for a size that this slot does not have, so the block below can be written once
    // for all counts.
    auto name = [&](std::size_t i) { return i < count ? name_of(feature, slot.sizes[std::min(i, count - 1)]) : nullptr; };
    // The first position value decides what kind of slot this is: if it ends at a limit, the slot
    // runs from face to face.
    const parameter_value start = value_of(feature, slot.place.position[0]), length = value_of(feature, slot.length);
    // For a slot from face to face the length is null and the two end faces are the limits of the
    // start and of the length. Otherwise the length has its name and the second end face is null.
    UG_FEAT_SLOT block{.head = head_of(feature, slot.place),
                       .type_code = feature.type_code,
                       .width = name(0),
                       .depth = name(1),
                       .t_sizes = {},
                       .side_size = count == 3 ? name(2) : nullptr,
                       .length = start.ends_at_limit ? nullptr : length.name,
                       .is_through = start.ends_at_limit,
                       .end_faces = {start.limit, start.ends_at_limit ? length.limit : nullptr},
                       .placement = placement_of(feature)};
    // With four sizes the third and fourth belong to the T; with three, the third went into
    // side_size above; with two, both places stay empty.
    if (count == 4) block.t_sizes[0] = name(2), block.t_sizes[1] = name(3);
    // This replaces the form that head_of has set, so it must come after the block is made. The
    // direction along the slot goes into the head too.
    block.head.form = UG_FEAT_POSITION_AND_LENGTH;
    std::ranges::copy(vector_of(feature, slot.along), block.head.along);
    return block;
}

// Grooves and slots but the rectangular slot were never seen in a file.
constexpr parameter_class rows[] = {
    {"RECT_PAD_PARMS",
     make_parameters<"$place'place' 3r'x direction' r'length' r'width' r'height' r'corner radius' r'taper angle' 2r", pad_block>},
    {"RECT_POCKET_PARMS",
     make_parameters<"$place'place' 3r'x direction' r'length' r'width' r'depth' r'corner radius' r'floor radius' "
                     "r'taper angle' 2r",
                     pocket_block>},
    {"CYL_POCKET_PARMS",
     make_parameters<"$place'place' r'diameter' r'depth' r'floor radius' r'taper angle'", round_pocket_block>},
    {"BOSS_PARMS", make_parameters<"$place'place' r'diameter' r'height' r'taper angle'", boss_block>},
    {"RECT_GROOVE_PARMS BALL_END_GROOVE_PARMS", make_parameters<"$place'place' 2r'sizes' 2r", groove_block<2>>},
    {"U_GROOVE_PARMS", make_parameters<"$place'place' 3r'sizes' 2r", groove_block<3>>},
    {"RECT_SLOT_PARMS BALL_END_SLOT_PARMS", make_parameters<"$place'place' 3r'along' 2r'sizes' r'length' i 2r", slot_block<2>>},
    {"U_SLOT_PARMS DOVE_TAIL_SLOT_PARMS", make_parameters<"$place'place' 3r'along' 3r'sizes' r'length' i 2r", slot_block<3>>},
    {"T_SLOT_PARMS", make_parameters<"$place'place' 3r'along' 4r'sizes' r'length' i 2r", slot_block<4>>},
};

}  // namespace

// The span only points at the rows, which are constants that last as long as the program.
const std::span<const parameter_class> form_parameters = rows;

}  // namespace voran
