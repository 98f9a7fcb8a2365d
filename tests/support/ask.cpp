/*
 * Asks an object, a part or a whole document everything its getters can answer and folds the
 * answers into one number. The ask_ functions walk from the document to parts, features, objects
 * and components, and ask_getter calls each getter with every choice of the current numbers. A
 * reader then follows the answers through records, lists and texts down to plain values, which
 * note() adds to all_answers. The sum depends on the order of the questions and belongs to one
 * thread, and take_answers() hands it out and starts anew.
 */
#include "ask.h"

#include "api/part_answers.h"
#include "assembly/occurrence.h"
#include "generated/interfaces.h"
#include "object/host_memory.h"

namespace voran {
namespace {

thread_local std::size_t all_answers = 0;  // as one number

// The factor makes the order count: hashes 1 and 2 give 1 * 31 + 2 = 33, the other way round 63.
// Overflow just wraps, as the sum is unsigned.
template <class T> void note(const T& answer) { all_answers = all_answers * 31 + std::hash<T>()(answer); }

// What getters are asked for when they take a number or a text.
constexpr std::int32_t near_numbers[] = {0, -1, 1, 2, 3};
// Only a view. ask_for() puts other numbers here for the time of one call, and they must live that
// long.
thread_local std::span<const std::int32_t> asked_numbers = near_numbers;
thread_local const char* asked_text = "TOP";

template <class Interface> void ask_getters(Interface& object);

// --- what answers lead to

template <class T> constexpr bool has_fields = requires(const T& record) {
    // This is only checked for being valid and does not run. Types that visit_fields doesn't know
    // are passed over by read().
    visit_fields(record, [](auto, auto&) {});
};

void look(UG_ITERATOR* list) {
    // Goes from one before the first item to one behind the last, so the list is also asked for
    // items it doesn't have.
    for (std::int32_t i = -1; i <= list->GetCount(); i++)
        if (UG_ENTITY* object = list->GetItem(i)) note(object->GetTag());
}
// Objects are asked one by one, and parts and their features by those who know the part.
template <class Interface> void look(Interface* object) {
    constexpr bool is_large = std::is_same_v<Interface, UG_PART> || std::is_same_v<Interface, UG_FEATURES>;
    // An entity adds only its tag. Asking its getters here could lead from object to object and
    // back without an end.
    if (auto* entity = dynamic_cast<UG_ENTITY*>(object)) note(entity->GetTag());
    else if constexpr (!is_large) ask_getters(*object);
}

// Reads the fields of a record, or the answers of a getter, in order. A list stands behind its count.
class reader {
public:
    // Takes a value apart by its type until plain values are left. Pointers that are null add
    // nothing. One reader serves a whole record or call, since a count that was read first is
    // needed for the list behind it.
    template <class T> void operator()(std::string_view name, const T& value) {
        if constexpr (std::is_array_v<T>) {
            for (const auto& item : value) (*this)("", item);
        } else if constexpr (std::is_pointer_v<T>) {
            if (value) follow(name, value);
        } else if constexpr (std::is_class_v<T> || std::is_union_v<T>) {
            read(value);
        } else {
            note(value);
            // The count stays until another one replaces it. With an answer of 3 and then a
            // pointer, follow() reads three items. Enumerations are noted but don't count, and
            // neither do integers of another size.
            bool counts = name.ends_with("count") || name == "rows" || name == answer;
            if constexpr (sizeof(T) == 4 && std::is_integral_v<T>)
                if (counts) count_ = static_cast<std::int64_t>(value);
        }
    }
    static constexpr std::string_view answer = "answer";

private:
    template <class T> void follow(std::string_view name, T* value) {
        using item = std::remove_cv_t<T>;
        if constexpr (std::is_same_v<item, char>) {
            note(std::string_view(value));
        } else if constexpr (std::is_same_v<item, wchar_t>) {
            note(std::wstring_view(value));
        } else if constexpr (std::is_polymorphic_v<item>) {
            // Getters are called on objects that are not const, even when the record only lends
            // this one.
            look(const_cast<item*>(value));
        } else if constexpr (!std::is_void_v<item>) {
            // A name in the plural is a list if a count is known, while "basis" ends with an s and
            // is a single item. A count of 0 reads nothing, but a pointer that is no list is read
            // once.
            bool is_list = count_ >= 0 && (name == answer || (name.ends_with('s') && !name.ends_with("basis")));
            for (std::int64_t i = 0; i < (is_list ? count_ : 1); i++) (*this)("", value[i]);
        }
    }

    template <class T> void read(const T& record) {
        // The inner record gets a reader of its own, so its counts don't change how the rest of
        // the outer one is read.
        if constexpr (has_fields<T>) visit_fields(record, reader());
    }
    // What a union holds
    void read(const UG_OBJECT_ATTRIBUTE& attribute) {
        visit_fields(attribute, reader());
        // The kind must be checked first: with another kind the same bytes are no pointer to a
        // text.
        if (attribute.kind == UG_ATTRIBUTE_STRING || attribute.kind == UG_ATTRIBUTE_REFERENCE) (*this)("", attribute.value.text);
    }
    void read(const UG_EXPRESSION& expression) {
        visit_fields(expression, reader());
        if (expression.kind == UG_EXPRESSION_STRING) (*this)("", expression.value.string);
    }
    void read(const UG_MATERIAL_PROPERTY_VALUE& value) {
        visit_fields(value, reader());
        if (value.form == 0 && value.curve) visit_fields(*value.curve, reader());
    }
    void read(const UG_GENERAL_PROPERTIES& properties) {
        using value = UG_MATERIAL_PROPERTY_VALUE;
        // Takes the record as a row of values, as many as its size allows. This holds only while
        // it has no field of another type.
        for (const value& one : std::span(reinterpret_cast<const value*>(&properties), sizeof properties / sizeof(value)))
            read(one);
    }
    void read(const UG_MATERIAL_FIELD_VALUE& field) {
        if (field.mode == 0) read(field.scalar);
        // The mode stands in the condition of the loop, so the count of the table is not read when
        // the field holds something else.
        for (std::int32_t i = 0; field.mode == 1 && i < field.table.count; i++) read(field.table.columns[i]);
    }

    std::int64_t count_ = -1;  // none yet
};

// --- getters

// One argument of a getter: a number, a text, or the place for an answer.
template <class T> struct argument {
    // What goes in by value is no answer, so look_at() leaves it out.
    T value{};
    T pass() { return value; }
    void look_at(reader&) const {}
};
template <class T> struct argument<T&> {
    T value{};
    T& pass() { return value; }
    // Under the name "answer" a number of four bytes also becomes the count for the answers after
    // it.
    void look_at(reader& in) const { in(reader::answer, value); }
};
template <class T> struct argument<T*> {  // also for the three numbers of a point
    // The getter is not told how much room there is: it may write up to 16 values, of which only
    // the first is looked at.
    std::remove_cv_t<T> values[16]{};
    T* pass() { return values; }
    void look_at(reader& in) const { in(reader::answer, values[0]); }
};
template <class T>
requires std::is_polymorphic_v<T>
struct argument<T*> : argument<std::nullptr_t> {
};
template <> struct argument<const char*> : argument<std::nullptr_t> {
    // Read at the call, so a text set by ask_for() is used, such as the name of a property.
    const char* pass() { return asked_text; }
};

template <class T> constexpr bool is_output = std::is_reference_v<T>;
// Pointers to constants and to objects are things a getter takes, not places it writes to.
template <class T> constexpr bool is_output<T*> = !std::is_const_v<T> && !std::is_polymorphic_v<T>;
template <class T> constexpr bool is_number = std::is_integral_v<T> || std::is_enum_v<T>;
template <class T> constexpr bool is_path = std::is_same_v<T, const wchar_t*>;
template <class T> constexpr bool is_for_bytes = std::is_same_v<T, std::uint8_t*&> || std::is_same_v<T, std::uint8_t**&>;

// Nothing tells how many numbers a getter returns. A text has an end.
template <class T> constexpr bool is_row_of_numbers = false;
// Such a result is not followed, not even to its first number.
template <class T> constexpr bool is_row_of_numbers<T*> = std::is_arithmetic_v<T>;
template <> inline constexpr bool is_row_of_numbers<const char*> = false;
template <> inline constexpr bool is_row_of_numbers<const wchar_t*> = false;

// What a host has in the place for an answer before it asks. Getters that can give an error write there in any case.
constexpr unsigned char old_byte = 0x5A;
template <class T> std::span<unsigned char> bytes_of(argument<T>& place) {
    // Empty for what goes in, so filling with old_byte leaves the chosen numbers alone.
    return {reinterpret_cast<unsigned char*>(&place), is_output<T> ? sizeof place : 0};
}
template <class T> bool is_old(argument<T>& place) {
    auto is_left = [](unsigned char byte) { return byte == old_byte; };
    // One changed byte is enough to count as written. is_output is needed here because all_of is
    // true for an empty range, which would report every input as an answer that is missing.
    return is_output<T> && std::ranges::all_of(bytes_of(place), is_left);
}

// Getters that take numbers are asked with all of them. What gives nothing changes something, and what takes a path writes a file. The
// data of bodies are large, and those of their occurrences are the same.
template <class Interface, class Result, class... Arguments>
void ask_getter(const char* name, Interface& object, Result (Interface::*getter)(Arguments...)) {
    constexpr std::size_t places = (std::size_t{is_number<Arguments>} + ... + 0);
    // Without a result, and with nothing but numbers or nothing at all to take, a function can
    // only change the object.
    if constexpr ((is_path<Arguments> || ... || false) || (std::is_void_v<Result> && places == sizeof...(Arguments))) return;
    constexpr bool gives_bytes = (is_for_bytes<Arguments> || ... || false);
    if (gives_bytes && dynamic_cast<ug_occurrence*>(&object)) return;
    std::size_t runs = 1;
    // Each place for a number multiplies the runs: two places and five numbers make 25. With no
    // numbers to ask, a getter that needs one is not called, which ask_properties relies on.
    for (std::size_t i = 0; i < places && !gives_bytes; i++) runs *= asked_numbers.size();
    for (std::size_t run = 0; run < runs; run++) {
        std::tuple<argument<Arguments>...> arguments;
        std::size_t left = run;
        auto choose = [&]<class T>(argument<T>& chosen) {
            if constexpr (is_number<T>) {
                // The run is read as a number whose digits choose the arguments. Of five numbers,
                // run 7 gives the first place digit 2 and the next digit 1, which are 1 and -1 in
                // near_numbers.
                chosen.value = static_cast<T>(asked_numbers[left % asked_numbers.size()]);
                left /= asked_numbers.size();
            }
        };
        // Stands outside the call so that it lives until the answers have been looked at.
        host_copies copies;  // what a host would free
        std::apply(
            [&](auto&... each) {
                (choose(each), ...);
                // Shared by all arguments and the result, so a count in one argument is known when
                // the list in the next is read.
                reader in;
                if constexpr (std::is_void_v<Result>) {
                    (object.*getter)(each.pass()...);
                    (each.look_at(in), ...);
                } else {
                    // Only a getter that returns an error code must write in any case.
                    const bool is_checked = checks_outputs && std::is_same_v<Result, VORAN_ERROR>;
                    if (is_checked) (std::ranges::fill(bytes_of(each), old_byte), ...);
                    Result result = (object.*getter)(each.pass()...);
                    // Must come before look_at(), which would follow a pointer made of old bytes.
                    if (is_checked && (is_old(each) || ...)) std::fprintf(stderr, "%s wrote no answer\n", name), std::abort();
                    (each.look_at(in), ...);
                    // Comes after the arguments, so a count among them also tells the length of a
                    // list that is returned.
                    if constexpr (!is_row_of_numbers<Result>) in(reader::answer, result);
                }
            },
            arguments);
    }
}

template <class Interface> void ask_getters(Interface& object) {
    visit_getters(&object, [&](const char* name, auto getter) { ask_getter(name, object, getter); });
}

template <class Interface> void ask_for(std::span<const std::int32_t> numbers, Interface& object, const char* text = asked_text) {
    // The values from before are put back at the end, so calls may be nested. The default for text
    // is taken anew at each call and keeps the current one.
    auto numbers_before = std::exchange(asked_numbers, numbers);
    auto text_before = std::exchange(asked_text, text);
    ask_getters(object);
    asked_numbers = numbers_before, asked_text = text_before;
}

// Its getters take the names of properties.
void ask_properties(UG_MATERIAL& material) {
    UG_PROPERTY_TABLE* table;
    if (material.GetPropertyTable(table) != VORAN_OK) return;
    for (std::int32_t i = 0; table && i < table->GetCount(); i++) {
        host_copies copies;
        char* name;
        // The empty list of numbers leaves out the getters that take an index. The others are
        // asked once for each name, which must stay valid until they are done.
        if (table->GetPropertyName(i, name) == VORAN_OK) ask_for({}, *table, name);
    }
}

}  // namespace

// Also resets the sum, so a call whose result is dropped clears what was asked before.
std::size_t take_answers() { return std::exchange(all_answers, 0); }

void ask_object(UG_ENTITY& object) {
    ask_getters(object);
    // The cast is passed only for its type, from which Interface is deduced. An object is asked
    // through each interface it has.
    visit_casts(&object, [&]<class Interface>(Interface* (*)(UG_ENTITY*)) {
        // The getters of these two are asked with the types of objects instead of small numbers.
        constexpr bool lists_types = std::is_same_v<Interface, UG_COMPONENT> || std::is_same_v<Interface, UG_REFERENCE_SET>;
        auto* as = dynamic_cast<Interface*>(&object);
        if (as) ask_for(lists_types ? std::span<const std::int32_t>(object_types) : near_numbers, *as);
    });
    if (auto* material = dynamic_cast<UG_MATERIAL*>(&object)) ask_properties(*material);
    if (auto* expression = dynamic_cast<UG_PART_EXPRESSION*>(&object)) ask_getters(*expression);
    if (auto* feature = dynamic_cast<UG_FEATURE*>(&object)) {
        ask_getters(*feature);
        visit_casts(feature, [&](auto cast) {
            if (auto* as = cast(feature)) ask_getters(*as);
        });
    }
    host_copies copies;
    if (char* text = UG_ANNOTATION::GetReadableText(&object)) note(std::string_view(text));
}

void ask_features(UG_FEATURES& features) {
    UG_FEAT_ITERATOR* all = features.GetFeatures();
    // Goes one beyond the last feature, so an id that the list gives for a wrong index is asked
    // about, too.
    for (std::int32_t i = 0; i <= all->GetCount(); i++) {
        auto id = static_cast<std::int32_t>(all->GetFeatureId(i));
        // One number means one run for each getter, with this id in every place.
        ask_for(std::span(&id, 1), features);
    }
}

void ask_part(UG_PART& part) {
    ask_getters(part);
    // The second round repeats the questions with types of objects, as small numbers alone would
    // not reach most lists.
    ask_for(object_types, part);
    UG_FEATURES* features;
    if (part.GetFeatures(&features) == VORAN_OK) ask_features(*features);
}

std::vector<ug_entity*> all_objects(ug_part& part) {
    std::vector<ug_entity*> found;
    // Everything is loaded before the stores are walked, since the walk sees only what they hold
    // by then. The values between history and last must have no gaps.
    for (int name = static_cast<int>(family::history); name <= static_cast<int>(family::last); name++)
        part.load_family(static_cast<family>(name));
    for (object_store* store : part.all_stores()) {
        for (const ug_om_class& stored : store->classes().classes) {
            for (const auto& object : store->objects_of(stored.name))
                if (object) found.push_back(object.get());
        }
    }
    return found;
}
void ask_all_objects(ug_part& part) {
    for (ug_entity* object : all_objects(part)) ask_object(*object);
}

void ask_components(UG_COMPONENT* component) {
    // Ends the recursion for a document without a root component and for children that are no
    // components.
    if (!component) return;
    ask_object(*component->GetEntity());
    for (std::int32_t type : object_types) {
        UG_ITERATOR* shown;
        component->GetEntities(static_cast<std::uint32_t>(type), &shown);
        for (std::int32_t i = 0; shown && i < shown->GetCount(); i++) ask_object(*shown->GetItem(i));
    }
    UG_ITERATOR* children = component->GetChildren();
    for (std::int32_t i = 0; children && i < children->GetCount(); i++) ask_components(UG_COMPONENT::cast(children->GetItem(i)));
}

bool ask_document(std::int32_t document) {
    UG_PART* part = VORAN::GetRootPart(document);
    if (!part) return false;
    ask_part(*part);
    // This order is part of the result: the same answers in another order give another sum.
    ask_all_objects(part_behind(*part));
    ask_components(VORAN::GetRootComponent(document));
    // Called only to see that it works, and its result is not noted.
    VORAN::GetBom(document);
    return true;
}

}  // namespace voran
