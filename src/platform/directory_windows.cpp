/*
 * Lists a folder through the Windows find functions, which give the first entry together with the
 * search handle, and returns the entries sorted by their UTF-8 names.
 */
#include "platform/directory.h"

#include "platform/path_windows.h"

#include <windows.h>

#include <algorithm>
#include <memory>

namespace voran {

std::vector<directory_entry> list_directory(const std::string& path) {
    std::vector<directory_entry> found;
    WIN32_FIND_DATAW entry;
    HANDLE first = FindFirstFileW(system_path(path + "/*").c_str(), &entry);
    if (first == INVALID_HANDLE_VALUE) return found;
    std::unique_ptr<void, BOOL(WINAPI*)(HANDLE)> list(first, FindClose);
    do {
        std::string name = to_utf8(entry.cFileName);
        if (name == "." || name == "..") continue;
        // The reparse tag is in dwReserved0 only when the attribute is set. Reparse points whose
        // tag doesn't stand for another name are no links.
        bool is_link = entry.dwFileAttributes & FILE_ATTRIBUTE_REPARSE_POINT && IsReparseTagNameSurrogate(entry.dwReserved0);
        found.push_back({name, (entry.dwFileAttributes & FILE_ATTRIBUTE_DIRECTORY) != 0, is_link});
    } while (FindNextFileW(first, &entry));
    std::sort(found.begin(), found.end(), [](const directory_entry& a, const directory_entry& b) { return a.name < b.name; });
    return found;
}

}  // namespace voran
