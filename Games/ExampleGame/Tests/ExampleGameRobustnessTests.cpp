#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ExampleGameFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ExampleGame"), "");
}

TEST(ExampleGameStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("ExampleGame", {"_frameCountText"}), "");
}

TEST(ExampleGameDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ExampleGame", "examplegame.json"), "");
}
