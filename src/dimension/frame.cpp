/*
 * Reads a feature control frame from the file and answers hosts about it. read() fills up to two
 * rows, said_in() turns a stored row into the words and signs that are shown, and content()
 * gathers these into a frame_content the first time it is asked for. The answers make sure that
 * the document is active and then use that cached content, or the frame itself for what is stored
 * directly. Errors are thrown inside guarded(), which turns them into the returned code.
 */
#include "dimension/frame.h"

#include "annotation/support_objects.h"
#include "dimension/gdt_instance.h"
#include "dimension/tolerance_blocks.h"

namespace voran {
namespace {

std::int32_t zone_of(std::string_view name) {
    if (name == "TOL_implied_planar_zone" || name == "TOL_general_offset_zone") return 0;
    // Any name not listed, an unknown one too, counts as 2.
    return name == "TOL_cylindrical_zone" ? 1 : 2;
}

}  // namespace

// --- reading

void ug_tol_fcf::read(record& in) {
    read_shown(in);
    in.read<"h h'shows texts' 4r'appended texts' b">(shows_texts_only, appended_texts);
    // A missing row has an empty class here, and its zone stays empty, which is what
    // is_composite() tests.
    for (row& each : rows)
        if (!in.read_class().empty()) read_row(in, each);
    in.read<"r h r">();
    if (subtype == UG_GDT_PROFILE_OF_SURFACE) in.read<"r">();
}

void ug_tol_fcf::read_row(record& in, row& into) {
    into.zone = in.read_class();
    in.read<"$zone'content'", tolerance_blocks>(into.content);
    // Stored once per frame: the test for an empty optional makes the second row skip it. Reading
    // it twice would shift the fields that follow.
    if (subtype == UG_GDT_PROFILE_OF_SURFACE && !profile_disposition) in.read<"h'disposition'">(profile_disposition.emplace());
    // The zone decides which fields follow, so it has to be read before them.
    if (into.zone == "TOL_general_offset_zone") in.read<"20+:b">();
    if (into.zone != "TOL_implied_planar_zone") in.read<"h">();
    in.read<"2h r'datum reference frame'">(into.reference_frame);
}

frame_row ug_tol_fcf::said_in(const row& stored) const {
    const auto& content = stored.content;
    auto says = [&](ref word, std::string_view text) { return word_of(*this, word) == text; };
    frame_row said;
    said.zone = zone_of(stored.zone);
    said.value = format_tolerance_value(content.value.value_of(*this).value);
    if (says(content.diameter_symbol, "Diametral")) said.sign_in_front = "DIA";
    if (says(content.diameter_symbol, "Spherical Diameter")) said.sign_in_front = "SDIA";
    // An unknown word adds nothing. A later call replaces the condition but appends its sign, so
    // with two conditions both signs stay and the second condition is the one reported.
    auto add_condition = [&](ref word) {
        auto condition = material_condition_of(word_of(*this, word));
        if (condition) said.condition = condition, said.signs_behind += sign_of(*condition);
    };
    add_condition(content.material_condition);
    // The order of these steps is that of the signs: free state and statistical together give
    // "(F)<ST>".
    if (says(content.free_state, "Free State")) said.signs_behind += "(F)";
    if (says(content.statistical, "Statistical")) said.signs_behind += "<ST>";
    if (content.second_material_condition) add_condition(content.second_material_condition);
    if (const auto& zone = content.projection; zone.kind == "TOL_projected_zone" && zone.height)
        said.signs_behind += "<P>" + format_tolerance_value(zone.height.value_of(*this).value);
    if (const auto* frame = link<ug_tol_feat_drf_single>(stored.reference_frame)) said.datums = frame->datums();
    return said;
}

// The flag alone is not enough: without a link to a tolerance instance the frame counts as an
// ordinary one.
bool ug_tol_fcf::is_shown_by_instance() const { return shows_texts_only != 0 && link<ug_tol_instance>(common.shown.instance); }

const frame_content& ug_tol_fcf::content() const {
    std::scoped_lock hold(part->lock);
    // If the constructor throws, content_ stays empty and the next call tries again.
    if (!content_) content_ = std::make_unique<frame_content>(*this);
    return *content_;
}

std::vector<std::string> ug_tol_fcf::lines() const {
    const auto& [first, second] = content().lines;
    return is_composite() ? std::vector{first, second} : std::vector{first};
}

// --- answers

VORAN_ERROR fcf_answers::GetDefinition(UG_FCF_DEFINITION* definition) {
    if (definition) *definition = {};
    return guarded([&] {
        throw_error(frame_.check_document_active());
        const auto& records = frame_.content().records;
        if (definition)
            *definition = {frame_.subtype, static_cast<std::int32_t>(records.size()), records.empty() ? nullptr : records.data()};
    });
}

VORAN_ERROR fcf_answers::GetFrameTolerances(std::int32_t* count, UG_GDT_FCF_TOLERANCE** tolerances,
                                            UG_FCF_MODIFIER_RECORD** modifiers) {
    // Empties both outputs before anything can fail; a null output is skipped.
    give_array<UG_GDT_FCF_TOLERANCE>({}, count, tolerances);
    give_array<UG_FCF_MODIFIER_RECORD>({}, count, modifiers);
    return guarded([&] {
        throw_error(frame_.check_document_active());
        const frame_content& content = frame_.content();
        std::vector<UG_GDT_FCF_TOLERANCE> all;
        std::vector<UG_FCF_MODIFIER_RECORD> all_modifiers;
        for (std::size_t i = 0; i < (frame_.is_composite() ? 2 : 1); i++) {
            all.push_back(content.rows[i].tolerance);
            // A shallow copy: the codes and optional records it points at still belong to the
            // cached content.
            all_modifiers.push_back(content.rows[i].modifiers);
        }
        UG_FCF_MODIFIER_RECORD* copies = modifiers ? host_copy(std::span(all_modifiers)) : nullptr;
        give_array(all, count, tolerances);
        if (modifiers) *modifiers = copies;
    });
}

VORAN_ERROR fcf_answers::GetDatumReferenceFrames(std::int32_t* count, UG_FCF_DRF_RECORD** frames) {
    give_array<UG_FCF_DRF_RECORD>({}, count, frames);
    return guarded([&] {
        throw_error(frame_.check_document_active());
        give_array(frame_.content().reference_frames, count, frames);
    });
}

VORAN_ERROR fcf_answers::GetProfileOffset(std::uint32_t* disposition, UG_TOL_VALUE* offset) {
    if (disposition) *disposition = 0;
    if (offset) *offset = {};
    return guarded([&] {
        throw_error(frame_.check_document_active());
        if (!frame_.profile_disposition) throw VORAN_INVALID_ANNOTATION;
        if (disposition) *disposition = static_cast<std::uint32_t>(*frame_.profile_disposition);
        if (offset) *offset = frame_.content().profile_offset;
    });
}

VORAN_ERROR fcf_answers::GetTextLines(std::uint32_t list, std::int32_t& count, char**& lines) {
    count = 0;
    lines = nullptr;
    return guarded([&] {
        throw_error(frame_.check_document_active());
        // A list number past the four texts, or a frame shown by an instance, is no error but
        // gives zero lines.
        if (list >= frame_.appended_texts.size() || frame_.is_shown_by_instance()) return;
        if (const auto* text = frame_.link<ug_note_app_text>(frame_.appended_texts[list]))
            lines = host_texts(text->lines(), count);
    });
}

std::uint8_t fcf_answers::IsComposite() { return frame_.when_active(frame_.is_composite()); }

}  // namespace voran

UG_GDT_FCF* UG_GDT_FCF::cast(UG_ENTITY* entity) { return voran::cast_active<UG_GDT_FCF>(entity); }
