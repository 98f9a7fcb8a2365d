#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

namespace voran {

template <class List> List reversed(List list) {
    std::reverse(list.begin(), list.end());
    return list;
}

// Numbers as part files hold them: in fixed width, or, in packed sections, in the shortest form that fits.
class number_writer {
public:
    explicit number_writer(bool big_endian = false, bool packed = false) : big_endian(big_endian), packed(packed) {}

    bool big_endian, packed;
    std::vector<std::byte> bytes;

    void add_u8(int value) { bytes.push_back(static_cast<std::byte>(value)); }
    void add_bytes(std::span<const std::byte> more) { bytes.insert(bytes.end(), more.begin(), more.end()); }
    void add_bytes(std::string_view text) { add_bytes(std::as_bytes(std::span(text))); }
    template <class T> void add_fixed(T value) {
        std::size_t at = bytes.size();
        add_bytes(std::as_bytes(std::span(&value, 1)));
        if (big_endian) std::reverse(bytes.begin() + static_cast<std::ptrdiff_t>(at), bytes.end());
    }
    void add_int16(std::int16_t value);
    void add_int32(std::int32_t value);
    void add_int64(std::int64_t value);
    void add_double(double value);
    // Numbers of objects and the like. Packed references to objects are told apart by their form: those in one byte count from
    // the referring object, others from the first object of the store, or from its first reference entity.
    void add_index(std::int32_t value);
    void add_near(std::int32_t distance);
    void add_absolute(std::int32_t number);
    void add_extra(std::int32_t number);

private:
    void add_big_endian(std::uint64_t value, int count);
};

}  // namespace voran
