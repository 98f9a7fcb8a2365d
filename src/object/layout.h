#pragma once

#include "object/layout_blocks.h"
#include "reader/release.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

// The layout of a record is a text, one letter a field:
//
//   b            unsigned byte                     h i q   signed integer of 16, 32, 64 bits
//   f d          float, double                     x       number of a class or a tag
//   r            reference to another object       s       object string
//   n t          plain text behind a length of 32 or 16 bits
//   H S D O      common header, status, display block, optional values: they fill the object itself
//   e            a linked record, which the object takes
//
//   3d           three of them                     ( )     items that belong together
//   [ ]          a list behind a flag              { }     a list without a flag
//   29+: -25: 26-28: 18:   the versions that have the next item
//   @21+: @-19: @20:       the same by the release that saved the part, where test builds wrote the number of another version
//   @7.5.4.4: @!7.5.4.4:   only that build, and all but that one; several stand with a blank between them
//   'name'       the value is wanted: the next variable behind the text takes it. What has no name is read to get past it
//   $block       a text that many layouts share, of the family or in layout_blocks.h; the names in it count only when the block has
//                one itself
//   <A B: .. | C: ..>      a class number, and what follows for that class; <head; A: ..> what follows for all; _ is any class
//   *<..>        a chain of class numbers, then their contents, last class first
//
// The compiler turns the text into steps, and refuses a text with a fault or with a name whose variable has another type.
namespace voran {

// Another object of the section, by its running number; -1 for none.
struct ref {
    std::int32_t index = -1;
    explicit operator bool() const { return index != -1; }
    friend bool operator==(ref, ref) = default;
};

// As the first field of a struct: the class that was chosen, without its namespace; empty for none.
struct class_name : std::string_view {
    using std::string_view::string_view;
    class_name(std::string_view name) : std::string_view(name) {}
};

using vec3 = std::array<double, 3>;

struct layout_view;

// Groups, lists and choices are followed by the steps inside of them.
struct layout_step {
    char kind = 0;           // a letter, one of ( [ { < * $, @ for an item of some releases, or : for a branch of a choice
    std::uint8_t first = 0;  // versions
    std::uint8_t last = 255;
    std::int8_t variable = -1;
    std::uint16_t repeat = 1;  // 0 for a class name that shares the fields of the next one
    std::uint16_t size = 1;    // with the steps inside
    std::uint8_t first_release = 0;
    std::uint8_t last_release = 255;
    std::uint16_t text_length = 0;
    const char* text = nullptr;  // the class name of a branch, what a block says, or the builds that have an item
    const layout_view* block = nullptr;

    constexpr const layout_step* inside() const { return this + 1; }
    // Is it the only step up to `end`, without a name or a condition? Then what holds it is the same as the step itself.
    constexpr bool stands_alone(const layout_step* end) const {
        return next() == end && variable < 0 && repeat == 1 && first == 0 && last == 255;
    }
    constexpr bool holds_blocks() const { return size > 1 && inside()->kind == '$' && inside()->stands_alone(next()); }
    constexpr const layout_step* next() const { return this + size; }
    constexpr std::string_view word() const { return {text, text_length}; }
    bool fits(const saving_release& saved_by) const {
        if (saved_by.number < first_release || saved_by.number > last_release) return false;
        return text_length == 0 || (word()[0] == '!' ? !saved_by.is_one_of(word().substr(1)) : saved_by.is_one_of(word()));
    }
};

template <std::size_t length> struct fixed_text {
    char letters[length];
    consteval fixed_text(const char (&text)[length]) { std::copy_n(text, length, letters); }
    constexpr std::string_view view() const { return {letters, length - 1}; }
};

template <std::size_t capacity> struct layout_steps {
    std::array<layout_step, capacity> steps{};
    std::size_t size = 0;
    std::size_t variables = 0;
    constexpr const layout_step* begin() const { return steps.data(); }
    constexpr const layout_step* end() const { return steps.data() + size; }
};

struct layout_view {
    const layout_step* from;
    const layout_step* to;
    template <std::size_t capacity>
    constexpr layout_view(const layout_steps<capacity>& layout) : from(layout.begin()), to(layout.end()) {}
};

// The steps of a list of blocks. They are made once, in the source file that says   template struct voran::block_steps<my_blocks>;
// and the header with the list ends with   extern template struct voran::block_steps<my_blocks>;
template <const auto& blocks> struct block_steps { static const std::array<layout_view, std::size(blocks)> all; };
extern template struct block_steps<common_blocks>;

// The blocks that a text may name.
struct block_list {
    std::span<const layout_block> blocks;
    const layout_view* steps;
};
template <const auto& blocks> constexpr block_list list_of{blocks, block_steps<blocks>::all.data()};

// Reads a layout text into steps, at compile time: a fault ends the compilation at the `throw` that names it.
template <std::size_t capacity> class layout_parser {
public:
    static constexpr layout_steps<capacity> parse(std::string_view text, block_list family) {
        return layout_parser(text, family).steps();
    }

    constexpr layout_parser(std::string_view text, block_list family) : text_(text), family_(family) {}

    constexpr layout_steps<capacity> steps() {
        items("");
        if (at_ != text_.size()) throw "a bracket closes that was not opened";
        names known;
        number_variables(0, out_.size, &known);
        out_.variables = known.size;
        return out_;
    }
    // The name of a step, once all are made.
    constexpr std::string_view name_of(std::size_t step) const { return names_[step]; }

private:
    // Names in the order of their first appearance; a composite value with a name has names of its own.
    struct names {
        std::array<std::string_view, 64> list{};
        std::size_t size = 0;
        constexpr std::int8_t number(std::string_view name) {
            for (std::size_t i = 0; i < size; i++)
                if (list[i] == name) return static_cast<std::int8_t>(i);
            list[size] = name;
            return static_cast<std::int8_t>(size++);
        }
    };

    constexpr char peek() const { return at_ < text_.size() ? text_[at_] : '\0'; }
    constexpr void skip_blanks() {
        while (peek() == ' ' || peek() == '\n') at_++;
    }
    constexpr static bool is_digit(char c) { return c >= '0' && c <= '9'; }
    constexpr static bool is_word(char c) { return is_digit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }
    constexpr int number() {
        int value = 0;
        while (is_digit(peek())) value = value * 10 + (text_[at_++] - '0');
        return value;
    }

    constexpr void items(std::string_view closing) {
        for (skip_blanks(); peek() != '\0' && closing.find(peek()) == closing.npos; skip_blanks()) item();
        if (peek() == '\0' && !closing.empty()) throw "a bracket is not closed";
    }

    constexpr void item() {
        std::size_t self = out_.size++;
        gate(out_.steps[self].first, out_.steps[self].last);
        if (peek() == '@') {
            release_gate(out_.steps[self]);
            item();
        } else {
            if (is_digit(peek())) out_.steps[self].repeat = static_cast<std::uint16_t>(number());
            atom(self);
        }
        if (peek() == '\'') {
            std::size_t start = ++at_;
            while (peek() != '\'')
                if (at_++ == text_.size()) throw "a name has no second quote";
            names_[self] = text_.substr(start, at_++ - start);
        }
        out_.steps[self].size = static_cast<std::uint16_t>(out_.size - self);
    }

    constexpr void release_gate(layout_step& step) {
        step.kind = '@';
        std::size_t start = ++at_;
        if (gate(step.first_release, step.last_release)) return;
        while (peek() != ':')
            if (at_++ == text_.size()) throw "a list of builds has no colon";
        step.text = text_.data() + start;
        step.text_length = static_cast<std::uint16_t>(at_++ - start);
    }

    // 29+: from 29 on, -25: up to 25, 26-28: both, 18: only 18. A number without a colon is a repetition.
    constexpr bool gate(std::uint8_t& first_version, std::uint8_t& last_version) {
        std::size_t start = at_;
        bool has_first = is_digit(peek());
        int first = number(), last = first;
        if (peek() == '+') at_++, last = 255;
        else if (peek() == '-') at_++, last = number();
        if (peek() != ':') {
            at_ = start;
            return false;
        }
        at_++;
        skip_blanks();
        first_version = static_cast<std::uint8_t>(has_first ? first : 0);
        last_version = static_cast<std::uint8_t>(last);
        return true;
    }

    constexpr void atom(std::size_t self) {
        char c = peek();
        at_++;
        out_.steps[self].kind = c;
        if (c == '(') close(")");
        else if (c == '[') close("]");
        else if (c == '{') close("}");
        else if (c == '<') choice();
        else if (c == '*' && peek() == '<') at_++, choice();
        else if (c == '$') block(out_.steps[self]);
        else if (std::string_view("bhiqfdxrsntHSDOe").find(c) == std::string_view::npos || c == '\0') throw "no such letter";
    }

    constexpr void close(std::string_view bracket) {
        items(bracket);
        at_++;
    }

    constexpr void block(layout_step& step) {
        std::size_t start = at_;
        while (is_word(peek())) at_++;
        std::string_view name = text_.substr(start, at_ - start);
        if (!find_block(step, name, family_) && !find_block(step, name, list_of<common_blocks>)) throw "no such block";
    }
    constexpr static bool find_block(layout_step& step, std::string_view name, block_list list) {
        for (std::size_t i = 0; i < list.blocks.size(); i++) {
            if (list.blocks[i].name != name) continue;
            step.block = list.steps + i;
            step.text = list.blocks[i].text.data();
            step.text_length = static_cast<std::uint16_t>(list.blocks[i].text.size());
            return true;
        }
        return false;
    }

    // Is a list of class names next, up to a single colon?
    constexpr bool at_classes() const {
        std::size_t i = at_;
        auto here = [&](std::size_t n) { return i + n < text_.size() ? text_[i + n] : '\0'; };
        while (here(0) == ' ' || here(0) == '\n') i++;
        if (!is_word(here(0)) || is_digit(here(0))) return false;
        while (is_word(here(0)) || here(0) == ' ' || here(0) == '\n' || (here(0) == ':' && here(1) == ':'))
            i += here(0) == ':' ? 2 : 1;
        return here(0) == ':' && !is_gate(i);
    }
    // The colon at i ends the gate of a version when a number stands in front, as in "x 18:".
    constexpr bool is_gate(std::size_t i) const {
        std::size_t start = i;
        while (start > 0 && is_digit(text_[start - 1])) start--;
        return start < i && start > 0 && !is_word(text_[start - 1]);
    }

    constexpr void choice() {
        if (!at_classes()) {
            std::size_t head = out_.size++;
            out_.steps[head].kind = '(';
            items(";");
            at_++;
            out_.steps[head].size = static_cast<std::uint16_t>(out_.size - head);
        }
        do {
            skip_blanks();
            if (!at_classes()) throw "a class name is missing";
            std::size_t self = class_names();
            items("|>");
            out_.steps[self].size = static_cast<std::uint16_t>(out_.size - self);
        } while (text_[at_++] == '|');
    }

    // A step for each name up to the single colon. Gives the last one, which takes the fields.
    constexpr std::size_t class_names() {
        for (;;) {
            std::size_t start = at_, self = out_.size++;
            while (is_word(peek()) || (peek() == ':' && text_[at_ + 1] == ':')) at_ += peek() == ':' ? 2 : 1;
            layout_step& name = out_.steps[self];
            name.kind = ':';
            name.text = text_.data() + start;
            name.text_length = static_cast<std::uint16_t>(at_ - start);
            skip_blanks();
            if (peek() == ':') return at_++, self;
            name.repeat = 0;
        }
    }

    constexpr void number_variables(std::size_t from, std::size_t to, names* known) {
        for (std::size_t i = from; i != to; i += out_.steps[i].size) {
            layout_step& step = out_.steps[i];
            bool is_list = step.kind == '[' || step.kind == '{' || step.kind == '*';
            if (known && !names_[i].empty()) {
                step.variable = known->number(names_[i]);
                names inside;
                if (step.size > 1) number_variables(i + 1, i + step.size, &inside);
            } else {
                number_variables(i + 1, i + step.size, is_list ? nullptr : known);
            }
        }
    }
    std::string_view text_;
    block_list family_;
    std::size_t at_ = 0;
    layout_steps<capacity> out_;
    std::array<std::string_view, capacity> names_{};
};

// Parses a text into just as many steps as it needs.
template <const auto& blocks = common_blocks, class Text> consteval auto parse_layout(Text text) {
    constexpr std::size_t capacity = text().size() + 1;
    constexpr auto parsed = layout_parser<capacity>::parse(text(), list_of<blocks>);
    layout_steps<parsed.size + 1> exact;
    std::copy(parsed.begin(), parsed.end(), exact.steps.begin());
    exact.size = parsed.size;
    exact.variables = parsed.variables;
    return exact;
}

template <fixed_text text, const auto& blocks = common_blocks>
inline constexpr auto layout = parse_layout<blocks>([] { return text.view(); });

// --- what a value may be read into

template <class T> inline constexpr bool is_array = false;
template <class T, std::size_t n> inline constexpr bool is_array<std::array<T, n>> = true;
template <class T> inline constexpr bool is_vector = false;
template <class T> inline constexpr bool is_vector<std::vector<T>> = true;
template <class T> inline constexpr bool is_optional = false;
template <class T> inline constexpr bool is_optional<std::optional<T>> = true;
template <class T>
inline constexpr bool is_plain = std::is_arithmetic_v<T> || std::is_same_v<T, ref> || std::is_same_v<T, std::string>;
// The items of a list are single values, or structs whose fields take the names inside of the list.
template <class T> inline constexpr bool is_item_variable = is_plain<T> || is_array<T> || is_vector<T>;

// The fields of a plain struct, in order, as references.
struct any_value {
    template <class T> constexpr operator T() const { throw "is never called"; }
};
template <class T, class... Values> constexpr std::size_t count_fields(Values... values) {
    if constexpr (requires { T{values..., any_value{}}; }) return count_fields<T>(values..., any_value{});
    else return sizeof...(Values);
}
template <class T> constexpr auto fields_of(T& all) {
    constexpr std::size_t count = count_fields<T>();
    static_assert(count >= 1 && count <= 24, "a struct for values of a layout has 1 to 24 fields");
    // clang-format off
    if constexpr (count == 1) { auto& [a] = all; return std::tie(a); }
    else if constexpr (count == 2) { auto& [a, b] = all; return std::tie(a, b); }
    else if constexpr (count == 3) { auto& [a, b, c] = all; return std::tie(a, b, c); }
    else if constexpr (count == 4) { auto& [a, b, c, d] = all; return std::tie(a, b, c, d); }
    else if constexpr (count == 5) { auto& [a, b, c, d, e] = all; return std::tie(a, b, c, d, e); }
    else if constexpr (count == 6) { auto& [a, b, c, d, e, f] = all; return std::tie(a, b, c, d, e, f); }
    else if constexpr (count == 7) { auto& [a, b, c, d, e, f, g] = all; return std::tie(a, b, c, d, e, f, g); }
    else if constexpr (count == 8) { auto& [a, b, c, d, e, f, g, h] = all; return std::tie(a, b, c, d, e, f, g, h); }
    else if constexpr (count == 9) { auto& [a, b, c, d, e, f, g, h, i] = all; return std::tie(a, b, c, d, e, f, g, h, i); }
    else if constexpr (count == 10) { auto& [a, b, c, d, e, f, g, h, i, j] = all; return std::tie(a, b, c, d, e, f, g, h, i, j); }
    else if constexpr (count == 11) { auto& [a, b, c, d, e, f, g, h, i, j, k] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k); }
    else if constexpr (count == 12) { auto& [a, b, c, d, e, f, g, h, i, j, k, l] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l); }
    else if constexpr (count == 13) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m); }
    else if constexpr (count == 14) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n); }
    else if constexpr (count == 15) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o); }
    else if constexpr (count == 16) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p); }
    else if constexpr (count == 17) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q); }
    else if constexpr (count == 18) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r); }
    else if constexpr (count == 19) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s); }
    else if constexpr (count == 20) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t); }
    else if constexpr (count == 21) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u); }
    else if constexpr (count == 22) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v); }
    else if constexpr (count == 23) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w); }
    else { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w, x] = all; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w, x); }
    // clang-format on
}

// Does the variable of type T take the value that a step reads? A fault ends the compilation.
template <class T> constexpr void check_variable(const layout_step* step, block_list family);

template <class T> constexpr void check_fields(const layout_step* from, const layout_step* to, block_list family);

template <class T> constexpr void check_value(const layout_step* step, block_list family) {
    char kind = step->kind;
    if (kind == '$') {
        auto block = layout_parser<3000>::parse(step->word(), family);
        if (block.begin()->stands_alone(block.end())) return check_value<T>(block.begin(), family);
        if constexpr (!is_item_variable<T> && !is_optional<T>) return check_fields<T>(block.begin(), block.end(), family);
        else throw "a block with several values takes a struct";
    }
    if constexpr (std::is_same_v<T, ref>) {
        if (kind != 'r') throw "a ref takes an r";
    } else if constexpr (std::is_same_v<T, std::string>) {
        if (kind != 's' && kind != 'n' && kind != 't') throw "a string takes s, n or t";
    } else if constexpr (std::is_floating_point_v<T>) {
        if (kind != 'f' && kind != 'd') throw "a floating-point variable takes f or d";
    } else if constexpr (std::is_integral_v<T>) {
        std::size_t width = kind == 'b' ? 1 : kind == 'h' ? 2 : kind == 'i' || kind == 'x' ? 4 : kind == 'q' ? 8 : 0;
        if (width == 0) throw "an integer takes b, h, i, q or x";
        if (width > sizeof(T)) throw "the variable is too narrow";
    } else if constexpr (is_vector<T>) {
        using item = typename T::value_type;
        if (kind != '[' && kind != '{' && kind != '*') throw "a vector takes a list";
        if constexpr (is_item_variable<item>) check_variable<item>(step->inside(), family);
        else check_value<item>(step, family);
    } else if constexpr (is_optional<T>) {
        if (kind != '<') throw "an optional takes a choice of classes";
        check_value<typename T::value_type>(step, family);
    } else if (step->holds_blocks()) {
        check_value<T>(step->inside(), family);
    } else {
        check_fields<T>(step->inside(), step->next(), family);
    }
}

template <class T> constexpr void check_variable(const layout_step* step, block_list family) {
    if constexpr (is_array<T>) {
        if (step->repeat != std::tuple_size_v<T>) throw "the array has another size";
        check_value<typename T::value_type>(step, family);
    } else {
        if (step->repeat != 1) throw "a repeated value takes an array";
        check_value<T>(step, family);
    }
}

template <class... T> constexpr void check_variables(const layout_step* from, const layout_step* to, block_list family) {
    constexpr void (*checks[])(const layout_step*, block_list) = {check_variable<T>..., nullptr};
    for (const layout_step* step = from; step != to; step = step->next()) {
        if (step->variable < 0) check_variables<T...>(step->inside(), step->next(), family);
        else if (static_cast<std::size_t>(step->variable) >= sizeof...(T)) throw "a name has no variable";
        else checks[step->variable](step, family);
    }
}

template <class Fields> struct check_each;
template <class First, class... T> struct check_each<std::tuple<First&, T&...>> {
    static constexpr void run(const layout_step* from, const layout_step* to, block_list family) {
        if constexpr (std::is_same_v<First, class_name>) check_variables<T...>(from, to, family);
        else check_variables<First, T...>(from, to, family);
    }
};

template <class T> constexpr void check_fields(const layout_step* from, const layout_step* to, block_list family) {
    check_each<decltype(fields_of(std::declval<T&>()))>::run(from, to, family);
}

// The steps of a text whose names fit the variables.
template <const auto& steps, const auto& blocks, class... T> consteval const auto& checked() {
    if (steps.variables != sizeof...(T)) throw "a variable for each name";
    check_variables<T...>(steps.begin(), steps.end(), list_of<blocks>);
    return steps;
}

}  // namespace voran
