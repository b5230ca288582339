/*
 * Puts the game through the common checks for random touches, standstill, damaged records and
 * restarts. An empty result is a pass; otherwise the test prints the text that came back.
 */
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ZazerOrivuvFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ZazerOrivuv", /*seconds=*/120), "");
}

TEST(ZazerOrivuvStandstill, NothingHappensBelowTheListOfGames)
{
    constexpr const char* wordsAtStartOfBoost = "Shout";
    EXPECT_EQ(Shared::CheckStandstill("ZazerOrivuv", {wordsAtStartOfBoost}), "");
}

TEST(ZazerOrivuvDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ZazerOrivuv", "zazerorivuv.json"), "");
}

TEST(ZazerOrivuvRestarts, PayEverythingOnce)
{
    // CurrentLevelIndex is the field of the game's record that goes up by one with a won level.
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ZazerOrivuv",
                                     .Steps = {"CurrentLevelIndex"},
                                     .Stars = {"sd_lvl_win"},
                                     .Mission = "complete-levels"}),
              "");
}
