#pragma once

#include "object/entity_details.h"
#include "voran/constraints.h"

#include <atomic>

namespace voran {

struct ug_component;

// A component that constraints move.
struct ug_movable_component final : ug_entity {
    ref component;

    void read(record& in) override { in.read<"2h 16d 3i 2h 2i 35+:O r'component' i r 32-34:O i r">(component); }
};

// Since NX 10: the component that a constrained object belongs to.
struct ug_constraint_path final : ug_entity {
    ref component;

    void read(record& in) override { in.read<"2h 2i [r] r r'component'">(component); }
};

// Geometry that constraints refer to. Their sides name it too.
struct ug_measured_geometry final : ug_entity {
    void read(record& in) override { in.read<"2h r i 34+:i">(); }
};

// One side of a constraint.
struct ug_constraint_reference final : ug_entity, UG_CONSTRAINT_REFERENCE {
    ref movable_component;
    std::int32_t code = 0;
    vec3 point{};  // in metres
    ref geometry, component, path;
    std::atomic<bool> holds_component = false;  // where it names no geometry; known when the host gets it from its constraint

    void read(record& in) override;

    UG_ENTITY* GetGeometry() override;
    UG_ENTITY* GetComponent() override;
    UG_ENTITY* GetMovableComponent() override;
    VORAN_ERROR GetPoint(double point[3]) override;
    std::uint32_t GetCode() override { return code == 1 || code == 2 ? static_cast<std::uint32_t>(code) : 0; }

private:
    ug_component* find_component() const;
    ug_part* find_part() const;  // that has the geometry; null while it is not loaded
    ug_entity* find_geometry() const;
    ug_component* find_movable_component() const;
};

struct ug_constraint_data final : ug_entity {
    std::vector<ref> references;
    std::array<std::uint32_t, 3> codes{};
    ref expression;

    void read(record& in) override {
        in.read<"2h 2d [r]'references' 29+:O 3i'codes' 3i 29+:b r r'expression' i r 2i">(references, codes, expression);
    }
};

struct ug_constraint : ug_entity_details, UG_CONSTRAINT {
    ref data;
    ref component, source;  // of one that comes from a sub-assembly
    bool is_shown = false;

    void read(record& in) override;

    std::uint32_t GetCode0() override { return when_active(find_data().codes[0]); }
    std::uint32_t GetCode1() override { return when_active(find_data().codes[1], 1); }
    std::uint32_t GetCode2() override { return when_active(find_data().codes[2], 9); }
    VORAN_ERROR GetReferenceCount(std::uint32_t& count) override;
    VORAN_ERROR GetReference(std::int32_t index, UG_CONSTRAINT_REFERENCE** reference) override;
    VORAN_ERROR GetExpression(UG_EXPRESSION** expression) override;
    std::uint8_t GetFlag() override { return when_active(is_shown); }
    std::uint8_t IsInherited() override { return 0; }
    VORAN_ERROR GetSourceConstraint(UG_ENTITY** constraint) override;
    VORAN_ERROR GetComponent(UG_ENTITY** component) override;

private:
    const ug_constraint_data& find_data() const;
    const std::vector<ug_constraint_reference*>& sides();

    std::optional<std::vector<ug_constraint_reference*>> sides_;  // known when the host asks
};

struct ug_inherited_constraint final : ug_constraint {
    void read(record& in) override;
    std::uint8_t IsInherited() override { return when_active<std::uint8_t>(1); }
};

// How a constraint is shown in the model.
struct ug_displayed_constraint final : ug_entity {
    ref constraint, component;
    std::int32_t flags = 0;

    void read(record& in) override { in.read<"H S D r'constraint' r'component' i'flags' i">(constraint, component, flags); }
};

}  // namespace voran
