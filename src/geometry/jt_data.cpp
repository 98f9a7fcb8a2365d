#include "geometry/jt_data.h"

#include "reader/om_stream.h"

#include <algorithm>

namespace voran {

// The stream begins with a format, the number of entries and, since format 8, a number that says nothing. The entries follow: a tag
// and the place of its data, which end where the next ones begin. Since NX 1847 both have 64 bits, but the high half is never used.
std::vector<std::byte> read_jt_data(const part_container& file, int version, std::span<const std::int32_t> tags) {
    constexpr std::string_view stream = "FastLoad/JT";
    std::uint64_t size = file.size_of(stream).value_or(0);
    if (size == 0) throw VORAN_JT_FAILED;
    std::vector<std::byte> head = file.read(stream, 0, 8);
    ug_om_stream in(head);
    std::uint64_t table = in.read_int32() < 8 ? 8 : 12, entry = version > 34 ? 16 : 8;
    auto count = in.read_fixed<std::uint32_t>();
    if (table > size || count > (size - table) / entry) throw VORAN_READ_FAILED;

    std::vector<std::byte> entries = file.read(stream, table, count * entry);
    in = ug_om_stream(entries);
    auto number_at = [&](std::uint64_t position) {
        in.seek(position);
        return in.read_fixed<std::uint32_t>();
    };
    for (std::uint64_t at = 0; at < entries.size(); at += entry) {
        if (std::ranges::find(tags, static_cast<std::int32_t>(number_at(at))) == tags.end()) continue;
        std::uint64_t begin = number_at(at + entry / 2);
        std::uint64_t end = at + entry < entries.size() ? number_at(at + entry + entry / 2) : size;
        if (begin > end || end > size) throw VORAN_READ_FAILED;
        return file.read(stream, begin, end - begin);
    }
    throw VORAN_JT_FAILED;
}

}  // namespace voran
