#pragma once

#include <string_view>

namespace voran {

// Texts that layouts name with a $: what records of several classes hold in common. A family has a list of its own, which only its
// readers know; here is what several families use.
struct layout_block {
    std::string_view name, text;
};

inline constexpr layout_block common_blocks[] = {
    // Points, curves, planes, frames, directions, numbers and sketches begin with $model_object, and many of them remember what they
    // were made from, and follow it. All such definitions begin with $smart: the features that use the object, in pairs, one of the
    // two mostly -1. The objects that it was made from come next.
    {"model_object", "H S D 35+:h 31+:i"},
    {"smart", "[r]'users' r 35+:$versioning 33+:O i 27+:i 2h -26:b"},
    // Where a linked object comes from: part files, features and bodies by name, and the assembly in whose context it was linked.
    {"wave",
     "<CachedWaveLinkData: [s]'parts' [s]'features' [s]'objects' s'context' s'arrangement' s'time stamp' "
     "[$attributes]'attributes' $attributes'link attributes' 31+:s 33+:s>'link'"},
    {"attributes", "<CachedAttributes: [s]'titles' [s]'values'>"},
    // The texts of a note or a table cell. A text refers to the objects whose values stand in it.
    {"text",
     "s'text' 21+:[<PMTEXT_tag_ref ExpressionRef SymbolRef ImageRef: r'object' "
     "| ObjectAttributeRef PartAttributeRef: s'shown' r'object'>]'references' 29+:s 21+:2i"},
    {"perspective", "<VIEW_perspective_relative: d'eye distance' 2d b>"},
    // Which release of the geometry kernel made an object.
    {"versioning", "<NXParasolidVersioningService: [q] [$native] [$renew] O 3h 35+:h [i] 2i>"},
    {"native", "<NativeVersion: [q] 2h 35+:h>"},
    {"renew", "<RenewRecord: [q] 2h 35+:h $native [$native]>"},
    // What the descriptions of attributes share
    {"description",
     "r s'category' 33+:2s s'title' s 2b 2s 30+:(h s b) 31+:2s 32+:(6b 2r) 34+:(2b 2s 3b) 2i 29:b 30+:2i 31:i 34+:(i b)"},
    {"extract", "<ES_refset_new_extract_parms: $smart r x | ES_rm_part_extract_parms: $smart r>"},
};

}  // namespace voran
