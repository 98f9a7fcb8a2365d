// Questions about part files that need no document.

#include "inspect.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <set>

namespace {

// By the version of the file format, from 33 on
constexpr const char* releases[] = {"V13",  "V14",    "V15",  "V16",   "V17",   "V18",   "NX",      "NX 2",
                                    "NX 3", "NX 4",   "NX 4", "NX 4",  "NX 5",  "NX 6",  "NX 7",    "NX 7.5",
                                    "NX 8", "NX 8.5", "NX 9", "NX 10", "NX 11", "NX 12", "NX 1847", "NX 1872"};

// Names of files go without their folders.
std::string take_names(std::int32_t count, char** names, const char* separators = "") {
    std::string list;
    for (std::int32_t i = 0; i < count; i++) {
        std::string name = take(names[i]);
        // Keeps what follows the last separator: "parts/arm.prt" becomes "arm.prt". If none is
        // found, npos + 1 wraps around to 0 and the whole name stays; this is also how the empty
        // default set of separators works.
        list += (i == 0 ? "" : ", ") + name.substr(name.find_last_of(separators) + 1);
    }
    // The array is released separately from the names in it, and only after the loop has read them
    // all.
    VORAN::DeleteMemory(names);
    return list;
}

int print_line(const std::string& file) {
    std::wstring path = wide(file);
    std::int32_t version, part_count, set_count;
    UG_DATE saved;
    bool is_assembly;
    char **part_names, **set_names;
    // Calls in a braced list run in the order in which they are written, so the error reported
    // below is that of the earliest call that failed.
    const VORAN_ERROR errors[] = {
        VORAN::ValidateUgFile(path.c_str()),
        VORAN::GetFileVersion(path.c_str(), version),
        VORAN::GetLastModifiedTime(path.c_str(), saved),
        VORAN::IsAssemblyFile(path.c_str(), is_assembly),
        VORAN::GetChildDocuments(path.c_str(), part_count, part_names),
        VORAN::GetRefSetNames(path.c_str(), set_count, set_names),
    };
    std::string parts = take_names(part_count, part_names, "/\\"), sets = take_names(set_count, set_names);
    for (VORAN_ERROR error : errors)
        if (error != VORAN_OK) return print_error(file, error);
    std::string content = is_assembly ? "assembly" : "part";
    if (!parts.empty()) content += " of " + parts;
    if (!sets.empty()) content += "; reference sets " + sets;
    const char* release = releases[version - 33];
    std::printf("%s: %s, format %d, saved %s, %s\n", file.c_str(), release, version, text_of(saved).c_str(), content.c_str());
    return 0;
}

bool is_part_file(const std::filesystem::path& path) {
    std::string ending = path.extension().string();
    // The lambda takes an unsigned char because std::tolower is undefined for negative values.
    // "ARM.PRT" counts as a part file like "arm.prt".
    std::transform(ending.begin(), ending.end(), ending.begin(), [](unsigned char c) { return std::tolower(c); });
    return ending == ".prt";
}

}  // namespace

// Returns 1 so that callers can report a failure and return its exit code in one statement.
int print_error(const std::string& file, VORAN_ERROR error) {
    std::fprintf(stderr, "%s: %s\n", file.c_str(), VORAN::GetErrorMessage(error));
    return 1;
}

int print_in_brief(const std::vector<std::string>& arguments) {
    int result = 0;
    for (const std::string& argument : arguments) {
        // A folder is read in no particular order; the set sorts the files of one argument before
        // they are printed.
        std::set<std::string> files;
        std::error_code no_folder;
        constexpr auto readable = std::filesystem::directory_options::skip_permission_denied;
        // An argument that is a file sets no_folder and leaves the loop without entries, and is
        // then taken as the file itself. So is a path that does not exist, for which print_line
        // reports the error. Files named directly need no ".prt" ending.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(as_path(argument), readable, no_folder))
            if (is_part_file(entry.path())) files.insert(text_of_path(entry.path()));
        if (no_folder) files.insert(argument);
        // The results are combined with "or": one bad file makes the exit code 1, but the others
        // are still printed.
        for (const std::string& file : files) result |= print_line(file);
    }
    return result;
}

int save_preview(const std::string& file, const std::string& image) {
    VORAN_ERROR error = VORAN::GetPreviewFile(wide(file).c_str(), wide(image).c_str());
    return error == VORAN_OK ? 0 : print_error(file, error);
}
