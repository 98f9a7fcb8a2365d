#pragma once

#include <string>
#include <string_view>

namespace voran {

// What stands between folders in the paths of this system, and of the other ones where parts are saved.
#ifdef _WIN32
constexpr char separator = '\\', foreign_separator = '/';
#else
constexpr char separator = '/', foreign_separator = '\\';
#endif

// The same text for two names or paths that this system takes for one.
std::string path_key(std::string_view path);

}  // namespace voran
