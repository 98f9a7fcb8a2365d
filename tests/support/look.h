#pragma once

#include "voran/voran.h"

#include <cstring>
#include <cwchar>
#include <numeric>
#include <type_traits>

// Asks what hosts ask, and reads every answer to its end, so that the sanitizers see where it leads.
namespace voran {

inline thread_local volatile std::size_t used;

template <class T> void look(const T&) {}
inline void look(const char* text) { used = text ? std::strlen(text) : 0; }
inline void look(const wchar_t* text) { used = text ? std::wcslen(text) : 0; }
inline void look(UG_ENTITY* object) { used = object ? object->GetTag() : 0; }
inline void look(UG_MATRIX4X4* matrix) { used = matrix && matrix->GetMatrix()[15] != 0; }
inline void look(UG_COLOR* colour) { look(colour ? colour->GetName() : nullptr); }
inline void look_at(const double* values, std::int32_t count) { used = std::accumulate(values, values + count, 0.0) > 0; }
inline void look(UG_ITERATOR* list) {
    for (std::int32_t i = -1; list && i <= list->GetCount(); i++) look(list->GetItem(i));
}

// Texts that the host frees
inline void take_texts(std::int32_t count, char** texts) {
    for (std::int32_t i = 0; i < count; i++) look(texts[i]), VORAN::DeleteMemory(texts[i]);
    VORAN::DeleteMemory(texts);
}

// Getters without arguments, and those that fill a point.
template <class Object, class... Getters> void ask(Object* object, Getters... getters) {
    auto look_at = [&](auto getter) {
        double point[3];
        if constexpr (std::is_invocable_v<decltype(getter), Object*, double*>) (object->*getter)(point);
        else look((object->*getter)());
    };
    if (object) (look_at(getters), ...);
}

// What an object is besides an entity.
template <class Interface, class... Getters> void ask_as(UG_ENTITY& entity, Getters... getters) {
    ask(dynamic_cast<Interface*>(&entity), getters...);
}

}  // namespace voran
