#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(GrowthEaterFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("GrowthEater", 90), "");
}

TEST(GrowthEaterDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("GrowthEater", "growtheater.json"), "");
}
