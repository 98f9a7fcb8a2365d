#pragma once

#include <string>
#include <string_view>

namespace voran {

// Text as the system takes it. What is not UTF-8 has the system's code page.
std::wstring to_utf16(std::string_view text);
std::string to_utf8(const std::wstring& text);

// A path that the system takes also when it is long, relative or has "/".
std::wstring system_path(const std::string& path);

}  // namespace voran
