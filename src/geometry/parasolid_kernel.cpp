/*
 * Hands stored data to the host's kernel, looks for the body with the wanted identifier and has
 * the kernel write that one out again into the caller's buffer. Two small owners hold what the
 * kernel allocates, so it goes back to the kernel also when a failed call throws halfway.
 */
#include "geometry/parasolid_kernel.h"

#include <algorithm>

namespace voran {
namespace {

constexpr std::int32_t format = 18222;

void check(std::int32_t result) {
    if (result != 0) throw VORAN_KERNEL_FAILED;
}

// What the kernel allocates is freed by the kernel.
struct item_list {
    const PS_COMPONENT& kernel;
    std::int32_t count = 0;
    PS_ITEM* items = nullptr;

    explicit item_list(const PS_COMPONENT& kernel) : kernel(kernel) {}
    item_list(const item_list&) = delete;
    ~item_list() {
        if (items) kernel.free_items(items);
    }
    // A null pointer or a count of 0 or less gives an empty span, so searching it needs no test
    // before.
    std::span<const PS_ITEM> all() const { return {items, items && count > 0 ? static_cast<std::size_t>(count) : 0}; }
    PS_ITEM first() const { return all().empty() ? throw VORAN_KERNEL_FAILED : items[0]; }
};

// The head of the chain is a member here and the kernel fills it in. A head that is still empty is
// not handed back.
struct block_list {
    const PS_COMPONENT& kernel;
    PS_MEMORY_BLOCK first{};

    explicit block_list(const PS_COMPONENT& kernel) : kernel(kernel) {}
    block_list(const block_list&) = delete;
    ~block_list() {
        if (first.next || first.bytes) kernel.free_blocks(&first);
    }
};

void receive(const PS_COMPONENT& kernel, std::span<const std::byte> data, item_list& received) {
    PS_MEMORY_BLOCK block{nullptr, data.size(), reinterpret_cast<const char*>(data.data())};
    // Plain bodies arrive as items at once. A partition arrives as one item, and a second call has
    // to ask what is in it.
    if (!is_partition(data)) return check(kernel.receive(block, format, &received.count, &received.items));
    PS_ITEM partition = 0;
    check(kernel.receive_partition(block, format, &partition));
    check(kernel.get_partition_items(partition, &received.count, &received.items));
}

}  // namespace

void append_body(const PS_COMPONENT& kernel, std::span<const std::byte> stored, std::uint32_t identifier, parasolid_data& body) {
    item_list received(kernel), bodies(kernel);
    receive(kernel, stored, received);
    check(kernel.get_bodies(received.first(), &bodies.count, &bodies.items));
    auto has_identifier = [&](PS_ITEM item) {
        std::uint32_t found = 0;
        kernel.get_identifier(item, &found);
        return found == identifier;
    };
    auto wanted = std::ranges::find_if(bodies.all(), has_identifier);
    if (wanted == bodies.all().end()) return;

    check(kernel.prepare_transmit(1, &*wanted));
    block_list written(kernel);
    // `wanted` points into the list that `bodies` owns, so that list has to live until this call
    // is done.
    check(kernel.transmit(1, &*wanted, format, nullptr, &written.first));
    for (const PS_MEMORY_BLOCK* block = &written.first; block; block = block->next) {
        // Each block becomes one piece, and its size must fit the 32 bits of `piece_sizes`. Blocks
        // of 100 and 50 bytes add 150 bytes and the sizes 100 and 50.
        if (block->size > UINT32_MAX) throw VORAN_KERNEL_FAILED;
        auto bytes = std::as_bytes(std::span(block->bytes, block->size));
        body.bytes.insert(body.bytes.end(), bytes.begin(), bytes.end());
        body.piece_sizes.push_back(static_cast<std::uint32_t>(block->size));
    }
}

}  // namespace voran
