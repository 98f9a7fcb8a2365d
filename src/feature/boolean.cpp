#include "feature/boolean.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

constexpr parameter_class rows[] = {
    {"ModlFeature::BooleanParameters", read_as<boolean_fields, "$boolean'component' b [r] 33+:b">},
    {"META_PARMS", read_as<meta_fields, "d r -24:(r'tool' 4b 19+:b) 25+:(5[r] [r]'tools' -29:h 2b)">},
    {"BOOLEAN_COPY_BODIES_parms",
     read_as<copied_bodies_fields, "r'target' -24:r'tool' 25+:([r]'tools' b [r] -29:h) i h b'flag b' b'flag a' b">},
};

}  // namespace

const std::span<const parameter_class> boolean_parameters = rows;

}  // namespace voran
