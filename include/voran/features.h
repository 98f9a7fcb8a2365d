#pragma once

#include "voran/entity.h"

// The steps by which a part was modelled, as its part navigator lists them.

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
    // The place in the part navigator. Inner sketches, copies of a pattern and holes of a package have that of their owner.
    virtual VORAN_ERROR GetSequenceNumber(std::int32_t& number) = 0;
    virtual VORAN_ERROR GetRecord(UG_ENTITY*& record) = 0;
    // 1 for a feature that is not in the model: suppressed, or failed to update
    virtual VORAN_ERROR GetStatusFlag(std::uint8_t& flag) = 0;
    // The bodies and other results. The list belongs to the library.
    virtual VORAN_ERROR GetOwnedObjects(UG_ITERATOR*& objects) = 0;

protected:
    ~UG_FEATURE() = default;
};

struct UG_FEATURE_ITERATOR {
    virtual std::int32_t GetCount() = 0;
    virtual UG_FEATURE* GetFeature(std::int32_t index) = 0;  // null beyond the list

protected:
    ~UG_FEATURE_ITERATOR() = default;
};
