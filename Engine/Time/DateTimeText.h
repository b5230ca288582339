#pragma once

#include "Engine/Time/DateTime.h"

namespace Corvalenta
{
// Reads the fixed-width parts of dates and durations from left to right.
class DateTimeText
{
public:
    explicit DateTimeText(std::string_view text) : _rest(text) {}

    bool IsAtEnd() const { return _rest.empty(); }
    bool Skip(char expected);
    // Exactly `digits` digits that stay below `limit`.
    std::optional<int> Number(int digits, int limit);
    // One or more digits, at most 8.
    std::optional<int> Number();
    // hh:mm:ss[.f...]; digits beyond a tick are dropped.
    std::optional<TimeSpan> TimeOfDay();

private:
    int DigitCount() const;
    int Take(int digits);

    std::string_view _rest;
};

// "" or ".fffffff"
std::string FractionText(int64_t ticksBelowOneSecond);

// "Thu, 29 Feb 2024 12:30:00 GMT"
std::string Rfc1123Text(DateTime time);
}
