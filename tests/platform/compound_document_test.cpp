/*
 * Writes sets of named streams into a compound document in memory and reads them back whole, by
 * range, after damage and after a cut in a chain of sectors. The reader lists the streams first,
 * and each read is handed the same source again, so the source has to live as long as the reading
 * goes on. For each stream, size is what the document claims and held is what can really be read.
 */
#include "platform/compound_document.h"

#include <gtest/gtest.h>

#include <cstring>

namespace voran {
namespace {

// Takes bits 24 to 31 of each product, so 1 gives 0x9E and 2 gives 0x3C. A plain counter would
// repeat every 256 bytes and make all 512-byte sectors alike, which would hide a sector read from
// the wrong place.
std::vector<std::byte> pattern(std::size_t size) {
    std::vector<std::byte> bytes(size);
    for (std::size_t i = 0; i < size; i++) bytes[i] = static_cast<std::byte>(i * 2654435761u >> 24);
    return bytes;
}

std::map<std::string, std::vector<std::byte>> read_all(std::vector<std::byte> document) {
    memory_source file(std::move(document));
    std::map<std::string, std::vector<std::byte>> found;
    for (const stored_stream& s : streams_of_compound_document(file)) found[s.path] = s.read(file, 0, s.size);
    return found;
}

// 8 MB need more than the sectors that the header can list.
TEST(compound_document, reads_what_it_writes) {
    // The sizes 4095 and 4096 stand on both sides of the limit below which the format packs a
    // stream into small sectors of 64 bytes.
    std::map<std::string, std::vector<std::byte>> streams = {
        {"empty", {}},
        {"\x05SummaryInformation", pattern(200)},
        {"images/drawings/Blätter 图 😀/preview", pattern(4095)},
        {"images/preview", pattern(4096)},
        {"UG_PART/UG_PART", pattern(8'000'001)},
    };
    // The sizes run from 0 to 4950 in steps of 50, so this set crosses the same limit, between
    // 4050 and 4100, and adds one more empty stream.
    for (int i = 0; i < 100; i++) streams["many/" + std::to_string(i)] = pattern(static_cast<std::size_t>(i) * 50);
    EXPECT_EQ(read_all(make_compound_document(streams)), streams);
    EXPECT_EQ(read_all(make_compound_document(streams, 4096)), streams);
}

TEST(compound_document, reads_a_range_of_a_stream) {
    auto content = pattern(10000);
    memory_source file(make_compound_document({{"a", content}, {"b", pattern(70)}}));
    auto streams = streams_of_compound_document(file);
    // The order of the streams in the list is left open, so the right one is picked by its path.
    const stored_stream& a = streams[0].path == "a" ? streams[0] : streams[1];
    EXPECT_EQ(a.read(file, 1000, 3000), std::vector(content.begin() + 1000, content.begin() + 4000));
    EXPECT_TRUE(a.read(file, 10000, 0).empty());
    EXPECT_THROW(a.read(file, 9999, 2), VORAN_ERROR);
    // Offset and length would add up to 1 after the overflow, which a check of the plain sum would
    // let pass.
    EXPECT_THROW(a.read(file, UINT64_MAX, 2), VORAN_ERROR);
}

// Whatever a damaged document says: there is an end, and no stream holds more than the file.
TEST(compound_document, survives_damage) {
    const auto whole = make_compound_document({{"UG_PART/UG_PART", pattern(5000)}, {"images/preview", pattern(300)}, {"x", {}}});
    auto try_reading = [&](const std::vector<std::byte>& document) {
        try {
            memory_source file(document);
            std::size_t held = 0;
            // Reads up to held, because a damaged size may claim far more than there is. Adding up
            // over the streams also catches two chains that run through the same sectors.
            for (const stored_stream& s : streams_of_compound_document(file)) held += s.read(file, 0, s.held).size();
            EXPECT_LE(held, document.size());
        } catch (VORAN_ERROR) {}
    };
    for (std::size_t at = 0; at < whole.size(); at += 4) {
        // 0xFFFFFFFE ends a chain and 0xFFFFFFFF marks a free sector, while the small values can
        // lead a chain back to an early sector and close a loop.
        for (std::uint32_t value : {0u, 1u, 3u, 0x00080000u, 0x7FFFFFFFu, 0xFFFFFFFEu, 0xFFFFFFFFu}) {
            auto damaged = whole;
            std::memcpy(damaged.data() + at, &value, sizeof value);
            try_reading(damaged);
        }
    }
    // Starts with an empty document and grows it by 100 bytes at a time, so most cuts fall inside
    // a sector.
    for (auto end = whole.begin(); whole.end() - end > 100; end += 100) try_reading({whole.begin(), end});
}

TEST(compound_document, tells_how_much_of_a_cut_stream_is_there) {
    auto document = make_compound_document({{"a", pattern(100000)}});
    // the streams come first, the tables last: the table entry of the 100th sector now ends the chain
    auto table = document.size() - 2 * 512;
    // The stream takes 196 sectors, more than the 128 entries of one table sector, so the table
    // fills the last two. The stream begins at sector 0, which makes entry 99 that of its
    // hundredth sector.
    std::uint32_t end = 0xFFFFFFFE;
    std::memcpy(document.data() + table + 4 * 99, &end, sizeof end);
    memory_source file(document);
    auto streams = streams_of_compound_document(file);
    ASSERT_EQ(streams.size(), 1u);
    EXPECT_EQ(streams[0].size, 100000u);
    EXPECT_EQ(streams[0].held, 100 * 512u);
    EXPECT_EQ(streams[0].read(file, 0, 51200).size(), 51200u);
    EXPECT_THROW(streams[0].read(file, 0, 51201), VORAN_ERROR);
}

}  // namespace
}  // namespace voran
