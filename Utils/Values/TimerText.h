#pragma once

#include "Engine/Time/TimeSpan.h"

#include <cstdint>

namespace Corvalenta::Utils
{
enum class RoundingMode : std::uint8_t
{
    Floor,
    Ceiling
};

// Rounded to milliseconds, because numbers from JSON have rounding errors of single precision.
TimeSpan Seconds(double seconds);
TimeSpan Minutes(double minutes);

// 59s, 5m 07s, 25h 03m
std::string ToShortenedTimerString(TimeSpan duration);

// Uses a single unit. Changes to the next larger unit only once the duration has at least `threshold` of it. With a
// threshold of 2: 90s, 100m, 30h, 3d. `roundingMode` applies to minutes and hours. Seconds are always cut, and days
// always rounded up.
std::string ToShortestImpreciseTimerString(TimeSpan duration, int threshold, RoundingMode roundingMode);
}
