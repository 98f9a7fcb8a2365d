/*
 * Turns a layout text and a tree of named values into fields at the end of a record_writer. The
 * parsed steps are walked recursively: groups, lists, choices and nested layouts lead back into
 * the same walk, and single letters end in a field. Two things travel down with it: the range from
 * first to last, which can only get narrower, and condition_, which the fields take along for
 * later. Missing values don't stop the walk but give defaults, so the record keeps its shape.
 */
#include "record_writer.h"

#include <algorithm>
#include <memory>

namespace voran {

// Joins just the plain values of the elements, so {1, 2, 3} has three values. Class names, fields
// and items of the elements are not taken over.
stored_value::stored_value(std::initializer_list<stored_value> all) {
    for (const stored_value& one : all) values.insert(values.end(), one.values.begin(), one.values.end());
}

stored_value stored_value::of(std::string class_name, stored_fields fields) {
    stored_value made;
    made.class_name = std::move(class_name);
    made.fields = std::move(fields);
    return made;
}

stored_value stored_value::one(single value) {
    stored_value made;
    made.values.push_back(std::move(value));
    return made;
}

stored_value stored_value::list(std::vector<stored_value> items) {
    stored_value made;
    made.items = std::move(items);
    return made;
}

// Goes through the steps of a text and adds a field for each.
class layout_writer {
public:
    layout_writer(record_writer& out, const stored_fields& fields, block_list family)
        : out_(out), all_(fields), family_(family) {}

    // Runs again for a nested layout, with a parser and steps of its own. Both must live until the
    // walk is over, because names are looked up in the parser and steps are passed on as pointers.
    void write(std::string_view text, const stored_value* value, int first, int last) {
        auto parser = std::make_unique<layout_parser<3000>>(text, family_);
        auto steps = std::make_unique<layout_steps<3000>>(parser->steps());
        write_content({*parser, *steps}, steps->begin(), steps->end(), value, first, last);
    }

private:
    struct text_steps {
        const layout_parser<3000>& parser;
        const layout_steps<3000>& steps;
        // The place of a step in the table is its number for the parser, so the step must be an
        // element of `steps` and not a copy.
        std::string_view name(const layout_step& step) const {
            return parser.name_of(static_cast<std::size_t>(&step - steps.begin()));
        }
    };

    // A single step without a name takes the value itself, others find theirs by name.
    void write_content(text_steps text, const layout_step* from, const layout_step* to, const stored_value* value, int first,
                       int last) {
        bool is_single = from != to && from->next() == to && text.name(*from).empty();
        if (!is_single) return write_steps(text, from, to, value ? &value->fields : nullptr, first, last);
        first = std::max<int>(first, from->first), last = std::min<int>(last, from->last);
        for (std::size_t i = 0; first <= last && i < from->repeat; i++) write_step(text, *from, value, i, nullptr, first, last);
    }

    // Without `fields` all is nothing.
    void write_steps(text_steps text, const layout_step* from, const layout_step* to, const stored_fields* fields, int first,
                     int last) {
        for (const layout_step* step = from; step != to; step = step->next()) {
            // The range is cut to what both sides allow. For 0 to 27 and a step of 28 to 36 this
            // gives 28 to 27, which is empty, and the step is left out.
            int since = std::max<int>(first, step->first), until = std::min<int>(last, step->last);
            if (since > until) continue;
            std::string_view name = text.name(*step);
            const stored_value* value = nullptr;
            if (fields && !name.empty())
                if (auto found = fields->find(name); found != fields->end()) value = &found->second;
            // A step without a name hands on the surrounding fields, so that what is inside can
            // still find its values there. A named one hands on none: if its value is missing, its
            // content gets defaults and not outer fields that have the same name.
            for (std::size_t i = 0; i < step->repeat; i++)
                write_step(text, *step, value, i, name.empty() ? fields : nullptr, since, until);
        }
    }

    void write_step(text_steps text, const layout_step& step, const stored_value* value, std::size_t i,
                    const stored_fields* fields, int first, int last) {
        // A repeated block or group has an item for each time.
        const stored_value* one = value && !value->items.empty() && step.kind != '[' && step.kind != '{' && step.kind != '*'
                                      ? (i < value->items.size() ? &value->items[i] : nullptr)
                                      : value;
        // When there are fewer items than repeats, the remaining rounds have no value and fall
        // back to `fields`, which is null for a named step.
        const stored_fields* inside = one ? &one->fields : fields;
        switch (step.kind) {
        case '@': return write_for_release(text, step, inside, first, last);
        case '(': return write_steps(text, step.inside(), step.next(), inside, first, last);
        case '$': return write(step.word(), one, first, last);
        case '[':
        case '{': return write_list(text, step, value, first, last);
        case '*': return write_chain(text, step, value, first, last);
        case '<': return write_choice(text, step, one, first, last);
        // A letter gets the whole value and picks by `i`: an integer letter repeated three times
        // with the values 5 and 6 gives 5, 6 and 0.
        default: return write_letter(step.kind, value, i, first, last);
        }
    }

    void write_for_release(text_steps text, const layout_step& gate, const stored_fields* fields, int first, int last) {
        auto outer = condition_;
        // The condition can be asked after the parsed steps are gone, so it owns a copy of the
        // gate and of its word. The text pointer is set in each call because a copy of the closure
        // keeps its string at another address. With nested gates, the inner and the outer one must
        // both fit.
        condition_ = [outer, gate = layout_step(gate),
                      builds = std::string(gate.word())](const saving_release& saved_by) mutable {
            gate.text = builds.data();
            return gate.fits(saved_by) && (!outer || outer(saved_by));
        };
        write_steps(text, gate.inside(), gate.next(), fields, first, last);
        // Steps behind the gate must not inherit its condition.
        condition_ = outer;
    }

    void write_letter(char letter, const stored_value* value, std::size_t i, int first, int last) {
        if (letter == 'H') return add('H', std::int64_t{0}, first, last);
        // These numbers come from the outermost fields, however deep the letter stands in the
        // layout.
        if (letter == 'S') return append(record_writer().S(number("subtype", 0), number("status", 3)), first, last);
        if (letter == 'D') {
            // One number carries two values: 1024 gives 0 from the low byte and 4 from the bits
            // above it.
            int word = number("display", 0);
            return append(record_writer().D(number("colour", 0), number("layer", 1), word & 255, word >> 8), first, last);
        }
        if (letter == 'e' || letter == 'O') return add('c', std::string(), first, last);
        bool is_text = letter == 's' || letter == 'n' || letter == 't', is_real = letter == 'd' || letter == 'f';
        stored_value::single stored = std::int64_t{letter == 'r' ? -1 : 0};
        if (value && i < value->values.size()) stored = value->values[i];
        else if (is_text) stored = std::string();
        // The variant must hold the type that goes with the letter, so an integer 8 given for a
        // real becomes 8.0.
        if (auto* integer = std::get_if<std::int64_t>(&stored); integer && is_real) stored = static_cast<double>(*integer);
        add(letter, std::move(stored), first, last);
    }

    void write_list(text_steps text, const layout_step& list, const stored_value* value, int first, int last) {
        std::vector<stored_value> items = value ? value->items : std::vector<stored_value>();
        // Plain values can stand for items: the values 4 and 5 become two items with one value
        // each.
        if (value && items.empty())
            for (const stored_value::single& one : value->values) items.push_back(stored_value::one(one));
        // An empty '[' list is just the flag 0, without a count. A '{' list has no flag and writes
        // its count even when that is 0.
        if (list.kind == '[') add('b', std::int64_t{!items.empty()}, first, last);
        if (list.kind == '{' || !items.empty()) add('i', static_cast<std::int64_t>(items.size()), first, last);
        for (const stored_value& item : items) write_content(text, list.inside(), list.next(), &item, first, last);
    }

    void write_choice(text_steps text, const layout_step& choice, const stored_value* value, int first, int last) {
        add('c', value ? value->class_name : std::string(), first, last);
        if (value && !value->class_name.empty()) write_branch(text, choice, *value, first, last);
    }

    void write_chain(text_steps text, const layout_step& chain, const stored_value* value, int first, int last) {
        std::vector<stored_value> items = value ? value->items : std::vector<stored_value>();
        // All class names come first, closed by an empty one, then the contents in reverse: items
        // A and B give A, B, an empty name, the content of B, the content of A.
        for (const stored_value& item : items) add('c', item.class_name, first, last);
        add('c', std::string(), first, last);
        for (const stored_value& item : reversed(items)) write_branch(text, chain, item, first, last);
    }

    void write_branch(text_steps text, const layout_step& choice, const stored_value& value, int first, int last) {
        const layout_step* head = choice.inside();
        // A group in front of the branches holds what they have in common and is written before
        // the chosen one.
        if (head->kind == '(') write_steps(text, head->inside(), head->next(), &value.fields, first, last);
        for (const layout_step* branch = head; branch != choice.next(); branch = branch->next()) {
            // The first match wins, and "_" matches any class, so a branch behind "_" is not
            // reached.
            if (branch->kind != ':' || (branch->word() != value.class_name && branch->word() != "_")) continue;
            while (branch->repeat == 0) branch = branch->next();
            // Branches with a repeat of 0 have been passed over by now: such a class shares the
            // content of the next branch that has another repeat.
            return write_steps(text, branch->inside(), branch->next(), &value.fields, first, last);
        }
        // This throws a std::string, which a handler for std::exception does not catch.
        throw "the layout has no class " + value.class_name;
    }

    // A field that is present must have at least one value, and the first must be an integer.
    int number(std::string_view name, int otherwise) const {
        auto found = all_.find(name);
        return found == all_.end() ? otherwise : static_cast<int>(std::get<std::int64_t>(found->second.values[0]));
    }

    void add(char letter, stored_value::single value, int first, int last) {
        out_.fields_.push_back({letter, {std::move(value)}, first, last, condition_});
    }
    void append(const record_writer& more, int first, int last) {
        for (record_writer::field field : more.fields_) {
            // The fields come with ranges of their own, which are cut to the current one; those
            // left with an empty range are dropped. The current condition replaces the one they
            // had.
            field.first = std::max(field.first, first), field.last = std::min(field.last, last);
            field.holds = condition_;
            if (field.first <= field.last) out_.fields_.push_back(std::move(field));
        }
    }

    record_writer& out_;
    const stored_fields& all_;
    block_list family_;
    record_writer::condition condition_;  // of the release that saves the part
};

record_writer& record_writer::layout(std::string_view text, const stored_fields& fields, block_list family) {
    stored_value all = stored_value::of(fields);
    layout_writer(*this, fields, family).write(text, &all, 0, 99);
    return *this;
}

}  // namespace voran
