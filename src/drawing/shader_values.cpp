/*
 * Holds the tables by which give_shader_values() picks, for one kind of shader, the stored values
 * a host gets and the slots they go to. A row reads: kinds, first slot, count, first stored value.
 * For a material of kind 3 the row with 13, 1, 36 puts value 36 into slot 13. Slots that no row of
 * the kind names keep what the caller had in them. The spans at the end are the only way in from
 * outside.
 */
#include "drawing/shader_values.h"

namespace voran {
namespace {

// Of materials 42 values are stored. Kind 15 uses none of them.
constexpr shader_row materials[] = {
    {all_but({15}), 0, 3, 3},
    {all_but({0, 15}), 3, 3, 6},
    {all_but({0, 9, 14, 15}), 6, 1, 0},
    {all_but({0, 2, 9, 14, 15}), 7, 1, 2},
    {all_but({0, 1, 15}), 8, 1, 1},
    {kinds({3, 4, 11, 12, 13}), 9, 3, 33},
    {all_but({0, 1, 3, 15}), 12, 1, 24},
    {kinds({3}), 13, 1, 36},
    {kinds({6, 7, 9, 10, 14}), 14, 1, 23},
    {kinds({6}), 15, 6, 25},
    {kinds({7, 9, 14}), 21, 2, 31},
    {kinds({8}), 23, 1, 37},
    {kinds({8}), 24, 1, 36},
    {kinds({11, 12}), 25, 1, 28},
    {kinds({11, 12}), 26, 1, 37},
    {kinds({12}), 27, 1, 23},
    {kinds({12}), 28, 1, 32},
    {kinds({13}), 29, 1, 29},
    {kinds({14}), 30, 1, 29},
    {kinds({14}), 31, 1, 28},
    {kinds({14}), 32, 1, 36},
    {kinds({14}), 33, 1, 30},
};

// Slot 2 serves two kinds: kind 1 puts values 4 and 5 into slots 1 and 2, kind 2 puts values 5 to
// 9 into slots 2 to 6. Kind 2 thus needs at least 10 stored values, as subspan() does not check
// the range.
constexpr shader_row transparencies[] = {
    {kinds({1, 2, 5}), 0, 1, 0},
    {kinds({1}), 1, 2, 4},
    {kinds({2}), 2, 5, 5},
    {kinds({5}), 7, 5, 4},
};

// A row with all_but() also serves unknown kinds, because they share the last bit. Kind 70 gets
// slots 0 and 2 here and nothing else; kind 0 gets none.
constexpr shader_row displacements[] = {
    {all_but({0, 5}), 0, 1, 0}, {kinds({1}), 1, 1, 1},     {all_but({0, 3}), 2, 1, 2}, {kinds({1}), 3, 2, 3},
    {kinds({3}), 5, 1, 5},      {kinds({3, 7}), 6, 1, 8},  {kinds({3}), 7, 1, 7},      {kinds({3, 6, 7}), 8, 1, 6},
    {kinds({5}), 9, 1, 6},      {kinds({8, 9}), 10, 1, 4}, {kinds({8, 9}), 11, 2, 7},  {kinds({8, 9}), 13, 1, 5},
    {kinds({8, 9}), 14, 1, 1},  {kinds({8, 9}), 15, 1, 3}, {kinds({8, 9}), 16, 1, 9},  {kinds({8, 9}), 17, 1, 11},
    {kinds({8, 9}), 18, 1, 6},
};
// Kinds 2 and 4 get the first two integers in reverse: 1 goes to slot 0, and 0 to slot 1.
constexpr shader_row integers_of_displacements[] = {
    {kinds({2, 4}), 0, 1, 1},
    {kinds({1, 2, 4}), 1, 1, 0},
    {kinds({8, 9}), 2, 3, 0},
};

// An empty all_but() means every kind. Slot 1 comes from value 2 for kind 0 and from value 1 for
// the others except kind 3. No row fills slot 2.
constexpr shader_row spaces[] = {
    {all_but({}), 0, 1, 0},      {all_but({0, 3}), 1, 1, 1}, {kinds({0}), 1, 1, 2},
    {kinds({0, 1, 2}), 3, 6, 3}, {kinds({0}), 9, 3, 9},      {kinds({1, 2}), 12, 3, 12},
};

// The two groups share no kind, so both can have a row for the same slot below.
constexpr shader_kinds group_1 = kinds({20, 21, 23, 24, 25, 26}), group_2 = kinds({27, 29, 30, 31, 32, 33});
// Several rows may name one slot, but never for the same kind, so the order of rows does not
// matter; a new row must keep to that. Kind 4, for example, gets value 4 in slot 0, values 1 to 3
// in slots 5 to 7, and value 7 in slot 23.
constexpr shader_row patterns[] = {
    {kinds({3}), 0, 1, 0},
    {group_2 | kinds({1, 4, 5, 6, 7, 8, 9, 10, 12, 13, 14, 15, 16, 22, 28}), 0, 1, 4},
    {kinds({34}), 0, 1, 8},
    {group_1, 0, 1, 18},
    {kinds({2}), 1, 3, 27},
    {kinds({2}), 4, 1, 7},
    {all_but({0, 1, 2, 11, 18, 19}), 5, 3, 1},
    {group_1 | group_2 | kinds({16, 22, 28, 34}), 8, 3, 12},
    {group_2 | kinds({22, 28}), 11, 3, 24},
    {kinds({28}), 14, 3, 33},
    {kinds({4}), 23, 1, 7},
    {kinds({6, 12}), 24, 3, 5},
    {kinds({19}), 26, 1, 5},
    {kinds({7, 10, 16, 28}), 27, 2, 8},
    {kinds({9, 13, 14}), 27, 1, 8},
    {kinds({28}), 29, 1, 6},
    {kinds({7, 16, 28}), 30, 1, 0},
    {kinds({7, 9, 13, 14, 28, 34}), 31, 1, 10},
    {kinds({10}), 32, 1, 11},
    {kinds({15}), 33, 1, 7},
    {group_1, 34, 1, 0},
    {kinds({15}), 34, 1, 5},
    {group_2, 34, 1, 23},
    {group_1 | kinds({15}), 35, 1, 10},
    {group_2, 35, 1, 22},
    {kinds({16}), 36, 1, 10},
    {kinds({28}), 36, 1, 11},
    {kinds({16, 28}), 37, 1, 5},
    {group_1, 38, 3, 15},
    {group_1, 41, 3, 19},
    {group_1, 44, 4, 5},
    {group_2, 44, 2, 5},
    {group_2, 46, 2, 16},
    {group_1 | group_2, 48, 1, 11},
    {group_2, 49, 1, 10},
    {group_2, 50, 3, 7},
    {group_2, 53, 1, 0},
    {group_2, 54, 1, 18},
    {kinds({34}), 55, 1, 9},
    {kinds({34}), 56, 1, 8},
    {kinds({34}), 57, 1, 6},
    {kinds({22, 34}), 58, 1, 11},
    {kinds({34}), 59, 1, 5},
    {kinds({22}), 60, 2, 7},
    {kinds({22}), 62, 1, 6},
    {kinds({22}), 63, 2, 9},
    {kinds({22}), 65, 1, 5},
};
// The last row applies to every kind, so at least four integers must be stored even for an unknown
// one.
constexpr shader_row integers_of_patterns[] = {
    {kinds({1, 5, 15}), 0, 1, 2}, {group_2, 1, 1, 2}, {kinds({34}), 2, 1, 2}, {kinds({22}), 3, 1, 0},
    {kinds({28}), 4, 1, 2},       {group_2, 5, 1, 0}, {kinds({22}), 6, 1, 2}, {all_but({}), 7, 1, 3},
};

}  // namespace

// The header declares these extern, without which a const at namespace scope would be visible only
// here. The arrays live as long as the program, so the spans stay valid.
const std::span<const shader_row> material_values = materials;
const std::span<const shader_row> transparency_values = transparencies;
const std::span<const shader_row> displacement_values = displacements;
const std::span<const shader_row> displacement_integers = integers_of_displacements;
const std::span<const shader_row> space_values = spaces;
const std::span<const shader_row> pattern_values = patterns;
const std::span<const shader_row> pattern_integers = integers_of_patterns;

}  // namespace voran
