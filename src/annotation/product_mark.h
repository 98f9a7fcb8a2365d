#pragma once

#include "object/entity_details.h"

namespace voran {

struct ug_product_definition_geom final : ug_entity_details {
    std::vector<ref> objects;
    void read(record&) override {}
};
struct product_definition_mark {
    bool is_shown = false;
    const char* name = nullptr;
    std::int32_t number = -1;
    const ug_product_definition_geom* geometry = nullptr;
};
inline product_definition_mark product_definition_of(const ug_entity&) { return {}; }

}  // namespace voran
