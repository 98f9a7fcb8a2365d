/*
 * Finds the streams of a compound document and gives each its path and its places in the file. The
 * constructor works in a fixed order: header, sector table, directory, mini stream, mini sector
 * table. Each step follows chains or entries that earlier ones supplied. streams() then walks the
 * directory and resolves each stream through one of the two sector tables.
 */
#include "platform/compound_document.h"

#include "platform/compound_document_layout.h"

#include <algorithm>
#include <cstring>

namespace voran {
namespace {

using namespace compound;

constexpr int deepest_folder = 8;  // part files have four levels

// Reads numbers or entries, as many as there are whole ones.
template <class T> std::vector<T> read_all(const byte_source& file, const stored_stream& stream) {
    // What the chain really covered counts here, since callers may ask for UINT64_MAX bytes and
    // get the whole chain.
    std::vector<std::byte> bytes = stream.read(file, 0, stream.held);
    std::vector<T> items(bytes.size() / sizeof(T));
    if (!items.empty()) std::memcpy(items.data(), bytes.data(), items.size() * sizeof(T));
    return items;
}

void append_utf8(std::string& text, std::uint32_t c) {
    constexpr int leads[] = {0, 0xC0, 0xE0, 0xF0};
    int more = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    // U+00E9 needs one more byte: the lead is 0xC0 | 3 = 0xC3, and the loop adds 0x80 | 0x29 =
    // 0xA9.
    text += static_cast<char>(leads[more] | c >> 6 * more);
    while (more-- > 0) text += static_cast<char>(0x80 | (c >> 6 * more & 0x3F));
}

std::string name_of(const entry& e) {
    // The size counts bytes and includes the closing zero: 22 gives 10 characters. The clamp keeps
    // a damaged size within the 32 places of the name.
    int length = std::clamp<int>(e.name_size / 2, 1, 32) - 1;
    std::string name;
    for (int i = 0; i < length; i++) {
        std::uint32_t c = e.name[i];
        // Two surrogates make one character: D83D and DE00 give 0x1F600. A high one at the very
        // end is encoded as it stands.
        if (c >> 10 == 0xD800 >> 10 && i + 1 < length) c = 0x10000 + ((c & 0x3FF) << 10) + (e.name[++i] & 0x3FF);
        append_utf8(name, c);
    }
    return name;
}

// Sectors of one kind. Each belongs to one stream only, so no chain has a loop.
struct sector_table {
    std::size_t sector_size = mini_sector_size;
    std::vector<std::uint32_t> next;
    std::vector<bool> is_used;

    // Ends at the wanted size, at a number outside of the table, such as the end mark, or at a
    // sector already taken. The stream may thus hold less than `size`, without an error. 1000
    // bytes in sectors of 512 give pieces of 512 and 488.
    template <class Place> stored_stream follow(std::uint32_t sector, std::uint64_t size, Place place) {
        stored_stream stream("", size);
        is_used.resize(next.size());
        while (stream.held < size && sector < next.size() && !is_used[sector]) {
            is_used[sector] = true;
            stream.append(place(sector * std::uint64_t{sector_size}), std::min<std::uint64_t>(sector_size, size - stream.held));
            sector = next[sector];
        }
        return stream;
    }
};

class document_reader {
public:
    explicit document_reader(const byte_source& file);
    std::vector<stored_stream> streams();

private:
    std::vector<std::uint32_t> read_sector(std::uint32_t sector) const;
    void read_sector_table();
    stored_stream chain(std::uint32_t first, std::uint64_t size = UINT64_MAX);
    stored_stream stream_of(const entry& e);

    const byte_source& file_;
    header header_;
    sector_table sectors_, mini_sectors_;
    std::vector<entry> entries_;
    stored_stream mini_stream_;
};

document_reader::document_reader(const byte_source& file) : file_(file) {
    file_.read(0, std::as_writable_bytes(std::span(&header_, 1)));
    if (header_.sector_bits != 9 && header_.sector_bits != 12) throw VORAN_NOT_A_PART_FILE;
    sectors_.sector_size = std::size_t{1} << header_.sector_bits;
    read_sector_table();
    entries_ = read_all<entry>(file_, chain(header_.first_directory));
    if (entries_.empty()) throw VORAN_NOT_A_PART_FILE;
    // The first entry is the root, whose chain holds the mini stream.
    mini_stream_ = chain(entries_[0].first, entries_[0].size);
    mini_sectors_.next = read_all<std::uint32_t>(file_, chain(header_.first_mini_table));
    // Without this cut, follow() could ask the mini stream for places behind its end.
    mini_sectors_.next.resize(std::min(mini_sectors_.next.size(), mini_stream_.held / mini_sector_size));
}

std::vector<std::uint32_t> document_reader::read_sector(std::uint32_t sector) const {
    std::vector<std::uint32_t> numbers(sectors_.sector_size / 4);
    // The header fills the place of a whole sector, so sector 0 starts at 512 or 4096. The sum is
    // made in 64 bits so that it can't wrap.
    file_.read((sector + std::uint64_t{1}) * sectors_.sector_size, std::as_writable_bytes(std::span(numbers)));
    return numbers;
}

void document_reader::read_sector_table() {
    // Sectors behind the header, a partial last one included: 1537 bytes with sectors of 512 give
    // 3. This also bounds how much table is read.
    std::uint64_t count = (file_.size() - 1) / sectors_.sector_size;
    std::vector<std::uint32_t>& next = sectors_.next;
    auto add = [&](std::span<const std::uint32_t> tables) {
        for (std::uint32_t table : tables) {
            if (table > last_sector || next.size() >= count) return;
            auto numbers = read_sector(table);
            next.insert(next.end(), numbers.begin(), numbers.end());
        }
    };
    add(header_.tables);
    for (std::uint32_t list = header_.first_list; list <= last_sector && next.size() < count;) {
        auto tables = read_sector(list);
        list = tables.back();
        // Past this check each round adds at least one table, so even lists that form a loop end
        // once `count` is reached.
        if (tables[0] > last_sector) break;
        add(std::span(tables).first(tables.size() - 1));
    }
    next.resize(std::min(next.size(), count));
}

stored_stream document_reader::chain(std::uint32_t first, std::uint64_t size) {
    return sectors_.follow(first, size, [&](std::uint64_t at) { return at + sectors_.sector_size; });
}

stored_stream document_reader::stream_of(const entry& e) {
    // With small sectors the upper half of the size may be rubbish.
    std::uint64_t size = header_.sector_bits == 9 ? e.size & 0xFFFFFFFF : e.size;
    if (size >= header_.smallest_own) return chain(e.first, size);
    // 64 divides both sector sizes, so a mini sector never straddles two sectors and one place in
    // the file describes it.
    return mini_sectors_.follow(e.first, size, [&](std::uint64_t at) { return mini_stream_.place(at); });
}

std::vector<stored_stream> document_reader::streams() {
    struct unread {
        std::uint32_t number;
        int depth;
        std::string folder;
    };
    std::vector<stored_stream> found;
    // A stack of its own replaces recursion, as a damaged tree may be very deep. Only folders add
    // to the depth; neighbours to the left and right keep it.
    std::vector<unread> open{{entries_[0].child, 0, ""}};
    std::vector<bool> is_read(entries_.size());
    while (!open.empty()) {
        auto [number, depth, folder] = std::move(open.back());
        open.pop_back();
        // The mark for "no entry" is out of range too, so missing neighbours and children end
        // here. `is_read` stops loops in the tree.
        if (number >= entries_.size() || is_read[number]) continue;
        is_read[number] = true;
        const entry& e = entries_[number];
        std::string path = folder + name_of(e);
        if (e.kind == entry_kind::stream) (found.emplace_back(stream_of(e))).path = path;
        if (e.kind == entry_kind::folder && depth < deepest_folder) open.push_back({e.child, depth + 1, path + "/"});
        open.push_back({e.left, depth, folder});
        open.push_back({e.right, depth, std::move(folder)});
    }
    return found;
}

}  // namespace

bool is_compound_document(const byte_source& file) {
    std::byte start[sizeof signature];
    if (file.size() < sizeof start) return false;
    file.read(0, start);
    return std::memcmp(start, signature, sizeof start) == 0;
}

std::vector<stored_stream> streams_of_compound_document(const byte_source& file) { return document_reader(file).streams(); }

}  // namespace voran
