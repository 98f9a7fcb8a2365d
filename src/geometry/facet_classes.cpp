#include "object/object_class.h"

namespace voran {

const std::span<const object_class> facet_classes;

}  // namespace voran
