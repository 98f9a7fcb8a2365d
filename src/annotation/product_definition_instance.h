#pragma once

#include "annotation/annotation.h"
#include "voran/product_definitions.h"

namespace voran {

struct ug_product_definition_attribute;
struct ug_product_definition_instance;

struct product_definition_instance_answers : UG_PRODUCT_DEFINITION_INSTANCE {
    explicit product_definition_instance_answers(const ug_product_definition_instance& instance) : instance_(instance) {}
    const UG_PMI_INSTANCE_PLACEMENT* GetPlacement() override;
    UG_ANNOTATION* GetDisplayedObject() override;
    bool IsValid() override;
    VORAN_ERROR GetText(UG_TEXT_RECORD*& text) override;
    UG_MATRIX* GetMatrix() override;
    VORAN_ERROR IsSuppressed(std::uint8_t& is_suppressed) override;
    VORAN_ERROR GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) override;

private:
    struct stored_placement;
    const stored_placement* placement_ = nullptr;  // made when the host asks; the part keeps it
    const ug_product_definition_instance& instance_;
};

// A place where a product definition is shown. The subtype tells whether it collects others or shows one symbol.
struct ug_product_definition_instance : ug_drawn_object, product_definition_instance_answers {
    std::int32_t kind = -1;  // as UG_PMI_INSTANCE_PLACEMENT has it
    std::vector<ref> attributes, instances;
    ref attribute, symbol;
    ug_annotation* shown_symbol = nullptr;  // of one that no file stores

    ug_product_definition_instance() : product_definition_instance_answers(*this) {}
    void read(record& in) override;

    // What is drawn, and what it says; null for none.
    ug_annotation* displayed() const;
    const ug_product_definition_attribute* shown_attribute() const;
};
template <std::int32_t code> struct ug_instance_of_kind final : ug_product_definition_instance {
    ug_instance_of_kind() { kind = code; }
};

}  // namespace voran
