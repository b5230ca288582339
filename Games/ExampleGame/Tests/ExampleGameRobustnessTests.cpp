#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ExampleGameFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ExampleGame"), "");
}

TEST(ExampleGameDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ExampleGame", "examplegame.json"), "");
}
