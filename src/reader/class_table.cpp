/*
 * Reads the classes of a section, the ranges of their objects and the tags, then answers questions
 * about them. The constructor, read_objects and read_tags have to run in this order, as they go on
 * from one position in the shared stream in_. Objects are numbered class by class, so a class owns
 * the numbers from first up to first + count, and these numbers index starts_, ends_ and tags_.
 * Stored offsets count from bias_ bytes into the section. Only the order by tag is built later, at
 * the first question for a tag.
 */
#include "reader/class_table.h"

#include "reader/text.h"

#include <algorithm>
#include <numeric>

namespace voran {
namespace {

// Optional values exist in these kinds of stores.
bool has_members(int kind, int version) {
    if (kind == 1 || kind == 3 || kind == 9 || kind == 19) return version >= 20;
    return kind == 83 && version >= 34;
}

// Test builds have the class versions from the first on, releases the last one.
struct display_root_version {
    int first, last, version;
};
constexpr display_root_version display_root_versions[] = {
    {5, 5, 13},   {6, 6, 14},   {10, 10, 15}, {11, 11, 16}, {14, 14, 17}, {19, 19, 18}, {25, 25, 19},
    {27, 27, 20}, {29, 29, 21}, {31, 31, 24}, {33, 33, 25}, {35, 35, 26}, {36, 36, 27}, {37, 37, 28},
    {38, 41, 29}, {42, 43, 30}, {44, 47, 31}, {48, 49, 32}, {50, 50, 32}, {51, 51, 32}, {53, 53, 33},
};

constexpr int deepest_class = 100;  // real ones reach 14

// An empty name passes too.
bool is_name(std::string_view name) {
    return std::ranges::all_of(name, [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == ':';
    });
}

// Names are compared again and again, so an endless one would take the time of all of them.
std::string_view class_name_in(std::string_view stored) { return without_namespace(stored).substr(0, 250); }

// The indexes come from the file, so negative ones and those past the end are refused before the
// access.
auto& item(auto& list, std::int32_t i) {
    if (i < 0 || static_cast<std::size_t>(i) >= list.size()) throw VORAN_FILE_CORRUPTED;
    return list[static_cast<std::size_t>(i)];
}

// The objects that have a tag, by it. A part has thousands of them: by eleven bits at a time this takes a tenth of what comparing does.
std::vector<std::uint32_t> sort_by_tag(const std::vector<std::int32_t>& tags) {
    // A radix sort from the lowest digit up. Each pass keeps the order of equal digits, so objects
    // with the same tag stay in the order of their numbers, which object_with_tag relies on.
    std::vector<std::uint32_t> objects;
    std::uint32_t all_bits = 0;
    for (std::uint32_t i = 0; i < tags.size(); i++)
        if (tags[i] != 0) objects.push_back(i), all_bits |= static_cast<std::uint32_t>(tags[i]);
    std::vector<std::uint32_t> sorted(objects.size());
    // Stops when no tag has higher bits: one pass is enough for tags up to 2047, two up to
    // 4194303. A negative tag has its top bit set and takes all three.
    for (int shift = 0; shift < 32 && all_bits >> shift != 0; shift += 11) {
        auto digits = [&](std::uint32_t object) { return static_cast<std::uint32_t>(tags[object]) >> shift & 2047; };
        std::array<std::uint32_t, 2049> places{};
        // Counting one place higher makes the sums tell where the objects of a digit begin. Digits
        // 5, 2, 5 give place 0 for digit 2 and place 1 for digit 5, so the three objects go to 1,
        // 0 and 2.
        for (std::uint32_t object : objects) places[digits(object) + 1]++;
        std::partial_sum(places.begin(), places.end(), places.begin());
        for (std::uint32_t object : objects) sorted[places[digits(object)]++] = object;
        objects.swap(sorted);
    }
    return objects;
}

}  // namespace

// The section is only viewed, not copied, so its bytes must outlive the table. The given version
// decides how the classes are read; afterwards the class of the root may correct it.
class_table::class_table(std::span<const std::byte> section, int version, bool big_endian, memory_budget* budget)
    : version(version), budget_(budget), section_(section), in_(section, big_endian), bias_(version >= 35 ? 12 : 4) {
    in_.seek(bias_ - 4);  // of the length, which has 64 bits since NX 1847, the last ones are enough
    // As an unsigned number, a length with its top bit set is too large instead of negative.
    if (static_cast<std::uint32_t>(in_.read_int32_be()) > section.size()) throw VORAN_READ_FAILED;
    if (text(7).substr(0, 2) != "OM") throw VORAN_FILE_CORRUPTED;
    in_.read_bytes(4);
    auto encoding = in_.read_bytes(4);
    // The four bytes are taken as one word in the section's byte order: its lowest byte is first
    // in a little-endian section and last in a big-endian one. The next one is the kind of store.
    is_packed = encoding[big_endian ? 3 : 0] == std::byte{'%'};
    store_kind_ = static_cast<std::uint8_t>(encoding[big_endian ? 2 : 1]);
    in_.read_bytes(4);
    loader_text = text(in_.read_int32());
    saved_file_name = text(in_.read_int32()).substr(0, longest_path);
    // Eight numbers follow in a fixed order; `unknown` takes the three that are only passed over.
    std::int32_t class_count = 0, unknown = 0;
    for (std::int32_t* number :
         {&most_objects_, &unknown, &unknown, &class_count, &extra_count_, &unknown, &part_references_at_, &extras_at_})
        *number = in_.read_int32();
    // Each class takes some ten bytes at least.
    if (class_count < 0 || static_cast<std::size_t>(class_count) > in_.left()) throw VORAN_READ_FAILED;
    charge(section.size() + static_cast<std::size_t>(class_count) * sizeof(ug_om_class));
    classes.resize(static_cast<std::size_t>(class_count));
    version < 34 ? read_classes() : read_classes_since_nx12();
    // An odd class name doesn't stop the reading, it only marks the table.
    is_damaged = !std::ranges::all_of(classes, is_name, &ug_om_class::name);
    int stated = version < 34 ? version_of_display_root(false) : 0;
    // 0 means that the root tells nothing. In the two pairs that follow, the given version is kept
    // although the root states another.
    bool is_known_better = stated == 0 || (version == 22 && stated == 21) || (version == 23 && stated == 24);
    // The parameter hides the member of the same name, hence the "this".
    if (!is_known_better) this->version = stated;
}

std::string_view class_table::text(std::int64_t length) { return as_text(in_.read_bytes(length)); }

void class_table::read_classes() {
    // The parents of all classes stand together in front of the other fields, so this loop has to
    // finish first.
    for (ug_om_class& c : classes) c.parent = in_.read_int16();
    for (ug_om_class& c : classes) {
        if (in_.read_u8() != 6) throw VORAN_FILE_CORRUPTED;
        c.table_name = text(in_.read_int16());
        c.version = in_.read_int32();
        c.name = class_name_in(text(in_.read_int16()));
        in_.read_int32();
    }
}

void class_table::read_classes_since_nx12() {
    // The ninth word was put in front of the last two.
    part_references_at_ = extras_at_;
    // With a, b and c as the last three words, the constructor has stored a and b. Now
    // part_references_at_ is b and extras_at_ is c.
    extras_at_ = in_.read_int32();
    // The words before this are never packed. count_objects switches packing off again behind the
    // counts.
    in_.set_packed(is_packed);
    struct name {
        std::string_view text;
        std::int32_t version;
    };
    std::vector<name> names(in_.read_count(6));
    for (name& n : names) n.text = text(in_.read_int16()), n.version = in_.read_int32();
    for (ug_om_class& c : classes) {
        // Classes refer to their table name and version by an index, so several can share one
        // entry.
        const name& n = item(names, in_.read_int16());
        c.table_name = n.text;
        c.version = n.version;
        c.name = class_name_in(text(in_.read_int16()));
        in_.read_int32();
        c.parent = in_.read_int16();
        in_.read_bytes(8);
    }
}

int class_table::version_of_display_root(bool in_test_builds) const {
    const ug_om_class* root = find_class("DISPLAY_root");
    for (const display_root_version& row : display_root_versions) {
        // A test build matches from first to last, a release only the last: root version 39 gives
        // 29 in a test build and 0 in a release. Versions between the rows give 0 as well.
        if (!root || root->version > row.last || root->version < (in_test_builds ? row.first : row.last)) continue;
        bool is_first_nx5 = row.version == 24 && find_class("OM::TaggedObject");  // it still had the root of NX 4
        return is_first_nx5 ? 25 : row.version;
    }
    return 0;
}

void class_table::read_members() {
    // Nothing is read in this case, and the stream already stands at the object counts.
    if (!has_members(store_kind_, version)) return;
    bool is_new = version >= 34;
    if (!is_new && text(7) != "opt_att") throw VORAN_FILE_CORRUPTED;
    const std::size_t count = in_.read_count(is_new ? 8 : 11);
    charge(count * sizeof members[0]);
    members.resize(count);
    for (optional_member& m : members) {
        if (is_new) {
            // Since version 34 the owner is an index into the classes; before, its name is spelled
            // out and loses its namespace here.
            m.owner = item(classes, in_.read_int16()).name;
        } else {
            if (in_.read_u8() != 7) throw VORAN_FILE_CORRUPTED;
            text(in_.read_int16());
            in_.read_int32();
            m.owner = without_namespace(text(in_.read_int16()));
        }
        m.member = text(in_.read_int16());
        in_.read_int32();
    }
}

// Turns counts into ranges of object numbers: counts 3, 0 and 2 give first 0, 3 and 3, and five
// objects in all.
void class_table::count_objects() {
    for (ug_om_class& c : classes) c.count = static_cast<std::uint32_t>(in_.read_int32());
    in_.set_packed(false);
    if (version >= 34)
        for (ug_om_class& c : classes) c.data = in_.read_fixed<std::uint32_t>();

    std::uint64_t objects = 0;
    // Before version 32 this stays null, derives_from then says no, and the counts remain as
    // stored.
    const ug_om_class* inner = version >= 32 ? find_class("OM::SubObject") : nullptr;
    for (ug_om_class& c : classes) {
        // Parts of other objects are counted, but stand inside of them.
        if (c.count != 0 && derives_from(c, inner)) c.count = 0;
        c.first = static_cast<std::uint32_t>(objects);
        objects += c.count;
        // A start of four bytes is still to be read for each object, so a larger sum can't be
        // true. The test inside the loop also stops a bad sum before `first` could be cut to 32
        // bits.
        if (objects > in_.left() / 4) throw VORAN_FILE_CORRUPTED;
    }
    object_count_ = static_cast<std::uint32_t>(objects);
    // The sign is tested first, as the cast would turn a negative limit into a huge one.
    if (most_objects_ < 0 || object_count_ > static_cast<std::uint32_t>(most_objects_)) throw VORAN_FILE_CORRUPTED;
    if (extra_count_ < 0 || static_cast<std::size_t>(extra_count_) > section_.size()) throw VORAN_READ_FAILED;
}

// The walk starts at the parent, so a class doesn't count as derived from itself. A null base
// gives false.
bool class_table::derives_from(const ug_om_class& from, const ug_om_class* base) const {
    const ug_om_class* c = &from;
    // Parents come from the file and could form a circle; the limit ends the walk.
    for (int steps = 0; steps < deepest_class && base; steps++) {
        if (c->parent < 0 || static_cast<std::size_t>(c->parent) >= classes.size()) return false;
        c = &classes[static_cast<std::size_t>(c->parent)];
        if (c == base) return true;
    }
    return false;
}

void class_table::read_objects() {
    read_members();
    count_objects();
    charge(object_count_ * (sizeof starts_[0] + sizeof ends_[0] + sizeof tags_[0]));
    starts_.resize(object_count_);
    for (std::uint32_t& start : starts_) start = in_.read_fixed<std::uint32_t>();
    // This number stands between the starts and the tags, so it must be read even though only its
    // limit matters.
    if (in_.read_int32() > most_objects_) throw VORAN_FILE_CORRUPTED;
    // Nothing is stored twice, or a small file could fill the memory.
    if (!std::is_sorted(starts_.begin(), starts_.end())) throw VORAN_FILE_CORRUPTED;
    for (ug_om_class& c : classes) {
        if (c.data == 0) continue;
        // The data of a class lie between the start of the object before it and its own first
        // object. The test of count comes first, because an empty class at the end has a `first`
        // past the last start.
        if (c.count == 0 || c.data > starts_[c.first] || (c.first > 0 && c.data < starts_[c.first - 1]))
            throw VORAN_FILE_CORRUPTED;
        read_shared_texts(c);
    }
    find_ends();
}

// An object ends where the next one begins; the last of a class where the data of the next class begin, when it has any.
void class_table::find_ends() {
    ends_.resize(object_count_);
    // The part references bound the last object only when they have a place in front of the
    // extras.
    auto end = static_cast<std::uint32_t>(0 < part_references_at_ && part_references_at_ < extras_at_ ? part_references_at_
                                                                                                      : extras_at_);
    // Goes backwards and carries the end along: starts 10, 30 and 50 with a last end of 90 give
    // the ends 30, 50 and 90. If the third object opens a class with data at 45, the second one
    // ends at 45 instead.
    for (auto c = classes.rbegin(); c != classes.rend(); ++c) {
        for (std::uint32_t i = c->first + c->count; i-- > c->first;) {
            ends_[i] = end;
            end = starts_[i];
        }
        if (c->data != 0) end = c->data;
    }
}

// Needs the ranges from read_objects. Tags are stored only for classes derived from the base; the
// other objects keep 0, which sort_by_tag leaves out.
void class_table::read_tags() {
    const ug_om_class* base = find_class(version >= 25 ? "OM::TaggedObject" : "OM_tagged_object");
    if (!base) throw VORAN_READ_FAILED;
    tags_.resize(object_count_);
    for (ug_om_class& c : classes) {
        c.is_tagged = c.count != 0 && derives_from(c, base);
        if (!c.is_tagged) continue;
        for (std::uint32_t i = c.first; i < c.first + c.count; i++) tags_[i] = in_.read_int32();
    }
}

// Of two objects with the same tag the later one counts. Most parts are read without this question, so their tags are never sorted.
std::optional<std::uint32_t> class_table::object_with_tag(std::int32_t tag) const {
    std::scoped_lock hold(sorting_);  // std::call_once would stay locked on Windows when memory runs out
    // Built under the lock by the first caller. When sorting throws, by_tag_ stays unset and the
    // next call tries again.
    if (!by_tag_) by_tag_ = sort_by_tag(tags_);
    auto tag_of = [&](std::uint32_t object) { return static_cast<std::uint32_t>(tags_[object]); };
    // Compares without sign, as the sort did. In the tags 4, 7, 7, 9 a search for 7 stops at the
    // 9, and one step back is the later 7.
    auto behind = std::ranges::upper_bound(*by_tag_, static_cast<std::uint32_t>(tag), {}, tag_of);
    if (behind == by_tag_->begin() || tags_[*std::prev(behind)] != tag) return std::nullopt;
    return *std::prev(behind);
}

const ug_om_class* class_table::find_class(std::string_view name) const {
    auto found = std::find_if(classes.begin(), classes.end(), [&](const ug_om_class& c) { return c.name == name; });
    return found == classes.end() ? nullptr : &*found;
}

// Finds the first class whose range ends behind the object, which also skips empty classes: with
// counts 3, 0 and 2 the ends are 3, 3 and 5, so object 3 is in class 2. A number that no object
// has gives the count of classes, which is no valid index.
int class_table::class_of(std::uint32_t object) const {
    auto behind = std::upper_bound(classes.begin(), classes.end(), object,
                                   [](std::uint32_t o, const ug_om_class& c) { return o < c.first + c.count; });
    return static_cast<int>(behind - classes.begin());
}

ug_om_stream class_table::object_bytes(std::uint32_t object) const {
    std::uint64_t start = starts_[object], end = ends_[object];
    // The offsets were widened to 64 bits, so adding bias_ can't wrap. An end before its start is
    // possible when the stored place of the extras is too low.
    if (end < start || end + bias_ > section_.size()) throw VORAN_READ_FAILED;
    return ug_om_stream(section_.subspan(start + bias_, end - start), in_.is_big_endian(), is_packed);
}

ug_om_stream class_table::stream_from(std::int32_t offset) const {
    std::uint64_t start = static_cast<std::uint32_t>(offset) + bias_;
    if (start > section_.size()) throw VORAN_READ_FAILED;
    return ug_om_stream(section_.subspan(start), in_.is_big_endian(), is_packed);
}

// Two counts, then the texts. Damaged texts cost only themselves.
void class_table::read_shared_texts(ug_om_class& of) try {
    // The texts fill the space up to the first object of the class; read_objects has checked that
    // it isn't negative.
    auto bytes = stream_from(static_cast<std::int32_t>(of.data)).read_bytes(starts_[of.first] - of.data);
    ug_om_stream in(bytes, in_.is_big_endian(), is_packed);
    // Braces are evaluated from left to right, so the first count read belongs to the first list.
    std::size_t counts[] = {in.read_count(), in.read_count()};
    charge((counts[0] + counts[1]) * sizeof(std::string_view));
    for (int list : {0, 1})
        for (std::size_t i = 0; i < counts[list]; i++) of.shared_texts[list].push_back(as_text(in.read_bytes(in.read_int32())));
} catch (VORAN_ERROR) {
    // Half-read lists are dropped, so shared_text gives empty texts for this class.
    for (auto& list : of.shared_texts) list.clear();
    is_damaged = true;
}

// The object must exist, while a number outside of the list is allowed and gives an empty text.
std::string_view class_table::shared_text(std::uint32_t object, bool second_list, std::int32_t number) const {
    const auto& texts = classes[static_cast<std::size_t>(class_of(object))].shared_texts[second_list];
    if (number < 0 || static_cast<std::size_t>(number) >= texts.size()) return {};
    return texts[static_cast<std::size_t>(number)];
}

ug_om_stream class_table::part_references() const {
    // Without a place, or with the extras in front of it, there are no references and the stream
    // is empty.
    if (part_references_at_ <= 0 || extras_at_ < part_references_at_) return {};
    auto region = stream_from(part_references_at_);
    auto bytes = region.read_bytes(extras_at_ - part_references_at_);
    return ug_om_stream(bytes, in_.is_big_endian());
}

}  // namespace voran
