/*
 * Builds the small texts that a line about a feature is put together from. Values and formulas
 * come from the parameters of the features, and points pass through a transform before they are
 * printed. Missing parts are empty texts, which joined skips.
 */
#include "feature_text.h"

std::string joined(const std::vector<std::string>& parts) {
    std::string text;
    for (const std::string& part : parts)
        if (!part.empty()) text += (text.empty() ? "" : ", ") + part;
    return text;
}

std::string counted(std::int32_t count, const std::string& thing) {
    return std::to_string(count) + ' ' + thing + (count == 1 ? "" : "s");
}
std::string counted(UG_ITERATOR* list, const std::string& thing) { return counted(list ? list->GetCount() : 0, thing); }

// The formula says nothing new when it is a number.
std::string size_of(UG_FEATURES& features, const char* name, const std::string& unit) {
    const double value = features.GetParameters()->GetValue(name);
    const std::string formula = text_of(features.GetParameters()->GetExpressionText(name));
    const std::string text = rounded(value) + (value == 0 || unit.empty() ? "" : ' ' + unit);
    // An empty formula counts as a number too, so the brackets appear only if there is something
    // to show.
    const bool is_number = formula.find_first_not_of("0123456789.-") == formula.npos;
    return is_number ? text : text + " (" + name + " = " + formula + ')';
}

std::string feature::place(const double (&point)[3]) const {
    double place[3] = {point[0], point[1], point[2]};
    if (UG_MATRIX4X4* transform = all.GetTransform(copy))
        for (int i = 0; i < 3; i++) {
            // The matrix is stored by rows, with the shift in the fourth column: a row 1 0 0 5
            // moves x from 12 to 17.
            const double* row = transform->GetMatrix() + 4 * i;
            place[i] = row[0] * point[0] + row[1] * point[1] + row[2] * point[2] + row[3];
        }
    return "at " + rounded(place);
}
