#pragma once

#include "voran/error.h"

#include <cstdint>

enum UG_EXPRESSION_KIND : std::int32_t {
    UG_EXPRESSION_NUMBER = 0,
    UG_EXPRESSION_STRING = 1,
    UG_EXPRESSION_INTEGER = 2,
    UG_EXPRESSION_VECTOR = 3,
    UG_EXPRESSION_POINT = 4,
    UG_EXPRESSION_BOOLEAN = 5,
};

// A named value of a part, such as "width=2*height // of the frame".
struct UG_EXPRESSION {
    char* name;
    char* formula;  // without the comment
    UG_EXPRESSION_KIND kind;
    union {
        double number;  // in its unit
        char* string;
        std::int32_t integer;
        double vector[3];  // of a vector or a point
        bool boolean;
    } value;
    char* comment;  // what follows "//", or null
    char* unit;     // of the number, such as "mm"; null without one
};
static_assert(sizeof(UG_EXPRESSION) == 64);

// All expressions of a part that have a name and a formula.
struct UG_EXPRESSIONS {
    virtual std::int32_t GetCount() = 0;
    // Belongs to the library, with its texts. Null when the index is out of range.
    virtual const UG_EXPRESSION* GetExpression(std::int32_t index) = 0;

protected:
    ~UG_EXPRESSIONS() = default;
};

// One expression, as features give it. It can be read at any time. Getters of another kind give VORAN_NOT_THIS_KIND.
struct UG_PART_EXPRESSION {
    // Belongs to the library.
    virtual VORAN_ERROR GetName(const char*& name) = 0;
    // Without the comment. The host frees it.
    virtual VORAN_ERROR GetFormula(char*& formula) = 0;
    // A UG_EXPRESSION_KIND.
    virtual VORAN_ERROR GetKind(std::int32_t& kind) = 0;
    // In the unit of the expression, as UG_EXPRESSION has it.
    virtual VORAN_ERROR GetNumber(double& value) = 0;
    // Belongs to the library.
    virtual VORAN_ERROR GetString(const char*& value) = 0;
    virtual VORAN_ERROR GetInteger(std::int32_t& value) = 0;
    virtual VORAN_ERROR GetVector(double value[3]) = 0;
    virtual VORAN_ERROR GetPoint(double value[3]) = 0;
    virtual VORAN_ERROR GetBoolean(std::uint8_t& value) = 0;
    // Null when the formula has none. The host frees it.
    virtual VORAN_ERROR GetComment(char*& comment) = 0;

protected:
    ~UG_PART_EXPRESSION() = default;
};
