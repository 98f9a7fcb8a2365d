/*
 * Describes, in tables built at compile time, how the small values and records that hang on an
 * object are stored. A class name read from the part picks a row, and the row's layout says which
 * values follow and in which versions. Optional members and objects are matched by whole names.
 * Linked records and areas are matched by a text that occurs in the name, so for these two a new
 * row can take over names that a later row served.
 */
#pragma once

#include "object/layout.h"

namespace voran {

// Small records that hang on an object: its name, mass properties, and the display and drafting records of the older releases.
// The first text that occurs in the class name decides. Attributes are read by their own rules.
struct linked_record {
    // A number before a letter repeats it, quotes label a value, and a range such as 36+: limits a
    // step to those versions. MASSPR thus has 21 doubles, from version 36 on 132 more, then two
    // texts and seven integers.
    std::string_view kind, text;
};

// clang-format off
inline constexpr linked_record linked_records[] = {
    {"NAMREC", "s'name' i"},
    {"ATTDIS", "3d'position' 2x"},
    {"MASSPR", "21d'values' 36+:132d 2s'names' 7i'units' 36+:(55i 26b)"},
    {"ATTRR", "r'definition' i"},
    {"RSINST", "r'instance' [b]'reference set' s"}, {"RSINSM", "r'instance' [b]'reference set'"},
    {"VMODSG", "x 4i"}, {"VMODNW", "x 4i"}, {"BCSLOP", "3d 2i"}, {"BCSAPR", "d i"},
    {"BBOXVL", "16d'matrix'"}, {"CSMEM", "r i"},
    {"FTE", "s'name' i'kind'"}, {"UGFONT_entry", "s'name' i'kind'"},
    {"CLRDEF", "3d'colour' s'name' i"},
    {"CAATTR", "6d 3i"}, {"LIGHT", "14d'values' 2i'flags' 4i"}, {"HTCHNG", "4d i"},
    {"FACSRF", "d i"}, {"EDTEXT", "s'text' i"},
    {"TXTBL", "10d'values' r'text' 5i'codes'"}, {"ARWBLK", "6d'values' 3i'codes'"},
    {"ANASOC", "r'object' 4i'codes'"},
    {"PBNOT3", "4d i'code' 5i"}, {"PBFMDP", "d'factor' d i i'leader' i"},
    {"PBLBL", "6d'values' 23i'codes'"},
    {"PBIDS", "5d'values' 23i'codes'"}, {"PBFPS", "6d'values' 23i'codes'"},
    {"PBDIMR", "14d'values' 34i'codes'"},
    {"LINEBK", "r'line' i'code' i"}, {"ARCBK", "3d'arc' r'component' 2i"}, {"PBXHA6", "13d s 9i"},
    {"XHLDEF", "22i"}, {"GBND", "7d i"},
    {"MBND", "15d r i"}, {"GENDAT", "4d 3d'origin' i"}, {"DRAWNG", "2d'place' r'view'"},
    {"DIMFUN", "s i"}, {"DORTHO", "9d i"},
    {"RPMODS", "d s 6i"}, {"RPXTRA", "s 7i"}, {"ATTRI", "r 2x"}, {"RPMEMB", "d s r 2i"},
    {"REFLCT", "4d i"}, {"BDLREC", "5d s i"},
    {"BSSAPR", "i"}, {"SYMBK", "2d 4i"}, {"SYMDT1", "3d r 4i"}, {"PBSXL3", "35d 7i"},
    {"FAENT", "r 2i"}, {"ORDORG", "3r"},
    {"PBORD1", "2d i"}, {"PBFRDM", "3d"}, {"RPFLDS", "4s 3i"}, {"RPCSIZ", "2d 2i"},
    {"BASSHD", "9d'values' 3i'codes'"},
    {"OPTSHD", "29d'values' 2i'codes'"}, {"TRNSHD", "10d'values' s'file'"},
    {"DSPSHD", "9d'values' 2i'codes'"},
    {"PATSHD", "12d'values' s'file' i'code'"}, {"ATTRS", "r s i"}, {"ATTRL", "d r i"},
    {"RMTSTX", "2d b r 2i"}, {"RMTSTY", "2d b r 2i"},
    {"BCCVTR", "3d 2i"}, {"DRPLOT", "6d s 19i"}, {"TXTBOX", "x"},
    {"PBCLN4", "9d'values' 6i'codes'"},
    // machining operations of Unigraphics V18
    {"M0701C", "r 4i"}, {"M702SM", "56d s 70i"}, {"M703SM", "125d 50i"}, {"M704SM", "76d 43i"},
    {"M712SM", "20d 15i"},
    {"M716SM", "90d 2s 85i"}, {"MA11SM", "12d r 12i"}, {"MAPOST", "r i"},
};
// clang-format on

consteval std::string_view linked_text(std::string_view kind) {
    // Compares whole names, since the caller names a row here and not a stored class.
    for (const linked_record& row : linked_records)
        if (row.kind == kind) return row.text;
    // Reached only for a kind without a row; in a consteval function the throw turns that into a
    // compile error.
    throw "no such linked record";
}
// Parses one row's layout by its kind, so that code which names a kind uses the same text as the
// table.
template <fixed_text kind> inline constexpr auto linked_layout = parse_layout([] { return linked_text(kind.view()); });

// How members that a record may have are stored, by the class of the value; the second name is that of the releases before NX 5.
struct optional_value {
    std::string_view kind, old_kind;
    layout_view layout;
};

// The kind is the class of the value, not of the member. One that matches neither name of a row
// ends the reading with VORAN_UNKNOWN_OBJECT: the length of the value is unknown then, and what
// follows can't be found.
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
    // Both must match, as one member name may occur under several owners; m_quantity does.
    std::string_view owner, member;
    layout_view layout;
};

// These layouts replace the one from optional_values, but the kind still needs a row there,
// because that is looked up first. Angle brackets choose by the class stored with the object: for
// m_quantity, OCC_component_measure means a double and a text, OCC_component_count one integer. A
// star reads a whole chain of classes, and the name _ accepts whichever class is stored.
inline constexpr optional_object optional_objects[] = {
    {"OCC_part_occurrence", "m_quantity",
     layout<"<OCC_component_count: i | OCC_component_measure: d s | OCC_as_required_quantity: b>">},
    {"OCC_instance", "m_quantity", layout<"<OCC_component_count: i | OCC_component_measure: d s | OCC_as_required_quantity: b>">},
    {"Annot::ObjectAssociativity", "m_strategy", layout<"x">},
    {"BREF", "m_snapshot", layout<"*<BrefSnapshot: x [x] b 2i h i>">},
    {"Annot::BaseUserSymbol", "m_externalFileReferenceHandle", layout<"<ExternalFileReferenceHandle: i>">},
    {"EDGE_REFERENCE", "snapshot", layout<"*<EREF_curve_snapshot: x b r b>">},
    {"FACE_REFERENCE", "snapshot", layout<"*<FrefFaceSnapshot: x [x] b x 2i h 2i | FREF_surface_data_snapshot: x b 8d i b>">},
    {"FEATURE_CURVE_PARMS", "optimizationData", layout<"<OptimizationData: 2d>">},
    {"FEATURE_PARMS", "m_mirroredFeatureHelpData", layout<"<MirroredFeatureHelpData: [h] 4b r 16d>">},
    {"BLEND_feature_parms", "m_showDimensionData", layout<"[<BlendShowDimensionData: 9d r 32+:(r i)>]">},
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

// A bare letter is one value, square brackets a list with flag and count. The letter also decides
// how the owner gets the values: r arrives among the links, x among the integers, and e is a
// linked record that is handed over by itself.
inline constexpr record_area record_areas[] = {
    {"RM_link_record_area", layout<"[r]">},      {"RM_one_link_record_area", layout<"r">},
    {"RM_one_int_record_area", layout<"i">},     {"RM_int_record_area", layout<"[i]">},
    {"RM_one_complex_record_area", layout<"e">}, {"RM_double_record_area", layout<"[d]">},
    {"RM_complex_record_area", layout<"[e]">},   {"RM_string_record_area", layout<"[s]">},
    {"RM_one_one_way_flink_ra", layout<"x">},    {"RM_one_way_flink_ra", layout<"[x]">},
};

}  // namespace voran
