#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ZazerOrivuvFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ZazerOrivuv", 120), "");
}

TEST(ZazerOrivuvDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ZazerOrivuv", "zazerorivuv.json"), "");
}
