#pragma once

#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <span>

namespace voran {

// Kinds of shaders, one bit each. The last bit stands for kinds that nobody knows.
using shader_kinds = std::uint64_t;
constexpr shader_kinds bit_of(std::int32_t kind) { return shader_kinds{1} << (kind >= 0 && kind < 63 ? kind : 63); }
constexpr shader_kinds kinds(std::initializer_list<std::int32_t> all) {
    shader_kinds bits = 0;
    for (std::int32_t kind : all) bits |= bit_of(kind);
    return bits;
}
constexpr shader_kinds all_but(std::initializer_list<std::int32_t> others) { return ~kinds(others); }

// Of the values stored for a shader, a host gets those that its kind uses: `count` of them, from number `from` on, at number `to`.
struct shader_row {
    shader_kinds used_by;
    std::uint8_t to, count, from;
};

template <class T, std::size_t n>
void give_shader_values(std::span<const shader_row> rows, std::int32_t kind, std::span<const T> stored, T (&to)[n]) {
    for (const shader_row& row : rows)
        if (row.used_by & bit_of(kind)) std::ranges::copy(stored.subspan(row.from, row.count), to + row.to);
}

extern const std::span<const shader_row> material_values;
extern const std::span<const shader_row> transparency_values;
extern const std::span<const shader_row> displacement_values, displacement_integers;
extern const std::span<const shader_row> space_values;
extern const std::span<const shader_row> pattern_values, pattern_integers;

}  // namespace voran
