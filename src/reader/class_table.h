#pragma once

#include "reader/memory_budget.h"
#include "reader/om_stream.h"
#include "reader/release.h"

#include <array>
#include <mutex>
#include <optional>
#include <string_view>
#include <vector>

namespace voran {

// "UGS::Solid::Body" since NX 5, "SOLID_body" before: the rest of the library does without the namespace.
constexpr std::string_view without_namespace(std::string_view name) { return name.starts_with("UGS::") ? name.substr(5) : name; }

// A stored class. Its objects are numbered from `first` on; texts are views into the section's bytes.
struct ug_om_class {
    std::string_view name;  // without "UGS::"
    std::string_view table_name;
    std::int32_t version = 0;
    std::int32_t parent = -1;  // number of the class it derives from
    std::uint32_t first = 0;
    std::uint32_t count = 0;
    std::uint32_t data = 0;  // since NX 12: texts that the objects share; 0 when there are none
    bool is_tagged = false;
    std::vector<std::string_view> shared_texts[2];
};

// NX takes 260 characters, each of up to four bytes. Many objects may name the same file, so an endless name would fill the memory.
constexpr std::size_t longest_path = 1040;

// Names the member of a class that an optional value belongs to.
struct optional_member {
    std::string_view owner, member;
};

// The head of an object-manager section: its classes, and where each object's bytes are. Makes no objects.
class class_table {
public:
    // Reads the names of the classes: enough to know what a section holds, and read alike in versions that are close to each other.
    class_table(std::span<const std::byte> section, int version, bool big_endian, memory_budget* budget = nullptr);
    // Goes on with the number of objects of each class, and their places.
    void read_objects();
    // And then with their tags.
    void read_tags();

    int version = 0;  // of all that stands behind the names: before NX 12 the model tells it more exactly than the header
    const saving_release* release = &unknown_release;
    bool is_packed = false;
    bool is_damaged = false;  // a name or a text; the rest can be read
    std::string_view loader_text;
    std::string saved_file_name;  // of the part, when it was saved
    std::vector<ug_om_class> classes;
    std::vector<optional_member> members;

    std::uint32_t object_count() const { return object_count_; }
    std::uint32_t extra_count() const { return static_cast<std::uint32_t>(extra_count_); }
    const ug_om_class* find_class(std::string_view name) const;
    // What the class of the display root says about the version; 0 for nothing. Test builds have some of their own: they count as the
    // next release when a host asks about a file, but not when records are read.
    int version_of_display_root(bool in_test_builds) const;
    int class_of(std::uint32_t object) const;
    std::int32_t tag(std::uint32_t object) const { return tags_[object]; }  // 0 for objects without one
    std::optional<std::uint32_t> object_with_tag(std::int32_t tag) const;

    ug_om_stream object_bytes(std::uint32_t object) const;
    // Before something is kept that the section tells the size of.
    void charge(std::size_t bytes) const {
        if (budget_) budget_->charge(bytes);
    }
    // Texts that the objects of a class share, in two lists; empty when there is no such text.
    std::string_view shared_text(std::uint32_t object, bool second_list, std::int32_t number) const;
    ug_om_stream extra_objects() const { return stream_from(extras_at_); }  // the reference entities
    ug_om_stream part_references() const;                                   // empty since NX 7.5
    bool has_part_references() const { return part_references_at_ != 0; }

private:
    std::string_view text(std::int64_t length);
    bool derives_from(const ug_om_class& from, const ug_om_class* base) const;  // null for one that the table lacks
    void read_classes();
    void read_classes_since_nx12();
    void read_members();
    void count_objects();
    void find_ends();
    void read_shared_texts(ug_om_class& of);
    ug_om_stream stream_from(std::int32_t offset) const;

    memory_budget* budget_;
    std::span<const std::byte> section_;
    ug_om_stream in_;
    std::size_t bias_;  // what offsets count from
    std::uint8_t store_kind_ = 0;
    std::int32_t most_objects_ = 0, extra_count_ = 0;
    std::int32_t part_references_at_ = 0, extras_at_ = 0;  // places in the section; the former is 0 for none
    std::uint32_t object_count_ = 0;
    std::vector<std::uint32_t> starts_, ends_;  // of the objects
    std::vector<std::int32_t> tags_;
    mutable std::mutex sorting_;
    mutable std::optional<std::vector<std::uint32_t>> by_tag_;  // made when it is first asked for
};

}  // namespace voran
