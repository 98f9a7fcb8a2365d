// The attributes that users and programs gave to the part and to its objects.

#include "inspect.h"

namespace {

// Reads the value and frees its texts.
std::string take_value(UG_OBJECT_ATTRIBUTE& a) {
    UG_DATE date;
    // The unit is taken before the kind is looked at, so its text is freed for dates and integers
    // too, which do not show it.
    std::string unit = take(a.unit);
    VORAN::DeleteMemory(a.custom_unit);
    VORAN::DeleteMemory(a.unit_description);
    switch (a.kind) {
    case UG_ATTRIBUTE_INTEGER: return std::to_string(a.value.integer);
    case UG_ATTRIBUTE_REAL: return text_of(a.value.real) + (unit.empty() ? "" : " " + unit);
    case UG_ATTRIBUTE_BOOLEAN: return a.value.boolean ? "yes" : "no";
    case UG_ATTRIBUTE_STRING:
    // Text is taken from the value for these two kinds alone; the other kinds hold no text in it
    // to free.
    case UG_ATTRIBUTE_REFERENCE: return take(a.value.text);
    case UG_ATTRIBUTE_TICKS:
    case UG_ATTRIBUTE_DATE: return VORAN::GetLocalTime(a, date) == VORAN_OK ? text_of(date) : "";
    case UG_ATTRIBUTE_NULL: break;
    }
    return "";
}

// A title "Size" in the category "Bolt" becomes "Bolt / Size". The texts of the attribute are used
// up here, so it can be passed in only once.
row take_line(UG_OBJECT_ATTRIBUTE& attribute) {
    std::string title = take(attribute.title), category = take(attribute.category);
    return {category.empty() ? title : category + " / " + title, take_value(attribute)};
}

}  // namespace

void print_attributes(UG_PART& part) {
    table lines;
    UG_OBJECT_ATTRIBUTE attribute;
    // One attribute is filled again in each round. After a failed call it may still hold texts
    // that were freed in the round before, so it is taken only on success.
    for (std::uint32_t i = 0; i < part.GetNumAttributes(); i++)
        if (part.GetAttribute(static_cast<std::int32_t>(i), attribute) == VORAN_OK) lines.push_back(take_line(attribute));
    print({"Attributes"}, lines);
}

table attributes_of(UG_ENTITY& object) {
    std::int32_t count;
    UG_OBJECT_ATTRIBUTE* attributes;
    table lines;
    object.GetAttributes(UG_ATTRIBUTES_OWN, count, attributes);
    for (std::int32_t i = 0; i < count; i++) lines.push_back(take_line(attributes[i]));
    // The array is freed last, as take_line still needs its elements to free the texts inside
    // them.
    VORAN::DeleteMemory(attributes);
    return lines;
}

void print_attributes(UG_ENTITY& object) { print({"Attributes of " + title_of(object)}, attributes_of(object)); }
