#pragma once

#include "geometry/face_edge.h"
#include "geometry/parasolid_sections.h"

namespace voran {

struct ug_solid;
struct body_answers : UG_BODY {
    explicit body_answers(ug_solid& body) : body_(body) {}

    // In body_export.cpp
    VORAN_ERROR ExportParasolid(const wchar_t* path, std::uint32_t& format) override;
    VORAN_ERROR ExportParasolidBody(const wchar_t* path, std::uint32_t mode, std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBuffers(std::int32_t& count, std::uint32_t*& sizes, std::uint8_t**& pieces,
                                    std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBuffer(std::uint32_t& size, std::uint8_t*& buffer, std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBuffersWithXmm(std::uint32_t mode, std::int32_t& count, std::uint32_t*& sizes, std::uint8_t**& pieces,
                                           std::int32_t& xmm_count, std::uint32_t*& xmm_sizes, std::uint8_t**& xmm_pieces,
                                           std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBuffersMode(std::uint32_t mode, std::int32_t& count, std::uint32_t*& sizes, std::uint8_t**& pieces,
                                        std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBufferWithXmm(std::uint32_t mode, std::uint32_t& size, std::uint8_t*& buffer, std::uint32_t& xmm_size,
                                          std::uint8_t*& xmm_buffer, std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBufferMode(std::uint32_t mode, std::uint32_t& size, std::uint8_t*& buffer,
                                       std::uint32_t& format) override;

    UG_ITERATOR* GetFaces() override;
    UG_ITERATOR* GetEdges() override;
    UG_ENTITY* GetFacetedModel() override;
    UG_ENTITY* GetMaterial() override;
    UG_ENTITY* GetDisplayMaterial() override;
    UG_ENTITY* GetDisplayTexture() override;
    std::int32_t IsPromoted() override;
    std::int32_t IsLinked() override;
    VORAN_ERROR GetFeatures(UG_FEATURES*& features) override;
    std::uint32_t GetParasolidIdentifier() override;
    std::int32_t GetLinkedModelCount() override;
    UG_ENTITY* GetLinkedModel(std::int32_t index) override;
    std::uint32_t GetPartitionId() override;
    VORAN_ERROR GetMassProperties(UG_MASS_PROPERTIES* properties) override;
    double GetBrefValue() override;
    std::int32_t GetPromotedFlag() override;
    VORAN_ERROR GetPromotion(UG_ENTITY*& promotion) override;
    std::int32_t GetAcutFlag() override;
    std::int32_t HasParasolidIdentifier() override;
    std::int32_t GetPartitionState(std::uint32_t& state) override;
    std::uint8_t IsKnownKind() override;

private:
    ug_solid& body_;
};

// The faces or the edges of a body.
template <class T> struct topology_list final : UG_ITERATOR {
    std::vector<T*> objects;

    std::int32_t GetCount() override { return static_cast<std::int32_t>(objects.size()); }
    UG_ENTITY* GetItem(std::int32_t index) override {
        return index >= 0 && index < GetCount() ? objects[static_cast<std::size_t>(index)] : nullptr;
    }
};

// A solid or a sheet. Parts also keep bodies that are gone: they have no geometry and are not listed.
struct ug_solid final : ug_entity_details, body_answers {
    std::int32_t section_id = 0;  // of the section with its geometry; 0 for none
    bool is_known_kind = true;
    bool is_for_one_view = false;   // in place of another one; not listed
    std::uint8_t translucency = 0;  // in percent
    ref faceted_model, material, display_material, display_texture;
    std::optional<UG_MASS_PROPERTIES> mass;
    std::vector<ref> members;  // its faces and edges, with free places between

    // Known when all bodies are read
    const parasolid_section* geometry = &no_geometry;
    topology_list<ug_face> faces;
    topology_list<ug_edge> edges;
    ug_entity* promotion = nullptr;  // that brought it here from a component

    ug_solid() : body_answers(*this) {}
    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    void take_record(record& in, std::string_view kind) override;
    bool include_in_type_index() const override { return section_id != 0; }
    bool IsColorOverridden() override;
    std::uint16_t GetBodyDisplayValue() override { return when_active<std::uint16_t>(translucency); }
};

// Gives the bodies of a part their geometry, and faces and edges their body.
void link_bodies(ug_part& part);

}  // namespace voran
