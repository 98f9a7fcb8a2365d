#pragma once

#include "object/layout.h"

namespace voran {

// What records of materials and of the tables of their values have in common.
inline constexpr layout_block material_blocks[] = {
    // A value of a property. Some have an expression behind them. -777777 stands for no value.
    {"value",
     "<<ExpressionDef: r'expression'>; "
     "IntValue SFEM_int_value: i'integer' b | ScalarValueWithExp ScalarValue SFEM_scalar_value: d'number' r'unit' b "
     "| ScalarFieldValue ComplexScalarFieldValue: r'object' b | FieldValue: r'object' | TextValue SFEM_text_value: s'text' b "
     "| BoolValue SFEM_bool_value: b'flag' | ScalarArrayValue: [d]'numbers' r'unit' | IntArrayValue: [i] | MultiStringValue: [s] b "
     "| MatrixValue: [d]'numbers' r'unit' i'columns' i'rows' b | RowColTableValue: [r]'lines' i'columns' b "
     "| MaterialValue SFEM_material_value: 28+:b r'object' b | CoordinateValue SFEM_coordinate_value: r i b>"},
    {"field", "H S D s r s [r] 33+:[r] 35+:h 36+:<Part::Field::TableOptions: 6d 5i 2b> 31+:i 3b"},
    // A value of an older material: a curve over the temperature, or an expression
    {"old_value", "<SFMAT_property_table: [d]'temperatures' [d]'values' 20+:r'unit' | _: r'expression'>"},
};
extern template struct block_steps<material_blocks>;

}  // namespace voran
