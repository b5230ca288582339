#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta
{
enum class DateTimeKind : uint8_t
{
    Unspecified,
    Utc,
    Local
};

enum class DayOfWeek : uint8_t
{
    Sunday,
    Monday,
    Tuesday,
    Wednesday,
    Thursday,
    Friday,
    Saturday
};

// A date and time of day in ticks of 100 ns since the start of year 1, up to the end of year 9999. The default value is
// that start and stands for "never". A local date-time from `ToLocal` or `Parse` knows its offset from UTC, so that it
// can be converted without asking the system. Comparisons and differences look at the clock face alone: convert before
// mixing kinds. Sums that leave the range stay at its nearest end.
class DateTime
{
public:
    static const DateTime MinValue;
    static const DateTime MaxValue;

    constexpr DateTime() = default;
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateTimeKind kind = DateTimeKind::Utc);
    static DateTime FromTicks(int64_t ticks, DateTimeKind kind = DateTimeKind::Utc);

    constexpr int64_t Ticks() const { return _ticks; }
    constexpr DateTimeKind Kind() const { return _kind; }
    constexpr bool IsNever() const { return _ticks == 0; }

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    DayOfWeek WeekDay() const;
    TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(_ticks % TimeSpan::TicksPerDay); }
    // Midnight of the same day.
    DateTime Date() const;

    // An unspecified date-time counts as UTC here.
    DateTime ToUtc() const;
    // `offset` is what local clocks are ahead of UTC, in whole minutes.
    DateTime ToLocal(TimeSpan offset) const;
    TimeSpan Offset() const { return TimeSpan::FromTicks(_offsetMinutes * TimeSpan::TicksPerMinute); }

    // ISO 8601: 2024-02-29T12:30:00[.fffffff] with "Z" for UTC, the offset for local, nothing for unspecified.
    std::string ToString() const;
    static std::optional<DateTime> Parse(std::string_view text);

    friend DateTime operator+(DateTime a, TimeSpan b);
    friend DateTime operator-(DateTime a, TimeSpan b);
    friend TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan::FromTicks(a._ticks - b._ticks); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    DateTime& operator-=(TimeSpan span) { return *this = *this - span; }

    friend constexpr bool operator==(DateTime a, DateTime b) { return a._ticks == b._ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a._ticks <=> b._ticks; }

private:
    constexpr DateTime(int64_t ticks, DateTimeKind kind, int16_t offsetMinutes)
        : _ticks(ticks), _kind(kind), _offsetMinutes(offsetMinutes)
    {
    }

    DateTime WithTicks(int64_t ticks) const;

    int64_t _ticks = 0;
    DateTimeKind _kind = DateTimeKind::Unspecified;
    int16_t _offsetMinutes = 0;
};

inline constexpr DateTime DateTime::MinValue{0, DateTimeKind::Unspecified, 0};
// The years 1 to 9999 have 3,652,059 days.
inline constexpr DateTime DateTime::MaxValue{3'652'059 * TimeSpan::TicksPerDay - 1, DateTimeKind::Unspecified, 0};

// Used in signatures to say that a date-time is meant in UTC.
using UtcTime = DateTime;

std::ostream& operator<<(std::ostream& out, DateTime value);
}
