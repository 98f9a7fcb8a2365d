#include "annotation/readable_text.h"

#include "annotation/components.h"
#include "annotation/drawn_object.h"
#include "object/attribute_records.h"
#include "object/object_store.h"
#include "part/expression.h"
#include "part/part.h"

#include <algorithm>
#include <charconv>

namespace voran {
namespace {

struct sign {
    std::string_view code, text;
};
constexpr sign signs[] = {
    {"O", "⌀"},
    {"o", "⌀"},
    {"$s", "°"},
    {"$t", "±"},
    {"(", "("},
    {")", ")"},
    {"#B", "⌴"},
    {"#D", "↧"},
    // in the frames of tolerances
    {"+", "|"},
    {"&70", ""},
    {"&90", ""},
    {"M", "Ⓜ"},
    {"E", "Ⓛ"},
    // the characteristics: straightness, flatness, circularity, cylindricity, profile of a line and of a surface, angularity,
    // perpendicularity, parallelism, position, concentricity, symmetry, circular and total runout
    {"&1", "⏤"},
    {"&2", "⏥"},
    {"&3", "○"},
    {"&4", "⌭"},
    {"&5", "⌒"},
    {"&6", "⌓"},
    {"&7", "∠"},
    {"&8", "⟂"},
    {"&9", "∥"},
    {"&10", "⌖"},
    {"&11", "◎"},
    {"&12", "⌯"},
    {"&13", "↗"},
    {"&14", "⌰"},
};

// Size, font, slant and distance: a letter and a number, or the letter alone to end it.
bool is_setting(std::string_view code) {
    return code.find_first_of("CFID") == 0 && code.find_first_not_of("0123456789.-", 1) == code.npos;
}

template <class T> std::optional<T> number_in(std::string_view text) {
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end != text.data() ? std::optional(number) : std::nullopt;
}

std::optional<std::string> attribute_of(const ug_entity& owner, std::int32_t tag, std::string_view title) {
    const auto* object = owner.store ? dynamic_cast<const ug_entity_details*>(owner.store->get_object_by_tag(tag)) : nullptr;
    if (!object) return {};
    for (const ug_attr& attribute : object->attributes)
        if (title_of(attribute) == title && attribute.text) return attribute.text;
    return {};
}

std::optional<std::string> expression_of(const ug_entity& owner, std::string_view name) {
    constexpr int expressions = 500;
    for (ug_entity* object : owner.part->objects_of_type(expressions)) {
        auto* found = dynamic_cast<ug_expression*>(object);
        if (!found || found->definition.name != name) continue;
        owner.part->load_family(family::units);
        UG_EXPRESSION value = found->to_host();
        if (value.kind == UG_EXPRESSION_STRING) return found->string;
        char digits[32];
        if (value.kind == UG_EXPRESSION_INTEGER)
            return std::string(digits, std::to_chars(digits, std::end(digits), found->integer).ptr);
        if (value.kind == UG_EXPRESSION_NUMBER)
            return std::string(digits,
                               std::to_chars(digits, std::end(digits), value.value.number, std::chars_format::general, 6).ptr);
    }
    return {};
}

// "W&ID48*1@VWLETTER": reference 1 of this text. "W!2817@VWLETTER", up to NX 7.5: an attribute of the object with that tag.
// "XA@p8": an expression.
std::optional<std::string> value_of(std::string_view code, const std::vector<parametric_text::reference>& references,
                                    const ug_entity& owner) {
    std::size_t at = code.find('@');
    if (at == code.npos) return {};
    std::string_view source = code.substr(1, at - 1), name = code.substr(at + 1);
    if (code[0] == 'X') return expression_of(owner, name);
    if (code[0] != 'W') return {};
    if (source.starts_with('!')) {
        auto tag = number_in<std::int32_t>(source.substr(1));
        return tag ? attribute_of(owner, *tag, name) : std::nullopt;
    }
    auto number = number_in<std::size_t>(source.substr(std::min(source.find('*'), source.size() - 1) + 1));
    if (source.find('*') == source.npos || !number || *number >= references.size()) return {};
    return references[*number].kind.ends_with("AttributeRef") ? std::optional(references[*number].shown) : std::nullopt;
}

std::optional<std::string> text_for(std::string_view code, const std::vector<parametric_text::reference>& references,
                                    const ug_entity& owner) {
    auto known = std::ranges::find(signs, code, &sign::code);
    if (known != std::end(signs)) return std::string(known->text);
    if (is_setting(code)) return "";
    if (code.starts_with("#A") || code.starts_with("#a")) return std::string(code.substr(2)) + "X";  // in so many places
    std::size_t upper_end = code.find('!');
    if (code.starts_with('T') && upper_end != code.npos)  // a tolerance in two lines, upper and lower
        return std::string(code.substr(1, upper_end - 1)) + "/" + std::string(code.substr(upper_end + 1));
    return value_of(code, references, owner);
}

}  // namespace

std::string readable_text(std::string_view stored, const std::vector<parametric_text::reference>& references,
                          const ug_entity& owner) {
    std::string text;
    while (!stored.empty()) {
        std::size_t start = stored.find('<'), end = stored.find('>', std::min(start, stored.size()));
        text += stored.substr(0, start);
        if (end == stored.npos) {
            if (start != stored.npos) text += stored.substr(start);
            break;
        }
        std::string_view code = stored.substr(start + 1, end - start - 1);
        text += text_for(code, references, owner).value_or("<" + std::string(code) + ">");
        stored.remove_prefix(end + 1);
    }
    return text;
}

std::string readable_text(const ug_drawn_object& object) {
    std::string all;
    for (const drawn_text& text : object.texts) {
        for (const text_line& line : lines_of(object, text)) {
            if (!all.empty()) all += '\n';
            static const std::vector<parametric_text::reference> none;
            all += readable_text(line.text, line.references ? line.references->content.references : none, object);
        }
    }
    return all;
}

}  // namespace voran
