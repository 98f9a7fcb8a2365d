#pragma once

#include "annotation/annotation_answers.h"
#include "annotation/drawn_object.h"
#include "part/host_list.h"

namespace voran {

class weld_symbol;
struct ug_leader;

// The settings with which an annotation with leaders was made, as stored.
struct leader_settings {
    std::array<double, 6> values{};
    std::array<std::int32_t, 23> codes{};
};

// A note, a label, a symbol, a datum, a frame or a centerline. The subtype is the kind that hosts see, see annotation_classes.cpp.
struct ug_annotation : ug_drawn_object, annotation_answers {
    std::int32_t symbol_shape = -1;  // of identification symbols
    double symbol_size = 1;
    std::optional<leader_settings> settings;
    struct holder {
        ref parent;
    } hold;  // the annotation whose line it hangs on, if there is one

    mutable remembered<const annotation_drawing> drawing;
    mutable remembered<const weld_symbol> weld;

    ug_annotation() : annotation_answers(*this) {}
    bool is_user_symbol() const { return subtype == UG_ANNOTATION_USER_SYMBOL || subtype == UG_ANNOTATION_PMI_USER_SYMBOL; }
    // Identification symbols and datum targets: a frame of a given size around a text.
    virtual bool is_framed() const { return false; }
    double stub_offset() const { return settings ? settings->values[is_framed() ? 5 : 2] : 0; }  // from the text to the stub

    void take_record(record& in, std::string_view kind) override;
    void take_reals(record& in, std::uint32_t code, const std::vector<double>& values) override;
    UG_TEXT_RECORD describe(const drawn_text& text) const override;
    std::vector<attached_object> touched(asked_objects& asked) const override;

protected:
    // False when nothing is known of the rest of the record. Up to Unigraphics V17 that is so for all but user symbols, and the anchor
    // tells where an annotation stands.
    bool read_common(record& in);
    std::vector<attached_object> find_concerned(asked_objects& asked) const override;

private:
    bool has_size_ = false;
};

struct ug_user_symbol final : ug_annotation {
    double first_value = 0, second_value = 0;
    ref symbol;  // a ug_ann_symbol

    void read(record& in) override;
    std::string readable() const override;
    UG_USER_SYMBOL_PLACEMENT placement() const;
    // It needs no status of its own.
    bool is_displayable() const override { return displayable && layer >= 1 && layer <= 256; }

private:
    mutable host_list elements_, notes_;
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

    bool is_framed() const override { return true; }
    void read(record& in) override;
};

struct ug_frame;
struct frame_answers : UG_ANNOTATION_FCF {
    explicit frame_answers(const ug_frame& frame) : frame_(frame) {}
    std::int32_t GetCharacteristic() override;
    std::int32_t IsComposite() override;
    VORAN_ERROR GetFrameCount(std::uint32_t& count) override;
    VORAN_ERROR GetFrame(std::int32_t index, UG_ANNOTATION_FCF_FRAME*& frame) override;
    VORAN_ERROR GetTextLines(std::uint32_t place, std::int32_t& count, char**& lines) override;

private:
    const ug_frame& frame_;
};

// A feature control frame.
struct ug_frame final : ug_annotation {
    struct lines {
        std::vector<std::string> texts;
        std::vector<ref> objects;  // ug_parametric_text
    };
    std::vector<ref> rows;  // ug_annotation_fcf_frame
    std::array<lines, 4> texts_around;
    std::uint8_t characteristic = 255;
    mutable frame_answers answers{*this};

    void read(record& in) override;
};

std::vector<ug_leader*> leaders_of(const ug_drawn_object& object);

}  // namespace voran
