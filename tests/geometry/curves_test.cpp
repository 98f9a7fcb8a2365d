/*
 * Stored curve records are built with part_writer, opened through made_part and compared with what
 * the public curve classes answer about shape, visibility, views, annotations and sketches. The
 * order is the same throughout: a record is added before another one links to it, made_part takes
 * the writer once it is complete, and entities are then looked up by type and cast to their class.
 * Several tests run one body over a table of cases and name the current case with SCOPED_TRACE, so
 * a failure inside the loop can be placed.
 */
#include "voran/curves.h"
#include "made_part.h"

#include <gtest/gtest.h>

#include <numbers>

namespace voran {
namespace {

constexpr double pi = std::numbers::pi;
constexpr std::uint32_t matrix_code = 0x40010061, shape_code = 0x0C040020;
constexpr std::uint32_t poles_code = 0x0C1035C0, knots_code = 0x0C043580, bcurve_code = 0x00033560;

TEST(curves, give_their_shape) {
    for (int version : {24, 30, 36}) {
        SCOPED_TRACE(version);
        part_writer writer{.version = version};
        // Six numbers hold two axes, X (0, 1, 0) and Y (0, 0, 1). The third is their cross
        // product, which is why the Z axis is expected to be (1, 0, 0) further down although it is
        // not stored.
        record_writer& matrix = writer.store(1).add("MATRIX").H().S().d(0, 1, 0, 0, 0, 1);
        add_curve(writer, "LINE").d(1, 2, 3, 4, 5, 6).c("");
        add_curve(writer, "ARC").d(1, 2, 3, 4, 0.5, 1.5).r(matrix).c("");
        made_part made(writer);

        UG_LINE* line = UG_LINE::cast(made.first(UG_TYPE_LINE));
        ASSERT_TRUE(line);
        EXPECT_EQ(point_of([&](double* to) { line->GetStartPoint(to); }), vec3({1, 2, 3}));
        EXPECT_EQ(point_of([&](double* to) { line->GetEndPoint(to); }), vec3({4, 5, 6}));
        // No expectation follows: the call passes if a null target is accepted without a crash.
        line->GetEndPoint(nullptr);

        UG_ARC* arc = UG_ARC::cast(made.first(UG_TYPE_ARC));
        ASSERT_TRUE(arc);
        EXPECT_EQ(point_of([&](double* to) { arc->GetCenter(to); }), vec3({1, 2, 3}));
        EXPECT_EQ(arc->GetValue1(), 4);
        EXPECT_EQ(arc->GetValue2(), 0.5);
        EXPECT_EQ(arc->GetValue3(), 1.5);
        EXPECT_EQ(point_of([&](double* to) { arc->GetMatrix()->GetZAxis(to); }), vec3({1, 0, 0}));
        // A cast to the wrong class has to give null, since callers use it to find out what an
        // entity is.
        EXPECT_FALSE(UG_LINE::cast(made.first(UG_TYPE_ARC)));
    }
}

TEST(curves, conics_differ_by_their_class) {
    for (std::string_view class_name : {"ELLIPSE", "HYPERBOLA", "PARABOLA"}) {
        SCOPED_TRACE(class_name);
        part_writer writer;
        record_writer& matrix = writer.store(1).add("MATRIX").H().S().d(0, 1, 0, 0, 0, 1);
        record_writer& conic = add_curve(writer, class_name).i(0).c("");
        link_object(conic, matrix_code, matrix);
        // In order: two values, a third coordinate shared by the points, then x and y of point 1,
        // point 2 and the centre, two more values, and the sine and cosine of the rotation. So the
        // centre is (5, 6) at height 7, and sine -1 with cosine 0 is a turn of 1.5 pi, expected as
        // a positive angle and not as -0.5 pi.
        link_reals(conic, shape_code, 0.5, 1.5, 7, 1, 2, 3, 4, 5, 6, 8, 9, -1, 0);
        made_part made(writer);

        // A generic lambda lets one set of checks run on three classes; it relies on nothing but
        // equal method names.
        auto check = [](auto* shape) {
            EXPECT_EQ(point_of([&](double* to) { shape->GetPoint1(to); }), vec3({1, 2, 7}));
            EXPECT_EQ(point_of([&](double* to) { shape->GetPoint2(to); }), vec3({3, 4, 7}));
            EXPECT_EQ(shape->GetValue1(), 0.5);
            EXPECT_EQ(shape->GetValue2(), 1.5);
            EXPECT_DOUBLE_EQ(shape->GetRotationAngle(), 1.5 * pi);
            EXPECT_EQ(point_of([&](double* to) { shape->GetMatrix()->GetXAxis(to); }), vec3({0, 1, 0}));
        };
        auto check_center = [&](auto* shape) {
            check(shape);
            EXPECT_EQ(point_of([&](double* to) { shape->GetCenter(to); }), vec3({5, 6, 7}));
            EXPECT_EQ(shape->GetValue10(), 8);
            EXPECT_EQ(shape->GetValue11(), 9);
        };
        UG_ENTITY* entity = made.first(UG_TYPE_CONIC);
        UG_ELLIPSE* ellipse = UG_ELLIPSE::cast(entity);
        UG_HYPERBOLA* hyperbola = UG_HYPERBOLA::cast(entity);
        UG_PARABOLA* parabola = UG_PARABOLA::cast(entity);
        // The three classes share the type UG_TYPE_CONIC, so the type cannot tell them apart. Just
        // the cast that matches the stored class name may succeed, and the checks below run on
        // that one.
        EXPECT_EQ(ellipse != nullptr, class_name == "ELLIPSE");
        EXPECT_EQ(hyperbola != nullptr, class_name == "HYPERBOLA");
        EXPECT_EQ(parabola != nullptr, class_name == "PARABOLA");
        if (ellipse) check_center(ellipse);
        if (hyperbola) check_center(hyperbola);
        if (parabola) {
            check(parabola);
            EXPECT_EQ(point_of([&](double* to) { parabola->GetVertex(to); }), vec3({5, 6, 7}));
            EXPECT_EQ(parabola->GetFocalValue(), 2);
        }
    }
}

// A straight line with two poles.
void add_bcurve(part_writer& writer, int order, bool knots_first, double weight) {
    record_writer& curve = add_curve(writer, "BCURVE").i(0).c("").b(0, 0).since(30).i(0).b(0);
    // Both orders of the two real lists are needed, because a reader must tell them apart by code
    // and not by position. The knots are 0, 0, 1, 1, and each pole takes four numbers: x, y, z and
    // its weight.
    if (knots_first) link_reals(curve, knots_code, 0, 0, 1, 1);
    link_reals(curve, poles_code, 1, 2, 3, 1, 4, 5, 6, weight);
    if (!knots_first) link_reals(curve, knots_code, 0, 0, 1, 1);
    // Order 0 means that the integers are left out altogether, not that a zero is stored.
    if (order != 0) link_integers(curve, bcurve_code, 2, order, 7);
}

TEST(curves, bcurves_have_matching_poles_and_knots_or_none) {
    // A curve is whole when its knots number as many as its poles plus its order. Two poles and
    // order 2 need 4 knots, which is what is stored; order 3 would need 5, and a negative order
    // can never fit. Such curves still open, but give neither poles nor knots and do not count as
    // rational, even with a weight of 0.5.
    const struct {
        int order;
        bool knots_first;
        double weight;
        bool is_whole, is_rational;
    } cases[] = {
        {0, true, 0.5, true, true},  // without integers
        {2, true, 1, true, false},  {2, false, 0.5, true, true}, {3, true, 0.5, false, false}, {-2, true, 0.5, false, false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        part_writer writer;
        add_bcurve(writer, c.order, c.knots_first, c.weight);
        made_part made(writer);
        UG_BCURVE* curve = UG_BCURVE::cast(made.first(UG_TYPE_BCURVE));
        ASSERT_TRUE(curve);
        const double *poles, *knots;
        std::int32_t pole_count, knot_count;
        curve->GetPoles(poles, pole_count);
        curve->GetKnots(knots, knot_count);
        using values = std::vector<double>;
        // The pole count counts poles, not numbers, hence the factor 4: two poles are eight
        // doubles.
        EXPECT_EQ(values(poles, poles + 4 * pole_count), c.is_whole ? values({1, 2, 3, 1, 4, 5, 6, c.weight}) : values());
        EXPECT_EQ(values(knots, knots + knot_count), c.is_whole ? values({0, 0, 1, 1}) : values());
        // Without integers the order has to come from the lists: 4 knots less 2 poles is 2. A
        // stored order is handed out as it is, even where it does not fit the lists.
        EXPECT_EQ(curve->GetOrder(), c.order == 0 ? 2 : c.order);
        EXPECT_EQ(curve->GetFormFlag(), c.order != 0);
        EXPECT_EQ(curve->IsRational(), c.is_rational);
    }
}

TEST(curves, answer_nothing_while_their_document_is_not_active) {
    part_writer writer;
    // The reference -1 points to no record, so this arc has no stored matrix.
    add_curve(writer, "ARC").d(1, 2, 3, 4, 0.5, 1.5).r(-1).c("");
    add_bcurve(writer, 2, true, 0.5);
    made_part made(writer);
    UG_ARC* arc = UG_ARC::cast(made.first(UG_TYPE_ARC));
    UG_BCURVE* curve = UG_BCURVE::cast(made.first(UG_TYPE_BCURVE));
    EXPECT_TRUE(arc->GetMatrix());  // there is none: it has no axes
    EXPECT_EQ(point_of([&](double* to) { arc->GetMatrix()->GetXAxis(to); }), vec3({0, 0, 0}));

    // Both entities were fetched while the document was active. The pointers are used on purpose
    // afterwards: the getters must notice the change themselves and give neutral answers.
    made.document.set_active(false);
    EXPECT_EQ(point_of([&](double* to) { arc->GetCenter(to); }), vec3({-1, -1, -1}));
    EXPECT_EQ(arc->GetValue1(), 0);
    EXPECT_FALSE(arc->GetMatrix());
    // Neither the pointer nor the count starts out null or zero, so the checks below prove that
    // GetPoles overwrites both instead of leaving them as they were.
    const double marker = 0, *poles = &marker;
    std::int32_t count = 5;
    curve->GetPoles(poles, count);
    EXPECT_FALSE(poles);
    EXPECT_EQ(count, 0);
    EXPECT_FALSE(curve->IsRational());
    EXPECT_FALSE(UG_ARC::cast(made.first(UG_TYPE_ARC)));
}

TEST(curves, are_shown_by_layer_and_status) {
    // Layers 1 and 256 are the ends of the range that is shown; 0 and 257 lie just outside it. On
    // layer 1 the rows with an odd status, 3 and 131, are shown and those with an even one are
    // not, whatever the class.
    const struct {
        const char* class_name;
        int type, status, layer, shown;
    } cases[] = {
        {"LINE", UG_TYPE_LINE, 3, 1, 1},       {"LINE", UG_TYPE_LINE, 3, 256, 1},     {"LINE", UG_TYPE_LINE, 3, 0, 0},
        {"LINE", UG_TYPE_LINE, 3, 257, 0},     {"LINE", UG_TYPE_LINE, 134, 1, 0},     {"LINE", UG_TYPE_LINE, 8194, 1, 0},
        {"ARC", UG_TYPE_ARC, 8194, 1, 0},      {"ELLIPSE", UG_TYPE_CONIC, 131, 1, 1}, {"ELLIPSE", UG_TYPE_CONIC, 258, 1, 0},
        {"POINT", UG_TYPE_POINT, 16390, 1, 0}, {"POINT", UG_TYPE_POINT, 134, 1, 0},   {"PLANE", UG_TYPE_PLANE, 2, 1, 0},
    };
    for (const auto& c : cases) {
        part_writer writer;
        add_geometry(writer, c.class_name, c.status, c.layer);
        made_part made(writer);
        EXPECT_EQ(made.shown(c.type), c.shown) << c.class_name << " with status " << c.status << " on layer " << c.layer;
    }
}

TEST(curves, tell_the_views_that_show_them) {
    constexpr int only_in_its_views = 32;
    // Views of subtype 2 and 7 are listed, those of 10 and 11 are left out. The flag is 1 just
    // where the display flag is set and one view is listed: {2, 10} leaves one view and gives 1,
    // {2, 7} leaves two and gives 0, and {2} without the display flag gives 0 as well.
    const struct {
        int display_flags;
        std::vector<int> view_subtypes;
        int listed, flag;
    } cases[] = {
        {only_in_its_views, {2, 10}, 1, 1}, {only_in_its_views, {2, 7}, 2, 0}, {0, {2}, 1, 0}, {0, {10, 11}, 0, 0}, {0, {}, 0, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        part_writer writer;
        record_writer& line = add_curve(writer, "LINE", 3, 1, c.display_flags).d(1, 2, 3, 4, 5, 6).c("");
        for (int subtype : c.view_subtypes) link_object(line, 0x28010181, writer.store(1).add("VIEW_base").H().S(subtype, 3));
        made_part made(writer);
        UG_ENTITY* entity = made.first(UG_TYPE_LINE);
        UG_ITERATOR* views = nullptr;
        // With no view to list the call returns an error code and may leave the iterator null, so
        // the count below is guarded.
        EXPECT_EQ(entity->GetViews(views), c.listed ? VORAN_OK : VORAN_ENTITY_NOT_APPLICABLE);
        EXPECT_EQ(views ? views->GetCount() : 0, c.listed);
        EXPECT_EQ(entity->GetViewDisplayFlag(), c.flag);
    }
}

TEST(curves, list_their_annotations) {
    part_writer writer;
    record_writer& note = add_geometry(writer, "PMI::Note");
    record_writer& dimension = add_geometry(writer, "PMI::RadiusDimension");
    record_writer& arc = add_curve(writer, "ARC").d(1, 2, 3, 4, 0.5, 1.5).r(-1).c("");
    // The area holds the link code, then a list: a flag that it is there, its length 2 and the two
    // references.
    arc.area("RM_link_record_area", record_writer().i(0x3C016BE1).b(1).i(2).r(note, dimension));
    made_part made(writer);
    UG_ITERATOR* list = nullptr;
    // On the second pass the iterator from the first is handed in again. The count must still be
    // 1, so a repeated call may not append. Two objects are linked, but one is listed.
    for (int times = 0; times < 2; times++) {
        EXPECT_EQ(made.first(UG_TYPE_ARC)->GetAnnotations(list), VORAN_OK);
        ASSERT_EQ(list->GetCount(), 1);
        EXPECT_EQ(list->GetItem(0)->GetType(), UG_TYPE_ANNOTATION);
    }
}

TEST(curves, know_their_sketch) {
    part_writer writer{.version = 34};
    record_writer& sketch = add_geometry(writer, "SKETCH_new_sketch").d(0).c("").b(0, 0).r(-1).i(0, 0);
    sketch.b(0, 0, 0, 0, 0, 0, 0, 0, 0);  // neither keeps its members nor sets its flag
    record_writer& system = writer.store(1).add("CS2_permanent_cs").H().S(1, 3).d(0, 0, 0, 0, 0, 0).i(0, 0);
    system.b(0, 0, 0, 0, 0, 0, 0, 0);
    // The line reaches its sketch in two steps, from the line to this coordinate system and from
    // there to the sketch, so both links are needed for the line to count as a sketch curve.
    link_object(system, 0x2C010A01, sketch);
    record_writer& member = add_curve(writer, "LINE").d(1, 2, 3, 4, 5, 6).c("");
    link_object(member, 0x3C0116A1, system);
    member.area("RM_one_int_record_area", record_writer().i(0x179C0).i(18));
    add_curve(writer, "ARC").d(1, 2, 3, 4, 0.5, 1.5).r(-1).c("");
    made_part made(writer);

    // A start value of 5 is neither of the possible results, so an output that is not written
    // would show.
    std::uint8_t mode = 5, flag = 5;
    UG_ENTITY* line = made.first(UG_TYPE_LINE);
    EXPECT_TRUE(line->IsSketchCurve());
    EXPECT_EQ(line->GetCurveModeFlag(), 1);
    EXPECT_EQ(line->GetSketchMemberFlag(), 0);
    EXPECT_EQ(line->GetSketchCurveFlags(mode, flag), VORAN_OK);
    EXPECT_EQ(mode, 1);
    EXPECT_EQ(flag, 0);

    UG_ENTITY* arc = made.first(UG_TYPE_ARC);
    EXPECT_FALSE(arc->IsSketchCurve());
    EXPECT_EQ(arc->GetSketchMemberFlag(), 1);
    // Both outputs are written even when the call reports that it does not apply: mode becomes 0
    // and flag 1. The member flag is 1 for the curve outside the sketch and 0 for the one inside.
    EXPECT_EQ(arc->GetSketchCurveFlags(mode, flag), VORAN_ENTITY_NOT_APPLICABLE);
    EXPECT_EQ(mode, 0);
    EXPECT_EQ(flag, 1);
}

}  // namespace
}  // namespace voran
