#pragma once

#include "object/layout.h"

namespace voran {

struct cached_attributes {
    std::vector<std::string> titles, values;
};
// What a link remembers of the other part.
struct cached_link {
    std::vector<std::string> parts, features, objects;
    std::string context, arrangement, time_stamp;
    std::vector<cached_attributes> attributes;
    cached_attributes link_attributes;
};
struct link_to_part {
    cached_link cached;
};
// A copy of a body
struct body_copy {
    link_to_part link;
    ref source;  // up to release 25
    std::vector<ref> sources;
};
struct linked_body_fields {
    body_copy copy;
};

}  // namespace voran
