/*
 * Converts between calendar_time, which starts with the year, and UG_DATE, which starts with the
 * second. Values are cut to 16 bits without a range check.
 */
#pragma once

#include "platform/time.h"
#include "voran/attribute.h"

namespace voran {

inline UG_DATE to_date(const calendar_time& t) {
    auto field = [](int value) { return static_cast<std::uint16_t>(value); };
    return {field(t.second), field(t.minute), field(t.hour), field(t.day), field(t.month), field(t.year)};
}

inline calendar_time from_date(const UG_DATE& d) { return {d.year, d.month, d.day, d.hour, d.minute, d.second}; }

}  // namespace voran
