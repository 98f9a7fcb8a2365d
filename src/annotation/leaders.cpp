/*
 * Reads leaders and their path components from part records whose layout depends on the version,
 * and finds the leaders that belong to an annotation. The path reader is shared: older leaders
 * hold the path themselves, later ones name a component that does. What is read stays as stored;
 * shape_of turns it into what hosts see.
 */
#include "annotation/leaders.h"

#include "annotation/annotation_blocks.h"
#include "geometry/geometry.h"
#include "object/object_class.h"
#include "part/part.h"

#include <algorithm>

namespace voran {
namespace {

void read_head(record& in, leader_path& path) {
    std::string_view end = path.end();
    // Without an arrowhead no sizes follow in the record, so reading on would take the fields of
    // the stub.
    if (end.empty() || end.ends_with("LEADER_non_terminated")) return;
    in.read<"d b'filled' d'length'">(path.is_filled, path.length);
    if (end.ends_with("LEADER_arrowhead")) in.read<"d'angle' -24:b 25+:3b'head'">(path.angle, path.head);
    if (end.ends_with("DatumArrow")) in.read<"d'angle' 2d b">(path.angle);
}

}  // namespace

bool ug_leader_path_owner::read_path(record& in) {
    // Cleared before the corners are read, as take_option may set it from one of them.
    path.special_head = 0;
    in.read<"[<_: >'end' 28+:O 2t r'point' r'attached to' 26-27:h i r h]'corners'">(path.corners);
    // Without corners the record has neither head nor stub, and callers leave out what follows a
    // path.
    if (path.corners.empty()) return false;
    read_head(in, path);
    in.read<"<LEADER_stub: 28+:O d'length' d'circle diameter' d d'offset' 29+:d h'side' 32+:h b'all around'>'stub'">(path.stub);
    return true;
}

// A corner may say that its arrowhead has a form of its own.
void ug_leader_path_owner::take_option(record& in, const optional_member& member, stored_values&& value) {
    // A value with integers is taken as the form of the arrowhead; others go to the base class.
    if (!value.integers.empty()) path.special_head = value.integers[0];
    else ug_entity_details::take_option(in, member, std::move(value));
}

void ug_leader_plain_component::read(record& in) {
    if (!read_path(in)) return;
    in.read<"b'marked' 34+:i 33+:$arrow'pen'", annotation_blocks>(path.is_marked, pen);
    if (known_subtype(in) == UG_LEADER_DATUM_ON_PLAIN) in.read<"33+:b">();
}

// Bits 10 to 13 of the display word are the line font. The width had two bits, and has had five since NX 8.5.
void ug_leader::take_display(int new_colour, int new_layer, int display_word) {
    ug_leader_path_owner::take_display(new_colour, new_layer, display_word);
    // From version 30 on, a word of 166912 (5 << 15 | 3 << 10) gives font 3 and width 5. Before
    // that, the width is in bits 8 and 9.
    line_font = display_word >> 10 & 15;
    line_width = part->version() >= 30 ? display_word >> 15 & 31 : display_word >> 8 & 3;
}

void ug_leader::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_entity_details::take_references(in, code, links);
    // The plane is not among the fields that read takes; it comes as a linked matrix.
    if (code == linked_matrix) plane = links[0];
}

void ug_leader::read(record& in) {
    kind = known_subtype(in);
    in.read<"H S D 34+:h 28+:(r'anchor' $arrow'pen' h 2b)", annotation_blocks>(anchor, pen);
    // Below these versions the same subtypes are read like leaders with a path.
    follows_object = (subtype == 3 && in.version >= 28) || (subtype == 5 && in.version >= 31);
    if (follows_object) {
        in.read<"3d r'attached to' r'extension'">(extended, extension_data);
        if (subtype == 5) in.read<"r'component'">(component);
        return;
    }
    // Up to version 27 the anchor and the pen come after the path; from 28 on they were already
    // read above.
    if (in.version < 32 && read_path(in))
        in.read<"-27:(r'anchor' $arrow'pen') b'marked'", annotation_blocks>(anchor, pen, path.is_marked);
    in.read<"30-31:b 32+:(3d r'line' r'extension' r'component' b)">(extended, extension_data, component);
    if (kind == UG_LEADER_DATUM_ON_PLAIN) in.read<"31+:r'datum component'">(datum_component);
}

std::vector<ug_leader*> leaders_behind(const ug_entity& owner, const std::vector<ref>& references) {
    std::vector<ref> leaders;
    for (const auto* reference : linked<ug_leader_ref>(owner, references)) leaders.push_back(reference->leader);
    return linked<ug_leader>(owner, leaders);
}

// Goes from the items to their references and from there to the leaders. The list is made once for
// each association and kept by the part.
const std::vector<ug_leader*>& ug_annot_association::leaders() const {
    return part->known_about<std::vector<ug_leader*>>(*this, [&] {
        std::vector<ref> references;
        for (const auto* item : linked<ug_leader_associativity>(*this, items)) references.push_back(item->reference);
        return leaders_behind(*this, references);
    });
}

}  // namespace voran
