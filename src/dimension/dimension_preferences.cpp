/*
 * Turns the stored settings of a dimension into the tolerance, format and zero-text records that
 * hosts read. The constructor does the decoding once, and the three getters then hand out pointers
 * into the object itself, which last no longer than it does. Without settings tolerance_ stays
 * empty, and that one mark makes both GetRecord1 and GetRecord2 give null with VORAN_OK.
 */
#include "dimension/dimension_preferences.h"

#include "annotation/support_objects.h"
#include "dimension/dimension.h"

#include <bit>

namespace voran {
namespace {

std::int32_t form_of(std::int32_t stored) {
    // Rotates three codes: 12 becomes 13, 13 becomes 14 and 14 becomes 12.
    constexpr std::int32_t forms[] = {13, 14, 12};  // of 12, 13 and 14
    return stored >= 12 && stored <= 14 ? forms[stored - 12] : stored;
}

// One of seven bits, counted from 1
std::int32_t number_of_bit(std::int32_t stored) {
    auto bits = static_cast<std::uint32_t>(stored);
    // 8 gives 4 and 64 gives 7, while 0, 128 or two bits together, such as 6, give 0.
    return std::has_single_bit(bits) && bits <= 64 ? std::countr_zero(bits) + 1 : 0;
}

}  // namespace

ug_dimension_preferences::ug_dimension_preferences(const ug_annot_dimension& dimension) : dimension_(dimension) {
    // Comes before the return below, as the zero text does not depend on the settings.
    if (const auto* text = dimension.link<ug_annot_ord_zero_text_obj>(dimension.zero_text)) zero_text_.flag = text->flag != 0;
    if (!dimension.settings) return;
    const auto& [values, codes] = *dimension.settings;
    const bool in_inches = dimension.part->file().header().is_in_inches();
    tolerance_ = {.form = form_of(codes[1]),
                  .upper = values[in_inches ? 1 : 8],
                  .lower = values[in_inches ? 2 : 9],
                  .decimals = codes[5],
                  .code = codes[16],
                  .flag = dimension.preferences[2] == 1,
                  .integer = static_cast<std::int8_t>(dimension.preferences[0])};
    format_ = {.code_1 = codes[9],
               .decimals = codes[3],
               .code_2 = codes[25],
               .flag_1 = dimension.preferences[1] == 1,
               .flag_2 = (codes[31] & ~256) == 0,
               .code_3 = codes[11],
               .code_4 = number_of_bit(codes[7])};
    // Angles keep their decimals and flags but lose these three codes.
    if (dimension.subtype == UG_DIMENSION_MINOR_ANGLE || dimension.subtype == UG_DIMENSION_MAJOR_ANGLE)
        format_.code_1 = format_.code_3 = format_.code_4 = 0;
}

VORAN_ERROR ug_dimension_preferences::GetRecord1(const UG_DIMENSION_TOLERANCE*& tolerance) {
    tolerance = tolerance_ ? &*tolerance_ : nullptr;
    return VORAN_OK;
}

VORAN_ERROR ug_dimension_preferences::GetRecord2(const UG_DIMENSION_FORMAT* const*& format) {
    format = tolerance_ ? &format_cell_ : nullptr;
    return VORAN_OK;
}

VORAN_ERROR ug_dimension_preferences::GetRecord3(const UG_DIMENSION_ZERO_TEXT*& zero_text) {
    // Cleared first, so that both refusals leave null behind.
    zero_text = nullptr;
    if (dimension_.part->version() < 34) return VORAN_VERSION_NOT_SUPPORTED;
    if (dimension_.subtype != UG_DIMENSION_ORDINATE_ORIGIN) return VORAN_NOT_THIS_KIND;
    zero_text = &zero_text_;
    return VORAN_OK;
}

}  // namespace voran
