/*
 * Ties the class names of records to the C++ types that read them: annotations, the lines, arcs
 * and texts they are drawn of, their leaders, and what these hold on to. A table row joins one or
 * more names to a type and subtype, a family and a function that makes the object, whose read then
 * takes the record apart. The small reader types here get their layouts as template arguments or
 * vary a number, so that one type can serve several rows. Records are read front to back, so the
 * shared beginning has to be read before what a kind adds to it.
 */
#include "annotation/annotation.h"
#include "annotation/annotation_blocks.h"
#include "annotation/centerline.h"
#include "annotation/components.h"
#include "annotation/leaders.h"
#include "annotation/support_objects.h"
#include "annotation/symbols.h"
#include "annotation/tolerance_frame.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

// Gives the type and subtype under which an annotation is known: annotation(4) is
// {UG_TYPE_ANNOTATION, 4}. Several classes may share a subtype, as frames, datums and datum
// targets do with 4, so the subtype alone doesn't tell which C++ type stands behind an object.
constexpr nx_type annotation(int kind) { return {UG_TYPE_ANNOTATION, kind}; }
// Subtypes of components are counted separately for lines, arcs and texts, and so overlap:
// component(3) is the first extension line, the second extension arc and every text alike. Code
// that needs to know which of them it holds must look at the C++ type, not at the pair of numbers.
constexpr nx_type component(int kind) { return {42, kind}; }

// Kinds of which nothing more is kept.
template <fixed_text rest = ""> struct ug_annotation_with : ug_annotation {
    void read(record& in) override {
        // What follows the common record is read only if read_common returns true. No arguments
        // are passed, so the values are read and dropped. For example, `$note` is `$textual h b`,
        // and `$textual` begins with version 30: a note of version 29 has h b here, one of version
        // 30 has d b h b, and one of version 33 has d d b h b. With the empty default nothing more
        // is read, as for welds.
        if (read_common(in)) in.read<rest, annotation_blocks>();
    }
};

// All twelve classes of ID symbols have subtype 3, so the outline is known only from the class
// name. The table passes it as a number from 0 for the circle to 11 for the maximum symbol. Hosts
// depend on the outline, not on the order of the rows, so a row may move but must keep its number.
template <int shape> struct ug_id_symbol final : ug_annotation {
    bool is_framed() const override { return true; }
    void read(record& in) override {
        // Set ahead of the common record, so that the shape is there even if read_common returns
        // false and the rest is skipped.
        symbol_shape = shape;
        // A record may end right after its common part; the check for bytes left keeps such a
        // symbol from being read past its end. Where there is more, version 30 has r b and version
        // 31 has i r b b, as a version prefix applies just to the item or the group in parentheses
        // behind it.
        if (read_common(in) && in.left() > 0) in.read<"31+:i r b 31+:b">();
    }
};

// Stands in the list of its view, but in no list of the part: hatchings, and labels on a parent.
template <fixed_text rest> struct ug_view_annotation final : ug_annotation_with<rest> {
    // Reading is left to the base. In the layout for hatchings, version 28 gives 2b 2b r, version
    // 30 gives r 2b r, and version 31 gives 2b r b; before 28 a single r remains. Unlike the
    // drafting points below, these don't override is_displayable.
    bool include_in_type_index() const override { return false; }
};

// A point that dimensions and centerlines hold on to. Its association leads on to the geometry.
struct ug_draft_point final : ug_drawn_object {
    bool is_displayable() const override { return false; }
    // Kept out of the index, yet still reached through references: a tie of an association may
    // name such a point, and the search for attached geometry then goes on from it as from other
    // drawn objects.
    bool include_in_type_index() const override { return false; }
    void read(record& in) override {
        read_common(in, 21);
        // Nothing of this is kept; what the point hangs on comes from the common record read
        // before. Version 30 adds one reference behind the hold, version 31 and later two
        // references and a byte.
        in.read<"$hold 30+:r 31+:(r b)", annotation_blocks>();
    }
};

struct ug_datum final : ug_annotation {
    void read(record& in) override {
        read_common(in);
        // The hold is the one value kept, as it alone has a quoted name and an argument to go to.
        // The text values before it must still be in the layout, or the hold would be read from
        // the wrong place: version 33 puts d d b ahead of it, version 30 only d b, and version 24
        // nothing. Before version 24 there is no hold to read, and the member stays as it was.
        in.read<"$textual 24+:$hold'hold' 30+:<FEAT_annotation: r>", annotation_blocks>(hold);
    }
};

// Hosts don't get these.
template <fixed_text rest> struct ug_unlisted_annotation final : ug_drawn_object {
    // Both overrides are needed: one says that the object isn't displayable, the other leaves it
    // out of the type index. The rows for these types also give the subtype -1.
    bool is_displayable() const override { return false; }
    bool include_in_type_index() const override { return false; }
    void read(record& in) override {
        read_common(in, 21);
        // The hold comes first for all of these classes, so it is read here and not repeated in
        // each layout. The second read is given no annotation_blocks; a layout passed as `rest`
        // therefore spells out its items, as the ones in the table do, and can be empty, as for
        // the old linear and cylindrical centerlines.
        in.read<"$hold", annotation_blocks>();
        in.read<rest>();
    }
};
// For records without a common beginning: the layout covers the whole record from its first value,
// and nothing is kept. The base keeps them out of the type index.
template <fixed_text layout> struct ug_annotation_detail final : ug_association_record {
    void read(record& in) override { in.read<layout>(); }
};

// Names parted by spaces in one row share everything in it, so a class that needs another reader
// or subtype needs a row of its own. ANN_GDT, PMILW_SYMBOL and PMILW_WELD each stand in two rows
// that agree in type, family and reader, but one of them ends in 0 and 24 and has another place in
// the table. Rows are thus not to be sorted or merged by name. A plain number such as 801 gives a
// type without a subtype, and -1 stands where there is no type for hosts.
constexpr object_class rows[] = {
    // --- what hosts get as UG_ANNOTATION
    {"ANN_NOTE Annot::BasicNote", annotation(1), family::annotations, make<ug_annotation_with<"$note">>},
    {"ANN_LABEL Annot::LabelObject", annotation(2), family::annotations, make<ug_annotation_with<"$note 21+:d">>},
    {"ANN_WELD Annot::Weld", annotation(2521), family::annotations, make<ug_annotation_with<>>},
    {"ANN_IDSYM_circle Annot::CircleIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<0>>},
    {"ANN_IDSYM_divided_circle Annot::DividedCircleIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<1>>},
    {"ANN_IDSYM_quadrant_circle Annot::QuadrantCircleIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<2>>},
    {"ANN_IDSYM_square Annot::SquareIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<3>>},
    {"ANN_IDSYM_divided_square Annot::DividedSquareIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<4>>},
    {"ANN_IDSYM_hexagon Annot::HexagonIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<5>>},
    {"ANN_IDSYM_divided_hexagon Annot::DividedHexagonIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<6>>},
    {"ANN_IDSYM_triangle_up Annot::TriangleUpIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<7>>},
    {"ANN_IDSYM_triangle_down Annot::TriangleDownIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<8>>},
    {"ANN_IDSYM_datum Annot::DatumIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<9>>},
    {"ANN_IDSYM_rounded_box Annot::RoundedBoxIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<10>>},
    {"ANN_IDSYM_maximum Annot::MaximumIdSymbol", annotation(3), family::annotations, make<ug_id_symbol<11>>},
    {"ANN_GDT", annotation(4), family::annotations, make<ug_frame>, {}, 0, 24},  // behind user symbols since NX 5
    {"ANN_ASSORT Annot::AssortedPart", annotation(7), family::annotations, make<ug_annotation_with<>>},
    {"ANN_USRSYM Annot::UserSymbol", annotation(10), family::annotations, make<ug_user_symbol>},
    {"Annot::GdtSymbol", annotation(4), family::annotations, make<ug_annotation_with<>>},
    {"ANN_GDT Annot::FCF", annotation(4), family::annotations, make<ug_frame>},
    {"Annot::DraftDatum", annotation(4), family::annotations, make<ug_annotation_with<>>},
    {"Annot::DraftDatumTarget", annotation(4), family::annotations, make<ug_datum_target>},
    {"Annot::FullBoltCenterline", annotation(16), family::annotations, make<ug_full_centerline>},
    {"Annot::PartialBoltCenterline", annotation(16), family::annotations, make<ug_centerline>},
    {"Annot::FullCircleCenterline", annotation(14), family::annotations, make<ug_full_centerline>},
    {"Annot::PartialCircleCenterline", annotation(14), family::annotations, make<ug_centerline>},
    {"Annot::LineCenterline", annotation(13), family::annotations, make<ug_centerline>},
    {"Annot::CylinderCenterline", annotation(19), family::annotations, make<ug_centerline>},
    {"PMILW_NOTE PMI::Note", annotation(2511), family::annotations, make<ug_annotation_with<"$note">>},
    {"PMILW_LABEL PMI::Label", annotation(2522), family::annotations, make<ug_annotation_with<"$note 21+:d">>},
    {"PMILW_FCF PMI::FCF", annotation(2526), family::annotations, make<ug_frame>},
    {"PMILW_SYMBOL", annotation(25101), family::annotations, make<ug_user_symbol>, {}, 0, 24},
    {"PMILW_WELD", annotation(2523), family::annotations, make<ug_annotation_with<>>, {}, 0, 24},
    {"PMILW_DATUM PMI::Datum", annotation(2524), family::annotations, make<ug_datum>},
    {"PMILW_TARGET PMI::Target", annotation(2525), family::annotations, make<ug_datum_target>},
    {"PMILW_SYMBOL PMI::UserSymbol", annotation(25101), family::annotations, make<ug_user_symbol>},
    {"PMILW_WELD PMI::Weld", annotation(2523), family::annotations, make<ug_annotation_with<>>},
    {"PMI::FullBoltCenterline", annotation(2528), family::annotations, make<ug_full_centerline>},
    {"PMI::PartialBoltCenterline", annotation(2528), family::annotations, make<ug_centerline>},
    {"PMI::LineCenterline", annotation(2527), family::annotations, make<ug_centerline>},
    {"PMI::CylinderCenterline", annotation(2529), family::annotations, make<ug_centerline>},

    // --- what only views list
    {"ANN_XHATCH", annotation(6), family::annotations, make<ug_view_annotation<"30:r 28+:2b 28-29:2b r 31+:b">>},
    {"ANN_LABEL_ON_PARENT Annot::LabelOnParent", annotation(22), family::annotations, make<ug_view_annotation<"$note 21+:d 2r">>},
    // --- what hosts don't get
    {"ANN_SFILL", annotation(-1), family::none, make<ug_unlisted_annotation<"30:r 28+:2b 28-29:2b r">>},
    {"Annot::BlockCenterline", annotation(-1), family::leaders, make<ug_unlisted_annotation<"[d] 28+:2b r">>},
    {"ANN_CLINE_linear ANN_CLINE_cyl", annotation(-1), family::leaders, make<ug_unlisted_annotation<"">>},
    {"Annot::DraftPoint ANN_DRFPT", annotation(-1), family::leaders, make<ug_draft_point>},

    // --- what they are drawn of
    {"ANN_LINE_stub_line", component(0), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_dimension_line1", component(1), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_dimension_line2", component(2), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_extension_line1", component(3), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_extension_line2", component(4), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_added_line", component(5), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_crosshatch_line", component(6), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_centerline", component(7), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_tolerance_line", component(8), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_dual_bracket", component(9), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_inspection_line", component(10), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_narrow_leader_line", component(11), family::leaders, make<ug_ann_line>},
    {"ANN_LINE_jog_line", component(13), family::leaders, make<ug_ann_line>},
    {"ANN_ARC_dimension_arc1", component(0), family::leaders, make<ug_ann_arc>},
    {"ANN_ARC_dimension_arc2", component(1), family::leaders, make<ug_ann_arc>},
    {"ANN_ARC_extension_arc1", component(2), family::leaders, make<ug_ann_arc>},
    {"ANN_ARC_extension_arc2", component(3), family::leaders, make<ug_ann_arc>},
    {"ANN_ARC_centerline", component(4), family::leaders, make<ug_ann_arc>},
    {"ANN_ARC_inspection_arc", component(5), family::leaders, make<ug_ann_arc>},
    {"ANN_ARC_all_around", component(6), family::leaders, make<ug_ann_arc>},
    {"ANN_TEXT_dim_or_main_text ANN_TEXT_dim_dual_text ANN_TEXT_dia_rad_text ANN_TEXT_tolerance_text ANN_TEXT_other_text "
     "ANN_TEXT_app_text_before ANN_TEXT_app_text_after ANN_TEXT_app_text_above ANN_TEXT_app_text_below ANN_TEXT_app_other_text "
     "ANN_TEXT_app_text1 ANN_TEXT_chamfer_sym ANN_TEXT_chamfer_scnd_size ANN_TEXT_chamfer_x_sym ANN_TEXT_reference_text1 "
     "ANN_TEXT_reference_text2",
     component(3), family::leaders, make<ug_ann_text>},
    {"ANN_SYMBOL", 801, family::leaders, make<ug_ann_symbol>},
    {"ANN_SYMBOL_anchor", 802, family::leaders, make<ug_ann_symbol_anchor>},
    {"ANN_SYMBOL_main_text ANN_SYMBOL_arbitrary_text", 803, family::leaders, make<ug_ann_symbol_text>},
    {"ANN_SYMBOL_ldr_connection", -1, family::none, make<ug_annotation_detail<"2h r i">>},

    // --- leaders, and what they and their annotations hold on to
    {"ASSOC_annotation_point", 2537, family::leaders, make<ug_ann_point>},
    {"ASSOC_view_mapped_point", 2537, family::leaders, make<ug_view_mapped_point>},
    {"Annot::AnnotationPoint", 2538, family::leaders, make<ug_ann_point_pos>},
    {"Annot::PointAssociativity Annot::DraftPointAssociativity Annot::LineAssociativity Annot::ArcAssociativity "
     "Annot::CurveAssociativity",
     2542, family::leaders, make<ug_ann_point_assoc>},
    {"Annot::LineWithParmAssociativity Annot::CurveWithParmAssociativity", 2542, family::leaders, make<ug_parameter_assoc>},
    {"Annot::ScreenPositionAssociativity", 2543, family::leaders, make<ug_ann_pos_assoc>},
    {"Annot::LeaderAssociativity", 7003, family::leaders, make<ug_leader_associativity>},
    {"ANNOT_leader_ref", 7002, family::leaders, make<ug_leader_ref>},
    {"Annot::SuppressionStatus", -1, family::leaders, make<ug_suppression_status>},
    {"Annot::Association", 2539, family::leaders, make<ug_annot_association>},
    {"LEADER Leader::Plain", {7001, UG_LEADER_PLAIN}, family::leaders, make<ug_leader>},
    {"Leader::Extension", {7001, UG_LEADER_EXTENSION}, family::leaders, make<ug_leader>},
    {"Leader::DatumOnExtension", {7001, UG_LEADER_DATUM_ON_EXTENSION}, family::leaders, make<ug_leader>},
    {"Leader::DatumOnPlain", {7001, UG_LEADER_DATUM_ON_PLAIN}, family::leaders, make<ug_leader>},
    {"Leader::PlainComponent", {7001, UG_LEADER_PLAIN}, family::leaders, make<ug_leader_plain_component>},
    {"Leader::DatumComponent", {7001, UG_LEADER_DATUM_ON_PLAIN}, family::leaders, make<ug_leader_plain_component>},
    {"Leader::ExtensionData", 7003, family::leaders, make<ug_leader_extension_data>},

    // --- frames and datum targets
    {"Annot::Value", -1, family::leaders, make<ug_annot_value>},
    {"Annot::UnitBasis", -1, family::leaders, make<ug_annot_unit_basis>},
    {"Annot::SingleDatumReference", -1, family::leaders, make<ug_annot_single_datum_ref>},
    {"Annot::DatumReference", -1, family::leaders, make<ug_annot_datum_reference>},
    {"Annot::DatumRefFrame", -1, family::leaders, make<ug_annot_datum_ref_frame>},
    {"Annot::IntersectionPlaneIndicator", {-1, 0}, family::leaders, make<ug_annot_fcf_indicator>},
    {"Annot::OrientationPlaneIndicator", {-1, 1}, family::leaders, make<ug_annot_fcf_indicator>},
    {"Annot::CollectionPlaneIndicator", {-1, 2}, family::leaders, make<ug_annot_fcf_indicator>},
    {"Annot::DirectionFeatureIndicator", {-1, 3}, family::leaders, make<ug_annot_fcf_indicator>},
    {"Annot::FcfFrame", -1, family::leaders, make<ug_annotation_fcf_frame>},
    {"Annot::RectangularShape", -1, family::leaders, make<ug_annot_sized_shape<ug_annot_shape::rectangle>>},
    {"Annot::AnnularShape", -1, family::leaders, make<ug_annot_sized_shape<ug_annot_shape::ring>>},
    {"Annot::CircularShape", -1, family::leaders, make<ug_annot_sized_shape<ug_annot_shape::circle>>},
    {"Annot::SphericalShape", -1, family::leaders, make<ug_annot_sized_shape<ug_annot_shape::sphere>>},
    {"Annot::ArbitraryShape", -1, family::leaders, make<ug_annot_arbitrary_shape>},
    {"Annot::CylindricalShape", -1, family::leaders, make<ug_annot_sized_shape<ug_annot_shape::cylinder>>},

    // --- what dimensions and tolerances refer to
    {"ANNOT_text_data", 2541, family::leaders, make<ug_annot_text_data>},
    {"ANNOT_text_data_reference", 2540, family::leaders, make<ug_annot_text_data_ref>},
    {"Annot::OrdinateZeroTextObject", -1, family::leaders, make<ug_annot_ord_zero_text_obj>},
    {"NOTE_appended_text Annot::AppendedText", -1, family::leaders, make<ug_note_app_text>},
    {"ANNOT_label", -1, family::gdt, make<ug_annot_label>},
    {"SYMBOL_master", -1, family::gdt, make<ug_symbol_master>},
    {"FACE_SET", 184, family::leaders, make<ug_face_set>},
};

}  // namespace

// A const at namespace scope would be visible in this source file only; `extern` lets other files
// link to it. The span doesn't own the rows, but points to a static array, so it is valid as long
// as the program runs.
extern const std::span<const object_class> annotation_classes = rows;

}  // namespace voran
