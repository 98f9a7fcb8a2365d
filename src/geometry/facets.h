#pragma once

#include "geometry/facet_topology.h"
#include "object/entity_details.h"

namespace voran {

struct ug_faceted_model;
struct faceted_model_answers : UG_FACETED_MODEL {
    explicit faceted_model_answers(const ug_faceted_model& model) : model_(model) {}
    std::uint32_t GetFacetCount() override;
    UG_FACET* GetFacet(std::int32_t index) override;
    std::uint8_t GetTopologyFlag() override;
    const UG_FACET_PARAMETERS* GetFacetParameters() override;
    void GetOwner(UG_ENTITY*& owner, std::int32_t& type) override;
    void GetVertices(std::int32_t& count, double*& values) override;
    void GetVertexPointers(std::int32_t& count, double**& rows) override;
    void GetNormals(std::int32_t& count, double*& values) override;
    void GetNormalPointers(std::int32_t& count, double**& rows) override;
    VORAN_ERROR WriteJT(const wchar_t* path) override;
    VORAN_ERROR GetJTBuffer(std::uint32_t& size, std::uint8_t*& buffer) override;
    std::int32_t GetLinkedModelCount() override;
    UG_ENTITY* GetLinkedModel(std::int32_t index) override;
    std::uint32_t GetLabelGroupCount() override;
    VORAN_ERROR GetLabelGroupSize(std::int32_t group, std::int32_t& size) override;
    VORAN_ERROR GetLabelEntity(std::int32_t group, std::int32_t index, UG_COLOR*& color) override;
    VORAN_ERROR GetFacetSizes(std::int32_t& count, std::int32_t*& sizes) override;
    VORAN_ERROR GetIndexGroupsA(std::int32_t& count, std::uint32_t**& vertices) override;
    VORAN_ERROR GetIndexListA(std::int32_t& count, std::uint32_t*& vertices) override;
    VORAN_ERROR GetIndexGroupsB(std::int32_t& count, std::uint32_t**& normals) override;
    VORAN_ERROR GetIndexListB(std::int32_t& count, std::uint32_t*& normals) override;
    VORAN_ERROR GetFacetColorIndices(std::int32_t& count, std::uint32_t*& colors) override;
    VORAN_ERROR GetIndexGroupsC(std::int32_t& count, std::uint32_t**& neighbors) override;
    VORAN_ERROR GetIndexListC(std::int32_t& count, std::uint32_t*& neighbors) override;
    void ReleaseTopology() override;
    std::uint32_t GetUnitCode() override;
    double GetUnitScale() override;

private:
    const ug_faceted_model& model_;
};

// Faceted models that share one piece of JT data, stored under the tag of this object.
struct ug_facet_partition final : ug_entity_details {
    std::vector<ref> stored_models;
    std::vector<ug_faceted_model*> models;  // known when all facets are read

    void read(record& in) override;
    bool include_in_type_index() const override { return false; }
};

// How a body or a face is shown: by polygons, or, since NX 5, by JT data.
struct ug_faceted_model : ug_entity_details, faceted_model_answers {
    // Its subtype as hosts know it; stored are other numbers.
    enum kinds { polygons = 1, jt = 2, shared_jt = 3 };

    struct level_of_detail {
        std::vector<std::int32_t> colours;
    };
    std::vector<level_of_detail> levels;
    ref shown;                       // the body or the face
    ref source;                      // of a promoted body: its faceted model in the component's part
    std::int32_t unit = -1;          // of the JT data, as stored
    std::uint16_t translucency = 0;  // in percent

    // Known when all facets are read
    ug_facet_topology* topology = nullptr;
    const ug_facet_points* points = nullptr;
    std::optional<UG_FACET_PARAMETERS> parameters;
    std::uint32_t facet_count = 0;
    bool flag = false;
    const ug_facet_partition* partition = nullptr;

    // When the model shows a component of an assembly
    ug_entity* component = nullptr;

    ug_faceted_model() : faceted_model_answers(*this) {}
    void take_status(int subtype, int status) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    std::uint16_t GetBodyDisplayValue() override { return when_active(translucency); }

    ug_entity* owner() const { return component ? component : target<ug_entity>(shown); }
};
// A metre in the unit of the part.
double metre_in(const ug_part& part);

}  // namespace voran
