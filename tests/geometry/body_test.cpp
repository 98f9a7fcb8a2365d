/*
 * Builds parts in memory with the writers of body_writer.h, loads them, and checks what bodies and
 * their faces, edges, material and mass tell through the public classes. Each test adds sections
 * and members before the body that names them, and makes the made_part last, since it reads the
 * finished writer.
 */
#include "body_writer.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

UG_BODY* body_of(made_part& made, std::size_t i = 0) {
    const auto& bodies = made.part.objects_of_type(UG_TYPE_BODY);
    // Null when there are fewer bodies, so tests assert before they use it.
    return i < bodies.size() ? UG_BODY::cast(bodies[i]) : nullptr;
}

TEST(bodies, have_faces_and_edges) {
    part_writer writer;
    add_section(writer, {.id = 8, .data = "data"});
    record_writer &plain = add_face(writer, 7), &painted = add_face(writer, 8, 216, 30), &gone = add_face(writer, 0);
    record_writer& edge = add_edge(writer, 9);
    // The list names the face with number 0, and the plain one a second time; neither adds to the
    // two faces counted below.
    record_writer& body = add_body(writer, 8, 1, plain, edge, painted, gone, plain);
    // The 80 comes back below as the display value of the plain face, which has none of its own,
    // while the painted one keeps its 30.
    body.area("RM_one_int_record_area", record_writer().i(0x00011EE0).i(80));
    made_part made(writer);

    ASSERT_TRUE(body_of(made));
    UG_ITERATOR& faces = *body_of(made)->GetFaces();
    ASSERT_EQ(faces.GetCount(), 2);
    ASSERT_EQ(body_of(made)->GetEdges()->GetCount(), 1);
    EXPECT_EQ(faces.GetItem(2), nullptr);

    struct {
        std::uint32_t number;
        int colour;
        bool is_own;
        int translucency;
    } expected[] = {{7, 7, false, 80}, {8, 216, true, 30}};
    for (int i = 0; i < 2; i++) {
        UG_ENTITY& face = *faces.GetItem(i);
        EXPECT_EQ(UG_FACE::cast(&face)->GetFaceNumber(0), expected[i].number);
        EXPECT_EQ(face.GetColor(), expected[i].colour);
        EXPECT_EQ(face.IsColorOverridden(), expected[i].is_own);
        EXPECT_EQ(face.GetBodyDisplayValue(), expected[i].translucency);
        EXPECT_EQ(face.GetLayer(), 2);
        EXPECT_EQ(UG_FACE::cast(&face)->GetBody(), made.first(UG_TYPE_BODY));
        EXPECT_EQ(UG_FACE::cast(&face)->GetState(), 1);
    }
    auto* lost = UG_FACE::cast(made.part.objects_of_type(UG_TYPE_FACE)[2]);
    EXPECT_EQ(lost->GetState(), 0);
    EXPECT_EQ(lost->GetBody(), nullptr);
    // Set to another value first, to show that the call writes it even when it doesn't apply.
    std::uint32_t id = 5;
    EXPECT_EQ(lost->GetSourceId(id), VORAN_ENTITY_NOT_APPLICABLE);
    EXPECT_EQ(id, UINT32_MAX);

    // The objects outlive this, but an inactive document makes their state -1 and their casts
    // null.
    made.document.set_active(false);
    EXPECT_EQ(lost->GetState(), -1);
    EXPECT_EQ(UG_BODY::cast(made.first(UG_TYPE_BODY)), nullptr);
}

TEST(bodies, are_of_known_kinds) {
    struct {
        int stored, subtype;
        bool is_known;
    } cases[] = {{1, 701, true}, {2, 702, true}, {17, 703, true}, {18, 704, true}, {5, 5, false}};
    part_writer writer;
    for (int i = 0; i < 5; i++) {
        // Each body needs a section of its own, or it would not be listed.
        add_section(writer, {.id = 8 + i, .data = "data"});
        add_body(writer, 8 + i, cases[i].stored);
    }
    made_part made(writer);
    for (std::size_t i = 0; i < 5; i++) {
        ASSERT_TRUE(body_of(made, i));
        EXPECT_EQ(made.part.objects_of_type(UG_TYPE_BODY)[i]->GetSubtype(), cases[i].subtype);
        EXPECT_EQ(body_of(made, i)->IsKnownKind(), cases[i].is_known);
    }
}

TEST(bodies, without_geometry_of_their_own_are_not_listed) {
    part_writer writer;
    add_section(writer, {.id = 8, .data = "data"});
    // No section has the number 0 or 77, and both last bodies name section 8, which counts for one
    // of them, so one of four is shown.
    for (int section : {0, 77, 8, 8}) add_body(writer, section, 1);
    made_part made(writer);
    EXPECT_EQ(made.shown(UG_TYPE_BODY), 1);
}

TEST(bodies, give_linked_objects_and_mass) {
    part_writer writer{.version = 30};
    add_section(writer, {.id = 8, .data = "data"});
    record_writer& material = writer.store(1).add("PHYS_material").H().S();
    // The linked material answers GetMaterial and not GetDisplayMaterial; of the numbers below,
    // the seventh comes back as the mass.
    link_object(add_body(writer, 8, 1), 0x080178A1, material)
        .area("RM_one_complex_record_area", record_writer()
                                                .i(0)
                                                .c("MASSPR")
                                                .d(0, 0, 0, 0, 0, 0, 2.5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0)
                                                .s("")
                                                .s("")
                                                .i(0, 0, 0, 0, 0, 0, 0));
    made_part made(writer);

    UG_BODY& body = *body_of(made);
    ASSERT_TRUE(body.GetMaterial());
    EXPECT_EQ(body.GetMaterial()->GetType(), UG_TYPE_MATERIAL);
    EXPECT_EQ(body.GetDisplayMaterial(), nullptr);
    UG_MASS_PROPERTIES mass;
    EXPECT_EQ(body.GetMassProperties(&mass), VORAN_OK);
    EXPECT_EQ(mass.mass, 2.5);
}

}  // namespace
}  // namespace voran
