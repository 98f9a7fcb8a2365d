#include "geometry/parasolid_sections.h"

#include "object/guard.h"

#include <algorithm>
#include <unordered_set>

namespace voran {
namespace {

// The first number of a section: two flags, and the length of its text in the low half.
constexpr std::uint32_t has_links = 0x40000000;  // since NX 8
constexpr std::uint32_t has_packed_data = 0x80000000;

// Objects and facets have sections of their own, and 19 is the history of a partition.
bool holds_bodies(const part_section& row) { return row.subtype > 9 && row.subtype != 15 && row.subtype != 19; }

// Reads the numbers at the beginning of sections. How many there are is known only at their end.
class head_reader {
public:
    explicit head_reader(const part_file& file)
        : file_(file), size_(file.container().size_of("UG_PART/UG_PART").value_or(0)), listed_numbers_left_(size_ / 4) {}

    void seek(std::uint64_t position) {
        in_ = {};
        end_ = position;
    }
    void skip(std::uint64_t count) { seek(position() + count); }
    std::uint64_t position() const { return end_ - in_.left(); }

    template <class T = std::int32_t> T read() {
        if (in_.left() < sizeof(T)) read_more();
        return in_.read_fixed<T>();
    }
    // Sections of a damaged file may overlap, but all their lists together are not longer than the file.
    std::vector<std::int32_t> read_list(std::int32_t count) {
        if (count < 0 || static_cast<std::uint64_t>(count) > listed_numbers_left_) throw VORAN_READ_FAILED;
        listed_numbers_left_ -= static_cast<std::uint64_t>(count);
        std::vector<std::int32_t> numbers;
        while (count-- > 0) numbers.push_back(read());
        return numbers;
    }

private:
    void read_more() {
        std::uint64_t at = position();
        std::uint64_t size = at < size_ ? std::min<std::uint64_t>(size_ - at, 256) : 0;
        bytes_ = file_.read_section({.offset = at, .size = size});
        in_ = ug_om_stream(bytes_, file_.header().is_big_endian);
        end_ = at + size;
    }

    const part_file& file_;
    std::uint64_t size_;  // of the stream with all sections
    std::uint64_t listed_numbers_left_;
    std::vector<std::byte> bytes_;
    ug_om_stream in_;
    std::uint64_t end_ = 0;  // of `bytes_` in the stream
};

void read_links(head_reader& in, int version, parasolid_section& section) {
    in.skip(6);  // length and version of these fields
    if (version >= 32) section.xmm.size = in.read<std::uint32_t>();
    in.skip(6);  // the section with the history
    if (version < 30) return;
    bool has_owner = in.read<std::uint8_t>() != 0;
    if (version >= 31) section.parts = in.read_list(in.read());
    std::int32_t number = in.read();
    if (has_owner) {
        section.owner = number;
        return;
    }
    std::vector<std::int32_t> ids = in.read_list(number), identifiers = in.read_list(number);
    for (std::size_t i = 0; i < ids.size(); i++) section.bodies.push_back({ids[i], identifiers[i]});
}

// The first lines of a transmit file. Some texts have a stray byte behind the last line, others are something else.
std::string transmit_header(std::span<const std::byte> text) {
    std::string_view lines = as_text(text);
    if (!lines.starts_with("**ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz")) return {};
    return std::string(lines.substr(0, lines.rfind('\n') + 1));
}

}  // namespace

// A section: the length of its text with two flags, the length of its data, links to other sections, the text, the data. Where it
// ends isn't told: the directory may name places of older sections behind it.
parasolid_sections::parasolid_sections(const part_file& file, int version) {
    head_reader in(file);
    for (const part_section& row : file.sections()) {
        if (!holds_bodies(row)) continue;
        parasolid_section section;
        // A damaged section exists, but has no data.
        is_readable([&] {
            in.seek(row.offset);
            auto word = in.read<std::uint32_t>(), length = in.read<std::uint32_t>();
            section.is_packed = word & has_packed_data;
            if (word & has_links) read_links(in, version, section);
            part_section text{.offset = in.position(), .size = word & 0xFFFF};
            if (file_header_.empty() && text.size != 0) file_header_ = transmit_header(file.read_section(text));
            section.data.offset = text.offset + text.size;
            section.data.size = length;
            section.xmm.offset = section.data.offset + length;
        });
        section.id = row.type;
        sections_.emplace(row.type, std::move(section));
    }
    for (auto& [id, section] : sections_) connect(section);
    for (auto& [id, section] : sections_) {
        if (!section.parent) continue;
        section.identifier = section.parent->identifier;
        section.first_number = section.parent->first_number;
    }
}

parasolid_section* parasolid_sections::find(std::int32_t id) {
    auto found = sections_.find(id);
    return found == sections_.end() ? nullptr : &found->second;
}

void parasolid_sections::connect(parasolid_section& section) {
    section.lender = find_lender(section);
    for (std::int32_t id : section.parts)
        if (parasolid_section* part = find(id)) part->parent = &section;

    // Each body begins where the one before it in the data stands.
    std::map<std::int32_t, std::int32_t> in_order;
    for (auto [id, identifier] : section.bodies) in_order.emplace(identifier, id);
    std::int32_t before = 0;
    for (auto [identifier, id] : in_order) {
        if (parasolid_section* listed = find(id)) {
            listed->identifier = identifier;
            listed->first_number = before;
        }
        before = identifier;
    }
}

// Sections of a damaged file may lend each other their data in a circle. Then there are none.
parasolid_section* parasolid_sections::find_lender(const parasolid_section& section) {
    parasolid_section* lender = nullptr;
    std::int32_t id = section.owner;
    for (int steps = 0; id != 0; steps++) {
        lender = find(id);
        if (!lender || steps == 16) return nullptr;
        id = lender->owner;
    }
    return lender;
}

void parasolid_sections::list_bodies() {
    for (auto& [id, section] : sections_)
        if (!section.lender) list_bodies(section);
}

// In the order in which the section names them, and behind them what lies below them.
void parasolid_sections::list_bodies(parasolid_section& holder) {
    std::unordered_set<std::int32_t> met;
    std::vector<const parasolid_section*> listed;
    auto add = [&](std::int32_t id) {
        const parasolid_section* section = find(id);
        if (!section || &section->holder() != &holder || !met.insert(id).second) return;
        listed.push_back(section);
        if (section->body) holder.all_bodies.push_back(section->body);
    };
    for (auto [id, identifier] : holder.bodies) add(id);
    if (holder.bodies.empty() && !holder.parts.empty()) add(holder.id);
    for (std::size_t i = 0, count = listed.size(); i < count; i++)
        for (std::int32_t id : listed[i]->parts) add(id);
}

}  // namespace voran
