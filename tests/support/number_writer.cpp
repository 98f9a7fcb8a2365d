/*
 * Encodes numbers at the end of a byte list, in fixed width or in packed forms. In most packed
 * forms the first byte tells how many follow; 64-bit integers instead mark each byte that has a
 * successor. Packed forms have the most significant byte first, whatever big_endian says.
 */
#include "number_writer.h"

#include <bit>

namespace voran {

void number_writer::add_big_endian(std::uint64_t value, int count) {
    while (count-- > 0) add_u8(static_cast<int>(value >> 8 * count & 0xFF));
}

void number_writer::add_int16(std::int16_t value) {
    if (!packed) return add_fixed(value);
    // The values -1 to 126 become the bytes 0 to 127, which leaves the top bit free to mark longer
    // forms.
    if (value >= -1 && value <= 126) return add_u8(value + 1);
    if (value >= -0x2000 && value < 0x2000) return add_big_endian(0x8000 | (value & 0x3FFF), 2);
    add_u8(0xC0);
    add_big_endian(static_cast<std::uint16_t>(value), 2);
}

void number_writer::add_int32(std::int32_t value) {
    if (!packed) return add_fixed(value);
    if (value >= -1 && value <= 126) return add_u8(value + 1);
    for (int follow = 1; follow <= 3; follow++) {
        // With one byte to follow, 13 bits remain for the signed value, with two 21 and with three
        // 29. 5000 is beyond 4095, so it takes two: A0 13 88.
        std::int64_t limit = std::int64_t{1} << (8 * follow + 4);
        if (value < -limit || value >= limit) continue;
        std::uint64_t lead = 0x80 | (follow - 1) << 5;
        return add_big_endian(lead << 8 * follow | (value & (2 * limit - 1)), follow + 1);
    }
    add_u8(0xE0);
    add_big_endian(static_cast<std::uint32_t>(value), 4);
}

void number_writer::add_int64(std::int64_t value) {
    if (!packed) return add_fixed(value);
    if (value >= -1 && value <= 126) return add_u8(static_cast<int>(value) + 1);
    // Groups of seven bits are added until the first one also holds the sign. 300 becomes 82 2C,
    // while 8192 needs a third group because its top bit would read as a sign.
    int groups = 2;
    while (groups < 10 && value >> (7 * groups - 1) != 0 && value >> (7 * groups - 1) != -1) groups++;
    for (int i = groups - 1; i > 0; i--) add_u8(static_cast<int>(0x80 | (value >> 7 * i & 0x7F)));
    add_u8(static_cast<int>(value & 0x7F));
}

void number_writer::add_double(double value) {
    if (!packed) return add_fixed(value);
    constexpr double short_values[] = {0.0, 1.0, 2.0, 0.5, 0.25};
    for (int i = 0; i < 5; i++) {
        if (value == short_values[i]) return add_u8(i);
        if (value == -short_values[i]) return add_u8(0x80 | i);
    }
    auto bits = std::bit_cast<std::uint64_t>(value);
    std::uint64_t head = bits >> 48, repeated = bits >> 8 & 0xFF;
    std::uint64_t short_head = (head + 0x1020) & 0xFFFF, long_head = (head - 0x0FE0) & 0xFFFF;
    // Four bytes suffice when the five bytes before the last are equal: 0.1 is 3F B9 99 99 99 99
    // 99 9A and becomes 4F D9 99 9A.
    if ((short_head >> 13 & 3) == 2 && (bits >> 8 & 0xFFFFFFFFFF) == repeated * 0x0101010101) {
        add_big_endian(short_head << 16 | repeated << 8 | (bits & 0xFF), 4);
    } else if ((long_head >> 13 & 3) == 1) {
        add_big_endian(long_head << 48 | (bits & 0xFFFFFFFFFFFF), 8);
    } else {
        add_u8(0x60);
        add_big_endian(bits, 8);
    }
}

void number_writer::add_index(std::int32_t value) {
    if (packed && value >= 0 && value <= 126) return add_u8(value + 1);
    add_absolute(value);
}

void number_writer::add_absolute(std::int32_t number) {
    if (!packed) return add_fixed(number);
    // Just the low byte is kept, so -1 becomes FF.
    if (number < 0) return add_u8(number);
    auto rest = static_cast<std::uint64_t>(number);
    // The prefixes differ from those of add_int32: 5000 is 90 13 88 here.
    if (rest < 1 << 12) return add_big_endian(0x8000 | rest, 2);
    if (rest < 1 << 20) return add_big_endian(0x900000 | rest, 3);
    if (rest < 1 << 28) return add_big_endian(0xA0000000 | rest, 4);
    add_big_endian(0xD000000000 | rest, 5);
}

// A distance of -3 gives 61. From 64 on, the byte would reach 0x80, where the absolute forms
// begin.
void number_writer::add_near(std::int32_t distance) { add_u8(distance + 64); }

void number_writer::add_extra(std::int32_t number) {
    // 300 needs two bytes and becomes F1 01 2C.
    int count = number < 1 << 8 ? 1 : number < 1 << 16 ? 2 : number < 1 << 24 ? 3 : 4;
    add_u8(0xF0 + count - 1);
    add_big_endian(static_cast<std::uint32_t>(number), count);
}

}  // namespace voran
