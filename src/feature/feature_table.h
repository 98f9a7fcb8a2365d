/*
 * Declares the table through which a host asks about features by id. Methods that return an object
 * or a list use ask, where null stands for every failure; those that return a number and fill an
 * argument mostly use answer, where 1 is success, -1 no such feature, and other values are error
 * codes. The lists it hands out are its own members or are kept elsewhere, and the records belong
 * to the part, so the table must not outlive the part.
 */
#pragma once

#include "feature/feature_lists.h"
#include "object/guard.h"
#include "object/matrix.h"

namespace voran {

// The features of a part, or those that made one object. It owns none of them.
struct ug_features final : UG_FEATURES {
    // Expects features already filtered for hosts, in any order of index. Among features with the
    // same sequence number, the later one in this list is the one that neighbours are counted
    // from.
    ug_features(ug_part& part, const std::vector<ug_feature_record*>& all, const std::vector<ug_expression*>& expressions);

    // Null for an unknown id, and for a feature that hosts don't see.
    ug_feature_record* find(std::uint32_t id) const;
    // Without the holes that a hole package lists.
    ug_feature_iterator listed;

    // Points at the member listed, so the pointer is good as long as the table is.
    UG_FEAT_ITERATOR* GetFeatures() override;
    UG_FEAT_PARM_ITERATOR* GetParameters() override { return &expressions_; }
    std::uint32_t GetAuxValue(std::uint32_t id) override;
    UG_ENTITY* GetRecord(std::uint32_t id) override;
    // Gives the body on which the feature works, or null when it has none.
    UG_ENTITY* GetRelatedObject(std::uint32_t id) override;
    UG_ITERATOR* GetEdgeReferences(std::uint32_t id) override;
    UG_ITERATOR* GetFaceReferences(std::uint32_t id) override;
    UG_MATRIX4X4* GetTransform(std::uint32_t id) override;
    // The number is written only when the answer is 1, so the host must test the answer before
    // using it.
    std::int32_t GetSequenceNumber(std::uint32_t id, std::int32_t& number) override;
    // Any status other than 0 becomes 1: a stored status of 3 gives 1.
    std::int32_t GetStatusFlag(std::uint32_t id, std::uint32_t& flag) override;
    // The name of the user-defined feature goes before the feature's own type name.
    std::int32_t GetTypeName(std::uint32_t id, char*& name) override;
    std::int32_t GetTypeCode(std::uint32_t id, std::int32_t& code) override;
    // Goes by sequence number, not by id or by the order of GetFeatures. With the numbers 1, 2 and
    // 5, the next one after 2 is the feature numbered 5, and after that comes -1 in next, while
    // the answer itself is still 1.
    std::int32_t GetNextFeature(std::uint32_t id, std::int32_t& next) override;
    std::int32_t GetPreviousFeature(std::uint32_t id, std::int32_t& previous) override;
    // Reports success as answer does, with nothing to fill in.
    std::int32_t Reserved14() override { return 1; }
    std::int32_t Reserved15() override { return 1; }

    // In feature_getters.cpp
    std::int32_t GetBlock(std::uint32_t id, UG_FEAT_BLOCK& block) override;
    std::int32_t GetCylinder(std::uint32_t id, UG_FEAT_CYLINDER& cylinder) override;
    std::int32_t GetSphere(std::uint32_t id, UG_FEAT_SPHERE& sphere) override;
    std::int32_t GetCone(std::uint32_t id, UG_FEAT_CONE& cone) override;
    std::int32_t GetHole(std::uint32_t id, UG_FEAT_HOLE& hole) override;
    std::int32_t GetHolePackage(std::uint32_t id, UG_FEAT_HOLE_PACKAGE& package) override;
    std::int32_t GetSlot(std::uint32_t id, UG_FEAT_SLOT& slot) override;
    std::int32_t GetRectangularPad(std::uint32_t id, UG_FEAT_RECT_PAD& pad) override;
    std::int32_t GetGeneralPad(std::uint32_t id, UG_FEAT_GENERAL_PAD& pad) override;
    std::int32_t GetPocket(std::uint32_t id, UG_FEAT_POCKET& pocket) override;
    std::int32_t GetGeneralPocket(std::uint32_t id, UG_FEAT_GENERAL_POCKET& pocket) override;
    std::int32_t GetGroove(std::uint32_t id, UG_FEAT_GROOVE& groove) override;
    std::int32_t GetBoss(std::uint32_t id, UG_FEAT_BOSS& boss) override;
    std::int32_t GetSweepKind(std::uint32_t id, std::int32_t& kind) override;
    std::int32_t GetSweepExtruded(std::uint32_t id, UG_FEAT_SWEEP_EXTRUDED& sweep) override;
    std::int32_t GetSweepRevolved(std::uint32_t id, UG_FEAT_SWEEP_REVOLVED& sweep) override;
    std::int32_t GetSweepCable(std::uint32_t id, UG_FEAT_SWEEP_CABLE& sweep) override;
    std::int32_t GetSweepSwept(std::uint32_t id, UG_FEAT_SWEEP_SWEPT& sweep) override;
    std::int32_t GetThickenSheet(std::uint32_t id, UG_FEAT_THICKEN_SHEET& thicken) override;
    std::int32_t GetUserDefinedFeature(std::uint32_t id, UG_FEAT_UDF& feature) override;
    std::int32_t GetTaper(std::uint32_t id, UG_FEAT_TAPER& taper) override;
    std::int32_t GetChamfer(std::uint32_t id, UG_FEAT_CHAMFER& chamfer) override;
    std::int32_t GetEdgeBlend(std::uint32_t id, UG_FEAT_EDGE_BLEND& blend) override;
    std::int32_t GetFaceBlend(std::uint32_t id, UG_FEAT_FACE_BLEND& blend) override;
    std::int32_t GetHollow(std::uint32_t id, UG_FEAT_HOLLOW& hollow) override;
    std::int32_t GetThread(std::uint32_t id, UG_FEAT_THREAD& thread) override;
    std::int32_t GetBoolean(std::uint32_t id, UG_FEAT_BOOLEAN& boolean) override;
    std::int32_t GetDatumPlane(std::uint32_t id, UG_ENTITY*& plane) override;
    std::int32_t GetOffset(std::uint32_t id, UG_FEAT_OFFSET& offset) override;
    std::int32_t GetScale(std::uint32_t id, UG_FEAT_SCALE& scale) override;
    std::int32_t GetRectangularArray(std::uint32_t id, UG_FEAT_RECTANGULAR_ARRAY& array) override;
    std::int32_t GetCircularArray(std::uint32_t id, UG_FEAT_CIRCULAR_ARRAY& array) override;
    std::int32_t GetInstance(std::uint32_t id, UG_FEAT_INSTANCE& instance) override;
    std::int32_t GetMirrorSet(std::uint32_t id, UG_FEAT_MIRROR_SET& set) override;
    std::int32_t GetMirrorBody(std::uint32_t id, UG_FEAT_MIRROR_BODY& mirror) override;
    std::int32_t GetBrep(std::uint32_t id, UG_ENTITY*& body) override;
    std::int32_t GetSew(std::uint32_t id, UG_FEAT_SEW& sew) override;
    std::int32_t GetTrimSheet(std::uint32_t id, UG_FEAT_TRIM_SHEET& trim) override;
    std::int32_t GetPromotion(std::uint32_t id, UG_ITERATOR*& path, UG_BODY*& body) override;
    std::int32_t GetLinkedBody(std::uint32_t id, UG_FEAT_LINKED_BODY& linked) override;
    std::int32_t GetPointSet(std::uint32_t id, UG_FEAT_POINT_SET& points) override;
    std::int32_t GetFeatureGroup(std::uint32_t id, UG_FEAT_GROUP& group) override;
    std::int32_t GetDatumCsys(std::uint32_t id, UG_ENTITY*& csys) override;
    std::int32_t GetDatumAxis(std::uint32_t id, UG_ENTITY*& axis) override;
    std::int32_t GetDatumPoint(std::uint32_t id, UG_ENTITY*& point) override;
    // Goes through ask, so an unknown id gives null and not -1. Its definition is in
    // feature_table.cpp.
    UG_ITERATOR* GetFeatureObjects(std::uint32_t id) override;
    std::int32_t GetResizeFace(std::uint32_t id, UG_FEAT_RESIZE_FACE& resize) override;
    std::int32_t GetPatternFeature(std::uint32_t id, UG_FEAT_PATTERN& pattern) override;
    std::int32_t GetPatternInstance(std::uint32_t id, UG_FEAT_PATTERN_INSTANCE& instance) override;
    std::int32_t GetPatternGeometry(std::uint32_t id, UG_FEAT_PATTERN_GEOMETRY& pattern) override;

private:
    // What `get` finds in a feature; 0 or null when there is none, or when the document is not active.
    template <class Get> auto ask(std::uint32_t id, Get get) const {
        // Has the type that get returns and starts as null or 0. As it lives outside the guarded
        // block, that value is what remains when get throws.
        decltype(get(std::declval<ug_feature_record&>())) found{};
        guarded([&] {
            // Held for the look-up and for the whole of get, since get may build lists for the
            // part. It is released on a throw too.
            std::scoped_lock hold(part_.lock);
            ug_feature_record* feature = part_.check_document_active() == VORAN_OK ? find(id) : nullptr;
            if (feature) found = get(*feature);
        });
        // The return type is deduced from this line, so the body has to be visible wherever ask is
        // called and can't move to one of the .cpp files.
        return found;
    }
    // 1 when `give` finds what the host wants in a feature, -1 when there is no such feature, or when it throws VORAN_NOT_THIS_KIND.
    template <class Give> std::int32_t answer(std::uint32_t id, Give give) const {
        // Comes before the look-up, so for an inactive document the host gets the error code even
        // when the id is unknown too.
        VORAN_ERROR error = part_.check_document_active();
        if (error != VORAN_OK) return error;
        ug_feature_record* feature = find(id);
        // guarded turns a code thrown by give into a return value, so lambdas can refuse a feature
        // with a plain throw.
        if (feature) error = guarded([&] { give(*feature); });
        // The missing feature has to be tested here: error is still VORAN_OK in that case, and the
        // next line would report 1.
        if (!feature || error == VORAN_NOT_THIS_KIND) return -1;
        return error == VORAN_OK ? 1 : error;
    }
    // The same two results that answer gives for an unknown id: -1, or the error code when the
    // document is not active.
    std::int32_t no_such_feature() const { return part_.when_active(-1, VORAN_DOCUMENT_NOT_ACTIVE); }
    template <class Give> std::int32_t answer_of(feature_code code, std::uint32_t id, Give give) const;
    // step gets its own copy of an iterator into by_sequence_ and returns the feature next to it,
    // or null at the end. The template is defined in feature_table.cpp, where both callers are.
    template <class Step> std::int32_t find_neighbour(std::uint32_t id, std::int32_t& neighbour, Step step) const;
    template <class Block> std::int32_t give_block(std::uint32_t id, Block& block) const;
    std::int32_t give_made(std::uint32_t id, feature_code code, UG_ENTITY*& object) const;

    // Being a reference, it lets const methods such as ask take the part's lock.
    ug_part& part_;
    // Sorted by index for find. Array instances and packed holes are in it, so it can be longer
    // than the other two lists.
    std::vector<ug_feature_record*> by_id_;
    // In ascending order, so a binary search by number lands on the one entry that has it.
    std::vector<ug_feature_record*> by_sequence_;  // the last one of each number; no instances
    ug_feat_parm_iterator expressions_;
};

// All features of a part. Reads them when they are first asked for. Throws for a part of a release that stored them in another way.
ug_features& features_of(ug_part& part);
// Those that made an object; null when there are none.
ug_features* features_of(const ug_entity_details& object);

}  // namespace voran
