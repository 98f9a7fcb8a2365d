#pragma once

#include "material/material_blocks.h"
#include "material/property_rows.h"
#include "material/property_value.h"

namespace voran {

// A curve over the temperature, or an expression
struct stored_set_value {
    class_name kind;
    std::vector<double> temperatures, values;
    ref unit, expression;
};

// A set of properties of an older material.
struct ug_material_property : ug_entity {
    explicit ug_material_property(property_set_kind kind) : kind(kind) {}
    void read(record& in) override;

    static constexpr UG_MATERIAL_PROPERTY_VALUE not_stored{1, {0}, -2, nullptr};
    // A value as hosts get it, and the columns of its curve.
    struct shown_value {
        const property_row& row;
        UG_MATERIAL_PROPERTY_VALUE value = not_stored;
        std::vector<std::array<double, 2>> points = {};
        UG_MATERIAL_PROPERTY_CURVE curve = {};
        std::array<UG_MATERIAL_FIELD_COLUMN, 2> columns = {};

        material_property as_property() const;
    };
    // Made once, when the part's units are read. They belong to the set.
    const std::vector<shown_value>& shown();

    const property_set_kind kind;
    struct {
        std::string type, category, name;
    } texts;

private:
    void show(const stored_set_value& stored, shown_value& value) const;
    void show_curve(const stored_set_value& stored, shown_value& value) const;
    void show_number(const ug_expression* expression, shown_value& value) const;

    std::vector<stored_set_value> stored_;
    std::vector<shown_value> shown_;
};

template <property_set_kind of> struct ug_material_property_of final : ug_material_property {
    ug_material_property_of() : ug_material_property(of) {}
};

}  // namespace voran
