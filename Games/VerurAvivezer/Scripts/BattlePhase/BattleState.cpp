/*
 * Extends, runs down and clears a timed boost, keeping its multiplier and both times in step.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleState.h"

namespace Corvalenta::VerurAvivezer
{
void TimedBoost::Extend(float multiplier, TimeSpan time)
{
    // With 10 of 30 seconds left, 30 more make it 40 of 60.
    MaximumDuration.Set(MaximumDuration->value_or(TimeSpan{}) + time);
    Duration.Set(Duration->value_or(TimeSpan{}) + time);
    Multiplier.Set(multiplier);
}

void TimedBoost::CountDown(TimeSpan time)
{
    // Time that is used up exactly also resets the boost.
    if (const std::optional<TimeSpan> left = Duration.Get())
    {
        *left > time ? Duration.Set(*left - time) : Reset();
    }
}

void TimedBoost::Reset()
{
    Duration.Set(std::nullopt);
    MaximumDuration.Set(std::nullopt);
    Multiplier.Set(1);
}
}
