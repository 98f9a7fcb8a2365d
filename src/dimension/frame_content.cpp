/*
 * Works out what hosts are told about a frame: its text, tolerances, modifiers and datums. For a
 * row, describe() calls add_modifiers() and then add_datums(), and the constructor finally ties
 * the results together in records. Those hold raw pointers into rows, so the arrays behind them
 * must be complete before an address is taken, and the object must stay where it is. The first row
 * has to be done before the second, which takes over its codes.
 */
#include "dimension/frame.h"
#include "geometry/points.h"

#include <cmath>

namespace voran {
namespace {

// What the text of a frame begins with, by its characteristic.
constexpr std::string_view tokens[] = {"STR|", "FLT|", "CIR|", "CYL|", "LPF|", "SPF|", "ANG|",
                                       "PER|", "PRL|", "POS|", "CON|", "SYM|", "CRO|", "TRO|"};

// Hosts get these numbers in codes, so they must stay as they are; 5 is not used here.
enum modifier_codes { free_state, per_unit_length, per_unit_area, projected, statistical, maximum = 6 };

// By how much a profile zone is shifted, when no value is stored for it.
UG_TOL_VALUE shift_of_profile(int disposition, const UG_GDT_FCF_TOLERANCE& tolerance) {
    auto decimals = static_cast<std::uint16_t>(tolerance.decimals);
    switch (disposition) {
    case 0: {
        // Half of an odd last digit needs one more decimal: 0.05 with 2 decimals is 5 units and
        // gives 0.025 with 3, while 0.04 gives 0.02 with 2.
        bool is_odd = std::fmod(std::round(tolerance.value * std::pow(10, decimals)), 2) != 0;
        return {tolerance.value / 2, static_cast<std::uint16_t>(decimals + is_odd)};
    }
    case 1: return {tolerance.value, decimals};
    case 2: return {0, 0};
    default: return {0, 2};
    }
}

}  // namespace

frame_content::frame_content(const ug_tol_fcf& frame) : frame_(frame) {
    auto characteristic = static_cast<std::size_t>(frame.subtype);
    // A characteristic beyond the table, or a negative one that the cast makes huge, gets no
    // token.
    if (characteristic < std::size(tokens)) lines[0] = tokens[characteristic];
    // In this case records stays empty, and the line holds just the token.
    if (frame.is_shown_by_instance()) {
        if (!frame.rows[0].zone.empty()) add_modifiers(0);
        return;
    }
    // Characteristic 9 begins with "CPOS|" when composite and with "POS|" otherwise.
    if (frame.is_composite()) lines[0] = "C" + lines[0];
    if (!frame.rows[0].zone.empty()) lines[0] += describe(0);
    if (frame.is_composite()) lines[1] = "    " + describe(1);

    records.resize(frame.is_composite() ? 2 : 1);
    for (std::size_t i = 0; i < records.size(); i++)
        if (!frame.rows[i].zone.empty()) records[i].tolerance = &rows[i].tolerance, records[i].modifiers = &rows[i].modifiers;
    for (std::size_t i = 0; i < std::min(records.size(), reference_frames.size()); i++)
        std::ranges::copy(reference_frames[i].datums, records[i].datums);
}

std::string frame_content::describe(std::size_t number) {
    const ug_tol_fcf::row& stored = frame_.rows[number];
    const frame_row said = frame_.said_in(stored);
    const auto [value, decimals] = stored.content.value.value_of(frame_);
    UG_GDT_FCF_TOLERANCE& tolerance = rows[number].tolerance;
    tolerance = {said.zone, 0, value, decimals, said.condition ? host_code(*said.condition) : -1};
    add_modifiers(number);
    // Has to follow add_modifiers(), which takes a stored offset if there is one. The flag then
    // keeps a derived value from replacing it, and the second row from deriving one again.
    if (frame_.profile_disposition && !has_profile_offset_) {
        profile_offset = shift_of_profile(*frame_.profile_disposition, tolerance);
        has_profile_offset_ = true;
    }
    add_datums(said, number);
    std::string text = said.text();
    frame_.charge(text.size());
    return text;
}

void frame_content::add_datums(const frame_row& said, std::size_t number) {
    auto* from = frame_.link<ug_tol_feat_drf_single>(frame_.rows[number].reference_frame);
    if (!from) return;
    UG_FCF_DRF_RECORD& all =
        reference_frames.emplace_back(UG_FCF_DRF_RECORD{from->name.empty() ? nullptr : from->name.c_str(), nullptr, {}});
    for (std::size_t place = 0; place < said.datums.size(); place++) {
        // A skipped place keeps its null, so the second datum stays second even when the first is
        // missing.
        if (said.datums[place].empty()) continue;
        datum_record& datum = rows[number].datums[place];
        // The conditions are those of the last datum in the place, while the object below is that
        // of the first.
        const std::vector<material_condition>& conditions = said.datums[place].back().conditions;
        frame_.charge(conditions.size() * sizeof(std::int32_t));
        std::ranges::transform(conditions, std::back_inserter(datum.modifiers), host_code);
        datum.record = {said.datums[place][0].object, static_cast<std::int32_t>(datum.modifiers.size()),
                        datum.modifiers.empty() ? nullptr : datum.modifiers.data()};
        all.datums[place] = &datum.record;
    }
}

void frame_content::add_modifiers(std::size_t number) {
    const auto& content = frame_.rows[number].content;
    row& into = rows[number];
    // After a statistical first row, a second row with free state holds the codes 4 and 0.
    if (number > 0) into.codes = rows[number - 1].codes;
    auto add = [&](bool is_there, std::int32_t code) {
        if (is_there) into.codes.push_back(code);
        return is_there;
    };
    add(word_of(frame_, content.statistical) == "Statistical", statistical);
    add(word_of(frame_, content.free_state) == "Free State", free_state);

    const auto& basis = content.unit_basis;
    UG_TOL_VALUE first = basis.first.value_of(frame_), second = basis.second.value_of(frame_),
                 third = basis.third.value_of(frame_);
    // The decimals come from the third number when it is stored, otherwise from the second.
    const UG_FCF_UNIT_BASIS per_unit = {
        {first.value, second.value, third.value}, basis.third ? third.decimals : second.decimals, first.decimals};
    if (add(basis.kind == "TOL_unit_basis_area", per_unit_area)) into.area_basis = per_unit;
    if (add(basis.kind == "TOL_unit_basis_length", per_unit_length)) into.length_basis = per_unit;
    // The code is added even without a stored value; the pointer to the maximum then stays null.
    if (add(content.maximum.kind == "TOL_maximum", maximum) && content.maximum.value)
        into.maximum = content.maximum.value.value_of(frame_);

    const auto& projection = content.projection;
    if (projection.kind == "TOL_cache") {
        profile_offset = projection.offset.value_of(frame_);
        has_profile_offset_ = true;
    }
    if (add(projection.kind == "TOL_projected_zone", projected) && projection.height) {
        into.projected_zone = {projection.height.value_of(frame_), {}};
        if (const auto* point = frame_.link<ug_point>(projection.point))
            std::ranges::copy(point->position, into.projected_zone->point);
    }

    auto address = [](const auto& value) { return value ? &*value : nullptr; };
    // Done last, since push_back may move the codes to another address.
    into.modifiers.count = static_cast<std::int32_t>(into.codes.size());
    into.modifiers.codes = into.codes.data();
    into.modifiers.projected_zone = address(into.projected_zone);
    into.modifiers.length_basis = address(into.length_basis);
    into.modifiers.area_basis = address(into.area_basis);
    into.modifiers.maximum = address(into.maximum);
}

}  // namespace voran
