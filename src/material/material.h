#pragma once

#include "material/property_set.h"
#include "material/property_table.h"
#include "part/host_list.h"

#include <deque>

namespace voran {

// Up to NX 7 a material names sets of properties, since NX 6 also a record with a table, and since NX 7.5 the table itself.
struct ug_material final : ug_entity_details, UG_MATERIAL {
    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    bool is_displayable() const override;

    // Nothing for one that is not stored, or that is a curve.
    std::optional<double> density() const;

    const char* GetMaterialType() override;
    const char* GetCategory() override;
    const char* GetName() override;
    UG_ITERATOR* GetBodies() override;
    void GetGeneralProperties(std::uint32_t& kind, UG_GENERAL_PROPERTIES& properties) override;
    void GetFatigueProperties(UG_FATIGUE_PROPERTIES& properties) override;
    void GetFormabilityProperties(UG_FORMABILITY_PROPERTIES& properties) override;
    void GetStrengthProperties(UG_STRENGTH_PROPERTIES& properties) override;
    void GetMaterialKind(std::uint32_t& kind) override;
    VORAN_ERROR GetPropertyTable(UG_PROPERTY_TABLE*& table) override;

private:
    using block = std::span<UG_MATERIAL_PROPERTY_VALUE>;
    // Those of a material that has only sets.
    struct made_table {
        std::deque<material_property> properties;
        std::optional<property_answers> answers;
    };

    std::uint32_t kind() const;
    ug_material_property* main_set() const { return link<ug_material_property>(sets_[0]); }
    ug_material_property* set(property_set_kind kind) const;
    property_answers* table();
    property_answers* stored_table() const;
    bool has_sets_for_table() const;
    std::unique_ptr<made_table> make_table() const;
    // From the table that is stored, or from the sets.
    void give(std::initializer_list<property_set_kind> sets, block properties) const;
    void give_general(block properties) const;
    template <class Block> void give_part(property_set_kind set, Block& properties) const;

    std::array<ref, 4> sets_;  // the main one, and those for formability, strength and fatigue
    ref record_, table_;
    std::int32_t stored_kind_ = 0;
    std::vector<ref> bodies_;
    host_list body_list_;
    std::unique_ptr<made_table> made_table_;
};

struct ug_material_property1 final : ug_entity {
    std::string name;
    ref table;
    std::int32_t kind = 0;
    void read(record& in) override { in.read<"s s'name' r'properties' i'kind'">(name, table, kind); }
};

}  // namespace voran
