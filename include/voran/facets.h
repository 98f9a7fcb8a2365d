#pragma once

#include "voran/entity.h"

// The tolerances that facets were made with: distances and lengths in the part's unit, angles in radians.
struct UG_FACET_PARAMETERS {
    std::int32_t value;  // as stored
    double distances[2];
    double angles[2];
    double lengths[2];
};
static_assert(sizeof(UG_FACET_PARAMETERS) == 56);

// A polygon. Its arrays have an entry for each corner and belong to it. While the document is not active, it answers 0 or null.
struct UG_FACET {
    virtual std::uint32_t GetIndexCount() = 0;
    // The facet across the edge that begins at each corner; 4294967295 for none.
    virtual void GetIndicesC(const std::uint32_t*& neighbors) = 0;
    // The place of each corner in UG_FACETED_MODEL::GetVertices, and of its normal in GetNormals; 4294967295 for none.
    virtual void GetIndicesA(const std::uint32_t*& vertices) = 0;
    virtual void GetIndicesB(const std::uint32_t*& normals) = 0;
    // The number in the part's palette; 65535 for none.
    virtual std::uint32_t GetColorIndex() = 0;
    virtual UG_COLOR* GetColorEntry() = 0;

protected:
    ~UG_FACET() = default;
};

// The facets that a part stores to show a body or a face: polygons up to NX 4, JT data since NX 5. Models without a body are polygons in
// all releases, and may be all that a part has. What a model lacks is answered with 0, null or an empty list. While the document is not
// active, getters answer 0 or null, too, and outputs are cleared.
//
// Arrays are copies: the host frees them, an array of arrays row by row. Facets, colours and objects belong to the library.
struct VORAN_API UG_FACETED_MODEL {
    static UG_FACETED_MODEL* cast(UG_ENTITY* entity);

    virtual std::uint32_t GetFacetCount() = 0;
    // Null when the index is out of range.
    virtual UG_FACET* GetFacet(std::int32_t index) = 0;
    // As stored.
    virtual std::uint8_t GetTopologyFlag() = 0;
    virtual const UG_FACET_PARAMETERS* GetFacetParameters() = 0;
    // The body, the face or the component that the model belongs to, and its UG_TYPE; -1 when there is none.
    virtual void GetOwner(UG_ENTITY*& owner, std::int32_t& type) = 0;

    // x, y and z of each vertex, in the part's unit; in the space of the assembly for the model of a component. `count` is the
    // number of vertices. The first form can be read at any time; the second has a row for each vertex.
    virtual void GetVertices(std::int32_t& count, double*& values) = 0;
    virtual void GetVertexPointers(std::int32_t& count, double**& rows) = 0;
    // The normals in the same two forms.
    virtual void GetNormals(std::int32_t& count, double*& values) = 0;
    virtual void GetNormalPointers(std::int32_t& count, double**& rows) = 0;

    // The JT data, unchanged, as a file or as a buffer that the host frees. VORAN_JT_FAILED when the model has none.
    virtual VORAN_ERROR WriteJT(const wchar_t* path) = 0;
    virtual VORAN_ERROR GetJTBuffer(std::uint32_t& size, std::uint8_t*& buffer) = 0;
    // The faceted models that share one piece of JT data with this one.
    virtual std::int32_t GetLinkedModelCount() = 0;
    virtual UG_ENTITY* GetLinkedModel(std::int32_t index) = 0;
    // The levels of detail of the JT data, and the colours in each. The first level has a shape for each of its colours, in the same order;
    // the others list none.
    virtual std::uint32_t GetLabelGroupCount() = 0;
    virtual VORAN_ERROR GetLabelGroupSize(std::int32_t group, std::int32_t& size) = 0;
    virtual VORAN_ERROR GetLabelEntity(std::int32_t group, std::int32_t index, UG_COLOR*& color) = 0;

    // All facets at once: the number of corners of each, and what UG_FACET gives for one, as a list or with a row for each facet.
    virtual VORAN_ERROR GetFacetSizes(std::int32_t& count, std::int32_t*& sizes) = 0;
    virtual VORAN_ERROR GetIndexGroupsA(std::int32_t& count, std::uint32_t**& vertices) = 0;
    virtual VORAN_ERROR GetIndexListA(std::int32_t& count, std::uint32_t*& vertices) = 0;
    virtual VORAN_ERROR GetIndexGroupsB(std::int32_t& count, std::uint32_t**& normals) = 0;
    virtual VORAN_ERROR GetIndexListB(std::int32_t& count, std::uint32_t*& normals) = 0;
    // The low 16 bits of each are the number in the palette; 4294967295 for none. The last facets may be missing: they have none.
    virtual VORAN_ERROR GetFacetColorIndices(std::int32_t& count, std::uint32_t*& colors) = 0;
    virtual VORAN_ERROR GetIndexGroupsC(std::int32_t& count, std::uint32_t**& neighbors) = 0;
    virtual VORAN_ERROR GetIndexListC(std::int32_t& count, std::uint32_t*& neighbors) = 0;
    // Frees what the library keeps of these lists. Facets that the host has stay valid.
    virtual void ReleaseTopology() = 0;

    // The unit of the JT data: 1 m, 2 mm, 3 in, 4 ft, 5 cm, 6 km, 8 um, 101 dm, 102 mil, 103 yd; 4294967295 when unknown.
    virtual std::uint32_t GetUnitCode() = 0;
    // The size of that unit in the unit of the part; of a metre when it is unknown.
    virtual double GetUnitScale() = 0;

protected:
    ~UG_FACETED_MODEL() = default;
};
