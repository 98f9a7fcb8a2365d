/*
 * Builds the records that a host receives from the attributes of objects. Titles, categories,
 * texts and units may lie in other objects, so they are looked up through the owner of the
 * attribute, which has to be set. Attributes of several objects can first be merged by title, and
 * the resulting list is then converted one by one. The merged map holds only views and pointers,
 * so the attributes and the objects that give their titles must outlive it.
 */
#include "object/attribute_records.h"

#include "object/attribute_objects.h"
#include "object/host_memory.h"
#include "part/part.h"

namespace voran {
namespace {

constexpr int last_quantity = 87;  // units of others have no numbers that a host knows

char* text_or_null(std::string_view text) { return text.empty() ? nullptr : host_copy(text); }

std::string_view category_of(const ug_attr& attribute) {
    // A description takes precedence over the attribute's own category. If it can't be found, or
    // is a reference definition, the category is empty.
    if (!attribute.description) return attribute.category;
    auto* description = attribute.owner->target<ug_attribute_description>(attribute.description);
    return description ? description->texts.category : std::string_view();
}

// The attribute's own text comes first, even when it is empty. Null means that there is neither a
// text nor a text object.
const std::string* text_of(const ug_attr& attribute) {
    if (attribute.text) return &*attribute.text;
    auto* text = attribute.owner->link<ug_parametric_text>(attribute.text_object);
    return text ? &text->content.text : nullptr;
}

void set_real(UG_OBJECT_ATTRIBUTE& record, const ug_attr& attribute) {
    // These two stand when there is no unit or it can't be found: the number as stored, with
    // measure -1.
    record.value.real = attribute.real;
    record.measure = -1;
    if (!attribute.unit) return;
    ug_part& part = *attribute.owner->part;
    // The units are loaded first, so that the lookup in the next line can find them.
    part.load_family(family::units);
    auto* unit = attribute.owner->target<ug_unit>(attribute.unit);
    if (!unit) return;
    record.value.real = unit->size(part.file().header().is_in_inches()).shown(attribute.real);
    record.measure = unit->quantity;
    if (unit->quantity >= 0 && unit->quantity <= last_quantity) record.unit_code = unit->number;
    if (unit->number == custom_unit) record.custom_unit = text_or_null(unit->name);
    record.unit = text_or_null(unit->shown_name());
    record.unit_description = text_or_null(unit->description);
}

}  // namespace

std::string_view title_of(const ug_attr& attribute) {
    if (!attribute.description) return attribute.title;
    // The reference may lead to either of two classes, and a cast to the wrong one gives null, so
    // both are tried.
    if (auto* definition = attribute.owner->target<ug_reference_definition>(attribute.description)) return definition->text;
    auto* description = attribute.owner->target<ug_attribute_description>(attribute.description);
    return description ? description->texts.title : std::string_view();
}

// On a repeated title the map replaces the pointer but keeps its first key. That key still views
// the text of the earlier attribute, which therefore has to stay alive too.
void attributes_by_title::replace(std::span<const ug_attr> attributes) {
    for (const ug_attr& a : attributes)
        if (std::string_view title = title_of(a); !title.empty()) by_title_[title] = &a;
}

void attributes_by_title::add(std::span<const ug_attr> attributes) {
    // emplace leaves an existing entry as it is, so the first of two equal titles wins here.
    for (const ug_attr& a : attributes)
        if (std::string_view title = title_of(a); !title.empty()) by_title_.emplace(title, &a);
}

attribute_list attributes_by_title::list() const {
    attribute_list list;
    for (auto [title, attribute] : by_title_) list.push_back(attribute);
    return list;
}

UG_OBJECT_ATTRIBUTE host_attribute(const ug_attr& attribute) {
    UG_OBJECT_ATTRIBUTE record{};
    record.kind = attribute.kind;
    record.title = text_or_null(title_of(attribute));
    record.category = text_or_null(category_of(attribute));
    // Stays -2 for all kinds but reals, where set_real puts -1 or the quantity of the unit.
    record.measure = -2;
    switch (attribute.kind) {
    case UG_ATTRIBUTE_INTEGER: record.value.integer = attribute.integers[0]; break;
    case UG_ATTRIBUTE_REAL: set_real(record, attribute); break;
    case UG_ATTRIBUTE_TICKS:
        record.value.ticks.day = static_cast<std::uint32_t>(attribute.integers[0]);
        record.value.ticks.time = static_cast<std::uint32_t>(attribute.integers[1]);
        break;
    case UG_ATTRIBUTE_STRING:
    case UG_ATTRIBUTE_REFERENCE:
        if (const std::string* text = text_of(attribute)) record.value.text = host_copy(*text);
        break;
    case UG_ATTRIBUTE_BOOLEAN: record.value.boolean = attribute.integers[0] != 0; break;
    case UG_ATTRIBUTE_DATE: record.value.date = attribute.date; break;
    case UG_ATTRIBUTE_NULL: break;
    }
    return record;
}

UG_OBJECT_ATTRIBUTE* host_attributes(const attribute_list& attributes) {
    std::vector<UG_OBJECT_ATTRIBUTE> records;
    records.reserve(attributes.size());
    for (const ug_attr* attribute : attributes) records.push_back(host_attribute(*attribute));
    // Only the array is copied here; the texts were already copied for the host by host_attribute,
    // and the records just carry the pointers.
    return host_copy(std::span(records));
}

}  // namespace voran
