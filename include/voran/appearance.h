#pragma once

#include "voran/entity.h"

// Materials and textures that bodies are shown with in shaded pictures. They are settings for the shaders of the CAD system: the kind
// of a shader tells which of its values count, and the others are -1, or -2 for a displacement.

struct UG_DISP_MATERIAL_DATA {
    std::int32_t kind;
    double values[34];
    std::int32_t integers[3];  // of kind 14; for others the first one is left alone
    std::uint8_t flag;
};
static_assert(sizeof(UG_DISP_MATERIAL_DATA) == 296);

// Names of image files belong to the texture; null when the kind uses none.
struct UG_DISP_TEXTURE_DATA {
    struct {
        std::int32_t kind;
        double values[12];
        const char* file;
        std::int32_t integer;
    } transparency;
    struct {
        std::int32_t kind;
        double values[19];
        const char* file;
        std::int32_t integers[5];
        std::uint8_t flag;
    } displacement;
    struct {
        std::int32_t kind;  // 0 to 4
        double values[15];
    } space;
    struct {
        std::int32_t kind;
        double values[66];
        const char* file;
        std::int32_t integers[8];  // the first five are left alone by kinds that don't use them
    } pattern;
};
static_assert(sizeof(UG_DISP_TEXTURE_DATA) == 1016);

struct VORAN_API UG_DISP_MATERIAL {
    static UG_DISP_MATERIAL* cast(UG_ENTITY* entity);

    // Belongs to the material; null when it has none.
    virtual const char* GetName() = 0;
    // Leaves `data` alone while the document is not active.
    virtual void GetData(UG_DISP_MATERIAL_DATA& data) = 0;
    // The bodies that are shown with it, also those of components.
    virtual UG_ITERATOR* GetUsers() = 0;

protected:
    ~UG_DISP_MATERIAL() = default;
};

// It answers as a material does.
struct VORAN_API UG_DISP_TEXTURE {
    static UG_DISP_TEXTURE* cast(UG_ENTITY* entity);

    virtual const char* GetName() = 0;
    virtual void GetData(UG_DISP_TEXTURE_DATA& data) = 0;
    virtual UG_ITERATOR* GetUsers() = 0;

protected:
    ~UG_DISP_TEXTURE() = default;
};
