#pragma once

#include "feature/feature_record.h"
#include "part/expression.h"
#include "part/host_list.h"

#include <unordered_set>

namespace voran {

// What the designer gave for a size: an expression, a plain number, or an object at which a length ends.
struct parameter_value {
    double number = 0;           // in the unit of the part, or in degrees
    const char* name = nullptr;  // null for a plain number
    ug_entity* limit = nullptr;  // a face or an edge; null for a length that goes through the body
    bool ends_at_limit = false;
    ug_expression* expression = nullptr;
};
parameter_value value_of(const ug_entity& feature, ref stored);
inline const char* name_of(const ug_entity& feature, ref stored) { return value_of(feature, stored).name; }
// The expression behind it for a host; null for a value that ends at an object.
VORAN_ERROR give_expression(const ug_entity& feature, ref stored, UG_PART_EXPRESSION*& to);

// A point or a direction, of which each coordinate is a value. A constraint in place of the first one holds all three.
vec3 vector_of(const ug_entity& feature, const std::array<ref, 3>& stored);

// The face, edge or body that a reference of a feature stands for, or another object of the part; null for none.
ug_entity* object_of(const ug_entity& by, ref stored);

// Objects for a list, each once, and in place of a collector what the designer had chosen with it.
struct chosen_objects {
    void add(ug_entity* object);

    std::vector<ug_entity*> list;

private:
    std::unordered_set<const ug_entity*> met_;
};

}  // namespace voran
