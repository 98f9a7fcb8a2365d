#pragma once

#include "object/entity_details.h"
#include "voran/views.h"

namespace voran {

// Where a view of the model is seen from, since NX 5.
struct ug_camera final : ug_entity_details {
    void read(record& in) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;

    const UG_CAMERA& for_host();

private:
    UG_CAMERA camera_{};
    UG_CAMERA_OPTIONS options_{};
    UG_CAMERA_PERSPECTIVE perspective_{};
    ref eye_, target_;
    bool is_complete_ = false;
};

}  // namespace voran
