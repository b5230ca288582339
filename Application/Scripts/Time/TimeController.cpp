/*
 * Answers questions about the current time from the engine's clock and derives the daily seed from
 * the local date.
 */
#include "Application/Scripts/Time/TimeController.h"

#include "Engine/Time/Clock.h"

namespace Corvalenta::Application
{
DateTime TimeController::UtcNow() const
{
    return _clock.UtcNow();
}

DateTime TimeController::LocalNow() const
{
    return _clock.LocalNow();
}

int TimeController::SeedByDay() const
{
    const DateTime now = LocalNow();
    // Month and day fit into 8 bits each, so the parts never overlap and later dates give larger
    // numbers. 5 March 2024 gives 132644864 + 768 + 5 = 132645637.
    return now.Year() << 16 | now.Month() << 8 | now.Day();
}
}
