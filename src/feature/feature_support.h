#pragma once

#include "object/entity_details.h"
#include "object/matrix.h"

#include <unordered_map>

// The small records that features point at.
namespace voran {

// A body, face or edge by numbers that stay the same from save to save.
struct owned_object {
    std::int32_t body = 0, number = 0, kind = 0;
};

// A body, and the set of features that made it.
struct ug_bref final : ug_entity {
    double density = 0;  // in kilograms per cubic metre
    ref features, body;
    owned_object entity;
    void read(record& in) override;
};

struct ug_face_reference final : ug_entity {
    ref owner;  // the feature that made the face
    std::int32_t id = 0;
    ref face;  // or a datum plane
    void read(record& in) override;
};

struct ug_edge_reference final : ug_entity {
    struct source {
        class_name kind;
        ref curve;
    };
    std::vector<source> sources;  // the curve of a section from which the edge was made
    std::array<ref, 2> owners;    // the features that made the faces on its two sides, and the numbers of these faces
    std::array<std::int32_t, 2> ids{};
    ref edge;
    void read(record& in) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
};

// Objects that belong together: what a feature copied, and the copies.
struct ug_object_map final : ug_entity {
    std::unordered_map<std::int32_t, ref> originals;  // by the index of the copy; without those that were not copied
    const ug_matrix4X4* mirror = nullptr;             // that moved the copies; null for other copies
    void read(record& in) override;
};

// A length that ends at an object; through the whole body when there is none.
struct ug_parm_constraint final : ug_entity {
    struct chosen {
        class_name kind;
        ref value;
        std::array<ref, 6> values;  // of a slot between two faces: the points where it begins and ends
    };
    chosen length;
    ref limit;
    void read(record& in) override;
};

// Where a feature sits: on a face, at distances from edges, or moved by a matrix.
struct ug_transform final : ug_entity {
    struct frame {
        vec3 x_axis{}, y_axis{}, z_axis{}, origin{};
    };
    struct distance {
        ref expression;
        std::vector<ref> references, objects;
    };
    struct placement {
        class_name kind;
        std::array<ref, 3> links;
        frame at;
        ref face;
        distance to;
    };
    ug_matrix4X4 matrix;
    placement placed;
    void read(record& in) override;
};

// A direction through a point. Most follow other objects.
struct ug_direction final : ug_entity_details {
    vec3 direction{}, origin{};
    void read(record& in) override;
};

// A line in space, about which something turns or along which it moves.
struct ug_axis final : ug_entity_details {
    vec3 origin{}, direction{};
    bool is_displayable() const override { return false; }
    void read(record& in) override {
        in.read<"$model_object 3d'origin' 3d'direction' <AXIS_point_dir_parms: $smart r r>">(origin, direction);
    }
};

// A set of objects; those that left it are gone from the list.
struct ug_object_set : ug_entity {
    std::vector<ref> members;
};
struct ug_hash_set final : ug_object_set {
    void read(record& in) override;
};
struct ug_old_hash_set final : ug_object_set {
    void read(record& in) override;
};

// The lists of old releases
struct ug_cm_list final : ug_entity {
    ref first;
    std::int32_t count = 0;
    void read(record& in) override { in.read<"r'first' r i'count'">(first, count); }
    std::vector<ref> values() const;
};
struct ug_cm_node final : ug_entity {
    ref next, value;
    void read(record& in) override { in.read<"r'next' r r'value'">(next, value); }
};

}  // namespace voran
