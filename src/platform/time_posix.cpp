/*
 * Local time comes from the C library, whose years count from 1900 and months from 0.
 */
#include "platform/time.h"

#include <ctime>

namespace voran {

calendar_time to_local_time(std::int64_t seconds) {
    std::time_t time = seconds;
    std::tm t{};
    if (!localtime_r(&time, &t)) return {};
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec};
}

}  // namespace voran
