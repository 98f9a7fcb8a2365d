#pragma once

#include "object/guard.h"

#include <cstdint>
#include <cstring>
#include <new>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace voran {

// What the host frees with VORAN::DeleteMemory.
void* host_allocate(std::size_t size);

// Null for an empty list.
template <class T> std::remove_const_t<T>* host_copy(std::span<T> items) {
    static_assert(std::is_trivially_copyable_v<T>);
    if (items.empty()) return nullptr;
    auto* copy = static_cast<std::remove_const_t<T>*>(host_allocate(items.size_bytes()));
    std::memcpy(copy, items.data(), items.size_bytes());
    return copy;
}

inline char* host_copy(std::string_view text) {
    auto* copy = static_cast<char*>(host_allocate(text.size() + 1));
    if (!text.empty()) std::memcpy(copy, text.data(), text.size());
    copy[text.size()] = '\0';
    return copy;
}

// A copy of the list that `find` makes.
template <class T, class Find> VORAN_ERROR give_list(std::int32_t& count, T*& list, Find find) {
    count = 0;
    list = nullptr;
    return guarded([&] {
        const std::vector<T> found = find();
        list = host_copy(std::span(found));
        count = static_cast<std::int32_t>(found.size());
    });
}

// Texts that the host frees one by one, and then the array.
char** host_texts(std::span<const std::string> texts, std::int32_t& count);

}  // namespace voran
