/*
 * Reads the parameters of curve features and tells the curves they made which feature that was.
 * Each row of the table joins a class name to a layout text and a struct. The quoted names in the
 * text stand for the struct's fields, in the order of those fields, and everything without a name
 * is read past. Once a record is read, connect visits the references in the struct, so a struct
 * must hold only curves that the feature made.
 */
#include "feature/feature_blocks.h"
#include "feature/feature_record.h"

namespace voran {
namespace {

// Of curves only those that the feature made are kept: they answer which feature that was.
template <class Made> struct curves : feature_parameters {
    Made made;
    void connect() override {
        // This runs for the references inside labels and nested lists too, so a curve that is
        // named both in a label and directly is told twice.
        auto tell = [&](ref curve) { feature->tell(feature->target<ug_entity_details>(curve)); };
        visit_references(made, tell);
    }
};

// Most releases label the curves, and some name them only there.
struct labelled_curve {
    // A struct around one reference, because the items of these lists are objects with fields of
    // their own and not bare references.
    ref curve;
};
struct curve_labels {
    std::vector<labelled_curve> curves;
};
// Also used alone, as the whole of what is kept, for ModlCurve::ExtractCurvesParms. There the text
// fills the labels directly.
struct common_fields {
    curve_labels labels;
};

// For layouts that name no curve outside the labels, such as those of TRIM_CURVE and CURVE_LENGTH.
struct labelled_curves {
    common_fields common;
};
struct made_curve {
    common_fields common;
    ref curve;
};
struct made_curves {
    common_fields common;
    std::vector<ref> curves;
};
// Each row of the lookup table has two references. The first has no name in the text, so it is not
// kept and its object is not told.
struct mirrored_curves {
    common_fields common;
    std::vector<labelled_curve> curves;
};
// Two levels of lists: one entry for each row of the lookup table, and in it the curves of that
// row. The other references of a row are read past.
struct projected_curves {
    struct projection {
        std::vector<ref> curves;
    };
    common_fields common;
    std::vector<projection> curves;
};
// These records begin with the extract block, so there are no common fields and no labels.
struct extracted_curves {
    std::vector<ref> curves;
};

// For records that one text describes from start to end. The text is a template argument, so each
// layout becomes a class of its own.
template <class Made, fixed_text text> struct curves_by final : curves<Made> {
    void read(record& in) override { in.fill<text, feature_blocks>(this->made); }
};
template <class Made, fixed_text text> std::unique_ptr<feature_parameters> make() {
    return std::make_unique<curves_by<Made, text>>();
}

// How a bridge curve meets its neighbours differs behind the common fields.
template <fixed_text text> struct bridge final : curves<made_curve> {
    // The second read continues where the first stopped, so the order is fixed. For
    // BRIDGECRV_conic_parms the rest is "r", one more reference, which must be consumed although
    // nothing keeps it.
    void read(record& in) override {
        in.fill<"$curve'common' 3d 2$profile 2r 7x r'curve' i 3x i 4x 5i 2x 2r 2i b", feature_blocks>(made);
        in.read<text>();
    }
};
// Gives the table a plain function to point to, one for each text.
template <fixed_text text> std::unique_ptr<feature_parameters> make_bridge() { return std::make_unique<bridge<text>>(); }

template <fixed_text text> struct projection final : curves<projected_curves> {
    void read(record& in) override {
        in.fill<
            "$curve'common' 29:h d 28+:d 29+:d 2[r] r "
            "[<CPROJ_lookup_table: 36+:([h] h i b 2h 3d 2[r] r 2[h] 2i 2r 2i 2b) [r]'curves' 2r>]'projected' "
            "28+:[<_: 13d 2i>] 2i 2r i 30+:i b",
            feature_blocks>(made);
        // As for bridges, this consumes the part that differs by class. No blocks are passed here,
        // so these texts use plain codes without "$" names.
        in.read<text>();
    }
};
template <fixed_text text> std::unique_ptr<feature_parameters> make_projection() { return std::make_unique<projection<text>>(); }

// A third entry gives the type of the feature and parts rows with the same class name:
// ABC_feature_parms stands for LINE and ARC here, and for POINT among the datums. Several class
// names in one string share a layout. A new name in a text needs a field at the same position in
// its struct.
constexpr parameter_class rows[] = {
    {"ABC_feature_parms", make<made_curve, "$curve'common' r'curve' 29+:b">, "LINE"},
    {"ABC_feature_parms", make<made_curve, "$curve'common' r'curve' 29+:b">, "ARC"},
    {"BCURVE_feature_parms", make<made_curve, "$curve'common' r'curve'">},
    {"HELIX_feature_parms", make<made_curve, "$curve'common' 11d 3r $law 30+:($law h 5r) -25:2r i r'curve' -29:b 30+:(i r 3i)">},
    {"ICURVES_parms",
     make<made_curves,
          "$curve'common' d 29+:d 2[r] 2x [<TRACK_tag: 2[r] x>] [r]'curves' -24:x 25+:(b [r]) i -24:i i 26+:x i 2r "
          "25+:r 25:i 29+:(i b)">},
    {"MIRROR_CRV_feature_parms",
     make<mirrored_curves, "$curve'common' <CM_matrix: 16d> [<MIRROR_CRV_lookup_table: r r'curve'>]'curves' 2r 31+:x">},
    {"OFFCRV_feature_parms", make<made_curves, "$curve'common' 2d -30:2r $profile r [r]'curves' [r] [x] h x 2i 3r 4i x">},
    {"OCF_feature_parms",
     make<made_curves,
          "$curve'common' 3d [<OCF_strings: [r] [b] r x 33+:(i r)>] x [r]'curves' [<OCF_track: 2r x i r>] h x r "
          "8i 2x i r i 3b 32+:b">},

    {"BRIDGECRV_tang_ends_parms", make_bridge<"2r i x">},
    {"BRIDGECRV_curv_ends_parms BRIDGECRV_tang_peak_parms", make_bridge<"2r i x">},
    {"BRIDGECRV_curv_peak_parms", make_bridge<"2r 3i">},
    {"BRIDGECRV_conic_parms", make_bridge<"r">},

    {"CPROJ_normal_feature_parms", make_projection<"28+:b">},
    {"CPROJ_hidden_normal_parms", make_projection<"b i 28+:b">},
    {"CPROJ_vector_feature_parms", make_projection<"3d b r 28+:b">},
    {"CPROJ_point_feature_parms", make_projection<"r 28+:b">},
    {"CPROJ_angvec_feature_parms", make_projection<"28+:(b 3d 2r)">},

    {"EXTRACT_string_parms", make<extracted_curves, "$extract [r]'curves' b 2r 2i x">},
    {"ModlCurve::ExtractCurvesParms", make<common_fields,
                                           "$extract 30+:d r $curve_labels'labels' 30+:$refit "
                                           "33+:([$hint] s) 30+:i 3b 30+:b">},

    // Their classes were never seen in a file: the type of the feature tells what they hold.
    {"*", make<made_curve, "$curve'common' 29:h 3d $profile i r'curve' -29:b 30+:i">, "JOIN_CURVE"},
    {"*", make<made_curves, "$curve'common' d 33+:d 3r [r] [r]'curves' [i] 2r i 33+:(r i b) b">, "ISOCLINE_CURVE"},
    {"*",
     make<labelled_curves, "$curve'common' 2d $profile r 2$profile 3b [r] 2<_: 4d [h 6d h r 2i x] h r 4i b> 2x 3r 3i 3r 5x 3b">,
     "TRIM_CURVE"},
    {"*", make<labelled_curves, "$curve'common' 2d 4r 3i b">, "CURVE_LENGTH"},
    {"*", make<made_curves, "$curve'common' 2d [r] x [$profile] r [r]'curves' 2[r] 3r b">, "WRAP"},
    {"*", make<made_curves, "$curve'common' 2d [r] x [$profile] r [r]'curves' 2[r] 3r b">, "UNWRAP"},
    {"*", make<made_curve, "$curve'common' 25d 2r x 4r 2(i x i) r'curve' i -32:2b 33+:2i">, "CIRCULAR_BLEND_CURVE"},
};

}  // namespace

// The rows are constants that live as long as the program, so the span stays valid everywhere.
const std::span<const parameter_class> curve_parameters = rows;

}  // namespace voran
