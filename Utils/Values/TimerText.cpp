/*
 * Turns numbers into durations and durations into short texts. The timer texts choose their unit
 * by the total duration before they round, so the number shown can reach the limit of its unit.
 */
#include "Utils/Values/TimerText.h"

#include <cmath>
#include <fmt/format.h>

namespace Corvalenta::Utils
{
namespace
{
std::string WholeText(double number, RoundingMode roundingMode, char unit)
{
    return fmt::format("{:.0f}{}", roundingMode == RoundingMode::Floor ? std::floor(number) : std::ceil(number), unit);
}

std::string SecondsText(TimeSpan duration)
{
    return fmt::format("{}s", duration.Ticks() / TimeSpan::TicksPerSecond);
}
}

TimeSpan Seconds(double seconds)
{
    // 0.1 in single precision is slightly more than 0.1, yet gives exactly 100 ms.
    return TimeSpan::FromMilliseconds(std::round(seconds * 1000));
}

TimeSpan Minutes(double minutes)
{
    return TimeSpan::FromMilliseconds(std::round(minutes * 60'000));
}

std::string ToShortenedTimerString(TimeSpan duration)
{
    if (duration.TotalMinutes() < 1)
    {
        return SecondsText(duration);
    }
    if (duration.TotalHours() < 1)
    {
        return fmt::format("{}m {:02}s", duration.Minutes(), duration.Seconds());
    }
    // Hours are counted from the ticks, so that whole days stay included: 25 hours show as 25h and
    // not as 1h.
    return fmt::format("{}h {:02}m", duration.Ticks() / TimeSpan::TicksPerHour, duration.Minutes());
}

std::string ToShortestImpreciseTimerString(TimeSpan duration, int threshold, RoundingMode roundingMode)
{
    // With a threshold of 2, 119 seconds give 119s and 120 seconds give 2m.
    if (duration.TotalMinutes() < threshold)
    {
        return SecondsText(duration);
    }
    if (duration.TotalHours() < threshold)
    {
        return WholeText(duration.TotalMinutes(), roundingMode, 'm');
    }
    if (duration.TotalDays() < threshold)
    {
        return WholeText(duration.TotalHours(), roundingMode, 'h');
    }
    // Ignores `roundingMode`: 49 hours are a little over 2 days and give 3d.
    return WholeText(duration.TotalDays(), RoundingMode::Ceiling, 'd');
}
}
