#pragma once

#include "voran/entity.h"

struct UG_FEATURE;
struct UG_FEATURE_ITERATOR;
struct UG_MATRIX4X4;
struct UG_PART_EXPRESSION;

// Features that repeat others: arrays, patterns and mirrors; and those that hold others: user-defined features. Lengths are in the unit
// of the part, angles in degrees, directions have length 1. An id is that of a feature, 4294967295 for none. A text in a block is the
// name of an expression, null when the designer gave the value none. What a block or an operation points at belongs to the library until
// VORAN::Terminate. The interfaces answer VORAN_OK, with null for what there is not, where nothing else is said.

// --- arrays, up to NX 8.5. Counts include the master, and may be stored as 4.999999999999999.

struct VORAN_API UG_FEATURE_RECTANGULAR_ARRAY {
    static UG_FEATURE_RECTANGULAR_ARRAY* cast(UG_FEATURE* feature);

    virtual VORAN_ERROR GetMasterFeature(UG_FEATURE*& master) = 0;
    virtual VORAN_ERROR GetMethod(std::uint32_t& method) = 0;  // 0, 1 or 2; 0 in all files seen
    virtual VORAN_ERROR GetXDirection(double direction[3]) = 0;
    virtual VORAN_ERROR GetXCountExpression(UG_PART_EXPRESSION*& count) = 0;
    virtual VORAN_ERROR GetYCountExpression(UG_PART_EXPRESSION*& count) = 0;
    virtual VORAN_ERROR GetYDirection(double direction[3]) = 0;
    virtual VORAN_ERROR GetXOffsetExpression(UG_PART_EXPRESSION*& offset) = 0;
    virtual VORAN_ERROR GetYOffsetExpression(UG_PART_EXPRESSION*& offset) = 0;
    virtual VORAN_ERROR GetMatrix(UG_MATRIX4X4*& matrix) = 0;  // the frame of the array

protected:
    ~UG_FEATURE_RECTANGULAR_ARRAY() = default;
};

struct UG_FEAT_RECTANGULAR_ARRAY {
    std::uint32_t master;
    std::uint32_t method;
    const char *x_count, *y_count;
    const char *x_offset, *y_offset;  // from copy to copy
    double x_direction[3], y_direction[3];
    UG_MATRIX4X4* matrix;
};
static_assert(sizeof(UG_FEAT_RECTANGULAR_ARRAY) == 96);

struct VORAN_API UG_FEATURE_CIRCULAR_ARRAY {
    static UG_FEATURE_CIRCULAR_ARRAY* cast(UG_FEATURE* feature);

    virtual VORAN_ERROR GetMasterFeature(UG_FEATURE*& master) = 0;
    virtual VORAN_ERROR GetMethod(std::uint32_t& method) = 0;
    virtual VORAN_ERROR GetCountExpression(UG_PART_EXPRESSION*& count) = 0;
    virtual VORAN_ERROR GetAngleExpression(UG_PART_EXPRESSION*& angle) = 0;  // from copy to copy
    virtual VORAN_ERROR GetAxis(const double*& direction_and_point) = 0;     // six numbers
    virtual VORAN_ERROR GetMatrix(UG_MATRIX4X4*& matrix) = 0;

protected:
    ~UG_FEATURE_CIRCULAR_ARRAY() = default;
};

struct UG_FEAT_CIRCULAR_ARRAY {
    std::uint32_t master;
    std::uint32_t method;
    const char* radius;
    const char* count;
    const char* angle;          // from copy to copy
    double axis[6];             // its direction, and a point on it
    double reference_point[3];  // on the master
    UG_MATRIX4X4* matrix;
};
static_assert(sizeof(UG_FEAT_CIRCULAR_ARRAY) == 112);

// A copy in an array.
struct VORAN_API UG_FEATURE_INSTANCE {
    static UG_FEATURE_INSTANCE* cast(UG_FEATURE* feature);

    // The array; for the master's own place in it the feature that is repeated.
    virtual VORAN_ERROR GetParentFeature(UG_FEATURE*& parent) = 0;
    // The column and row of the copy, from 0 on; only the first one counts in a circular array.
    virtual VORAN_ERROR GetFirstIndex(std::uint32_t& index) = 0;
    virtual VORAN_ERROR GetSecondIndex(std::uint32_t& index) = 0;
    virtual VORAN_ERROR GetMatrix(UG_MATRIX4X4*& matrix) = 0;  // as stored: UG_FEATURES::GetTransform tells where the copy is

protected:
    ~UG_FEATURE_INSTANCE() = default;
};

struct UG_FEAT_INSTANCE {
    std::uint32_t parent;
    std::uint32_t first_index, second_index;
    UG_MATRIX4X4* matrix;  // as GetMatrix above
};
static_assert(sizeof(UG_FEAT_INSTANCE) == 24);

// --- patterns, from NX 8 on

enum UG_PATTERN_KIND : std::uint32_t {
    UG_PATTERN_RECTANGULAR = 0,
    UG_PATTERN_CIRCULAR = 1,
    UG_PATTERN_POLYGON = 2,
    UG_PATTERN_SPIRAL = 3,
    UG_PATTERN_ALONG_PATH = 4,
    UG_PATTERN_GENERAL = 5,
    UG_PATTERN_REFERENCE = 6,
    UG_PATTERN_MIRROR = 7,
    UG_PATTERN_HELIX = 8,
};

// Also a "Mirror Feature", which is a pattern with one copy. A master may be a sketch, which is not listed: UG_FEATURES answers -1 for
// its id.
struct VORAN_API UG_FEATURE_PATTERN {
    static UG_FEATURE_PATTERN* cast(UG_FEATURE* feature);

    virtual VORAN_ERROR GetMasterFeatures(UG_FEATURE_ITERATOR*& masters) = 0;
    virtual VORAN_ERROR GetDefinitionVector(double point[3]) = 0;  // the point of the masters from which distances count
    virtual VORAN_ERROR GetPatternKind(std::uint32_t& kind) = 0;   // a UG_PATTERN_KIND
    virtual VORAN_ERROR GetInstanceFeatures(UG_FEATURE_ITERATOR*& copies) = 0;

protected:
    ~UG_FEATURE_PATTERN() = default;
};

struct UG_FEAT_PATTERN {
    std::int32_t master_count;
    const std::uint32_t* masters;  // their ids; null when there are none, as below
    double reference_point[3];
    std::uint32_t kind;  // a UG_PATTERN_KIND
    std::int32_t copy_count;
    const std::uint32_t* copies;
};
static_assert(sizeof(UG_FEAT_PATTERN) == 56);

// A copy of all masters of a pattern. What it made are features of their own: UG_FEATURES::GetFeatures lists them, and a hole answers
// UG_FEATURES::GetHole, while a copy in an array only answers GetInstance. Operations answer VORAN_READ_FAILED when the pattern does not
// know the copy.
struct VORAN_API UG_FEATURE_PATTERN_INSTANCE {
    static UG_FEATURE_PATTERN_INSTANCE* cast(UG_FEATURE* feature);

    virtual VORAN_ERROR GetPatternFeature(UG_FEATURE*& pattern) = 0;
    // The place in the first and the second direction of the pattern; the masters stand at 0, 0. 4294967295 for an unknown copy.
    virtual VORAN_ERROR GetFirstIndex(std::uint32_t& index) = 0;
    virtual VORAN_ERROR GetSecondIndex(std::uint32_t& index) = 0;
    virtual VORAN_ERROR GetInstanceData(UG_MATRIX4X4*& matrix) = 0;  // takes the masters to the copy
    virtual VORAN_ERROR GetOutputFeatures(UG_FEATURE_ITERATOR*& features) = 0;

protected:
    ~UG_FEATURE_PATTERN_INSTANCE() = default;
};

struct UG_FEAT_PATTERN_INSTANCE {
    std::uint32_t pattern;
    std::int32_t feature_count;
    const std::uint32_t* features;
    std::uint32_t first_index, second_index;
    UG_MATRIX4X4* matrix;
};
static_assert(sizeof(UG_FEAT_PATTERN_INSTANCE) == 32);

// Copies of bodies, curves and other objects instead of features.
struct UG_FEAT_PATTERN_GEOMETRY {
    UG_ITERATOR* objects;  // that are repeated; null when there are none
    double reference_point[3];
    std::uint32_t kind;  // a UG_PATTERN_KIND
    std::int32_t copy_count;
    const std::uint32_t* copies;
};
static_assert(sizeof(UG_FEAT_PATTERN_GEOMETRY) == 48);

// --- mirrors

// Features that were mirrored at a plane, up to NX 8. A feature and its copy have the same place in the two lists.
struct VORAN_API UG_FEATURE_MIRROR {
    static UG_FEATURE_MIRROR* cast(UG_FEATURE* feature);

    virtual VORAN_ERROR GetMirroredFeatures(UG_FEATURE_ITERATOR*& features) = 0;
    virtual VORAN_ERROR GetPlaneFace(UG_ENTITY*& plane) = 0;  // a face or a datum plane
    virtual VORAN_ERROR GetMatrix(UG_MATRIX4X4*& matrix) = 0;
    virtual VORAN_ERROR GetCopies(UG_FEATURE_ITERATOR*& copies) = 0;

protected:
    ~UG_FEATURE_MIRROR() = default;
};

struct UG_FEAT_MIRROR_SET {
    std::int32_t count;  // 0 when features and copies could not be paired
    const std::uint32_t* features;
    UG_ENTITY* plane;
    UG_MATRIX4X4* matrix;
    const std::uint32_t* copies;
};
static_assert(sizeof(UG_FEAT_MIRROR_SET) == 40);

struct UG_FEAT_MIRROR_BODY {
    UG_ENTITY* body;    // that was mirrored
    UG_ENTITY* plane;   // a datum plane
    UG_ENTITY* result;  // the mirrored body
};
static_assert(sizeof(UG_FEAT_MIRROR_BODY) == 24);

// --- user-defined features

enum UG_UDF_EXPRESSION_KIND : std::uint32_t {
    UG_UDF_EXPRESSION_PLAIN = 0,
    UG_UDF_EXPRESSION_OPTIONS = 1,  // one of several texts
    UG_UDF_EXPRESSION_RANGE = 2,    // between two limits
};

// A value that may be changed when the feature is placed.
struct UG_FEAT_UDF_EXPRESSION {
    std::uint32_t kind;  // a UG_UDF_EXPRESSION_KIND
    const char* text;    // what the designer is asked
    const char* name;
    double value;
    std::int32_t option_count;
    const char* const* options;
    const char *from, *to;
    std::int32_t range;  // which of the two limits count; 0 for the other kinds
};
static_assert(sizeof(UG_FEAT_UDF_EXPRESSION) == 72);

struct UG_FEAT_UDF {
    std::int32_t member_count;
    const std::uint32_t* members;
    std::int32_t expression_count;
    const UG_FEAT_UDF_EXPRESSION* expressions;
    std::int32_t reference_count;
    UG_ENTITY* const* references;        // the objects that were chosen to place it; null for those that are gone
    const char* const* reference_texts;  // what the designer was asked for each of them; null when there are none
    const char* name;
    std::uint8_t flag;  // its meaning is not known
};
static_assert(sizeof(UG_FEAT_UDF) == 72);

// --- point sets

struct UG_FEAT_POINT_SET {
    UG_ITERATOR* points;
    UG_ITERATOR* sources;  // the curves and faces on which the points lie
};
static_assert(sizeof(UG_FEAT_POINT_SET) == 16);
