#include "annotation/readable_text.h"

#include "annotation/annotation.h"
#include "annotation/components.h"
#include "object/attribute_records.h"
#include "object/object_store.h"
#include "part/expression.h"
#include "part/part.h"
#include "part/part_properties.h"
#include "part/settings.h"

#include <algorithm>
#include <charconv>
#include <unordered_map>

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

// Signs of holes are "#" and a letter of either case, and what follows: a number of places, or sizes.
std::optional<std::string> hole_sign(std::string_view code) {
    if (code.size() < 2 || code[0] != '#') return {};
    switch (code[1]) {
    case 'A':
    case 'a': return std::string(code.substr(2)) + "X";
    case 'B':
    case 'b': return "⌴";
    case 'D':
    case 'd': return "↧";
    default: return {};
    }
}

// Size, font, slant, distance and raised letters: a letter and a number, or the letter alone.
bool is_setting(std::string_view code) {
    return code.find_first_of("CFIDH") == 0 && code.find_first_not_of("0123456789.-", 1) == code.npos;
}

template <class T> std::optional<T> number_in(std::string_view text) {
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end != text.data() ? std::optional(number) : std::nullopt;
}

// Thousands of notes may ask an object with thousands of attributes. Null for one that is no text.
std::optional<std::string> attribute_of(const ug_entity_details* object, std::string_view title,
                                        std::optional<std::string> missing = {}) {
    using attribute_texts = std::unordered_map<std::string_view, const std::string*>;
    if (!object || !object->is_read) return missing;
    const auto& texts = object->part->known_about<attribute_texts>(*object, [&] {
        attribute_texts all;
        for (const ug_attr& attribute : object->attributes)
            if (const std::string*& text = all[title_of(attribute)]; !text && attribute.text) text = &*attribute.text;
        return all;
    });
    auto found = texts.find(title);
    if (found == texts.end()) return missing;
    return found->second ? std::optional(*found->second) : std::nullopt;
}

// "W@REV": of the part itself. Where the title has a question mark in front, nothing stands for a missing one.
std::optional<std::string> attribute_of_part(const ug_part& part, std::string_view title) {
    const ug_part_attribute* own = part.properties() ? part.properties()->attribute_record : nullptr;
    return title.starts_with('?') ? attribute_of(own, title.substr(1), "") : attribute_of(own, title);
}

std::optional<std::string> expression_of(const ug_entity& owner, std::string_view name) {
    const ug_expression* found = find_expression(*owner.part, name);
    if (!found) return {};
    if (found->kind == UG_EXPRESSION_STRING) return found->string;
    char digits[32];
    if (found->kind == UG_EXPRESSION_INTEGER)
        return std::string(digits, std::to_chars(digits, std::end(digits), found->integer).ptr);
    owner.part->load_family(family::units);
    return std::string(digits, std::to_chars(digits, std::end(digits), found->shown_number(), std::chars_format::general, 6).ptr);
}

// Replaces the codes of a text, from its begin to its end.
class text_reader {
public:
    text_reader(const parametric_text& text, const ug_entity& owner) : text_(text), owner_(owner) {}

    std::optional<std::string> replace(std::string_view code) {
        auto known = std::ranges::find(signs, code, &sign::code);
        if (known != std::end(signs)) return std::string(known->text);
        if (is_setting(code)) return "";
        if (auto found = hole_sign(code)) return found;
        std::size_t upper_end = code.find('!');
        if (code.starts_with('T') && upper_end != code.npos)  // a tolerance in two lines, upper and lower
            return std::string(code.substr(1, upper_end - 1)) + "/" + std::string(code.substr(upper_end + 1));
        std::size_t at = code.find('@');
        if (at == code.npos) return {};
        std::string_view source = code.substr(1, at - 1), name = code.substr(at + 1);
        if (code.starts_with('X')) return expression_of(owner_, name);  // "XA@p8"
        if (code.starts_with("W@")) return attribute_of_part(*owner_.part, name);
        if (code.starts_with("W!")) return attribute(source.substr(1), name);
        return code.starts_with('W') ? reference(source) : std::nullopt;
    }

private:
    // "W&ID48*1@VWLETTER": reference 1 of this text
    std::optional<std::string> reference(std::string_view source) const {
        std::size_t star = source.find('*');
        auto number = star == source.npos ? std::nullopt : number_in<std::size_t>(source.substr(star + 1));
        if (!number || *number >= text_.references.size()) return {};
        const parametric_text::reference& found = text_.references[*number];
        return found.kind.ends_with("AttributeRef") ? std::optional(found.shown) : std::nullopt;
    }

    // "W!2817@VWLETTER", up to NX 7.5. The text links the objects; the tag is one that they had before.
    std::optional<std::string> attribute(std::string_view tag, std::string_view title) {
        if (next_owner_ < text_.owners.size())
            return attribute_of(owner_.link<ug_entity_details>(text_.owners[next_owner_++]), title);
        auto number = owner_.store ? number_in<std::int32_t>(tag) : std::nullopt;
        return number ? attribute_of(dynamic_cast<ug_entity_details*>(owner_.store->get_object_by_tag(*number)), title)
                      : std::nullopt;
    }

    const parametric_text& text_;
    const ug_entity& owner_;
    std::size_t next_owner_ = 0;
};

}  // namespace

// A text may show an endless value thousands of times, and thousands of notes may show such a text.
constexpr std::size_t share_of_text = 16;

std::string readable_text(std::string_view stored, const parametric_text& text, const ug_entity& owner) {
    text_reader reader(text, owner);
    std::string all;
    while (!stored.empty()) {
        std::size_t start = stored.find('<'), end = stored.find('>', std::min(start, stored.size()));
        all += stored.substr(0, start);
        if (end == stored.npos) {
            if (start != stored.npos) all += stored.substr(start);
            break;
        }
        std::string_view code = stored.substr(start + 1, end - start - 1);
        all += reader.replace(code).value_or("<" + std::string(code) + ">");
        owner.check_size(share_of_text * all.size());
        stored.remove_prefix(end + 1);
    }
    return all;
}

std::string ug_drawn_object::readable() const {
    std::string all;
    std::size_t line_count = 0;
    for (const drawn_text& text : texts) {
        for (const text_line& line : lines_of(*this, text)) {
            if (!all.empty()) all += '\n';
            static const parametric_text plain;
            all += readable_text(line.text, line.references ? line.references->content : plain, *this);
            check_size(share_of_text * (all.size() + sizeof(text_line) * ++line_count));
        }
    }
    return all;
}

// What a note says alone: it may be a symbol, and name this one.
std::string ug_user_symbol::readable() const {
    std::string all;
    UG_ITERATOR* notes = placement().notes;
    for (std::int32_t i = 0; notes && i < notes->GetCount(); i++) {
        std::string text = dynamic_cast<const ug_drawn_object*>(notes->GetItem(i))->ug_drawn_object::readable();
        if (!all.empty() && !text.empty()) all += '\n';
        all += text;
        check_size(share_of_text * all.size());
    }
    return all;
}

}  // namespace voran
