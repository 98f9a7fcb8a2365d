/*
 * Turns the row-by-row numbers of a field into a table by columns and, for two columns, a curve.
 * Both are made on the first request, under the lock of the part, and kept, so what is handed out
 * points into the field and into the names of other entities.
 */
#include "material/fields.h"

#include "part/part.h"

namespace voran {

void ug_material_part_field::make_columns() {
    std::vector<ref> variables = independent;
    variables.insert(variables.end(), dependent.begin(), dependent.end());
    std::size_t count = variables.size(), rows = count == 0 ? 0 : values.size() / count;
    by_column_.clear(), columns_.clear();
    // The columns point into by_column_, so the whole space is taken first: growing in the loop
    // would leave earlier pointers dangling.
    by_column_.reserve(rows * count);
    for (std::size_t column = 0; column < count; column++) {
        const auto* variable = link<ug_material_part_field_variable>(variables[column]);
        const auto* named = variable ? variable->link<ug_material_part_field_name_variable>(variable->name) : nullptr;
        const double* first = by_column_.data() + by_column_.size();
        // With 3 columns, row 2 of column 1 is values[2 * 3 + 1], the eighth number.
        for (std::size_t row = 0; row < rows; row++) by_column_.push_back(values[row * count + column]);
        columns_.push_back({named ? named->name.c_str() : nullptr, static_cast<std::int32_t>(rows), first,
                            variable ? for_host(variable->link<ug_unit>(variable->unit)) : no_unit});
    }
    if (count == 2) curve_ = {static_cast<std::int32_t>(rows), reinterpret_cast<const double(*)[2]>(values.data())};
}

std::span<const UG_MATERIAL_FIELD_COLUMN> ug_material_part_field::columns() {
    std::scoped_lock hold(part->lock);
    if (!is_made_) make_columns();
    is_made_ = true;
    return columns_;
}

const UG_MATERIAL_PROPERTY_CURVE& ug_material_part_field::curve() {
    // Called for its effect: the curve is made along with the columns.
    columns();
    return curve_;
}

}  // namespace voran
