/*
 * Checks the ties between features and the bodies, faces and edges that they made. The members of
 * made_topology write the objects and features, and its write method adds the sections and the
 * reference records that join them. The test then follows the ties from both ends, from a body,
 * face or edge to its features and back. Matching numbers do the joining: body 40 leads from a
 * feature over a BREF to a body, and an owner with an id leads to a face.
 */
#include "geometry/body_writer.h"
#include "made_parameters.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

constexpr std::string_view bref_text = "2h 2r d'value' r'features' r b r O r'body' $owned'entity' b";
constexpr std::string_view face_text = "2h 2r O i r'owner' i'id' r'face' $owned";
// Where a face has one owner and one id, an edge has two of each, a pair for each face that it
// lies between.
constexpr std::string_view edge_text = "2h 2r O i 2r'owners' 2i'ids' r'edge' $owned";

// Two bodies that were one: their faces have the same number in the extrude that made them.
struct made_topology : feature_writer {
    // The base class is constructed first, so its part can be bound here. The records below are
    // written in the order of their declaration.
    part_writer& writer = part;
    record_writer &face = add_face(writer, 7), &other_face = add_face(writer, 8), &blended = add_face(writer, 9);
    record_writer &later_face = add_face(writer, 10), &last_face = add_face(writer, 11);
    // The body lists edge before later_edge, though later_edge is written first. The edge called
    // gone is in no body.
    record_writer &later_edge = add_edge(writer, 4), &edge = add_edge(writer, 5), &gone = add_edge(writer, 0);
    record_writer &body = add_body(writer, 8, 1, face, blended, edge, later_edge),
                  &other_body = add_body(writer, 9, 1, other_face);
    // Has 0 where the other bodies have 8 and 9, the ids of their sections, so its data must be
    // found through a BREF.
    record_writer& used_body = add_body(writer, 0, 1);
    // Both extrude and brep own this pair. A BREF in write has the same 40, and 77 is what
    // GetAuxValue returns.
    stored_value owned = stored_value::list({stored_value::of({{"body", 40}, {"number", 77}})});
    record_writer& extrude = add_feature(writer, "EXTRUDE", {"BREP_PARMS", ""}, {{"sequence", 1}, {"owned", owned}});
    record_writer& blend = add_feature(writer, "BLEND", {"BREP_PARMS", ""}, {{"sequence", 2}});

    record_writer& brep = add_feature(writer, "BREP", {"BREP_PARMS", ""}, {{"sequence", 3}, {"owned", owned}});
    record_writer& later = add_feature(writer, "A later type", {"made_by_a_later_release", "d"});
    record_writer& group = add_feature(writer, "FSET", {"FSET_parms", "16d [r]'members' b i b r", {{"members", {extrude}}}});

    void refer_to_face(const record_writer& face, const record_writer& feature, int id) {
        writer.store(3)
            .add("FACE_REFERENCE")
            .layout(face_text, {{"owner", feature}, {"id", id}, {"face", object(face)}}, list_of<feature_blocks>);
    }
    // Must run before a made_part is built from the writer, or the part would lack these records.
    void write() {
        add_section(writer, {.id = 8, .data = "data"});
        add_section(writer, {.id = 9, .data = "data"});
        add_section(writer, {.id = 12, .data = "used"});
        writer.store(3).add("BREF").layout(bref_text, {{"body", object(used_body)}, {"entity", stored_value::of({{"body", 12}})}},
                                           list_of<feature_blocks>);
        // Blend stands before extrude here, against the order of the file, so the test can tell
        // which order an answer follows.
        record_writer& makers = writer.store(3).add("OM::HashSet").layout("i [r]'members' 2i", {{"members", {blend, extrude}}});
        writer.store(3).add("BREF").layout(
            bref_text,
            {{"value", 2.5}, {"features", makers}, {"body", object(body)}, {"entity", stored_value::of({{"body", 40}})}},
            list_of<feature_blocks>);
        // The first two faces get the same owner and id, so that pair cannot tell them apart.
        refer_to_face(face, extrude, 3);
        refer_to_face(other_face, extrude, 3);
        refer_to_face(blended, blend, 0);
        refer_to_face(later_face, later, 0);
        refer_to_face(last_face, extrude, 1);
        for (const record_writer* each : {&edge, &later_edge, &gone})
            writer.store(3)
                .add("EDGE_REFERENCE")
                .layout(edge_text, {{"owners", {extrude, blend}}, {"ids", {3, 0}}, {"edge", object(*each)}},
                        list_of<feature_blocks>);
    }
};

TEST(feature_topology, ties_features_to_bodies_faces_and_edges) {
    made_topology topology;
    topology.write();
    made_part made(topology.writer);
    auto object = [&](const record_writer& record) { return made.part.store(store_kind::model)->get_object_by_tag(record.tag); };
    auto id = [](const record_writer& record) { return static_cast<std::uint32_t>(record.number()); };

    // Before anybody asks for a feature
    std::uint32_t size = 0, format = 0;
    std::uint8_t* geometry = nullptr;
    // The data comes from section 12, which the BREF names; 4 is the length of "used". The caller
    // gets the bytes and has to free them.
    EXPECT_EQ(UG_BODY::cast(object(topology.used_body))->GetParasolidBuffer(size, geometry, format), VORAN_OK);
    EXPECT_EQ(size, 4u);
    VORAN::DeleteMemory(geometry);

    std::uint32_t first = 7, second = 7;
    UG_ENTITY *left = nullptr, *right = nullptr;
    UG_EDGE* edge = UG_EDGE::cast(object(topology.edge));
    ASSERT_EQ(edge->GetFeatureIds(first, second), VORAN_OK);
    ASSERT_EQ(edge->GetFaces(left, right), VORAN_OK);
    EXPECT_EQ(first, id(topology.extrude));
    EXPECT_EQ(second, id(topology.blend));
    // Id 3 of extrude and id 0 of blend lead to these faces. Since other_face also has id 3 of
    // extrude, the body has to decide between the two.
    EXPECT_EQ(left, object(topology.face));
    EXPECT_EQ(right, object(topology.blended));
    UG_FACE* face = UG_FACE::cast(object(topology.face));
    EXPECT_EQ(face->GetFeatureId(), id(topology.extrude));
    ASSERT_EQ(face->GetEdges()->GetCount(), 2);
    // The order is that of the body's edges, not that in which the edges were written.
    EXPECT_EQ(face->GetEdges()->GetItem(0), object(topology.edge));

    UG_FEATURES* features = nullptr;
    ASSERT_EQ(made.part.answers()->GetFeatures(&features), VORAN_OK);
    ASSERT_EQ(features->GetFaceReferences(id(topology.extrude))->GetCount(), 3);
    // The ids are 3, 3 and 1, so the list is not sorted by id.
    EXPECT_EQ(features->GetFaceReferences(id(topology.extrude))->GetItem(2), object(topology.last_face));
    // Three edges name blend, but gone is not counted.
    EXPECT_EQ(features->GetEdgeReferences(id(topology.blend))->GetCount(), 2);
    // This tie holds from one end only: the later feature lists no faces, yet its face names it.
    EXPECT_EQ(features->GetFaceReferences(id(topology.later))->GetCount(), 0);
    EXPECT_EQ(UG_FACE::cast(object(topology.later_face))->GetFeatureId(), id(topology.later));
    EXPECT_EQ(features->GetRelatedObject(id(topology.extrude)), object(topology.body));
    UG_ENTITY* imported;
    EXPECT_EQ(features->GetBrep(id(topology.brep), imported), 1);
    EXPECT_EQ(imported, object(topology.body));
    EXPECT_EQ(features->GetAuxValue(id(topology.extrude)), 77u);
    EXPECT_EQ(features->GetFeatureObjects(id(topology.extrude))->GetItem(0), object(topology.body));

    UG_BODY* body = UG_BODY::cast(object(topology.body));
    EXPECT_EQ(body->GetBrefValue(), 2.5);
    ASSERT_EQ(body->GetFeatures(features), VORAN_OK);
    ASSERT_TRUE(features);
    // The BREF names two makers. The group joins them because it has extrude as a member.
    ASSERT_EQ(features->GetFeatures()->GetCount(), 3);
    EXPECT_EQ(features->GetFeatures()->GetFeatureId(0), id(topology.extrude));
    EXPECT_EQ(features->GetFeatures()->GetFeatureId(2), id(topology.group));
    // A body that no BREF names gets a table that is empty but not null.
    ASSERT_EQ(UG_BODY::cast(object(topology.other_body))->GetFeatures(features), VORAN_OK);
    EXPECT_EQ(features->GetFeatures()->GetCount(), 0);
    ASSERT_EQ(object(topology.body)->GetOwningFeatures(features), VORAN_OK);
    EXPECT_EQ(features->GetFeatures()->GetCount(), 2);
    // For makers the same body gets null instead. The pointer still held the previous table, so
    // the call itself must have reset it.
    ASSERT_EQ(object(topology.other_body)->GetOwningFeatures(features), VORAN_OK);
    EXPECT_FALSE(features);
}

}  // namespace
}  // namespace voran
