#pragma once

#include "object/entity_details.h"
#include "object/unit_conversion.h"

// What attributes refer to: descriptions, texts and units.
namespace voran {

// Gives title and category to all attributes that name it.
struct ug_attribute_description : ug_entity {
    struct {
        std::string category, title;
    } texts;

    bool include_in_type_index() const override { return false; }
};

template <fixed_text value> struct ug_description_of final : ug_attribute_description {
    void read(record& in) override {
        in.read<"$description'texts'">(texts);
        in.read<value>();
    }
};

// The title of reference attributes.
struct ug_reference_definition final : ug_entity_details {
    std::string text;

    void read(record& in) override { in.read<"H S b n'text' 2(b i) b">(text); }
};

// A text in which values of other objects stand.
struct parametric_text {
    struct reference {
        class_name kind;  // "PMTEXT_tag_ref", "ExpressionRef" or "ObjectAttributeRef", among others
        ref object;
        std::string shown;  // what stands in the text in its place, for an attribute
    };
    std::string text;
    std::vector<reference> references;
    std::vector<ref> owners;  // of the attributes that stand in it, in their order; up to NX 7.5
};

struct ug_parametric_text final : ug_entity_details {
    parametric_text content;

    void read(record& in) override { in.read<"H S D 25+:h $text'content'">(content); }
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override {
        constexpr std::uint32_t attribute_owners = 0x1C0171C1;
        ug_entity_details::take_references(in, code, links);
        if (code == attribute_owners) content.owners = links;
    }
};

// What a unit measures.
struct ug_measure : ug_entity {
    std::int32_t quantity = -1;

    void read(record& in) override { in.read<"-30:s [r] -20:i 21-28:6i 29+:r i'quantity' 29-30:6i">(quantity); }
    bool include_in_type_index() const override { return false; }
};
struct ug_system_measure final : ug_measure {
    void read(record& in) override { in.read<"2r [r] r i'quantity'">(quantity); }
};

// Up to NX 5 each unit tells its size and its texts; later only those do that a user defined.
struct ug_unit : ug_entity {
    std::int32_t quantity = -1;
    std::int32_t number = 0;  // in its quantity
    std::string name, display_name, description;

    void read(record& in) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    bool include_in_type_index() const override { return false; }

    std::string_view shown_name() const;
    unit_size size(bool inches) const;

private:
    std::array<double, 4> sizes_{};  // factor and zero in metric parts, then in parts in inches
};
struct ug_system_unit final : ug_unit {
    void read(record& in) override;
};

}  // namespace voran
