#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(TownMergeFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("TownMerge", 160), "");
}

TEST(TownMergeDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("TownMerge", "townmerge.json"), "");
}
