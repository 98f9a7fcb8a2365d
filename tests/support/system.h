#pragma once

#include <unistd.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <string>

namespace voran {

// Of UTF-8, which the standard library takes for paths only where the system does
inline std::filesystem::path path_of(std::string_view text) { return std::u8string(text.begin(), text.end()); }

// A new folder for what a test writes
inline std::filesystem::path make_folder() {
    static int number = 0;
    std::filesystem::path folder;
    do folder = std::filesystem::temp_directory_path() / ("voran-" + std::to_string(getpid()) + "-" + std::to_string(number++));
    while (!std::filesystem::create_directory(folder));
    return folder;
}

// With daylight saving in summer. A program can't choose its zone on Windows, where Wine takes it from the variable.
inline void use_time_of_central_europe() {
#ifndef _WIN32
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
#endif
}

}  // namespace voran
