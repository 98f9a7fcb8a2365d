#pragma once

#include "voran/entity.h"
#include "voran/expressions.h"

// What ties the components of an assembly together. While the document is not active, getters answer 0 or null where nothing else
// is said, and operations with a VORAN_ERROR clear their outputs.

// One side of a constraint.
struct UG_CONSTRAINT_REFERENCE {
    // The object that the constraint holds on to; null when the component's part is not loaded.
    virtual UG_ENTITY* GetGeometry() = 0;
    // The component that the object belongs to; mostly the root component for an object of the assembly itself, else null.
    virtual UG_ENTITY* GetComponent() = 0;
    // The component right below the root that holds the object.
    virtual UG_ENTITY* GetMovableComponent() = 0;
    // Where the user picked the object, in the space and unit of the assembly. The object itself answers in the space of its part.
    virtual VORAN_ERROR GetPoint(double point[3]) = 0;
    // 0, 1 or 2, as stored. It can be read at any time.
    virtual std::uint32_t GetCode() = 0;

protected:
    ~UG_CONSTRAINT_REFERENCE() = default;
};

struct VORAN_API UG_CONSTRAINT {
    static UG_CONSTRAINT* cast(UG_ENTITY* entity);

    // Three codes as stored. The first is the kind of the constraint: 1 touch or align, 2 concentric, 3 fix, 4 distance, 5 parallel, 6
    // perpendicular, 7 and 8 centred, 9 an angle, 11 bond, 19 aligned axes, and others. 0, 1 and 9 when the document is not active.
    virtual std::uint32_t GetCode0() = 0;
    virtual std::uint32_t GetCode1() = 0;
    virtual std::uint32_t GetCode2() = 0;
    virtual VORAN_ERROR GetReferenceCount(std::uint32_t& count) = 0;
    virtual VORAN_ERROR GetReference(std::int32_t index, UG_CONSTRAINT_REFERENCE** reference) = 0;
    // A copy of the expression that gives the distance or the angle; null when there is none. The host frees its texts and then
    // the expression.
    virtual VORAN_ERROR GetExpression(UG_EXPRESSION** expression) = 0;
    // Is the constraint shown?
    virtual std::uint8_t GetFlag() = 0;
    // Does the constraint come from a sub-assembly?
    virtual std::uint8_t IsInherited() = 0;
    // The constraint in that sub-assembly's part, and the component through which it comes; null when there is none.
    virtual VORAN_ERROR GetSourceConstraint(UG_ENTITY** constraint) = 0;
    virtual VORAN_ERROR GetComponent(UG_ENTITY** component) = 0;

protected:
    ~UG_CONSTRAINT() = default;
};
