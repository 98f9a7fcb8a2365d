#pragma once

#include "part/part.h"
#include "voran/part_properties.h"

// Fonts and widths of lines have several numberings. Hosts get one: fonts from 0 to 6, widths from 0 to 8.
namespace voran {

// `otherwise` is for a code that stands for nothing.
constexpr std::int32_t host_font(std::int32_t code, std::int32_t otherwise) {
    return code >= 1 && code <= 7 ? code - 1 : otherwise;
}
// Widths of arrowheads, and those of UG_ENTITY::GetWidth
constexpr std::int32_t host_width(std::int32_t code, std::int32_t otherwise) {
    constexpr std::int32_t oldest[] = {1, 2, 0};
    return code >= 0 && code <= 2 ? oldest[code] : code >= 5 && code <= 13 ? code - 5 : otherwise;
}
// Widths of pens are counted from 1.
constexpr std::int32_t host_pen_width(std::int32_t code, std::int32_t otherwise) {
    return code > 0 ? host_width(code - 1, otherwise) : otherwise;
}

// Dimensions hand them out as they are stored, counted from 0.
constexpr std::int32_t pen_of_dimension(std::int32_t code) { return code > 0 ? code - 1 : -1; }

// One byte for both, as line and circle records have it.
constexpr std::uint8_t host_style(int font, int width) {
    return static_cast<std::uint8_t>(font * 4 + (width > 0 ? width - 1 : 0));
}

// The filled form of an arrowhead.
constexpr std::int32_t filled_arrowhead(std::int32_t open, std::int32_t otherwise) {
    constexpr std::int32_t filled[][2] = {{4, 19}, {7, 22}, {9, 21}, {13, 18}, {14, 16}, {15, 17}};
    for (auto [from, to] : filled)
        if (from == open) return to;
    return otherwise;
}

// Red, green and blue; left alone for a colour that the palette lacks.
inline void host_colour(const ug_part& part, std::int32_t number, double (&rgb)[3]) {
    UG_COLOR* colour = number < 0 ? nullptr : part.colour(static_cast<std::size_t>(number));
    if (colour) rgb[0] = colour->GetRed(), rgb[1] = colour->GetGreen(), rgb[2] = colour->GetBlue();
}

}  // namespace voran
