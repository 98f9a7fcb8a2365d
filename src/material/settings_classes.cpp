/*
 * An empty table, so a loop over settings_classes runs zero times.
 */
#include "object/object_class.h"

namespace voran {

const std::span<const object_class> settings_classes;

}  // namespace voran
