#pragma once

#include "voran/annotation_records.h"

struct UG_ANNOTATION;

// What a company says about its product: notes, materials, suppliers, rights, and the tolerances of faces. A product definition names what
// it says, where a drawing or a view shows it, and the geometry that it concerns. Texts are null where nothing is stored.

enum UG_PMI_ATTRIBUTE_KIND : std::int32_t {
    UG_PMI_USER_DEFINED = 1,
    UG_PMI_ENTERPRISE = 5,
    UG_PMI_PART_SPECIFICATION = 6,
    UG_PMI_MATERIAL_SPECIFICATION = 7,
    UG_PMI_PROCESS_SPECIFICATION = 8,
    UG_PMI_SURFACE_FINISH = 9,
    UG_PMI_GENERIC_NOTE = 10,
    UG_PMI_SPECIFIC_NOTE = 11,
    UG_PMI_BALLOON_NOTE = 12,
    UG_PMI_LOCATOR = 13,
    UG_PMI_EXPORT_CONTROL = 14,
    UG_PMI_GOVERNMENT_SECURITY = 15,
    UG_PMI_PROPRIETARY = 16,
    UG_PMI_SPUR_GEAR = 18,
    UG_PMI_HELICAL_GEAR = 19,
    UG_PMI_STRAIGHT_SPLINE = 20,
    UG_PMI_INVOLUTE_SPLINE = 21,
    UG_PMI_MARK = 22,  // says nothing itself: an annotation or a dimension does
    UG_PMI_COORDINATE_NOTE = 23,
};

struct UG_PMI_MODIFIER {
    const char* title;
    const char* value;
    std::int32_t kind;  // 2 address on the web, 3 revision, 4 safety class, 5 value of the customer
};
static_assert(sizeof(UG_PMI_MODIFIER) == 24);

struct UG_PMI_VALUE {
    std::int32_t kind;  // 0 integer, 1 number, 2 text, 3 choice from a list, 4 address on the web
    const char* title;
    std::int32_t integer;
    double number;
    const char* text;
};
static_assert(sizeof(UG_PMI_VALUE) == 40);

struct UG_PMI_LIST_ITEM {
    const char* title;
    std::int32_t count;
    const char* const* texts;
};
static_assert(sizeof(UG_PMI_LIST_ITEM) == 24);

struct UG_PMI_ATTRIBUTE {
    std::int32_t kind;  // a UG_PMI_ATTRIBUTE_KIND
    const char* category;
    const char* type;
    const char* title;
    const char* symbol_name;
    std::int32_t modifier_count;
    const UG_PMI_MODIFIER* modifiers;
    std::int32_t value_count;
    const UG_PMI_VALUE* values;
    // What attributes of this kind say: "Company_Name", "Revision", "Text" ..
    std::int32_t item_count;
    const UG_PMI_LIST_ITEM* items;
    std::int32_t surface_finish;  // a code; -1 for other kinds
    UG_ENTITY* point;             // of a coordinate note, as the next two
    UG_ENTITY* coordinate_system;
    std::int32_t coordinate_code;
};
static_assert(sizeof(UG_PMI_ATTRIBUTE) == 120);

struct VORAN_API UG_PRODUCT_DEFINITION {
    static UG_PRODUCT_DEFINITION* cast(UG_ENTITY* entity);

    // As "Product Definition 94"
    virtual const char* GetName() = 0;
    // 0 or 1, as stored
    virtual std::uint8_t GetFlag() = 0;
    // The host frees the array with VORAN::DeleteMemory; what its attributes point at belongs to the part.
    virtual VORAN_ERROR GetAttributes(std::int32_t& count, UG_PMI_ATTRIBUTE*& attributes) = 0;
    // Where it is shown: each object is a UG_PRODUCT_DEFINITION_INSTANCE.
    virtual UG_ITERATOR* GetInstances() = 0;
    // The points, curves, edges, faces and bodies that it concerns.
    virtual UG_ITERATOR* GetAssociatedObjects() = 0;

protected:
    ~UG_PRODUCT_DEFINITION() = default;
};

// Where a product definition is shown: a symbol with its leaders.
struct UG_PMI_INSTANCE_PLACEMENT {
    std::int32_t kind;  // 0 a symbol that collects others, 1 one that a user defined, else -1
    std::int32_t leader_count;
    UG_LEADER_BLOCK* leaders;
    double origin[3];
};
static_assert(sizeof(UG_PMI_INSTANCE_PLACEMENT) == 40);

struct VORAN_API UG_PRODUCT_DEFINITION_INSTANCE {
    static UG_PRODUCT_DEFINITION_INSTANCE* cast(UG_ENTITY* entity);

    // Belongs to the instance; null when it has no place of its own.
    virtual const UG_PMI_INSTANCE_PLACEMENT* GetPlacement() = 0;
    // The symbol that is drawn; null when there is none.
    virtual UG_ANNOTATION* GetDisplayedObject() = 0;
    // Is the document of the instance the active one?
    virtual bool IsValid() = 0;
    // What it says, in two lines: the title of an attribute, and the last of its `values`, but none of its `items`. The host frees the text
    // of each line, the lines and the record.
    virtual VORAN_ERROR GetText(UG_TEXT_RECORD*& text) = 0;
    virtual UG_MATRIX* GetMatrix() = 0;
    // VORAN_VERSION_NOT_APPLICABLE before NX 12
    virtual VORAN_ERROR IsSuppressed(std::uint8_t& is_suppressed) = 0;
    // Is the area behind it filled, and how? VORAN_VERSION_NOT_APPLICABLE before NX 1872
    virtual VORAN_ERROR GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) = 0;

protected:
    ~UG_PRODUCT_DEFINITION_INSTANCE() = default;
};
