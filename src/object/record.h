#pragma once

#include "object/linked_records.h"
#include "reader/class_table.h"

#include <utility>

namespace voran {

struct ug_attr;
class record;

// The values of a small record, in order, when its class decides later what they mean.
struct stored_values {
    std::string_view chosen;  // the class that a choice named
    std::vector<std::int32_t> integers;
    std::vector<double> reals;
    std::vector<ref> links;
    std::vector<std::string> texts;
};

// Takes what all records of a kind have in common, in front of their own fields. An object takes what it knows and ignores the rest.
struct record_owner {
    virtual void take_status(int subtype, int status) { (void)subtype, (void)status; }
    virtual void take_display(int colour, int layer, int display_word) { (void)colour, (void)layer, (void)display_word; }
    // Linked areas: numbers, texts and links to other objects. The code says what they are; it is the same in all releases.
    virtual void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
        (void)in, (void)code, (void)links;
    }
    virtual void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) {
        (void)in, (void)code, (void)values;
    }
    virtual void take_reals(record& in, std::uint32_t code, const std::vector<double>& values) {
        (void)in, (void)code, (void)values;
    }
    virtual void take_texts(record& in, std::uint32_t code, const std::vector<std::string>& values) {
        (void)in, (void)code, (void)values;
    }
    // An attribute, and any other small record that hangs on the object: its kind is a key of linked_records.h.
    virtual void take_attribute(record& in, ug_attr&& attribute) { (void)in, (void)attribute; }
    // The object reads it with `in.linked<"NAMREC">(..)`, or leaves it alone.
    virtual void take_record(record& in, std::string_view kind) { (void)in, (void)kind; }
    // A member that a record may or may not have.
    virtual void take_option(record& in, const optional_member& member, stored_values&& value) {
        (void)in, (void)member, (void)value;
    }

protected:
    ~record_owner() = default;
};

// The bytes of one stored object, read from its first to its last.
class record : public ug_om_stream {
public:
    record(const class_table& classes, std::uint32_t object, record_owner* owner = nullptr)
        : ug_om_stream(classes.object_bytes(object)), version(classes.version), object(object), classes(classes), owner_(owner) {}

    // Reads by a layout text. Each name in it has a variable behind the text, in order; a field that this version lacks leaves its
    // variable alone:   in.read<"H S D 3d'centre' 25+:r'matrix'">(centre, matrix);
    // A text may name blocks of its family:   in.read<"$annotation b'kind'", annotation_blocks>(kind);
    template <fixed_text text, const auto& blocks = common_blocks, class... T> void read(T&... into) {
        run_into(checked<layout<text, blocks>, blocks, T...>(), into...);
    }
    // The same for the fields of a plain struct, in order.
    template <fixed_text text, const auto& blocks = common_blocks, class T> void fill(T& into) {
        std::apply([&](auto&... fields) { read<text, blocks>(fields...); }, fields_of(into));
    }
    // A linked record that the owner was just told of, by the names in linked_records.h.
    template <fixed_text kind, class... T> void linked(T&... into) {
        if (std::exchange(waiting_, {}) != kind.view()) throw VORAN_UNKNOWN_OBJECT;
        run_into(checked<linked_layout<kind>, common_blocks, T...>(), into...);
    }

    // False when something can't be read; the record then stands where it stood.
    template <class Read> bool attempt(Read read_all) {
        std::size_t start = position();
        try {
            read_all();
            return true;
        } catch (VORAN_ERROR) {
            seek(start);
            return false;
        }
    }

    ref read_reference();
    std::string read_text(char letter = 's');         // an object string, or another kind of text; empty for none
    std::optional<std::string> read_optional_text();  // nothing when the text is missing, which is not the same as empty
    std::string_view read_class();                    // empty for none
    void read_optional_values();

    // The class of the object, whose version tells test builds apart.
    const ug_om_class& stored_class() const { return classes.classes[static_cast<std::size_t>(classes.class_of(object))]; }

    int version;                 // of the format; a class may know better what its records say
    const std::uint32_t object;  // the running number of the object
    const class_table& classes;

private:
    // A named value of a layout: where it goes, and how it is read into that type.
    struct variable {
        void* at = nullptr;
        void (*read)(record&, const layout_step&, void*) = nullptr;
    };
    template <class T> static variable variable_for(T& into) {
        return {&into, [](record& in, const layout_step& step, void* at) { in.read_value(step, *static_cast<T*>(at)); }};
    }

    template <class... T> void run_into(layout_view steps, T&... into) {
        const variable variables[] = {variable_for(into)..., {}};
        run(steps.from, steps.to, variables);
    }

    template <class T> void read_value(const layout_step& step, T& into);
    template <class T> void read_list(const layout_step& list, std::vector<T>& into);
    template <class T, class Read> void read_fields(T& into, Read read);

    // Goes through steps. One whose value is wanted is read into its variable, the others are passed.
    void run(const layout_step* from, const layout_step* to, const variable* variables);
    void enter(const layout_step& step, const variable* variables);
    void choose(const layout_step& step, std::string_view name, const variable* variables);
    void pass_letter(char letter);
    void pass_list(const layout_step& list);
    void collect_letter(char letter);
    std::size_t read_list_count(const layout_step& list);
    std::vector<std::string_view> read_chain();  // class names, last one first
    stored_values collect(layout_view layout);

    std::int64_t read_integer(char letter);
    double read_real(char letter) { return letter == 'f' ? read_float() : read_double(); }
    std::string_view read_stored_text(char letter);

    void read_header();
    void read_status();
    void read_display();
    void read_optional_value(std::string_view kind, const optional_member& member);
    void read_record_areas();
    void read_record_area(layout_view layout);
    void read_linked_record(std::string_view kind);
    void read_linked_attribute(std::string_view kind, bool is_inherited = false);

    record_owner* owner_;
    std::string_view chosen_;             // the class of the last choice
    std::string_view waiting_;            // the kind of a linked record that its owner may read
    stored_values* collector_ = nullptr;  // takes every value while it is set
    int depth_ = 0;
    int nested_options_ = 0;
};

template <class T> void record::read_value(const layout_step& step, T& into) {
    if (step.kind == '$' && step.block->from->stands_alone(step.block->to)) return read_value(*step.block->from, into);
    if constexpr (is_array<T>) {
        for (auto& item : into) read_value(step, item);
    } else if constexpr (std::is_same_v<T, ref>) {
        into = read_reference();
    } else if constexpr (std::is_same_v<T, std::string>) {
        into = read_text(step.kind);
    } else if constexpr (std::is_floating_point_v<T>) {
        into = static_cast<T>(read_real(step.kind));
    } else if constexpr (std::is_integral_v<T>) {
        into = static_cast<T>(read_integer(step.kind));
    } else if constexpr (is_vector<T>) {
        read_list(step, into);
    } else if constexpr (is_optional<T>) {
        typename T::value_type value{};
        read_fields(value, [&](const variable* variables) { enter(step, variables); });
        if (!chosen_.empty()) into = std::move(value);
    } else {
        read_fields(into, [&](const variable* variables) { enter(step, variables); });
    }
}

template <class T> void record::read_list(const layout_step& list, std::vector<T>& into) {
    if (list.kind == '*') {
        if constexpr (!is_item_variable<T>)
            for (std::string_view name : read_chain()) {
                classes.charge(sizeof(T));
                read_fields(into.emplace_back(), [&](const variable* variables) { choose(list, name, variables); });
            }
        return;
    }
    std::size_t count = read_list_count(list);
    classes.charge(count * sizeof(T));
    if constexpr (is_plain<T>) into.reserve(count);
    const layout_step *from = list.inside(), *to = list.next();
    if (list.holds_blocks()) from = list.inside()->block->from, to = list.inside()->block->to;
    for (; count > 0; count--) {
        if constexpr (is_item_variable<T>) read_value(*list.inside(), into.emplace_back());
        else read_fields(into.emplace_back(), [&](const variable* variables) { run(from, to, variables); });
    }
}

// Gives `read` a variable for each field of a struct; a first field of type class_name takes the class that was chosen.
template <class T, class Read> void record::read_fields(T& into, Read read) {
    auto read_into = [&](auto&... fields) {
        const variable variables[] = {variable_for(fields)..., {}};
        read(variables);
    };
    chosen_ = {};
    std::apply(
        [&](auto& first, auto&... fields) {
            if constexpr (std::is_same_v<std::remove_reference_t<decltype(first)>, class_name>) {
                read_into(fields...);
                first = chosen_;
            } else {
                read_into(first, fields...);
            }
        },
        fields_of(into));
}

}  // namespace voran
