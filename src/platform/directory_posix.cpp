#include "platform/directory.h"

#include <algorithm>
#include <filesystem>

namespace voran {

std::vector<directory_entry> list_directory(const std::string& path) {
    std::vector<directory_entry> found;
    std::error_code failed;
    for (std::filesystem::directory_iterator i(path, failed), end; !failed && i != end; i.increment(failed)) {
        std::error_code unknown;  // costs the entry its kind, not the listing
        found.push_back({i->path().filename().string(), i->is_directory(unknown), i->is_symlink(unknown)});
    }
    std::sort(found.begin(), found.end(), [](const directory_entry& a, const directory_entry& b) { return a.name < b.name; });
    return found;
}

}  // namespace voran
