/*
 * Reads the small records that features point at, and tidies the links they hold. Each layout is a
 * format string: values with a quoted name go to the arguments in the order of the names, and the
 * rest is read past. A change to a string therefore needs the same change in its argument list.
 */
#include "feature/feature_support.h"

#include "feature/feature_blocks.h"

namespace voran {

void ug_bref::read(record& in) {
    in.read<"2h 2r d'density' r'features' r 33+:b 34+:r 32+:O r'body' $owned'entity' 33+:b", feature_blocks>(density, features,
                                                                                                             body, entity);
}

void ug_face_reference::read(record& in) {
    in.read<"2h 2r -28:r 29+:O i r'owner' -28:r 29+:i'id' -18:@-16:4r -28:h 29+:r'face' $owned -28:(i'id' r'face')",
            feature_blocks>(owner, id, face);
}

// The arguments follow the names in the string, owners, sources, ids, edge, and not the order of
// the fields in the struct.
void ug_edge_reference::read(record& in) {
    in.read<
        "2h 2r -28:r 29+:O i 2r'owners' -28:r -18:@-16:4r -28:*<EREF_curve_snapshot: x b r'source' b>'sources' -28:@17+:$owned 2i'ids' "
        "r'edge' -28:@-16:$owned 29+:$owned",
        feature_blocks>(owners, sources, ids, edge);
}

// Adds curves to the same list that the layout fills, under the same kind name, so users of
// sources need not know which way a curve came.
void ug_edge_reference::take_option(record&, const optional_member& member, stored_values&& value) {
    if (member.member != "snapshot") return;
    for (ref curve : value.links) sources.push_back({"EREF_curve_snapshot", curve});
}

// The two lists are matched by position, up to the end of the shorter one. Copies 5, 8, 9 with
// originals 2, 8 give one entry, 5 to 2: 8 stands for itself, and 9 has no partner.
void ug_object_map::read(record& in) {
    std::vector<ref> copies, from;
    in.read<"3i [r]'copies' 30+:(b i) [r]'originals'">(copies, from);
    for (std::size_t i = 0; i < std::min(copies.size(), from.size()); i++)
        if (copies[i].index >= 0 && from[i].index >= 0 && copies[i] != from[i]) originals[copies[i].index] = from[i];
}

// The limit is named twice, in front of the length and behind it, under the conditions @-16 and
// @17+. Both places fill the same field.
void ug_parm_constraint::read(record& in) {
    in.read<
        "2h 2r 3d s @-16:(r'limit' x r) @17+:2x "
        "<TRIM_LENGTH_PARMS: r'value' | POINT_THRU_PARMS: 6r'values' | THROUGH_BODY_PARMS: r'value'>'length' @17+:r'limit' r i">(
        limit, length);
}

// What is filled depends on the kind: LINK_FACE_PARMS names links, at and face, the distance and
// angle kinds name to, and the others name nothing.
void ug_transform::read(record& in) {
    in.read<
        "2h 2r <CM_matrix: 16d'matrix'> "
        "<LINK_FACE_PARMS: 3d 3r'links' <CM_matrix: 3d'x axis' 3d'y axis' 3d'z axis' 3d'origin' 4d>'at' <CM_matrix: 16d> r'face' 3b "
        "| HORZ_DIST_PARMS VERT_DIST_PARMS PERP_DIST_PARMS PARA_EDGE_PARMS: $edge_distance'to' 2b "
        "| PARA_DIST_PARMS ANGL_EDGE_PARMS: $edge_distance'to' b | AXIS_ROTA_PARMS: 7r | AXIS_TRAN_PARMS: 4r | _: 2r>'placed' i",
        feature_blocks>(matrix.values, placed);
}

// The parameters of each kind are spelled out just to get past them; direction and origin are all
// that is kept.
void ug_direction::read(record& in) {
    in.read<
        "$model_object 3d'direction' 3d'origin' <$smart; "
        "DIRR_line_parms DIRR_plane_parms DIRR_axis_of_conic_parms DIRR_axis_of_surface_parms: r b | DIRR_two_points_parms: 2r "
        "| DIRR_on_curve_parms: 2r i 31+:r b | DIRR_on_curve_at_point_parms: 2r i r b r b | DIRR_nor_to_surf_pt_parms: r b r "
        "| DirrNorToSurfCollectorPtParms: r b 2r | DIRR_from_csys_parms: r b "
        "| DIRR_two_dirs_parms DIRR_extract_parms DIRR_mirrored_parms: 2r | DirrFromPolylineParms: 2r 2i "
        "| DirrProjectedAlongViewNormalParms: 9d r>">(direction, origin);
}

// --- sets and lists

void ug_hash_set::read(record& in) {
    // Links 4, -1, 7 become 4, 7: the order stays, but positions in the stored list are lost.
    in.read<"i [r]'members' 2i">(members);
    std::erase_if(members, [](ref member) { return member.index < 0; });
}

// In front stand the names of the functions that compare and print members.
void ug_old_hash_set::read(record& in) {
    // An integer and four strings, each led by its 16-bit length, have to be consumed before the
    // layout below can start at the right byte.
    in.read_int32();
    for (int i = 0; i < 4; i++) in.read_bytes(in.read_int16());
    in.read<"[i] [r]'members' 2i">(members);
    std::erase_if(members, [](ref member) { return member.index < 0; });
}

std::vector<ref> ug_cm_list::values() const {
    constexpr std::int32_t most = 100;  // a feature has a few transforms; a damaged list may go round, or belong to all features
    std::vector<ref> values;
    const auto* node = link<ug_cm_node>(first);
    // Stops at the first of three ends: no further node, the stored count, or the cap. A count of
    // 250 gives at most 100 values, and a count of 0 or less gives none.
    for (std::int32_t left = std::min(count, most); node && left > 0; left--, node = link<ug_cm_node>(node->next))
        values.push_back(node->value);
    return values;
}

}  // namespace voran
