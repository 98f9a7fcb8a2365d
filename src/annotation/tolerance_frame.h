#pragma once

#include "annotation/associations.h"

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
    ref label_object;                     // a ug_parametric_text, since NX 10
    std::uint8_t material_condition = 0;  // 1 least, 2 maximum
    std::uint8_t first_flag = 0, second_flag = 0;
    void read(record& in) override {
        in.read<"2h -31:s'label' 32+:(r'label object' h) x b'material condition' b'first flag' 32+:b'second flag'">(
            label, label_object, material_condition, first_flag, second_flag);
    }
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

struct ug_annotation_fcf_frame final : ug_association_record {
    std::array<ref, 4> values;  // the tolerance, and what belongs to it
    ref unit_basis, datums;
    std::vector<ref> first_indicators, second_indicators;
    std::uint8_t zone = 0;                // 0 a width, 1 a diameter
    std::uint8_t material_condition = 0;  // 1 least, 2 maximum
    std::array<std::uint8_t, 4> flags{};
    void read(record& in) override {
        in.read<
            "2h 4r'values' r'unit basis' r'datum references' 34+:([r]'first indicators' [r]'second indicators') b'zone' b'material "
            "condition' 4b'flags'">(values, unit_basis, datums, first_indicators, second_indicators, zone, material_condition,
                                    flags);
    }
};

// The area of a datum target.
struct ug_annot_shape : ug_association_record {
    std::array<ref, 2> values;  // ug_annot_value
    std::string text;
};
struct ug_annot_rect_shape final : ug_annot_shape {
    void read(record& in) override { in.read<"2h 2r'values'">(values); }
};
struct ug_annot_annular_shape final : ug_annot_shape {
    void read(record& in) override { in.read<"2h 2r'values'">(values); }
};
struct ug_annot_circular_shape final : ug_annot_shape {
    void read(record& in) override { in.read<"2h r'value'">(values[0]); }
};
struct ug_annot_spherical_shape final : ug_annot_shape {
    void read(record& in) override { in.read<"2h r'value'">(values[0]); }
};
struct ug_annot_arbitrary_shape final : ug_annot_shape {
    void read(record& in) override { in.read<"2h s'text'">(text); }
};
struct ug_annot_cylindrical_shape final : ug_annot_shape {
    void read(record& in) override { in.read<"2h">(); }
};

}  // namespace voran
