/*
 * Decodes the stored records of annotations, user symbols, datum targets and feature control
 * frames, and gives hosts what the symbols and frames hold. The derived reads start with
 * read_common, which settles the subtype and tells whether the fields behind the common part can
 * be read. Anchors, leader settings and the symbol size come in through take_record and
 * take_reals. From these fields describe, placement and frame_answers make the host's answers,
 * following a ref only when it is asked for.
 */
#include "annotation/annotation.h"

#include "annotation/annotation_blocks.h"
#include "annotation/symbols.h"
#include "annotation/tolerance_frame.h"
#include "geometry/points.h"
#include "object/attribute_objects.h"
#include "object/host_memory.h"
#include "object/object_class.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {

bool ug_annotation::read_common(record& in) {
    const std::int32_t kind = known_subtype(in);
    const bool is_old = in.version < 18, has_more = !is_old || kind == UG_ANNOTATION_USER_SYMBOL;
    if (has_more) {
        ug_drawn_object::read_common(in, 21);
        in.read<"$hold'hold'", annotation_blocks>(hold);
    } else {
        in.read<"H S D [r]'leaders' r'anchor'">(common.shown.leaders, common.shown.anchor);
    }
    // In an old record the anchor point overrules any origin read so far, also for a user symbol
    // that was read in full. A ref that leads to no ug_ann_point leaves the origin alone.
    if (const auto* anchor = is_old ? link<ug_ann_point>(common.shown.anchor) : nullptr) common.origin = anchor->position;
    subtype = kind;
    // has_size_ comes from take_reals, so the shape becomes 1 only if a size was taken before this
    // record is read; otherwise it stays as it was, -1 by default.
    if (has_size_ && (subtype == UG_ANNOTATION_GDT_SYMBOL || subtype == UG_ANNOTATION_PMI_DATUM_TARGET)) symbol_shape = 1;
    return has_more;
}

// The anchor is written into the texts present at the time of the call, so they have to be there
// before these records are taken.
void ug_annotation::take_record(record& in, std::string_view kind) {
    if (kind == "PBNOT3") {
        std::int32_t anchor = 0;
        in.linked<"PBNOT3">(anchor);
        for (drawn_text& text : texts) text.anchor = anchor;
        return;
    }
    // This test has to stand before emplace, or a record of some other kind would wipe the
    // settings already taken.
    if (kind != "PBLBL" && kind != "PBIDS" && kind != "PBFPS") return ug_drawn_object::take_record(in, kind);
    // Starts again from zeros, so a later record replaces the settings of an earlier one as a
    // whole.
    leader_settings& stored = settings.emplace();
    if (kind == "PBLBL") in.linked<"PBLBL">(stored.values, stored.codes);
    if (kind == "PBFPS") in.linked<"PBFPS">(stored.values, stored.codes);
    if (kind == "PBIDS") {
        // PBIDS has five values where the settings have six: they fill values[0] to values[4], and
        // values[5] stays 0.
        std::array<double, 5> values;
        in.linked<"PBIDS">(values, stored.codes);
        std::copy(values.begin(), values.end(), stored.values.begin());
    }
    for (drawn_text& text : texts) text.anchor = stored.codes[0];
    // A code of 3 or more overrules the leader mode; with 2, say, the mode stays what it was.
    if (kind == "PBFPS" && stored.codes[4] >= 3) leader_mode = stored.codes[4];
}

// Takes the first value under one code and ignores all other codes. The flag lets read_common tell
// a stored size from the default of 1.
void ug_annotation::take_reals(record&, std::uint32_t code, const std::vector<double>& values) {
    constexpr std::uint32_t size_of_symbol = 0x0C0406A0;
    if (code == size_of_symbol) symbol_size = values[0], has_size_ = true;
}

// Texts of some kinds are all of one kind for hosts.
UG_TEXT_RECORD ug_annotation::describe(const drawn_text& text) const {
    constexpr std::int32_t with_main_text[] = {
        UG_ANNOTATION_GDT_SYMBOL, UG_ANNOTATION_PMI_NOTE,         UG_ANNOTATION_PMI_LABEL, UG_ANNOTATION_PMI_WELD_SYMBOL,
        UG_ANNOTATION_PMI_DATUM,  UG_ANNOTATION_PMI_DATUM_TARGET, UG_ANNOTATION_PMI_FRAME};
    UG_TEXT_RECORD record = ug_drawn_object::describe(text);
    // Kinds up to 7 pass unchanged. A higher one, say 9, becomes 1 in a PMI note, which is in the
    // list above, and 7 in a user symbol, which is not.
    record.kind = text.codes[3] <= 7 ? text.codes[3] : std::ranges::count(with_main_text, subtype) != 0 ? 1 : 7;
    record.anchor = text.anchor;
    return record;
}

// The result of read_common can be ignored for UG_ANNOTATION_USER_SYMBOL, as it is true for that
// subtype in every version.
void ug_user_symbol::read(record& in) {
    read_common(in);
    in.read<"d'first value' d'second value' 6d r'symbol' r 4b 31+:b h b">(first_value, second_value, symbol);
}

// A PMI datum target before version 24 ends with the common part, and its target keeps the
// defaults. Other subtypes have the target block in every version.
void ug_datum_target::read(record& in) {
    read_common(in);
    if (subtype == UG_ANNOTATION_PMI_DATUM_TARGET && in.version < 24) return;
    in.read<"$target'target'", annotation_blocks>(target);
    if (subtype == UG_ANNOTATION_PMI_DATUM_TARGET) in.read<"26+:x">();
}

// Before version 26 the rows and texts stay empty and the characteristic stays 255, which
// GetCharacteristic gives as -1.
void ug_frame::read(record& in) {
    if (!read_common(in) || in.version < 26) return;
    in.read<"$textual $hold'hold' [r]'rows' 4$lines'texts' 32+:i b'characteristic'", annotation_blocks>(hold, rows, texts_around,
                                                                                                        characteristic);
}

// The two values are given even when the symbol can't be found; the lists and the anchor are null
// then. Refs are resolved through the object that stores them, so those of the symbol go through
// parts and not through this annotation.
UG_USER_SYMBOL_PLACEMENT ug_user_symbol::placement() const {
    const auto* parts = link<ug_ann_symbol>(symbol);
    UG_USER_SYMBOL_PLACEMENT placement{nullptr, nullptr, nullptr, second_value, first_value};
    if (!parts) return placement;
    placement.elements = elements_.get(*part, [&] {
        std::vector<ug_entity*> found;
        // Only wireframe shapes are listed; points among them are left out, as are refs to
        // anything else.
        for (ref element : parts->elements)
            if (auto* shape = parts->link<ug_wireframe>(element); shape && shape->type != UG_TYPE_POINT) found.push_back(shape);
        return found;
    });
    placement.notes = notes_.get(*part, [&] {
        std::vector<ug_entity*> found;
        for (ref to : parts->texts)
            if (const auto* text = parts->link<ug_ann_symbol_text>(to)) found.push_back(text->link<ug_annotation>(text->note));
        return found;
    });
    // The loop doesn't stop at the first hit, so of several anchors the last one found counts.
    for (ref to : parts->anchors)
        if (const auto* anchor = parts->link<ug_ann_symbol_anchor>(to)) placement.anchor = anchor->link<ug_point>(anchor->point);
    return placement;
}

// --- what hosts get of a feature control frame

std::int32_t frame_answers::GetCharacteristic() { return frame_.characteristic <= 14 ? frame_.characteristic : -1; }
std::int32_t frame_answers::IsComposite() { return frame_.rows.size() != 1; }

VORAN_ERROR frame_answers::GetFrameCount(std::uint32_t& count) {
    count = static_cast<std::uint32_t>(frame_.rows.size());
    return VORAN_OK;
}

// A row that isn't a ug_annotation_fcf_frame gives VORAN_OK with a null frame; only an index
// outside the rows is an error.
VORAN_ERROR frame_answers::GetFrame(std::int32_t index, UG_ANNOTATION_FCF_FRAME*& frame) {
    frame = nullptr;
    if (index < 0 || static_cast<std::size_t>(index) >= frame_.rows.size()) return VORAN_INVALID_PARAMETER;
    frame = frame_.link<ug_annotation_fcf_frame>(frame_.rows[static_cast<std::size_t>(index)]);
    return VORAN_OK;
}

// The places are stored in another order.
VORAN_ERROR frame_answers::GetTextLines(std::uint32_t place, std::int32_t& count, char**& lines) {
    // Indexed by the host's place: place 1 is stored as number 3, place 2 as 1 and place 3 as 2.
    // Places from 4 on give VORAN_OK with no lines.
    constexpr std::size_t stored[] = {0, 3, 1, 2};
    count = 0;
    lines = nullptr;
    if (frame_.part->version() < 26) return VORAN_VERSION_NOT_SUPPORTED;
    if (place >= std::size(stored)) return VORAN_OK;
    return guarded([&] {
        const ug_frame::lines& found = frame_.texts_around[stored[place]];
        std::vector<char*> copies;
        // Plain texts come first, then those of the parametric objects, whatever their order on
        // the sheet.
        for (const std::string& text : found.texts) copies.push_back(host_copy(text));
        std::size_t size = 0;
        for (ref object : found.objects)
            if (const auto* text = frame_.link<ug_parametric_text>(object)) {
                // The sum over all objects is checked before the next text is copied, so many refs
                // to one long text can't add up unnoticed.
                frame_.check_size(size += text->content.text.size());
                copies.push_back(host_copy(text->content.text));
            }
        // Set last, so that a failure above leaves the host with a count of 0 and null lines.
        lines = host_copy(std::span(copies));
        count = static_cast<std::int32_t>(copies.size());
    });
}

}  // namespace voran
