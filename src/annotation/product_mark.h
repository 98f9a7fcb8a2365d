#pragma once

#include "object/entity.h"

namespace voran {

// What the product definition that shows an annotation says about it.
struct product_mark {
    bool is_shown = false;
    const char* name = nullptr;  // belongs to the part
    std::int32_t number = -1;
    const ug_entity* geometry = nullptr;
    std::vector<ref> objects;  // as the geometry names them
};
inline product_mark product_mark_of(const ug_entity&) { return {}; }

}  // namespace voran
