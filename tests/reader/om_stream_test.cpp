/*
 * Reads hand-made bytes through ug_om_stream and compares each result with the value written
 * beside it. In packed streams the first byte of a number tells how long it is, so the tables pair
 * stored bytes with values and also check that nothing is left over. Fixed numbers are written by
 * number_writer in both byte orders and read back in the order they were written. The later tests
 * go to the limits, where reads, seeks and counts beyond the data must end in VORAN_READ_FAILED.
 */
#include "reader/om_stream.h"

#include "object/guard.h"
#include "support/number_writer.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace voran {
namespace {

using bytes = std::vector<std::uint8_t>;

ug_om_stream packed(const bytes& stored) { return ug_om_stream(std::as_bytes(std::span(stored)), false, true); }

// Each number takes all of its bytes.
template <class T, class Read> void expect_packed(std::initializer_list<std::pair<bytes, T>> cases, Read read) {
    for (const auto& [stored, value] : cases) {
        ug_om_stream in = packed(stored);
        EXPECT_EQ((in.*read)(), value) << testing::PrintToString(stored);
        // A wrong length can still give the right value, as when the zero of 0x80 0x00 is not
        // taken, so the rest is checked too.
        EXPECT_EQ(in.left(), 0u) << testing::PrintToString(stored);
    }
}

TEST(om_stream, reads_packed_integers) {
    // One byte below 0x80 holds the value plus one, so 0x7F is 126. Two bytes hold 14 bits with a
    // sign: 0xA0 0x00 leaves 0x2000 without the top two bits, and 0x2000 - 0x4000 is -8192. After
    // 0xC1 or 0xFF the next two bytes are the whole number.
    expect_packed<std::int16_t>({{{0x00}, -1},
                                 {{0x01}, 0},
                                 {{0x7F}, 126},
                                 {{0x80, 0x00}, 0},
                                 {{0x9F, 0xFF}, 8191},
                                 {{0xA0, 0x00}, -8192},
                                 {{0xBF, 0xFF}, -1},
                                 {{0xC1, 0x80, 0x00}, INT16_MIN},
                                 {{0xFF, 0x7F, 0xFF}, INT16_MAX}},
                                &ug_om_stream::read_int16);
    // The two-byte form has 13 bits here, one less than for an int16, so 0x90 0x00 is already
    // -4096. The forms of three and four bytes also keep five bits in the first byte: 0xA1 0x02
    // 0x03 is 1 * 0x10000 + 0x203, and 0xD0 with three zeros is 0x10000000 - 0x20000000.
    expect_packed<std::int32_t>({{{0x00}, -1},
                                 {{0x01}, 0},
                                 {{0x7F}, 126},
                                 {{0x80, 0x00}, 0},
                                 {{0x8F, 0xFF}, 4095},
                                 {{0x90, 0x00}, -4096},
                                 {{0x9F, 0xFF}, -1},
                                 {{0xA1, 0x02, 0x03}, 0x10203},
                                 {{0xB0, 0x00, 0x00}, -0x100000},
                                 {{0xCF, 0xFF, 0xFF, 0xFF}, 0xFFFFFFF},
                                 {{0xD0, 0x00, 0x00, 0x00}, -0x10000000},
                                 {{0xE5, 0x12, 0x34, 0x56, 0x78}, 0x12345678},
                                 {{0xFF, 0x80, 0x00, 0x00, 0x00}, INT32_MIN}},
                                &ug_om_stream::read_int32);
    // Longer numbers are groups of seven bits, highest first, and a set top bit says that another
    // byte follows: 0x81 0x00 is 1 * 128 + 0. Bit 0x40 of the first group is the sign, so 0xC0
    // 0x00 is -64 * 128. In the last row the leading 1 is shifted out of the 64 bits and only the
    // 5 stays.
    expect_packed<std::int64_t>({{{0x00}, -1},
                                 {{0x7F}, 126},
                                 {{0x81, 0x00}, 128},
                                 {{0xBF, 0x7F}, 8191},
                                 {{0xC0, 0x00}, -8192},
                                 {{0xFF, 0x7F}, -1},
                                 {{0x80, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x7F}, INT64_MAX},
                                 {{0xFF, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x00}, INT64_MIN},
                                 {{0x81, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x05}, 5}},
                                &ug_om_stream::read_int64);
}

TEST(om_stream, reads_packed_doubles) {
    expect_packed<double>({{{0x00}, 0},
                           {{0x80}, 0},
                           {{0x01}, 1},
                           {{0x02}, 2},
                           {{0x03}, 0.5},
                           {{0x04}, 0.25},
                           {{0x81}, -1},
                           {{0x84}, -0.25},
                           {{0x4F, 0xD9, 0x99, 0x9A}, 0.1},
                           {{0xCF, 0xD9, 0x99, 0x9A}, -0.1},
                           {{0x30, 0x18, 0, 0, 0, 0, 0, 0}, 1.5},
                           {{0xB0, 0x18, 0, 0, 0, 0, 0, 0}, -1.5},
                           {{0x60, 0x3F, 0xF8, 0, 0, 0, 0, 0, 0}, 1.5}},
                          &ug_om_stream::read_double);
    // 0.0 and -0.0 compare equal, so the table cannot show that 0x80 gives a zero without a sign.
    EXPECT_FALSE(std::signbit(packed({0x80}).read_double()));
    for (std::uint8_t lead : {0x05, 0x10, 0x1F, 0x85, 0x9F}) {
        // Ten bytes are more than the longest form in the table takes, so it is the first byte
        // that is refused and not the length.
        bytes stored(10, lead);
        EXPECT_EQ(guarded([&] { packed(stored).read_double(); }), VORAN_READ_FAILED) << int{lead};
    }
}

// References say by their form what they count from.
TEST(om_stream, tells_how_an_index_was_stored) {
    using form = ug_om_stream::index_form;
    // -1 comes both as 0x00 and as 0xFF, so the value alone cannot tell the form.
    const struct {
        bytes stored;
        std::int32_t value;
        form how;
    } cases[] = {
        {{0x05}, 4, form::near},
        {{0x00}, -1, form::near},
        {{0xFE}, -2, form::plain},
        {{0xFF}, -1, form::plain},
        {{0x8F, 0xFF}, 4095, form::plain},
        {{0x90, 0x12, 0x34}, 0x1234, form::plain},
        {{0xC1, 0, 0, 2}, 0x1000002, form::plain},
        {{0xDF, 0, 0, 1, 0}, 256, form::plain},
        {{0xF0, 0x2A}, 42, form::extra},
        {{0xF2, 1, 0, 0}, 0x10000, form::extra},
        {{0xFD, 0, 0, 0, 7}, 7, form::extra},
    };
    for (const auto& c : cases) {
        ug_om_stream in = packed(c.stored);
        ug_om_stream::index index = in.read_index_and_form();
        EXPECT_EQ(index.value, c.value) << testing::PrintToString(c.stored);
        EXPECT_EQ(index.form, c.how) << testing::PrintToString(c.stored);
        EXPECT_EQ(in.left(), 0u) << testing::PrintToString(c.stored);
    }
}

TEST(om_stream, reads_fixed_numbers_in_both_byte_orders) {
    for (bool big_endian : {false, true}) {
        number_writer out(big_endian);
        out.add_fixed(std::int16_t{-2});
        out.add_fixed(0x01020304);
        // Its first and last bytes differ, 0x80 and 0x01, so a wrong byte order shows.
        out.add_fixed(INT64_MIN + 1);
        out.add_fixed(1.5f);
        out.add_fixed(-0.1);
        ug_om_stream in(out.bytes, big_endian);
        EXPECT_EQ(in.read_int16(), -2);
        EXPECT_EQ(in.read_index(), 0x01020304);
        EXPECT_EQ(in.read_int64(), INT64_MIN + 1);
        EXPECT_EQ(in.read_float(), 1.5f);
        EXPECT_EQ(in.read_double(), -0.1);
        in.seek(2);
        // This read ignores the order of the stream: the little-endian bytes 04 03 02 01 come out
        // as 0x04030201.
        EXPECT_EQ(in.read_int32_be(), big_endian ? 0x01020304 : 0x04030201);
    }
}

TEST(om_stream, stops_at_the_end) {
    std::vector<std::byte> ten(10);
    ug_om_stream in(ten);
    in.seek(7);
    EXPECT_EQ(guarded([&] { in.read_int32(); }), VORAN_READ_FAILED);
    EXPECT_EQ(guarded([&] { in.read_bytes(-1); }), VORAN_READ_FAILED);
    // Position 7 plus this length doesn't fit into 64 bits with a sign, so a plain sum could not
    // be compared with the size.
    EXPECT_EQ(guarded([&] { in.read_bytes(INT64_MAX); }), VORAN_READ_FAILED);
    EXPECT_EQ(guarded([&] { in.seek(11); }), VORAN_READ_FAILED);
    // What was refused has not moved the position.
    EXPECT_EQ(in.position(), 7u);
    in.seek(10);
    EXPECT_EQ(in.read_bytes(0).size(), 0u);
    EXPECT_EQ(guarded([&] { in.read_u8(); }), VORAN_READ_FAILED);
}

// Ten bytes follow each count.
TEST(om_stream, refuses_counts_that_the_rest_cannot_hold) {
    // Fixed items take their full size, so two of 5 bytes just fit. A packed item may take a
    // single byte, so ten fit although item_size is 4, and eleven don't.
    const struct {
        bool is_packed;
        std::int32_t count;
        std::size_t item_size;
        VORAN_ERROR error;
    } cases[] = {
        {false, 2, 5, VORAN_OK},
        {false, 10, 4, VORAN_READ_FAILED},
        {false, -1, 1, VORAN_READ_FAILED},
        {false, INT32_MAX, 8, VORAN_READ_FAILED},
        {true, 10, 4, VORAN_OK},
        {true, 11, 4, VORAN_READ_FAILED},
        {true, 0, 1, VORAN_OK},
    };
    for (const auto& c : cases) {
        number_writer out(false, c.is_packed);
        out.add_int32(c.count);
        out.add_bytes("0123456789");
        ug_om_stream in(out.bytes, false, c.is_packed);
        EXPECT_EQ(guarded([&] { EXPECT_EQ(in.read_count(c.item_size), static_cast<std::size_t>(c.count)); }), c.error) << c.count;
    }
}

TEST(om_stream, ends_texts_at_a_zero_byte) {
    std::vector<std::byte> stored{std::byte{'a'}, std::byte{'b'}, std::byte{0}, std::byte{'c'}};
    EXPECT_EQ(as_text(stored), "ab");
    EXPECT_EQ(as_text(std::span(stored).first(2)), "ab");
    EXPECT_EQ(as_text({}), "");
}

}  // namespace
}  // namespace voran
