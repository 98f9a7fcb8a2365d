#pragma once

#include "annotation/attached_objects.h"
#include "annotation/drawn_object.h"
#include "dimension/dimension_answers.h"

namespace voran {

class dimension_drawing;

// How a dimension and its tolerance are written, as stored.
struct dimension_settings {
    // 0 the length of arrowheads; 1 and 2 the upper and the lower tolerance in inches, 8 and 9 in millimetres
    std::array<double, 14> values{};
    // 1 the form of the tolerance, 3 and 5 the decimals of value and tolerance, 22 the placement, 26 which arrows are shown
    std::array<std::int32_t, 34> codes{};
};

// What all dimensions have, those of tolerance features too.
struct ug_dimension : ug_drawn_object {
    double value = 0;  // a length in the unit of the part, or degrees
    std::optional<dimension_settings> settings;
    std::array<std::uint8_t, 3> preferences{};
    std::array<std::vector<double>, 2> second_extensions;  // points of three numbers; lines that only some have

    void take_record(record& in, std::string_view kind) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;

    UG_TEXT_RECORD describe(const drawn_text& text) const override;

    // What it is drawn of: in its own plane, or with the height of the plane and the second extension lines.
    const dimension_drawing& drawing(bool has_height) const;

protected:
    void read_common(record& in);
    void read_value(record& in);

    double first_value_ = 0;  // up to Unigraphics V19

private:
    mutable remembered<const dimension_drawing> drawings_[2];
};

// A dimension that hosts get.
struct ug_annot_dimension : ug_dimension, dimension_answers {
    ug_annot_dimension() : dimension_answers(*this) {}

    ref zero_text;  // of an ordinate's origin

    // From left to right; the lines of a callout stand below each other.
    std::string readable() const override;

protected:
    // False when nothing is known of the rest of the record: up to Unigraphics V17, of which hosts get no values.
    bool read_common(record& in);
    // What it measures: the geometry that its product definition lists, or else what it holds on to.
    std::vector<attached_object> find_concerned(asked_objects& asked) const override;
};

// What follows the value differs by kind.
template <fixed_text rest = ""> struct ug_annot_dimension_with final : ug_annot_dimension {
    void read(record& in) override {
        if (!read_common(in)) return;
        read_value(in);
        in.read<rest>();
    }
};
struct ug_ordinate_origin final : ug_annot_dimension {
    void read(record& in) override;
};

// The size of a tolerance feature. Hosts reach it through the feature only.
enum class feature_size { length, radius, minor_angle, major_angle };
double size_of_feature(feature_size kind, double stored);  // before NX 5
template <feature_size kind, fixed_text rest> struct ug_tol_feat_dimension final : ug_dimension {
    bool is_displayable() const override { return false; }
    void read(record& in) override {
        read_common(in);
        in.read<"22-23:b">();
        read_value(in);
        in.read<rest>();
        if (in.version < 25) value = size_of_feature(kind, in.version < 19 ? first_value_ : value);
    }
};

// Dimensions in one row, or from one line on.
struct ug_dimension_set;
struct dimension_set_answers : UG_DIMENSION_SET {
    explicit dimension_set_answers(const ug_dimension_set& set) : set_(set) {}
    std::uint32_t GetSetType() override;
    UG_ITERATOR* GetDimensions() override;

private:
    const ug_dimension_set& set_;
    host_list members_;
};
struct ug_dimension_set final : ug_drawn_object, dimension_set_answers {
    std::vector<ref> dimensions;

    ug_dimension_set() : dimension_set_answers(*this) {}
    void read(record& in) override;
};

}  // namespace voran
