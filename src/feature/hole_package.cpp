/*
 * Reads a hole package, works out which form its holes have and makes the block for hosts. read
 * fills the stored struct from the record, then hole_sizes::take settles the form and copies the
 * sizes in use. make_block lists the member holes with their places and adds the sizes that belong
 * to the form. connect looks at another feature and so has to wait until all are read. The getters
 * answer from the settled sizes, the stored part or the lists.
 */
#include "feature/hole_package.h"

#include "feature/feature_blocks.h"
#include "geometry/points.h"

namespace voran {
namespace {

// Sizes that are missing and sizes that are switched off come out alike: is_off is 1 and the
// references are empty. What is still stored in a chamfer that is off therefore never reaches the
// block.
template <class Sizes> Sizes in_use(const std::optional<Sizes>& stored) {
    if (stored && stored->is_off == 0) return *stored;
    Sizes none;
    none.is_off = 1;
    return none;
}

// Of a standard, as "ISO" or "M8", the text and not its formula, which has quotes.
const char* text_of(const ug_expression* expression) {
    if (!expression) return nullptr;
    // The pointer leads into the expression and lives no longer than it does.
    return (expression->kind == UG_EXPRESSION_STRING ? expression->string : expression->definition.formula).c_str();
}

// The class name alone says whether the package is linked, so this is known before the record is
// read.
template <bool is_linked> std::unique_ptr<feature_parameters> make() { return std::make_unique<ug_hole_package>(is_linked); }

constexpr parameter_class rows[] = {
    {"ModlFeature::HolePackageParms", make<false>},
    {"ModlFeature::LinkedHolePackageParms", make<true>},
};

}  // namespace

const std::span<const parameter_class> hole_package_parameters = rows;

// The form is settled in steps, and later ones win. A stored relief makes it threaded or
// clearance, a screw makes it clearance whatever the relief said, and a standard without a screw
// turns a form that is still general into drill.
void hole_sizes::take(const ug_feature_record& of, const stored_hole_package& stored) {
    feature = &of;
    if (stored.made_to) standard = *stored.made_to;
    if (stored.thread) {
        thread_length = stored.thread->length;
        thread_flag = stored.thread->kind == 2;
    }
    if (stored.common) {
        const stored_hole& hole = stored.common->hole;
        relief = in_use(hole.relief);
        chamfer1 = in_use(hole.chamfers[0]);
        chamfer2 = in_use(hole.chamfers[1]);
        chamfer3 = in_use(hole.chamfers[2]);
        // Asks hole.relief, not relief, because only the stored one shows whether there was any. A
        // relief that is off, or one with an angle, means threaded; one that is on and has no
        // angle means clearance.
        if (hole.relief) kind = relief.is_off || relief.angle ? UG_HOLE_FORM_THREADED : UG_HOLE_FORM_CLEARANCE;
    }
    if (standard.screw) kind = UG_HOLE_FORM_CLEARANCE;
    else if (stored.made_to && kind == UG_HOLE_FORM_GENERAL) kind = UG_HOLE_FORM_DRILL;
}

VORAN_ERROR hole_sizes::give(std::uint32_t of_kind, ref stored, value& to) const {
    to = nullptr;
    return of_kind == kind ? give_expression(*feature, stored, to) : VORAN_NOT_THIS_KIND;
}

void ug_hole_package::read(record& in) {
    // The unnamed references after each common part, 3, 5 or 4, are as many as the sizes that
    // hole.cpp reads for these kinds. They are read over here.
    in.fill<
        "r [<EntityFeatureMap: r'hole' r'point' i 29+:i b>]'holes' "
        "<SIMPLE_HOLE_PARMS: $releases $schema $hole'hole' 3r | CBORE_HOLE_PARMS CSUNK_HOLE_PARMS: $releases $schema $hole'hole' 5r "
        "| TaperHoleParms: $releases $schema $hole'hole' 4r>'common' "
        "<SYMB_THD_PARMS: $releases $schema $thread>'thread' <HoleStandard: r'name' r'size' r r'screw' r'fit' r 33+:(h i)>'made to' "
        "33+:<CurvyToPSMOptionData: 5d 5b> r 5i",
        feature_blocks>(stored);
    // This part follows the common layout in the record, so it can only be read after it.
    if (is_linked) in.read<"r $wave r'linked' r 29+:i", feature_blocks>(linked);
    sizes.take(*feature, stored);
}

void ug_hole_package::take_option(record&, const optional_member& member, stored_values&& value) {
    if (member.owner.ends_with("SYMB_THD_PARMS") && !value.integers.empty())
        sizes.thread_length_choice = static_cast<std::uint32_t>(value.integers.back());
}

// Passes the sequence number on to the linked feature, but only where that still has -1; a number
// it already has is kept.
void ug_hole_package::connect() {
    auto* other = feature->link<ug_feature_record>(linked);
    if (other && other->tail.sequence == -1) other->tail.sequence = feature->tail.sequence;
}

std::vector<ug_expression*> ug_hole_package::expressions() const {
    return expressions_in(std::array{sizes.standard.size, sizes.standard.fit, sizes.thread_length, sizes.relief.depth,
                                     sizes.relief.angle, sizes.relief.diameter, sizes.chamfer1.size, sizes.chamfer1.angle,
                                     sizes.chamfer2.size, sizes.chamfer2.angle, sizes.chamfer3.size, sizes.chamfer3.angle});
}

// Each form fills what the simpler ones do and then some, and returns when it has all of its own.
// A general form stops after members, standard and flag, a drill after the first two chamfers,
// clearance after neck chamfer and relief depth; only threaded goes to the end. What is not
// reached stays empty from the initial braces.
UG_FEAT_HOLE_PACKAGE ug_hole_package::make_block() {
    auto name = [&](ref stored) { return name_of(*feature, stored); };
    auto text = [&](ref stored) { return text_of(value_of(*feature, stored).expression); };
    auto chamfer = [&](const hole_sizes::chamfer_sizes& stored) {
        return UG_FEAT_HOLE_CHAMFER{.is_there = !stored.is_off, .size = name(stored.size), .angle = name(stored.angle)};
    };
    std::vector<ref> holes;
    for (const stored_hole_package::member& member : stored.holes) {
        auto* record = feature->link<ug_feature_record>(member.hole);
        // A member whose hole is gone is left out of both lists, so that places and holes keep the
        // same order. If only the point is missing, the place stays in the list with its default
        // location.
        if (!record) continue;
        holes.push_back(member.hole);
        UG_FEAT_HOLE_PACKAGE_MEMBER& place = lists.places.emplace_back();
        if (auto* hole = feature_cast<ug_hole>(record)) std::ranges::copy(hole->block().head.direction, place.direction);
        if (auto* point = feature->target<ug_point>(member.point)) std::ranges::copy(point->position, place.location);
    }
    lists.holes = feature_links(*feature, holes);

    UG_FEAT_HOLE_PACKAGE block{};
    block.count = lists.holes.count();
    block.holes = lists.holes.ids();
    // Hosts get null for an empty list.
    block.places = lists.places.empty() ? nullptr : lists.places.data();
    block.form = sizes.kind;
    block.standard = text(sizes.standard.name);
    block.flag = stored.common && stored.common->hole.is_packaged == 1;
    if (sizes.kind == UG_HOLE_FORM_GENERAL) return block;

    const bool is_threaded = sizes.kind == UG_HOLE_FORM_THREADED;
    block.size = text(sizes.standard.size);
    (is_threaded ? block.thread_fit : block.fit) = text(sizes.standard.fit);
    block.screw = text(sizes.standard.screw);
    block.start_chamfer = chamfer(sizes.chamfer1);
    block.end_chamfer = chamfer(sizes.chamfer2);
    if (sizes.kind == UG_HOLE_FORM_CLEARANCE) block.neck_chamfer = chamfer(sizes.chamfer3);
    if (sizes.kind == UG_HOLE_FORM_DRILL) return block;

    block.has_relief = !sizes.relief.is_off;
    block.relief_depth = name(sizes.relief.depth);
    if (!is_threaded) return block;
    block.relief_angle = name(sizes.relief.angle);
    block.relief_diameter = name(sizes.relief.diameter);
    block.thread_length_choice = sizes.thread_length_choice;
    block.thread_length = name(sizes.thread_length);
    block.thread_flag = sizes.thread_flag;
    return block;
}

VORAN_ERROR ug_hole_package::GetForm(std::uint32_t& to) { return answer(sizes.kind, to); }

VORAN_ERROR ug_hole_package::GetMembers(UG_FEATURE_ITERATOR*& holes) {
    return give_made(holes, [&](auto&) { return lists.holes.count() ? lists.holes.list : nullptr; });
}

VORAN_ERROR ug_hole_package::GetFormAndDimension(UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION*& to) {
    // The pointer leads to a member of this object, so it must not outlive the package. A general
    // form has no dimensions to give.
    to = sizes.kind == UG_HOLE_FORM_GENERAL ? nullptr : &sizes;
    return to ? VORAN_OK : VORAN_NOT_THIS_KIND;
}

VORAN_ERROR ug_hole_package::GetFlag(std::uint8_t& flag) {
    // The same test as for block.flag in make_block; both have to agree.
    return answer(stored.common && stored.common->hole.is_packaged == 1, flag);
}

}  // namespace voran

UG_FEATURE_HOLE_PACKAGE* UG_FEATURE_HOLE_PACKAGE::cast(UG_FEATURE* feature) {
    return voran::feature_cast<UG_FEATURE_HOLE_PACKAGE>(feature);
}
