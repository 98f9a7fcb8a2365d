#include "object/record.h"
#include "support/store_writer.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

TEST(memory_budget, ends_for_small_files_and_grows_with_large_ones) {
    memory_budget budget;
    budget.charge(32 << 20);
    EXPECT_THROW(budget.charge(1), VORAN_ERROR);
    budget.add_file(1000);
    EXPECT_THROW(budget.charge(32'001), VORAN_ERROR);
    budget.charge(32'000);  // what was refused was not kept
    EXPECT_THROW(budget.check(1), VORAN_ERROR);
}

// A few bytes of a record stand for a text of any length.
TEST(memory_budget, pays_for_each_copy_of_a_shared_text) {
    store_writer store{1, 1};
    record_writer& object = store.add("Thing");
    for (int i = 0; i < 40; i++) object.b(5).i(0);
    store.declare("Thing").shared_texts[0] = {std::string(1 << 20, 'x')};
    auto bytes = store.bytes({36, false, true, ""});
    memory_budget budget;
    class_table table(bytes, 36, false, &budget);
    table.read_objects();
    record in(table, 0);
    int copies = 0;
    EXPECT_THROW(for (;; copies++) EXPECT_EQ(in.read_text().size(), 1u << 20), VORAN_ERROR);
    EXPECT_EQ(copies, 30);
}

}  // namespace
}  // namespace voran
