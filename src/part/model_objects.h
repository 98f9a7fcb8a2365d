#pragma once

#include "object/entity_details.h"
#include "part/part_blocks.h"

#include <limits>

// Small objects that hold a value for others.
namespace voran {

struct ug_scalar final : ug_entity_details {
    double value = 0;

    void read(record& in) override {
        in.read<"$model_object -29:d'value' $measured 20-29:r 21+:s 30+:(d'value' r) i", part_blocks>(value);
    }
};

struct ug_sketch final : ug_entity_details {
    bool keeps_members = true;  // do its curves count as its members?
    bool curve_flag = true;     // what UG_ENTITY::GetSketchCurveFlags gives for some of its curves

    void read(record& in) override {
        in.read<
            "$model_object d <SKETCH_new_extract_parms: $smart 31:b 2r> 31+:([r] b r i) i -25:i 24+:(2b b'keeps members' b) "
            "28+:2b 31+:b 33+:(b'curve flag' b)">(keeps_members, curve_flag);
    }
};

// Faces, edges, curves or bodies that a user picked for a feature, by one or more rules.
struct ug_collector final : ug_entity_details {
    struct rule {
        std::vector<ref> members;
    };
    std::vector<rule> rules;

    void read(record& in) override {
        in.read<
            "H S D [<25+:([r] r) 24+:2b 25+:b [r]'members' $choice; SC_FACE SC_EDGE: | SC_CURVE: b | SC_BODY: 31+:b>]'rules' "
            "-25:(i 24+:2b 25+:b) 26+:(2[r] 30+:2[<InterpartEntity: 2r>] "
            "33+:[<SCLaminarEdgeFilter SCSleepyEntityFilter: 35+:$versioning>] i 6b 29+:b 30+:b 34+:b 35+:b)",
            part_blocks>(rules);
    }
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

    void read(record& in) override {
        in.read<
            "H S D 3d 29+:2d 25+:[r] [<SC_loop: [<SC_loop_member: r'object' b 23+:b>]'members' 2b>]'loops' -24:[r] "
            "25+:2[r] 30+:([r] [<SI::InterpartEntity: 2r>]) 35+:$versioning i 31+:3i 32+:i "
            "24:2b 25-27:6b 28:7b 29:10b 30:11b 31+:9b">(loops);
    }
};

// What the part says about new objects, by their NX type.
struct ug_rm_part final : ug_entity {
    struct setting {
        std::int32_t colour = unset, font = unset, width = unset;
        std::int32_t subtype = -1, type = 0;  // type 0 stands for all others
        std::int32_t body_kind = 0;           // of bodies 1 for solids, 2 for sheets
    };
    static constexpr std::int32_t unset = std::numeric_limits<std::int32_t>::max();

    std::vector<setting> settings;

    void read(record& in) override;
    bool include_in_type_index() const override { return false; }

    // The setting for a type, filled up with what holds for all; sheet bodies have the type 1002 here.
    setting setting_for(std::int32_t type) const;
};

}  // namespace voran
