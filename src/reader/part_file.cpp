/*
 * Opens a part file in two steps: the header is parsed first, because its byte order and version
 * decide how the section directory and the stores after it are decoded. The directory gives
 * offsets only, so sizes are worked out from neighbouring entries. Later reads go back to the
 * container by offset and size, and nothing of a section's content is kept here. Input that does
 * not fit throws, so a constructed object has passed the header and directory checks.
 */
#include "reader/part_file.h"

#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

constexpr std::string_view part_stream = "UG_PART/UG_PART";

// A day has 14400 ticks of six seconds; day 3 is 1970-01-01.
std::int64_t seconds_since_1970(std::uint16_t day, std::int16_t ticks) {
    // The day wraps to 16 signed bits after the subtraction, so very large day numbers become
    // dates before 1970. The widening to 64 bits comes before the multiplication, as 32767 days in
    // seconds exceed 32 bits. Day 4 with 10 ticks gives (14400 + 10) * 6 = 86460, one minute into
    // 2 January 1970.
    return (static_cast<std::int64_t>(static_cast<std::int16_t>(day - 3)) * 14400 + ticks) * 6;
}

}  // namespace

part_file::part_file(std::shared_ptr<const byte_source> file, std::shared_ptr<memory_budget> budget)
    : budget_(std::move(budget)), container_(file) {
    read_header();
    read_directory();
}

void part_file::read_header() {
    ug_om_stream in(container_.header());
    auto byte_order = in.read_fixed<std::uint16_t>();
    // The mark is read before the byte order is known, so it is accepted both ways round, and the
    // way it appears tells the order. The stream is then made anew to read everything else in that
    // order.
    if (byte_order != 0x010D && byte_order != 0x0D01) throw VORAN_NOT_A_PART_FILE;
    header_.is_big_endian = byte_order == 0x0D01;
    in = ug_om_stream(container_.header(), header_.is_big_endian);
    auto word_at = [&](std::size_t position) {
        in.seek(position);
        return in.read_fixed<std::uint16_t>();
    };
    auto text_at = [&](std::size_t position, int longest) {
        auto length = static_cast<std::int16_t>(word_at(position));
        if (length > longest) throw VORAN_READ_FAILED;
        return utf8(as_text(in.read_bytes(length)));
    };

    // The first mark may stand in either byte order, whatever the header's own is; 0x4949 reads
    // the same both ways.
    if ((word_at(2) != 0x4755 && word_at(2) != 0x5547) || word_at(4) != 0x4949) throw VORAN_NOT_A_PART_FILE;
    int format = word_at(8);
    // Formats below 35 lie 19 above their version, later ones 20, so 34 and 35 both give version
    // 15 and 36 gives 16.
    header_.version = format - 20 < 15 ? format - 19 : format - 20;
    if (header_.version < 13) throw VORAN_VERSION_TOO_OLD;
    if (header_.version > 36) throw VORAN_VERSION_TOO_NEW;
    if (container_.form() == container_form::named_blocks) header_.version = std::max(header_.version, 34);

    header_.number = static_cast<std::int16_t>(word_at(30));
    header_.title = text_at(32, 133);
    header_.text = text_at(166, 540);
    header_.save_time = seconds_since_1970(word_at(300), static_cast<std::int16_t>(word_at(302)));
    in.seek(304);
    header_.part_id = utf8(as_text(in.read_bytes(95)));
    header_.unit = word_at(408);
    if (header_.unit != 1 && header_.unit != 2) throw VORAN_READ_FAILED;
}

void part_file::read_directory() {
    std::uint64_t end = container_.size_of(part_stream).value_or(0);
    std::uint64_t start = container_.directory_at();
    // A missing stream counts as size 0 and fails here too. The check also keeps the subtraction
    // below from wrapping.
    if (end < start + 12) throw VORAN_NOT_A_PART_FILE;
    std::uint64_t entry = header_.version >= 35 ? 20 : 16;
    auto read = [&](std::uint64_t at, std::uint64_t size) { return container_.read(part_stream, at, size); };
    auto head = read(start, 12);
    ug_om_stream in(head, header_.is_big_endian);
    in.seek(4);
    auto count = in.read_fixed<std::uint32_t>();
    // The count is held against the room left before anything is read or allocated by it: 988
    // bytes behind the head allow 61 entries of 16 bytes.
    if (count > (end - start - 12) / entry) throw VORAN_FILE_CORRUPTED;

    auto entries = read(start + 12, count * entry);
    in = ug_om_stream(entries, header_.is_big_endian);
    for (std::uint32_t i = 0; i < count; i++) {
        // Only the first 12 bytes of an entry are used; the seek steps over the rest, whose length
        // depends on the version.
        in.seek(i * entry);
        part_section& s = sections_.emplace_back();
        s.type = in.read_int32();
        s.subtype = in.read_int32();
        s.offset = in.read_fixed<std::uint32_t>();
    }
    // Sections say where they begin; one ends where the next of the directory begins. Some rows are out of date, so sections may overlap.
    for (std::uint32_t i = 0; i < count; i++) {
        // Offsets need not ascend. With offsets 100, 400, 250 and a stream of 1000 bytes the sizes
        // are 300, 0 and 750. An offset beyond the end also gets size 0.
        std::uint64_t next = std::min(i + 1 < count ? sections_[i + 1].offset : end, end);
        sections_[i].size = next > sections_[i].offset ? next - sections_[i].offset : 0;
    }
}

std::vector<std::byte> part_file::read_section(const part_section& section) const {
    return container_.read(part_stream, section.offset, section.size);
}

std::vector<std::byte> part_file::read_store(const part_section& section) const {
    const std::size_t length_size = header_.version >= 35 ? 12 : 4;
    if (section.size > 16) {
        // Sixteen bytes reach the mark at either of its places, 4 or 12. Sections of 16 bytes or
        // less skip this test.
        auto head = read_section({.offset = section.offset, .size = 16});
        if (head[length_size] != std::byte{'O'} || head[length_size + 1] != std::byte{'M'}) throw VORAN_FILE_CORRUPTED;
    }
    budget_->check(section.size);  // thousands of sections may overlap; what is kept of them is charged by class_table
    return read_section(section);
}

bool part_file::is_assembly() const {
    auto assembly =
        std::find_if(sections_.begin(), sections_.end(), [](const part_section& s) { return s.type == 6 && s.subtype == 6; });
    if (assembly == sections_.end()) return false;
    auto bytes = read_store(*assembly);
    memory_budget lent(bytes.size());  // the table is given back at once
    // The table charges the local budget instead of the document's. Both the bytes and that budget
    // are declared before the table, so they outlive it.
    class_table classes(bytes, header_.version, header_.is_big_endian, &lent);
    return classes.find_class("OCC_instance") || classes.find_class("OCC::BasicInstance");
}

}  // namespace voran
