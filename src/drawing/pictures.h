#pragma once

#include "voran/error.h"

#include <cstdint>
#include <string_view>

namespace voran {

class ug_part;

// Where a part stores the picture of a sheet or a view, below images/. One without a name has none.
struct picture_place {
    std::string_view folder, name, file = "";
};
VORAN_ERROR give_picture(ug_part& part, const picture_place& place, std::uint32_t& size, std::uint8_t*& buffer);
VORAN_ERROR write_picture(ug_part& part, const picture_place& place, const wchar_t* path);

}  // namespace voran
