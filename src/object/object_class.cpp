/*
 * Joins the class lists of all subjects and finds the row for a stored class name and version. The
 * lists are indexed by name once, at the first search, and the position of each name in that pass
 * becomes the order in which its objects are read. Moving a list or a row therefore changes the
 * reading order.
 */
#include "object/object_class.h"

#include "object/matrix.h"
#include "object/root_object.h"
#include "reader/text.h"
#include "voran/type.h"

#include <unordered_map>

namespace voran {

// Each list stands beside its objects.
extern const std::span<const object_class> settings_classes, model_classes, curve_classes, body_classes, facet_classes,
    assembly_classes, assembly_set_classes, occurrence_classes, drawing_classes, annotation_classes, feature_classes,
    material_classes, gdt_classes, product_definition_classes, dimension_classes;

namespace {

constexpr object_class rows[] = {
    {"OM_root_object OM::RootObject", -1, family::history, make<ug_root_object>},
    {"MATRIX", UG_TYPE_MATRIX, family::model, make<ug_matrix>},
};

// The keys are views into the names of the rows, which live as long as the program. The counter
// runs on across names, rows and lists: OM_root_object gets 0, OM::RootObject 1 and MATRIX 2.
std::unordered_map<std::string_view, std::vector<known_class>> classes_by_name() {
    std::unordered_map<std::string_view, std::vector<known_class>> classes;
    std::size_t order = 0;
    for (std::span<const object_class> table : object_classes())
        for (const object_class& row : table)
            visit_names(row.names, ' ', [&](auto name) { classes[name].push_back({&row, order++}); });
    return classes;
}

}  // namespace

std::span<const std::span<const object_class>> object_classes() {
    static const std::span<const object_class> tables[] = {rows,
                                                           settings_classes,
                                                           model_classes,
                                                           curve_classes,
                                                           body_classes,
                                                           facet_classes,
                                                           assembly_classes,
                                                           assembly_set_classes,
                                                           occurrence_classes,
                                                           drawing_classes,
                                                           annotation_classes,
                                                           feature_classes,
                                                           material_classes,
                                                           gdt_classes,
                                                           product_definition_classes,
                                                           dimension_classes};
    return tables;
}

known_class find_object_class(std::string_view name, int version) {
    static const auto& classes = *new auto(classes_by_name());  // stays for threads that still run when the process ends
    auto found = classes.find(name);
    if (found == classes.end()) return {};
    // Both ends of the range belong to it, and the first fitting row wins, so where ranges overlap
    // the order of the rows decides.
    for (const known_class& known : found->second)
        if (version >= known.row->first_version && version <= known.row->last_version) return known;
    // The name is known but no range fits. The first row still lets the objects be made, while
    // object_store::load for a family checks the range again and passes over them.
    return found->second.front();
}

std::int32_t known_subtype(const record& of) {
    // A class without a row gives -1, the same as a row that states no subtype.
    const object_class* row = find_object_class(of.stored_class().name, of.version).row;
    return row ? row->type.subtype : -1;
}

}  // namespace voran
