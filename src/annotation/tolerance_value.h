#pragma once

#include "object/entity_details.h"
#include "voran/tolerances.h"

// What tolerance features and frames share: numbers with their decimals, and words.
namespace voran {

// Two numbers, of which the kind chooses one. Each is that of a scalar object.
struct stored_cache {
    ref value, second_value;
    std::int16_t kind = 0, decimals_of_second = 0, decimals = 0;

    // Rounded to its decimals; 0 when no object holds it.
    UG_TOL_VALUE value_of(const ug_entity& owner) const;
};
struct stored_number {
    class_name kind;  // empty when there is none
    stored_cache cache;

    explicit operator bool() const { return !kind.empty(); }
    UG_TOL_VALUE value_of(const ug_entity& owner) const { return cache.value_of(owner); }
};

// With a number of decimals that no drawing has, the value stays as it is.
double round_to_decimals(double value, int decimals);
// As "0.1" or "2.0", with up to six decimals
std::string format_tolerance_value(double value);

// The word that says what a modifier is ("MMC", "Diametral"), the letter of a datum, or another text. Empty for other objects.
std::string word_of(const ug_entity& owner, ref object);

}  // namespace voran
