#pragma once

#include "object/entity.h"

#include <unordered_set>

// What annotations, leaders and dimensions hold on to. Hosts never see these records themselves.
namespace voran {

struct ug_leader;

// The objects of a class that some references name, each once.
template <class T> std::vector<T*> linked(const ug_entity& owner, const std::vector<ref>& all) {
    std::vector<T*> found;
    std::unordered_set<std::int32_t> known;
    for (ref one : all)
        if (T* object = owner.link<T>(one); object && known.insert(one.index).second) found.push_back(object);
    return found;
}

struct ug_association_record : ug_entity {
    bool include_in_type_index() const override { return false; }
};

// An anchor: where something stands, in the space of the model or on a sheet.
struct ug_ann_point : ug_association_record {
    vec3 position{};
    ref point;  // that the anchor follows

    void read(record& in) override { in.read<"2h 2r 3d'position' r'point'">(position, point); }
};
// What follows a view has its place on the sheet, too.
struct ug_view_mapped_point final : ug_ann_point {
    void read(record& in) override {
        ug_ann_point::read(in);
        in.read<"3d r">();
    }
};

// Since NX 12
struct ug_suppression_status final : ug_association_record {
    std::uint8_t is_suppressed = 0;
    void read(record& in) override { in.read<"x b'suppressed'">(is_suppressed); }
};

// Names a hidden point or curve, which was made from the face or the edge that is meant; or a drafting point, whose own association
// leads on. Some also store the place along a curve.
struct ug_ann_point_assoc : ug_association_record {
    struct {
        ref view, object;
    } tied;
    void read(record& in) override;
    // Where the view shows a point of the object: a view on a sheet draws the model on paper.
    vec3 shown(const vec3& point) const;
};
struct ug_parameter_assoc final : ug_ann_point_assoc {
    void read(record& in) override {
        ug_ann_point_assoc::read(in);
        in.read<"d">();
    }
};
// Names an anchor.
struct ug_ann_point_pos final : ug_association_record {
    ref object;
    void read(record& in) override;
};
struct ug_ann_pos_assoc final : ug_association_record {
    ref view;
    vec3 position{};
    void read(record& in) override;
};

struct ug_leader_ref final : ug_association_record {
    ref leader, annotation;
    void read(record& in) override { in.read<"r'leader' r'annotation'">(leader, annotation); }
};
struct ug_leader_associativity final : ug_association_record {
    ref reference;  // a ug_leader_ref
    void read(record& in) override;
};

// All that an annotation or a dimension holds on to: leaders, points, lines, arcs and curves.
struct ug_annot_association final : ug_association_record {
    std::vector<ref> items;
    void read(record& in) override { in.read<"[r]'items'">(items); }
    const std::vector<ug_leader*>& leaders() const;  // each once
};

// The leaders behind some ug_leader_ref, each once.
std::vector<ug_leader*> leaders_behind(const ug_entity& owner, const std::vector<ref>& references);

}  // namespace voran
