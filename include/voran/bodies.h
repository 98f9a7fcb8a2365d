#pragma once

#include "voran/entity.h"
#include "voran/mass_properties.h"

// Bodies with their faces and edges. They carry colours, names and attributes; the exact geometry leaves the library as Parasolid
// data. While the document is not active, getters answer 0 or null where nothing else is said.
//
// NX keeps helpers of its own among the bodies: those on layers above 256 and those without faces. A designer does not see them.

// Parasolid data is in metres, in the space of the body's part. Most bodies are stored alone; those with an identifier share their data
// with others, and that is what the first operations give. With a `mode` of 1 they give such a body alone, too; that takes the host's
// Parasolid kernel, see VORAN::RegisterPSComponent.
//
// `format` is 1 for a partition and 0 for plain bodies. Files get the ending ".p_b" or ".x_b" by it. Data in memory lacks the
// header of a file; it comes in one buffer, or in pieces with the size of each. The host frees the buffer; or each piece, and
// then the arrays of pieces and sizes.
//
// Bodies of UG_TYPE_SOLID_BODY_XMM and UG_TYPE_SHEET_BODY_XMM are meshes. They have a second kind of data, "xmm". Operations that
// can't give it refuse them with VORAN_NOT_THIS_BODY_KIND, and none gives them alone: VORAN_NOT_THIS_BODY.
struct VORAN_API UG_BODY {
    static UG_BODY* cast(UG_ENTITY* entity);

    // Writes the data to a file, whose name is the path and the ending. VORAN_PARASOLID_FAILED when there is no data.
    virtual VORAN_ERROR ExportParasolid(const wchar_t* path, std::uint32_t& format) = 0;
    // The same, and the xmm data to a file with the ending ".xmm_bin".
    virtual VORAN_ERROR ExportParasolidBody(const wchar_t* path, std::uint32_t mode, std::uint32_t& format) = 0;
    virtual VORAN_ERROR GetParasolidBuffers(std::int32_t& count, std::uint32_t*& sizes, std::uint8_t**& pieces,
                                            std::uint32_t& format) = 0;
    virtual VORAN_ERROR GetParasolidBuffer(std::uint32_t& size, std::uint8_t*& buffer, std::uint32_t& format) = 0;
    virtual VORAN_ERROR GetParasolidBuffersWithXmm(std::uint32_t mode, std::int32_t& count, std::uint32_t*& sizes,
                                                   std::uint8_t**& pieces, std::int32_t& xmm_count, std::uint32_t*& xmm_sizes,
                                                   std::uint8_t**& xmm_pieces, std::uint32_t& format) = 0;
    virtual VORAN_ERROR GetParasolidBuffersMode(std::uint32_t mode, std::int32_t& count, std::uint32_t*& sizes,
                                                std::uint8_t**& pieces, std::uint32_t& format) = 0;
    virtual VORAN_ERROR GetParasolidBufferWithXmm(std::uint32_t mode, std::uint32_t& size, std::uint8_t*& buffer,
                                                  std::uint32_t& xmm_size, std::uint8_t*& xmm_buffer, std::uint32_t& format) = 0;
    virtual VORAN_ERROR GetParasolidBufferMode(std::uint32_t mode, std::uint32_t& size, std::uint8_t*& buffer,
                                               std::uint32_t& format) = 0;

    virtual UG_ITERATOR* GetFaces() = 0;
    virtual UG_ITERATOR* GetEdges() = 0;
    // A UG_FACETED_MODEL, a UG_MATERIAL, a UG_DISP_MATERIAL and a UG_DISP_TEXTURE, each null when the body has none.
    virtual UG_ENTITY* GetFacetedModel() = 0;
    virtual UG_ENTITY* GetMaterial() = 0;
    virtual UG_ENTITY* GetDisplayMaterial() = 0;
    virtual UG_ENTITY* GetDisplayTexture() = 0;

    // Does the body come from a component, or from another part by a link? -1 when the part's features can't be read.
    virtual std::int32_t IsPromoted() = 0;
    virtual std::int32_t IsLinked() = 0;
    // The features that made the body, and the groups of these.
    virtual VORAN_ERROR GetFeatures(UG_FEATURES*& features) = 0;

    // The body's identifier in the data that it shares; 0 when it is stored alone.
    virtual std::uint32_t GetParasolidIdentifier() = 0;
    // The bodies that share its data, itself among them; mostly none when it is stored alone.
    virtual std::int32_t GetLinkedModelCount() = 0;
    virtual UG_ENTITY* GetLinkedModel(std::int32_t index) = 0;
    virtual std::uint32_t GetPartitionId() = 0;
    virtual VORAN_ERROR GetMassProperties(UG_MASS_PROPERTIES* properties) = 0;
    // The density of the body in kilograms per cubic metre; 0 when it is unknown.
    virtual double GetBrefValue() = 0;
    // IsPromoted without asking the features; -1 only when the document is not active.
    virtual std::int32_t GetPromotedFlag() = 0;
    // The UG_PROMOTION that brought the body here, or null.
    virtual VORAN_ERROR GetPromotion(UG_ENTITY*& promotion) = 0;
    // 1 when a feature ACUT works on the body; -1 when the document is not active.
    virtual std::int32_t GetAcutFlag() = 0;
    virtual std::int32_t HasParasolidIdentifier() = 0;
    // 0 when the partition stands alone. Else 1, and `state` tells more: 1 it has partitions below it, 2 it lies below another
    // one, 0 there is none. -1 when the document is not active.
    virtual std::int32_t GetPartitionState(std::uint32_t& state) = 0;
    // 0 for a body that is neither a solid nor a sheet.
    virtual std::uint8_t IsKnownKind() = 0;

protected:
    ~UG_BODY() = default;
};

// Faces and edges that a component shows name those of its part, which have the same tags. They have no body, no tolerances and no feature:
// null, and 4294967295.
struct VORAN_API UG_FACE {
    static UG_FACE* cast(UG_ENTITY* entity);

    // The identifier of the face in the Parasolid data of its body; with mode 1 as stored, without the body's own offset.
    virtual std::uint32_t GetFaceNumber(std::uint32_t mode) = 0;
    // A UG_FACETED_MODEL, or null.
    virtual UG_ENTITY* GetFacetedModel() = 0;
    // The geometric tolerances of the face.
    virtual VORAN_ERROR GetGdtObjects(UG_ITERATOR*& list) = 0;
    // 1 for a face of a body, 0 for one that is gone, -1 when it has no number or the document is not active.
    virtual std::int32_t GetState() = 0;
    // The feature that made the face; 4294967295 when the document is not active.
    virtual std::uint32_t GetFeatureId() = 0;
    virtual UG_ENTITY* GetBody() = 0;
    // Of the pieces of a face that was cut the first one has the edges of all, the others none.
    virtual UG_ITERATOR* GetEdges() = 0;
    // For a face of a promoted body its number in the component's part, else VORAN_ENTITY_NOT_APPLICABLE and 4294967295.
    virtual VORAN_ERROR GetSourceId(std::uint32_t& id) = 0;

protected:
    ~UG_FACE() = default;
};

struct VORAN_API UG_EDGE {
    static UG_EDGE* cast(UG_ENTITY* entity);

    // The identifier of the edge in the Parasolid data of its body.
    virtual std::uint32_t GetEdgeNumber() = 0;
    // As UG_FACE::GetState.
    virtual std::int32_t GetState() = 0;
    // The features that made the faces on both sides, and these faces; 0 and null when unknown. The first piece of a face that was cut
    // stands for all, and at the corners of blends and chamfers another face of the same feature may be named.
    virtual VORAN_ERROR GetFeatureIds(std::uint32_t& first, std::uint32_t& second) = 0;
    virtual VORAN_ERROR GetFaces(UG_ENTITY*& first, UG_ENTITY*& second) = 0;
    virtual UG_ENTITY* GetBody() = 0;
    // As UG_FACE::GetSourceId.
    virtual VORAN_ERROR GetSourceId(std::uint32_t& id) = 0;

protected:
    ~UG_EDGE() = default;
};

// The link from a component's body to the body that stands for it in the assembly.
struct VORAN_API UG_PROMOTION {
    static UG_PROMOTION* cast(UG_ENTITY* entity);

    // The tag of the component's body in its own part.
    virtual std::uint32_t GetSourceObjectIndex() = 0;
    virtual UG_ENTITY* GetPromotedObject() = 0;
    virtual UG_ENTITY* GetSourceComponent() = 0;

protected:
    ~UG_PROMOTION() = default;
};
