#pragma once

#include "voran/annotation_records.h"

struct UG_COLOR;

// Dimensions: what a drawing or a view of the model says about a size, with its tolerance. Lengths are in the unit of the part, angles in
// degrees where nothing else is said.

// The subtypes of dimensions
enum UG_DIMENSION_KIND : std::int32_t {
    UG_DIMENSION_HORIZONTAL = 1,
    UG_DIMENSION_VERTICAL = 2,
    UG_DIMENSION_PARALLEL = 3,
    UG_DIMENSION_CYLINDRICAL = 4,
    UG_DIMENSION_PERPENDICULAR = 5,
    UG_DIMENSION_MINOR_ANGLE = 6,
    UG_DIMENSION_MAJOR_ANGLE = 7,
    UG_DIMENSION_RADIUS = 9,
    UG_DIMENSION_DIAMETER = 10,
    UG_DIMENSION_HOLE = 11,
    UG_DIMENSION_CONCENTRIC_CIRCLES = 12,
    UG_DIMENSION_HORIZONTAL_ORDINATE = 13,
    UG_DIMENSION_VERTICAL_ORDINATE = 14,
    UG_DIMENSION_ORDINATE_ORIGIN = 18,
    UG_DIMENSION_CHAMFER = 20,
};

// The lines of a dimension, and what it is attached to: a face, an edge, a curve, also a helper point or a curve of one view, which no list
// holds. An end without any has the tag -1 and no object. Since NX 9 most dimensions on sheets name nothing.
struct UG_DIMENSION_GEOMETRY {
    std::int32_t line_count;
    UG_LINE_RECORD* lines;
    std::int32_t association_count;
    UG_ASSOCIATION_RECORD* associations;
    std::int32_t code;         // as stored; -1 for none
    std::uint64_t reserved_1;  // 0, as what follows; integers are -1
    double reserved_2;
    std::int32_t reserved_3, reserved_4;
    std::uint16_t reserved_5;
    std::int32_t reserved_6;
};
static_assert(sizeof(UG_DIMENSION_GEOMETRY) == 72);

// What a dimension is drawn of. All that it points at belongs to the dimension.
struct UG_DIMENSION_RECORD {
    UG_MATRIX* matrix;  // of its plane; null for that of the part
    double origin[3];
    std::int32_t text_count;
    UG_TEXT_RECORD* texts;        // in the order in which they are read
    std::int32_t geometry_count;  // 0 or 1
    UG_DIMENSION_GEOMETRY* geometry;
    std::int32_t arrow_count;
    UG_ARROW_RECORD* arrows;
    std::int32_t placement;  // 0 to 3; -1 when none is stored
    std::int32_t arc_count;
    UG_CIRCLE_RECORD* arcs;
    // How its parts are drawn, as stored: number in the part's palette, font and width
    std::int32_t colors[6];
    std::int32_t fonts[6];
    std::int32_t widths[6];
    std::uint16_t layer;
    std::uint8_t font;
};
static_assert(sizeof(UG_DIMENSION_RECORD) == 176);

// A line of a callout, as "CBORE Ø10": what a dimension says, with texts before (kind 100) and behind it (kind 101).
struct UG_CALLOUT_LINE_RECORD {
    std::int32_t kind;  // always 21
    std::int32_t text_count;
    UG_TEXT_RECORD* texts;  // in the order in which they are read
    std::uint8_t flag;      // 0 or 1, as stored
};
static_assert(sizeof(UG_CALLOUT_LINE_RECORD) == 24);

// How a tolerance is written. What a form does not use is an old default, and never 0.
enum UG_TOLERANCE_FORM : std::int32_t {
    UG_TOLERANCE_NONE = 1,
    UG_TOLERANCE_LIMITS = 2,      // the text shows the value with `upper`, and with `lower` added
    UG_TOLERANCE_EQUAL = 4,       // `upper` on both sides; `lower` does not count
    UG_TOLERANCE_UPPER_ONLY = 6,  // the other side is 0
    UG_TOLERANCE_LOWER_ONLY = 7,
    UG_TOLERANCE_BASIC = 8,      // an exact size, framed
    UG_TOLERANCE_REFERENCE = 9,  // a size for information, in brackets
    UG_TOLERANCE_FIT = 12,       // the limits of a fit, as 0.021 and 0 for 20 H7
};

struct UG_DIMENSION_TOLERANCE {
    std::int32_t form;    // a UG_TOLERANCE_FORM, or another number
    double upper, lower;  // distances from the value; `lower` is mostly negative
    std::int32_t decimals;
    std::int32_t code;
    std::uint8_t flag;
    std::int32_t integer;
};
static_assert(sizeof(UG_DIMENSION_TOLERANCE) == 40);

struct UG_DIMENSION_FORMAT {
    std::int32_t code_1;
    std::int32_t decimals;  // of the value
    std::int32_t code_2;
    std::uint8_t flag_1;
    std::uint8_t flag_2;
    std::int32_t code_3;
    std::int32_t code_4;  // 0 to 7
};
static_assert(sizeof(UG_DIMENSION_FORMAT) == 24);

struct UG_DIMENSION_ZERO_TEXT {
    std::uint8_t flag;
};

// How a dimension is written. It can be read at any time; the records belong to the dimension, and are null when none are stored.
struct UG_DIMENSION_PREFERENCES {
    virtual VORAN_ERROR GetRecord1(const UG_DIMENSION_TOLERANCE*& tolerance) = 0;
    // A cell that holds the address of the record.
    virtual VORAN_ERROR GetRecord2(const UG_DIMENSION_FORMAT* const*& format) = 0;
    // Of the origin of ordinate dimensions: VORAN_NOT_THIS_KIND for others, VORAN_VERSION_NOT_SUPPORTED before NX 12.
    virtual VORAN_ERROR GetRecord3(const UG_DIMENSION_ZERO_TEXT*& zero_text) = 0;

protected:
    ~UG_DIMENSION_PREFERENCES() = default;
};

struct VORAN_API UG_DIMENSION {
    static UG_DIMENSION* cast(UG_ENTITY* entity);

    // The kind is a UG_DIMENSION_KIND. The origin is a point of the model, all else lies in the plane of the dimension, at height 0.
    virtual VORAN_ERROR GetDimension(std::uint32_t& kind, UG_DIMENSION_RECORD& record) = 0;
    // As UG_ANNOTATION has them: 252 for what NX names "Dimension (252)".
    virtual const char* GetProductDefinitionName() = 0;
    virtual std::int32_t GetProductDefinitionIndex() = 0;
    // As above, but the origin is given in the plane, too, and all has the plane's height. The lines are those on paper: with second
    // extension lines, if there are any, as kind 12.
    virtual VORAN_ERROR GetDimensionCached(std::uint32_t& kind, UG_DIMENSION_RECORD& record) = 0;
    // What a hole callout says besides its texts, since NX 9. Lines belong to the dimension.
    virtual VORAN_ERROR GetCalloutLineCount(std::uint32_t& count) = 0;
    virtual VORAN_ERROR GetCalloutLine(std::int32_t index, UG_CALLOUT_LINE_RECORD*& line) = 0;
    // What is measured. The host frees the ids of each object's path, the path, and the array. VORAN_ENTITY_NOT_APPLICABLE for a dimension
    // that no product definition names, as those on sheets.
    virtual VORAN_ERROR GetAssociatedObjects(std::int32_t& count, UG_ASSOCIATION_RECORD*& objects) = 0;
    // These two need NX 1 or later: VORAN_VERSION_NOT_SUPPORTED.
    virtual VORAN_ERROR GetPreferences(UG_DIMENSION_PREFERENCES*& preferences) = 0;
    virtual VORAN_ERROR GetValue(double& value) = 0;
    // VORAN_VERSION_NOT_APPLICABLE before NX 12
    virtual VORAN_ERROR IsSuppressed(std::uint8_t& is_suppressed) = 0;
    // Is the area behind the dimension filled, and how? VORAN_VERSION_NOT_APPLICABLE before NX 1872, VORAN_ENTITY_NOT_APPLICABLE as above.
    virtual VORAN_ERROR GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) = 0;

protected:
    ~UG_DIMENSION() = default;
};

// Dimensions that are drawn in one row, or from one line on.
struct VORAN_API UG_DIMENSION_SET {
    static UG_DIMENSION_SET* cast(UG_ENTITY* entity);

    // 0 for a chain; all bits set while the document is not active.
    virtual std::uint32_t GetSetType() = 0;
    virtual UG_ITERATOR* GetDimensions() = 0;

protected:
    ~UG_DIMENSION_SET() = default;
};
