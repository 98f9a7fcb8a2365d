#pragma once

#include "object/entity_details.h"
#include "voran/expressions.h"

namespace voran {

// "2*height // of the frame" is a formula with a comment. The blank in front of the comment belongs to neither.
struct formula_parts {
    std::string formula;
    std::optional<std::string> comment;
};
formula_parts split_formula(std::string_view text);

// A named value of the part. Modelling commands keep values of their own, which have neither name nor formula.
struct ug_expression : ug_entity_details, UG_PART_EXPRESSION {
    explicit ug_expression(UG_EXPRESSION_KIND kind) : kind(kind) { subtype = kind; }

    void read(record& in) override;
    virtual void read_value(record& in) = 0;
    bool is_named() const { return !definition.name.empty() && (!definition.formula.empty() || comment); }
    // As the host sees it. The texts stay here. The part's units must have been read.
    UG_EXPRESSION to_host();
    double shown_number() const;  // in its unit

    const UG_EXPRESSION_KIND kind;
    struct {
        double number = 0;  // in the base unit of its quantity
        std::string name, formula;
    } definition;
    std::optional<std::string> comment;
    ref unit;  // of the number
    std::string unit_name;
    std::string string;
    std::int32_t integer = 0;  // or a boolean
    vec3 vector{};             // or a point

    using ug_entity_details::GetName;
    VORAN_ERROR GetName(const char*& name) override;
    VORAN_ERROR GetFormula(char*& formula) override;
    VORAN_ERROR GetKind(std::int32_t& kind) override;
    VORAN_ERROR GetNumber(double& value) override;
    VORAN_ERROR GetString(const char*& value) override;
    VORAN_ERROR GetInteger(std::int32_t& value) override;
    VORAN_ERROR GetVector(double value[3]) override;
    VORAN_ERROR GetPoint(double value[3]) override;
    VORAN_ERROR GetBoolean(std::uint8_t& value) override;
    VORAN_ERROR GetComment(char*& comment) override;
};

// The first one of that name with a number or a text; null for none.
ug_expression* find_expression(ug_part& part, std::string_view name);

struct ug_number_expression final : ug_expression {
    ug_number_expression() : ug_expression(UG_EXPRESSION_NUMBER) {}
    void read_value(record& in) override;
};

struct ug_string_expression final : ug_expression {
    ug_string_expression() : ug_expression(UG_EXPRESSION_STRING) {}
    void read_value(record& in) override;
};

struct ug_integer_expression final : ug_expression {
    ug_integer_expression() : ug_expression(UG_EXPRESSION_INTEGER) {}
    void read_value(record& in) override;
};

struct ug_boolean_expression final : ug_expression {
    ug_boolean_expression() : ug_expression(UG_EXPRESSION_BOOLEAN) {}
    void read_value(record& in) override;
};

template <UG_EXPRESSION_KIND vector_or_point> struct ug_vector_expression final : ug_expression {
    ug_vector_expression() : ug_expression(vector_or_point) {}
    void read_value(record& in) override;
};

}  // namespace voran
