#pragma once

#include "geometry/made_part.h"
#include "part/expression.h"

#include <gtest/gtest.h>

namespace voran {

// Quantity and number name the unit: 4 and 2 are kg/mm^3.
inline record_writer& add_unit(part_writer& part, int quantity, int number) {
    return part.store(1)
        .add("Part::Unit::Type")
        .layout("30+:r 34+:r 26+:O i'quantity' 26+:h'number' 21+:b 34+:2b", {{"quantity", quantity}, {"number", number}});
}

// An expression as other sections name it, with the value in the base unit.
inline extra_object add_expression(part_writer& part, const char* formula, double value) {
    store_writer& store = part.store(4);
    record_writer& made = store.add("EXP_expression")
                              .layout(
                                  "2h -22:d'value' s s'formula' 26+:r 23+:[r] 25+:<_: r> 23+:(i 31+:i -34:2b 35+:2i 31+:b) "
                                  "-22:(r 20+:r 21+:b i 21+:b b) 23+:d'value' 23-25:r 23+:r",
                                  {{"formula", formula}, {"value", value}});
    store_writer& model = part.store(1);
    if (model.files.empty()) model.files.push_back({part.file_name, "", 'E', {}});
    return model.add_reference(0, made.tag);
}

inline UG_MATERIAL& material_of(made_part& made) {
    made.part.load_family(family::materials);
    return *UG_MATERIAL::cast(made.first(UG_TYPE_MATERIAL));
}

}  // namespace voran
