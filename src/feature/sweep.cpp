/*
 * Turns the stored parameters of extruded, revolved, swept and cable features into the blocks that
 * callers get. All four records begin with a sweep_base, which holds the guide, the section, the
 * bounds and packed option words. The block functions name the expressions, take an axis from a
 * named object or else from the record, and pass the picked references to section_of. That
 * function follows edges back to their curves, opens collectors and sections into their members,
 * and drops duplicates.
 */
#include "feature/sweep.h"

#include "feature/parameter_block.h"
#include "part/model_objects.h"

#include <unordered_set>

// Curves that were moved along a direction, about an axis or along a guide. Extrudes have a record of their own since NX 3:
// extrude.cpp reads it.
namespace voran {
namespace {

// `objects` is what section_of lists, while `sources` serves to tell where the profile came from.
// `options` packs several small numbers, one to a byte.
struct sweep_profile {
    std::vector<ref> objects, sources;
    std::int32_t options = 0;
};
struct sweep_base {
    sweep_profile guide, section;
    std::vector<ref> bounds;  // the two faces between which it runs
    std::int32_t bound_code = 0, options = 0;
};
// Points are in metres. They count where no axis is named.
struct stored_extruded {
    sweep_base sweep;
    vec3 origin{}, direction{};
    ref taper_angle, start, end;
    std::array<ref, 2> offsets{};
    ref axis;
};
// Besides the profile in its base, this record has one more section reference, which
// revolved_block adds to the list.
struct revolved_sweep {
    sweep_base sweep;
    vec3 origin{}, direction{}, third_vector{};
    ref start_angle, end_angle;
    std::array<ref, 2> offsets{};
    ref section, axis;
};
struct stored_revolved {
    revolved_sweep revolved;
};
struct stored_swept {
    sweep_base sweep;
    vec3 vector{};
    std::array<ref, 2> offsets{};
};
struct stored_cable {
    sweep_base sweep;
    ref outer_diameter, inner_diameter;
};

// Byte 0 is the lowest. For 0x2180, byte 0 is 0x80 and byte 1 is 0x21. The mask also removes the
// sign bits that the shift of a negative word brings in.
constexpr int byte_of(std::int32_t word, int number) { return word >> (8 * number) & 0xff; }

UG_FEAT_SECTION_SOURCE source_of(const ug_feature_record& feature, const sweep_profile& profile) {
    // The last source decides, as it does for the sources of an edge.
    return profile.sources.empty() ? UG_FEAT_SECTION_OTHER : source_of(feature, profile.sources.back());
}
UG_FEAT_SECTION_SOURCE source_or_sheet(const ug_feature_record& feature, const sweep_profile& profile) {
    // The option is tested before the sources: 0x0500 has 5 in byte 1 and so means a sheet,
    // whatever sources are listed.
    int option = byte_of(profile.options, 1);
    return option == 4 || option == 5 || option == 21 ? UG_FEAT_SECTION_SHEET : source_of(feature, profile);
}

// Fills the point and the direction of an axis, from the object that is named or else from the record.
void give_axis(const ug_feature_record& feature, ref named, const vec3& origin, const vec3& direction, double (&to_origin)[3],
               double (&to_direction)[3]) {
    // A named axis wins, and its origin is copied without conversion.
    std::optional<axis> found = axis_of(feature, named);
    if (!found) {
        found = axis{direction, origin};
        // Only the origin is a length; the direction must not be scaled. In a part in inches a
        // stored 0.0508 becomes 2.
        for (double& value : found->origin) value = in_part_unit(feature, value);
    }
    std::ranges::copy(found->origin, to_origin);
    std::ranges::copy(found->direction, to_direction);
}

// --- the faces between which a sweep runs

std::uint32_t count_bounds(const ug_feature_record& feature, const std::vector<ref>& bounds) {
    // Gives the number of faces, but only when nothing else is named. Two faces give 2. A face
    // beside a reference to some other object gives two named against one face, and so 0.
    if (bounds.size() != 2) return 0;
    std::uint32_t named = 0, faces = 0;
    for (ref bound : bounds) {
        named += bool(bound);
        faces += object_as<ug_face>(feature, bound) != nullptr;
    }
    return named == faces ? faces : 0;
}

// A rule applies when the mode and both bytes match.
struct bound_rule {
    std::uint32_t mode;
    int first, second;  // bytes of the code
    std::uint32_t kind;
};
// No two rows have the same mode and bytes, so at most one applies and their order does not
// matter.
constexpr bound_rule bound_rules[] = {
    {1, 0x00, 0x42, 2}, {1, 0x80, 0x21, 7}, {2, 0x00, 0x31, 7}, {2, 0x00, 0x51, 3}, {2, 0x00, 0x52, 3}, {2, 0x00, 0x91, 4},
    {2, 0x00, 0x92, 4}, {2, 0x00, 0xd1, 5}, {2, 0x00, 0xd2, 5}, {2, 0x00, 0x01, 6}, {2, 0x00, 0x11, 6}, {2, 0x00, 0x12, 6},
};

void give_bounds(const ug_feature_record& feature, const sweep_base& sweep, UG_FEAT_SWEEP_EXTRUDED& block) {
    // The block must come in with a bound kind of zero, since several paths through here leave it
    // unset.
    int first = byte_of(sweep.bound_code, 0), second = byte_of(sweep.bound_code, 1);
    // True for a list of any length but zero, not just for two bounds.
    bool has_pair = !sweep.bounds.empty();
    block.bound_mode = count_bounds(feature, sweep.bounds);
    // Two empty references are told apart from a missing pair, for which the count is 0 as well.
    if (sweep.bounds.size() == 2 && !sweep.bounds[0] && !sweep.bounds[1]) block.bound_mode = 4;
    // Without a code the mode found so far stands and the kind stays zero, even for one face.
    if (first == 0 && second == 0) return;
    // When the second byte is zero, the first can replace the counted mode: 0x80 with bounds gives
    // 4, and 0x20 or 0x30 without them gives 3. No rule has these modes, so they get no kind.
    if (second == 0 && has_pair && first == 0x80) block.bound_mode = 4;
    else if (second == 0 && !has_pair && (first == 0x20 || first == 0x30)) block.bound_mode = 3;
    // This is the default for one face, which a rule may replace, so it has to stand before the
    // loop. With one face and the code 0x4200 the kind is first 1 and then 2.
    if (block.bound_mode == 1) block.bound_kind = 1;
    for (const bound_rule& rule : bound_rules)
        if (rule.mode == block.bound_mode && rule.first == first && rule.second == second) block.bound_kind = rule.kind;
}

// --- blocks

UG_FEAT_SWEEP_EXTRUDED extruded_block(const ug_feature_record& feature, const stored_extruded& stored) {
    // Zeroed because give_bounds relies on it for the kind.
    UG_FEAT_SWEEP_EXTRUDED block{};
    block.source = source_or_sheet(feature, stored.sweep.section);
    block.section = section_of(feature, stored.sweep.section.objects);
    block.guide = section_of(feature, stored.sweep.guide.objects);
    block.start = name_of(feature, stored.start);
    block.end = name_of(feature, stored.end);
    block.taper_angle = name_of(feature, stored.taper_angle);
    block.first_offset = name_of(feature, stored.offsets[0]);
    block.second_offset = name_of(feature, stored.offsets[1]);
    block.is_plain = byte_of(stored.sweep.options, 0) == 0;
    block.bounds = list_objects<ug_face>(feature, stored.sweep.bounds);
    block.operation = operation_of(feature);
    // Both have to hold: a taper above zero and 0x80 in byte 2 of the options.
    block.tapers_from_edge = value_of(feature, stored.taper_angle).number > 0 && byte_of(stored.sweep.options, 2) == 0x80;
    give_axis(feature, stored.axis, stored.origin, stored.direction, block.origin, block.direction);
    give_bounds(feature, stored.sweep, block);
    return block;
}

UG_FEAT_SWEEP_REVOLVED revolved_block(const ug_feature_record& feature, const stored_revolved& record) {
    const revolved_sweep& stored = record.revolved;
    // Copied because the separate section reference is added to it. If that one resolves to
    // nothing or to an object already listed, section_of drops it.
    std::vector<ref> section = stored.sweep.section.objects;
    section.push_back(stored.section);
    UG_FEAT_SWEEP_REVOLVED block{};
    block.source = source_or_sheet(feature, stored.sweep.section);
    block.section = section_of(feature, section);
    block.guide = section_of(feature, stored.sweep.guide.objects);
    block.start_angle = name_of(feature, stored.start_angle);
    block.end_angle = name_of(feature, stored.end_angle);
    block.first_offset = name_of(feature, stored.offsets[0]);
    block.second_offset = name_of(feature, stored.offsets[1]);
    block.is_plain = byte_of(stored.sweep.options, 0) == 0;
    block.bounds = list_objects<ug_face>(feature, stored.sweep.bounds);
    // Here the count alone is the mode; the bound code is not looked at, unlike in give_bounds.
    block.bound_mode = count_bounds(feature, stored.sweep.bounds);
    block.operation = operation_of(feature);
    std::ranges::copy(stored.third_vector, block.third_vector);
    give_axis(feature, stored.axis, stored.origin, stored.direction, block.axis_point, block.axis_direction);
    return block;
}

UG_FEAT_SWEEP_SWEPT swept_block(const ug_feature_record& feature, const stored_swept& stored) {
    UG_FEAT_SWEEP_SWEPT block{};
    block.source = source_of(feature, stored.sweep.section);
    block.guide = section_of(feature, stored.sweep.guide.objects);
    block.section = section_of(feature, stored.sweep.section.objects);
    block.first_offset = name_of(feature, stored.offsets[0]);
    block.second_offset = name_of(feature, stored.offsets[1]);
    // The mask leaves out the bit of value 8: options of 0x08 still count as plain, 0x09 do not.
    // Higher bytes have no say.
    block.is_plain = (stored.sweep.options & 0xf7) == 0;
    block.operation = operation_of(feature);
    std::ranges::copy(stored.vector, block.vector);
    return block;
}

UG_FEAT_SWEEP_CABLE cable_block(const ug_feature_record& feature, const stored_cable& stored) {
    // A cable takes its source from the guide, and the section of its record is not handed out.
    return {.source = source_of(feature, stored.sweep.guide),
            .guide = section_of(feature, stored.sweep.guide.objects),
            .outer_diameter = name_of(feature, stored.outer_diameter),
            .inner_diameter = name_of(feature, stored.inner_diameter),
            .flag = byte_of(stored.sweep.options, 0) == 10 && byte_of(stored.sweep.options, 2) == 13,
            .operation = operation_of(feature)};
}

// In V17 the axis is there only when there is one.
struct revolved_parameters final
    : stored_parameters<"$revolved'revolved'", stored_revolved, UG_FEAT_SWEEP_REVOLVED, revolved_block> {
    void read(record& in) override {
        stored_parameters::read(in);
        if (feature->part->saved_by().number != 17) return;
        // The position is kept after the common part has been read. If the reference that follows
        // is empty, the record goes back to it, so that whatever stands there can still be read as
        // something else.
        const std::size_t start = in.position();
        stored.revolved.axis = in.read_reference();
        if (!stored.revolved.axis) in.seek(start);
    }
};

// The taper angle of an extrusion stands before the start in newer records and behind the offsets
// in older ones, and both places fill the same field. The plain revolved class needs
// revolved_parameters for its extra step in reading, while the other one shares only its block
// function.
constexpr parameter_class rows[] = {
    {"SWEEP_extruded_parms",
     make_parameters<
         "$sweep'sweep' 3d'origin' 3d'direction' 3d 28+:r'taper angle' r'start' r'end' 2r'offsets' -27:r'taper angle' -17:@18+:r'axis' 18+:r'axis'",
         extruded_block>},
    {"SWEEP_revolved_parms", []() -> std::unique_ptr<feature_parameters> { return std::make_unique<revolved_parameters>(); }},
    {"SWEEP_revolved_parms_mbf",
     make_parameters<"$revolved'revolved' 28+:(6d $boolean 30+:(2$labels $smart_volume 2i) b)", revolved_block>},
    {"SWEEP_swept_parms", make_parameters<"$sweep'sweep' 3d'vector' 2r'offsets'", swept_block>},
    {"SWEEP_cable_parms", make_parameters<"$sweep'sweep' r'outer diameter' r'inner diameter'", cable_block>},
};

using met_objects = std::unordered_set<const ug_entity*>;

// The curve behind an edge can itself be given by an edge. Null when that was met before.
ug_entity* picked_object(const ug_feature_record& feature, ref picked, met_objects& met) {
    // A reference counts within the entity that holds it, so `by` has to move along with `picked`
    // at each step.
    const ug_entity* by = &feature;
    while (const auto* edge = by->link<ug_edge_reference>(picked)) {
        // Entering each edge in `met` ends the loop when edges lead back to one another. The set
        // is shared by a whole section, so a second pick that leads through the same edge also
        // gives null.
        if (edge->sources.empty() || !met.insert(edge).second) return nullptr;
        picked = edge->sources.back().curve;
        by = edge;
    }
    // The last reference is resolved only where the store has a reference entity for it; otherwise
    // the result is null, which section_of drops.
    return by->store->get_reference_entity(picked) ? by->target<ug_entity>(picked) : nullptr;
}

// The rules by which a user picked curves, edges or faces.
template <class Append> void visit_members(const ug_entity& picked, Append append) {
    // Members are resolved against the collector or section that lists them, not the feature. They
    // are passed on as they are: a member that is itself a collector is not opened, and edges are
    // not followed back.
    if (const auto* collector = dynamic_cast<const ug_collector*>(&picked))
        for (const auto& rule : collector->rules)
            for (ref member : rule.members) append(collector->target<ug_entity>(member));
    if (const auto* section = dynamic_cast<const ug_sc_section*>(&picked))
        for (const auto& loop : section->loops)
            for (const auto& member : loop.members) append(section->target<ug_entity>(member.object));
}

}  // namespace

const std::span<const parameter_class> sweep_parameters = rows;

UG_ITERATOR* section_of(const ug_feature_record& feature, const std::vector<ref>& picked) {
    std::vector<ug_entity*> found;
    // With null entered from the start, appending a null object fails like a duplicate, and no
    // separate test is needed.
    met_objects met = {nullptr};
    auto append = [&](ug_entity* object) {
        // The order of first appearance is kept. Directions are marked as met but left out of the
        // list.
        if (met.insert(object).second && !dynamic_cast<ug_direction*>(object)) found.push_back(object);
    };
    for (ref one : picked) {
        ug_entity* object = picked_object(feature, one, met);
        bool is_rule = dynamic_cast<ug_collector*>(object) || dynamic_cast<ug_sc_section*>(object);
        // A rule is opened once and is not listed itself. Picking a curve A and then a collector
        // of A and B gives A, B.
        if (!is_rule) append(object);
        else if (met.insert(object).second) visit_members(*object, append);
    }
    return keep_list(*feature.part, found);
}

UG_FEAT_SECTION_SOURCE source_of(const ug_feature_record& feature, ref picked) {
    // This test comes first, so a face reference for which the store has a reference entity counts
    // as lying in another part, not as a face.
    if (feature.store->get_reference_entity(picked)) return UG_FEAT_SECTION_IN_OTHER_PART;
    return feature.link<ug_face_reference>(picked) ? UG_FEAT_SECTION_FACE : UG_FEAT_SECTION_OTHER;
}

}  // namespace voran
