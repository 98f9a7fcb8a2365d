/*
 * Finds the file of a component on disk. The search goes through places in an order given by the
 * host or else by the load option, and each place builds a path from the parent part, its saved
 * folders or the search paths. A path that doesn't exist as spelled is looked up without regard to
 * case in folder lists that are kept between searches. The result may still name a file that
 * doesn't exist.
 */
#include "part/component_files.h"

#include "part/document.h"
#include "platform/directory.h"
#include "platform/file.h"
#include "platform/path.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

std::string join(std::string_view folder, std::string_view name) {
    std::string path(folder);
    if (!file_name(path).empty()) path += separator;
    return path += name;
}

void add_files(const std::string& folder, bool with_subfolders, std::multimap<std::string, std::string>& files) {
    // An empty folder is listed as ".", but its paths are joined to the folder as given.
    for (const directory_entry& entry : list_directory(folder.empty() ? "." : folder)) {
        std::string path = join(folder, entry.name);
        // Links to folders are not entered, since one that leads back up would make this recursion
        // endless.
        if (!entry.is_folder) files.emplace(lower_case(utf8(entry.name)), std::move(path));
        else if (with_subfolders && !entry.is_link) add_files(path, true, files);
    }
}

std::string find_in_folder(ug_part& parent, const std::string& folder, const std::string& name) {
    std::string path = join(folder, name);
    if (exists(path)) return path;
    std::string other = parent.document().folders.find(folder, name, false);
    // Without a match the plain path is returned, so callers must still test whether it exists.
    return other.empty() ? path : other;
}

// The folder in which a file was when the part was saved, as that machine wrote it.
std::string saved_folder(ug_part& parent, std::string_view file) {
    if (const object_store* assembly = parent.store(store_kind::assembly))
        for (const file_record& record : parent.file_records_of(*assembly))
            if (!record.folder.empty() && equal_ignoring_case(record.file, file)) return record.folder;
    return {};
}

// The root of a path counts as its first folder.
std::vector<std::string_view> folders_of(std::string_view path) {
    std::vector<std::string_view> folders;
    while (!path.empty()) {
        std::size_t end = std::min(path.find_first_of("/\\"), path.size());
        // An empty piece counts only at the start: "/work//job" gives "", "work" and "job". The
        // pieces are views into the path, which must outlive them.
        if (end != 0 || folders.empty()) folders.push_back(path.substr(0, end));
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return folders;
}

// --- the places. Each gives the file's path, or nothing when it names no place.

std::string in_document_folder(ug_part& parent, const std::string& name) {
    return find_in_folder(parent, std::string(folder(parent.document().path())), name);
}

std::string relative_as_saved(ug_part& parent, const std::string& name) {
    std::string parent_was = saved_folder(parent, parent.store(store_kind::assembly)->classes().saved_file_name);
    std::string file_was = saved_folder(parent, name);
    auto from = folders_of(parent_was), to = folders_of(file_was), now = folders_of(folder(parent.path()));
    // Example: the parent was saved in C:\job\asm, the file in C:\job\parts, and the parent is now
    // in /work/job/asm. The folders part after job, so levels is 1, last is the present job, and
    // the result is /work/job/parts/.
    auto [up, down] = std::ranges::mismatch(from, to);
    auto levels = static_cast<std::size_t>(from.end() - up);
    // Gives up when the saved folders share no beginning, which includes an unknown one, or when
    // the climb would pass the root.
    if (up == from.begin() || levels >= now.size()) return {};
    std::string_view last = now[now.size() - levels - 1];
    // Both pointers must lie in the same text, so this relies on last being a view into the
    // parent's own path. The 1 takes in the separator behind the folder.
    std::string path(parent.path().data(), last.data() + last.size() + 1);
    for (; down != to.end(); ++down) (path += *down) += separator;
    return find_in_folder(parent, path, name);
}

std::string in_saved_folder(ug_part& parent, const std::string& name) {
    std::string folder = saved_folder(parent, name);
    std::ranges::replace(folder, foreign_separator, separator);
    return folder.empty() ? in_document_folder(parent, name) : find_in_folder(parent, folder, name);
}

std::string in_search_paths(ug_part& parent, const std::string& name) {
    std::string path;
    for (std::string folder : parent.document().options.search_paths) {
        bool with_subfolders = folder.ends_with("...");
        // "/lib/..." becomes "/lib/".
        if (with_subfolders) folder.resize(folder.find_last_not_of('.') + 1);
        path = find_in_folder(parent, folder, name);
        if (exists(path)) return path;
        if (!with_subfolders) continue;
        std::string below = parent.document().folders.find(folder, name, true);
        if (!below.empty()) return below;
    }
    // The last path tried, though no file was found there; empty when there are no search paths.
    return path;
}

// By VORAN_COMPONENT_SEARCH_PRIORITY
constexpr std::string (*places[])(ug_part&, const std::string&) = {in_document_folder, relative_as_saved, in_saved_folder,
                                                                   in_search_paths};

// By UG_LOAD_OPTION
constexpr VORAN_COMPONENT_SEARCH_PRIORITY place_of_option[] = {VORAN_SEARCH_SAVED_DIRECTORY, VORAN_SEARCH_DOCUMENT_DIRECTORY,
                                                               VORAN_SEARCH_SEARCH_PATHS};

}  // namespace

std::string folder_lists::find(const std::string& folder, const std::string& name, bool with_subfolders) {
    // Held while a folder is read too, so that threads asking for the same one read it once.
    std::scoped_lock hold(lock_);
    auto list = lists_.find({folder, with_subfolders});
    if (list == lists_.end()) {
        std::multimap<std::string, std::string> files;
        add_files(folder, with_subfolders, files);
        list = lists_.emplace(std::pair(folder, with_subfolders), std::move(files)).first;
    }
    std::string found;
    auto [from, to] = list->second.equal_range(lower_case(name));
    // A name in the exact case wins over others whatever their order; without one, the last match
    // is taken.
    for (; from != to; ++from)
        if (file_name(from->second) == name || file_name(found) != name) found = from->second;
    return found;
}

void folder_lists::forget() {
    std::scoped_lock hold(lock_);
    // Until this is called, files added to a listed folder stay unseen by find.
    lists_.clear();
}

std::string find_component_file(ug_part& parent, const std::string& name) {
    auto order = parent.document().host->search_order();
    if (order.empty()) order = {place_of_option[parent.document().options.option]};
    std::string path;
    for (std::size_t place : order) {
        // An order may hold numbers beyond the known places; they count as naming no place.
        path = place < std::size(places) ? places[place](parent, name) : std::string();
        if (!path.empty() && exists(path)) break;
    }
    return path.empty() ? in_document_folder(parent, name) : path;
}

}  // namespace voran
