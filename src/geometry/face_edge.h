#pragma once

#include "geometry/geometry.h"
#include "object/families.h"
#include "voran/bodies.h"

namespace voran {

struct ug_solid;

// A linked object whose family may have to be read first; null when there is none or the document is not active.
UG_ENTITY* object_of_family(const ug_entity& owner, ref to, family name);

// Faces and edges without a colour of their own have the body's. What they store then is beyond the palette.
constexpr bool is_own_colour(int colour) { return colour <= 216; }

// A face or an edge of a body. Its shape stands with that of the body.
struct ug_topology : ug_entity_details {
    std::uint32_t number = UINT32_MAX;  // in the data of the body; 0 for one that is gone
    ug_solid* body = nullptr;           // null for one that is gone

    // The number among those of all bodies that lie in the same data.
    std::uint32_t full_number() const;
    std::int32_t state() const { return number == UINT32_MAX ? -1 : number != 0; }
};

// What only features know is answered in feature_owners.cpp.
struct ug_face;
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

struct ug_face final : ug_topology, face_answers {
    std::int8_t translucency = -1;  // in percent; negative for that of the body
    bool has_own_colour = false;
    ref faceted_model;
    ref attribute_source;  // the face that took its place

    ug_face() : face_answers(*this) {}
    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_display(int colour, int layer, int display_word) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    bool IsColorOverridden() override { return when_active(has_own_colour); }
    std::uint16_t GetBodyDisplayValue() override;
};

struct ug_edge;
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

struct ug_edge final : ug_topology, edge_answers {
    ug_edge() : edge_answers(*this) {}
    void read(record& in) override { in.read<"H S D i i'number' 2h r">(number); }
};

}  // namespace voran
