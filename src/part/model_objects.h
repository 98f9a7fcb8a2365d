#pragma once

#include "object/entity_details.h"

#include <limits>

// Small objects that hold a value for others.
namespace voran {

struct ug_scalar final : ug_entity_details {
    double value = 0;

    void read(record& in) override;
};

struct ug_sketch final : ug_entity_details {
    bool keeps_members = true;  // do its curves count as its members?
    bool curve_flag = true;     // what UG_ENTITY::GetSketchCurveFlags gives for some of its curves

    void read(record& in) override;
};

// Faces, edges, curves or bodies that a user picked for a feature, by one or more rules.
struct ug_collector final : ug_entity_details {
    struct rule {
        std::vector<ref> members;
    };
    std::vector<rule> rules;

    void read(record& in) override;
};

// Curves, edges and points that a user picked as the outline of a feature
struct ug_sc_section final : ug_entity_details {
    struct member {
        ref object;
    };
    struct loop {
        std::vector<member> members;
    };
    std::vector<loop> loops;

    void read(record& in) override;
};

// What the part says about new objects, by their NX type.
struct ug_rm_part final : ug_entity {
    struct setting {
        std::int32_t colour = unset, font = unset, width = unset;
        std::int32_t subtype = -1, type = 0;  // type 0 stands for all others
        std::int32_t body_kind = 0;           // of bodies 1 for solids, 2 for sheets

        std::uint32_t line() const { return 4u * static_cast<std::uint32_t>(font); }  // as UG_ENTITY::GetWidth tells it
    };
    static constexpr std::int32_t unset = std::numeric_limits<std::int32_t>::max();

    std::vector<setting> settings;

    void read(record& in) override;
    bool include_in_type_index() const override { return false; }

    // Each filled up with what holds for all; sheet bodies have the type 1002 here.
    std::map<std::int32_t, setting> settings_by_type() const;
};

}  // namespace voran
