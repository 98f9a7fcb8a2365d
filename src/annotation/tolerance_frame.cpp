/*
 * Reads the rows of a feature control frame and answers what hosts ask about them. The read
 * methods fill the records, and said() follows their references to gather one row as a frame_row.
 * From that, frame_row_answers::content builds the host's records in one go, at the first
 * question. The getters then hand out pointers into this content, which the row keeps, so the host
 * does not own them.
 */
#include "annotation/tolerance_frame.h"

#include "annotation/tolerance_value.h"
#include "object/attribute_objects.h"
#include "object/guard.h"
#include "object/object_class.h"
#include "part/part.h"

#include <algorithm>
#include <charconv>
#include <deque>

namespace voran {
namespace {

// The single condition none is what ug_annot_single_datum_ref::said() gives for a stored condition
// of that kind, so the test is for exactly one entry and not for an empty list.
bool is_unused(const frame_row::datum& datum) {
    return datum.label.empty() && datum.conditions == std::vector{material_condition::none} &&
           datum.flags == decltype(datum.flags){};
}

}  // namespace

// A number is stored with its decimals, and shown as such.
void ug_annot_value::read(record& in) {
    struct {
        class_name kind;
        double value = 0;
        std::int32_t decimals = 0;
        std::string text;
    } shown;
    // Before version 26 only the expression is stored, so the kind and the text stay empty.
    in.read<"2h r'expression' 26+:<Annot::Double: d'value' i'decimals' | Annot::String: s'text'>'shown'">(expression, shown);
    text = shown.text;
    if (!shown.kind.ends_with("Double")) return;
    // Room for any finite double: at most 309 digits before the point, 17 after it, the point and
    // a sign.
    char digits[400];
    // The decimals are kept within 0 and 17, so -1 counts as 0 and 30 as 17. A value of 0.5 with 2
    // decimals becomes "0.50".
    auto end = std::to_chars(digits, std::end(digits), shown.value, std::chars_format::fixed, std::clamp(shown.decimals, 0, 17));
    text.assign(digits, end.ptr);
}

void ug_annot_fcf_indicator::read(record& in) {
    kind = known_subtype(in);
    in.read<"2h r'datum' b'code' b">(datum, code);
}

void ug_annotation_fcf_frame::read(record& in) {
    // Both lists of indicators stay empty for parts before version 34.
    in.read<
        "2h 4r'values' r'unit basis' r'datum references' 34+:([r]'first indicators' [r]'second indicators') b'zone' "
        "b'material condition' 4b'flags'">(values, unit_basis, datums, first_indicators, second_indicators, zone, condition,
                                           flags);
}

frame_row::datum ug_annot_single_datum_ref::said() const {
    // The label stands in the record itself up to version 31 and in an object of its own from 32
    // on; the object is used when there is one.
    frame_row::datum said{
        label_object ? word_of(*this, label_object) : label, {static_cast<material_condition>(condition)}, flags};
    charge(sizeof(said) + said.label.size());  // rows keep it
    return said;
}

// A place that is not used holds a datum without a label.
frame_row ug_annotation_fcf_frame::said() const {
    const auto holds_at = static_cast<material_condition>(condition);
    frame_row said;
    said.zone = static_cast<std::int8_t>(zone);
    said.condition = holds_at;
    said.signs_behind = sign_of(holds_at);
    if (zone == 1) said.sign_in_front = "DIA";
    // Without a tolerance object the value stays empty, which the host later sees as null.
    if (const auto* tolerance = link<ug_annot_value>(values[0])) said.value = tolerance->text;
    const auto* frame = link<ug_annot_datum_ref_frame>(datums);
    // Places 0, 1 and 2 are primary, secondary and tertiary. Without a datum frame the loop does
    // not run and all three stay empty.
    for (std::size_t place = 0; frame && place < said.datums.size(); place++) {
        const auto* reference = frame->link<ug_annot_datum_reference>(frame->references[place]);
        // A missing reference leaves its own place empty but does not move the later ones up.
        if (!reference) continue;
        said.labels[place] = word_of(*reference, reference->label);
        for (ref to : reference->datums) {
            const auto* datum = reference->link<ug_annot_single_datum_ref>(to);
            // A datum that cannot be found still takes its position, so the list is as long as
            // that of the references.
            said.datums[place].push_back(datum ? datum->said() : frame_row::datum());
        }
        // One blank datum means that the place is not used, so the host gets a count of 0 for it.
        // With two or more datums even blank ones stay.
        if (reference->datums.size() == 1 && is_unused(said.datums[place][0])) said.datums[place].clear();
    }
    return said;
}

// --- what hosts get of a row

namespace {

const char* or_null(const std::string& text) { return text.empty() ? nullptr : text.c_str(); }

const char* text_of(const ug_entity& owner, ref value) {
    const auto* found = owner.link<ug_annot_value>(value);
    // Null means that there is no such value object; a value that has an empty text gives "". The
    // pointer is to the text of the ug_annot_value, not to a copy.
    return found ? found->text.c_str() : nullptr;
}

// The label is borrowed from the datum, so a record is good only as long as that datum stays where
// it is. Of several conditions the host gets the first, and 0 when there is none.
UG_FCF_DATUM_REF_RECORD record_of(const frame_row::datum& datum) {
    std::int32_t modifier = datum.conditions.empty() ? 0 : static_cast<std::int32_t>(datum.conditions[0]);
    return {datum.label.c_str(), modifier, datum.flags[0] != 0, datum.flags[1] != 0};
}

}  // namespace

// The records of the references and the tolerance point into said, so it is const and has to live
// and stay in place with them.
struct frame_row_answers::content {
    explicit content(const ug_annotation_fcf_frame& row) : row(row), said(row.said()) {
        add_tolerance();
        for (std::size_t place = 0; place < references.size(); place++)
            std::ranges::transform(said.datums[place], std::back_inserter(references[place]), record_of);
        // Both lists go into one, the first before the second; is_first tells the host which of
        // them an indicator came from.
        add_indicators(row.first_indicators, true);
        add_indicators(row.second_indicators, false);
    }

    const ug_annotation_fcf_frame& row;
    const frame_row said;
    UG_FCF_TOLERANCE_RECORD tolerance{};
    std::array<std::vector<UG_FCF_DATUM_REF_RECORD>, 3> references;
    std::vector<UG_FCF_INDICATOR_RECORD> indicators;

private:
    struct indicated {
        frame_row::datum datum;
        UG_FCF_DATUM_REF_RECORD record = record_of(datum);
    };
    std::deque<indicated> indicated_;

    void add_tolerance() {
        UG_FCF_TOLERANCE_RECORD& t = tolerance;
        // The condition can be read without a test, because said() sets it for every row.
        t.code_1 = said.zone, t.code_2 = static_cast<std::int32_t>(*said.condition);
        t.tolerance_value = or_null(said.value);
        // The has fields follow the reference and not the object behind it, so has_value_2 can be
        // true while value_2 is null.
        t.value_2 = text_of(row, row.values[1]), t.has_value_2 = static_cast<bool>(row.values[1]);
        t.value_3 = text_of(row, row.values[2]), t.has_value_3 = static_cast<bool>(row.values[2]);
        t.value_4 = text_of(row, row.values[3]), t.has_value_4 = static_cast<bool>(row.values[3]);
        t.flag_3 = row.flags[0] != 0, t.flag_4 = row.flags[1] != 0, t.flag_5 = row.flags[2] != 0, t.flag_6 = row.flags[3] != 0;
        t.has_unit_basis = static_cast<bool>(row.unit_basis);
        // Stays -1 when no unit basis is found, to keep that apart from a stored code of 0.
        t.basis_code = -1;
        const auto* basis = row.link<ug_annot_unit_basis>(row.unit_basis);
        if (!basis) return;
        t.basis_code = basis->code;
        t.basis_value_1 = text_of(*basis, basis->values[0]);
        t.basis_value_2 = text_of(*basis, basis->values[1]);
    }

    void add_indicators(const std::vector<ref>& list, bool is_first) {
        for (ref to : list) {
            UG_FCF_INDICATOR_RECORD& record = indicators.emplace_back();
            const auto* indicator = row.link<ug_annot_fcf_indicator>(to);
            if (!indicator) continue;
            record = {indicator->kind, static_cast<std::int8_t>(indicator->code), nullptr, is_first};
            if (const auto* datum = indicator->link<ug_annot_single_datum_ref>(indicator->datum))
                record.datum_ref = &indicated_.emplace_back(indicated{datum->said()}).record;
        }
    }
};

const frame_row_answers::content& frame_row_answers::known() {
    // The lock keeps two threads from building the content at once. Once made it is not replaced,
    // so pointers given out earlier stay good; if building throws, known_ is still empty and the
    // next question tries again.
    std::scoped_lock hold(row_.part->lock);
    if (!known_) known_ = std::make_shared<const content>(row_);
    return *known_;
}

VORAN_ERROR frame_row_answers::GetTolerance(const UG_FCF_TOLERANCE_RECORD*& tolerance) {
    tolerance = nullptr;
    // A row that has not been read gives null instead of a record full of zeros.
    return guarded([&] { tolerance = row_.is_read ? &known().tolerance : nullptr; });
}

VORAN_ERROR frame_row_answers::give_references(std::size_t place, std::int32_t& count,
                                               const UG_FCF_DATUM_REF_RECORD*& references) {
    // Cleared before the work starts, so that a failure leaves the host with no references. The
    // place is not checked: the callers pass 0, 1 or 2.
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
    return guarded([&] { label = or_null(known().said.labels[place]); });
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
