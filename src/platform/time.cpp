#include "platform/time.h"

#include <ctime>

namespace voran {
namespace {

using to_fields = std::tm* (*)(const std::time_t*, std::tm*);
using from_fields = std::time_t (*)(std::tm*);

calendar_time convert(std::int64_t seconds, to_fields split) {
    std::time_t time = seconds;
    std::tm t{};
    if (!split(&time, &t)) return {};
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec};
}

std::int64_t convert(const calendar_time& time, from_fields join) {
    std::tm t{};
    t.tm_year = time.year - 1900;
    t.tm_mon = time.month - 1;
    t.tm_mday = time.day;
    t.tm_hour = time.hour;
    t.tm_min = time.minute;
    t.tm_sec = time.second;
    t.tm_isdst = -1;  // as the time zone has it on that day
    return join(&t);
}

}  // namespace

calendar_time to_utc(std::int64_t seconds) { return convert(seconds, gmtime_r); }
calendar_time to_local_time(std::int64_t seconds) { return convert(seconds, localtime_r); }
std::int64_t from_utc(const calendar_time& time) { return convert(time, timegm); }
std::int64_t from_local_time(const calendar_time& time) { return convert(time, mktime); }

}  // namespace voran
