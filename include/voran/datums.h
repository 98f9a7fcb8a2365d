#pragma once

#include "voran/entity.h"

// Points, planes, frames and datums. Coordinates are in the part's space and unit, directions have length 1. While the document
// is not active, getters answer 0 or null and leave the host's buffers alone.
//
// Some of these objects were made by a feature, to which UG_ENTITY::GetOwningFeatures leads. GetFeatureId is not its id, but its number in
// the part navigator; 4294967295 for none. The members of a datum coordinate system have none, and only for them IsFeatureOwned is 1.
// GetFeatureName is mostly null; the name belongs to the object.

struct VORAN_API UG_POINT {
    static UG_POINT* cast(UG_ENTITY* entity);

    virtual void GetCoordinates(double point[3]) = 0;
    virtual std::uint8_t IsFeatureOwned() = 0;
    virtual const char* GetFeatureName() = 0;
    virtual std::uint32_t GetFeatureId() = 0;

protected:
    ~UG_POINT() = default;
};

// The points that one feature made, and the objects that it made them on: curves, or a face.
struct UG_POINT_SET {
    // The points. A negative index gives null and VORAN_OK.
    virtual std::int32_t GetCount1() = 0;
    virtual VORAN_ERROR GetItem1(std::int32_t index, UG_ENTITY*& point) = 0;
    // The objects.
    virtual std::int32_t GetCount2() = 0;
    virtual VORAN_ERROR GetItem2(std::int32_t index, UG_ENTITY*& object) = 0;

protected:
    ~UG_POINT_SET() = default;
};

struct VORAN_API UG_PLANE {
    static UG_PLANE* cast(UG_ENTITY* entity);

    virtual void GetOrigin(double origin[3]) = 0;
    virtual void GetNormal(double normal[3]) = 0;

protected:
    ~UG_PLANE() = default;
};

struct VORAN_API UG_CSYS {
    static UG_CSYS* cast(UG_ENTITY* entity);

    virtual void GetXAxis(double axis[3]) = 0;
    virtual void GetYAxis(double axis[3]) = 0;
    virtual void GetOrigin(double origin[3]) = 0;
    virtual const char* GetFeatureName() = 0;
    virtual std::uint32_t GetFeatureId() = 0;

protected:
    ~UG_CSYS() = default;
};

struct VORAN_API UG_DATUM_AXIS {
    static UG_DATUM_AXIS* cast(UG_ENTITY* entity);

    virtual void GetStartPoint(double point[3]) = 0;
    virtual void GetEndPoint(double point[3]) = 0;
    virtual void GetDirection(double direction[3]) = 0;
    virtual std::uint8_t IsFeatureOwned() = 0;
    virtual const char* GetFeatureName() = 0;
    virtual std::uint32_t GetFeatureId() = 0;

protected:
    ~UG_DATUM_AXIS() = default;
};

struct VORAN_API UG_DATUM_PLANE {
    static UG_DATUM_PLANE* cast(UG_ENTITY* entity);

    virtual void GetOrigin(double origin[3]) = 0;
    virtual void GetNormal(double normal[3]) = 0;
    // The corners of the rectangle that NX shows, row by row: the second and the third lie across from each other.
    virtual void GetCorners(double corner1[3], double corner2[3], double corner3[3], double corner4[3]) = 0;
    virtual std::uint8_t IsFeatureOwned() = 0;
    virtual const char* GetFeatureName() = 0;
    virtual std::uint32_t GetFeatureId() = 0;

protected:
    ~UG_DATUM_PLANE() = default;
};
