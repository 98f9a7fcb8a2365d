#pragma once

#include "voran/form_features.h"

struct UG_FEATURE;
struct UG_FEATURE_ITERATOR;
struct UG_PART_EXPRESSION;

// Holes, packages of holes and threads. Lengths are in the unit of the part, angles in degrees. A text in a block is the name of an
// expression, null when the designer gave the value none. Texts, tables and objects belong to the library until VORAN::Terminate.
//
// Getters with an expression answer null when there is none, and VORAN_NOT_THIS_KIND when they don't fit the kind of hole. An expression
// gives its number in its own unit, which UG_PART::GetExpressions tells by its name: 12 for 12 mm, beside a position in inches.
//
// This lists all holes of a part, also suppressed ones, but none that copied faces have made:
//
//     for (std::int32_t i = 0; i < features->GetFeatures()->GetCount(); i++) {
//         std::uint32_t id = features->GetFeatures()->GetFeatureId(i), master = id;
//         // Copies in an array have the sizes of its master.
//         UG_FEAT_INSTANCE copy;
//         UG_FEAT_RECTANGULAR_ARRAY rows;
//         UG_FEAT_CIRCULAR_ARRAY ring;
//         if (features->GetInstance(id, copy) == 1) {
//             if (features->GetRectangularArray(copy.parent, rows) == 1) master = rows.master;
//             if (features->GetCircularArray(copy.parent, ring) == 1) master = ring.master;
//         }
//         UG_FEAT_HOLE hole;
//         if (features->GetHole(master, hole) == 1)
//             std::printf("%u, at its transform times hole.head.position\n", id);
//         UG_FEAT_HOLE_PACKAGE package;
//         if (features->GetHolePackage(master, package) == 1)
//             for (std::int32_t n = 0; n < package.count; n++)
//                 std::printf("%u, at its transform times package.places[%d].location\n", id, n);
//         UG_FEAT_THREAD thread;
//         if (features->GetThread(id, thread) == 1)
//             if (UG_FACE* face = UG_FACE::cast(thread.face)) std::printf("%u has a thread\n", face->GetFeatureId());
//     }

enum UG_HOLE_KIND : std::uint32_t {
    UG_HOLE_SIMPLE = 0,
    UG_HOLE_COUNTERBORE = 1,
    UG_HOLE_COUNTERSINK = 2,
    UG_HOLE_TAPER = 3,
};

struct VORAN_API UG_FEATURE_HOLE {
    static UG_FEATURE_HOLE* cast(UG_FEATURE* feature);

    virtual VORAN_ERROR GetHoleType(std::uint32_t& kind) = 0;  // a UG_HOLE_KIND
    // Six numbers: direction and position, as in UG_FEAT_HEAD.
    virtual VORAN_ERROR GetPlacement(const double*& direction_and_position) = 0;
    virtual VORAN_ERROR GetDiameter(UG_PART_EXPRESSION*& diameter) = 0;
    // Null for a hole that ends at a face or goes through the body.
    virtual VORAN_ERROR GetDepth(UG_PART_EXPRESSION*& depth) = 0;
    virtual VORAN_ERROR GetCounterboreDiameter(UG_PART_EXPRESSION*& diameter) = 0;
    virtual VORAN_ERROR GetCounterboreDepth(UG_PART_EXPRESSION*& depth) = 0;
    virtual VORAN_ERROR GetCountersinkDiameter(UG_PART_EXPRESSION*& diameter) = 0;
    virtual VORAN_ERROR GetCountersinkAngle(UG_PART_EXPRESSION*& angle) = 0;
    virtual VORAN_ERROR GetTipAngle(UG_PART_EXPRESSION*& angle) = 0;  // 0 for a flat floor
    virtual VORAN_ERROR GetTaperAngle(UG_PART_EXPRESSION*& angle) = 0;
    // 1 for a hole that goes through the body: its depth is no number, but no face is named either.
    virtual VORAN_ERROR IsLimitUnresolved(std::uint8_t& is_through) = 0;
    // The face or edge at which the hole ends; null for none.
    virtual VORAN_ERROR GetLimitFace(UG_ENTITY*& limit) = 0;

protected:
    ~UG_FEATURE_HOLE() = default;
};

struct UG_FEAT_HOLE {
    UG_FEAT_HEAD head;
    std::int32_t type_code;  // 1017 simple, 1018 counterbore, 1019 countersink, 1048 taper
    const char* diameter;
    const char* top_diameter;  // of the counterbore or countersink
    const char* depth;         // null for a hole that ends at a face or goes through the body
    double top_size;           // the depth of the counterbore, or the angle of the countersink
    double tip_angle;
    double taper_angle;
    std::uint8_t has_limit;
    UG_ENTITY* limit;         // the face or edge at which the hole ends
    std::uint8_t is_through;  // through the body
    UG_FEAT_PLACEMENT placement;
};
static_assert(sizeof(UG_FEAT_HOLE) == 296);

// --- packages: holes of one form, made in one step

// What a package was made for. Its diameter and depth are those of its holes.
enum UG_HOLE_FORM : std::uint32_t {
    UG_HOLE_FORM_GENERAL = 0,
    UG_HOLE_FORM_DRILL = 1,      // a drill of a standard size
    UG_HOLE_FORM_CLEARANCE = 2,  // for a screw to pass
    UG_HOLE_FORM_THREADED = 3,
};

// Each operation is for one form, which its name tells: 1 drill, 2 clearance, 3 threaded. For packages of another one it answers
// VORAN_NOT_THIS_KIND. Chamfer 1 is at the start of the hole, 2 at its end, 3 below the head of the screw; value 1 is the size of a
// chamfer, as in UG_FEAT_HOLE_CHAMFER, value 2 its angle. Value 1 of a relief is its depth, 2 its angle, 3 its diameter. Flags are 1 when
// there is one.
struct UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION {
    virtual VORAN_ERROR GetForm1StandardValue1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm1StandardValue4(UG_PART_EXPRESSION*& fit) = 0;
    virtual VORAN_ERROR GetForm1Chamfer1Flag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm1Chamfer1Value1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm1Chamfer1Value2(UG_PART_EXPRESSION*& angle) = 0;
    virtual VORAN_ERROR GetForm1Chamfer2Flag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm1Chamfer2Value1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm1Chamfer2Value2(UG_PART_EXPRESSION*& angle) = 0;

    virtual VORAN_ERROR GetForm2StandardValue3(UG_PART_EXPRESSION*& screw) = 0;
    virtual VORAN_ERROR GetForm2StandardValue1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm2StandardValue4(UG_PART_EXPRESSION*& fit) = 0;
    virtual VORAN_ERROR GetForm2Chamfer1Flag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm2Chamfer1Value1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm2Chamfer1Value2(UG_PART_EXPRESSION*& angle) = 0;
    virtual VORAN_ERROR GetForm2Chamfer2Flag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm2Chamfer2Value1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm2Chamfer2Value2(UG_PART_EXPRESSION*& angle) = 0;
    virtual VORAN_ERROR GetForm2ReliefFlag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm2ReliefValue1(UG_PART_EXPRESSION*& depth) = 0;
    virtual VORAN_ERROR GetForm2Chamfer3Flag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm2Chamfer3Value1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm2Chamfer3Value2(UG_PART_EXPRESSION*& angle) = 0;

    virtual VORAN_ERROR GetForm3StandardValue1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm3StandardValue4(UG_PART_EXPRESSION*& fit) = 0;
    virtual VORAN_ERROR GetForm3ThreadInteger(std::uint32_t& choice) = 0;  // how the length of the thread was chosen
    virtual VORAN_ERROR GetForm3ThreadFlag(std::uint32_t& flag) = 0;       // 1 for a thread of kind 2; 1 is the usual kind
    virtual VORAN_ERROR GetForm3ThreadValue(UG_PART_EXPRESSION*& length) = 0;
    virtual VORAN_ERROR GetForm3ReliefFlag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm3ReliefValue3(UG_PART_EXPRESSION*& diameter) = 0;
    virtual VORAN_ERROR GetForm3ReliefValue1(UG_PART_EXPRESSION*& depth) = 0;
    virtual VORAN_ERROR GetForm3ReliefValue2(UG_PART_EXPRESSION*& angle) = 0;
    virtual VORAN_ERROR GetForm3Chamfer1Flag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm3Chamfer1Value1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm3Chamfer1Value2(UG_PART_EXPRESSION*& angle) = 0;
    // The same as chamfer 1, for packages without a relief.
    virtual VORAN_ERROR GetForm3ExtraChamferFlag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm3ExtraChamferValue2(UG_PART_EXPRESSION*& angle) = 0;
    virtual VORAN_ERROR GetForm3ExtraChamferValue1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm3Chamfer2Flag(std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetForm3Chamfer2Value1(UG_PART_EXPRESSION*& size) = 0;
    virtual VORAN_ERROR GetForm3Chamfer2Value2(UG_PART_EXPRESSION*& angle) = 0;

protected:
    ~UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION() = default;
};

struct VORAN_API UG_FEATURE_HOLE_PACKAGE {
    static UG_FEATURE_HOLE_PACKAGE* cast(UG_FEATURE* feature);

    virtual VORAN_ERROR GetForm(std::uint32_t& form) = 0;             // a UG_HOLE_FORM
    virtual VORAN_ERROR GetMembers(UG_FEATURE_ITERATOR*& holes) = 0;  // null for a package without holes
    // VORAN_NOT_THIS_KIND for general holes.
    virtual VORAN_ERROR GetFormAndDimension(UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION*& form) = 0;
    virtual VORAN_ERROR GetFlag(std::uint8_t& flag) = 0;  // 1 in nearly all packages
    // The standard to which the hole was made, as "ISO", each for one form.
    virtual VORAN_ERROR GetForm1StandardExpression(UG_PART_EXPRESSION*& standard) = 0;
    virtual VORAN_ERROR GetForm2StandardExpression(UG_PART_EXPRESSION*& standard) = 0;
    virtual VORAN_ERROR GetForm3StandardExpression(UG_PART_EXPRESSION*& standard) = 0;

protected:
    ~UG_FEATURE_HOLE_PACKAGE() = default;
};

// A hole of a package: its direction as in UG_FEAT_HEAD, and the point at which it was placed.
struct UG_FEAT_HOLE_PACKAGE_MEMBER {
    double direction[3];
    double location[3];
};
static_assert(sizeof(UG_FEAT_HOLE_PACKAGE_MEMBER) == 48);

struct UG_FEAT_HOLE_CHAMFER {
    std::uint8_t is_there;
    const char *size, *angle;  // the size is the offset; of a threaded hole the diameter at the surface
};
static_assert(sizeof(UG_FEAT_HOLE_CHAMFER) == 24);

// Sizes, fits and standards are texts, as "M8" and "ISO".
struct UG_FEAT_HOLE_PACKAGE {
    std::int32_t count;
    const std::uint32_t* holes;  // their ids; null when there are none
    const UG_FEAT_HOLE_PACKAGE_MEMBER* places;
    std::uint32_t form;  // a UG_HOLE_FORM
    const char* size;
    const char* fit;         // of a drill or clearance hole
    const char* screw;       // of a clearance hole
    const char* thread_fit;  // of a threaded hole, as the next three: how far the thread engages, as "0.75" of the diameter
    std::uint32_t thread_length_choice;
    const char* thread_length;
    std::uint32_t thread_flag;  // as GetForm3ThreadFlag
    std::uint8_t has_relief;
    const char *relief_depth, *relief_diameter, *relief_angle;
    UG_FEAT_HOLE_CHAMFER start_chamfer, end_chamfer, neck_chamfer;
    const char* standard;
    std::uint8_t flag;  // as UG_FEATURE_HOLE_PACKAGE::GetFlag
};
static_assert(sizeof(UG_FEAT_HOLE_PACKAGE) == 200);

// --- threads

// A thread that is cut into the body (type THREADS), or that only drawings show (SYMBOLIC_THREAD).
struct UG_FEAT_THREAD {
    UG_ENTITY* face;        // the cylinder that has the thread
    UG_ENTITY* start_face;  // or a plane, where the thread begins
    double axis[3];         // the direction of a cut thread; three numbers without a known meaning for a symbolic one
    const char *pitch, *angle, *major_diameter, *minor_diameter;
    double length;               // 0 for a symbolic thread over the full length
    std::int32_t is_usual_kind;  // 1 in all files seen
    std::int32_t is_outside;     // 1 on a shaft, 0 in a hole
    std::int32_t flag;           // of a symbolic thread, as the rest: its meaning is not known
    std::int32_t has_full_length;
    std::int32_t starts;
    const char* standard;
    const char* method;  // as "CUT"
    const char* size;    // as "1/2-13_UNC"
    const char* drill_diameter;
};
static_assert(sizeof(UG_FEAT_THREAD) == 136);
