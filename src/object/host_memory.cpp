#include "object/host_memory.h"

#include <cstdlib>

namespace voran {

void* host_allocate(std::size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    return memory;
}

}  // namespace voran
