/*
 * Puts the game through the shared checks for random touches, standstill, damaged records and
 * restarts. Each returns its faults as text, so an empty string is a pass and a failure tells what
 * went wrong.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::RozIderuvu
{
TEST(RozIderuvuFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RozIderuvu", /*seconds=*/120), "");
}

TEST(RozIderuvuStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RozIderuvu"), "");
}

TEST(RozIderuvuDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RozIderuvu", "rozideruvu.json"), "");
}

TEST(RozIderuvuRestarts, PayEverythingOnce)
{
    EXPECT_EQ(Shared::CheckRestarts({.Game = "RozIderuvu", .Steps = {"Level"}, .Mission = "level_complete"}), "");
}
}
