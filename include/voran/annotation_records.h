#pragma once

#include "voran/entity.h"

// What annotations and dimensions are drawn of, and what they point at. Lengths are in the unit of the part, angles in radians. Points
// lie in the plane of the annotation or dimension, with its height as z, where nothing else is said: in the model, a point lies at
// x * X axis + y * Y axis + z * Z axis of the matrix. What has no better name than a number is handed out as stored.

struct UG_TEXT_LINE {
    std::int32_t length;  // in bytes
    char* text;           // as stored, with its codes; UG_ANNOTATION::GetReadableText gives it as a person reads it
};
static_assert(sizeof(UG_TEXT_LINE) == 16);

// One text with its lines.
struct UG_TEXT_RECORD {
    std::int32_t kind;
    // The point of the box at which the origin lies: 1 top left, 2 top middle .. 9 bottom right. Always 7 in dimensions, where it says
    // nothing.
    std::int32_t anchor;
    std::int32_t font;   // of the letters
    std::int32_t color;  // number in the part's palette
    std::int32_t integer;
    std::int32_t width_code;
    double x, y, z;         // where the first line begins
    double model_point[3];  // the same place in the model; zeros without a matrix
    double height;          // of the letters that the user chose
    double angle;
    double box_width, box_height;
    double letter_size;
    double aspect_ratio;
    double space_factor, line_space_factor;
    std::int32_t line_count;
    UG_TEXT_LINE* lines;
    const char* class_name;  // of the stored text, as "ANN_TEXT_dim_or_main_text"; belongs to the library
    double factor;
};
static_assert(sizeof(UG_TEXT_RECORD) == 168);

// How a leader or a line ends. Those from 16 on are filled.
enum UG_ARROWHEAD : std::int32_t {
    UG_ARROWHEAD_OPEN = 1,
    UG_ARROWHEAD_CLOSED = 2,
    UG_ARROWHEAD_CROSS = 3,
    UG_ARROWHEAD_DOT = 4,
    UG_ARROWHEAD_ORIGIN = 5,
    UG_ARROWHEAD_NONE = 6,
    UG_ARROWHEAD_DATUM = 7,
    UG_ARROWHEAD_INTEGRAL = 12,
    UG_ARROWHEAD_BOX = 13,
    UG_ARROWHEAD_FILLED_BOX = 18,
    UG_ARROWHEAD_FILLED_DOT = 19,
    UG_ARROWHEAD_FILLED = 20,
    UG_ARROWHEAD_FILLED_DATUM = 22,
};

struct UG_ARROW_RECORD {
    std::int32_t type;  // a UG_ARROWHEAD below 16
    std::int32_t filled;
    double x, y, z;
    double direction;  // from the tip backwards
    double angle;      // between its two sides
    double length, width;
    std::int32_t font, line_width;
    std::uint16_t color;  // number in the part's palette; 0 in dimensions, whose record has `colors`
    double dot_size;      // of a dot or a box
};
static_assert(sizeof(UG_ARROW_RECORD) == 88);

struct UG_ID_LIST {
    std::int32_t count;
    std::int32_t* ids;
};
static_assert(sizeof(UG_ID_LIST) == 16);

// An object that something is attached to.
struct UG_ASSOCIATION_RECORD {
    std::int32_t object_tag;
    std::int32_t codes[3];  // -1 in records that were made from a leader
    UG_ENTITY* object;
    UG_ID_LIST* sub_ids;  // the path of the component that holds the object, as UG_COMPONENT::GetPathIds gives it; null for none
};
static_assert(sizeof(UG_ASSOCIATION_RECORD) == 32);

struct UG_CIRCLE_RECORD {
    std::uint8_t style;  // 4 * font + width - 1; 255 when none is stored. Widths go up to 9: 12 may be font 1 with width 9
    std::int32_t kind;   // -1 when none is stored
    double center[3];
    double value_1, value_2;  // of an annotation: a point on the circle; of a dimension: the start and the end angle
    double radius;
    std::int32_t association_count;
    UG_ASSOCIATION_RECORD* associations;
};
static_assert(sizeof(UG_CIRCLE_RECORD) == 72);

// Segments that are drawn alike. They need not meet.
struct UG_LINE_RECORD {
    std::uint8_t style;  // as UG_CIRCLE_RECORD
    // 0 the stub next to a text, 1 and 2 leaders or dimension lines, 3 and 4 extension lines, 7 a centerline, 12 the way from the plane of
    // a dimension of the model to the object
    std::int32_t kind;
    std::int32_t segment_count;
    double* points;  // two for each segment, of three numbers
};
static_assert(sizeof(UG_LINE_RECORD) == 24);

struct UG_LEADER_DATUM_BLOCK {
    double annotation_point[3];
    double datum_point[3];
    std::int32_t terminator;  // a UG_ARROWHEAD
};
static_assert(sizeof(UG_LEADER_DATUM_BLOCK) == 56);

struct UG_LEADER_EXTENSION_LINE {
    double start[3], end[3];
};
static_assert(sizeof(UG_LEADER_EXTENSION_LINE) == 48);

enum UG_LEADER_KIND : std::int32_t {
    UG_LEADER_PLAIN = 0,
    UG_LEADER_MARKED_STUB = 1,
    UG_LEADER_WITHOUT_STUB = 2,
    UG_LEADER_EXTENSION = 3,  // of the object itself
    UG_LEADER_DATUM_ON_EXTENSION = 4,
    UG_LEADER_DATUM_ON_PLAIN = 5,
    UG_LEADER_MARKED = 7,
};

// The line from an annotation to what it speaks of. Points are in the model, and on paper for what stands on a drawing; before NX 7.5
// such a leader ends in the model. What it points at belongs to the library.
struct UG_LEADER_GEOMETRY_RECORD {
    std::int32_t type;  // a UG_LEADER_KIND
    UG_MATRIX* plane;
    double point_1[3];  // where it touches the object
    double point_2[3];  // where it begins at the text
    std::int32_t stub_side;
    double stub_distance;  // the length of the stub, the short line next to the text
    std::uint32_t vertex_count;
    double* vertices;         // between `point_2` and `point_1`, in this order, of three numbers each
    std::int32_t terminator;  // a UG_ARROWHEAD
    double arrow_angle, arrow_length;
    double terminator_size;  // of a dot or a box
    double arrow_color[3];   // red, green and blue, 0 to 255
    std::int32_t arrow_font, arrow_width;
    double line_color[3];
    std::int32_t line_font, line_width;
    double color[3];
    std::int32_t font, width;
    double stub_value;  // the diameter of the circle around the stub's corner
    std::uint32_t attachment_count;
    UG_ASSOCIATION_RECORD* attachment;  // the face, edge, curve or point that it touches, or the frame on which a datum hangs
    UG_LEADER_DATUM_BLOCK* datum;       // of UG_LEADER_DATUM_ON_PLAIN only
    UG_LEADER_EXTENSION_LINE* extension_line;
};
static_assert(sizeof(UG_LEADER_GEOMETRY_RECORD) == 264);

// A leader as it is stored. Points are as in UG_LEADER_GEOMETRY_RECORD; angles are in degrees here.
struct UG_LEADER_BLOCK {
    UG_MATRIX* plane;
    double symbol_point[3];  // the anchor of a user symbol; else zeros
    double attachment_point[3];
    double stub_start[3], stub_end[3];
    std::uint32_t vertex_count;
    double* vertices;
    // 0 nothing, 1 a datum triangle, 2 an arrowhead, 3 a dot, 4 an origin, 5 a cross, 6 an integral arrowhead, 7 a box
    std::int32_t terminator_kind;
    std::uint8_t reserved_1;
    std::uint8_t filled;
    std::uint8_t stub_flag;
    double stub_value;
    double terminator_size;
    double arrow_length, arrow_angle;
    double stub_distance;
    double reserved_2[4];
    std::int32_t color, font_code, width_code;
    std::int32_t arrow_color, arrow_font_code, arrow_width_code;
    std::int32_t stub_side;
    std::int32_t arrow_count;
    UG_ARROW_RECORD* arrows;  // `length` holds the width of the arrowhead here, and `width` its length
    std::int32_t kind;        // a UG_LEADER_KIND
    std::int32_t font, width;
};
static_assert(sizeof(UG_LEADER_BLOCK) == 256);
