#pragma once

#include "object/layout.h"

#include <utility>

// For the one source file of each family that makes the steps of its blocks.
namespace voran {

template <const auto& blocks, std::size_t i> constexpr auto steps_of_block = parse_layout<blocks>([] { return blocks[i].text; });

template <const auto& blocks, std::size_t... i>
constexpr std::array<layout_view, sizeof...(i)> steps_of_blocks(std::index_sequence<i...>) {
    return {layout_view(steps_of_block<blocks, i>)...};
}

template <const auto& blocks>
constinit const std::array<layout_view, std::size(blocks)> block_steps<blocks>::all =
    steps_of_blocks<blocks>(std::make_index_sequence<std::size(blocks)>());

}  // namespace voran
