#pragma once

#include "voran/entity.h"

// Pads, pockets, bosses, slots and grooves, as blocks of UG_FEATURES; holes and primitives begin like them. Lengths are in the unit of
// the part. A text is the name of an expression, null when the designer gave the value none. Texts, tables and objects belong to the
// library until VORAN::Terminate.

enum UG_FEAT_POSITION_FORM : std::uint32_t {
    UG_FEAT_POSITION_OF_CORNER = 0,  // of a block: `direction` and `along` are its first two edges
    UG_FEAT_POSITION_AND_DIRECTION = 3,
    UG_FEAT_POSITION_AND_LENGTH = 4,  // of a slot: `along` is the direction in which it runs
    UG_FEAT_POSITION_UNKNOWN = 5,
};

// Where the designer put a feature, before its own transform: UG_FEATURES::GetTransform times the position is the place in the part.
struct UG_FEAT_HEAD {
    double position[3];   // the corner of a block, the middle of a pad, a pocket or a slot
    std::uint32_t form;   // a UG_FEAT_POSITION_FORM
    double direction[3];  // into the material for holes and pockets, out of it for pads, bosses and slots; length 1
    double along[3];      // 0 but for slots and blocks
};
static_assert(sizeof(UG_FEAT_HEAD) == 80);

enum UG_FEAT_CONSTRAINT_KIND : std::uint32_t {
    UG_FEAT_HORIZONTAL_DISTANCE = 0,
    UG_FEAT_VERTICAL_DISTANCE = 1,
    UG_FEAT_PERPENDICULAR_DISTANCE = 2,
    UG_FEAT_PARALLEL_DISTANCE = 3,
    UG_FEAT_PARALLEL_TO_EDGE = 4,
    UG_FEAT_ANGLE_TO_EDGE = 5,
};

// A distance or an angle that keeps a feature in its place. Each of its two ends is an edge, a face or a datum, null when it is gone; the
// object beside it is the curve of the edge.
struct UG_FEAT_PLACEMENT_CONSTRAINT {
    std::uint32_t kind;  // a UG_FEAT_CONSTRAINT_KIND
    const char* value;
    UG_ENTITY* first_edge_or_face;
    UG_ENTITY* first_object;
    UG_ENTITY* second_edge_or_face;
    UG_ENTITY* second_object;
};
static_assert(sizeof(UG_FEAT_PLACEMENT_CONSTRAINT) == 48);

// The face on which a feature sits, and what holds it there. All is 0 or null for a feature that was put in place otherwise.
struct UG_FEAT_PLACEMENT {
    UG_ENTITY* face;              // or a datum plane
    UG_ENTITY* references[2];     // the edges or faces that tell the horizontal direction
    double x_axis[3], y_axis[3];  // of the frame on the face; length 1
    std::int32_t constraint_count;
    const UG_FEAT_PLACEMENT_CONSTRAINT* constraints;  // null when there are none
    double normal[3];                                 // of the frame
    double origin[3];
};
static_assert(sizeof(UG_FEAT_PLACEMENT) == 136);

struct UG_FEAT_RECT_PAD {
    UG_FEAT_HEAD head;
    const char *length, *width, *height, *corner_radius, *taper_angle;
    double x_direction[3];  // of the length
    UG_FEAT_PLACEMENT placement;
};
static_assert(sizeof(UG_FEAT_RECT_PAD) == 280);

// A cylindrical pocket has its diameter as length, and neither width nor corner radius nor x direction.
struct UG_FEAT_POCKET {
    UG_FEAT_HEAD head;
    std::int32_t type_code;  // 1014 rectangular, 1015 cylindrical
    const char *length, *width, *depth, *corner_radius, *floor_radius, *taper_angle;
    double x_direction[3];  // of the length
    UG_FEAT_PLACEMENT placement;
};
static_assert(sizeof(UG_FEAT_POCKET) == 296);

struct UG_FEAT_BOSS {
    UG_FEAT_HEAD head;
    const char *diameter, *height, *taper_angle;
    UG_FEAT_PLACEMENT placement;
};
static_assert(sizeof(UG_FEAT_BOSS) == 240);

struct UG_FEAT_GROOVE {
    UG_FEAT_HEAD head;
    std::int32_t type_code;  // 1028 rectangular, 1029 with a ball end, 1030 U-shaped
    const char* sizes[3];    // the third one of a U groove only
    UG_FEAT_PLACEMENT placement;
};
static_assert(sizeof(UG_FEAT_GROOVE) == 248);

struct UG_FEAT_SLOT {
    UG_FEAT_HEAD head;
    std::int32_t type_code;  // 1023 rectangular, 1024 U, 1025 T, 1026 with a ball end, 1027 dovetail
    const char *width, *depth;
    const char* t_sizes[2];   // the wider part of a T slot
    const char* side_size;    // the third size of a U or dovetail slot
    const char* length;       // null for a slot that runs from face to face
    std::uint8_t is_through;  // from face to face
    UG_ENTITY* end_faces[2];  // between which it runs
    UG_FEAT_PLACEMENT placement;
};
static_assert(sizeof(UG_FEAT_SLOT) == 296);

// A point of the outline of a general pad or pocket, and a value there
struct UG_FEAT_OUTLINE_ENTRY {
    std::int32_t kind;
    double value;
};
static_assert(sizeof(UG_FEAT_OUTLINE_ENTRY) == 16);

// A pad of any outline. No part file with one has been seen, so its values have but the order of the record.
struct UG_FEAT_GENERAL_PAD {
    UG_ITERATOR *first_faces, *second_faces;  // where the pad begins and ends, also datum planes
    UG_ITERATOR* second_outline;              // of a pocket; empty for a pad
    UG_ITERATOR* outline;
    double first_vector[3], second_vector[3], fourth_vector[3], third_vector[3];
    const char *value1, *value2, *value3, *value4, *value6, *value5;
    std::int32_t entry_count;
    const UG_FEAT_OUTLINE_ENTRY* second_entries;  // as many as objects in the second outline
    const UG_FEAT_OUTLINE_ENTRY* entries;
};
static_assert(sizeof(UG_FEAT_GENERAL_PAD) == 200);

struct UG_FEAT_GENERAL_POCKET : UG_FEAT_GENERAL_PAD {};
static_assert(sizeof(UG_FEAT_GENERAL_POCKET) == 200);
