#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ZazerOrivuvFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("ZazerOrivuv", 120), "");
}

TEST(ZazerOrivuvStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("ZazerOrivuv", {"Shout"}), "");
}

TEST(ZazerOrivuvDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("ZazerOrivuv", "zazerorivuv.json"), "");
}

TEST(ZazerOrivuvRestarts, PayEverythingOnce)
{
    EXPECT_EQ(Shared::CheckRestarts({.Game = "ZazerOrivuv",
                                     .Steps = {"CurrentLevelIndex"},
                                     .Stars = {"sd_lvl_win"},
                                     .Mission = "complete-levels"}),
              "");
}
