/*
 * Answers hosts about the tolerance and format of a dimension from records filled at construction.
 */
#pragma once

#include "voran/dimensions.h"

#include <optional>

namespace voran {

struct ug_annot_dimension;

class ug_dimension_preferences final : public UG_DIMENSION_PREFERENCES {
public:
    explicit ug_dimension_preferences(const ug_annot_dimension& dimension);
    ug_dimension_preferences(const ug_dimension_preferences&) = delete;

    VORAN_ERROR GetRecord1(const UG_DIMENSION_TOLERANCE*& tolerance) override;
    VORAN_ERROR GetRecord2(const UG_DIMENSION_FORMAT* const*& format) override;
    VORAN_ERROR GetRecord3(const UG_DIMENSION_ZERO_TEXT*& zero_text) override;

private:
    const ug_annot_dimension& dimension_;
    std::optional<UG_DIMENSION_TOLERANCE> tolerance_;
    UG_DIMENSION_FORMAT format_{};
    // GetRecord2 gives out the address of this pointer. In a copied object it would point at the
    // format_ of the source, which the deleted copy constructor rules out.
    const UG_DIMENSION_FORMAT* format_cell_ = &format_;
    UG_DIMENSION_ZERO_TEXT zero_text_{};
};

}  // namespace voran
