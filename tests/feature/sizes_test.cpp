/*
 * Checks which value of a record ends up in which size of its block. For each row of a table the
 * test writes one feature with values named by letters, opens the part, and lets the function of
 * that row turn the block into a line of text. That line must equal the expected one. As each
 * letter also has its own number, a value in the wrong place shows whether the block gives names
 * or numbers.
 */
#include "made_parameters.h"
#include "voran/form_features.h"
#include "voran/hole_features.h"
#include "voran/shape_features.h"

#include <gtest/gtest.h>

#include <sstream>

namespace voran {
namespace {

// "length width 3": names of expressions and numbers, with - for a value without a name
std::string line() { return ""; }
// Takes one item and calls itself for the rest until the empty overload ends it. The space is
// added only if more items follow, so 1014, "a" and null give "1014 a -".
template <class First, class... Rest> std::string line(First first, Rest... rest) {
    std::ostringstream text;
    // The test for null is compiled for pointers alone. A number 0 is therefore written as 0 and
    // not as a dash.
    if constexpr (std::is_pointer_v<First>) text << (first ? first : "-");
    else text << first;
    return text.str() + (sizeof...(rest) ? ' ' + line(rest...) : "");
}

std::string pocket(made_part& made) {
    auto b = block_of<UG_FEAT_POCKET>(made);
    return line(b.type_code, b.length, b.width, b.depth, b.corner_radius, b.floor_radius, b.taper_angle);
}
std::string hole(made_part& made) {
    auto b = block_of<UG_FEAT_HOLE>(made);
    return line(b.type_code, b.diameter, b.top_diameter, b.depth, b.top_size, b.tip_angle, b.taper_angle);
}
std::string slot(made_part& made) {
    auto b = block_of<UG_FEAT_SLOT>(made);
    return line(b.type_code, b.width, b.depth, b.t_sizes[0], b.t_sizes[1], b.side_size, b.length);
}
std::string groove(made_part& made) {
    auto b = block_of<UG_FEAT_GROOVE>(made);
    return line(b.type_code, b.sizes[0], b.sizes[1], b.sizes[2]);
}
std::string cone(made_part& made) {
    auto b = block_of<UG_FEAT_CONE>(made);
    return line(b.sizes[0], b.sizes[1], b.sizes[2], b.sizes[3], b.numbers[0], b.numbers[1], b.numbers[2]);
}
std::string scale(made_part& made) {
    auto b = block_of<UG_FEAT_SCALE>(made);
    return line(b.kind, b.factors[0], b.factors[1], b.factors[2]);
}

// Also covers the type code and the first parameter of the part, so its line starts with "1020 a
// 1" before the sizes. The position adds its first and third numbers, 7 and 9.
std::string boss(made_part& made) {
    UG_FEATURES* features = nullptr;
    made.answers.GetFeatures(&features);
    std::int32_t code = 0;
    features->GetTypeCode(features->GetFeatures()->GetFeatureId(0), code);
    const char *name = nullptr, *formula = nullptr;
    double value = 0;
    features->GetParameters()->GetParameter(0, name, formula, value);
    auto b = block_of<UG_FEAT_BOSS>(made);
    return line(code, name, value, b.diameter, b.height, b.taper_angle, b.head.position[0], b.head.position[2]);
}
// The third item is the operation, which is 1 because the record is written with a relation of 1.
std::string cylinder(made_part& made) {
    auto b = block_of<UG_FEAT_CYLINDER>(made);
    return line(b.sizes[0], b.sizes[1], b.operation, b.head.position[0], b.head.position[2], b.head.direction[2]);
}
std::string datum(made_part& made) {
    // The plane is the result of the feature record and takes its id from the sequence there, 4,
    // so the features are loaded before it is asked.
    made.part.load_family(family::features);
    return line(UG_DATUM_PLANE::cast(made.first(UG_TYPE_DATUM_PLANE))->GetFeatureId());
}

// The values of a record have the names a, b, c and so on, and the numbers 1, 2, 3. It is the fourth feature, unites, and stands at
// 7, 8, 9.
constexpr struct {
    // Some sizes are names in the block and others plain numbers. In the CSUNK_HOLE row a, b and c
    // come back as names, but d and e as 4 and 5. In the TAPER_HOLE row c is the third value and
    // gives 3, and the missing top diameter gives a dash. A uniform scale repeats its one factor
    // three times.
    const char *type, *class_name, *text;
    std::string (*sizes)(made_part&);
    const char* expected;
} features[] = {
    {"RECT_POCKET", "RECT_POCKET_PARMS", "$place 3r r'a' r'b' r'c' r'd' r'e' r'f' 2r", pocket, "1014 a b c d e f"},
    {"CSUNK_HOLE", "CSUNK_HOLE_PARMS", "$hole r'a' r'b' r'c' r'd' r'e'", hole, "1019 a b c 4 5 0"},
    {"TAPER_HOLE", "ModlFeature::TaperHoleParms", "$hole r'a' r'b' r r'c'", hole, "1048 a - b 0 0 3"},
    {"T_SLOT", "T_SLOT_PARMS", "$place 3r r'a' r'b' r'c' r'd' r'e' i 2r", slot, "1025 a b c d - e"},
    {"U_SLOT", "U_SLOT_PARMS", "$place 3r r'a' r'b' r'c' r'd' i 2r", slot, "1024 a b - - c d"},
    {"U_GROOVE", "U_GROOVE_PARMS", "$place r'a' r'b' r'c' 2r", groove, "1030 a b c"},
    {"BOSS", "BOSS_PARMS", "$place'place' r'a' r'b' r'c'", boss, "1020 a 1 a b c 7 9"},
    {"CYLINDER", "CYLINDER_PARMS", "b 6d $place'place' r'a' r'b' 2r i b", cylinder, "a b 1 7 9 1"},
    {"DATUM_PLANE", "DATUM_PLANE_PARMS", "$datum h r", datum, "4"},
    {"CONE", "CONE_PARMS", "b 6d 3r r'a' r'b' r'c' r'd' r'e' 3r 2r i 3r 13h", cone, "a b c d 2 3 4"},
    {"", "DD_uniform_scale_body_parms", "$scale $scale_origin r'a' r", scale, "0 a a a"},
    {"", "DD_non_uni_scale_body_parms", "$scale $scale_origin r'a' r'b' r'c' r", scale, "1 a b c"},
};

TEST(sizes, go_by_the_names_of_their_expressions) {
    for (const auto& feature : features) {
        feature_writer writer;
        stored_fields values;
        // Only letters that the layout has in quotes get a value. The quote is part of the search,
        // so the type b in "b 6d" does not count as the name b. The number is the count of values
        // so far plus one, which makes a 1 and b 2.
        for (const char* name : {"a", "b", "c", "d", "e", "f"})
            if (std::string_view(feature.text).find('\'' + std::string(name)) != std::string_view::npos)
                values.emplace(name, writer.named(static_cast<double>(values.size()) + 1, name));
        // Added after the loop, as it would otherwise raise the numbers of the letters.
        values.emplace("place", stored_value::of({{"position", writer.point(7, 8, 9)}, {"direction", writer.point(0, 0, 1)}}));
        // Every feature gets this plane as its result, though only the row for datum planes looks
        // at it.
        record_writer& plane = add_geometry(writer.part, "DPLANE").d(0).c("").i(0).b(0, 0);
        add_feature(writer.part, feature.type, {feature.class_name, feature.text, values},
                    {{"result", writer.object(plane)}, {"sequence", 4}, {"relation", 1}});
        made_part made(writer.part);
        EXPECT_EQ(feature.sizes(made), feature.expected) << feature.class_name;
    }
}

}  // namespace
}  // namespace voran
