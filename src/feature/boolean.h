#pragma once

#include "object/layout.h"

namespace voran {

// A boolean operation, as a feature or as the last step of one. The bodies are BREFs.
struct boolean_component {
    std::vector<ref> targets, tools;
    std::int32_t operation = 0;  // as the relation of a feature
    std::uint8_t flag_a = 0, flag_b = 0;
};

}  // namespace voran
