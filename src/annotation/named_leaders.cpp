// Annotations whose leaders are objects of their own, since NX 5.

#include "annotation/annotation_drawing.h"
#include "annotation/drawing_style.h"
#include "annotation/symbols.h"

#include <algorithm>
#include <cmath>

namespace voran {
namespace {

// Filled arrowheads are open ones with a mark in arrow records.
struct arrow_form {
    std::int32_t type, filled;
};
// Types 16 to 22 are the filled ones: 19 becomes type 4 with the mark. Others pass through without
// it.
arrow_form form_of(std::int32_t arrowhead) {
    constexpr std::int32_t open[] = {14, 15, 13, 4, 2, 11, 7};  // from 16 on
    return arrowhead >= 16 && arrowhead <= 22 ? arrow_form{open[arrowhead - 16], 1} : arrow_form{arrowhead, 0};
}

}  // namespace

// The stub keeps its distance from the text, and turns with it.
annotation_drawing::stub annotation_drawing::place_stub(const leader_shape& shape, const vec3& start, double offset,
                                                        const vec3& direction) const {
    // The sign points from the stub back to the text: 1 for a stub that leads left, -1 for right.
    // On side 3 it is 0, so the stub shrinks to its starting point.
    const double sign = -stub_direction(shape.geometry.stub_side);
    vec3 text = axes_of(shape).to_plane(start), from = text, to;
    // The start was laid out for level text, so the offset is first undone along x and then
    // applied along the direction. On side 1, start x 8 and offset 2 put the text at 10. Level
    // text gives 8 again, and a stub of 5 ends at 3; at a quarter turn the stub starts at x 10, 2
    // lower in y.
    text[0] += sign * offset;
    for (std::size_t i = 0; i < 2; i++) from[i] = text[i] - sign * offset * direction[i];
    to = from;
    for (std::size_t i = 0; i < 2; i++) to[i] -= sign * shape.geometry.stub_distance * direction[i];
    return {from, to};
}

// Annotations and leaders may each have a plane; that of the leader goes first.
const plane_axes& annotation_drawing::axes_of(const leader_shape& shape) const {
    return shape.axes().is_given ? shape.axes() : axes_;
}

// From the stub over the corners to the object: two points for each segment.
std::vector<vec3> annotation_drawing::path_of(const leader_shape& shape, const vec3& from) const {
    // Charged before the list grows, with two points for each vertex.
    annotation_.charge(2 * shape.block.vertex_count * sizeof(vec3));
    std::vector<vec3> points = {from};
    // An inner vertex ends one segment and starts the next, so it goes in twice. Two vertices give
    // six points, which make three segments.
    for (std::uint32_t i = 0; i < shape.block.vertex_count; i++)
        points.insert(points.end(), 2, axes_of(shape).to_plane(get_point(shape.block.vertices + 3 * i)));
    points.push_back(axes_of(shape).to_plane(get_point(shape.geometry.point_1)));
    return points;
}

// Needs at least one shape. The first one decides the kind and the offset for all of them.
void annotation_drawing::draw_leaders() {
    constexpr std::uint8_t style = 4;
    const std::int32_t kind = shapes[0]->geometry.type;
    const bool is_extension = kind == UG_LEADER_EXTENSION;
    const double offset = annotation_.is_user_symbol() ? shapes[0]->stub_offset : annotation_.stub_offset();
    const double angle = is_extension ? 0 : text_angle();
    const vec3 along = {std::cos(angle), std::sin(angle), 0};
    for (const leader_shape* shape : shapes) {
        const plane_axes& axes = axes_of(*shape);
        // A copy, because the shape is shared and only this drawing moves point 2. The pointers in
        // the copy still lead into the shape.
        UG_LEADER_GEOMETRY_RECORD leader = shape->geometry;
        if (const auto* line = leader.extension_line)
            lines.add(style, extension_line, {axes.to_plane(get_point(line->start)), axes.to_plane(get_point(line->end))});
        // Later datum leaders start from the point already placed for the first, so that they
        // share one stub.
        if (kind == UG_LEADER_DATUM_ON_PLAIN && !leaders.empty()) std::ranges::copy(leaders[0].point_2, leader.point_2);
        auto [from, to] = place_stub(*shape, get_point(leader.point_2), offset, along);
        set_point(leader.point_2, axes.to_model(from));
        // An extension is a single line from the object to the text, without stub or arrowheads.
        if (is_extension) {
            lines.add(style, extension_line, {axes.to_plane(get_point(leader.point_1)), from});
        } else {
            lines.add(style, stub_line, {from, to});
            lines.add(style, leader_line, path_of(*shape, to));
            add_drawn_arrows(*shape);
        }
        if (leader.attachment) associations.add(*leader.attachment);
        leaders.push_back(leader);
    }
}

void annotation_drawing::add_drawn_arrows(const leader_shape& shape) {
    const UG_LEADER_GEOMETRY_RECORD& leader = shape.geometry;
    UG_ARROW_RECORD arrow{};
    // Each call stores a copy of the arrow as it is then, so the changes made for the datum below
    // don't reach the first one.
    auto add_at = [&](const double(&point)[3]) {
        set_point(&arrow.x, axes_of(shape).to_plane(get_point(point)));
        arrows.push_back(arrow);
    };
    if (shape.block.arrows) {
        // Only colour and direction come from the arrow record. The sizes are taken from
        // `geometry`, where the length runs along the leader.
        arrow.color = shape.block.arrows->color;
        arrow.direction = shape.block.arrows->direction;
    }
    arrow.type = form_of(leader.terminator).type;
    arrow.filled = form_of(leader.terminator).filled;
    if (arrow.type == UG_ARROWHEAD_DOT || arrow.type == UG_ARROWHEAD_BOX) arrow.dot_size = leader.terminator_size;
    arrow.length = leader.arrow_length;
    arrow.angle = leader.arrow_angle;
    // The spread across the open side: 30 degrees and length 3.175 give about 1.70.
    arrow.width = std::tan(arrow.angle * 0.5) * arrow.length * 2;
    arrow.font = leader.arrow_font;
    arrow.line_width = leader.arrow_width;
    add_at(leader.point_1);
    if (!leader.datum) return;

    constexpr double sixty_degrees = 1.0471975511966;
    vec3 foot = axes_of(shape).to_plane(get_point(leader.datum->datum_point));
    // The line stops one arrow length above the datum point in the plane, which leaves room for
    // the datum's arrowhead.
    foot[1] += leader.arrow_length;
    lines.add(4, leader_line, {axes_of(shape).to_plane(get_point(leader.datum->annotation_point)), foot});
    // Type, dot size and angle are set anew; the other fields carry over from the arrow above.
    arrow.type = UG_ARROWHEAD_DATUM;
    arrow.dot_size = 0;
    arrow.angle = sixty_degrees;
    add_at(leader.datum->datum_point);
}

// Fills the same lists as draw_leaders, but takes the arrows from the records of the shapes and
// looks at the type of each leader by itself.
void annotation_drawing::link_leaders() {
    const double offset = annotation_.stub_offset(), angle = text_angle();
    const vec3 along = {std::cos(angle), std::sin(angle), 0};
    // Not a unit vector: the full offset counts in x and in y. On side 1, an offset of 2 leaves x
    // as it was and lowers y by 2.
    const vec3 without_text = {1, 1, 0};  // as hosts have always got it
    association_list attachments;
    for (const leader_shape* shape : shapes) {
        UG_LEADER_GEOMETRY_RECORD leader = shape->geometry;
        // Extensions match neither branch and keep their point 2.
        if (leader.type == UG_LEADER_DATUM_ON_PLAIN && !leaders.empty()) {
            std::ranges::copy(leaders[0].point_2, leader.point_2);
        } else if (leader.type == UG_LEADER_PLAIN || leader.type == UG_LEADER_MARKED_STUB || leader.type == UG_LEADER_MARKED) {
            vec3 from =
                place_stub(*shape, get_point(leader.point_2), offset, annotation_.texts.empty() ? without_text : along).start;
            // Puts the start at the height of the annotation, measured in the plane.
            if (axes_.is_given) from[2] = height_;
            set_point(leader.point_2, axes_of(*shape).to_model(from));
        }
        leaders.push_back(leader);
        if (leader.attachment) attachments.add(*leader.attachment);
        for (std::int32_t i = 0; i < shape->block.arrow_count; i++) add_linked_arrow(*shape, shape->block.arrows[i]);
    }
    // If no leader is attached to anything, the associations found before stay.
    if (attachments.count() != 0) associations = std::move(attachments);
    add_linked_lines(offset, along);
}

// Leaders hold the length and the width of an arrowhead the other way round.
void annotation_drawing::add_linked_arrow(const leader_shape& shape, UG_ARROW_RECORD arrow) {
    // The arrow was passed by value, so the swap leaves the shape as it is.
    std::swap(arrow.length, arrow.width);
    // Here the plane of the annotation goes first, unlike in axes_of.
    set_point(&arrow.x, (axes_.is_given ? axes_ : shape.axes()).to_plane(get_point(&arrow.x)));
    arrows.push_back(arrow);
}

// First the stubs, one when all leaders share it, then the leaders.
void annotation_drawing::add_linked_lines(double offset, const vec3& along) {
    auto style = [](const leader_shape* shape) { return shape->leader().width; };
    const leader_shape* first = shapes[0];
    // A lone extension has no stub. Its two points were set by take_extension: the followed place
    // and the anchor.
    if (shapes.size() == 1 && first->leader().subtype == 3) {
        const plane_axes& axes = axes_of(*first);
        lines.add(style(first), extension_line,
                  {axes.to_plane(get_point(first->block.stub_start)), axes.to_plane(get_point(first->block.attachment_point))});
        return;
    }
    // Whether the first two stubs start at exactly the same point decides for all leaders.
    bool share_stub = shapes.size() > 1 && std::ranges::equal(first->block.stub_start, shapes[1]->block.stub_start);
    std::vector<vec3> ends;
    for (const leader_shape* shape : shapes) {
        auto [from, to] = place_stub(*shape, get_point(shape->block.stub_start), offset, along);
        // With a shared stub, the leaders all go on from the end of the first.
        ends.push_back(share_stub && !ends.empty() ? ends[0] : to);
        if (!share_stub || shape == first) lines.add(style(shape), stub_line, {from, to});
    }
    // A loop of its own, so that the stubs come before the leader lines in the list.
    for (std::size_t i = 0; i < shapes.size(); i++) lines.add(style(shapes[i]), leader_line, path_of(*shapes[i], ends[i]));
}

}  // namespace voran
