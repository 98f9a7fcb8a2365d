// Annotations that are drawn of lines and arrows of their own: those up to NX 5, datums and centerlines.

#include "annotation/annotation_drawing.h"
#include "annotation/drawing_style.h"

#include <algorithm>
#include <cmath>

namespace voran {
namespace {

constexpr std::int32_t with_leaders[] = {UG_ANNOTATION_LABEL,       UG_ANNOTATION_ID_SYMBOL,        UG_ANNOTATION_GDT_SYMBOL,
                                         UG_ANNOTATION_WELD_SYMBOL, UG_ANNOTATION_PMI_LABEL,        UG_ANNOTATION_PMI_WELD_SYMBOL,
                                         UG_ANNOTATION_PMI_DATUM,   UG_ANNOTATION_PMI_DATUM_TARGET, UG_ANNOTATION_PMI_FRAME};

bool is_dot(std::int32_t arrowhead) { return arrowhead == UG_ARROWHEAD_DOT || arrowhead == UG_ARROWHEAD_FILLED_DOT; }
bool is_box(std::int32_t arrowhead) { return arrowhead == UG_ARROWHEAD_BOX || arrowhead == UG_ARROWHEAD_FILLED_BOX; }

}  // namespace

// Both lists get the strokes in the same order, first in the coordinates of the plane, then in
// those of the model.
void annotation_drawing::add_own_lines(const std::vector<stroke>& own) {
    for (const stroke& line : own) {
        lines.add(line.style, line.kind, line.points);
        std::vector<vec3> points = line.points;
        for (vec3& point : points) point = axes_.to_model(point);
        model_lines.add(line.style, line.kind, std::move(points));
    }
}

// Arrows stay in the coordinates of the plane, with height_ as z. They must be there before
// add_own_leaders runs, since new_leader takes the line ends from arrows[0].
void annotation_drawing::add_own_arrows() {
    const drawn_pen pen = annotation_.pens.size() > 2 ? annotation_.pens[2] : drawn_pen();
    const leader_settings settings = annotation_.settings.value_or(leader_settings());
    // A framed annotation has the angle at 3 and the dot size at 4, any other at 4 and 5.
    std::size_t angle = annotation_.is_framed() ? 3 : 4;  // the size of a dot is next
    for (const drawn_arrow& own : annotation_.arrows) {
        UG_ARROW_RECORD& arrow = arrows.emplace_back();
        arrow.type = own.kind();
        arrow.filled = own.is_filled();
        arrow.x = own.values[0], arrow.y = own.values[1], arrow.z = height_;
        arrow.direction = own.values[2];
        arrow.angle = own.values[4];
        arrow.length = settings.values[0];
        if (is_dot(arrow.type) || is_box(arrow.type)) arrow.dot_size = settings.values[angle + 1];
        // A pointed head is as wide as the base of an isosceles triangle: twice the length times
        // the tangent of half the angle, in radians. Length 3 and angle 0.5236 (30 degrees) give 6
        // * 0.268, about 1.61. For a dot, dot_size must be set by now.
        arrow.width = is_dot(arrow.type)   ? arrow.dot_size
                      : is_box(arrow.type) ? 0
                                           : std::tan(settings.values[angle] * 0.5) * (settings.values[0] * 2);
        arrow.font = host_font(pen.font, -1);
        arrow.line_width = host_pen_width(pen.width, -1);
        arrow.color = static_cast<std::uint16_t>(pen.colour);
    }
}

// A tie is dropped if neither its source nor the first geometry found from there is displayable.
// The list must be complete before add_own_leaders runs, because each leader takes its count and
// address.
void annotation_drawing::add_own_associations() {
    for (const drawn_tie& tie : annotation_.ties) {
        attached_object found = visible_source(follow(annotation_, tie.object));
        if (found.object && !found.object->is_displayable()) found = first_geometry(found);
        if (found.object && found.object->is_displayable()) associations.add(found, {tie.codes[3], tie.codes[0], tie.codes[1]});
    }
    // The parent stands in only if no tie gave an association, so this has to follow the loop.
    auto* parent = annotation_.link<ug_annotation>(annotation_.hold.parent);
    if (parent && annotation_.part->version() < 29 && associations.count() == 0) associations.add({parent}, {0, 0, 0});
}

// Everything that the leaders of an annotation share.
UG_LEADER_GEOMETRY_RECORD annotation_drawing::new_leader() {
    UG_LEADER_GEOMETRY_RECORD leader{};
    leader.type = -1;
    leader.terminator = 1;
    leader.stub_side = side();
    leader.plane = annotation_.link<ug_matrix>(annotation_.matrix);
    // Each arc overwrites the value, so the last one counts; without arcs it stays 0.
    for (const drawn_arc& arc : annotation_.arcs) leader.stub_value = 2 * arc.circle[2];

    const ug_part& part = *annotation_.part;
    auto take_pen = [&](std::size_t i, double(&colour)[3], std::int32_t& font, std::int32_t& width) {
        if (i >= annotation_.pens.size()) return;
        const drawn_pen& pen = annotation_.pens[i];
        host_colour(part, pen.colour, colour);
        font = host_font(pen.font, 0);
        width = host_pen_width(pen.width, 0);
    };
    take_pen(0, leader.color, leader.font, leader.width);
    take_pen(1, leader.line_color, leader.line_font, leader.line_width);
    take_pen(2, leader.arrow_color, leader.arrow_font, leader.arrow_width);
    if (!arrows.empty()) {
        const UG_ARROW_RECORD& arrow = arrows[0];
        leader.arrow_angle = arrow.angle;
        if (is_dot(arrow.type) || is_box(arrow.type)) leader.terminator_size = arrow.dot_size;
        else leader.arrow_length = arrow.length;
        leader.terminator = arrow.type;
        if (arrow.filled) leader.terminator = arrow.type == 1 ? UG_ARROWHEAD_FILLED : filled_arrowhead(arrow.type, arrow.type);
    }
    // The leader does not own the attachments but points into associations, so nothing may be
    // added there afterwards.
    leader.attachment_count = static_cast<std::uint32_t>(associations.count());
    leader.attachment = associations.data();
    return leader;
}

// A line goes from the object to the text, segment by segment; what lies between its ends is handed out the other way round.
void annotation_drawing::set_line(UG_LEADER_GEOMETRY_RECORD& leader, const std::vector<vec3>& points) {
    set_point(leader.point_1, axes_.to_model(points[0]));
    std::vector<vec3> between;
    // The points come in pairs, one pair for each segment, so those at 2, 4 and so on are the
    // bends. Of three segments with points 0 to 5, points 2 and 4 are taken and handed out as 4,
    // 2. One segment gives no vertices.
    for (std::size_t i = 2; i + 1 < points.size(); i += 2) between.push_back(axes_.to_model(points[i]));
    if (between.empty()) return;
    std::ranges::reverse(between);
    vertices_.push_back(std::move(between));
    leader.vertex_count = static_cast<std::uint32_t>(vertices_.back().size());
    leader.vertices = vertices_.back()[0].data();
}

void annotation_drawing::add_own_leaders(std::vector<stroke> own) {
    if (std::ranges::count(with_leaders, annotation_.subtype) == 0) return;
    // Shorter strokes have to go first, since the code below reads points[0] and points[1] without
    // asking.
    std::erase_if(own, [](const stroke& line) { return line.points.size() < 2; });
    if (own.size() == 1 && own[0].kind != stub_line) return add_single_leader(own[0]);

    const int mode = annotation_.leader_mode;
    // This points into own, which must not change from here on. Of several stubs the last one
    // counts.
    const stroke* stub = nullptr;
    for (const stroke& line : own)
        if (line.kind == stub_line) stub = &line;
    // In this mode the first leader line belongs to the datum: the loop passes over it, and
    // add_datum gets its first point at the end.
    bool needs_datum = mode == UG_LEADER_DATUM_ON_PLAIN && !own.empty() && own[0].kind == leader_line;
    for (const stroke& line : own) {
        if (line.kind != leader_line || (needs_datum && &line == &own[0])) continue;
        UG_LEADER_GEOMETRY_RECORD leader = new_leader();
        bool is_known = mode == UG_LEADER_MARKED_STUB || mode == UG_LEADER_EXTENSION || mode == UG_LEADER_DATUM_ON_EXTENSION ||
                        mode == UG_LEADER_DATUM_ON_PLAIN;
        leader.type = is_known ? mode : UG_LEADER_PLAIN;
        set_line(leader, line.points);
        set_point(leader.point_2, axes_.to_model(stub ? stub->points[0] : line.points.back()));
        // Only with a datum on an extension does a stub whose ends coincide count as none. Without
        // a stub the distance stays 0.
        bool has_length = stub && (mode != UG_LEADER_DATUM_ON_EXTENSION || stub->points[0] != stub->points[1]);
        if (has_length && annotation_.settings) leader.stub_distance = annotation_.settings->values[1];
        // Here the first arrow tells where the leader begins, so its place replaces the point_1
        // that set_line took from the line.
        if (mode == UG_LEADER_DATUM_ON_EXTENSION && !arrows.empty())
            set_point(leader.point_1, axes_.to_model({arrows[0].x, arrows[0].y, height_}));
        leaders.push_back(leader);
    }
    if (leaders.empty()) return;
    auto extended = std::ranges::find(own, extension_line, &stroke::kind);
    if (extended != own.end()) {
        UG_LEADER_EXTENSION_LINE& line = extensions_.emplace_back();
        set_point(line.start, axes_.to_model(extended->points[0]));
        set_point(line.end, axes_.to_model(extended->points[1]));
        leaders[0].extension_line = &line;
    }
    if (needs_datum) add_datum(own[0].points[0], stub ? stub->points[0] : own[0].points.back());
}

// The triangle of a datum stands beside the stub.
void annotation_drawing::add_datum(const vec3& annotation_point, vec3 foot) {
    UG_LEADER_GEOMETRY_RECORD& leader = leaders[0];
    UG_LEADER_DATUM_BLOCK& datum = datums_.emplace_back();
    // The foot moves by half the stub distance along the x axis of the plane, so this comes before
    // to_model. With distance 6 and a foot at x = 10, side 1 gives 7 and side 2 gives 13.
    if (leader.stub_side == 1 || leader.stub_side == 2) foot[0] += (leader.stub_side == 1 ? -0.5 : 0.5) * leader.stub_distance;
    set_point(datum.annotation_point, axes_.to_model(annotation_point));
    set_point(datum.datum_point, axes_.to_model(foot));
    datum.terminator = UG_ARROWHEAD_FILLED_DATUM;
    // The triangle is filled unless a datum arrow says otherwise; the last such arrow decides.
    for (const UG_ARROW_RECORD& arrow : arrows)
        if (arrow.type == UG_ARROWHEAD_DATUM) datum.terminator = arrow.filled ? UG_ARROWHEAD_FILLED_DATUM : UG_ARROWHEAD_DATUM;
    leader.datum = &datum;
}

// An annotation of one line has no stub.
void annotation_drawing::add_single_leader(const stroke& line) {
    if (line.kind != leader_line && line.kind != extension_line) return;
    bool is_extension = line.kind == extension_line;
    UG_LEADER_GEOMETRY_RECORD leader = new_leader();
    leader.type = is_extension ? UG_LEADER_EXTENSION : UG_LEADER_WITHOUT_STUB;
    // This replaces what new_leader set: the side comes from code 4 whatever the subtype, and the
    // terminator no longer depends on the arrows.
    leader.stub_side = annotation_.settings ? annotation_.settings->codes[4] : -1;
    leader.terminator = 1;
    // The bool serves as an index. A leader line gives points[0] as point_1 and points[1] as
    // point_2, an extension line the other way round.
    set_point(leader.point_1, axes_.to_model(line.points[is_extension]));
    set_point(leader.point_2, axes_.to_model(line.points[!is_extension]));
    leaders.push_back(leader);
}

// Symbols and datums keep it elsewhere than labels do.
std::int32_t annotation_drawing::side() const {
    constexpr std::int32_t symbols[] = {UG_ANNOTATION_ID_SYMBOL, UG_ANNOTATION_GDT_SYMBOL, UG_ANNOTATION_PMI_DATUM,
                                        UG_ANNOTATION_PMI_DATUM_TARGET, UG_ANNOTATION_PMI_FRAME};
    bool is_symbol = std::ranges::count(symbols, annotation_.subtype) != 0;
    // Without settings a symbol gets side 1, yet add_datum does not shift its foot, because the
    // stub distance is then 0 as well.
    if (!annotation_.settings) return is_symbol ? 1 : -1;
    return annotation_.settings->codes[is_symbol ? 3 : 4];
}

}  // namespace voran
