#pragma once

#include "object/entity_details.h"
#include "voran/product_definitions.h"

namespace voran {

// A value of an attribute. Its name is what it stands for.
struct ug_product_definition_attribute_value : ug_entity_details {
    UG_PMI_VALUE for_host() const;

protected:
    explicit ug_product_definition_attribute_value(std::int32_t kind) : kind_(kind) {}

    std::int32_t kind_, integer_ = 0;
    double number_ = 0;
    std::string text_;
};

// A text is one of several: one that was typed, chosen from a list, or the address of a page.
template <std::int32_t code> struct ug_attribute_value final : ug_product_definition_attribute_value {
    ug_attribute_value() : ug_product_definition_attribute_value(code) {}
    void read(record& in) override {
        if constexpr (code == 0) in.read<"H S b i'value'">(integer_);
        else if constexpr (code == 1) in.read<"H S b d'value'">(number_);
        else if constexpr (code == 3) in.read<"H S b s'value' i">(text_);
        else in.read<"H S b s'value'">(text_);
    }
};

// What a business adds to an attribute.
struct ug_product_definition_attribute_bus_modfr : ug_entity_details {
    std::string title, value;
    std::int32_t kind;

    void read(record& in) override { in.read<"H S s'value' s'title'">(value, title); }

protected:
    explicit ug_product_definition_attribute_bus_modfr(std::int32_t kind) : kind(kind) {}
};
template <std::int32_t code> struct ug_business_modifier final : ug_product_definition_attribute_bus_modfr {
    ug_business_modifier() : ug_product_definition_attribute_bus_modfr(code) {}
};

// Texts with a title. A value may give the title, and one that was chosen from a list the text, too.
struct titled_texts {
    std::string title;
    ref value;
    std::vector<std::string> texts;
};

// What a product definition says.
struct ug_product_definition_attribute : ug_entity_details {
    std::int32_t kind;
    std::string type, category, symbol_name;
    std::vector<ref> modifiers, values;
    std::vector<titled_texts> items;
    std::int32_t surface_finish = -1, coordinate_code = 3;
    ref point, coordinate_system;
    ref shown_by;  // the annotation or dimension that says what it marks; below NX 5

    // Belongs to the attribute.
    const UG_PMI_ATTRIBUTE& for_host();

protected:
    explicit ug_product_definition_attribute(std::int32_t kind) : kind(kind) {}
    void read_common(record& in);

private:
    struct host_arrays;
    std::shared_ptr<host_arrays> given_;  // made when the host asks for it
};

// Reads what only attributes of this kind have.
template <std::int32_t code, void (*read_rest)(ug_product_definition_attribute&, record&)>
struct ug_attribute_of_kind final : ug_product_definition_attribute {
    ug_attribute_of_kind() : ug_product_definition_attribute(code) {}
    void read(record& in) override {
        read_common(in);
        read_rest(*this, in);
    }
};

}  // namespace voran
