#include "drawing/cameras.h"

#include "geometry/points.h"
#include "part/part.h"

#include <algorithm>

namespace voran {

void ug_camera::read(record& in) {
    in.read<
        "H S d'angle' d'scale' d'front' d'back' d'value' d'second value' h d'eye distance' b'perspective' 2d r'eye' r'target' "
        "i'mode' i'integer' i'options integer' i'second integer' r 2b b'options' b'options flag' b'flag' 3b">(
        perspective_.angle, camera_.scale, camera_.front, camera_.back, options_.value, perspective_.value,
        perspective_.eye_distance, camera_.is_perspective, eye_, target_, perspective_.mode, perspective_.integer,
        options_.integer, perspective_.second_integer, camera_.has_options, options_.flag, perspective_.flag);
}

void ug_camera::take_option(record&, const optional_member& member, stored_values&& value) {
    if (member.member == "m_optTargetMatrix" && value.reals.size() == 9) std::ranges::copy(value.reals, camera_.axes);
}

const UG_CAMERA& ug_camera::for_host() {
    std::scoped_lock hold(part->lock);
    if (std::exchange(is_complete_, true)) return camera_;
    camera_.name = name.empty() ? nullptr : name.c_str();
    camera_.options = camera_.has_options ? &options_ : nullptr;
    camera_.perspective = camera_.is_perspective ? &perspective_ : nullptr;
    perspective_.mode = perspective_.mode == 1;
    if (const auto* eye = link<ug_point>(eye_)) std::ranges::copy(eye->position, camera_.eye);
    if (const auto* target = link<ug_point>(target_)) std::ranges::copy(target->position, camera_.target);
    for (std::size_t i = 0; i < 9; i++) camera_.reversed_axes[i] = i >= 3 && i < 6 ? camera_.axes[i] : -camera_.axes[i];
    return camera_;
}

}  // namespace voran
