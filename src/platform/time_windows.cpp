#include "platform/time.h"

#include <windows.h>

namespace voran {

// The system knows how each zone changed its rules, but not which ones hold at a time. The year is that of the local date, which
// may be another one than that of UTC.
calendar_time to_local_time(std::int64_t seconds) {
    calendar_time utc = to_utc(seconds), local = utc;
    auto field = [](int value) { return static_cast<WORD>(value); };
    SYSTEMTIME given{field(utc.year),   field(utc.month),  0, field(utc.day), field(utc.hour),
                     field(utc.minute), field(utc.second), 0};
    for (int i = 0; i < 2; i++) {
        TIME_ZONE_INFORMATION rules;
        SYSTEMTIME t;
        bool is_known = GetTimeZoneInformationForYear(field(local.year), nullptr, &rules) &&
                        SystemTimeToTzSpecificLocalTime(&rules, &given, &t);
        if (!is_known) return {};
        local = {t.wYear, t.wMonth, t.wDay, t.wHour, t.wMinute, t.wSecond};
    }
    return local;
}

}  // namespace voran
