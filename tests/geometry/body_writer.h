/*
 * Puts records of bodies, faces, edges and their geometry sections into a part_writer for the
 * tests. A body refers to its section by number and to its members by their records, so the
 * members are made first. The functions for bodies, faces and edges return the record, so that
 * callers can append to it.
 */
#pragma once

#include "made_part.h"
#include "voran/bodies.h"

#include <zlib.h>

namespace voran {

// A section with the exact geometry of bodies, as a part file holds it.
struct geometry_section {
    int id;
    std::string data;
    std::string text = "";
    bool is_packed = false;  // then the data are deflated
    std::string xmm = "";
    int owner = 0;                                 // the section that has the data
    std::vector<int> parts = {};                   // sections below this one
    std::vector<std::pair<int, int>> bodies = {};  // sections of the bodies in the data, and their identifiers
};

inline std::string deflated(std::string_view text) {
    // compressBound gives room for the worst case; compress2 then sets size to what it used, and
    // the rest is cut off.
    std::string packed(compressBound(text.size()), '\0');
    uLongf size = packed.size();
    compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(text.data()), text.size(), 1);
    return packed.substr(0, size);
}

inline void add_section(part_writer& part, const geometry_section& section) {
    bool has_links = part.version >= 29;
    // The two top bits are flags and the rest is the length of the text: 5 characters in a packed
    // section of version 30 give 0xC0000005.
    auto flags = (has_links ? 0x40000000u : 0) | (section.is_packed ? 0x80000000u : 0);

    number_writer out(part.is_big_endian);
    out.add_fixed(static_cast<std::uint32_t>(flags | section.text.size()));
    out.add_fixed(static_cast<std::uint32_t>(section.data.size()));
    if (has_links) {
        out.add_fixed(37);
        out.add_fixed(std::int16_t{4});
        if (part.version >= 32) out.add_fixed(static_cast<std::uint32_t>(section.xmm.size()));
        for (int i = 0; i < 6; i++) out.add_u8(0);
    }
    if (part.version >= 30) {
        out.add_u8(section.owner != 0);
        if (part.version >= 31) out.add_fixed(static_cast<std::int32_t>(section.parts.size()));
        for (int id : section.parts) out.add_fixed(id);
        // An owned section has its owner here in place of the count, so its bodies should be left
        // empty.
        out.add_fixed(section.owner != 0 ? section.owner : static_cast<std::int32_t>(section.bodies.size()));
        for (auto [id, identifier] : section.bodies) out.add_fixed(id);
        for (auto [id, identifier] : section.bodies) out.add_fixed(identifier);
    }
    out.add_bytes(section.text + section.data);
    if (section.is_packed) out.add_bytes("size, checks");
    out.add_bytes(section.xmm);
    // Belongs to none of the sizes above, so a reader has to stop by them.
    out.add_bytes("behind the section");
    part.store(section.id, 16).data = out.bytes;
}

// A body with its faces and edges, which the caller adds before.
template <class... T> record_writer& add_body(part_writer& part, int section, int kind, const T&... members) {
    record_writer& body = part.store(1).add("Solid::Body").H().S(0, 3).D(7, 2).i(section, 0).h(0, kind);
    // The list ends in a -1 that counts as a member: five members give a count of 6.
    body.c("OM::Oset").b(1).i(sizeof...(members) + 1).r(members..., -1).i(0, 0);
    return body.c("").c("").i(0);
}
// With these defaults a face shows the colour and translucency of its body.
inline record_writer& add_face(part_writer& part, int number, int colour = 32767, int translucency = -2) {
    record_writer& face = part.store(1).add("Solid::Face").H().S(0, 3).D(colour, 1).i(0, number).h(0, 22).r(-1);
    return face.since(33).x(-1).h(translucency);
}
inline record_writer& add_edge(part_writer& part, int number) {
    return part.store(1).add("Solid::Edge").H().S(0, 3).D(32767, 1).i(0, number).h(0, 2).r(-1);
}

}  // namespace voran
