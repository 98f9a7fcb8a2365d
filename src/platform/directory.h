#pragma once

#include <string>
#include <vector>

namespace voran {

struct directory_entry {
    std::string name;
    bool is_folder = false;  // also a link to a folder
    bool is_link = false;
};

// What a folder holds, by name; nothing when it can't be read.
std::vector<directory_entry> list_directory(const std::string& path);

}  // namespace voran
