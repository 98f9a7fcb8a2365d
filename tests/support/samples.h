#pragma once

#include "support/system.h"

#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

// Tests over part files that users made take those below the folder that VORAN_SAMPLES names. Any folder does: what holds for one part
// only is asked of that part, when it is there.
namespace voran {

inline std::vector<std::string> sample_files() {
    std::vector<std::string> files;
    const char* folder = std::getenv("VORAN_SAMPLES");
    if (!folder) return files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".prt") files.push_back(entry.path().string());
    return files;
}

// The path of one of them; empty when it isn't there.
inline std::string sample(const std::string& file) {
    const char* folder = std::getenv("VORAN_SAMPLES");
    const std::filesystem::path path = std::filesystem::path(folder ? folder : "") / path_of(file);
    return folder && std::filesystem::exists(path) ? path.string() : "";
}

}  // namespace voran
