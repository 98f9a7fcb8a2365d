/*
 * Ties the names of stored classes to the types that read them, for expressions, tables, layouts
 * and settings. A row may list several names, separated by spaces, which then share everything in
 * the row. The rows are constant and leave as one span.
 */
#include "object/object_class.h"
#include "part/expression.h"
#include "part/part_tables.h"
#include "part/settings.h"

namespace voran {
namespace {

// COLOR_table, LAYER_category and RM_entity share ug_part_table, whose take_record() tells them
// apart by what is attached, so a change to that type touches all three. UGFONT_table has its own
// type because fonts may stand in the record itself.
constexpr object_class rows[] = {
    {"EXP_expression", 500, family::expressions, make<ug_number_expression>},
    {"EXP_string", 500, family::expressions, make<ug_string_expression>},
    {"ExpKf::ExpBoolean", 500, family::expressions, make<ug_boolean_expression>},
    {"ExpKf::ExpInteger", 500, family::expressions, make<ug_integer_expression>},
    {"ExpKf::ExpPoint", 500, family::expressions, make<ug_vector_expression<UG_EXPRESSION_POINT>>},
    {"ExpKf::ExpVector", 500, family::expressions, make<ug_vector_expression<UG_EXPRESSION_VECTOR>>},

    {"COLOR_table LAYER_category", 420, family::model, make<ug_part_table>},
    {"UGFONT_table", 420, family::model, make<ug_font_table>},
    {"RM_entity", 420, family::model, make<ug_part_table>},

    {"LAYER_parameter ES_base_parameter", 53, family::model, make<ug_parameter>},
    {"ACOM_parameter", 53, family::model, make<ug_application_parameter>},
    {"DWG_control_parameter", 53, family::model, make<ug_parameter>, {}, 35},
    {"SOLID_parameter Solid::Parameter", 53, family::model, make<ug_solid_parameter>},
    {"DWG_member_view_parameter UGFONT_table_parameter CALCULATOR_parameter ANNOT_retain_parameter MDL_BND_parameter DIM_parameter "
     "Annot::DimensionParameter TOLCOM_parameter",
     53, family::none, make<ug_parameter>},
    {"ES_part_attribute", 0, family::model, make<ug_part_attribute>},
    {"DISPLAY_root", -1, family::model, make<ug_display_root>},
    {"LAYOUT_base", 61, family::model, make<ug_layout_base>},
    {"LAYOUT_layout_cache", -1, family::model, make<ug_layout_cache>},
    {"LAYOUT_view_cache", -1, family::model, make<ug_view_cache>},
    {"LAYOUT_canned", 61, family::model, make<ug_layout_base>},
    {"SKELETON_PlaneGrid SKELETON_grid_modeling", 52, family::model, make<ug_grid>},
    {"SKELETON_grid_drawing SKELETON_grid_sketcher", 52, family::none, make<ug_grid>},
    {"RM_sketch_color_prefs Sketch::Colors", -1, family::model, make<ug_sketch_colours>},
};

}  // namespace

// Without extern, a constant at namespace scope would be visible in this file only. The span
// copies nothing; it refers to the static array above.
extern const std::span<const object_class> settings_classes = rows;

}  // namespace voran
