#pragma once

#include "annotation/frame_row.h"
#include "annotation/tolerance_value.h"
#include "object/matrix.h"
#include "part/host_list.h"

#include <memory>

namespace voran {

struct ug_tol_datum;
struct datum_answers : UG_GDT_DATUM {
    explicit datum_answers(const ug_tol_datum& datum) : datum_(datum) {}
    VORAN_ERROR GetLabel(UG_GDT_DATUM_LABEL* label) override;
    UG_ITERATOR* GetFeatures() override;
    UG_ITERATOR* GetComponentDatums() override;

private:
    const ug_tol_datum& datum_;
    host_list features_, components_;
};

// A datum, several that count as one, or a datum target: a place of a feature that a datum is taken from.
struct ug_tol_datum final : ug_entity_details, datum_answers {
    struct {
        class_name kind;
        std::vector<ref> features;
        ref label;
        std::vector<ref> members;  // of a compound datum, by way of multiple references
        std::int32_t number = 0;   // of a target
        ref point, second_point, orientation;
        std::uint8_t flag = 0;
        stored_number first_size, second_size;
        std::vector<ref> boundary;
    } definition;

    ug_tol_datum() : datum_answers(*this) {}
    void read(record& in) override;

    std::int32_t kind() const;  // a UG_GDT_KIND; -1 for none
    bool is_target() const;
    // "A", "A-B" for a compound datum; a target has the label of the datum that is taken from its feature.
    const std::string& label() const;
    ug_tol_datum* component(ref member) const;  // null for none

    void fill(UG_GDT_TARGET_POINT& target);
    void fill(UG_GDT_TARGET_LINE& target);
    void fill(UG_GDT_TARGET_AREA& target);
    void fill(UG_GDT_TARGET_USER_AREA& target);

private:
    std::string make_label() const;
    void add_letters(std::string& to, std::vector<const ug_tol_datum*>& asked) const;
    template <class Target> void fill_common(Target& target, double* point);

    mutable std::optional<std::string> label_;
    std::unique_ptr<ug_matrix4X4> orientation_;
    host_list boundary_;
};

// A datum as a member of a compound one.
struct ug_tol_multiple_ref final : ug_entity {
    ref datum;
    void read(record& in) override { in.read<"r'datum' r">(datum); }
    bool include_in_type_index() const override { return false; }
};

// The datums that one row of a frame refers to.
struct ug_tol_feat_drf_single final : ug_entity_details {
    struct reference {
        class_name kind;  // empty when there is none
        ref datum;
        std::vector<ref> modifiers;
        std::vector<ref> members;
    };
    std::array<reference, 3> references;

    void read(record& in) override;

    const frame_row::places& datums() const;

private:
    std::vector<frame_row::datum> datums_in(std::size_t place) const;
};

}  // namespace voran
