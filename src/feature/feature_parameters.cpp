/*
 * Chooses the class that reads a feature's parameters by the stored class name and, where a row
 * demands it, by the type of the feature. The tables of the subjects are merged into one map on
 * the first call, and later calls only search it.
 */
#include "feature/feature_parameters.h"

#include "reader/text.h"

#include <unordered_map>

namespace voran {
namespace {

// A row with several names is entered once under each. Keys and values point into the tables,
// which therefore have to last as long as the map.
std::unordered_multimap<std::string_view, const parameter_class*> all_classes() {
    std::unordered_multimap<std::string_view, const parameter_class*> classes;
    for (std::span<const parameter_class> table :
         {curve_parameters,     plain_parameters,        boolean_parameters,  sweep_parameters, extrude_parameters,
          chamfer_parameters,   scale_parameters,        blend_parameters,    taper_parameters, sheet_parameters,
          primitive_parameters, datum_parameters,        linked_parameters,   form_parameters,  general_pad_parameters,
          hole_parameters,      hole_package_parameters, thread_parameters,   array_parameters, pattern_parameters,
          mirror_parameters,    udf_parameters,          point_set_parameters})
        for (const parameter_class& row : table) visit_names(row.names, ' ', [&](auto name) { classes.emplace(name, &row); });
    return classes;
}

}  // namespace

// Rows named * are tried only after those with the class name. The first row that fits wins, and
// the map promises no useful order among equal names, so two rows of one name should not fit the
// same type.
std::unique_ptr<feature_parameters> make_parameters_of(std::string_view type, std::string_view class_name) {
    static const auto& classes = *new auto(all_classes());  // stays for threads that still run when the process ends
    for (std::string_view name : {class_name, std::string_view("*")})
        for (auto [row, end] = classes.equal_range(name); row != end; ++row)
            if (row->second->only_of_type.empty() || row->second->only_of_type == type) return row->second->make();
    return nullptr;
}

}  // namespace voran
