#pragma once

#include "object/record.h"
#include "voran/mass_properties.h"

namespace voran {

// The mass properties of a part, a component or a body: a linked record of the kind "MASSPR".
struct stored_mass_properties {
    UG_MASS_PROPERTIES values{};
    std::string reference_set, component_set;  // that were measured; only a part names them
};
stored_mass_properties read_mass_properties(record& in);

}  // namespace voran
