/*
 * Does the calendar, zone and text work for a count of ticks since the start of year 1. Dates go
 * through std::chrono day counts in both directions. Sums and conversions pass through WithTicks,
 * which keeps them between MinValue and MaxValue. Parse checks a date before it calls the public
 * constructor, which merely asserts, then adds the time of day and notes the zone.
 */
#include "Engine/Time/DateTime.h"

#include "Engine/Time/DateTimeText.h"

#include <algorithm>
#include <cassert>
#include <chrono>
#include <fmt/format.h>
#include <ostream>

namespace Corvalenta
{
namespace
{
using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr sys_days FirstDay = std::chrono::January / 1 / 1;
constexpr int MinutesPerDay = 24 * 60;

year_month_day Calendar(int64_t ticks)
{
    // Needs ticks of zero or more: below that, the division would round towards the later day.
    return FirstDay + days(ticks / TimeSpan::TicksPerDay);
}

year_month_day CalendarDay(int year, int month, int day)
{
    return std::chrono::year(year) / month / day;
}

int64_t TicksAtStartOf(year_month_day date)
{
    return (sys_days(date) - FirstDay).count() * TimeSpan::TicksPerDay;
}

bool IsInRange(year_month_day date)
{
    return date.ok() && date.year() >= std::chrono::year(1) && date.year() <= std::chrono::year(9999);
}

// The fraction without the zeros at its end, as saved files have it.
std::string ShortFractionText(int64_t ticks)
{
    std::string text = FractionText(ticks % TimeSpan::TicksPerSecond);
    // ".5000000" becomes ".5". For an empty text npos + 1 wraps round to 0, and nothing is erased.
    text.erase(text.find_last_not_of('0') + 1);
    return text;
}

std::optional<int> ReadOffsetMinutes(DateTimeText& parts)
{
    const int sign = parts.Skip('-') ? -1 : parts.Skip('+') ? 1 : 0;
    const auto hours = sign != 0 ? parts.Number(2, 24) : std::nullopt;
    const auto minutes = hours && parts.Skip(':') ? parts.Number(2, 60) : std::nullopt;
    // "-05:30" gives -(5 * 60 + 30) = -330. The limits of 24 and 60 keep the result within 1439
    // either way, which fits the int16_t of the offset.
    return minutes ? std::optional(sign * (*hours * 60 + *minutes)) : std::nullopt;
}
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) : _kind(kind)
{
    const year_month_day date = CalendarDay(year, month, day);
    assert(IsInRange(date));
    assert(hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60);
    _ticks = TicksAtStartOf(date) + (hour * 60 + minute) * TimeSpan::TicksPerMinute + second * TimeSpan::TicksPerSecond;
}

DateTime DateTime::FromTicks(int64_t ticks, DateTimeKind kind)
{
    return DateTime{0, kind, 0}.WithTicks(ticks);
}

DateTime DateTime::WithTicks(int64_t ticks) const
{
    // Kind and offset are carried over, so callers who want others start from a DateTime that has
    // them.
    return DateTime{std::clamp(ticks, MinValue._ticks, MaxValue._ticks), _kind, _offsetMinutes};
}

int DateTime::Year() const
{
    return static_cast<int>(Calendar(_ticks).year());
}

int DateTime::Month() const
{
    return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).month()));
}

int DateTime::Day() const
{
    return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).day()));
}

DayOfWeek DateTime::WeekDay() const
{
    return static_cast<DayOfWeek>(std::chrono::weekday(sys_days(Calendar(_ticks))).c_encoding());
}

DateTime DateTime::Date() const
{
    return WithTicks(_ticks - _ticks % TimeSpan::TicksPerDay);
}

DateTime DateTime::ToUtc() const
{
    // Only the ticks of the difference are used, as it still has the old kind: 12:00 at +02:00
    // becomes 10:00 in UTC.
    return DateTime{0, DateTimeKind::Utc, 0}.WithTicks((*this - Offset())._ticks);
}

DateTime DateTime::ToLocal(TimeSpan offset) const
{
    const int64_t minutes = offset.Ticks() / TimeSpan::TicksPerMinute;
    assert(minutes > -MinutesPerDay && minutes < MinutesPerDay);
    // Going by way of UTC makes this right for a value that is local elsewhere: 14:00 at +02:00 is
    // 12:00 UTC, and 07:00 at -05:00.
    return DateTime{0, DateTimeKind::Local, static_cast<int16_t>(minutes)}.WithTicks(
        (ToUtc() + TimeSpan::FromTicks(minutes * TimeSpan::TicksPerMinute))._ticks);
}

DateTime operator+(DateTime a, TimeSpan b)
{
    // TimeSpan sums stop at the ends of int64_t, so even TimeSpan::MaxValue can be added without
    // overflow before WithTicks narrows the range.
    return a.WithTicks((TimeSpan::FromTicks(a._ticks) + b).Ticks());
}

DateTime operator-(DateTime a, TimeSpan b)
{
    return a.WithTicks((TimeSpan::FromTicks(a._ticks) - b).Ticks());
}

std::string DateTime::ToString() const
{
    std::string zone;
    if (_kind == DateTimeKind::Utc)
    {
        zone = "Z";
    }
    else if (_kind == DateTimeKind::Local)
    {
        // The sign is written apart, since -330 / 60 and -330 % 60 would both be negative. An
        // offset of zero gives "+00:00", which Parse reads as local again, not as UTC.
        const int minutes = std::abs(_offsetMinutes);
        zone = fmt::format("{}{:02}:{:02}", _offsetMinutes < 0 ? '-' : '+', minutes / 60, minutes % 60);
    }
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}{}{}", Year(), Month(), Day(), Hour(), Minute(), Second(),
                       ShortFractionText(_ticks), zone);
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    DateTimeText parts(text);
    const auto year = parts.Number(4, 10'000);
    const auto month = year && parts.Skip('-') ? parts.Number(2, 13) : std::nullopt;
    const auto day = month && parts.Skip('-') ? parts.Number(2, 32) : std::nullopt;
    // The limits above let 30 February and the year 0 through. They must stop here, before the
    // constructor asserts.
    if (!day || !IsInRange(CalendarDay(*year, *month, *day)))
    {
        return std::nullopt;
    }

    DateTime result(*year, *month, *day, 0, 0, 0, DateTimeKind::Unspecified);
    if (parts.IsAtEnd())
    {
        return result;
    }
    const auto timeOfDay = parts.Skip('T') || parts.Skip(' ') ? parts.TimeOfDay() : std::nullopt;
    if (!timeOfDay)
    {
        return std::nullopt;
    }
    result += *timeOfDay;
    if (parts.Skip('Z'))
    {
        result._kind = DateTimeKind::Utc;
    }
    else if (!parts.IsAtEnd())
    {
        const auto offset = ReadOffsetMinutes(parts);
        if (!offset)
        {
            return std::nullopt;
        }
        result._kind = DateTimeKind::Local;
        result._offsetMinutes = static_cast<int16_t>(*offset);
    }
    return parts.IsAtEnd() ? std::optional(result) : std::nullopt;
}

std::ostream& operator<<(std::ostream& out, DateTime value)
{
    return out << value.ToString();
}
}
