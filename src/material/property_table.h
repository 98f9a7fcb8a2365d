/*
 * Declares the table of properties as a material stores it, and the object that answers hosts
 * about it. The stored table holds references; the first call of answers() resolves them and keeps
 * the answering object inside the table, so its address stays the same from then on.
 */
#pragma once

#include "material/property_value.h"

#include <map>

namespace voran {

// The properties belong to others. One that the file lacks is null.
class property_answers final : public UG_PROPERTY_TABLE {
public:
    property_answers(const ug_part& part, std::vector<const material_property*> properties);

    // In the order of the file, with null entries, so callers must test each pointer.
    std::span<const material_property* const> properties() const { return properties_; }
    const material_property* find(std::string_view name) const;

    std::int32_t GetCount() override;
    VORAN_ERROR GetPropertyName(std::int32_t index, char*& name) override;
    VORAN_ERROR GetValueKind(const char* name, std::uint32_t& kind) override;
    VORAN_ERROR GetValueKind1(const char* name, char*& text) override;
    VORAN_ERROR GetValueKind2(const char* name, std::uint8_t& flag) override;
    VORAN_ERROR GetValueKind3(const char* name, std::int32_t& value) override;
    VORAN_ERROR GetValueKind4(const char* name, UG_MATERIAL_SCALAR_VALUE& value) override;
    VORAN_ERROR GetValueKind5(const char* name, std::int32_t& count, double*& values) override;
    VORAN_ERROR GetValueKind6(const char* name, UG_MATERIAL_FIELD_VALUE& value) override;
    VORAN_ERROR GetValueKind7(const char* name, UG_ENTITY*& material) override;
    VORAN_ERROR GetValueKind8(const char* name, UG_MATERIAL_MATRIX_VALUE& value) override;
    VORAN_ERROR GetValueKind9(const char* name, UG_MATERIAL_TABLE_VALUE& value) override;

private:
    // Calls `take` with the value when the kind fits, and gives an error for a wrong kind or name.
    template <UG_PROPERTY_KIND kind, class Take> VORAN_ERROR give(const char* name, Take take) const;

    // A reference, so the part must outlive this object.
    const ug_part& part_;
    std::vector<const material_property*> properties_;
    // The keys are views of the properties' own names, so a name must not change after the
    // constructor has run.
    std::map<std::string_view, const material_property*> by_name_;
};

struct ug_material_proptable final : ug_entity {
    std::vector<ref> properties;
    void read(record& in) override { in.read<"s [r]'properties' i">(properties); }
    property_answers& answers();

private:
    // Empty until answers() is called, because the properties can be shown only when what they
    // refer to has been read.
    std::optional<property_answers> answers_;
};

}  // namespace voran
