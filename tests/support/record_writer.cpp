/*
 * Collects the fields of one stored record and turns them into bytes later. The letter methods, S,
 * D and area only append to lists. The bytes are made when store_writer calls write with a place,
 * since the version, the object numbers and the class numbers are known only then. write picks the
 * fields that hold for the version and hands each value to write_value, which goes on to
 * write_reference or write_header where the letter asks for it. Writing a class or a member can
 * add it to the store's lists, so records must be written before the store's table.
 */
#include "record_writer.h"

#include "store_writer.h"

namespace voran {

// The range set by since and until goes into this one field and is then reset to 0 to 99, so the
// next field holds for all versions again unless it gets a range of its own.
record_writer& record_writer::add(char letter, std::vector<value> values) {
    fields_.push_back({letter, std::move(values), first_, last_});
    first_ = 0, last_ = 99;
    return *this;
}

// The three ranges don't overlap, so a version gets one set of four numbers: S(3, 0) gives 3, 0,
// 0, 0 in version 25 but 0, 3, 0, 0 in versions 20 and 28.
record_writer& record_writer::S(int subtype, int status) {
    until(20).h(0, subtype, status, 0);
    since(21).until(27).h(subtype, status, 0, 0);
    return since(28).h(0, subtype, status, 0);
}

// Font and width share one word: font 1 and width 2 give 0x0201. It stands in 32 bits before
// colour and layer since version 30, and in 16 bits behind them up to 29.
record_writer& record_writer::D(int colour, int layer, int font, int width) {
    int word = font | width << 8;
    return since(30).i(word).h(colour, layer).until(29).h(word);
}

record_writer& record_writer::area(std::string kind, record_writer content) {
    areas_.push_back({std::move(kind), "", "", std::move(content)});
    return *this;
}

record_writer& record_writer::option(std::string owner, std::string member, std::string kind, record_writer content) {
    options_.push_back({std::move(kind), std::move(owner), std::move(member), std::move(content)});
    return *this;
}

record_writer& record_writer::name(std::string text) {
    return area("RM_one_complex_record_area", record_writer().i(0x70166).c("NAMREC").s(std::move(text)).i(0));
}

record_writer& record_writer::attribute(std::string title, std::string value, std::string category) {
    record_writer content;
    // One zero in either case: 16 bits wide up to version 31, 32 bits since 32.
    content.until(31).h(0).since(32).i(0).s(std::move(title)).s(std::move(value));
    if (category.empty()) return area("Attr::LWStringTAttribute", std::move(content));
    return area("Attr::LWStringCAttribute", std::move(content.s(std::move(category))));
}

void record_writer::write(number_writer& out, const record_place& place) const {
    for (const field& f : fields_) {
        // Both ends of the range belong to it. The condition is asked only when there is one, as
        // calling an empty std::function throws.
        if (place.version < f.first || place.version > f.last || (f.holds && !f.holds(place.saved_by))) continue;
        for (const value& v : f.values) write_value(out, place, f.letter, v);
    }
}

void record_writer::write_value(number_writer& out, const record_place& place, char letter, const value& v) const {
    // std::get throws when the kind of the value doesn't fit the letter, so a wrong pair ends the
    // writing instead of giving wrong bytes.
    auto integer = [&] { return std::get<std::int64_t>(v); };
    auto text = [&]() -> const std::string& { return std::get<std::string>(v); };
    switch (letter) {
    case 'b': out.add_u8(static_cast<int>(integer())); break;
    case 'h': out.add_int16(static_cast<std::int16_t>(integer())); break;
    case 'i': out.add_int32(static_cast<std::int32_t>(integer())); break;
    case 'q': out.add_int64(integer()); break;
    case 'x': out.add_index(static_cast<std::int32_t>(integer())); break;
    case 'f': out.add_fixed(static_cast<float>(std::get<double>(v))); break;
    case 'd': out.add_double(std::get<double>(v)); break;
    case 'r': write_reference(out, place, v); break;
    case 'c': out.add_int16(static_cast<std::int16_t>(place.store.class_number(text()))); break;
    case 's':
        out.add_u8(3);
        // The length counts the closing zero: "ab" is written as 3, 3, 'a', 'b', 0.
        out.add_int32(static_cast<std::int32_t>(text().size() + 1));
        out.add_bytes(text());
        out.add_u8(0);
        break;
    case 'n':
        out.add_int32(static_cast<std::int32_t>(text().size()));
        out.add_bytes(text());
        break;
    case 't':
        out.add_int16(static_cast<std::int16_t>(text().size()));
        out.add_bytes(text());
        break;
    case 'R': out.add_bytes(text()); break;
    case 'H': write_header(out, place); break;
    }
}

void record_writer::write_reference(number_writer& out, const record_place& place, const value& to) const {
    if (auto extra = std::get_if<extra_object>(&to)) {
        if (out.packed) return out.add_extra(extra->number);
        // Unpacked, extra objects are numbered on from the real ones: with 10 objects in the
        // store, extra object 2 has the index 12.
        return out.add_index(place.store.object_count() + extra->number);
    }
    auto object = std::get_if<const record_writer*>(&to);
    // A linked record is kept by its address, and its number is read only here, so objects may
    // refer to ones added later. number_objects must have run before.
    int number = object ? (*object)->number_ : static_cast<int>(std::get<std::int64_t>(to));
    int distance = number - place.number;
    // The near form takes distances from -64 to 63. From object 100, object 163 is near and 164 is
    // not. -1, for no object, must stay absolute even when the distance would fit.
    if (out.packed && number >= 0 && distance >= -64 && distance < 64) return out.add_near(distance);
    out.add_absolute(number);
}

void record_writer::write_header(number_writer& out, const record_place& place) const {
    out.add_int16(0);
    out.add_int16(0);
    out.add_absolute(-1);
    if (place.version < 21) return write_areas(out, place);
    for (const linked& o : options_) write_value(out, place, 'c', o.kind);
    bool is_old = place.version < 25;
    // All areas together take one class entry, the last one. Their own classes follow inside it,
    // from write_areas.
    if (!areas_.empty()) write_value(out, place, 'c', is_old ? "OM_opt_pointer_value" : "OM::OptPointerValue");
    out.add_int16(-1);
    if (!areas_.empty()) {
        out.add_index(place.store.member_number("RM_entity", "first_record_area"));
        write_areas(out, place);
    }
    // As the areas' class came last in the list, their content came first; the options now follow
    // from last to first.
    for (const linked& o : reversed(options_)) {
        out.add_index(place.store.member_number(o.owner, o.member));
        o.content.write(out, place);
    }
}

// The contents stand in the reverse order of their classes.
void record_writer::write_areas(number_writer& out, const record_place& place) const {
    for (const linked& a : areas_) write_value(out, place, 'c', a.kind);
    // Ends the list of classes; without areas it is all that is written.
    out.add_int16(-1);
    for (const linked& a : reversed(areas_)) a.content.write(out, place);
}

}  // namespace voran
