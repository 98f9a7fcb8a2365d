/*
 * Turns a linked record into an attribute. The class name is matched against a table to get the
 * kind, and further parts of the same name then decide which fields the record holds. Names with
 * ATTRB take the old layouts, where title and value are read together; the others read title,
 * value and trailing fields in turn. Fields have to be read in the order of the record, since each
 * read starts where the last one ended.
 */
#include "object/attribute.h"

#include "object/record.h"
#include "reader/text.h"

namespace voran {
namespace {

// The first text that occurs in the class name decides. Up to NX 3 each kind had one class; since then the name also tells variants:
// "HWStringCAttribute" is a text with a category.
struct attribute_class {
    std::string_view kind;
    UG_ATTRIBUTE_KIND value;
};
constexpr attribute_class attribute_classes[] = {
    {"ATTRBT", UG_ATTRIBUTE_STRING},  {"WString", UG_ATTRIBUTE_STRING}, {"ATTRBD", UG_ATTRIBUTE_TICKS},
    {"WDate", UG_ATTRIBUTE_DATE},     {"ATTRBF", UG_ATTRIBUTE_REAL},    {"WDouble", UG_ATTRIBUTE_REAL},
    {"ATTRBI", UG_ATTRIBUTE_INTEGER}, {"WInt", UG_ATTRIBUTE_INTEGER},   {"ATTRBN", UG_ATTRIBUTE_NULL},
    {"WNull", UG_ATTRIBUTE_NULL},     {"WBool", UG_ATTRIBUTE_BOOLEAN},
};

// The place of the title depends on the kind: a real has its value first, the other kinds start
// with the title. The integer at the end is read and dropped in each case.
void read_old_value(record& in, ug_attr& a) {
    switch (a.kind) {
    case UG_ATTRIBUTE_STRING:
        in.read<"s'title'">(a.title);
        a.text = in.read_optional_text();
        return in.read<"i">();
    case UG_ATTRIBUTE_TICKS: return in.read<"s'title' 2i'day and ticks' i">(a.title, a.integers);
    case UG_ATTRIBUTE_REAL: return in.read<"d'value' s'title' i">(a.real, a.title);
    case UG_ATTRIBUTE_INTEGER: return in.read<"s'title' i'value' i">(a.title, a.integers[0]);
    default: return in.read<"s'title' i">(a.title);
    }
}

// Two bytes of the year, then the month from 0 on, day, hour, minute and second.
void read_date(record& in, ug_attr& a) {
    std::array<std::uint8_t, 7> bytes;
    in.read<"7b'date'">(bytes);
    // UG_DATE starts with the second, so the bytes are taken from the back. The year has its low
    // byte first: 0xE8 and 0x07 give 232 + 7 * 256 = 2024. A stored month 0 becomes 1.
    a.date = {bytes[6],
              bytes[5],
              bytes[4],
              bytes[3],
              static_cast<std::uint16_t>(bytes[2] + 1),
              static_cast<std::uint16_t>(bytes[0] | bytes[1] << 8)};
}

void read_value(record& in, ug_attr& a) {
    switch (a.kind) {
    case UG_ATTRIBUTE_STRING: a.text = in.read_optional_text(); return;
    case UG_ATTRIBUTE_INTEGER: return in.read<"i'value'">(a.integers[0]);
    case UG_ATTRIBUTE_REAL: return in.read<"d'value' r'unit'">(a.real, a.unit);
    case UG_ATTRIBUTE_BOOLEAN: return in.read<"b'value'">(a.integers[0]);
    case UG_ATTRIBUTE_DATE: return read_date(in, a);
    default: return;
    }
}

}  // namespace

bool is_attribute(std::string_view class_name) { return first_match(attribute_classes, class_name) != nullptr; }

// The class name must be one that is_attribute accepts, because the match is used without a test
// for null. "HWStringCAttribute" matches WString, so title and text are read, then the two items
// for HW, then the category.
ug_attr read_attribute(record& in, std::string_view class_name) {
    auto has = [&](std::string_view word) { return class_name.find(word) != class_name.npos; };
    ug_attr a;
    a.kind = first_match(attribute_classes, class_name)->value;
    if (has("ATTRB")) {
        read_old_value(in, a);
        return a;
    }
    // These classes hold a reference in place of the title; title_of follows it later.
    if (has("DAttribute")) in.read<"r'description'">(a.description);
    else in.read<"s'title'">(a.title);
    read_value(in, a);
    if (has("HW") && a.kind == UG_ATTRIBUTE_DATE) in.read<"2b">();
    else if (has("HW")) in.read<"2x">();
    if (has("Array")) in.read<"i">();
    if (has("CAttribute")) in.read<"s'category'">(a.category);
    return a;
}

}  // namespace voran
