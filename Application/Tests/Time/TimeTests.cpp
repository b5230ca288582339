/*
 * Checks that the seed of the day follows the local date and not the UTC one: with an offset of
 * two hours, 22:00 UTC on the 18th is already midnight of the 19th.
 */
#include "Application/Scripts/Time/TimeController.h"
#include "Engine/Engine.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
namespace
{
TEST(Time, TheSeedOfTheDayChangesAtLocalMidnight)
{
    Engine engine{{.Clock = {.Start = DateTime{2026, 12, 18, 21, 59}, .UtcOffset = TimeSpan::FromHours(2)}}};
    const Owned<TimeController> time = MakeOwned<TimeController>(engine.GetClock());
    // Year, month and day fill separate bits, so no two dates share a seed.
    EXPECT_EQ(time->SeedByDay(), 2026 << 16 | 12 << 8 | 18);
    engine.GetClock().SetUtcNow(DateTime{2026, 12, 18, 22, 0});
    EXPECT_EQ(time->SeedByDay(), 2026 << 16 | 12 << 8 | 19);
}
}
}
