#pragma once

#include "voran/entity.h"

struct UG_DIMENSION_RECORD;
struct UG_GDT_FEATURE;
struct UG_LEADER_BLOCK;

// Geometric tolerances as parts up to NX 4 and some later ones hold them: a feature names faces, and gathers the frames, tolerances and
// datums that hold for them. Newer parts hold frames and datums as annotations.
//
// While the document is not active, operations with a VORAN_ERROR answer VORAN_DOCUMENT_NOT_ACTIVE, others 0 or null. Lengths are in the
// unit of the part. Records are filled for the host; what they point to belongs to the object, where the host is not said to free it. A
// null pointer for an output receives nothing.

// What a feature gathers.
enum UG_GDT_KIND : std::int32_t {
    UG_GDT_TARGET_POINT_KIND = 0,
    UG_GDT_TARGET_LINE_KIND = 1,
    UG_GDT_DATUM_KIND = 3,
    UG_GDT_COMPOUND_DATUM_KIND = 4,  // as A-B
    UG_GDT_FRAME_KIND = 5,
    UG_GDT_SIZE_KIND = 6,
    UG_GDT_TARGET_CIRCLE_KIND = 7,
    UG_GDT_TARGET_RECTANGLE_KIND = 8,
    UG_GDT_DIRECTED_DIMENSION_KIND = 9,
    UG_GDT_TARGET_CYLINDER_KIND = 10,
    UG_GDT_TARGET_AREA_KIND = 11,
    UG_GDT_WALL_THICKNESS_KIND = 12,
    UG_GDT_DEPTH_KIND = 13,
    UG_GDT_LIMITS_AND_FITS_KIND = 14,
    UG_GDT_THREAD_KIND = 15,
};

// The characteristic of a frame.
enum UG_GDT_CHARACTERISTIC : std::int32_t {
    UG_GDT_STRAIGHTNESS = 0,
    UG_GDT_FLATNESS = 1,
    UG_GDT_CIRCULARITY = 2,
    UG_GDT_CYLINDRICITY = 3,
    UG_GDT_PROFILE_OF_LINE = 4,
    UG_GDT_PROFILE_OF_SURFACE = 5,
    UG_GDT_ANGULARITY = 6,
    UG_GDT_PERPENDICULARITY = 7,
    UG_GDT_PARALLELISM = 8,
    UG_GDT_POSITION = 9,
    UG_GDT_CONCENTRICITY = 10,
    UG_GDT_SYMMETRY = 11,
    UG_GDT_CIRCULAR_RUNOUT = 12,
    UG_GDT_TOTAL_RUNOUT = 13,
};

// The condition of the material at which a tolerance or a datum holds.
enum UG_GDT_MATERIAL_CONDITION : std::int32_t {
    UG_GDT_MAXIMUM_MATERIAL = 0,
    UG_GDT_LEAST_MATERIAL = 1,
    UG_GDT_REGARDLESS_OF_SIZE = 2,
    UG_GDT_TANGENT_PLANE = 3,
    UG_GDT_NO_CONDITION = 4,
};

// --- Frames

struct UG_TOL_VALUE {
    double value;  // rounded to its decimals
    std::uint16_t decimals;
};
static_assert(sizeof(UG_TOL_VALUE) == 16);

struct UG_GDT_FCF_TOLERANCE {
    std::int32_t zone;  // 0 a width, 1 a diameter, 2 any other
    std::int32_t reserved;
    double value;
    std::int32_t decimals;
    std::int32_t material_condition;  // a UG_GDT_MATERIAL_CONDITION
};
static_assert(sizeof(UG_GDT_FCF_TOLERANCE) == 24);

struct UG_FCF_UNIT_BASIS {
    double values[3];  // the third one only for an area
    std::int32_t more_decimals;
    std::int32_t decimals;  // of the first value
};
static_assert(sizeof(UG_FCF_UNIT_BASIS) == 32);

struct UG_FCF_PROJECTED_ZONE {
    UG_TOL_VALUE height;
    double point[3];
};
static_assert(sizeof(UG_FCF_PROJECTED_ZONE) == 40);

struct UG_FCF_MODIFIER_RECORD {
    std::int32_t count;
    // 0 free state, 1 per unit of length, 2 per unit of area, 3 projected zone, 4 statistical, 6 maximum. Those of the second frame
    // include those of the first.
    const std::int32_t* codes;
    const UG_FCF_PROJECTED_ZONE* projected_zone;  // null for none, as the following
    const UG_FCF_UNIT_BASIS* length_basis;
    const UG_FCF_UNIT_BASIS* area_basis;
    const void* reserved_1;
    const UG_TOL_VALUE* maximum;
    std::int32_t reserved_2;
    const void* reserved_3;
};
static_assert(sizeof(UG_FCF_MODIFIER_RECORD) == 72);

struct UG_DATUM_REFERENCE_RECORD {
    UG_ENTITY* datum;  // a UG_GDT_DATUM; null when the reference lists several
    std::int32_t modifier_count;
    const std::int32_t* modifiers;  // UG_GDT_MATERIAL_CONDITIONs
};
static_assert(sizeof(UG_DATUM_REFERENCE_RECORD) == 24);

struct UG_FCF_FRAME_RECORD {
    const UG_GDT_FCF_TOLERANCE* tolerance;
    const UG_DATUM_REFERENCE_RECORD* datums[3];  // the primary one first; null for none
    const UG_FCF_MODIFIER_RECORD* modifiers;
};
static_assert(sizeof(UG_FCF_FRAME_RECORD) == 40);

struct UG_FCF_DEFINITION {
    std::int32_t characteristic;  // a UG_GDT_CHARACTERISTIC
    std::int32_t count;           // 2 for a composite frame; 0 for one that only shows texts
    const UG_FCF_FRAME_RECORD* frames;
};
static_assert(sizeof(UG_FCF_DEFINITION) == 16);

struct UG_FCF_DRF_RECORD {
    const char* name;  // of the datum reference frame
    const void* reserved;
    const UG_DATUM_REFERENCE_RECORD* datums[3];
};
static_assert(sizeof(UG_FCF_DRF_RECORD) == 40);

// A feature control frame.
struct VORAN_API UG_GDT_FCF {
    static UG_GDT_FCF* cast(UG_ENTITY* entity);

    virtual VORAN_ERROR GetDefinition(UG_FCF_DEFINITION* definition) = 0;
    // The host frees both arrays.
    virtual VORAN_ERROR GetFrameTolerances(std::int32_t* count, UG_GDT_FCF_TOLERANCE** tolerances,
                                           UG_FCF_MODIFIER_RECORD** modifiers) = 0;
    // The host frees the array.
    virtual VORAN_ERROR GetDatumReferenceFrames(std::int32_t* count, UG_FCF_DRF_RECORD** frames) = 0;
    // How the zone lies about the profile of a surface: 0 half on each side, 1 all outside, 2 all inside, and by how much it is shifted.
    // VORAN_INVALID_ANNOTATION for other frames.
    virtual VORAN_ERROR GetProfileOffset(std::uint32_t* disposition, UG_TOL_VALUE* offset) = 0;
    // The lines of text around the frame, in four lists by their number. The host frees each line and then the array.
    virtual VORAN_ERROR GetTextLines(std::uint32_t list, std::int32_t& count, char**& lines) = 0;
    virtual std::uint8_t IsComposite() = 0;

protected:
    ~UG_GDT_FCF() = default;
};

// --- Datums

struct UG_GDT_DATUM_LABEL {
    const char* text;  // as "A"
    std::uint8_t flag;
    std::uint32_t value;  // as stored with the symbol that shows the datum; 4 without one
};
static_assert(sizeof(UG_GDT_DATUM_LABEL) == 16);

struct VORAN_API UG_GDT_DATUM {
    static UG_GDT_DATUM* cast(UG_ENTITY* entity);

    virtual VORAN_ERROR GetLabel(UG_GDT_DATUM_LABEL* label) = 0;
    // The features that the datum is taken from; null for none.
    virtual UG_ITERATOR* GetFeatures() = 0;
    // What a compound datum consists of; null for others.
    virtual UG_ITERATOR* GetComponentDatums() = 0;

protected:
    ~UG_GDT_DATUM() = default;
};

// Datum targets: places of a feature that a datum is taken from.
struct UG_GDT_TARGET_POINT {
    UG_ENTITY* datum;
    std::int32_t number;
    double point[3];
};
static_assert(sizeof(UG_GDT_TARGET_POINT) == 40);

// Also the axis of a cylinder.
struct UG_GDT_TARGET_LINE {
    UG_ENTITY* datum;
    std::int32_t number;
    double points[2][3];
};
static_assert(sizeof(UG_GDT_TARGET_LINE) == 64);

struct UG_GDT_TARGET_AREA {
    UG_ENTITY* datum;
    std::int32_t number;
    double point[3];
    std::uint8_t flag;
    UG_MATRIX4X4* orientation;  // null for none
    double sizes[2];
};
static_assert(sizeof(UG_GDT_TARGET_AREA) == 72);

struct UG_GDT_TARGET_USER_AREA {
    UG_ENTITY* datum;
    std::int32_t number;
    double point[3];
    std::uint8_t flag;
    UG_ITERATOR* boundary;  // null for none
};
static_assert(sizeof(UG_GDT_TARGET_USER_AREA) == 56);

// --- Tolerances of a feature

struct UG_TOL_LIMIT_RECORD {
    std::int32_t form;     // as stored; -1 for none
    double nominal_value;  // 0 when no dimension shows it
    UG_TOL_VALUE first;
    UG_TOL_VALUE second;      // the first one when only that is stored
    std::int32_t limit_code;  // 2 upper only, 7 lower only
    const void* reserved;
    std::uint16_t value;
};
static_assert(sizeof(UG_TOL_LIMIT_RECORD) == 72);

struct UG_GDT_FACE_LIST {
    std::int32_t count;
    const std::int32_t* tags;  // -1 for a face that is gone
};
static_assert(sizeof(UG_GDT_FACE_LIST) == 16);

// From one group of faces to another. Without a second group its values are 0.
struct UG_TOL_DIRECTED_RECORD {
    std::int32_t direction;  // 0 linear, 1 angular
    const UG_TOL_LIMIT_RECORD* limits;
    const UG_GDT_FACE_LIST* second_faces;  // null for none
    const std::int32_t* reserved;          // two numbers
};
static_assert(sizeof(UG_TOL_DIRECTED_RECORD) == 32);

// Texts and numbers as stored.
struct UG_TOL_FIT_RECORD {
    const char* text_2;
    const char* text_1;
    std::int32_t codes[4];
    const UG_TOL_LIMIT_RECORD* limits;
};
static_assert(sizeof(UG_TOL_FIT_RECORD) == 40);

struct UG_TOL_THREAD_RECORD {
    std::int32_t code_2;
    const char* text_1;
    std::int32_t code_1;
    const char* text_2;
    std::int32_t code_3;
};
static_assert(sizeof(UG_TOL_THREAD_RECORD) == 40);

struct UG_TOL_THREAD_HOLDER {
    const UG_TOL_THREAD_RECORD* thread;
    const void* reserved;
};
static_assert(sizeof(UG_TOL_THREAD_HOLDER) == 16);

struct UG_TOL_DEPTH_RECORD {
    double nominal_value;  // 0 when no dimension shows it
    UG_TOL_VALUE first;
    UG_TOL_VALUE second;
    std::int32_t limit_code;
    std::uint16_t value;
};
static_assert(sizeof(UG_TOL_DEPTH_RECORD) == 48);

// --- Features

struct UG_GDT_KIND_TEXT {
    std::int32_t kind;  // a UG_GDT_KIND
    const char* text;   // as "POS|DIA0.1(M)|A|B|C|" for a frame, "0.1  -0.2" for a size, "A" for a datum
};
static_assert(sizeof(UG_GDT_KIND_TEXT) == 16);

struct UG_GDT_FEATURE_DEFINITION {
    std::int32_t face_count;  // of both lists
    const std::int32_t* face_tags;
    const char* name;
    const char* text;
    std::int32_t value_2;
    std::int32_t value_1;
    std::int64_t reserved[7];
    std::uint32_t keyword_count;
    const std::int32_t* keywords;
    std::int32_t face_list_count;  // 2 when there is a second group of faces
    const UG_GDT_FACE_LIST* face_lists;
    std::int32_t
        kind;  // of the object that defines the feature: 1 planar orientation, 2 planar cross-section, 3 region, 4 point, 0 none
    std::int32_t tag;  // of that object
};
static_assert(sizeof(UG_GDT_FEATURE_DEFINITION) == 136);

// A feature with all that holds for it. Operations answer VORAN_INVALID_ANNOTATION for a tolerance or a datum target that it does not
// have, and null for an empty list. Lists belong to the feature.
struct VORAN_API UG_GDT_FEATURE {
    static UG_GDT_FEATURE* cast(UG_ENTITY* entity);

    virtual VORAN_ERROR GetType(std::uint32_t* type) = 0;
    virtual VORAN_ERROR GetDefinition(UG_GDT_FEATURE_DEFINITION* definition) = 0;
    // The host frees the array, also that of the texts; the texts belong to the feature.
    virtual VORAN_ERROR GetToleranceKinds(std::int32_t* count, std::int32_t** kinds) = 0;
    virtual VORAN_ERROR GetKindTexts(std::int32_t* count, UG_GDT_KIND_TEXT** texts) = 0;
    // Texts that stand with the tolerances, in four lists. The host frees each text and then the array.
    virtual VORAN_ERROR GetTextList(std::uint32_t list, std::int32_t& count, char**& texts) = 0;

    virtual VORAN_ERROR GetSizeTolerance(UG_TOL_LIMIT_RECORD* tolerance) = 0;
    virtual VORAN_ERROR GetDirectedDimension(UG_TOL_DIRECTED_RECORD* tolerance) = 0;
    // The same record as GetSizeTolerance; HasWallThickness tells which of them it is.
    virtual VORAN_ERROR GetWallThickness(UG_TOL_LIMIT_RECORD* tolerance) = 0;
    virtual VORAN_ERROR GetLimitsAndFits(UG_TOL_FIT_RECORD* tolerance) = 0;
    virtual VORAN_ERROR GetDepthTolerance(UG_TOL_DEPTH_RECORD* tolerance) = 0;
    virtual VORAN_ERROR GetThreadTolerance(UG_TOL_THREAD_HOLDER* tolerance) = 0;

    virtual VORAN_ERROR GetTargetPoint(UG_GDT_TARGET_POINT* target) = 0;
    virtual VORAN_ERROR GetTargetLine(UG_GDT_TARGET_LINE* target) = 0;
    virtual VORAN_ERROR GetTargetRectangle(UG_GDT_TARGET_AREA* target) = 0;
    virtual VORAN_ERROR GetTargetCircle(UG_GDT_TARGET_AREA* target) = 0;
    virtual VORAN_ERROR GetTargetCylinder(UG_GDT_TARGET_LINE* target) = 0;
    virtual VORAN_ERROR GetTargetArea(UG_GDT_TARGET_USER_AREA* target) = 0;

    virtual UG_ITERATOR* GetFcfs() = 0;
    virtual UG_ITERATOR* GetDatums() = 0;  // datum targets, too
    virtual UG_GDT_FEATURE* GetParentFeature() = 0;
    virtual UG_ITERATOR* GetSubfeatures() = 0;
    // The same for members of a complex feature, and for a complex feature; null for others.
    virtual UG_GDT_FEATURE* GetComplexParent() = 0;
    virtual UG_ITERATOR* GetComplexSubfeatures() = 0;
    // Features that share a face with this one, as far as their face-link flags are set.
    virtual UG_ITERATOR* GetRelatedFeatures() = 0;
    virtual std::int32_t GetReserved() = 0;  // always 0
    // The object that the feature stands for in the part of which this one is a drawing or a copy; -1 for none.
    virtual std::int32_t GetMasterModelTag() = 0;

    // How the feature is drawn: dimensions, frames and symbols, and their leaders, which have the place of the symbol in their plane. The
    // host frees the arrays.
    virtual VORAN_ERROR GetDimensionRecords(std::int32_t* count, UG_DIMENSION_RECORD** records) = 0;
    virtual VORAN_ERROR GetLeaderRecords(std::int32_t* count, UG_LEADER_BLOCK** leaders) = 0;

    // As stored.
    virtual std::uint8_t GetFeatureFlag() = 0;
    virtual std::uint8_t GetFaceLinkFlag() = 0;

    virtual bool HasMasterModelRef() = 0;
    virtual std::uint8_t IsComplexFeature() = 0;
    virtual std::uint8_t IsComplexSubfeature() = 0;
    virtual bool HasDatumKind() = 0;  // a datum or a datum target
    virtual bool HasSizeTolerance() = 0;
    virtual bool HasDirectedDimension() = 0;
    virtual bool HasWallThickness() = 0;
    virtual bool HasLimitsAndFits() = 0;
    virtual bool HasDepthTolerance() = 0;

protected:
    ~UG_GDT_FEATURE() = default;
};
