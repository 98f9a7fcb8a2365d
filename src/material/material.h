#pragma once

#include "object/entity_details.h"

namespace voran {

struct ug_material final : ug_entity_details {
    ref properties;
    std::int32_t kind = 0;
    void read(record& in) override {
        in.read<
            "H S -27:(r'main set' r'formability set' r'strength set' s 20+:r'fatigue set' 26+:r'record') "
            "28-33:2s 28+:(s r'properties' 30+:x i i'kind' b)">(main_set, formability, strength, fatigue, record_of_nx,
                                                                properties, kind);
    }
    ref main_set, formability, strength, fatigue, record_of_nx;
};

// Holds the properties of materials of NX 6 and NX 7.
struct ug_material_property1 final : ug_entity {
    std::string name;
    ref properties;
    std::int32_t kind = 0;
    void read(record& in) override { in.read<"s s'name' r'properties' i'kind'">(name, properties, kind); }
};

}  // namespace voran
