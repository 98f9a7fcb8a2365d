/*
 * Reads the records of a user symbol: its name with the references to its elements, anchors and
 * texts, an anchor's point, and a title with its note.
 */
#pragma once

#include "annotation/associations.h"
#include "object/entity_details.h"

// What a user symbol consists of.
namespace voran {

struct ug_ann_symbol_anchor final : ug_association_record {
    ref point;
    void read(record& in) override { in.read<"2h r'point'">(point); }
};
struct ug_ann_symbol_text final : ug_association_record {
    std::string title;
    ref note;  // an annotation, which shows the value
    void read(record& in) override { in.read<"2h s'title' r'note'">(title, note); }
};
struct ug_ann_symbol final : ug_association_record {
    std::string name;
    std::vector<ref> elements, anchors, texts;
    // The name comes before the lists up to version 24 and from 28 on, but after them in 25 to 27.
    void read(record& in) override {
        in.read<"2h -24:s'name' 28+:s'name' [r]'elements' [r]'anchors' [r]'texts' b 25-27:s'name' 28+:O 3i 28+:(i b)">(
            name, elements, anchors, texts);
    }
};

}  // namespace voran
