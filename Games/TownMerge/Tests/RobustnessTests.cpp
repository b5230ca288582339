#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(TownMergeFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("TownMerge", 160), "");
}

TEST(TownMergeStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("TownMerge"), "");
}

TEST(TownMergeDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("TownMerge", "townmerge.json"), "");
}
