/*
 * Ties the class names of tolerance objects to the functions that make them, in a constant table
 * that other code reaches through gdt_classes.
 */
#include "dimension/frame.h"
#include "dimension/gdt_feature.h"
#include "dimension/gdt_instance.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

// One string can hold several names, parted by spaces, that share a number and a type. The last
// three rows do the reverse: they share UG_TYPE_GDT_FEATURE but make three different types.
constexpr object_class rows[] = {
    {"TOL_FEAT_gdt_view", -1, family::gdt, make<ug_tol_gdt_view>},
    {"TOL_FEAT_dir_ident_instance TOL_FEAT_ident_instance", 2481, family::gdt, make<ug_tol_ident_instance>},
    {"TOL_FEAT_point_instance TOL_FEAT_line_instance TOL_FEAT_rect_area_instance TOL_FEAT_circ_area_instance "
     "TOL_FEAT_cyl_area_instance TOL_FEAT_udef_area_instance",
     2482, family::gdt, make<ug_tol_datum_target_inst>},
    {"TOL_FEAT_feature_keywords", 2500, family::gdt, make<ug_tol_keywords>},
    {"TOL_FEAT_tolerance_instance TOL_FEAT_feature_instance", 248, family::gdt, make<ug_tol_instance>},
    {"TOL_FEAT_tolerance", -1, family::gdt, make<ug_tol_feat_tolerance>},
    {"TOL_FEAT_datum", 2514, family::gdt, make<ug_tol_datum>},
    {"TOL_FEAT_multiple_reference", -1, family::gdt, make<ug_tol_multiple_ref>},
    {"TOL_FEAT_drf_single", 159, family::gdt, make<ug_tol_feat_drf_single>},
    {"FCF", 254, family::gdt, make<ug_tol_fcf>},
    {"TOL_FEAT_feature", UG_TYPE_GDT_FEATURE, family::gdt, make<ug_tol_feature>},
    {"TOL_FEAT_complex_feature", UG_TYPE_GDT_FEATURE, family::gdt, make<ug_tol_complex_feature>},
    {"TOL_FEAT_complex_subfeature", UG_TYPE_GDT_FEATURE, family::gdt, make<ug_tol_complex_subfeature>},
};

}  // namespace

// Without extern, here or in an earlier declaration, a const at namespace scope could not be
// linked to from other files.
extern const std::span<const object_class> gdt_classes = rows;

}  // namespace voran
