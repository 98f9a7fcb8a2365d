#pragma once

#include "annotation/tolerance_value.h"

namespace voran {

// A tolerance of a feature: of its size, a distance, a wall thickness, a depth, a fit or a thread. It stands in the record of the feature
// or in one of its own.
struct feature_tolerance {
    struct text {
        ref text;
    };
    std::string_view kind_name;
    std::array<std::vector<text>, 4> texts;

    // Of all but threads
    std::int16_t form = 0;
    stored_number first, second;  // without a second number the first one counts for both
    std::int16_t limit_code = -1;
    std::array<std::int16_t, 2> selected_by_cache{};  // for a number of kind 1, and for others

    // Of fits and threads
    std::string first_text, second_text;
    std::array<std::int32_t, 3> codes{};

    void read(record& in, const ug_entity& owner);
    std::int32_t kind() const;  // a UG_GDT_KIND; -1 for none
    bool is_angular() const { return kind_name == "TOL_FEAT_angular_dir_dim"; }
    UG_TOL_LIMIT_RECORD limits(const ug_entity& owner) const;
    // As "0.1  -0.2"; empty for threads
    std::string limit_text(const ug_entity& owner) const;

private:
    void read_limits(record& in);
    void read_end(record& in, const ug_entity& owner);
};

struct ug_tol_feat_tolerance final : ug_entity {
    feature_tolerance content;

    void read(record& in) override {
        in.read<"2h 20+:(r 5h 3b)">();
        content.read(in, *this);
    }
    bool include_in_type_index() const override { return false; }
};

}  // namespace voran
