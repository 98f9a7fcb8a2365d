#pragma once

#include "voran/attribute.h"
#include "voran/error.h"
#include "voran/type.h"

#include <cstdint>

struct UG_COLOR;
struct UG_FEATURES;
struct UG_FEATURE_ITERATOR;
struct UG_ITERATOR;

// Any object of a part. Its type tells what else it is: UG_LINE::cast(entity) gives the line, or null when it is none.
//
// Objects belong to the library and live until VORAN::Terminate. While their document is not the active one, getters answer 0,
// false or null where nothing else is said, and operations with a VORAN_ERROR answer VORAN_DOCUMENT_NOT_ACTIVE.
struct UG_ENTITY {
    // One of UG_TYPE, among others; -1 when the document is not active.
    virtual std::int32_t GetType() = 0;
    virtual std::int32_t GetSubtype() = 0;

    // 1 for what stands on drawings only, as a note on paper does.
    virtual std::uint16_t GetViewDisplayFlag() = 0;
    // The number in the part's palette, see UG_PART::GetColor.
    virtual std::uint16_t GetColor() = 0;
    // 1 to 256; 0 for objects without a layer, and more for what NX keeps to itself, as some bodies.
    virtual std::uint16_t GetLayer() = 0;
    // Is the object shown? `GetFont() & 4` is set when the user hid it; the other bits are as stored. Objects on layers that are
    // not visible answer as if they were.
    virtual std::uint8_t GetFont() = 0;
    // Line font and width in one number: 4 is a solid line of normal width. `GetWidth() >> 2 & 15` is the font, 1 for solid. The
    // rest is the width; since NX 8.5 only its lowest bit, as 128.
    virtual std::uint8_t GetWidth() = 0;
    // The translucency of a body, a face, a faceted model or a component, in percent.
    virtual std::uint16_t GetBodyDisplayValue() = 0;
    // The colour itself.
    virtual UG_COLOR* GetColorEntry() = 0;
    // Does the colour differ from the part's default for objects of this type? Of a face: has it one of its own? Of a component: does it
    // recolour what it shows?
    virtual bool IsColorOverridden() = 0;
    // Does the object belong to a sketch?
    virtual bool IsSketchCurve() = 0;

    // The number that the object keeps in its part from save to save.
    virtual std::uint32_t GetTag() = 0;
    // Belongs to the object. Null when it has none, as nearly all bodies.
    virtual const char* GetName() = 0;
    // Where the name is shown: x, y and z; zeros when no place is stored.
    virtual void GetNamePosition(double position[3]) = 0;
    // The attributes from a UG_ATTRIBUTE_SOURCE; VORAN_NO_ATTRIBUTES when objects of this type do not have that source. The host
    // frees the texts of each attribute and then the array with VORAN::DeleteMemory.
    virtual VORAN_ERROR GetAttributes(std::int32_t source, std::int32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) = 0;
    // The attributes stored with the object itself, freed as above. The result also counts what is stored like an attribute but
    // is none: the name, its position and mass properties.
    virtual std::uint32_t GetAllAttributes(std::uint32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) = 0;

    // The annotations attached to the object, and all that name it in UG_ANNOTATION::GetAssociatedObjects. This list and the next two are
    // null for a matrix.
    virtual VORAN_ERROR GetAnnotations(UG_ITERATOR*& list) = 0;
    // The groups that contain the object.
    virtual UG_ITERATOR* GetGroups() = 0;
    // The views that the object is linked to; VORAN_ENTITY_NOT_APPLICABLE when there are none: then it stands in all of them.
    virtual VORAN_ERROR GetViews(UG_ITERATOR*& list) = 0;

    // What GetCurveModeFlag gives, and a flag that the sketch has for such curves since NX 11, else 1.
    // VORAN_ENTITY_NOT_APPLICABLE when the object belongs to no sketch.
    virtual VORAN_ERROR GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) = 0;
    // 0 or 1, as stored with the curve.
    virtual std::uint8_t GetCurveModeFlag() = 0;
    // 0 for the curves of a sketch, else 1; also 1 when the document is not active.
    virtual std::uint8_t GetSketchMemberFlag() = 0;
    // The lowest bit of what is stored behind GetFont; 0 before NX 8.
    virtual std::uint8_t GetDisplayWordFlag() = 0;

    // The features that made the object; null when there are none. VORAN_VERSION_TOO_OLD when the part has no features. Faces and
    // edges have none here: they answer GetFeatureId and GetFeatureIds.
    virtual VORAN_ERROR GetOwningFeatures(UG_FEATURES*& table) = 0;
    // The same as a list of the stored features.
    virtual VORAN_ERROR GetFeatures(UG_FEATURE_ITERATOR*& list) = 0;

protected:
    ~UG_ENTITY() = default;
};

// A list of objects without duplicates. It belongs to the library, lives until VORAN::Terminate and can be read at any time. Most
// questions make a new list, so a host that asks the same again and again keeps the first answer.
struct UG_ITERATOR {
    virtual std::int32_t GetCount() = 0;
    // Null when the index is out of range.
    virtual UG_ENTITY* GetItem(std::int32_t index) = 0;

protected:
    ~UG_ITERATOR() = default;
};

// The orientation of an arc, a view and others: three perpendicular directions of length 1. It can be read at any time.
struct VORAN_API UG_MATRIX {
    static UG_MATRIX* cast(UG_ENTITY* entity);

    virtual void GetXAxis(double axis[3]) = 0;
    virtual void GetYAxis(double axis[3]) = 0;
    virtual void GetZAxis(double axis[3]) = 0;

protected:
    ~UG_MATRIX() = default;
};

// A placement.
struct UG_MATRIX4X4 {
    // 16 numbers, row by row; the last column is the translation. They belong to the matrix and can be read at any time.
    virtual const double* GetMatrix() = 0;

protected:
    ~UG_MATRIX4X4() = default;
};
