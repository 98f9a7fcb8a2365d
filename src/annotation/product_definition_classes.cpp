/*
 * Ties class names to the makers of their objects, and reads what sets each kind of attribute
 * apart. A row's maker gives an ug_attribute_of_kind, whose read calls read_common first and then
 * the function named in the row. Such a function either turns the record into titled items, fills
 * a single link, or keeps nothing. In the layouts a version range such as "-20:" or "21+:" covers
 * just the field behind it, a field without a name has no argument, and a name that stands twice
 * fills one argument from either place.
 */
#include "annotation/product_definition.h"
#include "annotation/product_definition_attributes.h"
#include "annotation/product_definition_instance.h"
#include "object/object_class.h"

#include <charconv>

namespace voran {
namespace {

using attribute = ug_product_definition_attribute;
using texts = std::vector<std::string>;

// A text that is missing gives no texts.
texts one(std::string text) { return text.empty() ? texts() : texts{std::move(text)}; }

// A user-defined attribute has nothing behind the common part, but the template still needs a
// function to call.
void read_nothing(attribute&, record&) {}

// The link is in records up to version 24. For later ones nothing is read here, shown_by stays
// null and the attribute has no items.
void read_mark(attribute& a, record& in) { in.read<"-24:r'shown by'">(a.shown_by); }

// Below NX 3 the text stands behind both values.
void read_note(attribute& a, record& in) {
    ref first, second;
    texts text;
    std::string revision;
    // The second value is named twice but stored once: before the text up to version 20, behind it
    // from 21 on. Both places fill the same variable, so one list of items serves either layout.
    in.read<"r'first value' -20:r'second value' [s]'text' 21+:r'second value' s'revision'">(first, second, text, revision);
    a.items = {{"", first, {}}, {"Text", {}, text}, {"", second, {}}, {"Revision", {}, one(revision)}};
    // Items keep the order of the record: for version 20 they change from value, text, value,
    // revision to value, value, text, revision.
    if (in.version < 21) std::swap(a.items[1], a.items[2]);
}

// A balloon is a note with one more text. read_note must go first: it takes the earlier fields of
// the record and assigns the items anew, which would drop one that was added before.
void read_balloon(attribute& a, record& in) {
    std::string text;
    read_note(a, in);
    in.read<"26+:2d s'balloon text'">(text);
    a.items.push_back({"Balloon Text", {}, one(text)});
}

void read_statement(attribute& a, record& in) {
    ref value;
    texts text;
    in.read<"r'value' [s]'text'">(value, text);
    // Both items are there even if the link is null or the text has no lines, so their places do
    // not depend on what was stored.
    a.items = {{"", value, {}}, {"Text", {}, text}};
}

void read_enterprise(attribute& a, record& in) {
    std::string company, division, code;
    texts address;
    std::int32_t number = 0;
    in.read<"s'company' b s'division' [s]'address' 26+:s'CAGE code' i'CAGE number'">(company, division, address, code, number);
    // The code wins over the number. With an empty code the number 1234 gives "1234" and 0 gives
    // "0", so this item, unlike the others, always has a text.
    a.items = {{"Company_Name", {}, one(company)},
               {"Division_Site", {}, one(division)},
               {"Company_Address", {}, address},
               {"CAGE_code", {}, {code.empty() ? std::to_string(number) : code}}};
}

void read_process(attribute& a, record& in) {
    ref value;
    std::string revision;
    texts nomenclature, open_field;
    in.read<"r'value' s'revision' [s]'nomenclature' [s]'open field'">(value, revision, nomenclature, open_field);
    // read_material gives the last two items other titles by their index, so a change of order
    // here must be made there too.
    a.items = {{"", value, {}},
               {"Revision", {}, one(revision)},
               {"Process_Nomenclature", {}, nomenclature},
               {"Open_Field", {}, open_field}};
}

void read_material(attribute& a, record& in) {
    std::string material;
    read_process(a, in);
    // The record begins like that of a process, but two titles differ. Items 2 and 3 exist because
    // read_process has just assigned four.
    a.items[2].title = "Nomenclature";
    a.items[3].title = "Open Field";
    in.read<"s'material' 2r">(material);
    a.items.push_back({"Material", {}, one(material)});
}

void read_part_specification(attribute& a, record& in) {
    std::string identifier, revision;
    std::array<ref, 3> values;
    std::array<std::string, 3> given;
    in.read<"s'part identifier' 3r'values' s'revision' 3s'texts'">(identifier, values, revision, given);
    a.items = {{"Part_Identifier", {}, one(identifier)}};
    // Each value shares an item with the text of the same index. With the identifier in front and
    // the revision behind, that makes five items.
    for (std::size_t i = 0; i < 3; i++) a.items.push_back({"", values[i], one(given[i])});
    a.items.push_back({"Revision", {}, one(revision)});
}

// The American standard has no second and no last of the eight values.
void read_surface_finish(attribute& a, record& in) {
    std::array<ref, 8> values;
    std::array<std::string, 8> given;
    // Up to version 27 the values stand before the texts, from 28 on at the end. All eight are
    // taken whatever the standard, because the layout does not depend on it.
    in.read<"-27:8r'values' 8s'texts' 28+:r i'finish' i 29+:b 28+:8r'values'">(values, given, a.surface_finish);
    // The name of the symbol tells the standard, so it must be set by now; read_common has its
    // turn before this function.
    bool is_american = a.symbol_name.find("smart_model:asme") != a.symbol_name.npos;
    // An American symbol gives six items instead of eight. Those behind the gap move up, so the
    // value with index 2 becomes item 1.
    for (std::size_t i = 0; i < 8; i++)
        if (!is_american || (i != 1 && i != 7)) a.items.push_back({"", values[i], one(given[i])});
}

// Six significant digits without trailing zeros: 0.70710678 gives 0.707107 and 1.0 gives 1. The
// longest result, such as -1.23457e-308, has 13 characters, so the buffer of 32 is enough.
std::string text_of(const vec3& direction) {
    std::string text = "(";
    for (double number : direction) {
        char digits[32];
        auto end = std::to_chars(digits, digits + sizeof digits, number, std::chars_format::general, 6).ptr;
        // Every number brings its own comma, the last one too: the direction 0, 0, 1 gives
        // "(0,0,1,)".
        text.append(digits, end) += ',';
    }
    return text + ")";
}

void read_locator(attribute& a, record& in) {
    vec3 punch{}, pin{}, normal{};
    std::array<ref, 3> values;
    std::array<std::string, 5> given;
    in.read<
        "3d'punch direction' 3d'pin direction' 3d'normal direction' 28+:3r'values' 5s'subscript, part number, note, hot spot, change "
        "level' -27:3r'values'">(punch, pin, normal, values, given);
    a.items = {{"Punch Direction Vector", {}, {text_of(punch)}},
               {"Pin Direction Vector", {}, {text_of(pin)}},
               {"Normal Direction Vector", {}, {text_of(normal)}},
               {"Subscript", {}, one(given[0])},
               {"Part Number", {}, one(given[1])},
               {"Note Text", {}, one(given[2])},
               {"Hot Spot", {}, one(given[3])},
               {"Locator Change Level", {}, one(given[4])}};
    // The values come last here in every version, though from 28 on the record has them before the
    // texts. They carry no text of their own.
    for (ref value : values) a.items.push_back({"", value, {}});
}

void read_coordinate_note(attribute& a, record& in) {
    // The order counts: entry i names prefix i, suffix i and flag i of the record.
    constexpr std::string_view shown[] = {"x", "y", "z", "i", "j", "k", "label", "level"};
    ref first, second;
    texts text;
    std::string revision;
    std::array<std::string, 8> prefixes, suffixes;
    std::array<std::int32_t, 8> included{};
    in.read<
        "r'value' [s]'text' r'second value' s'revision' 8s'prefixes' 8s'suffixes' r'coordinate system' 8i'included' r'point' "
        "26+:i'code'">(first, text, second, revision, prefixes, suffixes, a.coordinate_system, included, a.point,
                       a.coordinate_code);
    // The text shares an item with the first value here, while read_note gives it one of its own.
    a.items = {{"", first, text}, {"", second, {}}, {"Revision", {}, one(revision)}};
    for (std::size_t i = 0; i < 8; i++) {
        std::string name(shown[i]);
        // The texts do not go through one(), so an empty prefix stays as one empty text. Each
        // entry gives three items, "prefix_x", "suffix_x" and "include_x" for the first, which
        // makes 27 with the three above.
        a.items.push_back({"prefix_" + name, {}, {prefixes[i]}});
        a.items.push_back({"suffix_" + name, {}, {suffixes[i]}});
        a.items.push_back({"include_" + name, {}, {included[i] != 0 ? "included" : "not included"}});
    }
}

// The fields of gears and splines have no names, so none of their numbers is kept and these
// attributes have no items.
void read_spur_gear(attribute&, record& in) { in.read<"h 4d b 5d">(); }
void read_helical_gear(attribute&, record& in) { in.read<"h 4d b 7d b">(); }
void read_spline(attribute&, record& in) { in.read<"h 4d b 9d">(); }

constexpr family here = family::product_definitions;

// The number in a template sets the kind or the layout, so it must stay with its name: code 3, for
// SMSP_VAL_list, reads one more integer behind the text. One row may serve several names with
// spaces between them; the twelve that share a row make plain instances, whose kind stays -1.
constexpr object_class rows[] = {
    {"SMSP_VAL_integer", 1555, here, make<ug_attribute_value<0>>},
    {"SMSP_VAL_number", 1555, here, make<ug_attribute_value<1>>},
    {"SMSP_VAL_string", 1555, here, make<ug_attribute_value<2>>},
    {"SMSP_VAL_list", 1555, here, make<ug_attribute_value<3>>},
    {"SMSP_VAL_url", 1555, here, make<ug_attribute_value<4>>},
    {"BUS_MODFR_url", 1556, here, make<ug_business_modifier<2>>},
    {"BUS_MODFR_revision", 1556, here, make<ug_business_modifier<3>>},
    {"BUS_MODFR_safety_class", 1556, here, make<ug_business_modifier<4>>},
    {"BUS_MODFR_customer_value", 1556, here, make<ug_business_modifier<5>>},

    {"SMSP_ATT_user_defined", 1554, here, make<ug_attribute_of_kind<UG_PMI_USER_DEFINED, read_nothing>>},
    {"SMSP_ATT_generic_note", 1554, here, make<ug_attribute_of_kind<UG_PMI_GENERIC_NOTE, read_note>>},
    {"SMSP_ATT_specific_note", 1554, here, make<ug_attribute_of_kind<UG_PMI_SPECIFIC_NOTE, read_note>>},
    {"SMSP_ATT_balloon_note", 1554, here, make<ug_attribute_of_kind<UG_PMI_BALLOON_NOTE, read_balloon>>},
    {"SMSP_ATT_export_control", 1554, here, make<ug_attribute_of_kind<UG_PMI_EXPORT_CONTROL, read_statement>>},
    {"SMSP_ATT_gov_security_info", 1554, here, make<ug_attribute_of_kind<UG_PMI_GOVERNMENT_SECURITY, read_statement>>},
    {"SMSP_ATT_proprietary_info", 1554, here, make<ug_attribute_of_kind<UG_PMI_PROPRIETARY, read_statement>>},
    {"SMSP_ATT_enterprise", 1554, here, make<ug_attribute_of_kind<UG_PMI_ENTERPRISE, read_enterprise>>},
    {"SMSP_ATT_process_spec", 1554, here, make<ug_attribute_of_kind<UG_PMI_PROCESS_SPECIFICATION, read_process>>},
    {"SMSP_ATT_material_spec", 1554, here, make<ug_attribute_of_kind<UG_PMI_MATERIAL_SPECIFICATION, read_material>>},
    {"SMSP_ATT_part_spec", 1554, here, make<ug_attribute_of_kind<UG_PMI_PART_SPECIFICATION, read_part_specification>>},
    {"SMSP_ATT_surface_finish", 1554, here, make<ug_attribute_of_kind<UG_PMI_SURFACE_FINISH, read_surface_finish>>},
    {"SMSP_ATT_loc_designator", 1554, here, make<ug_attribute_of_kind<UG_PMI_LOCATOR, read_locator>>},
    {"SMSP_ATT_coord_note", 1554, here, make<ug_attribute_of_kind<UG_PMI_COORDINATE_NOTE, read_coordinate_note>>},
    {"SMSP_ATT_spur_gear", 1554, here, make<ug_attribute_of_kind<UG_PMI_SPUR_GEAR, read_spur_gear>>},
    {"SMSP_ATT_helical_gear", 1554, here, make<ug_attribute_of_kind<UG_PMI_HELICAL_GEAR, read_helical_gear>>},
    {"SMSP_ATT_str_spline", 1554, here, make<ug_attribute_of_kind<UG_PMI_STRAIGHT_SPLINE, read_spline>>},
    {"SMSP_ATT_involute_spline", 1554, here, make<ug_attribute_of_kind<UG_PMI_INVOLUTE_SPLINE, read_spline>>},
    {"SMSP_ATT_lw", 1554, here, make<ug_attribute_of_kind<UG_PMI_MARK, read_mark>>},

    {"SMSP_INST_combined", UG_TYPE_PMI_INSTANCE, here, make<ug_instance_of_kind<0>>},
    {"SMSP_INST_user_defined", UG_TYPE_PMI_INSTANCE, here, make<ug_instance_of_kind<1>>},
    {"SMSP_INST_generic_note_sym SMSP_INST_specific_note_sym SMSP_INST_balloon_sym SMSP_INST_design_sym SMSP_INST_enterprise_sym "
     "SMSP_INST_process_spec_sym SMSP_INST_material_spec_sym SMSP_INST_part_spec_sym SMSP_INST_surfin_sym SMSP_INST_coord_note_sym "
     "SMSP::DraftingCombinedInstance SMSP::DraftingSurfaceFinishInstance",
     UG_TYPE_PMI_INSTANCE, here, make<ug_product_definition_instance>},

    {"SMSP_GEOM", 1551, here, make<ug_product_definition_geom>},
    {"TOL_FEAT_subfeature_tol", -1, here, make<ug_subfeature_tolerance>},
    {"SMSP_PD", UG_TYPE_PRODUCT_DEFINITION, here, make<ug_product_definition>},
};

}  // namespace

// A const in a namespace is local to its file, so extern is needed for others to link to it. The
// span refers to the rows without copying them, and is constant, so it is ready before code that
// runs at startup.
extern const std::span<const object_class> product_definition_classes = rows;

}  // namespace voran
