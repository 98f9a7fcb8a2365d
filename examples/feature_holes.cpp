// What the designer typed for holes, pads, pockets, bosses, slots and threads, and for copies of features.

#include "feature_text.h"

#include <cmath>

namespace {

// "face 5312"
std::string name_of(UG_ENTITY& face) {
    // Anything that is not a face, such as a datum plane, goes by its usual title.
    return face.GetType() == UG_TYPE_FACE ? "face " + std::to_string(face.GetTag()) : title_of(face);
}

// "on face 5312, at 12, 0, 8"
std::string place_of(const feature& f, const UG_FEAT_HEAD& head, const UG_FEAT_PLACEMENT& placement) {
    return joined({placement.face ? "on " + name_of(*placement.face) : "", f.place(head)});
}

// An angle of zero means that the hole has no such shape, so it gives empty text. With 90 the
// result reads "countersink angle 90 degrees".
std::string degrees(const char* title, double angle) { return angle == 0 ? "" : title + (" " + rounded(angle)) + " degrees"; }

// Of a hole without its place, as the holes of a package share it
std::string form_of(const feature& f, const UG_FEAT_HOLE& hole) {
    // The type code decides how the fields for the top of the hole are read. For 1018 the top size
    // is a depth, so 5 reads "counterbore depth 5 mm"; otherwise it is an angle in degrees.
    const bool is_bored = hole.type_code == 1018, is_sunk = hole.type_code == 1019;
    const char* type = is_bored                 ? "counterbored hole"
                       : is_sunk                ? "countersunk hole"
                       : hole.type_code == 1048 ? "tapered hole"
                                                : "simple hole";
    // Diameters and depth go through f.length, while the top size and the angles are plain numbers
    // and get their unit here. A through hole does not mention a limit, even if one is stored.
    return joined({type, f.length("diameter", hole.diameter),
                   f.length(is_bored ? "counterbore" : "countersink", hole.top_diameter),
                   is_bored ? "counterbore depth " + rounded(hole.top_size) + ' ' + f.unit.name
                            : degrees("countersink angle", hole.top_size),
                   f.length("depth", hole.depth),
                   hole.is_through ? "through"
                   : hole.limit    ? "up to " + name_of(*hole.limit)
                                   : "",
                   degrees("tip angle", hole.tip_angle), degrees("taper angle", hole.taper_angle)});
}

std::string line_of(const feature& f, const UG_FEAT_HOLE& hole) {
    return joined({form_of(f, hole), place_of(f, hole.head, hole.placement)});
}

std::string line_of(const feature& f, const UG_FEAT_HOLE_PACKAGE& package) {
    std::vector<std::string> parts = {counted(package.count, "hole"), text_of(package.standard), text_of(package.screw),
                                      text_of(package.size),          text_of(package.fit),      text_of(package.thread_fit)};
    UG_FEAT_HOLE hole;
    // The first hole speaks for all of them, and the count is tested first because an empty
    // package has no first hole. A package of three holes thus gets its form once and then three
    // places.
    if (package.count > 0 && f.all.GetHole(package.holes[0], hole) == 1) parts.push_back(form_of(f, hole));
    for (std::int32_t i = 0; i < package.count; i++) parts.push_back(f.place(package.places[i].location));
    return joined(parts);
}

std::string line_of(const feature& f, const UG_FEAT_RECT_PAD& pad) {
    return joined({"rectangular pad", f.length("length", pad.length), f.length("width", pad.width),
                   f.length("height", pad.height), f.length("corner radius", f.if_any(pad.corner_radius)),
                   f.angle("taper", f.if_any(pad.taper_angle)), place_of(f, pad.head, pad.placement)});
}

// What its sizes mean is not known.
std::string general(const feature& f, const std::string& title, const UG_FEAT_GENERAL_PAD& pad) {
    // Each group of curves or faces is shown by what it is attached to, as that is all that can be
    // told for certain.
    std::vector<std::string> parts = {title, counted(pad.outline, "outline curve"), "from " + titles_of(pad.first_faces),
                                      "to " + titles_of(pad.second_faces)};
    // The six sizes get the same neutral title and keep their stored order.
    for (const char* size : {pad.value1, pad.value2, pad.value3, pad.value4, pad.value5, pad.value6})
        parts.push_back(f.factor("size", size));
    return joined(parts);
}
std::string line_of(const feature& f, const UG_FEAT_GENERAL_PAD& pad) { return general(f, "general pad", pad); }
// The block of a pocket can be passed as that of a pad, so one function serves both and only the
// title differs.
std::string line_of(const feature& f, const UG_FEAT_GENERAL_POCKET& pocket) { return general(f, "general pocket", pocket); }

std::string line_of(const feature& f, const UG_FEAT_POCKET& pocket) {
    // A cylindrical pocket keeps its diameter in the field for the length, so only the title in
    // front of it changes.
    const bool is_round = pocket.type_code == 1015;
    return joined({is_round ? "cylindrical pocket" : "rectangular pocket",
                   f.length(is_round ? "diameter" : "length", pocket.length), f.length("width", pocket.width),
                   f.length("depth", pocket.depth), f.length("corner radius", f.if_any(pocket.corner_radius)),
                   f.length("floor radius", f.if_any(pocket.floor_radius)), f.angle("taper", f.if_any(pocket.taper_angle)),
                   place_of(f, pocket.head, pocket.placement)});
}

std::string line_of(const feature& f, const UG_FEAT_BOSS& boss) {
    return joined({"boss", f.length("diameter", boss.diameter), f.length("height", boss.height),
                   f.angle("taper", f.if_any(boss.taper_angle)), place_of(f, boss.head, boss.placement)});
}

std::string line_of(const feature& f, const UG_FEAT_SLOT& slot) {
    return joined({"slot", f.length("width", slot.width), f.length("depth", slot.depth), f.length("length", slot.length),
                   slot.is_through ? "through" : "", place_of(f, slot.head, slot.placement)});
}

// The three sizes are listed in stored order under one title, since what each of them measures
// depends on the form of the groove.
std::string line_of(const feature& f, const UG_FEAT_GROOVE& groove) {
    return joined({"groove", f.length("sizes", groove.sizes[0]), f.length("and", groove.sizes[1]),
                   f.length("and", groove.sizes[2]), place_of(f, groove.head, groove.placement)});
}

std::string line_of(const feature& f, const UG_FEAT_THREAD& thread) {
    // The pitch and the diameters are passed to f.length, but the length is a plain number that
    // gets its unit here, and 0 leaves it out.
    return joined({thread.is_outside ? "thread" : "thread in a hole", text_of(thread.standard), text_of(thread.size),
                   f.length("pitch", thread.pitch), f.length("major diameter", thread.major_diameter),
                   f.length("minor diameter", thread.minor_diameter),
                   thread.length ? "length " + rounded(thread.length) + ' ' + f.unit.name : "",
                   thread.has_full_length ? "over the full length" : "", thread.face ? "on " + name_of(*thread.face) : ""});
}

// "4 x 20 mm", and nothing for a direction without copies. Counts may be stored as 4.999999999999999.
std::string steps(const feature& f, const char* count, const char* offset, const char* unit) {
    // The count is an expression whose value is looked up; a null one counts as 0. Rounding turns
    // 4.999999999999999 into 5 before the comparison and the text.
    const double copies = count ? std::round(f.all.GetParameters()->GetValue(count)) : 0;
    // One copy is the master itself, so a direction with a count of 1 gives empty text, as does
    // one without an offset.
    return copies > 1 && offset ? rounded(copies) + " x " + size_of(f.all, offset, unit) : "";
}

std::string line_of(const feature& f, const UG_FEAT_RECTANGULAR_ARRAY& array) {
    // Both directions are worked out the same way. An array in one direction only, with 4 copies
    // at 20 mm, ends in "4 x 20 mm" and says nothing of the other.
    return joined({"linear array of feature " + std::to_string(array.master),
                   steps(f, array.x_count, array.x_offset, f.unit.name), steps(f, array.y_count, array.y_offset, f.unit.name)});
}

std::string line_of(const feature& f, const UG_FEAT_CIRCULAR_ARRAY& array) {
    // The step of a ring is an angle, so the unit is degrees and not that of the part.
    return joined({"circular array of feature " + std::to_string(array.master), steps(f, array.count, array.angle, "degrees")});
}

// Of a feature that has a place of its own
std::string line_of(const feature& placed) {
    using all = UG_FEATURES;
    // An overloaded name cannot be passed as an argument, so the lambda wraps it and the type of
    // the block picks the overload. That overload must be declared above this line to be found.
    auto line = [](const feature& f, const auto& block) { return line_of(f, block); };
    // Copies, arrays and patterns are left out of this list on purpose of order: the overload for
    // copies calls this function for its master, and with them in it the two could call each other
    // in turn.
    return first_line(placed, line, &all::GetHole, &all::GetHolePackage, &all::GetRectangularPad, &all::GetPocket, &all::GetBoss,
                      &all::GetSlot, &all::GetGroove);
}

std::string line_of(const feature& f, const UG_FEAT_INSTANCE& copy) {
    // The parent of a copy may be an array, and then the feature to describe is the master of that
    // array. If feature 30 is a ring of feature 12, the text says "of feature 30" but describes
    // 12. A parent that is no array describes itself.
    std::uint32_t master = copy.parent;
    UG_FEAT_RECTANGULAR_ARRAY rows;
    UG_FEAT_CIRCULAR_ARRAY ring;
    if (f.all.GetRectangularArray(copy.parent, rows) == 1) master = rows.master;
    if (f.all.GetCircularArray(copy.parent, ring) == 1) master = ring.master;
    return joined({"copy " + std::to_string(copy.first_index) + ", " + std::to_string(copy.second_index) + " of feature " +
                       std::to_string(copy.parent),
                   line_of({f.all, master, f.unit, f.id})});
}

std::string features_of(std::int32_t count, const std::uint32_t* ids) {
    // One id gives "feature 12" and two give "features 12 15"; a count of 0 leaves the bare word
    // and does not touch the ids.
    std::string text = count == 1 ? "feature" : "features";
    for (std::int32_t i = 0; i < count; i++) text += " " + std::to_string(ids[i]);
    return text;
}

// "circular pattern of feature 30, 3 copies"
std::string pattern_of(std::uint32_t kind, const std::string& masters, std::int32_t copies) {
    // The kind is the index into this list, from 0 for linear to 8 for helix, so the order of the
    // names must not change and a new kind belongs at its own number.
    const char* kinds[] = {"linear pattern",  "circular pattern",  "polygon pattern", "spiral pattern", "path pattern",
                           "general pattern", "reference pattern", "mirror",          "helix pattern"};
    // The brackets make a string first, because two plain character pointers cannot be added.
    return kinds[kind] + (" of " + masters) + ", " + std::to_string(copies) + (copies == 1 ? " copy" : " copies");
}
std::string line_of(const feature&, const UG_FEAT_PATTERN& pattern) {
    return pattern_of(pattern.kind, features_of(pattern.master_count, pattern.masters), pattern.copy_count);
}
// A pattern of geometry copies objects and not features, so its masters are given by title; the
// rest of the sentence is shared.
std::string line_of(const feature&, const UG_FEAT_PATTERN_GEOMETRY& pattern) {
    return pattern_of(pattern.kind, titles_of(pattern.objects), pattern.copy_count);
}

std::string line_of(const feature&, const UG_FEAT_PATTERN_INSTANCE& instance) {
    // Both indexes are shown, since a pattern can run in two directions. Copy 1, 0 of pattern 30
    // made from feature 12 reads "copy 1, 0 of pattern 30: feature 12".
    return "copy " + std::to_string(instance.first_index) + ", " + std::to_string(instance.second_index) + " of pattern " +
           std::to_string(instance.pattern) + ": " + features_of(instance.feature_count, instance.features);
}

std::string line_of(const feature&, const UG_FEAT_MIRROR_SET& mirror) {
    // A mirror whose plane is null is still described, just without the "at" part.
    return joined(
        {"mirror of " + features_of(mirror.count, mirror.features), mirror.plane ? "at " + name_of(*mirror.plane) : ""});
}

std::string line_of(const feature&, const UG_FEAT_MIRROR_BODY& mirror) {
    // The mirrored body can be null, and the text then says so instead of asking for its title.
    return joined({"mirror of " + (mirror.body ? title_of(*mirror.body) : "a body that is gone"),
                   mirror.plane ? "at " + name_of(*mirror.plane) : ""});
}

std::string line_of(const feature&, const UG_FEAT_POINT_SET& set) {
    // The points are counted and not listed; the objects they lie on are given by title.
    return counted(set.points, "point") + " on " + titles_of(set.sources);
}

std::string line_of(const feature&, const UG_FEAT_GROUP& group) {
    // The count of a group is unsigned, unlike those of the other blocks, hence the cast for
    // features_of.
    return "group of " + features_of(static_cast<std::int32_t>(group.count), group.members);
}

std::string line_of(const feature&, const UG_FEAT_UDF& feature) {
    // The name comes first, then the ids of the features that make up the whole.
    return joined({text_of(feature.name), features_of(feature.member_count, feature.members)});
}

}  // namespace

std::string hole_feature(UG_FEATURES& features, std::uint32_t id, const length_unit& unit) {
    using all = UG_FEATURES;
    // This lambda looks like the one further up but stands below all overloads, so it also finds
    // those for copies, patterns and groups.
    auto line = [](const feature& f, const auto& block) { return line_of(f, block); };
    const feature any{features, id, unit};
    // Features with a place of their own are tried first, by the same function that describes the
    // master of a copy. Empty text means that none of them fits, and then the rest of the kinds
    // are tried.
    std::string text = line_of(any);
    return !text.empty()
               ? text
               : first_line(any, line, &all::GetGeneralPad, &all::GetGeneralPocket, &all::GetThread, &all::GetRectangularArray,
                            &all::GetCircularArray, &all::GetInstance, &all::GetPatternFeature, &all::GetPatternInstance,
                            &all::GetPatternGeometry, &all::GetMirrorSet, &all::GetMirrorBody, &all::GetPointSet,
                            &all::GetFeatureGroup, &all::GetUserDefinedFeature);
}
