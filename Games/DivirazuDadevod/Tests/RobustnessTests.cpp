/*
 * Passes the game's name to shared checks: random touches for 120 seconds, a standstill, and
 * restarts. Each test compares the text that its check returns.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::DivirazuDadevod
{
// There is no record that could be damaged.
TEST(DivirazuDadevodFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("DivirazuDadevod", /*seconds=*/120), "");
}

TEST(DivirazuDadevodStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("DivirazuDadevod"), "");
}

TEST(DivirazuDadevodRestarts, KeepTheTimePlayed)
{
    EXPECT_EQ(Shared::CheckPlayTimeRestarts("DivirazuDadevod"), "");
}
}
