#include "feature/datum_feature.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

// The axis or plane itself is the result in the tail.
template <fixed_text text> std::unique_ptr<feature_parameters> read_datum() {
    struct datum final : feature_parameters {
        void read(record& in) override { in.read<text, feature_blocks>(); }
    };
    return std::make_unique<datum>();
}

constexpr parameter_class rows[] = {
    {"DATUM_CSYS_PARMS",
     read_as<datum_csys_fields,
             "$datum 25+:$wave r'csys' r'origin' 3r'axes' 3r'planes' 30+:i 34+:i 21+:2b 22+:b 28+:b 30+:b 34+:b">},
    {"DAXIS_CONSTR_PARMS DATUM_AXIS_PARMS", read_datum<"$datum h r b">},
    {"ABS_DAXIS_PARMS", read_datum<"$datum 6d r">},
    {"DATUM_axis_extract_parms DATUM_plane_extract_parms", read_datum<"$linked_datum">},
    {"DPLANE_CONSTR_PARMS", read_datum<"$datum h r 28+:(r b)">},
    {"DATUM_PLANE_PARMS", read_datum<"$datum h r">},
    {"ABS_DPLANE_PARMS", read_datum<"$datum 12d r">},
    // Never seen in a file
    {"EE_DPLANE_FTR_PARMS", read_datum<"$datum 3r">},
    {"FRENET_DPLANE_PARMS", read_datum<"$datum 2r i 2r 2h">},
    {"ABC_feature_parms", read_as<datum_point_fields, "h 24+:h r'point' 29+:b">, "POINT"},
};

}  // namespace

const std::span<const parameter_class> datum_parameters = rows;

}  // namespace voran
