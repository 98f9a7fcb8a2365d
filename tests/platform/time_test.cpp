/*
 * Converts between seconds since 1970 and calendar times, in UTC both ways and into local time
 * with a fixed time zone.
 */
#include "platform/time.h"

#include "support/system.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

TEST(time, converts_utc) {
    // The second before 1970 must round down to the day before, and the last case no longer fits a
    // signed 32-bit number.
    const struct {
        std::int64_t seconds;
        calendar_time time;
    } cases[] = {
        {0, {1970, 1, 1, 0, 0, 0}},
        {-1, {1969, 12, 31, 23, 59, 59}},
        {951782400, {2000, 2, 29, 0, 0, 0}},
        {4294967295, {2106, 2, 7, 6, 28, 15}},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(to_utc(c.seconds), c.time);
        EXPECT_EQ(from_utc(c.time), c.seconds);
    }
    // A time too far away gives the default value instead of an overflow.
    EXPECT_EQ(to_utc(INT64_MAX), calendar_time());
}

TEST(time, converts_local_time_with_daylight_saving) {
    use_time_of_central_europe();
    // Both moments are noon in UTC, so local time is one hour ahead in winter and two in summer.
    calendar_time winter{2020, 1, 15, 13, 0, 0}, summer{2020, 7, 15, 14, 0, 0};
    EXPECT_EQ(to_local_time(1579089600), winter);
    EXPECT_EQ(to_local_time(1594814400), summer);
}

}  // namespace
}  // namespace voran
