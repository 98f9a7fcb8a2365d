#include "annotation/tolerance_frame.h"

#include "object/attribute_objects.h"
#include "object/guard.h"
#include "object/object_class.h"
#include "part/part.h"

#include <charconv>

namespace voran {

// A number is stored with its decimals, and shown as such.
void ug_annot_value::read(record& in) {
    struct {
        class_name kind;
        double value = 0;
        std::int32_t decimals = 0;
        std::string text;
    } shown;
    in.read<"2h r'expression' 26+:<Annot::Double: d'value' i'decimals' | Annot::String: s'text'>'shown'">(expression, shown);
    text = shown.text;
    if (!shown.kind.ends_with("Double")) return;
    char digits[400];
    auto end = std::to_chars(digits, std::end(digits), shown.value, std::chars_format::fixed, std::clamp(shown.decimals, 0, 17));
    text.assign(digits, end.ptr);
}

void ug_annot_fcf_indicator::read(record& in) {
    kind = known_subtype(in);
    in.read<"2h r'datum' b'code' b">(datum, code);
}

void ug_annotation_fcf_frame::read(record& in) {
    in.read<
        "2h 4r'values' r'unit basis' r'datum references' 34+:([r]'first indicators' [r]'second indicators') b'zone' "
        "b'material condition' 4b'flags'">(values, unit_basis, datums, first_indicators, second_indicators, zone,
                                           material_condition, flags);
}

// --- what hosts get of a row

namespace {

const char* text_of(const ug_entity& owner, ref value) {
    const auto* found = owner.link<ug_annot_value>(value);
    return found ? found->text.c_str() : nullptr;
}

const char* parametric_text_of(const ug_entity& owner, ref text) {
    const auto* found = owner.link<ug_parametric_text>(text);
    return found ? found->content.text.c_str() : nullptr;
}

UG_FCF_DATUM_REF_RECORD record_of(const ug_annot_single_datum_ref& datum) {
    const char* label = datum.label_object ? parametric_text_of(datum, datum.label_object) : datum.label.c_str();
    return {label, static_cast<std::int8_t>(datum.material_condition), datum.first_flag != 0, datum.second_flag != 0};
}

bool is_empty(const UG_FCF_DATUM_REF_RECORD& datum) {
    return datum.label && !*datum.label && datum.modifier == 0 && !datum.flag_1 && !datum.flag_2;
}

}  // namespace

const frame_row_answers::content& frame_row_answers::known() {
    std::scoped_lock hold(row_.part->lock);
    if (!known_) {
        auto made = std::make_unique<content>();
        fill(*made);
        known_ = std::move(made);
    }
    return *known_;
}

void frame_row_answers::fill(content& all) const {
    UG_FCF_TOLERANCE_RECORD& t = all.tolerance;
    t.tolerance_value = text_of(row_, row_.values[0]);
    t.value_2 = text_of(row_, row_.values[1]), t.has_value_2 = static_cast<bool>(row_.values[1]);
    t.value_3 = text_of(row_, row_.values[2]), t.has_value_3 = static_cast<bool>(row_.values[2]);
    t.value_4 = text_of(row_, row_.values[3]), t.has_value_4 = static_cast<bool>(row_.values[3]);
    t.has_unit_basis = static_cast<bool>(row_.unit_basis);
    t.basis_code = -1;
    if (const auto* basis = row_.link<ug_annot_unit_basis>(row_.unit_basis)) {
        t.basis_code = basis->code;
        t.basis_value_1 = text_of(*basis, basis->values[0]);
        t.basis_value_2 = text_of(*basis, basis->values[1]);
    }
    t.code_1 = static_cast<std::int8_t>(row_.zone), t.code_2 = static_cast<std::int8_t>(row_.material_condition);
    t.flag_3 = row_.flags[0] != 0, t.flag_4 = row_.flags[1] != 0, t.flag_5 = row_.flags[2] != 0, t.flag_6 = row_.flags[3] != 0;
    fill_datums(all);
    fill_indicators(all, row_.first_indicators, true);
    fill_indicators(all, row_.second_indicators, false);
}

// A place that names no datum holds one without a label.
void frame_row_answers::fill_datums(content& all) const {
    const auto* frame = row_.link<ug_annot_datum_ref_frame>(row_.datums);
    for (std::size_t place = 0; frame && place < 3; place++) {
        const auto* reference = frame->link<ug_annot_datum_reference>(frame->references[place]);
        if (!reference) continue;
        all.labels[place] = parametric_text_of(*reference, reference->label);
        auto& records = all.references[place];
        for (ref datum : reference->datums) {
            const auto* single = reference->link<ug_annot_single_datum_ref>(datum);
            records.push_back(single ? record_of(*single) : UG_FCF_DATUM_REF_RECORD{});
        }
        if (records.size() == 1 && is_empty(records[0])) records.clear();
    }
}

void frame_row_answers::fill_indicators(content& all, const std::vector<ref>& list, bool is_first) const {
    for (ref to : list) {
        UG_FCF_INDICATOR_RECORD& record = all.indicators.emplace_back();
        const auto* indicator = row_.link<ug_annot_fcf_indicator>(to);
        if (!indicator) continue;
        record.kind = indicator->kind;
        record.code = static_cast<std::int8_t>(indicator->code);
        record.from_first_list = is_first;
        if (const auto* datum = indicator->link<ug_annot_single_datum_ref>(indicator->datum))
            record.datum_ref = &all.indicated.emplace_back(record_of(*datum));
    }
}

VORAN_ERROR frame_row_answers::GetTolerance(const UG_FCF_TOLERANCE_RECORD*& tolerance) {
    tolerance = nullptr;
    return guarded([&] { tolerance = row_.is_read ? &known().tolerance : nullptr; });
}

VORAN_ERROR frame_row_answers::give_references(std::size_t place, std::int32_t& count,
                                               const UG_FCF_DATUM_REF_RECORD*& references) {
    count = 0;
    references = nullptr;
    return guarded([&] {
        const auto& found = known().references[place];
        count = static_cast<std::int32_t>(found.size());
        references = found.empty() ? nullptr : found.data();
    });
}

VORAN_ERROR frame_row_answers::give_label(std::size_t place, const char*& label) {
    label = nullptr;
    return guarded([&] { label = known().labels[place]; });
}

VORAN_ERROR frame_row_answers::GetPrimaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) {
    return give_references(0, count, references);
}
VORAN_ERROR frame_row_answers::GetSecondaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) {
    return give_references(1, count, references);
}
VORAN_ERROR frame_row_answers::GetTertiaryDatumRefs(std::int32_t& count, const UG_FCF_DATUM_REF_RECORD*& references) {
    return give_references(2, count, references);
}
VORAN_ERROR frame_row_answers::GetPrimaryDatumLabel(const char*& label) { return give_label(0, label); }
VORAN_ERROR frame_row_answers::GetSecondaryDatumLabel(const char*& label) { return give_label(1, label); }
VORAN_ERROR frame_row_answers::GetTertiaryDatumLabel(const char*& label) { return give_label(2, label); }

VORAN_ERROR frame_row_answers::GetIndicators(std::int32_t& count, const UG_FCF_INDICATOR_RECORD*& indicators) {
    count = 0;
    indicators = nullptr;
    return guarded([&] {
        const auto& found = known().indicators;
        count = static_cast<std::int32_t>(found.size());
        indicators = found.empty() ? nullptr : found.data();
    });
}

}  // namespace voran
