/*
 * Checks that a release text and a format version together give one release number, and that a
 * release can be looked up in a list of builds.
 */
#include "reader/release.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

TEST(saving_release, has_the_number_of_its_format) {
    const struct {
        const char* release;
        int version, number;
    } cases[] = {
        {"Unigraphics V16.0.5", 17, 16}, {"Unigraphics V19.0.0.7", 18, 19}, {"Unigraphics NX 1.0.3.2", 20, 19},
        {"NX 3.0.0.11", 20, 21},         {"NX 4.0.0.10", 22, 22},           {"NX 5.0.0.23", 24, 25},
        {"NX 5.0.2.2", 30, 30},  // converted by another program
    };
    for (const auto& c : cases) EXPECT_EQ(saving_release(c.release, c.version).number, c.number) << c.release;
}

TEST(saving_release, is_one_of_its_builds) {
    const saving_release saved_by("NX 12.0.0.21", 34);
    EXPECT_TRUE(saved_by.is_one_of("12.0.0.21"));
    EXPECT_TRUE(saved_by.is_one_of("7.5.4.4 12.0"));
    EXPECT_FALSE(saved_by.is_one_of("2.0.0.21 12.0.0.2 12.0.0.21.1"));
    EXPECT_FALSE(saving_release().is_one_of("12.0.0.21"));
}

}  // namespace
}  // namespace voran
