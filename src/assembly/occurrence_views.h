#pragma once

#include "object/entity_details.h"
#include "voran/part.h"

namespace voran {

// Since NX 5 a modelling view may show bodies of its own in place of others, which may lie in components.
struct ug_view final : ug_entity_details {
    void read(record& in) override;

    struct {
        std::vector<ref> originals, bodies;
    } shown;
};

// The bodies of single views are not listed among those of the part.
void hide_bodies_of_views(ug_part& part);
std::vector<UG_VIEW_BODIES> host_views(ug_part& part);

}  // namespace voran
