#pragma once

#include "Engine/Time/TimeSpan.h"

#include <string>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::ZiviVevuzer
{
// A duration as it is written in the JSON content and shown on timers.
struct TimeData
{
    int Hours = 0;
    int Minutes = 0;
    int Seconds = 0;

    void Fields(FieldVisitor& visit);

    static TimeData FromSeconds(int total) { return {total / 3600, total % 3600 / 60, total % 60}; }
    int ToTotalSeconds() const { return Hours * 3600 + Minutes * 60 + Seconds; }
    // Only tests use `SubtractSeconds` and `ToTimeSpan`.
    TimeData SubtractSeconds(int seconds) const { return FromSeconds(ToTotalSeconds() - seconds); }
    TimeSpan ToTimeSpan() const { return TimeSpan::FromSeconds(ToTotalSeconds()); }
    // "0:07", "1:02:03"
    std::string ToString() const;
};
}
