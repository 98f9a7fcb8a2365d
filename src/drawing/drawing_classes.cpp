#include "drawing/appearance.h"
#include "drawing/cameras.h"
#include "drawing/drawing_blocks.h"
#include "drawing/groups.h"
#include "drawing/sheets.h"
#include "drawing/tables.h"
#include "object/object_class.h"
#include "part/part_tables.h"

namespace voran {
namespace {

// Hosts don't get these. Texts name attributes of segments.
template <fixed_text layout> struct ug_drawing_detail final : ug_entity_details {
    bool include_in_type_index() const override { return false; }
    void read(record& in) override { in.read<layout, drawing_blocks>(); }
};

constexpr object_class rows[] = {
    {"Display::ClipPlane", 6006, family::model, make<ug_clip_plane>},
    {"Display::PlaneSection", 6003, family::model, make<ug_plane_section>},
    {"Display::ParallelSection", 6004, family::model, make<ug_parallel_section>},
    {"Display::BoxSection", 6005, family::model, make<ug_box_section>},
    {"Display::SectionOwner", 6002, family::model, make<ug_section_owner>},
    {"Display::DynamicSection", 6001, family::model, make<ug_dynamic_section>},
    {"VIEW_base", UG_TYPE_VIEW, family::model, make<ug_view>},
    {"VIEW_set", UG_TYPE_VIEW_SET, family::model, make<ug_view_set>},
    {"GROUP", UG_TYPE_GROUP, family::model, make<ug_group>},
    {"DWG Drawing::DraftingDrawingSheet", UG_TYPE_DRAWING, family::model, make<ug_drawing>},
    {"Display::Camera", 59, family::cameras, make<ug_camera>},
    {"LIGHT_source", 182, family::lights, make<ug_light_source>},

    {"TABNOT_cell TABNOT_ss_cell", 218, family::tables, make<ug_table_cell_with<"">>},
    {"TABNOT_shadow_cell", 218, family::tables, make<ug_table_cell_with<"r">>},
    {"PLIST_cell", 218, family::tables, make<ug_table_cell_with<"s 2b">>},
    {"TABNOT_row", UG_TYPE_TABLE, family::tables, make<ug_table_row_with<"">>},
    {"TABNOT_col", UG_TYPE_TABLE, family::tables, make<ug_table_column_with<"">>},
    {"TABNOT_section PMI::TableSection", UG_TYPE_TABLE, family::tables, make<ug_table_section>},
    {"TABNOT", UG_TYPE_TABLE, family::tables, make<ug_tabular_note>},
    {"PMI::Table", UG_TYPE_TABLE, family::tables, make<ug_pmi_table>},
    {"PLIST_row", UG_TYPE_TABLE, family::tables, make<ug_table_row_with<"[r] r 2[r] b i 5b">>},
    {"PLIST_col", UG_TYPE_TABLE, family::tables, make<ug_table_column_with<"">>},
    {"PLIST_callout_col PLIST_general_col", UG_TYPE_TABLE, family::tables, make<ug_table_column_with<"r s b 29+:b">>},
    {"PLIST_qty_col", UG_TYPE_TABLE, family::tables, make<ug_table_column_with<"r s b 29+:b r">>},
    {"PLIST", UG_TYPE_PARTS_LIST, family::tables, make<ug_parts_list>},

    {"ES_material_type", UG_TYPE_DISPLAY_MATERIAL, family::display_materials, make<ug_disp_material>},
    {"ES_texture_type", UG_TYPE_DISPLAY_TEXTURE, family::display_textures, make<ug_disp_texture>},

    {"PAT PAT_point", 101, family::none, make<ug_drawing_detail<"H S D">>},
    {"ANN_IMAGE", 177, family::none, make<ug_drawing_detail<"H S D">>},
    {"SX_arrow_segment SX_cut_segment", 200, family::leaders, make<ug_drawing_detail<"H S D 3d -28:b r 29+:[r] 2r b">>},
    {"SX_bend_segment", 200, family::none, make<ug_drawing_detail<"H S D">>},
    {"SX_stepped_line", 202, family::none, make<ug_drawing_detail<"$section_line">>},
    {"SX_unfolded_line", 202, family::none, make<ug_drawing_detail<"$section_line b">>},
    {"SX_simple_line SX_aligned_line SX_half_line SX_folded_line", 202, family::none, make<ug_drawing_detail<"H S D">>},
};

}  // namespace

extern const std::span<const object_class> drawing_classes = rows;

}  // namespace voran
