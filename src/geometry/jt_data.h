#pragma once

#include "reader/container.h"

namespace voran {

// The JT data of the first entry that has one of the tags. Throws VORAN_JT_FAILED when there is none.
std::vector<std::byte> read_jt_data(const part_container& file, int version, std::span<const std::int32_t> tags);

}  // namespace voran
