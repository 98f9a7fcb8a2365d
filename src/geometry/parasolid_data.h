#pragma once

#include "geometry/parasolid_sections.h"

namespace voran {

// Data for the host, which may take them piece by piece.
struct parasolid_data {
    std::vector<std::byte> bytes;
    std::vector<std::uint32_t> piece_sizes;  // as the kernel gave them; else empty
};

// Put the data behind what `bytes` hold already. They throw VORAN_PARASOLID_FAILED when the data are not complete.
void append_data(const part_file& file, const parasolid_section& section, std::vector<std::byte>& bytes);
void append_xmm(const part_file& file, const parasolid_section& section, std::vector<std::byte>& bytes);

// Is this a partition, and not just bodies?
bool is_partition(std::span<const std::byte> data);

}  // namespace voran
