#pragma once

#include "voran/entity.h"

struct UG_COMPONENT;
struct UG_PART;

// A view on a drawing sheet. The view's entity, which UG_PART::GetObjects of UG_TYPE_DRAFTING_VIEW lists, has the text attribute VWSCALE:
// the scale as the drawing states it, as "1:2".
struct VORAN_API UG_DRAFTING_VIEW {
    static UG_DRAFTING_VIEW* cast(UG_ENTITY* entity);

    // Belongs to the view.
    virtual const char* GetName() = 0;
    // The component that the view shows; null when it shows its own part.
    virtual UG_COMPONENT* GetComponent() = 0;
    // The view's own part; null when the view shows a component.
    virtual UG_PART* GetPart() = 0;

protected:
    ~UG_DRAFTING_VIEW() = default;
};

enum UG_SECTION_KIND : std::int32_t {
    UG_SECTION_ONE_PLANE = 0,
    UG_SECTION_TWO_PLANES = 1,  // parallel to each other
    UG_SECTION_BOX = 2,
};

// Where a modelling view cuts the model open, or would: the section may be switched off. An extent that the kind does not have is the
// largest finite number.
struct UG_SECTION_PLANE {
    // Belongs to the section; null when it has none.
    virtual const char* GetName() = 0;
    // One of UG_SECTION_KIND; -1 while the document is not active.
    virtual std::int32_t GetKind() = 0;
    // Are the cut faces shown in a colour of their own?
    virtual std::uint8_t HasColor() = 0;
    // Is there a grid in the plane?
    virtual std::uint8_t HasSkeletonGrid() = 0;
    // Null for a number beyond the palette.
    virtual UG_COLOR* GetColor() = 0;
    // The frame of the section: each of the first three rows is an axis, with a coordinate of the origin behind it. Z is the normal.
    virtual UG_MATRIX4X4* GetMatrix() = 0;
    virtual double GetExtentZ() = 0;
    virtual double GetExtentX() = 0;
    virtual double GetExtentY() = 0;

protected:
    ~UG_SECTION_PLANE() = default;
};

enum UG_LIGHT_KIND : std::int32_t {
    UG_LIGHT_AMBIENT = 0,
    UG_LIGHT_DISTANT = 1,
    UG_LIGHT_EYE = 2,
    UG_LIGHT_POINT = 3,
    UG_LIGHT_SPOT = 4,
    UG_LIGHT_SCENE = 6,
};

struct UG_LIGHT {
    const char* name;
    std::int32_t kind;   // one of UG_LIGHT_KIND
    std::int32_t value;  // as stored: 0 for scene lights, 1 for others
    double intensity;    // 0 to 1
    double position[3];  // for a distant light, the direction towards it
    double target[3];
};
static_assert(sizeof(UG_LIGHT) == 72);

// Belongs to the view.
struct UG_LIGHTS {
    std::uint8_t flag;  // as stored
    double value;
    std::int32_t count;
    const UG_LIGHT* lights;
};
static_assert(sizeof(UG_LIGHTS) == 32);

struct UG_CAMERA_OPTIONS {
    std::uint8_t flag;
    std::int32_t integer;
    double value;
};
static_assert(sizeof(UG_CAMERA_OPTIONS) == 16);

struct UG_CAMERA_PERSPECTIVE {
    double eye_distance;
    std::int32_t integer;
    std::int32_t mode;  // 0 or 1
    double angle;       // in degrees
    std::uint8_t flag;
    std::int32_t second_integer;
    double value;
};
static_assert(sizeof(UG_CAMERA_PERSPECTIVE) == 40);

// How a view of the model is seen. Points are in the part's space and unit.
struct UG_CAMERA {
    const char* name;
    std::int32_t is_perspective;
    double scale;
    double front, back;  // distances of the clipping planes
    double eye[3];
    double target[3];
    double reversed_axes[9];  // the axes with X and Z turned round
    double axes[9];           // X, Y and Z; Z leads from the target to the eye
    std::uint8_t has_options;
    const UG_CAMERA_OPTIONS* options;          // null without
    const UG_CAMERA_PERSPECTIVE* perspective;  // null for a parallel view
};
static_assert(sizeof(UG_CAMERA) == 256);

// A view of the model. The operations from GetViewValue2 on can be asked at any time.
struct VORAN_API UG_MODELING_VIEW {
    static UG_MODELING_VIEW* cast(UG_ENTITY* entity);

    // Belongs to the view.
    virtual const char* GetName() = 0;
    // Null when the view has no section.
    virtual UG_SECTION_PLANE* GetSectionPlane() = 0;
    // Null when none is stored.
    virtual UG_MATRIX* GetMatrix() = 0;
    // The picture that the part stores of the view, a JPEG file; the host frees the buffer. VORAN_NO_PREVIEW when there is none, as
    // for nearly all views.
    virtual VORAN_ERROR WriteImageFile(const wchar_t* path) = 0;
    virtual VORAN_ERROR GetImageBuffer(std::uint32_t& size, std::uint8_t*& buffer) = 0;
    virtual void GetLights(UG_LIGHTS& lights) = 0;
    // Null when none is stored, as before NX 5 and in some newer views.
    virtual const UG_CAMERA* GetCamera() = 0;
    // What stands in the view: annotations, dimensions, product definitions, and the tolerances of older parts.
    virtual VORAN_ERROR GetObjectCount(std::uint32_t& count) = 0;
    virtual UG_ENTITY* GetObject(std::int32_t index) = 0;
    // Was this the view that the user worked in when the part was saved, or before they went on to a drawing?
    virtual std::uint8_t IsWorkView() = 0;

    // The distances of the front and of the back clipping plane from the origin.
    virtual VORAN_ERROR GetViewValue2(double& value) = 0;
    virtual VORAN_ERROR GetViewValue1(double& value) = 0;
    // X turned round, Y, and Z turned round.
    virtual VORAN_ERROR GetReversedAxes(double axes[9]) = 0;
    virtual VORAN_ERROR GetEyePoint(double point[3]) = 0;
    virtual VORAN_ERROR GetAxes(double axes[9]) = 0;
    // The centre of the view.
    virtual VORAN_ERROR GetOrigin(double point[3]) = 0;
    // 1 when the distance of the eye is at least 0.1.
    virtual VORAN_ERROR GetEyeDistanceFlag(std::uint32_t& flag) = 0;
    virtual VORAN_ERROR GetEyeDistance(double& distance) = 0;
    // As stored, in the frame of the view: from and to in X, from and to in Y. Mostly those of the template, so a viewer fits the model
    // itself.
    virtual VORAN_ERROR GetBounds(double bounds[4]) = 0;

protected:
    ~UG_MODELING_VIEW() = default;
};

// Views that belong together.
struct VORAN_API UG_VIEW_SET {
    static UG_VIEW_SET* cast(UG_ENTITY* entity);

    // The last view whose orientation another object uses, too; null when there is none.
    virtual UG_MODELING_VIEW* GetModelingView() = 0;
    virtual UG_ITERATOR* GetViews() = 0;

protected:
    ~UG_VIEW_SET() = default;
};
