#include "object/object_class.h"

#include "object/matrix.h"
#include "object/root_object.h"

#include <unordered_map>

namespace voran {

namespace {

constexpr object_class rows[] = {
    {"OM_root_object OM::RootObject", -1, make<ug_root_object>},
    {"MATRIX", 55, make<ug_matrix>},
};

// Rows by name, and those whose name only begins so.
struct class_index {
    std::unordered_map<std::string_view, const object_class*> names;
    std::vector<std::pair<std::string_view, const object_class*>> beginnings;

    class_index() {
        for (std::span<const object_class> table :
             {common_classes, settings_classes, model_classes, curve_classes, body_classes, facet_classes, assembly_classes,
              assembly_set_classes, occurrence_classes, placeholder_classes})
            for (const object_class& row : table) add(row);
    }
    void add(const object_class& row) {
        for (std::string_view names_left = row.names; !names_left.empty();) {
            std::size_t end = std::min(names_left.find(' '), names_left.size());
            std::string_view name = names_left.substr(0, end);
            if (name.ends_with('*')) beginnings.emplace_back(name.substr(0, name.size() - 1), &row);
            else names.emplace(name, &row);
            names_left.remove_prefix(std::min(end + 1, names_left.size()));
        }
    }
};

}  // namespace

const std::span<const object_class> common_classes = rows;

const object_class* find_object_class(std::string_view name) {
    static const class_index index;
    if (auto found = index.names.find(name); found != index.names.end()) return found->second;
    for (auto [beginning, row] : index.beginnings)
        if (name.starts_with(beginning)) return row;
    return nullptr;
}

}  // namespace voran
