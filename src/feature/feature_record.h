#pragma once

#include "feature/feature_parameters.h"
#include "feature/feature_support.h"
#include "feature/feature_types.h"
#include "part/host_list.h"
#include "voran/features.h"

namespace voran {

struct ug_geometry;
struct ug_solid;

// What all feature records end with.
struct feature_tail {
    std::vector<ref> transforms;  // where the feature sits
    std::vector<ref> outputs;     // features that this one made: the copies of a pattern
    std::vector<owned_object> owned;
    ref master;  // the feature that an array repeats
    ref result;  // the object that the feature made: a datum, or a body
    std::int32_t sequence = -1;
    std::int32_t status = 0;    // not 0 for a feature that is not in the model
    std::int32_t relation = 0;  // 0 none or a new body, 1 unite, 2 subtract, 3 intersect
};

// A step of the modelling history, from which the part navigator is made.
struct ug_feature_record final : ug_entity_details, UG_FEATURE {
    std::int32_t type_code = unknown_feature;
    std::string type_name;                            // as stored, or as hosts know it
    const ug_feature_record* user_defined = nullptr;  // the feature that it is or belongs to, whose name is its type
    std::unique_ptr<feature_parameters> parameters;   // null for a type that the library does not know
    ref transform;                                    // moves the feature to its place
    feature_tail tail;

    void read(record& in) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;

    bool is_hole() const { return (type_code >= simple_hole && type_code <= csunk_hole) || type_code == taper_hole; }
    // Hosts see neither sketches nor the sets behind arrays, nor what features have lost.
    bool is_shown() const { return type_code != no_feature && type_code != sketch_feature && type_code != transform_set; }
    // The body on which the feature works; null when it has none.
    ug_solid* body() const;
    // The bodies and other results, as a list for the host
    UG_ITERATOR* owned_objects();
    // The datum, frame or point that the feature is about, or its body.
    ug_entity* made_object() const { return target<ug_entity>(tail.result); }

    // Lets an object know that this feature made it.
    void tell(const ug_entity* made) {
        if (made) part->relate(relation::feature, *made, *this);
    }

    // The same for a datum, a frame or a point, which the feature is about.
    void claim(ug_geometry& made);

    VORAN_ERROR GetKind(std::int32_t& kind) override;
    VORAN_ERROR GetSequenceNumber(std::int32_t& number) override;
    VORAN_ERROR GetRecord(UG_ENTITY*& record) override;
    VORAN_ERROR GetStatusFlag(std::uint8_t& flag) override;
    VORAN_ERROR GetOwnedObjects(UG_ITERATOR*& objects) override;

private:
    void read_head(record& in);
    bool read_end(record& in, std::size_t rest);
    bool read_closing(record& in, std::size_t start, std::size_t rest);

    std::int32_t kind_ = -1;
    host_list owned_objects_;
};

// Of a feature that cuts bodies open.
struct cutting_parameters : feature_parameters {
    std::vector<ref> bodies;
};

// An interface that the parameters of some types have; null for all others.
template <class Interface> Interface* feature_cast(UG_FEATURE* feature) {
    auto* record = dynamic_cast<ug_feature_record*>(feature);
    return record ? dynamic_cast<Interface*>(record->parameters.get()) : nullptr;
}

}  // namespace voran
