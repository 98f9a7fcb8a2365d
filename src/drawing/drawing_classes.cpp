#include "drawing/appearance.h"
#include "drawing/groups.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

constexpr object_class rows[] = {
    {"GROUP", UG_TYPE_GROUP, family::model, make<ug_group>},
    {"ES_material_type", UG_TYPE_DISPLAY_MATERIAL, family::display_materials, make<ug_disp_material>},
    {"ES_texture_type", UG_TYPE_DISPLAY_TEXTURE, family::display_textures, make<ug_disp_texture>},
};

}  // namespace

const std::span<const object_class> drawing_classes = rows;

}  // namespace voran
