#pragma once

#include <cstdint>

// A calendar date and time of day.
struct UG_DATE {
    std::uint16_t second;
    std::uint16_t minute;
    std::uint16_t hour;
    std::uint16_t day;
    std::uint16_t month;  // 1 to 12
    std::uint16_t year;   // all four digits
};
static_assert(sizeof(UG_DATE) == 12);

enum UG_ATTRIBUTE_KIND : std::int32_t {
    UG_ATTRIBUTE_INTEGER = 0,
    UG_ATTRIBUTE_REAL = 1,
    UG_ATTRIBUTE_TICKS = 2,  // a date of the releases before NX 4; VORAN::GetLocalTime converts it
    UG_ATTRIBUTE_NULL = 3,   // a title without a value
    UG_ATTRIBUTE_STRING = 4,
    UG_ATTRIBUTE_REFERENCE = 5,
    UG_ATTRIBUTE_BOOLEAN = 6,
    UG_ATTRIBUTE_DATE = 7,
};

// An attribute that a user or a program gave to an object. Texts are UTF-8, and null where there is none. The host frees each `char*`
// with VORAN::DeleteMemory: title, category, the three of a unit, and value.text for the kinds STRING and REFERENCE only.
struct UG_OBJECT_ATTRIBUTE {
    UG_ATTRIBUTE_KIND kind;
    char* title;
    char* category;
    union {
        std::int32_t integer;
        double real;  // in the unit that the user chose
        struct {
            std::uint32_t day;   // day 3 is 1970-01-01
            std::uint32_t time;  // in steps of six seconds
        } ticks;
        char* text;  // of a string or a reference
        bool boolean;
        UG_DATE date;  // in UTC; VORAN::GetLocalTime converts it
    } value;

    // Only a real value has a unit.
    std::int32_t measure;  // 0 length, 1 area, 2 volume, 3 mass, 6 time, 7 angle, ..; -1 without a unit; else -2
    char* custom_unit;     // the name of a unit that a user defined
    char* unit;            // as shown, such as "mm"
    char* unit_description;
    std::int32_t unit_code;  // the unit within its measure: of lengths 1 is m, 2 mm, 3 in, ..; 100 is a custom unit
};
static_assert(sizeof(UG_OBJECT_ATTRIBUTE) == 80);

// Which attributes UG_ENTITY::GetAttributes gives. Some sources exist only for components, instances and reference sets.
enum UG_ATTRIBUTE_SOURCE : std::int32_t {
    UG_ATTRIBUTES_OF_PART = 0,           // of the part behind a component, an instance or a reference set; else inherited ones
    UG_ATTRIBUTES_OF_INSTANCE = 1,       // of a component's instance
    UG_ATTRIBUTES_OF_REFERENCE_SET = 2,  // of the reference set that a component or an instance shows
    UG_ATTRIBUTES_OWN = 3,               // of the object itself
    UG_ATTRIBUTES_ALL = 4,               // all of these, each title once, sorted by title; else the object's own
};
