#pragma once

#include "voran/annotation_records.h"
#include "voran/expressions.h"

struct UG_DRAWING;
struct UG_POINT;

// The anchors and texts of a user symbol. Nothing of it is freed by the host.
struct UG_USER_SYMBOL_PLACEMENT {
    UG_ITERATOR* elements;  // lines, arcs and conics
    UG_ITERATOR* notes;     // its texts, as annotations
    UG_POINT* anchor;       // null when there is none
    double value_2, value_1;
};
static_assert(sizeof(UG_USER_SYMBOL_PLACEMENT) == 40);

struct UG_SYMBOL_RECORD {
    std::int32_t shape;  // as GetSymbolShape gives it
    double size;
    double center[3];  // in the model; zeros when it can't be placed
    double color[3];   // red, green and blue, 0 to 255
    std::int32_t font, width;
};
static_assert(sizeof(UG_SYMBOL_RECORD) == 72);

// One side of a weld symbol. Texts belong to the library; null when none is stored.
struct UG_WELD_SIDE {
    std::int32_t finish_type;   // 1 chipping, 2 grinding, 3 hammering, 4 machining, 5 rolling, 6 peening
    std::int32_t contour_type;  // 1 convex, 2 flush, 3 concave, 4 blended toes, 5 and 6 a backing strip, permanent or not
    std::int32_t symbol_type;
    std::int32_t size_code;  // -1, or 0 to 5 for the letters a, c, d, s, z and p
    const char *angle, *weld_count, *size, *pitch;
};

struct UG_WELD_RECORD {
    UG_WELD_SIDE top, bottom;
    std::int32_t extension_type;
    std::int32_t identification_line;  // 1 none, 2 at the top, 3 at the bottom
    std::int32_t all_around, field_flag, staggered, center;
    std::int32_t reference_line_count;
    const char* standard;
    const char* const* reference_lines;
    double value_ratio;
};
static_assert(sizeof(UG_WELD_RECORD) == 152);

// The host frees the texts, the expressions with their texts, and nothing else.
struct UG_DATUM_TARGET_RECORD {
    std::int32_t code_1, code_2;
    std::uint8_t has_angle;
    double angle;
    std::int32_t kind;  // 0 a point, 1 a line, 2 a rectangle, 3 a circle, 4 a ring, 5 a sphere, 6 a cylinder, 7 another area
    char* text_1;       // the label
    std::int32_t code_3;
    UG_EXPRESSION *value_1, *value_2;  // of a circle, a sphere or a ring
    UG_EXPRESSION *value_3, *value_4;  // of a rectangle
    char* text_2;                      // of another area
};
static_assert(sizeof(UG_DATUM_TARGET_RECORD) == 88);

// The values of one row of a feature control frame, as shown. Texts belong to the library; null for none.
struct UG_FCF_TOLERANCE_RECORD {
    std::uint8_t has_unit_basis;  // is the tolerance meant for a length or an area?
    std::int32_t basis_code;      // -1 without one
    const char *basis_value_1, *basis_value_2;
    std::int32_t code_1;  // the zone: 0 a width, 1 a diameter
    const char* tolerance_value;
    std::int32_t code_2;  // the material condition: 1 least, 2 maximum
    std::uint8_t has_value_3, flag_6, flag_3, has_value_4, has_value_2, flag_4, flag_5;
    const char *value_3, *value_4, *value_2;
};
static_assert(sizeof(UG_FCF_TOLERANCE_RECORD) == 80);

struct UG_FCF_DATUM_REF_RECORD {
    const char* label;
    std::int32_t modifier;  // the material condition: 1 least, 2 maximum
    std::uint8_t flag_1, flag_2;
};
static_assert(sizeof(UG_FCF_DATUM_REF_RECORD) == 16);

// A plane or a direction beside a row.
struct UG_FCF_INDICATOR_RECORD {
    std::int32_t kind;  // 0 an intersection plane, 1 an orientation plane, 2 a collection plane, 3 a direction
    std::int32_t code;
    const UG_FCF_DATUM_REF_RECORD* datum_ref;
    std::int32_t from_first_list;
};
static_assert(sizeof(UG_FCF_INDICATOR_RECORD) == 24);

// One row of a feature control frame. Its answers belong to the library.
struct UG_ANNOTATION_FCF_FRAME {
    // Null when none is stored.
    virtual VORAN_ERROR GetTolerance(const UG_FCF_TOLERANCE_RECORD*& tolerance) = 0;
    // The datums that a row names, in three places.
    virtual VORAN_ERROR GetPrimaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) = 0;
    virtual VORAN_ERROR GetSecondaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) = 0;
    virtual VORAN_ERROR GetTertiaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) = 0;
    // What the row shows in each place, since NX 10. Mostly null: the references name the datums.
    virtual VORAN_ERROR GetPrimaryDatumLabel(const char*& label) = 0;
    virtual VORAN_ERROR GetSecondaryDatumLabel(const char*& label) = 0;
    virtual VORAN_ERROR GetTertiaryDatumLabel(const char*& label) = 0;
    virtual VORAN_ERROR GetIndicators(std::int32_t& count, const UG_FCF_INDICATOR_RECORD*& indicators) = 0;

protected:
    ~UG_ANNOTATION_FCF_FRAME() = default;
};

struct UG_ANNOTATION_FCF {
    // 0 straightness, 1 flatness, 2 circularity, 3 cylindricity, 4 and 5 profile of a line and a surface, 6 angularity, 7
    // perpendicularity, 8 parallelism, 9 position, 10 concentricity, 11 symmetry, 12 and 13 circular and total runout; -1 for none
    virtual std::int32_t GetCharacteristic() = 0;
    // 1 when it has several rows, 0 for one, -1 when none is stored.
    virtual std::int32_t IsComposite() = 0;
    virtual VORAN_ERROR GetFrameCount(std::uint32_t& count) = 0;
    // VORAN_INVALID_PARAMETER when the index is out of range.
    virtual VORAN_ERROR GetFrame(std::int32_t index, UG_ANNOTATION_FCF_FRAME*& frame) = 0;
    // The texts around the frame, in four places. The host frees each text and the array.
    virtual VORAN_ERROR GetTextLines(std::uint32_t place, std::int32_t& count, char**& lines) = 0;

protected:
    ~UG_ANNOTATION_FCF() = default;
};

struct UG_ANNOTATION_CENTERLINE {
    // What the centerline belongs to. The host frees the lists of ids and the array.
    virtual VORAN_ERROR GetAssociations(std::int32_t& count, UG_ASSOCIATION_RECORD*& associations) = 0;
    // Null when none is stored.
    virtual VORAN_ERROR GetColor(UG_COLOR*& color) = 0;
    virtual VORAN_ERROR GetLineWidth(std::uint32_t& width) = 0;
    // The gap in the cross at the centre, and the whole length of the cross.
    virtual VORAN_ERROR GetSize1(double& size) = 0;
    virtual VORAN_ERROR GetSize2(double& size) = 0;
    // How far the line goes beyond what it belongs to, at each end. They belong to the library.
    virtual VORAN_ERROR GetValues(std::uint32_t& count, const double*& values) = 0;
    virtual VORAN_ERROR GetOption(std::uint8_t& option) = 0;
    // A whole circle, not a part of one?
    virtual VORAN_ERROR IsFull(std::uint8_t& is_full) = 0;
    // The spline of a cylinder's centerline; null for none.
    virtual VORAN_ERROR GetCurve(UG_ENTITY*& curve) = 0;

protected:
    ~UG_ANNOTATION_CENTERLINE() = default;
};

struct UG_LEADER_LINES {
    std::int32_t line_record_count;
    UG_LINE_RECORD* line_records;
    std::int32_t association_record_count;
    UG_ASSOCIATION_RECORD* association_records;
};
static_assert(sizeof(UG_LEADER_LINES) == 32);

// What UG_ENTITY::GetSubtype tells of an annotation. Those with PMI in their names may stand on drawings, too: GetViewDisplayFlag tells.
enum UG_ANNOTATION_KIND : std::int32_t {
    UG_ANNOTATION_NOTE = 1,
    UG_ANNOTATION_LABEL = 2,
    UG_ANNOTATION_ID_SYMBOL = 3,
    UG_ANNOTATION_GDT_SYMBOL = 4,  // see GetGdtSymbolKind
    UG_ANNOTATION_HATCHING = 6,    // only in the lists of views, as labels on a parent
    UG_ANNOTATION_ASSORTED_PART = 7,
    UG_ANNOTATION_USER_SYMBOL = 10,
    UG_ANNOTATION_LINE_CENTERLINE = 13,
    UG_ANNOTATION_CIRCLE_CENTERLINE = 14,
    UG_ANNOTATION_BOLT_CENTERLINE = 16,
    UG_ANNOTATION_CYLINDER_CENTERLINE = 19,
    UG_ANNOTATION_LABEL_ON_PARENT = 22,
    UG_ANNOTATION_WELD_SYMBOL = 2521,
    UG_ANNOTATION_PMI_NOTE = 2511,
    UG_ANNOTATION_PMI_LABEL = 2522,
    UG_ANNOTATION_PMI_WELD_SYMBOL = 2523,
    UG_ANNOTATION_PMI_DATUM = 2524,
    UG_ANNOTATION_PMI_DATUM_TARGET = 2525,
    UG_ANNOTATION_PMI_FRAME = 2526,
    UG_ANNOTATION_PMI_LINE_CENTERLINE = 2527,
    UG_ANNOTATION_PMI_BOLT_CENTERLINE = 2528,
    UG_ANNOTATION_PMI_CYLINDER_CENTERLINE = 2529,
    UG_ANNOTATION_PMI_USER_SYMBOL = 25101,
};

// A note, a label, a symbol, a feature control frame or a centerline.
//
// One list holds both those of the model and those of drawings; the latter have their places on paper. What an operation can't tell of a
// kind gives VORAN_ENTITY_NOT_APPLICABLE, or VORAN_INVALID_ANNOTATION where that is said.
struct VORAN_API UG_ANNOTATION {
    static UG_ANNOTATION* cast(UG_ENTITY* entity);
    // All that stands on an annotation or a dimension, as a person reads it, with line breaks; images, symbols and names of sheet
    // properties stay as codes. A user symbol reads as its notes. The host frees the text. Null for other objects.
    static char* GetReadableText(UG_ENTITY* entity);

    // Null when none is stored.
    virtual UG_MATRIX* GetMatrix() = 0;
    // In the plane of the annotation.
    virtual void GetOrigin(double origin[3]) = 0;
    // In the model; zeros without a matrix.
    virtual void GetModelOrigin(double origin[3]) = 0;
    virtual std::int32_t GetTextCount() = 0;
    // As many as GetTextCount gives; null for none. The host frees the text of each line, the lines of each record, and the array.
    virtual void GetTexts(UG_TEXT_RECORD*& texts) = 0;
    virtual std::int32_t GetLeaderCount() = 0;
    // The host frees the array only.
    virtual VORAN_ERROR GetLeaders(std::int32_t& count, UG_LEADER_GEOMETRY_RECORD*& leaders) = 0;
    // The lines of the leaders, in the plane of the annotation. They belong to the library. Null when there are none.
    virtual const UG_LEADER_LINES* GetLeaderLines() = 0;
    // The lines of a centerline or an assorted part, in the model. The host frees the array only.
    virtual VORAN_ERROR GetCenterlinePoints(std::int32_t& count, UG_LINE_RECORD*& lines) = 0;
    virtual VORAN_ERROR GetCircleCenterlines(std::int32_t& count, UG_CIRCLE_RECORD*& circles) = 0;
    virtual std::int32_t GetArrowCount() = 0;
    // As many as GetArrowCount gives; null for none. The host frees the array.
    virtual void GetArrows(UG_ARROW_RECORD*& arrows) = 0;
    // 0 circle, 1 divided circle, 2 quadrant circle, 3 square, 4 divided square, 5 hexagon, 6 divided hexagon, 7 and 8 a triangle that
    // points up or down, 9 datum, 10 rounded box, 11 maximum; -1 when it is no identification symbol.
    virtual std::int32_t GetSymbolShape() = 0;
    virtual double GetSymbolSize() = 0;
    virtual VORAN_ERROR GetSymbol(UG_SYMBOL_RECORD& symbol) = 0;
    // VORAN_INVALID_ANNOTATION when it is no weld symbol. What the record points at belongs to the library.
    virtual VORAN_ERROR GetWeld(UG_WELD_RECORD& weld) = 0;
    // The leaders of a user symbol or a tolerance symbol, else VORAN_INVALID_ANNOTATION. The host frees the array only.
    virtual VORAN_ERROR GetUserSymbols(std::int32_t& count, UG_LEADER_BLOCK*& leaders) = 0;
    // VORAN_INVALID_ANNOTATION when it is no user symbol.
    virtual VORAN_ERROR GetUserSymbolPlacement(UG_USER_SYMBOL_PLACEMENT& placement) = 0;
    // The title and the number that a product definition gives the annotation. The title is mostly null; -1 is no number.
    virtual const char* GetProductDefinitionName() = 0;
    virtual std::int32_t GetProductDefinitionIndex() = 0;
    // 0 a datum target of a drawing, 2 a feature control frame of a drawing, else 1. Parts before NX 5 don't tell: 1 for all of them.
    virtual VORAN_ERROR GetGdtSymbolKind(std::int32_t& kind) = 0;
    virtual VORAN_ERROR GetDatumTarget(UG_DATUM_TARGET_RECORD& target) = 0;
    // The geometry concerned, when a product definition shows the annotation. The host frees the lists of ids and the array. What a label
    // of a drawing touches stands in the `attachment` of its leaders.
    virtual VORAN_ERROR GetAssociatedObjects(std::int32_t& count, UG_ASSOCIATION_RECORD*& objects) = 0;
    // VORAN_VERSION_NOT_APPLICABLE before NX 12.
    virtual VORAN_ERROR IsSuppressed(std::uint8_t& is_suppressed) = 0;
    // VORAN_VERSION_NOT_SUPPORTED before NX 6.
    virtual VORAN_ERROR GetFcf(UG_ANNOTATION_FCF*& frame) = 0;
    virtual VORAN_ERROR GetCenterline(UG_ANNOTATION_CENTERLINE*& centerline) = 0;
    // VORAN_VERSION_NOT_APPLICABLE before NX 1872.
    virtual VORAN_ERROR GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) = 0;

protected:
    ~UG_ANNOTATION() = default;
};
