#include "object/object_class.h"

namespace voran {

const std::span<const object_class> assembly_classes;

}  // namespace voran
