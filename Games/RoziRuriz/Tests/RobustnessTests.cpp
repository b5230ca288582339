#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

namespace Corvalenta::RoziRuriz
{
TEST(RoziRurizFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RoziRuriz", 120), "");
}

TEST(RoziRurizDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RoziRuriz", "roziruriz.json"), "");
}
}
