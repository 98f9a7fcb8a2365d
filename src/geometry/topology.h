#pragma once

#include "geometry/parasolid_sections.h"
#include "object/entity_details.h"
#include "voran/mass_properties.h"

#include <optional>

// Bodies with their faces and edges, as stored. What they answer to hosts stands in body.h and face_edge.h.
namespace voran {

struct ug_solid;

// Faces and edges without a colour of their own have the body's. What they store then is beyond the palette.
constexpr bool is_own_colour(int colour) { return colour <= 216; }

// A face or an edge of a body. Its shape stands with that of the body.
struct ug_topology : ug_entity_details {
    std::uint32_t number = UINT32_MAX;  // in the data of the body; 0 for one that is gone
    ug_solid* body = nullptr;           // null for one that is gone

    void read_common(record& in);

    // The number among those of all bodies that lie in the same data.
    std::uint32_t full_number() const;
    std::int32_t state() const { return number == UINT32_MAX ? -1 : number != 0; }
};

struct ug_face : ug_topology {
    std::int8_t translucency = -1;  // in percent; negative for that of the body
    bool has_own_colour = false;
    ref faceted_model;
    ref attribute_source;  // the face that took its place

    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_display(int colour, int layer, int display_word) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    bool IsColorOverridden() override { return when_active(has_own_colour); }
    std::uint16_t GetBodyDisplayValue() override;
};

struct ug_edge : ug_topology {
    void read(record& in) override { read_common(in); }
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
struct ug_solid : ug_entity_details {
    std::int32_t section_id = 0;  // of the section with its geometry; 0 for none
    bool is_known_kind = true;
    bool is_for_one_view = false;   // in place of another one, or as its cut on a drawing; not listed
    std::uint8_t translucency = 0;  // in percent
    ref faceted_model, material, display_material, display_texture;
    ref view;  // in which it stands, when that is not the space of the model
    std::optional<UG_MASS_PROPERTIES> mass;
    std::vector<ref> members;  // its faces and edges, with free places between

    // Known when all bodies are read
    const parasolid_section* geometry = &no_geometry;
    // Also that of a body which a later step used up: only the features know it.
    const parasolid_section& exact_geometry() const;
    topology_list<ug_face> faces;
    topology_list<ug_edge> edges;
    ug_entity* promotion = nullptr;  // that brought it here from a component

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
