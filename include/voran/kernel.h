#pragma once

#include <cstddef>
#include <cstdint>

// A piece of Parasolid data.
struct PS_MEMORY_BLOCK {
    PS_MEMORY_BLOCK* next;  // null for the last
    std::uint64_t size;
    const char* bytes;
};
static_assert(sizeof(PS_MEMORY_BLOCK) == 24);

// A body, a partition or anything else in the kernel.
using PS_ITEM = std::int32_t;

// The functions of the host's Parasolid kernel, 68 entries. The library calls the nine that have a name here, to take a single
// body out of the data that it is stored with. They return 0 for success; `format` is always 18222. `free_blocks` frees what
// `transmit` gave, `free_items` each list of items.
struct PS_COMPONENT {
    using NOT_USED = void (*)();

    NOT_USED from_0[21];
    std::int32_t (*get_identifier)(PS_ITEM body, std::uint32_t* identifier);
    NOT_USED from_22[13];
    std::int32_t (*free_blocks)(PS_MEMORY_BLOCK* first);
    std::int32_t (*free_items)(PS_ITEM* items);
    NOT_USED from_37[6];
    std::int32_t (*receive)(PS_MEMORY_BLOCK first, std::int32_t format, std::int32_t* count, PS_ITEM** items);
    NOT_USED from_44[2];
    std::int32_t (*transmit)(std::int32_t count, const PS_ITEM* bodies, std::int32_t format, void*, PS_MEMORY_BLOCK* first);
    std::int32_t (*get_partition_items)(PS_ITEM partition, std::int32_t* count, PS_ITEM** items);
    NOT_USED from_48[2];
    std::int32_t (*receive_partition)(PS_MEMORY_BLOCK first, std::int32_t format, PS_ITEM* partition);
    NOT_USED from_51[8];
    std::int32_t (*get_bodies)(PS_ITEM item, std::int32_t* count, PS_ITEM** bodies);
    std::int32_t (*prepare_transmit)(std::int32_t count, const PS_ITEM* bodies);  // called before `transmit`
    NOT_USED from_61[7];
};
static_assert(sizeof(PS_COMPONENT) == 68 * sizeof(void*));
static_assert(offsetof(PS_COMPONENT, prepare_transmit) == 60 * sizeof(void*));
