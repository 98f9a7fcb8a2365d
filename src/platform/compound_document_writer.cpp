/*
 * Builds a compound document in memory. Small streams are gathered in mini sectors, larger ones go
 * straight into sectors, and the directory collects an entry for each path. The order of the steps
 * matters: the mini stream must be complete before it is stored, the root must know its place
 * before the directory is written, and the sector table comes last because it covers all sectors,
 * its own included. The header is filled on the way and put in front.
 */
#include "platform/compound_document.h"

#include "platform/compound_document_layout.h"

#include <algorithm>
#include <bit>
#include <cstring>

namespace voran {
namespace {

using namespace compound;

constexpr std::size_t smallest_own = 4096;

// Rounds up: 1000 bytes need 2 sectors of 512, 1024 also need 2, and 0 need none.
std::size_t divided_up(std::size_t a, std::size_t b) { return (a + b - 1) / b; }

void append(std::vector<std::byte>& to, std::span<const std::byte> bytes) { to.insert(to.end(), bytes.begin(), bytes.end()); }

// Sectors, and for each the one that follows it in its stream.
struct sector_store {
    std::size_t sector_size;
    std::vector<std::byte> bytes;
    std::vector<std::uint32_t> next;

    // Gives the number of the first sector. 1000 bytes added as sector 3 with a size of 512 take
    // sectors 3 and 4: next[3] is 4 and next[4] is the end mark. Empty content takes no sector.
    std::uint32_t add(std::span<const std::byte> content) {
        if (content.empty()) return end_of_chain;
        auto first = static_cast<std::uint32_t>(next.size());
        std::size_t count = divided_up(content.size(), sector_size);
        append(bytes, content);
        // Fills the last sector with zeros, so that the bytes always match the length of `next`
        // and new content starts at a sector.
        bytes.resize((first + count) * sector_size);
        for (std::size_t i = 1; i < count; i++) next.push_back(first + static_cast<std::uint32_t>(i));
        next.push_back(end_of_chain);
        return first;
    }
};

std::u16string to_utf16(std::string_view text) {
    std::u16string units;
    for (std::size_t i = 0; i < text.size();) {
        auto lead = static_cast<unsigned char>(text[i++]);
        std::uint32_t c = lead < 0x80 ? lead : lead & (lead < 0xE0 ? 0x1F : lead < 0xF0 ? 0x0F : 0x07);
        for (; i < text.size() && (text[i] & 0xC0) == 0x80; i++) c = c << 6 | (text[i] & 0x3F);
        // 0xD7C0 is 0xD800 less the 0x10000 >> 10 that the pair leaves out. U+1F600 gives 0xD7C0 +
        // 0x7D = 0xD83D, then 0xDE00.
        if (c >= 0x10000) units += static_cast<char16_t>(0xD7C0 + (c >> 10));
        units += static_cast<char16_t>(c < 0x10000 ? c : 0xDC00 | (c & 0x3FF));
    }
    return units;
}

// Programs find a name by halving the sorted entries: shorter names come first, then capitals decide.
struct name_order {
    // "b" stands before "aa". Names that differ only in the case of a to z count as equal, so
    // find_or_add() gives one entry for both.
    bool operator()(const std::u16string& a, const std::u16string& b) const {
        if (a.size() != b.size()) return a.size() < b.size();
        return std::lexicographical_compare(a.begin(), a.end(), b.begin(), b.end(),
                                            [](char16_t x, char16_t y) { return capital(x) < capital(y); });
    }
    static int capital(char16_t c) { return c >= u'a' && c <= u'z' ? c - 32 : c; }
};

class directory {
public:
    directory() { add_entry(u"Root Entry", entry_kind::root); }
    entry& root() { return entries_[0]; }
    // The reference holds only until the next entry is added, which may move the entries.
    entry& add_stream(std::string_view path);
    std::span<const entry> finish(std::size_t sector_size);

private:
    std::uint32_t add_entry(const std::u16string& name, entry_kind kind);
    std::uint32_t find_or_add(std::uint32_t folder, std::string_view name, entry_kind kind);
    std::uint32_t make_tree(std::span<const std::uint32_t> sorted, int levels_below);

    std::vector<entry> entries_;
    // Runs parallel to `entries_`: place n has what is inside of entry n, and stays empty for a
    // stream.
    std::vector<std::map<std::u16string, std::uint32_t, name_order>> inside_;
};

std::uint32_t directory::add_entry(const std::u16string& name, entry_kind kind) {
    entry e;
    e.kind = kind;
    // One place is left for the closing zero, so a stored name has at most 31 units. The size
    // below counts that zero: "Root Entry" gives 22.
    std::size_t length = std::min(name.size(), std::size(e.name) - 1);
    std::copy_n(name.begin(), length, e.name);
    e.name_size = static_cast<std::uint16_t>(2 * length + 2);
    entries_.push_back(e);
    inside_.emplace_back();
    return static_cast<std::uint32_t>(entries_.size() - 1);
}

std::uint32_t directory::find_or_add(std::uint32_t folder, std::string_view name, entry_kind kind) {
    std::u16string stored = to_utf16(name);
    if (auto known = inside_[folder].find(stored); known != inside_[folder].end()) return known->second;
    std::uint32_t added = add_entry(stored, kind);
    inside_[folder][stored] = added;
    return added;
}

entry& directory::add_stream(std::string_view path) {
    std::uint32_t folder = 0;
    // For "a/b/c" this finds or makes folder a, then b inside of it, and leaves "c" as the name of
    // the stream.
    for (std::size_t end; (end = path.find('/')) != path.npos; path.remove_prefix(end + 1))
        folder = find_or_add(folder, path.substr(0, end), entry_kind::folder);
    return entries_[find_or_add(folder, path, entry_kind::stream)];
}

// Only the lowest level has gaps: with that one red, every way down passes as many black entries.
std::uint32_t directory::make_tree(std::span<const std::uint32_t> sorted, int levels_below) {
    if (sorted.empty()) return none;
    std::size_t middle = sorted.size() / 2;
    // The reference survives the recursion because no entries are added there.
    entry& top = entries_[sorted[middle]];
    top.is_black = levels_below > 0;
    top.left = make_tree(sorted.first(middle), levels_below - 1);
    top.right = make_tree(sorted.subspan(middle + 1), levels_below - 1);
    return sorted[middle];
}

std::span<const entry> directory::finish(std::size_t sector_size) {
    for (std::size_t folder = 0; folder < inside_.size(); folder++) {
        std::vector<std::uint32_t> sorted;
        for (const auto& [name, number] : inside_[folder]) sorted.push_back(number);
        if (sorted.empty()) continue;
        entries_[folder].child = make_tree(sorted, static_cast<int>(std::bit_width(sorted.size())) - 1);
        // A single entry is itself the lowest level and would come out red, but the top of a tree
        // has to be black.
        entries_[entries_[folder].child].is_black = 1;
    }
    // Fills the last sector with free entries: with 4 to a sector of 512 bytes, 5 become 8. Zeros
    // from the padding in add() would instead name sector 0 as neighbour.
    entries_.resize(divided_up(entries_.size() * sizeof(entry), sector_size) * sector_size / sizeof(entry));
    return entries_;
}

// Adds the table of all sectors behind the last of them, and the lists of its own sectors that the header has no room for.
void add_sector_table(sector_store& sectors, header& h) {
    std::size_t in_sector = sectors.sector_size / 4, first = sectors.next.size(), tables = 0, lists = 0;
    // The table also covers its own sectors and the lists, so it grows until it fits. With 128
    // numbers to a sector, 127 sectors of content need 1 table, but 128 need 2. From the 110th
    // table on, lists are needed too.
    while (tables * in_sector < first + tables + lists) {
        tables++;
        lists = tables <= tables_in_header ? 0 : divided_up(tables - tables_in_header, in_sector - 1);
    }
    sectors.next.resize(first + tables, table_sector);
    sectors.next.resize(first + tables + lists, list_sector);
    sectors.next.resize(tables * in_sector, none);
    // append() and not add(), because `next` already counts these sectors. Tables and then lists
    // must follow in just the order in which they were numbered.
    append(sectors.bytes, std::as_bytes(std::span(sectors.next)));

    auto number = [&](std::size_t i) { return i < tables ? static_cast<std::uint32_t>(first + i) : none; };
    for (std::size_t i = 0; i < tables_in_header; i++) h.tables[i] = number(i);
    // With sectors of 512 bytes a list has 127 places and the number of the next list: the first
    // starts at table 109, the second at 236. Places left over get the mark for none.
    for (std::size_t list = 0; list < lists; list++) {
        std::vector<std::uint32_t> places;
        while (places.size() < in_sector - 1) places.push_back(number(tables_in_header + list * (in_sector - 1) + places.size()));
        places.push_back(list + 1 < lists ? static_cast<std::uint32_t>(first + tables + list + 1) : end_of_chain);
        append(sectors.bytes, std::as_bytes(std::span(places)));
    }
    h.table_sectors = static_cast<std::uint32_t>(tables);
    h.list_sectors = static_cast<std::uint32_t>(lists);
    h.first_list = lists == 0 ? end_of_chain : static_cast<std::uint32_t>(first + tables);
}

}  // namespace

std::vector<std::byte> make_compound_document(const std::map<std::string, std::vector<std::byte>>& streams, int sector_size) {
    sector_store sectors{static_cast<std::size_t>(sector_size), {}, {}}, mini_sectors{mini_sector_size, {}, {}};
    directory entries;
    for (const auto& [path, content] : streams) {
        entry& stream = entries.add_stream(path);
        // The true size, without padding, tells readers where the content ends in its last sector.
        stream.size = content.size();
        // The header states the same limit, by which readers choose the table to follow, so the
        // two must agree.
        stream.first = (content.size() < smallest_own ? mini_sectors : sectors).add(content);
    }
    entries.root().size = mini_sectors.bytes.size();
    entries.root().first = sectors.add(mini_sectors.bytes);

    bool is_large = sector_size == 4096;
    header h{};
    std::copy(std::begin(signature), std::end(signature), h.signature);
    h.minor_version = 0x3E;
    h.major_version = is_large ? 4 : 3;
    h.byte_order = 0xFFFE;
    h.sector_bits = is_large ? 12 : 9;
    h.mini_sector_bits = 6;
    h.smallest_own = smallest_own;

    std::size_t in_sector = sectors.sector_size / 4;
    h.mini_table_sectors = static_cast<std::uint32_t>(divided_up(mini_sectors.next.size(), in_sector));
    // Unused places must say "none"; the zeros that add() fills with would read as links to mini
    // sector 0.
    mini_sectors.next.resize(h.mini_table_sectors * in_sector, none);
    h.first_mini_table = sectors.add(std::as_bytes(std::span(mini_sectors.next)));
    auto directory_bytes = std::as_bytes(entries.finish(sectors.sector_size));
    h.directory_sectors = is_large ? static_cast<std::uint32_t>(directory_bytes.size() / sectors.sector_size) : 0;
    h.first_directory = sectors.add(directory_bytes);
    add_sector_table(sectors, h);

    // The header takes a whole sector even when that has 4096 bytes, since sector 0 is counted
    // from behind it.
    std::vector<std::byte> file(sectors.sector_size);
    std::memcpy(file.data(), &h, sizeof h);
    append(file, sectors.bytes);
    return file;
}

}  // namespace voran
