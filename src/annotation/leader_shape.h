#pragma once

#include "annotation/attached_objects.h"
#include "annotation/leaders.h"
#include "annotation/plane_axes.h"

namespace voran {

// A leader as hosts see it, with all that the two records point at.
class leader_shape {
public:
    explicit leader_shape(const ug_leader& leader);
    leader_shape(const leader_shape&) = delete;

    UG_LEADER_BLOCK block{};
    UG_LEADER_GEOMETRY_RECORD geometry{};
    double stub_offset = 0;  // from the anchor to the stub
    const ug_leader& leader() const { return leader_; }
    const plane_axes& axes() const { return axes_; }
    const attached_object& attached() const { return attached_; }

private:
    void take_extension();
    void take_path(const ug_leader_path_owner& owner);
    void take_end(const leader_path& path);
    void take_stub(const leader_path& path);
    void place_stub();
    void extend_line();
    void add_datum();
    void take_style();
    void attach(ref to);

    const ug_leader& leader_;
    const plane_axes axes_;
    const ug_ann_point* anchor_;
    UG_ARROW_RECORD arrow_{};
    attached_object attached_;
    association_list attachment_;
    UG_LEADER_DATUM_BLOCK datum_{};
    UG_LEADER_EXTENSION_LINE extension_line_{};
};

// Where a stub leads along the text: -1 to the left, 1 to the right. At side 3 a leader leaves the box straight.
constexpr int stub_direction(std::int32_t side) { return side == 3 ? 0 : side == 1 || side == 4 ? -1 : 1; }

// What a leader looks like, made once and kept by the part.
const leader_shape& shape_of(const ug_leader& leader);

}  // namespace voran
