/*
 * Checks what the reader makes of a stored feature: its type code and name, its parameters, and
 * the tail with its place in the history. Most tests write one feature, fetch it through
 * first_feature and compare its fields; the last one asks curves for the features that made them.
 * Parameters of an unknown class come out as null, but the tail has to be found all the same.
 */
#include "made_parameters.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Loads the family before asking for a record. The cast is to a reference, so a record of another
// type throws std::bad_cast.
ug_feature_record& first_feature(made_part& part) {
    part.part.load_family(family::features);
    return dynamic_cast<ug_feature_record&>(*part.first(205));
}

struct stored_feature {
    const char *type, *class_name;
    int code;
    const char* shown;
    bool has_parameters;
};
// A stored type decides: SPLINE keeps 1063 even with an unknown class. An empty type falls back on
// the class, so ICURVES_parms gives 1066. If neither is known, the code is -100 and the name is
// the stored text, the type before the class.
constexpr stored_feature features[] = {
    {"SPLINE", "BCURVE_feature_parms", 1063, "SPLINE", true},
    {"FSET", "FSET_parms", 1053, "Feature Group", true},
    {"", "ICURVES_parms", 1066, "INTERSECTION_CURVES", true},
    {"SPLINE", "made_by_a_later_release", 1063, "SPLINE", false},
    {"A later type", "of_a_later_release", -100, "A later type", false},
    {"", "of_a_later_release", -100, "of_a_later_release", false},
};
// Gives the layout in which the parameters are written. Classes outside the three named ones share
// the last layout, which the reader is expected to leave unread.
constexpr std::string_view text_of_class(std::string_view name) {
    if (name == "BCURVE_feature_parms") return "$curve r";
    if (name == "FSET_parms") return "16d -27:b [r] b 28+:(i b) 32+:r";
    if (name == "ICURVES_parms")
        return "$curve d 29+:d 2[r] 2x [r] [r] -24:x 25+:(b [r]) i -24:i i 26+:x i 2r 25+:r 25:i 29+:(i b)";
    return "7d 3r s";
}

// Also when a later release changed the parameters: the tail is found from behind.
TEST(feature_records, have_a_type_and_a_place_in_the_history_in_all_releases) {
    for (int version : {18, 20, 21, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 36})
        for (bool is_packed : {false, version >= 21})
            for (const stored_feature& stored : features) {
                SCOPED_TRACE(testing::Message()
                             << version << (is_packed ? " packed " : " ") << stored.type << ' ' << stored.class_name);
                part_writer writer{.version = version, .is_packed = is_packed};
                add_feature(writer, stored.type, {stored.class_name, std::string(text_of_class(stored.class_name))},
                            {{"sequence", 300}, {"status", 4}, {"relation", 2}});
                made_part made(writer);
                ug_feature_record& feature = first_feature(made);
                EXPECT_EQ(feature.type_code, stored.code);
                // Only the last row shows its class name, so from version 25 on
                // UGS::of_a_later_release is expected there, and the bare name before that.
                const bool has_namespace = version >= 25 && std::string_view(stored.shown) == stored.class_name;
                EXPECT_EQ(feature.type_name, (has_namespace ? "UGS::" : "") + std::string(stored.shown));
                EXPECT_EQ(feature.parameters != nullptr, stored.has_parameters);
                // The tail is checked for the rows with unread parameters too, so finding it must
                // not depend on knowing their layout.
                EXPECT_EQ(feature.tail.sequence, 300);
                EXPECT_EQ(feature.tail.relation, 2);
                std::uint8_t is_gone = 0;
                EXPECT_EQ(feature.GetStatusFlag(is_gone), VORAN_OK);
                EXPECT_EQ(is_gone, 1);
            }
}

TEST(feature_records, were_understood_when_no_byte_is_left) {
    for (bool has_more : {false, true}) {
        part_writer writer;
        // The extra integer is there only when has_more is set. Class and layout are known both
        // times, so the left-over bytes alone cost the feature its parameters.
        add_feature(writer, "SPLINE", {"BCURVE_feature_parms", "$curve r"}, {{"sequence", 300}}).until(has_more ? 99 : 0).i(7);
        made_part made(writer);
        EXPECT_EQ(first_feature(made).parameters == nullptr, has_more);
    }
}

// No file shows how these records end.
TEST(feature_records, of_unseen_releases_may_have_more_behind_their_tail) {
    for (auto [version, is_packed] : {std::pair(15, false), {16, false}, {17, false}, {19, false}, {22, false}, {22, true}})
        for (bool is_known : {true, false}) {
            SCOPED_TRACE(testing::Message() << version << (is_packed ? " packed " : " ") << is_known);
            part_writer writer{.version = version, .is_packed = is_packed};
            const stored_value owned = stored_value::of({{"body", 8}, {"kind", 6005}});
            // Unlike in the test above, bytes behind the tail must not cost the parameters here.
            // Sequence and relation must also be right for the unknown class, whose parameters the
            // reader cannot measure.
            add_feature(writer, "SPLINE", {is_known ? "BCURVE_feature_parms" : "made_by_a_later_release", "$curve r"},
                        {{"closing", stored_value::of({{"sequence", 300}, {"relation", 2}, {"owned", owned}})}})
                .b(0, 0, 0);
            made_part made(writer);
            const ug_feature_record& feature = first_feature(made);
            EXPECT_EQ(feature.parameters != nullptr, is_known);
            EXPECT_EQ(feature.tail.sequence, 300);
            EXPECT_EQ(feature.tail.relation, 2);
        }
}

// A damaged list may go round.
TEST(feature_records, of_old_releases_keep_their_transforms_in_lists) {
    part_writer writer{.version = 16};
    record_writer& transform = writer.store(3).add("TRANSFORM");
    record_writer &first = writer.store(3).add("CM_NODE"), &second = writer.store(3).add("CM_NODE");
    first.r(second, -1, transform);
    // The link back to the first node closes a ring, so following the links alone would never end.
    second.r(first, -1, transform);
    record_writer& list = writer.store(3).add("CM_LIST").r(first, second).i(2);
    add_feature(writer, "BOSS", {"BREP_PARMS", ""}, {{"first list", list}, {"sequence", 3}});
    made_part made(writer);
    const ug_feature_record& feature = first_feature(made);
    EXPECT_EQ(feature.tail.sequence, 3);
    // There is one entry for each node and none for a second round. Both nodes name the same
    // TRANSFORM, so equal entries are kept, not merged.
    EXPECT_EQ(feature.tail.transforms, std::vector<ref>(2, ref{transform.number()}));
}

// Also those that only the labels name.
TEST(curve_features, are_known_to_the_curves_that_they_made) {
    feature_writer writer;
    record_writer &given = add_curve(writer.part, "POINT").d(1, 2, 3).c(""),
                  &made = add_curve(writer.part, "POINT").d(1, 2, 3).c("");
    // Nothing but this label ties made to the feature, while given is one of the feature's
    // parameters.
    const stored_value label = stored_value::of("TRACK_curve_target_entity", {{"curve", writer.object(made)}});
    const stored_value labels = stored_value::of("TRACK_label_table", {{"curves", stored_value::list({label})}});
    add_feature(writer.part, "CURVE_LENGTH",
                {"CURVE_LENGTH_parms",
                 "$curve'common' 2d r'given' 3r 3i b",
                 {{"common", stored_value::of({{"labels", labels}})}, {"given", writer.object(given)}}});
    made_part part(writer.part);
    for (const record_writer* curve : {&given, &made}) {
        UG_FEATURES* makers = nullptr;
        EXPECT_EQ(part.part.store(store_kind::model)->get_object_by_tag(curve->tag)->GetOwningFeatures(makers), VORAN_OK);
        // A curve that a feature merely uses has no makers. The call succeeds for both curves, so
        // only the pointer tells them apart.
        EXPECT_EQ(makers != nullptr, curve == &made);
    }
}

}  // namespace
}  // namespace voran
