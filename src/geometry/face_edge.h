#pragma once

#include "geometry/geometry.h"
#include "geometry/topology.h"
#include "object/families.h"
#include "voran/bodies.h"

namespace voran {

// A linked object whose family may have to be read first; null when there is none or the document is not active.
UG_ENTITY* object_of_family(const ug_entity& owner, ref to, family name);

// What only features know is answered in feature_owners.cpp.
struct face_answers : UG_FACE {
    explicit face_answers(const ug_face& face) : face_(face) {}
    std::uint32_t GetFaceNumber(std::uint32_t mode) override;
    UG_ENTITY* GetFacetedModel() override;
    VORAN_ERROR GetGdtObjects(UG_ITERATOR*& list) override;
    std::int32_t GetState() override;
    std::uint32_t GetFeatureId() override;
    UG_ENTITY* GetBody() override;
    UG_ITERATOR* GetEdges() override;
    VORAN_ERROR GetSourceId(std::uint32_t& id) override;

private:
    const ug_face& face_;
};

struct edge_answers : UG_EDGE {
    explicit edge_answers(const ug_edge& edge) : edge_(edge) {}
    std::uint32_t GetEdgeNumber() override;
    std::int32_t GetState() override;
    VORAN_ERROR GetFeatureIds(std::uint32_t& first, std::uint32_t& second) override;
    VORAN_ERROR GetFaces(UG_ENTITY*& first, UG_ENTITY*& second) override;
    UG_ENTITY* GetBody() override;
    VORAN_ERROR GetSourceId(std::uint32_t& id) override;

private:
    const ug_edge& edge_;
};

}  // namespace voran
