/*
 * Answers the host's questions about faceted models: points, facet lists, colours, JT data and
 * units. Points are copied, scaled to the unit of the part and moved to their place in the
 * assembly before they go out. Facet lists are copied under the lock of the part, either flat or
 * cut into one row per facet. The arrays are made with host_copy, and their outputs are cleared
 * first and filled last, so a failure leaves null and zero behind.
 */
#include "geometry/facets.h"
#include "geometry/jt_data.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/part.h"
#include "platform/file.h"
#include "reader/text.h"
#include "voran/components.h"

#include <algorithm>

namespace voran {
namespace {

// Units of JT data: as stored, as hosts know them, and in metres.
struct jt_unit {
    std::int32_t stored;
    std::uint32_t code;
    double metres;
};
// The rows are found by their first number. A model with unit 7 gets code 3 and 0.0254 metres.
constexpr jt_unit jt_units[] = {
    {1, 8, 1e-6}, {2, 2, 0.001},  {3, 5, 0.01},   {4, 101, 0.1},    {5, 1, 1},
    {6, 6, 1000}, {7, 3, 0.0254}, {8, 4, 0.3048}, {9, 103, 0.9144}, {10, 102, 0.0000254},
};
// Used when no row matches. Its factor of 1 makes GetUnitScale return metre_in unchanged, and its
// code is the same as the one given for a document that is not active.
constexpr jt_unit unknown_unit = {-1, UINT32_MAX, 1};

// The result refers to one of the constants above, so it outlives the call.
const jt_unit& unit_of(const ug_faceted_model& model) {
    const auto* row = std::ranges::find(jt_units, model.unit, &jt_unit::stored);
    return row == std::end(jt_units) ? unknown_unit : *row;
}

// Turns points, and moves them unless they are directions.
void place(std::vector<double>& values, UG_MATRIX4X4& placement, bool are_directions) {
    // Sixteen numbers row by row, with the movement in the fourth place of each of the first three
    // rows. The list must hold whole triples, which placed() sees to.
    const double* m = placement.GetMatrix();
    // The movement is divided by the last element: with 2 there, a stored 10 moves a point by 5. A
    // zero counts as 1 to avoid a division by zero. Directions get 0 here, so they are turned but
    // not moved.
    double move = are_directions ? 0 : 1 / (m[15] == 0 ? 1 : m[15]);
    for (std::size_t i = 0; i < values.size(); i += 3) {
        // All three rows need the old coordinates, and the loop below overwrites them one at a
        // time, hence the copy.
        vec3 p{values[i], values[i + 1], values[i + 2]};
        for (std::size_t row = 0; row < 3; row++) {
            const double* r = m + 4 * row;
            values[i + row] = r[0] * p[0] + r[1] * p[1] + r[2] * p[2] + r[3] * move;
        }
    }
}

// Vertices or normals as the host gets them; nothing when the model has none.
std::vector<double> placed(const ug_faceted_model& model, std::vector<double> ug_facet_points::*list) {
    if (!model.points) return {};
    // A copy, since the scaling and turning below must not change the lists the model keeps.
    std::vector<double> values = model.points->*list;
    // Drops an incomplete last point, so 10 numbers become 9. Without this, place() would read and
    // write past the end.
    values.resize(values.size() / 3 * 3);
    bool are_directions = list == &ug_facet_points::normals;
    // Coordinates are multiplied by metre_in, so where that is 1000 a stored 0.05 becomes 50.
    // Normals are directions and keep their length.
    double scale = are_directions ? 1 : metre_in(*model.part);
    for (double& value : values) value *= scale;
    // The cast gives null for a model without a component, and the points then stay unplaced.
    // Scaling comes before placing, so the movement in the matrix is applied in the unit of the
    // part.
    auto* component = dynamic_cast<UG_COMPONENT*>(model.component);
    if (UG_MATRIX4X4* placement = component ? component->GetTransform() : nullptr) place(values, *placement, are_directions);
    return values;
}

// An array of arrays for the host: row by row the next items of the list.
template <class T> T** host_rows(std::span<T> items, std::span<const std::int32_t> sizes) {
    // Sizes 3 and 4 over seven items give one row with items 0 to 2 and another with 3 to 6. The
    // sizes must not be negative or add up to more than the items, because the span calls do not
    // check this. Each row is a host array of its own, and so is the array of pointers to them.
    std::vector<T*> rows;
    rows.reserve(sizes.size());
    for (std::int32_t size : sizes) {
        rows.push_back(host_copy(items.first(static_cast<std::size_t>(size))));
        items = items.subspan(static_cast<std::size_t>(size));
    }
    return host_copy(std::span(rows));
}

// Gives the points as one flat array. The count is in points and not in numbers, so 12 numbers
// count as 4.
void give_points(const ug_faceted_model& model, std::vector<double> ug_facet_points::*list, std::int32_t& count, double*& to) {
    count = 0;
    to = nullptr;
    guarded([&] {
        std::vector<double> values = placed(model, list);
        to = host_copy(std::span(values));
        count = static_cast<std::int32_t>(values.size() / 3);
    });
}

// Gives the same points as an array of pointers, one to each triple.
void give_points(const ug_faceted_model& model, std::vector<double> ug_facet_points::*list, std::int32_t& count, double**& to) {
    count = 0;
    to = nullptr;
    guarded([&] {
        throw_error(model.check_document_active());
        std::vector<double> values = placed(model, list);
        // With no points the host gets null and 0 in place of an empty array.
        if (values.empty()) return;
        // One size of 3 for each point makes host_rows cut the list into triples.
        std::vector<std::int32_t> sizes(values.size() / 3, 3);
        to = host_rows(std::span(values), sizes);
        count = static_cast<std::int32_t>(sizes.size());
    });
}

// Calls `give` with the lists of the model, if it has any. They stay as they are meanwhile.
template <class Give> VORAN_ERROR with_lists(const ug_faceted_model& model, Give give) {
    return guarded([&] {
        throw_error(model.check_document_active());
        // A model without topology is no error: give is not called, and the outputs keep the null
        // and zero the caller has set.
        if (!model.topology) return;
        // Taken before lists() and held until give returns, because give works on the lists
        // themselves and makes its copies from them.
        std::scoped_lock hold(model.part->lock);
        give(model.topology->lists());
    });
}

// The count is the length of the list. For the vertices this is the sum over all facets, and the
// array from GetFacetSizes tells how many belong to each one.
template <class T>
VORAN_ERROR give_list(const ug_faceted_model& model, std::vector<T> facet_lists::*list, std::int32_t& count, T*& to) {
    count = 0;
    to = nullptr;
    return with_lists(model, [&](facet_lists& all) {
        to = host_copy(std::span(all.*list));
        count = static_cast<std::int32_t>((all.*list).size());
    });
}

// Here the count is the number of facets. With sizes 3 and 4 and seven vertices the host gets a
// count of 2 and rows of 3 and 4 indices. The vertices, normals and neighbours are all cut by the
// same sizes.
VORAN_ERROR give_rows(const ug_faceted_model& model, std::vector<std::uint32_t> facet_lists::*list, std::int32_t& count,
                      std::uint32_t**& to) {
    count = 0;
    to = nullptr;
    return with_lists(model, [&](facet_lists& all) {
        // A list may be empty although there are facets, and cutting it by their sizes would run
        // past its end.
        if ((all.*list).empty()) return;
        to = host_rows(std::span(all.*list), all.sizes);
        count = static_cast<std::int32_t>(all.sizes.size());
    });
}

// The colours of a level of detail.
const std::vector<std::int32_t>& colours_of(const ug_faceted_model& model, std::int32_t level) {
    // Errors are thrown here, so this may be called only inside guarded, as both callers do. The
    // result refers to the model's own list.
    throw_error(model.check_document_active());
    if (level < 0 || static_cast<std::size_t>(level) >= model.levels.size()) throw VORAN_INVALID_PARAMETER;
    return model.levels[static_cast<std::size_t>(level)].colours;
}

// Throws on failure, so it too needs a guarded caller. A model that is neither of the two JT kinds
// ends in VORAN_JT_FAILED.
std::vector<std::byte> jt_data_of(const ug_faceted_model& model) {
    throw_error(model.check_document_active());
    if (model.subtype != ug_faceted_model::jt && model.subtype != ug_faceted_model::shared_jt) throw VORAN_JT_FAILED;
    // The model's own tag comes first and that of its partition second. Without a partition the
    // own tag stands twice, as the array has a fixed size.
    std::int32_t tags[] = {model.tag, model.partition ? model.partition->tag : model.tag};
    return read_jt_data(model.part->file().container(), model.part->version(), tags);
}

}  // namespace

std::uint32_t faceted_model_answers::GetFacetCount() { return model_.when_active(model_.facet_count); }
UG_FACET* faceted_model_answers::GetFacet(std::int32_t index) {
    UG_FACET* facet = nullptr;
    guarded([&] {
        // No topology, an inactive document and an error while fetching the facet all leave the
        // host with null.
        if (model_.topology && model_.check_document_active() == VORAN_OK) facet = model_.topology->facet(index);
    });
    return facet;
}
std::uint8_t faceted_model_answers::GetTopologyFlag() { return model_.when_active<std::uint8_t>(model_.flag); }
const UG_FACET_PARAMETERS* faceted_model_answers::GetFacetParameters() {
    // The host gets a pointer to the parameters inside the model and not a copy.
    return model_.when_active(model_.parameters ? &*model_.parameters : nullptr);
}

void faceted_model_answers::GetOwner(UG_ENTITY*& owner, std::int32_t& type) {
    // The owner is looked up inside the guard because the search itself may throw.
    ug_entity* found = guarded_answer([&] { return model_.when_active(model_.owner()); });
    owner = found;
    // Without an owner the type is -1, to go with the null pointer.
    type = found ? found->type : -1;
}

void faceted_model_answers::GetVertices(std::int32_t& count, double*& values) {
    give_points(model_, &ug_facet_points::vertices, count, values);
}
void faceted_model_answers::GetVertexPointers(std::int32_t& count, double**& rows) {
    give_points(model_, &ug_facet_points::vertices, count, rows);
}
void faceted_model_answers::GetNormals(std::int32_t& count, double*& values) {
    give_points(model_, &ug_facet_points::normals, count, values);
}
void faceted_model_answers::GetNormalPointers(std::int32_t& count, double**& rows) {
    give_points(model_, &ug_facet_points::normals, count, rows);
}

VORAN_ERROR faceted_model_answers::WriteJT(const wchar_t* path) {
    // The data is complete before write_file starts, so a model without readable JT data never
    // touches the file at the path.
    return guarded([&] { write_file(narrow(path), jt_data_of(model_), VORAN_JT_FAILED); });
}

VORAN_ERROR faceted_model_answers::GetJTBuffer(std::uint32_t& size, std::uint8_t*& buffer) {
    size = 0;
    buffer = nullptr;
    return guarded([&] {
        std::vector<std::byte> data = jt_data_of(model_);
        buffer = reinterpret_cast<std::uint8_t*>(host_copy(std::span(data)));
        size = static_cast<std::uint32_t>(data.size());
    });
}

std::int32_t faceted_model_answers::GetLinkedModelCount() {
    return model_.when_active(model_.partition ? static_cast<std::int32_t>(model_.partition->models.size()) : 0);
}
UG_ENTITY* faceted_model_answers::GetLinkedModel(std::int32_t index) {
    // The count is 0 without a partition or with an inactive document. Passing this test therefore
    // also proves that the partition used in the next line is there.
    bool is_there = index >= 0 && index < GetLinkedModelCount();
    return is_there ? model_.partition->models[static_cast<std::size_t>(index)] : nullptr;
}

// The groups are the levels of detail, and the entities in a group are the colours of that level.
std::uint32_t faceted_model_answers::GetLabelGroupCount() {
    return model_.when_active(static_cast<std::uint32_t>(model_.levels.size()));
}
VORAN_ERROR faceted_model_answers::GetLabelGroupSize(std::int32_t group, std::int32_t& size) {
    size = 0;
    return guarded([&] { size = static_cast<std::int32_t>(colours_of(model_, group).size()); });
}
VORAN_ERROR faceted_model_answers::GetLabelEntity(std::int32_t group, std::int32_t index, UG_COLOR*& color) {
    color = nullptr;
    return guarded([&] {
        const std::vector<std::int32_t>& colours = colours_of(model_, group);
        // The index runs from 0 to one less than the size from GetLabelGroupSize. The negative
        // case is tested before the cast, which would turn it into a huge number.
        if (index < 0 || static_cast<std::size_t>(index) >= colours.size()) throw VORAN_INVALID_PARAMETER;
        // The stored number is cut to 16 bits before the part looks up the colour.
        color = model_.part->colour(static_cast<std::uint16_t>(colours[static_cast<std::size_t>(index)]));
    });
}

VORAN_ERROR faceted_model_answers::GetFacetSizes(std::int32_t& count, std::int32_t*& sizes) {
    return give_list(model_, &facet_lists::sizes, count, sizes);
}
VORAN_ERROR faceted_model_answers::GetFacetColorIndices(std::int32_t& count, std::uint32_t*& colors) {
    return give_list(model_, &facet_lists::colours, count, colors);
}
VORAN_ERROR faceted_model_answers::GetIndexListA(std::int32_t& count, std::uint32_t*& vertices) {
    return give_list(model_, &facet_lists::vertices, count, vertices);
}
VORAN_ERROR faceted_model_answers::GetIndexListB(std::int32_t& count, std::uint32_t*& normals) {
    return give_list(model_, &facet_lists::normals, count, normals);
}
VORAN_ERROR faceted_model_answers::GetIndexListC(std::int32_t& count, std::uint32_t*& neighbors) {
    return give_list(model_, &facet_lists::neighbours, count, neighbors);
}
VORAN_ERROR faceted_model_answers::GetIndexGroupsA(std::int32_t& count, std::uint32_t**& vertices) {
    return give_rows(model_, &facet_lists::vertices, count, vertices);
}
VORAN_ERROR faceted_model_answers::GetIndexGroupsB(std::int32_t& count, std::uint32_t**& normals) {
    return give_rows(model_, &facet_lists::normals, count, normals);
}
VORAN_ERROR faceted_model_answers::GetIndexGroupsC(std::int32_t& count, std::uint32_t**& neighbors) {
    return give_rows(model_, &facet_lists::neighbours, count, neighbors);
}
void faceted_model_answers::ReleaseTopology() {
    // Only the topology is asked to release what it holds. The pointer to it stays set, so the
    // other methods still find it.
    if (model_.topology && model_.check_document_active() == VORAN_OK) model_.topology->release();
}

std::uint32_t faceted_model_answers::GetUnitCode() { return model_.when_active(unit_of(model_).code, UINT32_MAX); }
// Unit 2 is 0.001 metres, so with a metre_in of 1000 the scale is 1. The factor 1000 is given only
// when the document is not active.
double faceted_model_answers::GetUnitScale() { return model_.when_active(unit_of(model_).metres * metre_in(*model_.part), 1000); }

}  // namespace voran

UG_FACETED_MODEL* UG_FACETED_MODEL::cast(UG_ENTITY* entity) { return voran::cast_active<UG_FACETED_MODEL>(entity); }
