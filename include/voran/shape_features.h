#pragma once

#include "voran/form_features.h"

struct UG_BODY;
struct UG_PART;

// What UG_FEATURES gives of extrudes, sweeps, blends, booleans, sheets and primitives.
//
// A size is given by the name of its expression, whose number and formula UG_FEAT_PARM_ITERATOR knows; null for a plain number, and
// for one that the designer did not give. Lengths are in the unit of the part, angles in degrees. Names, lists and objects belong to
// the library until VORAN::Terminate.

// The operation by which a feature was joined with a body that was there before. One that made a new body may say UG_FEAT_UNITE, too: of
// UG_BODY::GetFeatures, the first in the part navigator made it.
enum UG_FEAT_OPERATION : std::int32_t {
    UG_FEAT_NO_OPERATION = 0,  // or a new body
    UG_FEAT_UNITE = 1,
    UG_FEAT_SUBTRACT = 2,
    UG_FEAT_INTERSECT = 3,
};

// --- primitives. Names are in the order of the values, without those that have none.

struct UG_FEAT_BLOCK {
    UG_FEAT_HEAD head;     // position: the corner; direction and `along`: the first two edges
    const char* sizes[3];  // length, width and height
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_BLOCK) == 112);

struct UG_FEAT_CYLINDER {
    UG_FEAT_HEAD head;     // position: the centre of the base
    const char* sizes[2];  // diameter and height
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_CYLINDER) == 104);

struct UG_FEAT_SPHERE {
    UG_FEAT_HEAD head;     // position: the centre
    const char* sizes[1];  // diameter
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_SPHERE) == 96);

struct UG_FEAT_CONE {
    UG_FEAT_HEAD head;  // position: the centre of the base
    const char* sizes[4];
    double numbers[3];  // the second to fourth size
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_CONE) == 144);

// --- extrudes and sweeps

enum UG_FEAT_SECTION_SOURCE : std::int32_t {
    UG_FEAT_SECTION_FACE = 1,
    UG_FEAT_SECTION_SHEET = 2,
    UG_FEAT_SECTION_OTHER = 3,  // nearly always curves
    UG_FEAT_SECTION_IN_OTHER_PART = 4,
};

struct UG_FEAT_SWEEP_EXTRUDED {
    UG_FEAT_SECTION_SOURCE source;
    UG_ITERATOR* section;  // the curves or faces that were extruded
    UG_ITERATOR* guide;    // mostly empty
    // Distances from the section along the direction; the same name for an extrude that reaches as far to both sides. Null for an end at a
    // face, and for one that goes through a body.
    const char* start;
    const char* end;
    const char* taper_angle;
    const char* first_offset;  // of the two sides of a wall from the section; null for an offset to one side only
    const char* second_offset;
    double origin[3];                // a point on the line of the direction, not the start
    std::uint32_t tapers_from_edge;  // else from the section
    double direction[3];
    std::uint32_t is_plain;    // no option is set
    UG_ITERATOR* bounds;       // the faces between which it runs, in old releases
    std::uint32_t bound_mode;  // 1 and 2: as many faces; 3 and 4 without faces; 0 none
    std::uint32_t reserved;
    std::uint32_t bound_kind;
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_SWEEP_EXTRUDED) == 152);

struct UG_FEAT_SWEEP_REVOLVED {
    UG_FEAT_SECTION_SOURCE source;
    UG_ITERATOR* section;
    UG_ITERATOR* guide;  // mostly empty
    const char* start_angle;
    const char* end_angle;
    const char* first_offset;  // of the two sides of a wall from the section
    const char* second_offset;
    double axis_point[3], axis_direction[3];
    double third_vector[3];    // as stored
    std::uint32_t is_plain;    // no option is set
    UG_ITERATOR* bounds;       // the faces between which it runs, in old releases
    std::uint32_t bound_mode;  // their number
    std::uint32_t reserved;
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_SWEEP_REVOLVED) == 160);

struct UG_FEAT_SWEEP_CABLE {
    UG_FEAT_SECTION_SOURCE source;
    UG_ITERATOR* guide;  // the curves along which the cable runs
    const char* outer_diameter;
    const char* inner_diameter;
    std::uint32_t flag;
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_SWEEP_CABLE) == 40);

struct UG_FEAT_SWEEP_SWEPT {
    UG_FEAT_SECTION_SOURCE source;
    UG_ITERATOR* guide;
    UG_ITERATOR* section;
    const char* first_offset;
    const char* second_offset;
    double vector[3];  // as stored
    std::uint32_t is_plain;
    UG_FEAT_OPERATION operation;
};
static_assert(sizeof(UG_FEAT_SWEEP_SWEPT) == 72);

// --- blends and chamfers. Edges and faces that a feature used up are gone: their GetState is 0 and their GetBody null, also for tapers.

// Where a variable radius has another value.
struct UG_FEAT_EDGE_BLEND_POINT {
    const char* radius;
    double position;  // on the edge, from 0 to 1
};
static_assert(sizeof(UG_FEAT_EDGE_BLEND_POINT) == 16);

struct UG_FEAT_EDGE_BLEND_SET {
    std::uint32_t is_cliff;  // the blend ends at a second edge
    UG_ENTITY* edge;         // of a cliff the edge at which it ends
    UG_ENTITY* edge_source;  // the curve from which the edge was made
    UG_ENTITY* cliff_edge;   // the edge that is blended; null for other sets
    UG_ENTITY* cliff_edge_source;
    const char* radii[2];  // null when the default radius counts
    std::uint32_t is_variable;
    std::int32_t point_count;
    const UG_FEAT_EDGE_BLEND_POINT* points;
};
static_assert(sizeof(UG_FEAT_EDGE_BLEND_SET) == 72);

struct UG_FEAT_EDGE_BLEND {
    std::int32_t set_count;
    const UG_FEAT_EDGE_BLEND_SET* sets;
    std::uint32_t flag_6, flag_5;
    const char* radius;  // the default
    std::uint32_t flag_1, flag_3, flag_2, flag_4;
};
static_assert(sizeof(UG_FEAT_EDGE_BLEND) == 48);

struct UG_FEAT_FACE_BLEND {
    UG_ITERATOR* first_faces;
    UG_ITERATOR* second_faces;
    std::uint32_t first_flag, second_flag;  // of the two sets of faces
    UG_ITERATOR* edges;
    UG_ITERATOR* curves;
    std::uint32_t flag_p, flag_q;
    const char* tolerance;
    const char* radius;
    std::uint32_t blend_kind;  // 0 to 5
    std::uint32_t shape_kind;  // 0 to 7
};
static_assert(sizeof(UG_FEAT_FACE_BLEND) == 72);

enum UG_FEAT_CHAMFER_MODE : std::uint32_t {
    UG_FEAT_CHAMFER_SYMMETRIC = 0,
    UG_FEAT_CHAMFER_TWO_OFFSETS = 1,
    UG_FEAT_CHAMFER_OFFSET_AND_ANGLE = 2,
};
struct UG_FEAT_CHAMFER {
    UG_FEAT_CHAMFER_MODE mode;
    const char* first_offset;
    // What the mode leaves out is a number as text, with six decimals
    const char* second_offset;
    const char* angle;
    UG_ITERATOR* edges;  // null when there are none
};
static_assert(sizeof(UG_FEAT_CHAMFER) == 40);

// --- tapers

struct UG_FEAT_TAPER_POINT {
    const char* angle;
    double position;  // on the edge, from 0 to 1
};
static_assert(sizeof(UG_FEAT_TAPER_POINT) == 16);

struct UG_FEAT_TAPER_ITEM {
    UG_ENTITY* object;       // a face, or an edge when the taper starts at edges
    UG_ENTITY* edge_source;  // the curve from which the edge was made
    std::uint32_t is_variable;
    std::int32_t point_count;
    const UG_FEAT_TAPER_POINT* points;
};
static_assert(sizeof(UG_FEAT_TAPER_ITEM) == 32);

enum UG_FEAT_TAPER_KIND : std::uint32_t {
    UG_FEAT_TAPER_EDGES = 0,
    UG_FEAT_TAPER_FROM_PLANE = 1,
    UG_FEAT_TAPER_FACES = 2,
    UG_FEAT_TAPER_EDGES_AND_MORE = 3,
};
struct UG_FEAT_TAPER {
    UG_FEAT_TAPER_KIND kind;
    const char* angle;
    double angle_value;  // of a taper from a plane
    double direction[3], direction_origin[3];
    double point[3];  // that keeps its place, of a taper from a plane
    std::uint32_t closing_flag;
    std::int32_t item_count;
    const UG_FEAT_TAPER_ITEM* items;
    double distance_tolerance;
    double angle_tolerance;  // of edges
    std::uint32_t option_flag;
};
static_assert(sizeof(UG_FEAT_TAPER) == 136);

// --- walls, offsets and sheets

// The thickness of a face that has one of its own
struct UG_FEAT_HOLLOW_FACE {
    const char* thickness;
    UG_ENTITY* face;
};
static_assert(sizeof(UG_FEAT_HOLLOW_FACE) == 16);

enum UG_FEAT_HOLLOW_KIND : std::int32_t {
    UG_FEAT_HOLLOW_FACES = 0,   // the removed faces are given
    UG_FEAT_HOLLOW_BODY = 1,    // no face was removed
    UG_FEAT_HOLLOW_REGION = 2,  // the faces of a region are given
};
struct UG_FEAT_HOLLOW {
    UG_FEAT_HOLLOW_KIND kind;
    const char* thickness;
    UG_ITERATOR* faces;         // null when there are none
    UG_ITERATOR* second_faces;  // null when there are none
    std::int32_t alternate_count;
    const UG_FEAT_HOLLOW_FACE* alternates;
    double tolerance;  // in the unit of the part
};
static_assert(sizeof(UG_FEAT_HOLLOW) == 56);

struct UG_FEAT_OFFSET {
    const char* distance;
    UG_ITERATOR* faces;
};
static_assert(sizeof(UG_FEAT_OFFSET) == 16);

struct UG_FEAT_THICKEN_SHEET {
    UG_ENTITY* body;  // the sheet; only of parts before NX 5
    const char* first_offset;
    const char* second_offset;
    double tolerance;
};
static_assert(sizeof(UG_FEAT_THICKEN_SHEET) == 32);

struct UG_FEAT_SEW {
    std::int32_t is_glued;
    UG_ENTITY* target;
    UG_ITERATOR* tools;        // the bodies that were sewn to it
    UG_ITERATOR* faces;        // that were glued; empty for other kinds
    UG_ITERATOR* other_faces;  // to these
    double tolerance;
    std::int32_t flag;
};
static_assert(sizeof(UG_FEAT_SEW) == 56);

struct UG_FEAT_TRIM_SHEET {
    std::int32_t kind;  // 0 when the trimmed objects are named, else 1
    double direction[3];
    UG_ENTITY* boundary;
    UG_ITERATOR* trimmed;  // null when they are not named
    std::int32_t flag;
};
static_assert(sizeof(UG_FEAT_TRIM_SHEET) == 56);

struct UG_FEAT_RESIZE_FACE {
    UG_ITERATOR* faces;
    UG_ITERATOR* other_faces;
    const char* diameter;
};
static_assert(sizeof(UG_FEAT_RESIZE_FACE) == 24);

// --- bodies

enum UG_FEAT_SCALE_KIND : std::uint32_t { UG_FEAT_SCALE_UNIFORM = 0, UG_FEAT_SCALE_IN_FRAME = 1, UG_FEAT_SCALE_ALONG_AXIS = 2 };
struct UG_FEAT_SCALE {
    UG_FEAT_SCALE_KIND kind;
    const char* factors[3];                    // three times the same when uniform; along the axis and across it, and null
    UG_ENTITY* csys;                           // of a scale in a frame
    UG_ENTITY* point;                          // of the others: it keeps its place
    double direction[3], direction_origin[3];  // of the axis
};
static_assert(sizeof(UG_FEAT_SCALE) == 96);

struct UG_FEAT_BOOLEAN {
    UG_FEAT_OPERATION operation;
    UG_ENTITY* target;
    UG_ENTITY* tool;  // the last one
    std::int32_t flag_a, flag_b;
};
static_assert(sizeof(UG_FEAT_BOOLEAN) == 32);

// A body of another part. Both are null when that part is not loaded, and when the body is gone.
struct UG_FEAT_LINKED_BODY {
    UG_PART* part;
    UG_BODY* body;
};
static_assert(sizeof(UG_FEAT_LINKED_BODY) == 16);
