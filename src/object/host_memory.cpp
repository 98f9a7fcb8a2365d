/*
 * Lists each thread's allocations for the host in its outermost host_copies, so that work that
 * throws frees its own share and the total stays under one limit.
 */
#include "object/host_memory.h"

#include <algorithm>

namespace voran {
namespace {

thread_local host_copies* outermost = nullptr;
thread_local std::size_t most_copied = SIZE_MAX;

}  // namespace

// Small answers are given in any case.
void host_copies::set_limit(std::int64_t bytes) {
    // Raised before the cast: a negative limit would otherwise turn into a huge unsigned one.
    most_copied = static_cast<std::size_t>(std::max<std::int64_t>(bytes, 16 << 20));
}

host_copies::host_copies() {
    if (!outermost) outermost = this;
    first_ = outermost->copies_.size();
}

host_copies::~host_copies() {
    for (auto& all = outermost->copies_; all.size() > first_; all.pop_back()) ::operator delete(all.back());
    if (outermost == this) outermost = nullptr;
}

void host_copies::release() {
    // A nested scope moves its start past its copies, say from 3 to 5, so that only the outermost
    // can still free them.
    if (outermost == this) copies_.clear();
    else first_ = outermost->copies_.size();
}

// The place in the list comes first: without one, a copy would be lost.
void* host_allocate(std::size_t size) {
    if (!outermost) return ::operator new(size);
    constexpr std::size_t smallest = 32;  // that the heap takes
    outermost->size_ += std::max(size, smallest);
    if (outermost->size_ > most_copied) throw VORAN_READ_FAILED;
    // Stays null if the allocation below throws, and deleting null does nothing.
    void*& copy = outermost->copies_.emplace_back();
    return copy = ::operator new(size);
}

// Call it within a host_copies, which frees the texts already copied when a later one fails.
char** host_texts(std::span<const std::string> texts, std::int32_t& count) {
    std::vector<char*> copies;
    copies.reserve(texts.size());
    for (const std::string& text : texts) copies.push_back(host_copy(text));
    char** all = host_copy(std::span(copies));
    count = static_cast<std::int32_t>(copies.size());
    return all;
}

}  // namespace voran
