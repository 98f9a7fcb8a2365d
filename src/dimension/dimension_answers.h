/*
 * Declares what a host can ask of a dimension, as a base that ug_annot_dimension has beside its
 * data. The answers come from the dimension through a reference back to it.
 */
#pragma once

#include "part/host_list.h"
#include "voran/dimensions.h"

namespace voran {

struct ug_annot_dimension;

struct dimension_answers : UG_DIMENSION {
    // The dimension passes itself while it is still being constructed, so this may bind the
    // reference but must not read through it.
    explicit dimension_answers(const ug_annot_dimension& dimension) : dimension_(dimension) {}

    VORAN_ERROR GetDimension(std::uint32_t& kind, UG_DIMENSION_RECORD& record) override;
    const char* GetProductDefinitionName() override;
    std::int32_t GetProductDefinitionIndex() override;
    VORAN_ERROR GetDimensionCached(std::uint32_t& kind, UG_DIMENSION_RECORD& record) override;
    VORAN_ERROR GetCalloutLineCount(std::uint32_t& count) override;
    VORAN_ERROR GetCalloutLine(std::int32_t index, UG_CALLOUT_LINE_RECORD*& line) override;
    VORAN_ERROR GetAssociatedObjects(std::int32_t& count, UG_ASSOCIATION_RECORD*& objects) override;
    VORAN_ERROR GetPreferences(UG_DIMENSION_PREFERENCES*& preferences) override;
    VORAN_ERROR GetValue(double& value) override;
    VORAN_ERROR IsSuppressed(std::uint8_t& is_suppressed) override;
    VORAN_ERROR GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) override;

private:
    const ug_annot_dimension& dimension_;
    // Tested and set under the lock of the part.
    UG_DIMENSION_PREFERENCES* preferences_ = nullptr;  // made when the host asks; the part keeps them
};

}  // namespace voran
