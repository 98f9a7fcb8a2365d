/*
 * Reads the named values of a part and answers the host's questions about them. Each kind reads
 * its own record layout in read_value, and the shared read then splits the comment off the formula
 * text. Numbers are kept in a base unit and converted only when they are handed out, so the part's
 * units have to be loaded by then. Getters that ask for another kind than the expression has get
 * an empty value and an error code.
 */
#include "part/expression.h"

#include "object/attribute_objects.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/part.h"
#include "part/part_blocks.h"

#include <algorithm>
#include <unordered_map>

namespace voran {
namespace {

// Texts in quotes may hold slashes of their own.
std::size_t find_comment(std::string_view text) {
    // Every quote flips the state, so in "a//b" // c, with its quotes, the result is 7, not 2. A
    // quote that is never closed hides all slashes behind it.
    bool is_quoted = false;
    for (std::size_t i = 0; i < text.size(); i++) {
        if (text[i] == '"') is_quoted = !is_quoted;
        else if (!is_quoted && text.substr(i).starts_with("//")) return i;
    }
    return text.npos;
}

// A value of another kind is answered as empty.
template <class T> VORAN_ERROR give(T& to, const T& value, bool is_of_kind) {
    // The target is written in both cases, so the host finds zero or null there and no old content
    // when the kind is wrong.
    to = is_of_kind ? value : T{};
    return is_of_kind ? VORAN_OK : VORAN_NOT_THIS_KIND;
}

// An array arrives as a bare pointer, so it is checked here, and three numbers are written, zeros
// for a wrong kind.
VORAN_ERROR give(double* to, const vec3& value, bool is_of_kind) {
    if (!to) return VORAN_INVALID_PARAMETER;
    std::ranges::copy(is_of_kind ? value : vec3{}, to);
    return is_of_kind ? VORAN_OK : VORAN_NOT_THIS_KIND;
}

}  // namespace

void ug_number_expression::read_value(record& in) {
    in.read<"$formula'definition' -22:(r 20+:r'unit' 21+:b i 21+:b b) 23+:d'value' 23-25:r 23+:r'unit'", part_blocks>(
        definition, unit, definition.number);
}
void ug_string_expression::read_value(record& in) { in.read<"$formula'definition' s'value'", part_blocks>(definition, string); }
void ug_integer_expression::read_value(record& in) { in.read<"$formula'definition' i'value'", part_blocks>(definition, integer); }
// The boolean goes into the integer field; readers compare it with zero.
void ug_boolean_expression::read_value(record& in) { in.read<"$formula'definition' b'value'", part_blocks>(definition, integer); }
template <UG_EXPRESSION_KIND vector_or_point> void ug_vector_expression<vector_or_point>::read_value(record& in) {
    in.read<"$formula'definition' 3d'value'", part_blocks>(definition, vector);
}
// The body of read_value is only in this file, so each kind that others use must be instantiated
// here.
template struct ug_vector_expression<UG_EXPRESSION_VECTOR>;
template struct ug_vector_expression<UG_EXPRESSION_POINT>;

formula_parts split_formula(std::string_view text) {
    std::size_t comment = find_comment(text);
    // Without slashes the comment is absent, while "a//" has an empty one. ug_expression::is_named
    // counts the empty one as present.
    if (comment == text.npos) return {std::string(text), {}};
    std::string_view formula = text.substr(0, comment);
    // One blank goes, further ones stay in the formula. What follows the slashes is kept as it is:
    // "2*height // of the frame" gives "2*height" and " of the frame".
    if (formula.ends_with(' ')) formula.remove_suffix(1);
    return {std::string(formula), std::string(text.substr(comment + 2))};
}

void ug_expression::read(record& in) {
    // This must come first, since it fills the formula that is split below.
    read_value(in);
    formula_parts parts = split_formula(definition.formula);
    definition.formula = std::move(parts.formula);
    comment = std::move(parts.comment);
}

double ug_expression::shown_number() const {
    // Without a unit that can be resolved, the number is given in the base unit.
    const ug_unit* chosen = target<ug_unit>(unit);
    return chosen ? chosen->size(part->file().header().is_in_inches()).shown(definition.number) : definition.number;
}

// The pointers in the answer lead into this object, so it must outlive them and its texts must not
// change. That is why unit_name is filled only while it is empty, under the part's lock.
UG_EXPRESSION ug_expression::to_host() {
    std::scoped_lock hold(part->lock);
    const ug_unit* chosen = target<ug_unit>(unit);
    if (chosen && unit_name.empty()) unit_name = chosen->shown_name();  // once: hosts read it
    UG_EXPRESSION e{.name = definition.name.data(),
                    .formula = definition.formula.data(),
                    .kind = kind,
                    .value = {},
                    .comment = comment ? comment->data() : nullptr,
                    .unit = unit_name.empty() ? nullptr : unit_name.data()};
    switch (kind) {
    case UG_EXPRESSION_NUMBER: e.value.number = shown_number(); break;
    case UG_EXPRESSION_STRING: e.value.string = string.data(); break;
    case UG_EXPRESSION_INTEGER: e.value.integer = integer; break;
    case UG_EXPRESSION_BOOLEAN: e.value.boolean = integer != 0; break;
    case UG_EXPRESSION_VECTOR:
    case UG_EXPRESSION_POINT: std::ranges::copy(vector, e.value.vector);
    }
    return e;
}

ug_expression* find_expression(ug_part& part, std::string_view name) {
    constexpr int expressions = 500;
    using expression_names = std::unordered_map<std::string_view, ug_expression*>;
    // The keys are views of the names inside the expressions, so a name must not change once it is
    // listed.
    const auto& names = part.known<expression_names>([&] {
        auto all = std::make_unique<expression_names>();
        for (ug_entity* object : part.objects_of_type(expressions)) {
            auto* found = dynamic_cast<ug_expression*>(object);
            // The comparison relies on the order of the enum. With equal names emplace keeps the
            // first, so the order of the objects decides.
            if (found && found->kind <= UG_EXPRESSION_INTEGER) all->emplace(found->definition.name, found);
        }
        return all;
    });
    auto found = names.find(name);
    return found == names.end() ? nullptr : found->second;
}

VORAN_ERROR ug_expression::GetName(const char*& name) {
    // An expression without a name answers null, and still VORAN_OK. The text belongs to this
    // object, whereas formula and comment are handed out as copies.
    name = definition.name.empty() ? nullptr : definition.name.c_str();
    return VORAN_OK;
}

VORAN_ERROR ug_expression::GetFormula(char*& formula) {
    // Set before the copy is tried, so that a failure leaves null.
    formula = nullptr;
    return guarded([&] { formula = host_copy(definition.formula); });
}

VORAN_ERROR ug_expression::GetComment(char*& text) {
    text = nullptr;
    return guarded([&] { text = comment ? host_copy(*comment) : nullptr; });
}

VORAN_ERROR ug_expression::GetKind(std::int32_t& value) {
    value = kind;
    return VORAN_OK;
}

VORAN_ERROR ug_expression::GetNumber(double& value) {
    return guarded([&] {
        // shown_number can only convert once the units are there. A wrong kind is thrown inside
        // the guard to come out as its error code.
        part->load_family(family::units);
        throw_error(give(value, shown_number(), kind == UG_EXPRESSION_NUMBER));
    });
}
VORAN_ERROR ug_expression::GetString(const char*& value) { return give(value, string.c_str(), kind == UG_EXPRESSION_STRING); }
// A boolean is refused here, though it is kept in the same field.
VORAN_ERROR ug_expression::GetInteger(std::int32_t& value) { return give(value, integer, kind == UG_EXPRESSION_INTEGER); }
VORAN_ERROR ug_expression::GetVector(double value[3]) { return give(value, vector, kind == UG_EXPRESSION_VECTOR); }
VORAN_ERROR ug_expression::GetPoint(double value[3]) { return give(value, vector, kind == UG_EXPRESSION_POINT); }
VORAN_ERROR ug_expression::GetBoolean(std::uint8_t& value) {
    return give(value, static_cast<std::uint8_t>(integer != 0), kind == UG_EXPRESSION_BOOLEAN);
}

}  // namespace voran
