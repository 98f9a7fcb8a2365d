#include "platform/compound_document.h"

#include <algorithm>
#include <cstring>

namespace voran {
namespace {

constexpr unsigned char signature[] = {0xD0, 0xCF, 0x11, 0xE0, 0xA1, 0xB1, 0x1A, 0xE1};
constexpr std::uint32_t first_special = 0xFFFFFFFA;       // sector numbers from here on mark ends and free places
constexpr std::uint64_t mini_sector_size = 64;
constexpr std::uint64_t entry_size = 128;
constexpr int deepest_folder = 8;                         // part files have four levels

template <class T> T number(const std::vector<std::byte>& bytes, std::size_t at) {
    T value;
    std::memcpy(&value, bytes.data() + at, sizeof value);
    return value;
}

void append_utf8(std::string& text, std::uint32_t c) {
    constexpr int leads[] = {0, 0xC0, 0xE0, 0xF0};
    int more = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    text += static_cast<char>(leads[more] | c >> 6 * more);
    while (more-- > 0) text += static_cast<char>(0x80 | (c >> 6 * more & 0x3F));
}

// For each sector of a kind the one that follows it in its stream. A sector belongs to one stream only, so no chain has a loop.
struct sector_table {
    std::vector<std::uint32_t> next;
    std::vector<bool> is_used;

    template <class Place> void follow(std::uint32_t sector, std::uint64_t sector_size, stored_stream& stream, Place place) {
        is_used.resize(next.size());
        while (stream.held < stream.size && sector < next.size() && !is_used[sector]) {
            is_used[sector] = true;
            stream.append(place(sector), std::min(sector_size, stream.size - stream.held));
            sector = next[sector];
        }
    }
};

class document_reader {
public:
    explicit document_reader(const byte_source& file);
    std::vector<stored_stream> streams();

private:
    std::vector<std::uint32_t> read_sector(std::uint32_t sector) const;
    void read_sector_table(const std::vector<std::byte>& header);
    stored_stream chain(std::uint32_t first, std::uint64_t size);
    stored_stream stream_of(std::uint64_t entry);
    std::string name_of(std::uint64_t entry) const;

    std::uint64_t place(std::uint32_t sector) const { return (sector + std::uint64_t{1}) * sector_size_; }

    const byte_source& file_;
    std::uint64_t sector_size_ = 0;
    std::uint64_t smallest_own_ = 0;                      // smaller streams stand together in the mini stream
    sector_table sectors_, mini_sectors_;
    stored_stream mini_stream_;
    std::vector<std::byte> directory_;
};

document_reader::document_reader(const byte_source& file) : file_(file) {
    std::vector<std::byte> header(512);
    file_.read(0, header);
    auto shift = number<std::uint16_t>(header, 30);
    if (shift != 9 && shift != 12) throw VORAN_NOT_A_PART_FILE;
    sector_size_ = std::uint64_t{1} << shift;
    read_sector_table(header);

    stored_stream directory = chain(number<std::uint32_t>(header, 48), UINT64_MAX);
    directory_ = directory.read(file_, 0, directory.held);
    if (directory_.empty()) throw VORAN_NOT_A_PART_FILE;

    mini_stream_ = stream_of(0);
    stored_stream mini_table = chain(number<std::uint32_t>(header, 60), UINT64_MAX);
    std::vector<std::byte> next = mini_table.read(file_, 0, mini_table.held);
    mini_sectors_.next.resize(std::min<std::uint64_t>(next.size() / 4, mini_stream_.held / mini_sector_size));
    std::memcpy(mini_sectors_.next.data(), next.data(), mini_sectors_.next.size() * 4);
    smallest_own_ = number<std::uint32_t>(header, 56);
}

std::vector<std::uint32_t> document_reader::read_sector(std::uint32_t sector) const {
    std::vector<std::uint32_t> words(sector_size_ / 4);
    file_.read(place(sector), std::as_writable_bytes(std::span(words)));
    return words;
}

// The table's own sectors are listed in the header, and then in a chain of sectors that each end with the number of the next one.
void document_reader::read_sector_table(const std::vector<std::byte>& header) {
    std::uint64_t count = (file_.size() - 1) / sector_size_;
    std::vector<std::uint32_t>& next = sectors_.next;
    auto add = [&](std::uint32_t sector) {
        if (sector >= first_special || next.size() >= count) return;
        auto words = read_sector(sector);
        next.insert(next.end(), words.begin(), words.end());
    };
    for (std::size_t i = 0; i < 109; i++) add(number<std::uint32_t>(header, 76 + 4 * i));
    auto list = number<std::uint32_t>(header, 68);
    for (std::uint64_t i = 0; i < count && list < first_special; i++) {
        auto words = read_sector(list);
        list = words.back();
        words.pop_back();
        for (std::uint32_t sector : words) add(sector);
    }
    next.resize(std::min(next.size(), count));
}

stored_stream document_reader::chain(std::uint32_t first, std::uint64_t size) {
    stored_stream stream("", size);
    sectors_.follow(first, sector_size_, stream, [&](std::uint32_t sector) { return place(sector); });
    return stream;
}

stored_stream document_reader::stream_of(std::uint64_t entry) {
    auto first = number<std::uint32_t>(directory_, entry * entry_size + 116);
    auto size = number<std::uint64_t>(directory_, entry * entry_size + 120);
    if (sector_size_ == 512) size &= 0xFFFFFFFF;          // older programs left rubbish in the upper half
    if (size >= smallest_own_) return chain(first, size);
    stored_stream stream("", size);
    mini_sectors_.follow(first, mini_sector_size, stream,
                         [&](std::uint32_t sector) { return mini_stream_.place(sector * mini_sector_size); });
    return stream;
}

std::string document_reader::name_of(std::uint64_t entry) const {
    std::uint64_t at = entry * entry_size;
    std::uint64_t end = at + std::clamp<std::uint64_t>(number<std::uint16_t>(directory_, at + 64), 2, 64) - 2;
    std::string name;
    for (; at < end; at += 2) {
        std::uint32_t c = number<std::uint16_t>(directory_, at);
        if (c >> 10 == 0xD800 >> 10 && at + 2 < end) {
            at += 2;
            c = 0x10000 + ((c & 0x3FF) << 10) + (number<std::uint16_t>(directory_, at) & 0x3FF);
        }
        append_utf8(name, c);
    }
    return name;
}

// The entries of a folder are a tree: each names two others of its folder, and a folder names one inside.
std::vector<stored_stream> document_reader::streams() {
    struct unread {
        std::uint32_t entry;
        int depth;
        std::string folder;
    };
    std::vector<stored_stream> found;
    std::vector<unread> open{{number<std::uint32_t>(directory_, 76), 0, ""}};
    std::vector<bool> is_read(directory_.size() / entry_size);
    while (!open.empty()) {
        unread next = std::move(open.back());
        open.pop_back();
        if (next.entry >= is_read.size() || is_read[next.entry]) continue;
        is_read[next.entry] = true;
        std::uint64_t at = next.entry * entry_size;
        std::string path = next.folder + name_of(next.entry);
        auto kind = static_cast<int>(directory_[at + 66]);
        if (kind == 1 && next.depth < deepest_folder) open.push_back({number<std::uint32_t>(directory_, at + 76), next.depth + 1, path + "/"});
        if (kind == 2) {
            found.push_back(stream_of(next.entry));
            found.back().path = std::move(path);
        }
        for (std::size_t sibling : {68, 72}) open.push_back({number<std::uint32_t>(directory_, at + sibling), next.depth, next.folder});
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
