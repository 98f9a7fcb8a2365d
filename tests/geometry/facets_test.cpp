/*
 * Polygon models are read in many stored layouts and checked through the public interface, in flat
 * lists, in rows and facet by facet. The helpers copy each array and free it at once, because the
 * caller owns what the model hands out there. Further tests move the model by unit and placement,
 * release its lists, switch the document off and damage the stored numbers, to show that results
 * stay within bounds.
 */
#include "voran/facets.h"
#include "assembly/component.h"
#include "geometry/facets.h"

#include "facet_writer.h"
#include "object/matrix.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

using numbers = std::vector<std::uint32_t>;
// Stands for a corner or facet that has no index.
constexpr std::uint32_t none = UINT32_MAX;

// Takes what the host has to free.
template <class T> std::vector<T> taken(std::int32_t count, T* values) {
    // With count 0 and a null pointer this is an empty range, so results of failed calls can pass
    // through too.
    std::vector<T> copy(values, values + count);
    VORAN::DeleteMemory(values);
    return copy;
}
template <class T> std::vector<std::vector<T>> rows_of(std::int32_t count, T** rows, std::vector<std::int32_t> sizes) {
    std::vector<std::vector<T>> copy;
    // The outer array is copied and freed before its rows are, and copy.size() is the number of
    // the current row. More rows than sizes make at() throw instead of reading too far.
    for (T* row : taken(count, rows)) copy.push_back(taken(sizes.at(copy.size()), row));
    return copy;
}
template <class T, class Result>
std::vector<T> list_of(UG_FACETED_MODEL& model, Result (UG_FACETED_MODEL::*get)(std::int32_t&, T*&)) {
    // The count starts at -1, so a getter that does not set it cannot pass for one with an empty
    // list.
    std::int32_t count = -1;
    T* values = nullptr;
    (model.*get)(count, values);
    return taken(count, values);
}

struct made_model : made_part {
    // The facets are loaded here, so a test can use the model at once.
    explicit made_model(part_writer writer) : made_part(writer) { part.load_family(family::facets); }
    // The model is looked up and cast anew on each use, which works just while the cast does.
    UG_FACETED_MODEL* operator->() { return UG_FACETED_MODEL::cast(first(UG_TYPE_FACETED_MODEL)); }
    UG_FACETED_MODEL& operator*() { return *operator->(); }
};

struct stored_form {
    int version;
    std::string release, fields;
};

TEST(facets, are_read_in_the_form_of_every_release) {
    const stored_form forms[] = {
        {15, "Unigraphics V15.0", "b l r s E V X N b r 2s i M 3i # 2b *"},
        {17, "Unigraphics V16.0.5", "b l r s E V X N b r 2s i M 3i # 2b *"},
        {17, "Unigraphics V17.0", "d b r s E 2s l r 2i # 3i M 3i 2h 3b * 2b V N X"},
        {18, "Unigraphics V18.0", "d b h r 3s C E r # 3i M 5i 2h b * 4b V N X"},
        {19, "Unigraphics NX 1.0.0.25", "d b h r 3s C E r # 3i M 5i 2h b * 4b V N X"},
        {19, "Unigraphics NX 1.0.3.2", "d b h r 3s C E r # 3i M 5i 2h 3b * 2b V N X"},
        {19, "Unigraphics NX 1.0.3.2", "d b h r 3s C E r - 2i M 5i # 2i 2b * 3b V N X"},
        {20, "Unigraphics NX 2.0", "d l h r 3s C E 2r 2i M 5i # i 2h 3b * 2b V N X"},
        {20, "NX 3.0.0.11", "d b h r 3s C E 2r l h M 5i # 6i 2h * 3b 3b V N X 2l"},
        {21, "NX 3.0.0.11", "d b h r 3s C E 2r l h M 5i # 6i 2h * 3b 3b V N X 2l"},
        {21, "NX 3.0.0.13", "d b h r 3s C E 2r l b h i M 5i # 2i * 2b 3b V N X 2l"},
        {21, "NX 3.0.0.16", "d b h r 3s C E 2r l i M 5i # 6i h b 3b V N X 2l"},
        {21, "NX 3.0.0.17", "d b h r 3s C E 2r l i M 5i # 4i h 2b * 3b V N X 2l"},
        {21, "NX 3.0.0.18", "d d h r 3s C E 2r l i M 5i # 3i 2h b * 3b V N X 2l"},
        {21, "NX 3.0.4.2", "d 2d r 3s C E 2r l h M 5i # 6i 2h * 3b 3b V N X 2l"},
        {22, "NX 4.0", "3d r 3s C E i r l h M 5i # 6i 2h 4b * 2b V N X 2l"},
        {24, "NX 4.0", std::string(nx4_fields)},
        {25, "NX 5.0", "3d r 3s C E i r l h l 5i # 5i r M 2h 4b * 2b V N X 2l"},
        {26, "NX 6.0", "3d r s E r l h 2s C r l 3i # i M 7i 2h 4b * 2b V N X 2l"},
        {32, "NX 10.0", "3d r s E r l h 2s C r l 3i # i M 8i 2h 4b * 2b V N X 2l"},
    };
    for (const stored_form& form : forms) {
        SCOPED_TRACE(form.release + ": " + form.fields);
        part_writer writer{.version = form.version, .saves = {{1, form.release, ""}}};
        add_polygons(writer, {}, form.fields);
        made_model model(writer);
        EXPECT_EQ(model->GetFacetCount(), 2u);
        EXPECT_EQ(model->GetTopologyFlag(), 1);
        ASSERT_TRUE(model->GetFacetParameters());
        // The 42 is written by # and the flag by *, both amid zeros. A layout read one field off
        // would give another value here or in the flag.
        EXPECT_EQ(model->GetFacetParameters()->value, 42);
        EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetFacetSizes), (std::vector<std::int32_t>{3, 4}));
        // Layouts without C store no colours, and then the list is empty instead of being filled
        // with none.
        bool has_colours = form.fields.find('C') != std::string::npos;
        EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetFacetColorIndices), has_colours ? numbers({none, 5}) : numbers());
        EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetIndexListA), (numbers{0, 1, 2, 2, 1, 3, 0}));
        EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetIndexListB), (numbers{0, 0, 0, 1, 1, 1, 1}));
        // The stored 0x4000 and -1 become none, and -0x7FFF becomes 1 once its high bit is gone.
        EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetIndexListC), (numbers{none, 1, 0, 0, none, 1, 0}));
    }
}

TEST(facets, lie_in_the_unit_and_at_the_place_of_the_part) {
    // A metre is 1000 millimetres in unit 1 and about 39.37 inches in unit 2. Lengths and points
    // are scaled by it, angles are not.
    for (auto [unit, metre] : {std::pair{1, 1000.0}, {2, 1000 / 25.4}}) {
        made_model model(with_polygons({}, unit));
        const UG_FACET_PARAMETERS& tolerances = *model->GetFacetParameters();
        EXPECT_DOUBLE_EQ(tolerances.distances[1], 0.002 * metre);
        EXPECT_EQ(tolerances.angles[1], 0.25);
        EXPECT_DOUBLE_EQ(tolerances.lengths[1], 0.004 * metre);
        EXPECT_DOUBLE_EQ(list_of(*model, &UG_FACETED_MODEL::GetVertices).at(0), 0.001 * metre);
    }

    // A quarter turn about z, then a move that the last number divides; 0 counts as 1.
    made_model model(with_polygons({}));
    ug_component component;
    // This is a reference, so each new placement in the loop reaches the model without being set
    // again.
    ug_matrix4X4& placement = component.place().transform;
    dynamic_cast<ug_faceted_model&>(*model).component = &component;
    for (double divisor : {0.0, 1.0, 2.0}) {
        placement.values = {0, -1, 0, 10, 1, 0, 0, 20, 0, 0, 1, 30, 0, 0, 0, divisor};
        double by = divisor == 2 ? 2 : 1;
        std::int32_t count = 0;
        double** rows = nullptr;
        model->GetVertexPointers(count, rows);
        // The first point is (1, 0, 0) in millimetres. The turn makes it (0, 1, 0), and the move
        // is added to that: with divisor 2 the result is (5, 11, 15). Just the move is divided,
        // otherwise y would be 10.5.
        EXPECT_EQ(rows_of(count, rows, {3, 3, 3, 3})[0], (std::vector<double>{10 / by, 20 / by + 1, 30 / by}));
        model->GetNormalPointers(count, rows);
        // Normals are turned but neither moved nor divided.
        EXPECT_EQ(rows_of(count, rows, {3, 3})[1], (std::vector<double>{0, 1, 0}));
    }
}

TEST(facets, stay_when_their_lists_are_released) {
    polygons p;
    p.normals.clear();
    made_model model(with_polygons(p));
    // Released before anything was asked for, so GetFacet has to work from released lists. The
    // same facet pointer is used again after the release at the end of the loop and must give the
    // same answers.
    model->ReleaseTopology();
    UG_FACET* facet = model->GetFacet(1);
    ASSERT_TRUE(facet);
    EXPECT_FALSE(model->GetFacet(-1));
    EXPECT_FALSE(model->GetFacet(2));
    for (int times = 0; times < 2; times++) {
        const std::uint32_t* corners;
        EXPECT_EQ(facet->GetIndexCount(), 4u);
        EXPECT_EQ(facet->GetColorIndex(), 5u);
        // A facet without a colour answers 65535 here, while the list of colour indices has the
        // largest 32-bit number for it.
        EXPECT_EQ(model->GetFacet(0)->GetColorIndex(), 65535u);
        EXPECT_FALSE(model->GetFacet(0)->GetColorEntry());
        facet->GetIndicesA(corners);
        EXPECT_EQ(numbers(corners, corners + 4), (numbers{2, 1, 3, 0}));
        facet->GetIndicesB(corners);
        // Without stored normals a single facet still gives one entry per corner, each none,
        // whereas the groups below come back as no rows at all.
        EXPECT_EQ(numbers(corners, corners + 4), (numbers{none, none, none, none}));
        facet->GetIndicesC(corners);
        EXPECT_EQ(numbers(corners, corners + 4), (numbers{0, none, 1, 0}));

        std::int32_t count;
        std::uint32_t** rows;
        EXPECT_EQ(model->GetIndexGroupsA(count, rows), VORAN_OK);
        EXPECT_EQ(rows_of(count, rows, {3, 4}), (std::vector<numbers>{{0, 1, 2}, {2, 1, 3, 0}}));
        EXPECT_EQ(model->GetIndexGroupsB(count, rows), VORAN_OK);
        EXPECT_EQ(count, 0);
        EXPECT_FALSE(rows);
        model->ReleaseTopology();
    }
}

TEST(facets, need_the_active_document) {
    made_model model(with_polygons({}));
    // Taken while the document is active, because the arrow of made_model would have to cast again
    // later.
    UG_FACETED_MODEL& faceted = *model;
    UG_FACET* facet = model->GetFacet(0);
    model.document.set_active(false);
    EXPECT_EQ(faceted.GetFacetCount(), 0u);
    EXPECT_FALSE(faceted.GetFacet(0));
    EXPECT_EQ(facet->GetIndexCount(), 0u);
    // The count and the pointers start out set, so the checks show that the calls reset them.
    std::int32_t count = 7, *sizes = &count;
    double *values = nullptr, **rows = &values;
    faceted.GetVertexPointers(count, rows);
    EXPECT_FALSE(rows);
    EXPECT_EQ(faceted.GetFacetSizes(count, sizes), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_FALSE(sizes);
    faceted.GetVertices(count, values);  // the exception
    // The count is that of points, not of coordinates: four points have twelve numbers, of which
    // this copies the first four.
    EXPECT_EQ(taken(count, values).size(), 4u);
}

TEST(facets, of_damaged_parts_never_lead_outside) {
    // The ends fall from 3 to 2, reach far beyond the seven corners, or are negative. None of
    // these gives a usable range, so the whole topology is refused.
    for (std::vector<std::int32_t> ends : {std::vector{3, 2}, {3, 0xFFFFFF}, {-1}}) {
        polygons p;
        p.ends = ends;
        made_model model(with_polygons(p));
        std::int32_t count = 7, *sizes = &count;
        EXPECT_EQ(model->GetFacetSizes(count, sizes), VORAN_READ_FAILED);
        EXPECT_EQ(count, 0);
        EXPECT_FALSE(sizes);
        EXPECT_FALSE(model->GetFacet(0));
    }

    polygons p;
    p.corner_class = "FACET_int_topology_data";
    // Colour 6 holds from facet 0 on, and colour 7 would begin at a facet far past the last, so
    // both facets get 6.
    p.colours = {0, 6 << 16, INT32_MAX, 7 << 16};
    // Point 4 and -1 do not exist and become none, 0x10003 is 3 without its high bits, and the
    // three corners without a number are none too.
    p.vertices = {4, -1, 0x10003, 3};  // too few, and there are only four points
    // With full integers the markers sit higher: 0x40000007 is none and INT32_MIN + 1 is 1. Facet
    // 2 does not exist, and the two numbers beyond the seven corners are ignored.
    p.neighbours = {0x40000007, INT32_MIN + 1, 2, 1, 0, 0, 0, 0, 0};
    made_model model(with_polygons(p));
    EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetIndexListA), (numbers{none, none, 3, 3, none, none, none}));
    EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetIndexListC), (numbers{none, 1, none, 1, 0, 0, 0}));
    EXPECT_EQ(list_of(*model, &UG_FACETED_MODEL::GetFacetColorIndices), (numbers{6, 6}));
}

}  // namespace
}  // namespace voran
