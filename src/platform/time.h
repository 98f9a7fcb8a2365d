#pragma once

#include <compare>
#include <cstdint>

namespace voran {

struct calendar_time {
    int year = 0, month = 0, day = 0;  // January is 1
    int hour = 0, minute = 0, second = 0;
    auto operator<=>(const calendar_time&) const = default;
};

// Seconds since 1970-01-01 00:00 UTC as date and time, and back. All zero when the year does not fit.
calendar_time to_utc(std::int64_t seconds);
calendar_time to_local_time(std::int64_t seconds);
std::int64_t from_utc(const calendar_time& time);

}  // namespace voran
