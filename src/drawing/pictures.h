#pragma once

#include "voran/error.h"

#include <cstdint>
#include <string>

namespace voran {

class ug_part;

// The pictures that a part stores of its sheets and views, by their names below images/; an empty name stands for none.
VORAN_ERROR give_picture(ug_part& part, const std::string& name, std::uint32_t& size, std::uint8_t*& buffer);
VORAN_ERROR write_picture(ug_part& part, const std::string& name, const wchar_t* path);

}  // namespace voran
