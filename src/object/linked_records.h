#pragma once

#include "object/layout.h"

namespace voran {

// Small records that hang on an object: its name, mass properties, and the display and drafting records of the older releases.
// The first text that occurs in the class name decides. Attributes are read by their own rules.
struct linked_record {
    std::string_view kind;
    layout_view layout;
};

// clang-format off
inline constexpr linked_record linked_records[] = {
    {"NAMREC", layout<"s'name' i">},
    {"ATTDIS", layout<"3d'position' x'view' x">},
    {"MASSPR", layout<"21d'values' 36+:132d s s 7i'units' 36+:(55i 26b)">},
    {"ATTRR", layout<"r'definition' i">},
    {"RSINST", layout<"r'instance' [b]'reference set' s">}, {"RSINSM", layout<"r'instance' [b]'reference set'">},
    {"VMODSG", layout<"x 4i">}, {"VMODNW", layout<"x 4i">}, {"BCSLOP", layout<"3d 2i">}, {"BCSAPR", layout<"d i">},
    {"BBOXVL", layout<"16d'matrix'">}, {"CSMEM", layout<"r i">},
    {"FTE", layout<"s'name' i'kind'">}, {"UGFONT_entry", layout<"s'name' i'kind'">},
    {"CLRDEF", layout<"3d'colour' s'name' i">},
    {"CAATTR", layout<"6d 3i">}, {"LIGHT", layout<"14d'values' 2i'flags' 4i">}, {"HTCHNG", layout<"4d i">},
    {"FACSRF", layout<"d i">}, {"EDTEXT", layout<"s'text' i">},
    {"TXTBL", layout<"10d'values' r'text' 5i'codes'">}, {"ARWBLK", layout<"6d'values' 3i'codes'">},
    {"ANASOC", layout<"r'object' 4i'codes'">},
    {"PBNOT3", layout<"4d i'code' 5i">}, {"PBFMDP", layout<"d'factor' d i i'leader' i">},
    {"PBLBL", layout<"6d'values' 23i'codes'">},
    {"PBIDS", layout<"5d'values' 23i'codes'">}, {"PBFPS", layout<"6d'values' 23i'codes'">},
    {"PBDIMR", layout<"14d'values' 34i'codes'">},
    {"LINEBK", layout<"r'line' 2i">}, {"ARCBK", layout<"3d'arc' r'component' 2i">}, {"PBXHA6", layout<"13d s 9i">},
    {"XHLDEF", layout<"22i">}, {"GBND", layout<"7d i">},
    {"MBND", layout<"15d r i">}, {"GENDAT", layout<"4d 3d'origin' i">}, {"DRAWNG", layout<"2d r'view'">},
    {"DIMFUN", layout<"s i">}, {"DORTHO", layout<"9d i">},
    {"RPMODS", layout<"d s 6i">}, {"RPXTRA", layout<"s 7i">}, {"ATTRI", layout<"r 2x">}, {"RPMEMB", layout<"d s r 2i">},
    {"REFLCT", layout<"4d i">}, {"BDLREC", layout<"5d s i">},
    {"BSSAPR", layout<"i">}, {"SYMBK", layout<"2d 4i">}, {"SYMDT1", layout<"3d r 4i">}, {"PBSXL3", layout<"35d 7i">},
    {"FAENT", layout<"r 2i">}, {"ORDORG", layout<"3r">},
    {"PBORD1", layout<"2d i">}, {"PBFRDM", layout<"3d">}, {"RPFLDS", layout<"4s 3i">}, {"RPCSIZ", layout<"2d 2i">},
    {"BASSHD", layout<"9d'values' 3i'codes'">},
    {"OPTSHD", layout<"29d'values' 2i'codes'">}, {"TRNSHD", layout<"10d'values' s'file'">},
    {"DSPSHD", layout<"9d'values' 2i'codes'">},
    {"PATSHD", layout<"12d'values' s'file' i'code'">}, {"ATTRS", layout<"r s i">}, {"ATTRL", layout<"d r i">},
    {"RMTSTX", layout<"2d b r 2i">}, {"RMTSTY", layout<"2d b r 2i">},
    {"BCCVTR", layout<"3d 2i">}, {"DRPLOT", layout<"6d s 19i">}, {"TXTBOX", layout<"x">},
    {"PBCLN4", layout<"9d'values' 6i'codes'">},
    // machining operations of Unigraphics V18
    {"M0701C", layout<"r 4i">}, {"M702SM", layout<"56d s 70i">}, {"M703SM", layout<"125d 50i">}, {"M704SM", layout<"76d 43i">},
    {"M712SM", layout<"20d 15i">},
    {"M716SM", layout<"90d 2s 85i">}, {"MA11SM", layout<"12d r 12i">}, {"MAPOST", layout<"r i">},
};
// clang-format on

// How members that a record may have are stored, by the class of the value; the second name is that of the releases before NX 5.
struct optional_value {
    std::string_view kind, old_kind;
    layout_view layout;
};

inline constexpr optional_value optional_values[] = {
    {"OM::OptStringValue", "OM_opt_string_value", layout<"s">},
    {"OM::OptUtf8StringValue", "", layout<"s">},
    {"OM::OptDoubleValue", "OM_opt_double_value", layout<"d">},
    {"OM::OptDoubleValues", "OM_opt_double_values", layout<"[d]">},
    {"OM::OptIntValue", "OM_opt_int_value", layout<"i">},
    {"OM::OptShortValue", "OM_opt_short_value", layout<"h">},
    {"OM::OptBoolValue", "OM_opt_bool_value", layout<"b">},
    {"OM::OptByteValue", "OM_opt_byte_value", layout<"b">},
    {"OM::OptLinkSetValues", "OM_opt_link_set_values", layout<"b">},
    {"OM::OptTagValue", "OM_opt_tag_value", layout<"r">},
    {"OM::OptTagValues", "OM_opt_tag_values", layout<"[x]">},
    {"OM::OptPointerValues", "OM_opt_pointer_values", layout<"[x]">},
    {"OM::OptPointerValue", "OM_opt_pointer_value", layout<"r">},
};

// Members that are small objects of their own; every other pointer value is stored as its kind says.
struct optional_object {
    std::string_view owner, member;
    layout_view layout;
};

inline constexpr optional_object optional_objects[] = {
    {"OCC_part_occurrence", "m_quantity",
     layout<"<OCC_component_count: i | OCC_component_measure: d s | OCC_as_required_quantity: b>">},
    {"OCC_instance", "m_quantity", layout<"<OCC_component_count: i | OCC_component_measure: d s | OCC_as_required_quantity: b>">},
    {"Annot::ObjectAssociativity", "m_strategy", layout<"x">},
    {"BREF", "m_snapshot", layout<"*<BrefSnapshot: x [x] b 2i h i>">},
    {"Annot::BaseUserSymbol", "m_externalFileReferenceHandle", layout<"<ExternalFileReferenceHandle: i>">},
    {"EDGE_REFERENCE", "snapshot", layout<"*<EREF_curve_snapshot: x b x b>">},
    {"FACE_REFERENCE", "snapshot", layout<"*<FrefFaceSnapshot: x [x] b x 2i h 2i | FREF_surface_data_snapshot: x b 8d i b>">},
    {"FEATURE_CURVE_PARMS", "optimizationData", layout<"<OptimizationData: 2d>">},
    {"Display::FacetingOptions", "m_nextInstance", layout<"<FacetingOptionsAdvVisViews: d O i b>">},
    {"Display::FacetingOptions", "m_facetTolerances",
     layout<"<FacetingTolerancesAdvVisViews: -34:28d O | FacetingTolerancesShadedViews: -34:28d O>">},
    {"ANNOT_annotation", "m_backgroundFillData", layout<"<BackgroundFillData: i b>">},
    {"VIEW_parametric", "pmi_filter", layout<"[<VIEW_pmi_filter: x b>]">},
    {"Drawing::ViewMember", "m_secondaryComponentsSettings", layout<"<_: 18h 5b>">},
};

// Areas of linked data. The first text that occurs in the class name decides.
struct record_area {
    std::string_view kind;
    layout_view layout;
};

inline constexpr record_area record_areas[] = {
    {"RM_link_record_area", layout<"[r]">},      {"RM_one_link_record_area", layout<"r">},
    {"RM_one_int_record_area", layout<"i">},     {"RM_int_record_area", layout<"[i]">},
    {"RM_one_complex_record_area", layout<"e">}, {"RM_double_record_area", layout<"[d]">},
    {"RM_complex_record_area", layout<"[e]">},   {"RM_string_record_area", layout<"[s]">},
    {"RM_one_one_way_flink_ra", layout<"x">},    {"RM_one_way_flink_ra", layout<"[x]">},
};

}  // namespace voran
