#include "object/object_class.h"

#include "object/matrix.h"
#include "object/root_object.h"
#include "voran/type.h"

#include <unordered_map>

namespace voran {

extern const std::span<const object_class> material_classes;

namespace {

constexpr object_class rows[] = {
    {"OM_root_object OM::RootObject", -1, family::history, make<ug_root_object>},
    {"MATRIX", UG_TYPE_MATRIX, family::model, make<ug_matrix>},
};

// All rows by name. Of two with the same name the first one counts.
std::unordered_map<std::string_view, known_class> all_classes() {
    std::unordered_map<std::string_view, known_class> classes;
    for (std::span<const object_class> table :
         {common_classes, settings_classes, model_classes, curve_classes, body_classes, facet_classes, assembly_classes,
          assembly_set_classes, occurrence_classes, drawing_classes, annotation_classes, feature_classes, material_classes,
          gdt_classes, product_definition_classes, dimension_classes})
        for (const object_class& row : table)
            for (std::string_view left = row.names; !left.empty();) {
                std::size_t end = std::min(left.find(' '), left.size());
                classes.try_emplace(left.substr(0, end), known_class{&row, classes.size()});
                left.remove_prefix(std::min(end + 1, left.size()));
            }
    return classes;
}

}  // namespace

const std::span<const object_class> common_classes = rows;

known_class find_object_class(std::string_view name) {
    static const auto& classes = *new auto(all_classes());  // stays for threads that still run when the process ends
    auto found = classes.find(name);
    return found == classes.end() ? known_class{} : found->second;
}

std::int32_t known_subtype(const record& of) {
    const ug_om_class& stored = of.classes.classes[static_cast<std::size_t>(of.classes.class_of(of.object))];
    const object_class* row = find_object_class(stored.name).row;
    return row ? row->type.subtype : -1;
}

}  // namespace voran
