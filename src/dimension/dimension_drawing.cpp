/*
 * Builds the record that a host gets for a dimension. The constructor first gathers texts, lines,
 * arrows, arcs and associations in containers of the drawing, and then fills the record with
 * counts and pointers into them. The containers must therefore not change afterwards, and the
 * record is good only as long as the drawing lives. The height of the plane is settled before the
 * gathering, because texts, lines, arrows and arcs take it as their third coordinate.
 */
#include "dimension/dimension_drawing.h"

#include "annotation/components.h"
#include "annotation/drawing_style.h"
#include "annotation/support_objects.h"
#include "dimension/dimension.h"

#include <algorithm>
#include <cmath>

namespace voran {
namespace {

std::int32_t size_of(const auto& list) { return static_cast<std::int32_t>(list.size()); }
// An empty vector may give a pointer that is not null, so null is chosen here to go with a count
// of 0.
template <class T> T* data_of(std::vector<T>& list) { return list.empty() ? nullptr : list.data(); }

// The parts of a dimension, from left to right.
constexpr std::string_view reading_order[] = {
    "ANN_TEXT_app_text_above", "ANN_TEXT_reference_text1",  "ANN_TEXT_app_text_before", "ANN_TEXT_chamfer_sym",
    "ANN_TEXT_dia_rad_text",   "ANN_TEXT_dim_or_main_text", "ANN_TEXT_chamfer_x_sym",   "ANN_TEXT_chamfer_scnd_size",
    "ANN_TEXT_tolerance_text", "ANN_TEXT_reference_text2",  "ANN_TEXT_app_text_after",  "ANN_TEXT_dim_dual_text",
    "ANN_TEXT_app_text_below",
};

}  // namespace

// --- texts

void text_list::add(const ug_drawn_object& owner, const drawn_text& text) {
    std::vector<std::string> lines;
    for (const text_line& line : lines_of(owner, text)) {
        owner.charge(sizeof(UG_TEXT_LINE) + sizeof(std::string) + line.text.size());
        lines.push_back(line.text);
    }
    // The call to describe is virtual, so a dimension maps the kind of the text here before the
    // record is kept.
    add(owner.describe(text), lines);
}

void text_list::add(UG_TEXT_RECORD text, const std::vector<std::string>& lines) {
    // Records hold bare pointers, so the strings are copied into texts_. Short strings can keep
    // their characters inside the object, so texts_ must not move its elements when it grows.
    std::vector<UG_TEXT_LINE>& kept = lines_.emplace_back();
    for (const std::string& line : lines)
        kept.push_back({static_cast<std::int32_t>(line.size()), texts_.emplace_back(line).data()});
    // Count and pointer are taken after the last line, since growing may move the array.
    text.line_count = size_of(kept);
    text.lines = data_of(kept);
    records.push_back(text);
}

void text_list::sort() {
    // The key is the place in reading_order: the main text at 5 comes before the tolerance at 8.
    // Texts with an unlisted class or none get the end of the list and go last, and equal keys
    // keep their stored order.
    std::ranges::stable_sort(records, {}, [](const UG_TEXT_RECORD& text) {
        return std::ranges::find(reading_order, text.class_name ? text.class_name : std::string_view());
    });
}

// --- the whole dimension

UG_DIMENSION_GEOMETRY geometry_of(line_list& lines, association_list& associations) {
    UG_DIMENSION_GEOMETRY geometry{};
    geometry.line_count = size_of(lines.records), geometry.lines = data_of(lines.records);
    geometry.association_count = associations.count(), geometry.associations = associations.data();
    geometry.code = geometry.reserved_3 = geometry.reserved_4 = geometry.reserved_6 = -1;
    return geometry;
}

dimension_drawing::dimension_drawing(const ug_dimension& dimension, bool has_height)
    : dimension_(dimension), has_height_(has_height) {
    const plane_axes axes = dimension.axes();
    const vec3 in_plane = axes.to_plane(dimension.common.origin);
    // Without given axes there is no plane to measure from, so the height is left as it was.
    if (has_height && axes.is_given) height_ = in_plane[2];
    for (const drawn_text& text : dimension.texts) texts.add(dimension, text);
    for (UG_TEXT_RECORD& text : texts.records) text.z = height_;
    texts.sort();
    add_lines();
    add_arrows();
    add_arcs();
    add_associations();
    take_pens();

    // The lists are complete only now; made earlier, the geometry would hold stale counts and
    // pointers.
    geometry_ = geometry_of(lines_, associations_);
    if (dimension.settings) geometry_.code = dimension.settings->codes[23];
    bool has_geometry = !lines_.records.empty() || associations_.count() > 0;
    if (!arcs_.empty() && !dynamic_cast<const ug_annot_dimension*>(&dimension))  // sizes of tolerance features name it twice
        arcs_[0].association_count = associations_.count(), arcs_[0].associations = associations_.data();
    record.matrix = dimension.link<ug_matrix>(dimension.matrix);
    // The origin is in the axes of the plane only for the form with height; otherwise it is passed
    // on as stored.
    std::ranges::copy(has_height && axes.is_given ? in_plane : dimension.common.origin, record.origin);
    record.text_count = size_of(texts.records);
    record.texts = data_of(texts.records);
    // The bool becomes 1 or 0, so there is at most one geometry, which holds the lines and
    // associations together.
    record.geometry_count = has_geometry;
    record.geometry = has_geometry ? &geometry_ : nullptr;
    record.arrow_count = size_of(arrows_);
    record.arrows = data_of(arrows_);
    record.arc_count = size_of(arcs_);
    record.arcs = data_of(arcs_);
    record.layer = dimension.layer;
    record.font = dimension.font;
}

void dimension_drawing::add_lines() {
    for (stroke& line : strokes_of(dimension_, height_)) lines_.add(line.style, line.kind, std::move(line.points));
    constexpr std::int32_t second_extension = 12;
    for (const std::vector<double>& values : dimension_.second_extensions) {
        if (!has_height_ || values.empty()) continue;
        std::vector<vec3> points;
        // Only full triples make points: seven numbers give two points, and the seventh is
        // dropped.
        for (std::size_t i = 0; i + 2 < values.size(); i += 3) points.push_back({values[i], values[i + 1], values[i + 2]});
        lines_.add(0, second_extension, std::move(points));
    }
}

// Of two arrows, a dimension may show one or none.
void dimension_drawing::add_arrows() {
    enum shown_arrows { only_first = 2, only_second = 3, none = 4 };
    // Without settings the zeros give pointed arrows no length or width, and code 0 hides none of
    // them.
    const dimension_settings settings = dimension_.settings.value_or(dimension_settings());
    for (const drawn_arrow& stored : dimension_.arrows) {
        UG_ARROW_RECORD arrow{};
        arrow.type = stored.kind(), arrow.filled = stored.is_filled();
        arrow.x = stored.values[0], arrow.y = stored.values[1], arrow.z = height_;
        arrow.direction = stored.values[2], arrow.angle = stored.values[4];
        arrow.font = arrow.line_width = -1;
        if (arrow.type == UG_ARROWHEAD_DOT || arrow.type == UG_ARROWHEAD_BOX) {
            arrow.length = arrow.width = arrow.dot_size = stored.values[5];
        } else {
            arrow.length = settings.values[0];
            // Half the width is the length times the tangent of half the angle, in radians: length
            // 3 and angle 0.5236 give about 1.61.
            arrow.width = 2 * arrow.length * std::tan(arrow.angle / 2);
        }
        arrows_.push_back(arrow);
    }
    // The code chooses between exactly two arrows; with another number they all stay, whatever it
    // says.
    if (arrows_.size() != 2) return;
    if (settings.codes[26] == only_first) arrows_.pop_back();
    if (settings.codes[26] == only_second) arrows_.erase(arrows_.begin());
    if (settings.codes[26] == none) arrows_.clear();
}

void dimension_drawing::add_arcs() {
    for (const drawn_arc& stored : dimension_.arcs) {
        UG_CIRCLE_RECORD arc{};
        // Style 255 and kind -1 remain when the arc links to no component.
        arc.style = 255, arc.kind = -1, arc.radius = stored.circle[2];
        std::ranges::copy(vec3{stored.circle[0], stored.circle[1], height_}, arc.center);
        if (const auto* component = dimension_.link<ug_ann_arc>(stored.component)) {
            arc.style = host_style(component->pen.font, component->pen.width);
            arc.kind = component->subtype;
            arc.value_1 = component->start_angle();
            arc.value_2 = component->end_angle();
        }
        arcs_.push_back(arc);
    }
}

void dimension_drawing::add_associations() {
    for (const drawn_tie& tie : dimension_.ties) {
        const attached_object meant = visible_source(follow(dimension_, tie.object));
        attached_object object = first_geometry(meant);
        // When no geometry is found, the object itself is taken if it can be displayed. Failing
        // that, the tie still gives an association of type -1 with null pointers, so the count
        // matches the ties.
        if (!object.object && meant.object && meant.object->is_displayable()) object = meant;
        const auto& codes = tie.codes;
        if (object.object) associations_.add(object, {codes[3], codes[0], codes[1]});
        else associations_.add(UG_ASSOCIATION_RECORD{-1, {codes[3], codes[0], codes[1]}, nullptr, nullptr});
    }
    // What follows is only for dimensions without ties. It looks at arcs_, so add_arcs has to run
    // first.
    if (!dimension_.ties.empty()) return;
    if (!dimension_.lines.empty()) {
        asked_objects asked;
        const std::vector<attached_object> ends = dimension_.touched(asked);
        dimension_.charge(ends.size() * sizeof(UG_ASSOCIATION_RECORD));
        for (const attached_object& tied : ends)
            if (attached_object end = first_geometry(tied); end.object) associations_.add(end, {0, 0, 0});
    } else if (!arcs_.empty()) {
        for (const attached_object& object : by_tag(geometry_of(dimension_))) associations_.add(object);
    }
}

void dimension_drawing::take_pens() {
    constexpr std::int32_t placements = 3, in_newer_parts = 256;
    record.placement = -1;
    if (dimension_.settings) {
        // The bit 256 is masked out before the range is tested: 258 gives 2, while 4 is out of
        // range and gives 0. Without settings -1 stays.
        std::int32_t stored = dimension_.settings->codes[22] & ~in_newer_parts;
        record.placement = stored >= 1 && stored <= placements ? stored : 0;
    }
    // No more than six pens are taken; with fewer, the remaining places of the record are left
    // alone.
    for (std::size_t i = 0; i < std::min<std::size_t>(dimension_.pens.size(), 6); i++) {
        record.colors[i] = dimension_.pens[i].colour;
        record.fonts[i] = dimension_.pens[i].font;
        record.widths[i] = pen_of_dimension(dimension_.pens[i].width);
    }
}

}  // namespace voran
