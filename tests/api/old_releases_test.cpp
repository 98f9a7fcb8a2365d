/*
 * Writes one record per table row in the layout of an old release, opens the part and compares a
 * short text made from the answers. A subject joins the two halves: write puts named values into
 * the places that the layout names, and answer gets them back through the blocks, casts and
 * getters that new parts use, too. A layout that is read wrongly therefore shows as a wrong or
 * missing name or number. The test makes the values a, b and c first, because the records refer to
 * them, and opens the part only after write is done.
 */
#include "drawing/tables.h"
#include "feature/made_parameters.h"
#include "geometry/geometry.h"
#include "voran/form_features.h"
#include "voran/hole_features.h"
#include "voran/pattern_features.h"
#include "voran/shape_features.h"

#include <gtest/gtest.h>

// Objects of releases that no real file here shows, and what a host must get. Each row has the whole layout that its release wrote, so
// a change of the layouts that all releases share can't hide a fault.
namespace voran {
namespace {

// Values have the names a, b and c; a list has one item.
struct subject {
    // Both members are plain pointers, which lambdas without captures convert to, so subjects can
    // be constexpr. The values come by value because write_feature adds to its own copy.
    void (*write)(feature_writer& writer, std::string layout, stored_fields values);
    std::string (*answer)(made_part& made);
};

// A null name becomes a dash, so a missing value can be joined to others and is seen in the
// expected text, as in "- a b".
std::string text(const char* name) { return name ? name : "-"; }

// --- features

template <fixed_text type, fixed_text class_name, fixed_text item>
void write_feature(feature_writer& writer, std::string layout, stored_fields values) {
    // The item copies the values before emplace adds the list, so it holds a, b and c but not the
    // list itself.
    values.emplace("items", stored_value::list({stored_value::of(std::string(item.view()), values)}));
    // The point is the result of the feature, and 5 is the number that the datum plane row expects
    // to read back from it.
    add_feature(writer.part, std::string(type.view()), {std::string(class_name.view()), std::move(layout), std::move(values)},
                {{"result", writer.object(add_geometry(writer.part, "POINT"))}, {"sequence", 5}});
}

// Names are template arguments, so each instance of write_feature is an ordinary function that
// fits the pointer in subject. Extrude and revolve share the type SWP104, and only the class name
// tells them apart.
constexpr subject extrude{write_feature<"SWP104", "SWEEP_extruded_parms", "">, [](made_part& made) {
                              auto block = block_of<UG_FEAT_SWEEP_EXTRUDED>(made);
                              return text(block.start) + " to " + text(block.end);
                          }};
constexpr subject revolve{write_feature<"SWP104", "SWEEP_revolved_parms", "">, [](made_part& made) {
                              auto block = block_of<UG_FEAT_SWEEP_REVOLVED>(made);
                              return text(block.start_angle) + " to " + text(block.end_angle);
                          }};
constexpr subject blend{write_feature<"BLEND", "BLEND_feature_parms", "BLEND_edge_def">, [](made_part& made) {
                            auto block = block_of<UG_FEAT_EDGE_BLEND>(made);
                            // The radius of the feature comes first, then those of each set. With
                            // one set of two radii, "c a b" means c for the feature and a and b
                            // for the set; "c - -" means that the set has none.
                            std::string radii = text(block.radius);
                            for (std::int32_t i = 0; i < block.set_count; i++)
                                for (const char* radius : block.sets[i].radii) radii += " " + text(radius);
                            return radii;
                        }};
constexpr subject chamfer{write_feature<"CHAMFER", "CHAMFER_PARMS", "">, [](made_part& made) {
                              auto block = block_of<UG_FEAT_CHAMFER>(made);
                              return text(block.first_offset) + " " + text(block.second_offset);
                          }};
// Both tapers use this function: they are written with different classes but must answer with the
// same block.
std::string angle_of_taper(made_part& made) { return text(block_of<UG_FEAT_TAPER>(made).angle); }
constexpr subject taper{write_feature<"TAPER", "TAPER_PARMS", "">, angle_of_taper};
constexpr subject edge_taper{write_feature<"", "DD_taper_edges_body_parms", "">, angle_of_taper};
constexpr subject hole{write_feature<"SIMPLE HOLE", "SIMPLE_HOLE_PARMS", "">, [](made_part& made) {
                           auto block = block_of<UG_FEAT_HOLE>(made);
                           return text(block.diameter) + " " + text(block.depth);
                       }};
// The number of the feature that made the datum
constexpr subject datum_plane{write_feature<"DATUM_PLANE", "DATUM_PLANE_PARMS", "">, [](made_part& made) {
                                  // The number belongs to the feature but is read from the point,
                                  // so the features are loaded before the point is asked.
                                  made.part.load_family(family::features);
                                  // The cast is to a reference, so a point of an unexpected class
                                  // throws instead of giving a null pointer.
                                  return std::to_string(dynamic_cast<ug_geometry&>(*made.first(UG_TYPE_POINT)).feature.id);
                              }};

constexpr subject face_blend{write_feature<"FACE_BLEND", "BLEF_attach_parms", "MODL_law">,
                             [](made_part& made) { return text(block_of<UG_FEAT_FACE_BLEND>(made).radius); }};
constexpr subject pad{write_feature<"", "GEN_PAD_PARMS", "CM_profile">,
                      [](made_part& made) { return text(block_of<UG_FEAT_GENERAL_PAD>(made).value6); }};
constexpr subject user_defined{write_feature<"UDF_DEF", "UDFS_def_parms", "VISED_cgm_object">, [](made_part& made) {
                                   return std::to_string(block_of<UG_FEAT_UDF>(made).member_count) + " member";
                               }};
constexpr subject group{write_feature<"FSET", "FSET_parms", "">,
                        [](made_part& made) { return std::to_string(block_of<UG_FEAT_GROUP>(made).count) + " member"; }};

// --- what stands on drawings, and expressions

// Drawn in the plane of X and Y
template <fixed_text class_name> void write_drawn(feature_writer& writer, std::string layout, stored_fields) {
    store_writer& model = writer.part.store(1);
    // The position 1, 2, 3 is written twice, in this anchor and as the origin of the drawn record.
    // A layout names one of the two, so notes of version 17, which use the anchor, and of version
    // 22, which use the origin, must give the same answer.
    record_writer& anchor = model.add("ASSOC_annotation_point").layout("2h 2r 3d'position' r", {{"position", {1, 2, 3}}});
    record_writer& member = add_geometry(writer.part, "DIM_VERT");
    record_writer& drawn = model.add(class_name.view());
    // All four fields are offered to every layout, and those it doesn't name are left out. The
    // dimension of version 15 names none and so answers "{ 0, 0, 0 } 0".
    drawn.layout(layout, {{"anchor", anchor}, {"origin", {1, 2, 3}}, {"value", 12.5}, {"members", member}});
    // The matrix has the axes (1, 0, 0) and (0, 1, 0), so a place on the drawing keeps its
    // coordinates in the model: 1, 2, 3 stays 1, 2, 3.
    link_object(drawn, 0x40010061, model.add("MATRIX").H().S().d(1, 0, 0, 0, 1, 0));
}

constexpr subject note{write_drawn<"ANN_NOTE">, [](made_part& made) {
                           made.part.load_family(family::annotations);
                           auto* found = UG_ANNOTATION::cast(made.first(UG_TYPE_ANNOTATION));
                           return testing::PrintToString(point_of([&](double* to) { found->GetModelOrigin(to); }));
                       }};
constexpr subject dimension{write_drawn<"DIM_HORIZ">, [](made_part& made) {
                                made.part.load_family(family::dimensions);
                                auto* found = UG_DIMENSION::cast(made.first(UG_TYPE_DIMENSION));
                                // Record, kind and value start without a value, so the getters
                                // must write them even if the file stores nothing for them.
                                UG_DIMENSION_RECORD record;
                                std::uint32_t kind;
                                double value;
                                found->GetDimension(kind, record);
                                found->GetValue(value);
                                return testing::PrintToString(record.origin) + " " + testing::PrintToString(value);
                            }};
constexpr subject dimension_set{write_drawn<"DIM_CHAIN">, [](made_part& made) {
                                    made.part.load_family(family::dimensions);
                                    auto* found = UG_DIMENSION_SET::cast(made.first(UG_TYPE_DIMENSION_SET));
                                    // The count comes from the field 'members', a list to which
                                    // write_drawn gives one dimension.
                                    return std::to_string(found->GetDimensions()->GetCount());
                                }};
constexpr subject table_section{write_drawn<"TABNOT_section">, [](made_part& made) {
                                    made.part.load_family(family::tables);
                                    auto* found = dynamic_cast<ug_table_section*>(made.first(UG_TYPE_TABLE));
                                    // Rows come from 'members' as well, so one member in the
                                    // record means one row.
                                    return std::to_string(found->rows.size());
                                }};
constexpr subject expression{
    [](feature_writer& writer, std::string layout, stored_fields) {
        // The values a, b and c are not used here; the expression brings its own name, formula and
        // number.
        writer.part.store(4).add("EXP_expression").layout(layout, {{"name", "width"}, {"formula", "12.5"}, {"value", 12.5}});
    },
    [](made_part& made) {
        UG_EXPRESSIONS* all = made.answers.GetExpressions();
        // The test has made a, b and c before this record, so the expression is looked up from the
        // end of the list and not at index 0.
        const UG_EXPRESSION* last = all->GetExpression(all->GetCount() - 1);
        return text(last->name) + " " + testing::PrintToString(last->value.number);
    }};

// The start that all sweeps share. The blank at the end is needed because neighbouring literals
// are joined: without it, the last b and the 9d that follows would run together.
#define SWEEP "4d 2<CM_profile: > [r] 5[i] 2i i h i 2h b "
// The argument is joined to the literals around it, so it must be a literal itself. It fills the
// place of the radii within the one edge set that becomes 'items'.
#define SET(radii) "[<BLEND_edge_def: r b d [h d r r b] r " radii " b>]'items' "

// In a layout, a number repeats what follows it, square brackets hold a list and angle brackets a
// nested record with its class. A quoted name tells which value fills the place before it, so
// 3d'position' takes three numbers. Rows of one version may differ, as the two revolved sweeps of
// version 17 do: the second has one more reference, filled with c. To cover another release, add a
// row with its full layout and not a shared macro that later changes could touch.
constexpr struct {
    // The version chooses the format that is written, while the release goes into the save record;
    // a row has to give both.
    int version;
    const char* release;
    subject what;
    const char *layout, *expected;
} objects[] = {
    {15, "Unigraphics V15.0.0.1", extrude, SWEEP "9d r'a' r'b' 3r", "a to b"},
    {17, "Unigraphics V17.0.2.3", extrude, SWEEP "9d r'a' r'b' 3r", "a to b"},
    {18, "Unigraphics V18.0.4.1", extrude, SWEEP "9d r'a' r'b' 3r r", "a to b"},
    {17, "Unigraphics V17.0.2.3", revolve, SWEEP "12d r'a' r'b' 2r", "a to b"},
    {17, "Unigraphics V17.0.2.3", revolve, SWEEP "12d r'a' r'b' 2r r'c'", "a to b"},  // about an axis
    {15, "Unigraphics V15.0.0.1", blend, "r'c' " SET("") "5b", "c - -"},
    {16, "Unigraphics V16.0.1.1", blend, "r'c' " SET("r'a' r'b'") "5b", "c a b"},
    {17, "Unigraphics V17.0.2.3", blend, "r'c' " SET("r'a' r'b'") "6b", "c a b"},
    {19, "Unigraphics NX 1.0.3.2", blend, "d " SET("r'a' r'b'") "r'c' 7b", "c a b"},
    {21, "NX 3.0.0.11", blend, "d " SET("r'a' r'b'") "r 3b i r [r] 2r 10b", "- a b"},
    {16, "Unigraphics V16.0.1.1", chamfer, "r'a' r'b' 2r [r] i 3b r 3b", "a b"},
    {15, "Unigraphics V15.0.0.1", taper, "3d r'a' i 2r 2b", "a"},
    {16, "Unigraphics V16.0.1.1", taper, "2d r'a' i 6r 2r 2b", "a"},
    {28, "NX 7.5.4.4", taper, "2d r'a' 7r 3[r] 2r 2r 4b", "a"},
    {16, "Unigraphics V16.0.1.1", edge_taper, "2d 3r r'a' r 2b b [r] r", "a"},
    {28, "NX 7.5.4.4", edge_taper, "2d 3r r'a' [r] r i 4b b [r] [r] [b] 3r", "a"},
    {17, "Unigraphics V17.0.2.3", hole, "6r r'a' r'b' r", "a b"},
    {16, "Unigraphics V16.0.1.1", face_blend,
     "2<BLEF_wall_data: [r] b> r [r] <MODL_law: 11d <_: > 3[d] [r] 2r h r 3i>'items' r'a' [r] [<_: > [r] i] 2<_: > [r] 3b [r] 2[r] 8i h 4b",
     "a"},
    {17, "Unigraphics V17.0.2.3", pad,
     "12d 2[r] r <CM_profile: 11d <_: > 3[d] [2r] h r 3i>'items' <_: [r] b [h] [d] 2b r i> r <_: [r] b [h] [d] 2b r i> r <_: > r <_: > "
     "r 8i [h] 2h r'a' 5b 3r 2i r i r r i 4r",
     "a"},
    {27, "NX 7.0.1.7", user_defined, "16d [h] [r]'a' b [r] [s] b [b] i <VISED_cgm_object: 4d b [h] [h 7d] r 2i r [r] r>'items'",
     "1 member"},
    {32, "NX 10.0.0.24", group, "16d [r]'a' b i b r", "1 member"},
    {17, "Unigraphics V17.0.2.3", datum_plane, "b h h r r 7d", "5"},  // also when the layout is unknown
    {15, "Unigraphics V15.0.0.1", dimension, "H S D 8b", "{ 0, 0, 0 } 0"},
    {17, "Unigraphics V17.0.2.3", dimension, "H S D [r] r <_: > 2r 2f i r 4f 3f'origin' 8b", "{ 1, 2, 3 } 0"},
    {17, "Unigraphics V17.0.2.3", note, "H S D [r] r'anchor' 8b", "{ 1, 2, 3 }"},
    {20, "NX 3.0.0.9", dimension, "H S D h [r] r <_: > 2r 2f r i r 3f'origin' 4f 2b 2h 2b d'value' r b 3f b h",
     "{ 1, 2, 3 } 12.5"},
    {22, "NX 4.0.0.5", dimension, "H S D h [r] r <_: > 3r 2f i 2r b r 3f'origin' 4f 2b 2h 2b d'value' r b 3f 3b h",
     "{ 1, 2, 3 } 12.5"},
    {22, "NX 4.0.0.5", dimension_set, "H S D h [r] r <_: > 2r 2f r i d [r]'members' [d]", "1"},
    {22, "NX 4.0.0.5", note, "H S D h [r] r <_: > 2r 2f r i r 3f'origin' 4f 2b <_: > h b", "{ 1, 2, 3 }"},
    {23, "NX 4.0.0.10", table_section, "H S D h [r] r <_: > 3r 2f i r b 2d [r] [i] [r]'members' 3f i 3b", "1"},
    {25, "NX 6.0.0.20", expression, "2h s'name' s'formula' r b <_: > i 2b d'value' 2r", "width 12.5"},
};

TEST(old_releases, answer_as_new_ones_do) {
    for (const auto& object : objects) {
        // All rows share one comparison, so the trace is what tells which release and layout
        // failed.
        SCOPED_TRACE(testing::Message() << object.release << ": " << object.layout);
        feature_writer writer(object.version);
        writer.part.saves = {{1000000000, object.release, "anna"}};
        stored_fields values;
        // The values become references to named objects, which must be in the part before the
        // record that points to them.
        for (const char* name : {"a", "b", "c"}) values.emplace(name, writer.named(1, name));
        object.what.write(writer, object.layout, values);
        made_part made(writer.part);
        // The answer is a std::string, so the characters are compared and not the addresses.
        EXPECT_EQ(object.what.answer(made), object.expected);
    }
}

}  // namespace
}  // namespace voran
