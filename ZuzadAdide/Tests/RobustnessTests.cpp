/*
 * Runs the engine's check with random finger input on this game.
 */
#include "Engine/Testing/CheckRobustness.h"

#include <gtest/gtest.h>

TEST(ZuzadAdideFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(Corvalenta::CheckRandomFingers("ZuzadAdide"), "");
}
