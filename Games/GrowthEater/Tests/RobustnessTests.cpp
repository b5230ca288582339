/*
 * Runs the whole game through shared checks with random touches, at a standstill, with damaged
 * records and across restarts, each of which returns a text that has to be empty, so that a
 * failing test prints what the check returned.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(GrowthEaterFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("GrowthEater", /*seconds=*/90), "");
}

TEST(GrowthEaterStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("GrowthEater"), "");
}

TEST(GrowthEaterDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("GrowthEater", "growtheater.json"), "");
}

TEST(GrowthEaterRestarts, PayEverythingOnce)
{
    EXPECT_EQ(Shared::CheckRestarts(
                  {.Game = "GrowthEater", .Steps = {"Level"}, .Stars = {"ge_boss_kill"}, .Mission = "complete-levels"}),
              "");
}
