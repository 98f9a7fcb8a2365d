/*
 * Serves the named numeric expressions of some features by index or by name. The constructor
 * leaves them sorted and without duplicates, and find relies on that order for its binary search.
 * The texts handed out point into the expressions themselves, so they last only as long as those
 * stay unchanged.
 */
#include "feature/feature_lists.h"

#include <algorithm>

namespace voran {
namespace {

std::string_view name_of(const ug_expression* expression) { return expression->definition.name; }

}  // namespace

// Of several expressions with the same name the last one counts.
ug_feat_parm_iterator::ug_feat_parm_iterator(ug_part& part, const std::vector<ug_expression*>& expressions) : part_(part) {
    // The map drops duplicates and sorts at once. From p2, p10, p2 two entries are left, the later
    // p2 having replaced the first; p10 comes before p2, since names are compared character by
    // character.
    std::map<std::string_view, const ug_expression*> by_name;
    for (const ug_expression* expression : expressions)
        if (expression->kind == UG_EXPRESSION_NUMBER && expression->is_named()) by_name[name_of(expression)] = expression;
    for (auto [name, expression] : by_name) expressions_.push_back(expression);
}

std::int32_t ug_feat_parm_iterator::GetCount() { return part_.when_active(static_cast<std::int32_t>(expressions_.size())); }

void ug_feat_parm_iterator::GetParameter(std::int32_t index, const char*& name, const char*& formula, double& value) {
    if (part_.check_document_active() != VORAN_OK) return;
    bool is_there = index >= 0 && static_cast<std::size_t>(index) < expressions_.size();
    const ug_expression* expression = is_there ? expressions_[static_cast<std::size_t>(index)] : nullptr;
    name = expression ? expression->definition.name.c_str() : nullptr;
    formula = expression ? expression->definition.formula.c_str() : nullptr;
    value = expression ? expression->definition.number : 0;
}

const char* ug_feat_parm_iterator::GetExpressionText(const char* name) {
    const ug_expression* expression = find(name);
    return expression ? expression->definition.formula.c_str() : nullptr;
}

// A name that is not found yields 0, just like an expression whose value is 0. GetExpressionText
// tells them apart, being null only when nothing was found.
double ug_feat_parm_iterator::GetValue(const char* name) {
    const ug_expression* expression = find(name);
    return expression ? expression->definition.number : 0;
}

const ug_expression* ug_feat_parm_iterator::find(const char* name) const {
    if (!name || part_.check_document_active() != VORAN_OK) return nullptr;
    // This is the first name not below the wanted one and may be a different name, hence the
    // comparison that follows.
    auto found = std::ranges::lower_bound(expressions_, std::string_view(name), {}, name_of);
    return found != expressions_.end() && name_of(*found) == name ? *found : nullptr;
}

}  // namespace voran
