#pragma once

#include "number_writer.h"
#include "object/layout.h"

#include <concepts>
#include <functional>
#include <map>
#include <string>
#include <variant>

namespace voran {

class record_writer;
class store_writer;

// A reference entity: stands for an object of another section or file.
struct extra_object {
    int number;
};

struct stored_value;
// Values by their names in a layout text
using stored_fields = std::map<std::string, stored_value, std::less<>>;

// A value for a layout text: a number, a text, an object; several of them; the items of a list; or what a named block, group or choice
// holds.
struct stored_value {
    using single = std::variant<std::int64_t, double, std::string, const record_writer*, extra_object>;

    template <std::integral T> stored_value(T number) : values{std::int64_t{number}} {}
    stored_value(double number) : values{number} {}
    stored_value(const char* text) : values{std::string(text)} {}
    stored_value(std::string text) : values{std::move(text)} {}
    stored_value(const record_writer& object) : values{&object} {}
    stored_value(extra_object object) : values{object} {}
    stored_value(std::initializer_list<stored_value> all);
    // The fields of a block or a group, and of a class that a choice names
    static stored_value of(stored_fields fields) { return of("", std::move(fields)); }
    static stored_value of(std::string class_name, stored_fields fields);
    static stored_value one(single value);
    static stored_value list(std::vector<stored_value> items);

    std::vector<single> values;
    std::vector<stored_value> items;
    std::string class_name;
    stored_fields fields;

private:
    stored_value() = default;
};

// What the bytes of a record depend on.
struct record_place {
    store_writer& store;
    int version;
    int number;  // of the object, in its store
    const saving_release& saved_by;
};

// A stored record, written down field by field. One letter is one type, with any number of values:
//   line.H().S(3, 0).D(7, 1).h(0, 0).r(matrix).d(1.5, 2, 3).s("text")
// The bytes are made when the file is, since they depend on its version and on the place of other objects.
class record_writer {
    friend class layout_writer;

public:
    std::int32_t tag = 0;

    template <class... T> record_writer& b(T... values) { return add('b', {integer(values)...}); }  // a byte
    template <class... T> record_writer& h(T... values) { return add('h', {integer(values)...}); }  // 16 bits
    template <class... T> record_writer& i(T... values) { return add('i', {integer(values)...}); }  // 32 bits
    template <class... T> record_writer& q(T... values) { return add('q', {integer(values)...}); }  // 64 bits
    template <class... T> record_writer& x(T... values) { return add('x', {integer(values)...}); }  // a tag or number
    template <class... T> record_writer& f(T... values) { return add('f', {real(values)...}); }
    template <class... T> record_writer& d(T... values) { return add('d', {real(values)...}); }
    // References to objects, and their running numbers; -1 for none.
    template <class... T> record_writer& r(const T&... objects) { return add('r', {link(objects)...}); }
    record_writer& s(std::string text) { return add('s', {std::move(text)}); }      // an object string
    record_writer& n(std::string text) { return add('n', {std::move(text)}); }      // plain, length of 32 bits
    record_writer& t(std::string text) { return add('t', {std::move(text)}); }      // plain, length of 16 bits
    record_writer& raw(std::string bytes) { return add('R', {std::move(bytes)}); }  // as they stand in the file
    record_writer& c(std::string name) { return add('c', {std::move(name)}); }      // a class; "" for none

    // The next item exists only since a version, or up to one.
    record_writer& since(int version) { return first_ = version, *this; }
    record_writer& until(int version) { return last_ = version, *this; }

    // What displayable objects begin with: header, status (mostly 3), display.
    record_writer& H() { return add('H', {std::int64_t{0}}); }
    record_writer& S(int subtype = 0, int status = 3);
    record_writer& D(int colour = 0, int layer = 1, int font = 0, int width = 0);

    // Part of the header: linked data, and members that not every object has.
    record_writer& area(std::string kind, record_writer content);
    record_writer& option(std::string owner, std::string member, std::string kind, record_writer content);
    record_writer& name(std::string text);
    record_writer& attribute(std::string title, std::string value, std::string category = "");

    // Writes by a layout text. What is named here gets its value; of all else there is nothing: 0, no text, no list, no class, no object.
    //   store.add("ARC").layout("$curve 3d'centre' d'radius' r'matrix'", {{"centre", {1, 2, 3}}, {"matrix", matrix}});
    // The names "subtype", "status", "colour", "layer" and "display" are for the letters S and D. For blocks of a family name its list.
    record_writer& layout(std::string_view text, const stored_fields& fields, block_list family = list_of<common_blocks>);

    int number() const { return number_; }  // among the objects of the store, once the file is made

private:
    friend class store_writer;
    using value = stored_value::single;
    using condition = std::function<bool(const saving_release&)>;
    struct field {
        char letter;
        std::vector<value> values;
        int first, last;
        condition holds = nullptr;  // always without one
    };
    struct linked;

    static value integer(std::int64_t number) { return number; }
    static value real(double number) { return number; }
    static value link(int number) { return std::int64_t{number}; }
    static value link(const record_writer& object) { return &object; }
    static value link(extra_object object) { return object; }
    record_writer& add(char letter, std::vector<value> values);

    void write(number_writer& out, const record_place& place) const;
    void write_value(number_writer& out, const record_place& place, char letter, const value& v) const;
    void write_reference(number_writer& out, const record_place& place, const value& to) const;
    void write_header(number_writer& out, const record_place& place) const;
    void write_areas(number_writer& out, const record_place& place) const;

    int number_ = -1;
    int first_ = 0, last_ = 99;
    std::vector<field> fields_;
    std::vector<linked> areas_, options_;
};

struct record_writer::linked {
    std::string kind, owner, member;
    record_writer content;
};

}  // namespace voran
