/*
 * Runs ready-made checks on the assets, the pictures and the behavior of the game under random
 * touches, standstill, damaged records and restarts. Each check returns its findings as text, and
 * comparing that text instead of a flag makes a failed test print what was found.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

namespace Corvalenta::DedozIvozir
{
TEST(DedozIvozirAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(DedozIvozirPictures, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(DedozIvozirFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("DedozIvozir", /*seconds=*/60), "");
}

TEST(DedozIvozirStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("DedozIvozir"), "");
}

TEST(DedozIvozirDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("DedozIvozir", "dedozivozir.json"), "");
}

TEST(DedozIvozirRestarts, PayEverythingOnce)
{
    EXPECT_EQ(Shared::CheckRestarts({.Game = "DedozIvozir", .Steps = {"Level"}, .Mission = "complete-levels"}), "");
}
}
