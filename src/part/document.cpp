#include "part/document.h"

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
        root = parts_.empty() ? &add_part(path_, true) : parts_.front().get();
    }
    return root->ensure_loaded() == VORAN_OK ? root : nullptr;
}

// --- parts that use others

placed_part ug_document::use_part(ug_part& user, std::string_view file) {
    std::string name(file_name(file));
    if (!is_part_file(name)) return {};
    ug_part* part = find_part(name);
    if (!part) {
        std::string path = find_component_file(user, name);
        path = host->substitute_for(path).value_or(path);
        std::scoped_lock hold(lock_);
        auto known = names_.find(std::string(file_name(path)));
        part = known == names_.end() ? &add_part(std::move(path), false) : known->second;
        names_.emplace(std::move(name), part);
    }
    if (!may_use(user, *part)) return {part, VORAN_INVALID_COMPONENT_VERSION};
    if (part->open() == VORAN_OK && part->is_assembly() && loads_components()) part->ensure_loaded();
    return {part};
}

// Of files with the same name in several folders, the one that was found first is taken for all components.
ug_part* ug_document::find_part(const std::string& name) {
    std::scoped_lock hold(lock_);
    auto known = names_.find(name);
    return known == names_.end() ? nullptr : known->second;
}

ug_part* ug_document::find_used_part(const ug_part& user, std::string_view file) {
    std::scoped_lock hold(lock_);
    auto known = names_.find(std::string(file_name(file)));
    return known != names_.end() && known->second != &user && uses(user, *known->second) ? known->second : nullptr;
}

ug_part& ug_document::add_part(std::string path, bool is_root) {
    std::string name(file_name(path));
    ug_part& part = *parts_.emplace_back(std::make_unique<ug_part>(*this, std::move(path), is_root));
    names_.emplace(std::move(name), &part);
    return part;
}

// No part becomes its own component. So the parts can always be locked from the top of the assembly to its bottom.
bool ug_document::may_use(const ug_part& user, const ug_part& part) {
    std::scoped_lock hold(lock_);
    part_uses &above = uses_[&user], &below = uses_[&part];
    if (above.parts.contains(&part)) return true;
    if (above.level == deepest_level || uses(part, user)) return false;
    if (below.level == 0) below.level = above.level + 1;
    above.parts.insert(&part);
    return true;
}

// Also through other parts.
bool ug_document::uses(const ug_part& user, const ug_part& part) {
    std::unordered_set<const ug_part*> found{&user};
    for (std::vector<const ug_part*> open{&user}; !open.empty();) {
        const ug_part* next = open.back();
        open.pop_back();
        if (next == &part) return true;
        for (const ug_part* below : uses_[next].parts)
            if (found.insert(below).second) open.push_back(below);
    }
    return false;
}

}  // namespace voran
