/*
 * Runs the shared robustness checks on this game and its assets; a check returns its complaints as
 * text, so an empty text passes.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(DodorEvovuvAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(DodorEvovuvAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(DodorEvovuvFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("DodorEvovuv", /*seconds=*/120), "");
}

TEST(DodorEvovuvStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("DodorEvovuv"), "");
}

TEST(DodorEvovuvDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    // The second argument names the game's own record, the same file from which `SquadTest` reads
    // its saved data.
    EXPECT_EQ(CheckDamagedRecord("DodorEvovuv", "dodorevovuv.json"), "");
}

TEST(DodorEvovuvRestarts, PayEverythingOnce)
{
    // `Steps` is where the saved record counts the won levels.
    EXPECT_EQ(Shared::CheckRestarts({.Game = "DodorEvovuv", .Steps = {"DodorEvovuvData", "LevelIndex"}}), "");
}
