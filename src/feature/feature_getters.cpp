/*
 * Answers a host's questions about one feature, looked up by its id. Most getters go through
 * give_block, which finds the parameters by the block type they offer; the others go through
 * answer_of, which compares the type code and then reads the record. Both settle an unknown id or
 * a wrong type with no_such_feature before answer is called, so the work done inside answer can
 * count on a feature that is there.
 */
#include "feature/feature_table.h"
#include "feature/linked.h"
#include "geometry/body.h"
#include "object/guard.h"
#include "voran/pattern_features.h"

// What the designer typed or chose, by the parameters that have it.
//
// A host asks a feature for one thing after the other until it has one, so no exception tells that it is of another type.
namespace voran {

// Runs give only for a feature whose type_code is code. The pointer is tested first, so an id that
// find does not know is not dereferenced. The callback gets the record as its argument and need
// not look it up again.
template <class Give> std::int32_t ug_features::answer_of(feature_code code, std::uint32_t id, Give give) const {
    const ug_feature_record* feature = find(id);
    return feature && feature->type_code == code ? answer(id, give) : no_such_feature();
}

// Block is deduced from the argument and picks the interface: GetHole passes a UG_FEAT_HOLE, so
// the cast looks for gives<UG_FEAT_HOLE> beside feature_parameters in the same object. It goes
// sideways between two unrelated bases, which only dynamic_cast can do. A feature without
// parameters yields null here as well. On null, block is left as the caller passed it.
template <class Block> std::int32_t ug_features::give_block(std::uint32_t id, Block& block) const {
    ug_feature_record* feature = find(id);
    auto* parameters = feature ? dynamic_cast<gives<Block>*>(feature->parameters.get()) : nullptr;
    if (!parameters) return no_such_feature();
    return answer(id, [&](auto&) {
        // Held only while the block is filled and released when the callback ends, so a caller
        // that goes on after give_block, as GetLinkedBody does, no longer has the lock from here.
        std::scoped_lock hold(part_.lock);
        // The cast proves only that the class can offer the block. Whether this one feature has it
        // is known to give alone, and its false leaves the callback as an exception.
        if (!parameters->give(block)) throw VORAN_NOT_THIS_KIND;
    });
}

// Datums, and bodies without a history: one type, one object.
std::int32_t ug_features::give_made(std::uint32_t id, feature_code code, UG_ENTITY*& object) const {
    // Cleared before the test, so that a wrong id or another type leaves null and not the pointer
    // that the caller had in it.
    object = nullptr;
    return answer_of(code, id, [&](const ug_feature_record& feature) { object = feature.made_object(); });
}

// These one-line getters differ only in the block type. A new one needs parameters that derive
// from gives of its block and a line like these; no type code has to be named.
std::int32_t ug_features::GetBlock(std::uint32_t id, UG_FEAT_BLOCK& block) { return give_block(id, block); }
std::int32_t ug_features::GetCylinder(std::uint32_t id, UG_FEAT_CYLINDER& cylinder) { return give_block(id, cylinder); }
std::int32_t ug_features::GetSphere(std::uint32_t id, UG_FEAT_SPHERE& sphere) { return give_block(id, sphere); }
std::int32_t ug_features::GetCone(std::uint32_t id, UG_FEAT_CONE& cone) { return give_block(id, cone); }
std::int32_t ug_features::GetHole(std::uint32_t id, UG_FEAT_HOLE& hole) { return give_block(id, hole); }
std::int32_t ug_features::GetHolePackage(std::uint32_t id, UG_FEAT_HOLE_PACKAGE& package) { return give_block(id, package); }
std::int32_t ug_features::GetSlot(std::uint32_t id, UG_FEAT_SLOT& slot) { return give_block(id, slot); }
std::int32_t ug_features::GetRectangularPad(std::uint32_t id, UG_FEAT_RECT_PAD& pad) { return give_block(id, pad); }
std::int32_t ug_features::GetGeneralPad(std::uint32_t id, UG_FEAT_GENERAL_PAD& pad) { return give_block(id, pad); }
std::int32_t ug_features::GetPocket(std::uint32_t id, UG_FEAT_POCKET& pocket) { return give_block(id, pocket); }
std::int32_t ug_features::GetGeneralPocket(std::uint32_t id, UG_FEAT_GENERAL_POCKET& pocket) { return give_block(id, pocket); }
std::int32_t ug_features::GetGroove(std::uint32_t id, UG_FEAT_GROOVE& groove) { return give_block(id, groove); }
std::int32_t ug_features::GetBoss(std::uint32_t id, UG_FEAT_BOSS& boss) { return give_block(id, boss); }
std::int32_t ug_features::GetSweepExtruded(std::uint32_t id, UG_FEAT_SWEEP_EXTRUDED& sweep) { return give_block(id, sweep); }
std::int32_t ug_features::GetSweepRevolved(std::uint32_t id, UG_FEAT_SWEEP_REVOLVED& sweep) { return give_block(id, sweep); }
std::int32_t ug_features::GetSweepCable(std::uint32_t id, UG_FEAT_SWEEP_CABLE& sweep) { return give_block(id, sweep); }
std::int32_t ug_features::GetSweepSwept(std::uint32_t id, UG_FEAT_SWEEP_SWEPT& sweep) { return give_block(id, sweep); }
std::int32_t ug_features::GetThickenSheet(std::uint32_t id, UG_FEAT_THICKEN_SHEET& thicken) { return give_block(id, thicken); }
std::int32_t ug_features::GetUserDefinedFeature(std::uint32_t id, UG_FEAT_UDF& feature) { return give_block(id, feature); }
std::int32_t ug_features::GetTaper(std::uint32_t id, UG_FEAT_TAPER& taper) { return give_block(id, taper); }
std::int32_t ug_features::GetChamfer(std::uint32_t id, UG_FEAT_CHAMFER& chamfer) { return give_block(id, chamfer); }
std::int32_t ug_features::GetEdgeBlend(std::uint32_t id, UG_FEAT_EDGE_BLEND& blend) { return give_block(id, blend); }
std::int32_t ug_features::GetFaceBlend(std::uint32_t id, UG_FEAT_FACE_BLEND& blend) { return give_block(id, blend); }
std::int32_t ug_features::GetHollow(std::uint32_t id, UG_FEAT_HOLLOW& hollow) { return give_block(id, hollow); }
std::int32_t ug_features::GetThread(std::uint32_t id, UG_FEAT_THREAD& thread) { return give_block(id, thread); }
std::int32_t ug_features::GetBoolean(std::uint32_t id, UG_FEAT_BOOLEAN& boolean) { return give_block(id, boolean); }
// The answer is an object and not a block, so there is no interface to look for and the type code
// has to tell whether the feature fits.
std::int32_t ug_features::GetDatumPlane(std::uint32_t id, UG_ENTITY*& plane) { return give_made(id, datum_plane_feature, plane); }
std::int32_t ug_features::GetOffset(std::uint32_t id, UG_FEAT_OFFSET& offset) { return give_block(id, offset); }
std::int32_t ug_features::GetScale(std::uint32_t id, UG_FEAT_SCALE& scale) { return give_block(id, scale); }
std::int32_t ug_features::GetRectangularArray(std::uint32_t id, UG_FEAT_RECTANGULAR_ARRAY& array) {
    return give_block(id, array);
}
std::int32_t ug_features::GetCircularArray(std::uint32_t id, UG_FEAT_CIRCULAR_ARRAY& array) { return give_block(id, array); }
std::int32_t ug_features::GetInstance(std::uint32_t id, UG_FEAT_INSTANCE& instance) { return give_block(id, instance); }
std::int32_t ug_features::GetMirrorSet(std::uint32_t id, UG_FEAT_MIRROR_SET& set) { return give_block(id, set); }
std::int32_t ug_features::GetMirrorBody(std::uint32_t id, UG_FEAT_MIRROR_BODY& mirror) { return give_block(id, mirror); }
// Here body() takes the last of the owned objects in the tail of the record and looks it up among
// the bodies of the part. When the tail owns nothing the answer is null, although the feature is
// of the right type.
std::int32_t ug_features::GetBrep(std::uint32_t id, UG_ENTITY*& body) {
    body = nullptr;
    return answer_of(brep_feature, id, [&](const ug_feature_record& feature) { body = feature.body(); });
}
std::int32_t ug_features::GetSew(std::uint32_t id, UG_FEAT_SEW& sew) { return give_block(id, sew); }
std::int32_t ug_features::GetTrimSheet(std::uint32_t id, UG_FEAT_TRIM_SHEET& trim) { return give_block(id, trim); }
std::int32_t ug_features::GetLinkedBody(std::uint32_t id, UG_FEAT_LINKED_BODY& linked) {
    linked = {};
    linked_source source;
    std::int32_t result = give_block(id, source);
    // The second step, which turns the source into the body, is taken only after a result of 1.
    // Any other result is returned unchanged, with linked still empty.
    return result == 1 ? answer(id, [&](auto&) { linked = find_linked_body(part_, source); }) : result;
}
std::int32_t ug_features::GetPointSet(std::uint32_t id, UG_FEAT_POINT_SET& points) {
    // Emptied first, so that a refused id leaves no pointers of an earlier call in the block.
    points = {};
    return give_block(id, points);
}
std::int32_t ug_features::GetFeatureGroup(std::uint32_t id, UG_FEAT_GROUP& group) { return give_block(id, group); }
std::int32_t ug_features::GetDatumCsys(std::uint32_t id, UG_ENTITY*& csys) { return give_made(id, datum_csys_feature, csys); }
std::int32_t ug_features::GetDatumAxis(std::uint32_t id, UG_ENTITY*& axis) { return give_made(id, datum_axis_feature, axis); }
std::int32_t ug_features::GetDatumPoint(std::uint32_t id, UG_ENTITY*& point) { return give_made(id, point_feature, point); }
std::int32_t ug_features::GetResizeFace(std::uint32_t id, UG_FEAT_RESIZE_FACE& resize) { return give_block(id, resize); }
std::int32_t ug_features::GetPatternFeature(std::uint32_t id, UG_FEAT_PATTERN& pattern) { return give_block(id, pattern); }
std::int32_t ug_features::GetPatternInstance(std::uint32_t id, UG_FEAT_PATTERN_INSTANCE& instance) {
    return give_block(id, instance);
}
std::int32_t ug_features::GetPatternGeometry(std::uint32_t id, UG_FEAT_PATTERN_GEOMETRY& pattern) {
    return give_block(id, pattern);
}
std::int32_t ug_features::GetSweepKind(std::uint32_t id, std::int32_t& kind) {
    return answer_of(sweep_feature, id, [&](const ug_feature_record& feature) {
        const feature_parameters* parameters = feature.parameters.get();
        // The place in this array is the number that the host gets: 0 for extruded, 1 for
        // revolved, 2 for cable, 3 for swept. A cable sweep gives false, false, true, false; the
        // search stops at the third entry and found - kinds is 2. Changing the order changes the
        // answers.
        const bool kinds[] = {dynamic_cast<const gives<UG_FEAT_SWEEP_EXTRUDED>*>(parameters) != nullptr,
                              dynamic_cast<const gives<UG_FEAT_SWEEP_REVOLVED>*>(parameters) != nullptr,
                              dynamic_cast<const gives<UG_FEAT_SWEEP_CABLE>*>(parameters) != nullptr,
                              dynamic_cast<const gives<UG_FEAT_SWEEP_SWEPT>*>(parameters) != nullptr};
        // Without a match the search returns the end, whose distance of 4 would look like one more
        // kind, so that case becomes -1. A feature without parameters ends there too, as casting
        // null gives null four times.
        auto found = std::ranges::find(kinds, true);
        kind = found == std::end(kinds) ? -1 : static_cast<std::int32_t>(found - kinds);
    });
}

std::int32_t ug_features::GetPromotion(std::uint32_t id, UG_ITERATOR*& path, UG_BODY*& body) {
    path = nullptr;
    body = nullptr;
    return answer_of(promotion_feature, id, [&](const ug_feature_record& feature) {
        std::vector<ug_entity*> instances;
        // Fills instances on the way to the body, so it has to run before keep_list turns them
        // into the path.
        ug_solid* promoted = find_promoted_body(feature, instances);
        path = keep_list(part_, instances);
        // A cast of null is null, so a body that was not found needs no test of its own.
        body = dynamic_cast<UG_BODY*>(promoted);
    });
}

}  // namespace voran
