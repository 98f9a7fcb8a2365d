/*
 * Checks the bound on how much memory one guarded call may copy for the host, by copying a text of
 * 1 MiB until the bound is met.
 */
#include "object/host_memory.h"

#include "voran/voran.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace voran {
namespace {

TEST(host_copies, take_no_more_than_the_document_has_left) {
    const std::string shared(1 << 20, 'x');
    auto copy = [&](int times) {
        std::vector<char*> copies;
        VORAN_ERROR error = guarded([&] {
            for (int i = 0; i < times; i++) copies.push_back(host_copy(shared));
        });
        if (error == VORAN_OK) std::ranges::for_each(copies, VORAN::DeleteMemory);
        return error;
    };
    struct {
        std::int64_t left;
        int copies;
        // With 40 MiB left, 39 copies pass and 40 do not. With nothing left 15 still pass and 16
        // do not, so a small answer remains possible.
        VORAN_ERROR error;
    } cases[] = {{40 << 20, 39, VORAN_OK}, {40 << 20, 40, VORAN_READ_FAILED}, {0, 15, VORAN_OK}, {0, 16, VORAN_READ_FAILED}};
    for (const auto& c : cases) {
        host_copies::set_limit(c.left);
        // Asking twice shows that the count starts anew for each guarded call: 39 copies pass both
        // times, though together they exceed 40 MiB.
        for (int question = 0; question < 2; question++) EXPECT_EQ(copy(c.copies), c.error) << c.left << ' ' << c.copies;
    }
    // The limit outlives the test, so it is lifted for those that run after it.
    host_copies::set_limit(INT64_MAX);
}

}  // namespace
}  // namespace voran
