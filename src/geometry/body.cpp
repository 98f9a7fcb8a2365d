/*
 * Reads bodies, links them to their exact geometry and answers the host's questions about them.
 * Reading keeps numbers and references: the section, the kind and the members. Later link_bodies
 * finds the section of each body and turns the members into lists of faces and edges, so answers
 * about these need it to have run. When the document isn't active, answers are refused with a
 * value such as null, 0 or -1.
 */
#include "geometry/body.h"

#include "object/guard.h"
#include "part/mass_properties.h"
#include "part/part.h"
#include "part/part_properties.h"

#include <algorithm>

namespace voran {
namespace {

struct body_kind {
    int stored;
    UG_TYPE subtype;
};
constexpr body_kind body_kinds[] = {
    {1, UG_TYPE_SOLID_BODY},
    {2, UG_TYPE_SHEET_BODY},
    {17, UG_TYPE_SOLID_BODY_XMM},
    {18, UG_TYPE_SHEET_BODY_XMM},
};

// What the linked areas of a body hold, by the code in front of each.
struct stored_link {
    std::uint32_t code;
    // The member that receives the reference, so that one loop serves the whole table.
    ref ug_solid::*to;
};
constexpr stored_link stored_links[] = {
    {linked_facets, &ug_solid::faceted_model},
    {0x080178A1, &ug_solid::material},
    {linked_display_material, &ug_solid::display_material},
    {linked_display_texture, &ug_solid::display_texture},
    {view_of_object, &ug_solid::view},
};

// Gives an object to a body at most once. Null, an object that has a body already and one with
// number 0 are passed over, so the first body that lists a face keeps it. The layer comes from the
// body, and so does the colour unless the object has its own.
template <class T> void add(T* object, ug_solid& body, topology_list<T>& list) {
    if (!object || object->body || object->number == 0) return;
    object->body = &body;
    object->layer = body.layer;
    if (!is_own_colour(object->colour)) object->colour = body.colour;
    list.objects.push_back(object);
}

// `refused` when the document is not active.
template <class T, class Ask> T ask_geometry(const ug_solid& body, T refused, Ask ask) {
    auto answer = [&]() -> T {
        // The check comes first because exact_geometry may load features.
        throw_error(body.check_document_active());
        return ask(body.exact_geometry());
    };
    return guarded_answer(answer, refused);
}

}  // namespace

void ug_solid::read(record& in) {
    int kind = 0;
    in.read<"H S D i'section' i h h'kind'">(section_id, kind);
    const auto* known = std::ranges::find(body_kinds, kind, &body_kind::stored);
    is_known_kind = known != std::end(body_kinds);
    // An unknown kind is kept as its raw number: 17 becomes UG_TYPE_SOLID_BODY_XMM, while 5 stays
    // 5 and is_known_kind is false.
    subtype = is_known_kind ? known->subtype : kind;
    // Three sets: the faces and edges of the body, those that are gone, and, since Unigraphics V18, symbolic threads.
    in.read<"-17:(h [r]'members' 2i h [r]) 18+:(<_: [r]'members' 2i> 2<_: [r] 2i> i)">(members);
}

// Only the first link is kept, so `links` must not be empty for a code in the table. The base
// class gets every code, matched or not.
void ug_solid::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    for (const stored_link& link : stored_links)
        if (link.code == code) this->*link.to = links[0];
    ug_entity_details::take_references(in, code, links);
}

void ug_solid::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    if (code == stored_translucency) translucency = static_cast<std::uint8_t>(values[0]);
}

void ug_solid::take_record(record& in, std::string_view kind) {
    // Without this record `mass` stays empty, and GetMassProperties gives value-initialised
    // properties.
    if (kind == "MASSPR") mass = read_mass_properties(in).values;
    ug_entity_details::take_record(in, kind);
}

// Compares with the colour of new solids or new sheets.
bool ug_solid::IsColorOverridden() {
    // A subtype that is neither of these two is compared as a sheet. While the properties aren't
    // ready the answer is false.
    bool is_solid = subtype == UG_TYPE_SOLID_BODY || subtype == UG_TYPE_SOLID_BODY_XMM;
    part_properties* properties = part->ready_properties();
    return properties && properties->has_other_colour(is_solid ? UG_TYPE_BODY : 1002, colour);
}

// link_bodies sets `geometry` just for displayable bodies, so for the others the features are
// loaded before it is used. ask_geometry and export_body check beforehand that the document is
// active.
const parasolid_section& ug_solid::exact_geometry() const {
    if (section_id == 0 || !displayable) part->load_family(family::features);
    return *geometry;
}

void link_bodies(ug_part& part) {
    parasolid_sections& sections = part.body_geometry();
    for (ug_entity* object : part.objects_of_type(UG_TYPE_BODY)) {
        auto& body = static_cast<ug_solid&>(*object);
        parasolid_section* geometry = sections.find(body.section_id);
        // A missing section is noted as a doubt, a section already taken by another body is not,
        // though either leaves this body not displayable.
        if (!geometry) part.note_doubt();
        // A second body with the same geometry is none.
        body.displayable = geometry && !geometry->body;
        if (!body.displayable) continue;
        body.geometry = geometry;
        geometry->body = &body;
        for (ref member : body.members) {
            // Each member is tried as a face and as an edge; `add` ignores the null of the attempt
            // that doesn't fit.
            add(body.link<ug_face>(member), body, body.faces);
            add(body.link<ug_edge>(member), body, body.edges);
        }
        // The references have served once the lists are built. Bodies skipped above keep theirs.
        body.members = {};
    }
    // Runs after the loop, when the sections have been given their bodies.
    sections.list_bodies();
}

// --- what the host asks

UG_ITERATOR* body_answers::GetFaces() { return body_.when_active<UG_ITERATOR*>(&body_.faces); }
// The list itself serves as the iterator, so repeated calls give the same object.
UG_ITERATOR* body_answers::GetEdges() { return body_.when_active<UG_ITERATOR*>(&body_.edges); }

UG_ENTITY* body_answers::GetFacetedModel() { return object_of_family(body_, body_.faceted_model, family::facets); }
UG_ENTITY* body_answers::GetMaterial() { return object_of_family(body_, body_.material, family::materials); }
UG_ENTITY* body_answers::GetDisplayMaterial() {
    return object_of_family(body_, body_.display_material, family::display_materials);
}
UG_ENTITY* body_answers::GetDisplayTexture() { return object_of_family(body_, body_.display_texture, family::display_textures); }

// `promotion` is looked at only after GetFeatures has succeeded; its failure gives -1.
// GetPromotedFlag reports the promotion as it stands, without asking for features.
std::int32_t body_answers::IsPromoted() {
    UG_FEATURES* features;
    return GetFeatures(features) == VORAN_OK ? body_.promotion != nullptr : -1;
}
std::int32_t body_answers::GetPromotedFlag() { return body_.when_active<std::int32_t>(body_.promotion != nullptr, -1); }
VORAN_ERROR body_answers::GetPromotion(UG_ENTITY*& promotion) {
    promotion = body_.when_active<UG_ENTITY*>(body_.promotion);
    return body_.check_document_active();
}

std::uint32_t body_answers::GetParasolidIdentifier() {
    return ask_geometry(body_, 0u, [](const auto& geometry) { return static_cast<std::uint32_t>(geometry.identifier); });
}
// Tells identifier 0 from a refusal, which GetParasolidIdentifier gives alike: here they are 0 and
// -1.
std::int32_t body_answers::HasParasolidIdentifier() {
    return ask_geometry(body_, -1, [](const auto& geometry) { return geometry.identifier > 0; });
}
std::uint32_t body_answers::GetPartitionId() {
    return ask_geometry(body_, 0u, [](const auto& geometry) { return static_cast<std::uint32_t>(geometry.holder().id); });
}

std::int32_t body_answers::GetLinkedModelCount() {
    return ask_geometry(body_, 0,
                        [](const auto& geometry) { return static_cast<std::int32_t>(geometry.holder().all_bodies.size()); });
}
UG_ENTITY* body_answers::GetLinkedModel(std::int32_t index) {
    return ask_geometry<UG_ENTITY*>(body_, nullptr, [&](const auto& geometry) {
        const std::vector<ug_solid*>& bodies = geometry.holder().all_bodies;
        // The sign is tested before the cast, which would turn -1 into a huge index.
        bool is_there = index >= 0 && static_cast<std::size_t>(index) < bodies.size();
        return is_there ? bodies[static_cast<std::size_t>(index)] : nullptr;
    });
}

// Parts are tested before the parent, so a section with both has state 1. The result is 1 when a
// state was found or the id is 0. A section with id 7, no parts and no parent gives state 0 and
// result 0, and a refusal gives -1.
std::int32_t body_answers::GetPartitionState(std::uint32_t& state) {
    state = 0;
    return ask_geometry(body_, -1, [&](const auto& geometry) {
        if (!geometry.parts.empty()) state = 1;
        else if (geometry.parent) state = 2;
        return state != 0 || geometry.id == 0;
    });
}

VORAN_ERROR body_answers::GetMassProperties(UG_MASS_PROPERTIES* properties) {
    if (!properties) return VORAN_INVALID_PARAMETER;
    *properties = body_.when_active(body_.mass.value_or(UG_MASS_PROPERTIES{}));
    return body_.check_document_active();
}
std::uint8_t body_answers::IsKnownKind() { return body_.when_active(body_.is_known_kind); }

}  // namespace voran

UG_BODY* UG_BODY::cast(UG_ENTITY* entity) { return voran::cast_active<UG_BODY>(entity); }
