/*
 * Walks through a record along the steps of a layout and moves past each value, whether or not
 * anyone wants it, since the next value is found only by reading the one before. Values go to the
 * variables of the caller, to a collector, or nowhere. Header parts, linked records and attributes
 * go to the owner, if there is one. Layouts and records nest, so depth, collector and similar
 * state are set for a scope and restored when it ends, also after an exception.
 */
#include "object/record.h"

#include "object/attribute.h"
#include "object/compiled_blocks.h"
#include "reader/text.h"

#include <algorithm>
#include <utility>

template struct voran::block_steps<voran::common_blocks>;

namespace voran {
namespace {

// What is set while something is read, and is as before when that ends, well or not
template <class T> class set_for_now {
public:
    // Both arguments must have the same type for T to be deduced, which is why a null collector is
    // cast where it is passed.
    set_for_now(T& variable, T value) : variable_(variable), before_(std::exchange(variable, value)) {}
    ~set_for_now() { variable_ = before_; }

private:
    // Only variable_ is a reference; before_ is a copy of the old value.
    T &variable_, before_;
};

template <std::size_t i> constexpr auto linked_steps = parse_layout([] { return linked_records[i].text; });
template <std::size_t... i> constexpr std::array<layout_view, sizeof...(i)> all_linked(std::index_sequence<i...>) {
    return {layout_view(linked_steps<i>)...};
}
// Has the same index as linked_records, so that read_linked_record gets from a found row to its
// parsed layout by the distance from the start of the table.
constexpr auto linked_layouts = all_linked(std::make_index_sequence<std::size(linked_records)>());

// "SC_collector" and "Solid::Body" fit themselves, and "Body" fits the latter.
bool fits(std::string_view name, std::string_view word) {
    // The word _ fits every name. For the rest, the check below keeps "Body" from fitting
    // "SolidBody", where no :: stands in front.
    if (!name.ends_with(word)) return word == "_";
    return name.size() == word.size() || name.substr(0, name.size() - word.size()).ends_with("::");
}

const layout_step* find_branch(const layout_step& choice, std::string_view name) {
    for (const layout_step* branch = choice.inside(); branch != choice.next(); branch = branch->next()) {
        // Several names may share one layout, as in "A B: r". All but the last have repeat 0, so
        // the search moves on to the one that holds the steps.
        if (branch->kind != ':' || !fits(name, branch->word())) continue;
        while (branch->repeat == 0) branch = branch->next();
        return branch;
    }
    throw VORAN_UNKNOWN_OBJECT;
}

// Size of a value in bytes when it is not packed, which read_list_count passes on with the count;
// letters without a fixed size count as 1.
std::size_t unpacked_size(char letter) {
    switch (letter) {
    case 'h': return 2;
    case 'i':
    case 'f':
    case 'x':
    case 'r': return 4;
    case 'q':
    case 'd': return 8;
    default: return 1;
    }
}

bool is_text(char letter) { return letter == 's' || letter == 'n' || letter == 't'; }
bool is_real(char letter) { return letter == 'f' || letter == 'd'; }

}  // namespace

// --- steps

void record::run(const layout_step* from, const layout_step* to, const variable* variables) {
    for (const layout_step* step = from; step != to; step = step->next()) {
        if (version < step->first || version > step->last) continue;
        // A step bound to a variable is read by that variable's own function, which gets the whole
        // step, so the repeat loop is not used for it.
        if (variables && step->variable >= 0) {
            const variable& wanted = variables[step->variable];
            wanted.read(*this, *step, wanted.at);
        } else {
            // The variables belong to the layout that names the $ block, so the steps of the block
            // run without them.
            for (int i = 0; i < step->repeat; i++) enter(*step, step->kind == '$' ? nullptr : variables);
        }
    }
}

void record::enter(const layout_step& step, const variable* variables) {
    // Plain letters leave here before the depth is counted; only groups, blocks, choices and lists
    // nest.
    if (step.size == 1 && step.kind != '$') return pass_letter(step.kind);
    set_for_now deeper(depth_, depth_ + 1);
    if (depth_ > 64) throw VORAN_READ_FAILED;  // a damaged record may nest without end
    switch (step.kind) {
    case '@':
        // A group for certain releases is skipped whole if the release does not fit, and otherwise
        // read like one in round brackets.
        if (!step.fits(*classes.release)) break;
        [[fallthrough]];
    case '(': run(step.inside(), step.next(), variables); break;
    case '$': run(step.block->from, step.block->to, variables); break;
    case '<': choose(step, read_class(), variables); break;
    default: pass_list(step);
    }
}

void record::choose(const layout_step& step, std::string_view name, const variable* variables) {
    // An empty name means that no object is stored, so nothing follows for it. The branch is
    // looked up first, so that an unknown class fails before its values are read.
    if (!name.empty()) {
        const layout_step* branch = find_branch(step, name);
        const layout_step* head = step.inside();
        // A group in front of the branches holds what all of them begin with.
        if (head->kind == '(') run(head->inside(), head->next(), variables);
        run(branch->inside(), branch->next(), variables);
    }
    // Set after the steps have run, so a choice nested in them can't replace the outer one.
    chosen_ = name;
}

void record::pass_list(const layout_step& list) {
    if (list.kind == '*') {
        // The names of a chain come first and then the values of each, without further class
        // numbers between them.
        for (std::string_view name : read_chain()) choose(list, name, nullptr);
        return;
    }
    for (std::size_t left = read_list_count(list); left > 0; left--) run(list.inside(), list.next(), nullptr);
}

// A list in square brackets has a flag in front: 1 to 127 when there is a list.
std::size_t record::read_list_count(const layout_step& list) {
    if (list.kind == '[') {
        // Without a list, no count follows the flag, so reading one would shift all that comes
        // after.
        std::uint8_t flag = read_u8();
        if (flag == 0 || flag > 127) return 0;
    }
    // Size 2 is the list and a single letter: [d] passes 8, a list of mixed steps passes 1.
    return read_count(list.size == 2 ? unpacked_size(list.inside()->kind) : 1);
}

std::vector<std::string_view> record::read_chain() {
    std::vector<std::string_view> names;
    for (std::string_view name = read_class(); !name.empty(); name = read_class()) names.push_back(name);
    // Values are stored in the opposite order of the names: after A, B and the end mark -1 come
    // those of B, then those of A.
    std::reverse(names.begin(), names.end());
    return names;
}

void record::pass_letter(char letter) {
    // These letters read parts that go to the owner, so they are handled before the collector is
    // asked.
    switch (letter) {
    case 'H': return read_header();
    case 'S': return read_status();
    case 'D': return read_display();
    case 'O': return read_optional_values();
    case 'e': return read_linked_record(read_class());
    default: break;
    }
    if (collector_) return collect_letter(letter);
    switch (letter) {
    case 'b': read_u8(); break;
    case 'h': read_int16(); break;
    case 'i': read_int32(); break;
    case 'q': read_int64(); break;
    case 'f': read_float(); break;
    case 'd': read_double(); break;
    case 'r':
    case 'x': read_index(); break;
    default: read_stored_text(letter);
    }
}

void record::collect_letter(char letter) {
    auto append = [](auto& list, auto value) {
        if (list.empty()) list.reserve(8);  // most hold a few values
        list.push_back(std::move(value));
    };
    // An r is turned into an object number first, while an x takes the else branch and keeps its
    // stored index as an integer.
    if (letter == 'r') append(collector_->links, read_reference());
    else if (is_text(letter)) append(collector_->texts, read_text(letter));
    else if (is_real(letter)) append(collector_->reals, read_real(letter));
    else append(collector_->integers, static_cast<std::int32_t>(read_integer(letter)));
}

stored_values record::collect(layout_view layout) {
    stored_values values;
    set_for_now collecting(collector_, &values);
    // Cleared so that a layout without a choice does not report the one of an earlier layout.
    chosen_ = {};
    run(layout.from, layout.to, nullptr);
    values.chosen = chosen_;
    return values;
}

// --- single values

std::int64_t record::read_integer(char letter) {
    switch (letter) {
    case 'b': return read_u8();
    case 'h': return read_int16();
    case 'i': return read_int32();
    case 'q': return read_int64();
    default: return read_index();
    }
}

// In packed sections near objects are counted from this one, and reference entities from the end of the class table.
ref record::read_reference() {
    index stored = read_index_and_form();
    std::int64_t value = stored.value;
    // For object 100 a near value of 63 is the object itself, and 60 is object 97.
    if (stored.form == index_form::near) value += static_cast<std::int64_t>(object) - 63;
    // With 500 objects an extra value of 2 becomes 502, which get_reference_entity turns back into
    // entry 2.
    if (stored.form == index_form::extra) value += classes.object_count();
    return {static_cast<std::int32_t>(value)};
}

std::string_view record::read_stored_text(char letter) {
    if (letter == 'n') return as_text(read_bytes(read_int32()));
    if (letter == 't') return as_text(read_bytes(read_int16()));
    int kind = read_u8();
    if (kind == 1 || kind == 3 || kind == 4) return as_text(read_bytes(read_int32()));
    if (kind == 5 || kind == 6) return classes.shared_text(object, kind == 6, read_int32());
    // Other kinds store no text. The view has null data, by which read_optional_text tells a
    // missing text.
    return {};
}

std::string record::read_text(char letter) {
    constexpr std::size_t longest_inside = 15;  // a string holds such texts itself
    std::string_view stored = read_stored_text(letter);
    if (stored.size() > longest_inside) classes.charge(stored.size());
    return utf8(stored);
}

std::optional<std::string> record::read_optional_text() {
    std::string_view text = read_stored_text('s');
    classes.charge(text.size());
    return text.data() ? std::optional(utf8(text)) : std::nullopt;
}

std::string_view record::read_class() {
    std::int32_t number = read_int16();
    // -1 stands for no class and also ends a chain; other numbers outside the table are errors.
    if (number == -1) return {};
    if (number < 0 || static_cast<std::size_t>(number) >= classes.classes.size()) throw VORAN_UNKNOWN_OBJECT;
    return classes.classes[static_cast<std::size_t>(number)].name;
}

// --- what records have in common

void record::read_header() {
    read_int16();
    read_int16();
    read_reference();
    read_optional_values();
}

void record::read_status() {
    std::array<std::int16_t, 4> words;
    for (std::int16_t& word : words) word = read_int16();
    // Versions 21 to 27 have the two wanted words at the start, others behind one word. All four
    // are read in either case.
    int first = version >= 21 && version <= 27 ? 0 : 1;
    if (owner_) owner_->take_status(words[first], words[first + 1]);
}

void record::read_display() {
    // From version 30 on the word comes first and has 32 bits; before, it follows colour and layer
    // with 16.
    int word = version >= 30 ? read_int32() : 0;
    int colour = read_int16(), layer = read_int16();
    if (version < 30) word = read_int16();
    if (owner_) owner_->take_display(colour, layer, word);
}

// Since NX 3 members may be stored that most objects lack, the linked areas among them; before, only the areas.
void record::read_optional_values() {
    if (version < 21) return read_record_areas();
    // Optional values may hold optional values themselves, so a limit of their own stops a damaged
    // record from recursing on.
    set_for_now deeper(nested_options_, nested_options_ + 1);
    if (nested_options_ > 16) throw VORAN_READ_FAILED;
    for (std::string_view kind : read_chain()) {
        std::int32_t number = read_index();
        if (number < 0 || static_cast<std::size_t>(number) >= classes.members.size()) throw VORAN_FILE_CORRUPTED;
        read_optional_value(kind, classes.members[static_cast<std::size_t>(number)]);
    }
}

void record::read_optional_value(std::string_view kind, const optional_member& member) {
    // These two members are the linked areas, and for them the kind of the value plays no part.
    if (member.member == "first_record_area" || member.member == "m_userAttributeList") return read_record_areas();
    auto value = std::find_if(std::begin(optional_values), std::end(optional_values),
                              [&](const optional_value& row) { return kind == row.kind || kind == row.old_kind; });
    if (value == std::end(optional_values)) throw VORAN_UNKNOWN_OBJECT;
    auto object = std::find_if(std::begin(optional_objects), std::end(optional_objects), [&](const optional_object& row) {
        return row.member == member.member && row.owner == member.owner;
    });
    stored_values values = collect(object == std::end(optional_objects) ? value->layout : object->layout);
    if (owner_) owner_->take_option(*this, member, std::move(values));
}

void record::read_record_areas() {
    for (std::string_view kind : read_chain()) {
        if (const record_area* area = first_match(record_areas, kind)) {
            read_record_area(area->layout);
        } else {
            if (!is_attribute(kind)) throw VORAN_UNKNOWN_OBJECT;
            int flags = version >= 32 ? read_int32() : read_int16();
            // The bit 0x8000 marks an inherited attribute. It survives the sign extension of the
            // short form: a stored 0x8000 is read as -32768, which still has it.
            read_linked_attribute(kind, flags & 0x8000);
        }
    }
}

void record::read_record_area(layout_view layout) {
    auto code = static_cast<std::uint32_t>(read_int32());
    stored_values values = collect(layout);
    // Checked after collecting, because the values must be passed even if nobody takes them.
    if (!owner_) return;
    if (!values.links.empty()) owner_->take_references(*this, code, values.links);
    if (!values.reals.empty()) owner_->take_reals(*this, code, values.reals);
    if (!values.integers.empty()) owner_->take_integers(*this, code, values.integers);
    if (!values.texts.empty()) owner_->take_texts(*this, code, values.texts);
}

void record::read_linked_record(std::string_view kind) {
    // Its values are its own, also where the area around it is collected.
    set_for_now reading(collector_, static_cast<stored_values*>(nullptr));
    const linked_record* found = first_match(linked_records, kind);
    if (!found) return read_linked_attribute(kind);
    // The owner may read the record itself in take_record. If waiting_ is still set afterwards
    // nobody did, and the layout is run just to get past the record; an empty one means that it
    // has been read and must not be read twice.
    waiting_ = found->kind;
    if (owner_) owner_->take_record(*this, found->kind);
    if (std::exchange(waiting_, {}).empty()) return;
    const layout_view& layout = linked_layouts[static_cast<std::size_t>(found - linked_records)];
    run(layout.from, layout.to, nullptr);
}

void record::read_linked_attribute(std::string_view kind, bool is_inherited) {
    if (!is_attribute(kind)) throw VORAN_UNKNOWN_ATTRIBUTE;
    classes.charge(2 * sizeof(ug_attr));  // a growing list has room for more
    ug_attr attribute = read_attribute(*this, kind);
    attribute.is_inherited = is_inherited;
    if (owner_) owner_->take_attribute(*this, std::move(attribute));
}

}  // namespace voran
