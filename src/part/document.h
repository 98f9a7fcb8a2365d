#pragma once

#include "part/component_files.h"
#include "part/host_settings.h"
#include "part/load_options.h"
#include "part/part.h"
#include "part/placed_part.h"

#include <unordered_map>
#include <unordered_set>

namespace voran {

// More than any machine has. Without a bound, files and components in a long row would fill the stack.
constexpr int deepest_level = 100;

// A part file that the host opened, and the parts that it uses. Nothing is read before it is asked for.
class ug_document {
public:
    ug_document(std::int32_t id, std::shared_ptr<host_settings> host = std::make_shared<host_settings>())
        : id(id), host(std::move(host)) {}

    // Refuses a path that does not end in ".prt".
    VORAN_ERROR open(std::string path, VORAN_OPTIONS load);
    const std::string& path() const { return path_; }

    // Null when the document is not active or its part can't be read.
    ug_part* root_part();

    bool is_active() const { return active_; }
    void set_active(bool active) { active_ = active; }

    // Are the parts of components loaded?
    bool loads_components() const { return load == VORAN_LOAD_COMPONENT_PARTS && options.filter != UG_LOAD_NO_COMPONENTS; }
    // The part behind a component of `user`, opened. An assembly is loaded with all its components.
    placed_part use_part(ug_part& user, std::string_view file);

    // By the name of its file; null for one that no part uses.
    ug_part* find_part(const std::string& name) { return known_part(name).part; }
    // A part that `user` has as a component, also below others; null for any other file.
    ug_part* find_used_part(const ug_part& user, std::string_view file);

    // Reads what could not be read so far, in all parts.
    void load_again(VORAN_OPTIONS how);
    // How often parts, or some of what is in them, could be had that were missing before.
    int arrivals() const { return arrivals_; }

    const std::int32_t id;
    const std::shared_ptr<host_settings> host;
    const std::shared_ptr<memory_budget> budget = std::make_shared<memory_budget>();
    load_options options;
    std::atomic<VORAN_OPTIONS> load{VORAN_LOAD_COMPONENT_PARTS};
    folder_lists folders;

private:
    // The parts that a part uses.
    struct part_uses {
        int level = 0;  // below the root, where it was used first
        std::unordered_set<const ug_part*> parts;
        std::vector<std::string> names;  // of their files
    };
    ug_part* part_by_index(std::size_t index);  // null behind the last one
    bool find_missing();
    placed_part known_part(const std::string& name);
    placed_part add_component(const std::string& name, const std::string& path);
    ug_part& part_at(const std::string& path, bool is_root = false);
    bool may_use(const ug_part& user, const ug_part& part, const std::string& name);
    bool uses(const ug_part& user, const ug_part& part);

    std::atomic<bool> active_ = false;
    std::atomic<int> arrivals_ = 0;
    std::string path_;
    std::mutex lock_;                                     // for what is below; never held while a part is read
    std::vector<std::unique_ptr<ug_part>> parts_;         // the first one is the root
    std::unordered_map<std::string, ug_part*> paths_;     // both by path_key
    std::unordered_map<std::string, placed_part> names_;  // of component files
    std::unordered_map<const ug_part*, part_uses> uses_;
};

}  // namespace voran
