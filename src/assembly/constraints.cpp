/*
 * Reads constraints and their sides and answers the host about them. A constraint leads through
 * its data to its sides; a side finds its component, then that component's part, and there the
 * geometry by its tag. sides() builds the list of sides once and also marks those that hold a
 * component as a whole, which GetGeometry relies on. Errors thrown inside a guarded call become
 * its return value, while the result that was set to null beforehand stays null.
 */
#include "assembly/constraints.h"

#include "assembly/component.h"
#include "geometry/facets.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/expression.h"
#include "part/part.h"

#include <algorithm>

namespace voran {
namespace {

// A constraint whose status is one of these is not displayable; ug_constraint::read tests it.
constexpr std::uint16_t hidden_states[] = {0, 2, 6, 130, 258};

// Constraints that hold a component as a whole where they name no object of it.
bool holds_components(std::uint32_t kind) { return kind == 3 || kind == 11; }

// Takes the expression by value, so the text pointers are replaced in a local copy and those of
// the caller stay as they are. Texts that are null remain null.
UG_EXPRESSION* copy_for_host(UG_EXPRESSION expression) {
    auto copy = [](char*& text) { text = text ? host_copy(std::string_view(text)) : nullptr; };
    for (char** text : {&expression.name, &expression.formula, &expression.comment, &expression.unit}) copy(*text);
    // Only this kind has a text as its value; a value of another kind is copied along with the
    // struct.
    if (expression.kind == UG_EXPRESSION_STRING) copy(expression.value.string);
    return host_copy(std::span(&expression, 1));
}

}  // namespace

// --- one side

void ug_constraint_reference::read(record& in) {
    // Layouts up to 31 name the component directly, those from 32 on through a path, so one of the
    // two links stays unset.
    in.read<
        "2h 9d r r'movable component' 31+:O i h'code' 29+:b r i r b 3d'point' s -31:([r] 3r r'geometry' r'component') "
        "32+:(r'path' 2r r'geometry') i r">(movable_component, code, point, geometry, component, path);
}

// A path decides alone: if it leads to no component, the direct link is not tried.
ug_component* ug_constraint_reference::find_component() const {
    const auto* way = link<ug_constraint_path>(path);
    return way ? way->link<ug_component>(way->component) : link<ug_component>(component);
}

ug_component* ug_constraint_reference::find_movable_component() const {
    const auto* movable = link<ug_movable_component>(movable_component);
    return movable ? movable->link<ug_component>(movable->component) : nullptr;
}

// A side without a component refers to an object of the constraint's own part. A component whose
// part is not shown gives null instead.
ug_part* ug_constraint_reference::find_part() const {
    const ug_component* component = find_component();
    return component ? component->shown_part() : part;
}

// The reference tells the tag of the object in the part of the component.
ug_entity* ug_constraint_reference::find_geometry() const {
    const reference_entity* object = store->get_reference_entity(geometry);
    ug_part* holder = object ? find_part() : nullptr;
    ug_entity* found = holder ? holder->store(store_kind::model)->get_object_by_tag(object->tag) : nullptr;
    // An object of type -1 counts as not found.
    return found && found->type != -1 ? found : nullptr;
}

UG_ENTITY* ug_constraint_reference::GetGeometry() {
    return guarded_answer([&]() -> UG_ENTITY* {
        throw_error(check_document_active());
        ug_entity* found = find_geometry();
        // The movable component takes the place of geometry only on a side that sides() has
        // marked; otherwise missing geometry is answered with null.
        return found || !holds_component ? found : find_movable_component();
    });
}

// Not given where the library does not know the object.
UG_ENTITY* ug_constraint_reference::GetComponent() {
    return guarded_answer([&]() -> UG_ENTITY* {
        throw_error(check_document_active());
        // Three things must meet: geometry is named, its part is there, and the part lacks the
        // object. While the part is not loaded the component is still given.
        bool is_unknown = geometry && find_part() && !find_geometry();
        return is_unknown ? nullptr : find_component();
    });
}

UG_ENTITY* ug_constraint_reference::GetMovableComponent() { return when_active<UG_ENTITY*>(find_movable_component()); }

VORAN_ERROR ug_constraint_reference::GetPoint(double to[3]) {
    if (!to) return VORAN_INVALID_PARAMETER;
    VORAN_ERROR error = check_document_active();
    // The stored point is in metres and is scaled to the part's unit: where metre_in gives 1000,
    // 0.025 becomes 25. In an inactive document the factor is 0, so the caller gets zeros along
    // with the error.
    double metre = error == VORAN_OK ? metre_in(*part) : 0;
    std::ranges::transform(point, to, [&](double value) { return value * metre; });
    return error;
}

// --- constraints

void ug_constraint::read(record& in) {
    in.read<"H S 2d r'data' [r] i 29+:14b s b x i 3b">(data);
    displayable = std::ranges::find(hidden_states, status) == std::end(hidden_states);
}

void ug_inherited_constraint::read(record& in) {
    // The common fields stand first in the record and have to be read before those of the
    // inherited constraint.
    ug_constraint::read(in);
    std::vector<ref> sources;
    in.read<"r [r]'source' r'component' i">(sources, component);
    // Of several sources the first one counts; with none the link stays unset.
    if (!sources.empty()) source = sources[0];
}

const ug_constraint_data& ug_constraint::find_data() const {
    // Stands in for data that is not found, so callers need no null test: they see no references
    // and codes of 0.
    static const ug_constraint_data none{};
    const auto* found = link<ug_constraint_data>(data);
    return found ? *found : none;
}

const std::vector<ug_constraint_reference*>& ug_constraint::sides() {
    // Held for both the test and the filling, so that two threads do not build the list at once.
    std::scoped_lock hold(part->lock);
    if (sides_) return *sides_;
    const ug_constraint_data& stored = find_data();
    std::vector<ug_constraint_reference*> found;
    for (ref to : stored.references) {
        auto* side = link<ug_constraint_reference>(to);
        // References that lead to no side are left out, and those behind them move up.
        if (!side) continue;
        if (holds_components(stored.codes[0])) side->holds_component = true;
        found.push_back(side);
    }
    return sides_.emplace(std::move(found));
}

VORAN_ERROR ug_constraint::GetReferenceCount(std::uint32_t& count) {
    count = when_active(static_cast<std::uint32_t>(find_data().references.size()));
    return check_document_active();
}

VORAN_ERROR ug_constraint::GetReference(std::int32_t index, UG_CONSTRAINT_REFERENCE** reference) {
    if (!reference) return VORAN_INVALID_PARAMETER;
    *reference = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        const std::vector<ug_constraint_reference*>& known = sides();
        if (index < 0 || static_cast<std::size_t>(index) >= known.size()) throw VORAN_INVALID_PARAMETER;
        *reference = known[static_cast<std::size_t>(index)];
    });
}

VORAN_ERROR ug_constraint::GetExpression(UG_EXPRESSION** expression) {
    if (!expression) return VORAN_INVALID_PARAMETER;
    *expression = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        const ug_constraint_data& stored = find_data();
        auto* found = stored.target<ug_expression>(stored.expression);
        // A constraint without a named expression is no error; the result is just null.
        if (!found || !found->is_named()) return;
        part->load_family(family::units);
        *expression = copy_for_host(found->to_host());
    });
}

// Goes down into the sub-assembly: the component gives the part, and the tag behind the source
// link finds the original in that part's assembly store. If a step leads nowhere, the result is
// null without an error.
VORAN_ERROR ug_constraint::GetSourceConstraint(UG_ENTITY** constraint) {
    if (!constraint) return VORAN_INVALID_PARAMETER;
    *constraint = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        const auto* through = link<ug_component>(component);
        const reference_entity* original = store->get_reference_entity(source);
        ug_part* holder = through && original ? through->shown_part() : nullptr;
        object_store* assembly = holder ? holder->store(store_kind::assembly) : nullptr;
        if (!assembly) return;
        // Has to come before the search by tag, so that the constraints of that part are there to
        // be found.
        holder->load_family(family::displayed_constraints);
        auto* found = dynamic_cast<ug_constraint*>(assembly->get_object_by_tag(original->tag));
        if (found && found->is_read) *constraint = found;
    });
}

VORAN_ERROR ug_constraint::GetComponent(UG_ENTITY** found) {
    if (!found) return VORAN_INVALID_PARAMETER;
    *found = when_active<UG_ENTITY*>(link<ug_component>(component));
    return check_document_active();
}

// What is shown in a component belongs to a constraint of the sub-assembly.
void connect_constraints(ug_part& part) {
    // Only an entry that names no component and whose flags are exactly 1 marks its constraint as
    // shown.
    for (const auto* shown : part.read_objects<ug_displayed_constraint>({"COMPOS_displayed_constraint"}))
        if (auto* constraint = shown->target<ug_constraint>(shown->constraint);
            constraint && !shown->component && shown->flags == 1)
            constraint->is_shown = true;
}

}  // namespace voran

UG_CONSTRAINT* UG_CONSTRAINT::cast(UG_ENTITY* entity) { return voran::cast_active<UG_CONSTRAINT>(entity); }
