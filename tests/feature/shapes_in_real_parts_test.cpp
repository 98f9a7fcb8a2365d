/*
 * Reads feature records from sample parts and asks the library, through UG_FEATURES, for each kind
 * of parameter block a feature can have. check_shapes drives this: it makes a shape_check for a
 * record and calls ask or ask_datum with one getter after another. A getter that answers 1 has
 * filled the block, which then goes to the check overload for its type and adds to a counter under
 * a short name. One test runs the checks over the sample files, the other compares the counters of
 * chosen parts with known numbers.
 */
#include "feature/feature_record.h"
#include "support/real_part.h"

#include <gtest/gtest.h>

#include <cmath>
#include <map>

namespace voran {
namespace {

double length(const double (&vector)[3]) { return std::hypot(vector[0], vector[1], vector[2]); }
bool is_empty(UG_ITERATOR* list) { return !list || list->GetCount() == 0; }

// Checks what a host gets of one feature, and counts the blocks of each kind.
struct shape_check {
    UG_FEATURES& features;
    // check_shapes leaves this member out of its initialiser list, so it is filled from features.
    // That works because features is declared first: members are set in order of declaration.
    UG_FEAT_PARM_ITERATOR& values = *features.GetParameters();
    std::map<std::string, int>& counts;
    const ug_feature_record& feature;

    void check(const UG_FEAT_BOOLEAN& boolean) {
        EXPECT_EQ(boolean.operation, feature.tail.relation);
        if (!boolean.tool) return;  // gone, with its geometry
        std::uint32_t size, format;
        std::uint8_t* geometry;
        // The geometry must be readable, whatever its size and format. The buffer belongs to the
        // caller, hence the DeleteMemory after it.
        EXPECT_EQ(UG_BODY::cast(boolean.tool)->GetParasolidBuffer(size, geometry, format), VORAN_OK);
        VORAN::DeleteMemory(geometry);
    }
    void check(const UG_FEAT_SWEEP_EXTRUDED& sweep) {
        EXPECT_NEAR(length(sweep.direction), 1, 1e-9);
        EXPECT_FALSE(is_empty(sweep.section));
        // This compares the pointers, not the values behind them. A limit may also be null, and
        // then there is nothing to look up. Two different names with equal values would give a
        // body without height.
        if (sweep.start && sweep.end && sweep.start != sweep.end) {  // the same name: to both sides
            EXPECT_NE(values.GetValue(sweep.start), values.GetValue(sweep.end));
        }
    }
    void check(const UG_FEAT_SWEEP_REVOLVED& sweep) {
        EXPECT_NEAR(length(sweep.axis_direction), 1, 1e-9);
        EXPECT_FALSE(is_empty(sweep.section));
        // The end angle may be below the start angle, so the size of the difference counts: from
        // 90 to -270 is 360 and still passes.
        EXPECT_LE(std::abs(values.GetValue(sweep.end_angle) - values.GetValue(sweep.start_angle)), 360);
    }
    void check(const UG_FEAT_SWEEP_SWEPT& sweep) { EXPECT_FALSE(is_empty(sweep.section) || is_empty(sweep.guide)); }
    void check(const UG_FEAT_SWEEP_CABLE& cable) {
        EXPECT_FALSE(is_empty(cable.guide));
        // The wall of the cable needs some thickness. An inner diameter of 0 passes as long as the
        // outer one is above 0.
        EXPECT_GT(values.GetValue(cable.outer_diameter), values.GetValue(cable.inner_diameter));
    }
    void check(const UG_FEAT_EDGE_BLEND& blend) {
        EXPECT_GT(values.GetValue(blend.radius), 0);
        EXPECT_GT(blend.set_count, 0);
        for (std::int32_t i = 0; i < blend.set_count; i++) EXPECT_TRUE(UG_EDGE::cast(blend.sets[i].edge));
    }
    void check(const UG_FEAT_FACE_BLEND& blend) { EXPECT_FALSE(is_empty(blend.first_faces) || is_empty(blend.second_faces)); }
    void check(const UG_FEAT_CHAMFER& chamfer) {
        EXPECT_GT(values.GetValue(chamfer.first_offset), 0);
        EXPECT_FALSE(is_empty(chamfer.edges));
    }
    void check(const UG_FEAT_TAPER& taper) { EXPECT_NEAR(length(taper.direction), 1, 1e-9); }
    void check(const UG_FEAT_HOLLOW& hollow) { EXPECT_GT(values.GetValue(hollow.thickness), 0); }
    // Asks for a distance to be there, but leaves its value and sign open.
    void check(const UG_FEAT_OFFSET& offset) { EXPECT_TRUE(offset.distance); }
    void check(const UG_FEAT_THICKEN_SHEET& sheet) {
        // The sheet fills the space between the two offsets, so equal ones would leave no
        // thickness. Their order and signs do not matter here.
        EXPECT_NE(values.GetValue(sheet.first_offset), values.GetValue(sheet.second_offset));
    }
    void check(const UG_FEAT_SEW& sew) { EXPECT_TRUE(sew.target && !is_empty(sew.tools)); }
    void check(const UG_FEAT_SPHERE& sphere) { EXPECT_GT(values.GetValue(sphere.sizes[0]), 0); }
    void check(const UG_FEAT_BLOCK& block) { EXPECT_NEAR(length(block.head.along), 1, 1e-9); }

    // A datum knows the feature that made it, unless it is gone.
    template <class Datum> void ask_datum(const char* name, std::int32_t (UG_FEATURES::*get)(std::uint32_t, UG_ENTITY*&)) {
        UG_ENTITY* object = nullptr;
        // An answer of 1 can still come with a null object, and such a datum is neither checked
        // nor counted.
        if ((features.*get)(feature.index, object) != 1 || !object) return;
        Datum* datum = Datum::cast(object);
        // A failed ASSERT leaves just this function, before datum is used. check_shapes then goes
        // on with its next question.
        ASSERT_TRUE(datum);
        // The getter is asked by index, but the datum answers with the sequence number from the
        // tail of the record. The two must not be mixed up.
        EXPECT_EQ(datum->GetFeatureId(), static_cast<std::uint32_t>(feature.tail.sequence));
        counts[name]++;
    }
    // Block is deduced from the getter, and it picks the check overload at compile time. A new
    // kind thus needs an overload of check as well as a line in check_shapes.
    template <class Block> void ask(const char* name, std::int32_t (UG_FEATURES::*get)(std::uint32_t, Block&)) {
        Block block{};
        if ((features.*get)(feature.index, block) != 1) return;
        check(block);
        // Failed expectations in check do not return early, so a block with wrong values is
        // counted all the same.
        counts[name]++;
    }
};

// Returns an empty map if the part gives no features. Nothing stops a record from answering
// several getters, so the sum of the counters can be above the number of records.
std::map<std::string, int> check_shapes(ug_part& part) {
    std::map<std::string, int> counts;
    UG_FEATURES* features = nullptr;
    part.answers()->GetFeatures(&features);
    if (!features) return counts;
    for (auto* feature : part.read_objects<ug_feature_record>({"FEATURE_RECORD"}, store_kind::features)) {
        SCOPED_TRACE(feature->index);
        shape_check shape{.features = *features, .counts = counts, .feature = *feature};
        shape.ask("boolean", &UG_FEATURES::GetBoolean);
        shape.ask("extrude", &UG_FEATURES::GetSweepExtruded);
        shape.ask("revolve", &UG_FEATURES::GetSweepRevolved);
        shape.ask("sweep", &UG_FEATURES::GetSweepSwept);
        shape.ask("cable", &UG_FEATURES::GetSweepCable);
        shape.ask("edge blend", &UG_FEATURES::GetEdgeBlend);
        shape.ask("face blend", &UG_FEATURES::GetFaceBlend);
        shape.ask("chamfer", &UG_FEATURES::GetChamfer);
        shape.ask("taper", &UG_FEATURES::GetTaper);
        shape.ask("hollow", &UG_FEATURES::GetHollow);
        shape.ask("offset", &UG_FEATURES::GetOffset);
        shape.ask("thicken", &UG_FEATURES::GetThickenSheet);
        shape.ask("sew", &UG_FEATURES::GetSew);
        shape.ask("sphere", &UG_FEATURES::GetSphere);
        shape.ask("block", &UG_FEATURES::GetBlock);
        shape.ask_datum<UG_DATUM_PLANE>("plane", &UG_FEATURES::GetDatumPlane);
        shape.ask_datum<UG_DATUM_AXIS>("axis", &UG_FEATURES::GetDatumAxis);
        shape.ask_datum<UG_CSYS>("frame", &UG_FEATURES::GetDatumCsys);
    }
    return counts;
}

TEST(shapes_in_real_parts, were_made_with_what_makes_sense) {
    for (const std::string& file : sample_files()) {
        SCOPED_TRACE(file);
        real_part real(file);
        if (!real) continue;
        // The counters are dropped here, as this test is about the expectations inside the check
        // overloads.
        check_shapes(real.part);
    }
}

TEST(shapes_in_real_parts, are_all_there) {
    // The maps must match exactly. A kind that was not found has no entry, so spring.prt fails if
    // its cable is missing, but also if a single extrude turns up.
    const std::pair<const char*, std::map<std::string, int>> parts[] = {
        {"nx4.0/kicad-packages3D-source/LED_Kingbright_KPBD-3224.prt",
         {{"axis", 2}, {"boolean", 5}, {"edge blend", 2}, {"extrude", 19}, {"plane", 3}}},
        {"nx8.5/smstestbed/827-9999-904.prt", {{"block", 1}, {"chamfer", 3}, {"edge blend", 2}, {"sphere", 4}}},
        {"nx8.5/CADproject/Cone_new.prt", {{"boolean", 1}, {"frame", 1}, {"plane", 1}, {"sew", 6}}},
        {"nx9.0/kassenautomat.CAD/muenzausgabe.prt", {{"boolean", 1}, {"extrude", 8}, {"frame", 4}, {"hollow", 2}, {"plane", 1}}},
        {"nx12.0/NSL-AirDataUnit/encoder_cover.prt",
         {{"boolean", 1}, {"edge blend", 3}, {"extrude", 4}, {"frame", 1}, {"plane", 1}, {"sweep", 1}, {"thicken", 1}}},
        {"nx7.5/Adapt-To-Write/pen body 2.prt",
         {{"boolean", 11},
          {"chamfer", 6},
          {"edge blend", 16},
          {"extrude", 9},
          {"face blend", 3},
          {"frame", 1},
          {"offset", 10},
          {"plane", 12},
          {"revolve", 2},
          {"thicken", 2}}},
        {"nx8.5/CADproject/spring.prt", {{"cable", 1}, {"frame", 1}}},
        {"nx9.0/Tics-Upam/arm 1.prt", {{"extrude", 7}, {"frame", 1}, {"taper", 4}}},
    };
    for (const auto& [file, counts] : parts) {
        real_part real(sample(file));
        // If the sample cannot be used, the expected map is compared with itself, and the row
        // passes.
        EXPECT_EQ(real ? check_shapes(real.part) : counts, counts) << file;
    }
}

}  // namespace
}  // namespace voran
