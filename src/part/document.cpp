#include "part/document.h"

#include "object/guard.h"
#include "platform/path.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

bool is_part_file(std::string_view name) { return name.size() >= 4 && equal_ignoring_case(name.substr(name.size() - 4), ".prt"); }

}  // namespace

VORAN_ERROR ug_document::open(std::string path, VORAN_OPTIONS how) {
    if (!is_part_file(path)) return VORAN_NOT_A_PART_FILE;
    path_ = std::move(path);
    load = how;
    return VORAN_OK;
}

ug_part* ug_document::root_part() {
    if (!active_ || path_.empty()) return nullptr;
    ug_part* root;
    {
        std::scoped_lock hold(lock_);
        root = parts_.empty() ? &part_at(path_, true) : parts_.front().get();
        names_.try_emplace(path_key(file_name(path_)), placed_part{root});
    }
    return root->ensure_loaded() == VORAN_OK ? root : nullptr;
}

// Whoever asks next gets answers with all that came. A part for which memory runs out may have come, too: its next question goes on.
void ug_document::load_again(VORAN_OPTIONS how) {
    const bool had_components = loads_components();
    load = how;
    if (!had_components && loads_components()) arrivals_++;
    bool has_more = false;
    for (std::size_t i = 0; ug_part* part = part_by_index(i); i++)
        has_more |= guarded_answer([&] { return part->try_again(); }, true);
    has_more |= guarded_answer([&] { return find_missing(); }, true);
    arrivals_ += has_more;
    for (std::size_t i = 0; ug_part* part = part_by_index(i); i++) guarded([&] { part->meet_components(); });
}

// Files that were not found may be in another place now.
bool ug_document::find_missing() {
    folders.forget();
    std::vector<std::pair<ug_part*, std::string>> missing;
    {
        std::scoped_lock hold(lock_);
        std::erase_if(names_, [](const auto& known) { return known.second.part->error() == VORAN_FILE_NOT_FOUND; });
        for (const auto& user : parts_) {
            if (!user->is_loaded()) continue;  // it looks itself when it is
            for (const std::string& name : uses_[user.get()].names)
                if (!names_.contains(path_key(name))) missing.emplace_back(user.get(), name);
        }
    }
    bool has_more = false;
    for (const auto& [user, name] : missing)
        if (!known_part(name).part) has_more |= use_part(*user, name).part->error() != VORAN_FILE_NOT_FOUND;
    return has_more;
}

ug_part* ug_document::part_by_index(std::size_t index) {
    std::scoped_lock hold(lock_);
    return index < parts_.size() ? parts_[index].get() : nullptr;
}

// --- parts that use others

placed_part ug_document::use_part(ug_part& user, std::string_view file) {
    std::string name(file_name(file));
    if (!is_part_file(name)) return {};
    placed_part found = known_part(name);
    if (!found.part) found = add_component(name, find_component_file(user, name));
    ug_part& part = *found.part;
    if (!may_use(user, part, name)) {
        found.refused = VORAN_INVALID_COMPONENT_VERSION;
    } else if (part.open() == VORAN_OK && part.is_assembly()) {
        if (loads_components()) part.ensure_loaded();
        part.meet_components();
    }
    return found;
}

// A substitute is the very file that the host named, and stands for no other component of its name.
placed_part ug_document::add_component(const std::string& name, const std::string& path) {
    std::optional<std::string> substitute = host->substitute_for(path);
    std::scoped_lock hold(lock_);
    placed_part found;
    if (substitute) found = {.part = &part_at(*substitute), .is_substitute = true};
    else if (auto known = names_.find(path_key(file_name(path))); known != names_.end()) found = known->second;
    else names_.emplace(path_key(file_name(path)), found = {&part_at(path)});
    return names_.try_emplace(path_key(name), found).first->second;
}

// Of files with the same name in several folders, the one that was found first is taken for all components.
placed_part ug_document::known_part(const std::string& name) {
    std::scoped_lock hold(lock_);
    auto known = names_.find(path_key(name));
    return known == names_.end() ? placed_part() : known->second;
}

ug_part* ug_document::find_used_part(const ug_part& user, std::string_view file) {
    std::scoped_lock hold(lock_);
    auto known = names_.find(path_key(file_name(file)));
    ug_part* part = known == names_.end() ? nullptr : known->second.part;
    return part && part != &user && uses(user, *part) ? part : nullptr;
}

ug_part& ug_document::part_at(const std::string& path, bool is_root) {
    ug_part*& part = paths_[path_key(path)];
    if (!part) part = parts_.emplace_back(std::make_unique<ug_part>(*this, path, is_root)).get();
    return *part;
}

// No part becomes its own component. So the parts can always be locked from the top of the assembly to its bottom.
bool ug_document::may_use(const ug_part& user, const ug_part& part, const std::string& name) {
    std::scoped_lock hold(lock_);
    part_uses &above = uses_[&user], &below = uses_[&part];
    if (above.parts.contains(&part)) return true;
    if (above.level == deepest_level || uses(part, user)) return false;
    if (below.level == 0) below.level = above.level + 1;
    above.parts.insert(&part);
    above.names.push_back(name);
    return true;
}

// Also through other parts.
bool ug_document::uses(const ug_part& user, const ug_part& part) {
    std::unordered_set<const ug_part*> found{&user};
    for (std::vector<const ug_part*> open{&user}; !open.empty();) {
        const std::unordered_set<const ug_part*>& used = uses_[open.back()].parts;
        open.pop_back();
        if (used.contains(&part)) return true;
        for (const ug_part* below : used)
            if (found.insert(below).second) open.push_back(below);
    }
    return &user == &part;
}

}  // namespace voran
