#pragma once

#include "geometry/parasolid_data.h"
#include "voran/kernel.h"

namespace voran {

// Lets the host's kernel take one body out of the data that it is stored with, and appends it. Appends nothing when the kernel
// doesn't find the body; throws VORAN_KERNEL_FAILED.
void append_body(const PS_COMPONENT& kernel, std::span<const std::byte> stored, std::uint32_t identifier, parasolid_data& body);

}  // namespace voran
