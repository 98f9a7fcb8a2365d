#pragma once

#include "annotation/drawn_object.h"

namespace voran {

// The settings with which an annotation with leaders was made, as stored.
struct leader_settings {
    std::array<double, 6> values{};
    std::array<std::int32_t, 23> codes{};
};

// A note, a label, a symbol, a datum, a frame or a centerline. The subtype is the kind that hosts see, see annotation_classes.cpp.
struct ug_annotation : ug_drawn_object {
    std::int32_t symbol_shape = -1;  // of identification symbols
    double symbol_size = 1;
    std::optional<leader_settings> settings;
    struct holder {
        ref parent;
    } hold;  // the annotation whose line it hangs on, if there is one

    void take_linked(record& in, std::string_view kind) override;
    void take_reals(record& in, std::uint32_t code, const std::vector<double>& values) override;

protected:
    void read_common(record& in);
};

// Kinds of which nothing more is kept.
template <fixed_text rest = ""> struct ug_annotation_with final : ug_annotation {
    void read(record& in) override {
        read_common(in);
        in.read<rest, annotation_blocks>();
    }
};

template <int shape> struct ug_id_symbol final : ug_annotation {
    void read(record& in) override {
        symbol_shape = shape;
        read_common(in);
        if (in.left() > 0) in.read<"31+:i r b 31+:b">();
    }
};

// Stands in the list of its view, but in no list of the part: hatchings, and labels on a parent.
template <fixed_text rest> struct ug_view_annotation final : ug_annotation {
    bool include_in_type_index() const override { return false; }
    void read(record& in) override {
        read_common(in);
        in.read<rest, annotation_blocks>();
    }
};

// A point that dimensions and centerlines hold on to. Its association leads on to the geometry.
struct ug_draft_point final : ug_drawn_object {
    bool is_displayable() const override { return false; }
    bool include_in_type_index() const override { return false; }
    void read(record& in) override { in.read<"$annotation'common' $hold 30+:r 31+:(r b)", annotation_blocks>(common); }
};

struct ug_datum final : ug_annotation {
    void read(record& in) override {
        read_common(in);
        in.read<"$textual 24+:$hold'hold' 30+:<FEAT_annotation: r>", annotation_blocks>(hold);
    }
};

// A line through the centre of something round or symmetric.
struct ug_centerline : ug_annotation {
    enum kinds {
        line = 13,
        circle = 14,
        bolt_circle = 16,
        cylinder = 19,
        pmi_line = 2527,
        pmi_bolt_circle = 2528,
        pmi_cylinder = 2529
    };
    bool is_full = false;  // a whole circle, not a part of one
    std::vector<double> values;
    std::uint8_t option = 0;
    ref curve;  // of a cylinder's centerline
    vec3 centre{};
    std::array<double, 9> sizes{};
    std::array<std::int32_t, 6> codes{};
    ref smart_centre;  // another annotation, at whose centre a circle stands

    void read(record& in) override;
    void take_linked(record& in, std::string_view kind) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
};

struct ug_full_centerline final : ug_centerline {
    ug_full_centerline() { is_full = true; }
};

struct ug_user_symbol final : ug_annotation {
    double first_value = 0, second_value = 0;
    ref symbol;  // a ug_ann_symbol

    void read(record& in) override;
    // It needs no status of its own.
    bool is_displayable() const override { return displayable && layer >= 1 && layer <= 256; }
};

struct ug_datum_target final : ug_annotation {
    struct target_fields {
        double angle = 0;  // in degrees
        std::string text, area_text;
        ref area;
        std::int32_t third_code = 0;
        std::int16_t kind = 0, area_kind = 0;
        std::uint8_t first_code = 0, second_code = 0, has_angle = 0;
    } target;

    void read(record& in) override;
};

// A feature control frame.
struct ug_frame final : ug_annotation {
    struct lines {
        std::vector<std::string> texts;
        std::vector<ref> objects;  // ug_parametric_text
    };
    std::vector<ref> rows;  // ug_annotation_fcf_frame
    std::array<lines, 4> texts_around;
    std::int8_t characteristic = -1;

    void read(record& in) override;
};

}  // namespace voran
