#pragma once

#include "voran/entity.h"

// The steps by which a part was modelled: without sketches, but with helpers that its part navigator hides. A host finds them in
// UG_PART::GetFeatures, and those that made an object in UG_ENTITY::GetOwningFeatures.

struct UG_BODY;
struct UG_FEATURE_ITERATOR;

// What the typed getters of UG_FEATURES give.
struct UG_FEAT_BLOCK;
struct UG_FEAT_BOOLEAN;
struct UG_FEAT_BOSS;
struct UG_FEAT_CHAMFER;
struct UG_FEAT_CIRCULAR_ARRAY;
struct UG_FEAT_CONE;
struct UG_FEAT_CYLINDER;
struct UG_FEAT_EDGE_BLEND;
struct UG_FEAT_FACE_BLEND;
struct UG_FEAT_GENERAL_PAD;
struct UG_FEAT_GENERAL_POCKET;
struct UG_FEAT_GROOVE;
struct UG_FEAT_HOLE;
struct UG_FEAT_HOLE_PACKAGE;
struct UG_FEAT_HOLLOW;
struct UG_FEAT_INSTANCE;
struct UG_FEAT_LINKED_BODY;
struct UG_FEAT_MIRROR_BODY;
struct UG_FEAT_MIRROR_SET;
struct UG_FEAT_OFFSET;
struct UG_FEAT_PATTERN;
struct UG_FEAT_PATTERN_GEOMETRY;
struct UG_FEAT_PATTERN_INSTANCE;
struct UG_FEAT_POCKET;
struct UG_FEAT_POINT_SET;
struct UG_FEAT_RECTANGULAR_ARRAY;
struct UG_FEAT_RECT_PAD;
struct UG_FEAT_RESIZE_FACE;
struct UG_FEAT_SCALE;
struct UG_FEAT_SEW;
struct UG_FEAT_SLOT;
struct UG_FEAT_SPHERE;
struct UG_FEAT_SWEEP_CABLE;
struct UG_FEAT_SWEEP_EXTRUDED;
struct UG_FEAT_SWEEP_REVOLVED;
struct UG_FEAT_SWEEP_SWEPT;
struct UG_FEAT_TAPER;
struct UG_FEAT_THICKEN_SHEET;
struct UG_FEAT_THREAD;
struct UG_FEAT_TRIM_SHEET;
struct UG_FEAT_UDF;

// Kinds with an interface of their own; all others are -1.
enum UG_FEATURE_KIND : std::int32_t {
    UG_FEATURE_KIND_HOLE = 0,
    UG_FEATURE_KIND_HOLE_PACKAGE = 1,
    UG_FEATURE_KIND_RECTANGULAR_ARRAY = 2,
    UG_FEATURE_KIND_CIRCULAR_ARRAY = 3,
    UG_FEATURE_KIND_INSTANCE = 4,
    UG_FEATURE_KIND_MIRROR_SET = 5,
    UG_FEATURE_KIND_PATTERN = 6,
    UG_FEATURE_KIND_PATTERN_INSTANCE = 7,
    UG_FEATURE_KIND_GROUP = 8,
};

// One step. All operations answer VORAN_OK, also when the document is not active.
struct UG_FEATURE {
    virtual VORAN_ERROR GetKind(std::int32_t& kind) = 0;
    // The place in the part navigator. Helpers, copies of a pattern and holes of a package have that of their owner.
    virtual VORAN_ERROR GetSequenceNumber(std::int32_t& number) = 0;
    virtual VORAN_ERROR GetRecord(UG_ENTITY*& record) = 0;
    // 1 for a feature that is not in the model: suppressed, or failed to update
    virtual VORAN_ERROR GetStatusFlag(std::uint8_t& flag) = 0;
    // The bodies that it made or works on. The list belongs to the library.
    virtual VORAN_ERROR GetOwnedObjects(UG_ITERATOR*& objects) = 0;

protected:
    ~UG_FEATURE() = default;
};

// Features that belong together, as UG_FEATURE. UG_PART::GetFeatureIterator has the same features in the same order as
// UG_FEATURES::GetFeatures: so a host gets from a UG_FEATURE to its id.
struct UG_FEATURE_ITERATOR {
    virtual std::int32_t GetCount() = 0;
    virtual UG_FEATURE* GetFeature(std::int32_t index) = 0;  // null beyond the list

protected:
    ~UG_FEATURE_ITERATOR() = default;
};

// The same by their ids, with which UG_FEATURES is asked.
struct UG_FEAT_ITERATOR {
    virtual std::int32_t GetCount() = 0;
    virtual std::uint32_t GetFeatureId(std::int32_t index) = 0;  // 0 beyond the list

protected:
    ~UG_FEAT_ITERATOR() = default;
};

// The expressions by which features are driven, in the order of their names. Names and formulas belong to the library.
struct UG_FEAT_PARM_ITERATOR {
    virtual std::int32_t GetCount() = 0;
    // Null, null and 0 beyond the list. Leaves everything as it is when the document is not active.
    virtual void GetParameter(std::int32_t index, const char*& name, const char*& formula, double& value) = 0;
    virtual const char* GetExpressionText(const char* name) = 0;
    virtual double GetValue(const char* name) = 0;  // in the unit of the part, as the value above

protected:
    ~UG_FEAT_PARM_ITERATOR() = default;
};

// Features that the designer put into a folder of the part navigator.
struct VORAN_API UG_FEATURE_GROUP {
    static UG_FEATURE_GROUP* cast(UG_FEATURE* feature);

    // 0 or 1, as stored
    virtual VORAN_ERROR GetGroupType(std::uint32_t& type) = 0;
    virtual VORAN_ERROR GetMembers(UG_FEATURE_ITERATOR*& members) = 0;  // null for an empty group

protected:
    ~UG_FEATURE_GROUP() = default;
};
struct UG_FEAT_GROUP {
    std::uint32_t type;  // as UG_FEATURE_GROUP::GetGroupType
    std::uint32_t count;
    const std::uint32_t* members;  // their ids, also those of sketches, for which UG_FEATURES answers -1; belong to the library
};
static_assert(sizeof(UG_FEAT_GROUP) == 16);

// The features of a part, or those that made an object.
//
// A feature is known by its id, which it keeps as long as the part is open. Operations that give a number answer 1 when they found the
// feature and it is of their type, -1 when not, and a VORAN_ERROR when they fail, as when the document is not active. Then they leave
// their block as it is; what consists of pointers only is null. All others answer null or 0. What a block points at belongs to the
// library.
struct UG_FEATURES {
    // In the order of the file, which need not be that of the part navigator. Holes of a hole package are only in the package.
    virtual UG_FEAT_ITERATOR* GetFeatures() = 0;
    // All numbers among the expressions of a part; for an object those of its features.
    virtual UG_FEAT_PARM_ITERATOR* GetParameters() = 0;

    // The number by which the stored features know the last of their results; 4294967295 for an unknown feature.
    virtual std::uint32_t GetAuxValue(std::uint32_t id) = 0;
    virtual UG_ENTITY* GetRecord(std::uint32_t id) = 0;
    // The body on which the feature works. Later features may have used it up: then it has no faces. Null when there is none, for a
    // suppressed feature, and for some masters of arrays.
    virtual UG_ENTITY* GetRelatedObject(std::uint32_t id) = 0;
    // The edges and faces that the feature made. Those of a feature with type code -100 only know it themselves.
    virtual UG_ITERATOR* GetEdgeReferences(std::uint32_t id) = 0;
    virtual UG_ITERATOR* GetFaceReferences(std::uint32_t id) = 0;
    // Takes the numbers of a feature to its place in the part, and those of its master for a copy in an array. Null when they stand
    // there already.
    virtual UG_MATRIX4X4* GetTransform(std::uint32_t id) = 0;

    virtual std::int32_t GetSequenceNumber(std::uint32_t id, std::int32_t& number) = 0;
    // As UG_FEATURE::GetStatusFlag.
    virtual std::int32_t GetStatusFlag(std::uint32_t id, std::uint32_t& flag) = 0;
    // The host frees the name; null when there is no such feature.
    virtual std::int32_t GetTypeName(std::uint32_t id, char*& name) = 0;
    // 1000 to 1079; -100 for a type that the library does not know.
    virtual std::int32_t GetTypeCode(std::uint32_t id, std::int32_t& code) = 0;
    // The neighbours in the part navigator; -1 for none, 0 for an instance. As several features can have the same sequence number,
    // and only one of them is found here, this is no way to see all.
    virtual std::int32_t GetNextFeature(std::uint32_t id, std::int32_t& next) = 0;
    virtual std::int32_t GetPreviousFeature(std::uint32_t id, std::int32_t& previous) = 0;
    virtual std::int32_t Reserved14() = 0;  // 1
    virtual std::int32_t Reserved15() = 0;  // 1

    // What the designer typed or chose. The headers of the blocks tell more.
    virtual std::int32_t GetBlock(std::uint32_t id, UG_FEAT_BLOCK& block) = 0;
    virtual std::int32_t GetCylinder(std::uint32_t id, UG_FEAT_CYLINDER& cylinder) = 0;
    virtual std::int32_t GetSphere(std::uint32_t id, UG_FEAT_SPHERE& sphere) = 0;
    virtual std::int32_t GetCone(std::uint32_t id, UG_FEAT_CONE& cone) = 0;
    virtual std::int32_t GetHole(std::uint32_t id, UG_FEAT_HOLE& hole) = 0;
    virtual std::int32_t GetHolePackage(std::uint32_t id, UG_FEAT_HOLE_PACKAGE& package) = 0;
    virtual std::int32_t GetSlot(std::uint32_t id, UG_FEAT_SLOT& slot) = 0;
    virtual std::int32_t GetRectangularPad(std::uint32_t id, UG_FEAT_RECT_PAD& pad) = 0;
    virtual std::int32_t GetGeneralPad(std::uint32_t id, UG_FEAT_GENERAL_PAD& pad) = 0;
    virtual std::int32_t GetPocket(std::uint32_t id, UG_FEAT_POCKET& pocket) = 0;
    virtual std::int32_t GetGeneralPocket(std::uint32_t id, UG_FEAT_GENERAL_POCKET& pocket) = 0;
    virtual std::int32_t GetGroove(std::uint32_t id, UG_FEAT_GROOVE& groove) = 0;
    virtual std::int32_t GetBoss(std::uint32_t id, UG_FEAT_BOSS& boss) = 0;
    // 0 extruded, 1 revolved, 2 cable, 3 swept, -1 another one
    virtual std::int32_t GetSweepKind(std::uint32_t id, std::int32_t& kind) = 0;
    virtual std::int32_t GetSweepExtruded(std::uint32_t id, UG_FEAT_SWEEP_EXTRUDED& sweep) = 0;
    virtual std::int32_t GetSweepRevolved(std::uint32_t id, UG_FEAT_SWEEP_REVOLVED& sweep) = 0;
    virtual std::int32_t GetSweepCable(std::uint32_t id, UG_FEAT_SWEEP_CABLE& sweep) = 0;
    virtual std::int32_t GetSweepSwept(std::uint32_t id, UG_FEAT_SWEEP_SWEPT& sweep) = 0;
    virtual std::int32_t GetThickenSheet(std::uint32_t id, UG_FEAT_THICKEN_SHEET& thicken) = 0;
    virtual std::int32_t GetUserDefinedFeature(std::uint32_t id, UG_FEAT_UDF& feature) = 0;
    virtual std::int32_t GetTaper(std::uint32_t id, UG_FEAT_TAPER& taper) = 0;
    virtual std::int32_t GetChamfer(std::uint32_t id, UG_FEAT_CHAMFER& chamfer) = 0;
    virtual std::int32_t GetEdgeBlend(std::uint32_t id, UG_FEAT_EDGE_BLEND& blend) = 0;
    virtual std::int32_t GetFaceBlend(std::uint32_t id, UG_FEAT_FACE_BLEND& blend) = 0;
    virtual std::int32_t GetHollow(std::uint32_t id, UG_FEAT_HOLLOW& hollow) = 0;
    virtual std::int32_t GetThread(std::uint32_t id, UG_FEAT_THREAD& thread) = 0;
    virtual std::int32_t GetBoolean(std::uint32_t id, UG_FEAT_BOOLEAN& boolean) = 0;
    // A UG_DATUM_PLANE; null when it is gone.
    virtual std::int32_t GetDatumPlane(std::uint32_t id, UG_ENTITY*& plane) = 0;
    virtual std::int32_t GetOffset(std::uint32_t id, UG_FEAT_OFFSET& offset) = 0;
    virtual std::int32_t GetScale(std::uint32_t id, UG_FEAT_SCALE& scale) = 0;
    virtual std::int32_t GetRectangularArray(std::uint32_t id, UG_FEAT_RECTANGULAR_ARRAY& array) = 0;
    virtual std::int32_t GetCircularArray(std::uint32_t id, UG_FEAT_CIRCULAR_ARRAY& array) = 0;
    virtual std::int32_t GetInstance(std::uint32_t id, UG_FEAT_INSTANCE& instance) = 0;
    virtual std::int32_t GetMirrorSet(std::uint32_t id, UG_FEAT_MIRROR_SET& set) = 0;
    virtual std::int32_t GetMirrorBody(std::uint32_t id, UG_FEAT_MIRROR_BODY& mirror) = 0;
    // The body without a history; null, also for a feature of another type.
    virtual std::int32_t GetBrep(std::uint32_t id, UG_ENTITY*& body) = 0;
    virtual std::int32_t GetSew(std::uint32_t id, UG_FEAT_SEW& sew) = 0;
    virtual std::int32_t GetTrimSheet(std::uint32_t id, UG_FEAT_TRIM_SHEET& trim) = 0;
    // The instances that lead to the component from which a body was promoted, and the body there. The list is good until the next
    // call. An empty one and null when the body can't be found.
    virtual std::int32_t GetPromotion(std::uint32_t id, UG_ITERATOR*& path, UG_BODY*& body) = 0;
    virtual std::int32_t GetLinkedBody(std::uint32_t id, UG_FEAT_LINKED_BODY& linked) = 0;
    virtual std::int32_t GetPointSet(std::uint32_t id, UG_FEAT_POINT_SET& points) = 0;
    virtual std::int32_t GetFeatureGroup(std::uint32_t id, UG_FEAT_GROUP& group) = 0;
    // A UG_CSYS, a UG_DATUM_AXIS and a UG_POINT, each null when it is gone. Frames that only help other features lie on layers above 256:
    // they are null, too.
    virtual std::int32_t GetDatumCsys(std::uint32_t id, UG_ENTITY*& csys) = 0;
    virtual std::int32_t GetDatumAxis(std::uint32_t id, UG_ENTITY*& axis) = 0;
    virtual std::int32_t GetDatumPoint(std::uint32_t id, UG_ENTITY*& point) = 0;
    // As UG_FEATURE::GetOwnedObjects; for a hole without results the body in which it is.
    virtual UG_ITERATOR* GetFeatureObjects(std::uint32_t id) = 0;
    // Always -1: such features have the type code -100.
    virtual std::int32_t GetResizeFace(std::uint32_t id, UG_FEAT_RESIZE_FACE& resize) = 0;
    virtual std::int32_t GetPatternFeature(std::uint32_t id, UG_FEAT_PATTERN& pattern) = 0;
    // -1 also for an instance whose pattern is gone
    virtual std::int32_t GetPatternInstance(std::uint32_t id, UG_FEAT_PATTERN_INSTANCE& instance) = 0;
    virtual std::int32_t GetPatternGeometry(std::uint32_t id, UG_FEAT_PATTERN_GEOMETRY& pattern) = 0;

protected:
    ~UG_FEATURES() = default;
};
