#pragma once

#include "voran/attribute.h"

#include <cstdint>

struct UG_ENTITY;
struct UG_MATRIX4X4;

// The way from a component up to the root: the tag of its instance, that of its parent's instance, and so on. The root itself has none.
struct UG_PATH_IDS {
    std::int32_t count;
    std::uint32_t* ids;
};
static_assert(sizeof(UG_PATH_IDS) == 16);

// Another placement for instances inside a sub-assembly.
struct UG_INSTANCE_OVERRIDE {
    std::int32_t count;
    std::uint32_t* tags;  // of these instances
    UG_MATRIX4X4* transform;
};
static_assert(sizeof(UG_INSTANCE_OVERRIDE) == 24);

// How an assembly shows a component, or one object of a component's part. 65535 and null leave it as the part has it.
struct UG_OCCURRENCE {
    UG_ENTITY* object;     // the component, or the object of its part
    UG_ENTITY* component;  // in which the object occurs; null for a component
    UG_ENTITY* body;       // of a face
    const char* name;
    std::uint16_t color;
    std::uint16_t layer;
    std::uint16_t width;
    std::uint16_t translucency;   // in percent
    std::uint8_t font;            // 0 leaves it
    std::uint8_t component_flag;  // of a component, see UG_COMPONENT::GetFlag
    std::uint32_t attribute_count;
    UG_OBJECT_ATTRIBUTE* attributes;  // the host frees the texts of each and then the array
    UG_ENTITY* display_material;
    UG_ENTITY* display_texture;
    UG_MATRIX4X4* transform;  // of a component with an override
    const UG_INSTANCE_OVERRIDE* instance_override;
};
static_assert(sizeof(UG_OCCURRENCE) == 88);

enum UG_OVERRIDE_KIND : std::uint32_t {
    UG_OVERRIDE_COLOR = 0,
    UG_OVERRIDE_FONT = 1,
    UG_OVERRIDE_LAYER = 2,
    UG_OVERRIDE_WIDTH = 3,
    UG_OVERRIDE_TRANSLUCENCY = 4,
    UG_OVERRIDE_NAME = 5,
    UG_OVERRIDE_DISPLAY_MATERIAL = 6,
    UG_OVERRIDE_DISPLAY_TEXTURE = 7,
    UG_OVERRIDE_ATTRIBUTES = 8,
    UG_OVERRIDE_COMPONENT_FLAG = 9,
};

struct UG_OVERRIDDEN_ATTRIBUTE {
    const char* title;
    std::uint32_t is_new;  // 1 when the object itself has no attribute of this title
};
static_assert(sizeof(UG_OVERRIDDEN_ATTRIBUTE) == 16);

// What a sub-assembly changes about an object that the assembly above it leaves alone. All of it belongs to the library.
struct UG_OCCURRENCE_OVERRIDE {
    std::uint32_t path_count;
    const std::uint32_t* path;  // as UG_PATH_IDS
    UG_ENTITY* object;
    std::uint32_t kind_count;
    const UG_OVERRIDE_KIND* kinds;
    std::uint32_t attribute_count;
    const UG_OVERRIDDEN_ATTRIBUTE* attributes;
};
static_assert(sizeof(UG_OCCURRENCE_OVERRIDE) == 56);
