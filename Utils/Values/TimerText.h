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

// Rounded to milliseconds, which takes the noise out of authored single-precision numbers.
TimeSpan Seconds(double seconds);
TimeSpan Minutes(double minutes);

// 59s, 5m 07s, 25h 03m
std::string ToShortenedTimerString(TimeSpan duration);

// One unit only, the smallest that stays below `threshold`; with 2: 90s, 100m, 30h, 3d.
// Seconds are cut and days rounded up whatever the mode.
std::string ToShortestImpreciseTimerString(TimeSpan duration, int threshold, RoundingMode roundingMode);
}
