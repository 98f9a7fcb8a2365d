#pragma once

#include "object/entity.h"
#include "voran/part.h"

#include <unordered_set>

namespace voran {

struct ug_component;

// In which order an assembly lists its components. Since NX 9 it stores one order of each kind, and those that users made.
struct ug_component_order : ug_entity {
    explicit ug_component_order(UG_ASSEMBLY_ORDER kind) : kind(kind) {}
    void read(record& in) override;

    const UG_ASSEMBLY_ORDER kind;
    bool flag = false;
    ref map;                             // of the order that a user made
    bool is_in_part_references = false;  // their names hold the ids of components in this order, since NX 1872
};
template <UG_ASSEMBLY_ORDER stored_kind> struct ug_order_of_kind final : ug_component_order {
    ug_order_of_kind() : ug_component_order(stored_kind) {}
};

// A hash table: a component and the order of those below it stand at the same place of both lists.
struct ug_order_map final : ug_entity {
    std::vector<ref> parents, orders;

    void read(record& in) override { in.read<"3i [r]'parents' b i [r]'orders'">(parents, orders); }
};

struct ug_order_holder final : ug_entity {
    std::vector<ref> components;

    void read(record& in) override { in.read<"[r]'components'">(components); }
};

struct ug_order_manager final : ug_entity {
    ref in_use;

    void read(record& in) override { in.read<"[r] r'order in use' s 36+:s i">(in_use); }
};

// Null when the assembly stores none.
const ug_component_order* component_order_in_use(ug_part& part);
// Are the part's components and instances listed as a user ordered them?
bool has_user_order(ug_part& part);
// Gives the components that a user ordered their places. Those below them must be known.
void order_components(ug_part& part);

// An arrangement is one set of positions for the components of an assembly.
struct ug_arrangement_manager final : ug_entity {
    ref first;

    void read(record& in) override { in.read<"3r r'first' 4r">(first); }
};

struct ug_arrangement final : ug_entity {
    ref next;

    void read(record& in) override { in.read<"2h 3r s r'next' 2r b i">(next); }
};

// Leads from an instance to what an arrangement says about it, which names the instance too.
struct ug_arranged_instances final : ug_entity {
    void read(record& in) override { in.read<"3i [r] 30+:(b i) [r]">(); }
};

struct ug_arranged_component final : ug_entity {
    ref arrangement, instance;
    std::int32_t code = 0;

    void read(record& in) override {
        in.read<"2h -25:r 26+:(r'arrangement' 2r) s -25:(r'arrangement' r) r h r'instance' i 26+:i i'code' i -25:i 31+:i">(
            arrangement, instance, code);
    }
};

// The components that get their place from an arrangement, so that an override of their place does not count.
std::unordered_set<const ug_component*> arranged_components(ug_part& part);

}  // namespace voran
