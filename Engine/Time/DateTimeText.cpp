/*
 * Reads numbers and separators from the front of a text, with the unread rest as the only state,
 * and writes the fraction and RFC 1123 texts. A failed read may already have consumed text, so
 * callers give up rather than try another form.
 */
#include "Engine/Time/DateTimeText.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
constexpr int FractionDigits = 7;

bool IsDigit(char c)
{
    return c >= '0' && c <= '9';
}
}

bool DateTimeText::Skip(char expected)
{
    const bool isThere = _rest.starts_with(expected);
    _rest.remove_prefix(isThere);
    return isThere;
}

int DateTimeText::DigitCount() const
{
    return static_cast<int>(std::ranges::find_if_not(_rest, IsDigit) - _rest.begin());
}

int DateTimeText::Take(int digits)
{
    // Needs at least `digits` digits in front, which the callers check with DigitCount. Up to nine
    // digits fit the int.
    int value = 0;
    for (const char c : _rest.substr(0, digits))
    {
        value = value * 10 + (c - '0');
    }
    _rest.remove_prefix(digits);
    return value;
}

std::optional<int> DateTimeText::Number(int digits, int limit)
{
    if (DigitCount() < digits)
    {
        return std::nullopt;
    }
    const int value = Take(digits);
    return value < limit ? std::optional(value) : std::nullopt;
}

std::optional<int> DateTimeText::Number()
{
    const int digits = DigitCount();
    return digits >= 1 && digits <= 8 ? std::optional(Take(digits)) : std::nullopt;
}

std::optional<TimeSpan> DateTimeText::TimeOfDay()
{
    const auto hours = Number(2, 24);
    const auto minutes = hours && Skip(':') ? Number(2, 60) : std::nullopt;
    const auto seconds = minutes && Skip(':') ? Number(2, 60) : std::nullopt;
    if (!seconds)
    {
        return std::nullopt;
    }

    int64_t fraction = 0;
    if (Skip('.'))
    {
        const int digits = DigitCount();
        if (digits == 0)
        {
            return std::nullopt;
        }
        fraction = Take(std::min(digits, FractionDigits));
        // ".5" is read as 5 and multiplied by ten six times, to 5,000,000 ticks or half a second.
        // With seven digits or more the loop does not run.
        for (int i = digits; i < FractionDigits; ++i)
        {
            fraction *= 10;
        }
        _rest.remove_prefix(DigitCount());
    }
    return TimeSpan::FromTicks(*hours * TimeSpan::TicksPerHour + *minutes * TimeSpan::TicksPerMinute +
                               *seconds * TimeSpan::TicksPerSecond + fraction);
}

std::string FractionText(int64_t ticksBelowOneSecond)
{
    // Needs a value from 0 to below one second. The zeros in front count: 50,000 ticks are
    // ".0050000".
    return ticksBelowOneSecond == 0 ? std::string{} : fmt::format(".{:07}", ticksBelowOneSecond);
}

std::string Rfc1123Text(DateTime time)
{
    constexpr const char* days[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    constexpr const char* months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    // The text says GMT, so the conversion comes first. For the name tables, WeekDay counts from
    // Sunday as 0, but Month from 1.
    const DateTime utc = time.ToUtc();
    return fmt::format("{}, {:02} {} {:04} {:02}:{:02}:{:02} GMT", days[static_cast<int>(utc.WeekDay())], utc.Day(),
                       months[utc.Month() - 1], utc.Year(), utc.Hour(), utc.Minute(), utc.Second());
}
}
