/*
 * Holds a duration as a signed count of ticks and converts it to whole clock parts or to
 * fractional totals. FromTicks and the comparisons are exact, while the Total methods and the
 * ratio of two spans go through double. MinValue and MaxValue take up the whole of int64_t, so the
 * operators have to handle overflow, which sums of bare ticks do not.
 */
#pragma once

#include <compare>
#include <cstdint>
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>

namespace Corvalenta
{
// A duration in ticks of 100 ns. Sums and products that leave its range stay at the nearest end.
class TimeSpan
{
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    // Defined below the class, since a constexpr member of the class's own type needs the complete
    // class.
    static const TimeSpan MinValue;
    static const TimeSpan MaxValue;

    constexpr TimeSpan() = default;
    static constexpr TimeSpan FromTicks(int64_t ticks) { return TimeSpan{ticks}; }
    // Rounded to the nearest tick; not-a-number gives zero.
    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromDays(double days);

    constexpr int64_t Ticks() const { return _ticks; }
    // Totals keep the fraction: 90 s are 1.5 minutes here, while Minutes() gives 1.
    constexpr double TotalMilliseconds() const { return static_cast<double>(_ticks) / TicksPerMillisecond; }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    constexpr double TotalMinutes() const { return static_cast<double>(_ticks) / TicksPerMinute; }
    constexpr double TotalHours() const { return static_cast<double>(_ticks) / TicksPerHour; }
    constexpr double TotalDays() const { return static_cast<double>(_ticks) / TicksPerDay; }

    // The parts as a clock shows them, 1 d 2 h 3 min ...; all carry the sign of the whole.
    constexpr int Days() const { return static_cast<int>(_ticks / TicksPerDay); }
    // 26 h give 26 % 24 = 2, with 1 from Days(). Division rounds towards zero, so -90 min give -1
    // here and -30 from Minutes().
    constexpr int Hours() const { return static_cast<int>(_ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }

    // [-][d.]hh:mm:ss[.fffffff]
    std::string ToString() const;
    static std::optional<TimeSpan> Parse(std::string_view text);

    friend TimeSpan operator+(TimeSpan a, TimeSpan b);
    friend TimeSpan operator-(TimeSpan a, TimeSpan b);
    // Subtracting from zero lets MinValue become MaxValue, where a plain minus on the ticks would
    // overflow.
    friend TimeSpan operator-(TimeSpan a) { return TimeSpan{} - a; }
    friend TimeSpan operator*(TimeSpan a, double factor);
    friend TimeSpan operator*(double factor, TimeSpan a) { return a * factor; }
    friend TimeSpan operator/(TimeSpan a, double divisor);
    // How often `b` fits into `a`, with the fraction. A zero `b` gives an infinity or
    // not-a-number.
    friend constexpr double operator/(TimeSpan a, TimeSpan b)
    {
        return static_cast<double>(a._ticks) / static_cast<double>(b._ticks);
    }
    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }

    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;

private:
    // Private and explicit, so that a bare number is not taken for a duration: callers name the
    // unit.
    explicit constexpr TimeSpan(int64_t ticks) : _ticks(ticks) {}

    int64_t _ticks = 0;
};

inline constexpr TimeSpan TimeSpan::MinValue{INT64_MIN};
inline constexpr TimeSpan TimeSpan::MaxValue{INT64_MAX};

std::ostream& operator<<(std::ostream& out, TimeSpan value);
}
