/*
 * Works out how a leader looks from its stored path, references and pen, and fills two host
 * records, `block` and `geometry`. The steps run in a fixed order: extension, path with its end
 * and stub, extension line, datum, and style last, because that step copies values from `block` to
 * `geometry`. Points are kept in model space and go through the axes of the leader only to be
 * moved along the text. The records point into the shape itself and into vertices kept by the
 * part, so shape_of makes a shape once and it is not copied.
 */
#include "annotation/leader_shape.h"

#include "annotation/drawing_style.h"
#include "geometry/curves.h"
#include "geometry/points.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace voran {
namespace {

// Lengths that hold where a leader has none
constexpr double default_arrow_length = 3.175, default_arrow_angle = 30, default_dot_size = 1.016;

// How leaders end, by the class of the end.
struct leader_end {
    std::string_view class_name;
    std::int32_t kind;                 // of the block
    std::int32_t arrowhead, in_block;  // the UG_ARROWHEAD of the leader, and that of its arrow record
};
constexpr leader_end ends[] = {
    {"LEADER_non_terminated", 0, UG_ARROWHEAD_NONE, UG_ARROWHEAD_NONE},
    {"Leader::DatumArrow", 1, UG_ARROWHEAD_DATUM, UG_ARROWHEAD_DATUM},
    {"LEADER_arrowhead", 2, UG_ARROWHEAD_CLOSED, UG_ARROWHEAD_OPEN},
    {"LEADER_dot", 3, UG_ARROWHEAD_DOT, UG_ARROWHEAD_DOT},
    {"LEADER_origin", 4, UG_ARROWHEAD_ORIGIN, UG_ARROWHEAD_ORIGIN},
    {"LEADER_cross", 5, UG_ARROWHEAD_CROSS, UG_ARROWHEAD_CROSS},
    {"Leader::IntegralArrowhead", 6, UG_ARROWHEAD_INTEGRAL, UG_ARROWHEAD_INTEGRAL},
    {"Leader::BoxArrowhead", 7, UG_ARROWHEAD_BOX, UG_ARROWHEAD_BOX},
};
enum end_kind { open_end = 0, datum_arrow = 1, arrowhead = 2, dot_end = 3, box_end = 7 };

// Three flags since NX 5, and a form that replaces them: 1 and 2 are double and half arrowheads.
std::int32_t arrowhead_of(const leader_path& path) {
    // A special form wins over the flags: 1 gives 14 and 2 gives 15.
    if (path.special_head == 1 || path.special_head == 2) return 13 + path.special_head;
    const auto& [first, second, third] = path.head;
    // The third flag picks the group and the first goes before the second: {0, 1, 1} gives 10, {0,
    // 1, 0} gives 8, and no flag at all gives 1.
    return third ? (first ? 11 : second ? 10 : 9) : (first ? 2 : second ? 8 : 1);
}

// Where a corner or an end lies, by what its leader names.
std::optional<vec3> place_of(const ug_entity& owner, ref to) {
    // A reference may name a point directly, a stored position, or an object that leads on to a
    // point. The kinds are tried in turn. Only the last, a tie to a model point, has its position
    // mapped by the tie.
    if (const auto* point = owner.link<ug_ann_point>(to)) return point->position;
    if (const auto* place = owner.link<ug_ann_pos_assoc>(to)) return place->position;
    if (const auto* named = owner.link<ug_ann_point_pos>(to))
        if (const auto* point = named->link<ug_ann_point>(named->object)) return point->position;
    if (const auto* tie = owner.link<ug_ann_point_assoc>(to))
        if (const auto* point = tie->link<ug_point>(tie->tied.object)) return tie->shown(point->position);
    return {};
}

// Thousands of leaders may share a path.
std::vector<vec3>& vertices_of(const ug_leader_path_owner& owner) {
    return owner.part->known_about<std::vector<vec3>>(owner, [&] {
        std::vector<vec3> vertices;
        // The last corner is where the leader ends, not a bend, so at most one place fewer than
        // there are corners is kept: three corners give two vertices. Corners without a known
        // place are passed over.
        for (const leader_path::corner& corner : owner.path.corners)
            if (auto place = place_of(owner, corner.point); place && vertices.size() + 1 < owner.path.corners.size())
                vertices.push_back(*place);
        return vertices;
    });
}

double distance(const vec3& a, const vec3& b) { return std::hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]); }
vec3 between(const vec3& from, const vec3& to, double share) {
    return {std::lerp(from[0], to[0], share), std::lerp(from[1], to[1], share), std::lerp(from[2], to[2], share)};
}

}  // namespace

// The part owns the shape and hands out the same one on later calls, so the reference outlives the
// call.
const leader_shape& shape_of(const ug_leader& leader) {
    return leader.shape.get(*leader.part, [&] { return leader.part->keep(std::make_unique<leader_shape>(leader)); });
}

leader_shape::leader_shape(const ug_leader& leader)
    : leader_(leader), axes_(leader.link<ug_matrix>(leader.plane)), anchor_(leader.link<ug_ann_point>(leader.anchor)) {
    block.kind = geometry.type = leader.kind;
    // In `block`, -1 means that no stub and no end has been read. `geometry` starts from 1
    // instead, and keeps it where the later steps find nothing better.
    block.stub_side = block.terminator_kind = -1;
    geometry.stub_side = geometry.terminator = 1;
    block.plane = geometry.plane = leader.link<ug_matrix>(leader.plane);
    if (leader.follows_object) take_extension();
    // A path in a component goes before one in the leader itself.
    const auto* component = leader.link<ug_leader_plain_component>(leader.component);
    if (component) take_path(*component);
    else if (!leader.path.corners.empty()) take_path(leader);
    // The two records can differ here: a leader whose path is in a component stays plain in
    // `block`, and is a marked stub in `geometry` if its stub has the flag.
    if (block.kind == UG_LEADER_PLAIN && block.stub_flag) geometry.type = UG_LEADER_MARKED_STUB;
    else geometry.type = block.kind;
    extend_line();
    if (leader.kind == UG_LEADER_DATUM_ON_PLAIN) add_datum();
    take_style();
}

// An extension goes from its anchor to the point or the line that it follows.
void leader_shape::take_extension() {
    // Point 1 is the end that touches the object. For the extension kind that is the followed
    // place, for the others the anchor.
    bool ends_at_anchor = leader_.kind != UG_LEADER_EXTENSION;
    if (anchor_) {
        set_point(block.attachment_point, anchor_->position);
        set_point(ends_at_anchor ? geometry.point_1 : geometry.point_2, anchor_->position);
    }
    const auto* tie = leader_.link<ug_ann_point_assoc>(leader_.extended);
    if (!tie) return;
    const auto* point = tie->link<ug_point>(tie->tied.object);
    const auto* line = tie->link<ug_line>(tie->tied.object);
    if (!point && !line) return;
    // A line stands for its start here; extend_line looks at both of its ends.
    const vec3 followed = tie->shown(point ? point->position : line->start);
    set_point(block.stub_start, followed);
    set_point(ends_at_anchor ? geometry.point_2 : geometry.point_1, followed);
    if (point) attach(leader_.extended);
}

void leader_shape::take_path(const ug_leader_path_owner& owner) {
    const leader_path& path = owner.path;
    std::vector<vec3>& vertices = vertices_of(owner);
    block.vertex_count = geometry.vertex_count = static_cast<std::uint32_t>(vertices.size());
    // Hosts read the vertices as a flat run of doubles, three for each. The memory is that of the
    // list kept with the owner of the path, so that list must not change while shapes use it.
    block.vertices = geometry.vertices = vertices.empty() ? nullptr : vertices[0].data();
    if (!path.corners.empty()) {
        ref end = path.corners.back().attached_to;
        if (auto place = place_of(owner, end)) {
            set_point(block.attachment_point, *place);
            set_point(geometry.point_1, *place);
        }
        attach(end);
    }
    // The end copies the attachment point set above, and place_stub needs the side, length and
    // offset from take_stub as well as the arrow record from take_end.
    take_end(path);
    take_stub(path);
    place_stub();
}

void leader_shape::take_end(const leader_path& path) {
    // Only the tail of the class name is compared, so a name with something in front still
    // matches.
    const auto* end = std::ranges::find_if(ends, [&](const leader_end& e) { return path.end().ends_with(e.class_name); });
    bool is_known = end != std::end(ends);
    block.terminator_kind = is_known ? end->kind : -1;
    block.filled = path.is_filled != 0;
    // A dot or a box stores its size where an arrowhead stores its length. A dot of length 2 gets
    // terminator size 2, and the default 3.175 as arrow length.
    bool is_dot = block.terminator_kind == dot_end || block.terminator_kind == box_end;
    bool has_angle = block.terminator_kind == arrowhead || block.terminator_kind == datum_arrow;
    bool has_length = is_known && !is_dot && block.terminator_kind != open_end;
    bool has_default_size = block.terminator_kind == arrowhead || block.terminator_kind == open_end;
    block.terminator_size = is_dot ? path.length : has_default_size ? default_dot_size : 0;
    block.arrow_length = has_length ? path.length : default_arrow_length;
    block.arrow_angle = has_angle ? path.angle : default_arrow_angle;

    bool has_forms = block.terminator_kind == arrowhead && leader_.part->version() >= 25;
    // An unknown end leaves the terminator at the 1 set by the constructor.
    if (is_known) geometry.terminator = has_forms ? arrowhead_of(path) : end->arrowhead;
    // Arrowheads from before version 25 have no form flags, and then the two records name them
    // differently: closed in `geometry`, open in the arrow record.
    arrow_.type = has_forms ? geometry.terminator : is_known ? end->in_block : -1;
    if (block.filled) geometry.terminator = filled_arrowhead(geometry.terminator, UG_ARROWHEAD_FILLED);

    constexpr double stored_pi = 3.1415926535;  // as releases have always had it here
    arrow_.filled = block.filled;
    // `block` keeps the angle in degrees, the arrow record has it in radians.
    arrow_.angle = block.arrow_angle * stored_pi / 180;
    std::ranges::copy(block.attachment_point, &arrow_.x);
    arrow_.width = arrow_.length = is_dot ? block.terminator_size : block.arrow_length;
    if (is_dot) arrow_.dot_size = block.terminator_size;
    // For arrowheads, the length of this record is the spread across the open side, and the width
    // is the length along the leader. With 30 degrees and 3.175 the spread is 2 * 3.175 * tan(15
    // degrees), about 1.70.
    if (block.terminator_kind == arrowhead) arrow_.length = std::tan(arrow_.angle / 2) * 2 * block.arrow_length;
    if (block.terminator_kind == open_end) arrow_.length = default_arrow_length;
    block.arrow_count = 1;
    block.arrows = &arrow_;
}

void leader_shape::take_stub(const leader_path& path) {
    // Side 2 holds even for a path without a stub, which tells it apart from the -1 of a leader
    // without a path.
    block.stub_side = 2;
    const bool is_own_path = &path == &leader_.path;
    if (!path.stub) block.kind = UG_LEADER_WITHOUT_STUB;
    else if (is_own_path && path.stub->all_around == 1 && block.kind == UG_LEADER_PLAIN) block.kind = UG_LEADER_MARKED_STUB;
    // Comes after the stub checks because the mark overrides what they chose.
    if (path.is_marked) block.kind = UG_LEADER_MARKED;
    if (!path.stub) return;
    block.stub_side = path.stub->side;
    block.stub_flag = path.stub->all_around != 0;
    block.stub_distance = geometry.stub_distance = path.stub->length;
    block.stub_value = path.stub->circle_diameter;
    stub_offset = path.stub->offset;
}

// The stub begins beside the anchor, and goes on along the text.
void leader_shape::place_stub() {
    // Without a plane there is no direction along the text, so neither the stub nor the arrow
    // direction is set.
    if (!axes_.is_given) return;
    vec3 end = get_point(block.stub_end);
    if (anchor_) {
        vec3 start = axes_.to_plane(anchor_->position);
        const int direction = stub_direction(block.stub_side);
        // On side 1, an anchor at x 10 with offset 2 and stub length 5 gives a stub from 8 to 3.
        // Side 4 also runs to the left, but adds the offset as stored: from 12 to 7. On side 3 the
        // direction is 0, and both ends stay at 10.
        start[0] += block.stub_side == 4 ? stub_offset : direction * stub_offset;
        end = start;
        end[0] += direction * block.stub_distance;
        set_point(block.stub_start, axes_.to_model(start));
        set_point(block.stub_end, axes_.to_model(end));
        // Datum leaders from version 32 on get this point from add_datum instead.
        if (leader_.kind != UG_LEADER_DATUM_ON_PLAIN || leader_.part->version() < 32)
            set_point(geometry.point_2, get_point(block.stub_start));
    }
    // The last segment runs from the last vertex, or from the end of the stub if there are no
    // vertices, to the object.
    vec3 last = block.vertex_count == 0 ? end : axes_.to_plane(get_point(block.vertices + 3 * (block.vertex_count - 1))),
         touched = axes_.to_plane(get_point(block.attachment_point));
    // Both differences are taken without sign, so the angle lies between 0 and a quarter turn
    // whichever way the leader points.
    arrow_.direction = std::atan2(std::abs(last[1] - touched[1]), std::abs(last[0] - touched[0]));
}

// Where a leader touches the line of an edge beyond its end, the edge is drawn on up to it.
void leader_shape::extend_line() {
    const auto* tie = leader_.link<ug_ann_point_assoc>(leader_.extended);
    const auto* line = tie ? tie->link<ug_line>(tie->tied.object) : nullptr;
    if (!line) return;
    vec3 end = get_point(geometry.point_1);
    const vec3 first = tie->shown(line->start), last = tie->shown(line->end);
    double to_start = distance(end, first), to_end = distance(end, last), length = distance(first, last);
    // A touching point no farther from either end than the edge is long needs no extension.
    if (to_start <= length && to_end <= length) return;
    // The extension starts at the nearer end. For an edge from 0 to 10 touched at 13, that is 10,
    // with a reach of 3.
    const vec3& from = to_end > to_start ? first : last;
    double reach = std::min(to_start, to_end);
    // The shares below divide by the reach.
    if (reach == 0) return;
    const auto* data = leader_.link<ug_leader_extension_data>(leader_.extension_data);
    // Gap and overshoot are lengths, turned into shares of the reach. In the example a gap of 1
    // starts the line at 11, and an overshoot of 2 ends it at 15. Without stored data it runs
    // exactly from the edge to the touching point.
    set_point(extension_line_.start, between(from, end, data ? data->gap / reach : 0));
    set_point(extension_line_.end, between(from, end, data ? 1 + data->overshoot / reach : 1));
    geometry.extension_line = &extension_line_;
}

void leader_shape::add_datum() {
    const auto* component = leader_.link<ug_leader_plain_component>(leader_.datum_component);
    if (!component) return;
    const leader_path& path = component->path;
    std::optional<vec3> place;
    if (!path.corners.empty()) {
        place = place_of(*component, path.corners.back().attached_to);
        // Counts only if the path of the leader itself attached nothing, since that was read
        // first.
        attach(path.corners.back().attached_to);
    }
    if (anchor_) set_point(datum_.annotation_point, anchor_->position);
    set_point(datum_.datum_point, place.value_or(vec3{}));
    datum_.terminator = path.is_filled ? UG_ARROWHEAD_FILLED_DATUM : UG_ARROWHEAD_DATUM;
    geometry.datum = &datum_;
    // Set before take_style, which fills in the arrow length only where it is still 0. A leader
    // that ends in a dot thus gets the length of the datum's arrowhead.
    if (geometry.terminator == UG_ARROWHEAD_DOT || geometry.terminator == UG_ARROWHEAD_FILLED_DOT)
        geometry.arrow_length = path.length;
    if (!axes_.is_given) return;
    vec3 foot = axes_.to_plane(get_point(datum_.datum_point));
    // The leader starts half a stub length beside the datum point: with length 4, 2 to the right
    // on side 1 and 2 to the left on the other sides.
    foot[0] += (block.stub_side == 1 ? 0.5 : -0.5) * geometry.stub_distance;
    set_point(geometry.point_2, axes_.to_model(foot));
}

void leader_shape::take_style() {
    const ug_part& part = *leader_.part;
    std::int32_t width = host_width(leader_.line_width, 0);
    block.color = leader_.colour;
    block.font = geometry.line_font = host_font(leader_.line_font, 0);
    block.font_code = leader_.line_font;
    block.width = geometry.line_width = width;
    // From version 30 on, widths of 3 and more are their own code, 0 becomes 1, and 1 and 2 become
    // 0.
    block.width_code = part.version() < 30 ? leader_.line_width : width >= 3 ? width : width == 0;
    block.arrow_color = leader_.pen.colour;
    block.arrow_font_code = leader_.pen.font;
    block.arrow_width_code = leader_.pen.width;
    host_colour(part, leader_.colour, geometry.line_color);
    if (leader_.follows_object) {
        std::ranges::copy(geometry.line_color, geometry.color);
        geometry.font = geometry.line_font;
        geometry.width = geometry.line_width;
    }
    // At -1 no path was read, and the side stays at 1.
    if (block.stub_side != -1) geometry.stub_side = block.stub_side;
    geometry.stub_value = block.stub_value;
    geometry.arrow_angle = block.arrow_angle * std::numbers::pi / 180;
    if (geometry.arrow_length == 0) geometry.arrow_length = block.arrow_length;
    geometry.terminator_size = block.terminator_size;
    // No path means no arrow record, so there is no pen to pass on.
    if (block.arrow_count == 0) return;
    arrow_.font = geometry.arrow_font = host_font(leader_.pen.font, -1);
    arrow_.line_width = geometry.arrow_width = host_width(leader_.pen.width, -1);
    arrow_.color = static_cast<std::uint16_t>(leader_.pen.colour);
    host_colour(part, leader_.pen.colour, geometry.arrow_color);
}

// Only the first object counts.
void leader_shape::attach(ref to) {
    // Needs a tie to an object whose visible source is a different object; otherwise nothing is
    // attached. `geometry` points into the list held by this shape, and that pointer being set is
    // what turns later calls away.
    const auto* tie = leader_.link<ug_ann_point_assoc>(to);
    if (!tie || geometry.attachment) return;
    attached_object found = follow(*tie, tie->tied.object);
    if (!found.object) return;
    attached_object source = visible_source(found);
    if (source.object == found.object) return;
    attached_ = source;
    attachment_.add(source);
    geometry.attachment_count = 1;
    geometry.attachment = attachment_.data();
}

}  // namespace voran
