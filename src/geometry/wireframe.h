#pragma once

#include "geometry/geometry.h"

namespace voran {

struct ug_sketch;

// The solver's side of a sketch. Its curves and points name it.
struct ug_constraint_system final : ug_entity_details {
    ref sketch;

    void read(record& in) override { in.read<"H S 2d 3d 30+:d 2i 6b 30+:b 33+:b">(); }
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
};

// What a point or a curve was made from.
struct definition {
    ref source;  // a reference entity when it is in another part
};

// A point or a curve. It may belong to a sketch, and be linked to annotations and to the views that show it.
struct ug_wireframe : ug_geometry {
    definition made_from;
    ref constraint_system;
    std::vector<ref> views_and_annotations;
    ref view;  // in which it stands, when that is not the space of the model
    bool has_curve_mode = false;

    // What stands on a drawing is not part of the model.
    bool is_displayable() const override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;

    std::vector<ug_entity*> linked_annotations() const override;

    std::uint16_t GetViewDisplayFlag() override;
    VORAN_ERROR GetViews(UG_ITERATOR*& list) override;
    bool IsSketchCurve() override;
    VORAN_ERROR GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) override;
    std::uint8_t GetCurveModeFlag() override;
    std::uint8_t GetSketchMemberFlag() override;

private:
    std::vector<ug_entity_details*> linked(int type) const;
    const ug_sketch* sketch() const;

    UG_ITERATOR* view_list_ = nullptr;  // made when the host asks for it; the part keeps it
};

}  // namespace voran
