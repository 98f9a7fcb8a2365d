#include "object/host_memory.h"

#include <cstdlib>
#include <vector>

namespace voran {

void* host_allocate(std::size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    return memory;
}

char** host_texts(std::span<const std::string> texts, std::int32_t& count) {
    std::vector<char*> copies;
    copies.reserve(texts.size());
    for (const std::string& text : texts) copies.push_back(host_copy(text));
    count = static_cast<std::int32_t>(copies.size());
    return host_copy(std::span(copies));
}

}  // namespace voran
