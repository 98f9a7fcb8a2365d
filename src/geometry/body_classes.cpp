#include "object/object_class.h"

namespace voran {

const std::span<const object_class> body_classes;

}  // namespace voran
