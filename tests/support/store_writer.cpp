/*
 * Builds the bytes of one section out of classes, their objects and references. Callers first
 * declare classes and add objects; bytes then numbers the objects, writes the content and last the
 * table that goes in front of it. The order matters, since writing records may add classes and
 * members that the table must list. Class and member numbers are indexes into classes_ and
 * members_, which only grow at the end, so a number once written stays right.
 */
#include "store_writer.h"

#include <algorithm>
#include <cctype>

namespace voran {
namespace {

// Lets both spellings find the same class: "UGS::OM::RootObject" and "OM::RootObject" are one.
std::string_view without_ugs(std::string_view name) { return name.starts_with("UGS::") ? name.substr(5) : name; }

// "UGS::OM::TaggedObject" since NX 5, "OM_tagged_object" before.
std::string stored_name(std::string_view name, int version) {
    if (version >= 25) return "UGS::" + std::string(name);
    // Names outside "OM::" have no old form here, so a caller must pass the one that fits the
    // version.
    if (!name.starts_with("OM::")) return std::string(name);
    std::string old = "OM";
    // Each capital brings its own underscore, the first one too: "TaggedObject" becomes
    // "_tagged_object" behind "OM".
    for (char c : name.substr(4)) {
        if (std::isupper(c)) old += '_';
        old += static_cast<char>(std::tolower(c));
    }
    return old;
}

void add_text(number_writer& out, std::string_view text) {
    out.add_int16(static_cast<std::int16_t>(text.size()));
    out.add_bytes(text);
}

void add_long_text(number_writer& out, std::string_view text) {
    out.add_fixed(static_cast<std::int32_t>(text.size()));
    out.add_bytes(text);
}

template <class T> std::int32_t size_of(const T& list) { return static_cast<std::int32_t>(list.size()); }

}  // namespace

// The reference stays valid while more objects are added, since a deque doesn't move its elements
// when it grows at the end. Links between records rely on that, as they keep addresses.
record_writer& store_writer::add(std::string_view class_name, std::string_view parent) {
    record_writer& object = declare(class_name, parent).objects.emplace_back();
    object.tag = next_tag_++;
    return object;
}

class_writer& store_writer::declare(std::string_view class_name, std::string_view parent) {
    std::string_view name = without_ugs(class_name);
    auto known = std::find_if(classes_.begin(), classes_.end(), [&](const class_writer& c) { return c.name == name; });
    // The parent counts only at the first declaration; for a known class it is ignored.
    if (known != classes_.end()) return *known;
    return classes_.emplace_back(class_writer{std::string(name), std::string(without_ugs(parent))});
}

// The result is the place in references_, from 0. It becomes a number behind the objects only when
// a record is written.
extra_object store_writer::add_reference(int file, int tag) {
    references_.push_back({file, tag});
    return {size_of(references_) - 1};
}

// Declares a class that isn't known yet, so asking for a number can lengthen classes_. The search
// ends because declare returns an element of that deque.
int store_writer::class_number(std::string_view name) {
    if (name.empty()) return -1;
    const class_writer* wanted = &declare(name);
    int number = 0;
    while (&classes_[static_cast<std::size_t>(number)] != wanted) number++;
    return number;
}

int store_writer::member_number(std::string_view owner, std::string_view name) {
    // The owner must be among the classes too, since the table since NX 12 names it by its number.
    class_number(owner);
    auto known =
        std::find_if(members_.begin(), members_.end(), [&](const member& m) { return m.owner == owner && m.name == name; });
    // The insertion is at the end, so the members before keep their numbers.
    if (known == members_.end()) known = members_.insert(known, {std::string(owner), std::string(name)});
    return static_cast<int>(known - members_.begin());
}

int store_writer::object_count() const {
    int count = 0;
    for (const class_writer& c : classes_) count += size_of(c.objects);
    return count;
}

bool store_writer::derives_from(const class_writer& c, std::string_view base) {
    // Starts with the parent, so a class doesn't derive from itself.
    for (const class_writer* up = &c; !up->parent.empty(); up = &declare(up->parent))
        if (up->parent == base) return true;
    return false;
}

// Numbers run class by class, tags in the order of the add calls. Adding to new classes A, B and A
// again gives the tags 2, 3, 4 but the numbers 0, 2, 1 when nothing else has objects.
void store_writer::number_objects() {
    int number = 0;
    for (class_writer& c : classes_)
        for (record_writer& object : c.objects) object.number_ = number++;
}

// Writing a record may declare more classes, but none of them has objects.
store_writer::places store_writer::write_content(number_writer& out, int version, const saving_release& saved_by) {
    places at{};
    auto place = [&] { return static_cast<std::uint32_t>(out.bytes.size()); };
    // Goes by index, as a record may declare classes meanwhile and that would invalidate
    // iterators; the reference c stays valid. Classes declared on the way are reached too, so each
    // class gets its entry in shared_texts.
    for (std::size_t i = 0; i < classes_.size(); i++) {
        const class_writer& c = classes_[i];
        bool has_texts = version >= 34 && !(c.shared_texts[0].empty() && c.shared_texts[1].empty());
        // An empty optional, not 0, says that there are none, because 0 is a true place at the
        // start of the content.
        at.shared_texts.push_back(has_texts ? std::optional(place()) : std::nullopt);
        if (has_texts) write_shared_texts(out, c);
        for (const record_writer& object : c.objects) {
            at.objects.push_back(place());
            object.write(out, {*this, version, object.number_, saved_by});
        }
    }
    at.files = place();
    if (version <= 27) write_files(out);
    at.references = place();
    write_references(out, version);
    return at;
}

void store_writer::write_shared_texts(number_writer& out, const class_writer& c) const {
    // Both counts come first, then the texts of both lists, each with a length that includes its
    // closing zero.
    for (const auto& list : c.shared_texts) out.add_int32(size_of(list));
    for (const auto& list : c.shared_texts) {
        for (const std::string& text : list) {
            out.add_int32(size_of(text) + 1);
            out.add_bytes(text);
            out.add_u8(0);
        }
    }
}

void store_writer::write_files(number_writer& out) const {
    for (const referenced_file& f : files) {
        add_long_text(out, "2RM" + f.name + " " + f.section);
        add_long_text(out, f.folder);
        out.add_fixed(size_of(f.saves));
        for (std::int32_t time : f.saves) out.add_fixed(time), out.add_fixed(0);
    }
}

void store_writer::write_references(number_writer& out, int version) const {
    for (const reference& r : references_) {
        out.add_u8(5);
        out.add_int32(r.file);
        out.add_int32(r.tag);
        out.add_int32(0);
        // The fields came one at a time: version 28 has the letter but not this second zero, 29
        // has both.
        if (version >= 29) out.add_int32(0);
        if (version >= 28) out.add_u8('N');
    }
}

std::vector<std::byte> store_writer::bytes(const section_form& form) {
    // Given data is returned as it is, without a table or length, and the form has no effect.
    if (!data.empty()) return data;
    declare("OM::TaggedObject");
    // Declares the missing parents now, since the table loops over classes_ and must not lengthen
    // it by asking for a parent's number. The index also reaches classes added here.
    for (std::size_t i = 0; i < classes_.size(); i++) class_number(classes_[i].parent);
    // Must come before the content, where a record may refer to an object of a later class.
    number_objects();
    number_writer content(form.is_big_endian, form.is_packed);
    places at = write_content(content, form.version, {form.release, form.version});
    if (form.version >= 33) content.bytes.resize(content.bytes.size() + 12);  // a checksum

    // The table holds the places of the objects behind it, so its size must be known first.
    number_writer measured(form.is_big_endian), out(form.is_big_endian);
    // Written once with 0 just to learn its size, then again with that size. This works as long as
    // the places take the same room whatever their value.
    write_table(measured, form, at, 0);
    std::uint64_t length = measured.bytes.size() + content.bytes.size();
    if (form.version >= 35) out.add_fixed(std::int32_t{-1});
    // The highest byte comes first, whatever byte order the form asks for: a length of 0x1234
    // gives 00 00 12 34 before version 35. The length doesn't count itself or the -1.
    for (int i = form.version >= 35 ? 7 : 3; i >= 0; i--) out.add_u8(static_cast<int>(length >> 8 * i & 0xFF));
    write_table(out, form, at, static_cast<std::uint32_t>(measured.bytes.size()));
    out.add_bytes(content.bytes);
    return out.bytes;
}

void store_writer::write_table(number_writer& out, const section_form& form, const places& at, std::uint32_t table_size) {
    // The 7 is needed, since a view made from the bare literal would end at its first zero.
    out.add_bytes(std::string_view("OM\1\1\0\0\0", 7));
    out.add_fixed(std::int32_t{8});
    int kind = form.version >= 33 ? 18 : 2;
    if (!members_.empty()) kind++;
    // The low byte tells packed from unpacked and the next one holds the kind: packed in version
    // 34 with members gives 19, so 0x1325.
    out.add_fixed((form.is_packed ? '%' : '!') | kind << 8);
    out.add_fixed(std::int32_t{0});
    add_long_text(out, "Intel x86/Windows NT");
    add_long_text(out, form.saved_file_name);

    bool has_files = form.version <= 27;
    // Places in the content become places from the start of the table: 120 with a table of 500
    // bytes is 620.
    std::uint32_t files_at = has_files ? table_size + at.files : 0, references_at = table_size + at.references;
    std::int32_t objects = object_count();
    for (std::int32_t word : {objects, 1, 0, size_of(classes_), size_of(references_), size_of(files)}) out.add_fixed(word);
    if (form.version >= 34) out.add_fixed(std::int32_t{0});
    out.add_fixed(files_at);
    out.add_fixed(references_at);

    if (form.version < 34) {
        write_classes(out, form.version);
    } else {
        // Only the classes and counts of the table are packed, and only since version 34, so the
        // flag is put back below.
        out.packed = form.is_packed;
        write_classes_since_nx12(out);
    }
    // A claimed count changes this entry alone; the total above and the places below follow the
    // true objects.
    for (const class_writer& c : classes_) out.add_int32(c.claimed_count.value_or(size_of(c.objects)));
    out.packed = false;
    if (form.version >= 34)
        for (auto texts : at.shared_texts) out.add_fixed(texts ? table_size + *texts : 0);
    for (std::uint32_t object : at.objects) out.add_fixed(table_size + object);
    out.add_fixed(objects);
    for (const class_writer& c : classes_) {
        if (!derives_from(c, "OM::TaggedObject")) continue;
        for (const record_writer& object : c.objects) out.add_fixed(object.tag);
    }
}

void store_writer::write_classes(number_writer& out, int version) {
    // The parents of all classes stand together before the names; a class without a parent has -1.
    for (const class_writer& c : classes_) out.add_int16(static_cast<std::int16_t>(class_number(c.parent)));
    for (const class_writer& c : classes_) {
        out.add_u8(6);
        add_text(out, stored_name(c.name, version));
        out.add_fixed(c.version);
        add_text(out, stored_name(c.name, version));
        out.add_fixed(std::int32_t{0});
    }
    // Members are written by the names of their owners here, and not at all before version 20.
    if (version < 20 || members_.empty()) return;
    out.add_bytes("opt_att");
    out.add_fixed(size_of(members_));
    for (const member& m : members_) {
        out.add_u8(7);
        add_text(out, "");
        out.add_fixed(std::int32_t{0});
        add_text(out, stored_name(m.owner, version));
        add_text(out, m.name);
        out.add_fixed(std::int32_t{0});
    }
}

// Table names and versions stand in a list of their own.
void store_writer::write_classes_since_nx12(number_writer& out) {
    out.add_int32(size_of(classes_));
    for (const class_writer& c : classes_) {
        add_text(out, stored_name(c.name, 34));
        out.add_int32(c.version);
    }
    for (int i = 0; i < size_of(classes_); i++) {
        // The number leads to the entry with the same index in the list above, which holds the
        // version.
        out.add_int16(static_cast<std::int16_t>(i));
        add_text(out, stored_name(classes_[i].name, 34));
        out.add_int32(0);
        out.add_int16(static_cast<std::int16_t>(class_number(classes_[i].parent)));
        out.add_fixed(std::int64_t{0});
    }
    if (members_.empty()) return;
    out.add_int32(size_of(members_));
    for (const member& m : members_) {
        out.add_int16(static_cast<std::int16_t>(class_number(m.owner)));
        add_text(out, m.name);
        out.add_int32(0);
    }
}

}  // namespace voran
