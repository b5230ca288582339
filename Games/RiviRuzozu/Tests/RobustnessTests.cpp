/*
 * Hands the game's name to shared checks for random touches, standstill, damaged records and
 * restarts; their answers are compared as text, so a failing test prints what the check had to
 * say.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(RiviRuzozuFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RiviRuzozu", /*seconds=*/120), "");
}

TEST(RiviRuzozuStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RiviRuzozu"), "");
}

TEST(RiviRuzozuDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RiviRuzozu", "riviruzozu.json"), "");
}

TEST(RiviRuzozuRestarts, PayEverythingOnce)
{
    EXPECT_EQ(
        Shared::CheckRestarts({.Game = "RiviRuzozu", .Steps = {"CurrentLevelIndex"}, .Mission = "complete-levels"}),
        "");
}
