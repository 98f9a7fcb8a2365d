#include "feature/linked.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

constexpr parameter_class rows[] = {
    {"EXTRBDY_feature_parms PROM_feature_parms", read_as<linked_body_fields, "$copy'copy' r">},
    {"SPUNOUTLINE_parms", read_as<linked_body_fields, "$copy'copy' r [<SPUNOUTLINE_tracking: r i>] i r">},
};

}  // namespace

const std::span<const parameter_class> linked_parameters = rows;

}  // namespace voran
