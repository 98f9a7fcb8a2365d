#pragma once

#include "object/record.h"

#include <memory>

struct UG_FEAT_HEAD;

namespace voran {

struct ug_expression;
struct ug_feature_record;

// What the designer typed or chose for a feature. Each type has a class of its own: its fields, and what a host gets of them.
struct feature_parameters {
    virtual ~feature_parameters() = default;
    virtual void read(record& in) = 0;
    virtual void take_option(record& in, const optional_member& member, stored_values&& value) {
        (void)in, (void)member, (void)value;
    }
    // What is left of them when the record has a layout that the library does not know; null for nothing.
    virtual std::unique_ptr<feature_parameters> unread() const { return nullptr; }
    // Tells other features and objects about this one, when all were read.
    virtual void connect() {}
    // The named expressions, in the order of the record.
    virtual std::vector<ug_expression*> expressions() const { return {}; }

    // Where the designer put the feature, in numbers; null for one without.
    virtual const UG_FEAT_HEAD* head() { return nullptr; }

    ug_feature_record* feature = nullptr;

protected:
    // Tells `take` of every reference among the fields of a struct.
    template <class T, class Take> static void visit_references(const T& value, Take& take) {
        if constexpr (std::is_same_v<T, ref>) {
            if (value) take(value);
        } else if constexpr (is_array<T> || is_vector<T>) {
            for (const auto& item : value) visit_references(item, take);
        } else if constexpr (is_optional<T>) {
            if (value) visit_references(*value, take);
        } else if constexpr (std::is_class_v<T> && !std::is_convertible_v<T, std::string_view>) {
            std::apply([&](const auto&... fields) { (visit_references(fields, take), ...); }, fields_of(const_cast<T&>(value)));
        }
    }
};

// How a type offers a block to hosts: its parameters also derive from gives<UG_FEAT_HOLE>, once for each block. The getters of
// ug_features find it, with the part locked. What the block points at is kept by the parameters or by the part.
template <class Block> struct gives {
    // False when this feature has no such block, as an extrude has no revolved one.
    virtual bool give(Block& block) = 0;

protected:
    ~gives() = default;
};

struct parameter_class {
    std::string_view names;  // without their namespace; several classes can have the same fields, and * is any
    std::unique_ptr<feature_parameters> (*make)();
    std::string_view only_of_type = {};  // where other types use the class for something else
};
// Null for a class that the library does not know.
std::unique_ptr<feature_parameters> make_parameters_of(std::string_view type, std::string_view class_name);

// The classes, by subject.
extern const std::span<const parameter_class> curve_parameters, plain_parameters;
extern const std::span<const parameter_class> boolean_parameters, sweep_parameters, extrude_parameters, blend_parameters,
    chamfer_parameters, taper_parameters, sheet_parameters, scale_parameters, primitive_parameters, datum_parameters,
    linked_parameters;
extern const std::span<const parameter_class> form_parameters, general_pad_parameters, hole_parameters, hole_package_parameters,
    thread_parameters, array_parameters, pattern_parameters, mirror_parameters, udf_parameters, point_set_parameters;

}  // namespace voran
