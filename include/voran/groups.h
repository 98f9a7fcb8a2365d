#pragma once

#include "voran/entity.h"

// Objects that a user put together. UG_ENTITY::GetGroups tells which groups hold an object.
struct VORAN_API UG_GROUP {
    static UG_GROUP* cast(UG_ENTITY* entity);

    // Belongs to the group; null when it has none.
    virtual const char* GetName() = 0;
    // Both lists can be asked for at any time.
    virtual UG_ITERATOR* GetMembers() = 0;
    // The groups among the members, without hidden ones.
    virtual UG_ITERATOR* GetDisplayableSubgroups() = 0;
    // As stored since NX 3.
    virtual std::uint8_t GetClearedFlag() = 0;
    // 0 for a group that is a member of another one.
    virtual std::uint8_t IsTopLevel() = 0;

protected:
    ~UG_GROUP() = default;
};
