#pragma once

#include "feature/feature_blocks.h"
#include "feature/feature_record.h"
#include "geometry/made_part.h"

namespace voran {

// Parameters by their class, in the text of that class, with what they hold.
struct written_parameters {
    std::string class_name, text;
    stored_fields fields = {};
};

// A feature record as files hold it: head, parameters, tail.
inline record_writer& add_feature(part_writer& part, std::string type, const written_parameters& parameters,
                                  stored_fields tail = {}, block_list blocks = list_of<feature_blocks>) {
    stored_fields closing;
    for (const char* name : {"result", "sequence", "relation", "status"})
        if (auto found = tail.extract(name)) closing.insert(std::move(found));
    tail.emplace("closing", stored_value::of(std::move(closing)));
    stored_fields head = {{"type", std::move(type)}};
    if (auto found = tail.extract("transform")) head.insert(std::move(found));
    record_writer& feature = part.store(3).add("FEATURE_RECORD");
    feature.layout("H S d -22:r -24:r -25:2r 28+:5r r'transform' s'type'", head).c(parameters.class_name);
    feature.layout("20+:$releases $schema", {}, blocks).layout(parameters.text, parameters.fields, blocks);
    return feature.layout("$tail'tail'", {{"tail", stored_value::of(std::move(tail))}}, list_of<feature_blocks>);
}

}  // namespace voran
