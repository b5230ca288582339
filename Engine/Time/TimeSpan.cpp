/*
 * Makes durations from floating-point units, does arithmetic that stops at the ends of the range,
 * and turns durations into text and back. Results computed in double go through FromRoundedTicks,
 * while sums stay in integers. Parse refuses what does not fit instead of limiting it.
 */
#include "Engine/Time/TimeSpan.h"

#include "Engine/Time/DateTimeText.h"

#include <cmath>
#include <fmt/format.h>
#include <ostream>

namespace Corvalenta
{
namespace
{
TimeSpan FromRoundedTicks(double ticks)
{
    constexpr double Limit = 0x1p63;
    // Must come first: comparisons with not-a-number are false, and it would reach std::llround.
    if (std::isnan(ticks))
    {
        return {};
    }
    // The test is for 2^63 because INT64_MAX has no exact double. From there on std::llround would
    // have no valid result.
    if (std::abs(ticks) >= Limit)
    {
        return ticks < 0 ? TimeSpan::MinValue : TimeSpan::MaxValue;
    }
    return TimeSpan::FromTicks(std::llround(ticks));
}
}

TimeSpan TimeSpan::FromMilliseconds(double milliseconds)
{
    return FromRoundedTicks(milliseconds * TicksPerMillisecond);
}

TimeSpan TimeSpan::FromSeconds(double seconds)
{
    return FromRoundedTicks(seconds * TicksPerSecond);
}

TimeSpan TimeSpan::FromMinutes(double minutes)
{
    return FromRoundedTicks(minutes * TicksPerMinute);
}

TimeSpan TimeSpan::FromHours(double hours)
{
    return FromRoundedTicks(hours * TicksPerHour);
}

TimeSpan TimeSpan::FromDays(double days)
{
    return FromRoundedTicks(days * TicksPerDay);
}

TimeSpan operator+(TimeSpan a, TimeSpan b)
{
    int64_t sum;
    if (__builtin_add_overflow(a._ticks, b._ticks, &sum))
    {
        // A sum overflows only if both signs are equal, so one of them tells which end was passed.
        return a._ticks < 0 ? TimeSpan::MinValue : TimeSpan::MaxValue;
    }
    return TimeSpan{sum};
}

TimeSpan operator-(TimeSpan a, TimeSpan b)
{
    int64_t difference;
    if (__builtin_sub_overflow(a._ticks, b._ticks, &difference))
    {
        return b._ticks > 0 ? TimeSpan::MinValue : TimeSpan::MaxValue;
    }
    return TimeSpan{difference};
}

TimeSpan operator*(TimeSpan a, double factor)
{
    return FromRoundedTicks(static_cast<double>(a._ticks) * factor);
}

TimeSpan operator/(TimeSpan a, double divisor)
{
    return FromRoundedTicks(static_cast<double>(a._ticks) / divisor);
}

std::string TimeSpan::ToString() const
{
    const std::string days = Days() == 0 ? "" : fmt::format("{}.", std::abs(Days()));
    // The remainder is taken before std::abs, since the positive of MinValue's ticks does not fit
    // int64_t.
    return fmt::format("{}{}{:02}:{:02}:{:02}{}", _ticks < 0 ? "-" : "", days, std::abs(Hours()), std::abs(Minutes()),
                       std::abs(Seconds()), FractionText(std::abs(_ticks % TicksPerSecond)));
}

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text)
{
    DateTimeText parts(text);
    const int64_t sign = parts.Skip('-') ? -1 : 1;
    std::optional<int> days = 0;
    // A dot before the first colon ends the days, as in "1.02:00:00". In "02:00:00.5" it begins
    // the fraction.
    if (text.find('.') < text.find(':'))
    {
        days = parts.Number();
        if (!days || !parts.Skip('.'))
        {
            return std::nullopt;
        }
    }
    const auto timeOfDay = parts.TimeOfDay();
    int64_t ticks;
    // The sign is applied to both parts before the sum, so that MinValue, which has no positive
    // counterpart, can be read back.
    if (!timeOfDay || !parts.IsAtEnd() || __builtin_mul_overflow(sign * *days, TicksPerDay, &ticks) ||
        __builtin_add_overflow(ticks, sign * timeOfDay->Ticks(), &ticks))
    {
        return std::nullopt;
    }
    return TimeSpan{ticks};
}

std::ostream& operator<<(std::ostream& out, TimeSpan value)
{
    return out << value.ToString();
}
}
