/*
 * Collects name, display data and attributes while an object is read, and answers the host's
 * queries from them. The take_ methods fill the fields; texts of reference attributes arrive apart
 * from the attributes and are matched to them by order. Queries that build arrays or lists run
 * inside guarded, so the helpers below them may throw error codes. Outputs get their empty values
 * before that, and a failure leaves them so.
 */
#include "object/entity_details.h"

#include "object/guard.h"
#include "part/host_list.h"

#include <algorithm>

namespace voran {
namespace {

// Links to the texts of reference attributes
constexpr std::uint32_t reference_texts = 0x18016EE1;

// The low byte of the display word tells whether the object is shown; some of its values say nothing to a host.
std::uint8_t visibility_of(int display_word) {
    // The sign matters, as the remainder keeps it: 0x11 is 17, leaves 1 and gives 0, but 0xF1 is
    // -15, leaves -15 and is returned as 241.
    auto stored = static_cast<std::int8_t>(display_word);
    int low = stored % 16;
    return stored == 2 || low == 0 || low == 1 ? 0 : static_cast<std::uint8_t>(stored);
}

}  // namespace

void ug_entity_details::take_status(int new_subtype, int new_status) {
    subtype = new_subtype;
    status = static_cast<std::uint16_t>(new_status);
}

void ug_entity_details::take_display(int new_colour, int new_layer, int display_word) {
    colour = static_cast<std::uint16_t>(new_colour);
    layer = static_cast<std::uint16_t>(new_layer);
    // The low byte is kept unfiltered for GetDisplayWordFlag, while font gets the filtered value.
    // A display word of 0x0312 gives font 18 and width 3.
    display_flags = static_cast<std::uint8_t>(display_word);
    font = visibility_of(display_word);
    width = static_cast<std::uint8_t>(display_word >> 8);
}

void ug_entity_details::take_references(record&, std::uint32_t code, const std::vector<ref>& links) {
    if (code != reference_texts) return;
    // Links go to reference attributes in order, and other kinds are passed over. For a text and
    // two references, links A and B go to the second and third attribute, and with_text_ ends at
    // 3. It is kept between calls, so a later batch goes on from there. The attributes have to be
    // taken before their links.
    for (auto to = links.begin(); to != links.end() && with_text_ < attributes.size(); with_text_++)
        if (ug_attr& a = attributes[with_text_]; a.kind == UG_ATTRIBUTE_REFERENCE) a.text_object = *to++;
}

void ug_entity_details::take_attribute(record&, ug_attr&& attribute) {
    // References in the attribute are looked up through its owner, so this must be set before
    // anyone asks for its title, text or unit.
    attribute.owner = this;
    attributes.push_back(std::move(attribute));
}

void ug_entity_details::take_record(record& in, std::string_view kind) {
    // These become no attributes, but GetAllAttributes adds them to its result.
    if (kind == "NAMREC" || kind == "ATTDIS" || kind == "MASSPR") other_records++;
    if (kind == "NAMREC") {
        in.linked<"NAMREC">(name);
    } else if (kind == "ATTDIS") {
        in.linked<"ATTDIS">(name_position.emplace());
    } else if (kind == "ATTRR") {
        // The record gives only the description, which leads to the title. The text object is
        // filled in by take_references.
        ug_attr reference;
        reference.kind = UG_ATTRIBUTE_REFERENCE;
        in.linked<"ATTRR">(reference.description);
        take_attribute(in, std::move(reference));
    }
}

// The pointers lead into the attributes vector and are valid only until another attribute is
// added.
attribute_list ug_entity_details::stored_attributes() const {
    attribute_list list;
    for (const ug_attr& attribute : attributes) list.push_back(&attribute);
    return list;
}

attribute_list ug_entity_details::stored_attributes(bool inherited) const {
    attribute_list list = stored_attributes();
    std::erase_if(list, [&](const ug_attr* attribute) { return attribute->is_inherited != inherited; });
    return list;
}

attribute_list ug_entity_details::attributes_from(int source) const {
    // The throw becomes the return value of GetAttributes. Of the other sources, that of the part
    // selects inherited attributes and the rest select the object's own.
    if (source == UG_ATTRIBUTES_OF_INSTANCE || source == UG_ATTRIBUTES_OF_REFERENCE_SET) throw VORAN_NO_ATTRIBUTES;
    return stored_attributes(source == UG_ATTRIBUTES_OF_PART);
}

// An object with a colour beyond the palette is shown in colour 2.
UG_COLOR* ug_entity_details::GetColorEntry() {
    // Colour 0 is replaced as well, so 0 and 230 both give colour 2, while 229 is kept.
    constexpr std::uint16_t last = 229, substitute = 2;
    return when_active(part->colour(colour >= 1 && colour <= last ? colour : substitute));
}

void ug_entity_details::GetNamePosition(double position[3]) {
    if (!position || check_document_active() != VORAN_OK) return;
    // An object without a name, or with a name but no stored position, gives the origin. With an
    // inactive document the array is left untouched.
    std::ranges::copy(GetName() ? name_position.value_or(vec3{}) : vec3{}, position);
}

VORAN_ERROR ug_entity_details::GetAttributes(std::int32_t source, std::int32_t& count, UG_OBJECT_ATTRIBUTE*& array) {
    count = 0;
    array = nullptr;
    return guarded([&] {
        throw_error(check_document_active());
        attribute_list list = attributes_from(source);
        array = host_attributes(list);
        // Set after the array, so that a throw from host_attributes leaves count at 0 with a null
        // array.
        count = static_cast<std::int32_t>(list.size());
    });
}

std::uint32_t ug_entity_details::GetAllAttributes(std::uint32_t& count, UG_OBJECT_ATTRIBUTE*& array) {
    count = 0;
    array = nullptr;
    VORAN_ERROR error = guarded([&] {
        throw_error(check_document_active());
        attribute_list list = stored_attributes();
        array = host_attributes(list);
        count = static_cast<std::uint32_t>(list.size());
    });
    // The result can exceed count: three attributes and one name record give count 3 and the
    // result 4. The array holds only count entries.
    return error == VORAN_OK ? count + other_records : 0;
}

// Throws when the document is not active, so it has to be called inside guarded. The part's lock
// is held from the search until the list is kept.
UG_ITERATOR* ug_entity_details::list_related(relation why) {
    throw_error(check_document_active());
    std::scoped_lock hold(part->lock);
    std::vector<ug_entity*> found = part->related(why, *this);
    if (why == relation::annotation) std::ranges::copy(linked_annotations(), std::back_inserter(found));
    return keep_list(*part, found);
}

VORAN_ERROR ug_entity_details::GetAnnotations(UG_ITERATOR*& list) {
    // Callers get an empty list, not null, when the search fails.
    list = &no_objects;
    return guarded([&] { list = list_related(relation::annotation); });
}

UG_ITERATOR* ug_entity_details::GetGroups() {
    UG_ITERATOR* list = &no_objects;
    guarded([&] { list = list_related(relation::group); });
    return list;
}

VORAN_ERROR ug_entity_details::GetViews(UG_ITERATOR*& list) {
    list = nullptr;
    return guarded([&] {
        UG_ITERATOR* found = list_related(relation::view);
        // Having no views is an error here and the list stays null, whereas annotations and groups
        // give an empty list.
        if (found->GetCount() == 0) throw VORAN_ENTITY_NOT_APPLICABLE;
        list = found;
    });
}

VORAN_ERROR ug_entity_details::GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) {
    mode = 0;
    flag = 1;
    return VORAN_ENTITY_NOT_APPLICABLE;
}

std::uint8_t ug_entity_details::GetDisplayWordFlag() {
    // Before version 29 the answer is 0 whatever the display word holds; from then on it is the
    // lowest bit.
    return when_active(static_cast<std::uint8_t>(part->version() >= 29 ? display_flags & 1 : 0));
}

}  // namespace voran
