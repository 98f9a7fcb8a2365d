/*
 * Declares what a hole stores and the object that answers for it. stored_hole is the part common
 * to all kinds, and hole packages read it too. ug_hole adds references to the sizes, which a
 * derived struct fills when it reads the record; the kind given to the constructor says which of
 * them have a meaning. The getters resolve a reference on request, or use the block from
 * make_block.
 */
#pragma once

#include "feature/parameter_block.h"
#include "feature/placement.h"
#include "voran/hole_features.h"

namespace voran {

// What holes have in common with the form that a hole package gives to its holes.
struct stored_hole {
    // The sizes count only while is_off is 0.
    struct hole_relief {
        std::uint8_t is_off = 0;
        ref depth, angle, diameter;
    };
    struct hole_chamfer {
        std::uint8_t is_off = 0;
        ref size, angle;
    };
    // Missing is not the same as switched off: a hole package takes the mere presence of a relief
    // as a sign of its form.
    std::optional<hole_relief> relief;
    std::array<std::optional<hole_chamfer>, 3> chamfers;  // at the start, at the end, and below the head of a screw
    std::uint8_t is_packaged = 0;
    stored_place place;
};

struct hole_lists {
    // Direction first, then position. They are kept here because GetPlacement hands out a pointer
    // to them.
    std::array<double, 6> direction_and_position{};
};

struct ug_hole : exported_parameters<UG_FEAT_HOLE, hole_lists>, UG_FEATURE_HOLE {
    explicit ug_hole(UG_HOLE_KIND kind) : kind(kind) {}

    const UG_HOLE_KIND kind;
    stored_hole hole;
    // top_size is the counterbore depth or the countersink angle, depending on kind.
    ref diameter, top_diameter, depth, top_size, tip_angle, taper_angle;  // top is the counterbore or countersink

    std::vector<ug_expression*> expressions() const override;

    VORAN_ERROR GetHoleType(std::uint32_t& kind) override;
    VORAN_ERROR GetPlacement(const double*& direction_and_position) override;
    // Needs no check of the kind, as every kind of hole reads a diameter and a depth.
    VORAN_ERROR GetDiameter(UG_PART_EXPRESSION*& value) override { return give_expression(*feature, diameter, value); }
    VORAN_ERROR GetDepth(UG_PART_EXPRESSION*& value) override { return give_expression(*feature, depth, value); }
    VORAN_ERROR GetCounterboreDiameter(UG_PART_EXPRESSION*& value) override {
        return give_value(value, top_diameter, UG_HOLE_COUNTERBORE);
    }
    VORAN_ERROR GetCounterboreDepth(UG_PART_EXPRESSION*& value) override {
        return give_value(value, top_size, UG_HOLE_COUNTERBORE);
    }
    VORAN_ERROR GetCountersinkDiameter(UG_PART_EXPRESSION*& value) override {
        return give_value(value, top_diameter, UG_HOLE_COUNTERSINK);
    }
    VORAN_ERROR GetCountersinkAngle(UG_PART_EXPRESSION*& value) override {
        return give_value(value, top_size, UG_HOLE_COUNTERSINK);
    }
    VORAN_ERROR GetTipAngle(UG_PART_EXPRESSION*& value) override { return give_expression(*feature, tip_angle, value); }
    VORAN_ERROR GetTaperAngle(UG_PART_EXPRESSION*& value) override { return give_value(value, taper_angle, UG_HOLE_TAPER); }
    VORAN_ERROR IsLimitUnresolved(std::uint8_t& is_through) override;
    VORAN_ERROR GetLimitFace(UG_ENTITY*& limit) override;

protected:
    UG_FEAT_HOLE make_block() override;

private:
    VORAN_ERROR give_value(UG_PART_EXPRESSION*& value, ref stored, UG_HOLE_KIND only_of);
};

}  // namespace voran
