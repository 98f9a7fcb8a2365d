#include "platform/directory.h"

#include "platform/path_windows.h"

#include <windows.h>

#include <algorithm>

namespace voran {

std::vector<directory_entry> list_directory(const std::string& path) {
    std::vector<directory_entry> found;
    WIN32_FIND_DATAW entry;
    HANDLE list = FindFirstFileW(system_path(path + "/*").c_str(), &entry);
    if (list == INVALID_HANDLE_VALUE) return found;
    do {
        std::string name = to_utf8(entry.cFileName);
        if (name == "." || name == "..") continue;
        bool is_link = entry.dwFileAttributes & FILE_ATTRIBUTE_REPARSE_POINT && IsReparseTagNameSurrogate(entry.dwReserved0);
        found.push_back({name, (entry.dwFileAttributes & FILE_ATTRIBUTE_DIRECTORY) != 0, is_link});
    } while (FindNextFileW(list, &entry));
    FindClose(list);
    std::sort(found.begin(), found.end(), [](const directory_entry& a, const directory_entry& b) { return a.name < b.name; });
    return found;
}

}  // namespace voran
