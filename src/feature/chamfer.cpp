#include "feature/parameter_block.h"
#include "feature/shape_objects.h"

#include <charconv>

namespace voran {
namespace {

// The second offset and the angle are always there. The one that the designer gave has a named expression.
struct stored_chamfer {
    ref first_offset, second_offset, angle;
    std::vector<ref> edges;
    std::uint8_t is_swapped = 0;  // the first offset belongs to the other side
};

// With six decimals. The part keeps the text.
const char* number_text(const ug_feature_record& feature, ref value) {
    char digits[340];  // the largest number has 309, and a sign
    double number = value_of(feature, value).number;
    char* end = std::to_chars(std::begin(digits), std::end(digits), number, std::chars_format::fixed, 6).ptr;
    return feature.part->keep(std::make_unique<std::string>(digits, end))->c_str();
}

UG_FEAT_CHAMFER chamfer_block(const ug_feature_record& feature, const stored_chamfer& stored) {
    UG_FEAT_CHAMFER block{};
    block.first_offset = name_of(feature, stored.first_offset);
    const char* second = name_of(feature, stored.second_offset);
    const char* angle = name_of(feature, stored.angle);
    if (block.first_offset && second) block.mode = UG_FEAT_CHAMFER_TWO_OFFSETS;
    else if (block.first_offset && angle) block.mode = UG_FEAT_CHAMFER_OFFSET_AND_ANGLE;
    block.second_offset = block.mode == UG_FEAT_CHAMFER_TWO_OFFSETS ? second : number_text(feature, stored.second_offset);
    block.angle = block.mode == UG_FEAT_CHAMFER_OFFSET_AND_ANGLE ? angle : number_text(feature, stored.angle);
    if (block.mode == UG_FEAT_CHAMFER_TWO_OFFSETS && stored.is_swapped == 1) std::swap(block.first_offset, block.second_offset);
    if (!stored.edges.empty()) block.edges = list_objects<ug_edge>(feature, stored.edges);
    return block;
}

constexpr parameter_class rows[] = {
    {"CHAMFER_PARMS",
     make_parameters<
         "28+:d 30+:15d r'first offset' r'second offset' r'angle' r [r]'edges' 33+:$manager i @-16:3b i @22+:r 32+:i b b'swapped' b "
         "30+:b",
         chamfer_block>},
};

}  // namespace

const std::span<const parameter_class> chamfer_parameters = rows;

}  // namespace voran
