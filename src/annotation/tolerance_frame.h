#pragma once

#include "annotation/associations.h"
#include "annotation/frame_row.h"
#include "voran/annotations.h"

#include <memory>

// The rows of a feature control frame, and the areas of datum targets. A value names the expression that it follows; its text is what
// the drawing shows.
namespace voran {

struct ug_annot_value final : ug_association_record {
    ref expression;  // a reference entity
    std::string text;
    void read(record& in) override;
};

struct ug_annot_single_datum_ref final : ug_association_record {
    std::string label;
    ref label_object;            // a ug_parametric_text, since NX 10
    std::uint8_t condition = 0;  // a material_condition
    std::array<std::uint8_t, 2> flags{};
    void read(record& in) override {
        in.read<"2h -31:s'label' 32+:(r'label object' h) x b'material condition' b'first flag' 32+:b'second flag'">(
            label, label_object, condition, flags[0], flags[1]);
    }
    frame_row::datum said() const;
};
struct ug_annot_datum_reference final : ug_association_record {
    std::vector<ref> datums;  // ug_annot_single_datum_ref
    ref label;                // a ug_parametric_text
    void read(record& in) override { in.read<"2h [r]'datums' 32+:r'label'">(datums, label); }
};
struct ug_annot_datum_ref_frame final : ug_association_record {
    std::array<ref, 3> references;  // ug_annot_datum_reference: primary, secondary, tertiary
    void read(record& in) override { in.read<"2h 3r'references'">(references); }
};

// The length or the area to which a tolerance applies.
struct ug_annot_unit_basis final : ug_association_record {
    std::array<ref, 2> values;
    std::int32_t code = 0;
    void read(record& in) override {
        std::uint8_t stored = 0;
        in.read<"2h x 2r'values' 28+:(b b'code')">(values, stored);
        code = static_cast<std::int8_t>(stored);
    }
};
// A plane or a direction beside a row; the subtype in its row is the kind.
struct ug_annot_fcf_indicator final : ug_association_record {
    std::int32_t kind = 0;
    ref datum;  // a ug_annot_single_datum_ref
    std::uint8_t code = 0;
    void read(record& in) override;
};

struct ug_annotation_fcf_frame;
struct frame_row_answers : UG_ANNOTATION_FCF_FRAME {
    explicit frame_row_answers(const ug_annotation_fcf_frame& row) : row_(row) {}
    VORAN_ERROR GetTolerance(const UG_FCF_TOLERANCE_RECORD*& tolerance) override;
    VORAN_ERROR GetPrimaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) override;
    VORAN_ERROR GetSecondaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) override;
    VORAN_ERROR GetTertiaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) override;
    VORAN_ERROR GetPrimaryDatumLabel(const char*& label) override;
    VORAN_ERROR GetSecondaryDatumLabel(const char*& label) override;
    VORAN_ERROR GetTertiaryDatumLabel(const char*& label) override;
    VORAN_ERROR GetIndicators(std::int32_t& count, const UG_FCF_INDICATOR_RECORD*& indicators) override;

private:
    struct content;
    const content& known();
    VORAN_ERROR give_references(std::size_t place, std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references);
    VORAN_ERROR give_label(std::size_t place, const char*& label);

    const ug_annotation_fcf_frame& row_;
    std::shared_ptr<const content> known_;  // made when the host asks
};

struct ug_annotation_fcf_frame final : ug_association_record, frame_row_answers {
    std::array<ref, 4> values;  // the tolerance, and what belongs to it
    ref unit_basis, datums;
    std::vector<ref> first_indicators, second_indicators;
    std::uint8_t zone = 0;       // 0 a width, 1 a diameter
    std::uint8_t condition = 0;  // a material_condition
    std::array<std::uint8_t, 4> flags{};

    ug_annotation_fcf_frame() : frame_row_answers(*this) {}
    void read(record& in) override;
    frame_row said() const;
};

// The area of a datum target.
struct ug_annot_shape : ug_association_record {
    enum kinds { point, line, rectangle, circle, ring, sphere, cylinder, other };
    explicit ug_annot_shape(kinds kind) : kind(kind) {}
    const kinds kind;
    std::array<ref, 2> values;  // ug_annot_value
    std::string text;
};
template <ug_annot_shape::kinds form> struct ug_annot_sized_shape final : ug_annot_shape {
    ug_annot_sized_shape() : ug_annot_shape(form) {}
    void read(record& in) override {
        if constexpr (form == rectangle || form == ring) in.read<"2h 2r'values'">(values);
        else if constexpr (form == cylinder) in.read<"2h">();
        else in.read<"2h r'value'">(values[0]);
    }
};
struct ug_annot_arbitrary_shape final : ug_annot_shape {
    ug_annot_arbitrary_shape() : ug_annot_shape(other) {}
    void read(record& in) override { in.read<"2h s'text'">(text); }
};

}  // namespace voran
