#pragma once

#include "object/attribute_objects.h"

namespace voran {

// A stored text as a person reads it: signs for their codes, values where the text refers to them, and nothing for the codes that set
// size, font and the like. A code that is not known stays. The owner tells the part, and what references name.
std::string readable_text(std::string_view stored, const parametric_text& text, const ug_entity& owner);

}  // namespace voran
