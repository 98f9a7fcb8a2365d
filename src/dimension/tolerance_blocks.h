#pragma once

#include "object/layout.h"

namespace voran {

// What the records of tolerance features, of their tolerances, frames and datums have in common. None of them was seen in a file.
inline constexpr layout_block tolerance_blocks[] = {
    // A number is that of a scalar object; kind 1 takes the second one.
    {"cache", "2r r'value' r'second value' h'kind' h'decimals of second value' h h'decimals' b"},
    {"number", "<TOL_cache: $cache'cache'>"},
    // What features, datums and datum reference frames begin with. The master model holds the original of a feature that was copied.
    {"feature", "H S 21+:[r] <TOL_FEAT_master_model_ref: [r] [r] [r] r r'object'>'master model' r'source' b 3i'flags' i h'type'"},
    {"rule", "<TOL_FEAT_master_model_ref FEAT_feature_rule FEAT_instance_rule: -20:[h] 21+:[i] [r] r | _: 21+:r>"},
    {"texts", "[h b i h r'text']"},
    // The zone of a frame with its modifiers
    {"zone",
     "$number'value' r'diameter symbol' r'material condition' r'statistical' r'free state' r'second material condition' "
     "<TOL_unit_basis_area: $number'first' $number'second' $number'third' | TOL_unit_basis_length: $number'first' $number'second' "
     "| _: >'unit basis' "
     "<TOL_maximum: r $number'value' | _: >'maximum' "
     "<TOL_projected_zone: r $number'height' r'point' | TOL_cache: $cache'offset' | _: >'projection'"},
};
extern template struct block_steps<tolerance_blocks>;

}  // namespace voran
