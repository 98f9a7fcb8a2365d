#include "object/object_class.h"
#include "part/expression.h"
#include "part/part_tables.h"
#include "part/settings.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"EXP_expression", 500, make<ug_number_expression>},
    {"EXP_string", 500, make<ug_string_expression>},
    {"ExpKf::ExpInteger", 500, make<ug_integer_expression>},
    {"ExpKf::ExpBoolean", 500, make<ug_boolean_expression>},
    {"ExpKf::ExpPoint", 500, make<ug_vector_expression<UG_EXPRESSION_POINT>>},
    {"ExpKf::ExpVector", 500, make<ug_vector_expression<UG_EXPRESSION_VECTOR>>},

    {"RM_entity COLOR_table LAYER_category", 420, make<ug_part_table>},
    {"UGFONT_table", 420, make<ug_font_table>},

    {"ES_base_parameter DWG_member_view_parameter LAYER_parameter UGFONT_table_parameter CALCULATOR_parameter "
     "ANNOT_retain_parameter MDL_BND_parameter DIM_parameter Annot::DimensionParameter TOLCOM_parameter DWG_control_parameter",
     53, make<ug_parameter>},
    {"ACOM_parameter", 53, make<ug_application_parameter>},
    {"SOLID_parameter Solid::Parameter", 53, make<ug_solid_parameter>},
    {"ES_part_attribute", 0, make<ug_part_attribute>},
    {"DISPLAY_root", -1, make<ug_display_root>},
    {"LAYOUT_base LAYOUT_canned", 61, make<ug_layout_base>},
    {"LAYOUT_layout_cache", -1, make<ug_layout_cache>},
    {"LAYOUT_view_cache", -1, make<ug_view_cache>},
    {"SKELETON_grid_modeling SKELETON_grid_drawing SKELETON_grid_sketcher SKELETON_PlaneGrid", 52, make<ug_grid>},
    {"RM_sketch_color_prefs Sketch::Colors", -1, make<ug_sketch_colours>},
};

}  // namespace

const std::span<const object_class> settings_classes = rows;

}  // namespace voran
