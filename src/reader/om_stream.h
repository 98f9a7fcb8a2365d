#pragma once

#include "voran/error.h"

#include <bit>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <span>
#include <string_view>

namespace voran {

// A bounds-checked cursor over bytes that somebody else owns; the only code that moves a position in data of a file. Numbers have a
// fixed width in the file's byte order, or, in packed sections, a short form of one to nine bytes.
class ug_om_stream {
public:
    ug_om_stream() = default;
    explicit ug_om_stream(std::span<const std::byte> bytes, bool big_endian = false, bool packed = false)
        : begin_(bytes.data()), at_(begin_), end_(begin_ + bytes.size()), big_endian_(big_endian), packed_(packed) {}

    std::size_t position() const { return static_cast<std::size_t>(at_ - begin_); }
    std::size_t left() const { return static_cast<std::size_t>(end_ - at_); }
    void seek(std::uint64_t position) {
        if (position > static_cast<std::uint64_t>(end_ - begin_)) throw VORAN_READ_FAILED;
        at_ = begin_ + position;
    }
    bool is_big_endian() const { return big_endian_; }
    bool is_packed() const { return packed_; }
    void set_packed(bool packed) { packed_ = packed; }

    std::span<const std::byte> read_bytes(std::int64_t count) {
        if (count < 0 || static_cast<std::uint64_t>(count) > left()) throw VORAN_READ_FAILED;
        at_ += count;
        return {at_ - count, static_cast<std::size_t>(count)};
    }
    std::uint8_t read_u8() {
        if (at_ == end_) throw VORAN_READ_FAILED;
        return static_cast<std::uint8_t>(*at_++);
    }
    // A number in fixed width, also in packed sections.
    template <class T> T read_fixed() {
        auto value = from_bytes<T>(read_bytes(sizeof(T)).data());
        return big_endian_ ? reversed(value) : value;
    }
    std::int16_t read_int16() { return read_number(&ug_om_stream::packed_int16); }
    std::int32_t read_int32() { return read_number(&ug_om_stream::packed_int32); }
    std::int64_t read_int64() { return read_number(&ug_om_stream::packed_int64); }
    float read_float() { return read_fixed<float>(); }
    double read_double() { return packed_ ? packed_double() : read_fixed<double>(); }
    std::int32_t read_int32_be() { return static_cast<std::int32_t>(big_endian_number(4)); }

    // Numbers of classes and objects have a packed form of their own. How it was stored tells where an object reference counts from.
    enum class index_form { plain, near, extra };
    struct index {
        std::int32_t value;
        index_form form;
    };
    index read_index_and_form() {
        if (!packed_) return {read_fixed<std::int32_t>(), index_form::plain};
        std::uint8_t lead = read_u8();
        return lead < 0x80 ? index{lead - 1, index_form::near} : packed_index(lead);
    }
    std::int32_t read_index() { return read_index_and_form().value; }

    // The number of items in a list, refused when what is left can't hold them.
    std::size_t read_count(std::size_t smallest_item = 1) {
        std::int32_t count = read_int32();
        if (count < 0 || static_cast<std::uint64_t>(count) * (packed_ ? 1 : smallest_item) > left()) throw VORAN_READ_FAILED;
        return static_cast<std::size_t>(count);
    }

private:
    template <class T> static T from_bytes(const std::byte* bytes) {
        T value;
        std::memcpy(&value, bytes, sizeof value);
        return value;
    }
    template <class T> static T reversed(T value) {
        std::byte bytes[sizeof(T)];
        for (std::size_t i = 0; i < sizeof(T); i++) bytes[i] = reinterpret_cast<const std::byte*>(&value)[sizeof(T) - 1 - i];
        return from_bytes<T>(bytes);
    }
    // Packed numbers have their most significant byte first, whatever the file's byte order.
    std::uint64_t big_endian_number(int bytes) {
        std::uint64_t value = 0;
        for (std::byte byte : read_bytes(bytes)) value = value << 8 | static_cast<std::uint8_t>(byte);
        return value;
    }
    // Most packed numbers are small: then they take one byte, which is one more than the number. Others go on behind a larger byte.
    template <class T> T read_number(T (ug_om_stream::*read_more)(std::uint8_t lead)) {
        if (!packed_) return read_fixed<T>();
        std::uint8_t lead = read_u8();
        return lead < 0x80 ? static_cast<T>(lead - 1) : (this->*read_more)(lead);
    }
    std::int16_t packed_int16(std::uint8_t lead);
    std::int32_t packed_int32(std::uint8_t lead);
    std::int64_t packed_int64(std::uint8_t lead);
    double packed_double();
    index packed_index(std::uint8_t lead);

    const std::byte* begin_ = nullptr;
    const std::byte* at_ = nullptr;
    const std::byte* end_ = nullptr;
    bool big_endian_ = false;
    bool packed_ = false;
};

// Stored texts end at their length or at a zero byte.
inline std::string_view as_text(std::span<const std::byte> bytes) {
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    return text.substr(0, text.find('\0'));
}

static_assert(std::endian::native == std::endian::little, "fixed numbers are copied as they stand in little-endian files");

}  // namespace voran
