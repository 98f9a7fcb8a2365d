#pragma once

#include "annotation/drawn_object.h"
#include "dimension/datum.h"
#include "object/host_memory.h"

namespace voran {

struct ug_tol_fcf;

// What hosts are told about a frame, made from all that it names.
struct frame_content {
    explicit frame_content(const ug_tol_fcf& frame);

    struct datum_record {
        std::vector<std::int32_t> modifiers;
        UG_DATUM_REFERENCE_RECORD record{};
    };
    struct row {
        UG_GDT_FCF_TOLERANCE tolerance{};
        UG_FCF_MODIFIER_RECORD modifiers{};
        std::vector<std::int32_t> codes;  // of the modifiers, with those of the row before
        std::optional<UG_FCF_PROJECTED_ZONE> projected_zone;
        std::optional<UG_FCF_UNIT_BASIS> length_basis, area_basis;
        std::optional<UG_TOL_VALUE> maximum;
        std::array<datum_record, 3> datums;
    };
    std::array<row, 2> rows;
    std::array<std::string, 2> lines;  // as "POS|DIA0.1(M)|A|B|C|"; the second one of composite frames
    std::vector<UG_FCF_DRF_RECORD> reference_frames;
    std::vector<UG_FCF_FRAME_RECORD> records;
    UG_TOL_VALUE profile_offset{};

private:
    std::string describe(std::size_t number);
    void add_modifiers(std::size_t number);
    void add_datums(const frame_row& said, std::size_t number);

    const ug_tol_fcf& frame_;
    bool has_profile_offset_ = false;
};

// A count and an array that the host frees
template <class T> void give_array(const std::vector<T>& values, std::int32_t* count, T** array) {
    if (array) *array = host_copy(std::span(values));
    if (count) *count = static_cast<std::int32_t>(values.size());
}

struct fcf_answers : UG_GDT_FCF {
    explicit fcf_answers(const ug_tol_fcf& frame) : frame_(frame) {}
    VORAN_ERROR GetDefinition(UG_FCF_DEFINITION* definition) override;
    VORAN_ERROR GetFrameTolerances(std::int32_t* count, UG_GDT_FCF_TOLERANCE** tolerances,
                                   UG_FCF_MODIFIER_RECORD** modifiers) override;
    VORAN_ERROR GetDatumReferenceFrames(std::int32_t* count, UG_FCF_DRF_RECORD** frames) override;
    VORAN_ERROR GetProfileOffset(std::uint32_t* disposition, UG_TOL_VALUE* offset) override;
    VORAN_ERROR GetTextLines(std::uint32_t list, std::int32_t& count, char**& lines) override;
    std::uint8_t IsComposite() override;

private:
    const ug_tol_fcf& frame_;
};

// A feature control frame: one row, or two when it is composite. Its subtype is a UG_GDT_CHARACTERISTIC.
struct ug_tol_fcf final : ug_drawn_object, fcf_answers {
    struct row {
        std::string_view zone;  // empty when there is no such row
        struct {
            stored_number value;
            ref diameter_symbol, material_condition, statistical, free_state, second_material_condition;
            struct {
                class_name kind;
                stored_number first, second, third;
            } unit_basis;
            struct {
                class_name kind;
                stored_number value;
            } maximum;
            struct {
                class_name kind;
                stored_number height;
                ref point;
                stored_cache offset;  // of a profile
            } projection;
        } content;
        ref reference_frame;
    };
    std::array<row, 2> rows;
    std::optional<std::int16_t> profile_disposition;
    std::array<ref, 4> appended_texts;
    std::int16_t shows_texts_only = 0;

    ug_tol_fcf() : fcf_answers(*this) {}
    void read(record& in) override;

    // Such a frame only shows the texts of its feature, by way of a tolerance instance.
    bool is_shown_by_instance() const;
    // Of the box around its text; stored in one of two places.
    double text_width() const {
        int version = part->version();
        return common.shown.text_widths[version == 19 || version == 25];
    }
    bool is_composite() const { return !is_shown_by_instance() && !rows[1].zone.empty(); }
    frame_row said_in(const row& stored) const;
    const frame_content& content() const;
    std::vector<std::string> lines() const;

private:
    void read_row(record& in, row& into);

    mutable std::unique_ptr<frame_content> content_;
};

}  // namespace voran
