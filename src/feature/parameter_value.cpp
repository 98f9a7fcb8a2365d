/*
 * Resolves the references stored in features into numbers, vectors and objects. Sizes and
 * coordinates go through value_of, which first looks for a constraint and then for a plain
 * expression, so both come out in the same struct. object_of unwraps references to faces, edges
 * and bodies, and also finds the limit of a length.
 */
#include "feature/parameter_value.h"

#include "part/model_objects.h"

namespace voran {
namespace {

// A missing expression gives number 0 and null pointers. The name points into the expression's own
// string and lives no longer than that.
parameter_value value_of(ug_expression* expression) {
    if (!expression) return {};
    return {.number = expression->definition.number,
            .name = expression->is_named() ? expression->definition.name.c_str() : nullptr,
            .expression = expression};
}

}  // namespace

parameter_value value_of(const ug_entity& feature, ref stored) {
    const auto* constraint = feature.link<ug_parm_constraint>(stored);
    if (!constraint) return value_of(feature.target<ug_expression>(stored));
    parameter_value value = value_of(constraint->target<ug_expression>(constraint->length.value));
    value.ends_at_limit = true;
    value.limit = object_of(*constraint, constraint->limit);
    return value;
}

VORAN_ERROR give_expression(const ug_entity& feature, ref stored, UG_PART_EXPRESSION*& to) {
    // Cleared first, so the host finds null when the lookup fails or the length ends at an object.
    to = nullptr;
    return guarded([&] {
        const parameter_value value = value_of(feature, stored);
        if (!value.ends_at_limit) to = value.expression;
    });
}

vec3 vector_of(const ug_entity& feature, const std::array<ref, 3>& stored) {
    const ug_entity* by = &feature;
    std::array<ref, 3> values = stored;
    // A constraint with a first coordinate of its own replaces all three references, which are
    // then resolved from it. Without one, value_of takes its length as the first coordinate.
    if (const auto* constraint = feature.link<ug_parm_constraint>(stored[0]); constraint && constraint->length.values[0]) {
        by = constraint;
        std::copy_n(constraint->length.values.begin(), 3, values.begin());
    }
    return {value_of(*by, values[0]).number, value_of(*by, values[1]).number, value_of(*by, values[2]).number};
}

ug_entity* object_of(const ug_entity& by, ref stored) {
    if (const auto* face = by.link<ug_face_reference>(stored)) return face->target<ug_entity>(face->face);
    if (const auto* edge = by.link<ug_edge_reference>(stored)) return edge->target<ug_entity>(edge->edge);
    if (const auto* body = by.link<ug_bref>(stored)) return body->target<ug_entity>(body->body);
    return by.target<ug_entity>(stored);
}

void chosen_objects::add(ug_entity* object) {
    auto take = [&](ug_entity* one) {
        if (one && one->type != -1 && met_.insert(one).second) list.push_back(one);
    };
    auto* collector = dynamic_cast<ug_collector*>(object);
    if (!collector) return take(object);
    // Marks the collector itself, so adding it twice does not go through its rules again.
    if (!met_.insert(collector).second) return;
    collector->store->load_class("SC_collector");
    // A member that is itself a collector is listed as it stands, since take does not look inside.
    for (const ug_collector::rule& rule : collector->rules)
        for (ref member : rule.members) take(collector->link<ug_entity>(member));
}

}  // namespace voran
