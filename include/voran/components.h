#pragma once

#include "voran/entity.h"
#include "voran/mass_properties.h"
#include "voran/occurrence.h"

struct UG_INSTANCE;
struct UG_MOD_INFO;
struct UG_PART;
struct UG_PART_FAMILY;

// The assembly. An instance is how one part places another; a component is one use of a part, at any depth below the root. So an
// instance in a sub-assembly that is used twice stands behind two components.
//
// While the document is not active, getters answer 0 or null, lists are empty, and operations with a VORAN_ERROR clear their
// outputs. Names, paths and matrices belong to the library.

// How many of a component there are, and what it shows differently from its part.
struct UG_QUANTITY {
    std::uint8_t has_color;
    std::uint8_t has_layer;
    std::uint8_t has_translucency;
    std::uint8_t is_optional;
    std::uint32_t kind;  // 0 one, 1 `count`, 2 a measure, which is not given, 3 as required, with `text`
    union {
        std::uint32_t count;
        const char* text;  // "A/R"
    };
};
static_assert(sizeof(UG_QUANTITY) == 16);

struct VORAN_API UG_COMPONENT {
    static UG_COMPONENT* cast(UG_ENTITY* entity);

    // The objects of a UG_TYPE that the component shows of its part. Their geometry is in the space and the unit of that part, their
    // colours and layers are those of the assembly. The error is that of GetLoadStatus.
    virtual VORAN_ERROR GetEntities(std::uint32_t type, UG_ITERATOR** list) = 0;
    // From the component's part to the root part: a rotation, and a translation in the unit of the root part.
    virtual UG_MATRIX4X4* GetTransform() = 0;
    // The components right below this one, as a user ordered them or else as stored.
    virtual UG_ITERATOR* GetChildren() = 0;
    // The same, but by their ids where no user ordered them.
    virtual UG_ITERATOR* GetSortedChildren() = 0;
    // The full path.
    virtual const wchar_t* GetPartFileName() = 0;
    // Null when the part's file was not found, can't be read or was not loaded. A component that load options or a
    // reference set leave out may have its part all the same: GetLoadStatus tells.
    virtual UG_PART* GetPart() = 0;
    // Null for the root.
    virtual UG_COMPONENT* GetParent() = 0;
    // What the component shows of its part: the reference set that the load options choose, else the saved one. A part that lacks the saved
    // set shows "Entire Part", which is known when it was loaded. "None" shows all of the part, too, and "Empty" nothing. Mostly null for
    // the root.
    virtual const char* GetReferenceSetName() = 0;
    virtual UG_MOD_INFO* GetModInfo() = 0;
    // VORAN_OK, or why the component shows nothing: VORAN_PART_NOT_FOUND, VORAN_PART_NOT_LOADED when the load options or a reference set
    // leave it out, VORAN_INVALID_COMPONENT_VERSION when the file holds another part or one that uses itself, or what is wrong with the
    // file.
    virtual VORAN_ERROR GetLoadStatus() = 0;
    // 0 or 1, as stored.
    virtual std::uint8_t GetFlag() = 0;
    virtual void GetQuantity(UG_QUANTITY& quantity) = 0;
    // Null for the root, and below a component whose part is not loaded.
    virtual UG_INSTANCE* GetInstance() = 0;
    // For a component in a sub-assembly's own tree: the component that stands for it below `assembly`, which is one use of that
    // sub-assembly. Null when there is none.
    virtual UG_COMPONENT* FindSubComponent(UG_COMPONENT* assembly) = 0;
    // The component's colour, layer, name and attributes. It can be asked at any time.
    virtual UG_ENTITY* GetEntity() = 0;
    virtual VORAN_ERROR GetMassProperties(UG_MASS_PROPERTIES& properties) = 0;
    // The host frees the ids.
    virtual VORAN_ERROR GetPathIds(UG_PATH_IDS& path) = 0;

protected:
    ~UG_COMPONENT() = default;
};

// What a reference set holds: the objects, instances and components of a part that an assembly shows. "Entire Part" holds all.
struct VORAN_API UG_REFERENCE_SET {
    static UG_REFERENCE_SET* cast(UG_ENTITY* entity);

    // The members of a UG_TYPE.
    virtual VORAN_ERROR GetMembers(std::uint32_t type, UG_ITERATOR** list) = 0;
    virtual const char* GetName() = 0;
    // In the order of UG_PART::GetInstances.
    virtual UG_ITERATOR* GetInstances() = 0;
    virtual UG_ITERATOR* GetComponents() = 0;

protected:
    ~UG_REFERENCE_SET() = default;
};

// What a part family's table says of one member part. The host frees both texts.
struct UG_FAMILY_VALUE {
    char* column;
    std::uint32_t kind;  // 6 part attribute, 8 instance, 9 expression, 10 NO, 11 density, 12 YES, and others
    UG_ENTITY* object;   // the attribute's instance, expression or other object, or null
    char* value;
};
static_assert(sizeof(UG_FAMILY_VALUE) == 32);

struct UG_FAMILY_MEMBER_DATA {
    UG_PART_FAMILY* family;
    std::int32_t count;
    UG_FAMILY_VALUE* values;   // the host frees the array
    const char* const* texts;  // the same values as the assembly stored them; they belong to the library
};
static_assert(sizeof(UG_FAMILY_MEMBER_DATA) == 32);

struct VORAN_API UG_INSTANCE {
    static UG_INSTANCE* cast(UG_ENTITY* entity);

    // The name of the part's file, without a folder.
    virtual const wchar_t* GetPartPath() = 0;
    // The part that is placed, null as in UG_COMPONENT::GetPart, and the part that places it.
    virtual UG_PART* GetPart() = 0;
    virtual UG_PART* GetOwningPart() = 0;
    // From the placed part to the owning part.
    virtual UG_MATRIX4X4* GetTransform() = 0;
    // Null without the part.
    virtual UG_REFERENCE_SET* GetReferenceSet() = 0;
    // The one in the owning part's own tree, see UG_COMPONENT::FindSubComponent.
    virtual UG_COMPONENT* GetComponent() = 0;
    // As UG_COMPONENT::GetLoadStatus, but an instance doesn't know what a reference set leaves out.
    virtual VORAN_ERROR GetLoadStatus() = 0;
    // 0 or 1, as stored.
    virtual std::uint8_t GetFlag() = 0;
    // All 0 when the placed part is no member of a part family.
    virtual void GetFamilyMemberData(UG_FAMILY_MEMBER_DATA& data) = 0;
    // The instance's name and attributes. It can be asked at any time.
    virtual UG_ENTITY* GetEntity() = 0;

protected:
    ~UG_INSTANCE() = default;
};

// A named choice of components. "AllComponents" holds only the root component; "CurrentComponents" those that were loaded when the assembly
// was saved, or only the root when that is all. It can be read at any time.
struct VORAN_API UG_COMPONENT_GROUP {
    static UG_COMPONENT_GROUP* cast(UG_ENTITY* entity);

    virtual const char* GetName() = 0;
    virtual std::uint32_t GetCount() = 0;
    virtual VORAN_ERROR GetMember(std::int32_t index, UG_ENTITY** component) = 0;

protected:
    ~UG_COMPONENT_GROUP() = default;
};
