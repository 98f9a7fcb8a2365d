/*
 * Collects what the header of a drawn object links, and finds from it the geometry that the object
 * concerns. While a part is read, the `take_` methods sort linked records into texts, arrows,
 * lines, arcs and ties; links are followed only when something is asked. `concerned` and
 * `find_concerned` call each other through `touched`, from one drawn object to the next, and share
 * one list of those already asked so that the walk ends.
 */
#include "annotation/drawn_object.h"

#include "annotation/annotation_blocks.h"
#include "annotation/attached_objects.h"
#include "annotation/components.h"
#include "geometry/geometry.h"
#include "part/part.h"
#include "part/part_properties.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {
namespace {

// Since NX 8 the first two numbers stand at the end, or the last one in front.
template <std::size_t n> void restore_order(const record& in, std::array<std::int32_t, n>& codes) {
    // Moves the first two to the end: {1, 2, 3, 4, 5} becomes {3, 4, 5, 1, 2}, and {1, 2, 3}
    // becomes {3, 1, 2}. Everything that picks a code by its place relies on this one order.
    if (in.version >= 29) std::rotate(codes.begin(), codes.begin() + 2, codes.end());
}

template <class Read> void read_beginning(record& in, int early_nx4, Read read) {
    const int version = in.version;
    // The version is changed for the common beginning only. It is put back afterwards because the
    // fields of the class itself follow and depend on the real one.
    if (version == 22 || version == 23) in.version = early_nx4;
    read();
    in.version = version;
}

}  // namespace

bool may_ask(const ug_entity& object, asked_objects& asked) {
    constexpr std::size_t most = 200;
    // A yes also enters the object, so asking twice about the same one gives no the second time.
    // After 200 objects the answer is no for all others, and what lies behind them is left out.
    if (asked.size() == most || std::ranges::find(asked, &object) != asked.end()) return false;
    asked.push_back(&object);
    return true;
}

void ug_drawn_object::read_shown(record& in, int early_nx4) {
    read_beginning(in, early_nx4, [&] { in.read<"$shown'shown'", annotation_blocks>(common.shown); });
}
void ug_drawn_object::read_common(record& in, int early_nx4) {
    read_beginning(in, early_nx4, [&] { in.read<"$annotation'common'", annotation_blocks>(common); });
}

void ug_drawn_object::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_entity_details::take_references(in, code, links);
    if (code == linked_matrix) matrix = links[0];
    // These links name views too, so they must not reach `take_view`, which would take them for
    // views in which the object stands.
    if (code == excluded_views) return;
    for (ref to : links) take_view(to);
}

void ug_drawn_object::take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& values) {
    constexpr std::uint32_t pens_of_annotation = 0x000949C0, pens_of_dimension = 0x00124A00;
    if (code != pens_of_annotation && code != pens_of_dimension) return;
    // Three numbers make a pen, and an incomplete rest is dropped: 18 values give six pens, 8 give
    // two.
    for (std::size_t i = 0; i + 3 <= values.size(); i += 3) pens.push_back({values[i], values[i + 1], values[i + 2]});
}

void ug_drawn_object::take_record(record& in, std::string_view kind) {
    if (kind == "TXTBL") {
        // Entered before it is read, so the texts keep the order of their records. Others rely on
        // that: a note that is shown in place of a line is represented by `texts[0]`.
        drawn_text& text = texts.emplace_back();
        in.linked<"TXTBL">(text.values, text.component, text.codes);
        restore_order(in, text.codes);
    } else if (kind == "ARWBLK") {
        drawn_arrow& arrow = arrows.emplace_back();
        in.linked<"ARWBLK">(arrow.values, arrow.codes);
        restore_order(in, arrow.codes);
    } else if (kind == "LINEBK") {
        drawn_line& line = lines.emplace_back();
        in.linked<"LINEBK">(line.component, line.code);
    } else if (kind == "ARCBK") {
        drawn_arc& arc = arcs.emplace_back();
        in.linked<"ARCBK">(arc.circle, arc.component);
    } else if (kind == "ANASOC") {
        drawn_tie& tie = ties.emplace_back();
        in.linked<"ANASOC">(tie.object, tie.codes);
    } else if (kind == "PBFMDP") {
        std::int32_t mode = 0;
        in.linked<"PBFMDP">(text_factor, mode);
        // The first mode other than 0 stays, while `text_factor` is that of the last such record.
        if (leader_mode == 0) leader_mode = mode;
    } else {
        ug_entity_details::take_record(in, kind);
    }
}

void ug_drawn_object::take_option(record& in, const optional_member& member, stored_values&& value) {
    // Colour first, then whether it is filled. With any other count of numbers the option goes to
    // the base class, and the background stays unset.
    if (member.member == "m_backgroundFillData" && value.integers.size() == 2)
        background = {value.integers[0], value.integers[1] != 0};
    else ug_entity_details::take_option(in, member, std::move(value));
}

VORAN_ERROR ug_drawn_object::give_suppression(std::uint8_t& is_suppressed) const {
    constexpr int first_version = 34;
    is_suppressed = 0;
    if (part->version() < first_version) return VORAN_VERSION_NOT_APPLICABLE;
    const auto* status = link<ug_suppression_status>(common.shown.suppression);
    // No status means not suppressed, which is a valid answer; only older parts get the error.
    is_suppressed = status && status->is_suppressed;
    return VORAN_OK;
}

VORAN_ERROR ug_drawn_object::give_background(std::uint8_t& is_filled, UG_COLOR*& color) const {
    constexpr int first_version = 36;
    is_filled = 0;
    color = nullptr;
    if (part->version() < first_version) return VORAN_VERSION_NOT_APPLICABLE;
    is_filled = background.is_filled;
    // The colour starts at -1, so an object without a background gives null here and still
    // `VORAN_OK`.
    if (background.colour >= 0) color = part->colour(static_cast<std::size_t>(background.colour));
    return VORAN_OK;
}

bool ug_drawn_object::IsColorOverridden() {
    return when_active(part->properties() && part->properties()->has_other_colour(type, colour));
}

// Up to NX 5 it names them itself, later by its association.
std::vector<attached_object> ug_drawn_object::touched(asked_objects& asked) const {
    std::vector<attached_object> found;
    for (const drawn_tie& tie : ties)
        if (attached_object object = visible_source(follow(*this, tie.object)); object.object) found.push_back(object);
    const auto* association = link<ug_annot_association>(common.shown.association);
    // An association counts against the same list as drawn objects. One that leads back here adds
    // nothing the second time, but the ties above are followed regardless.
    if (association && may_ask(*association, asked)) std::ranges::copy(tied_by(*association), std::back_inserter(found));
    return found;
}

std::vector<attached_object> ug_drawn_object::concerned(asked_objects& asked) const {
    // If A holds B and B holds A, the second question to A ends here with an empty result, and A
    // keeps what it found otherwise.
    return may_ask(*this, asked) ? find_concerned(asked) : std::vector<attached_object>();
}

std::vector<attached_object> ug_drawn_object::find_concerned(asked_objects& asked) const {
    geometry_list found;
    for (const attached_object& object : touched(asked)) {
        const auto* drawn = dynamic_cast<const ug_drawn_object*>(object.object);
        // Geometry is taken as it is, while a drawn object is replaced by what it concerns in
        // turn. One that leads to no geometry leaves no trace, and `geometry_list` drops what is
        // reached by two ways.
        if (!drawn) found.add(object);
        else
            for (const attached_object& further : drawn->concerned(asked)) found.add(further);
    }
    return found.objects;
}

UG_TEXT_RECORD ug_drawn_object::describe(const drawn_text& text) const {
    const auto& [x, y, angle, height, box_width, box_height, size, aspect, space, line_space] = text.values;
    const plane_axes plane = axes();
    UG_TEXT_RECORD record{};
    record.font = text.codes[1], record.color = text.codes[2], record.integer = text.codes[4], record.width_code = text.codes[0];
    // A text stores only x and y; its height in the plane is that of the origin.
    record.x = x, record.y = y, record.z = plane.to_plane(common.origin)[2];
    // Without a matrix there is no way into the model, and `model_point` stays zero.
    if (plane.is_given) std::ranges::copy(plane.to_model({x, y, record.z}), record.model_point);
    record.height = height, record.angle = angle, record.box_width = box_width, record.box_height = box_height;
    record.letter_size = size, record.aspect_ratio = aspect, record.space_factor = space, record.line_space_factor = line_space;
    record.factor = text_factor;
    // Points into the string of the component, so the record must not outlive that. It stays null
    // for texts from a table, which have no class.
    if (const auto* component = link<ug_ann_text>(text.component)) record.class_name = component->class_name.c_str();
    return record;
}

}  // namespace voran
