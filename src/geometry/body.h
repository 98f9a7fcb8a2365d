/*
 * Declares how a body answers the host, as an implementation of UG_BODY that works on one
 * ug_solid. Exports go either to files or to memory, there as one buffer or in pieces. Data come
 * back through reference parameters, while the returned code tells whether the call succeeded.
 */
#pragma once

#include "geometry/face_edge.h"

namespace voran {

struct body_answers : UG_BODY {
    // Just binds the reference, so the body must live at least as long as this object.
    explicit body_answers(ug_solid& body) : body_(body) {}

    // In body_export.cpp
    VORAN_ERROR ExportParasolid(const wchar_t* path, std::uint32_t& format) override;
    // Mode 1 asks for this body alone, other modes for the data that it is stored with.
    VORAN_ERROR ExportParasolidBody(const wchar_t* path, std::uint32_t mode, std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBuffers(std::int32_t& count, std::uint32_t*& sizes, std::uint8_t**& pieces,
                                    std::uint32_t& format) override;
    VORAN_ERROR GetParasolidBuffer(std::uint32_t& size, std::uint8_t*& buffer, std::uint32_t& format) override;
    // Pieces and sizes are parallel arrays with `count` entries; the xmm data have a count and
    // arrays of their own.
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
    // Valid indexes run from 0 to GetLinkedModelCount() - 1; others give null.
    UG_ENTITY* GetLinkedModel(std::int32_t index) override;
    std::uint32_t GetPartitionId() override;
    VORAN_ERROR GetMassProperties(UG_MASS_PROPERTIES* properties) override;
    double GetBrefValue() override;
    std::int32_t GetPromotedFlag() override;
    // Null can mean a body without promotion or a refusal; the returned code tells which.
    VORAN_ERROR GetPromotion(UG_ENTITY*& promotion) override;
    std::int32_t GetAcutFlag() override;
    std::int32_t HasParasolidIdentifier() override;
    std::int32_t GetPartitionState(std::uint32_t& state) override;
    std::uint8_t IsKnownKind() override;

private:
    ug_solid& body_;
};

}  // namespace voran
