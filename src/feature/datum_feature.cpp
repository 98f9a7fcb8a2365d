/*
 * Reads datum features and points, and ties each to the geometry it made. Most classes only read
 * past their record, while frames and points keep references from it. Then connect settles the
 * result in the tail of the feature and claims that object, so it must run after read.
 */
#include "feature/feature_blocks.h"
#include "feature/feature_record.h"
#include "geometry/geometry.h"

namespace voran {
namespace {

// Datum planes, axes and frames, and points that are features. Most name what they made in their tail, and need nothing else.
struct datum_feature : feature_parameters {
    // Stays null when the record names no result; the tail then decides.
    ref made;

    void read(record&) override {}
    // Makes the plain class, also for frames and points, so connect has only the tail to go by.
    std::unique_ptr<feature_parameters> unread() const override { return std::make_unique<datum_feature>(); }
    void connect() override {
        // Must come before the lookup, so that a reference from the record overrides the one in
        // the tail.
        if (made) feature->tail.result = made;
        auto* object = feature->target<ug_geometry>(feature->tail.result);
        if (!object || !object->displayable) {
            feature->tail.result = {};  // it is gone
            return;
        }
        feature->claim(*object);
    }
};

// A frame comes with its origin, three axes and three planes.
struct datum_frame final : datum_feature {
    // One origin, three axes and three planes make the seven that the text reads as 7r.
    std::array<ref, 7> members{};

    void read(record& in) override {
        in.read<
            "[$plane_constraint] @22-23:i $datum_state @22-23:b 25+:$wave r'csys' 7r'members' 30+:i 34+:i 21+:2b 22+:b 28+:b 30+:b 34+:b",
            feature_blocks>(made, members);
    }
    void connect() override {
        // Settles the frame first. Even if that is gone, the members below are still handled,
        // since only the base method returns early.
        datum_feature::connect();
        for (ref member : members)
            if (auto* object = feature->target<ug_geometry>(member)) {
                // Members are marked and told but not claimed, so the frame remains the result.
                object->feature.is_owner = true;
                feature->tell(object);
            }
    }
};

struct datum_point final : datum_feature {
    // Outside the @21+ condition the text reads nothing, and the result comes from the tail.
    void read(record& in) override { in.read<"@21+:(h 24+:h r'point' 29+:b)">(made); }
};

// Keeps no field; the read only moves past the parameters.
template <fixed_text text> struct datum final : datum_feature {
    void read(record& in) override { in.read<text, feature_blocks>(); }
};

template <class Parameters> std::unique_ptr<feature_parameters> make() { return std::make_unique<Parameters>(); }

constexpr parameter_class rows[] = {
    {"DATUM_CSYS_PARMS", make<datum_frame>},
    {"DAXIS_CONSTR_PARMS DATUM_AXIS_PARMS", make<datum<"[$plane_constraint] @18+:($datum_state h r b)">>},
    {"ABS_DAXIS_PARMS", make<datum<"$datum 6d r">>},
    {"DATUM_axis_extract_parms DATUM_plane_extract_parms", make<datum<"$linked_datum">>},
    {"DPLANE_CONSTR_PARMS", make<datum<"[$plane_constraint] @23:i $datum_state h r 28+:(r b)">>},
    {"DATUM_PLANE_PARMS", make<datum<"$datum h r">>},
    {"ABS_DPLANE_PARMS", make<datum<"@16-17:(b h) @18-22:$datum @23:(b r b h) @24+:$datum 12d r @16:r">>},
    // Never seen in a file
    {"EE_DPLANE_FTR_PARMS", make<datum<"@-19:(b h) @20+:$datum 3r">>},
    {"FRENET_DPLANE_PARMS", make<datum<"@-17:(h b) @18+:$datum @22-23:b 2r i 2r 2h">>},
    {"ABC_feature_parms", make<datum_point>, "POINT"},
};

}  // namespace

const std::span<const parameter_class> datum_parameters = rows;

}  // namespace voran
