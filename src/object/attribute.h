#pragma once

#include "object/layout.h"
#include "voran/attribute.h"

namespace voran {

struct ug_entity;

// An attribute that a user or a program gave to an object.
struct ug_attr {
    const ug_entity* owner = nullptr;  // the references below are its own
    UG_ATTRIBUTE_KIND kind = UG_ATTRIBUTE_NULL;
    // Taken from the body or the part that the object was made of. An attribute of its own may have the same title.
    bool is_inherited = false;
    std::string title, category;
    ref description;  // gives title and category when the attribute has none itself
    std::optional<std::string> text;
    ref text_object;  // holds the text of a reference attribute
    double real = 0;
    ref unit;                                // that the user chose; `real` is in the base unit of its quantity
    std::array<std::int32_t, 2> integers{};  // the integer, the boolean, or day and ticks
    UG_DATE date{};
};

class record;

// Is a linked record of this class an attribute?
bool is_attribute(std::string_view class_name);
ug_attr read_attribute(record& in, std::string_view class_name);

}  // namespace voran
