/*
 * Writes hole packages into small made parts, loads them and checks what the feature interface and
 * the parameter block answer. The fixture's open turns hole and standard fields into one feature
 * record, rebuilds the part from the writer and returns the first feature as a package. Each call
 * replaces the part held in made, so a package from an earlier call must not be used after it. The
 * last test writes its records itself, because open takes neither a link nor a sequence number.
 */
#include "feature/hole_package.h"
#include "made_parameters.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The quoted names are the keys under which stored fields supply values, so they must match the
// keys used in open and in the tests.
constexpr std::string_view package_text =
    "r [<EntityFeatureMap: r'hole' r i i b>]'holes' <SIMPLE_HOLE_PARMS: $releases $schema $hole'hole' 3r>'common' "
    "<SYMB_THD_PARMS: $releases $schema $thread'thread'>'thread' <HoleStandard: r'standard' r'size' r r'screw' r'fit' r h i>'made to' "
    "<CurvyToPSMOptionData: 5d 5b> r 5i";

struct hole_packages : testing::Test {
    feature_writer writer;
    std::optional<made_part> made;

    // An empty standard leaves out "made to" altogether, whereas "common" is written even for an
    // empty hole.
    UG_FEATURE_HOLE_PACKAGE* open(stored_fields hole, stored_fields standard) {
        stored_fields fields = {{"common", stored_value::of("SIMPLE_HOLE_PARMS", {{"hole", stored_value::of(std::move(hole))}})}};
        if (!standard.empty()) fields.emplace("made to", stored_value::of("HoleStandard", std::move(standard)));
        add_feature(writer.part, "HOLE PACKAGE", {"ModlFeature::HolePackageParms", std::string(package_text), std::move(fields)});
        made.emplace(writer.part);
        made->part.load_family(family::features);
        return UG_FEATURE_HOLE_PACKAGE::cast(dynamic_cast<UG_FEATURE*>(made->first(205)));
    }
    stored_value relief(int is_off, bool has_angle) {
        stored_fields sizes = {{"is off", is_off}, {"depth", writer.named(2, "relief")}};
        if (has_angle) sizes.emplace("angle", writer.named(90, "relief_angle"));
        return stored_value::of("HoleRelief", std::move(sizes));
    }
};

// A null expression gives "nothing", so a missing value fails the comparison with readable text
// and is not dereferenced.
std::string name_of(UG_PART_EXPRESSION* expression) {
    const char* name = "nothing";
    if (expression) expression->GetName(name);
    return name;
}

TEST_F(hole_packages, of_general_holes_have_no_form) {
    UG_FEATURE_HOLE_PACKAGE* package = open({}, {});
    ASSERT_TRUE(package);
    // The pointer starts without a value, so the check below also requires the refused call to set
    // it to null.
    UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION* form;
    EXPECT_EQ(package->GetFormAndDimension(form), VORAN_NOT_THIS_KIND);
    EXPECT_FALSE(form);
    UG_FEATURE_ITERATOR* holes;
    // Having no members is a success with a null list, not an error or an empty list.
    EXPECT_EQ(package->GetMembers(holes), VORAN_OK);
    EXPECT_FALSE(holes);
}

TEST_F(hole_packages, for_screws_tell_standard_and_chamfers) {
    stored_value chamfer = stored_value::of("HoleChamfer", {{"size", writer.named(0.5, "edge")}});
    // This chamfer has a size but is switched off, so it must come back as flag 0 with no value.
    stored_value unused = stored_value::of("HoleChamfer", {{"is off", 1}, {"size", writer.named(0.7, "unused")}});
    UG_FEATURE_HOLE_PACKAGE* package =
        open({{"relief", relief(0, true)}, {"chamfers", stored_value::list({chamfer, unused})}, {"is packaged", 1}},
             {{"standard", writer.named(1, "standard")}, {"screw", writer.named(1, "screw")}, {"fit", writer.named(1, "fit")}});
    UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION* form;
    ASSERT_EQ(package->GetFormAndDimension(form), VORAN_OK);
    UG_PART_EXPRESSION* value;
    std::uint8_t flag = 7;
    EXPECT_EQ(package->GetForm2StandardExpression(value), VORAN_OK);
    EXPECT_EQ(name_of(value), "standard");
    EXPECT_EQ(package->GetForm3StandardExpression(value), VORAN_NOT_THIS_KIND);
    EXPECT_FALSE(value);
    EXPECT_EQ(form->GetForm2Chamfer1Value1(value), VORAN_OK);
    EXPECT_EQ(name_of(value), "edge");
    EXPECT_EQ(form->GetForm2Chamfer2Flag(flag), VORAN_OK);
    EXPECT_EQ(flag, 0);
    EXPECT_EQ(form->GetForm2Chamfer2Value1(value), VORAN_OK);
    EXPECT_FALSE(value);
    EXPECT_EQ(form->GetForm3ReliefFlag(flag), VORAN_NOT_THIS_KIND);

    UG_FEAT_HOLE_PACKAGE block;
    ASSERT_TRUE(dynamic_cast<gives<UG_FEAT_HOLE_PACKAGE>*>(package)->give(block));
    // The fit is given by its formula, which named makes with std::to_string: 1 becomes
    // "1.000000". The relief depth below is given by its name instead.
    EXPECT_STREQ(block.fit, "1.000000");
    EXPECT_FALSE(block.thread_fit);
    EXPECT_STREQ(block.relief_depth, "relief");
    EXPECT_STREQ(block.start_chamfer.size, "edge");
    EXPECT_TRUE(block.start_chamfer.is_there && !block.end_chamfer.is_there && block.flag);
}

TEST_F(hole_packages, know_their_form_by_what_they_have) {
    // In these cases no relief means a drilled hole, and a relief in use means threaded with an
    // angle and clearance without one. A relief that is off gives threaded even without an angle.
    const struct {
        bool has_relief;
        int is_off;
        bool has_angle, has_standard;
        std::uint32_t form;
    } cases[] = {{false, 0, false, true, UG_HOLE_FORM_DRILL},
                 {true, 0, true, false, UG_HOLE_FORM_THREADED},
                 {true, 0, false, false, UG_HOLE_FORM_CLEARANCE},
                 {true, 1, false, true, UG_HOLE_FORM_THREADED}};
    for (const auto& c : cases) {
        // Without a fresh writer the packages of earlier cases would stay in the part, and open
        // would return the first of them.
        writer = feature_writer();
        stored_fields hole, standard;
        if (c.has_relief) hole.emplace("relief", relief(c.is_off, c.has_angle));
        if (c.has_standard) standard.emplace("size", writer.named(3, "size"));
        std::uint32_t form = 7;
        EXPECT_EQ(open(hole, standard)->GetForm(form), VORAN_OK);
        EXPECT_EQ(form, c.form);
    }
}

// Its number in the part navigator counts for the feature behind the link too.
TEST_F(hole_packages, of_other_parts_are_linked) {
    // This feature is written first, so first(205) below finds it and not the link. Its own number
    // is -1, and the expected 12 comes from the link.
    record_writer& other = add_feature(writer.part, "SPLINE", {"BCURVE_feature_parms", "$curve r"}, {{"sequence", -1}});
    add_feature(
        writer.part, "LINKED HOLE PACKAGE",
        {"ModlFeature::LinkedHolePackageParms", std::string(package_text) + " r $wave r'linked' r i", {{"linked", other}}},
        {{"sequence", 12}});
    made_part made(writer.part);
    made.part.load_family(family::features);
    std::int32_t number = 0;
    EXPECT_EQ(dynamic_cast<UG_FEATURE*>(made.first(205))->GetSequenceNumber(number), VORAN_OK);
    EXPECT_EQ(number, 12);
}

}  // namespace
}  // namespace voran
