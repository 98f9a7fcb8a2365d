#pragma once

#include "annotation/annotation.h"
#include "annotation/components.h"
#include "annotation/leader_shape.h"

#include <deque>

namespace voran {

// Sets of segments, with their points.
class line_list {
public:
    void add(std::uint8_t style, std::int32_t kind, std::vector<vec3> points);  // two for each segment
    std::vector<UG_LINE_RECORD> records;

private:
    std::deque<std::vector<vec3>> points_;
};

// The lines, arrows and leaders of an annotation as hosts get them. They come from one of three places: up to NX 5, and for datums also
// later, an annotation is drawn of lines of its own. Else it names leaders, which datums, frames and user symbols draw themselves, and
// others hand out as they are.
class annotation_drawing {
public:
    explicit annotation_drawing(const ug_annotation& annotation);
    annotation_drawing(const annotation_drawing&) = delete;

    enum leader_source { own_lines, drawn_leaders, linked_leaders } source = own_lines;
    std::vector<const leader_shape*> shapes;  // of the leaders that it names
    line_list lines;                          // in the plane of the annotation
    line_list model_lines;                    // those of its own, in the model
    std::vector<UG_ARROW_RECORD> arrows;
    association_list associations;
    std::vector<UG_LEADER_GEOMETRY_RECORD> leaders;
    std::vector<UG_LEADER_BLOCK> blocks;
    std::optional<UG_LEADER_LINES> leader_lines;

private:
    struct stub {
        vec3 start, end;  // in the plane
    };

    // in own_lines.cpp
    void add_own_lines(const std::vector<stroke>& own);
    void add_own_arrows();
    void add_own_associations();
    void add_own_leaders(std::vector<stroke> own);
    void add_single_leader(const stroke& line);
    UG_LEADER_GEOMETRY_RECORD new_leader();
    void set_line(UG_LEADER_GEOMETRY_RECORD& leader, const std::vector<vec3>& points);
    void add_datum(const vec3& annotation_point, vec3 foot);
    std::int32_t side() const;  // on which side of the text the leaders begin

    // in named_leaders.cpp
    void draw_leaders();
    void add_drawn_arrows(const leader_shape& shape);
    void link_leaders();
    void add_linked_arrow(const leader_shape& shape, UG_ARROW_RECORD arrow);
    void add_linked_lines(double offset, const vec3& along);
    stub place_stub(const leader_shape& shape, const vec3& start, double offset, const vec3& direction) const;
    const plane_axes& axes_of(const leader_shape& shape) const;
    std::vector<vec3> path_of(const leader_shape& shape, const vec3& from) const;

    double text_angle() const;

    const ug_annotation& annotation_;
    const plane_axes axes_;
    const double height_;  // of the plane
    std::deque<std::vector<vec3>> vertices_;
    std::deque<UG_LEADER_DATUM_BLOCK> datums_;
    std::deque<UG_LEADER_EXTENSION_LINE> extensions_;
};

}  // namespace voran
