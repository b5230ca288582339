#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

namespace Corvalenta::RozIderuvu
{
TEST(RozIderuvuFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RozIderuvu", 120), "");
}

TEST(RozIderuvuDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RozIderuvu", "rozideruvu.json"), "");
}
}
