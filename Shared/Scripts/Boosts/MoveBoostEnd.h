#pragma once

#include "Engine/Time/DateTime.h"

#include <algorithm>

namespace Corvalenta::Shared
{
// A boost lasts for a time of play, but its end is saved as a date. Returns the end that is right `now`, if `end` was
// right at the date `last` and the game has been played for `played` since then. A game that saves `last` with the end
// keeps a boost's time while the player is elsewhere or the computer sleeps, and whatever its clock is set to. A boost
// that has ended stays so.
inline DateTime MoveBoostEnd(DateTime end, DateTime last, DateTime now, TimeSpan played)
{
    // `last` is missing in records of earlier versions, whose boosts went on by the date.
    const TimeSpan left = end - (last.IsNever() ? now : last + played);
    // Nobody has bought more than a day: the record is damaged, or an earlier version has seen a wrong date.
    return now + std::min(left, TimeSpan::FromDays(1));
}
}
