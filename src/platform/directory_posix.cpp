#include "platform/directory.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <algorithm>
#include <memory>

namespace voran {

// The standard directory iterator would end the process when it gets no memory.
std::vector<directory_entry> list_directory(const std::string& path) {
    std::vector<directory_entry> found;
    std::unique_ptr<DIR, int (*)(DIR*)> folder(opendir(path.c_str()), closedir);
    while (const dirent* entry = folder ? readdir(folder.get()) : nullptr) {
        std::string name = entry->d_name;
        if (name == "." || name == "..") continue;
        auto ask_kind = [&](int flags) {
            struct stat status {};  // an error costs the entry its kind, not the listing
            return fstatat(dirfd(folder.get()), name.c_str(), &status, flags) == 0 ? status.st_mode & S_IFMT : 0;
        };
        mode_t kind = entry->d_type == DT_UNKNOWN ? ask_kind(AT_SYMLINK_NOFOLLOW) : DTTOIF(entry->d_type);
        bool is_link = kind == S_IFLNK;
        if (is_link) kind = ask_kind(0);
        found.push_back({std::move(name), kind == S_IFDIR, is_link});
    }
    std::sort(found.begin(), found.end(), [](const directory_entry& a, const directory_entry& b) { return a.name < b.name; });
    return found;
}

}  // namespace voran
