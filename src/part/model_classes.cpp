/*
 * Lists object classes by name, each with a number, a family and the make function for the struct
 * that holds its data. Names with a blank between them share one row, such as the three of
 * ug_unit. The description classes share one template, which takes the record layout as its
 * argument.
 */
#include "object/attribute_objects.h"
#include "object/object_class.h"
#include "part/model_objects.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"RM_part", -1, family::model, make<ug_rm_part>},
    {"SC_collector", 113, family::none, make<ug_collector>},
    {"SC_section", 113, family::model, make<ug_sc_section>},
    {"SKETCH_new_sketch", 134, family::model, make<ug_sketch>},
    {"SCALAR", 215, family::model, make<ug_scalar>},
    {"PMTEXT", 218, family::model, make<ug_parametric_text>},
    {"ATTR_reference_definition", 246, family::model, make<ug_reference_definition>},

    {"Attr::StringDescription", -1, family::model, make<ug_description_of<"s 3b 30-31:2b i 2b 30-31:b">>},
    {"Attr::IntDescription", -1, family::model, make<ug_description_of<"b 30-31:b 3i 2b">>},
    {"Attr::DoubleDescription", -1, family::model, make<ug_description_of<"3d r 30-31:b 3b">>},
    {"Attr::BoolDescription", -1, family::model, make<ug_description_of<"b">>},
    {"Attr::NullDescription Attr::DateDescription", -1, family::model, make<ug_description_of<"">>},

    {"UNIT_measure Part::Unit::Measure", -1, family::units, make<ug_measure>},
    {"Part::Unit::ProxySystemMeasure", -1, family::units, make<ug_system_measure>},
    {"UNIT_type Part::Unit::Type Part::Unit::OldType", -1, family::units, make<ug_unit>},
    {"Part::Unit::SystemType", -1, family::units, make<ug_system_unit>},
};

}  // namespace

// Without extern, a const at namespace scope could not be linked to from other files. The span
// refers to rows, which lives as long as the program.
extern const std::span<const object_class> model_classes = rows;

}  // namespace voran
