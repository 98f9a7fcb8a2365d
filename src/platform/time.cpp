/*
 * Converts between seconds and calendar fields in UTC with the calendar of std::chrono.
 */
#include "platform/time.h"

#include <algorithm>
#include <chrono>

namespace voran {

using namespace std::chrono;

calendar_time to_utc(std::int64_t time) {
    constexpr std::int64_t most = std::int64_t{30000} * 365 * 86400;  // 30000 years
    // A chrono year ends at 32767, so the limit keeps the date within its range.
    if (time < -most || time > most) return {};
    sys_seconds moment{seconds(time)};
    // Rounds down also before 1970: -1 becomes 23:59:59 on 1969-12-31, not a negative clock time.
    auto midnight = floor<days>(moment);
    year_month_day date = midnight;
    hh_mm_ss clock(moment - midnight);
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            static_cast<int>(clock.hours().count()),
            static_cast<int>(clock.minutes().count()),
            static_cast<int>(clock.seconds().count())};
}

// Also of a 32nd of January, or a minute 70
std::int64_t from_utc(const calendar_time& time) {
    // Months carry into the year before days are added: month 13 of 2020 is January 2021.
    sys_days month = (year(std::clamp(time.year, -30000, 30000)) / January + months(time.month - 1)) / 1;
    sys_seconds moment = month + days(time.day - 1) + hours(time.hour) + minutes(time.minute) + seconds(time.second);
    return moment.time_since_epoch().count();
}

}  // namespace voran
