/*
 * Reads simple, counterbore, countersink and taper holes and answers what hosts ask about them.
 * Reading only stores references: first the part that all holes share, then the sizes in the order
 * of their kind. make_block resolves them through the feature into names, numbers and a limit
 * face, and also fills the placement array. Some getters take their answer from that block, others
 * resolve a single reference themselves.
 */
#include "feature/hole.h"

#include "feature/feature_blocks.h"

namespace voran {
namespace {

// The sizes of a hole stand behind what all holes have, in an order of their own.
template <UG_HOLE_KIND hole_kind, fixed_text sizes_text, ref ug_hole::*... sizes> struct hole_of final : ug_hole {
    hole_of() : ug_hole(hole_kind) {}
    void read(record& in) override {
        in.read<"$hole'hole'", feature_blocks>(hole);
        // Needs one member pointer for each quoted name, in the same order. Taper holes have a
        // reference without a name between depth and taper angle; it is read over and has no
        // pointer.
        in.read<sizes_text>(this->*sizes...);
    }
};
template <class Hole> std::unique_ptr<feature_parameters> make() { return std::make_unique<Hole>(); }

using simple =
    hole_of<UG_HOLE_SIMPLE, "r'diameter' r'depth' r'tip angle'", &ug_hole::diameter, &ug_hole::depth, &ug_hole::tip_angle>;
using counterbore = hole_of<UG_HOLE_COUNTERBORE, "r'diameter' r'counterbore diameter' r'depth' r'counterbore depth' r'tip angle'",
                            &ug_hole::diameter, &ug_hole::top_diameter, &ug_hole::depth, &ug_hole::top_size, &ug_hole::tip_angle>;
using countersink = hole_of<UG_HOLE_COUNTERSINK, "r'diameter' r'countersink diameter' r'depth' r'countersink angle' r'tip angle'",
                            &ug_hole::diameter, &ug_hole::top_diameter, &ug_hole::depth, &ug_hole::top_size, &ug_hole::tip_angle>;
using taper =
    hole_of<UG_HOLE_TAPER, "r'diameter' r'depth' r r'taper angle'", &ug_hole::diameter, &ug_hole::depth, &ug_hole::taper_angle>;

constexpr parameter_class rows[] = {
    {"SIMPLE_HOLE_PARMS", make<simple>},
    {"CBORE_HOLE_PARMS", make<counterbore>},
    {"CSUNK_HOLE_PARMS", make<countersink>},
    {"ModlFeature::TaperHoleParms", make<taper>},  // never seen in a file
};

}  // namespace

const std::span<const parameter_class> hole_parameters = rows;

std::vector<ug_expression*> ug_hole::expressions() const {
    // Puts the place and the sizes into one object, so that one call collects the expressions of
    // both.
    struct {
        stored_place place;
        std::array<ref, 6> sizes;
    } all{hole.place, {diameter, top_diameter, depth, top_size, tip_angle, taper_angle}};
    return expressions_in(all);
}

UG_FEAT_HOLE ug_hole::make_block() {
    auto value = [&](ref stored) { return value_of(*feature, stored); };
    const parameter_value end = value(depth);
    // A face that is gone is a limit too.
    const auto* constraint = feature->link<ug_parm_constraint>(depth);
    // The depth is a constraint, but its limit leads to no entity. Thus a plain depth gives its
    // name, a constraint with a face gives has_limit and that face, and a constraint without one
    // gives is_through and no has_limit.
    const bool is_through = constraint && !constraint->link<ug_entity>(constraint->limit);
    UG_FEAT_HOLE block{.head = head_of(*feature, hole.place),
                       .type_code = feature->type_code,
                       .diameter = value(diameter).name,
                       .top_diameter = value(top_diameter).name,
                       .depth = end.ends_at_limit ? nullptr : end.name,
                       .top_size = value(top_size).number,
                       .tip_angle = value(tip_angle).number,
                       .taper_angle = value(taper_angle).number,
                       .has_limit = end.ends_at_limit && !is_through,
                       .limit = end.limit,
                       .is_through = is_through,
                       .placement = placement_of(*feature)};
    // The inner copy returns where it stopped, and the position goes on from there: with three
    // numbers each, the direction fills 0 to 2 and the position 3 to 5.
    std::ranges::copy(block.head.position, std::ranges::copy(block.head.direction, lists.direction_and_position.begin()).out);
    return block;
}

// top_size is a depth in a counterbore and an angle in a countersink. The check of the kind keeps
// GetCounterboreDepth from handing out an angle; value is null in that case.
VORAN_ERROR ug_hole::give_value(UG_PART_EXPRESSION*& value, ref stored, UG_HOLE_KIND only_of) {
    value = nullptr;
    return kind == only_of ? give_expression(*feature, stored, value) : VORAN_NOT_THIS_KIND;
}

VORAN_ERROR ug_hole::GetHoleType(std::uint32_t& to) {
    to = kind;
    return VORAN_OK;
}
VORAN_ERROR ug_hole::GetPlacement(const double*& direction_and_position) {
    // The block itself is not used, but making it is what fills the array. The pointer leads into
    // this object and is good only as long as it lives.
    return give_made(direction_and_position, [&](auto&) { return lists.direction_and_position.data(); });
}
VORAN_ERROR ug_hole::IsLimitUnresolved(std::uint8_t& is_through) {
    return give_made(is_through, [](const auto& block) { return block.is_through; });
}
VORAN_ERROR ug_hole::GetLimitFace(UG_ENTITY*& limit) {
    return give_made(limit, [](const auto& block) { return block.limit; });
}

}  // namespace voran

UG_FEATURE_HOLE* UG_FEATURE_HOLE::cast(UG_FEATURE* feature) { return voran::feature_cast<UG_FEATURE_HOLE>(feature); }
