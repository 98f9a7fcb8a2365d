/*
 * Decodes the packed numbers that don't fit the one-byte form. Except for doubles, which read
 * their own lead, the caller has already taken a lead byte of 0x80 or more; its bits tell how many
 * bytes follow. Data that ends too early throws VORAN_READ_FAILED.
 */
#include "reader/om_stream.h"

namespace voran {

std::int16_t ug_om_stream::packed_int16(std::uint8_t lead) {
    if (lead >= 0xC0) return static_cast<std::int16_t>(big_endian_number(2));
    int value = (lead & 31) << 8 | read_u8();
    // Thirteen bits and a sign: 0xBF 0xFE gives 8190 - 8192 = -2.
    return static_cast<std::int16_t>(lead & 32 ? value - 0x2000 : value);
}

std::int32_t ug_om_stream::packed_int32(std::uint8_t lead) {
    int follow = (lead >> 5 & 3) + 1;
    auto tail = static_cast<std::int64_t>(big_endian_number(follow));
    if (follow == 4) return static_cast<std::int32_t>(tail);
    // The lead's low four bits go on top of the tail: 0x81 0x2C gives 256 + 44 = 300.
    std::int64_t value = tail | static_cast<std::int64_t>(lead & 15) << 8 * follow;
    return static_cast<std::int32_t>(lead & 16 ? value - (std::int64_t{1} << (8 * follow + 4)) : value);
}

std::int64_t ug_om_stream::packed_int64(std::uint8_t lead) {
    // Bit 64 is the sign. Unsigned shifts let surplus high bits drop out; a byte below 0x80 ends
    // the number.
    auto value = static_cast<std::uint64_t>(lead & 64 ? (lead & 127) - 128 : lead & 127);
    for (;;) {
        std::uint8_t next = read_u8();
        value = value << 7 | (next & 127);
        if (next < 0x80) return static_cast<std::int64_t>(value);
    }
}

// Common values take one byte. Others drop the first bits of the exponent, and five equal bytes of the mantissa.
double ug_om_stream::packed_double() {
    static constexpr double short_values[] = {0.0, 1.0, 2.0, 0.5, 0.25};
    std::uint8_t lead = read_u8();
    if ((lead & 127) < std::size(short_values)) {
        double value = short_values[lead & 127];
        return lead & 0x80 && value != 0 ? -value : value;
    }
    int form = lead >> 5 & 3;
    if (form == 0) throw VORAN_READ_FAILED;
    if (form == 3) return std::bit_cast<double>(big_endian_number(8));
    // Puts the dropped exponent bits back and leaves the sign alone: 0x50 0x19 becomes 0x3FF9, and
    // with 0x99 0x9A behind it the value is 1.6.
    std::uint64_t head = ((lead << 8 | read_u8()) + (form == 1 ? 0x0FE0 : -0x1020)) & 0xFFFF;
    if (form == 1) return std::bit_cast<double>(head << 48 | big_endian_number(6));
    std::uint64_t repeated = read_u8() * 0x0101010101ull;
    return std::bit_cast<double>(head << 48 | repeated << 8 | read_u8());
}

ug_om_stream::index ug_om_stream::packed_index(std::uint8_t lead) {
    if (lead >= 0xFE) return {lead - 0x100, index_form::plain};
    if (lead >= 0xF0) {
        int follow = lead < 0xF3 ? lead - 0xF0 + 1 : 4;
        return {static_cast<std::int32_t>(big_endian_number(follow)), index_form::extra};
    }
    static constexpr int follows[] = {1, 2, 3, 3, 3, 4, 4};
    // Seven entries suffice, as leads from 0xF0 on have returned above.
    int follow = follows[lead >> 4 & 7];
    std::uint64_t value = big_endian_number(follow);
    if (follow < 4) value |= static_cast<std::uint64_t>(lead & 15) << 8 * follow;
    return {static_cast<std::int32_t>(value), index_form::plain};
}

}  // namespace voran
