#pragma once

#include <cstdint>

// The NX object types that UG_PART::GetObjects lists and UG_ENTITY::GetType gives, and the interface of their objects. Of instances and
// components a part lists those right below its root.
enum UG_TYPE : std::int32_t {
    UG_TYPE_POINT = 2,                 // UG_POINT
    UG_TYPE_LINE = 3,                  // UG_LINE
    UG_TYPE_ARC = 5,                   // UG_ARC
    UG_TYPE_CONIC = 6,                 // UG_ELLIPSE, UG_PARABOLA or UG_HYPERBOLA
    UG_TYPE_BCURVE = 9,                // UG_BCURVE
    UG_TYPE_GROUP = 15,                // UG_GROUP
    UG_TYPE_CURVE = 23,                // all lines, arcs, conics and B-curves; only for GetObjects
    UG_TYPE_ANNOTATION = 25,           // UG_ANNOTATION
    UG_TYPE_DIMENSION = 26,            // UG_DIMENSION
    UG_TYPE_VIEW_SET = 40,             // UG_VIEW_SET
    UG_TYPE_CSYS = 45,                 // UG_CSYS
    UG_TYPE_PLANE = 46,                // UG_PLANE
    UG_TYPE_MATRIX = 55,               // UG_MATRIX; never listed
    UG_TYPE_VIEW = 60,                 // one of the two below, which are its subtypes
    UG_TYPE_DRAWING = 62,              // UG_DRAWING
    UG_TYPE_COMPONENT = 63,            // UG_COMPONENT
    UG_TYPE_REFERENCE_SET = 64,        // UG_REFERENCE_SET
    UG_TYPE_INSTANCE = 68,             // UG_INSTANCE
    UG_TYPE_BODY = 70,                 // UG_BODY
    UG_TYPE_MATERIAL = 136,            // UG_MATERIAL
    UG_TYPE_FACETED_MODEL = 139,       // UG_FACETED_MODEL
    UG_TYPE_DIMENSION_SET = 148,       // UG_DIMENSION_SET
    UG_TYPE_PRODUCT_DEFINITION = 155,  // UG_PRODUCT_DEFINITION
    UG_TYPE_PMI_INSTANCE = 158,        // UG_PRODUCT_DEFINITION_INSTANCE
    UG_TYPE_CONSTRAINT = 160,          // UG_CONSTRAINT, from NX 5 on
    UG_TYPE_TABLE = 165,               // UG_TABNOT
    UG_TYPE_DISPLAY_MATERIAL = 180,    // UG_DISP_MATERIAL
    UG_TYPE_DISPLAY_TEXTURE = 181,     // UG_DISP_TEXTURE
    UG_TYPE_DATUM_AXIS = 196,          // UG_DATUM_AXIS
    UG_TYPE_DATUM_PLANE = 197,         // UG_DATUM_PLANE
    UG_TYPE_COMPONENT_GROUP = 204,     // UG_COMPONENT_GROUP
    UG_TYPE_PROMOTION = 208,           // UG_PROMOTION
    UG_TYPE_PART_FAMILY = 230,         // UG_PART_FAMILY
    UG_TYPE_GDT_FEATURE = 251,         // UG_GDT_FEATURE
    UG_TYPE_PARTS_LIST = 16511,        // UG_PLIST

    // Subtypes that GetObjects lists by themselves
    UG_TYPE_MODELING_VIEW = 601,   // UG_MODELING_VIEW
    UG_TYPE_DRAFTING_VIEW = 602,   // UG_DRAFTING_VIEW
    UG_TYPE_SOLID_BODY = 701,      // UG_BODY
    UG_TYPE_SHEET_BODY = 702,      // UG_BODY
    UG_TYPE_SOLID_BODY_XMM = 703,  // UG_BODY
    UG_TYPE_SHEET_BODY_XMM = 704,  // UG_BODY

    // Types that GetObjects refuses: their objects are reached through a body
    UG_TYPE_FACE = 10,  // UG_FACE
    UG_TYPE_EDGE = 12,  // UG_EDGE
};
