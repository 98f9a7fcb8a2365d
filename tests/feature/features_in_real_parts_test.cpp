#include "feature/feature_table.h"
#include "feature/feature_topology.h"
#include "geometry/made_part.h"
#include "support/real_part.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

bool lists(UG_ITERATOR* list, const UG_ENTITY* object) {
    for (std::int32_t i = 0; i < list->GetCount(); i++)
        if (list->GetItem(i) == object) return true;
    return false;
}

struct edge_counts {
    int edges = 0, with_two_faces = 0;  // of the solids that a designer sees
};

// Faces and edges agree about each other, and about the features that made them.
void check_edges(ug_part& part, UG_FEATURES& features, edge_counts& counts) {
    for (ug_entity* object : part.objects_of_type(UG_TYPE_EDGE)) {
        const ug_solid* body = dynamic_cast<ug_edge&>(*object).body;
        if (!body) continue;
        UG_EDGE& edge = *UG_EDGE::cast(object);
        UG_ENTITY* faces[2];
        std::uint32_t makers[2];
        ASSERT_EQ(edge.GetFaces(faces[0], faces[1]), VORAN_OK);
        ASSERT_EQ(edge.GetFeatureIds(makers[0], makers[1]), VORAN_OK);
        if (body->subtype == UG_TYPE_SOLID_BODY && !body->is_for_one_view)
            counts.edges++, counts.with_two_faces += faces[0] && faces[1];
        for (int i = 0; i < 2; i++) {
            if (!faces[i]) continue;
            EXPECT_EQ(UG_FACE::cast(faces[i])->GetBody(), edge.GetBody());
            EXPECT_TRUE(lists(UG_FACE::cast(faces[i])->GetEdges(), object));
            EXPECT_TRUE(features.GetRecord(makers[i]));
        }
    }
}

// The features that a body lists are those of the part, and those that are not in the model have made no face.
void check_features(UG_FEATURES& features) {
    UG_FEAT_ITERATOR* all = features.GetFeatures();
    for (std::int32_t i = 0; i < all->GetCount(); i++) {
        std::uint32_t id = all->GetFeatureId(i), is_gone = 0;
        std::int32_t number = -1;
        EXPECT_EQ(features.GetSequenceNumber(id, number), 1);
        EXPECT_GE(number, 0);
        EXPECT_EQ(features.GetStatusFlag(id, is_gone), 1);
        EXPECT_TRUE(!is_gone || features.GetFaceReferences(id)->GetCount() == 0) << id;
    }
}

// Features keep the density of a body, mass properties what follows from it.
void check_densities(const ug_part& part) {
    for (ug_entity* object : part.objects_of_type(UG_TYPE_BODY)) {
        UG_BODY& body = *UG_BODY::cast(object);
        UG_MASS_PROPERTIES mass;
        ASSERT_EQ(body.GetMassProperties(&mass), VORAN_OK);
        if (mass.volume == 0) continue;
        EXPECT_NEAR(body.GetBrefValue(), mass.mass / mass.volume, 1);
    }
}

TEST(features, hold_together_in_real_parts) {
    edge_counts counts;
    for (const std::string& file : sample_files()) {
        SCOPED_TRACE(file);
        real_part real(file);
        UG_FEATURES* features = nullptr;
        if (!real || real.part.answers()->GetFeatures(&features) != VORAN_OK) continue;
        check_features(*features);
        check_edges(real.part, *features, counts);
        check_densities(real.part);
    }
    EXPECT_GE(counts.with_two_faces, counts.edges * 19 / 20) << "of " << counts.edges;
}

}  // namespace
}  // namespace voran
