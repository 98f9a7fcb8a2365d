/*
 * Copies the stored geometry of a section to the end of a caller's buffer, inflating it with zlib
 * on the way when the section is packed. The main data and the xmm data go through the same
 * helper, so both can be collected in one buffer. A separate test reads the beginning of such data
 * to tell a partition from bodies.
 */
#include "geometry/parasolid_data.h"

#include <zlib.h>
#include <algorithm>
#include <memory>

namespace voran {
namespace {

void inflate(std::span<const std::byte> packed, const memory_budget& budget, std::vector<std::byte>& bytes) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) throw VORAN_PARASOLID_FAILED;
    // Made only after inflateInit has succeeded; it ends the stream also when the budget check or
    // a resize throws.
    std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<std::byte*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    // The output grows by twice the packed size, within 1 KiB and 1 MiB: 300 packed bytes give
    // steps of 1024, 5000 give 10000.
    std::size_t step = std::clamp<std::size_t>(packed.size() * 2, 1 << 10, 1 << 20);
    int result = Z_OK;
    while (result == Z_OK) {
        std::size_t size = bytes.size();
        budget.check(size + step);
        bytes.resize(size + step);
        stream.next_out = reinterpret_cast<Bytef*>(bytes.data() + size);
        stream.avail_out = static_cast<uInt>(step);
        result = ::inflate(&stream, Z_NO_FLUSH);
        // Cuts off what zlib left unfilled, so the next round writes right behind the real output.
        bytes.erase(bytes.end() - stream.avail_out, bytes.end());
    }
    // Input that stops too early ends the loop with another result than Z_STREAM_END.
    if (result != Z_STREAM_END) throw VORAN_PARASOLID_FAILED;
}

void append(std::span<const std::byte> stored, bool is_packed, const memory_budget& budget, std::vector<std::byte>& bytes) {
    if (is_packed) inflate(stored, budget, bytes);
    else bytes.insert(bytes.end(), stored.begin(), stored.end());
}

}  // namespace

void append_data(const part_file& file, const parasolid_section& section, std::vector<std::byte>& bytes) {
    if (section.data.size == 0) throw VORAN_PARASOLID_FAILED;
    append(file.read_section(section.data), section.is_packed, file.budget(), bytes);
}

// Between the data and the xmm data may stand checksums. What is behind them is known by how it begins.
void append_xmm(const part_file& file, const parasolid_section& section, std::vector<std::byte>& bytes) {
    if (section.xmm.size == 0) return;
    part_section area = section.xmm;
    if (section.is_packed) area.size += 12;
    std::vector<std::byte> stored = file.read_section(area);
    std::string_view text(reinterpret_cast<const char*>(stored.data()), stored.size());
    std::size_t begin = text.find(section.is_packed ? "\x78\x01" : "PS");
    // npos is greater than any difference, so a missing mark fails here too.
    if (begin > stored.size() - section.xmm.size) throw VORAN_PARASOLID_FAILED;
    append(std::span(stored).subspan(begin, section.xmm.size), section.is_packed, file.budget(), bytes);
}

// Data begin with "PS" or "B", and a text that says what they are.
bool is_partition(std::span<const std::byte> data) {
    std::string_view text(reinterpret_cast<const char*>(data.data()), data.size());
    // Eight bytes cover a mark of up to 2 bytes and the 4 bytes of the length behind it.
    if (text.size() < 8 || (text[0] != 'P' && text[0] != 'B')) return false;
    bool is_big_endian = text[0] == 'P';
    ug_om_stream in(data, is_big_endian);
    in.seek(is_big_endian ? 2 : 1);
    auto length = in.read_fixed<std::uint32_t>();
    return text.substr(in.position(), length).find("partition") != text.npos;
}

}  // namespace voran
