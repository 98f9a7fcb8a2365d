/*
 * Paths are compared byte by byte here, so case counts.
 */
#include "platform/path.h"

namespace voran {

std::string path_key(std::string_view path) { return std::string(path); }

}  // namespace voran
