/*
 * Answers the host's questions about the properties of a material, by index or by name.
 * ug_material_proptable::answers() shows all properties once and builds a property_answers over
 * them, which keeps pointers and copies no property. The typed getters set their output to an
 * empty answer first and then go through give(), which checks the document, the name and the kind
 * in this order. A property of the right kind without a value is a success that leaves the empty
 * answer.
 */
#include "material/property_table.h"

#include "material/property.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/part.h"

namespace voran {

property_answers::property_answers(const ug_part& part, std::vector<const material_property*> properties)
    : part_(part), properties_(std::move(properties)) {
    // Goes over the member, since the parameter has been moved from. When two properties share a
    // name, the later one is found by name, while both keep their index.
    for (const material_property* property : properties_)
        if (property && !property->name.empty()) by_name_[property->name] = property;
}

const material_property* property_answers::find(std::string_view name) const {
    auto found = by_name_.find(name);
    return found == by_name_.end() ? nullptr : found->second;
}

property_answers& ug_material_proptable::answers() {
    // shown() locks its part too while this lock is held, so the lock has to admit the same thread
    // again.
    std::scoped_lock hold(part->lock);
    if (!answers_) {
        std::vector<const material_property*> shown;
        for (ref property : properties) {
            auto* found = link<ug_material_proptable_property>(property);
            // A missing property is kept as null, so that indices and the count agree with the
            // file.
            shown.push_back(found ? &found->shown() : nullptr);
        }
        answers_.emplace(*part, std::move(shown));
    }
    return *answers_;
}

// --- what hosts ask

std::int32_t property_answers::GetCount() { return part_.when_active(static_cast<std::int32_t>(properties_.size())); }

VORAN_ERROR property_answers::GetPropertyName(std::int32_t index, char*& name) {
    name = nullptr;
    return guarded([&] {
        throw_error(part_.check_document_active());
        // Negative indices are ruled out before the cast, which would make huge numbers of them.
        if (index < 0 || static_cast<std::size_t>(index) >= properties_.size()) throw VORAN_INVALID_PARAMETER;
        const material_property* property = properties_[static_cast<std::size_t>(index)];
        // A missing or nameless property gives success with a null name; an index out of range is
        // an error.
        if (property && !property->name.empty()) name = host_copy(property->name);
    });
}

VORAN_ERROR property_answers::GetValueKind(const char* name, std::uint32_t& kind) {
    kind = UG_PROPERTY_NONE;
    if (VORAN_ERROR error = part_.check_document_active(); error != VORAN_OK) return error;
    // A null name is treated like an unknown one, as constructing a string_view from null is
    // undefined.
    const material_property* found = name ? find(name) : nullptr;
    if (found) kind = found->kind;
    return found ? VORAN_OK : VORAN_INVALID_PARAMETER;
}

// The value goes to `take`, when the property has one.
template <UG_PROPERTY_KIND kind, class Take> VORAN_ERROR property_answers::give(const char* name, Take take) const {
    return guarded([&] {
        throw_error(part_.check_document_active());
        const material_property* found = name ? find(name) : nullptr;
        if (!found || found->kind != kind) throw VORAN_INVALID_PARAMETER;
        // The kind serves as the index into the variant, so a new UG_PROPERTY_KIND needs its
        // alternative at the same position in property_value.
        if (const auto* value = std::get_if<kind>(&found->value)) take(*value);
    });
}

VORAN_ERROR property_answers::GetValueKind1(const char* name, char*& text) {
    text = nullptr;
    // The host gets its own copy of the text, not a pointer into the stored string.
    return give<UG_PROPERTY_TEXT>(name, [&](std::string_view value) { text = host_copy(value); });
}
VORAN_ERROR property_answers::GetValueKind2(const char* name, std::uint8_t& flag) {
    flag = 0;
    return give<UG_PROPERTY_BOOLEAN>(name, [&](std::uint8_t value) { flag = value; });
}
VORAN_ERROR property_answers::GetValueKind3(const char* name, std::int32_t& integer) {
    integer = 0;
    return give<UG_PROPERTY_INTEGER>(name, [&](std::int32_t value) { integer = value; });
}
VORAN_ERROR property_answers::GetValueKind4(const char* name, UG_MATERIAL_SCALAR_VALUE& scalar) {
    // A host sees -1 without a unit when the property has no value.
    scalar = {-1, no_unit};
    return give<UG_PROPERTY_NUMBER>(name, [&](const UG_MATERIAL_SCALAR_VALUE& value) { scalar = value; });
}
VORAN_ERROR property_answers::GetValueKind5(const char* name, std::int32_t& count, double*& values) {
    count = 0;
    values = nullptr;
    return give<UG_PROPERTY_NUMBERS>(name, [&](std::span<double> value) {
        // The copy is made before the count is set, so if it throws, the count is still 0.
        values = host_copy(value);
        count = static_cast<std::int32_t>(value.size());
    });
}
VORAN_ERROR property_answers::GetValueKind6(const char* name, UG_MATERIAL_FIELD_VALUE& field) {
    // Mode 0 with -1 and no unit, the form that a field with a plain number has too.
    field = {0, {{-1, no_unit}}};
    return give<UG_PROPERTY_FIELD>(name, [&](const UG_MATERIAL_FIELD_VALUE& value) { field = value; });
}
VORAN_ERROR property_answers::GetValueKind7(const char* name, UG_ENTITY*& material) {
    material = nullptr;
    return give<UG_PROPERTY_MATERIAL>(name, [&](UG_ENTITY* value) { material = value; });
}
VORAN_ERROR property_answers::GetValueKind8(const char* name, UG_MATERIAL_MATRIX_VALUE& matrix) {
    matrix = {0, 0, nullptr, no_unit};
    // Only the struct is copied in the end; its row pointers still lead to the numbers of the
    // property.
    return give<UG_PROPERTY_MATRIX>(name, [&](const UG_MATERIAL_MATRIX_VALUE& value) { matrix = value; });
}
VORAN_ERROR property_answers::GetValueKind9(const char* name, UG_MATERIAL_TABLE_VALUE& table) {
    table = {};
    // As with the matrix, rows, quantities and units stay in the property's own vectors.
    return give<UG_PROPERTY_TABLE_OF_ROWS>(name, [&](const UG_MATERIAL_TABLE_VALUE& value) { table = value; });
}

}  // namespace voran
