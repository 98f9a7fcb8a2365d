/*
 * Reads what faces and edges have in common and what faces add, and answers the host's questions
 * about both. Faces and edges carry a number within their body, which becomes a number for the
 * whole through the body's first_number. Objects of other families, such as the faceted model of a
 * face, are loaded only when asked for.
 */
#include "geometry/face_edge.h"

#include "geometry/body.h"
#include "object/guard.h"
#include "part/host_list.h"

namespace voran {

UG_ENTITY* object_of_family(const ug_entity& owner, ref to, family name) {
    ug_entity* object = nullptr;
    guarded([&] {
        if (!to || owner.check_document_active() != VORAN_OK) return;
        // The family has to be loaded before the link is followed, or the target might not have
        // been read yet.
        owner.part->load_family(name);
        object = owner.target<ug_entity>(to);
    });
    // An object that is known but was not read counts as missing.
    return object && object->is_read ? object : nullptr;
}

// Number 3 in a body whose first number is 100 gives 103. Without a body the number stands as it
// is.
std::uint32_t ug_topology::full_number() const { return number + (body ? body->geometry->first_number : 0); }

// The first test builds of NX 3 wrote the number of NX 2, but have the status where NX 3 has it.
void ug_topology::read_common(record& in) {
    in.read<"H">();
    // The version has to be replaced between the two reads, so that the fields after it are read
    // by the layout they were written in.
    if (in.version == 20) in.version = part->saved_by().number;
    in.read<"S D i i'number' 2h r">(number);
}

void ug_face::read(record& in) {
    // Stays -1 when the record has no such field, which later means that the face has no
    // translucency of its own.
    int stored = -1;
    read_common(in);
    in.read<"33+:x h'translucency'">(stored);
    // Only the low byte is kept: 0x0132 gives 50, and 0x00FF gives -1.
    translucency = static_cast<std::int8_t>(stored);  // the high byte is something else
}

void ug_face::take_option(record&, const optional_member& member, stored_values&& value) {
    if (member.member == "m_attributeSource" && !value.links.empty()) attribute_source = value.links[0];
}

void ug_face::take_display(int new_colour, int new_layer, int display_word) {
    ug_topology::take_display(new_colour, new_layer, display_word);
    // This looks at the colour the base class has settled on and not at new_colour, so the base
    // call must come first.
    has_own_colour = is_own_colour(colour);
}

void ug_face::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    if (code == linked_facets) faceted_model = links[0];
    ug_topology::take_references(in, code, links);
}

std::uint16_t ug_face::GetBodyDisplayValue() {
    // A negative value defers to the body. Without a body the answer is 0.
    if (translucency < 0 && body) return body->GetBodyDisplayValue();
    return when_active<std::uint16_t>(translucency < 0 ? 0 : translucency);
}

std::uint32_t face_answers::GetFaceNumber(std::uint32_t mode) {
    // Mode 1 gives the number within the body, and any other mode the full number.
    return face_.when_active(mode == 1 ? face_.number : face_.full_number());
}
UG_ENTITY* face_answers::GetFacetedModel() { return object_of_family(face_, face_.faceted_model, family::facets); }
VORAN_ERROR face_answers::GetGdtObjects(UG_ITERATOR*& list) {
    // Set before anything can throw, so that after a failure the host still holds an empty list
    // and not a stale pointer.
    list = &no_objects;
    return guarded([&] {
        throw_error(face_.check_document_active());
        list = keep_list(*face_.part, face_.part->related(relation::tolerance, face_));
    });
}
std::int32_t face_answers::GetState() { return face_.when_active(face_.state(), -1); }
UG_ENTITY* face_answers::GetBody() { return face_.when_active<UG_ENTITY*>(face_.body); }

std::uint32_t edge_answers::GetEdgeNumber() { return edge_.when_active(edge_.full_number()); }
std::int32_t edge_answers::GetState() { return edge_.when_active(edge_.state(), -1); }
UG_ENTITY* edge_answers::GetBody() { return edge_.when_active<UG_ENTITY*>(edge_.body); }

}  // namespace voran

UG_FACE* UG_FACE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_FACE>(entity); }
UG_EDGE* UG_EDGE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_EDGE>(entity); }
