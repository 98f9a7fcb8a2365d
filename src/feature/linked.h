#pragma once

#include "feature/feature_record.h"
#include "object/iterator.h"
#include "voran/shape_features.h"

namespace voran {

// The faces and edges of a copied body, by their references: in the part from which they came, and here.
struct copied_topology {
    struct pair {
        ref source, copy;
    };
    virtual const std::vector<pair>& faces() const = 0;
    virtual const std::vector<pair>& edges() const = 0;

protected:
    ~copied_topology() = default;
};

struct ug_solid;

struct cached_attributes {
    std::vector<std::string> titles, values;
};
// What a link remembers of the other part
struct cached_link {
    std::vector<std::string> parts, features, objects;
    std::string context, arrangement, time_stamp;
    std::vector<cached_attributes> attributes;
    cached_attributes link_attributes;
};
struct link_to_part {
    cached_link cached;
};
struct body_copy {
    std::vector<copied_topology::pair> faces, edges;
    link_to_part link;
    ref source;  // up to release 25
    std::vector<ref> sources;
};

// The body of another part that a feature copied: files in which it may be, and its tag there.
struct linked_source {
    std::vector<std::string> files;
    std::int32_t tag = -1;
};

// Only in a part that is loaded. It may be above the one with the feature, which must not be locked then.
UG_FEAT_LINKED_BODY find_linked_body(const ug_part& user, const linked_source& source);

// The body of a component from which a promoted one was made, and the instances that lead to it. Null when it can't be found.
ug_solid* find_promoted_body(const ug_feature_record& feature, std::vector<ug_entity*>& path);

}  // namespace voran
