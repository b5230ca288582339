#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(RiviRuzozuFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RiviRuzozu", 120), "");
}

TEST(RiviRuzozuDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RiviRuzozu", "riviruzozu.json"), "");
}
